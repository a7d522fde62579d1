/*
 * Carries out the worm's attacks from its station: shots, lunges, head loops, the baby's grab and
 * the tails' stings. The attack routines leave the pause that should follow them in
 * _waitAfterAction. The head is moved either by the chain, to a point, or by the spline follower,
 * along a loop, and a volley halts the follower before it shoots. IdleHeadBob runs beside the grab
 * and the sting combo until they clear moveHead. The flag lookAtPlayer is shared with OnUpdate,
 * which turns the head by it.
 */
#include "bosses/kinds/durereveva/DurereVeva.h"
#include "bosses/kinds/durereveva/DurereVevaBehaviour.h"
#include "bosses/kinds/durereveva/DurereVevaTailAttack.h"
#include "bosses/kinds/durereveva/ZazazUravGrabManager.h"
#include "enemies/attacks/BodyChain.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"
#include "entities/motion/SplineFollower.h"
#include "projectiles/BoomerangBlade.h"

static constexpr float kHeadMoveSeconds = 0.5f;  // to a point of its station
static constexpr float kAfterHeadBob = 1;        // seconds of waiting

// ---- the head

// One kind of attack, from each of the three points of its station.
engine::Sequence DurereVevaBehaviour::MultiAttack() {
  constexpr int kVisits = 3, kKinds = 3;
  const auto& points = bossfightPoints->GetMultiAttackPoints(currentSide);
  // Drawn once, so the three visits of one attack use the same kind. A kind with no entry in
  // multiAttacksConfig gets no wait after each visit.
  const auto atk = MULTI_ATTACKS(engine::Random::Range(0, kKinds));
  const auto config = std::ranges::find(multiAttacksConfig, atk, &MultiAttackConfig::atk);
  const float wait = config == multiAttacksConfig.end() ? 0 : config->waitingTimeAfterAttack;
  for (int visit = 0; visit < kVisits; ++visit) {
    Entity->Sound("PlaySnakeMove_AUDIO");
    co_await ChainMaster->MoveWithEase(points.at(visit)->Position(), kHeadMoveSeconds, engine::Ease::InOutQuad);
    // Volleys are awaited: the boomerang takes 0.5 + 1 + 0.4 = 1.9 seconds, the balls 0.7 + 3 *
    // 0.6 + 0.6 = 3.1. A tackle returns at once, so only the configured wait gives it time before
    // the head moves on.
    if (atk == MULTI_ATTACKS::BOOMERANG) co_await ShootBoomerangSequence(1, 1, 0.4f);
    if (atk == MULTI_ATTACKS::BOUNCING) co_await ShootBallSequence(3, 0.6f, 0.6f);
    if (atk == MULTI_ATTACKS::TACKLE) LaunchSingleAttack();
    co_await engine::Seconds(wait);
  }
  _waitAfterAction = 0.2f;
}

// The bare lunge, without the clip and the callback for the sound that LaunchSingleAttack adds.
void DurereVevaBehaviour::IssueTackle() { ChainMaster->SnakeAttack(snakeAttackOffset); }

void DurereVevaBehaviour::LaunchSingleAttack() {
  Driver().PlayAttack();
  ChainMaster->SnakeAttack(snakeAttackOffset, {this, &DurereVevaBehaviour::SnakeAttackCallback});
}

void DurereVevaBehaviour::SnakeAttackCallback() { Entity->Sound("PlayAttack_AUDIO"); }

engine::Sequence DurereVevaBehaviour::ShootBallSequence(int balls, float delayBeforeBall,
                                                        float delayBeforeClosingMouth) {
  return Volley(&DurereVevaBehaviour::ShootBall, 0.7f, balls, delayBeforeBall, delayBeforeClosingMouth);
}

engine::Sequence DurereVevaBehaviour::ShootBoomerangSequence(int balls, float delayBeforeShooting,
                                                             float delayBeforeClosingMouth) {
  return Volley(&DurereVevaBehaviour::ShootBoomerang, 0.5f, balls, delayBeforeShooting, delayBeforeClosingMouth);
}

