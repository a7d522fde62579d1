#pragma once
#include "engine/math/Affine.h"
#include "engine/picture/Sprite.h"

namespace engine {

// How one part of a figure differs from its rest.
struct PartPose {
  glm::vec2 at{0};  // moved by, in units of the part that carries it
  float turn = 0;   // degrees against the clock, about its pivot
  glm::vec2 scale{1};
  float alpha = 1;      // of the part and all that it carries; at 0 nothing is drawn
  Ref<Sprite> picture;  // shown instead of its own
  bool operator==(const PartPose& other) const {
    return at == other.at && turn == other.turn && scale == other.scale && alpha == other.alpha &&
           picture.Get() == other.picture.Get();
  }
};
using Pose = std::vector<PartPose>;  // by the number of the part

// A few small pictures that hang together and are posed by clips; drawn in the order of the file, in content/figures:
//   {"pictures": "monk/", "parts": {"cape": {"on": "trunk"}, "trunk": {"at": [0, 1]},
//    "sword": {"on": "trunk", "at": [0.3, 0.2], "turn": 20, "pivot": [0, 0.5], "picture": "long-sword"}}}
// A variant shows other pictures where its folder has them: {"like": "monk", "pictures": "monk-red/"}
class Figure : public Asset {
  DESCRIBED(Figure, Asset)

  struct Part {
    std::string name;
    int on = -1;      // the part that carries it
    glm::vec2 at{0};  // its pivot, from that of the part that carries it
    float turn = 0;   // degrees
    glm::vec2 scale{1};
    glm::vec2 pivot{0.5f};  // a share of its picture, from the lower left
    Ref<Sprite> picture;    // none: it only carries others
  };

  std::span<const Part> Parts() const { return _parts; }
  int Find(std::string_view part) const;            // -1: there is none
  Sprite* Picture(std::string_view picture) const;  // by its name in the figure's folder; a variant's own comes first

 private:
  friend class FigureFile;
  std::vector<Part> _parts;
  std::vector<int> _carriersFirst;
  std::vector<std::string> _folders;
};

}  // namespace engine
