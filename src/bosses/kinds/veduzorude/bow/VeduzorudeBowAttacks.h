#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"

class BossInstantProjectileAttack;

// The shots of the bow.
class VeduzorudeBowAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeBowAttacks, VeduzorudeRepertoire)
  // Authored.
  engine::Ref<BossInstantProjectileAttack> instantProjectileAttack;
  glm::vec2 bowAimTarget{0};

  void DoDummyAttack();  // for developers

  EnemyAction& LaunchAction_RicochetShot();
  EnemyAction& LaunchAction_FreezeTimeBlinkShots();
  EnemyAction& LaunchAction_MineShots();
  EnemyAction& LaunchAction_FreezeTimeMultiShots();
  EnemyAction& LaunchAction_FastShot();
  EnemyAction& LaunchAction_FastShots();
  EnemyAction& LaunchAction_ChargedShot();
  EnemyAction& LaunchAction_SpikesBlinkShot();
  EnemyAction& LaunchAction_LaserShot();
  EnemyAction& LaunchComboAction_FreezeTimeNRicochetShots();

 protected:
  void Prepare() override;
};
