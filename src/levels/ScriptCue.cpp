#include "core/LogicManager.h"
#include "engine/scripts/LevelScript.h"
#include "levels/TriggerZone.h"
#include "player/Zerizazu.h"

// Sends an event to a level script whenever the player enters its trigger alive.
class ScriptCue : public TriggerZone {
  COMPONENT(ScriptCue, TriggerZone)
  // Authored.
  engine::Ref<engine::LevelScript> script;
  std::string event;

 protected:
  void Entered(engine::Collider&) override {
    const Zerizazu* player = Core::Logic->Zerizazu;
    if (!player || !player->Status.Dead) script->Send(event);
  }
};

DESCRIBE(ScriptCue, FIELDS(script, event))
