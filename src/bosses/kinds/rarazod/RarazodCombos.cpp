// The three combos of the scythe. They open alike: she glides near, draws back and slashes through the player.
#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "effects/GhostTrailGenerator.h"

namespace RarazodCombo {
constexpr float distanceFromZerizazu = 6, slashDistance = 6, backStep = 1.5f;  // units
constexpr float vOffset = 0.3f;                                                // by which a slash dips
constexpr float holdTime = 0.75f, slashTime = 0.6f, firstTwirlTime = 0.4f;     // seconds
}  // namespace RarazodCombo

engine::Sequence RarazodBehaviour::MeleeAttack(float attackDir, Swing swing) {
  LookAtDirUsingOrientation(attackDir);
  Pose().SetAttackAnticipation(true);
  Pose().SetHidden(false);
  // Only a plain slash lets a guard stop her travel; a rising slash carries on through it.
  _guardStopsMove = swing.slashType == RARAZOD_SLASHES::SLASH;
  if (swing.slashType == RARAZOD_SLASHES::SLASH) {
    Pose().PlaySlashAttack();
    // This hold runs on the music's clock, as does MoveInTime, which the callers use for the step
    // back. A hit-stop therefore cannot part the two.
    co_await Music().WaitSeconds(swing.holdTime);
  } else {
    Pose().PlayRisingSlash();
    co_await engine::Seconds(swing.holdTime);
  }
  Pose().SetTwirl(true);
  Pose().SetAttackAnticipation(false);
  co_await engine::Seconds(swing.slashTime + swing.twirlTime);
  // With the twirl left on, whoever started the swing has to end it, through a later swing or
  // SetTwirl(false).
  if (!swing.endsWithTwirlActive) {
    Pose().SetTwirl(false);
    Pose().SetHidden(false);
    co_await WaitUntilAnimationState("IDLE");
  }
  _guardStopsMove = false;
}

// Cuts short her travel but not the swing, whose pose runs on to its usual end.
void RarazodBehaviour::OnAttackGuarded() {
  if (_guardStopsMove) _move.Kill();
}

engine::Sequence RarazodBehaviour::OpenCombo() {
  using namespace RarazodCombo;
  // An earlier attack may have left her unseen. She is placed and turned before she is shown, and
  // has to be idle before she glides.
  if (IsAnimatorInState("OUT")) {
    PlaceAt(ArenaGetBotFarRandomPoint());
    LookAtDirUsingOrientation(GetDirToZerizazu().x);
    Pose().SetHidden(false);
    co_await WaitUntilAnimationState("IDLE");
  }
  Music().SetSkullsChoir(true);
  const float away = GetDirToZerizazu().x;
  glm::vec2 start(At().x, battleBounds.low.y - 0.5f);
  // She only closes in, and never backs off to gain distance. From 10 units away she glides 4;
  // from 4 away she keeps her x.
  if (std::abs(away) > distanceFromZerizazu) start.x = PlayerAt().x - SideOfPlayer() * distanceFromZerizazu;
  co_await MoveTo(start, glm::distance(At(), start) * 0.1f + 0.2f, Ease::InOutQuad);

  // She slashes the way that she faces, also if the player has passed her while she glided.
  _openingSide = SideOfPlayer();
  // Not awaited, because the moves below run beside it. They cover the hold and the slash, so the
  // 0.4 seconds of twirl are still to come when this sequence ends. Each combo fills them with its
  // own move and then waits for _swing.
  Start(MeleeAttack(_openingSide, {RARAZOD_SLASHES::SLASH, slashTime, holdTime, firstTwirlTime, true}), _swing);
  co_await MoveInTime(ClampInsideBoundaries(At() - glm::vec2(backStep * _openingSide, 0)), holdTime, Ease::OutQuad);
  // Measured from start and not from the drawn-back place, so the step back adds to the run: up to
  // 7.5 units in 0.6 seconds. After a glide to 6 units she ends at the x where the player stood.
  const glm::vec2 end = ClampInsideBoundaries(start + glm::vec2(slashDistance * _openingSide, -vOffset));
  co_await MoveTo(end, slashTime, Ease::OutQuad);
}

