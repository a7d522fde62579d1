#include <algorithm>

#include "core/LogicManager.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/physics/Collider.h"
#include "engine/scripts/LevelScript.h"
#include "player/Zerizazu.h"

// The CombatFinisher of a level/guarded-hall, whose trigger ends at the outer sides of the gates. It sends GUARDS MEET
// HIM to the hall's script once the player stands in `cue` and has somebody to fight there.
class HallGuards : public CombatFinisher {
  COMPONENT(HallGuards, CombatFinisher)
  // Authored.
  engine::Ref<engine::Collider> cue;
  engine::Ref<engine::LevelScript> script;

 protected:
  void Begin() override { Start(Watch()); }

 private:
  engine::Sequence Watch();
  bool PlayerHasCome() const;
  bool CanShut() const;
  bool Any(bool (HallGuards::*holds)(const Enemy&) const) const;
  bool IsInside(const Enemy& enemy) const;
  bool IsInGateway(const Enemy& enemy) const;
  bool CanBeFought(const Enemy& enemy) const;
};

DESCRIBE(HallGuards, FIELDS(cue, script))

// A ghost may fly out through the wall, and wax creep back into its floor. Then nobody stays locked in with them.
engine::Sequence HallGuards::Watch() {
  constexpr float kPatience = 4;  // seconds with guards that can't be fought
  co_await engine::NextStep();    // then ContactEnter has listed the guards
  co_await engine::Until([this] {
    if (!PlayerHasCome()) return false;
    RemoveDeadEnemies();
    return enemies.empty() || CanShut();
  });
  if (!enemies.empty()) script->Send("GUARDS MEET HIM");
  for (float hidden = 0; Any(&HallGuards::IsInside) && hidden < kPatience; hidden += refreshRate) {
    co_await engine::Seconds(refreshRate);
    RemoveDeadEnemies();
    if (Any(&HallGuards::CanBeFought)) hidden = 0;
  }
  // Those who have killed him may hide, too. Their hall stays guarded.
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (enemies.empty() || (player && !player->Status.Dead)) FinishLogic();
}

bool HallGuards::PlayerHasCome() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  const glm::vec3 knee(0, 0.5f, 0);
  return player && !player->Status.Dead && cue->WorldBounds().Contains(player->Position() + knee);
}

// The gates wait for whoever runs in behind him.
bool HallGuards::CanShut() const { return Any(&HallGuards::CanBeFought) && !Any(&HallGuards::IsInGateway); }

bool HallGuards::Any(bool (HallGuards::*holds)(const Enemy&) const) const {
  return std::ranges::any_of(enemies, [&](const engine::Ref<Entity>& entity) {
    const auto* enemy = dynamic_cast<const Enemy*>(entity.Get());
    return enemy && enemy->DamageArea && (this->*holds)(*enemy);
  });
}

bool HallGuards::IsInside(const Enemy& enemy) const {
  const engine::Rect hall = Get<engine::Collider>()->WorldBounds();
  const float x = enemy.Position().x;
  return hall.low.x < x && x < hall.high.x;
}

bool HallGuards::IsInGateway(const Enemy& enemy) const {
  constexpr float kGate = 0.75f;  // its width
  const engine::Rect hall = Get<engine::Collider>()->WorldBounds();
  const engine::Rect body = enemy.DamageArea->DamageAreaCollider()->WorldBounds();
  return (body.low.x < hall.low.x + kGate && body.high.x > hall.low.x) ||
         (body.high.x > hall.high.x - kGate && body.low.x < hall.high.x);
}

// Its hurt box is off while it hides, and for the moment of a dodge.
bool HallGuards::CanBeFought(const Enemy& enemy) const {
  return IsInside(enemy) && (enemy.IsStunt || enemy.DamageArea->DamageAreaCollider()->Enabled());
}
