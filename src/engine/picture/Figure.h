#pragma once
#include "engine/base/ByName.h"
#include "engine/math/Affine.h"
#include "engine/picture/Sprite.h"

namespace engine {

struct Brush;

// How one part of a figure differs from its rest.
struct PartPose {
  glm::vec2 at{0};      // moved by, in units of the part that carries it
  float turn = 0;       // degrees against the clock, about its pivot
  glm::vec2 scale{1};   // with all that it carries
  float alpha = 1;      // likewise
  Ref<Sprite> picture;  // shown instead of its own
};
using Pose = std::vector<PartPose>;  // by the number of the part; what is missing is at rest

struct FigurePart {
  RECORD(FigurePart)
  std::string on;   // the part that carries it
  glm::vec2 at{0};  // its pivot, from that of the part that carries it
  float turn = 0;   // degrees
  glm::vec2 scale{1};
  glm::vec2 pivot{0.5f};  // a share of its picture, from the lower left
  std::string picture;    // in the figure's folder; called like the part unless stated, "" for one that only carries

  std::string name;
  int parent = -1;
  Ref<Sprite> sprite;
};

// A few small pictures that hang together and are posed by clips; drawn in the order of the file, in content/figures:
//   {"pictures": "monk/", "parts": {"cape": {"on": "trunk"}, "trunk": {"at": [0, 1]},
//    "sword": {"on": "trunk", "at": [0.3, 0.2], "turn": 20, "pivot": [0, 0.5], "picture": "long-sword"}}}
// A variant shows pictures of its own folder where that has them, and may change parts or add some:
//   {"like": "monk", "pictures": "monk-red/"}
class Figure : public Asset {
  DESCRIBED(Figure, Asset)

  std::span<const FigurePart> Parts() const { return _parts; }
  int Find(std::string_view part) const;            // -1: there is none
  Sprite* Picture(std::string_view picture) const;  // of its folder, or of the figure that it is like

  // Where a pose puts the parts, and what they show; holds until the next call.
  struct PosedPart {
    Affine transform;
    Rect rect;
    float alpha = 1;
    const Sprite* picture = nullptr;
  };
  std::span<const PosedPart> PosedParts(const Pose& pose) const;
  // Whoever only asks whether it reaches into an area gives that: then the parts after the first that does are left
  // out.
  Rect Bounds(const Pose& pose, const Affine& transform, const Rect* sought = nullptr) const;
  void Paint(const Pose& pose, const Brush& brush) const;

 private:
  friend class FigureFile;
  const PosedPart& Place(size_t number, const Pose& pose) const;

  std::vector<FigurePart> _parts;
  std::vector<int> _parentsFirst;     // numbers of parts
  std::vector<std::string> _folders;  // its own before those of the figure that it is like
  mutable ByName<Sprite*> _found;     // by Picture, since every change of clip asks
};

}  // namespace engine
