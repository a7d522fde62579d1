// What the serpent does besides attacking: its intro, its climb, and its death with the execution.
#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "bosses/framework/PlayerHold.h"
#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "bosses/kinds/snake/SnakeStages.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "effects/BlobShadow.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/content/Copy.h"
#include "engine/input/Input.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scripts/LevelScript.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "player/abilities/DrivePlayer.h"
#include "progression/GameModeManager.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "ui/overlays/FadeWidget.h"
#include "world/areas/WindAreaEffect.h"
#include "world/interactables/Execution.h"

// The wait is separate from the flash, so the caller chooses the calm after it: Thunder(0.5f,
// 2.5f) flashes with 0.5 and returns after 2.5 seconds. With 0 it doesn't wait at all.
engine::Sequence SnakeBehaviour::Thunder(float flashSeconds, float waitSeconds) {
  CameraManager::Instance->ScreenEffectsManager->ScreenModeThunder(flashSeconds);
  Snake->Sound("PlaySnakeThunder");
  if (waitSeconds > 0) co_await engine::Seconds(waitSeconds);
}

void SnakeBehaviour::ShowMasks(bool shown) {
  for (const auto& mask : Snake->ShadowMaskSprites) mask->Host().SetActive(shown);
}

void SnakeBehaviour::SetWindAtTheTop(bool on) {
  WindAtTheTopActivated = on;
  WindAtTheTop->EnableEffect(on);
}

engine::Sequence SnakeBehaviour::Intro() {
  QueueAttackFirst(SNAKE_ATTACKS::CHARGED_BITE);
  co_await engine::Seconds(0.2f);
  Heads().BackgroundAnimationSetSpeed(1, 1);
  ShowMasks(false);
  co_await Thunder(0.3f, 1.3f);

  // Only starts the rise from OUT to FLOOR. BattleBounds, by which the heads are placed, moves
  // when the first segment arrives, so that segment's delay plus TweeningTime has to fit into the
  // 3.3 seconds (0.1 + 0.7 + 2.5) before BringIn.
  Snake->SnakeSegmentsMovementController->MoveToNextStage();
  Snake->Sound("PlaySnakePhaseMovement");
  co_await engine::Seconds(0.1f);
  co_await Thunder(0.5f, 0.7f);
  co_await Thunder(0.5f, 2.5f);

  // The head comes in while the thunder below goes on for 1.8 seconds. The tween is kept so that
  // the intro can't end before the head is in place.
  const engine::Tween arrival = BringIn(Head::Left);
  co_await engine::Seconds(0.1f);
  co_await Thunder(0.5f, 0.7f);
  co_await Thunder(0.5f, 0.5f);
  ShowMasks(true);
  co_await engine::Seconds(0.5f);
  co_await arrival;
}

engine::Sequence SnakeBehaviour::LaunchAction_GoUp() {
  constexpr float kStageHeight = 15;
  const engine::Ref<SnakeSegmentsMovementController> body = Snake->SnakeSegmentsMovementController;
  ShowMasks(false);
  co_await Thunder(0.3f, 0.15f);
  ScalesSpikesObstacles->ClearAll();
  co_await engine::Seconds(0.2f);
  co_await Thunder(0.15f, 0.15f);
  ShowMasks(true);
  // RightIfVisible falls back to the left head even when neither is on screen, hence the check
  // before sending one away.
  if (IsVisible(RightIfVisible())) co_await SendAway(RightIfVisible());

  const auto stage = body->CurrentStage;
  // At STAGE_TWO nothing would move, CurrentStage would keep its value and the loop below would
  // never end.
  if (!body->MoveToNextStage()) co_return;
  Snake->Audio->IncreaseSnakeRainState();
  Snake->Sound("PlaySnakePhaseMovement");
  // The tail jumps the whole 15 units at once, while the coils are tweened to their markers.
  Snake->Tail->SetPosition(Snake->Tail->Position() + glm::vec3(0, kStageHeight, 0));
  co_await engine::Seconds(1);
  co_await Thunder(0.3f, 0);
  while (body->CurrentStage == stage) co_await engine::NextFrame();

  // The climb from FLOOR to STAGE_ONE ends here; the one from STAGE_ONE to STAGE_TWO goes on to
  // switch on the wind.
  if (body->CurrentStage != SnakeSegmentsMovementController::STAGES::STAGE_TWO) co_return;
  SetWindAtTheTop(true);
  Snake->Sound("PlaySnakeWind");
}

// ---- its death

