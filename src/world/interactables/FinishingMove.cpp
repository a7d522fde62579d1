#include "world/interactables/FinishingMove.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/picture/RigParts.h"
#include "engine/scene/Scene.h"
#include "entities/DeathFall.h"
#include "entities/EntityRumble.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"
#include "entities/senses/CollisionSensor.h"
#include "input/InputManager.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelMarkers.h"
#include "player/Zerizazu.h"
#include "world/interactables/Door.h"

DESCRIBE(FinishingMove, FIELDS(activationSound, soundDelay, PlayOnUse, ZoomInFx, ZoomOutFx)
                            CALLS(DoSlowmotion, StopSlowMotion, CameraZoomIn, CameraZoomOut, CenterCamera,
                                  RestoreCameraOffset, CameraFollowTarget, PlayZoomIn, PlayZoomOut))

// ---- the move

void FinishingMove::OnAwake() { _rootMotion = Host().GetBelow<RootMotionDriver>(engine::Search::All); }

bool FinishingMove::PlayerAsksForIt() const {
  // InteractionTriggered is false without a player, so it has to stay before the Status checks
  // that dereference him.
  return PlayerInRange && !Consumed() && InteractionTriggered() && Player()->Status.IsGrounded &&
         !Player()->Status.IsHurt && !Player()->Status.Dead;
}

void FinishingMove::StartMove() {
  Player()->IsOnExecution = true;
  GhostTrailGenerator::AreGhostTrailsAllowed = false;
  Use();
}

engine::Sequence FinishingMove::OnUse() {
  PlatformCharacterController& controller = *Player()->PlatformCharacterController;
  controller.PlatformCharacterPhysics().SetHSpeed(0);
  controller.SetInstantVelocity({});
  // A blocker of its own, apart from the INTERACTABLE one that the clip's events switch: input
  // stays blocked before the first event and after the last, until ReleasePlayer.
  Core::Input->SetBlocker("EXECUTION", true);
  _holdsPlayer = true;
  FindLevelGround();
  // Taken after FindLevelGround, which may have moved him. The end position gets its height from
  // here, and he returns here if he can't stand where the move ends.
  _interactorStartPosition = Player()->Position();
  Player()->SetOrientation(Opposite(PlayerDirection()));
  FlipAnimation(PlayerDirection());
  if (interactableAnimator) interactableAnimator->Host().SetActive(false);
  ShowPlayer(false);
  if (PlayOnUse) Core::Audio->PlaySfx(activationSound, soundDelay);
  interactorAnimator->SetTrigger("USED");
  OnMoveStarted();

  while (!Consumed()) co_await engine::EndOfFrame();
  PlayerReposition();
  if (Player() && !PlayerCanStandThere()) Player()->SetPosition({_interactorStartPosition, 0});
  if (Player())  // leaves the platform on which he stood before, or it would carry him along its way since then
    Player()->PlatformCharacterController->SmartPlatformCollider()->TeleportTo(Player()->Position());
  OnMoveOver();
  ReleasePlayer();
}

void FinishingMove::OnUseOver() { Host().Destroy(); }

// His hidden body still touches things: spikes would kill him, and may rise only later, and a passage would take him
// to the next room.
static std::vector<engine::Rect> ForbiddenAreas() {
  std::vector<engine::Object*> objects = engine::Scene::FindAllTagged(DeathFall::SPIKE_TRAP_TAG);
  for (const Door* door : engine::Scene::FindAll<Door>())
    if (door->autoEnter) objects.push_back(&door->Host());
  std::vector<engine::Rect> areas;
  for (const engine::Object* object : objects)
    if (const auto* collider = object->GetBelow<engine::Collider>()) areas.push_back(collider->WorldBounds());
  return areas;
}

