/*
 * Owns the penitence objects, switches the current one on and off, and saves their marks. Changes
 * of the current penitence are announced through OnPenitenceChanged. The second half is a small
 * state machine for life regeneration: Update starts it when a flask heals the player,
 * RestoreHealth or GrowStock adds life each frame, and full life or OnDamaged ends it. It runs
 * only while regenFactor is above 0, a level is loaded and the player is alive.
 */
#include "progression/PenitenceManager.h"

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"
#include "levels/LevelManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Healing.h"
#include "ui/hud/PlayerHealth.h"

// The "$type" of a saved penitence is this text followed by its id.
static constexpr std::string_view kSavedClass = "Framework.Penitences.Penitence";

// Null leaves the penitence at its defaults, whose empty Id means none. Otherwise the id is what
// follows kSavedClass in "$type", and it must be one that the manager already holds, so Initialize
// has to run before a save is read.
static void Read(SavedPenitence& penitence, const engine::Reader& from) {
  const engine::Json& json = from.json();
  if (json.is_null()) return;
  const std::string type = json.is_object() ? json.value("$type", "") : "";
  if (!type.starts_with(kSavedClass) || !Core::PenitenceManager->CheckPenitenceExists(type.substr(kSavedClass.size())))
    return from.Expected("a penitence");
  penitence = {type.substr(kSavedClass.size()), json.value("Completed", false), json.value("Abandoned", false)};
}

static void Write(const SavedPenitence& penitence, engine::Json& to) {
  constexpr const char* kNumber = "0";  // its "$id"; no other object occurs twice in a save
  // With no penitence nothing is written, which matches the null that Read accepts.
  if (penitence.Id.empty()) return;
  if (penitence.mention == SavedPenitence::Mention::Again) {
    to["$ref"] = kNumber;
    return;
  }
  to["$type"] = std::string(kSavedClass) + penitence.Id;
  if (penitence.mention == SavedPenitence::Mention::First) to["$id"] = kNumber;
  to["Completed"] = penitence.Completed;
  to["Abandoned"] = penitence.Abandoned;
}

DESCRIBE(FlaskRegenerationBalance::FlaskRegeneration, FIELDS(flaskLevel, regenerationTime))
DESCRIBE(FlaskRegenerationBalance, FIELDS(regenerationByLevel))
DESCRIBE(PenitenceManager::PenitencePersistenceData,
         FIELDS(currentPenitence, allPenitences)
             SAVED_AS("Framework.Managers.PenitenceManager+PenitencePersistenceData"))

float FlaskRegenerationBalance::GetTimeByFlaskLevel(int flaskLevel) const {
  // The fallback is the last entry in list order, not the nearest level, so the order of the chart
  // matters. An empty chart gives 0, at which GrowStock does nothing.
  const auto found = std::ranges::find(regenerationByLevel, flaskLevel, &FlaskRegeneration::flaskLevel);
  if (found != regenerationByLevel.end()) return found->regenerationTime;
  const float last = regenerationByLevel.empty() ? 0 : regenerationByLevel.back().regenerationTime;
  Log::Error(Formatted("Can't find regeneration time for flask level %d!. Using last in list: (%g)", flaskLevel, last));
  return last;
}

void PenitenceManager::Initialize() {
  MakePenitences();
  regenFactor = 0;
  flaskRegenerationBalance = engine::Assets::Get<FlaskRegenerationBalance>(FLASK_REGENERATION_BALANCE_CHART);
  // Without the chart regenerationPerSecond stays 0 and no stocks grow, but the regeneration
  // without stocks still works.
  if (!flaskRegenerationBalance)
    Log::Error("Can't find flask regeneration balance chart at " + std::string(FLASK_REGENERATION_BALANCE_CHART));
}

void PenitenceManager::AllInitialized() {
  Core::Persistence->AddPersistentManager(*this);
  LevelManager::OnBeforeLevelLoad.Add(this, &PenitenceManager::OnBeforeLevelLoad);
  LevelManager::OnLevelLoaded.Add(this, &PenitenceManager::OnLevelLoaded);
  ZerizazuDamageArea::OnDamagedGlobal.Add(this, &PenitenceManager::OnDamaged);
}

// The events are static and keep handlers bound to this object, so each Add in AllInitialized
// needs its Remove here.
void PenitenceManager::Dispose() {
  LevelManager::OnBeforeLevelLoad.Remove(this, &PenitenceManager::OnBeforeLevelLoad);
  LevelManager::OnLevelLoaded.Remove(this, &PenitenceManager::OnLevelLoaded);
  ZerizazuDamageArea::OnDamagedGlobal.Remove(this, &PenitenceManager::OnDamaged);
}

// ---- the three

void PenitenceManager::MakePenitences() {
  // This destroys the old objects, so no penitence may be current at this point; pointers from
  // GetAllPenitences become invalid too.
  allPenitences.clear();
  allPenitences.push_back(std::make_unique<PenitencePE01>());
  allPenitences.push_back(std::make_unique<PenitencePE02>());
  allPenitences.push_back(std::make_unique<PenitencePE03>());
  SendEvent();
}

