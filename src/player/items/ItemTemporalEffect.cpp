/*
 * Switches the listed player states on when the effect is applied and back when it is removed.
 * OnApplyEffect notes the wearer with his attack level and colour, then Switch serves both
 * directions from the same list, so that list must stay the same in between.
 */
#include "player/items/ItemTemporalEffect.h"

#include <algorithm>

#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(ItemTemporalEffect, FIELDS(effects))

bool ItemTemporalEffect::ContainsEffect(ZerizazuEffects e) const { return std::ranges::count(effects, e) > 0; }

Zerizazu* ItemTemporalEffect::Wearer() const { return _wearer; }

bool ItemTemporalEffect::OnApplyEffect() {
  _wearer = Player();
  // Level and colour are read before Switch overwrites them.
  previousAttackLevel = _wearer->ZerizazuAttack->CurrentLevel();
  previousColor = _wearer->ZerizazuAttack->AttackColor;
  Switch(true);
  return true;
}

void ItemTemporalEffect::OnRemoveEffect() {
  if (_wearer) Switch(false);
}

void ItemTemporalEffect::Switch(bool on) {
  using enum ZerizazuEffects;
  ZerizazuAttack& attack = *_wearer->ZerizazuAttack;
  // The plain flags go back to true, whatever they were before; only attack level and colour
  // return to noted values.
  if (ContainsEffect(StopFervourRecolection)) _wearer->obtainsFervour = !on;
  if (ContainsEffect(Invulnerable)) _wearer->DamageArea->Protect(Host().name, on);
  if (ContainsEffect(Level2Attack)) attack.SetCurrentLevel(on ? 2 : previousAttackLevel);
  if (ContainsEffect(RedAttack)) attack.AttackColor = on ? ZerizazuSword::AttackColor::Red : previousColor;
  if (ContainsEffect(StopGuiltDrop)) _wearer->GuiltDrop = !on;
  if (ContainsEffect(DisableUnEquipSword)) _wearer->AllowEquipSwords = !on;
  ShowDebug(on ? "ON" : "OFF");
}

void ItemTemporalEffect::ShowDebug(const char* status) const {
  std::string names;
  for (const ZerizazuEffects effect : effects) names.append(names.empty() ? "" : ", ").append(engine::NameOf(effect));
  engine::Note(std::string("Effects ") + status + "  " + names);
}
