#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"

// Kills the player when he has been falling for so long that he must have left the level.
class FreeFallSensor : public engine::Component {
  COMPONENT(FreeFallSensor, engine::Component)
  // Authored.
  float maxFallingTime = 5;         // seconds
  float minVerticalFallSpeed = -1;  // units a second; anything slower is no fall

  static void KillPlayer();

 protected:
  void Begin() override;
  void PhysicsStep() override;

 private:
  engine::Ref<PlatformCharacterController> controller;
  float fallingTime = 0;
};

DESCRIBE(FreeFallSensor, FIELDS(maxFallingTime, minVerticalFallSpeed))

void FreeFallSensor::Begin() {
  controller = Get<PlatformCharacterController>();
  if (auto* player = Get<Zerizazu>()) player->OnDead.Add(this, [this] { SetEnabled(false); });
}

// Ignores a controller that is switched off, as on a ledge, since that keeps its last speed.
void FreeFallSensor::PhysicsStep() {
  const bool falls = controller && controller->Enabled() && !controller->IsGrounded() &&
                     controller->PlatformCharacterPhysics().VSpeed() <= minVerticalFallSpeed;
  fallingTime = falls ? fallingTime + engine::Time::kStep : 0;
  if (fallingTime <= maxFallingTime) return;
  SetEnabled(false);
  KillPlayer();
}

void FreeFallSensor::KillPlayer() {
  Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  if (player->CurrentLife() > 0) player->SetCurrentLife(0);
  player->KillInstanteneously();
  player->PlatformCharacterController->SetEnabled(false);
  if (CameraManager::Instance) CameraManager::Instance->CameraRig->followY = false;
}