IPenitence* PenitenceManager::Find(std::string_view id) const {
  const auto found = std::ranges::find(allPenitences, id, &IPenitence::Id);
  return found == allPenitences.end() ? nullptr : found->get();
}

PenitenceManager::Penitences PenitenceManager::GetAllPenitences() const {
  Penitences all;
  for (const auto& penitence : allPenitences) all.push_back(penitence.get());
  return all;
}

// The mark is a pointer to Completed or Abandoned, so one filter serves both lists. The order of
// allPenitences is kept.
PenitenceManager::Penitences PenitenceManager::Marked(bool IPenitence::*mark) const {
  Penitences marked = GetAllPenitences();
  std::erase_if(marked, [&](const IPenitence* penitence) { return !(penitence->*mark); });
  return marked;
}

float PenitenceManager::GetPercentageCompletition() const {
  return float(GetAllCompletedPenitences().size()) *
         GameConstants::PercentageValues.at(PercentageType::Penitence_NgPlus);
}

// ---- activating and ending a penitence

void PenitenceManager::ActivatePenitence(std::string_view id) {
  // An unknown id only logs an error; the current penitence stays active.
  if (IPenitence* penitence = Find(id)) return ActivatePenitence(*penitence);
  Log::Error("ActivatePenitence: Penitence with id '" + std::string(id) + "' does not exist!");
}

void PenitenceManager::ActivatePenitence(IPenitence& penitence) {
  // The old one is switched off before the new one is switched on, so that its Deactivate cannot
  // undo what the new one sets. Activating the current penitence again therefore restarts it.
  if (currentPenitence) currentPenitence->Deactivate();
  currentPenitence = &penitence;
  penitence.Activate();
  SendEvent();
}

void PenitenceManager::DeactivateCurrentPenitence() {
  if (!currentPenitence) return;
  currentPenitence->Deactivate();
  currentPenitence = nullptr;
  SendEvent();
}

void PenitenceManager::MarkCurrentPenitenceAsAbandoned() {
  if (!currentPenitence) return Log::Error("MarkCurrentPenitenceAsAbandoned: there is no current penitence");
  // The mark must come first, because deactivating clears currentPenitence.
  currentPenitence->Abandoned = true;
  DeactivateCurrentPenitence();
  SendEvent();
}

void PenitenceManager::MarkCurrentPenitenceAsCompleted() {
  if (!currentPenitence) return Log::Error("MarkCurrentPenitenceAsCompleted: there is no current penitence");
  currentPenitence->Completed = true;
  SendEvent();
}

// Works for a penitence that is not current as well, and sends no event.
void PenitenceManager::MarkPenitenceAsCompleted(std::string_view id) {
  IPenitence* penitence = Find(id);
  if (!penitence)
    return Log::Error("MarkPenitenceAsCompleted: penitence with id: " + std::string(id) + " could not be found!");
  penitence->Completed = true;
}

// ---- regeneration

void PenitenceManager::AddFlasksPassiveHealthRegen(float factor) { regenFactor = std::max(regenFactor + factor, 0.f); }

int PenitenceManager::FlaskUpgradeLevel() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return 1 + (player ? player->Stats.FlaskHealth.GetUpgrades() : 0);
}

void PenitenceManager::Update() {
  Zerizazu* player = Core::Logic->Zerizazu;
  // These conditions pause the regeneration without ending it: isRegenActive and lifeAccum are
  // kept, so it goes on after a level change.
  if (regenFactor <= 0 || !isLevelLoaded || !player) return;
  if (player->Status.Dead) return;  // spikes kill without OnDamaged, which ends the regeneration
  VariableAttribute& life = player->Stats.Life;
  if (isRegenActive) {
    RestoreHealth(life);
    // At full life it ends, and only another flask can start it again.
    isRegenActive = life.Current() < life.CurrentMax();
  } else if (player->Healing && player->Healing->IsHealing && life.Current() < life.CurrentMax()) {
    isRegenActive = true;
    lifeAccum = 0;
  }
}

void PenitenceManager::RestoreHealth(VariableAttribute& life) {
  if (UseStocksOfHealth) return GrowStock(life);
  // Life per second is regenFactor times the flask level: factor 2 at level 3 gives 6, so a frame
  // of 0.5 seconds adds 3.
  life.SetCurrent(life.Current() + engine::Time::delta * regenFactor * float(FlaskUpgradeLevel()));
}

