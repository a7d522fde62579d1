#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "levels/LevelManager.h"
#include "ui/extras/ModeUnlockedWidget.h"
#include "ui/inventory/NewInventoryWidget.h"
#include "ui/menus/OptionsWidget.h"
#include "ui/overlays/KneelPopUpWidget.h"

class AbandonPenitenceWidget;
struct Achievement;
class AlmsWidget;
class BasicUIBlockingWidget;
class BossHealth;
struct BossRushHighScore;
class BossRushRankWidget;
class ChoosePenitenceWidget;
class ConfirmationWidget;
class DialogWidget;
class Entity;
class ExtrasMenuWidget;
class FadeWidget;
class FullMessageWidget;
class GameplayWidget;
class GlowWidget;
class IntroDemakeWidget;
enum class ItemType;
class NewMainMenu;
class PatchNotesWidget;
class PauseWidget;
class PopUpWidget;
class PopupAchievementWidget;
class QuoteWidget;
class SubtitleWidget;
class TeleportWidget;
class UnlockWidget;
class UpgradeFlasksWidget;
class Zerizazu;

// The hub of the interface. The rest of the game shows and hides screens through it, and it routes the menu buttons to
// the screen that is open. To add one, see docs/screen.md.
class UIController : public engine::Component {
  COMPONENT(UIController, engine::Component)
  // The screen of that class, found on the canvas when it is first asked for.
  template <class T>
  static const engine::Ref<T>& Screen() {
    static engine::Ref<T> found;
    if (!found) found = instance->content->template GetBelow<T>(engine::Search::All);
    return found;
  }

  // The same as a field, for the screens that the hub itself shows.
  template <class T>
  struct Widget {
    T* Get() const { return Screen<T>(); }
    operator T*() const { return Get(); }
    T* operator->() const { return Screen<T>().operator->(); }
    T& operator*() const { return *Screen<T>(); }
  };
  using Callback = engine::Callback<>;

  // Authored.
  engine::Ref<engine::Object> content;  // the parent of the widgets
  engine::Ref<engine::Object> loadWidget, loadWidgetDemake;
  std::string TutorialPrayer;
  float waitTimeToShowZone = 1;  // seconds before the name of an area is shown
  std::string sfxOpenOptions = "event:/SFX/UI/ChangeTab";

  static inline engine::Ref<UIController> instance;

  Widget<GameplayWidget> gameplayWidget;
  Widget<BossHealth> bossHealth;
  Widget<GlowWidget> glowWidget;
  Widget<KneelPopUpWidget> kneelMenuWidget;
  Widget<DialogWidget> dialogWidget;
  Widget<SubtitleWidget> subtitleWidget;
  Widget<PopUpWidget> popUpWidget;
  Widget<FullMessageWidget> fullMessages;
  Widget<NewMainMenu> mainMenuWidget;
  Widget<ExtrasMenuWidget> extrasMenu;
  Widget<NewInventoryWidget> newInventoryMenu;
  Widget<PauseWidget> pauseWidget;
  Widget<AlmsWidget> almsWidget;
  Widget<TeleportWidget> teleportWidget;
  Widget<BossRushRankWidget> bossRushRankWidget;
  Widget<PatchNotesWidget> patchNotesWidget;
  Widget<UpgradeFlasksWidget> upgradeFlasksWidget;
  Widget<ChoosePenitenceWidget> choosePenitenceWidget;
  Widget<AbandonPenitenceWidget> abandonPenitenceWidget;
  Widget<IntroDemakeWidget> introDemakeWidget;
  Widget<ModeUnlockedWidget> modeUnlockedWidget;
  Widget<QuoteWidget> quoteWidget;
  Widget<ConfirmationWidget> confirmationWidget;
  Widget<UnlockWidget> unlockWidget;
  Widget<PopupAchievementWidget> popupAchievementWidget;
  Widget<FadeWidget> fadeWidget;
  engine::Ref<engine::Object> tutorialWidget;  // the parent of the tutorial page that is shown
  engine::Ref<engine::Image> fade;             // covers the screen, for level objects that cross-fade it themselves

  bool CanOpenInventory = true;       // cleared by level scripts and the arcade mode
  bool BossRushRetryPressed = false;  // the last rank screen was left with "retry"

  bool Paused() const;
  // Shows or hides the loading screen, tinted like the fade that follows it.
  void ShowLoad(bool show, LevelManager::Background background = {});

