#include "ui/hud/BossHealth.h"

#include "enemies/framework/EnemyDamageArea.h"
#include "entities/Entity.h"

DESCRIBE(BossHealth, FIELDS(text, textShadow, ConsumptionSpeeed))

// Begin runs in the first frame in which the bar is active, and ShowBossHealth has then set its target already.
void BossHealth::Begin() {
  if (!target) Hide();
}

void BossHealth::SetTarget(engine::Object& boss) {
  Listen(false);
  target = boss.Get<Entity>();
  Listen(true);
}

void BossHealth::Listen(bool on) {
  if (!target) return;
  for (EnemyDamageArea* area : target->Host().GetAllBelow<EnemyDamageArea>(engine::Search::All)) {
    area->OnDamaged.Remove(this, &BossHealth::OnDamaged);
    if (on) area->OnDamaged.Add(this, &BossHealth::OnDamaged);
  }
}

void BossHealth::SetName(const std::string& name) { text->text = textShadow->text = name; }

void BossHealth::Show() {
  canvasGroup->alpha = 1;
  canvasGroup->touchable = true;
}

void BossHealth::Hide() {
  canvasGroup->alpha = 0;
  canvasGroup->touchable = false;
  Listen(false);
}

void BossHealth::Tick() {
  if (target) Follow(target->Stats.Life.MissingRatio(), ConsumptionSpeeed);
}
