#pragma once
#include "engine/base/Event.h"
#include "engine/math/Curve.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

// A range from which a random number is drawn each time. In files [low, high], or one number.
struct FloatRange {
  float low = 0, high = 0;
  FloatRange() = default;
  FloatRange(float both) : low(both), high(both) {}
  FloatRange(float itsLow, float itsHigh) : low(itsLow), high(itsHigh) {}
  float Pick() const;
};
void Read(FloatRange& value, const Reader& from);
void Write(const FloatRange& value, Json& to);

// Many small pictures that fly and fade: sparks, dust, embers, blood.
class Particles : public Renderer {
  COMPONENT(Particles, Renderer)
  std::vector<Ref<Sprite>> sprites;  // one of them for each; none is a plain square

  // Emission.
  bool playsAtOnce = true;  // whenever it is switched on
  bool loops = true;
  bool prewarmed = false;  // a looping one starts as if it had run once already
  float seconds = 1;       // of one run
  float rate = 10;         // new ones in a second
  int burst = 0;           // at the start of each run
  int most = 200;          // at a time

  // A particle's start.
  glm::vec2 area{0};                                                // around the object
  float direction = 90;                                             // degrees
  float spread = 0;                                                 // degrees to both sides of it
  FloatRange speed = 1, life = 1, size = 0.1f, turn = 0, spin = 0;  // units and degrees, a second
  bool stays = true;  // particles stay in the world when the emitter moves

  // A particle's flight.
  glm::vec2 pull{0};    // acceleration such as gravity, in units per second squared
  glm::vec2 wind{0};    // carries all of them, units a second
  float drag = 0;       // the share of its speed that it loses in a second
  Curve sizes, alphas;  // shares over its life; none stays as it is
  Gradient colours;     // over its life
  float stretch = 0;    // its length grows by that much for each unit of speed, and it points where it flies
  bool realTime = false;
  LayerMask endsAt;  // the layers on which a particle ends

  Event<std::span<const Hit>> OnLanded;  // raised with the places where particles hit those layers in this frame

  void Play();   // anew if it plays; with all particles below it
  void Stop();   // those that fly go on
  void Clear();  // now
  void Emit(int count);
  bool Playing() const { return _plays || !_flying.empty(); }

  Rect Bounds() const override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void LateTick() override;
  void Paint() const override;

 private:
  struct Particle {
    glm::vec2 place, speed;
    float age, life, size, turn, spin;
    int sprite;
  };
  void Start(float age);
  void Run(float delta);
  void Advance(float delta);
  bool Lands(glm::vec2 from, glm::vec2 to);

  std::vector<Particle> _flying;
  std::vector<Hit> _landings;
  float _time = 0, _owed = 0;  // seconds of the run; particles still to be made
  bool _plays = false;
};

}  // namespace engine
