/*
 * Keeps a list of the enabled animated components and advances them in one stage of the frame,
 * sorted by the depth of their objects.
 */
#include "engine/animation/Animated.h"

#include <algorithm>

#include "engine/scene/Frame.h"

namespace engine {
DESCRIBE(Animated)

class Animators {
 public:
  static void Add(Animated& one) { _all.push_back(&one); }
  // Blanks the entry instead of erasing it, since a component may be disabled while Advance walks
  // the list, and erasing would shift the ones still to come.
  static void Remove(Animated& one) { std::ranges::replace(_all, &one, nullptr); }

  static void Advance() {
    std::erase(_all, nullptr);
    Sort();
    // The end is fixed beforehand, so components enabled on the way wait for the next pass, which
    // sorts them first.
    for (size_t i = 0, end = _all.size(); i < end; ++i) {
      Animated* one = _all[i];
      if (one && one->Begun() && !one->Host().Destroyed()) Guarded(*one, [&] { one->Advance(); });
    }
  }

 private:
  // An insertion sort, since hardly anything changes its place between two frames.
  static void Sort() {
    for (size_t i = 0; i < _all.size(); ++i) {
      Animated* one = _all[i];
      one->_depth = 0;
      for (const Object* above = one->Host().Parent(); above; above = above->Parent()) ++one->_depth;
      size_t place = i;
      for (; place > 0 && _all[place - 1]->_depth > one->_depth; --place) _all[place] = _all[place - 1];
      _all[place] = one;
    }
  }

  static inline std::vector<Animated*> _all;
};
static const StageCallback update(Stage::Animators, &Animators::Advance);

void Animated::OnEnable() { Animators::Add(*this); }
void Animated::OnDisable() { Animators::Remove(*this); }

}  // namespace engine
