#pragma once
#include <fstream>
#include <nlohmann/json.hpp>

#include "Fighter.h"
#include "bosses/framework/BossArena.h"
#include "core/LogicManager.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "levels/LevelMarkers.h"
#include "player/Zerizazu.h"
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

// From the hill past both chains to the bell, back and forth as the doors lead.
inline const Steps kMainRoad = {
    "D17Z01S01", "D01Z01S01", "D01Z01S02", "D01Z01S03", "D01Z01S04", "D01Z02S02", "D01Z02S01",  // the town
    "D02Z01S01", "D02Z01S02", "D02Z01S03", "D02Z01S04", "D02Z01S06",                            // the first chain
    "D02Z01S04", "D02Z01S03", "D02Z01S02", "D02Z01S01", "D01Z02S01",                            //
    "D01Z02S03", "D03Z01S01", "D03Z01S02", "D03Z01S03", "D03Z01S04", "D03Z01S07",               // the second chain
    "D03Z01S04", "D03Z01S03", "D03Z01S02", "D03Z01S01", "D01Z02S03", "D01Z02S01",               //
    "D01Z02S02", "D04Z01S01", "D04Z01S02", "D04Z01S03", "D04Z01S04", "D07Z01S01", "D07Z01S05",  // the gardens
    "D07Z01S02", "D07Z01S03"};

// Where nobody fights: the hill on which he gets up, the square and the chapel.
inline const Steps kRests = {"D17Z01S01", "D01Z02S01", "D01Z02S03"};

// Through the room at that place of the main road, to the next one.
inline Steps RouteOnMainRoad(size_t place) {
  const std::string before = place > 0 ? kMainRoad[place - 1] : "D17Z01S02";
  if (before == "D02Z01S04" && kMainRoad[place] == "D02Z01S03")  // its route needs roots that he can't make grow yet
    return {"door D02Z01S04", "jump 29.4 33.6", "climb 38.5", "walk 50", "walk 58", "walk 66", "door D02Z01S02"};
  if (before == "D03Z01S03" && kMainRoad[place] == "D03Z01S02")  // its route leads past the blades before a side door
    return {"door D03Z01S03",   "walk 23.2", "use", "await lift 18 0.06", "walk 20.8", "use",
            "await lift 18 12", "wait 0.5",  "use", "await lift 18 24",   "wait 0.5",  "door D03Z01S01"};
  return RouteThrough(kMainRoad[place], before, kMainRoad[place + 1]);
}

// The pilgrim is as strong as so many bosses of the main road make him.
inline void Strengthen(int beaten) {
  EntityStats& stats = Core::Logic->Zerizazu->Stats;
  stats.Strength.ResetUpgrades();
  stats.Life.ResetUpgrades();
  stats.Flask.ResetUpgrades();
  for (int i = 0; i < beaten; ++i) stats.Strength.Upgrade();
  for (int i = 1; i < beaten; ++i) stats.Life.Upgrade();
  if (beaten > 0) stats.Flask.Upgrade();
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
