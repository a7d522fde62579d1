#pragma once
#include <memory>

namespace engine {
class Object;
}

// A level object's share of a template's pool. Pools outlive levels, so the pool grows only when the claims that exist
// at one time need more copies than it has, and not at every visit.
class PoolClaim {
 public:
  PoolClaim() = default;
  PoolClaim(const PoolClaim&) = delete;
  ~PoolClaim() { Drop(); }
  void Claim(engine::Object* prefab, int copies);  // replaces an earlier claim; a null template claims nothing

 private:
  struct Demand {
    int claimed = 0, made = 0;
  };
  void Drop();

  std::shared_ptr<Demand> _demand;
  int _copies = 0;
};
