#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"

// Components that randomise copies of one template, so that they don't look and move alike.

// Starts the animator's state at a random time whenever it is enabled, so at every visit to its level.
class AnimationRandomLoop : public engine::Component {
  COMPONENT(AnimationRandomLoop, engine::Component)
  std::string initialState;  // authored

 protected:
  void OnEnable() override;
};

// Starts a state at a random time on its first visit. On a group it does so whenever the state differs from the last.
class RandomFrame : public engine::StateBehaviour {
  DESCRIBED(RandomFrame, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  engine::AnimatorId previousState;
};

// Picks a random sprite whenever it is enabled.
class SetRandomSprite : public engine::Component {
  COMPONENT(SetRandomSprite, engine::Component)
  // Authored.
  std::vector<engine::Ref<engine::Sprite>> sprites;
  engine::Ref<engine::SpriteRenderer> sprRenderer;

 protected:
  void OnEnable() override;
};

// Gives a light with the shader "Sprites/FakeLight" a random phase for its flicker.
class FakeLightRandomNoiseOffset : public engine::Component {
  COMPONENT(FakeLightRandomNoiseOffset, engine::Component)
 protected:
  void OnEnable() override;
};
