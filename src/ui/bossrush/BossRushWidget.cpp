/*
 * Leads the player through three pages, save slot, course and difficulty, to the start of a boss
 * rush. SetState shows one page and hides the others; OptionSelected stores the choice on the
 * current page and updates the accept button. OptionPressed moves one page on, or from the last
 * page fades out to Confirm, and back in Tick goes the other way. PopulateMainMenu has to come
 * before the widget is shown, since the slot list is handed that menu.
 */
#include "ui/bossrush/BossRushWidget.h"

#include "audio/FMODAudioManager.h"
#include "core/util/Text.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "progression/BossRushManager.h"
#include "ui/bossrush/BossRushRankWidget.h"
#include "ui/controls/MenuAxis.h"
#include "ui/controls/MenuButton.h"
#include "ui/menus/title/NewMainMenu.h"
#include "ui/menus/title/SelectSaveSlots.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(BossRushWidget, FIELDS(SlotSelector, CourseSelector, DifficultySelector, selectSaveSlotsWidget, soundOnAccept,
                                soundOnBack, soundOnMove, CoursesRoot, CourseButtons, ResumeButtons, LeftArrowGO,
                                RightArrowGO, AcceptButton, AcceptButtonDisabled, HowToUnlockText, NormalModeText,
                                HardModeText, NormalRankMedal, HardRankMedal, HardModeButton, ModeMarkers)
                             CALLS(OptionSelected, OptionPressed, OptionSelectedTouch, OnMove, OnAccept, OnBack))

static constexpr int kCourseCount = int(std::size(kBossRushCourses));

static bool IsCourseOpen(BossRushCourseId id) {
  return std::ranges::count(Core::BossRushManager->GetUnlockedCourses(), id);
}

// ---- pages

void BossRushWidget::PopulateMainMenu(NewMainMenu* mainMenu) { parentMainMenu = mainMenu; }

void BossRushWidget::OnWidgetInitialize() {
  for (const auto& page : {SlotSelector, CourseSelector, DifficultySelector}) page->InitializeWidget();
}

// Starts from the first slot and course, whatever was chosen last time. The mode isn't reset here
// because SetState does so on entering the difficulty page.
void BossRushWidget::OnWidgetShow() {
  IsAllSelected = _confirmed = touchBack = false;
  CurrentSlot = touchSelectedCourse = 0;
  OnWidgetInitialize();
  SetState(States::Slot);
}

void BossRushWidget::SetState(States state) {
  CurrentState = state;
  // The pages are listed in the order of States, which the index is cast to. A new state needs its
  // page at the same place in this list.
  for (int index = 0; const auto& page : {SlotSelector, CourseSelector, DifficultySelector})
    States(index++) == state ? page->FadeShow(false, false, false) : page->FadeHide();
  if (state == States::Slot) {
    selectSaveSlotsWidget->Clear();
    selectSaveSlotsWidget->SetAllData(parentMainMenu, SelectSaveSlots::SlotsModes::BossRush);
  }
  // The difficulty page opens on NORMAL even if HARD was chosen before going back. The slot and
  // the course are remembered between pages.
  if (state == States::Difficulty) SelectedMode = BossRushCourseMode::NORMAL;
  // Selects again on the new page, so that its markers and the accept button don't show the state
  // of the page before.
  OptionSelected(Selected());
}

// True when no page is fading, which is the opposite of what the name suggests.
bool BossRushWidget::CheckFading() const {
  return !SlotSelector->IsFading && !CourseSelector->IsFading && !DifficultySelector->IsFading;
}

void BossRushWidget::ShowCourses() {
  for (int place = 0; place < kCourseCount; ++place)
    CourseButtons.at(place)->SetData(place + 1, IsCourseOpen(kBossRushCourses[place]));
  SetState(States::Course);
}

void BossRushWidget::ShowDifficulties() {
  for (int place = 0; place < kCourseCount; ++place) {
    // There is a button for each course here too, but just the chosen one is shown, as a reminder
    // of the choice.
    ResumeButtons.at(place)->Host().SetActive(place == touchSelectedCourse);
    ResumeButtons.at(place)->SetData(place + 1, true);
  }
  HardModeButton->SetData(0, Core::BossRushManager->IsModeUnlocked(SelectedCourse, BossRushCourseMode::HARD));
  SetHighScore(*NormalModeText, *NormalRankMedal, BossRushCourseMode::NORMAL);
  SetHighScore(*HardModeText, *HardRankMedal, BossRushCourseMode::HARD);
  SetState(States::Difficulty);
}

// Without a record the medal is hidden and the time becomes dashes, put in place of the % in the
// localized text.
void BossRushWidget::SetHighScore(engine::Text& text, engine::Text& medal, BossRushCourseMode mode) const {
  const BossRushHighScore* best = Core::BossRushManager->GetHighScore(SelectedCourse, mode);
  medal.Host().SetActive(best);
  if (best) medal.text = GradeText(best->Score);
  text.text = Replaced(Core::Localization->Get("UI_BossRush/TEXT_BESTTIME"), "%", BossRushRankWidget::TimeOf(best));
}

// ---- selecting

