#pragma once
#include "bosses/framework/BossBrain.h"

class BossAreaSummonAttack;
class BossJumpAttack;
class VurirUvoruvaAnimatorInyector;
class VurirUvoruvaIntroDummy;

enum class ELDER_BROTHER_ATTACKS { JUMP = 1, AREA = 2 };

struct VurirUvoruvaAttackConfig {
  RECORD(VurirUvoruvaAttackConfig)
  ELDER_BROTHER_ATTACKS attackType = ELDER_BROTHER_ATTACKS::JUMP;
  float preparationSeconds = 0, waitingSecondsAfterAttack = 0;
};

// He has two attacks, and no phases.
class VurirUvoruvaBehaviour : public BossBrain {
  COMPONENT(VurirUvoruvaBehaviour, BossBrain)
  // Authored.
  engine::Ref<VurirUvoruvaIntroDummy> introDummy;
  engine::Ref<engine::Object> introJumpPoint;
  engine::Ref<BossJumpAttack> jumpAttack;
  engine::Ref<BossAreaSummonAttack> areaAttack, maceImpact;
  engine::Ref<engine::Object> corpseTemplate;  // what areaAttack places; he keeps a pool of it
  std::vector<VurirUvoruvaAttackConfig> attacksConfiguration;
  glm::vec2 jumpOffset{0};                           // from where the player is about to be
  float minExtraWaitTime = 0, maxExtraWaitTime = 0;  // seconds, added to each attack's own wait
  bool canRepeatAttack = false;                      // otherwise the two take turns

  void IntroJump() { _decoyHasLeft = true; }
  float GetExtraWaitTime() const;
  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }
  void Idle() override {}
  void StopMovement() override {}

 protected:
  void OnAwake() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  void OnInterrupted() override;

 private:
  static constexpr float kCrouchSeconds = 0.65f;  // before a jump
  static constexpr float kInTheAir = 0.9f;        // the share of a jump after which he braces for the landing

  engine::Sequence JumpAttack();
  engine::Sequence AreaAttack();
  glm::vec3 PredictedTarget();
  VurirUvoruvaAttackConfig ConfigOf(ELDER_BROTHER_ATTACKS attack) const;
  void RestAfter(ELDER_BROTHER_ATTACKS attack);

  engine::Ref<VurirUvoruvaAnimatorInyector> _driver;
  bool _decoyHasLeft = false;
};
