// How OptionsWidget reads and writes its two files.
#include <filesystem>
#include <nlohmann/json.hpp>

#include "audio/FMODAudioManager.h"
#include "core/util/Text.h"
#include "engine/classes/EnumNames.h"
#include "engine/files/Files.h"
#include "engine/files/StoredJson.h"
#include "engine/interface/Canvas.h"
#include "engine/picture/Window.h"
#include "input/RumbleSystem.h"
#include "input/TouchRemapManager.h"
#include "localization/LocalizationManager.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "progression/AchievementsManager.h"
#include "progression/TutorialManager.h"
#include "screen/ScreenManager.h"
#include "ui/menus/OptionsWidget.h"

using engine::Json;

// The file holds volumes as whole numbers from 0 to this one, while the audio calls take a
// fraction of it.
static constexpr int kFullVolume = 100;

// ---- either file

std::string OptionsWidget::GetPathOptionsSettings(std::string_view fileName) {
  return PersistentManager::GetPathAppSettings(fileName);
}

// Creates a missing file, and then answers false. If the disk can't tell whether it exists, nothing is written.
static bool EnsureExists(const std::string& path) {
  std::error_code trouble;
  // With an error_code, exists() doesn't throw: it answers false and sets trouble. Without the
  // second test such a path would count as missing, and a file that is there could be overwritten
  // with nothing.
  if (std::filesystem::exists(path, trouble) || trouble) return true;
  engine::Files::Write(path, "");
  return false;
}

// Null if the file is empty or no valid JSON.
static Json Parsed(const std::string& path) {
  const std::string text = engine::Files::Read(path).value_or("");
  // A file that EnsureExists has just made ends here, as does one that can't be read, so neither
  // is logged as a parsing error.
  if (IsBlank(text)) return nullptr;
  try {
    return engine::ParseJson(text);
  } catch (const std::runtime_error& failure) {
    engine::Error(std::string("ReadOptionsFromFile: parsing error: ") + failure.what());
    return nullptr;
  }
}

namespace {
// Thrown for an entry that is missing, of the wrong kind or unknown, while a file that is no JSON
// at all ends in Parsed. The readers catch it outside their whole run of entries, so the first bad
// entry ends the reading.
struct BadOption : std::runtime_error {
  BadOption(const char* key, const char* fault)
      : runtime_error(Formatted("ReadOptionsFromFile: \"%s\" %s", key, fault)) {}
};
}  // namespace

// Tells a missing key, which gives an empty optional, from a present one of the wrong kind, which
// throws. A null document has no keys, so callers may pass what Parsed gave them without a test. T
// is bool, int or std::string; another type would be checked as if it were text.
template <class T>
static std::optional<T> Optional(const Json& options, const char* key) {
  const auto found = options.find(key);
  if (found == options.end()) return {};
  // Comparing the int with the double refuses whole numbers that don't fit: 5000000000 would wrap
  // to 705032704 as an int, which differs from the double, so it counts as the wrong kind.
  const bool fits = std::is_same_v<T, bool>  ? found->is_boolean()
                    : std::is_same_v<T, int> ? found->is_number_integer() && found->get<int>() == found->get<double>()
                                             : found->is_string();
  if (!fits) throw BadOption(key, "is of the wrong kind");
  return found->get<T>();
}

// For entries that must be there. A new entry that is read with this makes files written before it
// fail, so entries added later belong to Optional with a default.
template <class T>
static T Required(const Json& options, const char* key) {
  if (const std::optional<T> value = Optional<T>(options, key)) return *value;
  throw BadOption(key, "is missing");
}

// ---- reading the options

// The options file has one layout for phones and one for tablets.
static const char* TouchPositionKey() {
  return TouchRemapManager::TabletMode() ? "touchButtonsPositionTablet" : "touchButtonsPositionPhone";
}
// Must choose by the same test as TouchPositionKey, so that positions and scales come from the
// same layout.
static const char* TouchScaleKey() {
  return TouchRemapManager::TabletMode() ? "touchButtonsScaleTablet" : "touchButtonsScalePhone";
}

// Both texts are read before either is stored, so one of the wrong kind throws while _touchLayout
// is still whole. A missing text leaves the stored one alone, and a missing switch means a
// floating joystick.
void OptionsWidget::ApplyTouchLayout(const Json& options) {
  const auto positions = Optional<std::string>(options, TouchPositionKey());
  const auto scales = Optional<std::string>(options, TouchScaleKey());
  if (positions) _touchLayout.positions = *positions;
  if (scales) _touchLayout.scales = *scales;
  _touchLayout.floatingJoystick = Optional<bool>(options, "moveToTouchPosition").value_or(true);
  ShowTouchLayout(positions.value_or(""), scales.value_or(""));
}

