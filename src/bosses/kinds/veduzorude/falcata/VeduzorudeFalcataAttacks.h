/*
 * Declares the component that owns the falcata's actions and the authored attacks and templates
 * they work with. Launchers start an action and return it by reference, while the other public
 * methods produce the clone and the ghost shot. Prepare has to fill the clone pool before a fight
 * draws on it.
 */
#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"
#include "bosses/kinds/veduzorude/falcata/FalcataActions.h"

// The falcata's lunges, dashes and flying slashes, and its counter.
class VeduzorudeFalcataAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeFalcataAttacks, VeduzorudeRepertoire)
  // Authored.
  engine::Ref<BossDashAttack> slashDashAttack;
  engine::Ref<BossStraightProjectileAttack> falcataSlashProjectileAttack, ghostProjectileAttack;
  // Pooled by Prepare. It has to carry a SimpleDamageableObject, which SpawnClone uses to flip the
  // clone.
  engine::Ref<engine::Object> cloneTemplate;
  float dodgeDistance = 0;  // units
  SplineThrowData dodgeSplineData;

  void SpawnClone();
  void ShootGhostProjectile(glm::vec2 startPoint, glm::vec2 dir);  // from the launcher, whatever the point
  EnemyAction& LaunchAction_GhostProjectile();                     // five shades; none of her attacks starts it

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

 private:
  // The actions are held by value, so the references that the launchers return last only as long
  // as this component, and a second launch uses the same object again.
  VeduzorudeActions::BlinkAndDashToZerizazu_EnemyAction blinkDash_EA;
  VeduzorudeActions::ChainDash_EnemyAction chainDash_EA;
  VeduzorudeActions::QuickLunge_EnemyAction quickLunge_EA;
  VeduzorudeActions::DodgeAndCounterAttack_EnemyAction falcataCounter_EA;
  VeduzorudeActions::FalcataSlashProjectile_EnemyAction falcataSlashProjectile_EA;
  VeduzorudeActions::FalcataSlashBarrage_EnemyAction falcataSlashBarrage_EA;
  VeduzorudeActions::FalcataSlashOnFloor_EnemyAction spinAttack;
  VeduzorudeActions::FalcataSlashStorm_EnemyComboAction falcataSlashStorm_ECA;
  VeduzorudeActions::GhostProjectile_EnemyAction ghostProjectile_EA;
};
