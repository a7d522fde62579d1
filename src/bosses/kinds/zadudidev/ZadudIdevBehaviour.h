/*
 * Declares the brain of the burnt face, which its behaviour tree drives through the public calls.
 * The usual cycle is LaunchRandomAction, an attack or a move of the head, a waiting period and
 * then OnActionFinished. The place of the head, the count of hand attacks and the release of the
 * second hand are the state that attacks and choice share. The brain steers the hands, and they
 * own the weapons.
 */
#pragma once
#include "bosses/framework/ClassicBossBrain.h"

class BossPlayerAwareness;
class ZadudIdevBossFightPoints;
class ZadudIdevHandBehaviour;

// LAST is compared as a number with the phase that begins, so the order matters.
enum class ZADUDIDEV_PHASES { FIRST, SECOND, LAST };
// These numbers serve as ids in the queue, in lastAttack and in the list of registered attacks. No
// attack has the 4, so do not run through them as a range.
enum class ZADUDIDEV_ATTACKS {
  ROSARY_CROSS = 0,
  ROSARY_CIRCLE = 1,
  ROSARY_SWEEP = 2,
  ROSARY_INVERTED_CIRCLE = 3,
  HOMING_LASER = 5,
  HOMING_BALLS = 6,
  RELEASE_SECOND_HAND = 7,
  TRIPLEBEAM = 8
};

// The face hangs at one of three places, and moves to another after three attacks of its hands. The last phase
// releases the second hand, which accompanies each attack; only the first hand's end makes the boss available again.
class ZadudIdevBehaviour : public ClassicBossBrain {
  COMPONENT(ZadudIdevBehaviour, ClassicBossBrain)
  using Hand = ZadudIdevHandBehaviour;
  // The names double as ids of the fight points, and GetNewPosition calculates with the values,
  // which must stay 0 to 2.
  enum class BOSS_POSITIONS { LEFT, CENTER, RIGHT };
  enum class FaceState { stHidden, stEyes, stHead };

  // Authored.
  engine::Ref<engine::Object> eyes;
  engine::Ref<BossPlayerAwareness> awareness;
  engine::Ref<Hand> firstHand, secondHand;
  engine::Ref<engine::Object> damageCenterTransform;  // where deflected balls fly
  // The number of lasers in one triple beam, each with its own aiming.
  int maxLaserAttacks = 3;

  // Raised when a waiting period is over, not when the attack itself ends.
  engine::Event<ZadudIdevBehaviour&> OnActionFinished;

  int HandAttackCounter = 0;  // since the head last moved
  bool useBothHands = false;

  // ---- for its tree
  void StartBossFight() { StartIntro(); }
  void LaunchRandomAction() { LaunchAction(GetNewAttack()); }
  bool IsPlayerInRegion(const std::string& regionName) const;
  bool IsPlayerInAnyTrapRegion() const { return IsPlayerInRegion("WALL_W") || IsPlayerInRegion("WALL_E"); }
  void StartAttackAction() { currentState = BOSS_STATES::MID_ACTION; }
  void ActionFinished();
  void Shake() const;
  void ShowEyes(bool show) { eyes->SetActive(show); }
  void EndReleaseHand();

  // Takes the attack out of the queue, so a result that is not launched is gone.
  ZADUDIDEV_ATTACKS GetNewAttack();
  void LaunchAction(ZADUDIDEV_ATTACKS atk);  // moves the head instead if that is due
  void PushToActionQueue(ZADUDIDEV_ATTACKS atk) { QueueAttack(atk); }
  FaceState CurrentFace() const { return _face; }

  void Death() override;

 protected:
  void OnAwake() override;
  // Also keeps the collider off until the intro brings the head out.
  void OnStart() override { ChangeFace(FaceState::stHidden); }
  engine::Sequence Intro() override;
  engine::Sequence WaitingPeriod(float seconds) override;
  engine::Sequence Dying() override;
  void OnPhaseBegins(int phase) override;
  // Hands out the pending wait once and falls back to the normal one: after the release 2 seconds,
  // then 0.1 again.
  float DrawWait() override { return std::exchange(_nextWait, kWaitAfterAttack); }

 private:
  static constexpr float WAITING_PERIOD_AFTER_HEAD_REPOSITION = 0.5f, kWaitAfterAttack = 0.1f, kWaitAfterRelease = 2;
  static constexpr float FAST_MOVEMENT_DISTANCE = 4;
  static constexpr int kAttacksAtOnePlace = 3;

  ZadudIdevBossFightPoints& Points() const;
  void ChangeFace(FaceState face);
  BOSS_POSITIONS GetNewPosition() const;
  engine::Sequence MoveHead(BOSS_POSITIONS newPos, float waitingPeriodOnEnd);

  // ---- in ZadudIdevAttacks.cpp
  void AddAttacks();
  engine::Sequence RosaryCross();
  engine::Sequence RosaryCircle();
  engine::Sequence RosarySweep();
  engine::Sequence RosaryInvertedCircle();
  engine::Sequence HomingLaser();
  engine::Sequence HomingBalls();
  engine::Sequence TripleBeam();
  engine::Sequence IssueReleaseSecondHand();
  engine::Sequence WithBothHands(engine::Sequence first, engine::Sequence second);
  engine::Sequence IssueRosaryAttack(engine::Ref<Hand> hand, std::string_view patternId);
  engine::Sequence IssueHomingLaser(engine::Ref<Hand> hand);
  engine::Sequence IssueTripleHomingLaser(engine::Ref<Hand> hand);
  engine::Sequence IssueHomingBalls(engine::Ref<Hand> hand);
  void ShootBall(Hand& hand);
  // Not const, since the points remember the last pick.
  glm::vec2 GetHandPosition(const Hand& hand);
  engine::Sequence TakeAim(engine::Ref<Hand> hand, float seconds = 1);
  engine::Sequence MoveHandOut(float seconds, bool rightHand);
  void BringHandIn(Hand& hand);
  void MoveHandBackIn(Hand& hand, float seconds, bool reposition);

  BOSS_POSITIONS _currentPosition = BOSS_POSITIONS::CENTER;
  FaceState _face = FaceState::stHidden;
  float _nextWait = kWaitAfterAttack;
};
