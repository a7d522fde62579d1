#pragma once
#include "core/Core.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Controls.h"

class BossRushWidget;
class KeepFocus;
class SelectSaveSlots;

// The main menu: it starts a game through the list of slots, opens the other screens, and lets the player choose its
// background. Its animator shows the page that belongs to the state.
class NewMainMenu : public engine::Component {
  COMPONENT(NewMainMenu, engine::Component)
  enum class MenuState { OFF, MENU, SLOT, FADEOUT, CONFIRM, OPTIONS, CHOOSE_BACKGROUND, BOSSRUSH };
  enum class SequenceButtons { LEFT, RIGHT, UP, DOWN, DUMMY };
  using Objects = std::vector<engine::Ref<engine::Object>>;

  // Authored.
  std::string trackIdentifier;
  std::string soundOnAccept = "event:/SFX/UI/ChangeTab", soundOnBack = soundOnAccept, soundOnMove = soundOnAccept;
  std::string SkinUnlockedSFX = "event:/SFX/DEMAKE/DSkinItem";
  std::string SkinAlreadyUnlockedSFX = "event:/SFX/DEMAKE/DPlatformCollapse";
  std::string initialSceneName;  // the first level of a new game
  engine::Ref<SelectSaveSlots> selectSaveSlotsWidget;
  engine::Ref<KeepFocus> mainMenuKeepFocus;
  Objects mainMenuOptions, choosingBackgroundOptions;
  std::vector<engine::Ref<engine::Sprite>> availableBackgrounds;
  engine::Ref<engine::Image> background;
  engine::Ref<engine::Animator> backgroundAnimator;
  engine::Ref<engine::Text> backgroundLabel;
  engine::Ref<engine::Selectable> BossRushButton;
  engine::Ref<BossRushWidget> bossRushWidget;
  std::vector<engine::Ref<engine::Selectable>> AllButtons;

  static inline Core::SimpleEvent OnMenuOpen;

  MenuState State() const { return currentState; }
  bool currentlyActive() const { return currentState != MenuState::OFF; }
  void ShowMenu(const std::string& newInitialScene);  // "": a new game begins in initialSceneName
  void ShowChooseBackground();

  // ---- the entries; they act only in the state MENU
  void OptionCampain();
  void OptionBossRush();
  void OptionOptions();
  void OptionExtras();
  void OptionExitGame();

  // ---- the buttons of the background choice
  void TouchProcessMoveInput(bool movingRight);
  void TouchProcessSubmitInput();
  void TouchProcessBackInput();

  // ---- for the screens that the menu opens
  void EnableMenuButtonsNav();
  void EnableMainMenuOptions() { EnableMenuButtonsNav(); }
  void SetConfirmationDeleteFromSlot() { SetState(MenuState::CONFIRM); }
  void SetNormalModeFromConfirmation() { SetState(MenuState::SLOT); }
  void TouchCanvasDebugConsole(bool enable);
  void PlaySoundOnAccept() const;
  void PlaySoundOnBack() const;
  void PlaySoundOnMove() const;

 protected:
  void Wake() override;
  void Tick() override;
  void OnDisable() override;

 private:
  static constexpr const char *APP_SETTINGS_MAIN_MENU_BG_KEY = "main_menu_background",
                              *APP_SETTINGS_LATEST_BACKGROUND_INDEX_KEY = "latest_background_index",
                              *ANIMATOR_STATE = "STATUS";
  static constexpr int LATEST_BACKGROUND_INDEX = 3;

  void SetState(MenuState state);
  void Opened();
  void ShowMainMenuOptions();

  void SwitchButtons(bool usable, bool pictured);
  void DisableMenuButtonsNav() { SwitchButtons(false, false); }
  void DisableMenuButtonsNavForModeUnlocked();
  void EnableMenuButtonsNavForModeUnlocked();
  void UpdateButtons();

  engine::Sequence ChooseSlot();
  engine::Sequence ChooseCourse();
  engine::Sequence ShowOptions();
  engine::Sequence Darken();
  void InternalPlay();
  void ReturnFromFailure();
  bool ConvertSlot(int slot);
  void PrepareNewGame(int slot);

  void ReadStoredBackground();
  void WriteFileAppSettings() const;
  void ShowBackground();
  void ShowBackgroundChoice(bool shown);
  void CloseBackgroundChoice();
  void ReadBackgroundInput();
  void FeedSkinSequence();

  engine::Ref<engine::Animator> animator;
  MenuState currentState = MenuState::OFF;
  std::string sceneName;  // in which a new or a converted game begins
  bool mustConvertToNewgamePlus = false, isContinue = false;
  bool isChoosingBackground = false;
  int bgIndex = LATEST_BACKGROUND_INDEX;
  bool menuButtonsNavEnabled = true;
  bool ShowBossRush = false;
  size_t _flicksEntered = 0;  // of the hidden sequence
};
