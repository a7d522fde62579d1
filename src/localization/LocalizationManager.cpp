/*
 * Finds and fills in localized texts, switches the languages of texts and voices, and turns tags
 * in brackets into rich text with pictures of keys and buttons. ParseRichText walks through a text
 * and gives each tag to ProcessTag, which answers with an icon or asks ParseAction for the control
 * bound to an action on the device in use. currentId and currentTextLabel carry the context of
 * that walk: the id for warnings, the label for measuring letters. Because both are shared, one
 * walk has to end before the next begins.
 */
#include "localization/LocalizationManager.h"

#include <algorithm>

#include "core/GameConstants.h"
#include "core/util/Text.h"
#include "engine/interface/InterfaceSettings.h"
#include "engine/interface/Text.h"
#include "input/ControlRemapManager.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "ui/UIController.h"
#include "ui/menus/OptionsWidget.h"

DESCRIBE(LocalizationSpacingData, FIELDS(Language, extraSpacing, extraAfterSpacing, verticalSpacing, addCharacterWidth))

using engine::Language;
using engine::Texts;

void LocalizationManager::Initialize() { Core::Instance()->Start(WaitForCoreAnContinue()); }

engine::Sequence LocalizationManager::WaitForCoreAnContinue() {
  co_await engine::Until([] { return Core::ready; });
  engine::Note("LocalizationManager Core.ready: True");
  // The instance is tested first, since Core can be ready before the controller exists.
  co_await engine::Until([] { return UIController::instance && UIController::instance->GetOptionsWidget(); });
  // If no options are read, the state of the cloud save is noted and nothing else happens; no
  // language is chosen here.
  if (!UIController::instance->GetOptionsWidget()->ReadOptionsFromFile())
    engine::Note(CloudMobileSaveManager::Instance().initialized
                     ? "LocalizationManager CloudMobileManager initialized"
                     : "LocalizationManager CloudMobileManager not initialized");
}

// ---- the language of texts

std::vector<Language> LocalizationManager::GetAllEnabledLanguages() {
  std::vector<Language> enabled;
  std::ranges::copy_if(Texts::Languages(), std::back_inserter(enabled), &Language::enabled);
  return enabled;
}

std::vector<std::string> LocalizationManager::GetAllEnabledLanguagesNames() const {
  std::vector<std::string> names;
  for (const Language& language : GetAllEnabledLanguages()) names.push_back(language.name);
  return names;
}

// The index counts enabled languages alone, as SetLanguageByIdx expects. If the second of three
// languages is disabled, the third has index 1. An unknown or disabled code gives -1.
int LocalizationManager::GetIndexByLanguageCode(std::string_view languageCode) const {
  const std::vector<Language> enabled = GetAllEnabledLanguages();
  for (const Language& language : enabled) engine::Note("-lan: " + language.code);
  const auto found = std::ranges::find(enabled, languageCode, &Language::code);
  return found == enabled.end() ? -1 : int(found - enabled.begin());
}

void LocalizationManager::SetLanguageByIdx(int idx) {
  const std::vector<Language> enabled = GetAllEnabledLanguages();
  if (enabled.empty()) return;
  // The cast turns a negative index into a huge number, so -1 from GetIndexByLanguageCode and an
  // index past the end both select the first enabled language.
  Texts::SetLanguage(enabled[size_t(idx) < enabled.size() ? idx : 0].code);
}

// Walks the full list, because the current language need not be an enabled one.
void LocalizationManager::SetNextLanguage() {
  const auto all = Texts::Languages();
  const size_t current = std::ranges::find(all, GetCurrentLanguageCode(), &Language::code) - all.begin();
  // With three languages and the current one at 2, this tries 0, 1 and 2, so the current language
  // comes last. An empty list skips the loop and with it the division by zero.
  for (size_t step = 1; step <= all.size(); ++step)
    if (const Language& next = all[(current + step) % all.size()]; next.enabled) {
      Texts::SetLanguage(next.code);
      return;
    }
}

// Goes by the language's name, not its code. A language without an entry uses the default font's
// prefix, and the first font that begins with the prefix is taken. The result is empty if there is
// none.
std::string LocalizationManager::GetFontByLanguageName(std::string_view languageName) const {
  const auto own = GameConstants::FontByLanguages.find(languageName);
  const std::string_view prefix =
      own == GameConstants::FontByLanguages.end() ? GameConstants::DefaultFont : own->second;
  for (const std::string& font : Texts::Fonts())
    if (font.starts_with(prefix)) return font;
  return {};
}

