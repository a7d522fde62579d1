// Each attack ends by saying how long the master rests after it.
#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/ZaroRuzareduzMasterBehaviour.h"
#include "camera/CameraManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Scene.h"
#include "screen/ShockwaveManager.h"
#include "world/traps/TriggerBasedTrap.h"

// The wait is looked up by _lastAttack, so that must already name this attack when its sequence
// starts.
engine::Sequence ZaroRuzareduzMasterBehaviour::Prepare() {
  currentState = BOSS_STATES::MID_ACTION;
  co_await engine::Seconds(GetAttackConfig(_lastAttack).preparationSeconds);
}

// Callers index points 0 to 2 right after this, and return before ordering any body about, so a
// skipped attack leaves nobody to wait for.
bool ZaroRuzareduzMasterBehaviour::HasThree(const std::vector<engine::Ref<engine::Object>>& points) const {
  if (points.size() < 3) engine::Warn(std::string(engine::NameOf(_lastAttack)) + " is skipped: it needs three points");
  return points.size() >= 3;
}

// ---- one body attacks

engine::Sequence ZaroRuzareduzMasterBehaviour::SpearAttack() {
  co_await Prepare();
  engine::Note("LAUNCHING SPEAR ACTION");
  // The order only starts the volley in the body's own sequence; the wait for its end is in
  // EndSingleAttack.
  Single(Lance()).IssueSpearAttack(GetSpearNumber(), 1);
  co_await EndSingleAttack(&Lance());
}

engine::Sequence ZaroRuzareduzMasterBehaviour::ShieldAttack() {
  co_await Prepare();
  Single(Shield()).IssueSpearAttack(GetSpearNumber(), 1);
  co_await EndSingleAttack(&Shield());
}

engine::Sequence ZaroRuzareduzMasterBehaviour::MaceAttack() {
  co_await Prepare();
  Single(Mace()).IssueMaceAttack();
  co_await EndSingleAttack(&Mace());
}

engine::Sequence ZaroRuzareduzMasterBehaviour::MaceAround() {
  co_await Prepare();
  Single(Mace()).IssueMaceSurroundAttack();
  co_await EndSingleAttack(&Mace());
}

// The body leaves its dance before it gets the order. Expect comes before the order too, so that
// even a quick report finds the master waiting for it.
SingleAnguishBehaviour& ZaroRuzareduzMasterBehaviour::Single(SingleAnguishBehaviour& body) {
  body.StopDancing();
  return Expect(body);
}

// The body is taken as a Ref by value, so the coroutine keeps its own copy across the wait. The
// dance resumes only after the report, which for a mace comes at the end of its flight and not at
// the throw.
engine::Sequence ZaroRuzareduzMasterBehaviour::EndSingleAttack(engine::Ref<SingleAnguishBehaviour> body) {
  co_await WaitForReports();
  engine::Note("SINGLE ATTACK FINISHED: " + std::string(engine::NameOf(_lastAttack)));
  body->BackToDance();
  extraRecoverySeconds = GetWaitingPeriodFromHP();
}

// ---- all three attack

// They line up at the top, the lance in the middle.
engine::Sequence ZaroRuzareduzMasterBehaviour::Combo1() {
  constexpr glm::vec3 kAbove(0, 4, 0);
  co_await Prepare();
  const AnguishBossfightConfig::Points& points = Arena().beamPoints;
  if (!HasThree(points)) co_return;
  Expect(Lance()).IssueCombo(points[1]->Position() + kAbove);
  co_await engine::Seconds(0.4f);
  Expect(Mace()).IssueCombo(points[0]->Position() + kAbove);
  co_await engine::Seconds(0.4f);
  Expect(Shield()).IssueCombo(points[2]->Position() + kAbove);
  // No one attacks until all three have reported from their places.
  co_await WaitForReports();

  // These orders overlap. A shot takes 1 + 0.22 + 0.4 + 0.75 = 2.37 seconds, so the shield's two
  // end at about 4.74, while the lance starts at 1.5 and the mace at 3.
  Shield().IssueSpearAttack(2, 1);
  co_await engine::Seconds(1.5f);
  Lance().IssueSpearAttack(2, 1);
  co_await engine::Seconds(1.5f);
  Mace().IssueMaceAttack();
  co_await EndCombo();
}