int BossRushWidget::Selected() const {
  // OnMove adds or subtracts 1 from this number and gives it to OptionSelected. For that to work
  // on the difficulty page, NORMAL has to be 0 and HARD 1.
  return CurrentState == States::Slot     ? CurrentSlot
         : CurrentState == States::Course ? touchSelectedCourse
                                          : int(SelectedMode);
}

bool BossRushWidget::CanAccept() const {
  if (CurrentState == States::Slot) return selectSaveSlotsWidget->CanLoadSelectedSlot();
  if (CurrentState == States::Course) return IsCourseOpen(SelectedCourse);
  // NORMAL needs no test, since the course page lets nobody through with a closed course.
  return SelectedMode == BossRushCourseMode::NORMAL ||
         Core::BossRushManager->IsModeUnlocked(SelectedCourse, SelectedMode);
}

void BossRushWidget::OptionSelected(int option) {
  if (CurrentState == States::Slot) {
    // Moving past either end stays on the last valid slot: -1 becomes 0. The list must hold at
    // least one slot, because std::clamp needs its lower bound not to exceed the upper.
    CurrentSlot = std::clamp(option, 0, int(selectSaveSlotsWidget->slots.size()) - 1);
    selectSaveSlotsWidget->OnSelectedSlots(CurrentSlot);
  } else if (CurrentState == States::Course) {
    SelectCourse(std::clamp(option, 0, kCourseCount - 1));
  } else {
    SelectedMode = option > 0 ? BossRushCourseMode::HARD : BossRushCourseMode::NORMAL;
    for (int mode = 0; const auto& marker : ModeMarkers) marker->SetActive(mode++ == int(SelectedMode));
  }
  AcceptButton->SetActive(CanAccept());
  AcceptButtonDisabled->SetActive(!CanAccept());
}

void BossRushWidget::SelectCourse(int option) {
  constexpr float kPitch = 68, kFirst = 32;  // points
  touchSelectedCourse = option;
  SelectedCourse = kBossRushCourses[option];
  LeftArrowGO->SetActive(option > 0);
  RightArrowGO->SetActive(option < kCourseCount - 1);
  // Scrolls the list so that the chosen course is in place: course 0 puts the root at 32, course 1
  // at 100, course 2 at 168.
  CoursesRoot->SetAt({CoursesRoot->At().x, float(option) * kPitch + kFirst});
  const std::string hint = "UI_BossRush/LABEL_UNLOCK_" + std::string(engine::NameOf(SelectedCourse));
  const bool open = Core::BossRushManager->IsModeUnlocked(SelectedCourse, BossRushCourseMode::NORMAL);
  // In the hint, % marks a line break. An open course has no hint.
  HowToUnlockText->text = open ? "" : Replaced(Core::Localization->Get(hint), "%", "\n");
}

void BossRushWidget::OnMove(bool left) {
  if (!TakesInput()) return;
  Core::Audio->PlayOneShot(soundOnMove);
  OptionSelected(Selected() + (left ? -1 : 1));
}

void BossRushWidget::OptionSelectedTouch(int option) {
  if (!TakesInput()) return;
  // Touching the option that is already selected accepts it, so a choice by touch takes two
  // touches.
  if (option == Selected()) return OnAccept();
  Core::Audio->PlayOneShot(soundOnMove);
  OptionSelected(option);
}

// ---- taking

void BossRushWidget::OnAccept() {
  if (!TakesInput()) return;
  // The sound is chosen before OptionPressed runs, because that can change the page and with it
  // the answer of CanAccept.
  Core::Audio->PlayOneShot(CanAccept() ? soundOnAccept : soundOnBack);
  OptionPressed(Selected());
}

void BossRushWidget::OptionPressed(int option) {
  if (!TakesInput()) return;
  // A press on another option just selects it.
  if (option != Selected()) return OptionSelected(option);
  if (!CanAccept()) return;
  if (CurrentState == States::Slot) return ShowCourses();
  if (CurrentState == States::Course) return ShowDifficulties();
  // Set when the fade begins, whereas IsAllSelected waits until it has ended.
  _confirmed = true;
  FadeWidget::instance->Fade(true, 1, 0, {this, &BossRushWidget::Confirm});
}

void BossRushWidget::Confirm() {
  // Raised before Hide, so whoever sees the widget gone can tell a finished choice from a
  // cancelled one.
  IsAllSelected = true;
  Hide();
}

void BossRushWidget::Tick() {
  engine::Interface::Select(nullptr);  // a selected slot button would also react to the keys
  if (!TakesInput()) return;
  if (CurrentState == States::Slot) OptionSelected(CurrentSlot);  // does nothing while the list warns of a damaged slot
  const engine::InputPlayer& player = engine::Input::Player();
  // The touch is read and cleared in one step, so it goes back a single page. From the slot page,
  // back closes the widget.
  if (std::exchange(touchBack, false) || player.WentDown(InputActions::UI_Back)) {
    Core::Audio->PlayOneShot(soundOnBack);
    return CurrentState == States::Slot ? FadeHide() : SetState(States(int(CurrentState) - 1));
  }
  if (player.WentDown(InputActions::UI_Submit)) return OnAccept();
  // Right and down move on, left and up move back. Right and up together cancel out to 0 and
  // nothing moves.
  if (const int step = AxisFlick(InputActions::UI_Horizontal) - AxisFlick(InputActions::UI_Vertical)) OnMove(step < 0);
}
