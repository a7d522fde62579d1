/*
 * Prepares a pooled shot for its next flight: it binds the weapon and its attack area to the
 * current player, then lets the derived class launch. Without a player the shot is destroyed
 * before Launch() runs.
 */
#include "player/shots/PlayerShot.h"

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "player/Zerizazu.h"

DESCRIBE(PlayerShot)

void PlayerShot::OnAwake() {
  AttackArea = Host().GetBelow<::AttackArea>(engine::Search::All);
  _animator = Get<engine::Animator>();
}

void PlayerShot::OnObjectReuse() {
  Owner = Core::Logic->Zerizazu;
  if (!Owner) return Destroy();
  WeaponOwner = Owner.Get();
  AttackArea->Entity = Owner.Get();
  Launch();
}

void PlayerShot::Attack(Hit hit) {
  GetDamageableEntities();
  AttackDamageableEntities(std::move(hit));
}

glm::vec3 PlayerShot::OwnerDirection() const { return {SignOf(Owner->Status.Orientation), 0, 0}; }
