/*
 * Directs three bodies as one boss: it draws an attack, launches it and tracks when the bodies
 * have finished. LaunchRandomAction draws through GetNewAttack and records the choice, which
 * limits the next draw. For reports, Expect raises a counter, OnReport lowers it and
 * WaitForReports holds until it is zero; an interruption resets it. The intro instead polls the
 * bodies' states. Independently of this, he floats along his path while followPath is set.
 */
#include "bosses/kinds/anguish/ZaroRuzareduzMasterBehaviour.h"

#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/DancePath.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "world/mechanisms/ScrollableModulesManager.h"

DESCRIBE(MasterAnguishAttackConfig, FIELDS(atk, preparationSeconds, recoverySeconds))
DESCRIBE(ZaroRuzareduzMasterBehaviour,
         FIELDS(currentPath, currentCurve, secondsToFullLoop, singleAnguishLance, singleAnguishMace,
                singleAnguishShield, mergePointMarkers, scrollManager, bossAreaAttack, beamOffsetY, attacksConfig,
                explosionPrefab)
             CALLS(LaunchIntro, LaunchRandomAction, LaunchActionFromBehaviourTree, ActionFinished, IssueShieldAttack,
                   GetAnguishState, GetActionsCounter, ResetActionsCounter, ClearAll))

void ZaroRuzareduzMasterBehaviour::OnAwake() {
  using enum MASTER_ANGUISH_ATTACKS;
  using Self = ZaroRuzareduzMasterBehaviour;
  constexpr int kExplosions = 12;
  ZaroRuzareduz = Get<ZaroRuzareduzMaster>();
  _driver = Host().GetBelow<ZaroRuzareduzMasterAnimatorInyector>();
  PreparePoolOnce(explosionPrefab, kExplosions);
  if (currentPath) _pathOrigin = currentPath->Host().LocalPosition();
  introHoldsPlayer = false;  // the fire rises meanwhile, so he may climb

  // The enum value is the key by which LaunchAttack finds the routine, so a new attack needs an
  // entry here. HORIZONTALAREA is registered although the random choice does not offer it; it has
  // to be launched by name.
  AddAttack(SPEAR, &Self::SpearAttack);
  AddAttack(MACE, &Self::MaceAttack);
  AddAttack(SHIELD, &Self::ShieldAttack);
  AddAttack(MERGE, &Self::Merge);
  AddAttack(DIVIDE, &Self::Divide);
  AddAttack(AREA, &Self::Area);
  AddAttack(MULTIAREA, &Self::MultiArea);
  AddAttack(COMBO1, &Self::Combo1);
  AddAttack(COMBO2, &Self::Combo2);
  AddAttack(HORIZONTALAREA, &Self::HorizontalArea);
  AddAttack(MACE_AROUND, &Self::MaceAround);
}

void ZaroRuzareduzMasterBehaviour::OnUpdate() {
  if (!followPath) return;
  SetPosition(PointOfDance(currentPath, currentCurve, secondsToFullLoop, _updateCounter, Position()));
  // Time along the path advances only while he follows it, so he resumes at the point of the loop
  // where he left off.
  _updateCounter += engine::Time::delta;
}

void ZaroRuzareduzMasterBehaviour::LateTick() {
  // Puts the path back at the local position recorded in OnAwake, so a shift during the frame does
  // not last.
  if (currentPath) currentPath->Host().SetLocalPosition(_pathOrigin);
}

void ZaroRuzareduzMasterBehaviour::SetPath(engine::Spline* s) {
  currentPath = s;
  engine::Note("CURRENT PATH CHANGED");
}

void ZaroRuzareduzMasterBehaviour::ClearAll() { bossAreaAttack->ClearAll(); }

engine::Sequence ZaroRuzareduzMasterBehaviour::Intro() {
  currentState = BOSS_STATES::MID_ACTION;
  Lance().StartIntro();
  co_await engine::Seconds(1.5f);
  Arena().ShowFlameWall();
  // Until now Ignores refused every hit. The bodies' colliders are switched on in the same step,
  // so that he becomes vulnerable and reachable together.
  ZaroRuzareduz->Invencible = false;
  for (SingleAnguishBehaviour* body : Bodies()) body->ActivateCollider(true);
  scrollManager->ActivateDeathCollider();
  Mace().StartIntro();
  co_await engine::Seconds(1);
  Shield().StartIntro();
  // The bodies must have finished their own intros before they are sent to dance and the shaft
  // starts to scroll.
  co_await WaitAllFree();
  AllBackToDance();
  scrollManager->scrollActive = true;
  // Set before the behaviour starts, because DrawWait hands these seconds out once and then falls
  // back to 0.
  extraRecoverySeconds = 2;
  StartBehaviour();
}

// ---- choosing

