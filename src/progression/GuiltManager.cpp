/*
 * Records a guilt drop where the player dies and weakens him according to how many are
 * outstanding. AddDrop gives a drop its id, its place and perhaps a link to a nearby older drop;
 * guiltDrops holds the records, and InstanciateDrop puts markers for them into the loaded level.
 * Taking a marker comes back through OnDropTaken, which removes the record and those linked to it.
 * The penalties are read from the config's curves at the count of drops, so UpdateGuilt has to
 * follow a change in that count.
 */
#include "progression/GuiltManager.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <nlohmann/json.hpp>
#include <random>

#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "world/interactables/InteractableGuiltDrop.h"

// A drop that is on no map is saved with null for its cell.
static void Read(std::optional<CellKey>& cell, const engine::Reader& from) {
  if (!from.json().is_object()) return from.Expected("a cell");
  // The cell must exist before the two reads, which write into it through its address.
  cell.emplace();
  engine::TypeOf<int>().read(&cell->X, from.At("X", from.json().at("X")));
  engine::TypeOf<int>().read(&cell->Y, from.At("Y", from.json().at("Y")));
}
static void Write(const std::optional<CellKey>& cell, engine::Json& to) {
  // Without a cell nothing is written, which leaves a fresh Json null.
  if (cell) engine::TypeOf<CellKey>().write(&*cell, to);
}

DESCRIBE(GuiltConfigData,
         FIELDS(fervourGainFactor, fervourMaxFactor, purgeGainFactor, maxDeathsDrops, dropTemplate, MaxDistanceToLink))
DESCRIBE(GuiltManager::GuiltDrop, FIELDS(id, scene, position, linkedIds, isLinked, cellKey))
DESCRIBE(GuiltManager::GuiltPersistenceData, FIELDS(guiltDrops, DropSingleGuilt, DropTearsAlongWithGuilt, DroppedTears)
                                                 SAVED_AS("Framework.Managers.GuiltManager+GuiltPersistenceData"))

static std::string TextOf(const glm::vec3& place) { return Formatted("(%.2f, %.2f, %.2f)", place.x, place.y, place.z); }

void GuiltManager::Start() {
  guiltConfig = engine::Assets::Get<GuiltConfigData>(GUILD_RESOURCE_CONFIG);
  guiltDrops.clear();
}

// Level loads bring the markers back, and each spawn of the player hooks up his death.
void GuiltManager::AllInitialized() {
  Core::Persistence->AddPersistentManager(*this);
  LevelManager::OnLevelLoaded.Add(this, &GuiltManager::OnLevelLoaded);
  SpawnManager::OnPlayerSpawn.Add(this, &GuiltManager::OnZerizazuReady);
}

// ---- penalties

int GuiltManager::GetDropsCount() const {
  // Under DropSingleGuilt one drop weighs as much as the full number: with a limit of 7 it counts
  // as 7, while no drop still counts as 0.
  return DropSingleGuilt && !guiltDrops.empty() ? MostDrops() : int(guiltDrops.size());
}

// Takes the curve as a pointer to member, so one function serves each of the penalties. Without a
// config the caller's value is used instead.
float GuiltManager::Factor(engine::Curve GuiltConfigData::*curve, float withoutConfig) const {
  return guiltConfig ? ((*guiltConfig).*curve).At(float(GetDropsCount())) : withoutConfig;
}

// AddDrop doesn't call this for the drop it adds. After a death the new maximum is applied by
// OnZerizazuReady at the next spawn.
void GuiltManager::UpdateGuilt(bool whenDead) {
  if (::Zerizazu* player = Core::Logic->Zerizazu) player->Stats.Fervour.SetMaxFactor(GetFervourMaxFactor());
  UIController::instance->UpdateGuiltLevel(whenDead);
}

// ---- a death

