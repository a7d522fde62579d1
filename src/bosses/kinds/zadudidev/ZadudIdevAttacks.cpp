/*
 * Holds the attacks of the burnt face and the movements of its hands. An attack pairs one sequence
 * for the first hand with one for the second, and WithBothHands decides whether the second runs.
 * Each hand sequence takes aim at a point that belongs to the current place of the head, fires one
 * weapon, waits for it and puts the muzzle flash out. The last functions sink a hand out of view
 * and let it rise again, which is how the hands follow the head to a new place.
 */
#include "bosses/kinds/zadudidev/ZadudIdev.h"
#include "bosses/kinds/zadudidev/ZadudIdevBehaviour.h"
#include "bosses/kinds/zadudidev/ZadudIdevHandBehaviour.h"
#include "core/LogicManager.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"
#include "player/Zerizazu.h"
#include "projectiles/AcceleratedProjectile.h"
#include "projectiles/BossHomingLaserAttack.h"

// The ids registered here are the ones LaunchAction accepts; it ignores an attack that is missing
// from this list.
void ZadudIdevBehaviour::AddAttacks() {
  using enum ZADUDIDEV_ATTACKS;
  AddAttack(ROSARY_CROSS, &Self::RosaryCross);
  AddAttack(ROSARY_CIRCLE, &Self::RosaryCircle);
  AddAttack(ROSARY_SWEEP, &Self::RosarySweep);
  AddAttack(ROSARY_INVERTED_CIRCLE, &Self::RosaryInvertedCircle);
  AddAttack(HOMING_LASER, &Self::HomingLaser);
  AddAttack(HOMING_BALLS, &Self::HomingBalls);
  AddAttack(RELEASE_SECOND_HAND, &Self::IssueReleaseSecondHand);
  AddAttack(TRIPLEBEAM, &Self::TripleBeam);
}

// ---- which hand does what

engine::Sequence ZadudIdevBehaviour::WithBothHands(engine::Sequence first, engine::Sequence second) {
  // Counted as the attack begins. While lastAttack names the triple beam nothing is added, so that
  // attack does not bring the next move of the head closer.
  if (lastAttack != int(ZADUDIDEV_ATTACKS::TRIPLEBEAM)) ++HandAttackCounter;
  // The caller has built the second sequence in either case. With one hand it is simply dropped,
  // which relies on a sequence doing nothing until it is started or awaited.
  if (useBothHands) Start(std::move(second));
  co_await first;
}

engine::Sequence ZadudIdevBehaviour::RosaryCross() {
  return WithBothHands(IssueRosaryAttack(firstHand, "CROSS"), IssueRosaryAttack(secondHand, "CIRCLE"));
}

engine::Sequence ZadudIdevBehaviour::RosaryCircle() {
  return WithBothHands(IssueRosaryAttack(firstHand, "CIRCLE"), IssueHomingLaser(secondHand));
}

engine::Sequence ZadudIdevBehaviour::RosarySweep() {
  // This function is not a coroutine itself, so the breath is set as the attack is created, before
  // a hand begins to move.
  static_cast<ZadudIdevAnimatorInyector&>(*Entity->AnimatorInyector).PoisonBreath();
  return WithBothHands(IssueRosaryAttack(firstHand, "SWEEP"), IssueHomingBalls(secondHand));
}

engine::Sequence ZadudIdevBehaviour::RosaryInvertedCircle() {
  return WithBothHands(IssueRosaryAttack(firstHand, "INVERTED_CIRCLE"), IssueHomingBalls(secondHand));
}

engine::Sequence ZadudIdevBehaviour::HomingLaser() {
  return WithBothHands(IssueHomingLaser(firstHand), IssueHomingLaser(secondHand));
}

engine::Sequence ZadudIdevBehaviour::HomingBalls() {
  return WithBothHands(IssueHomingBalls(firstHand), IssueRosaryAttack(secondHand, "CIRCLE"));
}

engine::Sequence ZadudIdevBehaviour::TripleBeam() {
  // GetNewAttack empties the queue before it draws, so the inverted circle is lined up as a
  // follow-up.
  PushToActionQueue(ZADUDIDEV_ATTACKS::ROSARY_INVERTED_CIRCLE);
  return WithBothHands(IssueTripleHomingLaser(firstHand), IssueHomingLaser(secondHand));
}

engine::Sequence ZadudIdevBehaviour::IssueReleaseSecondHand() {
  engine::Note("RELEASING SECOND HAND");
  co_await firstHand->MoveToPosition(GetHandPosition(*firstHand), 1);
  BringHandIn(*secondHand);
  useBothHands = true;
  // The second hand rises for 1.5 seconds without being awaited; the wait of 2 seconds lets it
  // arrive before the next attack.
  _nextWait = kWaitAfterRelease;
}

// ---- what a hand does

engine::Sequence ZadudIdevBehaviour::TakeAim(engine::Ref<Hand> hand, float seconds) {
  // The flash lights only once the hand has arrived. Whoever calls this must switch it off after
  // firing.
  co_await hand->MoveToPosition(GetHandPosition(*hand), seconds);
  hand->SetMuzzleFlash(true);
}

// The pattern id is a view that is held across the waits, so its text must outlive the attack;
// string literals do.
engine::Sequence ZadudIdevBehaviour::IssueRosaryAttack(engine::Ref<Hand> hand, std::string_view patternId) {
  co_await TakeAim(hand);
  co_await engine::Seconds(0.1f);
  co_await hand->PlayPattern(patternId);
  hand->SetMuzzleFlash(false);
}

