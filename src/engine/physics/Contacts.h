#pragma once
#include <cstddef>
#include <cstdint>

namespace engine {
class Collider;

// Raises the contact calls. It keeps a pair for each two colliders that are near each other, and tests a pair again
// only when one of its colliders has changed.
class Contacts {
 public:
  // Has the collider's pairs tested in the next pass. Resettled: the tree re-inserted it, so new pairs are searched
  // too.
  static void Check(Collider& collider, bool resettled);
  static void End(Collider& collider);  // it was disabled: those it touched get an exit call, it gets none
  static void Forget(Collider& collider);

  static void Pass();        // after each physics step: exit, enter, stay
  static void SayGoodbye();  // the exit calls for colliders that are about to be removed

  // By the layer matrix and the ignored pairs. Colliders of one object or one body never meet.
  static bool MayMeet(const Collider& one, const Collider& other);
  static bool Touch(const Collider& one, const Collider& other, float slack = 0);

  static size_t Near();  // the number of pairs that are kept
  static size_t Touching();

 private:
  static void FindNeighbours(Collider& collider);
  static void CompareNeighbours(Collider& collider);
  static void Unlink(Collider& collider, uint32_t pair);
  static void Part(uint32_t pair);  // ends a pair; both sides get an exit call
  static void TellExits();
};

}  // namespace engine
