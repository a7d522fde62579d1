/*
 * Between the end of one level load and the start of the next, Tick turns the player's fervour
 * into a share of the maximum before guilt and hands it to Gain or Lose, which ease the fills
 * towards it. The same pass resizes the bar when that maximum changes, lays out the marks for the
 * prayer in slot 0 and advances a flash begun by NotEnoughFervour. The spark and the delayed guilt
 * cover run as sequences beside Tick. They share lastBarWidth and lastValue with it, so Tick has
 * to update these before marks or spark are placed.
 */
#include "ui/hud/PlayerFervour.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"
#include "progression/PenitenceManager.h"
#include "ui/hud/PlayerHealth.h"

DESCRIBE(PlayerFervour,
         FIELDS(fillExact, fillAnimable, LossAnimationCurve, AddAnimationCurve, background, backgroundMid,
                backgroundStartSize, endFillSize, fervourSpark, guiltRoot, guiltBar, guiltStart, guiltEnd,
                positionOcupedByBack)
             FIELDS(fillExactFull, fillNotEnough, NotEnoughAlphaAnimationCurve, barNotEnoughDuration, notEnoughSound,
                    notEnoughSoundNotEquipped, normalPrayerInUse, pe02PrayerInUse, prayerTimer)
                 FIELDS(marksParent, barMaskChildName, barAnimChildName, barBarChildName, epsilonToShowLastBar,
                        barAnimEndPosition, barAnimUpdatedElapsed, barAnimMovementPerElapsed))

void PlayerFervour::Wake() {
  Instance = this;
  SetEnabled(false);
  for (const auto& hidden : {fervourSpark, normalPrayerInUse, pe02PrayerInUse}) hidden->SetActive(false);
  fillNotEnough->colour.a = prayerTimer->amount = 0;
  LevelManager::OnBeforeLevelLoad.Add(this, &PlayerFervour::OnBeforeLevelLoad);
  LevelManager::OnLevelLoaded.Add(this, &PlayerFervour::OnLevelLoaded);
}

void PlayerFervour::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  ShowPrayerInUse(*player);
  const VariableAttribute& fervour = player->Stats.Fervour;
  const float whole = fervour.CurrentMaxWithoutFactor();
  const float target = whole > 0 ? fervour.Current() / whole : 0;
  // Both curves are read by the time since the target last changed, so a new target starts them
  // from zero again.
  if (target != lastValue) {
    fillsIncrease = target > lastValue;
    lastValue = target;
    _timeElapsed = 0;
  }
  // The new length must be set before ShowMarks, which divides by lastBarWidth. The guilt cover is
  // refreshed only on such a change, because ShowGuilt restarts a two-second tween and would never
  // finish if called each frame.
  const bool grown = whole != lastBarWidth;
  if (grown) SetLength(whole);
  _timeElapsed += engine::Time::delta;
  fillsIncrease ? Gain(target) : Lose(target);
  fillNotEnough->amount = fillExact->amount;
  ShowMarks(player->Stats);
  if (isNotEnough) Flash();
  if (grown) ShowGuilt();
}

void PlayerFervour::ShowPrayerInUse(const Zerizazu& player) {
  const bool praying = player.PrayerCast && player.PrayerCast->IsUsingAbility;
  const bool stocks = Core::PenitenceManager->UseStocksOfHealth;
  normalPrayerInUse->SetActive(praying && !stocks);
  pe02PrayerInUse->SetActive(praying && stocks);
  prayerTimer->amount = praying ? 1 - player.PrayerCast->GetPercentTimeCasting() : 0;
}

void PlayerFervour::SetLength(float length) {
  lastBarWidth = length;
  // The two ends keep their size: a length of 100 leaves 100 - 60 - 10 = 30 for the middle, and a
  // length under 70 leaves 0 instead of a negative width.
  backgroundMid->SetWidth(std::max(length - backgroundStartSize - endFillSize, 0.f));
  background->SetWidth(length);
  for (const auto& fill : {fillExact, fillExactFull, fillAnimable, fillNotEnough}) fill->Area().SetWidth(length);
}

// ---- gains and losses

