/*
 * Finding a secret reports a metric, plays a sound, uncovers the area and then raises the shared
 * event. A restored state only uncovers it, so a secret found earlier isn't counted or announced
 * again.
 */
#include "world/mechanisms/HiddenArea.h"

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"

DESCRIBE(HiddenArea, FIELDS(disappearTime, disappearSound))
DESCRIBE(Fader, FIELDS(time) CALLS(Use))

void HiddenArea::ContactEnter(engine::Collider& other) {
  if (other.Host().tag == "Zerizazu") Use();
}

void HiddenArea::Use() {
  Core::Metrics->CustomEvent("SECRET_DISCOVERED", Host().name);
  Core::Audio->PlaySfx(disappearSound);
  PreviouslyUsed();
  OnUse();
}

void HiddenArea::PreviouslyUsed() {
  // IsTriggered reports this value.
  triggered = true;
  for (auto* sprite : Host().GetAllBelow<engine::SpriteRenderer>()) engine::Tween::Alpha(*sprite, 0, disappearTime);
  // The colliders go at once, while the sprites are still fading.
  for (auto* collider : Host().GetAllBelow<engine::Collider>()) collider->SetEnabled(false);
}

void HiddenArea::RestoreState(bool wasFound) {
  if (wasFound) PreviouslyUsed();
}

void Fader::Use() {
  // Without a sprite on the same object, the use does nothing.
  if (auto* sprite = Get<engine::SpriteRenderer>()) engine::Tween::Alpha(*sprite, 0, time);
}
