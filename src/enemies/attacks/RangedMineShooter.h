#pragma once
#include <vector>

#include "engine/math/Curve.h"
#include "engine/picture/SpriteRenderer.h"

class Entity;
class RangedMine;

// A pooled light that flies to the right along a curve and lays a chain of mines. If the player destroys all of them,
// the game freezes for a moment and Zuvoveze strikes the boss.
class RangedMineShooter : public engine::Component {
  COMPONENT(RangedMineShooter, engine::Component)
  struct MineData {
    RECORD(MineData)
    engine::Ref<engine::Object> MinePrefab;
    float MovementPortionToSpawn = 0;  // from 0 to 1; it is laid once the run is past this
  };

  // Authored.
  engine::Ref<Entity> RazoridIdurBoss;            // whichever boss is struck, also the three-faced giant; may be empty
  engine::Ref<engine::Object> ZuvovezeSimpleVFX;  // the strike's template
  std::vector<MineData> MinesData;
  engine::Curve VerticalMovementWhileShooting;  // the share of EndPointRelativeHeight over the share of MovementTime
  float MovementTime = 1, EndPointRelativeHeight = 0;
  float TimeToFadeAfterFinalMine = 0.25f, FadeTime = 0.1f;     // seconds
  float ParadinhaTimeScale = 0.05f, ParadinhaDuration = 0.4f;  // the hit-stop

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  std::vector<engine::Ref<RangedMine>> mines;  // of this volley

  void StartShootingMines(glm::vec3 startPos);
  void Dismiss();  // it lays no more mines, forgets its volley and goes back to its pool

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void ShootMines();
  void ShootMineIfNeeded(float portion);
  void UpdatePosition(float portion);
  engine::Sequence FadeOut();
  bool CheckIfAllMinesGotDestroyed() const;
  void LaunchZuvovezeAttack();

  glm::vec3 startPos{0};
  bool shootingMines = false, zuvovezeAttacked = false;
  float timePassed = 0;
  int lastMineIndex = -1;
};
