#pragma once
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"
#include "entities/motion/Steering.h"

class SingleAnguishBehaviour;
namespace engine {
class Spline;
}

// One of the three bodies. It has no life to lose: its hits go to the master, who kills it at his own death.
class SingleAnguish : public Enemy {
  COMPONENT(SingleAnguish, Enemy)
  SingleAnguish();

  engine::Event<SingleAnguish&, const Hit&> OnSingleAnguishDamaged;

  engine::Ref<SingleAnguishBehaviour> Behaviour;
  engine::Ref<Tolvan::SteeringBehaviors::AutonomousAgent> autonomousAgent;
  engine::Ref<Tolvan::SteeringBehaviors::Arrive> arriveBehaviour;

  void Kill() override;
  void SetPath(engine::Spline* s);

 protected:
  void OnAwake() override;
  void OnFixedUpdated() override { SetSortingLayerFromY(); }
  void TakeHit(const Hit& hit) override;

 private:
  void SetSortingLayerFromY() { SpriteRenderer->order = -int(Position().y); }  // a lower body is drawn in front
};

SUBCLASS(SingleAnguishAnimatorInyector, EnemyAnimatorInyector)

class SingleAnguishAudio : public EntityAudio {
  COMPONENT(SingleAnguishAudio, EntityAudio)
  void StopMace();  // lets the loop of the flying mace run out
};