// LeavePage also uses this to drop what the player moved without accepting. On a machine without
// touch controls nothing is shown, but _touchLayout keeps its values for the next write.
void OptionsWidget::ShowTouchLayout(std::string_view positions, std::string_view scales) {
  TouchRemapManager* touch = TouchRemapManager::Instance;
  if (!touch) return;
  touch->SetMoveToTouchPosition(_touchLayout.floatingJoystick);  // first, since it may move the stick
  touch->RestoreMapping();                                       // the default, in case a text is missing or malformed
  touch->DeserializePositionData(positions);
  touch->DeserializeScaleData(scales);
}

static OptionsWidget::SCALING_STRATEGY StrategyIn(const Json& options) {
  using enum OptionsWidget::SCALING_STRATEGY;
  // The file holds the enumerator's own name, as OptionsAsJson writes it. Renaming an enumerator
  // makes older files throw here, and a new one has to join the list below.
  const std::string name = Required<std::string>(options, "resolutionMode");
  for (const auto strategy : {PIXEL_PERFECT, SCALE})
    if (name == engine::NameOf(strategy)) return strategy;
  throw BadOption("resolutionMode", "is no way to scale");
}

// A stored 45 gives 0.45, and 130 is cut to 100 and gives 1. The cast comes before the division,
// which would otherwise drop the fraction.
static float VolumeIn(const Json& options, const char* key) {
  return float(std::clamp(Required<int>(options, key), 0, kFullVolume)) / kFullVolume;
}

// Hands the values straight to the game's systems, from which the pages copy them when they open.
// Each entry takes effect as it is read, so when one throws, those before it stay applied and
// those after it keep what they had.
void OptionsWidget::ApplyOptions(const Json& options) {
  currentAudioLanguageIndex = Optional<int>(options, "audioLanguageIndex").value_or(0);
  Core::Localization->SetCurrentAudioLanguageIndex(currentAudioLanguageIndex);
  Core::Localization->SetLanguageByIdx(Required<int>(options, "textLanguageIndex"));
  Core::TutorialManager->TutorialsEnabled = Required<bool>(options, "enableTips");

  RumbleSystem::Instance()->RumblesEnabled = Required<bool>(options, "enableControllerRumble");
  SetCameraShake(Required<bool>(options, "enableCameraRumble"));
  if (const auto shown = Optional<bool>(options, "enableAchievementsPopup"))
    Core::AchievementsManager->ShowPopUp = *shown;

  // This field is itself the setting, with no system behind it, so it is set before the camera is
  // fitted.
  currentScalingStrategy = StrategyIn(options);
  Core::Screen->FitScreenCamera();

  Core::Audio->SetMasterVolume(VolumeIn(options, "masterVolume"));
  Core::Audio->SetSfxVolume(VolumeIn(options, "effectsVolume"));
  Core::Audio->SetMusicVolume(VolumeIn(options, "musicVolume"));
  Core::Audio->SetVoiceoverVolume(VolumeIn(options, "voiceVolume"));

  ApplyTouchLayout(options);
}

// Applies a few entries through static calls alone, without the Core objects that ApplyOptions
// needs. With an empty file the language is left as it is and the canvas gets its whole scale,
// then the missing master volume ends the block.
void OptionsWidget::UseStoredBasics() {
  const Json options = Parsed(GetPathOptionsSettings());
  try {
    if (const auto index = Optional<int>(options, "textLanguageIndex")) LocalizationManager::SetLanguageByIdx(*index);
    // A missing key is unequal to the name as well, so whole-number scaling is also the default.
    if (Optional<std::string>(options, "resolutionMode") != engine::NameOf(SCALING_STRATEGY::SCALE)) {
      // Integer division keeps the whole multiples that fit, and the smaller one counts. If the
      // picture were 640 by 360, a window of 2560 by 1080 would give 4 and 3, so 3.
      const glm::ivec2 whole =
          engine::Window::Size() / glm::ivec2(ScreenManager::HORIZONTAL_RESOLUTION, ScreenManager::VERTICAL_RESOLUTION);
      engine::Canvas::pixelsPerPoint = float(std::min(whole.x, whole.y));
    }
    engine::Sounds::SetMasterVolume(VolumeIn(options, "masterVolume"));
    engine::Sounds::FindBus("bus:/ALLSFX").SetVolume(VolumeIn(options, "effectsVolume"));
  } catch (const BadOption&) {
    // ReadOptionsFromFile reports it.
  }
}

