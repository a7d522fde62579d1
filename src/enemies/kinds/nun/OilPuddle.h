#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/sound/Sound.h"

// Boiling oil on the floor, from a pool: for some seconds it hurts whoever steps into it.
class OilPuddle : public EnemyWeapon {
  COMPONENT(OilPuddle, EnemyWeapon)
  // Authored.
  float BoilingTime = 5, Damage = 5;
  std::string HitSoundId, AppearSoundId, VanishSoundId;

  void SetOwner(Entity* owner);  // kept only if it has no owner yet
  void OnObjectReuse() override;
  void Dissappear() { Destroy(); }
  void PlayBubbles();
  void StopBubbles();

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnDisable() override { StopBubbles(); }

 private:
  void Burn(ICollisionEmitter&, const Collider2DParam&) { Attack(_oilPuddleHit); }

  Hit _oilPuddleHit;
  engine::Ref<engine::Animator> Animator;
  engine::EventInstance _oilPuddleBubble;
  float _currentBoilingTime = 0;
  bool _vanish = false;
};

// Leaving its state, the puddle goes back to its pool.
class OilPuddleBehaviour : public engine::StateBehaviour {
  DESCRIBED(OilPuddleBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
