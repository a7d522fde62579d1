// A run of the boss rush. BossRushRecords.cpp has its grades, records and unlocks.
#include "progression/BossRushManager.h"

#include "audio/FMODAudioManager.h"
#include "bosses/framework/PlayerHold.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Healing.h"
#include "player/prayers/FervourPenance.h"
#include "player/prayers/PrayerUse.h"
#include "progression/ColorPaletteManager.h"
#include "progression/GameModeManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "ui/overlays/FadeWidget.h"

void BossRushManager::Initialize() {
  configFile.emplace(courseData);
  // The assets are found by the name of the enum value, such as "BossRush/COURSE_A_1". CourseOf
  // looks ids up with at(), which throws for one that is not in kBossRushCourses, so a new course
  // must be added there too.
  for (const BossRushCourseId id : kBossRushCourses)
    courseScenesByCourseId[id] = engine::Assets::Get<BossRushCourse>("BossRush/" + std::string(engine::NameOf(id)));
  ZerizazuDamageArea::OnHitGlobal.Add(this, &BossRushManager::OnHit);
  ZerizazuDamageArea::OnDamagedGlobal.Add(this, &BossRushManager::OnDamaged);
  Healing::OnHealingStart.Add(this, [this] { Count(&BossRushHighScore::NumFlasksUsed); });
  FervourPenance::OnPenanceStart.Add(this, [this] { Count(&BossRushHighScore::NumBloodPenancesUsed); });
  // Prayers are hooked up on spawn, since their event belongs to the player's own PrayerCast and
  // not to a global one.
  SpawnManager::OnPlayerSpawn.Add(this, &BossRushManager::OnPlayerSpawn);
}

void BossRushManager::Update() {
  if (currentScore) currentScore->UpdateTimer();
}

bool BossRushManager::IsRunning() const {
  // currentScore outlives its run, because the results are shown from it, so the game mode has to
  // be tested as well.
  return currentScore && Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH);
}

// ---- what a run counts

void BossRushManager::Count(int BossRushHighScore::*counter) {
  // The pointer to member picks which counter of the record goes up. Events outside a run are
  // dropped here, so the handlers need no test of their own.
  if (IsRunning()) ++(*currentScore.*counter);
}

void BossRushManager::OnHit(Zerizazu& player, const Hit& hit) {
  constexpr double kSameBlow = 0.1;  // seconds, within which one blow reaches each of his colliders
  // A dodge is a hit that would have hurt, could be avoided and arrived during a dash.
  if (hit.DamageAmount <= 0 || hit.Unnavoidable || !player.IsDashing()) return;
  // The time is renewed even by a hit that is not counted, so a chain of close hits is one dodge:
  // hits at 5.00, 5.08 and 5.16 s count once, although the last comes 0.16 s after the first.
  const double before = std::exchange(_lastDodge, engine::Time::clock);
  if (engine::Time::clock - before > kSameBlow) Count(&BossRushHighScore::NumDodgesAchieved);
}

void BossRushManager::OnDamaged(Zerizazu&, const Hit& hit) {
  if (hit.DamageAmount > 0) Count(&BossRushHighScore::NumHitsReceived);
}

void BossRushManager::OnPlayerSpawn(Zerizazu* player) {
  if (!player->PrayerCast) return;
  player->PrayerCast->OnPrayerStart.Remove(this, &BossRushManager::OnPrayerStart);  // a respawn can keep the player
  player->PrayerCast->OnPrayerStart.Add(this, &BossRushManager::OnPrayerStart);
}

// ---- the start

void BossRushManager::StartCourse(BossRushCourseId courseId, BossRushCourseMode courseMode, int sourceSlot) {
  SourceSlot = sourceSlot;
  currentCourseMode = courseMode;
  // LoadCourseNextScene takes -1 as the sign to start the timer, and RechargeFonts as the sign
  // that nothing has been fought yet.
  currentCourseSceneIndex = -1;
  currentCourseId = courseId;
  Log::Debug("--- Start Course, initial slot " + std::to_string(sourceSlot));
  // The story slot is loaded first, as the base of the run. If that fails, the method leaves for
  // the main menu before the mode changes or a new record is made.
  if (SourceSlot != -1) {
    Core::Logic->ResetAllData();
    if (!Core::Persistence->LoadGameWithOutRespawn(SourceSlot)) {
      PersistentManager::ResetAutomaticSlot();
      if (Core::LevelManager->GetCurrentLevelName() != "MainMenu") return Core::Logic->LoadMenuScene(false);
      FadeWidget::instance->Fade(false, 0.5f);
      return UIController::instance->ShowMainMenu();
    }
  }
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::BOSS_RUSH);
  Log::Debug("[BossRushManager] actual slot before change to BOSSRUSH_SLOT " +
             std::to_string(PersistentManager::GetAutomaticSlot()));
  // Must come after the load and before the save: the run is then written to its own slot and the
  // story slot keeps its state. PreparePlayer runs in between, so that save already has the
  // prepared player.
  PersistentManager::SetAutomaticSlot(BOSSRUSH_SLOT);
  PreparePlayer();
  Core::Persistence->cloudSaveEnabled = true;
  Core::Persistence->SaveGame(false);
  // Id and mode are given and the other fields take their defaults, so a retry counts from zero.
  // This and the mode change must precede LoadHub, which does nothing unless IsRunning.
  currentScore = {courseId, courseMode};
  // Only asks for a draw; the next GetScenes call makes it. Courses with a set order fail the cast
  // and are left alone.
  if (auto* shuffled = dynamic_cast<BossRushRandomCourse*>(&CourseOf(courseId)))
    shuffled->RandomizeNextScenesList = true;
  LoadHub(false);
  UIController::instance->HidePurgePoints();
}

