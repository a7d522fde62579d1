/*
 * Chooses the languages of texts and voices, finds texts by key and turns the bracketed marks in
 * them into rich text with pictures of keys and buttons. A mark goes from ParseRichText to
 * ProcessTag and, if it names an action, on to ParseAction, which looks up what is bound to it on
 * the active controller. Pads then get a sprite name by model, keyboards one by key. ParseRichText
 * first stores the text's id and label in members, because the warnings and the measuring of
 * letters further down read them. The result holds for the controller, bindings and language of
 * that moment, so a text has to be parsed again when one of them changes.
 */
#include "presentation/LocalizationManager.h"

#include <algorithm>

#include "core/GameConstants.h"
#include "core/Text.h"
#include "engine/interface/InterfaceSettings.h"
#include "engine/interface/Text.h"
#include "input/ControlRemapManager.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"

DESCRIBE(LocalizationSpacingData, FIELDS(Language, extraSpacing, extraAfterSpacing, verticalSpacing, addCharacterWidth))

using engine::Language;
using engine::Texts;

// ---- the language of texts

std::vector<Language> LocalizationManager::GetAllEnabledLanguages() const {
  std::vector<Language> enabled;
  std::ranges::copy_if(Texts::Languages(), std::back_inserter(enabled), &Language::enabled);
  return enabled;
}

std::vector<std::string> LocalizationManager::GetAllEnabledLanguagesNames() const {
  std::vector<std::string> names;
  for (const Language& language : GetAllEnabledLanguages()) names.push_back(language.name);
  return names;
}

// The index counts enabled languages only, as SetLanguageByIdx does: of en, fr and de with fr
// disabled, de has index 1. A code that is unknown or disabled gives -1.
int LocalizationManager::GetIndexByLanguageCode(std::string_view languageCode) const {
  const std::vector<Language> enabled = GetAllEnabledLanguages();
  for (const Language& language : enabled) engine::Note("-lan: " + language.code);
  const auto found = std::ranges::find(enabled, languageCode, &Language::code);
  return found == enabled.end() ? -1 : int(found - enabled.begin());
}

void LocalizationManager::SetLanguageByIdx(int idx) {
  const std::vector<Language> enabled = GetAllEnabledLanguages();
  if (enabled.empty()) return;
  // The cast makes a negative index huge, so the -1 of GetIndexByLanguageCode ends at the first
  // enabled language, just like an index past the end.
  Texts::SetLanguage(enabled[size_t(idx) < enabled.size() ? idx : 0].code);
}

void LocalizationManager::SetNextLanguage() {
  const auto all = Texts::Languages();
  const size_t current = std::ranges::find(all, GetCurrentLanguageCode(), &Language::code) - all.begin();
  // Walks the full list in a circle and passes over disabled languages: with four of them, the
  // third being current and the fourth disabled, step 1 tests index 3 and step 2 tests (2 + 2) % 4
  // = 0. The last step comes back to the current language, so a single enabled one is simply set
  // again. An empty list never reaches the modulo.
  for (size_t step = 1; step <= all.size(); ++step)
    if (const Language& next = all[(current + step) % all.size()]; next.enabled) {
      Texts::SetLanguage(next.code);
      return;
    }
}

std::string LocalizationManager::GetFontByLanguageName(std::string_view languageName) const {
  const auto own = GameConstants::FontByLanguages.find(languageName);
  // What is found here is only the beginning of a font's name. The first font in the list that
  // starts with it is returned, or an empty string if none does.
  const std::string_view prefix =
      own == GameConstants::FontByLanguages.end() ? GameConstants::DefaultFont : own->second;
  for (const std::string& font : Texts::Fonts())
    if (font.starts_with(prefix)) return font;
  return {};
}

// ---- texts

