/*
 * Loads languages and translated texts at the first use and looks them up by term and language
 * code. The public calls of Texts first go through Start, which reads the language list, picks the
 * current language and adds the main source. Each source keeps a row of texts for a term, with one
 * slot per language in the order of known.languages, so that list must stay as it is once a source
 * is loaded. A lookup asks the sources in turn until one has the text.
 */
#include "engine/texts/Texts.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/content/Assets.h"
#include "engine/content/AuthoredFile.h"

namespace engine {
namespace fs = std::filesystem;
DESCRIBE(Language, FIELDS(name, code, enabled))

Event<> Texts::OnLanguageChanged;

namespace {
struct LanguagesFile {
  RECORD(LanguagesFile)
  std::vector<Language> languages;
  std::vector<std::string> fonts;
};

LanguagesFile known;
std::vector<std::unique_ptr<LanguageSource>> sources;
size_t current = 0;

// An unknown code gives the size of the list, which callers must check before they use it as an
// index.
size_t IndexOf(std::string_view code) {
  return std::ranges::find(known.languages, code, &Language::code) - known.languages.begin();
}

// The first call loads everything.
void Start() {
  static bool started = false;
  // The flag is set before the work is done, because AddSource below calls Start again and has to
  // return from it at once.
  if (std::exchange(started, true)) return;
  if (const AuthoredFile file("content/texts/languages.json"); file)
    ReadRecord(&known, LanguagesFile::StaticClass(), file.Start());
  if (known.languages.empty()) known.languages.push_back({"English", "en", true});
  current = std::ranges::find(known.languages, true, &Language::enabled) - known.languages.begin();
  // If no language is enabled, the search ends at the size, and this turns it into the first one:
  // 3 % 3 = 0. The line that adds English keeps the divisor above 0.
  current %= known.languages.size();
  Texts::AddSource("");
}
}  // namespace
DESCRIBE(LanguagesFile, FIELDS(languages, fonts))

// ---- languages

std::span<const Language> Texts::Languages() { return Start(), known.languages; }
std::span<const std::string> Texts::Fonts() { return Start(), known.fonts; }
const Language& Texts::Current() { return Start(), known.languages[current]; }

bool Texts::SetLanguage(std::string_view code) {
  Start();
  const size_t index = IndexOf(code);
  if (index == known.languages.size()) return false;
  // The new language is in place before the event, so listeners already get its texts. Choosing
  // the current one again raises no event.
  if (std::exchange(current, index) != index) OnLanguageChanged();
  return true;
}

// ---- sources

std::span<const std::unique_ptr<LanguageSource>> Texts::Sources() { return Start(), sources; }

LanguageSource* Texts::AddSource(std::string_view name) {
  Start();
  for (const auto& source : sources)
    if (source->Name() == name) return source.get();
  const std::string folder = Assets::File("texts", name, "");
  if (!fs::is_directory(folder)) return nullptr;
  std::vector<std::string> files;
  // The list of languages lies beside the main texts but holds no terms, so it is left out.
  for (const auto& entry : fs::directory_iterator(folder))
    if (entry.path().extension() == ".json" && entry.path().stem() != "languages")
      files.push_back(entry.path().string());
  // Makes the order of reading, and with it which file is blamed for a repeated text, the same
  // everywhere.
  std::ranges::sort(files);
  LanguageSource& source = *sources.emplace_back(std::make_unique<LanguageSource>(std::string(name)));
  for (const std::string& path : files)
    if (const AuthoredFile file(path); file) source.Read("", file.Start());
  return &source;
}

// A place that holds texts is a term; one that holds other places groups them.
void LanguageSource::Read(const std::string& term, const Reader& from) {
  if (!from.json().is_object()) return from.Expected("{\"en\": \"...\"}");
  std::vector<std::optional<std::string>>* texts = nullptr;
  for (const auto& [key, json] : from.json().items()) {
    const Reader at = from.At(key, json);
    if (!json.is_string()) {
      // The path grows with each level: "UI", then "UI/EXIT", whose key "en" holds a string and
      // ends the descent.
      Read(term.empty() ? key : term + '/' + key, at);
      continue;
    }
    const size_t language = IndexOf(key);
    if (language == known.languages.size()) {
      at.Wrong("there is no such language");
      continue;
    }
    // The row is made only for the first text in a known language, so mere groups don't become
    // terms.
    if (!texts) {
      texts = &_terms[term];
      texts->resize(known.languages.size());
    }
    if ((*texts)[language]) at.Wrong("is in another file, too");
    (*texts)[language] = json.get<std::string>();
  }
}

const std::string* LanguageSource::Find(std::string_view term, std::string_view code) const {
  const auto found = _terms.find(term);
  const size_t language = IndexOf(code);
  if (found == _terms.end() || language == known.languages.size() || !found->second[language]) return nullptr;
  return &*found->second[language];
}

std::vector<std::string_view> LanguageSource::Terms() const {
  std::vector<std::string_view> terms;
  // The views point to the keys of the table, so they must not outlive the source.
  for (const auto& [term, texts] : _terms) terms.push_back(term);
  std::ranges::sort(terms);
  return terms;
}

const std::string* Texts::Find(std::string_view term) { return Find(term, Current().code); }

const std::string* Texts::Find(std::string_view term, std::string_view code) {
  for (const auto& source : Sources())
    if (const std::string* text = source->Find(term, code)) return text;
  return nullptr;
}

}  // namespace engine
