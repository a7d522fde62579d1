#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"
#include "bosses/kinds/veduzorude/lance/LanceActions.h"

class BossStraightProjectileAttack;
class MasterShaderEffects;
class SimpleDamageableObject;

// Beside a SimpleDamageableObject: the platform that a fallen lance leaves. It lights up as its time runs out, and
// however it ends, a beam shoots up from it.
class VeduzorudeCrystal : public engine::Component {
  COMPONENT(VeduzorudeCrystal, engine::Component)
  void MultiplyCurrentTimeToLive(float multiplier, float maxTtl);

 protected:
  void Wake() override;
  void OnEnable() override;
  void Tick() override;

 private:
  void Explode();

  engine::Ref<VeduzorudeBehaviour> ama;
  engine::Ref<SimpleDamageableObject> damageable;
  engine::Ref<MasterShaderEffects> fx;
};

// The lance's dashes, its frozen lances and its hail.
class VeduzorudeLanceAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeLanceAttacks, VeduzorudeRepertoire)
  // Authored.
  engine::Ref<BossDashAttack> lanceDashAttack;
  engine::Ref<BossStraightProjectileAttack> bulletTimeLanceAttack, bulletTimeHailAttack;
  engine::Ref<BossAreaSummonAttack> verticalCrystalBeam;

  float lastX = 0;  // where the dash began, or left its last spike

  bool DoCrystalLancesPlatformsExist() const;
  void DestroyCrystalLancesPlatforms(float multiplierToTtl, float maxTtl);
  void OnCrystalExplode(const VeduzorudeCrystal& crystal);

  float LanceRowHeight() const;
  void SetFrozenLance(glm::vec2 lancePosition);  // none outside the battle area
  void SetFrozenHail(glm::vec2 lancePosition);
  void ActivateFrozenLances();
  void ActivateFrozenHail();
  engine::Sequence ActivateFrozenLancesDelayed(float delay);
  engine::Sequence ActivateFrozenHailRandomDelayed(float delay);

  // For clip events. Unused so far.
  void OnLanceDashAdvance(float value);
  void DoLanceProjectile();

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
  void Prepare() override {}

 private:
  EnemyAction& DashFromBeside(float side, bool showsTrail);
  int LancesOfRow() const;

  VeduzorudeActions::BlinkAndDashToZerizazu_EnemyAction blinkDash_EA;
  VeduzorudeActions::HorizontalBlinkDashes_EnemyAction horizontalBlinkDashes_EA;
  VeduzorudeActions::DiagonalBlinkDashes_EnemyAction diagonalBlinkDashes_EA;
  VeduzorudeActions::MultiFrontalDash_EnemyAction multiFrontalDash_EA;
  VeduzorudeActions::ShootFrozenLances_EnemyAction shootFrozenLances_EA;
  VeduzorudeActions::DoubleShootFrozenLances_EnemyAction doubleShootFrozenLances_EA;
  VeduzorudeActions::FreezeTimeNHorizontalDashes_EnemyComboAction freezeTimeNHorizontalDashes_ECA;
};
