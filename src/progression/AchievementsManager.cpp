/*
 * Turns game events into progress on a table of achievements, and moves that table in and out of
 * the save. Calls that add progress by id and the rules for single achievements end in
 * Achievement::Advance, which comes back through SetAchievementProgress to the platform's helper
 * and, from 100 up, to the installation's list of unlocked ids. AC21 and AC39 remember in event
 * flags what they have counted. Initialize fills the table before the rules run, since they reach
 * their entries with at().
 */
#include "progression/AchievementsManager.h"

#include <algorithm>
#include <cmath>

#include "core/EventManager.h"
#include "core/util/Text.h"
#include "enemies/framework/Enemy.h"
#include "engine/base/Log.h"
#include "inventory/Items.h"
#include "persistence/PersistentManager.h"
#include "progression/GameModeManager.h"

DESCRIBE(AchievementsManager::AchievementPersistenceData,
         FIELDS(achievements) SAVED_AS("Framework.Managers.AchievementsManager+AchievementPersistenceData"))

void AchievementsManager::Initialize() {
  Achievements = CreateAchievements();
  helper = std::make_unique<GooglePlayAchievementsHelper>();
  // Both handlers look their achievement up with at(), which throws for an absent id, so the table
  // is built first and the lists have to define AC39 and AC41.
  Entity::Death.Add(this, &AchievementsManager::AddProgressToAC39);
  Entity::Death.Add(this, &AchievementsManager::AddProgressToAC41);
  ac39EnemiesData = engine::Assets::Get<AC39Enemies>("Achievements/AC39_ENEMIES_DATA");
}

void AchievementsManager::AllInitialized() {
  ShowPopUp = false;
  Core::Persistence->AddPersistentManager(*this);
}

void AchievementsManager::Dispose() {
  Entity::Death.Remove(this, &AchievementsManager::AddProgressToAC39);
  Entity::Death.Remove(this, &AchievementsManager::AddProgressToAC41);
}

// If two lists define one id, the later one read wins. The status starts as LOCKED whatever was
// authored, since GetAllAchievements works it out.
std::map<std::string, Achievement> AchievementsManager::CreateAchievements() {
  std::map<std::string, Achievement> table;
  for (const AchievementList* list : engine::Assets::All<AchievementList>("Achievements/"))
    for (const Achievement& authored : list->achievementList)
      (table[authored.Id] = authored).CurrentStatus = Achievement::LOCKED;
  return table;
}

// ---- by id

template <class Table>
static auto* FindAchievement(Table& achievements, const std::string& achievementId, const std::string& operation) {
  // Only the argument is put in capitals, so an id has to be authored in capitals to be found.
  const auto found = achievements.find(UpperCase(achievementId));
  if (found == achievements.end())
    engine::Note(operation + ": Achievements does not contains achievement with id: " + UpperCase(achievementId));
  return found == achievements.end() ? nullptr : &found->second;
}

void AchievementsManager::AddAchievementProgress(const std::string& achievementId, float progress) {
  // Advance tests the mode as well; testing here keeps the note below from telling of progress
  // that was refused.
  if (!Core::GameModeManager->ShouldProgressAchievements()) return;
  Achievement* found = FindAchievement(Achievements, achievementId, "AddAchievementProgress");
  if (!found) return;
  found->AddProgress(progress);
  engine::Note("AddAchievementProgress: achievement with id: " + found->Id +
               Formatted(" has been added a progress of: %g and now has a total of: %g", progress, found->Progress));
}

void AchievementsManager::GrantAchievement(const std::string& achievementId) {
  if (!Core::GameModeManager->ShouldProgressAchievements()) return;
  Achievement* found = FindAchievement(Achievements, achievementId, "GrantAchievement");
  if (!found) return;
  // Written before Grant, while IsGranted still tells a first grant from a repeated one.
  engine::Note("GrantAchievement: achievement with id: " + found->Id +
               (found->IsGranted() ? " try to grant but it was granted." : " has been granted."));
  found->Grant();
}

bool AchievementsManager::CheckAchievementGranted(const std::string& achievementId) const {
  const Achievement* found = FindAchievement(Achievements, achievementId, "CheckAchievementGranted");
  if (!found) return false;
  engine::Note("CheckAchievementGranted: achievement with id: " + found->Id +
               (found->IsGranted() ? " is granted." : " is not granted."));
  return found->IsGranted();
}

float AchievementsManager::CheckAchievementProgress(const std::string& achievementId) const {
  const Achievement* found = FindAchievement(Achievements, achievementId, "CheckAchievementProgress");
  if (!found) return 0;
  engine::Note("CheckAchievementProgress: achievement with id: " + found->Id +
               Formatted(" has a progress of: %g", found->Progress));
  return found->Progress;
}

void AchievementsManager::DebugResetAchievement(const std::string& achievementId) {
  Achievement* found = FindAchievement(Achievements, achievementId, "DebugResetAchievement");
  if (!found) return;
  // Clears the progress in the table and nothing else: the platform, the unlocked list and the
  // event flags keep what they have.
  found->Reset();
  engine::Note("DebugResetAchievement: achievement with id: " + found->Id + " has been reset.");
}

