/*
 * Makes the sword an enemy that can be hit, destroyed and revived repeatedly. This class handles
 * hits and the damage collider, while PontiffSwordBehaviour does the moving and tells the giant of
 * the destruction.
 */
#include "bosses/kinds/pontiffgiant/PontiffSword.h"

#include "bosses/kinds/pontiffgiant/PontiffSwordBehaviour.h"
#include "core/LogicManager.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "player/Zerizazu.h"

static constexpr EntitySound kFlyingSwordSounds[] = {
    {"PlaySlash_AUDIO", PontiffSwordAudio::PontiffSword_SLASH, EntitySound::Attack},
    {"PlayPlunge_AUDIO", PontiffSwordAudio::PontiffSword_PLUNGE, EntitySound::Attack},
    {"PlayAppear_AUDIO", PontiffSwordAudio::PontiffSword_APPEAR, EntitySound::Motion},
    {"PlayVanish_AUDIO", PontiffSwordAudio::PontiffSword_VANISH, EntitySound::Motion}};

DESCRIBE(PontiffSword)
DESCRIBE(PontiffSwordMeleeAttack)
DESCRIBE(PontiffSwordAnimatorInyector)
DESCRIBE(PontiffSwordAudio, DescribeSounds<kFlyingSwordSounds>(info);)

PontiffSword::PontiffSword() { blinkSeconds = 0.07f; }

void PontiffSword::OnAwake() {
  Enemy::OnAwake();
  // Nothing can hit it through this area until Revive switches the collider on.
  DamageArea->Need<engine::Collider>().SetEnabled(false);
  OnDeath.Add(this, &PontiffSword::Die);  // also when the dying giant kills it
}

void PontiffSword::Revive() {
  Enemy::Revive();
  Need<PontiffSwordBehaviour>().Revive();
  DamageArea->EnableCollider(true);
}

// Hits stop counting once the player is dead. Without a player object they still count.
bool PontiffSword::Ignores(const Hit&) const { return Core::Logic->Zerizazu && Core::Logic->Zerizazu->Dead(); }

void PontiffSword::TakeHit(const Hit& hit) {
  if (Ignores(hit)) return;
  // The blink comes before the block test, so a blocked hit shows as well.
  ShowBlink();
  if (Blocks(hit)) return;
  TakeWound(hit);
  // A deadly wound has already led to the death handling, so the reaction and the hit pause are
  // left to hits it survives.
  if (Status.Dead) return;
  React(hit);
  SleepTimeByHit(hit);
}
