#include "world/areas/AreaEffect.h"

#include <algorithm>

#include "core/Core.h"
#include "core/UpdateOrder.h"
#include "engine/physics/Body.h"
#include "engine/scene/Time.h"
#include "levels/LevelManager.h"

DESCRIBE(AreaEffect, FIELDS(AffectedEntities, EffectLapse, IsDisabled) CALLS(EnableEffect) UPDATES(UpdateOrder::Areas))

// An area that is made in a running level, such as a prayer's cloud, has no load to wait for.
void AreaEffect::Wake() {
  AreaCollider = Get<engine::Collider>();
  levelReady = !Core::LevelManager->InsideChangeLevel;
  LevelManager::OnLevelLoaded.Add(this, [this](Level*, Level*) { levelReady = true; });
  OnAwake();
}

// An interval of 0 must not run while the game stands still.
void AreaEffect::Tick() {
  if (levelReady && engine::Time::delta > 0) OnUpdate();
}

void AreaEffect::OnUpdate() {
  if (!IsPopulated) return;
  _currentEffectLapse += engine::Time::delta;
  if (_currentEffectLapse + engine::Time::kSlack < EffectLapse) return;
  _currentEffectLapse = 0;
  if (!IsDisabled) OnStayAreaEffect();
}

void AreaEffect::OnDisable() {
  IsPopulated = false;
  Population.clear();
  _touches.clear();
}

bool AreaEffect::Touches(const engine::Object& creature) const {
  return std::ranges::any_of(_touches, [&](const Touch& touch) { return touch.creature.Get() == &creature; });
}

void AreaEffect::ContactEnter(engine::Collider& other) {
  if (!AffectedEntities.Has(other.Host().Layer())) return;
  const engine::Body* body = other.AttachedBody();
  engine::Object& creature = body ? body->Host() : other.Host();
  const bool known = Touches(creature);
  _touches.push_back({&other, &creature});
  IsPopulated = true;
  if (known) return;
  Population.push_back(&creature);
  if (!IsDisabled) OnEnterAreaEffect(creature);
}

// Looks the collider up in _touches instead of testing its layer, which a dying creature changes.
void AreaEffect::ContactExit(engine::Collider& other) {
  const auto touch = std::ranges::find(_touches, &other, &Touch::collider);
  if (touch == _touches.end()) return;
  engine::Object* creature = touch->creature;
  _touches.erase(touch);
  if (creature && Touches(*creature)) return;
  IsPopulated = false;
  _currentEffectLapse = 0;
  std::erase_if(Population, [&](const engine::Object* inside) { return !inside || inside == creature; });
  if (creature && !IsDisabled) OnExitAreaEffect(*creature);
}