void AchievementsManager::DebugReset() {
  for (auto& [id, achievement] : Achievements) achievement.Reset();
}

// ---- the rules

// Whether the flags prefix + "01" + suffix up to prefix + count + suffix are all set.
static bool AllFlagsSet(const char* prefix, int count, const char* suffix) {
  for (int number = 1; number <= count; ++number)
    if (!Core::Events->GetFlag(Formatted("%s%02d%s", prefix, number, suffix))) return false;
  return true;
}

void AchievementsManager::CheckFlagsToGrantAC14() {
  if (AllFlagsSet("CORPSES_", TOTAL_NUMBER_OF_BODIES_FOR_AC14, "_FINISHED"))
    Core::AchievementsManager->GrantAchievement("AC14");
}

void AchievementsManager::CheckFlagsToGrantAC19() {
  if (AllFlagsSet("CO", BaseInventoryObject::TOTAL_NUMBER_OF_COLLECTIBLE_FOR_AC19, "_OWNED")) GrantAchievement("AC19");
}

void AchievementsManager::AddProgressToAC21(const std::string& domain, const std::string& zone) {
  // There are 22 zones, so each adds about 4.55, and AddProgress takes a sum from 99.99 up as 100,
  // which absorbs the rounding. A zone not on the list adds nothing.
  if (std::ranges::count(AC21DomainAndZones, UpperCase(domain + zone)))
    CountZoneForAC21(domain + zone, 100.f / float(std::size(AC21DomainAndZones)));
}

static std::string ZoneFlag(const std::string& zone) { return "ZONE_NAME_OF_" + UpperCase(zone) + "_DISPLAYED"; }

bool AchievementsManager::WasCountedForAC21(const std::string& zone) { return Core::Events->GetFlag(ZoneFlag(zone)); }

void AchievementsManager::CountZoneForAC21(const std::string& zone, float share, bool forcePreserve) {
  if (WasCountedForAC21(zone)) return;
  // The flag makes a zone count once: D01Z02 sets ZONE_NAME_OF_D01Z02_DISPLAYED, and the next
  // entry returns above.
  Core::Events->SetFlag(ZoneFlag(zone), true, forcePreserve);
  Achievements.at("AC21").AddProgress(share);
}

void AchievementsManager::AddProgressToAC39(Entity* entity) {
  const auto* enemy = dynamic_cast<const Enemy*>(entity);
  // Stopping at a granted AC39 also keeps the recount below from resetting it to 0.
  if (Achievements.at("AC39").IsGranted() || !enemy || enemy->EndsItself || enemy->Id.empty() || !ac39EnemiesData)
    return;
  if (!std::ranges::count(ac39EnemiesData->EnemiesList, enemy->Id, &EnemyIdAndName::id)) return;
  // Has to run before the flag test: the recount sets the new flags of kinds killed in older
  // saves, which this kill would otherwise count again.
  CheckAndApplyAC39Fix();
  if (!Core::Events->GetFlag(GetNewSystemFlagName(enemy->Id))) CountKindForAC39(enemy->Id);
}

void AchievementsManager::CountKindForAC39(const std::string& enemyId) {
  Core::Events->SetFlag(GetNewSystemFlagName(enemyId), true, true);
  // With the 51 default kinds each adds about 1.96. The list is not empty here, as both callers
  // found the kind in it.
  Achievements.at("AC39").AddProgress(100.f / float(ac39EnemiesData->EnemiesList.size()));
}

void AchievementsManager::CheckAndApplyAC39Fix() {
  if (Core::Events->GetFlag(AC39_FIX_FLAG)) return;
  RecalculateAC39Progress();
  // Makes the recount happen once; a second would throw away kills made since, which have no old
  // flag.
  Core::Events->SetFlag(AC39_FIX_FLAG, true, true);
}

// Older saves flag their kills by the enemy's name. This counts them again under the enemy's id.
void AchievementsManager::RecalculateAC39Progress() {
  Achievements.at("AC39").Reset();
  for (const EnemyIdAndName& kind : ac39EnemiesData->EnemiesList) {
    const bool killed = Core::Events->GetFlag(GetOldSystemFlagName(kind.name)) ||
                        (kind.hasAnotherName && Core::Events->GetFlag(GetOldSystemFlagName(kind.otherName)));
    if (killed) CountKindForAC39(kind.id);
  }
}

std::string AchievementsManager::GetNewSystemFlagName(std::string_view enemyId) {
  return UpperCase(enemyId) + "_KILLED";
}

// Outer spaces are dropped before the name is put in capitals, so a name authored as "Foo " gives
// FOO_KILLED.
std::string AchievementsManager::GetOldSystemFlagName(std::string_view enemyName) {
  while (enemyName.starts_with(' ')) enemyName.remove_prefix(1);
  while (enemyName.ends_with(' ')) enemyName.remove_suffix(1);
  return UpperCase(enemyName) + "_KILLED";
}

