// The states in which the player prays, leaves by a prayer, and comes back.
#include <algorithm>

#include "core/EventManager.h"
#include "core/PoolManager.h"
#include "effects/BlobShadow.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "player/ZerizazuDamageArea.h"
#include "player/items/ChaliceEffect.h"
#include "player/states/PlayerStateBehaviour.h"
#include "ui/UIController.h"

// Keeps the input blocked as long as the state lasts and plays StopPrayerCast on the way out,
// however it ends.
class AuraTransformBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AuraTransformBehaviour, PlayerStateBehaviour)
  void Enter() override { _blocker.Hold(); }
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
  // A fade from ShowShadowAgain may still be running; left alive, it would raise the alpha again
  // after it is set to 0 below.
  engine::Tween::Kill(*player.Shadow);
  player.Shadow->ManuallyControllingAlpha = true;
  player.Shadow->SetShadowAlpha(0);
}

// Fades from the current alpha up to 1, and gives control of the alpha back to the shadow when the
// fade completes, so the two don't compete meanwhile.
static void ShowShadowAgain(BlobShadow* shadow) {
  constexpr float kSeconds = 0.2f;
  if (!shadow) return;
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
    // Entries match as prefixes: "D14" rules out any level whose name begins so, a longer entry a
    // narrower set. The answer is settled once on entry, so that the effect and Exit act on the
    // same one.
    doTeleport = std::ranges::none_of(prohibitedScenes, [&](const auto& start) { return level.starts_with(start); }) &&
                 !Core::Input->HasBlocker("INTERACTABLE");
    _zerizazu->DamageArea->Protect("RETURN", true);
    _blocker.Hold();
    _zerizazu->Start(SpawnEffect(), _effect);
  }

  void Exit() override {
    // Stopped first: if the state is cut short before the delay is over, the effect must not
    // appear afterwards, nor the speed change once it has been reset below.
    _effect.Stop();
    _blocker.Release();
    ShowShadowAgain(_zerizazu->Shadow);
    // The protection set in Enter is lifted after the respawn, so it still holds while the player
    // is moved. A player who died during the prayer isn't moved.
    if (doTeleport && !_zerizazu->Status.Dead) Teleport();
    _zerizazu->DamageArea->Protect("RETURN", false);
    _animator->speed = 1;
  }

 private:
  // The effect appears even where the return is forbidden. In that case the rest of the clip then
  // plays at double speed, so one remaining second takes half a second.
  engine::Sequence SpawnEffect() {
    constexpr float kHaste = 2;
    co_await engine::Seconds(delay);
    VanishIn(*_zerizazu, teleportVFX);
    if (!doTeleport) _animator->speed = kHaste;
  }

  static void Teleport() {
    // Set before the respawn, so that it is already up when Respawn runs.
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
  // The effect replaces the shadow at once, without the delay of PR202TeleportBehaviour; the
  // shadow fades back in after Exit.
  void Enter() override {
    _blocker.Hold();
    _zerizazu->SetOrientation(EntityOrientation::Right);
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
