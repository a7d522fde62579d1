#pragma once
#include <limits>
#include <optional>

#include "engine/scene/Component.h"

class Enemy;

// Keeps enemies from standing inside each other, where they would look like one.
//
// While an enemy walks, strikes, turns or reels, it is pushed out of the others: its movement hides the push. While it
// stands, its behaviour tree has to ask for it. Within reach of the player it walks out of them between two blows:
//
//   {"if": "Reaches 2", "do": ["LookAtTarget target.position", "Attack", "MakeRoom"]}
//
// Where it can't reach him, it steps back behind the next one:
//
//   {"if": {"first": ["not CanWalk", "IsUponPlayer", "IsBehindFellow 2"]}, "do": ["Idle", "StepBack"]}
//
// Bosses have it switched off, since their attacks measure where they stand.
class ElbowRoom : public engine::Component {
  COMPONENT(ElbowRoom, engine::Component)
  // Authored, in units.
  float room = 1.3f;         // how wide it is drawn; two stand apart by half of each one's
  float lean = 0;            // how much further off it strikes when a fellow keeps it from coming nearer
  bool passesOthers = true;  // false: it can't walk through another kind, so it waits behind every fellow

  // ---- within reach of the player

  // Whether it strikes from here: the player is so near, or up to `lean` further off with a fellow just ahead. It also
  // remembers the distance, and isn't pushed further from him than that.
  bool Reaches(float distance);
  // In every frame in which the enemy stands and waits to strike again. If it stands inside a fellow, it walks out of
  // him: the nearer one up to the player, the other one back. Its graph needs the flag "WALK".
  void MakeRoom();

  // ---- where it can't reach him

  // In every frame in which the enemy stands and waits. If a fellow waits in the same place, nearer to the player, it
  // walks backwards until it has room, but not over an edge, onto a trap or out of the player's sight.
  void StepBack();
  bool IsSteppingBack() const { return _steps; }
  // Whether a fellow waits just ahead, and further than reach from the player. One of another kind counts only once
  // this enemy has waited here itself, since it may come further than that kind.
  bool IsBehindFellow(float reach);
  // Whether the player touches it, or is right above it. It should stop there: one who touches him is pushed back by
  // the EnemyBumper after every step, and one below him walks past, turns and comes back.
  bool IsUponPlayer();

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Tick() override;

 private:
  float Apart(const ElbowRoom& fellow) const { return (room + fellow.room) / 2; }
  float Ahead(const ElbowRoom& fellow) const;  // towards the player, in units

  // The push, while it walks or strikes.
  bool HidesPush() const;
  float FindPush();
  bool GoesRight(const ElbowRoom& other, bool cameFirst) const;  // of the two
  bool StandsBeforePlayer() const;
  bool HasRoom(float way);
  bool HasGround(float way) const;  // neither a wall nor an edge nor a trap is next to it on that side
  bool KeepsSight(float way);

  // Within reach.
  bool WaitsToStrike() const;  // MakeRoom is being called
  bool Leans();                // a fellow stands just ahead, so that `lean` counts
  bool PushLeavesReach();

  // Where it can't reach him.
  bool Waits() const;  // StepBack was called a moment ago
  ElbowRoom* FindFellowAhead() const;
  const ElbowRoom* FellowAhead() const;  // the one that was found, if it still yields to him
  bool YieldsTo(const ElbowRoom& fellow) const;

  static constexpr double kLongAgo = -1e6;
  engine::Ref<Enemy> _enemy;
  glm::vec2 _place{0};              // in this frame
  float _speed = 0;                 // to the right, in this frame
  engine::Ref<ElbowRoom> _fellow;   // this and the next two are what the last search found
  float _push = 0;                  // units a second, to the right
  std::optional<bool> _hasRoom[2];  // to the left and to the right, as far as it was asked
  // Game times of the last search, and of the last calls of StepBack and MakeRoom.
  double _looked = kLongAgo, _waited = kLongAgo, _madeRoom = kLongAgo;
  double _came = kLongAgo;     // game time of the first call since it last did something else
  bool _steps = false;         // back
  std::optional<bool> _leans;  // whether a fellow stands just ahead, if it was asked
  float _reach = std::numeric_limits<float>::infinity();  // the last distance that Reaches was asked for
  glm::vec2 _waitedFor{kLongAgo};                         // where the player was when it last waited
  glm::vec2 _staysFor{kLongAgo};                          // the player's place for which a step back is of no use
};
