/*
 * Turns the prayer button into a cast and runs that cast's clock and sound, then defines the
 * animation states used with prayers. OnButton only starts an animation; the fervour is paid
 * later, when OnCastStart hands the equipped prayer to StartUsingPrayer. That sets the timers
 * which CountTime moves on in each update until it ends the cast. One sound instance serves all
 * casts, so its parameter has to be reset each time. The states take a blocker on entering and
 * must give it back on leaving; two of them also hide the player's shadow behind a pooled effect.
 */
#include "player/prayers/PrayerUse.h"

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/BlobShadow.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/companions/AlliedCherubSystem.h"
#include "player/items/ChaliceEffect.h"
#include "player/prayers/ZerizazuShield.h"
#include "player/states/PlayerStateBehaviour.h"
#include "ui/UIController.h"

DESCRIBE(PrayerUse, FIELDS(multishotPrayer, lightBeamPrayer, flamePillarsPrayer, divineLightPrayer, stuntPrayer,
                           crawlerBallsPrayer, shieldPrayer, cherubPrayer, slot, soundCast, soundEventParameter,
                           soundEventTime) CALLS(ForcePrayerEnd, PlaySound))

float PrayerUse::PrayerStrength(float share) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  // A multiplier of 1.6 with a share of 0.5 gives 0.6 * 0.5 + 1 = 1.3; with a share of 0 the
  // result is 1 whatever the stat says.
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
  // Releasing an FMOD event does not silence it, so it has to be stopped first.
  audioInstance.stop(engine::STOP_MODE::IMMEDIATE);
  audioInstance.release();
}

// ---- the button

Prayer* PrayerUse::GetEquippedPrayer() const { return Core::InventoryManager->GetPrayerInSlot(slot); }

float PrayerUse::CostOf(const Prayer& prayer) const {
  // The addition is in points of fervour, not a factor: a prayer that needs 30 costs 25 with an
  // addition of -5.
  return float(prayer.fervourNeeded) + EntityOwner->Stats.PrayerCostAddition.Final();
}

bool PrayerUse::IsFreeToPray() const {
  return !Casting() && !IsUsingAbility && EntityOwner->Status.IsGrounded && !EntityOwner->Status.Dead;
}

bool PrayerUse::CanUsePrayer() const {
  const Prayer* prayer = GetEquippedPrayer();
  // The null test must stay first, because CostOf takes the prayer by reference.
  return prayer && IsFreeToPray() && EntityOwner->CurrentFervour() >= CostOf(*prayer) && !Core::Input->InputBlocked() &&
         !Core::Input->HasBlocker("CONSOLE") &&
         !static_cast<Zerizazu&>(*EntityOwner).PlatformCharacterController->IsClimbing();
}

void PrayerUse::OnUpdate() {
  if (InputPlayer->PressedFor(InputActions::Prayer, TimePressedToActivate) && !Core::Input->InputBlocked()) OnButton();
  if (IsUsingAbility) CountTime();
}

void PrayerUse::OnButton() {
  const Prayer* prayer = GetEquippedPrayer();
  // An empty slot gives the notice in any state, but a lack of fervour only when he could
  // otherwise pray. A press in mid-air or during another cast stays silent.
  if (!prayer || (IsFreeToPray() && EntityOwner->CurrentFervour() < CostOf(*prayer)))
    UIController::instance->NotEnoughFervour();
  if (CanUsePrayer()) Animator->Play(_animAuraTransform);
}

// ---- the cast

void PrayerUse::OnCastStart() {
  Ability::OnCastStart();
  // The slot is read again, since this runs later than the button. If it is empty now, nothing is
  // paid or started, though OnPrayerStart still goes out.
  if (Prayer* prayer = GetEquippedPrayer()) StartUsingPrayer(*prayer);
  OnPrayerStart();
}

void PrayerUse::StartUsingPrayer(Prayer& prayer) {
  // The stat lengthens only prayers that already last: 10 seconds with an addition of 3 become 13,
  // while 0 stays 0 and the cast ends at its first CountTime.
  timeToEnd = prayer.EffectTime + (prayer.EffectTime > 0 ? EntityOwner->Stats.PrayerDurationAddition.Final() : 0);
  timeCasting = 0;
  // For 13 seconds and a soundEventTime of 2.4 this is 10.6. A prayer shorter than soundEventTime
  // starts below zero, so the parameter is raised at the first CountTime.
  timeToLaunchEvent = timeToEnd - soundEventTime;
  soundEventLaunched = timeToEnd == 0;
  // CanUsePrayer must have been asked before: the cost is taken here without another look at the
  // fervour.
  EntityOwner->SetCurrentFervour(EntityOwner->CurrentFervour() - CostOf(prayer));
  prayer.Use();
  // The cast before may have left the parameter at 1 on this same instance.
  audioInstance.SetParameter(soundEventParameter, 0);
  audioInstance.start();
}

void PrayerUse::CountTime() {
  timeToLaunchEvent -= engine::Time::delta;
  // The exchange marks the event as launched in the same step, so the parameter is raised once per
  // cast.
  if (timeToLaunchEvent <= 0 && !std::exchange(soundEventLaunched, true))
    audioInstance.SetParameter(soundEventParameter, 1);
  // Clamping to timeToEnd makes the two floats exactly equal at the end, which the comparison
  // below depends on.
  timeCasting = std::min(timeCasting + engine::Time::delta, timeToEnd);
  if (timeCasting == timeToEnd) EndUsingPrayer();
}

