#pragma once
#include <list>
#include <string>
#include <vector>

#include "core/EntityStatus.h"
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/math/Curve.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Weapon.h"

class VeduzorudEpike;
namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

// A pooled hazard on the ground, such as a pillar of fire: it warns, hurts in ticks, and ends. Its animator has the
// triggers "LOOP" and "END", and a BossSpawnedAreaAttackEndBehaviour on the ending state.
class BossSpawnedAreaAttack : public Weapon, public IDirectAttack {
  COMPONENT(BossSpawnedAreaAttack, Weapon)
  enum class AREA_STATES { PREPARATION, LOOPING, ENDING };

  // Authored: its times, in seconds.
  float preparationSeconds = 1, loopSeconds = 3;
  float timeBetweenTicks = 0.1f, firstTickDealy = 0;
  // The times of the current use. A copy from a pool gets the two above; one that stands in a level keeps these.
  float actualPreparationSeconds = 1, actualLoopSeconds = 1;

  // Authored: its hit.
  float DamageAmount = 10, force = 0;
  DamageType damageType = DamageType::Normal;
  DamageElement damageElement = DamageElement::Normal;
  bool unavoidable = false, unparriable = false, unblockable = false;
  engine::Ref<engine::Object> onHitEffect;
  bool prohibitEffectInSomeScenes = false;
  std::vector<std::string> prohibitedScenesForEffect;  // beginnings of level names

  // Authored: its place, look and sounds.
  bool snapToGround = false;  // without ground in range it sinks by the whole range
  engine::LayerMask groundMask;
  float RangeGroundDetection = 2;
  std::string firstState = "Intro";
  bool flipRandomly = false;
  std::string PreparationLoopSoundId, AttackLoopSoundId, EndingSoundId, HitSoundId;
  bool screenshake = false;
  int vibrato = 40;
  float shakeDuration = 0.5f;
  glm::vec2 shakeOffset{0};

  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<engine::Animator> Animator;

  // If `placed` is a hazard, gives it the owner and the damage that its template has now, and returns it.
  static BossSpawnedAreaAttack* Adopt(engine::Object& placed, const engine::Object& prefab, Entity* owner);

  void SetOwner(Entity* owner);
  void SetDamageStrength(float s);
  void SetDamage(int d) override;
  void CreateHit() override;
  void SetCallbackOnLoopFinish(engine::Callback<> action) { callbackOnLoopFinish = action; }
  void SetRemainingPreparationTime(float remaining);
  void SetCustomTimes(float preparation, float loop);
  static void PlaySound(const std::string& id);
  void OnEndAnimationFinished() { Recycle(); }
  void Recycle() { Destroy(); }

  void OnObjectReuse() override;
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  virtual void OnEnterDamageLoop();
  virtual void OnEnterEnding() { PlaySound(EndingSoundId); }

 private:
  void Prepare();
  void Loop();
  bool ShowsHitEffect() const;

  AREA_STATES _state = AREA_STATES::PREPARATION;
  float timer = 0;       // in the current state
  float _cdCounter = 0;  // until the next tick may hit
  float _hitStrength = 1, _authoredDamage = 0;
  Hit _hit;
  engine::Callback<> callbackOnLoopFinish;
};

// Returns the hazard to its pool when the ending state is left.
class BossSpawnedAreaAttackEndBehaviour : public engine::StateBehaviour {
  DESCRIBED(BossSpawnedAreaAttackEndBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override;

 private:
  engine::Ref<BossSpawnedAreaAttack> areaAttack;
};

// Places hazards: one at a point, or a row that grows along a direction. It creates its pools on its first frame, and
// places nothing before.
class BossAreaSummonAttack : public EnemyAttack, public ISpawnerAttack {
  COMPONENT(BossAreaSummonAttack, EnemyAttack)
  // Authored: what it places.
  engine::Ref<engine::Object> areaTemplate;
  bool useDifferentRandomAreas = false;  // rows draw from areaTemplates
  std::vector<engine::Ref<engine::Object>> areaTemplates;
  int poolSize = 3;
  float damageMultiplier = 1;       // of the hazards of rows
  int SpawnedAreaAttackDamage = 0;  // 0: the template's

  // Authored: a row.
  int totalAreas = 0;
  float seconds = 0;
  engine::Curve curve;  // the share of the row that stands, over the share of its time
  float offset = 2, distanceBetweenAreas = 0;
  float yDisplacement = 0;  // the zigzag of a random row
  bool checkCollisions = true;
  engine::LayerMask collisionMask;  // what cuts it short

  std::vector<engine::Ref<engine::Object>> instantiations;  // all that it has ever placed

  void SummonAreas(glm::vec3 direction) { SummonAreas(Position(), direction); }
  void SummonAreas(glm::vec3 position, glm::vec3 direction, EntityOrientation orientation = EntityOrientation::Right);
  engine::Object* SummonAreaOnPoint(glm::vec3 point, float angle = 0, float damageStrength = 1,
                                    engine::Callback<> callbackOnLoopFinish = {});
  engine::Object* SummonAreaOnPoint(int areaIndex, glm::vec3 point, float angle = 0, float damageStrength = 1,
                                    engine::Callback<> callbackOnLoopFinish = {});
  void SetDamageStrength(float s) { damageMultiplier = s; }
  void SetSpawnsDamage(int d) override;
  void CreateSpawnsHits() override;
  void ClearAll();

 protected:
  void OnStart() override;

 private:
  std::span<const engine::Ref<engine::Object>> Templates() const;
  engine::Sequence Row(glm::vec3 origin, glm::vec3 direction, EntityOrientation orientation);
  engine::Object* PlaceRandomArea(glm::vec3 point, bool even);
  engine::Object* InstantiateArea(engine::Object* prefab, glm::vec3 point, float angle, float damageStrength,
                                  engine::Callback<> callback);

  std::list<PoolClaim> _areas;
  int lastRandomAreaIndex = -1;
};

// A pooled group of rock spikes that rise and sink again. They hurt nobody.
class BossSpawnedGeoAttack : public Weapon, public IDirectAttack {
  COMPONENT(BossSpawnedGeoAttack, Weapon)
  struct VeduzorudeRockSprites {
    RECORD(VeduzorudeRockSprites)
    engine::Ref<engine::Sprite> topSprite, bodySprite;
    engine::Ref<engine::Object> dustVFX;
  };

  // Authored.
  std::vector<VeduzorudeRockSprites> nightSprites, dawnSprites, daySprites;
  engine::Ref<engine::SpriteRenderer> topSpriteRenderer, bodySpriteRenderer;
  bool snapToGround = false;  // without ground in range it stays where it is
  engine::LayerMask groundMask;
  float RangeGroundDetection = 2;
  float duration = 2;  // seconds for which the spikes stay up
  std::vector<engine::Ref<VeduzorudEpike>> spikes;

  void SpawnGeo(float delay, float heightPercentage);
  void DelayedHide(float delay) { Start(HideAfter(delay)); }
  void SetupSprite(int fightNumber);
  const std::vector<VeduzorudeRockSprites>& GetListFromFightNumber(int fightNumber) const;
  void Recycle() { Destroy(); }

  void OnObjectReuse() override;
  void Attack(Hit) override {}
  void OnHit(Hit) override {}
  void CreateHit() override {}
  void SetDamage(int) override {}

 protected:
  void OnAwake() override;

 private:
  engine::Sequence HideAfter(float delay);

  int _fightNumber = 0;  // whose sprites it shows
};
