#include "engine/scripts/LevelScript.h"
#include "levels/TriggerZone.h"

// Sends an event to a level script whenever the player enters its trigger.
class ScriptCue : public TriggerZone {
  COMPONENT(ScriptCue, TriggerZone)
  // Authored.
  engine::Ref<engine::LevelScript> script;
  std::string event;

 protected:
  void Entered(engine::Collider&) override { script->Send(event); }
};

DESCRIBE(ScriptCue, FIELDS(script, event))
