#pragma once
#include "engine/scene/Component.h"

class MasterShaderEffects;

namespace engine {
class SpriteRenderer;
}

// Makes its sprite vanish or appear with a colorize, a squash and a fade.
class SquashStretchInOutEffect : public engine::Component {
  COMPONENT(SquashStretchInOutEffect, engine::Component)
  // Authored.
  engine::Ref<engine::Object> instantiateOnDissappear;  // template spawned when it vanishes
  glm::vec2 effectOffset{0};
  float colorizeSeconds = 0.2f, scaleSeconds = 0.3f, fadeSeconds = 0.4f;
  glm::vec2 squashScaleXY{1};

  void Dissappear();
  void SquashStretchIn();

 protected:
  void Begin() override;

 private:
  void SquashStretchOut();
  void FadeOut();
  void Squash(glm::vec2 scale, const engine::Callback<>& then);

  engine::Ref<MasterShaderEffects> shaderEffects;
  engine::Ref<engine::SpriteRenderer> sRenderer;
};
