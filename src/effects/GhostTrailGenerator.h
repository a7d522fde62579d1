#pragma once
#include "core/Trait.h"
#include "engine/picture/SpriteRenderer.h"

class Zerizazu;

// Leaves fading pictures of its object behind for as long as it is switched on.
class GhostTrailGenerator : public Trait {
  COMPONENT(GhostTrailGenerator, Trait)
  static inline bool AreGhostTrailsAllowed = true;  // for everybody; true again with every new player

  // Authored.
  float TimeStep = 0.05f;  // between two pictures
  float InitialGhostTrailAlpha = 0.6f;
  float AlphaStep = 0.1f;  // that a picture loses in each frame
  engine::Colour TrailColor = engine::Colour::White();
  engine::Ref<engine::Material> customMaterial;
  bool followRotation = false, followScale = false, followOrientation = true;

  bool EnableGhostTrail = false;

  void DoEnableTrail() { EnableGhostTrail = true; }
  void DoDisableTrail() { EnableGhostTrail = false; }
  void GetGhostTrail();  // one picture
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
