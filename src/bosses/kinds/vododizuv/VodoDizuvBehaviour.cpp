/*
 * Decides when the giant attacks, and runs his intro, attacks and death. While he waits, a
 * cooldown and the sight of the player lead to an attack taken from a weighted set, which is used
 * up in order before another is drawn. LaunchAttackAction stops the old action and starts the new
 * one, whose coroutine lights a face, pauses and calls back into this behaviour for the actual
 * mine or blast. Death goes its own way and leaves the state machine inactive.
 */
#include "bosses/kinds/vododizuv/VodoDizuvBehaviour.h"

#include "bosses/framework/PlayerHold.h"
#include "bosses/kinds/vododizuv/VodoDizuv.h"
#include "bosses/kinds/vododizuv/VodoDizuvArena.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/attacks/RangedMine.h"
#include "enemies/attacks/RangedMineShooter.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/senses/VisionCone.h"
#include "player/Zerizazu.h"

DESCRIBE(VodoDizuvBehaviour::HWAttacksWithWeight, FIELDS(Attacks, Weight))
DESCRIBE(VodoDizuvBehaviour,
         FIELDS(ScrollManager, MineShooter1, MineShootingPoint1, BlastAttack, BlastShootingPointForHeight,
                AttacksAndWeights, attackCD) CALLS(LaunchIntroAction, LaunchMineAttackAction, LaunchBlastAttackAction,
                                                   StopCurrentAction, DoProjectileAttack, ClearMines))

void VodoDizuvBehaviour::OnAwake() {
  VodoDizuv = Get<::VodoDizuv>();
  fireMachineGun = Host().GetBelow<BossMachinegunShooter>();
  // The death action is left out, so its end does not reach the handlers that follow an ordinary
  // action.
  for (EnemyAction* action : std::initializer_list<EnemyAction*>{&introAction, &mineAttackAction, &blastAttackAction})
    SuscribeToActionEvents(*action);
}

void VodoDizuvBehaviour::SuscribeToActionEvents(EnemyAction& action) {
  action.OnActionEnds.Add(this, &VodoDizuvBehaviour::CurrentAction_OnActionEnds);
  action.OnActionIsStopped.Add(this, &VodoDizuvBehaviour::CurrentAction_OnActionStops);
}

// ---- choosing

void VodoDizuvBehaviour::UpdateTimers() {
  if (attackTimer > 0) attackTimer -= engine::Time::delta;
}

void VodoDizuvBehaviour::UpdateWaitState() {
  UpdateTimers();
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || !CanAttack() || !VodoDizuv->VisionCone->CanSeeTarget(&player->Host(), "Zerizazu")) return;
  // The cooldown restarts before the choice, so a draw that yields nothing costs a full cooldown
  // too.
  ResetAttackTimer();
  ChooseAttacksAndLaunch();
}

void VodoDizuvBehaviour::ChooseAttacksAndLaunch() {
  if (chosenAttacks.empty()) GetNewChosenAttacks();
  if (chosenAttacks.empty()) return engine::Warn("VodoDizuv drew no attack, and waits for one more cooldown");
  const HW_ATTACKS attack = chosenAttacks.front();
  chosenAttacks.erase(chosenAttacks.begin());
  attack == HW_ATTACKS::BLAST ? LaunchBlastAttackAction() : LaunchMineAttackAction();
  OnAttackChosen(attack);
}

// A draw that equals the total keeps the last set.
void VodoDizuvBehaviour::GetNewChosenAttacks() {
  float total = 0, sum = 0;
  for (const HWAttacksWithWeight& set : AttacksAndWeights) total += set.Weight;
  // With weights 1 and 3 the total is 4: a draw of 0.5 is below 1 and takes the first set, while
  // 2.5 is not, but is below 1 + 3 and takes the second.
  const float drawn = engine::Random::Range(0.f, total);
  for (const HWAttacksWithWeight& set : AttacksAndWeights) {
    chosenAttacks = set.Attacks;
    if (drawn < (sum += set.Weight)) return;
  }
}

void VodoDizuvBehaviour::LaunchAttackAction(EnemyAction& attack) {
  if (IsDead()) return;
  // Stopping comes before the change of state, because the handler for a stopped action may run
  // during it and must not have the last word on the state.
  StopCurrentAction();
  _fsm.ChangeState(stAction);
  currentAction = &attack.StartAction(*this);
}

void VodoDizuvBehaviour::StopCurrentAction() {
  if (currentAction) currentAction->StopAction();
}

// The cast relies on these actions being started with a VodoDizuvBehaviour as owner, as
// LaunchAttackAction and LaunchDeathAction do.
VodoDizuvBehaviour& VodoDizuvAction::Brain() const { return static_cast<VodoDizuvBehaviour&>(*owner); }

// ---- the intro

void VodoDizuvBehaviour::LaunchIntroAction() {
  // The launch stops the running attack first, so that it can't leave a new hazard behind the
  // clearing.
  LaunchAttackAction(introAction);
  ClearHazards();
  GameplayUtils::DestroyAllProjectiles();
}

