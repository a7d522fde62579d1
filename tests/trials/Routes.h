#pragma once
#include <fstream>

#include "bosses/framework/BossArena.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "levels/LevelMarkers.h"
#include "trials/Trial.h"
#include "world/areas/WindAreaEffect.h"
#include "world/interactables/Door.h"
#include "world/traps/BasicTurret.h"
#include "world/traps/GuillotineTrap.h"

// Each level has a file in content/trials/routes: a list of the Fighter's steps that begins at a door, passes all the
// others and ends where it began. So he gets from every door to every other. The route of a race leads from its start
// to its goal.
using Steps = std::vector<std::string>;

inline Steps RouteOf(const std::string& level) {
  std::ifstream file("content/trials/routes/" + level + ".json");
  if (!file) throw std::runtime_error("content/trials/routes/" + level + ".json is missing");
  return engine::Json::parse(file, nullptr, true, true).get<Steps>();
}

// Enemies, turrets, blades and wind would only push him off his way; they have tests of their own. Bosses stay for the
// step "boss".
inline void BeginRoute(Fighter& fighter) {
  const engine::Component* inRoom = engine::Scene::FindAny<Door>();
  if (!inRoom) inRoom = engine::Scene::FindAny<DebugSpawn>();
  fighter.origin = inRoom->Host().Parent()->Position();
  fighter.unkillable = true;
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
    if (!enemy->Host().GetAbove<BossArena>()) enemy->Host().SetActive(false);
  for (BasicTurret* turret : engine::Scene::FindAll<BasicTurret>()) turret->SetEnabled(false);
  for (WindAreaEffect* wind : engine::Scene::FindAll<WindAreaEffect>()) wind->EnableEffect(false);
  for (GuillotineTrap* blade : engine::Scene::FindAll<GuillotineTrap>()) blade->Host().SetActive(false);
}
