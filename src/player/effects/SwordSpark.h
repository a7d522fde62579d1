#pragma once
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"

class Zerizazu;

// The spark where the sword hits.
class SwordSpark : public engine::Component {
  COMPONENT(SwordSpark, engine::Component)
  enum class SwordSparkType { swordSpark_1, swordSpark_2, swordSpark_3 };
  SwordSparkType sparkType = SwordSparkType::swordSpark_1;  // authored

 protected:
  void Wake() override { swordSparkSpriteRenderer = Get<engine::SpriteRenderer>(); }
  void Tick() override;  // flips the sprite with the player's facing

 private:
  engine::Ref<engine::SpriteRenderer> swordSparkSpriteRenderer;
};

// Makes and reuses sword sparks. It keeps its own object at the centre of the sword's attack area.
class SwordSparkSpawner : public Trait {
  COMPONENT(SwordSparkSpawner, Trait)
  // Authored.
  engine::Ref<engine::Collider> AttackArea;
  std::vector<engine::Ref<engine::Object>> SwordSparks;  // a template for each type

  SwordSpark::SwordSparkType CurrentSwordSparkSpawningType = SwordSpark::SwordSparkType::swordSpark_1;

  SwordSpark* GetSwordSpark(const glm::vec3& position);  // null if the current type has no template
  void StoreSwordSpark(SwordSpark& swordSpark);
  void DrainSwordSparkPool() { _swordSparkPool.clear(); }

 protected:
  void OnUpdate() override;

 private:
  SwordSpark* TakeStored();
  SwordSpark* MakeNew() const;
  std::vector<engine::Ref<SwordSpark>> _swordSparkPool;
};

// Replaces the player's spark templates when he spawns; the arcade's levels use it.
class ZerizazuFollowerSwordSparksSpawner : public engine::Component {
  COMPONENT(ZerizazuFollowerSwordSparksSpawner, engine::Component)
  std::vector<engine::Ref<engine::Object>> swordSparks;  // authored: a template for each type

 protected:
  void Wake() override;

 private:
  void OnPlayerSpawn(Zerizazu* player);
};

// Hands the spark back to the spawner when its state ends.
class SparkBehaviour : public engine::StateBehaviour {
  DESCRIBED(SparkBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
