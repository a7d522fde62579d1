#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

class AbilityDeactivator;
class BloodVFXTable;
class CharacterMotionProfile;
class Level;
class SwordAnimatorInyector;
class Zerizazu;

// The voice of the arcade's hero. It silences the player's own.
class ZerizazuFollowerAudioEvents : public engine::Component {
  COMPONENT(ZerizazuFollowerAudioEvents, engine::Component)
  void PlayJumpFX() const { Play("event:/SFX/DEMAKE/DZerizazuJump"); }
  void PlayAttackFX() const { Play("event:/SFX/DEMAKE/DZerizazuAttack"); }
  void PlayHurtFX() const { Play("event:/SFX/DEMAKE/DZerizazuHurt"); }
  void PlayDeathFX() const { Play("event:/SFX/DEMAKE/DZerizazuDeath"); }
  void PlayRespawnFX() const { Play("event:/SFX/DEMAKE/DZerizazuRespawn"); }
  void PlayDashFX() const {}

 protected:
  void Wake() override;

 private:
  static void Play(const char* event);
  void OnPlayerSpawn(Zerizazu* player);
};

// The hero of an arcade level. The player does all the moving and fighting unseen; this figure stands on him and copies
// what he does. It also tunes him for the arcade.
class ZerizazuAnimatedFollower : public engine::Component {
  COMPONENT(ZerizazuAnimatedFollower, engine::Component)
  // Authored.
  engine::Ref<engine::ClipSet> demakeSlashAnimatorController;  // the clips for the trail of his sword
  engine::Ref<engine::Object> deathSpark;
  engine::Ref<AbilityDeactivator> abilityDeactivator;
  engine::Ref<BloodVFXTable> bloodVFXTable;
  engine::Ref<CharacterMotionProfile> motionProfile;

  void SetVictory(bool victory) { _animator->Set("Victory", victory); }
  void PlayDeathSparks();  // a clip event

 protected:
  void Wake() override;
  void Tick() override;
  void LateTick() override;
  void OnDisable() override { LetGo(); }

 private:
  static constexpr float HorSpeedThreshold = 0.5f;
  static constexpr float AttackDuration = 0.15f, DamageBlockDuration = 0.1f;  // seconds
  static constexpr int kDeathSparks = 8;

  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void TuneTarget();
  void ListenToTarget();
  void LetGo();
  void OnAttack(class AttackBehaviour&);
  void OnAirAttack(class AirAttackBehaviour&);
  void OnDamaged();
  void OnDeath();
  void OnJump() { audioEvents->PlayJumpFX(); }
  void LandingAttack();

  engine::Ref<engine::Animator> _animator;
  engine::Ref<engine::SpriteRenderer> _renderer;
  engine::Ref<Zerizazu> target;
  engine::Ref<ZerizazuFollowerAudioEvents> audioEvents;
  engine::Ref<SwordAnimatorInyector> swordAnimator;
  float attackCoolDown = 0, damageCoolDown = 0;  // seconds
};
