#include "player/prayers/PrayerUse.h"

#include "core/LogicManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "player/companions/AlliedCherubSystem.h"
#include "player/prayers/ZerizazuShield.h"
#include "ui/UIController.h"

DESCRIBE(PrayerUse, FIELDS(multishotPrayer, lightBeamPrayer, flamePillarsPrayer, divineLightPrayer, stuntPrayer,
                           crawlerBallsPrayer, shieldPrayer, cherubPrayer, slot, soundCast, soundEventParameter,
                           soundEventTime) CALLS(ForcePrayerEnd, PlaySound))

float PrayerUse::PrayerStrength(float share) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return player ? (player->Stats.PrayerStrengthMultiplier.Final() - 1) * share + 1 : 1;
}

void PrayerUse::PlaySound(const std::string& sound) { Core::Audio->PlayOneShot(sound); }

void PrayerUse::OnStart() {
  Ability::OnStart();
  EntityOwner->OnDeath.Add(this, &PrayerUse::OnDead);
  audioInstance = Core::Audio->CreateEvent(soundCast, glm::vec3(0));
}

void PrayerUse::OnDead() { audioInstance.stop(engine::STOP_MODE::ALLOWFADEOUT); }

void PrayerUse::Gone() {
  audioInstance.stop(engine::STOP_MODE::IMMEDIATE);
  audioInstance.release();
}

// ---- the button

Prayer* PrayerUse::GetEquippedPrayer() const { return Core::InventoryManager->GetPrayerInSlot(slot); }

float PrayerUse::CostOf(const Prayer& prayer) const {
  return float(prayer.fervourNeeded) + EntityOwner->Stats.PrayerCostAddition.Final();
}

bool PrayerUse::IsFreeToPray() const {
  return !Casting() && !IsUsingAbility && EntityOwner->Status.IsGrounded && !EntityOwner->Status.Dead;
}

bool PrayerUse::CanUsePrayer() const {
  const Prayer* prayer = GetEquippedPrayer();
  return prayer && IsFreeToPray() && EntityOwner->CurrentFervour() >= CostOf(*prayer) && !Core::Input->InputBlocked() &&
         !Core::Input->HasBlocker("CONSOLE");
}

void PrayerUse::OnUpdate() {
  if (InputPlayer->PressedFor(InputActions::Prayer, TimePressedToActivate) && !Core::Input->InputBlocked()) OnButton();
  if (IsUsingAbility) CountTime();
}

void PrayerUse::OnButton() {
  const Prayer* prayer = GetEquippedPrayer();
  if (!prayer || (IsFreeToPray() && EntityOwner->CurrentFervour() < CostOf(*prayer)))
    UIController::instance->NotEnoughFervour();
  if (CanUsePrayer()) Animator->Play(_animAuraTransform);
}

// ---- the cast

void PrayerUse::OnCastStart() {
  Ability::OnCastStart();
  if (Prayer* prayer = GetEquippedPrayer()) StartUsingPrayer(*prayer);
  OnPrayerStart();
}

void PrayerUse::StartUsingPrayer(Prayer& prayer) {
  timeToEnd = prayer.EffectTime + (prayer.EffectTime > 0 ? EntityOwner->Stats.PrayerDurationAddition.Final() : 0);
  timeCasting = 0;
  timeToLaunchEvent = timeToEnd - soundEventTime;
  soundEventLaunched = timeToEnd == 0;
  EntityOwner->SetCurrentFervour(EntityOwner->CurrentFervour() - CostOf(prayer));
  prayer.Use();
  audioInstance.SetParameter(soundEventParameter, 0);
  audioInstance.start();
}

void PrayerUse::CountTime() {
  timeToLaunchEvent -= engine::Time::delta;
  if (timeToLaunchEvent <= 0 && !std::exchange(soundEventLaunched, true))
    audioInstance.SetParameter(soundEventParameter, 1);
  timeCasting = std::min(timeCasting + engine::Time::delta, timeToEnd);
  if (timeCasting == timeToEnd) EndUsingPrayer();
}

void PrayerUse::EndUsingPrayer() {
  StopCast();
  if (!soundEventLaunched) audioInstance.stop(engine::STOP_MODE::ALLOWFADEOUT);
}