// ---- texts

std::string LocalizationManager::Get(std::string_view key) const {
  const std::string* text = Texts::Find(key);
  // A missing or blank text becomes a marker that shows on screen: "menu_start" gives
  // "[!LOC_MENU_START]".
  return text && !IsBlank(*text) ? *text : "[!LOC_" + UpperCase(key) + "]";
}

std::string LocalizationManager::GetValueWithParam(std::string_view scriptKey, std::string_view key,
                                                   std::string_view value) const {
  // With the key COUNT and the value 3, "{[COUNT]} left" becomes "3 left". This has to happen
  // before ParseRichText, which would take "[COUNT]" for a tag and strip its brackets.
  return Replaced(scriptKey, "{[" + std::string(key) + "]}", value);
}

std::string LocalizationManager::GetValueWithParams(std::string scriptKey, const Parameters& parameters) const {
  // Each parameter works on the result of the one before, so a value that contains the placeholder
  // of a later key is filled in as well.
  for (const auto& [key, value] : parameters) scriptKey = GetValueWithParam(scriptKey, key, value);
  return scriptKey;
}

// ---- the language of voices

void LocalizationManager::SetCurrentAudioLanguageIndex(int index) {
  // The cast refuses negative indices along with those past the end. Unlike SetLanguageByIdx, this
  // keeps the current language then.
  if (size_t(index) >= AudioLanguages.size()) return;
  currentAudioLanguageIndex = index;
  // Raised even if the index is the one already set.
  OnLocalizeAudioEvent(GetCurrentAudioLanguageCode());
}

// ---- tags

std::string LocalizationManager::ParseRichText(std::string_view localizedText, std::string_view idString,
                                               const engine::Text* textMesh) {
  currentId = idString;
  currentTextLabel = textMesh;
  std::string parsed;
  // Each round takes the text up to the end it finds. For "Press [ACT:Jump] now", the first round
  // adds "Press " and the tag's result, and the append after the loop adds " now". Results are not
  // searched for tags again.
  for (size_t begin; (begin = localizedText.find('[')) != localizedText.npos;) {
    // Stopping at a line break keeps an unclosed bracket from swallowing the lines below it.
    const size_t end = localizedText.find_first_of("]\n", begin);
    // Neither end was found, so the rest is added unchanged, bracket included.
    if (end == localizedText.npos) break;
    if (localizedText[end] == ']')
      parsed.append(localizedText.substr(0, begin))
          .append(ProcessTag(localizedText.substr(begin + 1, end - begin - 1)));
    else
      parsed.append(localizedText.substr(0, end + 1));  // a line break inside the brackets: this is no tag
    localizedText.remove_prefix(end + 1);
  }
  // Cleared so that a later ParseAction outside such a walk does not measure with a label that may
  // be gone by then.
  currentTextLabel = nullptr;
  return parsed.append(localizedText);
}

void LocalizationManager::WarnAboutTag(const std::string& what) {
  engine::Warn("Localization PARSE error ID : " + currentId + what);
}

const engine::Sprite* LocalizationManager::GetSpriteData(const std::string& spriteName) {
  // Loaded at first need and then kept. If the sheet is not there, the next call tries again, and
  // callers have to cope with null.
  if (!_cachedIconData) _cachedIconData = engine::Assets::Get<engine::SpriteSheet>("Input/all_platform_buttons");
  return _cachedIconData ? _cachedIconData->Find(spriteName) : nullptr;
}

static std::string SpriteTag(const std::string& name) { return "<sprite name=\"" + name + "\">"; }

// Rich text in the size of the sprite's height.
static std::string Sized(const engine::Sprite* sprite, const std::string& inside) {
  // Takes the place of the height when the sprite is not found. A sprite 32 pixels high gives
  // "<size=32>" instead.
  constexpr int kWithoutPicture = 40;
  return Formatted("<size=%d>", sprite ? sprite->PixelSize().y : kWithoutPicture) + inside + "</size>";
}

