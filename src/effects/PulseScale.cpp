#include "engine/math/Motion.h"
#include "engine/scene/Component.h"

// Lets its object swell and shrink.
class PulseScale : public engine::Component {
  COMPONENT(PulseScale, engine::Component)
  // Authored.
  float minScale = 1, maxScale = 3;  // times its own scale
  float speed = 0;                   // radians a second

 protected:
  void Wake() override { initialScale = Host().LocalScale(); }
  void Tick() override {
    const float share = float(std::sin(engine::Time::clock * speed) + 1) / 2;
    Host().SetLocalScale({initialScale * engine::Lerp(minScale, maxScale, share), 0});
  }

 private:
  glm::vec2 initialScale{1};
};

DESCRIBE(PulseScale, FIELDS(minScale, maxScale, speed))
