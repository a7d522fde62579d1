#pragma once
// What the tables of level-script actions share. ScriptCall.h shows how a row is written; docs/actions.md lists them.
#include "core/LogicManager.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptCall.h"
#include "player/Zerizazu.h"

namespace actions {

using engine::ScriptAction;
using engine::ScriptCall;
using engine::ScriptTable;
using engine::Unread;

// Parameters of rows.
using Text = std::string;
using Target = engine::Ref<engine::Object>;
using Targets = std::vector<Target>;
using Event = const engine::ScriptEvent&;
template <class T>
using Field = engine::ScriptValue<T>&;

// The prefixes of the actions' full names.
constexpr std::string_view kAction = "Tools.Script2.Action", kOlderAction = "Tools.Script.Action";
constexpr std::string_view kCondition = "Tools.Script2.Condition", kEvents = "Tools.Script2.Events";
constexpr std::string_view kDeprecated = "Tools.Script2.Deprecated";

inline Zerizazu& Player() { return *Core::Logic->Zerizazu; }
inline EntityStats& Stats() { return Player().Stats; }

template <class T>
T* ComponentOn(const Target& object) {  // null also for an empty target
  return object ? object->Get<T>() : nullptr;
}

inline void NeverFinish(ScriptAction&) {}
inline void SetDialoguePose(bool on) {
  if (const auto& player = Core::Logic->Zerizazu) player->Animator->Set("IS_DIALOGUE_MODE", on);
}

constexpr float kItemPopUpSeconds = 3;

}  // namespace actions
