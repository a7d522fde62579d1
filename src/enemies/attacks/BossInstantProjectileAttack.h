#pragma once
#include <string>
#include <vector>

#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/attacks/MomentPlacer.h"
#include "engine/math/Curve.h"
#include "engine/scene/Layers.h"

namespace engine {
struct Hit;
}

// A shot that arrives in the frame in which it is fired: a beam, a spear, a bolt. It hits everything in a band along
// its line, and is drawn reflected if the player guards it.
class BossInstantProjectileAttack : public EnemyAttack, public IDirectAttack, public ISpawnerAttack {
  COMPONENT(BossInstantProjectileAttack, EnemyAttack)
  // Authored: its line.
  engine::LayerMask collisionMask, damageMask;  // what stops it, and what it hits
  float maxRange = 10;                          // in lengths of Shoot's `dir`
  float areaWidth = 3;                          // of the band, across the shot

  // Authored: its hit.
  bool dealsDamage = true, unavoidable = false, canBeParried = false;
  int damage = 0;              // the balance charts overwrite it
  float slowTimeDuration = 0;  // real seconds of slow motion when it hits neither the player nor an enemy's hurt box
  engine::Curve slowTimeCurve;

  // Authored: what is seen and heard.
  std::string shotSound;
  engine::Ref<engine::Object> beamLauncherToUse;  // a template with a TileableBeamLauncher
  engine::Ref<engine::Object> instantiateOnHit;
  std::vector<DashAttackInstantiations> objectsToInstantiate;
  int beamLauncherPoolSize = 1, itemsPoolSize = 1, onHitVfxPoolSize = 1;

  std::vector<engine::Object*> Shoot(glm::vec2 origin, glm::vec2 dir);  // returns what it placed along the line
  void HideBeams();  // before their time, such as the warnings of a shot that won't come
  void OnZerizazuGuardAttack(const Hit& hit);

  void CreateHit() override;
  void SetDamage(int amount) override;
  void SetDamageStrength(float strength);
  void SetSpawnsDamage(int amount) override { MomentPlacer::SetDamage(objectsToInstantiate, amount); }
  void CreateSpawnsHits() override { MomentPlacer::CreateHits(objectsToInstantiate); }

 protected:
  void OnAwake() override { CreateHit(); }
  void OnStart() override;

 private:
  glm::vec2 EndOfLine(glm::vec2 from, glm::vec2 dir) const;
  void HitBand(glm::vec2 origin, glm::vec2 way);
  void HitCollider(const engine::Hit& found);
  void DrawBeam(glm::vec2 from, glm::vec2 dir, glm::vec2 to);
  std::vector<engine::Object*> PlaceAlong(glm::vec2 from, glm::vec2 to) const;

  std::vector<engine::Ref<engine::Object>> _drawn;  // the beams that may still be seen
  PoolClaim _beams, _hitEffects;
  std::list<PoolClaim> _placed;
  Hit _hit;
  float _hitStrength = 1;
  bool _wasBlocked = false;
  glm::vec2 _blockPoint{0};
};

// For developers: marks where a ray from its object towards the player would bounce. Unused so far.
class TestRicochetRay : public engine::Component {
  COMPONENT(TestRicochetRay, engine::Component)
  // Authored.
  int numBounces = 10;
  engine::LayerMask mask;

 protected:
  void Tick() override;
};
