#pragma once
#include <fstream>
#include <nlohmann/json.hpp>

#include "Fighter.h"
#include "bosses/framework/BossArena.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "levels/LevelMarkers.h"
#include "world/areas/WindAreaEffect.h"
#include "world/interactables/Door.h"
#include "world/traps/BasicTurret.h"
#include "world/traps/GuillotineTrap.h"

// Each level has a file in content/trials/routes: a list of the Fighter's steps that begins at a door, passes all the
// others and ends where it began. So he gets from every door to every other. The route of a race leads from its start
// to its goal.
using Steps = std::vector<std::string>;

inline std::string RouteFile(const std::string& level) { return "content/trials/routes/" + level + ".json"; }

inline Steps RouteOf(const std::string& level) {
  std::ifstream file(RouteFile(level));
  if (!file) throw std::runtime_error(RouteFile(level) + " is missing");
  return engine::Json::parse(file, nullptr, true, true).get<Steps>();
}

// The part from one door to another; from a door back to itself it is the whole route.
inline Steps RouteThrough(const std::string& level, const std::string& from, const std::string& to) {
  Steps round = RouteOf(level);
  round.pop_back();  // it ends where it began
  std::ranges::rotate(round, std::ranges::find(round, "door " + from));
  round.push_back(round.front());
  const auto exit = std::find(round.begin() + 1, round.end(), "door " + to);
  if (exit == round.end()) throw std::runtime_error(RouteFile(level) + " does not lead to " + to);
  return {round.begin(), exit + 1};
}

// The places of steps count from the room.
inline void CountFromRoom(Fighter& fighter) {
  const engine::Component* inRoom = engine::Scene::FindAny<Door>();
  if (!inRoom) inRoom = engine::Scene::FindAny<DebugSpawn>();
  fighter.origin = inRoom->Host().Parent()->Position();
}

// Enemies, turrets, blades and wind would only push him off his way; they have tests of their own. Bosses stay for the
// step "boss". What the enemies' deaths would open is open.
inline void BeginInRoom(Fighter& fighter) {
  CountFromRoom(fighter);
  fighter.unkillable = true;
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
    if (!enemy->Host().GetAbove<BossArena>()) enemy->Host().SetActive(false);
  for (CombatFinisher* hall : engine::Scene::FindAll<CombatFinisher>()) hall->FinishLogic();
  for (BasicTurret* turret : engine::Scene::FindAll<BasicTurret>()) turret->SetEnabled(false);
  for (WindAreaEffect* wind : engine::Scene::FindAll<WindAreaEffect>()) wind->EnableEffect(false);
  for (GuillotineTrap* blade : engine::Scene::FindAll<GuillotineTrap>()) blade->Host().SetActive(false);
}
