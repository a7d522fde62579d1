// The attacks in which she sings: blasts from the floor, homing fire, and the brazier.
#include "bosses/kinds/rarazod/HomingBonfire.h"
#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/picture/Particles.h"

// ---- blasts

void RarazodBehaviour::SummonRow(glm::vec2 startingPos, float direction, int totalAreas, float distanceBetweenAreas) {
  // Count and spacing are fields of the shared blastAttack, not arguments, so a row swaps its own
  // in and puts the former values back below. Nothing may wait between the swap and the restoring,
  // or another attack would work with borrowed values.
  const int ownCount = std::exchange(blastAttack->totalAreas, totalAreas);
  const float ownDistance = std::exchange(blastAttack->distanceBetweenAreas, distanceBetweenAreas);
  blastAttack->SummonAreas(glm::vec3(startingPos, 0), {direction, 0, 0},
                           direction > 0 ? EntityOrientation::Right : EntityOrientation::Left);
  blastAttack->totalAreas = ownCount;
  blastAttack->distanceBetweenAreas = ownDistance;
}

// Delay, anticipation and active time follow each other in that order. If no area comes back, no
// times are set, but the shake still happens.
engine::Sequence RarazodBehaviour::SingleBlast(glm::vec2 point, Blast blast) {
  if (blast.delay > 0) co_await engine::Seconds(blast.delay);
  if (engine::Object* area = blastAttack->SummonAreaOnPoint(glm::vec3(point, 0)))
    area->Need<BossSpawnedAreaAttack>().SetCustomTimes(blast.anticipationTime, blast.activeTime);
  if (blast.screenshake) Shake({0, -1.5f}, 12);
}

void RarazodBehaviour::SummonThree(glm::vec2 middle, float seconds) {
  for (const float aside : {0.f, 3.f, -3.f}) SummonBlast(middle + glm::vec2(aside, 0), {seconds, seconds});
}

engine::Sequence RarazodBehaviour::BlastsAttack() {
  constexpr int kMostInAWideRow = 5;
  const int count =
      Config().GetAttackRepetitions(engine::NameOf(RARAZOD_ATTACKS::BLASTS_ATTACK), true, GetHpPercentage());
  Pose().SetHidden(true);
  // More blasts stand closer together so that the row keeps about the same length: five at 4 units
  // span 16, six at 3 units span 15.
  SummonRow(FromWall(OwnHalf(), 0), -OwnHalf(), count, count > kMostInAWideRow ? 3 : 4);
  // The wait lasts to the end of the bar, but at least 2.5 seconds and at most one bar. With 0.4
  // seconds left it is 2.5. std::clamp needs its bounds in order, so kBar must not fall below 2.5.
  co_await Music().WaitSeconds(std::clamp(Music().GetTimeLeftForCurrentBar(), 2.5f, kBar));
}

// ---- the brazier feeds her, and she sweeps over the arena while blasts follow the player

engine::Sequence RarazodBehaviour::ChargedBlastsAttack() {
  constexpr int kWaves = 4, kChargesForEachPair = 4;
  numberOfCharges = 0;
  co_await Vanish();
  const float inwards = OwnHalf();
  const glm::vec2 bottom = FromWall(-inwards, 1), top = bottom + glm::vec2(0, 4);
  PlaceAt(bottom);
  LookAtDirUsingOrientation(inwards);
  const bool onMarker = Music().IsInAttackBar();
  if (onMarker) co_await Music().WaitUntilBarFinishes();
  const float left = onMarker ? kBar : Music().GetTimeLeftForCurrentBar();
  Music().SetRarazodVoice(true);
  // The three blasts take 1 second to warn and 1 to burn, so they are left out when 2 seconds or
  // less remain.
  if (left > 2) SummonThree(bottom + glm::vec2(3 * inwards, 0), 1);
  co_await Music().WaitSeconds(0.9f * left);

  AppearSinging();
  const engine::Tween rise = MoveTo(top, 0.7f * kBar, Ease::InOutQuad);
  co_await BonfireChargeRarazod(kBar / 2, 0.7f * kBar);
  co_await rise;
  co_await Music().WaitUntilBarFinishes();

  StartSweep(top);
  StopFlameParticles();
  // Each wave ends at a time counted from this one start, so small delays don't add up: the third
  // ends at first + 3 * kBar however late the second resumed.
  const float first = Music().GetTimeSinceLevelLoad();
  for (int wave = 1; wave <= kWaves; ++wave) {
    const glm::vec2 below(PlayerAt().x, battleBounds.low.y);
    // The two times add up to one bar, so a wave burns out as the next is summoned at the player's
    // new place.
    SummonBlast(below, {0.75f * kBar, 0.25f * kBar});
    // More than four charges add a pair 2 units to each side, more than eight another at 4 units.
    // Exactly four add none.
    for (int pair = 1; pair <= 2 && numberOfCharges > pair * kChargesForEachPair; ++pair) {
      SummonBlast(below + glm::vec2(2 * pair, 0), {0.75f * kBar, 0.25f * kBar, 0, true});
      SummonBlast(below - glm::vec2(2 * pair, 0), {0.75f * kBar, 0.25f * kBar});
    }
    co_await Music().WaitUntilTime(first + float(wave) * kBar);
    if (wave == kWaves - 1) Music().SetRarazodVoice(false);
  }
  StopFlameParticles();
  Pose().SetCasting(false);
  // The sweep runs in real time and the waves on the music's clock, so a rest of it may be left.
  // It must be gone before the descent moves the same object.
  engine::Tween::Kill(Host());
  co_await MoveTo(bottom, 3, Ease::InOutQuad);
}