// The clip shows both at one height, and him some steps away. Where a slope, an edge, a wall, a platform that may
// leave, spikes or a passage give no room for that, both move along the ground to the nearest place that has some.
void FinishingMove::FindLevelGround() {
  constexpr float kStep = 0.25f, kFurthest = 4, kHisDistance = 2.6f, kUsually = 0.65f;  // of that distance
  constexpr glm::vec2 kSwept(3.4f, 1);  // the area that his body touches around there
  const glm::vec2 his(PlayerDirection() == EntityOrientation::Left ? -kHisDistance : kHisDistance, 0);
  const std::vector<engine::Rect> forbidden = ForbiddenAreas();
  const auto isSafe = [&](glm::vec2 victim) {
    // With the figure at x 10 and him on the right, the centre is 10 + 2.6 * 0.65 = 11.69 and the
    // area spans 9.99 to 13.39, from the feet up to 1 above them.
    const engine::Rect swept = engine::Rect::Around(victim + his * kUsually + glm::vec2(0, kSwept.y / 2), kSwept);
    return std::ranges::none_of(forbidden, [&](const engine::Rect& area) { return area.Overlaps(swept); });
  };
  const auto hasRoom = [&](glm::vec2 victim) { return IsLevel(victim, victim + his) && isSafe(victim); };
  const glm::vec2 here = Position();
  if (hasRoom(here)) return;
  std::optional<glm::vec2> away = here, closer = here;  // from the player, and to him
  // Tries 0.25, 0.5 and so on up to 4 on both sides. Each step starts from the floor point of the
  // one before, so the search follows slopes, and a side that meets a wall or a drop stays closed.
  // At equal distance the place away from the player is tested first and wins.
  for (float aside = kStep; aside <= kFurthest; aside += kStep) {
    if (away) away = GroundBeside(*away, std::copysign(kStep, -his.x));
    if (closer) closer = GroundBeside(*closer, std::copysign(kStep, his.x));
    for (const std::optional<glm::vec2>& victim : {away, closer}) {
      if (!victim || !hasRoom(*victim)) continue;
      Host().SetPosition({*victim, Position().z});
      return Player()->SetPosition({*victim + his, 0});
    }
  }
  // GetRootMotionPosition returns the start position from now on. Where the ground is only uneven
  // the root motion stays, and PlayerCanStandThere judges its end.
  if (!isSafe(here)) _rootMotion = nullptr;  // only the clip moves then, and his body stays where he stands
}

// The wall check runs at knee height, so lower steps don't stop it; the probe then goes 1.2 down
// from there. With feet at height 2 it starts at 2.6 and finds floors down to 1.4. One-way
// platforms count as floor, not as walls.
std::optional<glm::vec2> FinishingMove::GroundBeside(glm::vec2 feet, float aside) const {
  const SmartPlatformCollider& body = *Player()->PlatformCharacterController->SmartPlatformCollider();
  const glm::vec2 knee = feet + glm::vec2(0, kKnee), there = knee + glm::vec2(aside, 0);
  if (engine::Physics::Segment(knee, there, body.LayerCollision)) return std::nullopt;
  const engine::Hit floor = ProbeGround(there, 2 * kKnee, body.LayerCollision | body.OneWayCollisionDown);
  return floor ? std::optional(floor.point) : std::nullopt;
}

bool FinishingMove::IsLevel(glm::vec2 victim, glm::vec2 his) const {
  constexpr float kUneven = 0.1f, kHalfWidth = 0.3f;
  const SmartPlatformCollider& body = *Player()->PlatformCharacterController->SmartPlatformCollider();
  const engine::LayerMask floors = body.LayerCollision | body.OneWayCollisionDown;
  const glm::vec2 knee(0, kKnee), back(his.x < victim.x ? -kHalfWidth : kHalfWidth, 0);
  const auto isFirm = [&](glm::vec2 feet) {
    // A floor passes from 0.1 below the feet to just under 0.1 above: the probe starts 0.6 above
    // them and is 0.7 long, and the height test drops anything higher.
    const engine::Hit floor = ProbeGround(feet + knee, kKnee + kUneven, floors);
    return floor && floor.point.y < feet.y + kUneven && !floor.collider->Host().GetBelow<NonExecutionPlatform>();
  };
  return !engine::Physics::Segment(victim + knee, his + knee + back, body.LayerCollision) && isFirm(victim) &&
         isFirm(his);
}

