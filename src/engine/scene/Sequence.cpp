/*
 * Runs coroutines as sequences that pause at a co_await and go on in a later step. A component's
 * Start or Resume takes a Run and launches it: the first step executes at once, up to the first
 * wait. Each Run has one entry in `waiting`, and Sequences::Resume goes through these entries for
 * a given moment, checks time, frame and condition, and lets the due ones continue through
 * Run::Go. Ended runs stay in the list, marked as stopped or done, until the outermost Resume
 * erases them and recycles them for later sequences.
 */
#include "engine/scene/Sequence.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Sequences.h"
#include "engine/scene/Time.h"

namespace engine {

// A started sequence with the inner sequences that it awaits: a stack of coroutines, of which only the top one runs. Go
// resumes it in a loop, so that one coroutine never resumes another. A coroutine is never freed while it executes.
struct Run {
  // Tells the uses of a recycled Run apart: a handle that kept id 5 no longer matches once the Run
  // has been given id 9.
  uint64_t id = 0;
  Component* host = nullptr;
  Sequence owned;  // unless its owner keeps it
  Sequence::Handle root, top;
  // While running is set, others may only mark the run as stopped; whoever set it calls Finish
  // afterwards.
  bool running = false, waiting = false, stopped = false, done = false;
  bool freeRoot = false;  // its owner destroyed it while it ran; freed afterwards

  // The wait of the last co_await.
  Moment moment{};
  bool real = false;
  // On the clock that `real` selects; 0 means that no time has to pass.
  double due = 0;
  bool (*ask)(void*) = nullptr;
  void* asked = nullptr;

