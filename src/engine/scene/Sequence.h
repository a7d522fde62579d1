#pragma once
#include <coroutine>
#include <exception>
#include <utility>

#include "engine/base/Ref.h"

namespace engine {
class Component;
struct Run;  // one started sequence, in Sequence.cpp

// A timed sequence: a member function (or a static one) that returns Sequence and waits with co_await.
//
//   engine::Sequence Lantern::Burn() {
//     co_await engine::Seconds(burnSeconds);
//     OnBurntOut();
//   }
//   Start(Burn(), _flame);
//
// Behind co_await write no ?:, no record filled in place, no list in braces and no lambda that copies text or lists:
// the compiler frees them twice. Build such a value on the line before. Arguments go by value.
class [[nodiscard]] Sequence {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  struct Final {
    bool await_ready() noexcept { return false; }
    void await_suspend(Handle handle) noexcept;
    void await_resume() noexcept {}
  };

  struct promise_type {
    promise_type() = default;
    // The object whose member function this is: nothing runs on once it is gone.
    template <class First, class... Rest>
    requires std::is_base_of_v<Referable, std::remove_reference_t<First>> promise_type(First& object, Rest&...)
        : self(&object), member(true) {}

    Sequence get_return_object() { return Sequence(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
    static void* operator new(size_t size);
    static void operator delete(void* frame, size_t size);

    Run* run = nullptr;
    Handle outer;      // what awaits this one
    Handle innermost;  // where a kept sequence goes on
    Identity self;
    bool member = false;
    std::exception_ptr error;
  };

  Sequence() = default;
  Sequence(Sequence&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
  Sequence& operator=(Sequence&& other) noexcept {
    std::swap(_handle, other._handle);
    return *this;
  }
  ~Sequence();

  explicit operator bool() const { return _handle && !_handle.done(); }
  Handle Frame() const { return _handle; }

  // Awaited, it becomes part of the sequence that awaits it.
  bool await_ready() const { return !_handle || _handle.done(); }
  void await_suspend(Handle outer);
  void await_resume();

 private:
  explicit Sequence(Handle handle) : _handle(handle) {}
  Handle _handle;
};

// A started sequence. The handle of an ended one reads as not running, and stopping it does nothing.
class SequenceHandle {
 public:
  SequenceHandle() = default;
  explicit SequenceHandle(Run* run);
  bool Running() const;
  explicit operator bool() const { return Running(); }
  void Stop();

  // Waits for its end without owning it: stopping the one that waits leaves it running.
  bool await_ready() const { return false; }
  bool await_suspend(Sequence::Handle handle);
  void await_resume() {}

 private:
  Run* _run = nullptr;
  uint64_t _id = 0;
};

enum class Moment : uint8_t { Frame, Step, FrameEnd, Load };

struct Wait {
  Moment moment = Moment::Frame;
  bool real = false;
  double seconds = 0;
  bool await_ready() const { return false; }
  void await_suspend(Sequence::Handle handle);
  void await_resume() {}
};
inline Wait Seconds(double seconds) { return {Moment::Frame, false, seconds}; }  // of scaled time; 0 costs one frame
inline Wait RealSeconds(double seconds) { return {Moment::Frame, true, seconds}; }
inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {Moment::FrameEnd}; }  // after drawing
inline Wait NextStep() { return {Moment::Step}; }        // of physics; at time scale 0 the next frame

// Waits for a condition, which is tested at once and then once in each later frame.
bool AskOrWait(Sequence::Handle handle, Moment moment, bool (*ask)(void*), void* asked);
template <class F>
struct Condition {
  F holds;
  Moment moment = Moment::Frame;
  bool await_ready() const { return false; }  // a stopped sequence must end here even if it holds
  bool await_suspend(Sequence::Handle handle) {
    return AskOrWait(
        handle, moment, [](void* self) { return bool(static_cast<Condition*>(self)->holds()); }, this);
  }
  void await_resume() {}
};
template <class F>
Condition<F> Until(F holds) {
  return {std::move(holds)};
}

}  // namespace engine