std::string LocalizationManager::ProcessTag(std::string_view match) {
  const std::string inside(match);
  const size_t colon = match.find(':');
  // A tag has exactly one colon. Anything else comes back without its brackets, so "[a:b:c]" shows
  // as "a:b:c".
  if (colon == match.npos || match.find(':', colon + 1) != match.npos)
    return WarnAboutTag(" Tag element different 2"), inside;
  // The prefix may be written in small letters, but the value keeps its case: "act:Jump" works
  // like "ACT:Jump", not like "ACT:JUMP".
  const std::string prefix = UpperCase(match.substr(0, colon)), value(match.substr(colon + 1));
  if (prefix == "ICON") return Sized(GetSpriteData("ICON_" + value), SpriteTag("ICON_" + value));
  // Chinese is written without spaces between words, so one is added in front of the key.
  if (prefix == "ACT") return (Texts::Current().code == "zh" ? " " : "") + ParseAction(value);
  WarnAboutTag(prefix == "VAR" ? " VAR NOT IMPLEMENTED" : " Unknow prefix " + prefix);
  return inside;
}

// ---- keys and buttons

// Some pads call their buttons differently from what is printed on them.
static std::map<std::string, std::string> ButtonAliases() {
  // The names on the left already carry the prefix that JoystickSpriteName adds. The same button
  // can differ by platform: "PS_PAUSE" leads to the options button, "XBOX_PAUSE" to start.
  std::map<std::string, std::string> aliases = {{"PS_X", "PS_SQUARE"},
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
  // Names that are right already stand for themselves. emplace leaves existing entries alone, so
  // this list cannot undo an alias above.
  for (const char* itself : {"PS_D-PAD UP",
                             "PS_D-PAD DOWN",
                             "PS_D-PAD RIGHT",
                             "PS_D-PAD LEFT",
                             "PS_SQUARE",
                             "PS_CROSS",
                             "PS_TRIANGLE",
                             "PS_RIGHT TRIGGER",
                             "PS_R1",
                             "PS_CIRCLE",
                             "PS_L1",
                             "PS_LEFT TRIGGER",
                             "PS_OPTIONS",
                             "PS_SHARE",
                             "PS_LEFT STICK",
                             "PS_RIGHT STICK",
                             "PS_LEFT STICK UP",
                             "PS_LEFT STICK DOWN",
                             "PS_LEFT STICK LEFT",
                             "PS_LEFT STICK RIGHT",
                             "PS_RIGHT STICK UP",
                             "PS_RIGHT STICK DOWN",
                             "PS_RIGHT STICK LEFT",
                             "PS_RIGHT STICK RIGHT",
                             "XBOX_MENU",
                             "XBOX_START",
                             "XBOX_VIEW",
                             "XBOX_BACK",
                             "XBOX_D-PAD UP",
                             "XBOX_D-PAD DOWN",
                             "XBOX_D-PAD RIGHT",
                             "XBOX_D-PAD LEFT"})
    aliases.emplace(itself, itself);
  return aliases;
}

// A name without an entry is returned as it came, so keyboard and Switch names pass through.
// "XBOX_L1" becomes "XBOX_LEFT SHOULDER".
std::string LocalizationManager::GetRealSpriteName(const std::string& name) {
  static const std::map<std::string, std::string> dictionaryButtons = ButtonAliases();
  engine::Note("name:" + name);
  const auto alias = dictionaryButtons.find(name);
  if (alias == dictionaryButtons.end()) return name;
  engine::Note("out:" + alias->second);
  return alias->second;
}

// Works in three steps: capitals, the model's own name for the element, then prefix and alias.
// "Button 3" on a PlayStation pad becomes "SQUARE" and then "PS_SQUARE". "Left Trigger" on a
// generic pad becomes "BACK" and then "XBOX_BACK", as generic pads borrow the Xbox pictures.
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
  // at throws for a model without a prefix, so a new JoystickType needs an entry in that table.
  return LocalizationManager::GetRealSpriteName(prefixes.at(model) + name);
}

