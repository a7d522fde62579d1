#pragma once
#include "engine/scene/Component.h"

// Holds the positions and sizes of the touch controls, and writes them as two strings for the options file:
// "(412.50, 180.25, 0.00)&(…)", an entry for each control.
class TouchRemapManager : public engine::Component {
  COMPONENT(TouchRemapManager, engine::Component)
  static inline engine::Ref<TouchRemapManager> Instance;

  // Authored.
  std::vector<engine::Ref<engine::Object>> touchRemappers;  // the controls; saved layouts go by their order
  std::string tabletDefaultPositionData, tabletDefaultScaleData;
  glm::vec2 targetTabletResolution{2048, 1536};  // for which those places were chosen

  bool MoveToTouchPosition = true;  // the stick jumps to where the thumb lands
  static bool TabletMode();         // the screen is narrower than 16 by 9

  std::string SerializePositionData() const;
  std::string SerializeScaleData() const;
  // A text for another number of controls changes nothing.
  void DeserializePositionData(std::string_view serializedData);
  void DeserializeScaleData(std::string_view serializedData);
  // On a tablet only.
  void LoadDefaultTabletPositionData();
  void LoadDefaultTabletScaleData();

 protected:
  void Wake() override { Instance = this; }

 private:
  static constexpr char VECTOR_SEPARATOR = '&';

  template <class Getter>
  std::string Serialize(Getter get) const;
  template <class Setter>
  void Deserialize(std::string_view text, Setter set);

  glm::vec2 screenFactor{1};
};