// The three times are seconds: of the growl, before each shot, and before the mouth closes.
engine::Sequence DurereVevaBehaviour::Volley(void (DurereVevaBehaviour::*shoot)(), float growl, int shots, float before,
                                             float after) {
  // The head must stand still while it growls and spits, so the follower is halted. It is not set
  // going again here; a caller that wants the loop to go on does that itself.
  SetMoving(false);
  Driver().PlayGrowl();
  co_await engine::Seconds(growl);
  SetMoving(false);  // the idle head bob may have begun a loop meanwhile
  Driver().SetOpen(true);
  for (int shot = 0; shot < shots; ++shot) {
    co_await engine::Seconds(before);
    (this->*shoot)();
  }
  co_await engine::Seconds(after);
  // Set whatever it was before, so a caller that had turned the gaze off finds it on again after
  // the volley.
  lookAtPlayer = true;
  Driver().SetOpen(false);
}

void DurereVevaBehaviour::ShootBall() {
  // Into the arena and slightly up: (-1, 0.2) from the right side. The head is jolted the opposite
  // way, by (1, -0.2), as a recoil.
  const glm::vec2 dir(IsOnRight() ? -1 : 1, 0.2f);
  bouncingAttack->Shoot(dir);
  engine::Tween::PunchPosition(Host(), {-dir, 0}, 0.2f, 10, 1);
}

void DurereVevaBehaviour::ShootBoomerang() {
  BoomerangProjectile* boomerang = boomerangAttack->Shoot(PlayerPosition());
  // No boomerang may come back from the launcher, and then there is nothing to catch.
  if (!boomerang) return;
  boomerang->OnBackToOrigin.Remove(this, &DurereVevaBehaviour::CatchBoomerang);  // the pool hands it out again
  boomerang->OnBackToOrigin.Add(this, &DurereVevaBehaviour::CatchBoomerang);
}

void DurereVevaBehaviour::CatchBoomerang(BoomerangProjectile& boomerang) { boomerang.Need<BoomerangBlade>().Recycle(); }

void DurereVevaBehaviour::OnShootPointTouched() { shootingAttack->Shoot({0, -1}); }

// ---- the head bob

// Two loops; the baby grabs after the first, and both tails sting after the second.
engine::Sequence DurereVevaBehaviour::HeadBob() {
  lookAtPlayer = true;
  StartNewHeadbobLoop();
  co_await engine::Seconds(headbobPathConfig.duration);
  Driver().PlayGrowl();
  zazazUrav->StartGrabAttack();
  StartNewHeadbobLoop();
  co_await engine::Seconds(headbobPathConfig.duration);

  // Taken once and used for both the showing and the strike 0.8 seconds later, so the player can
  // step away from the marked point.
  const glm::vec2 tailPoint = PlayerPosition();
  tailAttack->ShowTail(tailPoint, IsOnRight(), 0);
  co_await engine::Seconds(0.4f);
  Driver().PlayAttack();
  co_await engine::Seconds(0.4f);
  AttackWithTailStingToPoint(IsOnRight(), tailPoint);
  // Outlasts the delay of 4 seconds given to the lower tail, so the attack does not end before
  // that strike is due.
  co_await engine::Seconds(6);
  lookAtPlayer = false;
  _waitAfterAction = kAfterHeadBob;
}

void DurereVevaBehaviour::StartNewHeadbobLoop() {
  // The spline is moved to the head first, because the next step converts the head's position into
  // the spline's own space. First and last point then both lie on the head, so the loop closes and
  // repeated loops do not drift.
  headbobPathConfig.spline->SetPosition(Position());
  Entity->Sound("PlaySnakeLongMove_AUDIO");
  SetFirstPointToPosition(*headbobPathConfig.spline, true);
  headbobPathConfig.SendAlong(*SplineFollower);
}

void DurereVevaBehaviour::IssueIdleHeadBob() {
  lookAtPlayer = moveHead = true;
  // Any earlier bob is stopped first, or two of them would steer the head at once.
  _headBob.Stop();
  Start(IdleHeadBob(), _headBob);
}