  // ---- pop-ups; with a timeToWait of 0 they stay until the player presses a button
  enum class PopupItemAction { GetObejct, GiveObject };
  void ShowPopUp(const std::string& message, const std::string& eventSound = "", float timeToWait = 0,
                 bool blockPlayer = true);
  void ShowCherubPopUp(const std::string& message, const std::string& eventSound = "", float timeToWait = 0,
                       bool blockPlayer = true);
  void ShowPopUpObjectNeeded(const std::string& itemName, const std::string& eventSound = "");
  void ShowPopUpObjectUse(const std::string& itemName, const std::string& eventSound = "");
  void ShowObjectPopUp(PopupItemAction action, const std::string& itemName, engine::Sprite* image, ItemType objType,
                       float timeToWait = 3, bool blockPlayer = false, const std::string& effect = {});
  void ShowAreaPopUp(const std::string& area, float timeToWait = 3, bool blockPlayer = false);
  engine::Sequence ShowPopUpDelayed(std::string area, float timeToShow = 1, float timeToWait = 3,
                                    bool blockPlayer = false);
  bool IsShowingPopUp() const;
  void ShowPopupAchievement(const Achievement& achievement);  // if the options allow it

  // ---- messages over the whole screen; with a negative fadeOutTime one stays until the next level has loaded
  enum class FullMensages { BossDefeated, ConfessorArea, EndBossDefeated };
  void ShowFullMessage(FullMensages message, float totalTime, float fadeInTime, float fadeOutTime);
  engine::Sequence ShowFullMessageCourrutine(FullMensages message, float totalTime, float fadeInTime,
                                             float fadeOutTime);

  // ---- kneeling
  void ShowKneelMenu(KneelPopUpWidget::Modes mode);
  void HideKneelMenu();
  void MakeKneelMenuInvisible();  // sword hearts can still be equipped
  bool CanEquipSwordHearts() const { return _canEquipSwordHearts; }
  void AllowSwordHearts(bool allowed) { _canEquipSwordHearts = allowed; }  // away from an altar
  // True for one frame. Each of them uses up the touch that it reports.
  bool IsInventoryMenuPressed();
  bool IsStopKneelPressed();
  bool IsTeleportMenuPressed();
  engine::Sequence ShowMapTeleport();           // ends when the map has closed
  engine::Sequence ShowAlmsWidgetCourrutine();  // ends when the alms screen has closed

  // ---- the inventory
  bool IsShowingInventory() const;
  bool IsInventoryClosed() const { return !IsShowingInventory(); }
  void ToggleInventoryMenu();
  void HideInventory();
  void CloseInventory() { Start(SafeGoBackInventory()); }                             // as the back button does
  void SelectTab(NewInventoryWidget::TabType tab) { newInventoryMenu->SetTab(tab); }  // for the next opening
  void ShowUnlockSKill();
  engine::Sequence ShowUnlockSKillCourrutine();  // ends when the inventory has closed

  // ---- menus
  bool IsShowingMenu() const { return IsShowingInventory() || IsPauseMenuActive(); }
  bool IsShowingScreen() const;  // one of these, or another one that blocks the game
  bool CanOpenBlockWidget() const;
  bool IsInRarazodBossfight() const;
  void ShowMainMenu(const std::string& newInitialScene = "");
  engine::Sequence ShowMainMenuToChooseBackground();
  void HideMainMenu();
  void HidePauseMenu();
  engine::Sequence ShowOptions();  // ends when they have closed
  void ShowExtras();
  void HideExtras();
  void ShowTeleportUI();
  void HideAllNotInGameUI();
  const engine::Ref<OptionsWidget>& GetOptionsWidget() const { return OptionsWidget::Instance; }
  OptionsWidget::SCALING_STRATEGY GetScalingStrategy() const { return OptionsWidget::Instance->GetScalingStrategy(); }
  static void EnableCanvas(engine::Object& widget, bool enabled);  // its group takes input or not; the alpha stays

  // ---- for on-screen buttons
  void TouchBack() { touchBack = true; }
  void TouchOptionFromMap() { touchOptionFromMap = true; }
  void TouchTravelFromMap() { touchTravelFromMap = true; }
  void ShowJoysticksButtons();  // throws NotImplemented
  void ShowKeyboardButtons();   // likewise