void PlayerFervour::Gain(float target) {
  // Each step covers a share of what remains, so the fill might creep forever; once it is near
  // enough it is set to the exact target.
  if (LifeFills::Near(fillExact->amount, target)) {
    fillExact->amount = target;
    _timeElapsed = 0;
  } else {
    fillExact->amount += (target - fillExact->amount) * std::clamp(AddAnimationCurve.At(_timeElapsed), 0.f, 1.f);
    PlaceSpark();
  }
  // The fill behind keeps level with the front one, so that a later loss starts to shrink from the
  // edge last seen.
  fillAnimable->amount = fillExact->amount;
}

// The front fill drops at once and only the one behind it eases down, which leaves the lost part
// visible for a while.
void PlayerFervour::Lose(float target) {
  fillExact->amount = target;
  if (LifeFills::Near(fillAnimable->amount, target)) {
    fillAnimable->amount = target;
    _timeElapsed = 0;
    return;
  }
  fillAnimable->amount += (target - fillAnimable->amount) * std::clamp(LossAnimationCurve.At(_timeElapsed), 0.f, 1.f);
}

void PlayerFervour::PlaceSpark() {
  auto& spark = fervourSpark->Need<engine::ScreenRect>();
  // The spark sits one point before the edge: a width of 100.6 counts as 100, and at an amount of
  // 0.5 its x is 49.
  spark.SetAt({float(int(lastBarWidth)) * fillExact->amount - 1, spark.At().y});
}

void PlayerFervour::ShowSpark() {
  if (Host().Active()) Start(Spark(), _spark);
}

engine::Sequence PlayerFervour::Spark() {
  constexpr float kLongest = 2;
  // One frame passes first, so that Tick can take the new fervour into lastValue. Until then the
  // fill still equals the old target, and the loop would end before the spark was seen.
  co_await engine::NextFrame();
  fervourSpark->SetActive(true);
  for (float seen = 0; seen < kLongest && !LifeFills::Near(fillExact->amount, lastValue); seen += engine::Time::delta) {
    PlaceSpark();
    co_await engine::NextFrame();
  }
  fervourSpark->SetActive(false);
}

// ---- marks at the cost of the prayer

void PlayerFervour::ShowMarks(const EntityStats& stats) {
  const Prayer* prayer = Core::InventoryManager->GetPrayerInSlot(0);
  // A cost of 0 stands for no prayer or a free one, and it guards the two divisions below. With a
  // cost of 30, 75 fervour and a maximum of 100, two segments are full and three fit. On a bar 100
  // long, fillExactFull then covers 0.6.
  const int cost = prayer ? std::max(prayer->fervourNeeded + int(stats.PrayerCostAddition.Final()), 0) : 0;
  const int full = cost ? int(stats.Fervour.Current()) / cost : 0;
  const int marks = cost ? int(stats.Fervour.CurrentMax()) / cost : 0;
  fillExactFull->amount = lastBarWidth > 0 ? float(cost * full) / lastBarWidth : 0;
  if (marks != currentMarks || cost != currentMarksSeparation || full != currentSegmentsFilled)
    LayOutMarks(marks, cost, full, stats.Fervour.CurrentMax());
  // The mask is cost - 1 wide, so a start at 1 - cost puts the shine one whole mask width to the
  // left.
  if (marks > 0) MoveShine(float(1 - cost));
}

void PlayerFervour::LayOutMarks(int marks, int cost, int full, float reachable) {
  if (marks == 0) currentAnimElapsed = 0;
  // The position survives a new layout unless there are no marks or it has passed the end, so
  // spending or gaining fervour does not make the shine jump back.
  if (marks == 0 || currentAnimPosition > float(barAnimEndPosition)) currentAnimPosition = float(1 - cost);
  currentMarks = marks;
  currentMarksSeparation = cost;
  currentSegmentsFilled = full;
  anims.clear();
  // With a cost of 30 and three marks, a reachable maximum of 92 leaves 2 points after the last
  // mark, within the default 5, so its divider is dropped. A maximum of 100 leaves 10 and keeps
  // it.
  const bool endsAtLastMark = reachable - float(cost * marks) <= epsilonToShowLastBar;
  for (int i = 0; i < std::ssize(marksParent->Children()); ++i) {
    engine::Object& mark = *marksParent->Children()[i];
    mark.SetActive(i < marks);
    if (i >= marks) continue;
    mark.Need<engine::ScreenRect>().SetWidth(float(cost));
    mark.Need<engine::ScreenRect>().SetAt({i * cost, 0});
    mark.NeedChild(barBarChildName).SetActive(i + 1 < marks || !endsAtLastMark);
    const engine::Object& mask = mark.NeedChild(barMaskChildName);
    mask.Need<engine::ScreenRect>().SetWidth(float(cost - 1));
    engine::Object& shine = mask.NeedChild(barAnimChildName);
    shine.SetActive(i < full);
    if (i >= full) continue;
    anims.push_back(shine.Get<engine::ScreenRect>());
    anims.back()->SetAt({currentAnimPosition, 0});
  }
}

