/*
 * Turns a hit on the hurt box into damage, events and a hurt state. TakeDamage drops a further hit
 * of the same frame, then calls the base class, the Enemy and the listeners in that order, and
 * afterwards reads from the status whether the enemy died.
 */
#include "enemies/framework/EnemyDamageArea.h"

#include <cmath>
#include <utility>

#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(EnemyDamageArea)

EnemyDamageArea::EnemyDamagedEvent EnemyDamageArea::OnDamagedGlobal;

void EnemyDamageArea::OnAwake() { _enemyEntity = dynamic_cast<Enemy*>(OwnerEntity.Get()); }

void EnemyDamageArea::SetOwner(Enemy* enemy) {
  _enemyEntity = enemy;
  OwnerEntity = enemy;
}

void EnemyDamageArea::OnUpdate() { DeltaRecoverTime += engine::Time::delta; }

void EnemyDamageArea::TakeDamage(Hit hit, bool force) {
  if (std::exchange(_lastHitFrame, engine::Time::frame) != engine::Time::frame) ClearAccumDamage();
  if (accumDamage > 0) return;
  DamageArea::TakeDamage(hit, force);
  // Counted after the base call: a hit that a listener deals in there still finds 0 and makes it
  // 1, and this line then makes it 2.
  ++accumDamage;
  LastHit = hit;
  if (!_enemyEntity) return;
  if (accumDamage > 1)  // a listener of the hit struck again
    engine::Error("Accumulated Damage greater than 1! Was " + std::to_string(accumDamage) + " for " +
                  _enemyEntity->Host().name + " ");
  // The fraction is dropped: 7.9 costs 7. An Unattacable enemy gets 0, yet the events below still
  // go out.
  _enemyEntity->Damage(_enemyEntity->Status.Unattacable ? 0 : std::trunc(hit.DamageAmount), hit.HitSoundId.Text());
  engine::Object* hurt = &_enemyEntity->Host();
  OnDamagedGlobal(hurt, hit);
  OnDamaged(hurt, hit);

  if (_enemyEntity->Status.Dead) {
    EnableCollider(false);
    if (const auto& player = Core::Logic->Zerizazu; player && player->ZerizazuAttack)
      player->ZerizazuAttack->ResetCombo();
  } else if (DeltaRecoverTime >= RecoverTime) {
    DeltaRecoverTime = 0;
    _enemyEntity->entityCurrentState = EntityStates::Hurt;
  }
}