void GuiltManager::OnZerizazuReady(::Zerizazu* zerizazu) {
  using enum GameModeManager::GAME_MODES;
  // Nothing is hooked up in these two modes, so this spawn leads to no drop and no lost tears.
  if (Core::GameModeManager->IsCurrentMode(BOSS_RUSH) || Core::GameModeManager->IsCurrentMode(DEMAKE)) return;
  Zerizazu = zerizazu;
  zerizazu->OnDead.Remove(this, &GuiltManager::OnZerizazuDead);  // a respawn can keep the player
  zerizazu->OnDead.Add(this, &GuiltManager::OnZerizazuDead);
  zerizazu->Stats.Fervour.SetMaxFactor(GetFervourMaxFactor());
}

void GuiltManager::OnZerizazuDead() {
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  // A level can rule out guilt, and the player's own GuiltDrop flag can do so as well.
  const bool spared = level && level->GuiltConfiguration == LevelInitializer::GuiltConfigurationEnum::DontGenerateGuilt;
  if (!spared && Zerizazu->GuiltDrop) {
    AddDrop();
    if (DropTearsAlongWithGuilt) {
      // Assigned, not added: dying with 300 and later with 50 leaves 50 to win back.
      DroppedTears = Zerizazu->Stats.Purge.Current();
      Zerizazu->Stats.Purge.SetCurrent(0);
    }
  }
  // Runs for spared deaths too.
  Core::InventoryManager->OnZerizazuDead();
  // OnZerizazuReady hooks this up again at the next spawn.
  if (Zerizazu) Zerizazu->OnDead.Remove(this, &GuiltManager::OnZerizazuDead);
}

// Returns null once the limit is reached. Otherwise the pointer leads into guiltDrops and is good
// just until that vector changes.
const GuiltManager::GuiltDrop* GuiltManager::AddDrop() {
  if (int(guiltDrops.size()) >= MostDrops()) return nullptr;
  // The old drop goes before the new one is placed, so that one remains and the new one can't be
  // linked to it.
  if (guiltDrops.size() == 1 && DropSingleGuilt) ResetGuilt(false);
  GuiltDrop drop;
  drop.id = UnusedId();
  Place(drop);
  // Linked before it joins the vector, or the search could find the drop itself.
  Link(drop);
  return &guiltDrops.emplace_back(std::move(drop));
}

// Doesn't use the game's random numbers, or a death would change what the enemies of a recorded run do.
std::string GuiltManager::UnusedId() const {
  std::random_device source;
  for (;;) {
    std::string id = "xxxxxxxx-xxxx-xxxx-xxxx-xxxxxxxxxxxx";
    for (char& digit : id)
      if (digit == 'x') digit = "0123456789abcdef"[source() % 16];
    // An id must be unique among the drops, since markers, links and removal find a record by it.
    if (std::ranges::find(guiltDrops, id, &GuiltDrop::id) == guiltDrops.end()) return id;
  }
}

// The place comes from the level's override, else from the last safe spot, else from a fixed safe
// level. Just the last safe spot brings its map cell along; for the others the cell is looked up
// from scene and position below.
void GuiltManager::Place(GuiltDrop& drop) {
  const LevelManager& levels = *Core::LevelManager;
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  const bool overridden = level && level->OverrideGuiltPosition();
  if (overridden) {
    drop.position = level->guiltPositionOverrider->Position();
    drop.scene = levels.GetCurrentLevelName();
  } else if (levels.LastSafeGuiltLevel.empty()) {
    Log::Warning("No safe position for Guilt, placing on safe level");
    drop.position = {GLOBAL_SAFE_POSITION_X, GLOBAL_SAFE_POSITION_Y, 0};
    drop.scene = GLOBAL_SAFE_LEVEL;
  } else {
    drop.position = levels.LastSafeGuiltPosition;
    drop.scene = levels.LastSafeGuiltLevel;
    drop.cellKey = levels.LastSafeGuiltCellKey;
  }

  if (!drop.cellKey) drop.cellKey = Core::NewMapManager->GetCellKeyFromPosition(drop.scene, drop.position);
  if (drop.cellKey) return;
  // With no cell found for the position, the player's own cell stands in and the case is logged.
  drop.cellKey = Core::NewMapManager->GetPlayerCell();
  Log::Warning("[Debug only message] Unable to find CellKey for new guilt drop. SCENE:" + drop.scene +
               "  POS:" + TextOf(drop.position) + " LEVEL:" + levels.GetCurrentLevelName() +
               "  OVERRIDE:" + (overridden ? "True" : "False"));
}

