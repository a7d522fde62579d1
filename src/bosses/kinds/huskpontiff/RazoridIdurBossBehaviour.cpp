/*
 * Runs the pontiff's fight: which attacks exist, what he does in the pauses, how wounds change the
 * phase, and how a new try begins. Each launcher starts one of the action objects in _actions and
 * returns it to the base loop. Hits that cross a life limit swap the fight parameters and push the
 * charged blast to the front of the queue. The arena's bounds are shared by the attack filter, the
 * random points, the platform search and the test for the player; a sequence begun in OnStart
 * keeps them in step with the scroll.
 */
#include "bosses/kinds/huskpontiff/RazoridIdurBossBehaviour.h"

#include "audio/SceneAudio.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossActions.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossScrollManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "player/Zerizazu.h"
#include "projectiles/BossHomingLaserAttack.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/overlays/DialogWidget.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

DESCRIBE(RazoridIdurBossScriptableConfig)
DESCRIBE(RazoridIdurBossBehaviour::RazoridIdurBossFightParameters,
         FIELDS(hpPercentageBeforeApply, minMaxWaitingTimeBetweenActions))
DESCRIBE(RazoridIdurBossBehaviour,
         FIELDS(combatAreaParent, battleSize, CameraAnchor, FloorMask, RazoridIdurBossScrollManager, DeathTrapLeft,
                DeathTrapRight, allFightParameters, attackConfigData, AccProjectileAttack, BulletHellConfigs,
                MachinegunShooter, LaserAttacks, TransformsForLasers, laserFrame, SpiralProjectilesAttack,
                WindSpiralProjectilesAttack, ChargedBlastAttack, ChargedBlastExplosion, ZuvovezeProtectorPrefabFT,
                ZuvovezeProtectorPrefab, ExecutionPrefab, HWDialoguePlatform, HwNpc, EndBattleSfx)
             CALLS(ResetCombat, StopCurrentAction, ClearAll, IsFighting, HasMetPlayer, Body))

struct RazoridIdurBossBehaviour::Actions {
  // The action objects live as long as the brain and are started again for each launch, so a field
  // such as the charged blast's doneBefore keeps its value from one launch to the next.
  Intro_EnemyAction intro_EA;
  Death_EnemyAction death_EA;
  BlastsAttack_EnemyAction blastsAttack_EA;
  ChargedBlastAttack_EnemyAction chargedBlastAttack_EA;
  SimpleProjectilesAttack_EnemyAction simpleProjectileAttack_EA;
  BulletHellAttack_EnemyAction bulletHellAttack_EA;
  MachinegunAttack_EnemyAction machinegunAttack_EA;
  LasersAttack_EnemyAction lasersAttack_EA;
  SpiralProjectilesAttack_EnemyAction spiralProjectilesAttack_EA;
  WindAttack_EnemyAction windAttack_EA;
  AltSpiralProjectilesAttack_EnemyAction altSpiralProjectilesAttack_EA;
};

RazoridIdurBossBehaviour::RazoridIdurBossBehaviour() { leadsFight = false; }  // his actions hold the player themselves
// Defined here because the header only declares Actions, and a unique_ptr needs the whole type to
// destroy it.
RazoridIdurBossBehaviour::~RazoridIdurBossBehaviour() = default;

void RazoridIdurBossBehaviour::OnAwake() {
  using enum PH_ATTACKS;
  using Self = RazoridIdurBossBehaviour;
  // Has to exist before any launcher runs, since they all use it unchecked. The intro and the
  // death are not added as attacks below, because Intro and Dying start them directly.
  _actions = std::make_unique<Actions>();
  AddAttack(BLASTS_ATTACK, &Self::LaunchAction_BlastsAttack);
  AddAttack(SIMPLE_PROJECTILES, &Self::LaunchAction_SimpleProjectileAttack);
  AddAttack(WIND_ATTACK, &Self::LaunchAction_WindAttack);
  AddAttack(CHARGED_BLAST, &Self::LaunchAction_ChargedBlastAttack);
  AddAttack(SPIRAL_PROJECTILES, &Self::LaunchAction_SpiralProjectilesAttack);
  AddAttack(LASERS_ATTACK, &Self::LaunchAction_LasersAttack);
  AddAttack(MACHINEGUN_ATTACK, &Self::LaunchAction_MachinegunAttack);
  AddAttack(BULLET_HELL_ATTACK, &Self::LaunchAction_BulletHellAttack);
  AddAttack(ALT_SPIRAL_PROJECTILES, &Self::LaunchAction_AltSpiralAttack);
}

