#pragma once
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ByName.h"
#include "engine/base/Event.h"
#include "engine/classes/Describe.h"

// The translated texts, looked up by term and language. The files in content/texts look like this:
//
//   {"UI": {
//     "CAMPAIGN": {"en": "New campaign", "es": "Nueva campaña"},    // the term UI/CAMPAIGN
//     "EXIT": {"en": "Exit", "es": "Salir"}}}
//
// The files directly in it form the main source. Each folder below is another source, loaded by AddSource.
// content/texts/languages.json lists the languages, in the order of the menus, and the fonts.
namespace engine {

struct Language {
  RECORD(Language)
  std::string name;  // "Spanish"
  std::string code;  // "es"
  bool enabled = true;
};

class LanguageSource : public Referable {
 public:
  explicit LanguageSource(std::string name) : _name(std::move(name)) {}
  const std::string& Name() const { return _name; }
  bool HasTerm(std::string_view term) const { return _terms.contains(term); }
  // The text in one language. A term without one gives nothing, which is not the same as an empty text.
  const std::string* Find(std::string_view term, std::string_view code) const;
  std::vector<std::string_view> Terms() const;  // in name order

 private:
  friend class Texts;
  void Read(const std::string& term, const Reader& from);

  std::string _name;
  ByName<std::vector<std::optional<std::string>>> _terms;  // a text for each language
};

class Texts {
 public:
  static std::span<const Language> Languages();    // also the ones that are not enabled
  static const Language& Current();                // at first the first enabled one
  static bool SetLanguage(std::string_view code);  // false, and nothing changes, for an unknown one
  static Event<> OnLanguageChanged;
  static std::span<const std::string> Fonts();  // by their names in content/fonts

  // Looks through all sources, in the order in which they were added. Null: no source has a text for it.
  static const std::string* Find(std::string_view term);  // in the current language
  static const std::string* Find(std::string_view term, std::string_view code);

  static std::span<const std::unique_ptr<LanguageSource>> Sources();  // the main one comes first
  static LanguageSource* AddSource(std::string_view name);            // loads it once; null: there is no such folder
};

}  // namespace engine