// The answer tells only whether the file was there before, not whether its content could be used:
// a malformed file also gives true.
bool OptionsWidget::ReadOptionsFromFile() {
  const std::string path = GetPathOptionsSettings();
  const bool existed = EnsureExists(path);
  const Json options = Parsed(path);
  try {
    // A new, empty or malformed file leaves the systems as they are; only the touch layout is set,
    // from an object without keys.
    if (options.is_null())
      ApplyTouchLayout(Json::object());
    else
      ApplyOptions(options);
  } catch (const BadOption& fault) {
    engine::Error(fault.what());
    if (TouchRemapManager::Instance)
      TouchRemapManager::Instance->RestoreMapping();  // ApplyOptions stopped before it read the layout
  }
  return existed;
}

// ---- writing them

Json OptionsWidget::OptionsAsJson() {
  // Takes over what is on the screen as the stored layout. That is how an accepted remap lasts,
  // since LeavePage shows _touchLayout again. Without touch controls the stored layout is written
  // back unchanged.
  if (TouchRemapManager* touch = TouchRemapManager::Instance)
    _touchLayout = {touch->SerializePositionData(), touch->SerializeScaleData(), touch->MoveToTouchPosition()};
  return {{"audioLanguageIndex", currentAudioLanguageIndex},
          {"textLanguageIndex", currentTextLanguageIndex},
          {"enableTips", currentEnableHowToPlay},
          {"enableControllerRumble", currentEnableRumble},
          {"enableCameraRumble", currentEnableShake},
          {"enableAchievementsPopup", currentEnableAchievementsPopup},
          {"resolutionMode", engine::NameOf(currentScalingStrategy)},
          {"masterVolume", currentMasterVolume},
          {"effectsVolume", currentEffectsVolume},
          {"musicVolume", currentMusicVolume},
          {"voiceVolume", currentVoiceoverVolume},
          {TouchPositionKey(), _touchLayout.positions},
          {TouchScaleKey(), _touchLayout.scales},
          {"moveToTouchPosition", _touchLayout.floatingJoystick}};
}

// Writes the values of all pages together from the fields, so those of pages that weren't open
// must be captured first, as WriteWithOtherPages does. The disk comes before the cloud, and both
// get the same text.
void OptionsWidget::WriteOptionsToFile() {
  const std::string path = GetPathOptionsSettings();
  EnsureExists(path);
  engine::Guarded("WriteOptionsToFile", [&] {
    const std::string text = OptionsAsJson().dump();
    FileTools::SaveSecure(path, text);
    CloudMobileSaveManager& cloud = CloudMobileSaveManager::Instance();
    if (!cloud.cloudOptions) return engine::Note("CloudOptions not initialized");
    cloud.Mirror(CloudDataType::Options, text);
  });
}

// ---- the render mode

void OptionsWidget::GetCurrentRenderModeSettings() {
  engine::Note("Loading render mode settings (should be already loaded from the beginning of the game...");
  // Set first, so that a new file or a bad entry leaves the filter off. The number isn't checked
  // against the presets here; ShowRenderModesValues does that.
  currentRenderMode = RENDERMODE_NONE;
  const std::string path = GetPathOptionsSettings(RENDERMODE_OPTIONS_FILE);
  if (!EnsureExists(path)) return;
  try {
    currentRenderMode = Optional<int>(Parsed(path), RENDERMODE_OPTIONS_KEY).value_or(RENDERMODE_NONE);
  } catch (const BadOption& fault) {
    engine::Error(fault.what());
  }
}

// Showing the values also loads the filter, so this puts the stored mode into effect without the
// page being open.
void OptionsWidget::ReadRenderModeSettings() {
  GetCurrentRenderModeSettings();
  ShowRenderModesValues();
}

// The render mode has a file of its own, which is replaced as a whole. LeavePage calls this, as
// the page has no accept button.
void OptionsWidget::Option_SaveRenderModesOptions() {
  engine::Note("Save Render Mode Options");
  const std::string path = GetPathOptionsSettings(RENDERMODE_OPTIONS_FILE);
  EnsureExists(path);
  FileTools::SaveSecure(path, Json{{RENDERMODE_OPTIONS_KEY, currentRenderMode}}.dump());
}
