#pragma once
#include <string>

#include "engine/classes/Reader.h"

// The one file of settings that belong to no slot: skins, seen patch notes, announced modes, the menu's background.
// Each writer changes its own keys only. All see what was written last, even while the file itself is still busy.
namespace AppSettings {

enum class IfDamaged { Keep, Rebuild };  // Rebuild copies the file to "app_settings_damaged" first

// Always an object; without keys if the file is missing, empty or damaged.
engine::Json Read(const std::string& parseErrorPrefix = "Parsing error: ");

// Also hands the text to the cloud, and logs under the writer's name. False if nothing was written.
bool WriteAndUpload(const engine::Json& keys, const std::string& writer, IfDamaged ifDamaged = IfDamaged::Keep);

}  // namespace AppSettings
