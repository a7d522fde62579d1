#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"

DESCRIBE(VeduzorudeGroundAttacks, FIELDS(jumpAttack, shockwave, spikeTemplate) CALLS(DoDummyBackJump))

void VeduzorudeGroundAttacks::Prepare() {
  constexpr int kSpikes = 30;
  PreparePoolOnce(spikeTemplate, kSpikes);
}

void VeduzorudeGroundAttacks::SpikeWave(glm::vec2 center, float heightPercentage, int n, bool doShockWaves,
                                        float totalSeconds) {
  const engine::Rect& bounds = mind->battleBounds;
  for (const float side : {1.f, -1.f}) {
    if (doShockWaves && shockwave) shockwave->SummonAreas(glm::vec3(center, 0), glm::vec3(side, 0, 0));
    for (int i = 0; i < n; ++i) {
      const float x = center.x + side * float(i + 1);
      if (x <= bounds.low.x || x >= bounds.high.x) continue;
      if (auto* spike = SummonSpike({x, center.y}))
        spike->SpawnGeo(float(i) / float(n) * totalSeconds, heightPercentage);
    }
  }
}

// TODO(VeduzorudEpike): the template names spikeTemplate, shockwave and jumpAttack
BossSpawnedGeoAttack* VeduzorudeGroundAttacks::SummonSpike(glm::vec2 position) {
  engine::Object* spike = TakeFromPool(spikeTemplate, glm::vec3(position.x, position.y + 1, 0));
  return spike ? spike->Get<BossSpawnedGeoAttack>() : nullptr;
}

void VeduzorudeGroundAttacks::DoDummyBackJump() {
  engine::Note("<DUMMY ATTACK>");
  jumpAttack->Use(mind->Host(), mind->Position() - mind->Host().Right() * 4.f);
}

// ---- launchers

// TODO(MeleeAttackTowardsZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeGroundAttacks::LaunchAction_AxeMeleeAttack() { return OnlyWait(); }

// TODO(MeleeAttackProjectile_EnemyAction): start it
EnemyAction& VeduzorudeGroundAttacks::LaunchAction_FlameBlade() { return OnlyWait(); }

// TODO(MeleeAttackTowardsZerizazu_EnemyAction): start it
EnemyAction& VeduzorudeGroundAttacks::LaunchAction_FalcataMeleeAttack() { return OnlyWait(); }

// TODO(MeleeAttackProjectile_EnemyAction): start it
EnemyAction& VeduzorudeGroundAttacks::LaunchAction_NoxiousBlade() { return OnlyWait(); }

// TODO(MultiStompAttack_EnemyAction): start it
EnemyAction& VeduzorudeGroundAttacks::LaunchAction_StompSmash() { return OnlyWait(); }