std::string LocalizationManager::ParseAction(std::string_view action) {
  // Built before the sign is cut off, so a failed "Move+" shows as "[Move+]".
  const std::string fallback = "[" + std::string(action) + "]";
  // A final plus asks for the positive side of an axis; a minus or no sign at all means the
  // negative side.
  const engine::Pole range = action.ends_with('+') ? engine::Pole::Positive : engine::Pole::Negative;
  if (action.ends_with('+') || action.ends_with('-')) action.remove_suffix(1);
  const engine::Action asked(action);
  const ElementMap found =
      asked ? Core::ControlRemapManager->FindLastElementMapByInputAction(asked, range, *Core::Input->ActiveController())
            : ElementMap();
  // Covers both an unknown action and one without a binding on the active controller. It comes
  // before the touch case, so that case needs a binding too.
  if (!found) return WarnAboutTag(" Action not found: " + std::string(action)), fallback;

  // Touch goes before a connected controller. An action without a touch sign gives empty text, not
  // a warning.
  if (TouchControllerVisibility::FingersInUse()) {
    const std::string sign = InputIcon::TouchIconOf(asked, range);
    return sign.empty() ? "" : Sized(GetSpriteData(sign), SpriteTag(sign));
  }
  const engine::ControllerKind kind = Core::Input->ActiveControllerType();
  if (kind == engine::ControllerKind::Joystick || kind == engine::ControllerKind::Custom) {
    const std::string name = JoystickSpriteName(found.ElementName(), Core::Input->ActiveJoystickModel());
    const engine::Sprite* button = GetSpriteData(name);
    // Without a picture to measure, the tag goes out in the size of the surrounding text.
    return button ? Sized(button, SpriteTag(name)) : SpriteTag(name);
  }
  const std::string icon = InputIcon::GetButtonDescriptionByButtonKey(found.ElementName()).icon;
  // The blank key means that there is no picture for this key, so its name has to be written out.
  if (icon == "KB_BLANK") return GetKeyboardIconRtfByLanguage(found.ElementName());
  // The height is looked up under the full icon name, while the tag names the sprite without
  // "_hint".
  return Sized(GetSpriteData(icon), SpriteTag(Replaced(icon, "_hint", "")));
}

static const LocalizationSpacingData& CurrentSpacing() {
  static const LocalizationSpacingData kNone;
  // The list is loaded once, but the language is compared at each call, so a language switch takes
  // effect at once. The comparison uses the name, not the code.
  static const auto all = engine::Assets::All<LocalizationSpacingData>("UI");
  for (const LocalizationSpacingData* one : all)
    if (one->Language == Texts::Current().name) return *one;
  return kNone;
}

// A letter is written over the picture of an empty key; a longer name stands by itself.
std::string LocalizationManager::GetKeyboardIconRtfByLanguage(const std::string& keycode) {
  constexpr int kUsualWidth = 22, kUsualAdvance = 26;
  const LocalizationSpacingData& spacing = CurrentSpacing();
  const engine::Sprite* key = GetSpriteData("KB_BLANK");
  // If the picture is found, both values are its width; otherwise the usual ones stand in.
  const int width = key ? key->PixelSize().x : kUsualWidth, advance = key ? width : kUsualAdvance;
  const bool onKey = keycode == InputIcon::LastLetter(keycode);
  // These values hold when there is no label to measure with: a letter is moved back by the usual
  // width, and a longer name is not moved at all.
  int before = onKey ? -kUsualWidth : 0, after = 0;
  if (onKey && currentTextLabel) {
    const int letter = int(currentTextLabel->PreferredWidth(keycode));
    // Negative as long as extraSpacing is below the width, which pulls the letter back over the
    // picture. A width of 22 and an extraSpacing of 5 give -17.
    before = spacing.extraSpacing - width;
    // Continuing with a letter 8 wide, addCharacterWidth set and no extraAfterSpacing, this gives
    // 4 + 0 = 4. The next line raises it to 1 + 17 - 8 = 10, so that -17 + 8 + 10 ends 1 past the
    // key's right edge.
    after = int((spacing.addCharacterWidth ? float(letter) * 0.5f : 0) +
                float(advance + spacing.extraAfterSpacing - width));
    after = std::max(after, 1 - before - letter);  // or the text after a narrow letter would overlap the key
  }
  // For a longer name the size tag encloses nothing, and the name follows by itself.
  return Sized(key, onKey ? SpriteTag("KB_BLANK") : "") +
         Formatted("<space=%d><voffset=%gpx><color=#F8E4C7FF>%s</color><space=%d></voffset>", before,
                   spacing.verticalSpacing, keycode.c_str(), after);
}

// The shifts are fixed numbers here and do not come from LocalizationSpacingData. The negative
// space moves the text back over the blank button: by 13 for Chinese and Japanese, 11 for Russian
// and 12 for the rest. The first two are also lowered and followed by a space of 10 in place of a
// blank.
std::string LocalizationManager::GetJoystickIconRtfByLanguage(const std::string& keycode) {
  const std::string& code = Texts::Current().code;
  const std::string button = "<voffset=4px>" + SpriteTag("CONSOLE_BLANK") + "</voffset>";
  if (code == "zh" || code == "ja") return button + "<space=-13><voffset=-2px>" + keycode + "<space=10></voffset>";
  return button + (code == "ru" ? "<space=-11>" : "<space=-12>") + keycode + " ";
}
