/*
 * Declares the sword's entity with its melee attack, animator and sound components.
 * PontiffSwordBehaviour reaches the attack and the animator to switch damage on and off and to
 * show the sword as alive or gone.
 */
#pragma once
#include "enemies/attacks/LastingAttacks.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"
#include "entities/combat/AttackArea.h"

// The giant's flying sword. It can't be hit until he has revived it for the first time.
class PontiffSword : public Enemy {
  COMPONENT(PontiffSword, Enemy)
  PontiffSword();
  void Revive() override;

 protected:
  void OnAwake() override;
  bool Ignores(const Hit& hit) const override;
  void TakeHit(const Hit& hit) override;
};

// OnMeleeAttackGuarded is a reference to the inherited event, not a second one, so subscribers to
// either name share one list.
class PontiffSwordMeleeAttack : public EnterAreaAttack {
  COMPONENT(PontiffSwordMeleeAttack, EnterAreaAttack)
  engine::Event<>& OnMeleeAttackGuarded = OnAttackGuarded;
};

SUBCLASS(PontiffGiantWeapon, EnemyWeapon)

class PontiffSwordAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(PontiffSwordAnimatorInyector, EnemyAnimatorInyector)
  void Alive(bool alive) { Set("ALIVE", alive); }
};

// These constants are the keys that the sound table in PontiffSword.cpp ties to the operations
// played by name.
class PontiffSwordAudio : public EntityAudio {
  COMPONENT(PontiffSwordAudio, EntityAudio)
  static constexpr const char *PontiffSword_APPEAR = "PontiffSwordAppear", *PontiffSword_VANISH = "PontiffSwordVanish",
                              *PontiffSword_PLUNGE = "PontiffSwordPlunge", *PontiffSword_SLASH = "PontiffSwordSlash";
};
