#pragma once
#include <vector>

#include "enemies/framework/FloatingGhostBehaviour.h"
#include "engine/tween/Tween.h"

class RangedMine;
class RazoridIdurAnimatorInyector;
class RazoridIdurRangedVariantAttack;

// One mine of a volley, and the husk's move after it. Times are seconds.
struct ShootAndMove {
  RECORD(ShootAndMove)
  engine::Ref<engine::Object> MinePrefabToShoot;
  glm::vec2 Movement{1, 0};
  float HorMovementTime = 1, VerMovementTime = 1;
  engine::Ease HorMovementEase = engine::Ease::OutBack, VerMovementEase = engine::Ease::InOutQuad;
  float WaitTimeAfterMovement = 1;
};

// Drifts backwards, and lays volleys of mines. It never turns: place it facing the player. When it has drifted too far,
// it fades and begins anew where it appeared.
class RazoridIdurRangedBehaviour : public FloatingGhostBehaviour {
  COMPONENT(RazoridIdurRangedBehaviour, FloatingGhostBehaviour)
  // Authored.
  engine::Ref<RazoridIdurRangedVariantAttack> BulletAttack;
  float MaxDistanceFromOrigin = 40;
  std::vector<ShootAndMove> ShootingSequence;

  bool IsDisappearing = false;
  std::vector<engine::Ref<RangedMine>> rangedMineInstances;  // laid since it last appeared

  void Appear(float time) override;
  void Disappear(float time) override;  // holds its tree meanwhile
  void Chase(engine::Object*) override;
  void Attack() override;
  void LookAtTarget(glm::vec3) override {}
  void HurtDisplacement(engine::Object* attackingEntity) override;
  bool CanSeeZerizazu() { return CanSeeTarget(); }
  bool IsTargetInsideShootingRange() override;
  void Shoot();       // a clip's event lays the first mine of a volley
  void ResetState();  // heals or revives it, and sends it back; nothing before it has appeared
  void AddAnotherSegmentToShootingSequence() { ShootingSequence.emplace_back(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  RazoridIdurAnimatorInyector& Driver() const;
  engine::Sequence HoldTree(float seconds);
  engine::Sequence ReturnToOrigin(float seconds);
  bool ShouldReturnToOrigin() const;
  void BulletVariantAttack();
  void GoOnWithVolley();
  void MoveAfterShooting();
  void EndVolley();

  engine::Tween normalHorMove, attackingHorMove, attackingVerMove;
  size_t numMinesShooted = 0;  // in this volley
  engine::Ref<engine::Object> currentMinePrefab;
  glm::vec3 origin{0};  // where it last appeared
  bool originSetted = false;
};

// For a level script: resets all ranged husks that were there a second after the level's start. Unused so far.
class RazoridIdurResetter : public engine::Component {
  COMPONENT(RazoridIdurResetter, engine::Component)
  std::vector<engine::Ref<RazoridIdurRangedBehaviour>> huskies;

  void ResetState();

 protected:
  void Begin() override { Start(FindHuskies()); }

 private:
  engine::Sequence FindHuskies();
};