void RazoridIdurBossBehaviour::OnStart() {
  // Taken before any action can hang him on the camera anchor, because Detach brings him back to
  // this parent.
  _home = Host().Parent();
  // The list needs at least one entry, as at throws on an empty one. ResetCombat relies on the
  // same first entry.
  currentFightParameters = allFightParameters.at(0);
  bossStartPos = Position();
  deathTrapLeftStartPos = DeathTrapLeft->Position();
  deathTrapRightStartPos = DeathTrapRight->Position();
  InstantLookAtDir(Action::kLeft);
  // From here on the laser targets, which are children of the frame, travel with the arena.
  laserFrame->SetParent(combatAreaParent, false);
  PreparePoolOnce(ExecutionPrefab, 1);
  Start(FollowCombatArea());
}

// ---- the intro, the death and a new try

engine::Sequence RazoridIdurBossBehaviour::Intro() {
  // Queued ahead of the intro, so that the spiral is waiting when the intro ends. ResetCombat
  // queues the same opening for later tries.
  QueueAttackFirst(PH_ATTACKS::SPIRAL_PROJECTILES);
  co_await Perform(_actions->intro_EA.StartAction(*this));
}

void RazoridIdurBossBehaviour::Death() {
  // The drift of WaitingPeriod is a tween on the host itself, not a sub-action, and would
  // otherwise carry him on while he dies.
  engine::Tween::Kill(Host());
  ClearAll();
  ActionLoopBrain::Death();
}

engine::Sequence RazoridIdurBossBehaviour::Dying() {
  co_await Perform(_actions->death_EA.StartAction(*this));
  Host().SetActive(false);
}

void RazoridIdurBossBehaviour::ResetCombat() {
  StopCurrentAction();
  // Has to ask IsDead before Revive below. The scene's audio is restarted only if he had died, not
  // after an ordinary defeat of the player.
  if (auto* sceneAudio = IsDead() ? engine::Scene::FindAny<SceneAudio>() : nullptr) sceneAudio->RestartSceneAudio();
  Entity->Revive();
  Entity->Stats.Life.SetToCurrentMax();
  Entity->DamageArea->SetEnabled(true);
  RefreshAvailableAttacks(1);
  currentFightParameters = allFightParameters.at(0);
  // Without this, attacks left over from the last try, such as a blast that was still due, would
  // follow the opening spiral.
  ClearQueue();
  QueueAttackFirst(PH_ATTACKS::SPIRAL_PROJECTILES);
  Driver().PlayHide();
  RazoridIdurBossAudio::SetMusic("Ending", 0);
  RazoridIdurBossAudio::SetMusic("Phase", 0);
  // Until the first dialogue is done, the combat music is left for later.
  if (firstTimeDialogDone) RazoridIdurBossAudio::StartCombatMusic();
  Sounds().StopAmbientPostCombat();
  DropSummons();
  InstantLookAtDir(Action::kLeft);
}

void RazoridIdurBossBehaviour::ClearAll() { GameplayUtils::DestroyAllProjectiles(); }

// They are pooled, and would outlast the level.
void RazoridIdurBossBehaviour::DropSummons() {
  if (ChargedBlastAttack) ChargedBlastAttack->ClearAll();
  Dismiss(ZuvovezeProtectorInstance);
  Dismiss(executionInstance);
}

// Takes the field itself, so that it is emptied as well as the object switched off. A second call
// then does nothing, and no reference is left to an object that the pool may hand out again.
void RazoridIdurBossBehaviour::Dismiss(engine::Ref<engine::Object>& instance) {
  if (instance) instance->SetActive(false);
  instance = nullptr;
}

// ---- between attacks

float RazoridIdurBossBehaviour::DrawWait() {
  // Keeps the lower end of the pause, recovery included, for the drift in WaitingPeriod. With a
  // range of 1 to 3 seconds and 2 of recovery it is 3, so he drifts 3 units in 3 seconds.
  _leastWait = extraRecoverySeconds + WaitingTime().x;
  return ActionLoopBrain::DrawWait();
}

// He drifts a unit a second, as fast as the arena scrolls.
engine::Sequence RazoridIdurBossBehaviour::WaitingPeriod(float seconds) {
  const bool hides = Driver().Shows("HIDE") || Driver().Shows("IDLE TO HIDE") || Driver().Shows("HIDE TO IDLE");
  // If he faces away from the player, he hides instead of playing the turn. When he is hidden
  // already, or on the way in or out, there is nothing to add.
  if (!hides && ShouldTurnToLookAtTarget()) Driver().PlayHide();
  // The first round uses the pause it was given; later rounds draw a new one, which also renews
  // _leastWait for the next drift. The player is looked for only at the end of a round, so one who
  // comes back halfway is noticed when that round is over.
  for (;; seconds = DrawWait()) {
    engine::Tween::MoveX(Host(), Position().x + _leastWait, _leastWait, {.ease = engine::Ease::InOutQuad});
    Driver().ResetAll();
    co_await engine::Seconds(seconds);
    if (IsPlayerInside()) co_return;
    Driver().PlayHide();
    InstantLookAtDir(Action::kLeft);
  }
}

