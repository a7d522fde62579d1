/*
 * Chooses and launches the attacks of a sword boss and supplies the movements they consist of.
 * GetNewAttack draws from the list for the current sword state, and LaunchAction either starts the
 * attack or first sends the boss to its starting point, with the attack parked in the queue until
 * OnRepositionFinished takes it out. The record of the launched attack is kept, since it also sets
 * the wait that follows. Teleport, Dash and Plunge are sequences that last until their movement is
 * over, and Death stops whatever is running before the body falls.
 */
#include "bosses/framework/SwordBossBrain.h"

#include <algorithm>

#include "core/util/GameplayUtils.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/Enemy.h"
#include "engine/math/Random.h"

DESCRIBE(SwordBossAttackConfig, FIELDS(attackType, requiresReposition, invertedReposition, teleportReposition,
                                       preparationSeconds, multiAttackTimes, waitingSecondsAfterAttack))
DESCRIBE(SwordBossAnimatorInyector)
DESCRIBE(SwordBossBrain, FIELDS(MaxVisibleHeight, wallGap, attacksConfiguration, dashAttack, multiDashAttack,
                                plungeAttack, teleportAttack, multiTeleportAttack)
                             CALLS(LaunchRandomAction, LaunchAction, TargetCanBeVisible, CanAttack, ResetCoolDown))

void SwordBossBrain::OnAwake() {
  // Counts as the previous attack, so the first draw cannot be DASH.
  lastAttack = int(DASH);
  for (const auto& teleport : {teleportAttack, multiTeleportAttack})
    teleport->OnTeleportInEvent.Add(this, &SwordBossBrain::OnTeleportIn);
}

void SwordBossBrain::Death() {
  // A second call while he is already dying does nothing. Below, the running sequences are stopped
  // before FallToFloor starts a new one, which has to survive.
  if (CurrentStage() >= Stage::Dying) return;
  StopSequences();
  UnsubscribeFromEverything();
  BossBrain::Death();
  FallToFloor();
}

// A teleport that is under way would still move the body.
void SwordBossBrain::UnsubscribeFromEverything() {
  engine::Note("UNSUBSCRIBING FROM EVERY EVENT");
  for (const auto& teleport : {teleportAttack, multiTeleportAttack}) {
    teleport->OnTeleportInEvent.Remove(this, &SwordBossBrain::OnTeleportIn);
    teleport->StopSequences();
  }
}

void SwordBossBrain::FallToFloor() {
  constexpr float kAboveFeet = 0.1f, kDepth = 10, kSeconds = 0.2f;
  // The probe starts slightly above the feet so that it can still meet a floor they are touching.
  // If there is none within 10 units, the body stays where it is.
  const engine::Hit floor = ProbeGround(glm::vec2(Position()) + glm::vec2(0, kAboveFeet), kDepth, BlockLayerMask);
  if (!floor) return;
  Start(GameplayUtils::LerpMoveWithCurve(Host(), Position(), {floor.point, 0}, engine::Curve::Linear(), kSeconds));
}

// ---- choosing and launching

std::vector<SwordBossAttack> SwordBossBrain::GetCurrentStateAttacks() const {
  if (SwordState() == SwordBossState::SWORD) return {DASH, TELEPORT, PATH_THROW, SWORD_TOSS};
  return {MULTI_TELEPORT, MULTIDASH, SWORD_RECOVERY};
}

SwordBossAttack SwordBossBrain::GetNewAttack() const {
  const bool barsTeleport = lastAttack == int(SWORD_RECOVERY) || lastAttack == int(PATH_THROW);
  std::vector<SwordBossAttack> attacks = GetCurrentStateAttacks();
  std::erase_if(attacks, [&](SwordBossAttack atk) {
    // After PATH_THROW, for example, the sword list loses PATH_THROW as the last attack and
    // TELEPORT as barred, which leaves DASH and SWORD_TOSS for Excludes to judge.
    return lastAttack == int(atk) || (atk == TELEPORT && barsTeleport) || Excludes(atk);
  });
  return engine::Random::Pick(attacks);
}

SwordBossAttackConfig SwordBossBrain::GetAttackConfig(SwordBossAttack atk) const {
  // The first record for the attack wins. Without one, the default asks for no reposition and no
  // wait.
  const auto found = std::ranges::find(attacksConfiguration, atk, &SwordBossAttackConfig::attackType);
  return found == attacksConfiguration.end() ? SwordBossAttackConfig() : *found;
}

