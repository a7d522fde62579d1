/*
 * Raises roots from the arena's floor in two patterns, one following the player and one spreading
 * from the smash, and reuses them through a pool. Both patterns run as sequences that pick a
 * place, call GetRoot and wait. A root strikes by contact while its clip allows it, and the clip's
 * state behaviour then stores it and switches it off.
 */
#include "bosses/kinds/piety/PietyRoots.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "bosses/kinds/piety/PietyAnimation.h"
#include "bosses/kinds/piety/PietyMeleeAttacks.h"
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"

DESCRIBE(PietyRootsManager, FIELDS(TargetLayer, PietyMonster, PietyRootPrefab, MinSpawnRootDistance,
                                   MinDistanceBetweenFollowingRoots, RootDamage, DominoRootsOffset))
DESCRIBE(PietyRoot, FIELDS(TargetLayer, HitSound)
                        CALLS(AllowAttack, DisallowAttack, EnableSpriteRenderer, DisableSpriteRenderer, PlayAttack))
DESCRIBE(PietyRootRiseFallBehaviour)

void PietyRootsManager::Begin() {
  if (!PietyRootPrefab) engine::Error("A Piety Monster's root prefab is needed");
}

void PietyRootsManager::Tick() {
  // Repeated until a giant is found, as it may enter the scene after this manager.
  if (!PietyMonster) PietyMonster = engine::Scene::FindAny<::PietyMonster>();
}

void PietyRootsManager::ContactEnter(engine::Collider& other) {
  // Leaving the trigger does not clear the target, so roots go on following him.
  if (TargetLayer.Has(other.Host().Layer())) Target = &other.Host();
}

// ---- roots that follow the player

void PietyRootsManager::EnableNearestRoots() {
  // Two roots while at least half of the life is left, three below that.
  Start(SpawnFollowingRoots(PietyMonster->LifeLeft() >= kFierceBelow ? 2 : 3));
}

engine::Sequence PietyRootsManager::SpawnFollowingRoots(int count) {
  // Empty until a root has risen; a place that was refused does not count for the distance.
  std::optional<float> last;
  for (int step = 0; step < count; ++step) {
    float x = GetTargetXPosition();
    // With a distance of 2 and the last root at 10, a player at 10.5 moves the next one to 12, and
    // one at 9.5 to 8.
    if (last && std::abs(x - *last) < MinDistanceBetweenFollowingRoots) x = GetNearestRootToLastRoot(x, *last);
    if (!RootIsTooCloseToBoss({x, Floor()})) {
      GetRoot({x, Floor()});
      last = x;
    }
    // A refused place costs its turn and the wait as well, so fewer roots than count may rise.
    co_await engine::Seconds(kFollowingSeconds);
  }
}

float PietyRootsManager::GetTargetXPosition() const {
  constexpr float kPixels = 32, kInside = 0.5f;
  if (!Target) return Position().x;
  // Rounded down to a 32nd of a unit: 3.99 becomes 127 / 32 = 3.96875.
  const float x = std::floor(Target->Position().x * kPixels) / kPixels;
  const engine::Rect arena = Collider->WorldBounds();
  if (x >= arena.high.x) return arena.high.x - kInside;
  return x <= arena.low.x ? arena.low.x + kInside : x;
}

// On the player's side of the last one, unless the arena ends there.
float PietyRootsManager::GetNearestRootToLastRoot(float x, float last) const {
  const engine::Rect arena = Collider->WorldBounds();
  const float left = last - MinDistanceBetweenFollowingRoots, right = last + MinDistanceBetweenFollowingRoots;
  // In an arena from 0, with the last root at 1 and a distance of 2, the left place would be -1,
  // so 3 is taken.
  if (x <= last) return left > arena.low.x ? left : right;
  return right <= arena.high.x ? right : left;
}

bool PietyRootsManager::RootIsTooCloseToBoss(glm::vec2 point) const {
  const glm::vec2 boss = PietyMonster->Position();
  // Only the side it faces is kept free; behind its back a root may rise at any distance.
  const bool inFront = PietyMonster->FacesLeft() ? point.x < boss.x : point.x > boss.x;
  return inFront && glm::distance(point, boss) < MinSpawnRootDistance;
}

// ---- rows of roots

void PietyRootsManager::EnableDominoRoots() {
  const int count = PietyMonster->LifeLeft() >= kFierceBelow ? 3 : 5;
  const engine::Rect smash = PietyMonster->PietyBehaviour->SmashAttack->Reach();
  // The two rows run side by side, each ending by itself at its end of the arena.
  Start(SpawnDominoRoots(count, smash.low.x, -1));
  Start(SpawnDominoRoots(count, smash.high.x, 1));
}

engine::Sequence PietyRootsManager::SpawnDominoRoots(int count, float start, float side) {
  const engine::Rect arena = Collider->WorldBounds();
  for (float i = 0; i < float(count); ++i) {
    const float tested = start + side * i;  // in steps of 1, so the last roots may stand beyond the end
    if (side < 0 ? tested < arena.low.x : tested > arena.high.x) co_return;
    // From a right edge at 10 with an offset of 1.5, the roots stand at 10, 11.5 and 13, while the
    // tested points are 10, 11 and 12.
    GetRoot({start + side * DominoRootsOffset * i, arena.low.y});
    co_await engine::Seconds(kDominoSeconds);
  }
}

// ---- the pool

void PietyRootsManager::GetRoot(glm::vec2 position) {
  if (!_pietyRoots.empty()) {
    // Moved while still switched off, so that it does not appear at its old place first.
    _pietyRoots.back()->SetPosition({position, 0});
    _pietyRoots.back()->SetActive(true);
    return _pietyRoots.pop_back();
  }
  if (!PietyRootPrefab) return;  // Begin has said so
  auto& root = *engine::Copy(*PietyRootPrefab, {position, 0}, 0, Host().Parent()).Get<PietyRoot>();
  // Without its manager a root would neither strike with the right damage nor find its way back to
  // the pool.
  root.Manager = this;
  root.AttackAreas.front()->Entity = PietyMonster.Get();
}

void PietyRootsManager::StoreRoot(engine::Object& root) {
  // A root listed twice could be handed out for two places at once, and the second would pull it
  // away from the first.
  if (std::ranges::find(_pietyRoots, &root, &engine::Ref<engine::Object>::Get) == _pietyRoots.end())
    _pietyRoots.push_back(&root);
}

// ---- one root

void PietyRoot::PlayAttack() {
  if (Manager) Manager->PietyMonster->Sound("RootAttack");
}

void PietyRoot::Damage(Hit) { Core::Audio->PlaySfxOnCatalog(PietyMonsterAudio::SpitHitEventKey); }

void PietyRoot::ContactStay(engine::Collider& other) {
  // The exchange stands last, so the one strike is used up only when the right layer touches
  // during the allowed time. OnDisable gives it back for the next rise.
  if (!TargetLayer.Has(other.Host().Layer()) || !CanAttack || std::exchange(LaunchAttack, true)) return;
  Attack(
      {.HitSoundId = HitSound, .AttackingEntity = &Manager->PietyMonster->Host(), .DamageAmount = Manager->RootDamage});
}

void PietyRootRiseFallBehaviour::OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) {
  constexpr float kSunk = 0.9f;
  if (state.time <= kSunk) return;
  if (const auto& manager = animator.Need<PietyRoot>().Manager) manager->StoreRoot(animator.Host());
  // Switching it off also resets its strike, which makes the stored root ready for GetRoot.
  animator.Host().SetActive(false);
}
