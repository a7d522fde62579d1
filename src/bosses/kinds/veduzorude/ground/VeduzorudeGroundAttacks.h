#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"

class BossAreaSummonAttack;
class BossJumpAttack;
class BossSpawnedGeoAttack;

// What the boss does with any weapon: stomps, strokes, and the waves that run along the ground.
class VeduzorudeGroundAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeGroundAttacks, VeduzorudeRepertoire)
  // Authored.
  engine::Ref<BossJumpAttack> jumpAttack;
  engine::Ref<BossAreaSummonAttack> shockwave;
  engine::Ref<engine::Object> spikeTemplate;

  // Spikes rise one after the other to both sides, a unit apart, as far as the battle area reaches.
  void SpikeWave(glm::vec2 center, float heightPercentage, int n, bool doShockWaves, float totalSeconds);
  BossSpawnedGeoAttack* SummonSpike(glm::vec2 position);
  void DoDummyBackJump();  // for developers

  EnemyAction& LaunchAction_AxeMeleeAttack();
  EnemyAction& LaunchAction_FlameBlade();
  EnemyAction& LaunchAction_FalcataMeleeAttack();
  EnemyAction& LaunchAction_NoxiousBlade();
  EnemyAction& LaunchAction_StompSmash();

 protected:
  void Prepare() override;
};
