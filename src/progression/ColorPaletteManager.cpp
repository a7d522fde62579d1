/*
 * Keeps the unlock flags of the palettes and the id of the worn one in step with the app settings.
 * ReadEntries rebuilds both from the stored keys, at start and again when a downloaded copy
 * arrives; InitializeSkinFile writes both back. Unlocking and choosing a skin for good save at
 * once, through that same function.
 */
#include "progression/ColorPaletteManager.h"

#include <nlohmann/json.hpp>

#include "persistence/AppSettings.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "ui/UIController.h"

static constexpr std::string_view kUnlockedEnding = "_UNLOCKED";

// These ids answer as unlocked whatever the settings say, and LockColorPalette refuses them.
static bool IsNeverLocked(const std::string& id) {
  using Skins = ColorPaletteManager;
  return id == Skins::DEFAULT_SKIN || id == Skins::BACKER_SKIN || id == Skins::DELUXE_SKIN;
}

void ColorPaletteManager::Initialize() {
  palettes = engine::Assets::Get<ColorPaletteDictionary>(PALETTE_PATH);
  // While the cloud's copy is still being downloaded, no file is written: an existing file is never replaced by it.
  if (!ReadEntries() && !CloudMobileSaveManager::Instance().IsUnderWay(CloudDataType::AppSettings))
    InitializeSkinFile(DEFAULT_SKIN);
}

// Starts from the default skin alone, so calling it again replaces the earlier state instead of
// adding to it.
bool ColorPaletteManager::ReadEntries() {
  const engine::Json settings = AppSettings::Read("ParseCurrentSkinSettings: parsing error: ");
  palettesStates = {{DEFAULT_SKIN, true}};
  for (const auto& [key, value] : settings.items()) {
    if (!key.ends_with(kUnlockedEnding)) continue;
    // "ZERIZAZU_ALMS_UNLOCKED" has 22 characters; without the 9 of the ending it leaves
    // "ZERIZAZU_ALMS".
    const std::string id = key.substr(0, key.size() - kUnlockedEnding.size());
    // Skins that are never locked are left out, or they would be listed twice by
    // GetAllUnlockedColorPalettesId. A value other than the boolean true counts as locked.
    if (!IsNeverLocked(id)) palettesStates.emplace_back(id, value == true);
  }
  const engine::Json worn = settings.value(CURRENT_SKIN_KEY, engine::Json());
  // A stored skin that is locked, or that the dictionary doesn't have, gives way to the default
  // one.
  const bool wearable = worn.is_string() && IsColorPaletteUnlocked(worn) &&
                        std::ranges::count(GetAllColorPalettesId(), worn.get<std::string>());
  currentColorPaletteId = wearable ? worn.get<std::string>() : DEFAULT_SKIN;
  return !settings.empty();
}

void ColorPaletteManager::WaitForDownload() {
  const CloudMobileSaveFile* copy = CloudMobileSaveManager::Instance().Find(CloudDataType::AppSettings);
  if (!copy || !copy->sync) return;
  engine::Note("[ColorPalleteManager] WaitForDownload begin");
  ReadEntries();
  engine::Note("[ColorPalleteManager] WaitForDownload finish");
}

// Each palette gets two keys: its id, true just for the worn skin, and its id with the ending,
// true if it is unlocked.
void ColorPaletteManager::InitializeSkinFile(const std::string& currentSkin) {
  engine::Json keys;
  for (const std::string& id : GetAllColorPalettesId()) {
    keys[id] = id == currentSkin;
    keys[id + std::string(kUnlockedEnding)] = IsColorPaletteUnlocked(id);
  }
  keys[CURRENT_SKIN_KEY] = currentSkin;
  AppSettings::WriteAndUpload(keys, "[ColorPalleteManager] InitializeSkinFile", AppSettings::IfDamaged::Rebuild);
}

// An id without an entry counts as locked.
bool ColorPaletteManager::IsColorPaletteUnlocked(const std::string& id) const {
  return IsNeverLocked(id) || std::ranges::count(palettesStates, State(id, true));
}

void ColorPaletteManager::UnlockColorPalette(const std::string& id, bool showPopup) {
  if (IsColorPaletteUnlocked(id)) return;
  const auto known = std::ranges::find(palettesStates, id, &State::first);
  (known != palettesStates.end() ? *known : palettesStates.emplace_back()) = {id, true};
  if (showPopup) UIController::instance->ShowUnlockPopup(id);
  InitializeSkinFile(currentColorPaletteId);
}

void ColorPaletteManager::LockColorPalette(const std::string& id) {
  const auto known = std::ranges::find(palettesStates, id, &State::first);
  if (known == palettesStates.end() || IsNeverLocked(id)) return;
  // Cleared before the write below, which asks IsColorPaletteUnlocked for the value it stores.
  known->second = false;
  if (id == currentColorPaletteId) SetCurrentSkinToSkinSettings(DEFAULT_SKIN);
}

void ColorPaletteManager::SetCurrentSkinToSkinSettings(const std::string& id) {
  InitializeSkinFile(id);
  currentColorPaletteId = id;
}

std::vector<std::string> ColorPaletteManager::GetAllUnlockedColorPalettesId() const {
  std::vector<std::string> ids;
  for (const auto& [id, unlocked] : palettesStates)
    if (unlocked) ids.push_back(id);
  ids.insert(ids.end(), {BACKER_SKIN, DELUXE_SKIN});
  return ids;
}
