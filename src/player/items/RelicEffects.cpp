// The relics that spare the player a hazard.
#include "core/LogicManager.h"
#include "engine/scene/Scene.h"
#include "inventory/RelicEffect.h"
#include "player/CheckTrap.h"
#include "player/Zerizazu.h"
#include "world/areas/MudAreaEffect.h"
#include "world/areas/PoisonAreaEffect.h"

// Switching off finds active areas only. Switching on finds all, since some may have been deactivated meanwhile.
static engine::Search AreasToSwitch(bool enable) { return enable ? engine::Search::All : engine::Search::Active; }

class DirtyNailRelicEffect : public RelicEffect {
  COMPONENT(DirtyNailRelicEffect, RelicEffect)
 protected:
  void OnEquipEffect() override { EnableMudAreas(false); }
  void OnUnEquipEffect() override { EnableMudAreas(true); }

 private:
  static void EnableMudAreas(bool enable) {
    for (MudAreaEffect* mud : engine::Scene::FindAll<MudAreaEffect>(AreasToSwitch(enable)))
      if (!mud->unafectedByRelic) mud->EnableEffect(enable);
  }
};
DESCRIBE(DirtyNailRelicEffect)

class SilverLungRelicEffect : public RelicEffect {
  COMPONENT(SilverLungRelicEffect, RelicEffect)
 protected:
  void OnEquipEffect() override { EnablePoisonAreas(false); }
  void OnUnEquipEffect() override { EnablePoisonAreas(true); }

 private:
  // The clouds of the player's own prayer stay poisonous.
  static void EnablePoisonAreas(bool enable) {
    const int player = engine::Layers::Find("Zerizazu");
    for (PoisonAreaEffect* poison : engine::Scene::FindAll<PoisonAreaEffect>(AreasToSwitch(enable)))
      if (poison->AffectedEntities.Has(player)) poison->EnableEffect(enable);
  }
};
DESCRIBE(SilverLungRelicEffect)

// An abyss does not kill.
class CherubRelicEffect : public RelicEffect {
  COMPONENT(CherubRelicEffect, RelicEffect)
 protected:
  void OnEquipEffect() override { SetTrapDamage(true); }
  void OnUnEquipEffect() override { SetTrapDamage(false); }

 private:
  static void SetTrapDamage(bool avoid) {
    if (const Zerizazu* player = Core::Logic->Zerizazu) player->TrapChecker->AvoidTrapDamage = avoid;
  }
};
DESCRIBE(CherubRelicEffect)