// The clip may have carried him into a wall or over an edge.
bool FinishingMove::PlayerCanStandThere() const {
  constexpr float kHalfWidth = 0.3f;
  const SmartPlatformCollider& body = *Player()->PlatformCharacterController->SmartPlatformCollider();
  // Follows his way at the start height, which GetRootMotionPosition keeps, and goes 0.3 past the
  // end for his body. The floor may lie at most 0.6 below that height.
  const glm::vec2 from = _interactorStartPosition + glm::vec2(0, kKnee), to(Player()->Position().x, from.y);
  const glm::vec2 beyond = to + glm::vec2(to.x < from.x ? -kHalfWidth : kHalfWidth, 0);
  return !engine::Physics::Segment(from, beyond, body.LayerCollision) &&
         ProbeGround(to, 2 * kKnee, body.LayerCollision | body.OneWayCollisionDown);
}

// Setting consumed ends the wait in OnUse. The player may be gone by now, but the ghost trail
// setting is static and has to be restored anyway.
void FinishingMove::InteractionEnd() {
  SetConsumed(true);
  if (Player()) Player()->IsOnExecution = false;
  GhostTrailGenerator::AreGhostTrailsAllowed = true;
}

void FinishingMove::ReleasePlayer() {
  // The exchange makes this work once: OnUse calls it at the end, and OnDispose again when the
  // object goes.
  if (!std::exchange(_holdsPlayer, false)) return;
  if (Player()) ShowPlayer(true);
  Core::Input->SetBlocker("EXECUTION", false);
}

void FinishingMove::OnDispose() {
  if (!Core::Logic || !Core::Input) return;
  // Cut short before the clip's end event, so its work is done here, including the blocker that
  // the base sets on the start event. The qualified call passes over overrides in subclasses.
  if (_holdsPlayer && !Consumed()) {
    FinishingMove::InteractionEnd();
    Core::Input->SetBlocker("INTERACTABLE", false);
  }
  ReleasePlayer();
  if (_slowed && Core::Logic->CurrentLevelConfig) Core::Logic->CurrentLevelConfig->SetTimeScale(1);
  if (_zoomed) OnCameraZoomOut();
}

void FinishingMove::ShowPlayer(bool show) {
  Interactable::ShowPlayer(show);
  Player()->Physics->EnablePhysics(show);
}

void FinishingMove::FlipAnimation(EntityOrientation direction) {
  const bool right = direction == EntityOrientation::Right;
  // A negative scale already mirrors what lies below, so flipX is set only if side and mirroring
  // differ: a player on the right gives true on a normal figure and false on a mirrored one.
  const bool mirrored = Host().LocalScale().x < 0;  // it was created so by a boss that faced right
  if (sensors.size() > size_t(right) && sensors[right]) interactorAnimator->SetPosition(sensors[right]->Position());
  for (auto* sprite : interactorAnimator->Host().GetAllBelow<engine::SpriteRenderer>(engine::Search::All))
    sprite->flipX = right != mirrored;
}

glm::vec2 FinishingMove::GetRootMotionPosition(EntityOrientation playerDirection) const {
  if (!_rootMotion) return _interactorStartPosition;
  // Only the marker's distance counts; the side comes from the caller. With the figure at x 10,
  // the marker at 12.5 and the player on the left, the result is 10 - 2.5 = 7.5.
  const float x = Position().x, marker = Host().ToWorld(_rootMotion->Host().LocalPosition()).x;
  return {x + SignOf(playerDirection) * std::abs(x - marker), _interactorStartPosition.y};
}

void FinishingMove::PlayerReposition() {
  if (Player()) Player()->SetPosition({GetRootMotionPosition(PlayerDirection()), 0});
}

// ---- slow motion

