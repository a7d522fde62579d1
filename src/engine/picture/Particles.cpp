/*
 * Simulates small moving pictures and draws each as a quad. LateTick hands the frame's time to
 * Run, which first moves the flying particles in Advance and then makes new ones through Start.
 * Play, Emit and the end of a looping run feed Start as well. All of them share _flying, whose
 * places are in world coordinates if stays is set and otherwise in those of the object, so Lands,
 * Bounds and Paint choose their transform by the same flag.
 */
#include "engine/picture/Particles.h"

#include <nlohmann/json.hpp>

#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/picture/Painter.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(Particles, FIELDS(sprites, playsAtOnce, loops, prewarmed, seconds, rate, burst, most, area, direction, spread,
                           speed, life, size, turn, spin, stays, pull, wind, drag, sizes, alphas, colours, stretch,
                           realTime, endsAt) CALLS(Play, Stop, Clear, Emit))

float FloatRange::Pick() const { return low == high ? low : Random::Range(low, high); }

void Read(FloatRange& value, const Reader& from) {
  const Json& json = from.json();
  if (json.is_number()) return void(value = FloatRange(json.get<float>()));
  // Anything else is reported and leaves the value as it was.
  if (!json.is_array() || json.size() != 2 || !json[0].is_number() || !json[1].is_number())
    return from.Expected("a number or [low, high]");
  value = {json[0].get<float>(), json[1].get<float>()};
}
// A single number comes back as a pair: 5 is written as [5, 5], which Read accepts too.
void Write(const FloatRange& value, Json& to) { to = Json::array({value.low, value.high}); }

// ---- playing

void Particles::OnEnable() {
  Renderer::OnEnable();
  // Start refuses to go beyond most, so the vector doesn't grow in flight unless most is raised
  // later.
  _flying.reserve(size_t(most));
  if (endsAt) _landings.reserve(size_t(most));
  if (playsAtOnce) Play();
}

void Particles::OnDisable() {
  Renderer::OnDisable();
  // Set directly and not through Stop, which would also stop the particles of the child objects.
  _plays = false;
  Clear();
}

void Particles::Play() {
  _plays = true;
  _time = _owed = 0;
  Emit(burst);
  // Runs one whole period in steps of a frame, so that births, drag and pull act as they do in
  // play. The last step reaches the end of the run, so _time wraps and the burst of the next run
  // is emitted too.
  if (loops && prewarmed)
    for (float run = 0; run < seconds; run += Time::kFrame) Run(Time::kFrame);
  for (Object* child : Host().Children())
    for (const auto& component : child->Components())
      if (auto* below = dynamic_cast<Particles*>(component.get()); below && below->Running()) below->Play();
}

void Particles::Stop() {
  _plays = false;
  for (Object* child : Host().Children())
    for (const auto& component : child->Components())
      if (auto* below = dynamic_cast<Particles*>(component.get())) below->Stop();
}

void Particles::Clear() { _flying.clear(); }

void Particles::Emit(int count) {
  while (count-- > 0) Start(0);
}

void Particles::Start(float age) {
  // At the limit a birth is dropped, not put off: Run has counted it off _owed all the same.
  if (int(_flying.size()) >= most) return;
  const glm::vec2 aside = area * glm::vec2{Random::Range(-0.5f, 0.5f), Random::Range(-0.5f, 0.5f)};
  glm::vec2 flight = DirectionOf(direction + Random::Range(-spread, spread));
  flight *= speed.Pick();
  glm::vec2 place = aside;
  if (stays) {
    // Taking the origin away leaves only the turn and scale for the direction, while the place is
    // moved as well.
    const Affine world(Host().World());
    flight = world * flight - world.origin, place = world * place;
  }
  const int sprite = sprites.empty() ? -1 : Random::Range(0, int(sprites.size()));
  _flying.push_back({place + flight * age, flight, age, life.Pick(), size.Pick(), turn.Pick(), spin.Pick(), sprite});
}

void Particles::LateTick() {
  const float delta = realTime ? Time::unscaledDelta : Time::delta;
  // Stopped time freezes the particles, and a stopped emitter goes on until its last one is gone.
  if (delta <= 0 || (!_plays && _flying.empty())) return;
  Run(delta);
}

