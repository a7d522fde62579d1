/*
 * Opens, closes and cross-fades a menu with two children, the map and the options. CurrentWidget
 * says which child is in front, and button presses are routed by it; InitialWidget says where an
 * opening starts and, later, how the menu is left. SwitchElements reads CurrentWidget, so
 * ChangeToOptions and GoBack set it first, and EndFading switches the faded child off. Tick keeps
 * the canvas's input flags in step with TakesInput.
 */
#include "ui/menus/PauseWidget.h"

#include "engine/animation/StateBehaviour.h"
#include "engine/tween/Tween.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "player/PlatformCharacterInput.h"
#include "ui/map/NewMapMenuWidget.h"
#include "ui/menus/OptionsWidget.h"
#include "ui/menus/title/NewMainMenu.h"

DESCRIBE(PauseWidget, FIELDS(MapWidget, OptionsWidget, alphaDurantionChild))

// ---- opening and closing

void PauseWidget::OnWidgetInitialize() {
  InitialWidget = ChildWidgets::MAP;
  InitialMapMode = MapModes::SHOW;
}

void PauseWidget::ReadOptionConfigurations() { OptionsWidget->Initialize(); }
void PauseWidget::PopulateMainMenu(NewMainMenu* mainmenu) { parentMainMenu = mainmenu; }

void PauseWidget::Activate() {
  BasicUIBlockingWidget::Activate();
  Host().SetLocalPosition({0, 0, 0});
  Need<engine::Canvas>().SetEnabled(true);
  GetCanvas()->interactable = GetCanvas()->touchable = isActive = true;
  // Until Tick has seen the fade in end, TakesInput lets presses through although IsFading is
  // true; after that, a fade is taken for the closing one and blocks them.
  _hasOpened = false;
}

void PauseWidget::Deactivate() {
  Host().SetLocalPosition({0, 1000, 0});
  Need<engine::Canvas>().SetEnabled(false);
  GetCanvas()->interactable = GetCanvas()->touchable = isActive = false;
}

void PauseWidget::OnWidgetShow() {
  canvasMap = MapWidget->Get<engine::Group>();
  canvasOptions = OptionsWidget->Get<engine::Group>();
  CurrentWidget = InitialWidget;
  isFadingChild = false;
  for (const auto& child : {canvasMap, canvasOptions}) {
    // Equal truth values mean shown: with the options current, the map gives true == false and is
    // hidden, while the options give false == false and are shown.
    const bool shown = (child == canvasMap) == OnMap();
    engine::Tween::Kill(*child);
    child->alpha = shown ? 1 : 0;
    child->interactable = child->touchable = shown;
    child->Host().SetActive(shown);
  }
  MapWidget->Initialize();
  OptionsWidget->Initialize();
  if (OnMap()) return MapWidget->OnShow(InitialMapMode);
  OptionsWidget->OnShow(true);
}

// These steps are not in GoBack, since the pause button closes the menu without calling it.
void PauseWidget::OnWidgetHide() {
  if (const engine::Object* selected = engine::Interface::Selected(); selected && selected->IsWithin(Host()))
    engine::Interface::Select(nullptr);
  OptionsWidget->OnHide();
  // The exchange tests how this opening began and resets it in one step, so the next one starts on
  // the map unless InitialWidget is set again. CurrentWidget isn't asked: closing from options
  // that were reached through the map still calls MapWidget->GoBack.
  if (std::exchange(InitialWidget, ChildWidgets::MAP) == ChildWidgets::MAP)
    MapWidget->GoBack();
  else if (parentMainMenu)
    parentMainMenu->EnableMenuButtonsNav();
}

void PauseWidget::Tick() {
  if (!isActive) return;
  if (!IsFading) _hasOpened = true;
  GetCanvas()->interactable = GetCanvas()->touchable = TakesInput();
}

// ---- between map and options

bool PauseWidget::ChangeToOptions() {
  if (!OnMap() || MapWidget->CurrentMapMode == MapModes::TELEPORT || !TakesInput()) return false;
  CurrentWidget = ChildWidgets::OPTIONS;
  SwitchElements();
  return true;
}

// During a cross-fade the press is swallowed. Otherwise the options get it first and may just
// leave a page; when they return false, the menu returns to the map, or returns false itself if it
// was opened on the options.
bool PauseWidget::GoBack() {
  if (isFadingChild) return true;
  if (OnMap()) return MapWidget->GoBack();
  if (OptionsWidget->GoBack()) return true;
  if (InitialWidget == ChildWidgets::OPTIONS) return false;
  CurrentWidget = ChildWidgets::MAP;
  SwitchElements();
  return true;
}

void PauseWidget::SwitchElements() {
  isFadingChild = true;
  engine::Group& coming = *(OnMap() ? canvasMap : canvasOptions);
  engine::Group& leaving = *(OnMap() ? canvasOptions : canvasMap);
  for (engine::Group* child : {&coming, &leaving}) {
    // Without this, an older fade could end during the new one, and its EndFading would cut that
    // short.
    engine::Tween::Kill(*child);
    child->Host().SetActive(true);
    child->interactable = child->touchable = child == &coming;
  }
  if (OnMap()) {
    // The selection may still be an entry of the options, which are leaving.
    engine::Interface::Select(nullptr);
    MapWidget->OnShow(InitialMapMode);
  } else {
    TouchControllerVisibility::HideMapController();
    OptionsWidget->OnShow(false);
  }
  engine::Tween::Alpha(coming, 1, alphaDurantionChild, {.realTime = true});
  engine::Tween::Alpha(leaving, 0, alphaDurantionChild,
                       {.realTime = true, .onComplete = {this, &PauseWidget::EndFading}});
}

// CurrentWidget already names the child that came, so the other one is switched off.
void PauseWidget::EndFading() {
  isFadingChild = false;
  (OnMap() ? canvasOptions : canvasMap)->Host().SetActive(false);
}

// ---- the other buttons

void PauseWidget::CenterView() {
  if (OnMap()) MapWidget->CenterView();
}

void PauseWidget::SubmitPressed() {
  if (OnMap()) MapWidget->SubmitPressed();
}

void PauseWidget::UITabLeft() { OnMap() ? MapWidget->UITabLeft() : OptionsWidget->SelectPreviousTutorial(); }
void PauseWidget::UITabRight() { OnMap() ? MapWidget->UITabRight() : OptionsWidget->SelectNextTutorial(); }

// ---- for the states of a menu's animation graph

// Blocks the player while its state plays. Unused so far.
class MapMenuBehaviour : public engine::StateBehaviour {
  DESCRIBED(MapMenuBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override {
    // Remembers a block that was there on entry: the exit then sets it to true again instead of
    // lifting it.
    _inputAlreadyBlocked = Core::Input->HasBlocker(kBlocker);
  }
  void OnStateUpdate(engine::Animator&, const engine::StateInfo&) override { Core::Input->SetBlocker(kBlocker, true); }
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override {
    Core::Input->SetBlocker(kBlocker, _inputAlreadyBlocked);
  }

 private:
  static constexpr engine::NameId kBlocker = PlatformCharacterInput::PlayerInputBlocker;
  bool _inputAlreadyBlocked = false;
};
DESCRIBE(MapMenuBehaviour)

SUBCLASS(InventoryMenuBehaviour, engine::StateBehaviour)  // Unused so far.
