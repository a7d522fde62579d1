/*
 * Leaves copies of a sprite at a fixed interval and fades each one out. OnUpdate watches
 * EnableGhostTrail and starts or cancels the repeated call of GetGhostTrail when it changes. Each
 * call takes a renderer from Part, makes it look like the source and starts FadeTrailPart, which
 * finally returns it through StoreGhostTrail for reuse.
 */
#include "effects/GhostTrailGenerator.h"

#include "core/LogicManager.h"
#include "engine/scene/Layers.h"
#include "levels/LevelMarkers.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"

DESCRIBE(GhostTrailGenerator,
         FIELDS(EnableGhostTrail, TimeStep, InitialGhostTrailAlpha, AlphaStep, TrailColor, customMaterial,
                followRotation, followScale, followOrientation) CALLS(DoEnableTrail, DoDisableTrail, GetGhostTrail))

void GhostTrailGenerator::OnStart() {
  _source = Get<engine::SpriteRenderer>();
  SpawnManager::OnPlayerSpawn.Add(this, &GhostTrailGenerator::OnPlayerSpawn);
}

void GhostTrailGenerator::OnUpdate() {
  static const engine::OperationName kGetGhostTrail("GetGhostTrail");
  if (!AreGhostTrailsAllowed) EnableGhostTrail = false;
  // The exchange stores the new value and returns that of the last update, so the code below runs
  // only when the flag flips.
  if (std::exchange(_startGenerateTrail, EnableGhostTrail) == EnableGhostTrail) return;
  Zerizazu* player = Core::Logic->Zerizazu;
  if (EnableGhostTrail) {
    CallEvery(0, TimeStep, kGetGhostTrail);
    if (player) player->OnDead.Add(this, &GhostTrailGenerator::OnZerizazuDead);
  } else {
    CancelCalls(kGetGhostTrail);
    if (player) player->OnDead.Remove(this, &GhostTrailGenerator::OnZerizazuDead);
  }
}

// A pooled thing begins its trail anew with each flight.
void GhostTrailGenerator::OnTraitDisable() {
  // With the old value forgotten, a trail that is still enabled counts as newly switched on at the
  // next update, which sets up the repeated call again.
  if (!Host().Active()) _startGenerateTrail = false;
}

void GhostTrailGenerator::GetGhostTrail() {
  if (!EnableGhostTrail || (_source && !_source->Enabled())) return;
  engine::SpriteRenderer& part = *Part();
  engine::Object& ghost = part.Host();
  ghost.SetPosition(Position());
  if (followRotation) ghost.SetRotation(Host().Rotation());
  if (followScale) ghost.SetLocalScale(Host().LocalScale());
  if (_source) {
    part.ShowLike(*_source);
    part.sortingLayer = _source->sortingLayer;
    part.order = _source->order - 1;
  }
  if (followOrientation) part.flipX = EntityOwner->Status.Orientation == EntityOrientation::Left;
  part.flipY = followRotation && _source && _source->flipY;  // a figure that aims backwards is mirrored that way
  // flipY can only be set here if there is a _source, so it needs no further check. This replaces
  // the flip taken from the orientation.
  if (part.flipY) part.flipX = _source->flipX;
  // Runs on Core and not on this component, so that ghosts already left behind go on fading when
  // the generator is disabled or destroyed.
  Core::Instance()->Start(FadeTrailPart(this, &part, InitialGhostTrailAlpha, AlphaStep));
}

engine::SpriteRenderer* GhostTrailGenerator::Part() {
  std::erase_if(_trailParts, [](const auto& part) { return !part; });  // some left with their level
  if (_trailParts.empty()) return &NewPart();
  engine::SpriteRenderer* part = _trailParts.back();
  _trailParts.pop_back();
  part->Host().SetActive(true);
  return part;
}

engine::SpriteRenderer& GhostTrailGenerator::NewPart() {
  engine::Object& ghost = engine::Object::Create("ghost", LevelEffectsStore::OfCurrentLevel());
  ghost.SetLayer(engine::Layers::Find("Zerizazu"));
  ghost.SetLocalScale(Host().LocalScale());
  engine::SpriteRenderer& part = *ghost.Add<engine::SpriteRenderer>();
  if (customMaterial) part.material = customMaterial;
  return part;
}

// In frames, not in seconds.
engine::Sequence GhostTrailGenerator::FadeTrailPart(engine::Ref<GhostTrailGenerator> trail,
                                                    engine::Ref<engine::SpriteRenderer> part, float alpha, float step) {
  if (trail) part->colour = trail->TrailColor;
  // With 0.6 and a step of 0.1 the alpha goes 0.6, 0.5, 0.4 and so on, which takes about six or
  // seven frames. The step must be positive for the ghost to fade.
  for (; alpha >= 0 && part; alpha -= step) {
    part->colour.a = alpha;
    co_await engine::EndOfFrame();
  }
  if (!part) co_return;
  part->colour.a = 0;
  // Without its generator nothing would reuse the ghost, so it is destroyed instead of stored.
  if (trail)
    trail->StoreGhostTrail(*part);
  else
    part->Host().Destroy();
}

void GhostTrailGenerator::StoreGhostTrail(engine::SpriteRenderer& ghostTrail) {
  // An inactive part counts as stored already; a second entry would let two after-images share one
  // renderer.
  if (!ghostTrail.Host().Active()) return;
  ghostTrail.Host().SetActive(false);
  _trailParts.push_back(&ghostTrail);
}
