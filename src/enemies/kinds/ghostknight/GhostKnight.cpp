/*
 * Ties the knight's body, sword and animator to GhostKnightBehaviour, which makes his decisions.
 * The body chooses at the start whether he is seen or hidden, and passes on parries and hits. The
 * sword watches its area and strikes during a lunge, while the bridge turns the clips' events into
 * calls on the behaviour and the sounds.
 */
#include "enemies/kinds/ghostknight/GhostKnight.h"

#include <algorithm>

#include "effects/ColorFlash.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/kinds/ghostknight/GhostKnightBehaviour.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Scene.h"
#include "entities/motion/MotionLerper.h"
#include "player/Zerizazu.h"
#include "player/sword/Parry.h"

DESCRIBE(GhostKnight)
DESCRIBE(GhostKnightAttack)
DESCRIBE(GhostKnightSword)
DESCRIBE(GhostKnightAnimatorInyector)
DESCRIBE(GhostKnightAnimatorBridge, CALLS(PlayStartAttack, Attack, SwordHit, Dissappear, DestroyEnemy))
DESCRIBE(GhostKnightAudio)

// ---- the body

GhostKnightBehaviour& GhostKnight::Behaviour() const { return static_cast<GhostKnightBehaviour&>(*EnemyBehaviour); }

// The cast is unchecked: his Audio has to be a GhostKnightAudio.
GhostKnightAudio& GhostKnight::Sounds() const { return static_cast<GhostKnightAudio&>(*Audio); }

void GhostKnight::OnAwake() {
  Enemy::OnAwake();
  MotionLerper = Get<::MotionLerper>();
  Trail = Host().GetBelow<GhostTrailGenerator>(engine::Search::All);
}

void GhostKnight::OnStart() {
  Enemy::OnStart();
  // Set before EnableAtStart, because a finished fade-out puts him back at this point.
  StartPoint = {glm::vec2(Position()), 0};
  EnableAtStart(IsOnArena());
}

bool GhostKnight::IsOnArena() const {
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
    if (point->SpawningId == SpawningId) return point->SpawnOnArena;
  // No spawn point with his id counts as being outside an arena, so he starts hidden.
  return false;
}

void GhostKnight::EnableAtStart(bool enableAtStart) {
  if (!enableAtStart) return Behaviour().Disappear(0);
  // Marks the approach as done, so GetCloseToPlayer does not move him from where he was spawned.
  Behaviour().GotCloseToPlayer = true;
  Behaviour().Appear(0);
}

void GhostKnight::Parry() {
  // The flag goes up before the base handles the parry, because OnLerpStop reads it: with the flag
  // down, the end of the lunge would make him fade.
  EnemyBehaviour->GotParry = true;
  Enemy::Parry();
}

void GhostKnight::TakeHit(const Hit& hit) {
  Hit wound = hit;
  // After a parry the behaviour's Damage plays the hit sound itself, so the wound carries none.
  // Only the copy is changed, and React gets the hit as it came.
  if (EnemyBehaviour->GotParry) wound.HitSoundId = {};
  TakeWound(wound);
  React(hit);
  EndParry();
}

// ---- his sword

void GhostKnightAttack::OnAwake() {
  CurrentEnemyWeapon = EntityOwner->Host().GetBelow<Weapon>();
  _attackArea = EntityOwner->Host().GetBelow<AttackArea>();
}

void GhostKnightAttack::OnStart() {
  EnemyAttack::OnStart();
  _attackArea->OnStay.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) {
    const bool lunges = static_cast<GhostKnight&>(*EntityOwner).MotionLerper->IsLerping();
    // The flag is tested after lunges, so a player who stands in the area before the lunge does
    // not use up the strike. It stays up until something leaves the area.
    if (lunges && !std::exchange(_attacked, true)) CurrentWeaponAttack();
  });
  _attackArea->OnExit.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { _attacked = false; });
}

void GhostKnightAttack::CurrentWeaponAttack() {
  Hit hit = MakeHit();
  hit.DamageElement = DamageElement::Normal;
  if (CurrentEnemyWeapon) CurrentEnemyWeapon->Attack(hit);
}

bool GhostKnightSword::TargetIsOnParryChance() const {
  return std::ranges::any_of(DamageableEntities, [](const engine::Ref<IDamageable>& target) {
    // The cast gives null for a target that is not the player, and for an empty reference, so
    // those are passed over.
    const auto* player = dynamic_cast<const Zerizazu*>(target.Get());
    return player && player->Parry && player->Parry->IsOnParryChance;
  });
}

// ---- his animator

void GhostKnightAnimatorInyector::Restart(engine::AnimatorId state) {
  if (OwnerEntity->Animator && !OwnerEntity->Status.Dead) OwnerEntity->Animator->Play(state, 0);
}

void GhostKnightAnimatorInyector::ColorFlash(engine::Colour color) {
  ::ColorFlash& flash = *BodyAs<Enemy>().ColorFlash;
  flash.FlashColor = color;
  flash.TriggerColorFlash();
}

void GhostKnightAnimatorBridge::Wake() {
  // The bridge has to sit below a GhostKnight, since the next line goes through him to reach the
  // attack.
  GhostKnight = Host().GetAbove<::GhostKnight>(engine::Search::All);
  GhostAttack = GhostKnight->Host().GetBelow<GhostKnightAttack>();
}

void GhostKnightAnimatorBridge::PlayStartAttack() { GhostKnight->Sounds().StartAttack(); }
void GhostKnightAnimatorBridge::Attack() { GhostKnight->Behaviour().Attack(); }

void GhostKnightAnimatorBridge::Dissappear() {
  GhostKnightBehaviour& behaviour = GhostKnight->Behaviour();
  // The end of the lunge asks for the same fade. Whichever comes second while the fade runs is
  // ignored.
  behaviour.Disappear(behaviour.TimeBecomeInVisible);
}
