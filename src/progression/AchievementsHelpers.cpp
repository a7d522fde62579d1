/*
 * Carries achievement progress to Google Play through engine::Store, and keeps this installation's
 * own list of unlocked ids in a file. A report below 100 for an id whose total is not yet known
 * waits in _waitingSteps until the service has listed its totals; after that RaiseTo sends
 * differences. Queries wait in _queries for a listing in the same way. The unlocked list is loaded
 * on first use, or rebuilt from the save slots, so users go through GetLocalAchievementIds rather
 * than the cache.
 */
#include "progression/AchievementsHelpers.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/Core.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "persistence/FileTools.h"
#include "persistence/SavedText.h"
#include "persistence/stores/DesktopStores.h"
#include "progression/PublicSlotData.h"

using engine::Store;
using engine::StoreStatus;

DESCRIBE(AchievementServiceIds, FIELDS(ids))

// ---- the platform's service

static void LogReport(StoreStatus status) {
  Log::Raw(status == StoreStatus::Success ? "Google Play SetAchievementProgress success"
                                          : "Google Play SetAchievementProgress error");
}

const std::string* GooglePlayAchievementsHelper::ServiceId(const std::string& id) {
  const auto* table = engine::Assets::Get<AchievementServiceIds>("Achievements/GOOGLE_PLAY_IDS");
  if (!table) return nullptr;
  const auto found = table->ids.find(id);
  return found == table->ids.end() ? nullptr : &found->second;
}

void GooglePlayAchievementsHelper::SetAchievementProgress(const std::string& id, float value) {
  const std::string* serviceId = ServiceId(id);
  if (!serviceId) return;
  // Advance makes a granted achievement exactly 100, so a full one is unlocked outright; anything
  // less is cut to whole steps, 45.8 to 45.
  if (value == 100) return Store::Current().Unlock(*serviceId, {this, &LogReport});
  const int steps = int(std::clamp(value, 0.f, 100.f));
  if (_reportedSteps.contains(*serviceId)) return RaiseTo(serviceId, steps);

  // Earlier runs and other slots have reported too, so the service is first asked what it has.
  _waitingSteps[serviceId] = steps;
  // A later report for the same id replaces the waiting total, so just the newest is sent.
  Store::Current().ListAchievements({this, &GooglePlayAchievementsHelper::SendWaiting});
}

void GooglePlayAchievementsHelper::SendWaiting(StoreStatus status, const Store::Achievements& known) {
  // On failure the totals stay waiting, and the next listing that succeeds sends them.
  if (status != StoreStatus::Success) return LogReport(status);
  for (const auto& [serviceId, steps] : std::exchange(_waitingSteps, {})) {
    _reportedSteps.try_emplace(*serviceId, known.contains(*serviceId) ? known.at(*serviceId).steps : 0);
    RaiseTo(serviceId, steps);
  }
}

void GooglePlayAchievementsHelper::RaiseTo(const std::string* serviceId, int steps) {
  int& reported = _reportedSteps[*serviceId];
  if (steps <= reported) return;
  // The new total is stored before the answer comes: from 30, a report of 45 sends 15, and a 50
  // that follows at once sends 5, not 20.
  const int increase = steps - std::max(std::exchange(reported, steps), 0);
  const auto whenAnswered = [this, serviceId](StoreStatus status) {
    LogReport(status);
    // After a failure the service's total is uncertain, so forgetting it makes the next report ask
    // again.
    if (status != StoreStatus::Success) _reportedSteps.erase(*serviceId);
  };
  Store::Current().Increment(*serviceId, increase, {this, whenAnswered});
}

void GooglePlayAchievementsHelper::GetAchievementProgress(const std::string& id, GetAchievementOperationEvent evt) {
  _queries.emplace_back(id, evt);
  Store::Current().ListAchievements({this, &GooglePlayAchievementsHelper::AnswerQueries});
}

