#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "levels/TriggerZone.h"
#include "player/Zerizazu.h"
#include "progression/TutorialManager.h"

// Sends an event to a level script whenever the player enters its trigger alive.
class ScriptCue : public TriggerZone {
  COMPONENT(ScriptCue, TriggerZone)
  // Authored.
  engine::Ref<engine::LevelScript> script;
  std::string event;
  bool toBeRead = false;  // waits until he has time to read there, and the script takes the event

 protected:
  void Entered(engine::Collider&) override {
    const Zerizazu* player = Core::Logic->Zerizazu;
    if (!toBeRead && (!player || !player->Status.Dead)) script->Send(event);
  }
  void Stays(engine::Collider&) override {
    constexpr double kAgain = 0.25;  // seconds
    if (!toBeRead || _read || engine::Time::clock < _asksAt) return;
    _asksAt = engine::Time::clock + kAgain;
    _read = TutorialManager::PlayerHasTime() && script->Send(event);
  }
  void Left(engine::Collider*) override { _read = false; }

 private:
  bool _read = false;
  double _asksAt = 0;
};

DESCRIBE(ScriptCue, FIELDS(script, event, toBeRead))