// All shines share one clock and one position, so they move in step. With the default settings and
// a cost of 30 they go from -29 by 4 up to 7; the next step gives 11, which is past the end, and
// they return to -29.
void PlayerFervour::MoveShine(float start) {
  if ((currentAnimElapsed += engine::Time::delta) < barAnimUpdatedElapsed) return;
  currentAnimElapsed = 0;
  currentAnimPosition += barAnimMovementPerElapsed;
  if (currentAnimPosition > float(barAnimEndPosition)) currentAnimPosition = start;
  for (const auto& shine : anims) shine->SetAt({currentAnimPosition, 0});
}

// ---- too little for a prayer

void PlayerFervour::NotEnoughFervour() {
  // Calls during a running flash are dropped, so repeated attempts neither restart it nor stack
  // the sound.
  if (std::exchange(isNotEnough, true)) return;
  currentNotEnough = 0;
  const std::string& sound = Core::InventoryManager->GetPrayerInSlot(0) ? notEnoughSound : notEnoughSoundNotEquipped;
  Core::Audio->PlayOneShot(sound);
}

void PlayerFervour::Flash() {
  currentNotEnough += engine::Time::delta;
  isNotEnough = currentNotEnough < barNotEnoughDuration;
  fillNotEnough->colour.a = isNotEnough ? NotEnoughAlphaAnimationCurve.At(currentNotEnough) : 0;
}

// ---- the part that guilt takes away

void PlayerFervour::RefreshGuilt(bool whenDead) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  if (whenDead) return Start(GuiltComes(), _guilt);
  if (player->Stats.Fervour.MaxFactor() >= 1) FadeGuilt(0);
  ShowGuilt();
}

void PlayerFervour::ShowGuilt() {
  constexpr float kSeconds = 2;
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  const VariableAttribute& fervour = player->Stats.Fervour;
  // With a maximum of 100 and a factor of 0.8, guilt takes 20 points; the ends take 5 of them by
  // default, and the bar grows or shrinks to 15.
  const float lost = fervour.CurrentMaxWithoutFactor() * (1 - fervour.MaxFactor());
  guiltRoot->SetActive(lost > 0);
  if (lost <= 0) return;
  engine::ScreenRect& bar = guiltBar->Area();
  // An earlier size tween must go first, or two would pull at the same width.
  engine::Tween::Kill(bar);
  engine::Tween::Size(bar, {std::max(lost - float(positionOcupedByBack), 0.f), bar.Size().y}, kSeconds);
}

void PlayerFervour::FadeGuilt(float alpha) {
  for (const engine::Ref<engine::Image>& part : {guiltBar, guiltStart, guiltEnd}) engine::Tween::Alpha(*part, alpha, 1);
}

// RefreshGuilt starts this only after it has found a player, so the player is read here without a
// check. The parts are made transparent and the bar is set to no width, so that after the wait the
// cover fades in and grows from nothing.
engine::Sequence PlayerFervour::GuiltComes() {
  constexpr float kWait = 2;
  const bool guilty = Core::Logic->Zerizazu->Stats.Fervour.MaxFactor() < 1;
  for (const engine::Ref<engine::Image>& part : {guiltBar, guiltStart, guiltEnd}) {
    engine::Tween::Kill(*part);
    part->colour = engine::Colour(1, 1, 1, 0);
  }
  guiltBar->Area().SetWidth(0);
  co_await engine::Seconds(kWait);
  if (guilty) FadeGuilt(1);
  ShowGuilt();
}
