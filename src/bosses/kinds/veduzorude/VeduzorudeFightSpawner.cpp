/*
 * Builds the fight once the level has loaded and later starts its intro and its combat. Loading
 * copies the boss, sets it up for the fight that the flags or the test value select, and then
 * copies that fight's templates, which must each carry one of two kinds of arena. The boss has to
 * exist before the templates, because the arenas are handed to it or activated with it. StartIntro
 * and StartVeduzorudeFight rely on the boss and arena kept from that step.
 */
#include "bosses/kinds/veduzorude/VeduzorudeFightSpawner.h"

#include "bosses/framework/BossFightManager.h"
#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeArena.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"

DESCRIBE(VeduzorudeFightSpawner::VeduzorudeFightData,
         FIELDS(fightType, templatesToInstantiate, spawnPoint, displayName))
DESCRIBE(VeduzorudeFightSpawner,
         FIELDS(bossTemplate, TEST_VeduzorudeFightType, useFlagsForFightType, veduzorudeFight, fightData)
             CALLS(CurrentFightName, SetZerizazuOnSpawnPoint, StartIntro, StartVeduzorudeFight))

void VeduzorudeFightSpawner::Wake() {
  bossMgr = Get<BossFightManager>();
  Instance = this;
  LevelManager::OnLevelLoaded.Add(this, &VeduzorudeFightSpawner::OnLevelLoaded);
}

void VeduzorudeFightSpawner::OnLevelLoaded(Level*, Level*) {
  // Unsubscribes at the first call, so a later level load does not spawn a second boss.
  LevelManager::OnLevelLoaded.Remove(this, &VeduzorudeFightSpawner::OnLevelLoaded);
  SpawnBoss();
  // The manager is given its boss before Init runs.
  bossMgr->Boss = veduzorude;
  bossMgr->Init();
}

VEDUZORUDE_FIGHTS VeduzorudeFightSpawner::GetCurrentFightFromFlags() const {
  using enum ::VEDUZORUDE_FIGHTS;
  // The order decides when several flags are set: with both DEDARI_FLAG and BOW_FLAG the fight is
  // DEDARI.
  static constexpr std::pair<const char*, VEDUZORUDE_FIGHTS> kByPriority[] = {
      {DEDARI_FLAG, DEDARI}, {AXE_FLAG, AXE}, {FALCATA_FLAG, FALCATA}, {LANCE_FLAG, LANCE}, {BOW_FLAG, BOW}};
  if (useFlagsForFightType)
    for (const auto& [flag, fight] : kByPriority)
      if (Core::Events->GetFlag(flag)) return fight;
  return TEST_VeduzorudeFightType;
}

auto VeduzorudeFightSpawner::CurrentFightData() const -> const VeduzorudeFightData& {
  // Static, so that the returned reference outlives the call. A fight without a record gets no
  // templates, no spawn point and an empty name.
  static const VeduzorudeFightData none;
  const auto found = std::ranges::find(fightData, GetCurrentFightFromFlags(), &VeduzorudeFightData::fightType);
  return found == fightData.end() ? none : *found;
}

void VeduzorudeFightSpawner::SpawnBoss() {
  constexpr glm::vec3 kOutOfSight{0, 25, 0};
  // The boss starts 25 units above the spawner and is a child of the same object.
  currentBoss = &engine::Copy(*bossTemplate, Position() + kOutOfSight, 0, &Host());
  veduzorude = currentBoss->Get<Veduzorude>();
  engine::Note("Current fight " + CurrentFightName());
  // Comes before the arena objects below, which are set up with this boss.
  veduzorude->SetupFight(GetCurrentFightFromFlags());

  engine::Object& stuff = engine::Object::Create("VEDUZORUDE_FIGHT_STUFF", &Host());
  const VeduzorudeFightData& data = CurrentFightData();
  veduzorude->displayName = data.displayName;
  for (engine::Object* prefab : data.templatesToInstantiate)
    if (prefab) SetUpArenaObject(engine::Copy(*prefab, Position(), 0, &stuff));
}

void VeduzorudeFightSpawner::SetUpArenaObject(engine::Object& made) {
  // The camera limits are optional and may sit on a child; an arena is looked for on the object
  // itself.
  if (auto* view = made.GetBelow<CameraNumericBoundaries>()) {
    view->CenterKeepSize();
    view->SetBoundaries();
  }
  if (auto* single = made.Get<VeduzorudeArena>()) {
    arena = single;
    arena->ActivateArena(*veduzorude, Position(), false, WEAPON_FIGHT_PHASE::FIRST);
    return arena->ActivateDeco(veduzorudeFight);
  }
  auto* changing = made.Get<DedariArena>();
  if (!changing) return engine::Error("404: Arena not found!");
  dedariArena = changing;
  // The last argument is true here and false when StartVeduzorudeFight hands over the same arena.
  veduzorude->SetDedariArena(*changing, Position(), true);
}

glm::vec3 VeduzorudeFightSpawner::GetZerizazuSpawnPoint() const {
  const engine::Object* point = CurrentFightData().spawnPoint;
  return point ? point->Position() : Position();
}

void VeduzorudeFightSpawner::SetZerizazuOnSpawnPoint() {
  // Does nothing while there is no player.
  if (Zerizazu* player = Core::Logic->Zerizazu) player->Teleport(GetZerizazuSpawnPoint());
}

void VeduzorudeFightSpawner::StartIntro() {
  if (!veduzorude) return;  // the console has killed it
  veduzorude->Behaviour->StartIntro();
  // At most one kind of arena starts its intro, and the single-weapon one is asked first.
  if (arena) return arena->StartIntro();
  if (dedariArena) return dedariArena->StartIntro(veduzorude->Behaviour->currentWeapon);
  engine::Error("Arena component not found!");
}

void VeduzorudeFightSpawner::StartVeduzorudeFight() {
  // The boss may have died since the intro, in which case neither the manager nor the combat is
  // started.
  if (!veduzorude || veduzorude->Status.Dead) return;
  bossMgr->StartBossFight();
  veduzorude->Behaviour->StartCombat();
  if (dedariArena) veduzorude->SetDedariArena(*dedariArena, Position(), false);
}
