/*
 * Keeps an actor's life, death, facing and flags, and raises events for damage, death and flag
 * changes. Damage and SetHealth lead to KillInstanteneously once life is at 0, and the death
 * events then stay silent until Revive. Kill works through Damage, so it raises the damage events
 * as well. Damage subtracts Defense but not the element's reduction, which a caller gets from
 * GetReducedDamage beforehand.
 */
#include "entities/Entity.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/util/TagLabel.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"
#include "entities/EntityAnimationEvents.h"
#include "entities/combat/Attack.h"
#include "entities/combat/DamageArea.h"
#include "levels/LevelInitializer.h"
#include "player/Zerizazu.h"

DESCRIBE(Entity, FIELDS(Id, EntityName, displayName, invulnerable, GenericEntityDead, OnDead, Stats, IsExecutable, Mute)
                     CALLS(Kill, KillEntity, Revive, SetHealth, SetFlag, HasFlag, Dead))

Core::ObjectEvent Entity::OnCreated;
Core::EntityEvent Entity::Started;
Core::EntityEvent Entity::Death;
Core::EntityEvent Entity::Damaged;
engine::Ref<Entity> Entity::LastSpawned;

// Filled in Wake and reduced in Gone. Death does not remove an entity, so the list can hold some
// with no life left.
static std::vector<Entity*> livingEntities;

// Returns a copy, so entities may join or leave the list while a caller loops over it.
std::vector<Entity*> Entity::LivingEntities() { return livingEntities; }

void Entity::Wake() {
  Animator = Host().GetBelow<engine::Animator>();
  if (Animator) SpriteRenderer = Animator->Get<engine::SpriteRenderer>();
  EntityAttack = Host().GetBelow<::Attack>();
  EntityDamageArea = Host().GetBelow<DamageArea>();
  EntityAnimationEvents = Host().GetBelow<::EntityAnimationEvents>();
  OnAwake();
  Stats.Initialize();
  livingEntities.push_back(this);
  LastSpawned = this;
  // Raised last, so listeners find the components and stats ready and the entity already listed.
  OnCreated(&Host());
}

void Entity::Begin() {
  OnStart();
  Started(this);
}

void Entity::Gone() {
  std::erase(livingEntities, this);
  OnDestroyEntity();
}

void Entity::Damage(float amount, std::string_view impactAudioId) {
  constexpr float kRings = 0.6f;  // how loud metal is beside the blow itself
  if (!IsBlank(impactAudioId) && !Mute) {
    const engine::EventInstance impact = Core::Audio->EventOneShotPanned(impactAudioId, Position());
    impact.Parameter("Metal").SetValue(Host().tag == TagLabel::Metal ? kRings : 0);
    Log::Trace("Audio", {"Playing audio hit. ", impactAudioId});
  }
  // A blow of 10 against Defense 4 removes 6; against Defense 15 it removes 0 instead of healing
  // 5.
  const float removed = std::max(0.f, amount - Stats.Defense.Final());  // in this order also 0 for not-a-number
  Stats.Life.SetCurrent(Stats.Life.Current() - removed);
  OnDamaged();
  // The amount is not capped at the life that was left: a removal of 6 is reported as 6 even if
  // only 5 remained.
  OnDamageTaken(removed);
  // Checked after the two events above, so a listener that brings life back above 0 prevents the
  // death. Damaged comes after any death events.
  if (Dead()) KillInstanteneously();
  Damaged(this);
}

float Entity::GetReducedDamage(const Hit& hit) const {
  const auto reduction = [&]() -> float {
    switch (hit.DamageElement) {
      case DamageElement::Normal:
        return Stats.NormalDmgReduction.CalculateValue();
      case DamageElement::Fire:
        return Stats.FireDmgReduction.CalculateValue();
      case DamageElement::Toxic:
        return Stats.ToxicDmgReduction.CalculateValue();
      case DamageElement::Magic:
        return Stats.MagicDmgReduction.CalculateValue();
      case DamageElement::Lightning:
        return Stats.LightningDmgReduction.CalculateValue();
      case DamageElement::Contact:
        return Stats.ContactDmgReduction.CalculateValue();
    }
    return 0;
  };
  // The reduction is a share: 40 damage with 0.25 leaves 30. A negative share would increase the
  // damage.
  return hit.DamageAmount - hit.DamageAmount * reduction();
}