std::string LocalizationManager::Get(std::string_view key) const {
  const std::string* text = Texts::Find(key);
  // A missing or blank text shows its key in capitals, so the gap can be seen on the screen:
  // "menu_start" gives "[!LOC_MENU_START]".
  return text && !IsBlank(*text) ? *text : "[!LOC_" + UpperCase(key) + "]";
}

std::string LocalizationManager::GetValueWithParam(std::string_view scriptKey, std::string_view key,
                                                   std::string_view value) const {
  // With the key COUNT and the value 3, "{[COUNT]} left" becomes "3 left". ParseRichText would
  // take the square brackets of the placeholder for a mark, so values have to be filled in before
  // a text is parsed.
  return Replaced(scriptKey, "{[" + std::string(key) + "]}", value);
}

std::string LocalizationManager::GetValueWithParams(std::string scriptKey, const Parameters& parameters) const {
  // Each pass works on the result of the one before, so a value that contains the placeholder of a
  // later parameter gets that one filled in too.
  for (const auto& [key, value] : parameters) scriptKey = GetValueWithParam(scriptKey, key, value);
  return scriptKey;
}

// ---- the language of voices

void LocalizationManager::SetCurrentAudioLanguageIndex(int index) {
  // Unlike the language of texts, an index out of range changes nothing here and raises no event;
  // a negative one is caught by the cast.
  if (size_t(index) >= AudioLanguages.size()) return;
  currentAudioLanguageIndex = index;
  // Raised after the index was set, because the code that listeners get is read through it.
  OnLocalizeAudioEvent(GetCurrentAudioLanguageCode());
}

// ---- marks

std::string LocalizationManager::ParseRichText(std::string_view localizedText, std::string_view idString,
                                               const engine::Text* textMesh) {
  currentId = idString;
  currentTextLabel = textMesh;
  std::string parsed;
  for (;;) {
    const size_t begin = localizedText.find('['), end = localizedText.find(']', begin);
    // Without a complete pair of brackets the rest is taken over as it stands, so a lone "[" stays
    // visible and the loop ends here.
    if (begin == localizedText.npos || end == localizedText.npos) return parsed.append(localizedText);
    // "Press [ACT:Jump] now" adds "Press " and then whatever stands for "ACT:Jump"; " now" is left
    // for the next round. The replacement isn't searched again, so the bracketed fallback of
    // ParseAction can't be taken for a new mark.
    parsed.append(localizedText.substr(0, begin)).append(ProcessTag(localizedText.substr(begin + 1, end - begin - 1)));
    localizedText.remove_prefix(end + 1);
  }
}

void LocalizationManager::WarnAboutTag(const std::string& what) const {
  engine::Warn("Localization PARSE error ID : " + currentId + " " + what);
}

// The sheet that texts take their pictures from.
static const engine::Sprite* GetSpriteData(const std::string& spriteName) {
  const engine::SpriteSheet* sheet = engine::InterfaceSettings::Get().keys;
  return sheet ? sheet->Find(spriteName) : nullptr;
}

static std::string SpriteTag(const std::string& name) { return "<sprite name=\"" + name + "\">"; }

std::string LocalizationManager::ProcessTag(std::string_view match) const {
  const std::string inside(match);
  const size_t colon = match.find(':');
  // Exactly one colon is needed: "ACT:Jump" passes, while "Jump" and "ACT:Jump:2" are warned about
  // and lose nothing but their brackets.
  if (colon == match.npos || match.find(':', colon + 1) != match.npos)
    return WarnAboutTag("Tag element different 2"), inside;
  // Only the prefix ignores case. The value keeps its own, since sprites and actions are looked up
  // by it.
  const std::string prefix = UpperCase(match.substr(0, colon)), value(match.substr(colon + 1));
  if (prefix == "ICON") return SpriteTag("ICON_" + value);
  // Chinese is written without spaces between words, so the picture gets one in front of it.
  if (prefix == "ACT") return (GetCurrentLanguageCode() == "zh" ? " " : "") + ParseAction(value);
  WarnAboutTag(prefix == "VAR" ? "VAR NOT IMPLEMENTED" : "Unknow prefix " + prefix);
  return inside;
}