void RazoridIdurBossBehaviour::FilterBySituation(Attacks& attacks) const {
  // The comparison is strict, so at the exact centre the machinegun stays among the choices.
  if (Position().x < battleBounds.Centre().x) Drop(attacks, PH_ATTACKS::MACHINEGUN_ATTACK);
}

bool RazoridIdurBossBehaviour::SwapFightParametersIfNeeded() {
  return SwapFightParameters(allFightParameters, currentFightParameters,
                             &RazoridIdurBossFightParameters::hpPercentageBeforeApply);
}

// While his line is shown, the attack before the last comes before the blast.
void RazoridIdurBossBehaviour::Damage(const Hit&) {
  constexpr float kBreather = 2;
  // Most of the work is for the hit that changes the phase; other hits end here.
  if (!SwapFightParametersIfNeeded()) return;
  extraRecoverySeconds = kBreather;
  // Has to come before the IsDialogShowing test below, which is meant to see this line. Phase 0
  // has no line, phase 1 has the first, and later phases share the second.
  if (CurrentPhase() > 0) Say(CurrentPhase() == 1 ? "DLG_BS203_03" : "DLG_BS203_04");
  RazoridIdurBossAudio::SetMusic("Phase", float(CurrentPhase()));
  QueueAttackFirst(PH_ATTACKS::CHARGED_BLAST);
  // Each call puts its attack at the front, so the one queued last is played first.
  // secondLastAttack is empty until enough attacks have been made, and then the blast comes at
  // once.
  if (IsDialogShowing() && secondLastAttack) QueueAttackFirst(*secondLastAttack);
}

void RazoridIdurBossBehaviour::Say(const std::string& conversation, bool hideWidget) {
  Core::Dialog->StartConversation(conversation, false, false, hideWidget);
}

bool RazoridIdurBossBehaviour::IsDialogShowing() { return UIController::instance->GetDialog()->IsShowingDialog(); }

// ---- launching