// They gather at one side, where the mace circles them.
engine::Sequence ZaroRuzareduzMasterBehaviour::Combo2() {
  co_await Prepare();
  const AnguishBossfightConfig::Points& points = Arena().GetSpearPoints();
  if (!HasThree(points)) co_return;
  Expect(Lance()).IssueCombo(points[0]->Position());
  co_await engine::Seconds(0.5f);
  Expect(Mace()).IssueCombo(points[1]->Position());
  co_await engine::Seconds(0.5f);
  Expect(Shield()).IssueCombo(points[2]->Position());
  co_await WaitForReports();

  // The mace starts at once, the shield after 0.5 seconds and the lance after 2. With 1.25 seconds
  // of aiming a shot takes 2.62, so the lance's two end at about 7.24.
  Mace().IssueMaceSurroundAttack();
  co_await engine::Seconds(0.5f);
  Shield().IssueSpearAttack(2, 1.25f);
  co_await engine::Seconds(1.5f);
  Lance().IssueSpearAttack(2, 1.25f);
  co_await EndCombo();
}

// The attacks of a combo are ordered without Expect, so the end is found by waiting until the
// bodies are free instead of by counting reports.
engine::Sequence ZaroRuzareduzMasterBehaviour::EndCombo() {
  co_await WaitAllFree();
  AllBackToDance();
  extraRecoverySeconds = 3;
}

// ---- merging and dividing

engine::Sequence ZaroRuzareduzMasterBehaviour::Merge() {
  co_await Prepare();
  // Kept in a member because Area and MultiArea later raise their beams from the same point.
  _currentBeamTransform = Arena().GetRandomBeamPoint();
  if (!HasBeamPoint() || !HasThree(mergePointMarkers)) co_return;
  // Switched off before he is placed, so that following the path does not compete with the beam
  // point. Divide switches it on again.
  followPath = false;
  SetPosition(_currentBeamTransform->Position());
  // Body i goes to merge point i, and DivideIntoThree puts it back at the same index.
  for (int i = 0; i < 3; ++i) Expect(*Bodies()[i]).IssueMerge(GetMergePoint(i));
  co_await WaitForReports();

  // The bodies turn to merged only after all three have arrived; the master's own picture and
  // collider take over from them here.
  for (SingleAnguishBehaviour* body : Bodies()) body->ChangeToMerged();
  Entity->Sound("PlayMerge");
  _driver->Merge();
  RevealBody(true);
  TriggerTraps();
  co_await engine::Seconds(GetAttackConfig(MASTER_ANGUISH_ATTACKS::MERGE).recoverySeconds);
  // Set last, after the rest, so until then the old state still holds. Dying reads it too: only
  // FINAL gets the long death.
  currentMasterAnguishState = IsHPUnderFinalThreshold() ? MASTER_ANGUISH_STATES::FINAL : MASTER_ANGUISH_STATES::MERGED;
}

engine::Sequence ZaroRuzareduzMasterBehaviour::Divide() {
  co_await Prepare();
  StartDividing();
  co_await engine::Seconds(1);
  DivideIntoThree();
  AllBackToDance();
  followPath = true;
  extraRecoverySeconds = GetAttackConfig(MASTER_ANGUISH_ATTACKS::DIVIDE).preparationSeconds;
}

// Kept apart from DivideIntoThree so that each caller chooses the time between them: Divide waits
// 1 second, the death 0.9.
void ZaroRuzareduzMasterBehaviour::StartDividing() {
  _driver->Divide();
  Entity->Sound("PlayDivide");
}

// The bodies are placed but given no new state. Divide sends them back to dance, while the death
// puts them into action.
void ZaroRuzareduzMasterBehaviour::DivideIntoThree() {
  RevealBody(false);
  for (int i = 0; i < 3; ++i) Bodies()[i]->SetPosition({GetMergePoint(i), 0});
  currentMasterAnguishState = MASTER_ANGUISH_STATES::DIVIDED;
}

