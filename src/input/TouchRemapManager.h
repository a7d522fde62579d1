#pragma once
#include "input/TouchRemapper.h"

// Lets the player arrange the touch controls, and writes their positions and sizes as two strings for the options file:
// "(412.50, 180.25, 0.00)&(…)", an entry for each control.
class TouchRemapManager : public engine::Component {
  COMPONENT(TouchRemapManager, engine::Component)
  static inline engine::Ref<TouchRemapManager> Instance;  // none without touch controls

  // Authored.
  engine::Ref<engine::Object> gameplayController;    // stored layouts go by the order of its buttons; the stick is last
  int flaskId = -1, interactId = -1, prayerId = -1;  // their TouchButton's element
  engine::Ref<engine::Image> ghost;                  // shows where a dragged control can't go
  float joystickMaxPositionX = 0.5f;                 // as a share of the screen's width
  float scalingFactor = 1;                           // change of scale for each pixel that two fingers spread
  float minSize = 0.5f, maxSize = 2;
  std::string tabletDefaultPositionData, tabletDefaultScaleData;
  glm::vec2 targetTabletResolution{2048, 1536};  // for which those places were chosen

  engine::Event<> OnStartRemap, OnFinishRemap;
  bool Initialized = false;  // unused so far

  const std::vector<engine::Ref<TouchRemapper>>& TouchRemappers() const { return touchRemappers; }
  std::vector<engine::Ref<engine::Object>> FindButton(int id) const;
  auto FindFlaskButton() const { return FindButton(flaskId); }
  auto FindInteractButton() const { return FindButton(interactId); }
  auto FindPrayerButton() const { return FindButton(prayerId); }

  static bool TabletMode();  // the screen is narrower than 16 by 9
  bool MoveToTouchPosition() const { return joysticks.front()->moveToTouchPosition; }
  void SetMoveToTouchPosition(bool floating);  // false also puts the stick back at its first place

  // ---- editing
  bool RemapMode() const { return _remapMode; }
  void ChangeRemapMode(bool remapMode);
  void RestoreMapping();
  float JoystickMaxPositionX() const;  // in pixels
  void ShowGhost(engine::Sprite* sprite, glm::vec2 position, float size);
  void HideGhost() { ghost->Host().SetActive(false); }
  void ResetTouchRemappersColor();
  void UpdateRegions();  // the larger areas around the buttons only fit the layout for phones as it was authored

  // ---- as text
  std::string SerializePositionData();
  std::string SerializeScaleData();
  // A text for another number of controls, or with an entry that is not three finite numbers, changes nothing.
  void DeserializePositionData(std::string_view serializedData);
  void DeserializeScaleData(std::string_view serializedData);
  // On a tablet only.
  void LoadDefaultTabletPositionData();
  void LoadDefaultTabletScaleData();

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static constexpr char VECTOR_SEPARATOR = '&';

  void Pinch();
  template <class Getter>
  std::string Serialize(Getter get);
  template <class Setter>
  void Deserialize(std::string_view text, Setter set);

  std::vector<engine::Ref<TouchRemapper>> touchRemappers;
  engine::Ref<TouchJoystickRemapper> masterJoystickRemapper;
  std::vector<engine::Ref<TouchJoystick>> joysticks;
  engine::Ref<TouchRemapper> scalingTarget;
  bool _remapMode = false;
  glm::vec2 screenFactor{1};
};