void FinishingMove::TweenTimeScale(float to, const engine::Callback<>& onStart, const engine::Callback<>& onComplete) {
  const auto read = [] { return Core::Logic->CurrentLevelConfig ? Core::Logic->CurrentLevelConfig->TimeScaleReal : 1; };
  const auto write = [](float scale) {
    if (Core::Logic->CurrentLevelConfig) Core::Logic->CurrentLevelConfig->SetTimeScale(scale);
  };
  // Only one tween may write the scale at a time. The new one starts from the scale it reads, so a
  // stop during the slowdown turns back from there. On scaled time it would stretch itself.
  _timeTween.Kill();
  _timeTween = engine::Tween::Value(
      this, read, write, to, _slowMotionTimeLapse,
      {.ease = engine::Ease::OutSine, .realTime = true, .onStart = onStart, .onComplete = onComplete});
}

void FinishingMove::DoSlowmotion() {
  // Set before the tween starts and cleared only once time is back to normal, so OnDispose also
  // catches a move cut off halfway.
  _slowed = true;
  TweenTimeScale(kSlowTimeScale, {this, &FinishingMove::SlowMotionStart}, {this, &FinishingMove::SlowMotionCallBack});
}

void FinishingMove::StopSlowMotion() { TweenTimeScale(1, {}, {this, &FinishingMove::NormalTimeCallback}); }

void FinishingMove::NormalTimeCallback() {
  _slowed = false;
  OnNormalTime();
}

// ---- the camera

static engine::RigPanAndZoom* CameraZoom() {
  return CameraManager::Instance ? CameraManager::Instance->PanAndZoom.Get() : nullptr;
}
static CameraPlayerOffset* CameraLookAhead() {
  return CameraManager::Instance ? CameraManager::Instance->CameraPlayerOffset.Get() : nullptr;
}

// Callers check CameraZoom() first, as the lambdas dereference it. Negative input zooms in,
// positive out, starting from the current input.
void FinishingMove::TweenZoom(float to, const engine::Callback<>& onStart, const engine::Callback<>& onComplete) {
  _zoomTween.Kill();
  _zoomTween = engine::Tween::Value(
      this, [] { return CameraZoom()->zoomInput; }, [](float input) { CameraZoom()->Zoom(input); }, to, _zoomTimeLapse,
      {.ease = engine::Ease::OutSine, .realTime = true, .onStart = onStart, .onComplete = onComplete});
}

void FinishingMove::CameraZoomIn() {
  if (!CameraZoom()) return;
  CameraManager::Instance->ZoomActive = _zoomed = true;
  CenterCamera();
  TweenZoom(-_maxZoomInput, {this, &FinishingMove::PlayZoomIn}, {this, &FinishingMove::OnCameraZoomIn});
}

void FinishingMove::CenterCamera() {
  if (!CameraLookAhead() || !Player()) return;
  engine::Object& rig = CameraManager::Instance->CameraRig->Host();
  // Kept for RestoreCameraOffset. HoldCamera stops the following as the tween starts, or the rig
  // would pull against it.
  _currentCameraPosition = rig.Position();
  engine::Tween::MoveX(rig, Player()->Position().x, _zoomTimeLapse,
                       {.ease = engine::Ease::InSine, .realTime = true, .onStart = {this, &FinishingMove::HoldCamera}});
}

void FinishingMove::OnCameraZoomIn() {
  CameraManager::Instance->CameraRig->offset.x = 0;
  if (CameraLookAhead()) CameraLookAhead()->RestoredXOffset = false;
}

void FinishingMove::CameraZoomOut() {
  if (CameraZoom()) TweenZoom(_maxZoomInput, {}, {this, &FinishingMove::OnCameraZoomOut});
}

void FinishingMove::OnCameraZoomOut() {
  // Comes first, so the flag is cleared even if the camera has gone. OnDispose calls this directly
  // and so skips the zoom-out tween.
  _zoomed = false;
  if (!CameraZoom()) return;
  CameraManager::Instance->ZoomActive = false;
  CameraZoom()->ReleaseZoom();
  CameraFollowTarget(true);
}

