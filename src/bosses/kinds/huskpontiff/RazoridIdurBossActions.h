#pragma once
#include <optional>

#include "bosses/framework/PlayerHold.h"
#include "bosses/framework/StockActions.h"
#include "bosses/kinds/huskpontiff/BossSpiralProjectiles.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBoss.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossBehaviour.h"

class AcceleratedProjectile;

// The steps that the husk pontiff's actions share. A stop clears his flags and takes him off the anchor.
class RazoridIdurBossBehaviour::Action : public EnemyAction {
 public:
  static constexpr glm::vec2 kLeft{-1, 0}, kRight{1, 0}, kUp{0, 1};

 protected:
  void DoOnStop() override;

  RazoridIdurBossBehaviour& Boss() const { return static_cast<RazoridIdurBossBehaviour&>(*owner); }
  RazoridIdurBossAnimatorInyector& Driver() const { return Boss().Driver(); }
  const engine::Rect& Arena() const { return Boss().battleBounds; }
  glm::vec2 Place() const { return owner->Position(); }
  float DistanceTo(glm::vec2 point) const { return glm::distance(Place(), point); }
  bool FacesLeft() const;

  WaitUntilActionFinishes Wait(float seconds) { return ACT_WAIT.StartAction(*owner, seconds).waitForCompletion; }
  WaitUntilActionFinishes MoveTo(glm::vec2 point, float seconds, engine::Ease ease = engine::Ease::InOutQuad) {
    return ACT_MOVE.StartAction(*owner, point, seconds, ease).waitForCompletion;
  }
  void JumpTo(glm::vec2 point) { owner->SetPosition({point, 0}); }
  void Anchor();  // he keeps his place on the screen until Detach
  void Detach();
  engine::Sequence ComeOutOfHiding(bool atTheRight);  // at that top corner; nothing if he is not hiding
  engine::Sequence RiseOverPlayer(glm::vec2 point);   // glides there, and turns to him on arriving
  glm::vec2 PointOverPlayer() const;

  // The platform straight below the first point, else the first one that slanting rays from the second point hit.
  WaypointsMovingPlatform* FindPlatform(glm::vec2 straightFrom, glm::vec2 slantingFrom) const;
  static glm::vec2 HigherEnd(const WaypointsMovingPlatform& platform);

  WaitSeconds_EnemyAction& ACT_WAIT = SubAction<WaitSeconds_EnemyAction>();
  MoveEasing_EnemyAction& ACT_MOVE = SubAction<MoveEasing_EnemyAction>();
};

// ---- RazoridIdurBossIntroAndDeath.cpp

// The traps close in, he speaks, and the platforms rise.
class RazoridIdurBossBehaviour::Intro_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  engine::Sequence FirstWords();
  static void CloseIn(engine::Object& trap, glm::vec2 from, float by);
};

// He sinks over a platform and waits for the execution; then a bridge rises.
class RazoridIdurBossBehaviour::Death_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence Sink();
  engine::Sequence AwaitExecution();
  engine::Sequence WatchExecution();
  engine::Sequence Triumph();
  void OpenTheWay();
  bool IsBeingExecuted() const;

  glm::vec2 baseExecutionPos{0};
};

// ---- RazoridIdurBossBlasts.cpp

struct Taunt {
  float waitTime = 0;
};

// He only taunts the player, bobbing at the top of the arena.
class RazoridIdurBossBehaviour::BlastsAttack_EnemyAction : public ActionWith<Taunt, Action> {
  engine::Sequence BaseCoroutine() override;
};

// A blast through the whole arena. Zuvoveze appears on a platform, and shelters a player who stands behind her.
class RazoridIdurBossBehaviour::ChargedBlastAttack_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence CallProtector(engine::Ref<WaypointsMovingPlatform> platform);
  engine::Sequence Blast();
  bool IsPlayerSheltered() const;

  bool doneBefore = false;
};

// ---- RazoridIdurBossShots.cpp

struct AimedShots {
  float chargeTime = 0;
  int numProjectiles = 0;
};

// Aimed shots from above, each a little higher than the last.
class RazoridIdurBossBehaviour::SimpleProjectilesAttack_EnemyAction : public ActionWith<AimedShots, Action> {
  engine::Sequence BaseCoroutine() override;
  void Shoot(int index);
};

// Fifteen rings of bullets from a pattern that turns to and fro.
class RazoridIdurBossBehaviour::BulletHellAttack_EnemyAction : public Action {
  static constexpr float kStepWait = 0.6f;

  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence Volley(engine::Ref<engine::Object> pattern, glm::vec2 originOffset);

  WaitSeconds_EnemyAction& ACT_LONGWAIT = SubAction<WaitSeconds_EnemyAction>();
  std::vector<engine::Ref<AcceleratedProjectile>> _volley;
};

// A burst from the left edge, while he rises and sinks.
class RazoridIdurBossBehaviour::MachinegunAttack_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  WaitUntilActionFinishes Rise(float by, float seconds);
};

// Beams cross the arena while he hides.
class RazoridIdurBossBehaviour::LasersAttack_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
};

// ---- RazoridIdurBossSpirals.cpp

struct RingOfBalls {
  int numBalls = 0;
};

// He sweeps along the top of the arena inside a growing ring.
class RazoridIdurBossBehaviour::SpiralProjectilesAttack_EnemyAction : public ActionWith<RingOfBalls, Action> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence Sweep(bool turnQueued);
};

// A ring from a top corner. Its centre is wherever the alternate spiral last left it.
class RazoridIdurBossBehaviour::WindAttack_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
};

// He stays in a corner and sends the ring across the arena.
class RazoridIdurBossBehaviour::AltSpiralProjectilesAttack_EnemyAction : public Action {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
};
