#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/GroundProbes.h"
#include "enemies/framework/HeavyWalker.h"
#include "engine/physics/Body.h"

class MotionLerper;
class PatrollerAnimatorInyector;

// What the acolyte and the flagellant share: they pace between walls, edges and traps, slide back from heavy hits, and
// die when they fall into spikes. Their templates build on Enemies/patroller.
class Patroller : public HeavyWalker {
  COMPONENT(Patroller, HeavyWalker)
  engine::Ref<::MotionLerper> MotionLerper;  // pushes and the steps of attacks
  engine::Ref<engine::Body> Rigidbody;

  void StopMovementLerping();
  void MakeKinematic();      // and stops the rigid body, if it was dynamic
  void RecoilFromLastHit();  // HitDisplacement, if that hit was Heavy
  void RemoveShadow();
  glm::vec3 FloorTangent() const;  // to the right

 protected:
  // Slides away from the attacker, unless it is sliding already or the floor rises. The lerper keeps both values.
  void SlideAway(const glm::vec3& enemyPos, float distance, float seconds);
  void TurnToAttacker(const Hit& hit);
  virtual void OnTrapFall() = 0;

  void Die() override {}  // PatrollerBehaviour listens to OnDeath instead
  void OnAwake() override;
  void OnStart() override;
};

class PatrollerBehaviour : public EnemyBehaviour {
  COMPONENT(PatrollerBehaviour, EnemyBehaviour)
  // Authored, in units.
  float RangeBlockDectection = 0.5f;
  float probePivotHeight = 0;  // above the feet; the probes begin one height of the first box collider below it

  void StopMovement() override;
  void Execution() override;
  void Alive() override;

 protected:
  void Probe(float halfWidthsAhead, float floorRange);  // sets SensorHitsFloor, isBlocked and TrapDetected
  void WalkAt(float speed);
  virtual void OnDeath() = 0;  // called once the tree and the body have stopped

  void OnStart() override;

 private:
  PatrollerAnimatorInyector& Driver() const;
  void OnBodyDeath();

  GroundProbes _probes;
  float _myWidth = 0, _myHeight = 0;  // halves
};

// Keeps at most one of the flags "WALK", "CHASING" and "ATTACK" set.
class PatrollerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(PatrollerAnimatorInyector, EnemyAnimatorInyector)
  void Idle();
  void Wander();
  void Attack(bool isGrounded);
  void ParryReaction();
  void Grounded(bool isGrounded) { Set("GROUNDED", isGrounded); }
  void Overthrow() { Set("OVERTHROW", true); }

 protected:
  static constexpr engine::AnimatorId Chasing = "CHASING", HurtParam = "HURT";
  void SetChasing();
};

// Takes the footsteps of the clips, and ends a slide where the floor checker finds no floor.
class PatrollerMoveAnimations : public EnemyAnimatorInyector {
  COMPONENT(PatrollerMoveAnimations, EnemyAnimatorInyector)
  void PlayFootStep() { SoundOnCamera("PlayFootStep"); }
  void PlayRunning() { SoundOnCamera("PlayRunning"); }

 protected:
  void SoundOnCamera(std::string_view operation);
  void OnUpdate() override;
};
