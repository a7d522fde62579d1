#pragma once
#include <optional>

#include "bosses/kinds/veduzorude/actions/AttackAction.h"
#include "bosses/kinds/veduzorude/actions/Dashes.h"
#include "bosses/kinds/veduzorude/actions/Movement.h"
#include "bosses/kinds/veduzorude/ground/Stomps.h"

class VeduzorudeLanceAttacks;

// How the boss lays rows of frozen lances, and its series of dashes with the lance.
namespace VeduzorudeActions {

// ---- rows

struct LanceRow {
  int numLances = 0;
  glm::vec2 originPoint{0}, endPoint{0};
  glm::vec2 targetPosition{0};  // where the boss hangs meanwhile
  bool hail = false;            // stones instead of lances
  float anticipationtWaitTime = 0, afterEndReachedWaitTime = 0, timeBetweenLances = 0;
  bool shouldSpin = false;
  std::optional<float> gap{};  // an x around which there is room for the player
};

// It ends with the start of the release.
class ShootFrozenLances_EnemyAction : public AttackAction<LanceRow> {
 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
};

struct TwoLanceRows {
  int totalNumLances = 0;
  LanceRow first;  // the second differs only in its ends
  glm::vec2 secondOriginPoint{0}, secondEndPoint{0};
};

class DoubleShootFrozenLances_EnemyAction : public AttackAction<TwoLanceRows> {
 private:
  engine::Sequence BaseCoroutine() override;

  ShootFrozenLances_EnemyAction& ACT_SHOOT_1 = SubAction<ShootFrozenLances_EnemyAction>();
  ShootFrozenLances_EnemyAction& ACT_SHOOT_2 = SubAction<ShootFrozenLances_EnemyAction>();
};

// ---- dashes

// The steps that the three series share. A stop ends the beam and the poses that outlast an action.
class LanceDashAction : public TravellingAction {
 protected:
  VeduzorudeLanceAttacks& Lance() const { return *Mind().lanceAttacks; }
  void TrailBeam(glm::vec2 way) const;
  void StopAtWalls(bool stops) const;
  void PrepareEnd(bool sticks) const;  // the last dash of a series sticks in the first wall or floor
  void DoOnStop() override;

  Dash_EnemyAction& ACT_DASH = SubAction<Dash_EnemyAction>();
};

struct HorizontalDashes {
  int numDashes = 0;
  float delay = 0;  // seconds of charge before each dash
  bool startDashesAwayFromZerizazu = false;
};

// Three lances above the player, then from wall to wall: low, high, low.
class HorizontalBlinkDashes_EnemyAction : public ActionWith<HorizontalDashes, LanceDashAction> {
  engine::Sequence BaseCoroutine() override;
  engine::Sequence OpenWithLances(glm::vec2 start);
  engine::Sequence DashAcross(glm::vec2 way, bool last);

  ShootFrozenLances_EnemyAction& ACT_LANCES = SubAction<ShootFrozenLances_EnemyAction>();
};

struct DiagonalDashes {
  int numDashes = 0;
  float longAnticipationDelay = 0, shortAnticipationDelay = 0;  // seconds before the last dash, and before the others
  float vulnerabilityTime = 0;                                  // seconds for which it sticks in the floor at the end
};

// Down through the player, from one side and the other. The last dash raises spikes.
class DiagonalBlinkDashes_EnemyAction : public ActionWith<DiagonalDashes, LanceDashAction> {
 public:
  static glm::vec2 GetOriginPoint(bool startFromRight, const VeduzorudeBehaviour& ama, glm::vec2 distanceToPlayer);

 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence Lurk(bool startFromRight, bool last);
  engine::Sequence Plunge(bool last);

  KeepDistanceFromZerizazuUsingAgent_EnemyAction& ACT_KEEPDISTANCE =
      SubAction<KeepDistanceFromZerizazuUsingAgent_EnemyAction>();
};

struct FrontalDashes {
  int numDashes = 0;
  float anticipationSeconds = 0;
};

// Level dashes, each followed by a stomp. If the player guards them all, the shield breaks and the boss is tired.
class MultiFrontalDash_EnemyAction : public ActionWith<FrontalDashes, LanceDashAction> {
  engine::Sequence BaseCoroutine() override;
  engine::Sequence RecoilAndDash(float extraAnticipation);

  LungeAnimation_EnemyAction& ACT_LUNGE = SubAction<LungeAnimation_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
  TiredPeriod_EnemyAction& ACT_TIRED = SubAction<TiredPeriod_EnemyAction>();
  StompAttack_EnemyAction& ACT_STOMP = SubAction<StompAttack_EnemyAction>();
};

struct LancesAndDashes {
  LanceRow row;
  bool skipOne = false;  // the row has a gap, a few steps from the player
  HorizontalDashes dashes;
};

// A row across the whole arena, and once it has fallen, horizontal dashes.
class FreezeTimeNHorizontalDashes_EnemyComboAction : public AttackAction<LancesAndDashes> {
 private:
  engine::Sequence BaseCoroutine() override;

  ShootFrozenLances_EnemyAction& ACT_LANCES = SubAction<ShootFrozenLances_EnemyAction>();
  HorizontalBlinkDashes_EnemyAction& ACT_DASHES = SubAction<HorizontalBlinkDashes_EnemyAction>();
};

}  // namespace VeduzorudeActions