  // ---- screens that open over the game and read their own input
  void ShowConfirmationWidget(const std::string& infoMessage, Callback onAccept, Callback onBack);
  void ShowConfirmationWidget(const std::string& infoMessage, const std::string& acceptMessage,
                              const std::string& dissentMessage, Callback onAccept, Callback onBack);
  void ShowQuoteWidget(float fadeInTime, float timeActive, float fadeOutTime, Callback onFinish);
  void ShowUpgradeFlasksWidget(float price, Callback onUpgradeFlask, Callback onContinueWithoutUpgrading);
  void ShowChoosePenitenceWidget(Callback onChoosingPenitence, Callback onContinueWithoutChoosingPenitence);
  bool isChoosePenitenceWidgetOpen() const;
  void ShowAbandonPenitenceWidget(Callback onAbandoningPenitence, Callback onContinueWithoutAbandoningPenitence);
  bool isAbandonPenitenceWidgetOpen() const;
  void ShowPatchNotes();
  bool IsPatchNotesShowing() const;
  void ShowIntroDemakeWidget(Callback onAccept);
  void HideIntroDemakeWidget();
  void ShowModeUnlockedWidget(ModeUnlockedWidget::ModesToUnlock modeUnlocked);
  void HideModeUnlockedWidget();
  bool IsModeUnlockedShowing() const;

  // ---- unlocks and tutorials
  engine::Object* GetUnlockRoot() const;
  bool IsUnlockActive() const { return GetUnlockRoot() && GetUnlockRoot()->ActiveSelf(); }
  void ShowUnlockPopup(const std::string& unlockId);
  engine::Sequence ShowUnlock(std::string unlockId, bool blockPlayer = true);
  engine::Object* GetTutorialRoot() const { return tutorialWidget; }
  bool IsTutorialActive() const { return tutorialWidget && tutorialWidget->ActiveSelf(); }
  void CheckPrayerTutorial();  // shows it once the player has equipped his first prayer

  // ---- boss rush
  // Ends when the rank screen has closed; BossRushRetryPressed then tells how.
  engine::Sequence ShowBossRushRanksAndWait(const BossRushHighScore& score, bool pauseGame, bool complete,
                                            bool unlockHard);
  void PlayBossRushRankAudio(bool complete);
  void ShowBossRushTimer();
  void HideBossRushTimer();

  // ---- the in-game display
  void ShowBossHealth(Entity& entity);
  void HideBossHealth();
  void ShowPurgePoints();
  void HidePurgePoints();
  void UpdatePurgePoints();
  void UpdateGuiltLevel(bool whenDead);
  void NotEnoughFervour();
  void ShowGameplayLeftPart();
  void HideGameplayLeftPart();
  void ShowGameplayRightPart();
  void HideGameplayRightPart();
  void ShowVevidaTimer();
  void HideVevidaTimer();
  void SetVevidaTimerTargetTime(float targetTime);
  void StartVevidaTimer();
  void StopVevidaTimer();
  void ShowGlow(engine::Colour haloColor, float haloDuration);
  GlowWidget* GetGlow() const;
  DialogWidget* GetDialog() const;
  SubtitleWidget* GetSubtitleWidget() const;

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  void CreateWidgets();
  void OnZerizazuReady(Zerizazu* zerizazu);
  void OnDead();
  bool SaveBeforeLeaving();
  void OnClosing();
  void OnPadLeaving(engine::Controller& pad);
  engine::Sequence PauseWithoutPad();
  void OnBeforeLevelLoad(Level* oldLevel, Level* newLevel);
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void FadeHideBlockingWidgets();
  static void CloseConsole();
  bool IsPauseMenuActive() const;

  // The steps of routing. Each answers true if it has used up this frame's input.
  bool RouteDialog();
  bool RouteBack();
  bool RoutePauseMenu();
  bool RouteInventory();
  bool RouteAlms();
  bool RouteInventoryButton();
  void RoutePauseButton();
  void OpenPauseMenu();
  void ShowPauseMenu();
  void ClosePauseMenu();
  void ShowMenuForbidden();
  engine::Sequence SafeGoBackInventory();
  engine::Sequence SafeGoBackExtras();

  std::vector<engine::Ref<BasicUIBlockingWidget>> allUIBLockingWidgets;
  engine::SequenceHandle _areaDue;  // its name will be shown
  bool _canEquipSwordHearts = false;
  bool touchBack = false, touchOptionFromMap = false, touchTravelFromMap = false;
  bool firstRun = true;
};
