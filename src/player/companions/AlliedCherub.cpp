/*
 * Flies one cherub from its deployment until it is stored. Its state decides in LateUpdate where
 * it flies: the idle state follows the player, the attack state chases Target until Shot can
 * charge and fire. AlliedCherubBehaviour holds the timers and the movement for both. A shot and a
 * hit by touch both end in Store, which keeps the cherub for later use, so what a flight changes
 * has to be reset in OnEnable or OnDisable.
 */
#include "player/companions/AlliedCherub.h"

#include "bosses/kinds/snake/Snake.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/FloatingMotion.h"
#include "engine/tween/Tween.h"
#include "entities/StateMachine.h"
#include "entities/combat/DamageArea.h"
#include "entities/senses/VisionCone.h"
#include "player/Zerizazu.h"
#include "player/companions/AlliedCherubSystem.h"
#include "player/prayers/PrayerUse.h"
#include "projectiles/Projectile.h"

// ---- its states

namespace {

class AlliedCherubState : public State {
 protected:
  void OnStateInitialize(StateMachine& machine) override { _cherub = machine.Get<AlliedCherub>(); }
  engine::Ref<AlliedCherub> _cherub;
};

class AlliedCherubIdleState : public AlliedCherubState {
  void OnStateEnter() override { _cherub->FloatingMotion->IsFloating = true; }
  void LateUpdate() override { _cherub->Behaviour->ChasingAlly(); }
  void OnStateExit() override { _cherub->FloatingMotion->IsFloating = false; }
};

class AlliedCherubAttackState : public AlliedCherubState {
  static DamageArea* GetDamageArea(const Entity* target) {
    if (const auto* snake = dynamic_cast<const Snake*>(target)) return snake->GetActiveDamageArea();
    return target ? target->EntityDamageArea.Get() : nullptr;
  }

  // A dead target is kept as long as it still has a damage area. A living one without an area is
  // followed by its position and, in range, waited for without a shot. During a shot nothing is
  // chased, because the lunge moves the cherub.
  void LateUpdate() override {
    AlliedCherubBehaviour& behaviour = *_cherub->Behaviour;
    if (behaviour.IsShooting()) return;
    const Entity* target = behaviour.Target;
    const DamageArea* area = GetDamageArea(target);  // none while the serpent hides its tongue
    if (!target || (!area && target->Status.Dead)) return behaviour.OnTargetLost();
    const glm::vec2 centre = area ? area->Center() : glm::vec2(target->Position());
    if (behaviour.CanAttack() && behaviour.IsInAttackRange(centre)) {
      if (area) behaviour.ShootRailgun(area->Need<engine::Collider>());
      return;
    }
    behaviour.ChaseEntity({centre, 0}, behaviour.ChasingEnemyElongation, behaviour.ChasingEnemySpeed);
  }
};

}  // namespace

// ---- its body

DESCRIBE(AlliedCherub, FIELDS(exitEffect))

void AlliedCherub::OnAwake() {
  StateMachine = Get<::StateMachine>();
  Behaviour = Get<AlliedCherubBehaviour>();
  FloatingMotion = Host().GetBelow<BellGhostFloatingMotion>();
  spriteRenderer = SpriteRenderer;
}

void AlliedCherub::OnStart() { PreparePoolOnce(exitEffect, 2); }

void AlliedCherub::Deploy(glm::vec2 offset, AlliedCherubSystem& system) {
  FlyingOffset = offset;
  Ally = Core::Logic->Zerizazu.Get();
  CherubSystem = &system;
  ShowEffect(glm::vec2(Ally->Position()) + offset);
}

void AlliedCherub::ShowEffect(glm::vec2 pos) const { TakeFromPool(exitEffect, {pos, 0}, Host().Rotation(), 2); }

// Does nothing for a cherub that was never deployed or is already inactive, so a touch and the end
// of a shot may both call it. The effect comes first, since StoreCherub switches the host off.
void AlliedCherub::Store() {
  if (!CherubSystem || !Host().ActiveSelf()) return;
  ShowEffect(Position());
  CherubSystem->StoreCherub(*this);
}

// ---- its flight

DESCRIBE(AlliedCherubBehaviour, FIELDS(ChasingElongation, ChasingSpeed, ChasingEnemyElongation, ChasingEnemySpeed,
                                       railgun, attackRange, cherubBaseDamage))

void AlliedCherubBehaviour::Wake() {
  AlliedCherub = Get<::AlliedCherub>();
  spriteEffects = Host().GetBelow<MasterShaderEffects>();
  visionCone = Host().GetBelow<VisionCone>();
}

// A stored cherub comes back through here. Its charge may have been cut short, and Shot leaves the
// colour at full strength, so both are reset.
void AlliedCherubBehaviour::OnEnable() {
  attackCd = kFirstShotAfter;
  shooting = false;
  if (spriteEffects->EntityRenderer) spriteEffects->SetColorizeStrength(0);
}

