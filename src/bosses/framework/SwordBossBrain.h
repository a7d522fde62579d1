#pragma once
#include <vector>

#include "bosses/framework/ClassicBossBrain.h"
#include "enemies/framework/EnemyAnimatorInyector.h"

class BossDashAttack;
class BossTeleportAttack;

enum class SwordBossState { SWORD, NO_SWORD };
enum class SwordBossAttack { DASH, MULTIDASH, TELEPORT, PATH_THROW, SWORD_TOSS, MULTI_TELEPORT, SWORD_RECOVERY };

struct SwordBossAttackConfig {
  RECORD(SwordBossAttackConfig)
  SwordBossAttack attackType = SwordBossAttack::DASH;
  bool requiresReposition = false;  // he first goes to the attack's starting point
  bool invertedReposition = false;  // and hangs there upside down
  bool teleportReposition = false;  // for authors only: Vododo always teleports
  float preparationSeconds = 0;
  int multiAttackTimes = 0;  // of MULTIDASH and MULTI_TELEPORT
  float waitingSecondsAfterAttack = 0;
};

class SwordBossAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(SwordBossAnimatorInyector, EnemyAnimatorInyector)
  void BigDashPreparation() { Set("PREPARATION", true); }
  void Dash(bool state) { Set("DASH", state); }
  void TeleportOut() { Set("TELEPORT_OUT", true); }
  void TeleportIn() { Set("TELEPORT_IN", true); }
  void Throw() { Set("THROW", true); }
  void Plunge(bool state) { Set("PLUNGE", state); }
};

// What Deduzo and Vododo share: one list of attacks with the sword and one without, a record for each attack, and the
// dash, the teleport and the plunge that these are made of.
class SwordBossBrain : public ClassicBossBrain {
  COMPONENT(SwordBossBrain, ClassicBossBrain)
  // Authored.
  float MaxVisibleHeight = 2;
  float wallGap = 1;  // units that a teleport keeps between him and a wall
  std::vector<SwordBossAttackConfig> attacksConfiguration;
  engine::Ref<BossDashAttack> dashAttack, multiDashAttack, plungeAttack;
  engine::Ref<BossTeleportAttack> teleportAttack, multiTeleportAttack;

  int dashRemainings = 0, multiTeleportAttackNumber = 0;  // left in the attack that runs

  virtual void LaunchRandomAction() { LaunchAction(GetNewAttack(), true); }
  void LaunchAction(SwordBossAttack atk, bool checkReposition);  // one that the kind has not added starts nothing
  SwordBossAttack GetNewAttack() const;
  std::vector<SwordBossAttack> GetCurrentStateAttacks() const;
  SwordBossAttackConfig GetAttackConfig(SwordBossAttack atk) const;  // all zero if it has none
  bool TargetCanBeVisible() { return IsTargetWithinHeight(MaxVisibleHeight); }
  bool CanAttack() const { return true; }
  void ResetCoolDown() { _currentAttackLapse = 0; }
  void Death() override;

 protected:
  using enum SwordBossAttack;

  virtual SwordBossState SwordState() const = 0;
  virtual bool Excludes(SwordBossAttack atk) const = 0;  // from a draw, beyond what both kinds leave out
  // Starts the way to the attack's starting point, which ends in OnRepositionFinished. False if there is no such point.
  virtual bool RepositionFor(SwordBossAttack /*atk*/) { return false; }
  virtual void StartAttackAction() { currentState = BOSS_STATES::MID_ACTION; }
  void OnRepositionFinished();
  float DrawWait() override { return _lastAttackConfig.waitingSecondsAfterAttack; }
  void OnAwake() override;

  // ---- the steps of attacks; the last two hold the animator's flag "DASH" or "PLUNGE" meanwhile
  SwordBossAnimatorInyector& Driver() const;
  float WayToTarget();  // 1 or -1
  engine::Sequence Teleport(engine::Ref<BossTeleportAttack> teleport, engine::Ref<engine::Object> target, float above);
  engine::Sequence Dash(engine::Ref<BossDashAttack> dash, float way, float distance, float offset);
  engine::Sequence Plunge(engine::Ref<BossDashAttack> plunge);

  SwordBossAttackConfig _lastAttackConfig{.waitingSecondsAfterAttack = 1};  // the wait before the first attack
  float _currentAttackLapse = 0;

 private:
  void UnsubscribeFromEverything();
  void QueuedActionsPush(SwordBossAttack atk) { QueueAttack(atk); }  // launched once its reposition has ended
  void OnTeleportIn() { _teleported = true; }
  void FallToFloor();
  void StepOutOfWalls(glm::vec2 freePoint);

  bool _teleported = false;
};
