/*
 * Lets level scripts act on enemies, platforms, gates and other objects, and branch on the state
 * of them. Scripts name enemies by their spawn points, and EnemyOf finds the enemy that belongs to
 * one by comparing ids. Rows with longer work point to the functions at the top, the others hold a
 * lambda. A function that takes the ScriptAction finishes it itself or leaves it running. Most
 * conditions only answer true or false, which selects between the row's two events.
 */
#include "actions/Actions.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/math/Random.h"
#include "engine/trees/BehaviourTree.h"
#include "story/NPC.h"
#include "world/breakables/BreakableObject.h"
#include "world/interactables/Interactable.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

namespace actions {
namespace {

constexpr const char* kEnemies = "Enemies and level objects";

enum class ObjectCategory { Zerizazu, Enemy, NPC, Interactable, Destructible };

// Answers null for an empty spawn point and for one without an enemy in the list. The caller
// gathers the list once and passes it in, which saves a search of the scene for every point.
Enemy* EnemyOf(const Target& spawnPoint, const std::vector<Enemy*>& enemies) {
  const auto found = spawnPoint ? std::ranges::find(enemies, spawnPoint->Id(), &Enemy::SpawningId) : enemies.end();
  return found == enemies.end() ? nullptr : *found;
}

// Many enemies fall only by a hit. Who wards it off dies all the same.
void Fell(Entity& entity) {
  constexpr float kDeadly = 1e6f;
  // The hit goes first, so that an enemy can die in its own way. Kill follows only for those still
  // alive, and for entities that are no enemies, so nobody dies twice.
  if (auto* enemy = dynamic_cast<Enemy*>(&entity)) enemy->Damage(Hit{.DamageAmount = kDeadly});
  if (!entity.Status.Dead) entity.Kill();
}

void SpawnEnemies(Targets spawnPoints) {
  // Searches all, not just the active ones: an enemy whose body is switched off must be found and
  // revived, or its point would create a second one.
  const auto enemies = engine::Scene::FindAll<Enemy>(engine::Search::All);
  for (const Target& object : spawnPoints) {
    auto* point = ComponentOn<EnemySpawnPoint>(object);
    if (!point || point->EnemySpawnDisabled) continue;
    if (Enemy* enemy = EnemyOf(object, enemies))
      point->ReviveEnemy(*enemy);
    else
      point->CreateEnemy();
    // Cleared in both cases, even if CreateEnemy left the enemy dead.
    point->Consumed = false;
  }
}

void EnableEnemiesBehaviour(Targets spawnPoints, bool enable) {
  const auto enemies = engine::Scene::FindAll<Enemy>();
  for (const Target& spawnPoint : spawnPoints) {
    const Enemy* enemy = EnemyOf(spawnPoint, enemies);
    // A point whose enemy is not found, or has no behaviour, is passed over, and the rest are
    // still handled.
    if (!enemy || !enemy->EnemyBehaviour) continue;
    EnemyBehaviour& behaviour = *enemy->EnemyBehaviour;
    behaviour.EnableBehaviourOnLoad = enable;
    enable ? behaviour.StartBehaviour() : behaviour.StopBehaviour();
  }
}

void ResetWaypointPlatforms(Targets platforms) {
  // Only an empty list means all platforms. A list that holds nothing but empty entries resets
  // none, since ComponentOn answers null for them. After this loop the next one has nothing to do.
  if (platforms.empty())
    for (auto* platform : engine::Scene::FindAll<WaypointsMovingPlatform>()) platform->ResetPlatform();
  for (const Target& object : platforms)
    if (auto* platform = ComponentOn<WaypointsMovingPlatform>(object)) platform->ResetPlatform();
}

// Takes the list by value, because the sequence goes on after its caller has returned. A reference
// would dangle after the first wait.
engine::Sequence CallInOneByOne(Targets spawnPoints) {
  engine::Random::Shuffle(spawnPoints);
  for (const Target& object : spawnPoints) {
    // Held as a Ref and asked again after the wait, as the point may be destroyed in the meantime.
    const engine::Ref<EnemySpawnPoint> point = object ? object->GetBelow<EnemySpawnPoint>() : nullptr;
    if (!point) continue;
    // The wait comes before each enemy, the first included, and the delays add up: 1, 2 and 1
    // seconds let them appear after 1, 3 and 4.
    co_await engine::Seconds(point->GetHordeDelay());
    if (point) point->ShowInHorde();
  }
}

// Makes the function for a row out of a method of the tree, so that starting and stopping share
// the same check. The lambda copies the method pointer, since this call is over when a script runs
// the row.
auto OnTree(void (engine::BehaviourTree::*operation)()) {
  return [operation](ScriptAction& action, Target object) {
    auto* tree = ComponentOn<engine::BehaviourTree>(object);
    if (!tree)
      return Log::Error(ScriptAction::kRuntime,
                        action.Class().name +
                            " received an object that is no behaviour tree: " + (object ? object->name : "nothing"));
    (tree->*operation)();
    action.Finish();
  };
}

void FindLivingEnemies(Field<Targets> found, Text name) {
  // Too short a text leaves the array as it was, whereas a search that finds nobody empties it.
  if (name.size() < 2) return;
  Targets living;
  engine::Scene::Visit(engine::Search::Active, [&](const engine::Object& object) {
    // The name must be that of the object itself, but the enemy may sit below it. If a parent and
    // its child both match, both are stored for the same enemy.
    const Enemy* enemy = object.name.find(name) == Text::npos ? nullptr : object.GetBelow<Enemy>();
    // The visit hands out const objects, while the script's array holds references through which
    // they can be changed.
    if (enemy && !enemy->Status.Dead) living.emplace_back(const_cast<engine::Object*>(&object));
    // Lets the visit go on, so that all matches are gathered and not just the first.
    return false;
  });
  found = std::move(living);
}

// Looks upwards from the object, so a part of an enemy, such as a child with a collider, counts as
// the enemy.
bool IsOfCategory(const engine::Object& object, ObjectCategory category) {
  switch (category) {
    case ObjectCategory::Zerizazu:
      return object.GetAbove<Zerizazu>();
    case ObjectCategory::Enemy:
      return object.GetAbove<Enemy>();
    case ObjectCategory::NPC:
      return object.GetAbove<NPC>();
    case ObjectCategory::Interactable:
      return object.GetAbove<Interactable>();
    case ObjectCategory::Destructible:
      return object.GetAbove<BreakableObject>();
  }
  // Reached only with a value that is none of the enumerators.
  return false;
}

const ScriptCall kEnemyRows[] = {
    {"BehaviourStart",
     "Starts an object's behaviour tree. Never finishes without one.",
     {"behaviour"},
     OnTree(&engine::BehaviourTree::StartTree)},
    {"BehaviourStop",
     "Stops an object's behaviour tree. Never finishes without one.",
     {"behaviour"},
     OnTree(&engine::BehaviourTree::Stop)},
    {"ArrayFindSceneObjectsByName",
     "Stores the living enemies whose name contains a text of two letters or more.",
     {"array", "ObjectName"},
     &FindLivingEnemies},
    {"ActionableActivation",
     "Uses a gate, a lever or a trap.",
     {"target"},
     [](Target target) {
       if (auto* actionable = ComponentOn<IActionable>(target)) actionable->Use();
     }},
    {"ResetAllWaypointPlatforms",
     "Sends waypoint platforms back to their start; without a list, all that are active.",
     {"platforms"},
     &ResetWaypointPlatforms},
    {"EntityDamage",
     "Damages an entity. Never finishes.",
     {"entity", "value"},
     [](ScriptAction&, engine::Ref<Entity> entity, float amount) {
       if (entity) entity->Damage(amount, "");
     }},
    {"EntityHeal",
     "Heals an entity. Never finishes.",
     {"entity", "value"},
     [](ScriptAction&, engine::Ref<Entity> entity, float amount) {
       // SetHealth takes the new total, not the difference: healing 25 with 40 left asks for 65.
       if (entity) entity->SetHealth(entity->CurrentLife() + amount);
     }},
    {"EntityKill",
     "Kills an entity. Never finishes.",
     {"entity", Unread("value")},
     [](ScriptAction&, engine::Ref<Entity> entity) {
       // Goes through Fell and not straight to Kill, for the enemies that need a hit to fall.
       if (entity) Fell(*entity);
     }},
};
const ScriptTable kEnemyTable(kEnemies, kAction, kEnemyRows);

const ScriptCall kOlderEnemyRows[] = {
    {"SpawnEnemies",
     "Revives the enemies of spawn points. One whose body is gone is created anew, unless EnablePersistence keeps it "
     "dead.",
     {"EnemySpawners"},
     &SpawnEnemies},
    {"EnableEnemiesBehaviour",
     "Starts or stops the behaviour of the enemies of spawn points.",
     {"array", "EnableBehaviour", Unread("EnemySpawners")},
     &EnableEnemiesBehaviour},
    {"EnableStandByEnemies",
     "Starts to let the waiting enemies of spawn points appear, one by one in random order.",
     {"EnemySpawnPoint"},
     [](ScriptAction& action, Targets spawnPoints) {
       // The script runs the sequence from here on. The action does not wait for it and finishes
       // while the enemies are still to come.
       action.Script().Start(CallInOneByOne(std::move(spawnPoints)));
       action.Finish();
     }},
    {"CountObjectMarket",
     "Stores in every frame how many objects have the tag MKTObj. Never finishes.",
     {"TotalObj", Unread("objetos")},
     [](ScriptAction& action, Field<int> total) {
       // The parameter is itself a reference, so the capture reaches the script's variable, which
       // is still there in later frames when this call is over.
       action.EachFrame([&] { total = int(engine::Scene::FindAllTagged("MKTObj").size()); });
     }},
};
const ScriptTable kOlderEnemyTable(kEnemies, kOlderAction, kOlderEnemyRows);

const ScriptCall kObjectConditionRows[] = {
    {"EntityIsZerizazu",
     "Branches on whether an object is the player.",
     {"entity", "onSuccess", "onFailure"},
     [](Target object) { return object && object->tag == "Zerizazu"; }},
    {"IsEntityDead",
     "Branches on whether an entity is dead or gone.",
     {"entity", "onSuccess", "onFailure"},
     [](Target object) {
       const Entity* entity = ComponentOn<Entity>(object);
       // An object without an Entity counts as dead too, not only an empty target.
       return !entity || entity->Dead();
     }},
    {"ObjectIsType",
     "Branches on what an object belongs to; raises nothing without an object.",
     {"entity", "type", "onSuccess", "onFailure"},
     [](ScriptAction& action, Target object, ObjectCategory category, Event yes, Event no) {
       if (!object) return action.Finish();
       action.Finish(IsOfCategory(*object, category) ? yes : no);
     }},
    {"InteractableIsConsumed",
     "Branches on whether a lever, chest or the like is used up.",
     {"interactable", "onSuccess", "onFailure"},
     [](Target object) {
       const auto* interactable = ComponentOn<Interactable>(object);
       // Without an Interactable the answer is false and leads to onFailure, the opposite of how
       // IsEntityDead treats what is missing.
       return interactable && interactable->Consumed();
     }},
    {"InteractableIsLocked",
     "Branches on whether it is locked.",
     {"interactable", "onSuccess", "onFailure"},
     [](Target object) {
       const auto* interactable = ComponentOn<Interactable>(object);
       return interactable && interactable->Locked();
     }},
};
const ScriptTable kObjectConditionTable(kEnemies, kCondition, kObjectConditionRows);

const ScriptCall kDeprecatedObjectRows[] = {
    {"UnlockActionable",
     "Locks or unlocks a gate, a lever or a door.",
     {"target", "locked"},
     [](Target target, bool locked) {
       // The value is passed on as it is: true locks, in spite of the action's name.
       if (auto* actionable = ComponentOn<IActionable>(target)) actionable->SetLocked(locked);
     }},
};
const ScriptTable kDeprecatedObjectTable(kEnemies, kDeprecated, kDeprecatedObjectRows);

}  // namespace
}  // namespace actions
