/*
 * Switches on the camera's texture holder as soon as there is a CameraManager, then follows the
 * camera sideways and sets the holder's distance factor from their difference in height.
 */
#include "world/scenery/WaterReflectionsScript.h"

#include "camera/CameraManager.h"
#include "camera/CameraTextureHolder.h"
#include "engine/math/Motion.h"
#include "levels/LevelManager.h"

DESCRIBE(WaterReflectionsScript, FIELDS(baseDistanceFactor, maxDistanceFactor, maxcameraDistance))

void WaterReflectionsScript::Wake() {
  LevelManager::OnGenericsElementsLoaded.Add(this, &WaterReflectionsScript::EnableTextureHolder);
}

void WaterReflectionsScript::EnableTextureHolder() {
  // Without a camera the subscription stays, so the next loading event tries again.
  if (!CameraManager::Instance) return;
  LevelManager::OnGenericsElementsLoaded.Remove(this, &WaterReflectionsScript::EnableTextureHolder);
  CameraManager::Instance->TextureHolder->SetEnabled(true);
}

void WaterReflectionsScript::Tick() {
  const CameraManager* camera = CameraManager::Instance;
  if (!camera) return;
  SetPosition({camera->Position().x, Position().y, Position().z});
  const float above = std::abs(camera->Position().y - Position().y);
  // With the defaults, a camera 0.5 units above or below gives 0.2 + 0.8 * 0.5 = 0.6.
  const float share = maxcameraDistance > 0 ? std::min(above / maxcameraDistance, 1.f) : 1;
  camera->TextureHolder->distanceFactor = engine::Lerp(baseDistanceFactor, maxDistanceFactor, share);
}