std::vector<MASTER_ANGUISH_ATTACKS> ZaroRuzareduzMasterBehaviour::GetCurrentStateAttacks() const {
  using enum MASTER_ANGUISH_ATTACKS;
  if (currentMasterAnguishState == MASTER_ANGUISH_STATES::MERGED) return {AREA, DIVIDE};
  if (currentMasterAnguishState == MASTER_ANGUISH_STATES::FINAL) return {AREA, MULTIAREA};
  std::vector attacks{SPEAR, MACE, MACE_AROUND, SHIELD, MERGE, COMBO2};
  // The comparison is strict: at exactly 60% life COMBO1 is not yet offered.
  if (GetHealthPercentage() < 0.6f) attacks.push_back(COMBO1);
  return attacks;
}

MASTER_ANGUISH_ATTACKS ZaroRuzareduzMasterBehaviour::GetNewAttack() const {
  using enum MASTER_ANGUISH_ATTACKS;
  constexpr float kMergeIsOffered = 0.6f;  // the share of all draws
  std::vector attacks = GetCurrentStateAttacks();
  // No attack follows itself. As _lastAttack begins as SPEAR, the first random draw cannot be
  // SPEAR unless another launch came before it.
  std::erase(attacks, _lastAttack);
  // After a merge that is not final this leaves only AREA, so he summons at least one beam before
  // he divides. After that AREA, only DIVIDE is left.
  if (_lastAttack == MERGE) std::erase(attacks, DIVIDE);
  // MERGE survives this line in about 60% of draws and then competes with the rest. After SPEAR at
  // full life five attacks remain, so an even pick merges in about 0.6 / 5 = 12% of cases.
  if (engine::Random::Unit() > kMergeIsOffered || _lastAttack == DIVIDE) std::erase(attacks, MERGE);
  return engine::Random::Pick(attacks);
}

void ZaroRuzareduzMasterBehaviour::LaunchActionFromBehaviourTree(MASTER_ANGUISH_ATTACKS atk) {
  _lastAttack = atk;
  ++_actionsCounter;
  LaunchAttack(int(atk));
}

MasterAnguishAttackConfig ZaroRuzareduzMasterBehaviour::GetAttackConfig(MASTER_ANGUISH_ATTACKS atk) const {
  const auto found = std::ranges::find(attacksConfig, atk, &MasterAnguishAttackConfig::atk);
  return found == attacksConfig.end() ? MasterAnguishAttackConfig() : *found;
}

float ZaroRuzareduzMasterBehaviour::GetWaitingPeriodFromHP() const {
  // The wait shrinks with his life: 3 s at full, 1.75 s at half, and towards 0.5 s near death.
  return engine::Lerp(0.5f, 3.f, GetHealthPercentage());
}

int ZaroRuzareduzMasterBehaviour::GetSpearNumber() const {
  const float life = GetHealthPercentage();
  // Each comparison adds 0 or 1, giving one to four spears: at 0.4 life the first two hold, so 1 +
  // 1 + 1 + 0 = 3.
  return 1 + (life <= 0.75f) + (life <= 0.5f) + (life <= 0.3f);
}

bool ZaroRuzareduzMasterBehaviour::IsHPUnderFinalThreshold() const {
  // Exactly a quarter does not count: of 1000 life, 250 is still above the threshold and 249 is
  // under it.
  return Entity->CurrentLife() < 0.25f * Entity->Stats.Life.MaxValue();
}

// ---- the bodies' reports

SingleAnguishBehaviour& ZaroRuzareduzMasterBehaviour::Expect(SingleAnguishBehaviour& body) {
  // Call this before the body can finish, or its report goes unheard and is not counted.
  ++_awaitedReports;
  body.OnActionFinished.Add(this, &ZaroRuzareduzMasterBehaviour::OnReport);
  return body;
}

void ZaroRuzareduzMasterBehaviour::OnReport(SingleAnguishBehaviour& body) {
  // Unsubscribing at the first report makes a body count once, even if it goes on reporting every
  // frame; otherwise the counter would fall below zero.
  body.OnActionFinished.Remove(this, &ZaroRuzareduzMasterBehaviour::OnReport);
  --_awaitedReports;
}

void ZaroRuzareduzMasterBehaviour::OnInterrupted() {
  // Drops what the interrupted attack was still waiting for, so that a late report cannot be
  // credited to the next one.
  for (SingleAnguishBehaviour* body : Bodies())
    body->OnActionFinished.Remove(this, &ZaroRuzareduzMasterBehaviour::OnReport);
  _awaitedReports = 0;
}

engine::Sequence ZaroRuzareduzMasterBehaviour::WaitForReports() {
  while (_awaitedReports > 0) co_await engine::NextFrame();
}

bool ZaroRuzareduzMasterBehaviour::IsEverySingleAnguishBusy() const {
  return std::ranges::any_of(Bodies(),
                             [](auto* body) { return body->currentState != BOSS_STATES::AVAILABLE_FOR_ACTION; });
}

engine::Sequence ZaroRuzareduzMasterBehaviour::WaitAllFree() {
  while (IsEverySingleAnguishBusy()) co_await engine::NextFrame();
}

void ZaroRuzareduzMasterBehaviour::AllBackToDance() {
  for (SingleAnguishBehaviour* body : Bodies()) body->BackToDance();
}
