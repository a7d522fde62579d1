#include "engine/tween/Tween.h"

#include <numbers>

#include "engine/math/Curve.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {
// A motion, a call or a whole sequence on its way through its loops.
struct Course {
  Motion motion;
  std::vector<Course> parts;  // of a sequence, in the order of their begin
  double begin = 0;           // in its sequence
  std::shared_ptr<const Curve> curve;
  TweenedValue::Numbers from = {};
  double time = 0;   // through all loops
  double shown = 0;  // of a sequence: where its parts stand
  int loop = 0;
  bool begun = false, ended = false;

  const TweenOptions& Options() const { return motion.options; }
  bool Endless() const { return Options().loops < 0 && motion.seconds > 0; }
  int Loops() const { return std::max(Options().loops, 1); }
  double Total() const { return double(motion.seconds) * Loops(); }
  bool Mirrored(int inLoop) const { return Options().loopType == LoopType::Yoyo && inLoop % 2; }
  bool IsCall() const { return !motion.value && parts.empty(); }
  bool Lives() const { return motion.target.Alive() && !(motion.host && motion.host->Destroyed()); }
  bool Has(const Identity& target) const {
    return motion.target == target || std::ranges::any_of(parts, [&](const Course& part) { return part.Has(target); });
  }
  bool Moves(const Identity& object) const {
    return (motion.moves && motion.target == object) ||
           std::ranges::any_of(parts, [&](const Course& part) { return part.Moves(object); });
  }
};

// A started tween. Its memory stays, so it may end while it runs.
struct Running {
  uint32_t generation = 1;
  Course course;
  double waits = 0;  // what is left of its delay
  float speed = 1;
  bool alive = false, real = false, paused = false, backwards = false;
};

std::vector<std::unique_ptr<Running>> all;
std::vector<uint32_t> running;  // in the order of their start
std::vector<uint32_t> unused;

// ---- one value

void Write(Course& course, float share) {
  const Motion& motion = course.motion;
  if (!course.Lives()) return;
  share = motion.options.ease.At(share);
  const bool punch = motion.way == Motion::Way::Punch;
  if (punch) {
    // Swings that die away.
    const int swings = std::max(2, int(std::lround(motion.vibrato * motion.seconds)));
    share = std::sin(std::numbers::pi_v<float> * swings * share) * (1 - share);
    if (share < 0) share *= motion.elasticity;
  }
  TweenedValue::Numbers now;
  for (int i = 0; i < 4; ++i) now[i] = course.from[i] + (punch ? motion.to[i] : motion.to[i] - course.from[i]) * share;
  motion.value.Write(now);
}

void ReadStart(Course& course) {
  course.begun = true;
  Motion& motion = course.motion;
  if (!motion.value || !course.Lives()) return;
  motion.value.Read(course.from);
  if (motion.way == Motion::Way::Turn)
    motion.to[0] = course.from[0] + std::remainder(motion.to[0] - course.from[0], 360.f);
}

// Puts all that a course moves at its start or its end, without a word.
void Settle(Course& course, bool atEnd);
void SettleParts(Course& course, bool atEnd) {
  course.shown = atEnd ? course.motion.seconds : 0;
  if (atEnd)
    for (Course& part : course.parts) Settle(part, true);
  else
    for (size_t i = course.parts.size(); i--;) Settle(course.parts[i], false);
}
void Settle(Course& course, bool atEnd) {
  const bool farEnd = atEnd && !course.Mirrored(course.Loops() - 1);
  if (!course.begun && farEnd) ReadStart(course);
  if (course.begun && course.motion.value) Write(course, farEnd ? 1 : 0);
  SettleParts(course, farEnd);
  course.time = atEnd ? course.Total() : 0;
  course.loop = atEnd ? course.Loops() : 0;
  course.ended = atEnd;
}

// ---- through the loops; each of these answers false when a callback has ended the tween

bool Say(const Running& tween, const Callback<>& callback) {
  if (callback) Guarded("tween", [&] { callback(); });
  return tween.alive;
}

bool Forward(Running& tween, Course& course, double time);
bool Backward(Running& tween, Course& course, double time);

bool ShowParts(Running& tween, Course& course, double time) {
  const bool forward = time >= course.shown;
  course.shown = time;
  for (size_t i = 0; i < course.parts.size(); ++i) {
    Course& part = course.parts[forward ? i : course.parts.size() - 1 - i];
    const double within = time - part.begin;
    if (forward ? !part.ended && within >= -Time::kSlack && !Forward(tween, part, std::max(within, 0.))
                : part.begun && (part.ended || part.time > 0) && within < part.Total() &&
                      !Backward(tween, part, std::max(within, 0.)))
      return false;
  }
  return true;
}

