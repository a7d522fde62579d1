#include "engine/picture/SpriteRenderer.h"
#include "world/terrain/CliffLede.h"

// Marks the sprite with which an author shows which way a ledge faces. The running game hides it. Unused so far.
class ClimbPreview : public engine::Component {
  COMPONENT(ClimbPreview, engine::Component)
  // Authored.
  engine::Ref<engine::SpriteRenderer> preview;
  engine::Ref<CliffLede> cliffLede;

 protected:
  void Begin() override {
    if (preview) preview->SetEnabled(false);
  }
};

DESCRIBE(ClimbPreview, FIELDS(preview, cliffLede))
