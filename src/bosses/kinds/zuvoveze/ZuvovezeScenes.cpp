// How her fight begins, how she breaks her seal, and the three ways in which it ends.
#include "bosses/framework/BossArena.h"
#include "bosses/framework/PlayerHold.h"
#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/content/Copy.h"
#include "engine/picture/Figure.h"
#include "engine/scripts/LevelScript.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/abilities/DrivePlayer.h"
#include "progression/GameModeManager.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "world/interactables/Execution.h"

// Her redux form takes the place of the waiting figure and wears her second look from the start;
// the other form salutes. Both then stand without collisions until introWaitTime is over and her
// behaviour has started.
engine::Sequence ZuvovezeBehaviour::Intro() {
  if (Zuvoveze->IsZuvovezeRedux) {
    PlaceAt(zuvovezeNPC->Position(), true);
    zuvovezeNPC->SetActive(false);
    WearSecondPhase();
    Entity->Animator->speed = kFastAnimation;
    Entity->Animator->Play("GUARD");
    SetGhostTrail(true);
    _opensWithSlash = true;
  } else {
    Entity->Animator->Play("Salute");
  }
  _fsm.ChangeState(stIntro);
  ActivateCollisions(false);
  StartAttackAction();
  LookAtZerizazu();
  co_await engine::Seconds(introWaitTime);
  StartBehaviour();
  ActivateCollisions(true);
}

// ---- the seal

void ZuvovezeBehaviour::WearSecondPhase() {
  Entity->Animator->graph = secondPhaseController;
  Entity->SpriteRenderer->figure = secondPhaseFigure;
}

// She is shielded from the first moment until EndUnseal, about two seconds later, while her look
// changes and lightning strikes.
engine::Sequence ZuvovezeBehaviour::IssueUnseal() {
  StartAttackAction();
  _driver->AnimationEvent_SetShieldedOn();
  WearSecondPhase();
  instantLightningAttack->SummonAreaOnPoint(Position());
  // These must be set before LandingShockwave, which uses this attack. EndUnseal leaves them as
  // they are, and the shockwaves of her dives use the same attack.
  lightningAttack->totalAreas = 12;
  lightningAttack->seconds = 2;
  _driver->Unseal();
  co_await engine::Seconds(1);
  HitStop(1, Zuvoveze->slowTimeCurve);
  LandingShockwave();
  co_await engine::Seconds(1);
  EndUnseal();
}

void ZuvovezeBehaviour::EndUnseal() {
  unveiled = true;
  // A blink combo is queued as her next attack, and the rest of 0.01 seconds, instead of the usual
  // 0.1, makes it follow almost at once.
  QueuedActionsPush(Zuvoveze_ATTACKS::COMBO_BLINK_A);
  _driver->AnimationEvent_SetShieldedOff();
  _rest = 0.01f;
}

// ---- her fall

void ZuvovezeBehaviour::DeathAction() {
  // A further death request is ignored once she is dying.
  if (CurrentStage() >= Stage::Dying) return;
  // The behaviour stops first, so that it can't launch another attack while the rest is cleared
  // up.
  StopBehaviour();
  _displacement.Complete();
  ClearFastFade();
  // Killed while her collider is off, as in a blink, she is put back with collisions at her own x,
  // 0.5 above the centre's height. Dying needs a floor that she can land on.
  if (!Entity->Controller->SmartPlatformCollider()->EnableCollision2D) PlaceAt({Position().x, Centre().y + 0.5f}, true);
  StartAttackAction();
  // Her own Death would launch the DEATH action again, so the base version is named.
  BossBrain::Death();
}

// One last flip: towards the centre, or in the boss rush's first fight away from the player.
engine::Sequence ZuvovezeBehaviour::Dying() {
  const bool redux = Zuvoveze->IsZuvovezeRedux;
  const bool plain = !redux && Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH);
  const bool story = !redux && !plain;
  CancelAttacks();
  // The attack that her death cut short may have left her tilted, weightless, in a slash pose or
  // hidden, and each of these is undone before the flip.
  Host().SetTurn(0);
  Physics().SetGravityScale(1);
  _driver->AirAttack(false);
  _driver->Blinkslash(false);
  _driver->BlinkIn();
  if (!redux) co_await WaitCloseToGround();

  const bool left = Position().x <= Centre().x;
  // The flip goes backwards, so to reach the centre she must face away from it: left of the centre
  // she looks left and flies right.
  plain ? LookAtZerizazu() : LookAtTarget(Position() + glm::vec3(left ? -1 : 1, 0, 0));
  TakeOff(-GetDirFromOrientation(), 1);
  CancelAttacks();
  _driver->DeathBackflip();
  // In the story fight a living player is walked to the waypoint on her side of the arena and
  // turned towards the centre.
  if (const auto& player = Core::Logic->Zerizazu; story && player && !player->Dead())
    player->DrivePlayer->MoveToPosition((left ? zerizazuWaypointLeft : zerizazuWaypointRight)->Position(),
                                        left ? EntityOrientation::Right : EntityOrientation::Left);
  // The button is held longer when she is 4 or more units from the centre, since a short hop
  // covers less ground.
  co_await JumpPress(story && !IsZuvovezeCloseToCenter());
  co_await engine::Seconds(0.2f);
  co_await Land();
  Zuvoveze->GhostTrail->EnableGhostTrail = false;
  for (;;) co_await engine::NextFrame();  // until SubstituteForExecution switches her off
}

