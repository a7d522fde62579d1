#pragma once
#include "engine/animation/Animator.h"
#include "engine/math/Curve.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/Sound.h"
#include "world/Actionables.h"

// A root that grows out tile by tile while the player is near with the relic RE10, or when it is used. Its direction
// chooses its collider's layer, so that one is walked on and another is climbed.
class TileableGeo : public engine::Component, public PlainActionable {
  COMPONENT(TileableGeo, engine::Component)
  enum class TILEABLE_GEO_STATES { HIDDEN, SHOWING, SHOWN, HIDING };
  enum class TILEABLE_GEO_DIRECTIONS { UP, RIGHT, DOWN, LEFT };
  struct LayerPerGeoDirection {
    RECORD(LayerPerGeoDirection)
    TILEABLE_GEO_DIRECTIONS direction = TILEABLE_GEO_DIRECTIONS::UP;
    std::string layer;
  };

  // Authored.
  engine::Ref<engine::SpriteRenderer> spriteRenderer;  // tiled; its height is the current length
  engine::Ref<engine::Collider> collider;              // on from the start of growing to the end of shrinking
  engine::Ref<engine::Object> rotationParent;          // unturned, the root grows down
  engine::Ref<engine::Animator> rootCoreAnimator;      // has the flag "ACTIVE"
  bool affectedByRelic = true;
  float relicEffectiveRadius = 9;  // units
  TILEABLE_GEO_DIRECTIONS geoDirection = TILEABLE_GEO_DIRECTIONS::UP;
  int maxSize = 0;  // units
  float secondsToGrow = 0;
  engine::Curve growCurve = engine::Curve::Linear();
  std::vector<LayerPerGeoDirection> layersPerGeoDirection;
  bool flipGraphic = false;
  int distanceBetweenBodySprites = 2;  // units
  engine::Ref<engine::Object> bodyPartPrefab, bodyPartsParent;
  std::string growAnimatorBool = "GROW";
  std::string growAnimationFx;

  TILEABLE_GEO_STATES currentState = TILEABLE_GEO_STATES::HIDDEN;
  float currentSize = 0;
  std::vector<engine::Ref<engine::Object>> bodyParts;  // from the core outwards

  void Use() override;  // does nothing while it moves
  void Show();
  void Hide();
  void SetSize(float newSize);
  void SetDirection(TILEABLE_GEO_DIRECTIONS dir);
  void SetLayer(TILEABLE_GEO_DIRECTIONS dir);
  void SetGrownState();
  void TriggerGrow() { Start(AnimateTiles(true), _tiles); }  // both move only the tiles
  void TriggerShrink() { Start(AnimateTiles(false), _tiles); }
  void PlayGrowRootsFx();
  void StopGrowRootsFx();

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void Gone() override { StopGrowRootsFx(); }

 private:
  static constexpr float kTileClipSeconds = 0.5f;
  static constexpr const char* kRelic = "RE10";

  void CreateBeamBodies();
  void ChangeAnimationSpeed();
  void Move(bool grows);
  engine::Sequence ChangeLength(bool grows);
  engine::Sequence AnimateTiles(bool grows);
  void OnGrowFinished();
  void OnShortenFinished();
  void SetCoreActive(bool active);

  float secondsBetweenTileAnim = kTileClipSeconds;
  engine::SequenceHandle _length, _tiles;
  engine::EventInstance grownAnimationAudioInstance;
};