void Particles::Run(float delta) {
  // Before the births, because Start already gives the new ones their age and the way that they
  // have flown.
  Advance(delta);
  if (!_plays) return;
  _time += delta;
  // Births are spread over the frame. With a rate of 10 and a delta of 0.25, _owed is 2.5: two
  // start, aged 0.15 and 0.05 seconds, and 0.5 is kept for the next frame. With a rate of 0 the
  // loop isn't entered, so nothing is divided by it.
  for (_owed += rate * delta; _owed >= 1; --_owed) Start((_owed - 1) / rate);
  if (_time < seconds) return;
  // Keeps what exceeds the run: 1.02 of 1 second leaves 0.02. The lower bound is there for a run
  // of 0 seconds, for which fmod would give NaN.
  _time = std::fmod(_time, std::max(seconds, Time::kSlack));
  _plays = loops;
  if (loops) Emit(burst);
}

void Particles::Advance(float delta) {
  // Held at 0, since a strong drag or a long frame would otherwise turn the flight round: a drag
  // of 3 over 0.5 seconds would give -0.5.
  const float kept = std::max(0.f, 1 - drag * delta);
  _landings.clear();
  for (Particle& one : _flying) {
    const glm::vec2 before = one.place;
    one.age += delta;
    one.speed = one.speed * kept + pull * delta;
    one.place += (one.speed + wind) * delta;
    one.turn += one.spin * delta;
    // Ending its life here lets the erasing below remove it in the same step.
    if (endsAt && Lands(before, one.place)) one.age = one.life;
  }
  std::erase_if(_flying, [](const Particle& one) { return one.age >= one.life; });
  // Raised after the loop and the erasing, so a handler that calls Emit or Clear doesn't change
  // _flying under them.
  if (!_landings.empty()) OnLanded(_landings);
}

bool Particles::Lands(glm::vec2 from, glm::vec2 to) {
  const Affine world = stays ? Affine() : Affine(Host().World());
  const Hit hit = Physics::Segment(world * from, world * to, endsAt);
  if (hit) _landings.push_back(hit);
  return bool(hit);
}

// ---- drawing

Rect Particles::Bounds() const {
  const Affine place = stays ? Affine() : Affine(Host().World());
  // Begins as the object's own point, which is also the result when nothing flies.
  Rect all{Position(), Position()};
  float largest = 0;
  for (const Particle& one : _flying) {
    const glm::vec2 at = place * one.place;
    all = all.Joined({at, at});
    largest = std::max(largest, one.size * (1 + stretch * glm::length(one.speed)));
  }
  return {all.low - largest, all.high + largest};
}

void Particles::Paint() const {
  Brush brush(colour, SharedMaterial());
  const Affine world = stays ? Affine() : Affine(Host().World());
  for (const Particle& one : _flying) {
    const float share = one.age / one.life;
    const float wide = one.size * (sizes.Empty() ? 1 : sizes.At(share));
    // The wind is not part of the stored speed, so drag doesn't slow it; it is added wherever the
    // real flight counts.
    const glm::vec2 flight = one.speed + wind;
    const float fast = stretch > 0 ? glm::length(flight) : 0;
    const Sprite* sprite = one.sprite >= 0 ? sprites[size_t(one.sprite) % sprites.size()].Get() : nullptr;
    // The longer side becomes 1, so size means that side: a sprite of 32 by 16 with a size of 0.1
    // is drawn 0.1 by 0.05.
    const glm::vec2 shape = sprite ? sprite->Size() / std::max(sprite->Size().x, sprite->Size().y) : glm::vec2(1);
    brush.colour = colour * colours.At(share);
    if (!alphas.Empty()) brush.colour.a *= alphas.At(share);
    // Stretched along its own x axis, which is turned into the flight: a stretch of 0.1 at speed 5
    // makes it 1.5 times as long. Without stretch or movement its own turn counts.
    brush.transform = world * Affine::Of(one.place, fast > 0 ? AngleOf(flight) : one.turn, {1 + stretch * fast, 1});
    Painter::Quad(sprite ? sprite->Region() : TextureRegion{&Texture::White()}, Rect::Around({}, shape * wide), brush);
  }
}

}  // namespace engine
