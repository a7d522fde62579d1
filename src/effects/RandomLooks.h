#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

// Small things that keep copies of one thing from moving in step.

// Starts its animation somewhere in the middle.
class AnimationRandomLoop : public engine::Component {
  COMPONENT(AnimationRandomLoop, engine::Component)
  std::string initialState;  // authored

 protected:
  void Begin() override;
};

// The same for a state's first visit; of a group, for each state that another one leads to.
class RandomFrame : public engine::StateBehaviour {
  DESCRIBED(RandomFrame, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  engine::AnimatorId previousState;
};

// Another picture each time that it is switched on.
class SetRandomSprite : public engine::Component {
  COMPONENT(SetRandomSprite, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Sprite>> sprites;
  engine::Ref<engine::SpriteRenderer> sprRenderer;

 protected:
  void OnEnable() override;
};

// Lets a light with the shader "Sprites/FakeLight" flicker in its own time.
class FakeLightRandomNoiseOffset : public engine::Component {
  COMPONENT(FakeLightRandomNoiseOffset, engine::Component)
 protected:
  void OnEnable() override;
};