  void Go();
  void Finish();
  // Clears host as it counts down, so a second call changes nothing.
  void Leave() {
    if (host) --std::exchange(host, nullptr)->_sequences;
  }
};

namespace {
// A copy of the run's wait, so that Resume can pass over most entries that are not due without
// reading the Run.
struct Waiting {
  double due;
  uint32_t frame;  // in which the wait began
  Moment moment;
  bool real;
  Run* run;
};

// The memory of ended coroutines, by size, for reuse. Declared before allRuns, whose destructor still returns memory
// here.
constexpr size_t kGrain = 64, kLargest = 64;
std::vector<void*> freeFrames[kLargest];
long framesForSanitizers = 0;

std::vector<Waiting> waiting;  // in the order of their start
// Owns every Run until the program ends, so the pointer in an old handle stays valid.
std::vector<std::unique_ptr<Run>> allRuns;
std::vector<Run*> freeRuns;
uint64_t nextId = 1;
bool someEnded = false;
int resuming = 0;  // while it is above 0, nothing is erased from `waiting`

// Overwrites the entry in place, which keeps the order of starting.
void Note(Waiting& entry) {
  const Run& run = *entry.run;
  entry = {run.due, Time::frame, run.moment, run.real, entry.run};
}

Run* NewRun(Component* host) {
  if (freeRuns.empty()) freeRuns.push_back(allRuns.emplace_back(std::make_unique<Run>()).get());
  Run* run = freeRuns.back();
  freeRuns.pop_back();
  run->id = nextId++;
  run->host = host;
  run->ask = nullptr;
  run->running = run->waiting = run->stopped = run->done = run->freeRoot = false;
  return run;
}

void Launch(Run* run, Sequence::Handle root) {
  auto& promise = root.promise();
  run->root = root;
  // A kept sequence that was stopped goes on in the inner one where it stood, not at its root.
  run->top = promise.innermost ? promise.innermost : root;
  for (auto handle = run->top; handle; handle = handle.promise().outer) handle.promise().run = run;
  // A placeholder that takes the place in the order before the first step runs, as that step may
  // start further sequences.
  waiting.push_back({0, Time::frame, Moment::Frame, false, run});
  // An index rather than a reference, since sequences started in Go can make the vector
  // reallocate.
  const size_t place = waiting.size() - 1;
  ++resuming;
  run->Go();
  --resuming;
  if (run->waiting && !run->stopped && !run->done) Note(waiting[place]);
}
}  // namespace

void* Sequence::promise_type::operator new(size_t size) {
#ifndef WITH_SANITIZERS
  // Rounds up to units of 64 bytes: 200 bytes is kind 4, a block of 256. Blocks above 4032 bytes
  // are not kept for reuse.
  const size_t kind = (size + kGrain - 1) / kGrain;
  if (kind < kLargest) {
    if (freeFrames[kind].empty()) return ::operator new(kind* kGrain);
    void* frame = freeFrames[kind].back();
    freeFrames[kind].pop_back();
    return frame;
  }
#else
  ++framesForSanitizers;
#endif
  return ::operator new(size);
}

void Sequence::promise_type::operator delete(void* frame, [[maybe_unused]] size_t size) {
#ifndef WITH_SANITIZERS
  // Must round as operator new does, or a block would return to a list of another size.
  const size_t kind = (size + kGrain - 1) / kGrain;
  if (kind < kLargest) return freeFrames[kind].push_back(frame);
#endif
  ::operator delete(frame);
}

long Sequences::FramesForSanitizers() { return framesForSanitizers; }

// ---- one sequence

void Sequence::Final::await_suspend(Handle handle) noexcept {
  // Only changes what is on top. As `waiting` stays false, the loop in Go then resumes the outer
  // sequence in the same step.
  auto& promise = handle.promise();
  if (promise.outer)
    promise.run->top = promise.outer;
  else
    promise.run->done = true;
}

void Sequence::await_suspend(Handle outer) {
  Run* run = outer.promise().run;
  // A run that was stopped by its own code pauses here and does not enter the inner sequence.
  if (run->stopped) {
    run->waiting = true;
    return;
  }
  auto& promise = _handle.promise();
  promise.outer = outer;
  promise.run = run;
  run->top = promise.innermost ? promise.innermost : _handle;
}

void Sequence::await_resume() {
  // Passes an error of the inner sequence on to the one that awaited it, and clears it so that it
  // is thrown once.
  if (_handle && _handle.promise().error) std::rethrow_exception(std::exchange(_handle.promise().error, {}));
}

Sequence::~Sequence() {
  if (!_handle) return;
  Run* run = _handle.promise().run;
  if (run && run->root == _handle) {
    // A coroutine cannot be destroyed while it executes, so this leaves it to Finish, which Go
    // calls once the coroutine has paused.
    if (run->running) {
      run->stopped = run->freeRoot = true;
      return;
    }
    // With root emptied, nothing in the run leads to the coroutine that is destroyed below.
    run->root = run->top = {};
    run->stopped = someEnded = true;
    run->Leave();
  }
  _handle.destroy();
}

// If A awaits B and B waits for a frame, the first pass resumes A, which puts B on top, and the
// second resumes B, which sets `waiting` and ends the loop.
void Run::Go() {
  running = true;
  do {
    const auto& promise = top.promise();
    // The object whose member function this coroutine is has gone, so its code must not run again.
    if (promise.member && !promise.self.Alive()) {
      stopped = true;
      break;
    }
    waiting = false;
    top.resume();
  } while (!waiting && !done && !stopped);
  running = false;
  if (done || stopped) Finish();
}

// Frees the coroutine, which must not be running.
void Run::Finish() {
  // Taken before Leave clears host, because an error is still reported against it.
  const Component* const owner = host;
  Leave();
  ask = nullptr;
  someEnded = true;
  if (const auto handle = std::exchange(root, {})) {
    auto& promise = handle.promise();
    if (done && promise.error) {
      const auto fail = [&] { std::rethrow_exception(std::exchange(promise.error, {})); };
      owner ? Guarded(*owner, fail) : Guarded("sequence", fail);
    }
    promise.innermost = done ? Sequence::Handle() : top;  // Component::Resume goes on from here
    // From here on the destructor of the Sequence destroys the coroutine directly and leaves this
    // Run alone.
    promise.run = nullptr;
    if (freeRoot) handle.destroy();
  }
  top = {};
  owned = Sequence();
}

// ---- waits

void Wait::await_suspend(Sequence::Handle handle) {
  Run& run = *handle.promise().run;
  run.waiting = true;
  run.ask = nullptr;
  run.moment = moment;
  run.real = real;
  // At clock 10 a wait of 2 seconds is due at 12 less the slack, so a frame that falls just short
  // of 12 still counts.
  run.due = seconds > 0 ? (real ? Time::real : Time::clock) + seconds - Time::kSlack : 0;
}

bool AskOrWait(Sequence::Handle handle, Moment moment, bool (*ask)(void*), void* asked) {
  Run& run = *handle.promise().run;
  // Asks at once: if the condition already holds, false lets the coroutine go on without a pause.
  // A run that is stopped, even by the question itself, pauses instead.
  if (!run.stopped && ask(asked) && !run.stopped) return false;
  run.waiting = true;
  run.ask = ask;
  run.asked = asked;
  run.moment = moment;
  run.real = false;
  run.due = 0;
  return true;
}

SequenceHandle::SequenceHandle(Run* run) : _run(run), _id(run ? run->id : 0) {}

bool SequenceHandle::Running() const { return _run && _run->id == _id && !_run->stopped && !_run->done; }

void SequenceHandle::Stop() {
  if (!Running()) return;
  _run->stopped = true;
  // If it is running, the mark is enough: Go finishes it when the coroutine next pauses.
  if (!_run->running) _run->Finish();
}

bool SequenceHandle::await_suspend(Sequence::Handle handle) {
  return AskOrWait(
      handle, Moment::Frame, [](void* self) { return !static_cast<SequenceHandle*>(self)->Running(); }, this);
}

// ---- all sequences

size_t Sequences::Count() {
  // Ended runs can still be in the list, so they are left out.
  return std::ranges::count_if(waiting, [](const Waiting& entry) { return !entry.run->stopped && !entry.run->done; });
}

void Sequences::Resume(Moment moment) {
  ++resuming;
  // Read once, so that all entries of this pass are measured against the same time; indexed by
  // Waiting::real.
  const double now[2] = {Time::clock, Time::real};
  const uint32_t frame = Time::frame;
  // The end is fixed beforehand, so sequences started during this pass are not visited in it.
  for (size_t i = 0, end = waiting.size(); i < end; ++i) {
    const Waiting& entry = waiting[i];
    if (entry.due > now[entry.real] || entry.moment != moment) continue;
    // A wait that began in frame 7 goes on in frame 8 at the earliest.
    if (moment == Moment::Frame && entry.frame >= frame) continue;  // at most once a frame
    Run& run = *entry.run;
    if (run.stopped || run.done || run.running) continue;
    if (run.ask) {
      bool holds = false, answered = false;
      // Makes a Stop from within the condition only mark the run, so that it is not finished while
      // the question is being asked.
      run.running = true;
      Guarded("condition", [&] {
        holds = run.ask(run.asked);
        answered = true;
      });
      run.running = false;
      // Without an answer the condition has thrown, and the sequence ends.
      run.stopped |= !answered;
      if (run.stopped) {
        run.Finish();
        continue;
      }
      if (!holds) continue;
    }
    run.Go();
    // Looks the entry up again, because Go may have made the vector reallocate and `entry` would
    // then dangle.
    if (run.waiting && !run.stopped && !run.done) Note(waiting[i]);
  }
  // A nested call returns before it touches someEnded, so the outermost one still sees it and
  // cleans up.
  if (--resuming || !std::exchange(someEnded, false)) return;
  std::erase_if(waiting, [](const Waiting& entry) {
    if (!entry.run->stopped && !entry.run->done) return false;
    // Ids start at 1, so no handle to this run matches any more.
    entry.run->id = 0;
    freeRuns.push_back(entry.run);
    return true;
  });
}

// ---- what a component starts

SequenceHandle Component::Start(Sequence sequence) {
  SequenceHandle handle;
  Start(std::move(sequence), handle);
  return handle;
}

void Component::Start(Sequence sequence, SequenceHandle& handle) {
  handle = {};
  if (!sequence) return;
  if (!_host->Active() || _host->Destroyed())
    return Warn("no sequence can start on " + _host->name + ": it is switched off");
  Run* run = NewRun(this);
  ++_sequences;
  // Set before Launch, so that the first step, which runs inside it, can already use the caller's
  // handle.
  handle = SequenceHandle(run);
  run->owned = std::move(sequence);
  Launch(run, run->owned.Frame());
}

SequenceHandle Component::Resume(Sequence& kept) {
  if (!kept || !_host->Active() || _host->Destroyed()) return {};
  // It is already under way, so the caller gets a handle to the same run and no second one is
  // started.
  if (Run* run = kept.Frame().promise().run) {
    if (run->running) run->stopped = false;  // it has stopped itself and was started again in the same step
    return SequenceHandle(run);
  }
  Run* run = NewRun(this);
  ++_sequences;
  const SequenceHandle handle(run);
  Launch(run, kept.Frame());
  return handle;
}

void Component::StopSequences() {
  // Stop erases nothing from `waiting`, so the index stays right. The count falls as runs finish,
  // which ends the search early once none are left.
  for (size_t i = 0; _sequences && i < waiting.size(); ++i)
    if (waiting[i].run->host == this) SequenceHandle(waiting[i].run).Stop();
}

}  // namespace engine
