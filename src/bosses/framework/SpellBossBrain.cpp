/*
 * Drives a spell-casting boss from one action to the next. A waiting period ends in
 * ActionFinished, which notifies the listeners of OnActionFinished, while LaunchRandomAction
 * chooses what to do, taking queued attacks before it draws from the pool. A new phase replaces
 * the pool and may mark a combo as due; the combo starts when IssueDueCombo is called and then
 * runs through that same queue. The queue and _comboActionsRemaining must change together, because
 * the counter decides when the closing rest is queued. The remaining helpers place signs, shoot
 * toxic orbs and shake the camera.
 */
#include "bosses/framework/SpellBossBrain.h"

#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "engine/picture/RigShaker.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "projectiles/AcceleratedProjectile.h"

DESCRIBE(SpellBossBrain, FIELDS(toxicProjectileLauncher, magicProjectileLauncher, fireSign, lightningSign, toxicSign,
                                magicSign, comboMagicA, comboMagicB)
                             CALLS(LaunchRandomAction, ActionFinished, CancelCombo, IsComboDue, IssueDueCombo, Shake))
DESCRIBE(SpellBossAnimatorInyector, CALLS(AnimationEvent_LightScreenShake, AnimationEvent_HeavyScreenShake))

// ---- from one action to the next

engine::Sequence SpellBossBrain::WaitingPeriod(float seconds) {
  Narrate(">> WAITING PERIOD: " + std::to_string(seconds));
  currentState = BOSS_STATES::WAITING;
  co_await engine::Seconds(seconds);
  Narrate(">> READY FOR ACTION: " + std::to_string(engine::Time::clock));
  ActionFinished();
  for (;;) co_await engine::NextFrame();  // the next action ends this
}

void SpellBossBrain::ActionFinished() {
  AfterWaitingPeriod();
  OnActionFinished(*this);
}

void SpellBossBrain::LaunchRandomAction() {
  constexpr float kRetrySeconds = 1;
  if (const std::optional<int> attack = GetNewAttack()) return LaunchAction(*attack);
  engine::Warn(Class().name + " has no attack to draw");
  // Forgetting the last attack lets a Candidates that leaves it out offer it again at the retry
  // one second later.
  lastAttack.reset();
  StartWaitingPeriod(kRetrySeconds);
}

std::optional<int> SpellBossBrain::GetNewAttack() {
  // The queue comes first, so a running combo is not interrupted by a draw.
  if (const std::optional<int> queued = QueuedActionsPop()) return queued;
  const std::vector<int> candidates = Candidates();
  if (candidates.empty()) return {};
  return engine::Random::Pick(candidates);
}

void SpellBossBrain::LaunchAction(int attack) {
  constexpr float kComboRestSeconds = 1.5f;
  Narrate("TIME: " + std::to_string(engine::Time::clock) +
          " Launching action: " + std::string(attack == kComboRest ? "COMBO_REST" : NameOfAttack(attack)));
  if (attack == kComboRest) {
    // The rest closes a combo: it ends the mode that IssueCombo switched on, and starts a wait
    // instead of an attack.
    OnComboMode(false);
    StartWaitingPeriod(kComboRestSeconds);
  } else if (HasAttack(attack)) {
    StartAttackAction();
    LaunchAttack(attack);
  }
  lastAttack = attack;  // also COMBO_REST, and one that the kind has not added
}

void SpellBossBrain::StartAttackAction() {
  currentState = BOSS_STATES::MID_ACTION;
  // The test sees the value before the decrement. In a combo of three known attacks it sees 3, 2
  // and 1, so the third attack queues the rest behind itself. Outside a combo the counter runs on
  // from 0 into the negatives and does not meet 1.
  if (_comboActionsRemaining-- == 1) queuedActions.push_back(kComboRest);
}

void SpellBossBrain::RemoveFirst(std::vector<int>& attacks, std::optional<int> attack) {
  // An empty optional equals no int, so nothing is erased then. One copy goes at most: taking 2
  // from {1, 2, 2} leaves {1, 2}, and an attack listed twice can still be drawn.
  if (const auto found = std::find(attacks.begin(), attacks.end(), attack); found != attacks.end())
    attacks.erase(found);
}

