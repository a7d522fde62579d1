#pragma once
#include "bosses/framework/BossBody.h"
#include "bosses/framework/SwordBossBrain.h"
#include "engine/picture/Figure.h"

using Deduzo_STATE = SwordBossState;
using Deduzo_ATTACKS = SwordBossAttack;
using DeduzoAttackConfig = SwordBossAttackConfig;

// The first boss: a gravedigger who charges across his crypt, or sinks into its floor and drops from its vault.
class Deduzo : public BossBody {
  COMPONENT(Deduzo, BossBody)
 protected:
  void OnStart() override;
  void OnUpdate() override;
  void TakeHit(const Hit& hit) override;
};

// With his blade he does each attack once. At half life his tree breaks it, and he does them several times in a row.
class DeduzoBehaviour : public SwordBossBrain {
  COMPONENT(DeduzoBehaviour, SwordBossBrain)
  // Authored.
  float ActivationDistance = 0;  // units within which the player starts his tree
  float AttackCoolDown = 2;      // seconds
  engine::Ref<BossDashAttack> quickMove;

  Deduzo_STATE currentDeduzoState = Deduzo_STATE::SWORD;
  bool Awaken = false;  // his tree has been started

  Deduzo_STATE GetDeduzoState() const { return currentDeduzoState; }
  void SetDeduzoState(Deduzo_STATE st) { currentDeduzoState = st; }
  void Reposition(glm::vec3 point);

  void Idle() override;
  void Attack() override;
  void StopMovement() override;
  void Death() override;

 protected:
  void OnAwake() override;
  void Tick() override;
  Deduzo_STATE SwordState() const override { return currentDeduzoState; }
  bool Excludes(Deduzo_ATTACKS atk) const override;

 private:
  static constexpr float kDashDistance = 20, kPlungeHeight = 4;

  engine::Sequence MoveQuickly(glm::vec3 point);
  engine::Sequence DashAttack();
  engine::Sequence NDashAttack();
  engine::Sequence PreparingMultiDash();
  engine::Sequence TeleportAttack();
  engine::Sequence MultiTeleportAttack();
  engine::Sequence PreparingMultiTeleport();
  engine::Sequence PlungeAttack();
  engine::Sequence MultiPlungeAttack();
  engine::Sequence DashAtTarget(engine::Ref<BossDashAttack> dash);
};

class DeduzoAnimatorInyector : public SwordBossAnimatorInyector {
  COMPONENT(DeduzoAnimatorInyector, SwordBossAnimatorInyector)
  engine::Ref<engine::Figure> brokenFigure;  // authored

  void BreakBlade();  // a clip's event
};
