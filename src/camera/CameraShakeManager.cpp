/*
 * Passes shake requests on to the current camera rig and drops them silently while there is none.
 */
#include "camera/CameraShakeManager.h"

#include "camera/CameraManager.h"
#include "core/util/Text.h"

Core::SimpleEvent CameraShakeManager::OnCameraShake;
Core::SimpleEvent CameraShakeManager::OnCameraShakeOverthrow;

// Looked up at each call, so no pointer is kept when the camera manager changes.
static engine::CameraRig* Rig() { return CameraManager::Instance ? CameraManager::Instance->CameraRig.Get() : nullptr; }

void CameraShakeManager::Shake(std::string_view preset, bool shakeOverthrow) {
  if (!Rig() || IsBlank(preset)) return;
  Rig()->Shake(preset);
  if (shakeOverthrow) OnCameraShakeOverthrow();
}

void CameraShakeManager::ShakeInRealTime(bool realTime) {
  if (Rig()) Rig()->shakesInRealTime = realTime;
}
