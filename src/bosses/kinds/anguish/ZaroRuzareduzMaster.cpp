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
  for (SingleAnguishBehaviour* body : Behaviour->Bodies())
    body->BodyAs<SingleAnguish>().OnSingleAnguishDamaged.Add(this, &ZaroRuzareduzMaster::OnSingleAnguishDamaged);
}

// ---- his strength

DESCRIBE(ZaroRuzareduzBalanceImporter::LevelScrollSpeed, FIELDS(GameMode, Speed))
DESCRIBE(ZaroRuzareduzBalanceImporter, FIELDS(ScrollSpeeds))

void ZaroRuzareduzBalanceImporter::ApplyLoadedStats() {
  const float maceAttackDamage = float(GetMediumAttackDamage());
  const int spearAttackDamage = GetLightAttackDamage();
  if (auto* beams = Host().GetBelow<BossAreaSummonAttack>()) beams->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
  for (const SingleAnguishBehaviour* body : Get<ZaroRuzareduzMasterBehaviour>()->Bodies()) {
    if (body->spearAttack) body->spearAttack->SetDamage(spearAttackDamage);
    if (body->maceAttack) body->maceAttack->PathFollowingProjectileDamage = maceAttackDamage;
  }
  SetScrollableSpeed();
}

void ZaroRuzareduzBalanceImporter::SetScrollableSpeed() const {
  auto* shaft = engine::Scene::FindAny<ScrollableModulesManager>();
  for (const LevelScrollSpeed& entry : ScrollSpeeds)
    if (shaft && Core::GameModeManager->IsCurrentMode(entry.GameMode)) shaft->speed = entry.Speed;
}
