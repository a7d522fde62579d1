#pragma once
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "world/interactables/Interactable.h"

class RootMotionDriver;

// What Execution and FakeExecution share. On use the player and the stunned figure (interactableAnimator) are hidden,
// and interactorAnimator plays the move. Its clip's events slow the game and zoom the camera, on unscaled time.
class FinishingMove : public Interactable {
  COMPONENT(FinishingMove, Interactable)
  // Authored.
  std::string activationSound;
  float soundDelay = 0;    // seconds
  bool PlayOnUse = false;  // plays activationSound on use; otherwise the clip event PlayExecutionSound does
  std::string ZoomInFx, ZoomOutFx;

  Core::SimpleEvent OnSlowMotionStart, OnSlowMotion, OnNormalTime;  // begins to slow, is slow, is back to normal

  const std::string& ActivationSound() const { return activationSound; }
  glm::vec2 GetRootMotionPosition(EntityOrientation playerDirection) const;  // where the move has carried the player
  void FlipAnimation(EntityOrientation direction);                           // by the side on which the player stands

  void DoSlowmotion();
  void StopSlowMotion();

  void CameraZoomIn();
  void CameraZoomOut();
  void CenterCamera();
  void RestoreCameraOffset();
  static void CameraFollowTarget(bool follow);
  void PlayZoomIn();
  void PlayZoomOut();

 protected:
  bool PlayerAsksForIt() const;  // he is in range, stands unhurt, and has pressed the button
  void StartMove();
  virtual void OnMoveStarted() {}
  virtual void OnMoveOver() {}  // just before this object is destroyed

  void OnAwake() override;
  void OnDispose() override;  // gives back time, camera and player, also if the move is cut short
  engine::Sequence OnUse() override;
  void OnUseOver() override;
  void InteractionEnd() override;
  void PlayerReposition() override;
  void ShowPlayer(bool show) override;

 private:
  static constexpr float _maxZoomInput = 1, _zoomTimeLapse = 0.35f, _slowMotionTimeLapse = 0.5f, kSlowTimeScale = 0.25f;
  static constexpr float kKnee = 0.6f;  // above a low step

  void TweenTimeScale(float to, const engine::Callback<>& onStart, const engine::Callback<>& onComplete);
  void TweenZoom(float to, const engine::Callback<>& onStart, const engine::Callback<>& onComplete);
  void SlowMotionStart() { OnSlowMotionStart(); }
  void SlowMotionCallBack() { OnSlowMotion(); }
  void NormalTimeCallback();
  void HoldCamera() { CameraFollowTarget(false); }
  void OnCameraZoomIn();
  void OnCameraZoomOut();
  void FindLevelGround();
  std::optional<glm::vec2> GroundBeside(glm::vec2 feet, float aside) const;  // nothing at a wall or a drop
  bool IsLevel(glm::vec2 victim, glm::vec2 his) const;
  bool PlayerCanStandThere() const;
  void ReleasePlayer();

  engine::Ref<RootMotionDriver> _rootMotion;
  glm::vec2 _interactorStartPosition{0};
  glm::vec3 _currentCameraPosition{0};
  engine::Tween _timeTween, _zoomTween;
  bool _holdsPlayer = false, _slowed = false, _zoomed = false;
};

// On the object of a finishing move's animator: receives the events of its clip.
class ExecutionAnimationEvents : public engine::Component {
  COMPONENT(ExecutionAnimationEvents, engine::Component)
  void DoSlowMotion();  // speeds the animation up as the game slows, so that it nearly keeps its pace
  void StopSlowMotion();
  void ZoomIn();
  void ZoomOut();
  void CamShake();
  void Rumble();
  void PlayExecutionSound();
  void StopExecutionSound();  // it plays to its end
  void UpdateExecutionSoundEventParam(float param);

 protected:
  void Begin() override;
  void Gone() override { StopExecutionSound(); }

 private:
  void SetAnimatorSpeed(float speed, float lapse);

  engine::Ref<FinishingMove> _execution;
  std::vector<engine::Ref<engine::Animator>> _animators;  // its own first, then the victim's
  engine::EventInstance _executionSound;
  engine::Tween _speedTween;
};
