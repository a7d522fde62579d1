/*
 * Carries a finished Hit to the targets in the attack area and answers for its effects. Attack
 * shows sparks and blood on each target before it deals the damage, and OnHit adds what the player
 * feels of a blow that landed: freeze, shake, rumble, drained life and combo charge. Apart from
 * that path, two shared events report damaged enemies and dead entities, whatever the cause, and
 * feed fervour and the inventory. SuccessParryChance works the other way round and judges a hit
 * aimed at the player.
 */
#include "player/sword/ZerizazuSword.h"

#include <glm/geometric.hpp>

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "entities/EntityRumble.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/effects/BloodSpawner.h"
#include "player/effects/SwordSpark.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "player/sword/ZerizazuAttack.h"
#include "projectiles/ParriableProjectile.h"
#include "ui/hud/PlayerFervour.h"

DESCRIBE(ZerizazuSword, FIELDS(CheckParryEnemyDirection, TargetLayer))

void ZerizazuSword::OnAwake() {
  _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All);
  _swordSparkSpawner = Host().GetBelow<SwordSparkSpawner>(engine::Search::All);
  _bloodSpawner = Host().GetBelow<BloodSpawner>(engine::Search::All);
  // The handlers of these shared events use _zerizazu, so it is looked up before they are added.
  EnemyDamageArea::OnDamagedGlobal.Add(this, &ZerizazuSword::OnEnemyDamaged);
  Entity::Death.Add(this, &ZerizazuSword::OnEntityDead);
}

void ZerizazuSword::OnStart() {
  SlashAnimator = Host().GetBelow<SwordAnimatorInyector>(engine::Search::All);
  if (!SlashAnimator) engine::Error("A sword slash animator is needed");
}

static void Rumble(const Zerizazu& player, const char* preset) {
  if (player.Rumble) player.Rumble->UsePreset(preset);
}

// ---- a blow

void ZerizazuSword::Attack(Hit swordHit) {
  const auto& targets = GetDamageableEntities();
  if (targets.empty()) Rumble(*_zerizazu, "AirBlow");
  for (const engine::Ref<IDamageable>& target : targets)
    if (target) ShowImpact(*target, swordHit);
  // Damage comes last, since ShowImpact reads the target's body and guard, which the blow may
  // change.
  AttackDamageableEntities(swordHit);
}

void ZerizazuSword::OnHit(Hit hit) {
  OnSwordHit();
  if (_zerizazu->ZerizazuMoveAnimations) _zerizazu->ZerizazuMoveAnimations->FreezeEntity(hit.DamageType);
  Core::Logic->CameraShakeManager->Shake("SimpleHit");
  // The test for death keeps a blow that lands late from giving life back to a dead player.
  if (Core::InventoryManager->IsPrayerEquipped("PR04") && !_zerizazu->Status.Dead)
    _zerizazu->SetCurrentLife(_zerizazu->CurrentLife() + PercentageDrained(hit.DamageAmount));
  if (hit.DamageType == DamageType::Heavy) Rumble(*_zerizazu, "HeavyHit");
  // A critical hit charges nothing, even if it began as a normal stroke, and neither does one that
  // the prayer made Heavy.
  if (hit.DamageType != DamageType::Normal) return;
  Rumble(*_zerizazu, "SimpleHit");
  if (_zerizazu->ZerizazuAttack) _zerizazu->ZerizazuAttack->ChargeCombo();
}

// The result is life, not a percentage: a factor of 0.001 and 20 damage give 2.
float ZerizazuSword::PercentageDrained(float damage) const {
  return _zerizazu->ZerizazuAttack->LifeDrainedByPrayerUse * damage * 100;
}

// ---- any enemy is damaged or killed, by whatever

void ZerizazuSword::OnEnemyDamaged(engine::Object*, const Hit& hit) {
  // With fervour switched off, the inventory still hears of the damage below.
  if (_zerizazu->obtainsFervour) {
    _zerizazu->IncrementFervour(hit);
    if (PlayerFervour::Instance) PlayerFervour::Instance->ShowSpark();
  }
  Core::InventoryManager->OnDamageInflicted(hit);
}

void ZerizazuSword::OnEntityDead(Entity* entity) {
  auto* enemy = dynamic_cast<Enemy*>(entity);
  // The cast gives null for entities that aren't enemies, so their deaths don't count as kills.
  if (enemy && !enemy->EndsItself) Core::InventoryManager->OnEnemyKilled(*enemy);
}

