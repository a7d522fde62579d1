#include "engine/scene/Component.h"
#include "engine/scene/Time.h"

// Turns its object without end.
class SpinBehavior : public engine::Component {
  COMPONENT(SpinBehavior, engine::Component)
  float angularSpeed = 0;  // authored: degrees a second, counter-clockwise

 protected:
  void Tick() override { Host().SetLocalTurn(Host().LocalTurn() + angularSpeed * engine::Time::delta); }
};

DESCRIBE(SpinBehavior, FIELDS(angularSpeed))
