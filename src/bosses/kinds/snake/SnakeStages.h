#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

class CameraNumericBoundaries;
class SnakeBehaviour;
namespace engine {
class Animator;
class Particles;
class SpriteRenderer;
}  // namespace engine

// One coil of the body. Its scales seem to crawl, since the width of its tiled sprite is tweened.
class SnakeSegmentVisualController : public engine::Component {
  COMPONENT(SnakeSegmentVisualController, engine::Component)
  enum class STATES { IDLE, MOVING_UP, MOVING_DOWN };
  struct SnakeSegmentVisualStateInfo {
    RECORD(SnakeSegmentVisualStateInfo)
    STATES State = STATES::IDLE;
    float TweeningDelay = 0, TweeningTime = 0;  // seconds
    engine::Ease TweeningEase = engine::Ease::Linear;
    float SpriteWidthAtStart = 0, SpriteWidthAtEnd = 0;
    bool ShouldLoopTween = false;  // only while idle
    int NumLoops = 0;              // -1 is endless
    engine::LoopType LoopType = engine::LoopType::Restart;
  };

  // Authored.
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  std::vector<SnakeSegmentVisualStateInfo> StatesInfo;

  void MoveUp() { UpdateSnakeSegmentVisually(STATES::MOVING_UP); }  // these two end in the idle state
  void MoveDown() { UpdateSnakeSegmentVisually(STATES::MOVING_DOWN); }
  void GoToIdle() { UpdateSnakeSegmentVisually(STATES::IDLE); }
  bool IsIdle() const { return currentState == STATES::IDLE; }
  bool IsMovingUp() const { return currentState == STATES::MOVING_UP; }
  bool IsMovingDown() const { return currentState == STATES::MOVING_DOWN; }

 protected:
  void Begin() override { GoToIdle(); }

 private:
  void UpdateSnakeSegmentVisually(STATES state);

  STATES currentState = STATES::IDLE;
  engine::Tween activeTween;
};

// Lifts the fight from stage to stage: the coils, the camera's limits and the rain. The first segment is the serpent's
// back, on which the player stands.
class SnakeSegmentsMovementController : public engine::Component {
  COMPONENT(SnakeSegmentsMovementController, engine::Component)
  enum class STAGES { FLOOR = 0, STAGE_ONE = 1, STAGE_TWO = 2, OUT = 4 };  // OUT: before the fight
  struct SnakeSegmentsStageInfo {
    RECORD(SnakeSegmentsStageInfo)
    STAGES Stage = STAGES::FLOOR;
    engine::Ref<CameraNumericBoundaries> CamBounds;
    std::vector<engine::Ref<engine::Object>> PositionMarkers;  // the height of each segment
    engine::Ref<engine::Object> BattleBoundsCenterMarker;      // the lower left corner of the brain's BattleBounds
    std::vector<float> DelaysToStartMoving;                    // seconds for each segment; the first also for the rain
  };
  struct RainInfo {
    RECORD(RainInfo)
    engine::Ref<engine::Particles> RainSystem;
    float BaseRate = 0;
  };

  // Authored.
  engine::Ref<::SnakeBehaviour> SnakeBehaviour;
  std::vector<engine::Ref<SnakeSegmentVisualController>> SnakeSegments;
  std::vector<SnakeSegmentsStageInfo> StagesInfo;
  float TweeningTime = 1;  // seconds
  engine::Ease TweeningEase = engine::Ease::InQuad;
  STAGES CurrentStage = STAGES::OUT;  // changes when the first segment has arrived
  std::vector<RainInfo> RainsInfo;
  engine::Ref<engine::Object> RainParticlesRoot;
  engine::Ref<engine::Object> walls;  // at both ends of the back; switched on when it first moves

  bool MoveToNextStage();  // false at the top
  void MoveToPrevStage();
  void UpdateSnakeSegmentsPosition(bool movingUpwards, STAGES targetStage);
  void ChangeSegmentsAnim(bool movingUpwards);
  void ResetRain();
  void InstantSetCamAsStart();

 protected:
  void Begin() override;
  void Tick() override;
  void LateTick() override;

 private:
  static constexpr float kCameraPush = 3;  // units upwards, while it climbs with the player at the right corner

  const SnakeSegmentsStageInfo& InfoOf(STAGES stage) const;
  void MoveRain(const SnakeSegmentsStageInfo& info, float factor);
  void CompleteStage();
  engine::Sequence WaitForCamera(engine::Ref<CameraNumericBoundaries> bounds, bool upwards);

  STAGES _target = STAGES::OUT;
  bool goingUp = false, goingDown = false;
  engine::SequenceHandle _cameraWait;
};

// Sets the speed of the coils that wind up the sky behind the fight.
class SnakeBackgroundAnimator : public engine::Component {
  COMPONENT(SnakeBackgroundAnimator, engine::Component)
  std::vector<engine::Ref<engine::Animator>> animators;  // authored; they have the number "SPEED"

  void Activate(bool active) { LerpSpeed(active ? 1 : 0, 0.5f); }
  void LerpSpeed(float spd, float seconds);

 protected:
  void Wake() override { Activate(false); }

 private:
  float currentSpeed = 1;
  engine::Tween currentTween;
};
