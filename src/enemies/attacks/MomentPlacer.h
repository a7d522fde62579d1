#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <list>
#include <optional>
#include <span>
#include <vector>

#include "core/PoolClaim.h"
#include "engine/base/Ref.h"
#include "engine/classes/Describe.h"

class Entity;
namespace engine {
class Object;
}

// Something that a dash, a jump or an instant shot leaves on its way: a trail, sparks, a hazard.
struct DashAttackInstantiations {
  RECORD(DashAttackInstantiations)
  float dashMoment = 0;  // 0 at the start of the way, 1 at its end
  engine::Ref<engine::Object> templateToInstantiate;
  bool keepRotation = false;  // it is not turned along the way
  glm::vec2 offset{0};

  bool operator==(const DashAttackInstantiations& other) const;
};

// Places the entries of such a list, each at most once between two calls of Restart.
class MomentPlacer {
 public:
  using Entries = std::span<const DashAttackInstantiations>;

  void Restart() { alreadyInstantiated.clear(); }
  void PlaceDue(Entries entries, float progress, const engine::Object& moved, std::optional<glm::vec2> way,
                Entity* owner);

  // Places the entry at that point. Without a `way` it is not turned; without an `owner` a hazard keeps its own.
  static engine::Object* Place(const DashAttackInstantiations& entry, const glm::vec3& point,
                               std::optional<glm::vec2> way, Entity* owner);
  static void PlaceCopy(engine::Object* prefab, const glm::vec3& point, Entity* owner);  // never from a pool

  // These act on the entries' templates.
  [[nodiscard]] static std::list<PoolClaim> ClaimPools(Entries entries, int size);
  static void SetDamage(Entries entries, int damage);
  static void CreateHits(Entries entries);

 private:
  std::vector<DashAttackInstantiations> alreadyInstantiated;
};
