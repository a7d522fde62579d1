/*
 * Attacks build hits from the owner's stats and hand them to a weapon, which first gathers what
 * its areas hold and then damages it. The contact hit is built at the start and kept, while a
 * weapon hit is built for each blow unless buildsHitOnce is set. Blows of a WeaponAttack go
 * through Strike, which asks whether the attack may act at all. AreaAttack adds the trigger: it
 * moves its area with the clip and strikes when something enters.
 */
#include "enemies/attacks/EnemyAttack.h"

#include <algorithm>

#include "engine/physics/Physics.h"
#include "entities/Entity.h"
#include "entities/motion/RootMotionDriver.h"

DESCRIBE(EnemyAttack, FIELDS(Force, HitSound, HitSoundByContact, ContactDamageType, ContactDamageAmount,
                             ContactAttackForce) CALLS(SetContactDamageType, SetContactDamage))

DESCRIBE(WeaponAttack)

void WeaponAttack::OnAwake() { CurrentEnemyWeapon = Host().GetBelow<Weapon>(); }

void WeaponAttack::OnStart() {
  EnemyAttack::OnStart();
  if (buildsHitOnce) _weaponHit = WeaponHit();
}

void WeaponAttack::CurrentWeaponAttack(::DamageType damageType) {
  // A copy, so the changed type holds for this blow and a kept hit stays as it was.
  Hit hit = CurrentHit();
  hit.DamageType = damageType;
  Strike(hit);
}

void WeaponAttack::Strike(const Hit& hit) {
  if (Enabled() && CurrentEnemyWeapon && !EntityOwner->Status.Dead) CurrentEnemyWeapon->Attack(hit);
}

DESCRIBE(AreaAttack)

void AreaAttack::OnStart() {
  WeaponAttack::OnStart();
  // Both are sought below the owner, not below this object, and either may be missing: the area
  // then stays where it is, or nothing triggers a blow.
  RootMotion = EntityOwner->Host().GetBelow<RootMotionDriver>();
  AttackArea = EntityOwner->Host().GetBelow<::AttackArea>(engine::Search::All);
  if (AttackArea) AttackArea->OnEnter.Add(this, &AreaAttack::OnEnter);
}

void AreaAttack::OnUpdate() {
  if (!RootMotion || !AttackArea) return;
  // An owner without a sprite counts as not flipped.
  const bool flipped = EntityOwner->SpriteRenderer && EntityOwner->SpriteRenderer->flipX;
  AttackArea->SetPosition(flipped ? RootMotion->ReversePosition() : RootMotion->Position());
}

DESCRIBE(EnemyWeapon)

void EnemyWeapon::Attack(Hit weapondHit) {
  GetDamageableEntities();
  AttackDamageableEntities(weapondHit);
}

DESCRIBE(MeleeWeapon)

// A step or a slope between them leaves the way above it free.
static bool GroundParts(glm::vec2 striker, glm::vec2 struck) {
  static const engine::LayerMask ground = engine::LayerMask::Named("Floor");
  constexpr glm::vec2 kKnees{0, 0.4f}, kHead{0, 1.6f};
  // Both lines must be blocked. A step one unit high stops the line at 0.4 but not the one at 1.6,
  // so the blow lands; a wall two units high stops both.
  return engine::Physics::Segment(striker + kHead, struck + kHead, {ground, false}) &&
         engine::Physics::Segment(striker + kKnees, struck + kKnees, {ground, false});
}

void MeleeWeapon::Attack(Hit weapondHit) {
  // The filter has to come between gathering and striking, since it removes targets from the
  // gathered list.
  GetDamageableEntities();
  // Without an owner there is no point to measure from, and the blow reaches everything gathered.
  if (WeaponOwner)
    std::erase_if(DamageableEntities, [this](const auto& target) {
      return target && GroundParts(WeaponOwner->Position(), target->GetPosition());
    });
  AttackDamageableEntities(weapondHit);
}

void EnemyAttack::OnStart() {
  const HitFields contact{.hitSound = HitSoundByContact,
                          .damageType = ContactDamageType,
                          .damageElement = ::DamageElement::Contact,
                          .force = ContactAttackForce,
                          .unparryable = true};
  // Contact damage comes from its own authored amount, whereas MakeHit takes the owner's Strength.
  ContactHit = contact.BuildHit(&EntityOwner->Host(), ContactDamageAmount);
}

void EnemyAttack::ContactAttack(IDamageable& damageable) { damageable.Damage(ContactHit); }

// An amount of -5 becomes 0, so a contact hit never carries negative damage from here.
void EnemyAttack::SetContactDamage(float amount) { ContactHit.DamageAmount = std::max(amount, 0.f); }

Hit EnemyAttack::MakeHit() const {
  // Asked as long as somebody stands in some attack areas, so it copies no text, as WeaponHitFields does.
  return {.HitSoundId = HitSound,
          .AttackingEntity = &EntityOwner->Host(),
          .DamageType = DamageType,
          .DamageElement = DamageElement,
          .DamageAmount = EntityOwner->Stats.Strength.Final(),
          .Force = Force};
}