void PrayerUse::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  // A cast cut short before the closing part of the sound fades it out. Once the parameter has
  // been raised, or for a prayer without a duration, the sound is left to play on.
  if (!soundEventLaunched) audioInstance.stop(engine::STOP_MODE::ALLOWFADEOUT);
}

// ---- the states in which he prays, leaves by a prayer, and comes back

class AuraTransformBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AuraTransformBehaviour, PlayerStateBehaviour)
  void Enter() override {
    _blocker.Hold();
    _zerizazu->HoldStill();
  }
  void Exit() override {
    _blocker.Release();
    Sound("StopPrayerCast");
  }

  StateBlocker _blocker;
};
DESCRIBE(AuraTransformBehaviour)

// Shows an effect in place of the player's shadow.
static void VanishIn(const Zerizazu& player, engine::Object* effect) {
  TakeFromPool(effect, player.Position());
  if (!player.Shadow) return;
  // A fade left over from ShowShadowAgain would otherwise bring the shadow back while the effect
  // is showing.
  engine::Tween::Kill(*player.Shadow);
  player.Shadow->ManuallyControllingAlpha = true;
  player.Shadow->SetShadowAlpha(0);
}

static void ShowShadowAgain(BlobShadow* shadow) {
  constexpr float kSeconds = 0.2f;
  if (!shadow) return;
  // Manual control is given back only when the fade is complete, so it stays on during the whole
  // 0.2 seconds.
  const engine::Callback<> letGo(shadow, [shadow] { shadow->ManuallyControllingAlpha = false; });
  engine::Tween::Value(
      shadow, [shadow] { return shadow->GetShadowAlpha(); }, [shadow](float alpha) { shadow->SetShadowAlpha(alpha); },
      1.f, kSeconds, {.onComplete = letGo});
}

// Takes the player back to his altar. Where that is forbidden, the state only runs out faster.
class PR202TeleportBehaviour : public PlayerStateBehaviour {
  DESCRIBED(PR202TeleportBehaviour, PlayerStateBehaviour)
  // Authored.
  engine::Ref<engine::Object> teleportVFX;
  float delay = 0.35f;  // seconds before the effect
  // Beginnings of level names.
  std::vector<std::string> prohibitedScenes = {"D14",        "D22",        "D23",       "D24",
                                               "D04BZ03S01", "D01BZ08S01", "D03Z01S06", "D07Z01S03"};

 protected:
  void Enter() override {
    const std::string level = Core::LevelManager->GetCurrentLevelName();
    // Entries match as prefixes, so "D14" covers each level whose name begins with it. The answer
    // is settled on entering and used by both SpawnEffect and Exit.
    doTeleport = std::ranges::none_of(prohibitedScenes, [&](const auto& start) { return level.starts_with(start); }) &&
                 !Core::Input->HasBlocker("INTERACTABLE");
    _zerizazu->DamageArea->Protect("RETURN", true);
    _blocker.Hold();
    _zerizazu->Start(SpawnEffect(), _effect);
  }

  void Exit() override {
    // If the state is left before the delay is over, the sequence must not go on to hide the
    // shadow that is about to be shown again.
    _effect.Stop();
    _blocker.Release();
    ShowShadowAgain(_zerizazu->Shadow);
    if (doTeleport && !_zerizazu->Status.Dead) Teleport();
    // Protection is lifted only after the teleport, so he stays protected throughout the respawn.
    _zerizazu->DamageArea->Protect("RETURN", false);
    // Undoes the haste from SpawnEffect, which would otherwise carry over into the states that
    // follow.
    _animator->speed = 1;
  }

 private:
  engine::Sequence SpawnEffect() {
    constexpr float kHaste = 2;
    co_await engine::Seconds(delay);
    VanishIn(*_zerizazu, teleportVFX);
    if (!doTeleport) _animator->speed = kHaste;
  }

  static void Teleport() {
    // Set before Respawn, so that whatever the respawn runs can already read it.
    Core::Events->SetFlag("CHERUB_RESPAWN", true);
    Core::SpawnManager->Respawn();
    UIController::instance->HideBossHealth();
    UIController::instance->HideVevidaTimer();
    ChaliceEffect::ShouldUnfillChalice = true;
  }

  StateBlocker _blocker;
  engine::SequenceHandle _effect;
  bool doTeleport = false;
};
DESCRIBE(PR202TeleportBehaviour, FIELDS(teleportVFX, delay, prohibitedScenes))

// The player appears, facing right, where a chase begins again.
class VodoDizuvRespawnBehaviour : public PlayerStateBehaviour {
  DESCRIBED(VodoDizuvRespawnBehaviour, PlayerStateBehaviour)
  engine::Ref<engine::Object> zuvovezeVFX;  // authored

 protected:
  void Enter() override {
    _blocker.Hold();
    _zerizazu->SetOrientation(EntityOrientation::Right);
    // The effect comes at once, without a delay, so there is no sequence for Exit to stop.
    VanishIn(*_zerizazu, zuvovezeVFX);
  }
  void Exit() override {
    _blocker.Release();
    ShowShadowAgain(_zerizazu->Shadow);
  }

 private:
  StateBlocker _blocker;
};
DESCRIBE(VodoDizuvRespawnBehaviour, FIELDS(zuvovezeVFX))