// She keeps her distance until the wind-up will end on a bar line, and dances through one more bar if this one is too
// short for it. Then she slashes through the player, and twirls back ever slower.
engine::Sequence RarazodBehaviour::StrikeOnTheBar(float distance, float leastSeconds, bool backStepLeavesArena,
                                                  float twirlTime, float twirlDistance) {
  using namespace RarazodCombo;
  constexpr float kDanceShare = 0.8f, kLongerTwirl = 1, kFartherTwirl = 2;
  // Read together with the time left, before any wait: now + left is the moment of the bar line on
  // the music's clock, and all that follows is timed against it.
  const float now = Music().GetTimeSinceLevelLoad();
  float side = SideOfPlayer(), left = Music().GetTimeLeftForCurrentBar();
  if (left < holdTime) {
    engine::Note("<color=magenta> ENTRANDO EN EL TWIRL DANCE </color>");
    const glm::vec2 home = At(), out = ClampInsideBoundaries(home - glm::vec2(kDanceShare * distance * side, 0));
    co_await MoveInTime(out, kBar / 2, Ease::InOutQuad);
    side = SideOfPlayer();
    LookAtDirUsingOrientation(side);
    // Not awaited, since the wind-up comes first. With 0.5 seconds left at the start, it is due
    // 0.25 seconds before she would be home.
    MoveInTime(home, kBar / 2, Ease::InOutQuad);
    left += kBar;
  } else {
    // Fills the spare time before the wind-up. leastSeconds keeps the move from becoming a jerk
    // when hardly any is left: with 1 second to the bar line only 0.25 are spare, yet ThirdCombo
    // asks for at least 0.75.
    MoveInTime(ClampInsideBoundaries(At() - glm::vec2(distance * side, 0)), std::max(left - holdTime, leastSeconds),
               Ease::OutQuad);
  }
  co_await Music().WaitUntilTime(now + left - holdTime);

  // Measured again after the wait, so that a late frame shortens the hold and not the timing: 0.02
  // seconds late gives a hold of 0.73, and the slash still starts on the bar line.
  const float hold = now + left - Music().GetTimeSinceLevelLoad();
  ghostTrail->EnableGhostTrail = true;
  Start(MeleeAttack(side, {RARAZOD_SLASHES::SLASH, slashTime, hold, twirlTime, false}), _swing);
  glm::vec2 back = At() - glm::vec2(backStep * side, 0);
  if (!backStepLeavesArena) back = ClampInsideBoundaries(back);
  co_await MoveInTime(back, hold, Ease::OutQuad);
  // One unit past the player, as far as the arena's width allows.
  co_await MoveBy((glm::length(GetDirToZerizazu()) + 1) * side, -vOffset, slashTime, Ease::OutQuad);

  ghostTrail->EnableGhostTrail = false;
  Pose().Decelerate((twirlTime + kLongerTwirl) / 2);
  // Longer and farther than the caller's figures: FirstCombo's 1.4 seconds and 3 units become 2.4
  // seconds and 5 units.
  co_await MoveBy(-(twirlDistance + kFartherTwirl) * side, vOffset, twirlTime + kLongerTwirl, Ease::InOutQuad);
  co_await _swing;
  Music().SetSkullsChoir(false);
}

engine::Sequence RarazodBehaviour::FirstCombo() {
  using namespace RarazodCombo;
  constexpr float twirlDistance1 = 4, twirlTime2 = 1.4f, twirlDistance2 = 3;
  co_await OpenCombo();
  // The side is taken anew, because the slash may have carried her past the player; she twirls
  // away from where the player is now.
  co_await MoveBy(-twirlDistance2 * SideOfPlayer(), vOffset, firstTwirlTime, Ease::InOutQuad);
  co_await _swing;
  co_await StrikeOnTheBar(twirlDistance1, 0, true, twirlTime2, twirlDistance2);
}

// It ends with a rising slash, and leaves the choir singing.
engine::Sequence RarazodBehaviour::SecondCombo() {
  using namespace RarazodCombo;
  constexpr float twirlDistance1 = 2.5f, holdTime2 = 1.25f, risingSlashTime = 0.3f, kTwirlTime = 1.5f;
  constexpr float kRise = 4, kSink = 3.5f;
  co_await OpenCombo();
  const float side = SideOfPlayer();
  // Kept for later, as the top of the rising slash is reckoned from this place.
  const glm::vec2 twirled = ClampInsideBoundaries(At() + glm::vec2(-twirlDistance1 * side, vOffset));
  co_await MoveTo(twirled, firstTwirlTime, Ease::InOutQuad);
  co_await _swing;

  ghostTrail->EnableGhostTrail = true;
  Start(MeleeAttack(side, {RARAZOD_SLASHES::RISING_SLASH, risingSlashTime, holdTime2, kTwirlTime, true}), _swing);
  co_await engine::Seconds(holdTime2 / 2);
  const glm::vec2 top = ClampInsideBoundaries(twirled + glm::vec2(slashDistance * side, kRise));
  // Sideways travel starts halfway through the hold and the rise only at its end, yet both finish
  // with the slash: 0.625 + 0.925 and 1.25 + 0.3 are both 1.55 seconds after the swing began.
  _move = engine::Tween::MoveX(Host(), top.x, risingSlashTime + holdTime2 / 2, {.ease = Ease::InOutQuad});
  co_await engine::Seconds(holdTime2 / 2);
  const engine::Tween rise = engine::Tween::MoveY(Host(), top.y, risingSlashTime, {.ease = Ease::OutQuad});
  co_await rise;

  ghostTrail->EnableGhostTrail = false;
  Pose().Decelerate(risingSlashTime * 2.5f);
  // She sinks 3.5 of the 4 units that she rose. The 1.5 seconds match the swing's twirl, so both
  // end together, and the twirl that the swing leaves on is put out below.
  co_await MoveTo(top - glm::vec2(0, kSink), risingSlashTime * 5, Ease::InOutQuad);
  Pose().SetTwirl(false);
  co_await engine::Seconds(0.5f);
  co_await _swing;
}