// Picture and collider switch together, so that he cannot be hit where he is not seen.
void ZaroRuzareduzMasterBehaviour::RevealBody(bool reveal) {
  Entity->SpriteRenderer->SetEnabled(reveal);
  Entity->DamageArea->EnableCollider(reveal);
}

void ZaroRuzareduzMasterBehaviour::TriggerTraps() {
  GreatShockwave();
  for (TriggerBasedTrap* trap : engine::Scene::FindAll<TriggerBasedTrap>()) trap->Use();
}

void ZaroRuzareduzMasterBehaviour::GreatShockwave() const {
  if (CameraManager::Instance) CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 2.2f, 0.3f, 1.8f);
}

// ---- beams

bool ZaroRuzareduzMasterBehaviour::HasBeamPoint() const {
  // Area and MultiArea do not choose a point of their own before this test; they use the one left
  // in the member, by Merge for example.
  if (!_currentBeamTransform)
    engine::Warn(std::string(engine::NameOf(_lastAttack)) + " is skipped: it needs a beam point");
  return bool(_currentBeamTransform);
}

// It is level with the beam below him, and rises with the shaft.
void ZaroRuzareduzMasterBehaviour::SummonUprightBeam(float x) {
  // Only x is the caller's. With the current point at height 10 and beamOffsetY 3, the beam stands
  // at 7, and so does the second beam of MultiArea, whatever the height of its own point.
  if (engine::Object* beam =
          bossAreaAttack->SummonAreaOnPoint({x, _currentBeamTransform->Position().y - beamOffsetY, 0}))
    beam->SetParent(&Arena().Host());
}

engine::Sequence ZaroRuzareduzMasterBehaviour::Area() {
  co_await Prepare();
  if (!HasBeamPoint()) co_return;
  SummonUprightBeam(_currentBeamTransform->Position().x);
  extraRecoverySeconds = GetAttackConfig(MASTER_ANGUISH_ATTACKS::AREA).recoverySeconds;
}

// Two beams, and he jumps from the one into the other.
engine::Sequence ZaroRuzareduzMasterBehaviour::MultiArea() {
  co_await Prepare();
  if (!HasBeamPoint()) co_return;
  // Held in a local across the wait, because the member must keep the old point until both beams
  // are placed: SummonUprightBeam takes its height from it.
  const engine::Ref<engine::Object> next = Arena().GetDifferentBeamTransform(_currentBeamTransform);
  SummonUprightBeam(_currentBeamTransform->Position().x);
  SummonUprightBeam(next->Position().x);
  co_await engine::Seconds(2);
  SetPosition({glm::vec2(next->Position()), 0});
  // From now on the next beam attack starts where he has landed.
  _currentBeamTransform = next;
  extraRecoverySeconds = GetAttackConfig(MASTER_ANGUISH_ATTACKS::MULTIAREA).recoverySeconds;
}

// One beam up the middle, one from the left, one from the right.
engine::Sequence ZaroRuzareduzMasterBehaviour::HorizontalArea() {
  co_await Prepare();
  const AnguishBossfightConfig::Points& points = Arena().beamPoints;
  if (!HasThree(points)) co_return;
  bossAreaAttack->SummonAreaOnPoint(points[1]->Position() + glm::vec3(0, -1, 0));
  co_await engine::Seconds(2.5f);
  // The side beams start 2 units outside their points and 1 below. A left point at (-5, 3) gives
  // (-7, 2). They follow the middle beam after 2.5 and 5 seconds.
  bossAreaAttack->SummonAreaOnPoint(points[0]->Position() + glm::vec3(-2, -1, 0), -90);
  co_await engine::Seconds(2.5f);
  bossAreaAttack->SummonAreaOnPoint(points[2]->Position() + glm::vec3(2, -1, 0), 90);
  for (;;) co_await engine::NextFrame();  // ActionFinished ends this
}
