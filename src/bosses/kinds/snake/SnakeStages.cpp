/*
 * Moves the fight between its heights and animates the body and the sky with it. A change of stage
 * tweens the segments to that stage's markers, each after its own delay, and the rain along with
 * them, while a waiting sequence hands the camera its new limits halfway. The arrival of the first
 * segment completes the change: only then do CurrentStage and the brain's BattleBounds follow, and
 * the climb in the brain waits for that. Until then _target holds the stage being headed for, and
 * the two going flags tell Tick which camera limit to loosen.
 */
#include "bosses/kinds/snake/SnakeStages.h"

#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeAnimation.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/LogicManager.h"
#include "engine/picture/Particles.h"
#include "engine/picture/SpriteRenderer.h"
#include "player/Zerizazu.h"

DESCRIBE(SnakeSegmentVisualController::SnakeSegmentVisualStateInfo,
         FIELDS(State, TweeningDelay, TweeningTime, TweeningEase, SpriteWidthAtStart, SpriteWidthAtEnd, ShouldLoopTween,
                NumLoops, LoopType))
DESCRIBE(SnakeSegmentVisualController, FIELDS(SpriteRenderer, StatesInfo))
DESCRIBE(SnakeSegmentsMovementController::SnakeSegmentsStageInfo,
         FIELDS(Stage, CamBounds, PositionMarkers, BattleBoundsCenterMarker, DelaysToStartMoving))
DESCRIBE(SnakeSegmentsMovementController::RainInfo, FIELDS(RainSystem, BaseRate))
DESCRIBE(SnakeSegmentsMovementController, FIELDS(SnakeBehaviour, SnakeSegments, StagesInfo, TweeningTime, TweeningEase,
                                                 CurrentStage, RainsInfo, RainParticlesRoot, walls))
DESCRIBE(SnakeBackgroundAnimator, FIELDS(animators))

// ---- one segment

void SnakeSegmentVisualController::UpdateSnakeSegmentVisually(STATES state) {
  // Set first, because the IsIdle checks below ask about the new state.
  currentState = state;
  // Otherwise two tweens would write the same width.
  activeTween.Kill();
  const auto info = std::ranges::find(StatesInfo, state, &SnakeSegmentVisualStateInfo::State);
  // A state without an entry leaves the width as it is. A moving state then has no tween to bring
  // it back to idle.
  if (info == StatesInfo.end()) return;
  engine::TweenOptions options{.ease = info->TweeningEase, .delay = info->TweeningDelay, .loopType = info->LoopType};
  if (!IsIdle()) options.onComplete = {this, &SnakeSegmentVisualController::GoToIdle};
  // Moves never loop, since an endless one would not complete and so never reach GoToIdle.
  if (IsIdle() && info->ShouldLoopTween) options.loops = info->NumLoops;
  activeTween = engine::Tween::Value(
      this, [from = info->SpriteWidthAtStart] { return from; }, [this](float width) { SpriteRenderer->size.x = width; },
      info->SpriteWidthAtEnd, info->TweeningTime, options);
}

// ---- the stages

static engine::CameraRig& StageCamera() { return *CameraManager::Instance->CameraRig; }

void SnakeSegmentsMovementController::Begin() {
  for (const SnakeSegmentsStageInfo& info : StagesInfo) info.CamBounds->CenterKeepSize();  // they come from a template
  // Applies when another stage was authored as the current one: the body is tweened down to OUT,
  // and CurrentStage follows on arrival.
  if (CurrentStage != STAGES::OUT) UpdateSnakeSegmentsPosition(false, STAGES::OUT);
}

// Searches by the Stage field, not by index, so the entries can stand in any order. A missing
// stage throws.
auto SnakeSegmentsMovementController::InfoOf(STAGES stage) const -> const SnakeSegmentsStageInfo& {
  const auto info = std::ranges::find(StagesInfo, stage, &SnakeSegmentsStageInfo::Stage);
  if (info == StagesInfo.end()) throw std::runtime_error("the serpent has no " + std::string(engine::NameOf(stage)));
  return *info;
}

bool SnakeSegmentsMovementController::MoveToNextStage() {
  if (CurrentStage == STAGES::STAGE_TWO) return false;
  // OUT is 4, so adding 1 would give no stage and FLOOR is named instead; FLOOR (0) and STAGE_ONE
  // (1) just count up. As CurrentStage changes on arrival, a second call during a move aims at the
  // same stage again.
  UpdateSnakeSegmentsPosition(true, CurrentStage == STAGES::OUT ? STAGES::FLOOR : STAGES(int(CurrentStage) + 1));
  return true;
}

void SnakeSegmentsMovementController::MoveToPrevStage() {
  if (CurrentStage == STAGES::OUT) return;
  // The mirror case: FLOOR is 0, and one less would be no stage.
  UpdateSnakeSegmentsPosition(false, CurrentStage == STAGES::FLOOR ? STAGES::OUT : STAGES(int(CurrentStage) - 1));
}

