#include "enemies/framework/Enemy.h"
#include "engine/math/Motion.h"
#include "engine/picture/SpriteRenderer.h"

// A plain life bar for templates that don't want the EnemyHealthBar, which every enemy gets by itself. No template has
// it so far. The width of both sprites follows the life of the enemy above them, the second one more slowly.
// Unused so far.
class HealthBar : public engine::Component {
  COMPONENT(HealthBar, engine::Component)
  engine::Ref<engine::SpriteRenderer> healthBar, missingHealthBar;  // authored

 protected:
  void Begin() override { attachedEnemy = Host().GetAbove<Enemy>(); }
  void Tick() override {
    Follow(healthBar, 0.5f);
    Follow(missingHealthBar, 0.1f);
  }

 private:
  void Follow(const engine::SpriteRenderer* bar, float shareInAFrame) const {
    if (!bar || !attachedEnemy) return;
    const glm::vec3 scale = bar->Host().LocalScale();
    const float remaining = attachedEnemy->Stats.Life.MissingRatio();
    bar->Host().SetLocalScale({engine::Lerp(scale.x, remaining, shareInAFrame), scale.y, 0});
  }

  engine::Ref<Enemy> attachedEnemy;
};

DESCRIBE(HealthBar, FIELDS(healthBar, missingHealthBar))