// She vanishes between its two slashes.
engine::Sequence RarazodBehaviour::ThirdCombo() {
  using namespace RarazodCombo;
  constexpr float vanishTime = 0.4f, vanishDistance = 3, twirlTime = 0.8f, twirlDistance = 2.5f;
  co_await OpenCombo();
  // On the side from which she opened, even if her slash has passed the player.
  const glm::vec2 beside(PlayerAt().x - vanishDistance * _openingSide, battleBounds.low.y - 0.5f);
  co_await Teleport(ClampInsideBoundaries(beside), vanishTime);
  co_await _swing;
  co_await StrikeOnTheBar(vanishDistance, holdTime, false, twirlTime, twirlDistance);
}

// ---- a test of how the music fits the bars

engine::Sequence RarazodBehaviour::AudioSyncTest() {
  co_await Music().WaitUntilBarFinishes();
  engine::Note("<color=blue>Bar finished: Anticipation starts</color>");
  Music().SetRarazodVoice(true);
  // The voice is switched on for a single frame, as a pulse.
  co_await engine::NextFrame();
  Music().SetRarazodVoice(false);
  MoveTo(At() + glm::vec2(3, 0), kBar / 2, Ease::OutQuad);
  co_await Music().WaitUntilBarFinishes();
  engine::Note("<color=blue>Bar finished: Attack starts!</color>");
  MoveTo(At() - glm::vec2(6, 0), 0.2f, Ease::OutQuad);
  co_await Music().WaitUntilBarFinishes();
}

engine::Sequence RarazodBehaviour::AttackSyncTest() {
  constexpr float kSlashTime = 0.99f;
  // Gives back what is left of the bar, so that the moves after it can be shares of that time:
  // 0.55 and then 0.3 leave 0.15 of it at rest before the slash.
  const auto windUp = [this] {
    Pose().PlaySlashAttack();
    Pose().SetAttackAnticipation(true);
    return Music().GetTimeLeftForCurrentBar();
  };
  LookAtDirUsingOrientation(-1);
  co_await MoveInTime(FromWall(1, 0), Music().GetTimeUntilNextAttackAnticipationPeriod() - 0.1f, Ease::InOutCubic);
  Music().SetRarazodVoice(true);
  co_await Music().WaitUntilBarFinishes();
  // A small step past the bar line, so that windUp measures the new bar and not the last instant
  // of the old one.
  co_await engine::Seconds(0.01f);
  Music().SetRarazodVoice(false);
  engine::Note("<color=blue>Bar finished: Anticipation starts!</color>");
  float left = windUp();
  co_await engine::Seconds(0.55f * left);
  MoveTo(At() + glm::vec2(1, 0), 0.3f * left, Ease::InOutCubic);
  co_await Music().WaitUntilBarFinishes();

  engine::Note("<color=blue>Bar finished: Attack 1 starts!</color>");
  Pose().SetTwirl(true);
  Pose().SetAttackAnticipation(false);
  co_await MoveTo(FromWall(-1, 0), kSlashTime, Ease::InOutCubic);
  co_await engine::Seconds(0.33f);
  Pose().SetTwirl(false);
  co_await Music().WaitUntilBarFinishes();

  engine::Note("<color=blue>Bar finished: Dance starts!</color>");
  LookAtDirUsingOrientation(1);
  left = windUp();
  co_await MoveTo(At() + glm::vec2(0, 1), 0.5f * left, Ease::InOutCubic);
  MoveTo(At() - glm::vec2(1, 0), 0.33f * left, Ease::InOutCubic);
  co_await Music().WaitUntilBarFinishes();

  engine::Note("<color=blue>Bar finished: Attack 2 starts!</color>");
  Pose().SetAttackAnticipation(false);
  MoveTo(FromWall(1, 0, 1), kSlashTime, Ease::InOutCubic);
  co_await Music().WaitUntilBarFinishes();
}
