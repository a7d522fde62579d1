#pragma once
#include "engine/scene/Component.h"

class MasterShaderEffects;
class Zerizazu;

// Shows a burst and flashes the player's sprite when he cancels one move into another.
class ZerizazuCancelEffect : public engine::Component {
  COMPONENT(ZerizazuCancelEffect, engine::Component)
  // Authored.
  engine::Ref<engine::Object> cancelVFX;
  engine::Ref<MasterShaderEffects> shaderEffects;  // may be none
  glm::vec2 Offset{0};                             // of the burst, ahead of the player

  void PlayCancelEffect();

 protected:
  void Begin() override;

 private:
  glm::vec2 GetSpawnPosition() const;
  engine::Ref<Zerizazu> _zerizazu;
};
