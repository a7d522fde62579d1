#pragma once
#include <map>

#include "bosses/framework/BossBody.h"
#include "entities/audio/EntityAudio.h"

class BossFightAudio;
class SnakeAnimatorInyector;
class SnakeBehaviour;
class SnakeSegmentsMovementController;
class SnakeSegmentVisualController;
namespace engine {
class Collider;
}

// Short sounds are rows of a table: snake.Sound("PlaySnakeThunder"). Long ones are kept by their key.
class SnakeAudio : public EntityAudio {
  COMPONENT(SnakeAudio, EntityAudio)
  void Play_AUDIO(const std::string& eventId);  // anew, if it plays already
  void Stop_AUDIO(const std::string& eventId);
  void PlayOneShot_AUDIO(const std::string& eventId, FxSoundCategory category) { PlayOneShotEvent(eventId, category); }
  void StopAll();

  void PlaySnakeRain() { Play_AUDIO(kRain); }
  void StopSnakeRain() { Stop_AUDIO(kRain); }
  void PlaySnakeElectricTail() { Play_AUDIO(kElectricTail); }
  void StopSnakeElectricTail() { Stop_AUDIO(kElectricTail); }
  void PlaySnakeElectricShot() { Play_AUDIO(kElectricShot); }
  void StopSnakeElectricShot() { Stop_AUDIO(kElectricShot); }

  // These two do nothing while the rain is silent.
  void IncreaseSnakeRainState();  // and that of the music
  void SetSnakeRainState(int state);
  void SetBossTrackParam(int state);

 protected:
  void Gone() override { StopAll(); }

 private:
  static constexpr const char *kRain = "ZadorarRain", *kElectricTail = "SnakeElectricTail",
                              *kElectricShot = "SnakeElectricShot";

  std::map<std::string, engine::EventInstance> eventRefsByEventId;
  int fightState = 1;
  engine::Ref<::BossFightAudio> BossFightAudio;
};

// The serpent with a head at each end. One head at a time is on screen, and only its tongue can be hurt.
class Snake : public BossBody {
  COMPONENT(Snake, BossBody)
  // Authored. The heads' animations switch the colliders of the tongues.
  engine::Ref<EnemyDamageArea> TongueLeftOpenMouth, TongueRightOpenMouth, TongueLeftIdleMouth, TongueRightIdleMouth;
  engine::Ref<engine::Collider> GuardColliderLeftHead, GuardColliderRightHead, BarrierLeftHead, BarrierRightHead;
  engine::Ref<engine::Object> HeadLeft, HeadRight, Tail, ChainLeft, ChainRight;  // the chains are the necks
  std::vector<engine::Ref<SnakeSegmentVisualController>> SnakeSegments;
  engine::Ref<::SnakeSegmentsMovementController> SnakeSegmentsMovementController;
  engine::Ref<engine::SpriteRenderer> HeadLeftSprite, HeadRightSprite;
  engine::Ref<MasterShaderEffects> TongueLeftDamageEffect, TongueRightDamageEffect;
  std::vector<engine::Ref<engine::SpriteRenderer>> ShadowMaskSprites;  // the gloom that a thunderbolt lifts

  engine::Ref<SnakeBehaviour> Behaviour;
  engine::Ref<SnakeAudio> Audio;
  engine::Ref<::SnakeAnimatorInyector> SnakeAnimatorInyector;
  engine::Ref<engine::Animator> TailAnimator;

  Snake();
  bool IsLeftHeadVisible() const;
  bool IsRightHeadVisible() const;
  bool IsCurrentlyDamageable() const;
  float GetHpPercentage() const;
  EnemyDamageArea* GetActiveDamageArea() const;  // null while it can't be damaged
  glm::vec3 GetLeftDamagedPosition() const;
  glm::vec3 GetRightDamagedPosition() const;
  glm::vec3 GetPosition() const override;  // of the head on screen, if there is one
  bool GuardHit(const Hit& hit) override;
  void DamageFlash();

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void TakeHit(const Hit& hit) override;
  bool Ignores(const Hit& hit) const override;
  void React(const Hit& hit) override;
  void Die() override;

 private:
  static constexpr float kBarrierDelay = 0.2f, kFlashSeconds = 0.07f;

  std::array<EnemyDamageArea*, 4> Tongues() const;
  EnemyDamageArea* VisibleTongue() const;
  void SetGuardEffectOffset(const Hit& hit);
  engine::Sequence SwitchBarriers(bool on);

  glm::vec2 baseGuardEffectOffset{0};
  bool _bites = false;
};
