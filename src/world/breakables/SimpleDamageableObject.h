#pragma once
#include <vector>

#include "core/PoolObject.h"
#include "engine/base/Event.h"
#include "entities/combat/Hit.h"

// A pooled thing that the player can strike to pieces, and that may fall apart by itself after a while.
class SimpleDamageableObject : public PoolObject, public IDamageable {
  COMPONENT(SimpleDamageableObject, PoolObject)
  // Authored: being hit.
  float hpMax = 30;
  bool sparkOnImpact = false, bleedOnImpact = false;
  bool shouldIgnoreFirstHit = false;  // of each use

  // Authored: its time.
  bool hasLimitedDuration = false, usesRandomDurationRange = false;
  float duration = 0;  // seconds
  glm::vec2 durationRange{0};

  // Authored: its end.
  bool screenshakeOnDeath = false, shockwaveOnDeath = false, screenfreezeOnDeath = false;
  std::vector<engine::Ref<engine::Object>> instantiateOnDestroy;  // templates
  glm::vec2 instantiationOffset{0};

  engine::Event<> OnDamageableDestroyed;

  float currentHp = 0;
  float durationToUse = 0, currentTtl = 0;  // seconds: of this use, and what is left of them

  void SetFlip(bool flip);
  virtual void DoDestroy();  // once for each use

  void OnObjectReuse() override;
  bool BleedOnImpact() const override { return bleedOnImpact; }
  bool SparkOnImpact() const override { return sparkOnImpact; }
  void Damage(Hit hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void ShakeWorld() const;

  bool firstHitIgnored = false;
  bool _destroyed = false;
};
