/*
 * Lends out rocks and handles what happens when one touches something or is struck. The pool
 * reuses a stored rock or copies the template, and the thrower then names herself as owner, from
 * whom the rock takes its damage. A touch or a blow leads to BreakRock, after which the breaking
 * clip ends in the rock's destruction.
 */
#include "enemies/kinds/stoners/StonersRock.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "enemies/kinds/stoners/Stoners.h"
#include "engine/content/Copy.h"
#include "player/Zerizazu.h"

DESCRIBE(RockPool, FIELDS(EnemyOwner, Rock))
DESCRIBE(StonersRock, FIELDS(hitSound))
DESCRIBE(StonersRockAudio)
DESCRIBE(RockHittingBehaviour)

engine::Object& RockPool::GetRock(const glm::vec3& position) {
  // A stored rock may have been destroyed since, and an empty reference must not be handed out
  // below.
  std::erase_if(Rocks, [](const auto& stored) { return !stored; });
  if (Rocks.empty()) Rocks.emplace_back(&engine::Copy(*Rock, position, 0, EnemyOwner->Root->Parent()));
  engine::Object& rock = *Rocks.back();
  Rocks.pop_back();
  rock.SetActive(true);
  rock.SetPosition(position);
  rock.NeedBelow<AttackArea>().Entity = EnemyOwner.Get();
  return rock;
}

void RockPool::StoreRock(engine::Object& rock) {
  // A rock stored twice would be given out for two throws at once.
  if (std::ranges::find(Rocks, &rock, &engine::Ref<engine::Object>::Get) != Rocks.end()) return;
  Rocks.emplace_back(&rock);
  rock.SetActive(false);
}

void StonersRock::OnAwake() {
  AttackArea = AttackAreas.front();
  _animator = Host().GetBelow<engine::Animator>();
  Audio = Host().GetBelow<StonersRockAudio>();
  RigidBody = Get<engine::Body>();
  AttackArea->OnEnter.Add(this, &StonersRock::OnEnter);
}

void StonersRock::SetOwner(Enemy& enemy) {
  AttackingEntity = &enemy;
  WeaponOwner = &enemy;
}

void StonersRock::OnEnter(ICollisionEmitter&, const Collider2DParam& touched) {
  // Touches that arrive while it crumbles must not hurt him a second time.
  if (IsBroken) return;
  const engine::Object& other = touched.Collider2DArg->Host();
  if (other.GetAbove<Zerizazu>()) {
    if (other.tag != "Zerizazu") return;  // his feet and probes don't break it
    if (AttackingEntity)
      Attack({.HitSoundId = hitSound,
              .AttackingEntity = &AttackingEntity->Host(),
              .DamageAmount = AttackingEntity->Stats.Strength.Base});
  }
  BreakRock();
}

void StonersRock::Damage(Hit) {
  Core::Audio->PlaySfxOnCatalog(StonersAudio::RockHit);
  if (!IsBroken) BreakRock();
}

void StonersRock::BreakRock() {
  // Without an animator it stays whole, and IsBroken stays false.
  if (!_animator) return;
  _animator->SetTrigger("BREAK");
  IsBroken = true;
  // The crumbling rock no longer hits anything.
  AttackArea->WeaponCollider->SetEnabled(false);
  RigidBody->SetVelocity({0, 0});
  RigidBody->SetType(engine::BodyType::Kinematic);  // or it would sink into the floor while it crumbles
  Audio->BrokenRock();
}

void StonersRockAudio::BrokenRock() {
  // The kept instance doubles as a mark that the sound was started, so it plays once for each
  // rock.
  if (_brokenRockEventInstance) return;
  _brokenRockEventInstance = Core::Audio->CreateCatalogEvent(StonersBrokenRockEventKey);
  SetPanning(_brokenRockEventInstance, Position());
  _brokenRockEventInstance.start();
  // FMOD frees a released event only when it has finished playing, so this may follow the start
  // directly.
  _brokenRockEventInstance.release();
}

void RockHittingBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kCrumbled = 0.9f;
  if (state.time > kCrumbled) animator.Host().Parent()->Destroy();
}
