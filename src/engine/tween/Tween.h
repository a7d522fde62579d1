#pragma once
#include <cstring>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/base/Event.h"
#include "engine/base/NameId.h"
#include "engine/math/Colour.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"
#include "engine/tween/Ease.h"

namespace engine {

enum class LoopType { Restart, Yoyo };  // Yoyo goes there and back, each way counting as one loop

constexpr int kEndless = -1;

// A tween of 0 seconds ends inside the call that creates it, so options and callbacks are passed to that call:
//   Tween::Move(Host(), top, 0.5f, {.ease = Ease::InOutSine, .onComplete = {this, &Lift::Arrive}});
struct TweenOptions {
  Easing ease{};
  float delay = 0;
  int loops = 1;
  LoopType loopType = LoopType::Restart;
  NameId id{};                     // for Kill, Complete and Running by id
  std::optional<bool> realTime{};  // if unset, the current Tween::byRealTime
  float speed = 1;
  Callback<> onStart{};     // after the delay
  Callback<> onStep{};      // whenever it moved
  Callback<> onLoop{};      // at the end of each loop
  Callback<> onComplete{};  // also when it is completed by force
  Callback<> onRewound{};   // when playing backwards has reached the start
};

// What a tween changes: up to four numbers that are read when it begins to move, and written in each frame.
class TweenedValue {
 public:
  using Numbers = float[4];

  TweenedValue() = default;
  template <class Get, class Set>
  TweenedValue(Get get, Set set) {
    struct Both {
      Get get;
      Set set;
    };
    static_assert(std::is_trivially_copyable_v<Both> && sizeof(Both) <= sizeof _state, "capture less");
    const Both both{get, set};
    std::memcpy(_state, &both, sizeof both);
    _read = [](const TweenedValue& self, Numbers& to) {
      const auto value = reinterpret_cast<const Both*>(self._state)->get();
      std::memcpy(to, &value, sizeof value);
    };
    _write = [](const TweenedValue& self, const Numbers& from) {
      std::remove_cvref_t<decltype(std::declval<Get>()())> value;
      std::memcpy(&value, from, sizeof value);
      reinterpret_cast<const Both*>(self._state)->set(value);
    };
  }
  void Read(Numbers& to) const { _read(*this, to); }
  void Write(const Numbers& from) const { _write(*this, from); }
  explicit operator bool() const { return _write; }

 private:
  void (*_read)(const TweenedValue&, Numbers&) = nullptr;
  void (*_write)(const TweenedValue&, const Numbers&) = nullptr;
  alignas(8) unsigned char _state[32] = {};
};

// The description of one tween: its target, the value that it changes, the end value and the duration.
struct Motion {
  enum class Kind : uint8_t { Linear, Punch, Turn };

