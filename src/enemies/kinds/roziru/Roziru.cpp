#include <optional>

#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/sound/EventEmitter.h"
#include "player/Zerizazu.h"

// The sleeping weaver of the portrait hall. She doesn't fight: a level's script wakes her, and her clip does the rest.
class Roziru : public Enemy {
  COMPONENT(Roziru, Enemy)
  void PlayRoziruAwakeningAudio() {
    if (roziruAudioSource) roziruAudioSource->Play();
  }
  void SetAnimatorSpeed(float animatorSpeed) {
    if (RoziruAnimator) RoziruAnimator->speed = animatorSpeed;
  }

 protected:
  // Doesn't call Entity::Wake: she has no stats, and LivingEntities doesn't list her.
  void Wake() override {
    roziruAudioSource = Get<engine::EventEmitter>();
    RoziruAnimator = Get<engine::Animator>();
  }
  void TakeHit(const Hit&) override {}

 private:
  engine::Ref<engine::EventEmitter> roziruAudioSource;
  engine::Ref<engine::Animator> RoziruAnimator;
};

// Receives the events of her clips.
class RoziruAnimations : public engine::Component {
  COMPONENT(RoziruAnimations, engine::Component)
  float cameraXOffset = 5;  // authored: how far the camera looks ahead while she is there

  void RoziruIsAttacking() {
    if (_roziru) _roziru->IsAttacking = true;
  }
  void CenterCamera() {}
  void CenterCameraCoroutine() {
    if (_cameraPlayerOffset) Start(Pan());
  }

 protected:
  void Wake() override { _roziru = Get<Roziru>(); }
  void Begin() override {
    if (CameraManager::Instance) _cameraPlayerOffset = CameraManager::Instance->CameraPlayerOffset;
  }
  void OnDisable() override {
    if (_cameraPlayerOffset && _usualOffset) LookAhead(*_usualOffset, _cameraPlayerOffset->ElapsedTime);
    _usualOffset.reset();
  }

 private:
  engine::Sequence Pan() {
    constexpr float kStep = 0.05f, kStepSeconds = 0.02f;
    if (!_usualOffset) _usualOffset = _cameraPlayerOffset->XOffset;
    for (float offset = _cameraPlayerOffset->XOffset; offset <= cameraXOffset;) {
      offset += kStep;
      LookAhead(offset, kStepSeconds);
      co_await engine::Seconds(kStepSeconds);
    }
  }
  void LookAhead(float offset, float seconds) {
    _cameraPlayerOffset->XOffset = offset;
    if (const Zerizazu* player = Core::Logic->Zerizazu)
      _cameraPlayerOffset->SetCameraXOffset(player->Status.Orientation, seconds);
  }

  engine::Ref<CameraPlayerOffset> _cameraPlayerOffset;
  engine::Ref<Roziru> _roziru;
  std::optional<float> _usualOffset;  // the camera outlives the level, so it gets this back
};

// Holds the state at its first frame, until SetAnimatorSpeed is called.
class RoziruAwakeningBehaviour : public engine::StateBehaviour {
  DESCRIBED(RoziruAwakeningBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override { animator.speed = 0; }
};

DESCRIBE(Roziru, CALLS(PlayRoziruAwakeningAudio, SetAnimatorSpeed))
DESCRIBE(RoziruAnimations, FIELDS(cameraXOffset) CALLS(RoziruIsAttacking, CenterCamera, CenterCameraCoroutine))
DESCRIBE(RoziruAwakeningBehaviour)
