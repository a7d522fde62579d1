#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scripts/ScriptAction.h"
#include "engine/scripts/ScriptFile.h"

namespace engine {

// Runs a script from content/scripts: one state after another, each with its actions. Switching its object off leaves
// the state and forgets the variables; switched on again it starts afresh.
class LevelScript : public Component {
  COMPONENT(LevelScript, Component)
 public:
  // Authored.
  Ref<ScriptFile> script;

  // The transition is taken inside the call. False: the script doesn't wait for it.
  bool Send(std::string_view event);
  static void Broadcast(std::string_view event);       // to every running script
  static LevelScript* Named(std::string_view script);  // the first running one with this file

  std::string_view State() const;  // empty while it is off
  const Value& Variable(std::string_view name) const;
  void SetVariable(std::string_view name, const Value& value);
};

}  // namespace engine
