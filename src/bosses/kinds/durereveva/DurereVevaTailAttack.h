#pragma once
#include "bosses/kinds/durereveva/ZazazUravPoints.h"

class BodyChainLink;
class BodyChainMaster;

// A tail of the worm, which comes into the picture at a point and leaves it end first. Its splines are drawn for the
// worm's right station; one that is upside down makes a tail that strikes from above.
class DurereVevaTailAttack : public engine::Component {
  COMPONENT(DurereVevaTailAttack, engine::Component)
  // Authored.
  DurereVevaPathConfig pathConfigShow;  // only its spline counts
  DurereVevaPathConfig pathConfig;
  engine::Ref<SplineFollower> pathfollower;
  engine::Ref<BodyChainLink> tailEnd;
  engine::Ref<BodyChainMaster> tailMaster;

  float retractDelay = 0;  // seconds between the end of a strike and the sinking

  void ShowTail(glm::vec2 point, bool rightSide, float delay);  // it stays there until its next strike
  void TailAttack(glm::vec2 point, bool rightSide, float delay);
  void Retract();

 protected:
  void Begin() override;

 private:
  void Follow(engine::Spline& spline, glm::vec2 point, bool rightSide);
  void Face(glm::vec2 point);
  engine::Sequence RetractAfterStrike();
};
