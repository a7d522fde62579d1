#pragma once
#include <array>
#include <map>
#include <string_view>

#include "core/PersistentInterface.h"

namespace GameConstants {

#ifdef NDEBUG
inline constexpr bool kDebugBuild = false;
#else
inline constexpr bool kDebugBuild = true;
#endif

inline constexpr std::string_view kVersion = "0.1";
inline constexpr std::string_view UI_VERSION_NAME = "Android";
inline constexpr std::string_view UI_VERSION_DATE = "February 2026";

inline const std::map<std::string_view, float> LanguageLineSpacingFactor = {{"ja", 1.2f}};   // by language code
inline const std::map<std::string_view, float> LanguageLineSpacingTextPro = {{"ja", 4.0f}};  // the same for rich texts
inline constexpr std::string_view DefaultFont = "Forum-Regular";
inline const std::map<std::string_view, std::string_view> FontByLanguages = {{"Russian", "NotoSerif-RU"},
                                                                             {"Chinese", "NotoSerifSC-VF"},
                                                                             {"Japanese", "NotoSerifJP-VF"},
                                                                             {"Korean", "NotoSerifKR-VF"}};

inline constexpr float DOOR_FADEOUT_SECONDS = 0.2f;
inline constexpr float DOOR_FADEIN_SECONDS = 0.6f;
inline constexpr float CAMERA_SET_ELASTICS_SECONDS = 1;
inline constexpr float EXTRA_CAMERA_SET_ELASTICS_SECONDS = 2;
inline constexpr int TARGET_FPS = 60;
inline constexpr float TIME_TO_WAIT_TO_SHOW_GUILTCHANGE = 2;
inline constexpr float SAFE_HORIZONTAL_ADDITION_TO_CHECK = 3.7f;
inline constexpr float TUTORIAL_FADE_IN_TIME = 1;
inline constexpr float TUTORIAL_FADE_OUT_TIME = 1;
inline constexpr float TUTORIAL_FACTOR_TAKE_CONTROL_IN_FADE = 0.5f;

inline constexpr std::string_view TEARS_GENERIC_OBJECT = "Inventory/TearObject";
inline constexpr std::string_view NEWGAMEPLUS_SCENE = "D17Z01S01";
// The zones of these districts have no name, and the map can't be opened there.
inline constexpr std::array<std::string_view, 8> DistrictsWithoutName = {"D13", "D14", "D18", "D19",
                                                                         "D21", "D22", "D25", "D24"};

// A restored flag with one of these endings survives into a new game plus, unless it is in the second list.
inline constexpr std::array<std::string_view, 5> FLAGS_ENDINGS_NEED_TO_BE_PERSISTENT = {
    "_KILLED", "_OWNED", "_DISPLAYED", "_EXECUTED_FOR_AC27", "_BOSSDEAD_AC43"};
inline constexpr std::array<std::string_view, 3> IGNORE_FLAG_TO_BE_PERSISTENT = {
    "RUVEVAR_CAVE_ITEM_OWNED", "DUZUZI_QI57_OWNED", "DARIVAZ_STATE_KILLED"};

// The completion percentage that each type adds. Custom has no entry, so nothing that counts may use it.
inline const std::map<PercentageType, float> PercentageValues = {
    {PercentageType::BossDefeated_1, 1},       {PercentageType::BossDefeated_2, 2},
    {PercentageType::Upgraded, 0.5f},          {PercentageType::Exploration, 2},
    {PercentageType::Teleport_A, 1.5f},        {PercentageType::EndingA, 1.75f},
    {PercentageType::ItemAdded, 0.25f},        {PercentageType::Map, 38},
    {PercentageType::Map_NgPlus, 2.5f},        {PercentageType::BossDefeated_NgPlus, 2},
    {PercentageType::Penitence_NgPlus, 12.5f}, {PercentageType::Teleport_B, 3}};

}  // namespace GameConstants