void GooglePlayAchievementsHelper::AnswerQueries(StoreStatus, const Store::Achievements& known) {
  for (const auto& [id, evt] : std::exchange(_queries, {})) {
    // An id that isn't registered or listed answers 0; an unlocked one answers 100 whatever its
    // step count, since Unlock sends no steps.
    const auto found = ServiceId(id) ? known.find(*ServiceId(id)) : known.end();
    evt(id, found == known.end() ? 0.f : found->second.unlocked ? 100.f : float(found->second.steps));
  }
}

EpicAchievementsHelper::EpicAchievementsHelper() { Core::Instance()->Start(GoOnline(this)); }

engine::Sequence EpicAchievementsHelper::GoOnline(engine::Ref<EpicAchievementsHelper> helper) {
  while (helper && !(EOSSDKComponent::Instance && EOSSDKComponent::Instance->Ready)) co_await engine::NextFrame();
  // The loop also ends when the helper is gone, and then there is nothing left to mark.
  if (!helper) co_return;
  LogWrongBuild();
  Log::Debug("EPIC Achievements init OK");
  helper->online = true;
}

void EpicAchievementsHelper::LogWrongBuild() {
  Log::Error("EpicAchievementsHelper running, but this is not not an EGS build!");
}

// ---- this installation

void LocalAchievementsHelper::SetAchievementProgress(const std::string& id, float value) {
  engine::Preferences::Set(id, value);
}

void LocalAchievementsHelper::GetAchievementProgress(const std::string& id, GetAchievementOperationEvent evt) {
  evt(id, float(engine::Preferences::Number(id)));
}

std::string LocalAchievementsHelper::LocalFilePath() {
  return PersistentManager::GetPathAppSettings("/local_achievements.data");
}

const std::vector<std::string>& LocalAchievementsHelper::GetLocalAchievementIds() {
  if (_initialized) return LocalAchievementsCache;
  // A file that the disk can't read now may be good: it is neither rebuilt nor written until a read succeeds.
  if (!engine::Files::Read(LocalFilePath()) && engine::Files::Exists(LocalFilePath())) return LocalAchievementsCache;
  if (!Load()) {
    BuildFromSlots();
    Write();
  }
  _initialized = true;
  return LocalAchievementsCache;
}

void LocalAchievementsHelper::SetAchievementUnlocked(const std::string& id) {
  // Asking for the list also loads it, so Write below can't replace the stored ids with this one
  // alone.
  if (std::ranges::count(GetLocalAchievementIds(), id)) return;
  LocalAchievementsCache.push_back(id);
  if (id == "AC11" || id == "AC12") Core::Persistence->cloudSaveEnabled = true;  // the endings
  // While the file can't be read the id stays in memory, and Load later adds the file's ids to it.
  if (_initialized) Write();
}

void LocalAchievementsHelper::Reload() {
  LocalAchievementsCache.clear();
  _initialized = false;
}

bool LocalAchievementsHelper::Load() {
  if (engine::Files::Read(LocalFilePath()).value_or("").empty()) return false;
  const engine::Json ids = PersistentManager::ReadAppSettings(LocalFilePath());
  // One entry that isn't a string rejects the file before anything is taken from it, and the
  // caller rebuilds; an empty array counts as loaded.
  if (!ids.is_array() || !std::ranges::all_of(ids, [](const engine::Json& id) { return id.is_string(); })) return false;
  for (const engine::Json& id : ids)
    if (!std::ranges::count(LocalAchievementsCache, id.get<std::string>())) LocalAchievementsCache.push_back(id);
  return true;
}

void LocalAchievementsHelper::BuildFromSlots() {
  for (int slot = 0; slot < PersistentManager::MAX_SLOTS; ++slot) {
    const auto summary = Core::Persistence->GetSlotData(slot);
    if (!summary || !summary->achievement) continue;
    for (const Achievement& achievement : summary->achievement->achievements) {
      if (achievement.Progress < 100) continue;
      Log::Warning("Local achievements - Unlocking from Slot: " + achievement.Id);
      LocalAchievementsCache.push_back(achievement.Id);
    }
  }
  std::ranges::sort(LocalAchievementsCache);
}

void LocalAchievementsHelper::Write() {
  FileTools::SaveSecure(LocalFilePath(), SavedText::Of(engine::Json(LocalAchievementsCache)));
}
