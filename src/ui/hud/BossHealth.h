/*
 * Tick passes the target's missing life to the inherited Follow, while hits on the target's damage
 * areas restart the inherited damage clock. SetTarget moves the listeners from the old boss to the
 * new one.
 */
#pragma once
#include "engine/interface/Text.h"
#include "ui/hud/PlayerHealth.h"

class Entity;

// The name and life of the boss that the player fights.
class BossHealth : public LifeFills {
  COMPONENT(BossHealth, LifeFills)
  // Authored.
  engine::Ref<engine::Text> text, textShadow;
  float ConsumptionSpeeed = 1;

  void SetTarget(engine::Object& boss);
  void SetName(const std::string& name);
  void Show();
  // Also stops listening for damage, which only SetTarget starts again.
  void Hide();
  bool IsShown() const { return Host().Active() && canvasGroup->alpha > 0; }

 protected:
  void Wake() override { canvasGroup = Get<engine::Group>(); }
  void Begin() override;
  void Tick() override;

 private:
  void Listen(bool on);
  void OnDamaged(engine::Object*, const Hit&) { _damageTimeElapsed = 0; }

  engine::Ref<engine::Group> canvasGroup;
  engine::Ref<Entity> target;
};
