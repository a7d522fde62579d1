/*
 * Turns contacts between the player's feet and tagged traps into a death or a hit. ContactEnter
 * and ContactStay sort the traps by tag. Spikes and abysses end in Kill, followed by an event that
 * names the cause, while a heavy trap goes through the damage area as a hit. IsImpaled is raised
 * on spikes and lowered when PlayerDeathSpikeBehaviour is entered.
 */
#include "player/CheckTrap.h"

#include "core/EventManager.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Scene.h"
#include "entities/DeathFall.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/ThrowBack.h"
#include "player/states/PlayerStateBehaviour.h"

DESCRIBE(CheckTrap)

void CheckTrap::OnAwake() { FloorCollider = Get<engine::BoxCollider>(); }

bool CheckTrap::IsOwnerThrown() const {
  const auto* player = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  return player && player->ThrowBack && player->ThrowBack->IsThrown;
}

// With the feet's lower edge at 2.9 and the spikes' top at 3, 2.9 + 0.15 lies above 3 and he
// lives; at 2.8 he is deep enough. While he is thrown, depth doesn't matter and he is spared.
bool CheckTrap::OverlapTrapCollider(const engine::Collider& trap) const {
  return FloorCollider->WorldBounds().low.y + ColliderOverlapVOffset <= trap.WorldBounds().high.y && !IsOwnerThrown();
}

void CheckTrap::ContactEnter(engine::Collider& other) {
  if (!EntityOwner) return;
  const std::string& tag = other.Host().tag;
  if (tag == DeathFall::SPIKE_TRAP_TAG) {
    StepOnSpikes(other);
  } else if ((tag == DeathFall::ABYSS_TRAP_TAG && !AvoidTrapDamage) || tag == DeathFall::UNNAVOIDABLE_TRAP_TAG) {
    FallIntoAbyss();
  } else if (tag == DeathFall::HW_TRAP_TAG) {
    HeavyTrapHit();
  }
}

// Spikes are tried again here, because he may touch them before he has sunk deep enough or while
// he is still thrown. An abyss acts on entry, without a depth test.
void CheckTrap::ContactStay(engine::Collider& other) {
  if (!EntityOwner) return;
  const std::string& tag = other.Host().tag;
  if (tag == DeathFall::SPIKE_TRAP_TAG) StepOnSpikes(other);
  if (tag == DeathFall::HW_TRAP_TAG) HeavyTrapHit();
}

void CheckTrap::Kill() {
  if (EntityOwner->CurrentLife() > 0) EntityOwner->SetCurrentLife(0);
  EntityOwner->KillInstanteneously();
  if (auto* controller = EntityOwner->Host().GetBelow<PlatformCharacterController>()) controller->SetEnabled(false);
}

void CheckTrap::StepOnSpikes(const engine::Collider& spikes) {
  // ContactStay keeps coming back here, so DeathBySpike stops a second kill and a second event.
  if (DeathBySpike || !OverlapTrapCollider(spikes)) return;
  DeathBySpike = true;
  EntityOwner->IsImpaled = true;
  Kill();
  Core::Events->LaunchEvent(ZerizazuKilled, SpikesTrap);
}

void CheckTrap::FallIntoAbyss() {
  Kill();
  if (auto* camera = engine::Scene::FindAny<engine::CameraRig>())
    camera->followY = false;  // the player drops out of view
  DeathByFall = true;
  Core::Events->LaunchEvent(ZerizazuKilled, AbyssTrap);
}

// A forced hit for all of his life: only RecoverTime, just after another hit, can save him.
void CheckTrap::HeavyTrapHit() {
  if (!EntityOwner->EntityDamageArea) return;
  Hit hit{.AttackingEntity = &EntityOwner->Host(), .DamageType = DamageType::Heavy};
  hit.DamageAmount = EntityOwner->CurrentLife();
  EntityOwner->EntityDamageArea->TakeDamage(hit, true);
}

// ---- its state

class PlayerDeathSpikeBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PlayerDeathSpikeBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
DESCRIBE(PlayerDeathSpikeBehaviour)

void PlayerDeathSpikeBehaviour::Enter() {
  _zerizazu->LeaveMoves();
  _zerizazu->IsImpaled = false;
}
