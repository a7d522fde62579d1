#pragma once
#include "ui/controls/BasicUIBlockingWidget.h"

class NewMainMenu;
class NewMapMenuWidget;
class OptionsWidget;

// The pause menu: it cross-fades between the map and the options. Closed, it is parked off the screen and stays active.
class PauseWidget : public BasicUIBlockingWidget {
  COMPONENT(PauseWidget, BasicUIBlockingWidget)
  enum class ChildWidgets { MAP, OPTIONS };
  enum class MapModes { SHOW, TELEPORT };

  // Authored.
  engine::Ref<NewMapMenuWidget> MapWidget;
  engine::Ref<::OptionsWidget> OptionsWidget;
  float alphaDurantionChild = 0.2f;  // seconds of the cross-fade

  ChildWidgets CurrentWidget = ChildWidgets::MAP;
  ChildWidgets InitialWidget = ChildWidgets::MAP;  // OPTIONS is for the main menu: back then closes them
  MapModes InitialMapMode = MapModes::SHOW;

  void ReadOptionConfigurations();
  void PopulateMainMenu(NewMainMenu* mainmenu);
  bool IsActive() const override { return isActive; }
  bool TakesInput() const { return isActive && !(IsFading && _hasOpened); }  // not while it closes
  bool TakesOptionsInput() const { return TakesInput() && CurrentWidget == ChildWidgets::OPTIONS; }

  // ---- buttons, routed by UIController
  bool GoBack() override;
  bool ChangeToOptions();  // false if it can't
  void CenterView();
  void SubmitPressed();
  void UITabLeft();
  void UITabRight();

 protected:
  void OnWidgetInitialize() override;
  void OnWidgetShow() override;
  void OnWidgetHide() override;
  void Activate() override;
  void Deactivate() override;
  void Tick() override;

 private:
  bool OnMap() const { return CurrentWidget == ChildWidgets::MAP; }
  void SwitchElements();
  void EndFading();

  engine::Ref<NewMainMenu> parentMainMenu;
  engine::Ref<engine::Group> canvasMap, canvasOptions;
  bool isFadingChild = false, isActive = false;
  bool _hasOpened = false;  // its fade in has ended
};