// ---- phases and combos

void SpellBossBrain::OnPhaseBegins(int phase) {
  ClassicBossBrain::OnPhaseBegins(phase);
  if (phases.empty()) return engine::Warn(Class().name + " has no phases");
  SetPool(phases[phase].attacks);
  // This is just a mark, and the first phase sets none. The pointer refers to a member list, so it
  // stays valid as long as the brain does.
  if (phase > 0) _dueCombo = phase == 1 ? &comboMagicA : &comboMagicB;
}

void SpellBossBrain::SetPool(const std::vector<std::string>& attacks) {
  currentlyAvailableAttacks.clear();
  for (const std::string& name : attacks)
    if (const auto attack = Named(name)) currentlyAvailableAttacks.push_back(*attack);
}

void SpellBossBrain::IssueDueCombo() {
  // Cleared before issuing, so that one phase change yields its combo once; an empty combo is used
  // up as well.
  const std::vector<std::string>* combo = std::exchange(_dueCombo, nullptr);
  if (combo && !combo->empty()) IssueCombo(*combo);
}

void SpellBossBrain::IssueCombo(const std::vector<std::string>& combo) {
  for (const std::string& name : combo)
    if (const auto attack = Named(name)) queuedActions.push_back(*attack);
  _comboActionsRemaining = int(combo.size());
  // The attacks wait in the queue during this short pause, and LaunchRandomAction takes them from
  // there.
  StartWaitingPeriod(0.1f);
  OnComboMode(true);
}

void SpellBossBrain::CancelCombo() {
  queuedActions.clear();
  // With -1 the countdown in StartAttackAction cannot reach 1, so no rest is queued for a combo
  // that was dropped.
  _comboActionsRemaining = -1;
}

// ---- spells

void SpellBossBrain::ClaimSigns(int copies) {
  // The index doubles as the PONTIFF_SPELLS value, so Signs() must list its templates in the order
  // of that enumeration.
  for (size_t spell = 0; spell < _signs.size(); ++spell) _signs[spell].Claim(Signs()[spell], copies);
}

engine::Object* SpellBossBrain::PlaceSign(PONTIFF_SPELLS spell, glm::vec2 point) const {
  return TakeFromPool(Signs()[size_t(spell)], glm::vec3(point, 0));
}

AcceleratedProjectile* SpellBossBrain::ShootToxicOrb(glm::vec2 from, float acceleration) {
  const glm::vec2 dir = GetDirToZerizazu(from);
  toxicProjectileLauncher->SetPosition(glm::vec3(from, 0));
  auto* orb = dynamic_cast<AcceleratedProjectile*>(toxicProjectileLauncher->Shoot(dir));
  // The direction is cut to unit length, so the distance to the player does not affect the
  // acceleration: with dir (3, 4) and 10 it becomes (6, 8). A null or different projectile skips
  // this step and gives null.
  if (orb) orb->SetAcceleration(Projectile::Unit(dir) * acceleration);
  return orb;
}

// ---- shakes

static void ShakeCamera(const engine::RigShake& shake) {
  if (CameraManager::Instance) CameraManager::Instance->RigShake->Shake(shake);
}

void SpellBossBrain::Shake() { ShakeCamera({.seconds = 0.5f, .strength = {0, -1}, .vibrato = 12, .randomness = 0.2f}); }

void SpellBossAnimatorInyector::AnimationEvent_LightScreenShake() {
  // The push follows the way the boss faces, so it mirrors when he turns.
  const float side = SignOf(OwnerEntity->Status.Orientation);
  ShakeCamera({.seconds = 0.15f, .strength = {0.5f * side, 0}, .vibrato = 10, .randomness = 0.01f});
}

void SpellBossAnimatorInyector::AnimationEvent_HeavyScreenShake() {
  ShakeCamera({.seconds = 0.3f, .strength = {0, 3}, .vibrato = 60, .randomness = 0.01f});
}
