#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class ContactDamage;

// A gilded dead man who sleeps until he is woken, then follows the player and hurts by touch. A hit does not wound him,
// but sends him to sleep for a while. He has no gravity once he has landed, so he belongs on level ground.
class GoldenCorpse : public WalkingEnemy {
  COMPONENT(GoldenCorpse, WalkingEnemy)
  GoldenCorpse() { gravityScaleOnceLanded = 0; }

  bool IsSummoned = false;
  void ReuseObject() { IsSummoned = true; }

  using WalkingEnemy::Damage;
  void Damage(Hit hit) override;
};

// Holds an animator nearly still, and gives it its speed back.
struct AnimationFreeze {
  void Freeze(engine::Animator* animator);
  void UnFreeze(engine::Animator* animator) const;

  float origAnimationSpeed = 1;
};

class GoldenCorpseBehaviour : public WalkingBehaviour {
  COMPONENT(GoldenCorpseBehaviour, WalkingBehaviour)
  GoldenCorpseBehaviour() { turning = Turning::AtOnce; }

  // Authored.
  float ActivationDistance = 0, MaxVisibleHeight = 2;  // how far he sees sideways and upwards, in units
  bool startAwaken = true;                             // he wakes by himself, a second after his start
  float minSleepTime = 8, maxSleepTime = 16;           // seconds of a nap
  int totalAnimationVariants = 2;                      // sleeping poses: the states "sleep0", "sleep1", ...

  bool isAwake = false;  // stays true during a nap
  bool isNapping = false;

  // ---- for the tree
  void Idle() override;  // he stands like a statue
  void Chase(glm::vec3 position);
  void Chase(engine::Object*) override {}
  void Wander() override {}
  void Attack() override {}
  void StopMovement() override;
  bool TargetCanBeVisible() { return IsTargetWithin(ActivationDistance, MaxVisibleHeight); }
  bool IsAwaken() const { return isAwake; }
  bool CanWalk() const { return true; }  // he has no spawn animation to wait for
  void FreezeAnimation() { _freeze.Freeze(Entity->Animator); }
  void UnFreezeAnimation() { _freeze.UnFreeze(Entity->Animator); }

  // ---- sleeping and waking
  void Awaken();
  void ReAwaken();  // after a nap
  void OnAwakeAnimationFinished();
  void Sleep();         // a nap
  void SleepForever();  // until Awaken
  void Damage() override;
  void Death() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Sequence AwakenSoon();
  void LieDown();
  void SetTouchable(bool touchable);

  AnimationFreeze _freeze;
  float sleepTime = 0;  // seconds left of the nap
};

// Repeats the contact hit in every frame once the player has touched him for a moment.
class GoldenCorpseAttack : public WeaponAttack {
  COMPONENT(GoldenCorpseAttack, WeaponAttack)
  float damageContactCooldown = 0.1f;  // authored: that moment, in seconds

 protected:
  Hit WeaponHit() const override;
  void OnAwake() override;
  void OnUpdate() override;

 private:
  engine::Ref<ContactDamage> _contactDamage;
  float cooldown = 0;  // seconds of touching
};

// The number "ID" of the animator chooses the sleeping pose.
class GoldenCorpseAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(GoldenCorpseAnimatorInyector, EnemyAnimatorInyector)
  int totalAnimationVariants = 2;  // authored: the states "Sleep1", "Sleep2", ...

  void StopWalk() { Stop(); }
  void PlayAwaken() { Set("AWAKE", true); }
  void PlaySleep() { Set("AWAKE", false); }
  void PlayRandomSleepAnim();
  void PlayCrouchedAnim() { SleepAs(0); }
  void PlayFreezeAnim() { SleepAs(1); }
  void FreezeAnimation() { _freeze.Freeze(EntityAnimator); }
  void UnFreezeAnimation() { _freeze.UnFreeze(EntityAnimator); }

 private:
  void SleepAs(int pose);

  AnimationFreeze _freeze;
};

class GoldenCorpseAudio : public EntityAudio {
  COMPONENT(GoldenCorpseAudio, EntityAudio)
  static constexpr const char *FootStepEventKey = "GoldenCorpseWalk", *DeathEventKey = "GoldenCorpseWakeUp",
                              *HitEventKey = "GoldenCorpseHit";
};

class GoldenCorpseAwakenBehaviour : public EnemyStateBehaviour {
  DESCRIBED(GoldenCorpseAwakenBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    BehaviourAs<GoldenCorpseBehaviour>(animator).OnAwakeAnimationFinished();
  }
};

SUBCLASS(GoldenCorpseSleepBehaviour, EnemyStateBehaviour)
