/*
 * Declares the link between her brain and her animation graphs, with her sounds and a silent
 * receiver for her clip events. Calls run two ways: the brain uses the setters in the upper half,
 * and the clips use the AnimationEvent methods below them, most of which pass straight on to the
 * brain. The setters only write parameters, so what she does next is up to the graphs and the
 * events of the clips they play.
 */
#pragma once
#include "bosses/framework/Flinching.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"

class ZuvovezeBehaviour;

// Sets the parameters of both her graphs, and receives the events of her clips.
class ZuvovezeAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ZuvovezeAnimatorInyector, EnemyAnimatorInyector)
  engine::Event<ZuvovezeAnimatorInyector&, glm::vec2> OnSpinProjectilePoint;

  // The setters that write a fixed true never write false themselves. CancelAll does that for all
  // of them except LAND and UNSEAL.
  void Backflip() { Set("BACKFLIP", true); }
  void DeathBackflip();
  void BackflipLand() { Set("LAND", true); }
  void BlinkOut() { Set("BLINKOUT", true); }
  void BlinkIn() { Set("BLINKIN", true); }
  void UpwardsSlash();
  void DownwardsSlash();
  void Unseal() { Set("UNSEAL", true); }
  void ChangeStance() { Set("CHANGE_STANCE", true); }
  void Parry() { Set("PARRY", true); }
  // Works on the animator through the shared flinch code rather than through Set.
  void Hurt() { Flinching::PlayHurt(EntityAnimator); }
  void PlayHurtRecovery();
  void AirAttack(bool active) { Set("AIR_ATTACK", active); }
  void Blinkslash(bool blinkIn) { Set("BLINKSLASH", blinkIn); }
  void Guard(bool active) { Set("GUARD", active); }
  void SetStayKneeling(bool active) { Set("STAY_KNEELING", active); }
  void ComboMode(bool active);
  void CancelAll();

  // ---- for the clips
  void AnimationEvent_UpwardsSlashStarts();
  void AnimationEvent_UpwardsSlashEnds();
  void AnimationEvent_DownwardsSlashStarts();
  void AnimationEvent_DownwardsSlashEnds();
  void AnimationEvent_OpenToAttacks();
  void AnimationEvent_CloseAttackWindow();
  // Both calls have no effect in her Redux form, as SetShielded leaves that one alone.
  void AnimationEvent_SetShieldedOn() { SetShielded(true); }
  void AnimationEvent_SetShieldedOff() { SetShielded(false); }
  void AnimationEvent_LightScreenShake();
  void AnimationEvent_HeavyScreenShake();
  void AnimationEvent_ShortAttackDisplacement();
  void AnimationEvent_MediumAttackDisplacement();
  // The direction is the same whichever way she faces; a listener that needs her side can ask the
  // injector it is given.
  void AnimationEvent_SlashProjectile() { OnSpinProjectilePoint(*this, glm::vec2(1, 0)); }

 private:
  // Returns a reference, so callers use the brain without a test.
  ZuvovezeBehaviour& Brain() const;
  void SetShielded(bool on);
  bool MayLunge() const;
};

class ZuvovezeAudio : public EntityAudio {
  COMPONENT(ZuvovezeAudio, EntityAudio)
  static constexpr const char *Zuvoveze_DEATH = "ZuvovezeDeath", *Zuvoveze_NORMAL_ATTACK = "ZuvovezeNormalAttack",
                              *Zuvoveze_GROUND_HIT = "ZuvovezeGroundHit", *Zuvoveze_TELEPORT_IN = "ZuvovezeTeleportIn",
                              *Zuvoveze_TELEPORT_OUT = "ZuvovezeTeleportOut", *Zuvoveze_ROLL = "ZuvovezeRoll",
                              *Zuvoveze_LANDING = "ZuvovezeLanding", *Zuvoveze_GUARD = "ZuvovezeGuard",
                              *Zuvoveze_AIR_ATTACK = "ZuvovezeAirAttack",
                              *Zuvoveze_SWORD_ATTACK = "ZuvovezeSwordAttack",
                              *Zuvoveze_GUARD_ATTACK = "ZuvovezeGuardAttack",
                              *Zuvoveze_TELEPORT_ATTACK = "ZuvovezeTeleportAttack", *Zuvoveze_PARRY = "ZuvovezeParry",
                              *Zuvoveze_KNEE = "ZuvovezeKneeDown";

  // These two accept their clip events and stay silent.
  void PlayDeath_AUDIO() {}
  void PlayGroundHit_AUDIO() {}
};

// Takes the events of her clips where they play outside the fight, and does nothing with them. Unused so far.
class ZuvovezeTimelineAnimationEvents : public engine::Component {
  COMPONENT(ZuvovezeTimelineAnimationEvents, engine::Component)
  void Ignore() {}
};