void AlliedCherubBehaviour::Begin() { AlliedCherub->StateMachine->SwitchState<AlliedCherubIdleState>(); }

void AlliedCherubBehaviour::OnDisable() {
  engine::Tween::Kill(Host());
  if (!Host().Destroyed()) AlliedCherub->StateMachine->SwitchState<AlliedCherubIdleState>();
}

void AlliedCherubBehaviour::Tick() {
  // Below a speed of 0.1 it keeps its side, or it could flip back and forth while hovering. During
  // a shot, Shot chooses the side.
  if (!shooting && std::abs(_chase.velocity.x) > kTurningSpeed)
    AlliedCherub->SetOrientation(_chase.velocity.x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
  if (attackCd > 0) attackCd -= engine::Time::delta;
}

void AlliedCherubBehaviour::ChasingAlly() {
  if (const Entity* ally = AlliedCherub->Ally)
    ChaseEntity(ally->Position() + glm::vec3(AlliedCherub->FlyingOffset, 0),
                ally->Status.IsGrounded ? ChasingElongation : kAirborneElongation, ChasingSpeed);
}

void AlliedCherubBehaviour::ChaseEntity(const glm::vec3& entityPos, float elongation, float speed) {
  _chase.Step(Host(), entityPos, elongation, speed);
}

// ---- its shot

bool AlliedCherubBehaviour::CanSeeEnemy(const Enemy& t) const {
  if (const auto* snake = dynamic_cast<const Snake*>(&t))
    return snake->IsCurrentlyDamageable() &&
           visionCone->CanSeeTarget(&snake->GetActiveDamageArea()->Host(), "Enemy", false);
  return visionCone->CanSeeTarget(&t.Host(), "Enemy", true);
}

bool AlliedCherubBehaviour::IsLaunched() const {
  return AlliedCherub->StateMachine->IsInState<AlliedCherubAttackState>();
}

void AlliedCherubBehaviour::Attack(Entity& target) {
  SetAttackDamage();
  Target = &target;
  AlliedCherub->StateMachine->SwitchState<AlliedCherubAttackState>();
}

// Read at launch, so the shot has the prayer's strength of that moment. By default a half rounds
// to the even number: 62.5 gives 62, 63.5 gives 64.
void AlliedCherubBehaviour::SetAttackDamage() {
  railgun->SetDamageStrength(PrayerUse::PrayerStrength(kStrengthShare));
  railgun->SetDamage(int(std::nearbyint(cherubBaseDamage)));
}

// The cherub isn't made available again and only follows from now on. Once the system is disposed
// of it has to be stored here, or the system would go on waiting for it.
void AlliedCherubBehaviour::OnTargetLost() {
  AlliedCherub->StateMachine->SwitchState<AlliedCherubIdleState>();
  if (AlliedCherub->CherubSystem->IsDisposed()) AlliedCherub->Store();
}

// Charges for 0.4 s, then fires and vanishes whether or not it hits. It lunges 2 units only when
// the target is farther than that: from 4 units away it ends 2 short. The aim is taken anew after
// the charge, as both may have moved; if the target is gone, the first direction stands.
engine::Sequence AlliedCherubBehaviour::Shot(engine::Ref<engine::Collider> target) {
  shooting = true;
  glm::vec2 dir = target->WorldBounds().Centre() - glm::vec2(Position());
  if (glm::length(dir) > kLunge)
    engine::Tween::Move(Host(), glm::vec2(Position()) + kLunge * glm::normalize(dir), kChargeSeconds,
                        {.ease = engine::Ease::OutCubic});
  spriteEffects->TriggerColorizeLerp(0, 1, kChargeSeconds);
  AlliedCherub->SetOrientation(dir.x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
  co_await engine::Seconds(kChargeSeconds);
  if (target) dir = target->WorldBounds().Centre() - glm::vec2(Position());
  railgun->Shoot(Position(), Projectile::Unit(dir));
  shooting = false;
  AlliedCherub->Store();
}

// ---- its touch

DESCRIBE(AlliedCherubAttack)
DESCRIBE(AlliedCherubWeapon)

void AlliedCherubAttack::OnAwake() {
  CurrentEnemyWeapon = Host().GetBelow<Weapon>();
  Host().NeedBelow<AttackArea>().OnEnter.Add(this, &AlliedCherubAttack::OnEnterAtackArea);
}

// The strength is read at each touch, before the hit goes out; a hit makes AlliedCherubWeapon
// store the cherub, launched or not.
void AlliedCherubAttack::OnEnterAtackArea(ICollisionEmitter&, const Collider2DParam&) {
  SetContactDamage(ContactDamageAmount * PrayerUse::PrayerStrength());
  CurrentEnemyWeapon->Attack(ContactHit);
}
