#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"
#include "bosses/kinds/veduzorude/ground/Stomps.h"
#include "bosses/kinds/veduzorude/ground/Strokes.h"

class BossAreaSummonAttack;
class BossJumpAttack;
class BossSpawnedGeoAttack;

// What the boss does with any weapon: stomps, strokes, and the waves that run along the ground.
class VeduzorudeGroundAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeGroundAttacks, VeduzorudeRepertoire)
  // Authored.
  engine::Ref<BossJumpAttack> jumpAttack;
  engine::Ref<BossAreaSummonAttack> shockwave;
  engine::Ref<BossStraightProjectileAttack> flameBladeAttack, noxiousBladeAttack;
  engine::Ref<engine::Object> spikeTemplate, dustVFX;  // templates

  // Spikes rise one after the other to both sides, a unit apart, as far as the battle area reaches.
  void SpikeWave(glm::vec2 center, float heightPercentage, int n, bool doShockWaves, float totalSeconds);
  BossSpawnedGeoAttack* SummonSpike(glm::vec2 position);

  // To the floor below a point. Without a floor there, or if the boss dies on the way, `onLanded` is not called.
  void Leap(glm::vec2 target, engine::Callback<> onLanded);
  void ClearJumpEvents() { _onLanded = {}; }
  void DoSmallJumpSmashToPoint(glm::vec2 p, bool usePillars);
  void DoSmallJumpSmash(bool usePillars);  // onto the player
  void DoDummyBackJump();                  // for developers

  EnemyAction& LaunchAction_AxeMeleeAttack();
  EnemyAction& LaunchAction_FlameBlade();
  EnemyAction& LaunchAction_FalcataMeleeAttack();
  EnemyAction& LaunchAction_NoxiousBlade();
  EnemyAction& LaunchAction_StompSmash();

 protected:
  void Prepare() override;

 private:
  void OnLanded();
  void OnSmallJumpSmashLanded();
  glm::vec2 FootOfNearerWall() const;

  engine::Callback<> _onLanded;
  VeduzorudeActions::MultiStompAttack_EnemyAction multiStompAttack_EA;
  VeduzorudeActions::MeleeAttackTowardsZerizazu_EnemyAction meleeAttack_EA;
  VeduzorudeActions::MeleeAttackProjectile_EnemyAction meleeProjectile_EA;
};