// Links go to unlinked drops alone, so there are no chains. With a distance of 4 and drops at 0, 3
// and 5 along a line, the second links to the first. The third is 5 away from the first, and the
// second is passed over as linked, so the third stands alone.
void GuiltManager::Link(GuiltDrop& drop) {
  const auto near = std::ranges::find_if(guiltDrops, [&](const GuiltDrop& older) {
    return !older.isLinked && older.scene == drop.scene &&
           glm::distance(older.position, drop.position) <= guiltConfig->MaxDistanceToLink;
  });
  if (near == guiltDrops.end()) return;
  near->linkedIds.push_back(drop.id);
  drop.isLinked = true;
}

// ---- in the level

void GuiltManager::OnLevelLoaded(Level*, Level*) {
  // All records are offered; InstanciateDrop turns away linked ones and those of other levels.
  for (const GuiltDrop& drop : guiltDrops) InstanciateDrop(&drop);
}

// Accepts null, which AddDrop returns at the limit. A linked drop gets no marker, because it is
// taken together with the one it is linked to.
void GuiltManager::InstanciateDrop(const GuiltDrop* drop) {
  if (!drop || drop->isLinked || drop->scene != Core::LevelManager->GetCurrentLevelName()) return;
  if (!guiltConfig || !guiltConfig->dropTemplate) return;
  for (const InteractableGuiltDrop* marker : engine::Scene::FindAll<InteractableGuiltDrop>())
    if (marker->dropId == drop->id) marker->Host().Destroy();  // from an earlier load of the same level
  // The marker carries just the id, by which OnDropTaken finds the record again.
  engine::Copy(*guiltConfig->dropTemplate, drop->position).Need<InteractableGuiltDrop>().SetDropId(drop->id);
}

// ---- removing drops

std::optional<GuiltManager::GuiltDrop> GuiltManager::Remove(const std::string& id, const std::string& level) {
  // The level has to match as well as the id, so a drop of another scene isn't removed.
  const auto found =
      std::ranges::find_if(guiltDrops, [&](const GuiltDrop& drop) { return drop.id == id && drop.scene == level; });
  if (found == guiltDrops.end()) return {};
  // Moved out before the erase, which invalidates the iterator; the caller still needs the linked
  // ids.
  GuiltDrop drop = std::move(*found);
  guiltDrops.erase(found);
  return drop;
}

// Linked drops share the scene of the one taken, so the same level finds them too. One that is
// absent is logged and the others still go. With two links, a single marker lowers the count by 3.
// If the taken drop itself is unknown, nothing changes.
void GuiltManager::OnDropTaken(const std::string& id) {
  const std::string level = Core::LevelManager->GetCurrentLevelName();
  const std::string where = "Scene" + level + "  Current: " + level;
  const std::optional<GuiltDrop> taken = Remove(id, level);
  if (!taken) return Log::Error("Drop taken NOT found ID:" + id + " " + where);
  for (const std::string& linked : taken->linkedIds)
    if (!Remove(linked, level))
      Log::Error("Linked Drop taken NOT found ID:" + taken->id + "  IdLinked:" + linked + "  " + where);
  UpdateGuilt(false);
}

void GuiltManager::GiveBackTears() {
  ::Zerizazu* player = Core::Logic->Zerizazu;
  if (!DropTearsAlongWithGuilt || !player) return;
  // The exchange empties DroppedTears, so they are paid once: 120 held and 300 dropped make 420,
  // and a second call adds 0.
  player->Stats.Purge.SetCurrent(player->Stats.Purge.Current() + std::exchange(DroppedTears, 0));
}

