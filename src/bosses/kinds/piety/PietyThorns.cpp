/*
 * Carries the spit attack from the decision to spit through to the bush a thorn leaves behind.
 * PietySpitAttack sizes the volley by the boss's life, picks landing places and throws copies of
 * the thorn prefab. A thorn breaks on what it touches, and PietyBushManager's trigger turns one
 * that reaches the floor into a bush. Breaking or withering merely disables colliders and sets an
 * animator trigger; the two destroy behaviours then remove the object from inside that clip. A
 * thorn needs its owner before Throw, which reads the boss's position and facing.
 */
#include "bosses/kinds/piety/PietyThorns.h"

#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "bosses/kinds/piety/PietyAnimation.h"
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "bosses/kinds/piety/PietyRoots.h"
#include "core/LogicManager.h"
#include "effects/ColorFlash.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"
#include "engine/physics/Body.h"
#include "engine/scene/Scene.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

DESCRIBE(PietySpitAttack, FIELDS(PietyMonsterBehaviour, SpitPrefab, SpitDamage, SpitDistance))
DESCRIBE(ThornProjectile, FIELDS(HitSound, DamageAmount))
DESCRIBE(PietyBushManager, FIELDS(PietyMonster, PietyBushPrefab, BushDamage))
DESCRIBE(PietyBush, FIELDS(Life, HitSound, DamageAmount))
DESCRIBE(PietyProjectileDestroyBehaviour)
DESCRIBE(PietyBushDestroyBehaviour)

// ---- the volley

void PietySpitAttack::OnAwake() { _pietyMonster = dynamic_cast<PietyMonster*>(EntityOwner.Get()); }

void PietySpitAttack::OnUpdate() {
  SetCurrentSpitAmount();
  // The target is looked up until one is found, and not before the player has been seen; after
  // that it is kept.
  if (!Target && PietyMonsterBehaviour->PlayerSeen && _pietyMonster->PietyRootsManager)
    Target = _pietyMonster->PietyRootsManager->Target;
  if (!Target) return;
  const float distance = glm::distance(glm::vec2(Target->Position()), glm::vec2(_pietyMonster->Position()));
  // Recomputed on each update, so the flag drops again as soon as the player comes closer than
  // SpitDistance.
  PietyMonsterBehaviour->Spiting = distance >= SpitDistance && PietyMonsterBehaviour->CanSpit();
}

void PietySpitAttack::SetCurrentSpitAmount() {
  const float life = _pietyMonster->LifeLeft();
  // The limits belong to the larger volley: a life of exactly 0.75 gives two thorns and exactly
  // 0.5 gives three.
  CurrentSpitAmount = life > 0.75f ? 1 : life > 0.5f ? 2 : 3;
}

// The first lands on the player, the others on either side of him.
void PietySpitAttack::RefillSpitPositions() {
  // Places left from a volley that was cut short must not mix with the new ones.
  HorPositions.clear();
  if (!Target) return;
  // The index sets side and spread: 0 cancels the random part, odd goes right, even goes left.
  // With the player at x 10, three thorns get 10, then 11 to 12.5, then 5 to 8.
  for (int i = 0; i < CurrentSpitAmount; ++i)
    HorPositions.push_back(Target->Position().x + engine::Random::Range(1.f, 2.5f) * float(i % 2 ? i : -i));
}

// Takes a random place out of the list, so no entry is used twice. Once the list is empty it aims
// at the player's current position, which needs a Target; Spit checks that first.
float PietySpitAttack::GetHorSpitPosition() {
  if (HorPositions.empty()) return Target->Position().x;
  // Relies on the int form of Range leaving out its upper bound, since the list's size is not a
  // valid index.
  const auto drawn = HorPositions.begin() + engine::Random::Range(0, int(HorPositions.size()));
  const float x = *drawn;
  HorPositions.erase(drawn);
  return x;
}

void PietySpitAttack::Spit() {
  if (!SpitPrefab || !Target) return;
  const PietyRootsManager& ground = *_pietyMonster->PietyRootsManager;
  auto& thorn = *engine::Copy(*SpitPrefab, _pietyMonster->SpitingMouth->GetPosition(), 0, ground.Host().Parent())
                     .Get<ThornProjectile>();
  // The fraction is cut off: 12.7 becomes 12.
  thorn.SetProjectileWeaponDamage(int(SpitDamage));
  thorn.SetOwner(*_pietyMonster);
  thorn.Throw({GetHorSpitPosition(), ground.Floor()});
}