// ---- keys and buttons

// Some pads call their buttons differently from what is printed on them.
static std::string GetRealSpriteName(const std::string& name) {
  static const std::map<std::string_view, std::string_view> dictionaryButtons = {
      {"PS_X", "PS_SQUARE"},
      {"PS_A", "PS_CROSS"},
      {"PS_Y", "PS_TRIANGLE"},
      {"PS_R2", "PS_RIGHT TRIGGER"},
      {"PS_RIGHT SHOULDER", "PS_R1"},
      {"PS_B", "PS_CIRCLE"},
      {"PS_LEFT SHOULDER", "PS_L1"},
      {"PS_L2", "PS_LEFT TRIGGER"},
      {"PS_PAUSE", "PS_OPTIONS"},
      {"PS_START", "PS_OPTIONS"},
      {"PS_SELECT", "PS_SHARE"},
      {"PS_CREATE", "PS_SHARE"},
      {"PS_RIGHT STICK BUTTON", "PS_RIGHT STICK"},
      {"XBOX_RIGHT STICK BUTTON", "XBOX_RIGHT STICK"},
      {"XBOX_PAUSE", "XBOX_START"},
      {"XBOX_CREATE", "XBOX_VIEW"},
      {"XBOX_SELECT", "XBOX_VIEW"},
      {"XBOX_L1", "XBOX_LEFT SHOULDER"},
      {"XBOX_L2", "XBOX_LEFT TRIGGER"},
      {"XBOX_R1", "XBOX_RIGHT SHOULDER"},
      {"XBOX_R2", "XBOX_RIGHT TRIGGER"}};
  engine::Note("name:" + name);
  // Looked up once, not in a chain, so an entry has to lead straight to the final name. A name
  // without an entry passes unchanged.
  const auto alias = dictionaryButtons.find(name);
  if (alias == dictionaryButtons.end()) return name;
  engine::Note("out:" + std::string(alias->second));
  return std::string(alias->second);
}

// Applies two tables in turn: first the model's own words for an element, then the aliases for the
// prefixed name. On a PlayStation pad "Button 3" becomes SQUARE and so "PS_SQUARE", while "L2" has
// no word of its own, becomes "PS_L2" and ends as "PS_LEFT TRIGGER".
static std::string JoystickSpriteName(const std::string& element, JoystickType model) {
  using Names = std::map<std::string_view, std::string_view>;
  static const std::map<JoystickType, Names> names = {
      {JoystickType::PlayStation,
       {{"BUTTON 1", "CROSS"}, {"BUTTON 2", "CIRCLE"}, {"BUTTON 3", "SQUARE"}, {"BUTTON 4", "TRIANGLE"}}},
      {JoystickType::XBOX, {{"BUTTON 1", "A"}, {"BUTTON 2", "B"}, {"BUTTON 3", "X"}, {"BUTTON 4", "Y"}}},
      {JoystickType::Generic, {{"RIGHT TRIGGER", "START"}, {"LEFT TRIGGER", "BACK"}}}};
  static const std::map<JoystickType, std::string> prefixes = {{JoystickType::None, "KB_"},
                                                               {JoystickType::PlayStation, "PS_"},
                                                               {JoystickType::XBOX, "XBOX_"},
                                                               {JoystickType::Switch, "SWITCH_"},
                                                               {JoystickType::Generic, "XBOX_"}};
  std::string name = UpperCase(element);
  if (const auto own = names.find(model); own != names.end())
    if (const auto renamed = own->second.find(name); renamed != own->second.end()) name = renamed->second;
  // The method at throws for a model that has no prefix, so a new JoystickType needs an entry in
  // that table. The words in names are optional.
  return GetRealSpriteName(prefixes.at(model) + name);
}

