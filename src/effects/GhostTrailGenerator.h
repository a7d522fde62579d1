#pragma once
#include "core/Trait.h"
#include "engine/picture/SpriteRenderer.h"

class Zerizazu;

// Leaves fading after-images of its object's sprite while EnableGhostTrail is set.
class GhostTrailGenerator : public Trait {
  COMPONENT(GhostTrailGenerator, Trait)
  static inline bool AreGhostTrailsAllowed = true;  // global; set again when the player spawns

  // Authored.
  float TimeStep = 0.05f;  // seconds between two after-images
  float InitialGhostTrailAlpha = 0.6f;
  float AlphaStep = 0.1f;  // alpha that an after-image loses in each frame
  engine::Colour TrailColor = engine::Colour::White();
  engine::Ref<engine::Material> customMaterial;
  bool followRotation = false, followScale = false, followOrientation = true;

  bool EnableGhostTrail = false;

  void DoEnableTrail() { EnableGhostTrail = true; }
  void DoDisableTrail() { EnableGhostTrail = false; }
  void GetGhostTrail();  // leaves one after-image
  void DrainGhostTrailPool() { _trailParts.clear(); }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnTraitDisable() override;

 private:
  engine::SpriteRenderer* Part();
  engine::SpriteRenderer& NewPart();
  static engine::Sequence FadeTrailPart(engine::Ref<GhostTrailGenerator> trail,
                                        engine::Ref<engine::SpriteRenderer> part, float alpha, float step);
  void StoreGhostTrail(engine::SpriteRenderer& ghostTrail);
  void OnPlayerSpawn(Zerizazu*) { AreGhostTrailsAllowed = true; }
  void OnZerizazuDead() { EnableGhostTrail = false; }

  std::vector<engine::Ref<engine::SpriteRenderer>> _trailParts;  // ready for use
  engine::Ref<engine::SpriteRenderer> _source;
  bool _startGenerateTrail = false;
};
