/*
 * Declares the brain that takes a worm between the two sides of its arena and gives it its
 * attacks. GetNewAttack yields the next attack, LaunchAction takes one as its argument, and the
 * private sequences spread the work of head, tails and baby over many frames. ZazazUravPoints
 * holds the paths and SplineFollower runs along them. The pause after an action passes through
 * _waitAfterAction, which DrawWait hands to the base class.
 */
#pragma once
#include "bosses/framework/ClassicBossBrain.h"
#include "bosses/kinds/durereveva/ZazazUravPoints.h"

class BodyChainMaster;
class BoomerangProjectile;
class BossBoomerangProjectileAttack;
class BossStraightProjectileAttack;
class DurereVevaAnimatorInyector;
class DurereVevaTailAttack;
class EffectsOnBabyDeath;
class ZazazUravGrabManager;

enum class DUREREVEVA_ATTACKS { MOVEMENT, MULTI_ATTACK, BABY_GRAB, HEAD_BOB, TAIL_COMBO };
enum class MULTI_ATTACKS { TACKLE, BOOMERANG, BOUNCING };

struct MultiAttackConfig {
  RECORD(MultiAttackConfig)
  MULTI_ATTACKS atk = MULTI_ATTACKS::TACKLE;
  float waitingTimeAfterAttack = 0;  // seconds
};

// Leads the worm between its two stations, and orders the attacks of its head, its tails and the baby. The attacks are
// in DurereVevaAttacks.cpp.
class DurereVevaBehaviour : public ClassicBossBrain {
  COMPONENT(DurereVevaBehaviour, ClassicBossBrain)
  enum class Posture { Intro, Moving, Fixed, Stun, Dead };  // Fixed: anchored at a station; Stun: loose there

  // Authored.
  std::vector<MultiAttackConfig> multiAttacksConfig;
  glm::vec2 snakeAttackOffset{0};  // from the player's feet to where a tackle aims
  engine::Ref<ZazazUravGrabManager> zazazUrav;
  engine::Ref<ZazazUravPoints> bossfightPoints;
  engine::Ref<DurereVevaTailAttack> tailAttack, tailAttackTop;
  engine::Ref<EffectsOnBabyDeath> deathEffects;
  DurereVevaPathConfig headbobPathConfig;
  engine::Ref<BossStraightProjectileAttack> shootingAttack, bouncingAttack;
  engine::Ref<BossBoomerangProjectileAttack> boomerangAttack;

  // The leading :: is needed because the member has the same name as its class; without it the
  // name would change its meaning inside this class, which C++ forbids.
  engine::Ref<::SplineFollower> SplineFollower;
  engine::Ref<BodyChainMaster> ChainMaster;
  DUREREVEVA_SIDES currentSide = DUREREVEVA_SIDES::LEFT;
  int multiAttackCounter = 0;  // since the last grab
  bool lookAtPlayer = true;
  bool moveHead = false;  // the idle head bob goes on

  // ---- for its tree
  void LaunchRandomAction();
  void LaunchAction(DUREREVEVA_ATTACKS atk);
  // Only queues the attack. It starts when GetNewAttack has taken it out and it is launched.
  void PushToActionQueue(DUREREVEVA_ATTACKS atk) { QueueAttack(atk); }
  bool HasGrabbedZerizazu() const;
  void EnableDamage(bool enable);
  void SetMoving(bool moving);
  void IssueTackle();
  // The player's position is read once, at the call, and passed by value, so the sting gets a
  // fixed point even if he walks on.
  void AttackWithTailSting(bool right) { AttackWithTailStingToPoint(right, PlayerPosition()); }
  void QuickStingAttack(bool right) { QuickStingAttackToPoint(right, PlayerPosition()); }
  void Shake();
  void Wave();

  std::optional<DUREREVEVA_ATTACKS> GetNewAttack();  // takes it from the queue, or draws it
  // DurereVevaShootPoints calls this when the collider that carries this brain enters its trigger,
  // so the placing of the triggers decides where shots fall, not a timer.
  void OnShootPointTouched();
  void Damage() override;
  void Death() override;

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  void OnPhaseBegins(int phase) override;
  // Not drawn at random: it is what the last action left behind, or 0.1 seconds if none has set it
  // yet.
  float DrawWait() override { return _waitAfterAction; }

 private:
  static constexpr int kAnchorLink = 13;

  DurereVevaAnimatorInyector& Driver() const;
  bool IsOnRight() const { return currentSide == DUREREVEVA_SIDES::RIGHT; }
  void Take(Posture posture);
  void UpdateLookAtPlayer();
  void UpdateLookAtPath();
  static engine::Sequence ProtectPlayer(engine::Ref<engine::Object> arena);

  // ---- changing sides
  engine::Sequence MoveToOtherSide();
  // The configs are pointers such as GetPathConfig returns: null when no path matches, otherwise
  // into the vector of paths, so they last only while that vector is left unchanged.
  engine::Sequence MoveToFixPosition(const DurereVevaPathConfig* travel, const DurereVevaPathConfig* station);
  // Const because it changes the spline it is given and not the brain.
  void SetFirstPointToPosition(engine::Spline& spline, bool alsoLast) const;

  // ---- the head
  engine::Sequence MultiAttack();
  engine::Sequence ShootBallSequence(int balls, float delayBeforeBall, float delayBeforeClosingMouth);
  engine::Sequence ShootBoomerangSequence(int balls, float delayBeforeShooting, float delayBeforeClosingMouth);
  // ShootBall and ShootBoomerang both fit the member pointer, so one sequence can serve both kinds
  // of shot; a new kind needs a method without arguments that returns nothing.
  engine::Sequence Volley(void (DurereVevaBehaviour::*shoot)(), float growl, int shots, float before, float after);
  void LaunchSingleAttack();
  void SnakeAttackCallback();
  void ShootBall();
  void ShootBoomerang();
  void CatchBoomerang(BoomerangProjectile& boomerang);

  // ---- the baby and the tails
  engine::Sequence BabyGrabSequence();
  engine::Sequence HeadBob();
  engine::Sequence TailStingCombo();
  void IssueIdleHeadBob();
  engine::Sequence IdleHeadBob();
  void StartNewHeadbobLoop();
  void AttackWithTailStingToPoint(bool right, glm::vec2 p);
  void QuickStingAttackToPoint(bool right, glm::vec2 p);
  engine::Sequence DelayedSound(std::string_view operation, float delay);
  engine::Sequence DelayedTailAttack(DurereVevaTailAttack* atk, glm::vec2 point, float seconds, bool right,
                                     float delay);

  Posture _posture = Posture::Intro;
  std::vector<DUREREVEVA_ATTACKS> currentlyAvailableAttacks;
  float _waitAfterAction = 0.1f;  // seconds; each action sets it as it ends
  engine::SequenceHandle _headBob;
};