// ---- a thorn

void ThornProjectile::OnAwake() {
  AttackArea = AttackAreas.front();
  Renderer = Host().GetBelow<engine::SpriteRenderer>();
  GhostTrail = Host().GetBelow<GhostTrailGenerator>();
  DamageArea = Host().GetBelow<EnemyDamageArea>();
  _animator = Host().GetBelow<engine::Animator>();
  AttackArea->OnEnter.Add(this, &ThornProjectile::OnEnter);
}

void ThornProjectile::SetOwner(Enemy& enemy) {
  AttackingEntity = &enemy;
  AttackArea->Entity = WeaponOwner = GhostTrail->EntityOwner = &enemy;
  DamageArea->SetOwner(&enemy);
}

void ThornProjectile::Throw(glm::vec2 target) {
  const float boss = AttackingEntity->Position().x;
  // With the boss at x 10 facing left, a target at 9 is moved to 6.5, while one at 4 stays. A
  // player behind him is still answered with a thorn in front.
  target.x = AttackingEntity->Status.Orientation == EntityOrientation::Left
                 ? std::min(target.x, boss - MinHorizontalDistance)
                 : std::max(target.x, boss + MinHorizontalDistance);
  // The distance is used as a velocity because the flight lasts one second. From (10, 5) to (4, 0)
  // gives (-6, 2), and gravity takes 7 units in that second: 5 + 2 - 7 = 0.
  Need<engine::Body>().SetVelocity(target - glm::vec2(Position()) + glm::vec2(0, kLift));
  GhostTrail->EnableGhostTrail = true;
}

void ThornProjectile::OnEnter(ICollisionEmitter&, const Collider2DParam& touched) {
  if (IsBroken || !AttackingEntity || AttackingEntity->Status.Dead) return;
  const engine::Object& other = touched.Collider2DArg->Host();
  if (const Zerizazu* player = other.GetAbove<Zerizazu>()) {
    // A player who can't be attacked doesn't stop the thorn either; it flies on through him.
    if (other.tag != "Zerizazu" || player->Status.Unattacable) return;  // his feet and probes don't break it
    Attack({.HitSoundId = HitSound, .AttackingEntity = &AttackingEntity->Host(), .DamageAmount = DamageAmount});
  }
  Break();
}

// One blow is enough, whatever its damage.
void ThornProjectile::Damage(Hit) {
  if (IsBroken) return;
  Core::Audio->PlaySfxOnCatalog(PietyMonsterAudio::SpitHitEventKey);
  Break();
}

void ThornProjectile::HitsOnFloor() {
  Break();
  // The bush takes over the thorn's place, so the breaking clip isn't shown. The destroy behaviour
  // reads a disabled renderer as a sign to start the removal on entry.
  Renderer->SetEnabled(false);
}

void ThornProjectile::StopMovement() {
  Need<engine::Body>().SetVelocity({0, 0});
  // With the velocity at zero, a kinematic body is no longer pulled down by gravity.
  Need<engine::Body>().SetType(engine::BodyType::Kinematic);
}

void ThornProjectile::Break() {
  // The exchange marks the thorn broken and lets just the first call through, so sound and trigger
  // aren't repeated. Without an animator the flag is left untouched.
  if (!_animator || std::exchange(IsBroken, true)) return;
  StopMovement();
  _animator->SetTrigger("BREAK");
  AttackArea->WeaponCollider->SetEnabled(false);
  DamageArea->EnableCollider(false);
  GhostTrail->EnableGhostTrail = false;
  Core::Audio->PlaySfxOnCatalog(PietyMonsterAudio::SpitExplosionEventKey);
}

static constexpr float kAlmostOver = 0.95f;  // of a clip

void PietyProjectileDestroyBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  _thorn = &animator.Host().NeedAbove<ThornProjectile>().Host();
  _renderer = animator.Get<engine::SpriteRenderer>();
  if (!_renderer->Enabled()) Core::Instance()->Start(RemoveLater(_thorn));
}

void PietyProjectileDestroyBehaviour::OnStateUpdate(engine::Animator&, const engine::StateInfo& state) {
  // Disabling the renderer below also closes this test, so the removal is started once and not on
  // every later update.
  if (state.time <= kAlmostOver || !_renderer->Enabled()) return;
  _renderer->SetEnabled(false);
  Core::Instance()->Start(RemoveLater(_thorn));
}

