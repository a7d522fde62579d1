#pragma once
#include <vector>

#include "enemies/attacks/EnemyAttack.h"
#include "enemies/attacks/MomentPlacer.h"
#include "engine/math/Curve.h"
#include "engine/scene/Layers.h"
#include "entities/combat/AttackArea.h"

class Enemy;
namespace engine {
class Spline;
}

// Base of the dash and the jump: they move an object, usually their owner, hurt what enters their attack area on the
// way, and leave things behind.
class MovingAttack : public EnemyAttack, public IDirectAttack {
  COMPONENT(MovingAttack, EnemyAttack)
  // Authored.
  bool dealsDamage = true, unavoidable = false;
  int damage = 0;  // the balance charts overwrite it
  std::vector<DashAttackInstantiations> objectsToInstantiate;
  bool screenshakeOnEnd = false;
  int vibrato = 40;
  float shakeForce = 0, shakeDuration = 0;

  engine::Ref<::AttackArea> AttackArea;

  void SetDamage(int amount) override;                   // ignores a negative one
  void RenewContacts() { AttackArea->RenewContacts(); }  // so whoever stands in its area already is hit
  bool IsMoving() const { return _movement.Running(); }

 protected:
  void OnStart() override;
  void Arm() { currentlyDealsDamage = dealsDamage; }
  void Disarm() { currentlyDealsDamage = false; }
  virtual void BeforeContact() = 0;  // sets the guard callback of _hit
  void ShakeAtEnd(glm::vec2 direction, float randomness, float smoothness) const;

  engine::Ref<engine::Object> _parentToMove;
  engine::SequenceHandle _movement;
  MomentPlacer _placer;
  std::list<PoolClaim> _placed;
  Hit _hit;
  bool currentlyDealsDamage = false;

 private:
  void OnContact(ICollisionEmitter&, const Collider2DParam& contact);
};

// A charge, a lunge or a plunge: a straight, eased movement.
class BossDashAttack : public MovingAttack, public ISpawnerAttack, public IPaintAttackCollider {
  COMPONENT(BossDashAttack, MovingAttack)
  using OnDashAdvancedFunction = engine::Callback<float>;
  using RotatingFunction = engine::Callback<engine::Object&, glm::vec3>;  // the moved object and its target

  // Authored: the movement.
  engine::Curve curve;
  float dashDuration = 0;  // seconds
  bool useSpeed = false;   // Dash then takes its time from `speed`, in units a second
  float speed = 0;
  bool checkCollisions = true;
  engine::LayerMask collisionMask;
  bool dashAlongGround = false;  // puts this attack's own object on the ground at the start
  bool rotateTowardsDirection = false;
  std::vector<DashAttackInstantiations> instantiateOnCollision;  // placed at the end of a dash that a wall cut short

  // Authored: the hit.
  bool unblockable = false, stopsOnBlock = true;
  bool dealsDamageOnStart = false;  // needs a Weapon below it

  engine::Event<float> OnDashAdvancedEvent;  // with the curve's value
  engine::Event<BossDashAttack&> OnDashBlockedEvent;
  engine::Event<> OnDashFinishedEvent;

  // Both stop `offset` short of an obstacle; Dash counts it in lengths of `direction`.
  void Dash(engine::Object& parentToMove, glm::vec2 direction, float distance, float offset = 0,
            bool updateHit = false);
  void DashToPoint(engine::Object& parentToMove, glm::vec2 point, float offset = 0);
  void StopDash(engine::Object* parentToMove, bool launchFinishedCallback = true);
  void SetRotatingFunction(RotatingFunction f) { currentRotatingFunction = f; }
  glm::vec3 GetTargetPoint() const { return _targetPoint; }
  Hit BossDashHit() const { return _hit; }

  void CreateHit() override;
  void SetSpawnsDamage(int amount) override { MomentPlacer::SetDamage(objectsToInstantiate, amount); }
  void CreateSpawnsHits() override { MomentPlacer::CreateHits(objectsToInstantiate); }
  bool IsCurrentlyDealingDamage() const override { return currentlyDealsDamage; }

 protected:
  void OnStart() override;
  void BeforeContact() override;

 private:
  static constexpr glm::vec2 kAboveFeet{0, 0.1f};

  void DealInitialHit();
  std::optional<float> StandOnGround();  // the height of the ground, if it did
  void StopShortOfObstacle(glm::vec2 from, glm::vec2 back);
  void Move(float seconds);
  void OnDashAdvanced(float value);
  void OnDashGuarded(const Hit&);
  void OnDashFinished(engine::Object& moved);
  void OnOwnerDeath();

  RotatingFunction currentRotatingFunction;
  glm::vec3 _targetPoint{0};
  glm::vec2 _dashDir{0};
  bool willStopOnCollision = false;
};

// A leap along an arc, to the ground below a point.
class BossJumpAttack : public MovingAttack {
  COMPONENT(BossJumpAttack, MovingAttack)
  // Authored.
  engine::Ref<engine::Spline> jumpCurve;  // four points, at the moved object's origin; Use moves the last two
  engine::Curve easingCurve;
  float moveSeconds = 0;
  engine::LayerMask groundLayerMask;  // ground and walls
  engine::Ref<engine::Object> instantiateOnEnd;
  bool ShockWaveOnEnd = true;

  engine::Event<glm::vec2> OnJumpAdvancedEvent;  // with the arc's direction
  engine::Event<> OnJumpLanded;

  void Use(engine::Object& parentToMove, glm::vec3 targetPoint);
  void StopJump();  // it hurts no more, and lands at the arc's end in its next step
  bool IsInsideWall(glm::vec2 p) const;
  glm::vec2 GetPointOutOfWall(glm::vec2 targetPoint, glm::vec2 dir, float skinWidth) const;
  void CreateHit() override;

 protected:
  void BeforeContact() override;

 private:
  engine::Sequence Jump();
  void MoveAlongArc(glm::vec3 origin, float time, float easedTime);
  void OnLanded();

  bool forceJumpEnd = false;
};

// Moves an object next to a target after a delay. The owner's animation hides and shows it.
class BossTeleportAttack : public EnemyAttack {
  COMPONENT(BossTeleportAttack, EnemyAttack)
  // Authored.
  float teleportTime = 0;  // seconds; read on the first frame
  engine::Ref<engine::Object> instantiateOnTeleportOut, instantiateOnTeleportIn;

  engine::Event<> OnTeleportInEvent;

  void Use(engine::Object& parentToMove, engine::Object& targetTransform, glm::vec3 offset);

 protected:
  void OnStart() override;

 private:
  engine::Sequence Teleport(engine::Ref<engine::Object> moved, engine::Ref<engine::Object> target, glm::vec3 offset);

  float _waitForSeconds = 0;
};
