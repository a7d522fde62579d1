#pragma once
#include "projectiles/Projectile.h"

// Flies at its target, brakes near it and returns to its origin. A sword hit sends it back at once. So does a wall,
// unless it announces its return: then it hovers there until it has.
class BoomerangProjectile : public StraightProjectile {
  COMPONENT(BoomerangProjectile, StraightProjectile)
  enum class BOOMERANG_PHASES { TO_TARGET, BRAKE, ACCELERATE, BACK_TO_ORIGIN };
  using BoomerangProjectileDelegate = engine::Event<BoomerangProjectile&>;

  // Authored. Each curve maps the elapsed fraction of its phase to how far a frame moves the velocity to its goal.
  float brakeDistance = 5;  // before the target
  float brakeSeconds = 0.5f, accelerationSeconds = 0.5f;
  engine::Curve brakeCurve = engine::Curve::Linear(), accelCurve = engine::Curve::Linear();
  float pickupDistance = 0.5f;
  engine::LayerMask wallLayers;  // none: it flies through walls
  engine::Ref<ProjectileReaction> reactionChecker;
  engine::Ref<engine::Object> returnSign;  // a template, shown where it hovers shortly before it returns; may be none
  std::string returnSound;                 // heard with the sign

  // Raised in every frame in which it is back within pickupDistance. It flies on unless a listener recycles it.
  BoomerangProjectileDelegate OnBackToOrigin;

  using StraightProjectile::Init;
  void Init(const glm::vec3& origin, const glm::vec3& target, float speed) override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kSignSeconds = 0.4f;  // from the sign to the return

  void Enter(BOOMERANG_PHASES phase);
  bool Approach(glm::vec2 wanted, const engine::Curve& curve, float seconds);  // true: the phase is over
  void AnnounceReturn();
  void HoverAtWall();
  void TurnHome();
  bool FliesOut() const {
    return _currentPhase == BOOMERANG_PHASES::TO_TARGET || _currentPhase == BOOMERANG_PHASES::BRAKE;
  }
  bool MeetsWall() const;
  void ReportReturn();
  void OnBladeHit(ProjectileReaction&);

  BOOMERANG_PHASES _currentPhase = BOOMERANG_PHASES::TO_TARGET;
  float _counter = 0;  // seconds in the phase
  bool _announced = false;
  float _maxSpeed = 0;
  glm::vec3 originPosition{0}, targetPosition{0};
};
