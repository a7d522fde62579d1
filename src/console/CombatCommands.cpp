/*
 * Console commands for fights: they keep the player's life or fervour full, kill entities, switch
 * debug executions and list stat bonuses. Execute interprets the words typed after a command. The
 * two refills only flip a flag there and do their work in Update, while the others act at once.
 */
#include "console/CombatCommands.h"

#include <limits>

#include "console/ConsoleWidget.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"

static std::string SwitchText(bool on) { return on ? "ENABLED" : "DISABLED"; }

void Invincible::Execute(const std::string&, const Words&) {
  enabled = !enabled;
  Core::SpawnManager->AutomaticRespawn = enabled;
  Write("Player invulnerability: " + SwitchText(enabled));
}

void Invincible::Update() {
  // Damage is not blocked; life is filled up again at each update.
  if (enabled && Zerizazu) Zerizazu->Stats.Life.SetToCurrentMax();
}

void FervourRefill::Execute(const std::string&, const Words&) {
  enabled = !enabled;
  Write("Fervour Refill: " + SwitchText(enabled));
}

void FervourRefill::Update() {
  if (enabled && Zerizazu) Zerizazu->Stats.Fervour.SetToCurrentMax();
}

// ---- kill

// Works on a snapshot, since one death may remove or create other entities. The hit comes first so that an entity
// dies in its usual way; the later steps get past guards and invulnerability.
template <class T>
static void KillAll() {
  constexpr float kDeadly = std::numeric_limits<float>::max();
  const auto found = engine::Scene::FindAll<T>();
  for (const engine::Ref<Entity>& entity : std::vector<engine::Ref<Entity>>(found.begin(), found.end())) {
    // Asked again before every step, since the step before may have killed or destroyed the
    // entity.
    const auto alive = [&entity] { return entity && !entity->Host().Destroyed() && !entity->Status.Dead; };
    // Entities that don't implement IDamageable skip the hit and go straight to the next step.
    if (auto* victim = dynamic_cast<IDamageable*>(entity.Get()); victim && alive())
      engine::Guarded("kill", [victim] { victim->Damage({.DamageAmount = kDeadly}); });
    if (alive()) entity->Damage(kDeadly, "");
    if (alive()) entity->KillInstanteneously();
  }
}

void Kill::Execute(const std::string&, const Words& parameters) {
  if (parameters.empty()) {
    for (const char* line :
         {"Invalid parameters. Available kill commands are:", "kill player: Kill player",
          "kill player prieudieu: Kill player and force to respawn in prieudieu", "kill all: Kill all entities",
          "kill enemies: Kill all entities", "kill NAME: Kill entity with name NAME"})
      Write(line);
  } else if (parameters[0] == "player") {
    KillPlayer(parameters.size() > 1 && parameters[1] == "prieudieu");
  } else if (parameters[0] == "all") {
    Write("Killing everybody on the scene.");
    KillAll<Entity>();
  } else if (parameters[0] == "enemies") {
    Write("Killing every enemy on the scene.");
    KillAll<Enemy>();
  } else {
    // The words tested above come first, so an entity named "all" or "player" can't be reached by
    // its name.
    KillNamed(parameters[0]);
  }
}

void Kill::KillPlayer(bool backToAltar) {
  if (!ValidatePlayer()) return;
  // The flag is set only while automatic respawning is on, as there is otherwise none to skip.
  if (backToAltar && Core::SpawnManager->AutomaticRespawn) Core::SpawnManager->IgnoreNextAutomaticRespawn = true;
  Zerizazu->KillInstanteneously();
}

void Kill::KillNamed(const std::string& name) {
  const engine::Object* object = engine::Scene::FindNamed(name);
  // An object that has the name but no Entity is reported like a missing one.
  Entity* entity = object ? object->Get<Entity>() : nullptr;
  if (!entity) return Write("There is no entity named " + name);
  Write("Killing entity: " + object->name);
  entity->KillInstanteneously();
}

// ---- execution

void ExecutionCommand::Execute(const std::string&, const Words& parameters) {
  // The whole list is compared, so no parameter at all, or a second word after "y", is refused.
  const bool enable = parameters == Words{"y"};
  if (!enable && parameters != Words{"n"}) return Write("Parameter must be Y/n");
  EnableDebugExecution(enable);
  Console->WriteFormat("Debug execution %s", enable ? "enabled." : "disabled.");
}

void ExecutionCommand::EnableDebugExecution(bool enable) {
  // The loop reaches just the enemies now in the scene; the flag on Core::Logic holds the setting
  // itself.
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->DebugExecutionActive = enable;
  Core::Logic->DebugExecutionEnabled = enable;
}

// ---- bonus

void BonusCommand::Execute(const std::string& command, const Words& parameters) {
  // The help row refers to the very list that it belongs to. That works because it runs only from
  // Dispatch, when the list is complete and still alive.
  const std::vector<Subcommand> rows = {
      {"help", kUnchecked, ": Show this help", [&](const Call&) { WriteHelp(command, command, rows); }},
      {"list", kUnchecked, ": List all bonuses", [this](const Call&) { ListBonuses(); }},
  };
  Dispatch(command, parameters, command, rows);
}

void BonusCommand::ListBonuses() const {
  if (!ValidatePlayer()) return;
  Write("Current bonuses:");
  for (int number = 0; number < EntityStats::kStatsCount; ++number) {
    const auto kind = EntityStats::StatsTypes(number);
    const Attribute& stat = *Zerizazu->Stats.GetByType(kind);
    auto bonuses = stat.GetRawBonus();
    // Works on a copy, so the stat keeps its own list. Empty entries must go before the test
    // below, or a stat with nothing else would be listed, and the last loop would dereference
    // them.
    std::erase_if(bonuses, [](const auto& bonus) { return !bonus; });
    // A stat without bonuses still appears if its permanent bonus is above zero.
    if (bonuses.empty() && stat.PermanetBonus <= 0) continue;
    Write(std::string(engine::NameOf(kind)) + " stat, permanet " + ConsoleNumber(stat.PermanetBonus));
    for (const auto& bonus : bonuses)
      Write("...Base:" + ConsoleNumber(bonus->Base) + "  Multyplier:" + ConsoleNumber(bonus->Multiplier));
  }
}
