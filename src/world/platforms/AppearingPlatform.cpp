/*
 * Shows and hides a platform by switching its sound, animator flag and collider together through
 * SetShown, and can send a pooled effect flying to the next platform.
 */
#include "world/platforms/AppearingPlatform.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/PoolManager.h"
#include "engine/tween/Tween.h"
#include "entities/senses/CollisionSensor.h"

DESCRIBE(AppearingPlatform, FIELDS(firstPlatform, target, appearSound, disappearSound, spriteRenderer, collisionSensor,
                                   collision, animator, nextPlatformParticles) CALLS(Use, ShowAction, HideAction))

void AppearingPlatform::Wake() {
  if (collision) collision->SetEnabled(false);
}

void AppearingPlatform::SetShown(bool shown) {
  // Repeating the present state makes no sound, though the animator and collider are still set.
  if (shown != showing && spriteRenderer && spriteRenderer->Visible())
    Core::Audio->PlaySfx(shown ? appearSound : disappearSound);
  showing = shown;
  if (animator) animator->Set("ENABLED", shown);
  if (collision) collision->SetEnabled(shown);
}

void AppearingPlatform::EffectToNextPlatform(const AppearingPlatform& p) {
  constexpr float kFlightSeconds = 0.2f;
  engine::Object* effect = TakeFromPool(nextPlatformParticles, Position());
  if (!effect) return;
  // A pooled effect may still be on an earlier flight, whose tween would compete with the new one.
  engine::Tween::Kill(*effect);
  engine::Tween::Move(*effect, p.Position(), kFlightSeconds, {.ease = engine::Ease::OutCubic});
}
