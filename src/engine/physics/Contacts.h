#pragma once
#include <cstddef>
#include <cstdint>

namespace engine {
class Collider;

// Raises the contact calls. It keeps a pair for each two colliders that are near each other, and tests a pair again
// only when one of its colliders has changed.
class Contacts {
 public:
  // Has the collider's pairs tested by the next Update. If the broad phase has inserted it anew, Update also looks for
  // new pairs.
  static void Check(Collider& collider, bool reinserted);
  static void EndAll(Collider& collider);  // it was disabled: only the colliders that it touched get an exit call
  static void Forget(Collider& collider);  // before it is freed
  static void FindListeners(Collider& collider);  // after its filter changed

  static void Update();       // after each physics step: exit, enter, stay
  static void ExitRemoved();  // the exit calls of the colliders that this frame removes

  // By the layer matrix and the ignored pairs. Colliders of one object or one body never meet.
  static bool CanCollide(const Collider& one, const Collider& other);
  static bool Touch(const Collider& one, const Collider& other, float slack = 0);

  static size_t PairCount();  // the number of pairs that are kept
  static size_t TouchingCount();

 private:
  static void FindNeighbours(Collider& collider);
  static void CompareNeighbours(Collider& collider);
  static void Unlink(Collider& collider, uint32_t pair);
  static void EndPair(uint32_t pair);  // ends a pair; both sides get an exit call
  static void RaiseExits();
};

}  // namespace engine
