#pragma once
#include "bosses/framework/EnemyActionTesterBehaviour.h"
#include "bosses/kinds/veduzorude/actions/AttackAction.h"

class VeduzorudeBowAttacks;

// How the boss moves and poses for each shot of the bow. The arrows themselves come from VeduzorudeBowAttacks.
namespace VeduzorudeActions {

using BowMethod = void (VeduzorudeBowAttacks::*)();
using JumpBackAndShoot_EnemyAction = EnemyActionTesterBehaviour::JumpBackAndShoot_EnemyAction;

// A stop puts the bow down.
template <class Arguments>
class BowAction : public AttackAction<Arguments> {
 protected:
  VeduzorudeBowAttacks& Bow() const { return *this->Mind().bowAttacks; }
  void Aim(glm::vec2 direction) const { this->Mind().AimToPointWithBow(this->Here() + direction); }
  void DrawBow(bool drawn) const {
    this->Animator().SetBow(drawn);
    this->Mind().SetGhostTrail(!drawn);
  }
  void ShowIdle() const {
    this->Animator().SetBow(false);
    this->Animator().SetBlink(false);
  }
  void DoOnStop() override {
    this->StopSubs();
    this->BowReset();
    this->Mind().bowAttacks->HideWarnings();
  }
};

// ---- straight at the player

struct FastShots {
  float waitTime = 0;  // seconds of aiming
  int numShots = 1;
};

class FastShot_EnemyAction : public BowAction<FastShots> {
 protected:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence ApproachAndShoot(float height, float speedFactor);
  void LowerBow() const;

  glm::vec2 _recoil{0};  // against the last shot, a unit long
};

// The series ends early once the player has been thrown back.
class FastShots_EnemyAction : public FastShot_EnemyAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

struct ChargedShot {
  float anticipationtWaitTime = 0, recoveryTime = 0;
};

// A blast along the floor, from the edge on the player's side. It leaves the boss tired.
class ChargedShot_EnemyAction : public BowAction<ChargedShot> {
 private:
  engine::Sequence BaseCoroutine() override;

  TiredPeriod_EnemyAction& ACT_TIRED = SubAction<TiredPeriod_EnemyAction>();
};

// ---- along a line that is shown first

struct LineShot {
  int numBounces = 1;  // segments of the line
  float waitTime = 0;  // seconds for which it is shown
  engine::LayerMask mask{};
  bool isPartOfCombo = false, launchToTheRight = false;  // in the combo it is shot from where the boss is
};

class LineShotAction : public BowAction<LineShot> {
 protected:
  struct Segment {
    glm::vec2 start, end;
  };
  engine::Sequence Fire(float idleTimeout);

  std::vector<Segment> _traced;
};

class ShootRicochetArrow_EnemyAction : public LineShotAction {
 public:
  static glm::vec2 CalculateBounceDirection(glm::vec2 direction, const engine::Hit& hit);

 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence Trace(glm::vec2 start, glm::vec2 direction);
};

// From the middle of the arena, at a player who is below it.
class ShootLaserArrow_EnemyAction : public LineShotAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

// ---- from one stop after the other

struct MineArrows {
  int numBlinks = 0;
  glm::vec2 originPoint{0}, endPoint{0};  // the last stop falls short of the end
  float anticipationtWaitTime = 0, blinksWaitTime = 0, afterEndReachedWaitTime = 0;
};

class ShootMineArrows_EnemyAction : public BowAction<MineArrows> {
 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence AimFirstArrow();
};

struct SpikeShots {
  int numBlinks = 0;
  float anticipationtWaitTime = 0, blinksWaitTime = 0;
};

// Straight down from the top of the arena, between two blasts that close off its sides.
class SpikesBlinkShots_EnemyAction : public BowAction<SpikeShots> {
 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
};

// ---- arrows that hang in the air

struct FrozenRow {
  int numBullets = 0;
  float waitTime = 0;
  bool doRandomDisplacement = false;
  BowMethod setBulletMethod = nullptr;
  BowMethod activateMethod = nullptr;  // without one the arrows stay frozen
};

class FreezeTimeBlinkShots_EnemyAction : public BowAction<FrozenRow> {
 private:
  engine::Sequence BaseCoroutine() override;
};

struct FrozenFans {
  int numJumps = 0;  // it shoots from every other point, the first included
  float waitTime = 0;
  BowMethod setBulletMethod = nullptr;
};

class FreezeTimeMultiShots_EnemyAction : public BowAction<FrozenFans> {
 private:
  engine::Sequence BaseCoroutine() override;
  engine::Sequence ShootFrom(glm::vec2 point);
  engine::Sequence HopTo(glm::vec2 point, bool drawsAgain);
  void DoOnStop() override;
};

struct FrozenRowAndRicochets {
  int numBullets = 0, numBounces = 0;
  float freezeTimeWaitTime = 0, ricochetWaitTime = 0;
};

// The frozen arrows leave only after two ricochets, one to each side.
class FreezeTimeNRicochetShots_EnemyComboAction : public BowAction<FrozenRowAndRicochets> {
 private:
  engine::Sequence BaseCoroutine() override;

  FreezeTimeBlinkShots_EnemyAction& ACT_FREEZE = SubAction<FreezeTimeBlinkShots_EnemyAction>();
  ShootRicochetArrow_EnemyAction& ACT_RICOCHET_1 = SubAction<ShootRicochetArrow_EnemyAction>();
  ShootRicochetArrow_EnemyAction& ACT_RICOCHET_2 = SubAction<ShootRicochetArrow_EnemyAction>();
};

}  // namespace VeduzorudeActions
