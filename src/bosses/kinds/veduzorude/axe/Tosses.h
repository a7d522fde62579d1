#pragma once
#include "bosses/kinds/veduzorude/actions/Movement.h"
#include "bosses/kinds/veduzorude/axe/AxeHandling.h"

namespace VeduzorudeActions {

struct AxeToss {
  float minAnticipationSeconds = 0;
  int numThrows = 0;
};

// It hovers over the player and hurls its axes at the floor, in turn. At the end it calls both back.
class AxeTossAction : public ActionWith<AxeToss, AxeAction> {
 protected:
  struct Options {
    float belowTop;      // units that it hovers below the top of the battle area
    float warningShare;  // of the wind-up, after which it is heard
    bool hums;           // during the wind-up
    bool keepsLastPair;  // the last throw does not hide the other axe
  };
  explicit AxeTossAction(const Options& options) : _options(options) {}

  virtual engine::Sequence TakeUp(int throwIndex) = 0;
  virtual engine::Sequence Fall(int throwIndex, glm::vec2 targetPos) = 0;  // from its hand, and what that causes

  MoveEasing_EnemyAction& ACT_MOVE_AXE_FULL = SubAction<MoveEasing_EnemyAction>();

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  engine::Sequence WindUp();
  void Release(int throwIndex) const;

  const Options _options;
  MoveToPointUsingAgent_EnemyAction& ACT_MOVE_CHARACTER = SubAction<MoveToPointUsingAgent_EnemyAction>();
  KeepDistanceFromZerizazuUsingAgent_EnemyAction& ACT_KEEPDISTANCE =
      SubAction<KeepDistanceFromZerizazuUsingAgent_EnemyAction>();
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

// Blasts run from each axe to both sides, and another erupts where one is taken up again.
class LaunchAxesToZerizazu_EnemyAction : public AxeTossAction {
 public:
  LaunchAxesToZerizazu_EnemyAction()
      : AxeTossAction({.belowTop = 1.5f, .warningShare = 0.9f, .hums = false, .keepsLastPair = false}) {}

 private:
  engine::Sequence TakeUp(int throwIndex) override;
  engine::Sequence Fall(int throwIndex, glm::vec2 targetPos) override;

  MoveEasing_EnemyAction& ACT_MOVE_AXE_X = SubAction<MoveEasing_EnemyAction>();
  MoveEasing_EnemyAction& ACT_MOVE_AXE_Y = SubAction<MoveEasing_EnemyAction>();
};

// Each axe crawls along the floor, out of the arena on the player's side.
class LaunchCrawlerAxesToZerizazu_EnemyAction : public AxeTossAction {
 public:
  LaunchCrawlerAxesToZerizazu_EnemyAction()
      : AxeTossAction({.belowTop = 2, .warningShare = 0.95f, .hums = true, .keepsLastPair = true}) {}

 private:
  engine::Sequence TakeUp(int throwIndex) override;
  engine::Sequence Fall(int throwIndex, glm::vec2 targetPos) override;
};

}  // namespace VeduzorudeActions
