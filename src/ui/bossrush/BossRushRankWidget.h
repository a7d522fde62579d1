#pragma once
#include <map>

#include "engine/interface/Text.h"
#include "engine/scene/Sequence.h"
#include "progression/BossRushCourse.h"
#include "ui/controls/BasicUIBlockingWidget.h"

// The end of a run of the boss rush: what it counted, its time and its grade. Its animator reveals them line by line.
class BossRushRankWidget : public BasicUIBlockingWidget {
  COMPONENT(BossRushRankWidget, BasicUIBlockingWidget)
  using Part = engine::Ref<engine::Object>;

  // Authored.
  engine::Ref<engine::Text> CourseName, DogesText, PrayerText, BloodText, HitsText, TimeText, PrevTimeText, GradeLetter;
  engine::Ref<engine::Text> NoFlasksText;  // in the place of the icons
  Part CourseCompletedSuffix, CourseFailedSuffix, ButtonRetry, NewRerecord, DificultNormal, DificultHard;
  engine::Ref<engine::Image> CourseImage;
  std::map<BossRushCourseId, engine::Ref<engine::Sprite>> CoursePictures;
  Part FlaskBase, FlaskBase2, FlaskElement;            // two rows, and the template of an icon
  engine::Ref<engine::Group> FalseFade, TextUnlocked;  // of the notice that HARD has opened
  std::string winMusic, looseMusic, rankLineSfx1, rankLineSfx2, lowGradeSfx, highGradeSfx;
  std::string soundOnAccept = "event:/SFX/UI/ChangeTab", soundOnBack = soundOnAccept;

  bool RetryPressed = false;  // how it was closed
  bool showAnimationDone = false;

  void ShowHighScore(const BossRushHighScore& score, bool pauseGame, bool complete, bool unlockHard);
  void SetGrade(BossRushCourseScore grade) { GradeLetter->text = GradeText(grade); }
  engine::Sequence PlayBossRushRankAudio(bool complete);
  static std::string TimeOf(const BossRushHighScore* record);  // dashes for none
  bool AutomaticBack() const override { return false; }

  // ---- for on-screen buttons
  void OnBack() { touchBack = showAnimationDone; }
  void OnTouchRetry() { touchRetry = showAnimationDone; }

  // ---- events of its clip
  void PlayRankLineSfx1();
  void PlayRankLineSfx2();
  void PlayGradeSfx();
  void MarkShowAnimationAsDone() { showAnimationDone = !IsSelected; }

 protected:
  void Tick() override;

 private:
  void ShowFlasks(int used);
  engine::Sequence Leave();

  BossRushCourseScore _grade = BossRushCourseScore::F_MINUS;
  bool IsUnlockHard = false, IsFailed = false, IsSelected = false;
  bool touchRetry = false, touchBack = false;
};