engine::Sequence RarazodBehaviour::BonfireChargeRarazod(float timeToMaxRate, float activeTime) {
  constexpr int kMostPolls = 30;
  HomingBonfireBehaviour& brazier = *homingBonfireBehavior;
  brazier.SetupAttack(2, brazier.Position(), 0.5f, 0.5f);
  brazier.StartChargingRarazod(timeToMaxRate);
  co_await engine::Seconds(activeTime);
  brazier.DeactivateBonfire(false, false);
  // She goes on being charged until the last projectile is out of sight. Thirty polls of 0.1
  // seconds cap the wait at about 3 seconds, so one that stays visible can't hold up the attack.
  for (int poll = 0; poll < kMostPolls && brazier.IsAnyProjectileVisible(); ++poll) co_await engine::Seconds(0.1f);
  brazier.StopChargingRarazod();
  brazier.ActivateBonfire(false, 1, 0);
  brazier.SetupAttack(1, brazier.Position(), 0, 0);
}

// To the other side and back in four bars, dipping on each way.
void RarazodBehaviour::StartSweep(glm::vec2 top) {
  using engine::TweenPart;
  // One way is 0.4 + 2 * 0.05 = 0.5 of the total, so two ways fill the four bars. The two tween
  // sequences must have equal lengths, as they run side by side.
  constexpr float kTotal = 4 * kBar, kWay = 0.4f * kTotal, kTurn = 0.05f * kTotal, kDip = 2;
  engine::TweenSequence across(Host()), upAndDown(Host());
  const float way = -OwnHalf(), opposite = top.x + way * 0.8f * battleBounds.Size().x;
  for (const auto& [end, beyond] : {std::pair(opposite, way), std::pair(top.x, -way)}) {
    across.Then(TweenPart::MoveX(Host(), end, kWay, {.ease = Ease::InQuad}));
    across.Then(TweenPart::MoveX(Host(), end + beyond, kTurn, {.ease = Ease::Linear}));
    across.Then(TweenPart::MoveX(Host(), end, kTurn, {.ease = Ease::Linear}));
    upAndDown.Then(TweenPart::MoveY(Host(), top.y - kDip, kWay, {.ease = Ease::InOutQuad}));
    upAndDown.Then(TweenPart::MoveY(Host(), top.y, 2 * kTurn, {.ease = Ease::InOutQuad}));
  }
  across.Start({.realTime = true});
  upAndDown.Start({.realTime = true});
}

void RarazodBehaviour::PlayFlameParticles() {
  // The first call starts both emitters and returns; later calls, while the flame plays, set the
  // rates. Five charges give 50 and 25.
  if (!flameParticles->Playing()) {
    flameParticles->Play();
    return sparksParticles->Play();
  }
  flameParticles->rate = float(numberOfCharges) * 10;
  sparksParticles->rate = float(numberOfCharges) * 5;
}

void RarazodBehaviour::StopFlameParticles() {
  flameParticles->Stop();
  sparksParticles->Stop();
}

// ---- homing fire

engine::Sequence RarazodBehaviour::HomingProjectilesAttack() {
  constexpr int kVolleys = 4;
  constexpr float kBetweenVolleys = 0.4f * kBar;
  co_await Vanish();
  const glm::vec2 centre = battleBounds.Centre() + glm::vec2(0.3f, 0);
  PlaceAt(centre - glm::vec2(0, 1.5f));
  float left = Music().GetTimeLeftForCurrentBar();
  if (Music().IsInAttackBar()) {
    co_await Music().WaitUntilBarFinishes();
    left = kBar;
    SummonThree({centre.x, battleBounds.low.y}, 1);
  } else if (left > 1) {
    SummonThree(centre, 0.4f * left);
  }
  Music().SetRarazodVoice(true);
  co_await Music().WaitSeconds(0.9f * left);

  AppearSinging();
  homingBonfireAttack->NumProjectiles = 1;
  homingBonfireAttack->HorizontalSpacingFactor = 1;
  homingBonfireAttack->VerticalSpacingFactor = 3;
  // The climb isn't awaited. It lasts 5 * 0.4 + 0.3 = 2.3 bars against 2 bars for the opening wait
  // and four volleys, so she is still rising when the last has gone.
  MoveTo(At() + glm::vec2(0, 2), (kVolleys + 1) * kBetweenVolleys + 0.3f * kBar, Ease::InOutCubic);
  co_await Music().WaitSeconds(kBetweenVolleys);
  const int firstBar = Music().LastBar();
  for (int volley = 0; volley < kVolleys; ++volley) {
    homingBonfireAttack->FireProjectile();
    co_await Music().WaitSeconds(kBetweenVolleys);
    // This is asked after each volley, so the voice stops up to 0.4 bars after the bar has
    // changed. Four volleys last 1.6 bars, so the change comes within them.
    if (Music().LastBar() != firstBar) Music().SetRarazodVoice(false);
  }
  Pose().SetCasting(false);
  co_await MoveTo({At().x, std::max(At().y - 3, battleBounds.low.y)}, 1, Ease::InOutCubic);  // not into the floor
}

