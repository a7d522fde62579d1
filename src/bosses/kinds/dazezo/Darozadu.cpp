/*
 * Prepares the flying sister in advance and brings her into the fight on demand. The spawner
 * copies her template at the start and keeps the copy inactive; both spawn methods then lead to
 * Summon, which places her, wakes her and starts her intro. Her body decides which hits count, the
 * animator's spell state sets a flag on her behaviour, and the importer passes loaded damage to
 * her attacks.
 */
#include "bosses/kinds/dazezo/Darozadu.h"

#include "bosses/kinds/dazezo/DarozaduBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/MovingAttacks.h"
#include "engine/content/Copy.h"

DESCRIBE(DarozaduPoints, FIELDS(centerPoint))
DESCRIBE(Darozadu)
DESCRIBE(DarozaduFightSpawner, FIELDS(darozaduTemplate, initDarozaduPosition, debugIcon) CALLS(SpawnFight))
DESCRIBE(DarozaduAnimatorInyector, CALLS(Vanish, AnimationEvent_Dispose))
DESCRIBE(DarozaduSpellBehaviour)
DESCRIBE(DarozaduBalanceImporter)

static constexpr EntitySound kDarozaduSounds[] = {{"PlayFly", "DarozaduFly", EntitySound::Motion},
                                                  {"PlayDisappear", "DarozaduDisappear", EntitySound::Motion},
                                                  {"PlayAppear", "DarozaduAppear", EntitySound::Motion},
                                                  {"PlaySlideAttack", "DarozaduSlideAttack", EntitySound::Motion},
                                                  {"PlayThunderSword", "DarozaduThunderSword", EntitySound::Motion}};
DESCRIBE(DarozaduAudio, DescribeSounds<kDarozaduSounds>(info);)

Darozadu::Darozadu() {
  freezeTimeScale = 0.1f;
  blackAndWhiteSeconds = 0;
}

void Darozadu::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<DarozaduBehaviour>();
}

// She can be hurt in her intro already, but not once she is dismissed.
bool Darozadu::Ignores(const Hit&) const {
  // Relies on the order of the Stage values: Dying and whatever comes after it shut out hits.
  return IsPlayerDead() || Behaviour->CurrentStage() >= BossBrain::Stage::Dying;
}

void Darozadu::Die() {
  ShowBlink();
  BossBody::Die();
}

void DarozaduSpellBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  // The flag follows the animation state, so a spell lasts as long as its clip's state does and
  // OnStateExit must clear it.
  BehaviourAs<DarozaduBehaviour>(animator).IsSpelling = true;
}

void DarozaduSpellBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  BehaviourAs<DarozaduBehaviour>(animator).IsSpelling = false;
}

void DarozaduBalanceImporter::ApplyLoadedStats() {
  const DarozaduBehaviour& she = Need<DarozaduBehaviour>();
  // Each attack is optional and skipped when absent. The dash gets the light damage, the summoned
  // areas and the instant projectile the heavy one.
  if (she.dashAttack) she.dashAttack->SetDamage(GetLightAttackDamage());
  if (she.summonAttack) she.summonAttack->SpawnedAreaAttackDamage = GetHeavyAttackDamage();
  if (she.instantProjectileAttack) she.instantProjectileAttack->SetDamage(GetHeavyAttackDamage());
}

// ---- her spawner

void DarozaduFightSpawner::LoadDarozadu() {
  // The copy becomes a sibling of the spawner. Its position here is provisional, as Summon moves
  // it.
  darozadu = engine::Copy(*darozaduTemplate, Position(), 0, Host().Parent()).Get<Darozadu>();
  darozadu->Host().SetActive(false);
}

void DarozaduFightSpawner::SpawnFightInPosition(glm::vec3 position) {
  // Only this way of spawning sets the flag, and DismissDarozadu requires it; a sister called by
  // SpawnFight therefore ignores the dismissal.
  IsSpawned = true;
  // Takes x from the caller, y from the marker and sets z to 0: position (12, 3, 5) with a marker
  // at height 8 gives (12, 8, 0).
  Summon({position.x, initDarozaduPosition->Position().y, 0});
}

void DarozaduFightSpawner::SpawnFight() { Summon(initDarozaduPosition->Position()); }

void DarozaduFightSpawner::Summon(glm::vec3 position) {
  // Before Begin has made the copy there is nobody to summon, and the call does nothing.
  if (!darozadu) return;
  darozadu->SetPosition(position);
  darozadu->Host().SetActive(true);
  darozadu->DarozaduPoints = Host().GetBelow<DarozaduPoints>();
  if (debugIcon) debugIcon->SetActive(true);
  // The intro starts last, when she is in place, active and has been given the arena's points.
  darozadu->Behaviour->InitIntro();
}

void DarozaduFightSpawner::DismissDarozadu() {
  if (IsSpawned && darozadu) darozadu->Behaviour->Death();
}