engine::Sequence ZadudIdevBehaviour::IssueHomingLaser(engine::Ref<Hand> hand) {
  constexpr float kWarningSeconds = 0.75f;
  const float seconds = hand == firstHand ? 2 : 1.5f;
  co_await TakeAim(hand);
  co_await hand->FireLaser(Entity->Target, kWarningSeconds, seconds);
  hand->SetMuzzleFlash(false);
}

engine::Sequence ZadudIdevBehaviour::IssueTripleHomingLaser(engine::Ref<Hand> hand) {
  constexpr float kWarningSeconds = 0.5f, kSeconds = 1;
  // Takes aim again before each laser, so the hand changes its point between shots when there is
  // another one. With a maximum of 0 the attack ends at once.
  for (int laser = 0; laser < maxLaserAttacks; ++laser) {
    const float moveSeconds = laser == 0 ? 0.75f : 1;
    co_await TakeAim(hand, moveSeconds);
    co_await hand->FireLaser(Entity->Target, kWarningSeconds, kSeconds);
    hand->SetMuzzleFlash(false);
  }
}

engine::Sequence ZadudIdevBehaviour::IssueHomingBalls(engine::Ref<Hand> hand) {
  constexpr int kFewest = 7, kMost = 10;
  constexpr float kPause = 0.5f;
  co_await TakeAim(hand);
  co_await engine::Seconds(kPause);
  // The upper bound of Range is exclusive, hence the 1 added: 7 to 10 balls. Ten of them take 5
  // seconds after the opening pause.
  for (int left = engine::Random::Range(kFewest, kMost + 1); left > 0; --left) {
    ShootBall(*hand);
    co_await engine::Seconds(kPause);
  }
  hand->SetMuzzleFlash(false);
}

void ZadudIdevBehaviour::ShootBall(Hand& hand) {
  constexpr glm::vec3 kChest{0, 0.8f, 0};
  constexpr float kAcceleration = 6, kReturnedStrengths = 4;
  const Zerizazu* player = Core::Logic->Zerizazu;
  // Without a player the volley keeps its rhythm but shoots nothing.
  if (!player) return;
  engine::Object& source = hand.targetedBeamAttack->Host();
  hand.homingBallsLauncher->projectileSource = &source;
  const glm::vec2 toPlayer = player->Position() + kChest - source.Position();
  // Added before the direction is normalised, so the spread narrows with distance: a sideways
  // offset of 1 turns the shot by about 27 degrees at 2 units, but by about 6 at 10.
  const glm::vec2 jitter{engine::Random::Range(-1.f, 1.f), engine::Random::Range(-0.5f, 0.2f)};
  auto* ball =
      dynamic_cast<AcceleratedProjectile*>(hand.homingBallsLauncher->Shoot(Projectile::Unit(toPlayer + jitter)));
  if (!ball) return;
  // Pulls towards where the player stood at the shot, without the jitter, so a ball that starts
  // off to one side bends back to that line.
  ball->SetAcceleration(Projectile::Unit(toPlayer) * kAcceleration);
  // The strength of a returned ball is rounded, not cut: 7.7 times 4 is 30.8 and becomes 31.
  ball->SetBouncebackData(damageCenterTransform, {0, 0},
                          int(std::nearbyint(player->Stats.Strength.Final() * kReturnedStrengths)));
}

// ---- where a hand goes

glm::vec2 ZadudIdevBehaviour::GetHandPosition(const Hand& hand) {
  // Each call picks a point anew and remembers it, so call this once for each move. The names of
  // the positions must match the ids of the point lists.
  return Points().GetRosaryPoint(engine::NameOf(_currentPosition), &hand == secondHand.Get()).Position();
}

engine::Sequence ZadudIdevBehaviour::MoveHandOut(float seconds, bool rightHand) {
  constexpr float kDepth = 15;
  const engine::Ref<Hand> hand = rightHand ? firstHand : secondHand;
  // Fades out in half the time of the move, so the hand is already invisible for the lower half of
  // its way.
  hand->Hide(seconds / 2);
  engine::Note(">Moving hand out of screen");
  const glm::vec2 below{hand->Position().x, Points().Position().y - kDepth};
  co_await hand->MoveToPosition(below, seconds);
  BringHandIn(*hand);
}

void ZadudIdevBehaviour::BringHandIn(Hand& hand) {
  engine::Note("Hand moved out of screen");
  // The first hand is flipped only at RIGHT, the second at LEFT and CENTER, so the two always
  // mirror each other.
  hand.SetFlipX((&hand == firstHand.Get()) == (_currentPosition == BOSS_POSITIONS::RIGHT));
  MoveHandBackIn(hand, 1.5f, true);
}

void ZadudIdevBehaviour::MoveHandBackIn(Hand& hand, float seconds, bool reposition) {
  constexpr float kRise = 8;
  hand.Show(seconds / 2);
  glm::vec2 target = GetHandPosition(hand);
  // Without repositioning the hand rises straight up at the first hand's present x, as in the
  // intro, and only the height comes from the fight point.
  if (!reposition) target.x = firstHand->Position().x;
  hand.SetPosition({target.x, target.y - kRise, 0});
  hand.MoveToPosition(target, seconds);
}
