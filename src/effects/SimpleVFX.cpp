/*
 * Runs the lives of a pooled effect. Wake gathers the animator and renderers once. OnObjectReuse
 * then prepares each life: it undoes the last fade, places and turns the effect and plays its
 * sound. Tick counts the seconds down, starts the fade once and ends the effect.
 */
#include "effects/SimpleVFX.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "player/Zerizazu.h"

DESCRIBE(SimpleVFX, FIELDS(maxTTL, snapToGround, groundMask, rangeGroundDetection, setTriggerOnReuse, trigger,
                           FlipByPlayerOrientation, useReversedPlayerOrientation, useScaleToFlip, fxOneshotSound,
                           fadeWithAlpha, alphaTime) CALLS(PlayExplosionFx))

void SimpleVFX::Wake() {
  _animator = Get<engine::Animator>();
  for (engine::SpriteRenderer* renderer : Host().GetAllBelow<engine::SpriteRenderer>())
    _spriteRenderers.push_back(renderer);
  // The first renderer's alpha stands for all of them: reuse gives every renderer this value.
  if (!_spriteRenderers.empty()) originAlpha = _spriteRenderers.front()->colour.a;
}

void SimpleVFX::OnObjectReuse() {
  PoolObject::OnObjectReuse();
  // A fade that still runs would go on lowering the alpha that is restored next.
  if (std::exchange(_fading, false))
    for (engine::SpriteRenderer* renderer : _spriteRenderers) engine::Tween::Kill(*renderer);
  if (fadeWithAlpha)
    for (engine::SpriteRenderer* renderer : _spriteRenderers) renderer->colour.a = originAlpha;
  if (_animator && setTriggerOnReuse) _animator->SetTrigger(trigger);
  if (snapToGround) SnapToGround();
  currentTTL = maxTTL;
  if (FlipByPlayerOrientation) SetOrientationByPlayer();
  PlayExplosionFx();
}

void SimpleVFX::SnapToGround() {
  const glm::vec3 position = Position();
  if (const engine::Hit ground = ProbeGround(position, rangeGroundDetection, groundMask))
    SetPosition({position.x, position.y - ground.distance, position.z});
}

void SimpleVFX::SetOrientationByPlayer() {
  if (const Zerizazu* player = Core::Logic->Zerizazu)
    SetOrientation(player->Status.Orientation, useReversedPlayerOrientation);
}

void SimpleVFX::SetOrientation(EntityOrientation orientation, bool reverse) {
  if (_spriteRenderers.empty())
    return engine::Warn("FlipX shouldn't be activated if the SimpleVFX doesn't have a SpriteRenderer controller");
  const EntityOrientation facing = reverse ? Opposite(orientation) : orientation;
  // This sets the whole scale, so a size given to the object before doesn't survive.
  if (useScaleToFlip) return Host().SetLocalScale({SignOf(facing), 1, 1});
  for (engine::SpriteRenderer* renderer : _spriteRenderers) renderer->flipX = facing == EntityOrientation::Left;
}

void SimpleVFX::PlayExplosionFx() { Core::Audio->PlayOneShot(fxOneshotSound); }

void SimpleVFX::Tick() {
  currentTTL -= engine::Time::delta;
  if (currentTTL < 0) return Destroy();
  // The fade takes the time that is left, so it ends with the life. With maxTTL 0.5 and alphaTime
  // 1 it starts on the first tick and lasts just under 0.5 s.
  if (fadeWithAlpha && currentTTL < alphaTime && !_fading) FadeOut();
}

void SimpleVFX::FadeOut() {
  _fading = true;
  for (engine::SpriteRenderer* renderer : _spriteRenderers)
    engine::Tween::Value(
        renderer, [renderer] { return renderer->colour.a; }, [renderer](float alpha) { renderer->colour.a = alpha; },
        0.f, currentTTL);
}