engine::Sequence RarazodBehaviour::BonfireProjectilesAttack() {
  constexpr float kActiveTime = 2;
  AppearSinging();  // up to two bars pass before the brazier answers
  co_await Music().WaitSeconds(Music().GetTimeUntilNextValidBar());
  homingBonfireBehavior->SetupAttack(kBar / 4, 2, false, {0, 0}, 1, 1);
  homingBonfireBehavior->ActivateBonfire(true, 1, 0);
  co_await engine::Seconds(kActiveTime);
  homingBonfireBehavior->DeactivateBonfire(true, false);
  Pose().SetCasting(false);
}

// Nothing here puts the brazier out again: the sequence ends right after lighting it, and the
// caller goes on while it burns.
engine::Sequence RarazodBehaviour::BonfireInfiniteProjectilesAttack() {
  co_await Music().WaitSeconds(Music().GetTimeUntilNextValidBar());
  homingBonfireBehavior->SetupAttack(kBar, 1, true, homingBonfireBehavior->Position(), 0, 0);
  homingBonfireBehavior->ActivateBonfire(true, 1, 0);
  homingBonfireBehavior->EnlargeMask();
  bonfireMaskIsEnlarged = true;
}

// ---- the music moves on to its last part, and the brazier is lit for good

engine::Sequence RarazodBehaviour::PhaseSwitchAttack() {
  constexpr int kPairs = 6;
  Music().SetSecondPhase();
  engine::Note("Audio.SetSecondPhase TIME:  " + std::to_string(Music().GetTimeSinceLevelLoad()));
  Pose().SetHidden(true);
  SummonBlast(At(), {.anticipationTime = 1, .activeTime = 3});
  co_await engine::Seconds(0.8f);
  engine::Note("Audio.WaitUntilNextValidBar - TIME:  " + std::to_string(Music().GetTimeSinceLevelLoad()));
  co_await Music().WaitUntilNextValidBar();
  co_await RollRows();

  engine::Note("AUDIO: Epic voice starts(2 bars) TIME:  " + std::to_string(Music().GetTimeSinceLevelLoad()));
  AppearSinging();
  const engine::Tween rise = MoveTo(At() + glm::vec2(0, 3), 2 * kBar, Ease::InOutCubic);
  co_await BonfireInfiniteProjectilesAttack();
  Colorize(0.5f, 0, 0.2f, 0, 5);
  for (int pair = 0; pair < kPairs; ++pair) {
    for (const float side : {-1.f, 1.f})
      SummonBlast(FromWall(side, 1.5f * float(pair)), {.anticipationTime = 1, .activeTime = 0.7f});
    co_await engine::Seconds(0.5f);
  }
  co_await rise;
  Pose().SetCasting(false);
  Music().SetRarazodVoice(false);
  co_await MoveTo(At() - glm::vec2(0, 4), 4, Ease::InOutCubic);
}

// Four rows towards the player, one in each bar, each with its gaps in other places.
engine::Sequence RarazodBehaviour::RollRows() {
  // The side is read once, so all four rows run the same way even if the player crosses the
  // middle.
  const float way = HalfOfPlayer();
  const auto now = [this] { return std::to_string(Music().GetTimeSinceLevelLoad()); };
  engine::Note("AUDIO: ToPhase3 (2 bars) TIME:  " + now());
  engine::Note("BARTIME: " + std::to_string(kBar));
  SummonRow(FromWall(-way, -0.5f), way, 5, 4);
  co_await Music().WaitUntilBarFinishes();
  SummonRow(FromWall(-way, -1), way, 7, 3);
  co_await Music().WaitUntilBarFinishes();
  engine::Note("AUDIO: Phase3 starts (2 bars) TIME:  " + now());
  Music().SetRarazodVoice(true);
  // She is still hidden here, so the move isn't seen; PhaseSwitchAttack lets her appear and climb
  // from this place.
  PlaceAt(battleBounds.Centre() + glm::vec2(0.3f, 0));
  SummonRow(FromWall(-way, 0.5f), way, 5, 4);
  co_await Music().WaitUntilBarFinishes();
  SummonRow(FromWall(-way, -1), way, 7, 3);
  co_await Music().WaitUntilBarFinishes();
}
