/*
 * Finds what an attack reaches, in two ways. Contact callbacks pass colliders on enemyLayerMask to
 * the listeners of ICollisionEmitter as they enter, stay and leave, while the overlap queries and
 * target rays ask the physics at the moment of the call. Both rest on the WeaponCollider that Wake
 * looks up. AttackArea's Tick also reports the ray result to the entity's attack and mirrors the
 * box.
 */
#include "entities/combat/AttackArea.h"

#include "entities/combat/Attack.h"

DESCRIBE(AttackAreaBase, FIELDS(enemyLayerMask))
DESCRIBE(AttackArea, FIELDS(entityScopeDetection, ChangesColliderOrientation, EnableTargetRayCast))
DESCRIBE(CircleAttackArea)

void AttackAreaBase::Wake() {
  WeaponCollider = Get<engine::Collider>();
  // Assigned only when an entity is found above, so that an attacker set from outside is not
  // replaced by null.
  if (auto* owner = Host().GetAbove<::Entity>(engine::Search::All)) Entity = owner;
  LocalPos = Host().LocalPosition();
}

void AttackAreaBase::ContactEnter(engine::Collider& other) {
  if (enemyLayerMask.Has(other.Host().Layer())) OnTriggerEnter2DNotify(other);
}

void AttackAreaBase::ContactStay(engine::Collider& other) {
  if (!enemyLayerMask.Has(other.Host().Layer())) return;
  OnTriggerStay2DNotify(other);
  EnemyIsInAttackArea = true;
}

void AttackAreaBase::ContactExit(engine::Collider& other) {
  if (!enemyLayerMask.Has(other.Host().Layer())) return;
  OnTriggerExit2DNotify(other);
  EnemyIsInAttackArea = false;
}

void AttackAreaBase::SetLayerMask(engine::LayerMask mask) {
  if (mask == enemyLayerMask) return;
  enemyLayerMask = mask;
  // ContactLayers answers with this mask, so the collider has to be told that the answer changed.
  if (WeaponCollider) WeaponCollider->FilterChanged();
}

void AttackAreaBase::SetOffset(glm::vec2 offset) {
  if (WeaponCollider) WeaponCollider->SetOffset(offset);
}

void AttackAreaBase::RenewContacts() {
  // A disabled collider is left alone, because the off and on below would otherwise switch it on.
  if (!WeaponCollider || !WeaponCollider->Enabled()) return;
  WeaponCollider->SetEnabled(false);
  WeaponCollider->SetEnabled(true);
}

void AttackArea::Tick() {
  if (EnableTargetRayCast) IsTargetHit = IsEnemyHit();
  if (!Entity) return;
  if (Entity->Status.IsVisibleOnCamera && !Entity->Status.Dead && Entity->EntityAttack)
    Entity->EntityAttack->IsEnemyHit = IsTargetHit;
  if (!ChangesColliderOrientation) return;
  glm::vec3 scale = Host().LocalScale();
  const bool right = Entity->Status.Orientation == EntityOrientation::Right;
  // Skips the write when the scale already points the right way. A scale of 1.5 facing right is
  // kept, but turning left sets -1, not -1.5.
  if (right ? scale.x >= 1 : scale.x <= -1) return;
  scale.x = right ? 1.f : -1.f;
  Host().SetLocalScale(scale);
}

bool AttackArea::IsEnemyHit() {
  if (!WeaponCollider) return false;
  const engine::Rect bounds = WeaponCollider->WorldBounds();
  const bool left = Entity && Entity->Status.Orientation == EntityOrientation::Left;
  const glm::vec2 direction = glm::vec2(Host().Right()) * (left ? -1.f : 1.f);
  // The rays start at the rear edge, so that a target already inside the box is hit too. For a box
  // from x = 2 to 4 facing right along x, with a scope of 2.5, they start at 2 with length 4.5 and
  // end at 6.5.
  const float rear = left ? bounds.high.x : bounds.low.x;
  _topRayCastOrigin = {rear, bounds.high.y};
  _bottomRayCastOrigin = {rear, bounds.low.y};
  const float length = bounds.Size().x + entityScopeDetection;
  return engine::Physics::Ray(_topRayCastOrigin, direction, length, enemyLayerMask) ||
         engine::Physics::Ray(_bottomRayCastOrigin, direction, length, enemyLayerMask);
}

AttackArea::Overlapped AttackArea::OverlappedEntities() const {
  Overlapped found;
  if (!WeaponCollider) return found;
  std::array<engine::Ref<engine::Collider>, Overlapped::kMost> hits;
  found.count = engine::Physics::Overlap(*WeaponCollider, enemyLayerMask, hits);
  // The count indexes both arrays, so it must not exceed kMost, the size of the buffer given to
  // the query.
  for (int i = 0; i < found.count; ++i) found.objects[i] = &hits[i]->Host();
  return found;
}

IDamageable* AttackArea::OverlappedPlayer() const {
  for (const engine::Object* inside : OverlappedEntities())
    if (inside->tag == "Zerizazu") return inside->GetAbove<IDamageable>();
  return nullptr;
}

void AttackArea::SetLocalHeight(float y) {
  const glm::vec3 at = Host().LocalPosition();
  if (at.y != y) Host().SetLocalPosition({at.x, y, at.z});
}

void AttackArea::SetSize(glm::vec2 size) {
  // Any other collider shape keeps its size.
  if (auto* box = dynamic_cast<engine::BoxCollider*>(WeaponCollider.Get())) box->SetSize(size);
}

std::vector<engine::Object*> CircleAttackArea::OverlappedEntities() const {
  std::vector<engine::Object*> objects;
  if (!WeaponCollider) return objects;
  const engine::Rect bounds = WeaponCollider->WorldBounds();
  std::vector<engine::Ref<engine::Collider>> hits(16);
  int count;
  // A full buffer may mean that more colliders were left out, so it is doubled and the query
  // repeated. With 20 colliders the first pass fills 16 places, and the second, with 32, returns
  // 20.
  while ((count = engine::Physics::OverlapBox(bounds.Centre(), bounds.Size(), 0, enemyLayerMask, hits)) ==
         int(hits.size()))
    hits.resize(hits.size() * 2);
  for (int i = 0; i < count; ++i) objects.push_back(&hits[i]->Host());
  return objects;
}

void CircleAttackArea::SetRadius(float radius) {
  if (auto* circle = dynamic_cast<engine::CircleCollider*>(WeaponCollider.Get())) circle->SetRadius(radius);
}
