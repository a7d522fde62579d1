#include "ui/hud/PlayerFervour.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "ui/hud/PlayerHealth.h"

DESCRIBE(PlayerFervour, FIELDS(fillExact, fillAnimable, LossAnimationCurve, AddAnimationCurve, background,
                               backgroundMid, backgroundStartSize, endFillSize, fervourSpark, guiltRoot, guiltBar,
                               guiltStart, guiltEnd, positionOcupedByBack))

void PlayerFervour::Wake() {
  Instance = this;
  SetEnabled(false);
  fervourSpark->SetActive(false);
  LevelManager::OnBeforeLevelLoad.Add(this, &PlayerFervour::OnBeforeLevelLoad);
  LevelManager::OnLevelLoaded.Add(this, &PlayerFervour::OnLevelLoaded);
}

void PlayerFervour::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  const VariableAttribute& fervour = player->Stats.Fervour;
  const float whole = fervour.CurrentMaxWithoutFactor();
  const float target = whole > 0 ? fervour.Current() / whole : 0;
  if (target != lastValue) {
    fillsIncrease = target > lastValue;
    lastValue = target;
    _timeElapsed = 0;
  }
  const bool grown = whole != lastBarWidth;
  if (grown) SetLength(whole);
  _timeElapsed += engine::Time::delta;
  fillsIncrease ? Gain(target) : Lose(target);
  if (grown) ShowGuilt();
}

void PlayerFervour::SetLength(float length) {
  lastBarWidth = length;
  backgroundMid->SetWidth(std::max(length - backgroundStartSize - endFillSize, 0.f));
  for (engine::ScreenRect* part : {&fillExact->Area(), &fillAnimable->Area(), background.Get()}) part->SetWidth(length);
}

// ---- what comes and goes

void PlayerFervour::Gain(float target) {
  if (LifeFills::Near(fillExact->amount, target)) {
    fillExact->amount = target;
    _timeElapsed = 0;
  } else {
    fillExact->amount += (target - fillExact->amount) * std::clamp(AddAnimationCurve.At(_timeElapsed), 0.f, 1.f);
    PlaceSpark();
  }
  fillAnimable->amount = fillExact->amount;
}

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
  auto* spark = fervourSpark->Get<engine::ScreenRect>();
  spark->SetAt({float(int(lastBarWidth)) * fillExact->amount - 1, spark->At().y});
}

void PlayerFervour::ShowSpark() {
  if (Host().Active()) Start(Spark(), _spark);
}

engine::Sequence PlayerFervour::Spark() {
  constexpr float kLongest = 2;
  co_await engine::NextFrame();
  fervourSpark->SetActive(true);
  for (float seen = 0; seen < kLongest && !LifeFills::Near(fillExact->amount, lastValue); seen += engine::Time::delta) {
    PlaceSpark();
    co_await engine::NextFrame();
  }
  fervourSpark->SetActive(false);
}

// ---- what guilt takes away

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
  const float lost = fervour.CurrentMaxWithoutFactor() * (1 - fervour.MaxFactor());
  guiltRoot->SetActive(lost > 0);
  if (lost <= 0) return;
  engine::ScreenRect& bar = guiltBar->Area();
  engine::Tween::Kill(bar);
  engine::Tween::Size(bar, {std::max(lost - float(positionOcupedByBack), 0.f), bar.Size().y}, kSeconds);
}

void PlayerFervour::FadeGuilt(float alpha) {
  for (engine::Image* part : {guiltBar.Get(), guiltStart.Get(), guiltEnd.Get()}) engine::Tween::Alpha(*part, alpha, 1);
}

engine::Sequence PlayerFervour::GuiltComes() {
  constexpr float kWait = 2;
  const bool guilty = Core::Logic->Zerizazu->Stats.Fervour.MaxFactor() < 1;
  for (engine::Image* part : {guiltBar.Get(), guiltStart.Get(), guiltEnd.Get()}) {
    engine::Tween::Kill(*part);
    part->colour = engine::Colour(1, 1, 1, 0);
  }
  guiltBar->Area().SetWidth(0);
  co_await engine::Seconds(kWait);
  if (guilty) FadeGuilt(1);
  ShowGuilt();
}
