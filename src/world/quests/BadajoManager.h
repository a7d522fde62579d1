#pragma once
#include "engine/animation/Animator.h"
#include "engine/base/Event.h"
#include "engine/picture/Material.h"

// The great bell's clapper, which two chains hold. The material of the renderer on its object needs "_Multiply".
class BadajoManager : public engine::Component {
  COMPONENT(BadajoManager, engine::Component)
  // Authored.
  engine::Ref<engine::Animator> BellAnimation;
  std::vector<engine::Ref<engine::Object>> leftChainStuff, rightChainStuff;

  void CheckFlags();  // hides each chain that is loose
  void PlayReactionLeft() { BellAnimation->Play("REACTION_LEFT"); }
  void PlayReactionRight() { BellAnimation->Play("REACTION_RIGHT"); }
  void PlayBreak();
  void PlayFeedback() {}

 protected:
  void Wake() override;

 private:
  engine::Sequence LerpMatValue(float maxSeconds, engine::Callback<> callback);
  void Callback();

  engine::Ref<engine::Material> mat;
};

// Lets a level script move the clapper, with a shake and a shockwave from this object's place.
class BadajoScriptAccess : public engine::Component {
  COMPONENT(BadajoScriptAccess, engine::Component)
  void PlayReactionLeft() { Play(kTug, &BadajoManager::PlayReactionLeft); }
  void PlayReactionRight() { Play(kTug, &BadajoManager::PlayReactionRight); }
  void PlayBreak() { Play(kBreak, &BadajoManager::PlayBreak); }

 private:
  struct Impact {
    float strength;
    int vibrato;
    float waveSeconds, minRadius, maxRadius;
  };
  static constexpr Impact kTug{1, 15, 1.5f, 0.1f, 2}, kBreak{2, 20, 1.9f, 0.3f, 1.8f};

  void Play(const Impact& impact, void (BadajoManager::*move)());
};
