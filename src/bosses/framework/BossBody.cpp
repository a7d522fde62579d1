/*
 * Decides what a hit does to a boss and how it is shown, and writes the boss's damage numbers from
 * the balance chart into its attacks. A hit passes the checks for ignoring and blocking, then
 * wounds, and only a survivor flashes, reacts and stops time. The death effects hang on the death
 * event instead. The damage table works separately, row by row, once its stats are loaded.
 */
#include "bosses/framework/BossBody.h"

#include "bosses/framework/BossBrain.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "enemies/attacks/EnemyAttack.h"
#include "player/Zerizazu.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ScreenMaterialEffectsManager.h"

DESCRIBE(BossBody,
         FIELDS(hitFlash, hitStop, finalHit, freezeTimeScale, freezeSeconds, slowTimeCurve, blackAndWhiteSeconds))
DESCRIBE(BossDamageTable::DamageRow, FIELDS(attack, column, sets))
DESCRIBE(BossDamageTable, FIELDS(rows))

BossBody::BossBody() { UseHealthBar = false; }

void BossBody::OnAwake() {
  Enemy::OnAwake();
  OnDeath.Add(this, &BossBody::Die);
}

// With a base of 100, a current maximum of 150 and a life of 75, this gives 0.75 while
// GetHpPercentage gives 0.5. Both give 0 instead of dividing by a maximum of zero.
float BossBody::GetHealthPercentage() const { return Stats.Life.Base > 0 ? CurrentLife() / Stats.Life.Base : 0; }

float BossBody::GetHpPercentage() const {
  const float most = Stats.Life.CurrentMax();
  return most > 0 ? CurrentLife() / most : 0;
}

bool BossBody::Ignores(const Hit&) const {
  const auto* brain = dynamic_cast<const BossBrain*>(EnemyBehaviour.Get());
  // A body whose behaviour is not a BossBrain is open to hits from the start; for it only the
  // player's death counts.
  return (brain && !brain->IsFighting()) || IsPlayerDead();
}

bool BossBody::IsPlayerDead() { return Core::Logic->Zerizazu && Core::Logic->Zerizazu->Dead(); }

void BossBody::TakeHit(const Hit& hit) {
  if (Ignores(hit) || Blocks(hit)) return;
  Hit wound = hit;
  // Asked before TakeWound, while the life is still that from before the hit. The sound is changed
  // in a copy, and the reactions below get the hit as it came.
  if (!finalHit.empty() && WillDieByHit(hit)) wound.HitSoundId = finalHit;
  TakeWound(wound);
  if (Status.Dead) return;
  if (hitFlash == HitFlash::Colour) ShowFlash();
  if (hitFlash == HitFlash::Blink) ShowBlink();
  React(hit);
  if (hitStop) SleepTimeByHit(hit);
}

void BossBody::Die() {
  if (freezeSeconds > 0) ScreenFreezeManager::SlowTime(freezeTimeScale, freezeSeconds, slowTimeCurve);
  if (blackAndWhiteSeconds > 0 && CameraManager::Instance && CameraManager::Instance->ScreenEffectsManager)
    CameraManager::Instance->ScreenEffectsManager->ScreenModeBW(blackAndWhiteSeconds);
  Enemy::Die();
}

// ---- its damages

void BossDamageTable::ApplyLoadedStats() {
  // Each row has its own Guarded call because AttackOf throws when the row's object lacks the
  // wanted attack. Rows without an object are skipped.
  for (const DamageRow& row : rows)
    if (row.attack) engine::Guarded(Class().name, [&] { Apply(row); });
}

template <class T>
static T& AttackOf(const BossDamageTable::DamageRow& row) {
  if (T* attack = row.attack->Get<T>()) return *attack;
  throw std::runtime_error(row.attack->name + " has no attack that sets " + std::string(engine::NameOf(row.sets)));
}

void BossDamageTable::Apply(const DamageRow& row) const {
  // Fractions are cut off, so 12.7 becomes 12, for contact damage too.
  const int damage = int(Number(row.column));
  switch (row.sets) {
    case Target::Direct:
      return AttackOf<IDirectAttack>(row).SetDamage(damage);
    case Target::Spawns:
      return AttackOf<ISpawnerAttack>(row).SetSpawnsDamage(damage);
    case Target::Projectiles:
      return AttackOf<IProjectileAttack>(row).SetProjectileWeaponDamage(damage);
    case Target::Contact:
      AttackOf<EnemyAttack>(row).ContactDamageAmount = float(damage);  // in case it has not started yet
      return AttackOf<EnemyAttack>(row).SetContactDamage(float(damage));
  }
}

// Unlike AttackOf it does not throw: an empty object gives null in silence, and an object without
// the attack gives null after an error that names the importer and the object.
template <class T>
static T* AttackOn(engine::Object* attackGO, const std::string& importer, const char* complaint) {
  T* attack = attackGO ? attackGO->Get<T>() : nullptr;
  if (attackGO && !attack)
    engine::Error(importer + "::" + complaint + " not found in attackGO: " + attackGO->name + "!");
  return attack;
}

// The damage is passed in by the caller, not read from a row. As in the two setters below, a null
// attack leaves everything as it was.
void BossDamageTable::SetDirectAttackDamage(engine::Object* attackGO, int damage) const {
  if (auto* attack = AttackOn<IDirectAttack>(attackGO, Class().name, "SetDirectAttackDamage: IDirectAttack"))
    attack->SetDamage(damage);
}

void BossDamageTable::SetSpawnerAttackDamage(engine::Object* attackGO, int damage) const {
  if (auto* attack = AttackOn<ISpawnerAttack>(attackGO, Class().name, "SetSpawnerAttackDamage: ISpawnerAttack"))
    attack->SetSpawnsDamage(damage);
}

void BossDamageTable::SetProjectileAttackDamage(engine::Object* attackGO, int damage) const {
  if (auto* attack =
          AttackOn<IProjectileAttack>(attackGO, Class().name, "SetProjectileAttackDamage: IProjectileAttack"))
    attack->SetProjectileWeaponDamage(damage);
}