// ---- where it lands

// Sparks fly at the blade, and blood on the far side of the wound.
void ZerizazuSword::ShowImpact(IDamageable& target, const Hit& hit) {
  constexpr float kAlongTheBlade = 1, kBeyondTheWound = 0.25f;
  // IDamageable alone doesn't lead to the object, hence the cast across to its component. A target
  // without a collider gets no effects but is still damaged.
  const auto* struck = dynamic_cast<engine::Component*>(&target);
  const auto* body = struck ? struck->Host().GetBelow<engine::Collider>() : nullptr;
  if (!body) return;
  const glm::vec2 blade = AttackAreas.front()->WeaponCollider->WorldBounds().Centre();
  const glm::vec2 wound = body->WorldBounds().Centre();
  // Normalizing a zero vector would give NaN, so centres that coincide get no direction. With the
  // blade at (0, 0) and the wound at (3, 4), the way is (0.6, 0.8), the spark appears there and
  // the blood at (3.15, 4.2).
  const glm::vec2 way = glm::length(wound - blade) < 0.00001f ? glm::vec2(0) : glm::normalize(wound - blade);
  if (target.SparkOnImpact()) GetSwordSparks({blade + way * kAlongTheBlade, 0});
  const auto* enemy = dynamic_cast<Enemy*>(&target);
  // A guarded hit still sparks but draws no blood.
  if (!hit.DontSpawnBlood && target.BleedOnImpact() && !(enemy && enemy->IsHitGuarded(hit)))
    Bleed(wound + way * kBeyondTheWound, hit.DamageType);
}

std::vector<engine::Ref<engine::Collider>> ZerizazuSword::GetOverlappedDamageAreas() const {
  constexpr int kMost = 32;
  std::vector<engine::Ref<engine::Collider>> found(kMost);
  // The count returned by Overlap cuts off the unused places: 5 finds leave 5 entries of the 32.
  found.resize(engine::Physics::Overlap(*AttackAreas.front()->WeaponCollider, TargetLayer, found));
  return found;
}

SwordSpark* ZerizazuSword::GetSwordSparks(const glm::vec3& position) {
  return _swordSparkSpawner ? _swordSparkSpawner->GetSwordSpark(position) : nullptr;
}

void ZerizazuSword::Bleed(glm::vec2 at, DamageType damageType) {
  using enum BloodSpawner::BLOOD_FX_TYPES;
  constexpr float kMedium = 0.33f, kAside = 0.2f;
  if (!_bloodSpawner) return;
  // Heavy and critical hits bleed BIG; a normal one is MEDIUM in about a third of cases, otherwise
  // SMALL.
  const auto size = damageType != DamageType::Normal ? BIG : engine::Random::Chance(kMedium) ? MEDIUM : SMALL;
  engine::Object* blood = _bloodSpawner->GetBloodFX(size);
  if (!blood) return;
  at.x += engine::Random::Range(-kAside, kAside);
  at.y += engine::Random::Range(-kAside, kAside);
  blood->SetPosition({at, 0});
  MirrorX(*blood, _zerizazu->Status.Orientation);
}

// ---- parrying

bool ZerizazuSword::IsEnemySameDirection(const engine::Object* attacker) const {
  if (!CheckParryEnemyDirection) return true;
  const auto* enemy = attacker ? attacker->Get<Enemy>() : nullptr;
  // Opposite orientations pass; positions aren't compared. A null attacker fails here but passes
  // while the check is off.
  return enemy && enemy->Status.Orientation != _zerizazu->Status.Orientation;
}

bool ZerizazuSword::SuccessParryChance(const Hit& hit) {
  // IsEnemySameDirection is false for a projectile while CheckParryEnemyDirection is set.
  if (!hit.AttackingEntity || hit.Unparriable || !IsEnemySameDirection(hit.AttackingEntity)) return false;
  auto* enemy = hit.AttackingEntity->Get<Enemy>();
  auto* projectile = hit.AttackingEntity->Get<ParriableProjectile>();
  // An enemy must be parryable itself; an attacker that isn't an enemy must be a
  // ParriableProjectile. A refusal leaves the attacker untold.
  if (enemy ? !enemy->IsParryable : !projectile) return false;
  if (enemy)
    enemy->Parry();
  else
    projectile->OnParry();
  OnParry(enemy);
  return true;
}
