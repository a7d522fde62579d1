/*
 * Sets up and clears the stage for each weapon's fight. DedariArena finds the arena of the boss's
 * weapon, starts taking down the previous one and activates the new one. Activation places the
 * battle area, switches on the phase's objects, and then either shows platforms and particles or
 * recentres the camera's bounds. Deactivation runs over time and remembers the colliders it
 * disabled, so that the next activation can stop it midway and restore them.
 */
#include "bosses/kinds/veduzorude/VeduzorudeArena.h"

#include <algorithm>

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Particles.h"
#include "engine/tween/Tween.h"
#include "world/mechanisms/DedariPlatformController.h"

DESCRIBE(VeduzorudeArena::GameObjectsToActivateByPhase, FIELDS(phase, gameobjects, useCameraInfluence, cameraInfluence))
DESCRIBE(VeduzorudeArena,
         FIELDS(gameobjectsToActivateEachPhase, camBoundariesGo, decoParentsInOrder, battleBounds, boundsCenterOffset,
                deactivateSeconds, activateSeconds, tweenParent) CALLS(TestInfluence))
DESCRIBE(DedariArena::ArenaByWeapon, FIELDS(arena, weapon))
DESCRIBE(DedariArena, FIELDS(arenasByWeapon))

void VeduzorudeArena::Wake() {
  // An authored list wins. Otherwise the order of the children matters, because DecoOf uses the
  // phase's number as an index into this list.
  if (decoParentsInOrder.empty()) FillDecoParents();
}

void VeduzorudeArena::FillDecoParents() {
  decoParentsInOrder.clear();
  const engine::Object* deco = Host().Child("ARENA_DECO");
  if (!deco) return engine::Error("Couldnt find child object << ARENA_DECO >>");
  decoParentsInOrder.assign(deco->Children().begin(), deco->Children().end());
  engine::Note("Deco parents added");
}

void VeduzorudeArena::ActivateArena(Veduzorude& veduzorude, glm::vec2 origin, bool onlySetBattleBounds,
                                    WEAPON_FIGHT_PHASE fightPhase) {
  // With origin (10, 2), offset (0, 3) and battleBounds (20, 8), the area is centred on (10, 5)
  // and spans x from 0 to 20 and y from 1 to 9.
  if (fightPhase == WEAPON_FIGHT_PHASE::FIRST)
    veduzorude.Behaviour->battleBounds = engine::Rect::Around(origin + boundsCenterOffset, battleBounds);
  // Returns before the deactivation is stopped, so an arena that is being taken down goes on
  // closing.
  if (onlySetBattleBounds) return;

  // Has to precede the switching on below, or a running deactivation would later switch the same
  // objects off again.
  _deactivation.Stop();
  // The exchange empties the list as it hands it over, so no collider is restored twice. A
  // collider may have gone in the meantime, hence the check.
  for (engine::BoxCollider* collider : std::exchange(_disabledColliders, {}))
    if (collider) collider->SetEnabled(true);
  const auto config =
      std::ranges::find(gameobjectsToActivateEachPhase, fightPhase, &GameObjectsToActivateByPhase::phase);
  // A phase without an entry gets a default record: no objects and no camera influence.
  currentPhaseConfig = config == gameobjectsToActivateEachPhase.end() ? GameObjectsToActivateByPhase() : *config;
  for (const auto& object : currentPhaseConfig.gameobjects) object->SetActive(true);

  // The fight with all weapons ends here and leaves the camera's bounds as they are.
  if (veduzorude.IsDedari) {
    ActivateDedariDeco(fightPhase);
    return PlayParticles(fightPhase);
  }
  auto& view = camBoundariesGo->Need<CameraNumericBoundaries>();
  view.CenterKeepSize();
  view.SetBoundaries();
}

engine::Sequence VeduzorudeArena::DeactivateArena() {
  // Platforms hide at once, colliders go halfway through and objects at the end: with 0.8 seconds,
  // at 0, 0.4 and 0.8.
  for (const auto& config : gameobjectsToActivateEachPhase) DectivateDedariDeco(config.phase);
  co_await engine::Seconds(deactivateSeconds * 0.5f);
  for (const auto& config : gameobjectsToActivateEachPhase) {
    for (const auto& object : config.gameobjects) {
      auto* collider = object->GetBelow<engine::BoxCollider>();
      // A collider that is already off is not recorded, so activation will not switch on one that
      // this sequence did not disable. It also keeps an object listed in two phases from being
      // recorded twice.
      if (!collider || !collider->Enabled()) continue;
      collider->SetEnabled(false);
      _disabledColliders.push_back(collider);
    }
  }
  co_await engine::Seconds(deactivateSeconds * 0.5f);
  for (const auto& config : gameobjectsToActivateEachPhase)
    for (const auto& object : config.gameobjects) object->SetActive(false);
  // Ends the camera influence, which Tick would otherwise go on applying from the last phase.
  currentPhaseConfig = GameObjectsToActivateByPhase();
}

