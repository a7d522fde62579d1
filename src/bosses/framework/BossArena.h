#pragma once
#include <string>

#include "engine/scene/Component.h"

class BossBrain;
class BossFightManager;
class CameraNumericBoundaries;
class FinishingMove;
class Gate;
namespace engine {
class LevelScript;
}

// Watches the player and the boss for the script "arena" on the template level/arena, and works the gates for it. It
// sends the script "PLAYER INSIDE", "INTRO OVER" and "BOSS GONE". A boss without a BossBrain broadcasts the last two
// itself.
class BossArena : public engine::Component {
  COMPONENT(BossArena, engine::Component)
  // Authored.
  engine::Ref<Gate> westGate, eastGate;
  engine::Ref<engine::Object> boss;  // the Enemy is on it or below it
  // A second boss below `boss`, for PrepareRematch. It is switched off until then and gives no reward; may be empty.
  engine::Ref<engine::Object> rematch;
  engine::Ref<engine::Object> guilt;  // where a player who dies here leaves his guilt, outside the gates
  float margin = 4;                   // units that the player must be past a gate before it shuts
  float height = 12;                  // units above the lower gate up to which he counts as inside
  engine::Ref<CameraNumericBoundaries> fightView, roomView;  // while the gates are shut, and after; may be empty

  std::string DeadFlag() const;
  void ShutGates() { OpenGates(false, false); }
  void ShutGatesAtOnce() { OpenGates(false, true); }
  void LiftGates() { OpenGates(true, false); }
  void AwaitPlayer() { _awaited = Awaited::Player; }
  void StartIntro();
  void StopMusic();  // that of the room, which keeps its echo and its air
  void RestoreMusic();
  bool PrepareRematch();  // false if there is none; from then on DeadFlag is that of the rematch
  // The win waits some seconds for the player to begin this move on the fallen boss, and then for its end.
  void AwaitFinishingMove(FinishingMove& move);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  enum class Awaited { Nothing, Player, Fight, End };

  void OpenGates(bool open, bool atOnce);
  bool ContainsPlayer() const;
  bool IsBossGone() const;
  void Tell(std::string_view event, Awaited next);

  engine::Ref<engine::LevelScript> _script;
  engine::Ref<BossBrain> _brain;
  Awaited _awaited = Awaited::Nothing;
  engine::Ref<FinishingMove> _finishingMove;
  double _finishingMoveDue = 0;
  bool _bossDied = false, _isRematch = false;
};