// At a time of the current loop.
bool Show(Running& tween, Course& course, double time) {
  const double seconds = course.motion.seconds;
  if (course.Mirrored(course.loop)) time = seconds - time;
  if (course.motion.value) Write(course, seconds > 0 ? float(time / seconds) : 1);
  return ShowParts(tween, course, time);
}

bool Forward(Running& tween, Course& course, double time) {
  const double seconds = course.motion.seconds;
  if (!course.begun) {
    ReadStart(course);
    if (!Say(tween, course.Options().onStart)) return false;
  }
  while (!course.ended) {
    const bool through = time >= seconds * (course.loop + 1) - Time::kSlack;
    if (!Show(tween, course, through ? seconds : time - seconds * course.loop)) return false;
    if (!through) break;
    ++course.loop;
    if (!Say(tween, course.Options().onLoop)) return false;
    course.ended = !course.Endless() && course.loop >= course.Loops();
    if (!course.ended && course.Options().loopType == LoopType::Restart) SettleParts(course, false);
  }
  course.time = course.ended ? course.Total() : time;
  if (!Say(tween, course.Options().onStep)) return false;
  if (!course.ended) return true;
  if (&course == &tween.course) tween.alive = false;
  return Say(tween, course.Options().onComplete);
}

bool Backward(Running& tween, Course& course, double time) {
  if (course.IsCall()) {
    course.ended = false;
    return Say(tween, course.Options().onComplete);
  }
  const double seconds = course.motion.seconds;
  int loop = seconds > 0 ? int(time / seconds) : 0;
  if (!course.Endless()) loop = std::min(loop, course.Loops() - 1);
  if (loop < course.loop && course.Options().loopType == LoopType::Restart) SettleParts(course, true);
  course.loop = loop;
  course.time = time;
  course.ended = false;
  if (seconds <= 0) return Write(course, 0), true;
  return Show(tween, course, time - seconds * loop) && Say(tween, course.Options().onStep);
}

// ---- all of them

void Move(Running& tween, double seconds) {
  Course& course = tween.course;
  if (tween.backwards) {
    const double time = course.time - seconds;
    if (time > Time::kSlack) return void(Backward(tween, course, time));
    tween.paused = true;
    if (course.begun && !Backward(tween, course, 0)) return;
    Say(tween, course.Options().onRewound);
    return;
  }
  if (tween.waits > 0) {
    tween.waits -= seconds;
    if (tween.waits > Time::kSlack) return;
    seconds = std::max(-tween.waits, 0.);
    tween.waits = 0;
  }
  Forward(tween, course, course.time + seconds);
}

// A tween whose value can't be written any more ends, and is reported once.
template <class F>
void Run(Running& tween, F run) {
  bool through = false;
  Guarded("tween", [&] {
    run();
    through = true;
  });
  if (!through) tween.alive = false;
}

void Advance() {
  for (size_t i = 0, end = running.size(); i < end; ++i) {
    Running& tween = *all[running[i]];
    if (!tween.alive || tween.paused) continue;
    const double seconds = double(tween.real ? Time::unscaledDelta : Time::delta) * tween.speed;
    if (!tween.course.Lives())
      tween.alive = false;
    else if (seconds > 0)
      Run(tween, [&] { Move(tween, seconds); });
  }
  std::erase_if(running, [](uint32_t place) {
    if (all[place]->alive) return false;
    ++all[place]->generation;
    unused.push_back(place);
    return true;
  });
}
const TurnAt turn(Stage::Tweens, &Advance);

void Complete(Running& tween) {
  tween.alive = false;
  if (tween.course.Endless() || !tween.course.Lives()) return;
  Run(tween, [&] { Settle(tween.course, true); });
  Say(tween, tween.course.Options().onComplete);
}

void Kill(Running& tween) { tween.alive = false; }

template <class Wanted>
int Each(const Wanted& wanted, void (*call)(Running&)) {
  int count = 0;
  for (size_t i = 0, end = running.size(); i < end; ++i) {
    Running& tween = *all[running[i]];
    if (!tween.alive || !wanted(tween.course)) continue;
    ++count;
    call(tween);
  }
  return count;
}

template <class Wanted>
bool Any(const Wanted& wanted) {
  return std::ranges::any_of(running, [&](uint32_t place) { return all[place]->alive && wanted(all[place]->course); });
}

auto WithTarget(const Referable& target) {
  return [wanted = Identity(&target)](const Course& course) { return course.Has(wanted); };
}
auto WithId(NameId id) {
  return [id](const Course& course) { return course.Options().id == id; };
}