std::string LocalizationManager::ParseAction(std::string_view action) const {
  // Built before the sign is cut off, so that the fallback shows the action as the text has it.
  const std::string fallback = "[" + std::string(action) + "]";
  // A sign at the end chooses the side of an axis and isn't part of the action's name: "Move+"
  // asks for the positive pole of "Move". A name without a sign asks for the negative one.
  const engine::Pole range = action.ends_with('+') ? engine::Pole::Positive : engine::Pole::Negative;
  if (action.ends_with('+') || action.ends_with('-')) action.remove_suffix(1);
  const engine::Action asked(action);
  // An action that the input system doesn't know skips the search and gives an empty map, so an
  // unknown action and an unbound one end in the same warning.
  const ElementMap found =
      asked ? Core::ControlRemapManager->FindLastElementMapByInputAction(asked, range, *Core::Input->ActiveController())
            : ElementMap();
  if (!found) return WarnAboutTag("Action not found: " + std::string(action)), fallback;

  const engine::ControllerKind kind = Core::Input->ActiveControllerType();
  if (kind == engine::ControllerKind::Joystick || kind == engine::ControllerKind::Custom)
    return SpriteTag(JoystickSpriteName(found.ElementName(), Core::Input->ActiveJoystickModel()));
  const std::string icon = InputIcon::GetButtonDescriptionByButtonKey(found.ElementName()).icon;
  // KB_BLANK here means that the key has no picture of its own, so its name has to be written out.
  // Other icons lose the "_hint" in their name before they are used as a sprite.
  return icon == "KB_BLANK" ? GetKeyboardIconRtfByLanguage(found.ElementName())
                            : SpriteTag(Replaced(icon, "_hint", ""));
}

// A letter is written over the picture of an empty key; a longer name stands by itself.
std::string LocalizationManager::GetKeyboardIconRtfByLanguage(const std::string& keycode) const {
  constexpr int kUsualSize = 12;
  const std::string name = "<color=#F8E4C7FF>" + keycode + "</color>";
  const engine::Sprite* key = GetSpriteData("KB_BLANK");
  // The size counts bytes, so a letter that takes more than one in UTF-8 is treated like a longer
  // name. Without the sprite there is nothing to write on, and the name stands alone too.
  if (keycode.size() > 1 || !key) return name;
  static const LocalizationSpacingData kPlain;
  // The plain data stays in use if no asset is meant for the current language; if several are, the
  // last one counts.
  const LocalizationSpacingData* spacing = &kPlain;
  for (const LocalizationSpacingData* one : engine::Assets::All<LocalizationSpacingData>("UI"))
    if (one->Language == Texts::Current().name) spacing = one;
  const int width = key->PixelSize().x;
  // Measured in the label's own font where there is one, since a width from another font would put
  // the letter off centre.
  const int letter = int(currentTextLabel ? currentTextLabel->PreferredWidth(keycode)
                                          : engine::Font::Named("", kUsualSize).Width(keycode));
  // Splits what the letter leaves free, with an odd pixel going in front: a key 32 wide and a
  // letter of 11 give (32 - 11 + 1) / 2 = 11 before and 32 - 11 - 11 = 10 after. The three parts
  // add up to the key's width again.
  const int before = (width - letter + 1) / 2, after = width - letter - before;
  // The sprite moves the writing position to the key's right edge, so the first space leads back
  // into it. With the numbers above and no extra spacing, 11 - 32 = -21 leads from 32 to 11, the
  // letter ends at 22, and the 10 after it return to 32, where the text goes on. The vertical
  // offset is closed only at the end, so that it covers the letter and not what follows.
  return SpriteTag("KB_BLANK") +
         Formatted("<space=%d><voffset=%gpx>", before + spacing->extraSpacing - width, 1 + spacing->verticalSpacing) +
         name +
         Formatted("<space=%d></voffset>",
                   after + spacing->extraAfterSpacing + letter / 2 * spacing->addCharacterWidth);
}