void SnakeSegmentsMovementController::UpdateSnakeSegmentsPosition(bool movingUpwards, STAGES targetStage) {
  using Segment = SnakeSegmentVisualController;
  const SnakeSegmentsStageInfo& info = InfoOf(_target = targetStage);
  if (walls) walls->SetActive(targetStage != STAGES::OUT);
  (movingUpwards ? goingUp : goingDown) = true;
  // A wait left from an earlier move would later set the limits of the wrong stage.
  _cameraWait.Stop();
  Start(WaitForCamera(info.CamBounds, movingUpwards), _cameraWait);
  // A climb doubles the rain and a descent halves it, so a rate of 10 becomes 20, then 40, and one
  // step down returns it to 20.
  MoveRain(info, movingUpwards ? 2 : 0.5f);
  if (targetStage != STAGES::FLOOR) SnakeBehaviour->Heads().BackgroundAnimationSetSpeed(2, 1);
  for (size_t i = 0; i < SnakeSegments.size(); ++i) {
    Segment* segment = SnakeSegments[i];
    // Both lists are read with at(), so a stage with fewer markers or delays than there are
    // segments throws.
    engine::TweenOptions options{.ease = TweeningEase,
                                 .delay = info.DelaysToStartMoving.at(i),
                                 .onStart = {segment, movingUpwards ? &Segment::MoveUp : &Segment::MoveDown}};
    // The first segment alone decides when the stage is reached; others with longer delays may
    // still be moving.
    if (i == 0) options.onComplete = {this, &SnakeSegmentsMovementController::CompleteStage};
    engine::Tween::MoveY(segment->Host(), info.PositionMarkers.at(i)->Position().y, TweeningTime, options);
  }
}

void SnakeSegmentsMovementController::CompleteStage() {
  const SnakeSegmentsStageInfo& info = InfoOf(_target);
  // The back can arrive before the camera has passed the centre. The wait is then dropped and the
  // limits are set here regardless.
  _cameraWait.Stop();
  goingUp = goingDown = false;
  info.CamBounds->SetBoundaries();
  CurrentStage = _target;
  if (_target != STAGES::FLOOR) SnakeBehaviour->Heads().BackgroundAnimationSetSpeed(1, 1);
  engine::Rect& bounds = SnakeBehaviour->BattleBounds;
  // Only the place changes; the size stays as it was.
  bounds = engine::Rect::At(info.BattleBoundsCenterMarker->Position(), bounds.Size());
}

void SnakeSegmentsMovementController::ChangeSegmentsAnim(bool movingUpwards) {
  for (const auto& segment : SnakeSegments) movingUpwards ? segment->MoveUp() : segment->MoveDown();
}

// Puts a player who is below the serpent's back onto it, such as one who hung at a wall while it rose.
void SnakeSegmentsMovementController::LateTick() {
  constexpr float kSunk = 0.5f;  // units
  Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || player->Status.Dead || !walls || !walls->Active()) return;
  const float back = SnakeSegments.front()->Position().y;
  // With the back at 10, a player at 9.6 is left alone and one at 9.4 is put at 10, keeping his x.
  if (player->Position().y < back - kSunk) player->Teleport({player->Position().x, back});
}

// ---- the camera

engine::Sequence SnakeSegmentsMovementController::WaitForCamera(engine::Ref<CameraNumericBoundaries> bounds,
                                                                bool upwards) {
  // With limits of 10 and 20 a climbing camera must pass 15 before they apply. Clearing the flag
  // afterwards stops Tick from loosening them again.
  const float centre = (bounds->TopBoundary + bounds->BottomBoundary) / 2;
  while (upwards ? StageCamera().Position().y <= centre : StageCamera().Position().y >= centre)
    co_await engine::NextFrame();
  bounds->SetBoundaries();
  (upwards ? goingUp : goingDown) = false;
}

void SnakeSegmentsMovementController::Tick() {
  if (goingUp) {
    // The push is 0 with the player at the left corner, 1.5 in the middle and 3 at the right one.
    StageCamera().Influence({0, kCameraPush * SnakeBehaviour->PlayerBetweenCorners()});
    // The limits of the stage being left would hold the camera down, and it might never pass the
    // centre that WaitForCamera looks for.
    StageCamera().limits.useTop = false;
  } else if (goingDown && CurrentStage != STAGES::FLOOR) {
    // CurrentStage is still the stage being left, so a descent from FLOOR to OUT keeps its bottom
    // limit.
    StageCamera().limits.useBottom = false;
  }
}

void SnakeSegmentsMovementController::InstantSetCamAsStart() {
  // The limits come first, because the goal is then clamped to them.
  InfoOf(STAGES::OUT).CamBounds->SetBoundaries();
  StageCamera().MoveTo(StageCamera().InsideLimits(StageCamera().Goal()));
}

// ---- the rain

void SnakeSegmentsMovementController::MoveRain(const SnakeSegmentsStageInfo& info, float factor) {
  // The first segment's delay, with the same time and easing, keeps the rain in step with the
  // back.
  const engine::TweenOptions options{.ease = TweeningEase, .delay = info.DelaysToStartMoving.at(0)};
  engine::Tween::MoveY(*RainParticlesRoot, info.CamBounds->TopBoundary, TweeningTime, options);
  for (const RainInfo& each : RainsInfo) {
    engine::Particles* rain = each.RainSystem;
    engine::Tween::Value(
        rain, [rain] { return rain->rate; }, [rain](float rate) { rain->rate = rate; }, rain->rate * factor,
        TweeningTime, options);
  }
}

void SnakeSegmentsMovementController::ResetRain() {
  const glm::vec3 at = RainParticlesRoot->Position();
  RainParticlesRoot->SetPosition({at.x, StagesInfo.at(0).CamBounds->TopBoundary, at.z});
  // Restores the authored rates, whatever doublings and halvings came before.
  for (const RainInfo& each : RainsInfo) each.RainSystem->rate = each.BaseRate;
}

// ---- the background

void SnakeBackgroundAnimator::LerpSpeed(float spd, float seconds) {
  const auto write = [this](float speed) {
    // Remembered at each step, so that a change broken off at 1.4 on its way to 2 goes on from 1.4
    // without a jump.
    currentSpeed = speed;
    for (const auto& animator : animators) animator->Set("SPEED", speed);
  };
  currentTween.Kill();
  currentTween =
      engine::Tween::Value(this, [this] { return currentSpeed; }, write, spd, seconds, {.ease = engine::Ease::InQuad});
}
