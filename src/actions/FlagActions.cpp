// What level scripts ask and remember of the story: {"FlagExists": {"flagName": "GATE OPEN", "flagUnavailable":
// "wait"}}
#include "core/Core.h"
#include "core/EventManager.h"
#include "engine/scripts/ScriptCall.h"

static const engine::ScriptCall calls[] = {
    {"FlagExists",
     {"flagName", "flagAvailable", "flagUnavailable", "outValue"},
     [](const std::string& flag) { return Core::Events->GetFlag(flag); }},
    {"CheckFlag",
     {"flagName", "flagAvailable", "flagUnavailable"},
     [](const std::string& flag) { return Core::Events->GetFlag(flag); }},
    {"FlagModification",
     {"flagName", "state"},
     [](const std::string& flag, bool state) { Core::Events->SetFlag(flag, state); }},
};
