#pragma once
#include <set>

#include "Fighter.h"
#include "trials/Road.h"

// Takes the Fighter along the routes of content/trials/routes while the rooms' enemies are awake. He fights whoever
// comes near, and begins again further back when a blow has thrown him off his way.
class Traveller {
 public:
  explicit Traveller(Fighter& fighter) : _fighter(fighter) {}

  void Travel(const Steps& route);
  void OnFrame();  // call it after every frame

  // Fights an enemy for a moment, until he should leave it. Without it the Fighter does.
  std::function<void(Enemy&, const std::function<bool()>& leaves)> onEnemy;

 private:
  void Take(const std::string& step);
  void WalkNear(float x, float distance);
  void ReturnTo(glm::vec2 start);
  void ClearWay(float distance);
  void Fight(const engine::Ref<Enemy>& enemy, glm::vec2 place, float distance);
  bool IsInDoorway(const Enemy& enemy) const;
  bool IsNear(const Enemy& enemy, glm::vec2 place, float distance) const;
  Enemy* EnemyNear(glm::vec2 place, float distance) const;

  Fighter& _fighter;
  bool _onFoot = false, _fighting = false, _moves = false;
  int _frame = 0, _still = 0;  // _still: for how many frames he has come no further
  glm::vec2 _place{0};
  std::vector<glm::vec2> _doors;  // of the room
  std::set<int> _spared;          // spawn points whose enemies he can't hurt
};
