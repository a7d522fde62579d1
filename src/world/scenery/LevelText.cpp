#include "core/Core.h"
#include "engine/picture/TextRenderer.h"
#include "engine/texts/Texts.h"
#include "localization/LocalizationManager.h"

// Writes a term into the TextRenderer beside it, in the current language.
class LevelText : public engine::Component {
  COMPONENT(LevelText, engine::Component)
  std::string term;  // authored

 protected:
  void OnEnable() override {
    engine::Texts::OnLanguageChanged.Add(this, &LevelText::Write);
    Write();
  }
  void OnDisable() override { engine::Texts::OnLanguageChanged.Remove(this, &LevelText::Write); }

 private:
  void Write() { Need<engine::TextRenderer>().text = Core::Localization->Get(term); }
};

DESCRIBE(LevelText, FIELDS(term))
