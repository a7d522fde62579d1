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

 private:
  void Take(const std::string& step);
  void WalkNear(float x, float distance);
  void ClearWay(float distance);
  void Fight(const engine::Ref<Enemy>& enemy, glm::vec2 place, float distance);
  Enemy* EnemyNear(glm::vec2 place, float distance) const;

  Fighter& _fighter;
  bool _onFoot = false, _fighting = false;
  int _frame = 0;
  std::set<int> _spared;  // spawn points whose enemies he can't hurt
};
