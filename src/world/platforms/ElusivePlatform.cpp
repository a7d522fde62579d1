/*
 * Lets a platform give way after something has stood on it for a while, and brings it back later.
 * The contact methods note who is on top, Tick turns that into a collapse through Use, and
 * Collapse leaves _disappear behind so that a later Tick starts the recovery. _isTransitioning
 * holds back a second sequence while one runs. With an animator the change is shown by clips and
 * sounds, without one by fading the layout picture.
 */
#include "world/platforms/ElusivePlatform.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/math/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "entities/Entity.h"
#include "entities/audio/EntityAudio.h"
#include "levels/LevelMarkers.h"

DESCRIBE(ElusivePlatform, FIELDS(TargetLayer, GrabTriggerLayer, RemainTime, RecoverTime) CALLS(Use))

void ElusivePlatform::Wake() {
  _collider = Get<engine::Collider>();
  _animator = Host().GetBelow<engine::Animator>();
  _spriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  _layoutElement = Host().GetBelow<LayoutElement>();
}

void ElusivePlatform::Begin() {
  _grabColliders = GetGlimbLedes();
  SetFxAudio();
}

// A level that is switched off ends the sequences, so the platform must be whole when it comes back.
void ElusivePlatform::OnDisable() {
  // There is nothing to mend unless a collapse or recovery was under way or the platform was gone.
  if (Host().Active() || !_collider || !(_isTransitioning || _disappear)) return;
  _disappear = _targetIsOnPlatform = false;
  SetLayoutAlpha(1);
  Recover();
}

std::vector<engine::Ref<engine::Collider>> ElusivePlatform::GetGlimbLedes() const {
  constexpr int kMostLedges = 16;
  std::vector<engine::Ref<engine::Collider>> found(kMostLedges);
  const engine::Rect bounds = _collider->WorldBounds();
  // OverlapBox fills the prepared slots and returns how many it used, so the list is cut to that
  // number, at most 16.
  found.resize(engine::Physics::OverlapBox(bounds.Centre(), bounds.Size(), 0, GrabTriggerLayer, found));
  return found;
}

void ElusivePlatform::EnableGrabColliders(bool enable) {
  for (engine::Collider* ledge : _grabColliders)
    if (ledge) ledge->SetEnabled(enable);
}

// ---- contacts

void ElusivePlatform::ContactEnter(engine::Collider& other) {
  if (!TargetLayer.Has(other.Host().Layer())) return;
  if (auto* entity = other.Host().GetAbove<Entity>()) _entityOnTop = entity;
}

void ElusivePlatform::ContactStay(engine::Collider& other) {
  if (!TargetLayer.Has(other.Host().Layer()) || !_entityOnTop || !other.Host().GetAbove<Entity>()) return;
  // The feet may sink up to kDeepestFoot below the top edge; a body lower than that touches the
  // side or the underside and does not set off the collapse.
  if (other.WorldBounds().low.y + kDeepestFoot < _collider->WorldBounds().high.y) return;
  if (_entityOnTop->Status.IsGrounded && !_entityOnTop->Status.Dead) _targetIsOnPlatform = true;
}

void ElusivePlatform::ContactExit(engine::Collider& other) {
  if (TargetLayer.Has(other.Host().Layer())) _targetIsOnPlatform = false;
}

void ElusivePlatform::Tick() {
  if (_isTransitioning) return;
  if (_targetIsOnPlatform) return Use();
  // Reached only when nothing stands on the platform. The exchange uses up the request, so one
  // collapse leads to one recovery.
  if (!std::exchange(_disappear, false)) return;
  _isTransitioning = true;
  Start(_animator ? AppearDeco() : AppearLayout());
}

// ---- collapsing

void ElusivePlatform::Use() {
  // Use can be called from outside as well as by Tick; the exchange claims the transition and
  // turns away a second call.
  if (!Host().Active() || std::exchange(_isTransitioning, true)) return;
  Start(_animator ? DisappearDeco() : DisappearLayout());
}

engine::Sequence ElusivePlatform::DisappearDeco() {
  _animator->Play(_stepOverAnim);
  PlayFxAudio("STEP");
  // The test includes 0, so even a RemainTime of 0 lets one frame pass before the collapse.
  for (float countdown = RemainTime; countdown >= 0;) {
    countdown -= engine::Time::delta;
    co_await engine::NextFrame();
  }
  _animator->Play(_collapseAnim);
  Collapse();
  if (OnScreen()) PlayFxAudio("COLLAPSE");
}

engine::Sequence ElusivePlatform::DisappearLayout() {
  for (float countdown = RemainTime; countdown >= 0;) {
    countdown -= engine::Time::delta;
    // With a RemainTime of 2 and 0.5 seconds left the alpha is 0.25. The last step goes below 0,
    // hence the clamp; a RemainTime of 0 would divide by 0.
    SetLayoutAlpha(RemainTime > 0 ? std::clamp(countdown / RemainTime, 0.f, 1.f) : 0);
    co_await engine::NextFrame();
  }
  Collapse();
}

void ElusivePlatform::Collapse() {
  _collider->SetEnabled(false);
  // The ledges are separate colliders, and would otherwise still be there to grab on a platform
  // that is gone.
  EnableGrabColliders(false);
  // If _targetIsOnPlatform stayed set, the next Tick would collapse the platform again instead of
  // starting its recovery.
  _targetIsOnPlatform = _isTransitioning = false;
  _disappear = true;
}

// ---- recovering

engine::Sequence ElusivePlatform::AppearDeco() {
  co_await engine::Seconds(RecoverTime);
  SpriteFadeIn();
  _animator->Play(_appearAnim);
  // The fade has only just begun, so the platform carries weight again before it is fully visible.
  Recover();
  if (OnScreen()) PlayFxAudio("RESPAWN");
}

engine::Sequence ElusivePlatform::AppearLayout() {
  co_await engine::Seconds(RecoverTime);
  SetLayoutAlpha(1);
  Recover();
}

void ElusivePlatform::Recover() {
  _collider->SetEnabled(true);
  EnableGrabColliders(true);
  _isTransitioning = false;
}

void ElusivePlatform::SetLayoutAlpha(float alpha) {
  if (_layoutElement && _layoutElement->SpriteRenderer) _layoutElement->SpriteRenderer->colour.a = alpha;
}

void ElusivePlatform::SpriteFadeIn() {
  if (_spriteRenderer) engine::Tween::Alpha(*_spriteRenderer, 1, kFadeSeconds);
}

// ---- sounds

void ElusivePlatform::SetFxAudio() {
  static constexpr std::pair<std::string_view, std::string_view> kPrefixes[] = {{"Material:Stone", "BP_STONE_"},
                                                                                {"Material:Wood", "BP_WOOD_"},
                                                                                {"Material:Glass", "BP_GLASS_"},
                                                                                {"Material:Demake", "BP_DEMAKE_"}};
  // A tag that is not in the table leaves the prefix as it was.
  for (const auto& [tag, prefix] : kPrefixes)
    if (Host().tag == tag) _materialFxPrefix = prefix;
}

void ElusivePlatform::PlayFxAudio(std::string_view suffix) const {
  // The prefix and suffix form the catalogue name: "Material:Stone" with "STEP" gives
  // "BP_STONE_STEP".
  engine::EventInstance sound = Core::Audio->CreateCatalogEvent(std::string(_materialFxPrefix).append(suffix));
  EntityAudio::SetPanning(sound, Position());
  sound.start();
  // Released right after the start, the instance plays to its end and is then freed by FMOD.
  sound.release();
}
