#pragma once
#include <cstddef>
#include <cstdint>

namespace engine {
class Collider;

// Who touches whom. Only neighbours are kept in mind, and only those with a side that changed are compared again.
class Contacts {
 public:
  // It is compared in the next pass; one that was resettled also looks for new neighbours.
  static void Check(Collider& collider, bool resettled);
  static void End(Collider& collider);  // it was switched off: the others will hear an exit, it does not
  static void Forget(Collider& collider);

  static void Pass();        // after each physics step: exit, enter, stay
  static void SayGoodbye();  // the last exits from what is about to be removed

  // By layers and ignored pairs; parts of one object or body never do.
  static bool MayMeet(const Collider& one, const Collider& other);
  static bool Touch(const Collider& one, const Collider& other, float slack = 0);

  static size_t Near();  // how many pairs are kept in mind
  static size_t Touching();

 private:
  static void FindNeighbours(Collider& collider);
  static void CompareNeighbours(Collider& collider);
  static void Unlink(Collider& collider, uint32_t pair);
  static void Part(uint32_t pair);  // both sides will hear an exit
  static void TellExits();
};

}  // namespace engine
