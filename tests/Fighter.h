#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <span>
#include <string>

#include "FrameCosts.h"
#include "engine/base/Ref.h"

class Door;
class Enemy;
class Zerizazu;

// Plays the game with the real buttons, and runs its frames. A step that he can't do throws, saying where he stands.
class Fighter : public engine::Referable {
 public:
  bool unkillable = false;             // he is still hurt, but his life is refilled after every blow
  bool hurries = false;                // begins the next step as soon as he has landed
  int wounds = 0;                      // frames in which he lost life
  int allocations = 0;                 // that the game made in the last frame
  std::function<void()> onFrame;       // called after every frame
  std::function<void(Enemy&)> onBoss;  // called by the step "boss" when the fight begins, to win it
  glm::vec2 origin{0};                 // the places of steps count from here

  Fighter() = default;
  Fighter(const Fighter&) = delete;
  ~Fighter() override;  // lets go of all buttons

  void RunFrames(int count);
  int Frames() const { return _frame; }  // that he has played
  // False if it didn't come true in that time.
  bool RunUntil(const std::function<bool()>& holds, float seconds = 15);

  // Each plays one frame. Wait lets go of all buttons; Approach only walks up to the enemy; Fight also strikes, jumps
  // at what flies, gets behind a guard, and parries now and then.
  void Wait();
  void Approach(const Enemy& enemy);
  void Fight(const Enemy& enemy);
  void OfferFinishingMove();  // plays no frame; taps the interact button while a fallen boss waits for it

  // One step of a route; places are in units.
  //   walk X         runs there, and falls where the floor ends
  //   jump X         jumps from where he is, and steers to X
  //   jump FROM X    the same, with a run-up to FROM
  //   dash X         dashes once towards X
  //   ledge X        jumps at the ledge at X, and pulls himself up
  //   climb X        up the ladder at X;  descend X: down it
  //   drop           through the board that he stands on
  //   on Y           fails unless he stands at that height: after jumps that an enemy may spoil
  //   strike X COUNT strikes so often towards X, from where he stands
  //   use            presses the interact button
  //   await NAME X Y waits until an object of that name, such as a moving platform, is at that place
  //   boss           walks into the arena; its boss, unless beaten already, dies as soon as the fight begins, or is
  //                  left to onBoss
  //   wait SECONDS   stands still
  //   wear RELIC     is given it, and puts it on;  key N: gives that boss key
  //   door LEVEL     walks to the door that leads there, which must be at his height
  void Do(const std::string& step);
  void Follow(std::span<const std::string> steps);
  void GoThrough(const Door& door);  // from its arrival point, until he may move in the next level

  static Door& DoorTo(const std::string& level);
  static bool HasControl();

 private:
  glm::vec2 At() const;
  void Await(const std::string& what, const std::function<bool()>& holds);
  void AwaitState(const std::string& state);
  void HeadFor(float x);
  void Rest();
  void WalkTo(float x);
  void JumpTo(float x);
  void ClimbLedge(float x);
  void TakeLadder(float x, bool up);
  void StandOn(float y) const;
  void PassBoss();
  void Hold(int action, int frames);
  void SurviveBlow();

  FrameCosts _costs;
  engine::Ref<Zerizazu> _watched;
  int _frame = 0;
  int _dashesUntil = 0;  // the frame until which he dashes past an enemy's guard
};
