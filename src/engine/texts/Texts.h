#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Event.h"

// What the player reads, by term and language. The files in content/texts look like this:
//
//   {"UI": {
//     "CAMPAIGN": {"en": "New campaign", "es": "Nueva campaña"},    // the term UI/CAMPAIGN
//     "EXIT": {"en": "Exit", "es": "Salir"}}}
//
// Files that lie directly there make the main source. A folder below it is a source of its own and joins by name.
// content/texts/languages.json lists the languages, in the order of the menus, and the fonts.
namespace engine {

struct Language {
  std::string name;  // "Spanish"
  std::string code;  // "es"
  bool enabled = true;
};

class LanguageSource : public Referable {
 public:
  const std::string& Name() const { return _name; }
  bool HasTerm(std::string_view term) const { return _terms.contains(term); }
  // The text in one language. A term without one gives nothing, which is not the same as an empty text.
  const std::string* Find(std::string_view term, std::string_view code) const;
  std::vector<std::string_view> Terms() const;  // by name

 private:
  friend class Texts;
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  std::string _name;
  std::unordered_map<std::string, std::vector<std::unique_ptr<std::string>>, Hash, std::equal_to<>> _terms;
};

class Texts {
 public:
  static std::span<const Language> Languages();  // also the ones that are not enabled
  static const Language& Current();
  static bool SetLanguage(std::string_view code);  // false, and nothing changes, for an unknown one
  static Event<> OnLanguageChanged;
  static std::span<const std::string> Fonts();  // paths below content/fonts

  // Looks through all sources, in the order in which they joined. Nothing: no source has a text for it.
  static const std::string* Find(std::string_view term);  // in the current language
  static const std::string* Find(std::string_view term, std::string_view code);

  static std::span<const std::unique_ptr<LanguageSource>> Sources();  // the main one comes first
  static LanguageSource* AddSource(std::string_view name);            // joins once; nothing: there is no such folder
};

}  // namespace engine
