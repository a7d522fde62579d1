#pragma once
#include <optional>

#include "engine/scene/Component.h"

class Enemy;

// Keeps enemies from standing inside each other, and looking like one. Each is pushed out of the others while it walks,
// strikes, turns or reels, which hides the push. One who stands while he waits for a player whom he can't reach, above
// an edge, at a wall, or below him, steps back behind the next of his kind. Behind another kind he waits only once he
// has found that he comes no further than that one. Behaviour trees ask it:
//
//   {"if": {"first": ["not CanWalk", "IsBehindFellow 2"]}, "do": ["Idle", "StepBack"]}
class ElbowRoom : public engine::Component {
  COMPONENT(ElbowRoom, engine::Component)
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
  void Tick() override;

 private:
  bool Waits() const;
  float Ahead(const ElbowRoom& fellow) const;  // towards the player, in units
  bool MakesRoomFor(const ElbowRoom& fellow) const;
  ElbowRoom* FindFellowAhead() const;
  const ElbowRoom* FellowAhead() const;
  bool HidesPush() const;
  float FindPush();
  bool HasRoom(float way);
  bool HasGround(float way) const;  // neither a wall nor an edge nor a trap is next to it on that side
  bool KeepsSight(float way);

  static constexpr double kLongAgo = -1e6;
  engine::Ref<Enemy> _enemy;
  glm::vec2 _place{0};                            // in this frame
  float _speed = 0;                               // to the right, in this frame
  engine::Ref<ElbowRoom> _fellow;                 // this and the next two are what the last search found
  float _push = 0;                                // units a second, to the right
  std::optional<bool> _rooms[2];                  // to the left and to the right, as far as it was asked
  double _looked = kLongAgo, _waited = kLongAgo;  // game times of the last search and of the last call of StepBack
  double _came = kLongAgo;                        // game time of the first call since it last did something else
  bool _steps = false;
  glm::vec2 _waitedFor{kLongAgo};  // where the player was when it last waited
  glm::vec2 _staysFor{kLongAgo};   // the player's place for which a step back is of no use
};