// He rises and draws back, almost off the screen, and then closes in.
engine::Sequence VodoDizuvIntro_EnemyAction::BaseCoroutine() {
  // The second move starts from where the first ended: from x = 30 he goes to 20 and then to 25,
  // so he ends 5 units behind his start after about 6 seconds.
  constexpr float kBack = 10, kBackSeconds = 2, kForward = 5, kForwardSeconds = 4;
  Brain().VodoDizuv->Stats.Life.SetToCurrentMax();
  Brain().SetAnimator("RISE", true);
  ACT_MOVE.StartAction(*owner, glm::vec2(owner->Position()) - glm::vec2(kBack, 0), kBackSeconds, engine::Ease::OutQuad);
  co_await ACT_MOVE.waitForCompletion;
  ACT_MOVE.StartAction(*owner, glm::vec2(owner->Position()) + glm::vec2(kForward, 0), kForwardSeconds,
                       engine::Ease::InOutQuad);
  co_await ACT_MOVE.waitForCompletion;
  FinishAction();
}

// ---- the attacks

static constexpr float kGiantPauseSeconds = 0.2f;  // before an attack, and after it

engine::Sequence VodoDizuvMineAttack_EnemyAction::BaseCoroutine() {
  constexpr float kLitSeconds = 2;
  Brain().VodoDizuv->ActivateMiddleHWEyes(VodoDizuv::kEyeFadeSeconds, kLitSeconds, VodoDizuv::kEyeFadeSeconds);
  // The pause is as long as the eyes' fade in, so the mines come as the face reaches full light.
  // The eyes stay lit well after the action ends.
  co_await ACT_WAIT.StartAction(*owner, kGiantPauseSeconds).waitForCompletion;
  Brain().DoMineAttack();
  co_await ACT_WAIT.StartAction(*owner, kGiantPauseSeconds).waitForCompletion;
  FinishAction();
}

void VodoDizuvBehaviour::DoMineAttack() {
  constexpr int kPoolSize = 3;
  const glm::vec3 from = MineShootingPoint1->Position();
  engine::Object* light = TakeFromPool(MineShooter1, from, glm::quat(1, 0, 0, 0), kPoolSize);
  if (!light) return;
  auto& shooter = light->Need<RangedMineShooter>();
  shooter.RazoridIdurBoss = VodoDizuv.Get();  // a template can't point into a level
  shooter.StartShootingMines(from);
}

void VodoDizuvBehaviour::ClearMines() {
  // Shooters go first, so that none can lay another mine after the sweep. The mines are switched
  // off, not destroyed.
  for (RangedMineShooter* shooter : engine::Scene::FindAll<RangedMineShooter>()) shooter->Dismiss();
  for (RangedMine* mine : engine::Scene::FindAll<RangedMine>()) mine->Host().SetActive(false);
}

engine::Sequence VodoDizuvBlastAttack_EnemyAction::BaseCoroutine() {
  constexpr float kLitSeconds = 1;
  Brain().VodoDizuv->ActivateLeftHWEyes(VodoDizuv::kEyeFadeSeconds, kLitSeconds, VodoDizuv::kEyeFadeSeconds);
  co_await ACT_WAIT.StartAction(*owner, kGiantPauseSeconds).waitForCompletion;
  Brain().DoBlastAttack();
  co_await ACT_WAIT.StartAction(*owner, kGiantPauseSeconds).waitForCompletion;
  FinishAction();
}

void VodoDizuvBehaviour::DoBlastAttack() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  const glm::vec3 at = player->Position();
  // The blast takes the player's x and z at this moment but the height of the authored point, so a
  // jump does not raise it.
  BlastAttack->SummonAreaOnPoint({at.x, BlastShootingPointForHeight->Position().y, at.z});
}

void VodoDizuvBehaviour::DoProjectileAttack() {
  if (Zerizazu* player = Core::Logic->Zerizazu; player && !IsDead()) fireMachineGun->StartAttack(&player->Host());
}

void VodoDizuvBehaviour::ClearHazards() {
  ClearMines();
  if (BlastAttack) BlastAttack->ClearAll();
}

// ---- the death

// The player is about to lose his physics, so nothing is left that he would have to dodge.
void VodoDizuvBehaviour::LaunchDeathAction() {
  // The running action is stopped before the state turns inactive, so that its handler can't wake
  // him again. The death action is started directly, because LaunchAttackAction refuses a dead
  // boss.
  StopCurrentAction();
  _fsm.ChangeState(stInactive);
  ClearHazards();
  fireMachineGun->StopMachinegun();
  GameplayUtils::DestroyAllProjectiles();
  SetAnimator("DEATH", true);
  deathAction.StartAction(*this);
}

// The level's script puts out the wall of fire, and gives the player his physics back.
engine::Sequence VodoDizuvDeath_EnemyAction::BaseCoroutine() {
  constexpr float kSeconds = 0.1f;
  // The hold is a local of the coroutine, so it lasts through the wait and the broadcast, until
  // the sequence is over.
  const PlayerHold hold("", {.shielded = true});
  Brain().ScrollManager->Stop();
  if (const Zerizazu* player = Core::Logic->Zerizazu) player->Physics->EnablePhysics(false);
  co_await ACT_WAIT.StartAction(*owner, kSeconds).waitForCompletion;
  engine::LevelScript::Broadcast("BOSS DEAD");
  FinishAction();
}