void ZuvovezeBehaviour::SubstituteForExecution() {
  constexpr std::string_view kReduxArena = "D22Z01S19";
  CancelAttacks();
  const bool spared =
      Core::InventoryManager->IsTrueSwordHeartEquiped() || Core::LevelManager->GetCurrentLevelName() == kReduxArena;
  // Her ordinary form, if spared, becomes a standing figure. Her redux form, under the same
  // condition, gets the true execution. Without it both forms get the ordinary one.
  spared && !Zuvoveze->IsZuvovezeRedux ? LeaveFigure() : LeaveExecution(spared);
  // She is switched off last, because what is left behind copies her position, and an execution
  // her rotation and facing too.
  Host().SetActive(false);
}

void ZuvovezeBehaviour::LeaveFigure() {
  zuvovezeNPC->SetPosition(Position());
  zuvovezeNPC->SetActive(true);
  if (IsZerizazuOnRightSide()) zuvovezeNPC->SetLocalScale({-1, 1, 1});
  if (const auto& player = Core::Logic->Zerizazu)
    player->SetOrientation(player->Position().x > Position().x ? EntityOrientation::Left : EntityOrientation::Right);
  engine::LevelScript::Broadcast("REPOSITION REDUX");
}

// ---- the executions

// The player comes out of the true ending facing her, and she him.
static engine::Sequence AttendTrueEnding(engine::Ref<FakeExecution> execution) {
  while (execution && !execution->BeingUsed) co_await engine::NextFrame();
  const engine::Ref<Zerizazu> player = Core::Logic->Zerizazu;
  if (!execution || !player) co_return;
  // With the execution to the right of the player, he will face right and she left. This is worked
  // out before the scene plays and applied to him after it.
  const EntityOrientation facing =
      execution->Position().x > player->Position().x ? EntityOrientation::Right : EntityOrientation::Left;
  const ShadowHold shadow;
  shadow.FadeTo(0);
  execution->InstanceOrientation = Opposite(facing);
  player->Animator->Set("IS_DIALOGUE_MODE", true);

  while (execution && execution->BeingUsed) co_await engine::NextFrame();
  // The player may be gone by the time the scene is over, so the reference is tested again after
  // the wait.
  if (!player) co_return;
  player->SetOrientation(facing);
  player->Animator->Set("IS_DIALOGUE_MODE", false);
  // This fade is awaited because `shadow` is a local, which the end of the sequence destroys.
  co_await shadow.FadeTo(1);
}

// The ordinary execution is authored facing left, the true one facing right.
void ZuvovezeBehaviour::LeaveExecution(bool trueEnding) {
  engine::Object& made = engine::Copy(trueEnding ? *trueEndingExecutionTemplate : *executionTemplate, Position());
  made.SetRotation(Host().Rotation());
  auto& execution = made.Need<FakeExecution>();
  auto& kneeling = execution.interactableAnimator->Need<engine::SpriteRenderer>();
  // The arena is told of the execution so that it can wait for the finishing move; outside an
  // arena this is skipped.
  if (auto* arena = Host().GetAbove<BossArena>()) arena->AwaitFinishingMove(execution);
  // Facing right gives a scale of -1, which mirrors the left-facing original; facing left gives 1
  // and leaves it as it is.
  if (!trueEnding) return made.SetLocalScale({-GetDirFromOrientation(), 1, 1});
  kneeling.flipX = Entity->Status.Orientation == EntityOrientation::Left;
  // The sequence runs on the core and not on her, since she is switched off right after this and
  // it has to outlast her.
  Core::Instance()->Start(AttendTrueEnding(&execution));
}

// On the animator of the true ending: the screen effects that its clip calls.
class ZuvovezeTrueExecutionEvents : public engine::Component {
  COMPONENT(ZuvovezeTrueExecutionEvents, engine::Component)
  engine::Curve slowTimeCurve;  // authored

  void BWEffect() {
    // Without a camera manager or its screen effects the clip simply plays on without the black
    // and white.
    if (CameraManager::Instance && CameraManager::Instance->ScreenEffectsManager)
      CameraManager::Instance->ScreenEffectsManager->ScreenModeBW(0.4f);
  }
  void Paradinha() { ScreenFreezeManager::SlowTime(0.1f, 1, slowTimeCurve); }
};
// The clip refers to the methods by the names in CALLS, so renaming one means changing the clip
// too.
DESCRIBE(ZuvovezeTrueExecutionEvents, FIELDS(slowTimeCurve) CALLS(BWEffect, Paradinha))
