/*
 * Shows the result of a boss rush run and waits for the player to leave or retry. ShowHighScore
 * clears what the last run left, fills in the numbers and opens the window. Events of the
 * animation then play the sounds and set showAnimationDone, and until that is set Tick ignores
 * input. Tick settles RetryPressed, and Leave covers the screen before hiding the window.
 */
#include "ui/bossrush/BossRushRankWidget.h"

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "bosses/framework/BossFightManager.h"
#include "engine/content/Copy.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "progression/BossRushManager.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(BossRushRankWidget,
         FIELDS(CourseName, DogesText, PrayerText, BloodText, HitsText, TimeText, PrevTimeText, GradeLetter,
                CourseCompletedSuffix, CourseFailedSuffix, ButtonRetry, NewRerecord, DificultNormal, DificultHard,
                CourseImage, CoursePictures, NoFlasksText, FlaskBase, FlaskBase2, FlaskElement, FalseFade, TextUnlocked,
                winMusic, looseMusic, rankLineSfx1, rankLineSfx2, lowGradeSfx, highGradeSfx, soundOnAccept, soundOnBack)
             CALLS(OnBack, OnTouchRetry, PlayRankLineSfx1, PlayRankLineSfx2, PlayGradeSfx, MarkShowAnimationAsDone))

std::string BossRushRankWidget::TimeOf(const BossRushHighScore* record) {
  return record ? record->RunDurationInString() : "-- : -- : --";
}

void BossRushRankWidget::ShowHighScore(const BossRushHighScore& score, bool pauseGame, bool complete, bool unlockHard) {
  // The same widget serves run after run, so a choice left from the last one would close this
  // window or be reported as its answer.
  IsSelected = RetryPressed = showAnimationDone = touchRetry = touchBack = false;
  IsUnlockHard = unlockHard;
  IsFailed = !complete;
  FalseFade->alpha = TextUnlocked->alpha = 0;

  CourseName->SetTerm("UI_BossRush/" + std::string(engine::NameOf(score.CourseId)));
  CourseImage->sprite = CoursePictures[score.CourseId];
  CourseCompletedSuffix->SetActive(complete);
  CourseFailedSuffix->SetActive(!complete);
  if (NewRerecord) NewRerecord->SetActive(score.IsNewHighScore);
  ButtonRetry->SetActive(!complete);
  DificultNormal->SetActive(score.CourseMode == BossRushCourseMode::NORMAL);
  DificultHard->SetActive(score.CourseMode == BossRushCourseMode::HARD);

  ShowFlasks(score.NumFlasksUsed);
  DogesText->text = std::to_string(score.NumDodgesAchieved);
  BloodText->text = std::to_string(score.NumBloodPenancesUsed);
  HitsText->text = std::to_string(score.NumHitsReceived);
  PrayerText->text = std::to_string(score.NumPrayersUsed);
  TimeText->text = score.RunDurationInString();
  SetGrade(_grade = score.Score);
  const BossRushManager& records = *Core::BossRushManager;
  // A new best is set against the record it replaced, and any other run against the standing
  // record. TimeOf writes dashes if there is none.
  PrevTimeText->text = TimeOf(score.IsNewHighScore ? records.GetPrevHighScore(score.CourseId, score.CourseMode)
                                                   : records.GetHighScore(score.CourseId, score.CourseMode));
  FadeShow(false, pauseGame, false);
}

// Draws an icon for each flask, up to 28. With 16 used, 14 fill the first row at 0 to 143 points
// and two stand in the second at 0 and 11. With none used, a "0" is written instead.
void BossRushRankWidget::ShowFlasks(int used) {
  constexpr int kInARow = 14;
  constexpr float kPitch = 11;  // points
  NoFlasksText->text = used > 0 ? "" : "0";
  // Removes the icons of the last run. The loop ends because Destroy takes the child out of the
  // row at once.
  for (const Part& row : {FlaskBase, FlaskBase2})
    while (!row->Children().empty()) row->Children().front()->Destroy();
  for (int flask = 0; flask < std::min(used, 2 * kInARow); ++flask)
    engine::Copy(*FlaskElement, flask < kInARow ? FlaskBase : FlaskBase2)
        .Get<engine::ScreenRect>()
        ->SetAt({float(flask % kInARow) * kPitch, 0});
}

// ---- sounds

void BossRushRankWidget::PlayRankLineSfx1() { Core::Audio->PlaySfx(rankLineSfx1); }
void BossRushRankWidget::PlayRankLineSfx2() { Core::Audio->PlaySfx(rankLineSfx2); }
// The names are crossed: lowGradeSfx is the sound of the best grades.
void BossRushRankWidget::PlayGradeSfx() {
  // Relies on the grades being declared from worst to best.
  Core::Audio->PlaySfx(_grade >= BossRushCourseScore::S_MINUS ? lowGradeSfx : highGradeSfx);
}

engine::Sequence BossRushRankWidget::PlayBossRushRankAudio(bool complete) {
  if (const auto* fight = engine::Scene::FindAny<BossFightManager>(); fight && fight->Audio)
    fight->Audio->StopBossTrack();
  co_await engine::Seconds(0.2f);
  // With no track named, the ambient music is left as it is.
  if (const std::string& track = complete ? winMusic : looseMusic; !track.empty())
    Core::Audio->Ambient->SetSceneParams(track, "", {}, "");
}

// ---- leaving

void BossRushRankWidget::Tick() {
  if (IsFading || IsSelected || !showAnimationDone || FadeWidget::instance->Fading()) return;
  const engine::InputPlayer& player = engine::Input::Player();
  // Retry exists after a lost run alone. After a won one, submit does nothing and back is the way
  // out.
  const bool retry = IsFailed && (touchRetry || player.WentDown(InputActions::UI_Submit));
  if (!retry && !touchBack && !player.WentDown(InputActions::UI_Back)) return;
  RetryPressed = retry;
  IsSelected = true;
  // Stops the on-screen buttons from registering while the window leaves.
  showAnimationDone = false;
  Core::Audio->PlaySfx(retry ? soundOnAccept : soundOnBack);
  Start(Leave());
}

// Waits run in real time because the game may be paused. The notice fades in during its four
// seconds, so it stands at full strength for about 3.6.
engine::Sequence BossRushRankWidget::Leave() {
  constexpr float kToBlack = 0.5f, kNoticeFadeIn = 0.4f, kNoticeSeconds = 4;
  if (IsUnlockHard) {
    const engine::Tween black = engine::Tween::Alpha(*FalseFade, 1, kToBlack, {.realTime = true});
    co_await black;
    engine::Tween::Alpha(*TextUnlocked, 1, kNoticeFadeIn, {.realTime = true});
    co_await engine::RealSeconds(kNoticeSeconds);
  }
  // Hide runs when the fade is complete, so the window goes unseen.
  FadeWidget::instance->Fade(true, 1, 0, {this, &BossRushRankWidget::Hide});
}