void BossRushManager::PreparePlayer() const {
  EntityStats& stats = Core::Logic->Zerizazu->Stats;
  stats.Refill();
  stats.Purge.SetToCurrentMax();
  // Set after Refill, so that the run starts without fervour whatever Refill gave.
  stats.Fervour.SetCurrent(0);
  Core::PenitenceManager->DeactivateCurrentPenitence();
  Core::InventoryManager->RemoveSword(InventoryManager::TRUE_SWORD_ID);
}

// ---- between the fights

static bool IsInHub() { return Core::LevelManager->GetCurrentLevelName() == BossRushManager::HUB_SCENE; }

// Leaves a won arena: one second of stillness, two of fading to white, then the hub. Much can
// happen in those three seconds, so the state is tested again before the level changes.
static engine::Sequence FadeToHub() {
  constexpr float kStillSeconds = 1, kFadeSeconds = 2;
  const engine::Colour clear = engine::Colour::Clear(), white = engine::Colour::White();
  const engine::Callback<bool> nobody;
  // Copied before the waits, to tell afterwards whether the player is still in the same arena.
  const std::string arena = Core::LevelManager->GetCurrentLevelName();
  Core::Audio->PlayOneShot("event:/SFX/UI/FadeToWhite");
  {
    // The hold lives as long as this block, so it is gone before the checks below, and their early
    // exits can't leave it behind.
    const PlayerHold hold("BOSS_RUSH_WON", {.shielded = true});  // no menu may be open when the level changes
    co_await engine::RealSeconds(kStillSeconds);
    co_await FadeWidget::instance->FadeCoroutine(clear, white, kFadeSeconds, true, nobody);
  }
  // The player may have died with the boss, or the console may have changed the level.
  if (!Core::BossRushManager->IsRunning() || Core::LevelManager->GetCurrentLevelName() != arena) co_return;
  if (Core::Logic->Zerizazu->Status.Dead) co_return;
  Core::LevelManager->ChangeLevel(BossRushManager::HUB_SCENE, false, false, false, white);
}

void BossRushManager::LoadHub(bool whiteFade) {
  if (!IsRunning()) return;
  // The spawn is set up before the level change, which relies on it to place the player in the
  // hub.
  Core::SpawnManager->InitialScene = HUB_SCENE;
  Core::SpawnManager->SetInitialSpawn(HUB_SCENE);
  Core::SpawnManager->PrepareForBossRush();
  Core::LevelManager->ActivatePrecachedScene();
  Core::SpawnManager->FirstSpanw = true;
  // In the hub itself nothing is loaded. The white fade runs as a sequence of its own, so the
  // lines below are done while the arena may still be on screen.
  if (!IsInHub()) whiteFade ? void(Core::Instance()->Start(FadeToHub())) : Core::LevelManager->ChangeLevel(HUB_SCENE);
  UIController::instance->AllowSwordHearts(true);
  RechargeFonts();
}

static engine::Sequence ShowRecharge(engine::Ref<engine::Object> effect, glm::vec3 place) {
  // RechargeFonts can start this before the hub is reached. The wait also ends with the run, or
  // the sequence would linger; hence the second test of the hub before the effect is shown.
  co_await engine::Until([] { return IsInHub() || !Core::BossRushManager->IsRunning(); });
  co_await engine::Seconds(1);
  if (effect && IsInHub()) TakeFromPool(effect, place, {1, 0, 0, 0}, 1);
}

void BossRushManager::RechargeFonts() const {
  const BossRushCourse& course = CourseOf(currentCourseId);
  if (currentCourseSceneIndex < 0) return;
  // The index still points at the fight just left, as it moves on only in LoadCourseNextScene. For
  // a random course this is a place in the drawn order.
  const std::string& fought = Scenes().at(currentCourseSceneIndex);
  if (!std::ranges::count(course.GetFontRechargingScenes(), fought)) return;
  const auto recharge = [](const char* flag, engine::Object* effect, glm::vec3 place) {
    // A font whose flag is not set needs no recharge and shows no effect. Clearing the flag at
    // once refills it, and the effect follows later as mere show.
    if (!Core::Events->GetFlag(flag)) return;
    Core::Events->SetFlag(flag, false);
    Core::Instance()->Start(ShowRecharge(effect, place));
  };
  recharge(HEALTH_FONT_FLAG, course.healthFontRechargingVfx, {-2, -2.5f, 0});
  recharge(FERVOUR_FONT_FLAG, course.fervourFontRechargingVfx, {2, -2.5f, 0});
}