void SwordBossBrain::LaunchAction(SwordBossAttack atk, bool checkReposition) {
  if (!IsFighting()) return;
  if (!HasAttack(int(atk))) {
    // Recording it keeps the next draw from choosing the same missing attack again.
    lastAttack = int(atk);
    return;
  }
  // DrawWait reads this record once the attack is over, so it has to be set before anything
  // starts.
  _lastAttackConfig = GetAttackConfig(atk);
  StartAttackAction();
  if (checkReposition && _lastAttackConfig.requiresReposition) {
    // Queued before the reposition starts, because OnRepositionFinished looks for it there. If
    // there is no starting point, the entry is taken back and the attack launches from where he
    // stands; left in the queue, it would come a second time.
    QueuedActionsPush(atk);
    if (RepositionFor(atk)) return;
    queuedActions.pop_back();
    engine::Warn(Entity->EntityName + " has no starting point for " + std::string(engine::NameOf(atk)));
  }
  LaunchAttack(int(atk));
}

void SwordBossBrain::OnRepositionFinished() {
  const std::optional<int> queued = QueuedActionsPop();
  // Passing false prevents another reposition for the same attack, which would otherwise repeat
  // without end. An empty queue leads to a wait of zero seconds.
  queued ? LaunchAction(SwordBossAttack(*queued), false) : StartWaitingPeriod(0);
}

// ---- the steps of attacks

SwordBossAnimatorInyector& SwordBossBrain::Driver() const {
  return static_cast<SwordBossAnimatorInyector&>(*Entity->AnimatorInyector);
}

float SwordBossBrain::WayToTarget() {
  // Without a target he keeps to the way he already faces.
  return HasTarget() ? SignOf(FacingTowards(Position().x, GetTarget()->Position().x))
                     : SignOf(Entity->Status.Orientation);
}

engine::Sequence SwordBossBrain::Teleport(engine::Ref<BossTeleportAttack> teleport, engine::Ref<engine::Object> target,
                                          float above) {
  if (!target) co_return;
  // Cleared before Use, so that an earlier teleport does not count as this one's arrival;
  // OnTeleportIn sets it.
  _teleported = false;
  teleport->Use(Host(), *target, {0, above, 0});
  while (!_teleported) co_await engine::NextFrame();
  // Checked again because the target may have disappeared during the wait.
  if (target) StepOutOfWalls(target->Position());
}

// A player in a gateway has the wall above the gate over him, where a boss would appear inside it and never come down.
void SwordBossBrain::StepOutOfWalls(glm::vec2 freePoint) {
  // The probes start at the target's point, since the boss himself may be inside a wall. With a
  // wallGap of 1 and a wall 0.4 to the right, he moves 0.6 to the left; another wall 0.7 to the
  // left moves him back by 0.3.
  constexpr float kKneeHeight = 0.5f;
  for (const EntityOrientation side : {EntityOrientation::Left, EntityOrientation::Right})
    if (const engine::Hit wall = ProbeAhead(freePoint + glm::vec2(0, kKneeHeight), side, wallGap, BlockLayerMask))
      SetPosition(Position() - glm::vec3(SignOf(side) * (wallGap - wall.distance), 0, 0));
}

engine::Sequence SwordBossBrain::Dash(engine::Ref<BossDashAttack> dash, float way, float distance, float offset) {
  // Read before the dash starts, for the reset at its end.
  const float height = Position().y;
  Driver().Dash(true);
  dash->RenewContacts();
  dash->Dash(Host(), {way, 0}, distance, offset);
  while (dash->IsMoving()) co_await engine::NextFrame();
  Driver().Dash(false);
  SetPosition({Position().x, height, 0});  // a dash that a wall cuts short ends a little above the floor
}

engine::Sequence SwordBossBrain::Plunge(engine::Ref<BossDashAttack> plunge) {
  constexpr float kDepth = 10;
  Driver().Plunge(true);
  plunge->RenewContacts();
  plunge->Dash(Host(), {0, -1}, kDepth, 0);
  while (plunge->IsMoving()) co_await engine::NextFrame();
  Driver().Plunge(false);
}
