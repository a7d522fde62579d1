// The effects that bring a companion to the player's side. Each companion leaves with him at a door.
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "inventory/InventoryManager.h"
#include "inventory/ObjectEffect.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/companions/Familiar.h"
#include "player/companions/GuardianPrayer.h"
#include "player/companions/VevidaPortalPrayer.h"

// Makes its summon at the first cast and wakes it at later ones. The summon is asked to vanish when the time is up or
// the prayer is taken off.
class SummoningPrayerEffect : public ObjectEffect {
  COMPONENT(SummoningPrayerEffect, ObjectEffect)
  engine::Ref<engine::Object> summonTemplate;  // authored

 protected:
  virtual glm::vec3 CalculateTargetPosition() const = 0;  // where it appears
  virtual void Recall() = 0;                              // it is cast while the summon is still out

  bool OnApplyEffect() override {
    if (!_summon && summonTemplate) {
      _summon = CopyForPlayer(*summonTemplate, CalculateTargetPosition()).GetBelow<HoveringSummon>();
    } else if (_summon && _summon->Host().Active()) {
      _summon->Behaviour->VanishFlag = false;
      Recall();
    } else if (_summon) {
      _summon->SetPosition(CalculateTargetPosition());
      _summon->Host().SetActive(true);
    }
    if (_summon) _summon->Behaviour->Follow();
    return true;
  }
  void OnUpdate() override {
    if (!Core::InventoryManager->IsBaseObjectEquipped(InvObj)) Dismiss();
  }
  void OnRemoveEffect() override { Dismiss(); }

  engine::Ref<HoveringSummon> _summon;

 private:
  void Dismiss() {
    if (_summon) _summon->Behaviour->VanishFlag = true;
  }
};
DESCRIBE(SummoningPrayerEffect, FIELDS(summonTemplate))

class PrayerVevida : public SummoningPrayerEffect {
  COMPONENT(PrayerVevida, SummoningPrayerEffect)
  float hOffest = 2, vOffset = 2;  // authored: units behind and above the player

 protected:
  glm::vec3 CalculateTargetPosition() const override {
    return Player()->Position() + glm::vec3(-hOffest * SignOf(Player()->Status.Orientation), vOffset, 0);
  }
  void Recall() override { static_cast<VevidaPortalPrayerBehaviour&>(*_summon->Behaviour).ReappearFlag = true; }
};
DESCRIBE(PrayerVevida, FIELDS(hOffest, vOffset))

class PrayerGhostGuardian : public SummoningPrayerEffect {
  COMPONENT(PrayerGhostGuardian, SummoningPrayerEffect)
 protected:
  glm::vec3 CalculateTargetPosition() const override { return Player()->Position(); }
  void Recall() override {
    _summon->SetPosition(CalculateTargetPosition());
    _summon->Behaviour->Reappear();
  }
};
DESCRIBE(PrayerGhostGuardian)

// Each application makes a new familiar, so that it searches again.
class FamiliarSpawnEffect : public ObjectEffect {
  COMPONENT(FamiliarSpawnEffect, ObjectEffect)
  // Authored.
  engine::Ref<engine::Object> familiarTemplate;
  glm::vec2 Offset{0};  // from the player, where it appears

 protected:
  // A level that only shows a cutscene has a hidden player, too.
  bool OnApplyEffect() override {
    const bool cutscene = Core::LevelManager->InCinematicsChangeLevel == LevelManager::CinematicsChangeLevel::Intro;
    if (!Core::Logic->IsMenuScene() && !cutscene) InstantiateFamiliar(Player()->Position() + glm::vec3(Offset, 0));
    return FamiliarEntity != nullptr;
  }
  void OnRemoveEffect() override {
    if (FamiliarEntity) FamiliarEntity->Dispose();
  }
  void OnDispose() override { OnRemoveEffect(); }

 private:
  void InstantiateFamiliar(const glm::vec3& position) {
    if (!familiarTemplate) return;
    FamiliarEntity = CopyForPlayer(*familiarTemplate, position).GetBelow<Familiar>();
    if (FamiliarEntity) FamiliarEntity->Owner = Player();
  }

  engine::Ref<Familiar> FamiliarEntity;
};
DESCRIBE(FamiliarSpawnEffect, FIELDS(familiarTemplate, Offset))
