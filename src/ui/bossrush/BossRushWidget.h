#pragma once
#include "engine/interface/Text.h"
#include "progression/BossRushCourse.h"
#include "ui/controls/BasicUIBlockingWidget.h"
#include "ui/controls/ButtonReader.h"

class BossRushButton;
class NewMainMenu;
class SelectSaveSlots;

// The menu of the boss rush: a story slot to play with, a course, a difficulty. The main menu waits until it has
// closed, and starts the run if IsAllSelected. It reads the stick itself, since locked entries can be selected too.
class BossRushWidget : public BasicUIBlockingWidget {
  COMPONENT(BossRushWidget, BasicUIBlockingWidget)
  enum class States { Slot, Course, Difficulty };
  using Buttons = std::vector<engine::Ref<BossRushButton>>;

  // Authored.
  engine::Ref<BasicUIBlockingWidget> SlotSelector, CourseSelector, DifficultySelector;
  engine::Ref<SelectSaveSlots> selectSaveSlotsWidget;
  std::string soundOnAccept = "event:/SFX/UI/ChangeTab", soundOnBack = soundOnAccept, soundOnMove = soundOnAccept;
  engine::Ref<engine::ScreenRect> CoursesRoot;  // the strip of courses, which moves
  Buttons CourseButtons, ResumeButtons;         // by kBossRushCourses; the second stand on the last page
  engine::Ref<engine::Object> LeftArrowGO, RightArrowGO, AcceptButton, AcceptButtonDisabled;
  engine::Ref<engine::Text> HowToUnlockText, NormalModeText, HardModeText;
  engine::Ref<engine::Text> NormalRankMedal, HardRankMedal;
  engine::Ref<BossRushButton> HardModeButton;
  std::vector<engine::Ref<engine::Object>> ModeMarkers;  // of the selected difficulty

  States CurrentState = States::Slot;
  bool IsAllSelected = false;
  int CurrentSlot = 0;
  BossRushCourseId SelectedCourse = BossRushCourseId::COURSE_A_1;
  BossRushCourseMode SelectedMode = BossRushCourseMode::NORMAL;

  void PopulateMainMenu(NewMainMenu* mainMenu);
  void SetSaveSlot(int slot) { CurrentSlot = slot; }
  void SetState(States state);
  bool CheckFading() const;  // true while no page fades

  // ---- an entry of the page that is shown
  void OptionSelected(int option);
  void OptionPressed(int option);
  void OptionSelectedTouch(int option);  // takes the one that is selected already
  void OnMove(bool left);
  void OnAccept();
  void OnBack() { touchBack = true; }

 protected:
  void OnWidgetInitialize() override;
  void OnWidgetShow() override;
  void Tick() override;

 private:
  int Selected() const;
  bool CanAccept() const;
  bool TakesInput() const { return CheckFading() && !IsFading && !_confirmed && !ButtonReader::AnyTakesButtons(); }
  void SelectCourse(int option);
  void ShowCourses();
  void ShowDifficulties();
  void SetHighScore(engine::Text& text, engine::Text& medal, BossRushCourseMode mode) const;
  void Confirm();

  engine::Ref<NewMainMenu> parentMainMenu;
  int touchSelectedCourse = 0;
  bool touchBack = false;
  bool _confirmed = false;  // the screen fades out
};
