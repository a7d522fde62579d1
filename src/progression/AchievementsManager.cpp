#include "progression/AchievementsManager.h"

#include "core/EventManager.h"
#include "core/util/Text.h"
#include "engine/base/Log.h"
#include "persistence/PersistentManager.h"
#include "progression/GameModeManager.h"

DESCRIBE(Achievement,
         FIELDS(Id, Progress, Name, Description, Image, CurrentStatus, CanBeHidden, PreserveProgressInNewGamePlus))
DESCRIBE(AchievementList, FIELDS(achievementList))
DESCRIBE(AchievementsManager::AchievementPersistenceData,
         FIELDS(achievements) SAVED_AS("Framework.Managers.AchievementsManager+AchievementPersistenceData"))

// ---- one of them

void Achievement::Advance(float progress, float enough) {
  if (IsGranted() || !Core::GameModeManager->ShouldProgressAchievements()) return;
  Progress += progress;
  if (Progress >= enough) Progress = 100;
}

void Achievement::Grant() { AddProgress(100); }

// ---- by id

template <class Table>
auto* AchievementsManager::Find(Table& achievements, const std::string& achievementId, std::string_view operation) {
  const auto found = achievements.find(UpperCase(achievementId));
  if (found != achievements.end()) return &found->second;
  engine::Note(std::string(operation) +
               ": Achievements does not contains achievement with id: " + UpperCase(achievementId));
  return decltype(&found->second)(nullptr);
}

void AchievementsManager::AddAchievementProgress(const std::string& achievementId, float progress) {
  if (!Core::GameModeManager->ShouldProgressAchievements()) return;
  Achievement* found = Find(Achievements, achievementId, "AddAchievementProgress");
  if (!found) return;
  found->AddProgress(progress);
  engine::Note("AddAchievementProgress: achievement with id: " + found->Id +
               Formatted(" has been added a progress of: %g and now has a total of: %g", progress, found->Progress));
}

void AchievementsManager::GrantAchievement(const std::string& achievementId) {
  if (!Core::GameModeManager->ShouldProgressAchievements()) return;
  Achievement* found = Find(Achievements, achievementId, "GrantAchievement");
  if (!found) return;
  engine::Note("GrantAchievement: achievement with id: " + found->Id +
               (found->IsGranted() ? " try to grant but it was granted." : " has been granted."));
  found->Grant();
}

bool AchievementsManager::CheckAchievementGranted(const std::string& achievementId) const {
  const Achievement* found = Find(Achievements, achievementId, "CheckAchievementGranted");
  return found && found->IsGranted();
}

float AchievementsManager::CheckAchievementProgress(const std::string& achievementId) const {
  const Achievement* found = Find(Achievements, achievementId, "CheckAchievementProgress");
  return found ? found->Progress : 0;
}

void AchievementsManager::CheckFlagsToGrantAC19() {
  constexpr int kBones = 44;
  for (int number = 1; number <= kBones; ++number)
    if (!Core::Events->GetFlag(Formatted("CO%02d_OWNED", number))) return;
  GrantAchievement("AC19");
}

void AchievementsManager::CheckProgressToAC46() {
  const auto found = Achievements.find("AC46");
  if (found == Achievements.end()) return;
  const float more = Core::Persistence->PercentCompleted() - found->second.Progress;
  if (more > 0) found->second.AddProgress(more);
}

void AchievementsManager::PrepareForNewGamePlus() {
  for (auto& [id, achievement] : Achievements) {
    if (achievement.IsGranted() || achievement.PreserveProgressInNewGamePlus) continue;
    engine::Note("Reset achievement " + id + " for a new game plus");
    achievement.Reset();
  }
}

// ---- saving

void AchievementsManager::Initialize() { ResetPersistence(); }
void AchievementsManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

void AchievementsManager::ResetPersistence() {
  Achievements.clear();
  for (const AchievementList* list : engine::Assets::All<AchievementList>("Achievements/"))
    for (const Achievement& achievement : list->achievementList) Achievements[achievement.Id] = achievement;
}

std::unique_ptr<PersistentData> AchievementsManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<AchievementPersistenceData>();
  for (const auto& [id, achievement] : Achievements) data->achievements.push_back(achievement);
  return data;
}

void AchievementsManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  for (const Achievement& saved : dynamic_cast<const AchievementPersistenceData&>(data).achievements) {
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
    achievement.Image = authored.Image;
    achievement.PreserveProgressInNewGamePlus |= authored.PreserveProgressInNewGamePlus;
  }
}