void VeduzorudeArena::StartIntro() {
  constexpr float kRise = 2, kSeconds = 2;
  if (!tweenParent) return;
  // The authored place is read before the drop, since it is the goal of the rise: from a height of
  // 5 the parent drops to 3 and climbs back to 5 in two seconds.
  const glm::vec3 place = tweenParent->LocalPosition();
  tweenParent->SetActive(true);
  tweenParent->SetLocalPosition(place - glm::vec3(0, kRise, 0));
  engine::Tween::MoveLocalY(*tweenParent, place.y, kSeconds);
}

void VeduzorudeArena::ActivateDeco(int index) {
  // An index outside the list hides all the decoration.
  for (int i = 0; i < int(decoParentsInOrder.size()); ++i) decoParentsInOrder[i]->SetActive(i == index);
}

engine::Object* VeduzorudeArena::DecoOf(WEAPON_FIGHT_PHASE fightPhase) const {
  // The cast to an unsigned type turns a negative value into a huge one, so a single comparison
  // covers both ends of the list.
  return size_t(fightPhase) < decoParentsInOrder.size() ? decoParentsInOrder[size_t(fightPhase)].Get() : nullptr;
}

void VeduzorudeArena::ShowPlatforms(WEAPON_FIGHT_PHASE fightPhase, bool shown) {
  const engine::Object* deco = DecoOf(fightPhase);
  if (!deco || deco->Children().empty()) return;
  for (auto* platforms : deco->GetAllBelow<DedariPlatformController>())
    shown ? platforms->ShowAllPlatforms() : platforms->HideAllPlatforms();
}

void VeduzorudeArena::PlayParticles(WEAPON_FIGHT_PHASE fightPhase) {
  const engine::Object* deco = DecoOf(fightPhase);
  if (!deco) return;
  for (const engine::Object* child : deco->Children())
    for (auto* particles : child->GetAllBelow<engine::Particles>()) particles->Play();
}

void VeduzorudeArena::ApplyPhaseInfluence() {
  if (currentPhaseConfig.useCameraInfluence && CameraManager::Instance)
    CameraManager::Instance->CameraRig->Influence(currentPhaseConfig.cameraInfluence);
}

// ---- all weapons

VeduzorudeArena* DedariArena::ArenaOf(VEDUZORUDE_WEAPON weapon) const {
  const auto entry = std::ranges::find(arenasByWeapon, weapon, &ArenaByWeapon::weapon);
  if (entry != arenasByWeapon.end()) return entry->arena;
  engine::Error("No arena found in DedariArena for weapon: " + std::string(engine::NameOf(weapon)));
  return nullptr;
}

void DedariArena::SetDedariArena(Veduzorude& boss, glm::vec2 origin, bool onlySetBattleBounds) {
  // This runs again at each change of weapon, so the handler is added only for a boss not yet
  // known; otherwise one death would start FollowBoss several times.
  if (veduzorude.Get() != &boss) boss.OnDeath.Add(this, &DedariArena::OnBossDeath);
  veduzorude = &boss;
  VeduzorudeArena* arena = ArenaOf(boss.Behaviour->currentWeapon);
  if (!arena) return;
  // The previous arena starts closing even when only the battle bounds are wanted from the new
  // one.
  if (prevArena && prevArena.Get() != arena) prevArena->StartDeactivateArena();
  arena->ActivateArena(boss, origin, onlySetBattleBounds, WEAPON_FIGHT_PHASE::FIRST);
  // SetNextArena takes its origin from this arena, so it needs an earlier call that found one.
  prevArena = arena;
}

// The platforms outlast the boss, so that the player sees her end from where he struck her. Then he falls to the floor.
void DedariArena::OnBossDeath() { Start(FollowBoss()); }

engine::Sequence DedariArena::FollowBoss() {
  // Waits for the reference to become empty, which happens when the boss is gone from the scene
  // and not yet at her death.
  co_await engine::Until([this] { return !veduzorude; });
  if (prevArena) prevArena->StartDeactivateArena();
}

void DedariArena::StartIntro(VEDUZORUDE_WEAPON wpn) {
  if (VeduzorudeArena* arena = ArenaOf(wpn)) arena->StartIntro();
}

void DedariArena::ActivateGameObjectsByWeaponFightPhase(VEDUZORUDE_WEAPON wpn, WEAPON_FIGHT_PHASE phase) {
  // Needs the boss that SetDedariArena stored. The arena's own position serves as origin, which
  // matters only when the phase is the first.
  if (VeduzorudeArena* arena = ArenaOf(wpn)) arena->ActivateArena(*veduzorude, arena->Position(), false, phase);
}