// The markers go along with the records, since OnDropTaken could find nothing for one left behind.
// The update comes last, so that the penalties are taken at a count of 0.
void GuiltManager::ResetGuilt(bool restoreDropTears) {
  if (restoreDropTears) GiveBackTears();
  guiltDrops.clear();
  for (const InteractableGuiltDrop* marker : engine::Scene::FindAll<InteractableGuiltDrop>()) marker->Host().Destroy();
  UpdateGuilt(true);
}

// ---- saving

std::unique_ptr<PersistentData> GuiltManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<GuiltPersistenceData>();
  data->guiltDrops = guiltDrops;
  data->DropSingleGuilt = DropSingleGuilt;
  data->DropTearsAlongWithGuilt = DropTearsAlongWithGuilt;
  data->DroppedTears = DroppedTears;
  return data;
}

// Restores records alone. Markers follow with the next level load, the fervour maximum with the
// next spawn.
void GuiltManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  const auto& saved = dynamic_cast<const GuiltPersistenceData&>(data);
  guiltDrops = saved.guiltDrops;
  if (int(guiltDrops.size()) > MostDrops()) guiltDrops.resize(size_t(MostDrops()));  // no game saves so many
  // A drop saved without a cell is looked up again, this time by position alone.
  for (GuiltDrop& drop : guiltDrops)
    if (!drop.cellKey) drop.cellKey = Core::NewMapManager->GetCellKeyFromPosition(drop.position);
  DropSingleGuilt = saved.DropSingleGuilt;
  DropTearsAlongWithGuilt = saved.DropTearsAlongWithGuilt;
  DroppedTears = saved.DroppedTears;
}

// Unlike ResetGuilt, this touches neither the markers in the scene nor the display, and it clears
// both rule flags.
void GuiltManager::ResetPersistence() {
  guiltDrops.clear();
  DropSingleGuilt = DropTearsAlongWithGuilt = false;
  DroppedTears = 0;
}

// ---- for developers

void GuiltManager::AddGuilt() {
  // The pointer is used at once, while guiltDrops is still unchanged.
  InstanciateDrop(AddDrop());
  UpdateGuilt(true);
}

void GuiltManager::DEBUG_AddAllGuilts() {
  // Adds records without placing markers, which appear at the next level load. Under
  // DropSingleGuilt each new drop replaces the one before.
  for (int i = 0; i < MostDrops(); ++i) AddDrop();
}

void GuiltManager::OnGUI() {
  DebugResetLine();
  DebugDrawTextLine("GuiltManager -------------------------------------");
  DebugDrawTextLine(Formatted("-- Config max drops: %d", MostDrops()));
  DebugDrawTextLine(Formatted("   Config max distance to link: %g", guiltConfig ? guiltConfig->MaxDistanceToLink : 0));
  DebugDrawTextLine(Formatted("-- Current Fervour Gain Factor: %g", GetFervourGainFactor()));
  DebugDrawTextLine(Formatted("   Current Fervour Max Factor: %g", GetFervourMaxFactor()));
  DebugDrawTextLine(Formatted("   Current Purge Gain Factor: %g", GetPurgeGainFactor()));
  // The plain number of records, which under DropSingleGuilt can be lower than the count behind
  // the factors above.
  DebugDrawTextLine(Formatted("-- DROPS: %zu", guiltDrops.size()));
  for (const GuiltDrop& drop : guiltDrops) {
    DebugDrawTextLine("    ID: " + drop.id + " Scene:" + drop.scene + "  POS: " + TextOf(drop.position) +
                      (drop.isLinked ? "  LINKED" : ""));
    for (const std::string& linked : drop.linkedIds) DebugDrawTextLine("        LINKED ID: " + linked);
  }
}