engine::Sequence PietyProjectileDestroyBehaviour::RemoveLater(engine::Ref<engine::Object> thorn) {
  // The wait runs on Core and holds its own copy of the reference, which is tested afterwards
  // because the thorn may be gone by then.
  co_await engine::Seconds(3);
  if (thorn) thorn->Destroy();
}

// ---- bushes

void PietyBushManager::Begin() {
  Collider = Get<engine::BoxCollider>();
  // Searches the scene at once, so the note appears only if no boss was authored or found.
  Tick();
  if (!PietyMonster) engine::Note("A Piety Monster prefab is needed");
  if (!PietyBushPrefab) engine::Error("A Piety Monster's bush prefab is needed");
}

void PietyBushManager::Tick() {
  if (!PietyMonster) PietyMonster = engine::Scene::FindAny<::PietyMonster>();
}

void PietyBushManager::ContactEnter(engine::Collider& other) {
  auto* thorn = other.Host().tag == "NPC" ? other.Host().GetAbove<ThornProjectile>() : nullptr;
  if (!thorn) return;
  // The thorn is broken even when no bush prefab is set.
  thorn->HitsOnFloor();
  if (!PietyBushPrefab) return;
  // The bush stands where the thorn fell, but at the top of the trigger, however deep the thorn
  // had sunk.
  const glm::vec3 place(thorn->Position().x, Collider->WorldBounds().high.y, 0);
  auto& bush = *engine::Copy(*PietyBushPrefab, place, 0, Host().Parent()).Get<PietyBush>();
  bush.SetOwner(PietyMonster);
  bush.SetDamage(BushDamage);
}

void PietyBushManager::DestroyBushes() {
  for (PietyBush* bush : engine::Scene::FindAll<PietyBush>()) bush->DestroyBush();
}

void PietyBush::OnAwake() {
  Collider = Get<engine::BoxCollider>();
  Animator = Host().GetBelow<engine::Animator>();
  Flash = Host().GetBelow<ColorFlash>();
}

void PietyBush::OnStart() {
  // SetDamage writes DamageAmount as well as the hit, so building the hit anew here keeps a damage
  // given earlier.
  bushHit = {.HitSoundId = HitSound, .AttackingEntity = &Host(), .DamageAmount = DamageAmount};
  Core::Audio->PlaySfxOnCatalog(PietyMonsterAudio::SpitGrowEventKey);
}

void PietyBush::SetOwner(PietyMonster* boss) {
  Owner = boss;
  AttackAreas.front()->Entity = WeaponOwner = boss;
}

void PietyBush::ContactEnter(engine::Collider& other) {
  static const int enemies = engine::Layers::Find("Enemy");
  const engine::Object& who = other.Host();
  if (who.tag == "Zerizazu" && Owner) Sting();
  // Thorns carry the tag NPC, so one that falls on a bush doesn't trample it.
  if (who.Layer() == enemies && who.tag != "NPC") DestroyBush();
}

void PietyBush::Sting() {
  Zerizazu& player = *Core::Logic->Zerizazu;
  if (!player.Status.Unattacable) return Attack(bushHit);
  // Attack is bypassed for a player who can't be attacked, so the bush is told to wither here; the
  // usual way leaves that to OnHit.
  player.DamageArea->TakeDamage(bushHit, true);
  DestroyBush();
}

void PietyBush::Damage(Hit hit) {
  Flash->TriggerColorFlash();
  Life -= hit.DamageAmount;
  Core::Audio->PlaySfxOnCatalog(PietyMonsterAudio::SpitHitEventKey);
  // With a Life of 7, two blows of 4 leave 3 and then -1, which fells it. Exactly 0 fells it too.
  if (Life > 0) return;
  DestroyBush();
  Core::Audio->PlaySfxOnCatalog(PietyMonsterAudio::SpitDestroyEventKey);
}

void PietyBush::DestroyBush() {
  // Off at once, so a withering bush touches nobody while its clip plays;
  // PietyBushDestroyBehaviour removes it near the end.
  Collider->SetEnabled(false);
  Animator->SetTrigger("DESTROY");
}

void PietyBushDestroyBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  if (state.time > kAlmostOver) animator.Host().NeedAbove<PietyBush>().Host().Destroy();
}