Course MakeCourse(const Motion& motion) {
  Course course;
  course.motion = motion;
  if (const Curve*& curve = course.motion.options.ease.curve) {
    course.curve = std::make_shared<Curve>(*curve);
    curve = course.curve.get();
  }
  return course;
}

uint32_t Start(Course&& course) {
  if (unused.empty()) {
    unused.push_back(uint32_t(all.size()));
    all.push_back(std::make_unique<Running>());
    unused.reserve(all.capacity());  // so that the end of a tween allocates nothing
  }
  const uint32_t place = unused.back();
  unused.pop_back();
  Running& tween = *all[place];
  const TweenOptions& options = course.Options();
  tween.waits = options.delay;
  tween.speed = options.speed;
  tween.real = options.realTime.value_or(Tween::byRealTime);
  tween.paused = tween.backwards = false;
  tween.alive = true;
  tween.course = std::move(course);
  if (tween.waits <= 0 && tween.course.Total() <= 0) Run(tween, [&] { Forward(tween, tween.course, 0); });
  running.push_back(place);
  return place;
}
}  // namespace

// ---- the handle

static Running* Find(uint32_t place, uint32_t generation) {
  if (!generation || all[place]->generation != generation || !all[place]->alive) return nullptr;
  return all[place].get();
}

Tween::Tween(const Motion& motion) : Tween(engine::Start(MakeCourse(motion))) {}
Tween::Tween(uint32_t place) : _place(place), _generation(all[place]->generation) {}

bool Tween::Running() const { return Find(_place, _generation); }

bool Tween::Playing() const {
  const auto* tween = Find(_place, _generation);
  return tween && !tween->paused;
}

void Tween::Kill() {
  if (auto* tween = Find(_place, _generation)) engine::Kill(*tween);
}

void Tween::Complete() {
  if (auto* tween = Find(_place, _generation)) engine::Complete(*tween);
}

void Tween::Pause() {
  if (auto* tween = Find(_place, _generation)) tween->paused = true;
}

void Tween::Play() {
  if (auto* tween = Find(_place, _generation)) tween->paused = false;
}

void Tween::TogglePause() {
  if (auto* tween = Find(_place, _generation)) tween->paused = !tween->paused;
}

void Tween::PlayForward() {
  if (auto* tween = Find(_place, _generation)) tween->backwards = tween->paused = false;
}

void Tween::PlayBackwards() {
  if (auto* tween = Find(_place, _generation)) tween->backwards = true, tween->paused = false;
}

void Tween::SetSpeed(float factor) {
  if (auto* tween = Find(_place, _generation)) tween->speed = factor;
}

float Tween::Speed() const {
  const auto* tween = Find(_place, _generation);
  return tween ? tween->speed : 0;
}

int Tween::Kill(const Referable& target) { return Each(WithTarget(target), &engine::Kill); }
int Tween::Complete(const Referable& target) { return Each(WithTarget(target), &engine::Complete); }
int Tween::Kill(NameId id) { return Each(WithId(id), &engine::Kill); }
int Tween::Complete(NameId id) { return Each(WithId(id), &engine::Complete); }
bool Tween::Running(const Referable& target) { return Any(WithTarget(target)); }
bool Tween::Running(NameId id) { return Any(WithId(id)); }
bool Tween::Moves(const Object& object) {
  return Any([wanted = Identity(&object)](const Course& course) { return course.Moves(wanted); });
}

// ---- sequences

void TweenSequence::Add(const Motion& motion, float begin) {
  const TweenOptions& options = motion.options;
  _parts.push_back({motion, begin + options.delay});
  _lastBegin = begin;
  _seconds = std::max(_seconds, begin + options.delay + motion.seconds * std::max(options.loops, 1));
}

void TweenSequence::Then(const TweenPart& part) { Add(part.motion, _seconds); }
void TweenSequence::With(const TweenPart& part) { Add(part.motion, _lastBegin); }
void TweenSequence::Wait(float seconds) { _lastBegin = _seconds += seconds; }

void TweenSequence::Call(const Callback<>& call) {
  Motion motion;
  motion.options.onComplete = call;
  Add(motion, _seconds);
}

Tween TweenSequence::Start(const TweenOptions& options) {
  Course course;
  course.motion.target = _target;
  course.motion.host = _host;
  course.motion.seconds = _seconds;
  course.motion.options = options;
  for (const Part& part : _parts) {
    course.parts.push_back(MakeCourse(part.motion));
    course.parts.back().begin = part.begin;
  }
  std::ranges::stable_sort(course.parts, {}, &Course::begin);
  return Tween(engine::Start(std::move(course)));
}

}  // namespace engine
