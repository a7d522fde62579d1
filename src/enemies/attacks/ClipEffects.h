#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

// On an animator's object: clip events that show an attack or a death the same way for every enemy. Places are units
// from this object for a figure that faces right, and mirror with its sprite.
//   "events": [[0.3, "ShowGlint", -0.5, 2], [0.8, "ShowArc", 0.3, 1.2, 1.9], [0.85, "ShowSlam", 1.8]]
// A glint also brings the figure in front of its fellows, so that the player sees who is about to strike. What is to
// stay in front of the figure itself, such as its sparks, needs a higher "order".
class ClipEffects : public engine::Component {
  COMPONENT(ClipEffects, engine::Component)
  std::string remains = "effects/gore";  // authored: the template that ShowRemains shows

  void ShowGlint(float x, float y);                 // white: the coming attack can be parried
  void ShowRedGlint(float x, float y);              // red: it must be dodged
  void ShowArc(float x, float y, float radius);     // a swing from above, around that point
  void ShowThrust(float x, float y, float length);  // a stab forwards from that point
  void ShowSlam(float x);                           // a heavy blow on the floor: dust, a thud and a camera shake
  void ShowRemains(float x, float y);               // a burst of blood, bones or water

  // For clip events of a kind that shake the camera in their own way.
  static void Shake(float seconds, glm::vec2 strength, int vibrato, float smoothness = 0.01f);

 protected:
  void Begin() override;

 private:
  enum Effect { Glint, RedGlint, Arc, Thrust, Slam, Remains, kCount };
  void Show(Effect effect, glm::vec2 at, glm::vec2 scale = {1, 1});
  void Announce(Effect glint, glm::vec2 at);

  engine::Ref<engine::Object> _templates[kCount];
  engine::Ref<engine::SpriteRenderer> _sprite;
};
