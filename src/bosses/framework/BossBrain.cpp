/*
 * Runs a boss's fight as one sequence at a time, held in _running: Open plays the intro and goes
 * on into Fight, which loops over waiting and attacking until Restart, FallAsleep or Death stops
 * it. Outside the stages Waiting and Attacking, restarts and phase changes are refused. Hits lead
 * to CheckNextPhase, which moves _phase forward and refills _available, the ids that Draw picks
 * from. An attack comes from the caller of Restart, else from queuedActions, else from Draw.
 */
#include "bosses/framework/BossBrain.h"

#include <algorithm>

#include "bosses/framework/EnemyAction.h"
#include "bosses/framework/PlayerHold.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/framework/Enemy.h"
#include "engine/math/Random.h"
#include "player/Zerizazu.h"

DESCRIBE(BossBrainPhase, FIELDS(belowLife, attacks, opening, waitSeconds))
DESCRIBE(BossBrain, FIELDS(phases, laterLooks) CALLS(StartIntro))

void BossBrain::Begin() {
  EnemyBehaviour::Begin();
  Entity->OnDamaged.Add(this, &BossBrain::CheckNextPhase);
}

std::vector<std::string> BossBrain::AttackNames() const {
  std::vector<std::string> names;
  for (const AttackRow& attack : _attacks) names.emplace_back(attack.name);
  return names;
}

std::vector<std::string> BossBrain::AttacksOfPhase() const {
  return phases.empty() ? std::vector<std::string>() : phases[_phase].attacks;
}

std::optional<int> BossBrain::Named(std::string_view name) const {
  const auto found = std::ranges::find(_attacks, name, &AttackRow::name);
  if (found != _attacks.end()) return found->id;
  engine::Error(Class().name + " has no attack " + std::string(name));
  return {};
}

std::string_view BossBrain::NameOfAttack(int attack) const {
  const auto found = std::ranges::find(_attacks, attack, &AttackRow::id);
  return found == _attacks.end() ? std::string_view() : found->name;
}

// ---- from the intro to the death

void BossBrain::StartIntro() {
  if (_stage != Stage::Asleep) return;
  for (const BossBrainPhase& phase : phases) {  // a misspelt name is reported now, not when its turn comes
    for (const std::string& attack : phase.attacks) Named(attack);
    if (!phase.opening.empty()) Named(phase.opening);
  }
  _stage = Stage::Intro;
  Start(Open(), _running);
}

engine::Sequence BossBrain::Open() {
  {
    // The braces end the hold with the intro; without them it would last as long as Fight, which
    // this sequence awaits.
    const PlayerHold hold(leadsFight && introHoldsPlayer ? "BOSS_INTRO" : "", {.shielded = leadsFight});
    co_await Intro();
  }
  // Comes before DrawWait, which reads the waiting range of _phase. It also takes a fight that is
  // begun anew back to the first phase.
  BeginPhase(0);
  const float wait = DrawWait();
  co_await Fight(wait, std::nullopt);
}

engine::Sequence BossBrain::Intro() { co_await engine::NextFrame(); }

glm::vec3 BossBrain::PlayerPosition() const {
  return Core::Logic->Zerizazu ? Core::Logic->Zerizazu->Position() : Position();
}

static bool HasLivingPlayer() { return Core::Logic->Zerizazu && !Core::Logic->Zerizazu->Status.Dead; }

engine::Sequence BossBrain::Fight(float wait, std::optional<int> first) {
  // A given first attack skips the waiting and the draw, but for one round only: the step to the
  // next round, even after a continue, clears it and draws a new wait. So kNoAttack or an unknown
  // id leads to another waiting period.
  for (;; first.reset(), wait = DrawWait()) {
    if (!first) {
      _stage = Stage::Waiting;
      co_await WaitingPeriod(wait);
      while (_attacks.empty() || !HasLivingPlayer()) co_await engine::NextFrame();
    }
    const int next = first ? *first : NextAttack();
    if (next == kNoAttack) continue;
    const auto attack = std::ranges::find(_attacks, next, &AttackRow::id);
    if (attack == _attacks.end()) {
      engine::Error(Class().name + " asked for an attack that it has not added");
      continue;
    }
    _stage = Stage::Attacking;
    secondLastAttack = std::exchange(lastAttack, attack->id);
    OnAttackStarts(attack->name);
    co_await attack->run();
  }
}

engine::Sequence BossBrain::Perform(EnemyAction& started) {
  _action = &started;
  co_await started.waitForCompletion;
}

void BossBrain::Restart(float wait, std::optional<int> first) {
  if (!IsFighting()) return;
  Interrupt();
  Start(Fight(wait, first), _running);
}

void BossBrain::Interrupt() {
  _running.Stop();
  if (_action) _action->StopAction();
  OnInterrupted();
}

