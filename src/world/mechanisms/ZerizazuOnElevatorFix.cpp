/*
 * Hides the player and shows FakeZerizazu for the length of a ride, then puts the player where
 * FakeZerizazu ended up.
 */
#include "world/mechanisms/ZerizazuOnElevatorFix.h"

#include "core/LogicManager.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

DESCRIBE(ZerizazuOnElevatorFix, FIELDS(FakeZerizazu) CALLS(OnLeverActivation, OnDestinationReached))

void ZerizazuOnElevatorFix::OnLeverActivation() {
  EnablePlayer(false);
  FakeZerizazu->SetActive(true);
  if (auto* picture = Get<engine::SpriteRenderer>()) picture->flipX = Core::Logic->Zerizazu->SpriteRenderer->flipX;
}

void ZerizazuOnElevatorFix::OnDestinationReached() {
  FakeZerizazu->SetActive(false);
  // Comes before EnablePlayer, so that physics and the damage area wake at the new place and not
  // where the ride began.
  Core::Logic->Zerizazu->Teleport(FakeZerizazu->Position());
  EnablePlayer(true);
}

void ZerizazuOnElevatorFix::EnablePlayer(bool enable) {
  const Zerizazu& player = *Core::Logic->Zerizazu;
  player.SpriteRenderer->SetEnabled(enable);
  player.DamageArea->DamageAreaCollider()->SetEnabled(enable);
  player.Physics->EnablePhysics(enable);
}