void FinishingMove::CameraFollowTarget(bool follow) {
  engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  rig.followX = rig.followY = follow;
  if (follow) rig.smoothness = {CameraManager::HorizontalFollowSmoothness, CameraManager::VerticalFollowSmoothness};
}

void FinishingMove::RestoreCameraOffset() {
  constexpr float kSeconds = 1;
  if (!CameraLookAhead()) return;
  // Glides back to the place that CenterCamera stored, so that has to run first; until then the
  // stored position is the origin.
  engine::Tween::Move(CameraManager::Instance->CameraRig->Host(), _currentCameraPosition, kSeconds,
                      {.ease = engine::Ease::InSine, .realTime = true});
}

void FinishingMove::PlayZoomIn() { Core::Audio->PlaySfx(ZoomInFx); }
void FinishingMove::PlayZoomOut() { Core::Audio->PlaySfx(ZoomOutFx); }

// ---- ExecutionAnimationEvents

DESCRIBE(ExecutionAnimationEvents, CALLS(DoSlowMotion, StopSlowMotion, ZoomIn, ZoomOut, CamShake, Rumble,
                                         PlayExecutionSound, StopExecutionSound, UpdateExecutionSoundEventParam))

void ExecutionAnimationEvents::Begin() {
  _execution = Host().GetAbove<FinishingMove>();
  for (auto* animator : Host().GetAllBelow<engine::Animator>(engine::Search::All)) _animators.emplace_back(animator);
  // Without an activation sound no instance is created, and the clip's sound events do nothing.
  if (_execution && !_execution->ActivationSound().empty())
    _executionSound = Core::Audio->CreateEvent(_execution->ActivationSound(), glm::vec3(0));
}

void ExecutionAnimationEvents::SetAnimatorSpeed(float speed, float lapse) {
  if (_animators.empty()) return;
  const auto write = [this](float now) {
    for (const auto& animator : _animators) animator->speed = now;
  };
  _speedTween.Kill();
  _speedTween = engine::Tween::Value(this, [this] { return _animators.front()->speed; }, write, speed, lapse,
                                     {.ease = engine::Ease::Linear, .realTime = true});
}

void ExecutionAnimationEvents::DoSlowMotion() {
  // At kSlowTimeScale the clip runs at 3 * 0.25 = 0.75 of its normal pace.
  constexpr float kSpeed = 3, kSeconds = 0.5f;
  if (!_execution) return;
  SetAnimatorSpeed(kSpeed, kSeconds);
  _execution->DoSlowmotion();
}

void ExecutionAnimationEvents::StopSlowMotion() {
  if (!_execution) return;
  _execution->StopSlowMotion();
  // A lapse of 0 puts the speed back at once, while the time scale takes half a second, so the
  // clip starts slow and catches up.
  SetAnimatorSpeed(1, 0);
}

void ExecutionAnimationEvents::ZoomIn() {
  if (_execution) _execution->CameraZoomIn();
}

void ExecutionAnimationEvents::ZoomOut() {
  if (_execution) _execution->CameraZoomOut();
}

void ExecutionAnimationEvents::CamShake() {
  if (CameraManager::Instance) CameraManager::Instance->RigShake->Shake("SimpleHit");
}

void ExecutionAnimationEvents::Rumble() {
  if (const auto& player = Core::Logic->Zerizazu; player && player->Rumble) player->Rumble->UsePreset("SimpleHit");
}

void ExecutionAnimationEvents::PlayExecutionSound() {
  if (_executionSound) _executionSound.start();
}

void ExecutionAnimationEvents::StopExecutionSound() {
  if (_executionSound) _executionSound.release();
}

void ExecutionAnimationEvents::UpdateExecutionSoundEventParam(float param) {
  if (_executionSound) _executionSound.SetParameter("Hits", param);
}
