#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

class BossAreaSummonAttack;
class VurirUvoruvaBehaviour;

// The elder brother, master of the tannery. He leaps at the player, or beats the drowned out of the floor.
class VurirUvoruva : public BossBody {
  COMPONENT(VurirUvoruva, BossBody)
  VurirUvoruva();

  bool showBossDeathEffect = true;  // authored: the screen turns black and white

  void SetPositionAtStart() override;

 protected:
  void OnAwake() override;
  void OnUpdate() override;
};

class VurirUvoruvaAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(VurirUvoruvaAnimatorInyector, EnemyAnimatorInyector)
  engine::Ref<engine::Object> blockCollider;  // authored: keeps the player out of his body

  void BigSmashPreparation() { Set("PREPARATION", true); }
  void Smash() { Set("SMASH", true); }
  void SetMidAir(bool on) { Set("MID-AIR", on); }

  void AnimEvent_ActivateBarrier() { blockCollider->SetActive(true); }
  void AnimEvent_DeactivateBarrier() { blockCollider->SetActive(false); }
};

class VurirUvoruvaAudio : public EntityAudio {
  COMPONENT(VurirUvoruvaAudio, EntityAudio)
  void PlayAttackMove2();  // the mace comes down
  void PlayAttackMove3();  // it strikes

 protected:
  void OnUpdate() override;
};

SUBCLASS(VurirUvoruvaDeathBehaviour, GenericDeathDestructionBehaviour)

class VurirUvoruvaBalanceImporter : public BossBalanceImporter {
  COMPONENT(VurirUvoruvaBalanceImporter, BossBalanceImporter)
  engine::Ref<BossAreaSummonAttack> CorpsesSummonAttack, MaceSummonAttack;  // authored

 protected:
  void ApplyLoadedStats() override;
};

// A figure that looks like him and plays his intro, on its animator's object. It leaps out of the picture, and he comes
// down in its place.
class VurirUvoruvaIntroDummy : public engine::Component {
  COMPONENT(VurirUvoruvaIntroDummy, engine::Component)
  // Authored.
  engine::Ref<engine::Animator> animator;
  engine::Ref<VurirUvoruvaBehaviour> elderBro;
  engine::Ref<VurirUvoruvaAudio> elderBroAudio;

  void TriggerIntro() { Start(Intro()); }

  // ---- for the clips
  void PlayJump() { elderBroAudio->Perform("PlayDummyJump"); }
  void PlayAttack() { elderBroAudio->Perform("PlayAttack"); }
  void PlayAttackMove2() { elderBroAudio->PlayAttackMove2(); }
  void PlayAttackMove3() { elderBroAudio->PlayAttackMove3(); }
  void AnimEvent_ActivateBarrier() {}  // it has none
  void AnimEvent_DeactivateBarrier() {}

 private:
  engine::Sequence Intro();
  void ShakeWave() const;
};

// An enemy that ignores every hit.
class DummyEnemy : public Enemy {
  COMPONENT(DummyEnemy, Enemy)
  DummyEnemy() { UseHealthBar = false; }

 protected:
  void TakeHit(const Hit&) override {}
};
