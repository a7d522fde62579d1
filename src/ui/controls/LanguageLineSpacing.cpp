/*
 * Adjusts line spacing to the current language. Begin keeps the authored values, and Apply works
 * from them at the start and after each language change.
 */
#include "ui/controls/LanguageLineSpacing.h"

#include "core/GameConstants.h"
#include "engine/texts/Texts.h"

DESCRIBE(LanguageLineSpacing)

static float OfCurrentLanguage(const std::map<std::string_view, float>& byCode, float otherwise) {
  const auto found = byCode.find(engine::Texts::Current().code);
  // An unlisted language gets the neutral value, 0 for added points or 1 for a factor.
  return found == byCode.end() ? otherwise : found->second;
}

void LanguageLineSpacing::Begin() {
  textComponent = Get<engine::Text>();
  if (!textComponent) return;
  // Apply must not start from its own last result: with a factor of 1.2, a second change would
  // make it 1.44.
  textLineSpacing = textComponent->lineSpacing;
  textMeshProLineSpacing = textComponent->addedSpacing;
  engine::Texts::OnLanguageChanged.Add(this, &LanguageLineSpacing::Apply);
  Apply();
}

void LanguageLineSpacing::Apply() {
  using namespace GameConstants;
  if (textComponent->rich)
    textComponent->addedSpacing = textMeshProLineSpacing + OfCurrentLanguage(LanguageLineSpacingTextPro, 0);
  else
    textComponent->lineSpacing = textLineSpacing * OfCurrentLanguage(LanguageLineSpacingFactor, 1);
}
