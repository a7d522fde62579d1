#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "player/sword/ZerizazuSword.h"

class Entity;

// Shows the trail of the blade over the player. The player's clips say which blow it belongs to.
class SwordAnimatorInyector : public engine::Component {
  COMPONENT(SwordAnimatorInyector, engine::Component)
  // Authored.
  engine::Ref<Entity> OwnerEntity;
  engine::Ref<engine::Animator> SwordAnimator;

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;

  void SetSlashAnimation(const ZerizazuSword::SwordSlash& slash);
  void SetAnimatorParameters(int type, int level, int color);
  void ResetParameters() { SetAnimatorParameters(0, 0, 0); }
  // The trail of a blow that starts again from its middle: "Basic1_Lv" with the sword's level is its state.
  void PlayAttackDesiredTime(int attackLevel, float desiredTime, ZerizazuSword::AttackColor color,
                             const std::string& attackLabel);
  void SetAnimatorSpeed(float speed);
  static int GetColorValue(ZerizazuSword::AttackColor color) { return color == ZerizazuSword::AttackColor::Red; }

 protected:
  void Begin() override;
  void Tick() override;

 private:
  engine::AnimatorId _lastEntityAnimatorState;
};

// Of the state without a trail: what was asked for is shown now, and once.
class DefaultSwordSlashBehaviour : public engine::StateBehaviour {
  DESCRIBED(DefaultSwordSlashBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
