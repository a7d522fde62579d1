#pragma once
#include "enemies/attacks/LastingAttacks.h"
#include "engine/animation/Animator.h"

// The pairs of bites, one for each head.
enum class SNAKE_WEAPONS { CHARGING_OPEN_MOUTH, OPEN_TO_CLOSED, CASTING_OPEN_MOUTH, CHARGED_BITE };

class SnakeWeapon : public EnemyWeapon {
  COMPONENT(SnakeWeapon, EnemyWeapon)
 protected:
  void LateTick() override { Host().SetLocalScale({1, 1, 1}); }  // its head is mirrored already
};

// One bite of one head. While DealsDamage is set it strikes whatever enters its weapon's area or stays there.
class SnakeMeleeAttack : public MeleeAttack {
  COMPONENT(SnakeMeleeAttack, MeleeAttack)
  // Authored.
  bool Unavoidable = false, Unparriable = false, Unblockable = false;
  bool ForceGuardSlideDirection = false, CheckOrientationsForGuardslide = false;
  float Damage = 0;

  bool DealsDamage = false;

  void CreateHit() override;
  void SetDamage(int damage) override;  // ignores a negative one
  bool IsCurrentlyDealingDamage() const override { return DealsDamage; }

 protected:
  void OnStayAttackArea() override { OnEnterOrStayAttackArea(); }
};

// The damage of the tail's beam.
class SnakeBeamAttack : public BossBeamAttack {
  COMPONENT(SnakeBeamAttack, BossBeamAttack)
  SnakeBeamAttack() { damageElement = DamageElement::Lightning; }
};

// Drives the animators of a group of beam explosions together.
class SnakeBeamExplosionsCoordinator : public engine::Component {
  COMPONENT(SnakeBeamExplosionsCoordinator, engine::Component)
  std::vector<engine::Ref<engine::Animator>> Animators;  // authored

  void PlayBeams() { SetAll("BEAM", true); }
  void StopBeams() { SetAll("BEAM", false); }
  void PlayWarning() { SetAll("WARNING", true); }

 private:
  void SetAll(engine::AnimatorId parameter, bool value);
};
