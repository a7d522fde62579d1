#pragma once
#include <array>
#include <map>

#include "core/Core.h"
#include "engine/content/Assets.h"
#include "engine/texts/Texts.h"

namespace engine {
class Sprite;
class SpriteSheet;
class Text;
}  // namespace engine

// The offsets, in points, with which a key's letter is drawn over its picture. content/data/UI has one file for each
// language.
class LocalizationSpacingData : public engine::DataAsset {
  DESCRIBED(LocalizationSpacingData, engine::DataAsset)
  std::string Language;       // its name
  int extraSpacing = 0;       // from the key's left edge
  int extraAfterSpacing = 0;  // from the letter to the text behind it
  float verticalSpacing = 0;
  bool addCharacterWidth = false;  // a wide letter moves the text behind it
};

// Chooses the languages of texts and voices, and looks up terms. Tags in square brackets become pictures of the keys
// that the player has to press: "[ACT:Jump] to leap", "[ACT:Move Horizontal+]", "[ICON:…]".
class LocalizationManager : public GameSystem {
 public:
  using OnLocalizeCallback = Core::StringEvent;
  static inline OnLocalizeCallback OnLocalizeAudioEvent;  // with the code of the voices

  void Initialize() override;  // reads the options file once Core is ready

  // ---- the language of texts; players choose among the enabled ones
  static std::vector<engine::Language> GetAllEnabledLanguages();
  std::vector<std::string> GetAllEnabledLanguagesNames() const;
  std::string GetLanguageCodeByIndex(int index) const { return GetAllEnabledLanguages().at(index).code; }
  std::string GetLanguageNameByIndex(int index) const { return GetAllEnabledLanguages().at(index).name; }
  std::string GetCurrentLanguageCode() const { return engine::Texts::Current().code; }
  int GetCurrentLanguageIndex() const { return GetIndexByLanguageCode(GetCurrentLanguageCode()); }
  int GetIndexByLanguageCode(std::string_view languageCode) const;  // -1: none that is enabled
  static void SetLanguageByIdx(int idx);                            // an index out of range chooses the first
  void SetNextLanguage();
  std::string GetFontByLanguageName(std::string_view languageName) const;  // empty: there is none
  engine::LanguageSource* GetMainLanguageSource() const { return engine::Texts::Sources().front().get(); }
  void AddLanguageSource(std::string_view SourceName) { engine::Texts::AddSource(SourceName); }

  // ---- texts
  std::string Get(std::string_view key) const;  // a missing term gives a visible placeholder
  using Parameters = std::map<std::string, std::string>;
  std::string GetValueWithParams(std::string scriptKey, const Parameters& parameters) const;  // for each "{[name]}"
  std::string GetValueWithParam(std::string_view scriptKey, std::string_view key, std::string_view value) const;
  // Replaces the tags. idString names the text in warnings; textMesh, if given, measures the letters on keys.
  static std::string ParseRichText(std::string_view localizedText, std::string_view idString,
                                   const engine::Text* textMesh = nullptr);

  // ---- the language of voices
  static constexpr std::array<std::string_view, 2> AudioLanguages = {"English", "Spanish"};
  static constexpr std::array<std::string_view, 2> AudioLanguagesKeys = {"EN", "ES"};
  int CurrentAudioLanguageIndex() const { return currentAudioLanguageIndex; }
  void SetCurrentAudioLanguageIndex(int index);  // ignores an index out of range
  std::string GetCurrentAudioLanguage() const { return std::string(AudioLanguages[currentAudioLanguageIndex]); }
  std::string GetCurrentAudioLanguageCode() const { return std::string(AudioLanguagesKeys[currentAudioLanguageIndex]); }
  std::string GetCurrentAudioLanguageByIndex(int index) const { return std::string(AudioLanguages.at(index)); }
  std::vector<std::string> GetAllAudioLanguagesNames() const { return {AudioLanguages.begin(), AudioLanguages.end()}; }

  // ---- single tags, as rich text
  static std::string ProcessTag(std::string_view match);    // the text between the brackets
  static std::string ParseAction(std::string_view action);  // on the device that the player holds
  static std::string GetKeyboardIconRtfByLanguage(const std::string& keycode);
  static std::string GetJoystickIconRtfByLanguage(const std::string& keycode);  // a letter over an empty button
  static const engine::Sprite* GetSpriteData(const std::string& spriteName);
  static std::string GetRealSpriteName(const std::string& name);

 private:
  engine::Sequence WaitForCoreAnContinue();
  static void WarnAboutTag(const std::string& what);

  int currentAudioLanguageIndex = 0;
  // Of the text that is being parsed.
  static inline std::string currentId;
  static inline const engine::Text* currentTextLabel = nullptr;
  static inline engine::Ref<engine::SpriteSheet> _cachedIconData;
};