// Runs beside an action. Its own waiting period replaces the one with which that action has just ended.
engine::Sequence DurereVevaBehaviour::IdleHeadBob() {
  const glm::vec2 middle = bossfightPoints->GetMultiAttackPoints(currentSide).at(1)->Position();
  co_await ChainMaster->MoveWithEase(middle, kHeadMoveSeconds, engine::Ease::OutQuad);
  while (moveHead) {
    StartNewHeadbobLoop();
    // Waits at least one frame before asking whether the loop is done. Clearing moveHead breaks it
    // off on the next check, even halfway round.
    do co_await engine::NextFrame();
    while (moveHead && !SplineFollower->HasFinished());
  }
  lookAtPlayer = false;
  StartWaitingPeriod(kAfterHeadBob);
}

// ---- the baby

engine::Sequence DurereVevaBehaviour::BabyGrabSequence() {
  IssueIdleHeadBob();
  zazazUrav->StartGrabAttack();
  // Leaving Fixed frees the body and turns off the gaze that IssueIdleHeadBob has just turned on.
  // Outside Fixed, a hit does not make the worm recoil either.
  Take(Posture::Stun);
  co_await engine::Seconds(7);
  Take(Posture::Fixed);
  moveHead = false;
  _waitAfterAction = 0.5f;
}

// ---- the tails

// Three times: the sting shows where the player stands, the head spits, and the tail strikes where it showed.
engine::Sequence DurereVevaBehaviour::TailStingCombo() {
  constexpr int kStings = 3;
  IssueIdleHeadBob();
  for (int sting = 0; sting < kStings; ++sting) {
    // Kept for the whole round: the volley takes 0.7 + 3 * 0.75 + 0.4 = 3.35 seconds, so the
    // strike is ordered 4.35 to 5.35 seconds after the sting showed.
    const glm::vec2 tailPoint = PlayerPosition();
    tailAttack->ShowTail(tailPoint, IsOnRight(), 0);
    co_await engine::Seconds(engine::Random::Range(1.f, 2.f));
    lookAtPlayer = false;
    co_await ShootBallSequence(3, 0.75f, 0.4f);
    // The volley halted the follower; unless it runs again, the idle bob would wait for a loop
    // that cannot finish.
    SetMoving(true);
    QuickStingAttackToPoint(IsOnRight(), tailPoint);
    co_await engine::Seconds(3.5f);
  }
  moveHead = false;
  _waitAfterAction = 2;
}

void DurereVevaBehaviour::AttackWithTailStingToPoint(bool right, glm::vec2 p) {
  // Nothing here is awaited: sounds and tails run side by side on their own timers and the caller
  // goes on at once. The upper tail is ordered a second later, 2 units further into the arena: at
  // x 3 for a player at 5 when the worm is on the right.
  Start(DelayedSound("PlayScorpion1_AUDIO", 0));
  Start(DelayedSound("PlayScorpion2_AUDIO", 1.5f));
  Start(DelayedSound("PlayScorpionHit_AUDIO", 2));
  Start(DelayedTailAttack(tailAttack, p, 0, right, 4));
  Start(DelayedTailAttack(tailAttackTop, p + glm::vec2(right ? -2 : 2, 0), 1, right, 1));
}

void DurereVevaBehaviour::QuickStingAttackToPoint(bool right, glm::vec2 p) {
  Entity->Sound("PlayScorpion1_AUDIO");
  Start(DelayedTailAttack(tailAttack, p, 0, right, 0.5f));
}

engine::Sequence DurereVevaBehaviour::DelayedSound(std::string_view operation, float delay) {
  // The view is read after the wait, so the text behind it must live that long; the callers pass
  // literals.
  co_await engine::Seconds(delay);
  Entity->Sound(operation);
}

engine::Sequence DurereVevaBehaviour::DelayedTailAttack(DurereVevaTailAttack* atk, glm::vec2 point, float seconds,
                                                        bool right, float delay) {
  // Two waits: seconds passes here, before the tail is told anything, while delay is handed on to
  // the tail.
  co_await engine::Seconds(seconds);
  atk->TailAttack(point, right, delay);
}
