#pragma once
#include "engine/interface/ScrollView.h"
#include "engine/interface/Text.h"
#include "ui/controls/BaseMenuScreen.h"
#include "ui/controls/MenuAxis.h"

// The notes of one version.
class PatchNotesElement : public engine::Component {
  COMPONENT(PatchNotesElement, engine::Component)
  // Authored, or found by GetReferences.
  engine::Ref<engine::Text> versionText;
  std::vector<engine::Ref<engine::Object>> newIndicators;
  std::vector<engine::Ref<engine::Text>> patchNotesTexts;
  engine::Colour colorOn, colorOff;  // of the texts while the version is new, and afterwards

  void DisplayAsNew() { Display(true); }
  void DisplayAsSeen() { Display(false); }
  void GetReferences();  // by the names "Version", "NewIndicator" and "Text"

 protected:
  void Wake() override { GetReferences(); }

 private:
  void Display(bool isNew);
};

// Lists the notes of all versions. Closing it marks them as seen.
class PatchNotesWidget : public BaseMenuScreen, public ButtonReader {
  COMPONENT(PatchNotesWidget, BaseMenuScreen)
  // Authored.
  engine::Ref<engine::Object> contentTransform;
  engine::Ref<engine::ScrollView> scrollRect;  // its bar follows it
  std::vector<engine::Ref<engine::Object>> gameObjectsToHide;
  std::vector<engine::Ref<PatchNotesElement>> patchNotesElements;

  bool isOpen = false;

  void Open() override;
  void Close() override;
  bool TakesButtons() const override { return isOpen; }
  void TouchClose() { touchClose = true; }
  void ProcessScrollInput(float scrollAxis);  // in every frame
  void ScrollContent(float scrollAxis, float scrollingSpeed);

 protected:
  void Tick() override;

 private:
  static constexpr int maxNumberOfSkippedFrames = 3;
  static constexpr float axisThreshold = 0.3f;
  static constexpr float delaySecondsForFastScroll = 1, delaySecondsForVeryFastScroll = 2;
  // Shares of the whole list.
  static constexpr float slowScrollingSpeed = 0.004f, fastScrollingSpeed = 0.01f, veryFastScrollingSpeed = 0.02f;

  bool touchClose = false;
  AxisRepeat _repeat;
};
