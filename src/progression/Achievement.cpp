/*
 * Applies progress to an achievement, then passes the new value to the manager, which reports it,
 * and shows the pop-up at 100; it also fills the default AC39 list and makes AC44's time test.
 */
#include "progression/Achievement.h"

#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"

DESCRIBE(Achievement,
         FIELDS(Id, Progress, Name, Description, Image, CurrentStatus, CanBeHidden, PreserveProgressInNewGamePlus))
DESCRIBE(AchievementList, FIELDS(achievementList))
DESCRIBE(EnemyIdAndName, FIELDS(id, name, hasAnotherName, otherName))
DESCRIBE(AC39Enemies, FIELDS(EnemiesList) CALLS(ResetDefaultListOfEnemies))
DESCRIBE(AC44Checker, FIELDS(MaximunMinutesForAC44))

void Achievement::Advance(float total, float enough) {
  if (IsGranted() || !Core::GameModeManager->ShouldProgressAchievements()) return;
  // IsGranted compares for equality and summed shares may end just short, so with enough at 99.99
  // both 99.995 and 120 become 100.
  Progress = total >= enough ? 100 : total;
  SetAchievementProgress(Progress);
}

void Achievement::SetAchievementProgress(float progress) const {
  Core::AchievementsManager->SetAchievementProgress(Id, progress);
  if (IsGranted() && UIController::instance) UIController::instance->ShowPopupAchievement(*this);
}

void AC39Enemies::ResetDefaultListOfEnemies() {
  EnemiesList.clear();
  for (const std::string_view id : ENEMIES_IDS_FOR_AC39) EnemiesList.emplace_back().id = id;
}

void AC44Checker::Begin() {
  const float minutes = Core::Persistence->GetCurrentTimePlayedForAC44() / 60;
  // A played time of 10740 gives 179 minutes, under 180; exactly 180 does not grant.
  if (MaximunMinutesForAC44 > minutes) Core::AchievementsManager->Achievements.at("AC44").Grant();
}
