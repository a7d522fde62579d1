#pragma once
#include "engine/scene/Component.h"

class Enemy;

// Keeps enemies from standing inside each other, and looking like one, while they wait for a player whom they can't
// reach: above an edge, at a wall, or below him. Each waits behind the next of its kind. Behind another kind it waits
// only once it has found that it comes no further than that one. Behaviour trees ask it:
//
//   {"if": {"first": ["not CanWalk", "IsBehindFellow 2"]}, "do": ["Idle", "StepBack"]}
class WaitingLine : public engine::Component {
  COMPONENT(WaitingLine, engine::Component)
  float room = 1.1f;  // authored: units between one and the next

  // In every frame in which the enemy stands and waits. If a fellow waits in the same place, nearer to the player, it
  // walks backwards until it has room, but not over an edge, onto a trap or out of the player's sight.
  void StepBack();
  bool IsSteppingBack() const { return _steps; }
  // Whether a fellow waits just ahead, and further from the player than a blow of this enemy would reach from there.
  bool IsBehindFellow(float reach);

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  bool Waits() const;
  float Ahead(const WaitingLine& fellow) const;  // towards the player, in units
  bool MakesRoomFor(const WaitingLine& fellow) const;
  const WaitingLine* FellowAhead();
  bool HasRoomBehind(float way) const;

  static constexpr double kLongAgo = -1e6;
  engine::Ref<Enemy> _enemy;
  engine::Ref<WaitingLine> _fellow;               // that FellowAhead found last
  double _looked = kLongAgo, _waited = kLongAgo;  // game times of the last search and of the last call of StepBack
  double _came = kLongAgo;                        // game time of the first call since it last did something else
  bool _steps = false;
  glm::vec2 _waitedFor{kLongAgo};  // where the player was when it last waited
  glm::vec2 _staysFor{kLongAgo};   // the player's place for which a step back is of no use
};
