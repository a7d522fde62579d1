#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "player/sword/ZerizazuSword.h"

class Entity;

// Drives the separate animator of the sword's slash effect. The event SetSwordSlash of the player's clips chooses the
// slash.
class SwordAnimatorInyector : public engine::Component {
  COMPONENT(SwordAnimatorInyector, engine::Component)
  // Authored.
  engine::Ref<Entity> OwnerEntity;
  engine::Ref<engine::Animator> SwordAnimator;

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;

  void SetSlashAnimation(const ZerizazuSword::SwordSlash& slash);
  void SetAnimatorParameters(int type, int level, int color);
  void ResetParameters() { SetAnimatorParameters(0, 0, 0); }
  void SetAnimatorSpeed(float speed);
  static int GetColorValue(ZerizazuSword::AttackColor color) { return color == ZerizazuSword::AttackColor::Red; }

 protected:
  void Begin() override;
  void Tick() override;

 private:
  engine::StateInfo _lastEntityAnimatorState;
};

// Resets the slash animator's parameters when it leaves "Default", so that a slash plays only once.
class DefaultSwordSlashBehaviour : public engine::StateBehaviour {
  DESCRIBED(DefaultSwordSlashBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
