#include "engine/interface/Graphic.h"
#include "engine/tween/Tween.h"
#include "ui/UIController.h"

// Darkens the screen when its scene starts, and leaves it dark. Unused so far.
class MainMenuFade : public engine::Component {
  COMPONENT(MainMenuFade, engine::Component)
 protected:
  void Begin() override {
    constexpr float kSeconds = 1;
    engine::Image& cover = *UIController::instance->fade;
    cover.colour.a = 0;
    engine::Tween::Alpha(cover, 1, kSeconds, {.ease = engine::Ease::Linear, .realTime = false});
  }
};

DESCRIBE(MainMenuFade)