void AchievementsManager::AddProgressToAC41(Entity* entity) {
  const auto* enemy = dynamic_cast<const Enemy*>(entity);
  if (!enemy || enemy->EndsItself || enemy->Host().tag == "CherubCaptor") return;
  // One death adds about 0.15 and no flag is kept, so the same kind counts each time; 665 deaths
  // make about 99.85, and the 666th passes 99.99.
  Achievements.at("AC41").AddProgress(100.f / TOTAL_NUMBER_OF_ENEMY_DEATHS_FOR_AC41);
}

void AchievementsManager::CheckProgressToAC46() {
  Achievement& completion = Achievements.at("AC46");
  if (completion.IsGranted()) return;
  // Progress follows the completion percentage upwards only: at 40 with 42.5 completed it adds
  // 2.5, and a lower percentage changes nothing.
  const float more = Core::Persistence->PercentCompleted() - completion.Progress;
  if (more > 0) completion.AddProgress(more);
}

void AchievementsManager::PrepareForNewGamePlus() {
  for (auto& [id, achievement] : Achievements) {
    // Granted ones keep their 100, and those marked for it keep partial progress; the others start
    // at 0.
    if (achievement.IsGranted() || achievement.PreserveProgressInNewGamePlus) continue;
    engine::Note("Reset achievement " + id + " for a new game plus");
    achievement.Reset();
  }
}

// ---- reporting and listing

void AchievementsManager::SetAchievementProgress(const std::string& achievementId, float progress) {
  if (!helper) return;
  engine::Note("SetAchievementProgress: ID: " + achievementId + Formatted("  Progress:%g", progress));
  helper->SetAchievementProgress(achievementId, progress);
  if (progress >= 100) LocalAchievementsHelper::SetAchievementUnlocked(achievementId);
}

void AchievementsManager::GetAchievementProgress(const std::string& achievementId, GetAchievementOperationEvent evt) {
  if (!helper) return;
  engine::Note("GetAchievementProgress: string: " + achievementId);
  helper->GetAchievementProgress(achievementId, std::move(evt));
}

std::vector<Achievement> AchievementsManager::GetAllAchievements() const {
  const std::vector<std::string>& unlocked = LocalAchievementsHelper::GetLocalAchievementIds();
  std::vector<Achievement> all;
  // Works on a fresh authored table, so an entry that only a save brought in isn't listed; just
  // Progress comes from the slot in play, and an achievement granted in another slot can be
  // UNLOCKED at 0.
  for (auto& [id, listed] : CreateAchievements()) {
    if (const auto live = Achievements.find(id); live != Achievements.end()) listed.Progress = live->second.Progress;
    if (listed.CanBeHidden) listed.CurrentStatus = Achievement::HIDDEN;
    // Comes after HIDDEN so that an unlocked achievement shows even if it can be hidden.
    if (std::ranges::count(unlocked, id)) listed.CurrentStatus = Achievement::UNLOCKED;
    all.push_back(std::move(listed));
  }
  return all;
}

void AchievementsManager::OnGUI() {
  DebugResetLine();
  DebugDrawTextLine("Achievement Manager -------------------------------------");
  std::string first;  // two achievements share a line
  for (const auto& [id, achievement] : Achievements) {
    const std::string text = id + Formatted(": %g", std::round(achievement.Progress * 100) / 100);
    if (first.empty())
      first = text;
    else
      DebugDrawTextLine(Formatted("%-15s", std::exchange(first, "").c_str()) + text);
  }
  // With an odd number the last one has no partner and is drawn alone.
  if (!first.empty()) DebugDrawTextLine(first);
}

// ---- saving

std::unique_ptr<PersistentData> AchievementsManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<AchievementPersistenceData>();
  for (const auto& [id, achievement] : Achievements) data->achievements.push_back(achievement);
  return data;
}

void AchievementsManager::SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string&) {
  for (const Achievement& saved : dynamic_cast<const AchievementPersistenceData&>(data).achievements) {
    // An id the table lacks is kept with its progress alone; entries that the data doesn't mention
    // stay as they are.
    const auto [entry, added] = Achievements.try_emplace(saved.Id);
    Achievement& achievement = entry->second;
    if (added) {
      Log::Warning("***** AchievementsManager: SetCurrentPersistentState Achievement " + saved.Id +
                   " NOT found, creating a new one");
      achievement.Id = saved.Id;
      achievement.Progress = saved.Progress;
      continue;
    }
    const Achievement authored = std::exchange(achievement, saved);
    // A level's record is restored some frames after its objects have begun, and they may have granted this.
    if (!isloading && authored.IsGranted()) achievement.Progress = authored.Progress;
    achievement.Image = authored.Image;
    // Either side can set it, so a save made before the mark was authored gains it.
    achievement.PreserveProgressInNewGamePlus |= authored.PreserveProgressInNewGamePlus;
  }
}
