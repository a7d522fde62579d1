/*
 * Joins three bodies to one life and spreads the loaded balance values over their weapons. A hit
 * on a body raises its damage event, which ends in the master's own Damage and so passes through
 * his rules. The importer reads the damage numbers first, then hands them to the beams, to each
 * body's attacks and to the scrolling shaft.
 */
#include "bosses/kinds/anguish/ZaroRuzareduzMaster.h"

#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/ZaroRuzareduzMasterBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/scene/Scene.h"
#include "world/mechanisms/ScrollableModulesManager.h"

DESCRIBE(ZaroRuzareduzMaster, FIELDS(bossfightPoints))
DESCRIBE(ZaroRuzareduzMasterAnimatorInyector)

static constexpr EntitySound kMasterSounds[] = {{"PlayMerge", "MasterAnguishMerge", EntitySound::Motion},
                                                {"PlayDivide", "MasterAnguishDivide", EntitySound::Motion},
                                                {"PlayPreDeath", "MasterAnguishPreDeath", EntitySound::Motion},
                                                {"PlayDeath", "MasterAnguishDeath", EntitySound::Motion}};
DESCRIBE(MasterAnguishAudio, DescribeSounds<kMasterSounds>(info);)

ZaroRuzareduzMaster::ZaroRuzareduzMaster() {
  hitFlash = HitFlash::None;
  blinkSeconds = 0.07f;
}

void ZaroRuzareduzMaster::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<ZaroRuzareduzMasterBehaviour>();
}

void ZaroRuzareduzMaster::OnStart() {
  BossBody::OnStart();
  // Behaviour was found in OnAwake, which is why the bodies can be reached here. Without these
  // subscriptions a wound to a body would not reach the shared life.
  for (SingleAnguishBehaviour* body : Behaviour->Bodies())
    body->BodyAs<SingleAnguish>().OnSingleAnguishDamaged.Add(this, &ZaroRuzareduzMaster::OnSingleAnguishDamaged);
}

// ---- his strength

DESCRIBE(ZaroRuzareduzBalanceImporter::LevelScrollSpeed, FIELDS(GameMode, Speed))
DESCRIBE(ZaroRuzareduzBalanceImporter, FIELDS(ScrollSpeeds))

void ZaroRuzareduzBalanceImporter::ApplyLoadedStats() {
  // These two fields must be filled before the calls below, since SetAttacksOf copies them into
  // the weapons; in the reverse order the weapons would get the initial zeros.
  maceAttackDamage = float(GetMediumAttackDamage());
  spearAttackDamage = GetLightAttackDamage();
  SetBeamAttack();
  SetLanceAttack();
  SetMaceAttack();
  SetShieldAttack();
  SetScrollableSpeed();
}

ZaroRuzareduzMasterBehaviour* ZaroRuzareduzBalanceImporter::BossBehaviour() const {
  return Get<ZaroRuzareduzMasterBehaviour>();
}

void ZaroRuzareduzBalanceImporter::SetBeamAttack() const {
  if (auto* beams = Host().GetBelow<BossAreaSummonAttack>()) beams->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
}

// The behaviour and all three body references are dereferenced unchecked, so they must be
// authored.
void ZaroRuzareduzBalanceImporter::SetLanceAttack() const { SetAttacksOf(*BossBehaviour()->singleAnguishLance); }
void ZaroRuzareduzBalanceImporter::SetMaceAttack() const { SetAttacksOf(*BossBehaviour()->singleAnguishMace); }
void ZaroRuzareduzBalanceImporter::SetShieldAttack() const { SetAttacksOf(*BossBehaviour()->singleAnguishShield); }

void ZaroRuzareduzBalanceImporter::SetAttacksOf(const SingleAnguish& body) const {
  // A body need not carry both weapons; the one it lacks is skipped, which lets the same method
  // serve all three.
  if (const auto& spear = body.Behaviour->spearAttack) spear->SetDamage(spearAttackDamage);
  if (const auto& mace = body.Behaviour->maceAttack) mace->PathFollowingProjectileDamage = maceAttackDamage;
}

void ZaroRuzareduzBalanceImporter::SetScrollableSpeed() const {
  auto* shaft = engine::Scene::FindAny<ScrollableModulesManager>();
  // A later match overwrites an earlier one: with 2 and then 3 listed for the current mode, the
  // shaft ends at 3. Without a match it keeps the speed it had.
  for (const LevelScrollSpeed& entry : ScrollSpeeds)
    if (shaft && Core::GameModeManager->IsCurrentMode(entry.GameMode)) shaft->speed = entry.Speed;
}
