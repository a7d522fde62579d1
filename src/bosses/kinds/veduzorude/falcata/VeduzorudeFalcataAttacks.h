#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"

// The falcata's lunges, dashes and flying slashes, and its counter.
class VeduzorudeFalcataAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeFalcataAttacks, VeduzorudeRepertoire)
  engine::Ref<engine::Object> cloneTemplate;  // authored

  void SpawnClone();

  EnemyAction& LaunchAction_FalcataBlinkBehindAndDash();
  EnemyAction& LaunchAction_SpinAttack();
  EnemyAction& LaunchAction_FalcataSlashProjectile();
  EnemyAction& LaunchAction_FalcataSlashBarrage();
  EnemyAction& LaunchAction_MultiLunge();
  EnemyAction& LaunchAction_Counter();
  EnemyAction& LaunchAction_ChainDash();
  EnemyAction& LaunchAction_FalcataCombo();

 protected:
  void Prepare() override;
};