void BossRushManager::LoadCourseNextScene() {
  // For a random course, the first call of Scenes() after StartCourse makes the draw.
  if (!IsRunning() || Scenes().empty()) return;
  // The clock starts when the player leaves for the first fight, not in StartCourse, so preparing
  // in the hub costs no time. It then runs through later visits to the hub until EndCourse.
  if (currentCourseSceneIndex == -1) {
    currentScore->IsTimerActive = true;
    UIController::instance->ShowBossRushTimer();
  }
  // At the last scene neither the index nor the count moves, and the teleport below leads to that
  // scene again.
  if (currentCourseSceneIndex == int(Scenes().size()) - 1) {
    Log::Error("Course has already reached its final scene! Use EndCourse instead.");
  } else {
    ++currentCourseSceneIndex;
    ++currentScore->NumScenesCompleted;
  }
  Core::SpawnManager->Teleport("TELEPORT_" + Scenes()[currentCourseSceneIndex]);
  UIController::instance->AllowSwordHearts(false);
}

void BossRushManager::LoadLastScene() {
  if (!IsRunning()) return;
  // One place before the last, since LoadCourseNextScene steps on by one: with five scenes, 3
  // becomes 4. A course of one scene gives -1, which starts the timer as usual.
  currentCourseSceneIndex = std::max(int(Scenes().size()) - 2, -1);
  LoadCourseNextScene();
}

bool BossRushManager::IsLastScene() const {
  return !Scenes().empty() && Scenes().back() == Core::LevelManager->GetCurrentLevelName();
}

// ---- the end

void BossRushManager::EndCourse(bool completed) {
  using enum ::BossRushCourseMode;
  // The change to MENU below makes this test fail for a second call, so a run can't be ended
  // twice.
  if (!IsRunning()) return;
  // Adds 1 for a win and 0 for a defeat.
  currentScore->NumScenesCompleted += completed;
  // UnlockCourse is true the first time only, so the results announce the hard mode once. The
  // conditions before it keep a failed or hard run from unlocking anything.
  const bool unlockHard = completed && currentCourseMode == NORMAL && courseData.UnlockCourse(currentCourseId, HARD);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::MENU);
  currentScore->IsTimerActive = false;
  UIController::instance->HideBossRushTimer();
  UIController::instance->AllowSwordHearts(false);
  // The grade must be known before the record is compared, and the comparison sets IsNewHighScore
  // in currentScore for the results screen.
  currentScore->CalculateScoreObtained(completed);
  // Gives a course without an entry one in which the played mode is open. The operator[] below
  // would otherwise create an entry with nothing unlocked.
  if (!courseData.Data.contains(currentCourseId)) courseData.UnlockCourse(currentCourseId, currentCourseMode);
  courseData.Data[currentCourseId].SetHighScoreIfBetter(currentCourseMode, *currentScore);
  configFile->SaveData();
  LogHighScoreObtained();
  Core::Instance()->Start(ShowScoreAndGoNext(completed, unlockHard));
  // Records are kept for completed runs only, so having one in hard mode means that the course was
  // won. Both palette checks come after the record is stored, so this run counts for them.
  if (currentCourseId == BossRushCourseId::COURSE_C_1 && GetHighScore(currentCourseId, HARD))
    Core::ColorPaletteManager->UnlockBossRushColorPalette();
  CheckToGrantBossRushRankSPalette();
}

engine::Sequence BossRushManager::ShowScoreAndGoNext(bool complete, bool unlockHard) {
  co_await UIController::instance->ShowBossRushRanksAndWait(*currentScore, true, complete, unlockHard);
  // A retry goes through the whole of StartCourse with the same source slot, so a story slot is
  // loaded afresh and changes from the last run are dropped. StartCourse hides the purge points
  // again, so they are brought back just on the way to the menu.
  if (UIController::instance->BossRushRetryPressed) {
    StartCourse(currentCourseId, currentCourseMode, SourceSlot);
    co_return;
  }
  UIController::instance->ShowLoad(true, engine::Colour::Black());
  Core::Logic->LoadMenuScene(false);
  UIController::instance->ShowPurgePoints();
}

void BossRushManager::LogHighScoreObtained() const {
  if (!currentScore) return;
  const auto tell = [](const char* label, const std::string& value) {
    Log::Debug("<b> - " + (label + value) + "</b>");
  };
  tell("Number of hits received: ", std::to_string(currentScore->NumHitsReceived));
  tell("Number of blood penances used: ", std::to_string(currentScore->NumBloodPenancesUsed));
  tell("Number of dodges achieved: ", std::to_string(currentScore->NumDodgesAchieved));
  tell("Number of flasks used: ", std::to_string(currentScore->NumFlasksUsed));
  tell("Number of prayers used: ", std::to_string(currentScore->NumPrayersUsed));
  tell("Run duration: ", Formatted("%g", currentScore->RunDuration));
  tell("FINAL SCORE: ", std::string(engine::NameOf(currentScore->Score)));
}