void PenitenceManager::GrowStock(VariableAttribute& life) {
  constexpr float kStepsShown = 11;
  // The time is looked up only when the level changes, which also keeps a missing level from
  // logging an error every frame. lastFlaskLevel starts at 0, below the level of a player without
  // upgrades, so the first call does the lookup.
  if (const int level = FlaskUpgradeLevel(); level != lastFlaskLevel && flaskRegenerationBalance) {
    regenerationPerSecond = flaskRegenerationBalance->GetTimeByFlaskLevel(level);
    lastFlaskLevel = level;
  }
  // Covers a missing chart and a time of 0, by which the next line would divide.
  if (regenerationPerSecond <= 0) return;
  // With 10 seconds per stock and factor 2, a stock takes 5 seconds, so 30 / 5 = 6 life is
  // gathered per second. Update guarantees that regenFactor is above 0.
  lifeAccum += engine::Time::delta * HealthPerStock / (regenerationPerSecond / regenFactor);
  const float rest = std::fmod(life.Current(), float(HealthPerStock));
  const float needed = rest > 0 ? rest : HealthPerStock;
  // Rounds down to elevenths, so the display moves in steps: a progress of 0.5 is 5.5 steps, shown
  // as 5/11.
  PlayerHealthPE02::FillAmount = std::trunc(lifeAccum / needed * kStepsShown) / kStepsShown;
  if (lifeAccum < needed) return;
  life.SetCurrent(life.Current() + needed);
  lifeAccum = 0;
  PlayerHealthPE02::FillAmount = 1;
}

void PenitenceManager::ResetRegeneration() {
  // While nothing regenerates, the display is left as it is.
  if (isRegenActive) PlayerHealthPE02::FillAmount = lifeAccum = 0;
}

void PenitenceManager::OnDamaged(Zerizazu&, const Hit&) {
  // This must precede clearing isRegenActive, since ResetRegeneration does nothing once that is
  // false.
  ResetRegeneration();
  isRegenActive = false;
}

// ---- saving

std::unique_ptr<PersistentData> PenitenceManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<PenitencePersistenceData>();
  for (const auto& penitence : allPenitences) {
    SavedPenitence saved{std::string(penitence->Id()), penitence->Completed, penitence->Abandoned};
    if (penitence.get() == currentPenitence) {
      // The full entry with the "$id" goes into currentPenitence, which is written before
      // allPenitences, so the "$ref" in the list points back to something already in the file.
      data->currentPenitence = saved;
      data->currentPenitence.mention = SavedPenitence::Mention::First;
      saved.mention = SavedPenitence::Mention::Again;
    }
    data->allPenitences.push_back(std::move(saved));
  }
  return data;
}

void PenitenceManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // Data of another type makes this cast throw std::bad_cast.
  const auto& saved = dynamic_cast<const PenitencePersistenceData&>(data);
  // An empty Id deactivates nothing; clearing the current penitence is the job of
  // ResetPersistence.
  if (!saved.currentPenitence.Id.empty()) ActivatePenitence(saved.currentPenitence.Id);
  for (const auto& penitence : allPenitences) {
    // A penitence that the save does not list loses both marks.
    const auto found = std::ranges::find(saved.allPenitences, penitence->Id(), &SavedPenitence::Id);
    penitence->Completed = found != saved.allPenitences.end() && found->Completed;
    penitence->Abandoned = found != saved.allPenitences.end() && found->Abandoned;
  }
}

void PenitenceManager::ResetPersistence() {
  // Has to come before MakePenitences, which destroys the object that currentPenitence refers to.
  DeactivateCurrentPenitence();
  MakePenitences();
  // With isLevelLoaded false, nothing regenerates until the next level has loaded.
  UseFervourFlasks = UseStocksOfHealth = isLevelLoaded = isRegenActive = false;
  regenFactor = lifeAccum = 0;
}

// ---- for developers

void PenitenceManager::OnGUI() {
  const auto text = [](bool flag) -> std::string { return flag ? "True" : "False"; };
  DebugResetLine();
  DebugDrawTextLine("Penitence -------------------------------------");
  DebugDrawTextLine("List:");
  for (const auto& one : allPenitences)
    DebugDrawTextLine((one.get() == currentPenitence ? "CURRENT -->" : "") + std::string(one->Id()) +
                      ": Abandoned:" + text(one->Abandoned) + " Completed:" + text(one->Completed));
  // Besides hiding the lines below, this keeps the final time from being divided by a regenFactor
  // of 0.
  if (regenFactor <= 0) return;
  DebugDrawTextLine("");
  DebugDrawTextLine("Health Regeneration:");
  DebugDrawTextLine("IsRegenActive:" + text(isRegenActive));
  DebugDrawTextLine("UseStocksOfHealth:" + text(UseStocksOfHealth));
  DebugDrawTextLine("IsLevelLoaded:" + text(isLevelLoaded));
  DebugDrawTextLine(Formatted("RegenFactor:%g", regenFactor));
  DebugDrawTextLine(Formatted("Flask Level:%d", FlaskUpgradeLevel()));
  DebugDrawTextLine(Formatted("Time for flask level %d: %g", FlaskUpgradeLevel(), regenerationPerSecond));
  DebugDrawTextLine(Formatted("Final time for flask level and RegenFactor: %g", regenerationPerSecond / regenFactor));
  DebugDrawTextLine(Formatted("LifeAccum:%g", lifeAccum));
}
