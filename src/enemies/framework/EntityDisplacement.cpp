/*
 * The owner is moved along x by two separate tweens, _push for blows and _slide for requests. Goal
 * shortens each way before its tween starts, using the free way that the EntityMotionChecker
 * finds. OnUpdate then watches the checker's flags and kills the tweens when a wall comes up or
 * the floor ends. Without a checker a blow pushes nobody, while requested slides run their full
 * distance.
 */
#include "enemies/framework/EntityDisplacement.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "enemies/framework/Enemy.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "entities/combat/DamageArea.h"

DESCRIBE(EntityDisplacement,
         FIELDS(OnHitDisplacement, DisplacementByForce, DistanceFactor, DisplacementTime, DisplacementEase))

void EntityDisplacement::OnAwake() {
  MotionChecker = EntityOwner->Host().GetBelow<EntityMotionChecker>();
  // Stays empty for an owner that is no Enemy, and the stun tests are then passed over.
  _enemy = dynamic_cast<Enemy*>(EntityOwner.Get());
}

void EntityDisplacement::OnStart() { EntityOwner->OnDamaged.Add(this, &EntityDisplacement::OnDamaged); }

// Also ends the push of the hit that stunned the owner, so that he stays where his execution object is created.
void EntityDisplacement::OnUpdate() {
  const bool obstructed = MotionChecker && (MotionChecker->HitsBlock || !MotionChecker->HitsFloor);
  if (obstructed) _slide.Kill();
  // A stun ends only the push; a requested slide goes on.
  if (obstructed || (_enemy && _enemy->IsStunt)) _push.Kill();
}

void EntityDisplacement::OnDamaged() {
  if (!OnHitDisplacement || !MotionChecker || MotionChecker->HitsBlock || !MotionChecker->HitsFloor) return;
  if (EntityOwner->Status.Dead || (_enemy && _enemy->IsStunt) || !EntityOwner->EntityDamageArea) return;
  Move(EntityOwner->EntityDamageArea->LastHit);
}

void EntityDisplacement::Move(const Hit& hit) {
  // A new blow replaces the push under way and is measured from where the owner stands now, so
  // pushes do not add up.
  _push.Kill();
  _push = engine::Tween::MoveX(EntityOwner->Host(), Goal(GetHorizontalDisplacement(hit)), DisplacementTime,
                               {.ease = DisplacementEase});
}

void EntityDisplacement::Move(float horDisplacement, float timeLapse, engine::Ease ease) {
  _slide.Kill();
  _slide = engine::Tween::MoveX(EntityOwner->Host(), Goal(horDisplacement), timeLapse, {.ease = ease});
}

// From x 10, a displacement of -3 with only 2 units free gives 8.
float EntityDisplacement::Goal(float displacement) const {
  const glm::vec3 from = EntityOwner->Position();
  return from.x + ClampHorizontalDisplacement(from, displacement);
}

float EntityDisplacement::ClampHorizontalDisplacement(glm::vec2 entityPosition, float distance) const {
  return MotionChecker ? MotionChecker->FreeWay(entityPosition, distance) : distance;
}

float EntityDisplacement::GetHorizontalDisplacement(const Hit& hit) const {
  if (!hit.AttackingEntity) return 0;
  const glm::vec3 here = EntityOwner->Position(), attacker = hit.AttackingEntity->Position();
  const float pushed = GetDisplacementByDistance(here, attacker) * DisplacementByForce * hit.Force;
  // The push leads away from the attacker, and to the right if both have the same x. Half strength
  // by distance, 2 units per force and a force of 1 move the owner 1 unit.
  return attacker.x > here.x ? -pushed : pushed;
}

// With a DistanceFactor of (2, 6) the result is 1 up to a distance of 2, 0.5 at 4, and 0 from 6
// on.
float EntityDisplacement::GetDisplacementByDistance(glm::vec2 a, glm::vec2 b) const {
  const auto [near, far] = std::pair(DistanceFactor.x, DistanceFactor.y);
  const float distance = glm::distance(a, b);
  // Avoids dividing by zero when both distances are equal; the push is then full up to near and
  // nothing beyond.
  if (far <= near) return distance <= near ? 1 : 0;
  return (far - std::clamp(distance, near, far)) / (far - near);
}
