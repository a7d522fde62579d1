/*
 * Adds localization terms for the districts and zones named in the scene's object tree, and
 * switches the greybox on and off. GenerateLocalization finds the names and builds the keys;
 * CreateTermIfNeeded then reads, extends and rewrites the JSON file once for every new term.
 */
#include "console/tools/ZonesLocalization.h"

#include <nlohmann/json.hpp>

#include "console/WorldCommands.h"
#include "console/tools/MapGenerator.h"
#include "engine/content/AuthoredFile.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/texts/Texts.h"

DESCRIBE(ZonesLocalization, FIELDS(source) CALLS(GenerateLocalization))
DESCRIBE(BundleToolset, CALLS(ShowGreybox, HideGreybox))

void ZonesLocalization::GenerateLocalization() {
  for (const engine::Object* root : Host().InScene().Roots()) {
    const std::optional<NumberedName> district = NumberedName::In(root->name, 'D');
    if (!district) continue;
    CreateTermIfNeeded("Map/" + district->code, district->name);
    // Zones are sought only directly below their district: "Z01" under "D05" gives the key
    // Map/D05_Z01.
    for (const engine::Object* child : root->Children())
      if (const std::optional<NumberedName> zone = NumberedName::In(child->name, 'Z'))
        CreateTermIfNeeded("Map/" + district->code + "_" + zone->code, zone->name);
  }
}

void ZonesLocalization::CreateTermIfNeeded(const std::string& key, const std::string& cad) const {
  if (engine::Texts::Find(key)) return;
  const std::string path = engine::Assets::File("texts", source, ".json");
  engine::Json terms = engine::Json::object();
  if (engine::Files::Exists(path)) {
    const engine::AuthoredFile file(path);
    // A file that exists but doesn't load is left alone; going on would overwrite it with this one
    // term.
    if (!file) return;
    terms = file.json();
  }
  // As a JSON pointer the slash means nesting, so Map/D05 is the member D05 of the object Map, and
  // missing levels are created.
  engine::Json& term = terms[engine::Json::json_pointer("/" + key)];
  for (const engine::Language& language : engine::Texts::Languages())
    if (!term.contains(language.code)) term[language.code] = cad;
  if (!engine::Files::Write(path, terms.dump(2) + '\n')) engine::Error(path + " can't be written");
}

void BundleToolset::ShowGreybox() { Graybox::ShowGraybox(true); }
void BundleToolset::HideGreybox() { Graybox::ShowGraybox(false); }