  Identity target;
  Ref<Object> host;  // destroying this object kills the tween
  bool moves = false;
  TweenedValue value;
  TweenedValue::Numbers to = {};
  float seconds = 0;
  Kind kind = Kind::Linear;
  int vibrato = 0;
  float elasticity = 0;
  TweenOptions options;
};

// The factory functions. Tween::Move(…) starts a tween at once; TweenPart::Move(…) describes one for a TweenSequence.
template <class Made>
class Motions {
 public:
  // In the world; one axis alone leaves the others to other tweens.
  static Made Move(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options = {});
  static Made Move(Object& object, const glm::vec2& to, float seconds, const TweenOptions& options = {});
  static Made MoveX(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made MoveY(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made MoveLocal(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options = {});
  static Made MoveLocalX(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made MoveLocalY(Object& object, float to, float seconds, const TweenOptions& options = {});
  // In degrees, the shorter way round.
  static Made Turn(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made TurnLocal(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made Scale(Object& object, const glm::vec3& to, float seconds, const TweenOptions& options = {});
  static Made Scale(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made ScaleX(Object& object, float to, float seconds, const TweenOptions& options = {});
  static Made ScaleY(Object& object, float to, float seconds, const TweenOptions& options = {});

  // For any component with a colour, an alpha or a size: renderers, graphics, groups, rectangles.
  template <class T>
  static Made Colour(T& on, const engine::Colour& to, float seconds, const TweenOptions& options = {}) {
    return Value(
        &on, [it = &on] { return it->colour; }, [it = &on](const engine::Colour& colour) { it->colour = colour; }, to,
        seconds, options);
  }
  template <class T>
  static Made Alpha(T& on, float to, float seconds, const TweenOptions& options = {}) {
    const auto alpha = [it = &on]() -> float& {
      if constexpr (requires { on.colour; })
        return it->colour.a;
      else
        return it->alpha;
    };
    return Value(
        &on, [alpha] { return alpha(); }, [alpha](float now) { alpha() = now; }, to, seconds, options);
  }
  template <class T>
  static Made Size(T& on, const glm::vec2& to, float seconds, const TweenOptions& options = {}) {
    if constexpr (requires { on.SetSize(to); })
      return Value(
          &on, [it = &on] { return it->Size(); }, [it = &on](const glm::vec2& size) { it->SetSize(size); }, to, seconds,
          options);
    else
      return Value(
          &on, [it = &on] { return it->size; }, [it = &on](const glm::vec2& size) { it->size = size; }, to, seconds,
          options);
  }

  // Swings out by an offset and back, so many times a second; an elasticity of 0 never swings to the other side.
  static Made PunchPosition(Object& object, const glm::vec3& by, float seconds, int vibrato = 10, float elasticity = 1,
                            const TweenOptions& options = {});
  static Made PunchScale(Object& object, const glm::vec3& by, float seconds, int vibrato = 10, float elasticity = 1,
                         const TweenOptions& options = {});

  // Any value of up to four numbers (float, vectors, Colour) of an object, component or asset. The two lambdas hold at
  // most 32 bytes together.
  //   Tween::Value(this, [this] { return radius; }, [this](float r) { radius = r; }, 5.f, 1);
  template <class T, class Get, class Set, class V>
  static Made Value(T* target, Get get, Set set, V to, float seconds, const TweenOptions& options = {}) {
    const std::remove_cvref_t<decltype(get())> end(to);
    static_assert(sizeof end <= sizeof(TweenedValue::Numbers));
    Motion motion;
    motion.target = target;
    if constexpr (std::is_base_of_v<Component, T>) motion.host = &target->Host();
    motion.value = TweenedValue(get, set);
    std::memcpy(motion.to, &end, sizeof end);
    motion.seconds = seconds;
    motion.options = options;
    return Made(motion);
  }
};

// The handle of a running tween. After the tween has ended the handle is empty and calls on it do nothing. A tween
// keeps running while its object is inactive, and is killed without callbacks when its object or target is destroyed.
class Tween : public Motions<Tween> {
 public:
  Tween() = default;
  explicit Tween(const Motion& motion);  // starts it

  explicit operator bool() const { return Running(); }
  bool Running() const;  // also while it is paused
  bool Playing() const;  // and not paused

  void Kill();      // leaves the value as it is
  void Complete();  // jumps to the end and calls onComplete; an endless tween is killed
  void Pause();
  void Play();
  void TogglePause();
  void PlayForward();
  void PlayBackwards();  // it pauses at its start
  void SetSpeed(float factor);
  float Speed() const;

  // All tweens of a target: the object for transform tweens, the component for value tweens. Returns their number.
  static int Kill(const Referable& target);
  static int Complete(const Referable& target);
  static int Kill(NameId id);
  static int Complete(NameId id);
  static bool Running(const Referable& target);
  static bool Running(NameId id);
  static bool Moves(const Object& object);  // is anything moving, turning or scaling it?

  static inline bool byRealTime = false;  // the default of TweenOptions::realTime

  struct Awaiter;
  Awaiter operator co_await() const;  // waits for its end, however it comes

 private:
  friend class TweenSequence;
  explicit Tween(uint32_t place);
  uint32_t _place = 0;
  uint32_t _generation = 0;  // 0: none
};

struct Tween::Awaiter {
  Tween tween;
  bool await_ready() const { return false; }
  bool await_suspend(Sequence::Handle handle) {
    return AskOrWait(
        handle, Moment::Frame, [](void* self) { return !static_cast<Awaiter*>(self)->tween.Running(); }, this);
  }
  void await_resume() {}
};
inline Tween::Awaiter Tween::operator co_await() const { return {*this}; }

class TweenPart : public Motions<TweenPart> {
 public:
  explicit TweenPart(const Motion& itsMotion) : motion(itsMotion) {}
  Motion motion;
};

// Motions one after the other or side by side, as one tween:
//   TweenSequence knock(this);
//   knock.Then(TweenPart::MoveY(Host(), top, 0.2f));
//   knock.With(TweenPart::Turn(Host(), 90, 0.2f));
//   knock.Wait(0.5f);
//   knock.Call({this, &Gate::Slam});
//   _knock = knock.Start({.loops = 3});
class TweenSequence {
 public:
  // The sequence is killed when its target is destroyed, and by Tween::Kill(target).
  explicit TweenSequence(Object& target) : _target(&target), _host(&target) {}
  explicit TweenSequence(Component* target) : _target(target), _host(&target->Host()) {}

  void Then(const TweenPart& part);
  void With(const TweenPart& part);  // begins together with the part before
  void Wait(float seconds);
  void Call(const Callback<>& call);
  Tween Start(const TweenOptions& options = {});  // its parts have their own eases

 private:
  struct Part {
    Motion motion;  // without a value: a call
    float begin;
  };
  void Add(const Motion& motion, float begin);

  Identity _target;
  Ref<Object> _host;
  std::vector<Part> _parts;
  float _seconds = 0, _lastBegin = 0;
};

}  // namespace engine
