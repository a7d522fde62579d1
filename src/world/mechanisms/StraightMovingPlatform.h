#pragma once
#include "engine/animation/Animator.h"
#include "world/Actionables.h"
#include "world/mechanisms/DestinationMarker.h"
#include "world/mechanisms/MovingPlatformParts.h"

class Level;

// Goes between the place where it stands in the level and the MovingPlatformDestination below it, and waits at both
// ends. Riders are carried by their own controllers.
class StraightMovingPlatform : public TwoStateActionable, public MovingPlatformParts {
  COMPONENT(StraightMovingPlatform, TwoStateActionable)
  // Authored.
  bool IsSafePosition = false;  // true: the player may be put back on it after a fall
  float RunningTimeout = 0;     // seconds to wait before each journey
  float Speed = 2;              // units a second, on average
  bool StartRunning = false;
  bool DeactivatesGameobjectsWhenRunning = false;  // once and for good
  std::vector<engine::Ref<engine::Object>> GameobjectsToDeactivate;
  bool OneWay = false;        // stops at the end of each journey, and is found there again
  std::string OnDestination;  // the flag that remembers it

  bool IsRunning() const { return _running; }
  bool TimeoutConsumed() const { return currentRunningTimeoutLapse <= 0; }
  glm::vec3 GetVelocity() const { return _velocity; }

  void Use() override;  // halts it where it is, or lets it go on
  void Reset();

 protected:
  void Begin() override;
  void Tick() override;
  void Gone() override;
  bool IsTriggered() const override { return _running; }
  void RestoreState(bool triggered) override;
  void ContactEnter(engine::Collider& other) override { Carries(other, true); }
  void ContactExit(engine::Collider& other) override { Carries(other, false); }

 private:
  void OnBeforeLevelLoad(Level*, Level*) { RememberDestination(); }
  void RememberDestination();
  void Halt();
  void StandAtDestination();
  void Depart(float distance);
  void Arrive();
  void SetMotionConstraints();
  void DeactivateObjects();

  glm::vec2 OriginPosition{0}, DestinationPosition{0};
  glm::vec2 _origin{0}, _destination{0};  // of this journey
  glm::vec3 _velocity{0}, _lastPosition{0};
  float currentRunningTimeoutLapse = 0;
  int _journeyCount = 0;
  bool _running = false, _gosDeactivated = false, _leftBehind = false;
};

class MovingPlatformDestination : public DestinationMarker {
  COMPONENT(MovingPlatformDestination, DestinationMarker)
};

// Turns while the platform above it runs.
class PlatformGear : public engine::Component {
  COMPONENT(PlatformGear, engine::Component)
  engine::Ref<StraightMovingPlatform> MovingPlatform;
  engine::Ref<engine::Animator> GearAnimator;

 protected:
  void Wake() override;
  void Tick() override;
};

// Lets materials scroll with the platform beside it, as a belt does. Unused so far.
class MovingPlatformDecorator : public engine::Component {
  COMPONENT(MovingPlatformDecorator, engine::Component)
  std::vector<engine::Ref<engine::Material>> materialsLinkedToSpeed;
  bool isVertical = false;
  float shaderToUnitFactor = 0.2f;

  float ConvertSpeed(const glm::vec3& velocity) const {
    return -shaderToUnitFactor * (isVertical ? velocity.y : velocity.x);
  }

 protected:
  void Wake() override { plat = Get<StraightMovingPlatform>(); }
  void Tick() override;

 private:
  engine::Ref<StraightMovingPlatform> plat;
};