// Unlike in the draw, a life that is exactly at a limit counts to the later third.
int RazoridIdurBossBehaviour::GetAttackNumberOfRepetitions(PH_ATTACKS attack) const {
  // The entry is found by the enumerator's name, so renaming one in PH_ATTACKS means renaming it
  // in the authored configuration too.
  const ActionLoopAttackConfig& entry = Config().GetAttackConfig(engine::NameOf(attack));
  if (GetHpPercentage() > ActionLoopConfig::kSecondThird) return entry.repetitions1;
  return GetHpPercentage() > ActionLoopConfig::kLastThird ? entry.repetitions2 : entry.repetitions3;
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_BlastsAttack() {
  // The 2 becomes Taunt's waitTime.
  return _actions->blastsAttack_EA.StartAction(*this, 2);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_SimpleProjectileAttack() {
  const int shots = GetAttackNumberOfRepetitions(PH_ATTACKS::SIMPLE_PROJECTILES);
  // The arguments fill AimedShots in order: a chargeTime of 1, then the number of shots for his
  // present life.
  return _actions->simpleProjectileAttack_EA.StartAction(*this, 1, shots);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_SpiralProjectilesAttack() {
  const int balls = GetAttackNumberOfRepetitions(PH_ATTACKS::SPIRAL_PROJECTILES);
  return _actions->spiralProjectilesAttack_EA.StartAction(*this, balls);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_WindAttack() { return _actions->windAttack_EA.StartAction(*this); }

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_ChargedBlastAttack() {
  return _actions->chargedBlastAttack_EA.StartAction(*this);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_LasersAttack() {
  return _actions->lasersAttack_EA.StartAction(*this);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_MachinegunAttack() {
  return _actions->machinegunAttack_EA.StartAction(*this);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_BulletHellAttack() {
  return _actions->bulletHellAttack_EA.StartAction(*this);
}

EnemyAction& RazoridIdurBossBehaviour::LaunchAction_AltSpiralAttack() {
  return _actions->altSpiralProjectilesAttack_EA.StartAction(*this);
}

// ---- for his animation

RazoridIdurBossAnimatorInyector& RazoridIdurBossBehaviour::Driver() const {
  // The cast is unchecked, so the entity must carry exactly this kind of animator wrapper. The
  // same goes for the audio below.
  return static_cast<RazoridIdurBossAnimatorInyector&>(*Entity->AnimatorInyector);
}

RazoridIdurBossAudio& RazoridIdurBossBehaviour::Sounds() const {
  return static_cast<RazoridIdurBossAudio&>(*Entity->Audio);
}

void RazoridIdurBossBehaviour::DoActivateCollisions(bool activate) { Entity->DamageArea->EnableCollider(activate); }
void RazoridIdurBossBehaviour::DoActivateGuard(bool activate) { Entity->IsGuarding = activate; }
// Works from the present orientation, so two calls cancel out. InstantLookAtDir sets a given side
// and can be repeated freely.
void RazoridIdurBossBehaviour::FlipOrientation() { Entity->SetOrientation(Opposite(Entity->Status.Orientation)); }

void RazoridIdurBossBehaviour::OnMeleeAttackStarts() {
  if (currentMeleeAttack) currentMeleeAttack->Arm();
}

void RazoridIdurBossBehaviour::OnMeleeAttackFinished() {
  if (currentMeleeAttack) currentMeleeAttack->Disarm();
}

// ---- facing

static EntityOrientation FacingAlong(glm::vec2 v) {
  // A player straight above or below gives an x of 0, which counts as left.
  return v.x > 0 ? EntityOrientation::Right : EntityOrientation::Left;
}

// Not normalised: PointOverPlayer uses its length as the distance to the player.
glm::vec2 RazoridIdurBossBehaviour::GetDirToZerizazu() const { return Core::Logic->Zerizazu->Position() - Position(); }
void RazoridIdurBossBehaviour::InstantLookAtDir(glm::vec2 v) { Entity->SetOrientation(FacingAlong(v)); }

bool RazoridIdurBossBehaviour::ShouldTurn(glm::vec2 lookAtDir) const {
  // While the turn plays, the orientation is still the old one and would seem to need another
  // turn. That second turn would flip him back, hence the test for the state.
  return !Driver().Shows("TURN") && Entity->Status.Orientation != FacingAlong(lookAtDir);
}

void RazoridIdurBossBehaviour::LookAtDir(glm::vec2 v) {
  if (ShouldTurn(v)) Driver().PlayTurn();
}

// ---- the arena

engine::Sequence RazoridIdurBossBehaviour::FollowCombatArea() {
  constexpr float kSeconds = 0.2f;
  // Ends by itself once the arena's centre is gone. Between rounds the bounds may be 0.2 seconds
  // old, about 0.2 units at the scroll's one unit a second.
  while (combatAreaParent) {
    battleBounds = engine::Rect::Around(combatAreaParent->Position(), battleSize);
    co_await engine::Seconds(kSeconds);
  }
}

bool RazoridIdurBossBehaviour::IsPlayerInside() const {
  const glm::vec2 at = Core::Logic->Zerizazu->Position();
  // There is no upper limit, so a player who leaps above the arena is still inside, while one who
  // falls below it or leaves by a side is not.
  return at.y >= battleBounds.low.y && at.x >= battleBounds.low.x && at.x <= battleBounds.high.x;
}

float RazoridIdurBossBehaviour::RandomX(float from, float to) const {
  // In an arena that starts at x 100 and is 20 wide, shares of 0.3 and 0.5 give a place between
  // 106 and 110.
  return battleBounds.low.x + battleSize.x * engine::Random::Range(from, to);
}

// A platform's place is its left end.
WaypointsMovingPlatform* RazoridIdurBossBehaviour::GetPlatformInDirection(glm::vec2 direction,
                                                                          glm::vec2 position) const {
  constexpr float kReach = 20, kLeftMargin = 0.5f, kRightMargin = 3;
  // Only what the ray meets is judged. If that platform lies outside the margins, the answer is
  // null, and FindPlatform goes on to its next ray.
  const engine::Hit met = engine::Physics::Ray(position, direction, kReach, FloorMask);
  if (!met) return nullptr;
  const glm::vec2 at = met.collider->Position();
  // The right margin is the wider one because the platform extends to the right of its place. With
  // bounds from 100 to 120, its left end must lie between 100.5 and 117.
  const bool inside =
      at.x + kRightMargin < battleBounds.high.x && at.x - kLeftMargin > battleBounds.low.x && at.y > battleBounds.low.y;
  return inside ? met.collider->Get<WaypointsMovingPlatform>() : nullptr;
}
