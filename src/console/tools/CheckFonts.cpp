/*
 * Gathers texts, either below its own object or in the whole scene, and passes them to a check
 * chosen by their type. Canvas texts are sorted by font: those in a font to be replaced are
 * changed at once, and the rest are reported. Level texts are changed without a report, and the
 * localization check only reads and lists.
 */
#include "console/tools/CheckFonts.h"

#include "engine/interface/Text.h"
#include "engine/picture/TextRenderer.h"
#include "engine/scene/Scene.h"

using engine::Note;
using engine::Text;
using engine::TextRenderer;

DESCRIBE(CheckFonts, FIELDS(goodFont, goodFontPro, fontsToChange, showNames, changePro)
                         CALLS(CheckChild, CheckAll, CheckChildTextMesh, CheckAllTextMesh, CheckLocalizationChild,
                               CheckLocalizationAll))

static constexpr const char* kRule = "********************************************";

// Climbs to the root and joins the names on the way back, as in "Canvas/Menu/Title".
static std::string ObjectPath(const engine::Object& object) {
  return object.Parent() ? ObjectPath(*object.Parent()) + "/" + object.name : object.name;
}

// A text already in goodFont is neither changed nor counted. One whose font is in fontsToChange
// gets goodFont; any other keeps its font and is listed under it. A second run therefore reports
// no changes if nothing else altered the fonts.
void CheckFonts::Check(const std::vector<Text*>& texts) {
  int changed = 0;
  std::map<std::string, std::vector<std::string>> others;  // paths by font
  for (Text* text : texts) {
    if (text->font == goodFont) continue;
    if (std::ranges::count(fontsToChange, text->font))
      text->font = goodFont, ++changed;
    else
      others[text->font].push_back(ObjectPath(text->Host()));
  }
  Note(kRule);
  Note("***  FONTS CHANGEG:" + std::to_string(changed));
  Note("***  UNKNOW");
  for (const auto& [font, paths] : others) {
    // The number of texts is logged for each remaining font; showNames only adds their paths.
    Note(font + ": " + std::to_string(paths.size()));
    if (showNames)
      for (const std::string& path : paths) Note("    -" + path);
  }
}

// Sets goodFontPro on each text given, whatever font it had, so fontsToChange has no say here.
// Without changePro nothing happens.
void CheckFonts::Check(const std::vector<TextRenderer*>& texts) {
  if (changePro)
    for (TextRenderer* text : texts) text->font = goodFontPro;
}

// This game's texts never have a second term for their font, so each text with a term is listed as lacking it.
static void CheckLocalization(const std::vector<Text*>& texts) {
  std::vector<std::string> withoutTerm, withoutFontTerm;
  for (const Text* text : texts) {
    const std::string path = ObjectPath(text->Host());
    if (text->HasTerm())
      withoutFontTerm.push_back(path + " -- TEXT: " + text->text + "  SECOND:");
    else
      withoutTerm.push_back(path);
  }
  // Logs the heading and the count even for an empty list, so a run without findings still shows
  // 0.
  const auto list = [](const char* heading, const std::vector<std::string>& lines) {
    Note(kRule);
    Note(heading + std::to_string(lines.size()));
    for (const std::string& line : lines) Note(line);
  };
  list("***  NO LOCALIZATION:", withoutTerm);
  list("***  ERROR SECONDARY:", withoutFontTerm);
}

// The element type of the vector picks the overload of Check: Text for the canvas, TextRenderer
// for the level.
void CheckFonts::CheckChild() { Check(Host().GetAllBelow<Text>(engine::Search::All)); }
void CheckFonts::CheckAll() { Check(engine::Scene::FindAll<Text>(engine::Search::All)); }
void CheckFonts::CheckChildTextMesh() { Check(Host().GetAllBelow<TextRenderer>(engine::Search::All)); }
void CheckFonts::CheckAllTextMesh() { Check(engine::Scene::FindAll<TextRenderer>(engine::Search::All)); }
void CheckFonts::CheckLocalizationChild() { CheckLocalization(Host().GetAllBelow<Text>(engine::Search::All)); }
void CheckFonts::CheckLocalizationAll() { CheckLocalization(engine::Scene::FindAll<Text>(engine::Search::All)); }
