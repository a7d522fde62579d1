#pragma once
#include "enemies/attacks/LastingAttacks.h"

class VeduzorudeWeapon : public EnemyWeapon {
  COMPONENT(VeduzorudeWeapon, EnemyWeapon)
};

// One blow of the boss, with a VeduzorudeWeapon and its area on or below its object. It strikes when the window of the
// animation opens, and again whenever something enters the area while it is open.
class VeduzorudeMeleeAttack : public EnterAreaAttack {
  COMPONENT(VeduzorudeMeleeAttack, EnterAreaAttack)
};

// The damage of a beam: it hits everything in its area at a steady beat, which runs on through reuse.
class VeduzorudeBeamAttack : public EnemyWeapon, public IDirectAttack {
  COMPONENT(VeduzorudeBeamAttack, EnemyWeapon)
  static constexpr float TIME_BETWEEN_TICKS = 0.15f;

  // Authored.
  int damage = 30;
  engine::Ref<Entity> BeamAttackOwner;  // if empty, the boss of the scene
  std::string BeamAttackSoundFx;

  engine::Ref<::AttackArea> AttackArea;

  void FireAttack() { Attack(_beamHit); }
  void CreateHit() override;
  void SetDamage(int amount) override;  // ignores a negative one

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  Hit _beamHit;
  float tickCounter = 0;
};
