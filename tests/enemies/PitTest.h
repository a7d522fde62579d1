#pragma once
#include "enemies/DuelTest.h"

// A duel, and a second level with a ledge whose edge drops into spikes.
class PitTest : public DuelTest {
 protected:
  static constexpr float kEdge = 10, kTop = 3;

  // The player stays below the ledge, out of sight.
  void MeetOnLedge(const std::string& kind, float x) {
    Enter("D98Z01S02");
    enemy = &Spawn<Enemy>("Enemies/" + kind, {x, kTop});
    RunFrames(3);
  }
  ~PitTest() override {
    SendAway();
    if (Here() != PlaceOf(kFirstLevel)) Enter(kFirstLevel);
  }
  // After a parry: too late for the riposte that stuns.
  static void CounterLate() {
    RunUntil([] { return Player().Animator->IsName("ParrySuccess") && Player().Animator->State().time > 0.75f; });
    Press(InputActions::Attack);
  }
  static Hit Blow(DamageType type, float amount = 1) {
    return {.AttackingEntity = &Player().Host(), .DamageType = type, .DamageAmount = amount};
  }

 private:
  static inline const bool pit = AddLevel("D98Z01S02", R"({
    "ledge": {"like": "level/ground", "at": [0.5, 3], "size": [9.5, 3]},
    "spikes": {"like": "level/spikes", "at": [10, 0], "size": [3, 1]}})");
};
