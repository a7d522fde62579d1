#pragma once
#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "entities/Ability.h"

class AlliedCherubPrayer;
class BossAreaSummonAttack;
class BossInstantProjectileAttack;
class BossStraightProjectileAttack;
class Prayer;
class ShieldSystemPrayer;

// Casts the equipped prayer. The button plays "AuraTransform", whose clip calls Cast; the prayer item's effects do the
// rest. The cast lasts for the item's EffectTime, on a clock of its own: ending it early does not end the effects.
class PrayerUse : public Ability {
  COMPONENT(PrayerUse, Ability)
  // Authored: the attacks and summons that the effects of prayers drive.
  engine::Ref<BossInstantProjectileAttack> multishotPrayer;
  engine::Ref<BossAreaSummonAttack> lightBeamPrayer, flamePillarsPrayer, divineLightPrayer, stuntPrayer;
  engine::Ref<BossStraightProjectileAttack> crawlerBallsPrayer;
  engine::Ref<ShieldSystemPrayer> shieldPrayer;
  engine::Ref<AlliedCherubPrayer> cherubPrayer;

  // Authored.
  int slot = 0;  // of the inventory's prayer slots
  std::string soundCast = "event:/SFX/Zerizazu/Prayers/ZerizazuFervor";
  std::string soundEventParameter = "EndPrayer";  // of that sound; raised before the prayer ends
  float soundEventTime = 2.4f;                    // seconds before the end

  Core::SimpleEvent OnPrayerStart;

  // The player's PrayerStrengthMultiplier, or 1 without a player. Only `share` of its part above 1 counts.
  static float PrayerStrength(float share = 1);

  Prayer* GetEquippedPrayer() const;
  bool CanUsePrayer() const;
  void StartUsingPrayer(Prayer& prayer);
  void EndUsingPrayer() { StopCast(); }
  void ForcePrayerEnd() { EndUsingPrayer(); }
  float GetPercentTimeCasting() const { return IsUsingAbility && timeToEnd > 0 ? timeCasting / timeToEnd : 0; }
  static void PlaySound(const std::string& sound);
  void OnDead() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;
  void Gone() override;

 private:
  static constexpr float TimePressedToActivate = 0;  // seconds
  static constexpr engine::AnimatorId _animAuraTransform = "AuraTransform";

  bool IsFreeToPray() const;
  float CostOf(const Prayer& prayer) const;
  void OnButton();
  void CountTime();

  engine::EventInstance audioInstance;
  float timeToLaunchEvent = 0;      // seconds until soundEventParameter is raised
  bool soundEventLaunched = false;  // also for a prayer without a duration
  float timeCasting = 0, timeToEnd = 0;
};
