#pragma once
#include "bosses/framework/BossAudio.h"
#include "bosses/framework/BossBody.h"

class BossFightAudio;
class SnakeAnimatorInyector;
class SnakeBehaviour;
class SnakeSegmentsMovementController;
class SnakeSegmentVisualController;
namespace engine {
class Collider;
}

// Short sounds are rows of a table: snake.Sound("PlaySnakeThunder"). Long ones are kept by their key.
class SnakeAudio : public BossAudio {
  COMPONENT(SnakeAudio, BossAudio)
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

 private:
  static constexpr const char *kRain = "ZadorarRain", *kElectricTail = "SnakeElectricTail",
                              *kElectricShot = "SnakeElectricShot";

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
