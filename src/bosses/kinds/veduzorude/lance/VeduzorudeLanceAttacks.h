#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"

class BossAreaSummonAttack;

// The lance's dashes, its frozen lances and its hail.
class VeduzorudeLanceAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeLanceAttacks, VeduzorudeRepertoire)
  engine::Ref<BossAreaSummonAttack> verticalCrystalBeam;  // authored

  bool DoCrystalLancesPlatformsExist() const;
  void DestroyCrystalLancesPlatforms(float multiplierToTtl, float maxTtl);
  void OnCrystalExplode(const engine::Component& crystal);

  EnemyAction& LaunchAction_JumpBackNDash();
  EnemyAction& LaunchAction_LanceBlinkDash();
  EnemyAction& LaunchAction_FreezeTimeLances();
  EnemyAction& LaunchAction_HorizontalBlinkDashes();
  EnemyAction& LaunchAction_DiagonalBlinkDashes();
  EnemyAction& LaunchAction_MultiFrontalDash();
  EnemyAction& LaunchAction_FreezeTimeHail();
  EnemyAction& LaunchAction_FreezeTimeLancesOnZerizazu();
  EnemyAction& LaunchComboAction_FreezeTimeNHorizontalDashes();

 protected:
  void Prepare() override;
};
