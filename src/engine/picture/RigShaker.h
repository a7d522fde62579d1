#pragma once
#include <map>

#include "engine/base/Event.h"
#include "engine/scene/Object.h"

namespace engine {
class Camera;

struct RigShake {
  RECORD(RigShake)
  float seconds = 0.3f;
  glm::vec2 strength{0, 0.3f};  // the first swing, in units
  int vibrato = 10;             // swings
  float randomness = 0.1f;      // of their directions; at 1 any
  float angle = 0;              // degrees by which the first swing is turned
  float rotation = 0;           // degrees by which the picture tilts
  float smoothness = 0.01f;     // seconds that the camera lags behind the swings
  bool realTime = false;
};

// The part of the CameraRig that shakes the picture, as far as the widest of the shakes that run. The camera's object
// stays where it is.
class RigShaker {
 public:
  std::map<std::string, RigShake> shakes;  // by name
  bool shakesInRealTime = false;           // all of them
  Event<float> OnShakeStarted;             // with its seconds

  void Shake(std::string_view preset);  // one of its shakes
  void Shake(const RigShake& shake);
  void StopShaking();

  bool ShakesEnabled() const { return _shakesEnabled; }
  void SetShakesEnabled(bool on);  // while they are off, none starts

 protected:
  void AdvanceShakes(Camera& camera);

 private:
  struct Shaking {
    RigShake shake;
    float farthest;  // units that it may move the picture
    float time = 0;
    int swings = 0;
    glm::vec3 swing{0}, lag{0}, speed{0};  // two axes and the tilt
  };
  static void Swing(Shaking& shaking);

  std::vector<Shaking> _shakings;
  float _tired = 0;  // from 0 to 1, by how much it has shaken of late
  Ref<Camera> _shaken;
  bool _shakesEnabled = true;
};

}  // namespace engine