engine::Sequence SnakeBehaviour::Dying() {
  if (Core::Audio->Ambient) Core::Audio->Ambient->SetSceneParam("BossDeath", 1);
  DoActivateCollisionsIdle(false);
  DoActivateCollisionsOpenMouth(false);
  SetWindAtTheTop(false);
  ScreenFreezeManager::SlowTime(0.05f, 0.2f);
  co_await engine::Seconds(0.1f);
  {
    // The braces bound this hold: it covers the last bite, the darkness and the execution, and is
    // gone before the death is broadcast.
    const PlayerHold hold("ZerizazuReposition", {});
    co_await LastBite();

    // A fade of 0 seconds cuts to black. The screen stays so for the five seconds of sounds below,
    // until AwaitExecution fades it in again.
    FadeWidget::instance->StartEasyFade(engine::Colour::Clear(), engine::Colour::Black(), 0, true);
    engine::Copy(*swallowedTemplate, &Host());  // so that the darkness isn't taken for a hang
    Heads().BackgroundAnimationSetActive(false);
    Snake->Sound("PlaySnakeDeath");
    co_await engine::Seconds(2);
    Snake->Sound("PlaySnakeGrunt1");
    co_await engine::Seconds(0.5f);
    Snake->Sound("PlaySnakeGrunt2");
    co_await engine::Seconds(2.5f);

    co_await AwaitExecution();
  }
  engine::LevelScript::Broadcast("BOSS DEAD");
  // The serpent's sounds end with it, but the rain goes on until he leaves.
  Snake->SnakeSegmentsMovementController->RainParticlesRoot->NeedChild("sound").SetActive(true);
  Host().Destroy();
}

engine::Sequence SnakeBehaviour::LastBite() {
  constexpr float kSecondsPerUnit = 0.1f, kBiteSeconds = 1.2f;
  const Head head = RightIfVisible();
  const bool right = head == Head::Right;
  const glm::vec2 prey = (right ? ZerizazuWaypointRightHead : ZerizazuWaypointLeftHead)->Position();
  const glm::vec2 lair = (right ? SnakeDeathWaypointRightHead : SnakeDeathWaypointLeftHead)->Position();
  Core::Logic->Zerizazu->DrivePlayer->MoveToPosition(prey, right ? EntityOrientation::Right : EntityOrientation::Left);
  // The time grows with the distance, so the head is dragged at the same average speed from
  // wherever it was: 12 units take 1.2 seconds.
  const engine::Tween dragged =
      MoveHead(head, lair, kSecondsPerUnit * glm::distance(glm::vec2(ObjectOf(head).Position()), lair));
  ShowMasks(false);
  co_await Thunder(0.3f, 0.15f);
  ClearAllAttacks();
  co_await engine::Seconds(0.2f);
  co_await Thunder(0.15f, 0.15f);
  ShowMasks(true);
  // The thunder above takes 0.5 seconds; a drag of 1.2 is waited for through its remaining 0.7.
  co_await dragged;

  Heads().PlayDeath();
  co_await engine::Seconds(2);
  Heads().PlayDeathBite();
  co_await engine::Seconds(0.2f);
  // InBack draws the head back a little before it lunges. The move isn't awaited: the bite
  // animation is stopped after 1.02 seconds and the method returns after 1.14 of the 1.2, so that
  // Dying cuts to black just before the head reaches its prey.
  MoveHead(head, prey, kBiteSeconds, engine::Ease::InBack);
  co_await engine::Seconds(0.85f * kBiteSeconds);
  Heads().StopDeathBite();
  co_await engine::Seconds(0.1f * kBiteSeconds);
}

void SnakeBehaviour::HideBody() {
  for (const Place& part : {Snake->HeadLeft, Snake->HeadRight, Snake->Tail, Snake->ChainLeft, Snake->ChainRight})
    part->SetActive(false);
  for (const auto& segment : Snake->SnakeSegments) segment->Host().SetActive(false);
}

// Begins behind the black screen, with the fall to the ground.
engine::Sequence SnakeBehaviour::AwaitExecution() {
  constexpr float kFadeSeconds = 2;
  const engine::Ref<Zerizazu> player = Core::Logic->Zerizazu;
  const engine::Ref<engine::Object> ground = SnakePositionForExecution;
  // From here to the fade everything is swapped in the dark: the living body for the dead one, the
  // player's place, the camera and the rain.
  HideBody();
  player->DrivePlayer->StopCast();
  // An optional lets this hold end halfway, just before the execution, while the outer one in
  // Dying lasts on. The shadow's hold below is ended by hand in the same way.
  std::optional<PlayerHold> frozen(std::in_place, "", PlayerHold::Options{.frozen = true});
  player->Teleport(ZerizazuPositionForExecution->Position());
  player->SetOrientation(EntityOrientation::Right);
  std::optional<ShadowHold> shadow(std::in_place);
  shadow->Hide();
  Snake->SnakeSegmentsMovementController->InstantSetCamAsStart();
  Snake->SnakeSegmentsMovementController->ResetRain();
  engine::Copy(*deadSnakeTemplate, ground->Position(), 0, ground);
  const engine::Ref<FakeExecution> execution =
      engine::Copy(*executionTemplate, ground->Position(), 0, ground).Get<FakeExecution>();
  FadeWidget::instance->StartEasyFade(engine::Colour::Black(), engine::Colour::Clear(), kFadeSeconds, false);
  co_await engine::Seconds(kFadeSeconds);

  // In a boss rush the execution starts by itself. Otherwise the button is looked at once a frame,
  // and only after the fade, so a press made during the fade doesn't count.
  const bool rush = Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH);
  while (!rush && !engine::Input::Player().WentDown(InputActions::Interact)) co_await engine::NextFrame();
  frozen.reset();
  execution->UseEvenIfInputBlocked();
  co_await engine::Seconds(2.5f);
  co_await shadow->FadeTo(1);
  shadow.reset();
  // Tops up the shadow's fade to a full second.
  co_await engine::Seconds(1 - ShadowHold::kFadeSeconds);
}
