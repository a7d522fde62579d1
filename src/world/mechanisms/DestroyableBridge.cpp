/*
 * Use plays the sound and lets the piece fall over interpolationSeconds; restoring a saved state
 * calls the same Fall with no time and no sound. Both ways lead through alreadyUsed, the one value
 * that is saved.
 */
#include "world/mechanisms/DestroyableBridge.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"

DESCRIBE(DestroyableBridge::DestroyableBridgePersistenceData,
         FIELDS(used) SAVED_AS("Tools.Level.Actionables.DestroyableBridge+DestroyableBridgePersistenceData"))
DESCRIBE(DestroyableBridge, FIELDS(Destination, interpolationSeconds, translationCurve, rotationCurve, childBridge,
                                   bridgeFallingSound) CALLS(Use))
DESCRIBE(DestroyableBridgeDestination)

void DestroyableBridge::Use() {
  // Ends the sound of an earlier use before its handle is overwritten.
  FMODAudioManager::StopEvent(_audioInstance);
  _audioInstance = Core::Audio->CreateEvent(bridgeFallingSound, glm::vec3(0));
  _audioInstance.start();
  Fall(interpolationSeconds);
}

void DestroyableBridge::Fall(float seconds) {
  // Noted before the check, so a bridge that lacks its piece or its destination is still saved as
  // used.
  alreadyUsed = true;
  if (!childBridge || !Destination) return;
  // Only x and y come from Destination; the piece ends at depth 0.
  engine::Tween::Move(*childBridge, glm::vec3(glm::vec2(Destination->Position()), 0), seconds,
                      {.ease = translationCurve});
  engine::Tween::TurnLocal(*childBridge, Destination->LocalTurn(), seconds, {.ease = rotationCurve});
  // Switched on as the fall begins, not when it ends.
  if (auto* collider = childBridge->GetBelow<engine::Collider>()) collider->SetEnabled(true);
}

void DestroyableBridge::Gone() { FMODAudioManager::StopEvent(_audioInstance); }

std::unique_ptr<PersistentData> DestroyableBridge::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<DestroyableBridgePersistenceData>();
  data->used = alreadyUsed;
  return data;
}

void DestroyableBridge::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  alreadyUsed = dynamic_cast<const DestroyableBridgePersistenceData&>(data).used;
  // An unused bridge is left as it was authored.
  if (alreadyUsed) Fall(0);
}