void Entity::Kill() {
  const float life = Stats.Life.Current(), defence = Stats.Defense.Final();
  // Damage takes Defense off again, so it is added here: life 30 with Defense 5 needs 35. The loop
  // repeats that same subtraction to test the rounded result.
  float amount = life + defence;
  while (amount - defence < life) amount = std::nextafter(amount, INFINITY);  // rounding must not leave a trace of life
  Damage(amount);
}

void Entity::KillInstanteneously() {
  Status.Dead = true;
  Stats.Life.SetCurrent(0);
  // The mark is set before the events go out, so a listener that hurts the entity again cannot
  // raise them a second time.
  if (std::exchange(_deathRaised, true)) return;  // raised once for each death
  Death(this);
  OnDeath();
  OnEntityDeath(this);
  Core::Events->LaunchEvent(GenericEntityDead);
  Core::Events->LaunchEvent(OnDead);
}

void Entity::KillEntity() {
  engine::Note("TRYING TO KILL ENTITY");
  Kill();
}

void Entity::SetHealth(float health) {
  Stats.Life.SetCurrent(health);
  if (Dead()) KillInstanteneously();
}

void Entity::Revive() {
  _deathRaised = false;
  SetHealth(Stats.Life.MaxValue());
  // SetHealth can mark an entity as dead but does not lift the mark, so that is done here.
  Status.Dead = false;
}

void Entity::SetOrientation(EntityOrientation orientation, bool allowFlipRenderer, bool searchForRenderer) {
  // Stored first, so the facing changes even if the picture is not flipped.
  Status.Orientation = orientation;
  if (!allowFlipRenderer) return;
  // Wake fills SpriteRenderer, not this field. Unless a subclass sets it, it stays empty until a
  // call asks for the search.
  if (!spriteRenderer && searchForRenderer) spriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  if (spriteRenderer)
    spriteRenderer->flipX = orientation == EntityOrientation::Left;
  else
    engine::Warn("No sprite renderer available. The entity cannot flip.");
}

EntityOrientation Entity::SetOrientationbyHit(const glm::vec3& enemyPos) {
  OrientationBeforeHit = Status.Orientation;
  // An attacker at x 3 turns an entity at x 5 to the left; equal positions give right.
  const auto facing = enemyPos.x < Position().x ? EntityOrientation::Left : EntityOrientation::Right;
  SetOrientation(facing, true, false);
  return facing;
}

void Entity::SetFlag(const std::string& flag, bool active) {
  // Keeps each flag in the list at most once, and raises no event when nothing changes.
  if (HasFlag(flag) == active) return;
  if (active)
    flags.push_back(flag);
  else
    std::erase(flags, flag);
  FlagChanged(flag, active);
}

bool Entity::HasFlag(const std::string& key) const { return std::ranges::find(flags, key) != flags.end(); }

void Entity::SleepTimeByHit(const Hit& hit) {
  LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  if (!level || !Core::Logic->Zerizazu) return;
  // Updated even while the level sleeps, but a running sleep is not started again.
  level->sleepTime = Core::Logic->Zerizazu->LevelSleepTime.GetHitSleepTime(hit);
  if (!level->IsSleeping) level->SleepTime();
}

engine::Sequence Entity::FreezeAnimator(float freezeTime) {
  Animator->speed = 0;
  // A freezeTime of 0 still waits for one frame, because the comparison includes equality.
  for (float elapsed = 0; elapsed <= freezeTime; elapsed += engine::Time::delta) co_await engine::EndOfFrame();
  Animator->speed = 1;
}

glm::vec3 Entity::GetForwardTangent(const glm::vec3& dir, const glm::vec3& up) {
  // Removes the part of dir that runs along up. With up (0,1,0), dir (1,1,0) gives (1,0,0); a dir
  // parallel to up gives zero.
  return glm::cross(glm::cross(up, dir), up);
}

bool Entity::IsVisibleFrom(const engine::Renderer* renderer) { return renderer && renderer->Visible(); }
