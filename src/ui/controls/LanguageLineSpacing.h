#pragma once
#include "engine/interface/Text.h"

// Widens the line spacing of its object's Text in the languages that GameConstants lists: by a factor for a plain text,
// by added points for a rich one.
class LanguageLineSpacing : public engine::Component {
  COMPONENT(LanguageLineSpacing, engine::Component)
 protected:
  void Begin() override;

 private:
  void Apply();

  engine::Ref<engine::Text> textComponent;
  float textLineSpacing = 1, textMeshProLineSpacing = 0;  // the factor and the added points, as authored
};
