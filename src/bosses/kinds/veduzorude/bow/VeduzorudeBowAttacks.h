#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"
#include "bosses/kinds/veduzorude/bow/BowActions.h"

class BossSpawnedAreaAttack;

// The shots of the bow.
class VeduzorudeBowAttacks : public VeduzorudeRepertoire {
  COMPONENT(VeduzorudeBowAttacks, VeduzorudeRepertoire)
  static constexpr glm::vec2 kBowOffset{0, 1.75f};  // from the boss's place

  // Authored: arrows that fly, lines that warn, lines that hit, and blasts.
  engine::Ref<BossStraightProjectileAttack> bulletTimeProjectileAttack;
  engine::Ref<BossInstantProjectileAttack> arrowTrailInstantProjectileAttack, arrowTrailFastInstantProjectileAttack;
  engine::Ref<BossInstantProjectileAttack> ricochetArrowInstantProjectileAttack, mineArrowProjectileAttack,
      arrowInstantProjectileAttack, instantProjectileAttack;
  engine::Ref<BossAreaSummonAttack> chargedArrowExplosionAttack, verticalBlastArrowAttack, verticalSlowBlastArrowAttack;
  engine::LayerMask ricochetMask;  // what an arrow bounces off
  glm::vec2 bowAimTarget{0};

  std::vector<engine::Ref<BossSpawnedAreaAttack>> mines;  // shot, and not yet armed
  FrozenShots multiBullets;                               // the fan that is about to leave

  glm::vec2 Inwards() const;  // level, from the boss towards the middle of the arena
  void UpdateBowAimRotation();
  void DoDummyAttack();  // for developers

  void StartChargingArrow();
  void ReleaseChargedArrow();
  void ShowRicochetArrowTrail(glm::vec2 startPoint, glm::vec2 endPoint);
  void ShowRicochetArrowTrailFast(glm::vec2 startPoint, glm::vec2 endPoint);
  void ShootRicochetArrow(glm::vec2 startPoint, glm::vec2 endPoint);
  void ShowMineArrowTrail(glm::vec2 startPoint, glm::vec2 endPoint);
  void ShootMineArrow();
  void ActivateMines();
  void CloseOffSides();
  void ShootSpikeSummoningArrow();
  void HideWarnings();
  void ClearAll();  // mines, blasts and warnings

  void SetFrozenArrow();           // at the player
  void SetFrozenArrowVariation();  // a row of these opens downwards like a fan
  void SetMultiFrozenArrows(int numArrows, float width);
  void SetThreeMultiFrozenArrows() { SetMultiFrozenArrows(3, 1.2f); }
  void SetFourMultiFrozenArrows() { SetMultiFrozenArrows(4, 1.4f); }
  void ActivateFrozenArrows();
  void ActivateMultiFrozenArrows();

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
  void Prepare() override {}

 private:
  void SetFrozenArrowAlong(glm::vec2 direction);

  VeduzorudeActions::FastShot_EnemyAction fastShot_EA;
  VeduzorudeActions::FastShots_EnemyAction fastShots_EA;
  VeduzorudeActions::ChargedShot_EnemyAction chargedShot_EA;
  VeduzorudeActions::ShootRicochetArrow_EnemyAction shootRicochetArrow_EA;
  VeduzorudeActions::ShootLaserArrow_EnemyAction shootLaserArrow_EA;
  VeduzorudeActions::ShootMineArrows_EnemyAction shootMineArrows_EA;
  VeduzorudeActions::SpikesBlinkShots_EnemyAction spikesBlinkShots_EA;
  VeduzorudeActions::FreezeTimeBlinkShots_EnemyAction freezeTimeBlinkShots_EA;
  VeduzorudeActions::FreezeTimeMultiShots_EnemyAction freezeTimeMultiShots_EA;
  VeduzorudeActions::FreezeTimeNRicochetShots_EnemyComboAction freezeTimeNRicochetShots_ECA;
  VeduzorudeActions::JumpBackAndShoot_EnemyAction jumpBackNShoot_EA;  // unused so far
};
