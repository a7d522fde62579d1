#include "engine/scene/Component.h"
#include "engine/scene/Time.h"

// Destroys its object after a while. Unused so far.
class SimpleTimedDestruction : public engine::Component {
  COMPONENT(SimpleTimedDestruction, engine::Component)
  float TTL = 1;  // authored: seconds left

 protected:
  void Tick() override {
    TTL -= engine::Time::delta;
    if (TTL < 0) Host().Destroy();
  }
};

DESCRIBE(SimpleTimedDestruction, FIELDS(TTL))