void BossBrain::LaunchReaction(int attack) {
  // The new Fight writes lastAttack when it launches the reaction, so the old value is put back
  // afterwards and Draw still avoids the attack before it.
  const std::optional<int> drawnLast = lastAttack;
  LaunchAttack(attack);
  lastAttack = drawnLast;
}

void BossBrain::Displace(float offset, float seconds) {
  _displacement.Kill();
  Entity->DamageByContact = false;
  _displacement = engine::Tween::MoveX(Host(), Position().x + offset, seconds,
                                       {.ease = engine::Ease::OutQuad, .onComplete = {this, &BossBrain::OnDisplaced}});
}

// An override has to switch the contact damage on again or call this one, since Displace switched
// it off.
void BossBrain::OnDisplaced() { Entity->DamageByContact = true; }

void BossBrain::FallAsleep() {
  Interrupt();
  _stage = Stage::Asleep;
}

void BossBrain::Death() {
  // Relies on the order of Stage: Dying and Dead both count, so a second call can't start the fall
  // again.
  if (_stage >= Stage::Dying) return;
  // Set before Interrupt, so that a Restart from an OnInterrupted override is refused.
  _stage = Stage::Dying;
  Interrupt();
  if (leadsFight) GameplayUtils::DestroyAllProjectiles();
  for (auto* summoner : Host().GetAllBelow<BossEnemySpawn>()) summoner->DestroyAllSpawned();
  for (auto* areas : Host().GetAllBelow<BossAreaSummonAttack>()) {
    areas->StopSequences();
    areas->ClearAll();
  }
  Start(Fall(), _running);
}

engine::Sequence BossBrain::Fall() {
  const PlayerHold hold("", {.shielded = leadsFight});
  co_await Dying();
  _stage = Stage::Dead;
}

engine::Sequence BossBrain::Dying() {
  constexpr float kSeconds = 3;
  EnemyBehaviour::Death();
  co_await engine::Seconds(kSeconds);
}

// ---- choosing

int BossBrain::NextAttack() {
  const std::optional<int> queued = QueuedActionsPop();
  return queued ? *queued : Draw();
}

std::optional<int> BossBrain::QueuedActionsPop() {
  if (queuedActions.empty()) return {};
  const int attack = queuedActions.front();
  queuedActions.pop_front();
  return attack;
}

int BossBrain::Draw() {
  _candidates = _available;
  // Narrows the candidates only if some would remain, so a rule that fits none of them is ignored.
  const auto keepIfAny = [&](auto fits) {
    if (std::ranges::any_of(_candidates, fits)) std::erase_if(_candidates, std::not_fn(fits));
  };
  keepIfAny([&](int attack) { return Allows(attack); });
  keepIfAny([&](int attack) { return attack != lastAttack; });
  float total = 0;
  for (const int attack : _candidates) total += Weight(attack);
  // Each candidate owns a stretch of the total as long as its weight. With weights 1, 2 and 1, a
  // draw of 2.5 becomes 1.5 after the first and -0.5 after the second, which is taken. If nothing
  // falls below zero, as with a total of 0, the first candidate is used.
  float drawn = engine::Random::Range(0.f, total);
  for (const int attack : _candidates)
    if ((drawn -= Weight(attack)) < 0) return attack;
  return _candidates.front();
}

float BossBrain::DrawWait() {
  const glm::vec2 range = phases.empty() ? BossBrainPhase().waitSeconds : phases[_phase].waitSeconds;
  // The extra is used up by one draw: with a range of 1 to 2 and an extra of 0.5 the wait is 1.5
  // to 2.5, and the next one is 1 to 2 again.
  return engine::Random::Range(range.x, range.y) + std::exchange(extraRecoverySeconds, 0.f);
}

void BossBrain::CheckNextPhase() {
  if (!IsFighting() || Entity->Dead()) return;
  // With a base life of 1000 and later phases below 0.7 and 0.4, a hit from 800 to 350 begins
  // both, and the opening of each is queued. A life of exactly 700 changes nothing, and healing
  // doesn't lead back. The attack under way isn't cut short.
  while (_phase + 1 < int(phases.size()) &&
         Entity->CurrentLife() < phases[_phase + 1].belowLife * Entity->Stats.Life.Base) {
    BeginPhase(_phase + 1);
    if (onePhaseAtEachHit) return;
  }
}

void BossBrain::BeginPhase(int phase) {
  _phase = phase;
  _available.clear();
  if (!phases.empty()) {
    for (const std::string& name : phases[phase].attacks)
      if (const auto attack = Named(name)) _available.push_back(*attack);
    if (const auto attack = phases[phase].opening.empty() ? std::nullopt : Named(phases[phase].opening))
      QueueAttack(*attack);
  }
  if (_available.empty())
    for (const AttackRow& attack : _attacks) _available.push_back(attack.id);
  OnPhaseBegins(phase);
}

void BossBrain::OnPhaseBegins(int phase) {
  if (laterLooks) laterLooks->SetActive(phase > 0);
}
