#include "engine/animation/Timeline.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

// Plays a timeline when something enters its area: once in a visit, or every time.
class TimelineLauncherTrigger : public engine::Component {
  COMPONENT(TimelineLauncherTrigger, engine::Component)
  // Authored.
  engine::LayerMask collisionMask;
  engine::Ref<engine::Timeline> timelinePlayableDirector;
  bool repeat = false;

 protected:
  void ContactEnter(engine::Collider& other) override {
    if (alreadyPlayed && !repeat) return;
    if (!collisionMask.Has(other.Host().Layer()) || !timelinePlayableDirector) return;
    timelinePlayableDirector->Play();
    alreadyPlayed = true;
  }

 private:
  bool alreadyPlayed = false;
};

DESCRIBE(TimelineLauncherTrigger, FIELDS(collisionMask, timelinePlayableDirector, repeat))
