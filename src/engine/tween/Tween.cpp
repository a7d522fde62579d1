/*
 * Plays changes of values over time, alone or as sequences, in a pool of slots. Starting a tween
 * fills a slot and lists it as running. Advance steps the listed slots through Move into Forward
 * or Backward, which write the value and recurse into the parts of a sequence. A callback can end
 * the tween in the middle of this, so the playing functions then return false and their callers
 * leave at once. An ended tween is only marked as not alive until Advance frees its slot and
 * raises the generation, which empties old handles.
 */
#include "engine/tween/Tween.h"

#include <numbers>

#include "engine/math/Curve.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {
// The playback of a motion, of a call or of a whole sequence.
struct Playback {
  Motion motion;
  std::vector<Playback> parts;  // of a sequence, in the order of their begin
  double begin = 0;             // in its sequence, in seconds
  std::shared_ptr<const Curve> curve;
  TweenedValue::Numbers from = {};
  double time = 0;       // seconds, counted on through all loops
  double partsTime = 0;  // the time in the current loop up to which the parts have been played
  int loop = 0;
  bool begun = false, ended = false;

  const TweenOptions& Options() const { return motion.options; }
  // Without a length, an endless playback would never leave the loop in Forward.
  bool Endless() const { return Options().loops < 0 && motion.seconds > 0; }
  int Loops() const { return std::max(Options().loops, 1); }
  double Total() const { return double(motion.seconds) * Loops(); }
  bool IsMirrored(int inLoop) const { return Options().loopType == LoopType::Yoyo && inLoop % 2; }
  bool IsCall() const { return !motion.value && parts.empty(); }
  bool TargetExists() const { return motion.target.Alive() && !(motion.host && motion.host->Destroyed()); }
  bool Has(const Identity& target) const {
    return motion.target == target ||
           std::ranges::any_of(parts, [&](const Playback& part) { return part.Has(target); });
  }
  bool Moves(const Identity& object) const {
    return (motion.moves && motion.target == object) ||
           std::ranges::any_of(parts, [&](const Playback& part) { return part.Moves(object); });
  }
};

// A started tween. Its memory is reused and never freed, so a callback may end the tween that calls it.
struct Running {
  uint32_t generation = 1;
  Playback playback;
  double delayLeft = 0;
  float speed = 1;
  bool alive = false, real = false, paused = false, backwards = false;
};

// Held by pointer, so that a Running& stays valid when a callback starts a tween and the vector
// grows.
std::vector<std::unique_ptr<Running>> all;
std::vector<uint32_t> running;  // in the order of their start
std::vector<uint32_t> unused;

// ---- one value

void Write(Playback& playback, float share) {
  const Motion& motion = playback.motion;
  // Checked at each write, as a callback may have destroyed the target. The other parts of a
  // sequence play on.
  if (!playback.TargetExists()) return;
  share = motion.options.ease.At(share);
  const bool punch = motion.kind == Motion::Kind::Punch;
  if (punch) {
    // A damped oscillation.
    const int swings = std::max(2, int(std::lround(motion.vibrato * motion.seconds)));
    // Each swing is half a sine wave: a vibrato of 10 over 0.5 seconds gives 5 swings, and a share
    // of 0.1 gives sin(pi / 2) * 0.9 = 0.9. Both ends give 0, so a punch finishes on its start
    // value.
    share = std::sin(std::numbers::pi_v<float> * swings * share) * (1 - share);
    if (share < 0) share *= motion.elasticity;
  }
  TweenedValue::Numbers now;
  for (int i = 0; i < 4; ++i)
    now[i] = playback.from[i] + (punch ? motion.to[i] : motion.to[i] - playback.from[i]) * share;
  motion.value.Write(now);
}

void ReadStart(Playback& playback) {
  playback.begun = true;
  Motion& motion = playback.motion;
  if (!motion.value || !playback.TargetExists()) return;
  motion.value.Read(playback.from);
  // Replaces the end angle by the nearest equal one: from 350 to 10 the remainder of -340 is 20,
  // so the turn ends at 370.
  if (motion.kind == Motion::Kind::Turn)
    motion.to[0] = playback.from[0] + std::remainder(motion.to[0] - playback.from[0], 360.f);
}

// Writes the values of a playback's start or end, without calling any callback.
void JumpTo(Playback& playback, bool toEnd);
// Towards the end the parts go in order, as a later one may read as its start what an earlier one
// has just written. Towards the start they go in reverse, so that the earliest start value is
// written last.
void JumpPartsTo(Playback& playback, bool toEnd) {
  playback.partsTime = toEnd ? playback.motion.seconds : 0;
  if (toEnd)
    for (Playback& part : playback.parts) JumpTo(part, true);
  else
    for (size_t i = playback.parts.size(); i--;) JumpTo(playback.parts[i], false);
}
void JumpTo(Playback& playback, bool toEnd) {
  // With 2 Yoyo loops the last one is mirrored, so the tween ends on its start value and the parts
  // go back as well.
  const bool toLastValue = toEnd && !playback.IsMirrored(playback.Loops() - 1);
  if (!playback.begun && toLastValue) ReadStart(playback);
  if (playback.begun && playback.motion.value) Write(playback, toLastValue ? 1 : 0);
  JumpPartsTo(playback, toLastValue);
  playback.time = toEnd ? playback.Total() : 0;
  playback.loop = toEnd ? playback.Loops() : 0;
  playback.ended = toEnd;
}

// ---- playing; each of these returns false when a callback has ended the tween

bool Notify(const Running& tween, const Callback<>& callback) {
  if (callback) Guarded("tween", [&] { callback(); });
  return tween.alive;
}

bool Forward(Running& tween, Playback& playback, double time);
bool Backward(Running& tween, Playback& playback, double time);

bool ShowParts(Running& tween, Playback& playback, double time) {
  const bool forward = time >= playback.partsTime;
  playback.partsTime = time;
  for (size_t i = 0; i < playback.parts.size(); ++i) {
    Playback& part = playback.parts[forward ? i : playback.parts.size() - 1 - i];
    const double within = time - part.begin;
    // Forwards, ended parts are left out; backwards, those that have not moved or that lie wholly
    // before the time. A call at 2 seconds has a total of 0, so it is played back when the time
    // drops to 1.9 and within becomes -0.1.
    if (forward ? !part.ended && within >= -Time::kSlack && !Forward(tween, part, std::max(within, 0.))
                : part.begun && (part.ended || part.time > 0) && within < part.Total() &&
                      !Backward(tween, part, std::max(within, 0.)))
      return false;
  }
  return true;
}

// Shows a time of the current loop.
bool Show(Running& tween, Playback& playback, double time) {
  const double seconds = playback.motion.seconds;
  if (playback.IsMirrored(playback.loop)) time = seconds - time;
  if (playback.motion.value) Write(playback, seconds > 0 ? float(time / seconds) : 1);
  return ShowParts(tween, playback, time);
}

bool Forward(Running& tween, Playback& playback, double time) {
  const double seconds = playback.motion.seconds;
  if (!playback.begun) {
    ReadStart(playback);
    if (!Notify(tween, playback.Options().onStart)) return false;
  }
  while (!playback.ended) {
    // One long step can pass several loops: with loops of 1 second, a time of 2.3 shows the ends
    // of loops 0 and 1 and then 0.3 of loop 2. The slack accepts an end that rounding has just
    // missed.
    const bool through = time >= seconds * (playback.loop + 1) - Time::kSlack;
    if (!Show(tween, playback, through ? seconds : time - seconds * playback.loop)) return false;
    if (!through) break;
    ++playback.loop;
    if (!Notify(tween, playback.Options().onLoop)) return false;
    playback.ended = !playback.Endless() && playback.loop >= playback.Loops();
    // Without this, ShowParts would take the smaller time of the next loop for a step backwards
    // and play the parts in reverse.
    if (!playback.ended && playback.Options().loopType == LoopType::Restart) JumpPartsTo(playback, false);
  }
  playback.time = playback.ended ? playback.Total() : time;
  if (!Notify(tween, playback.Options().onStep)) return false;
  if (!playback.ended) return true;
  // The end of a part does not end the tween. The mark comes before onComplete, so the handle is
  // already empty in that callback.
  if (&playback == &tween.playback) tween.alive = false;
  return Notify(tween, playback.Options().onComplete);
}

bool Backward(Running& tween, Playback& playback, double time) {
  // A call has no values to take back; passing it in reverse calls it again and readies it for the
  // next pass forwards.
  if (playback.IsCall()) {
    playback.ended = false;
    return Notify(tween, playback.Options().onComplete);
  }
  const double seconds = playback.motion.seconds;
  int loop = seconds > 0 ? int(time / seconds) : 0;
  // At the very end the division gives one loop too many: 4 seconds in loops of 2 give 2, but the
  // last loop is 1.
  if (!playback.Endless()) loop = std::min(loop, playback.Loops() - 1);
  // The parts stand in the later loop, so they are set to the end of the earlier one before
  // ShowParts plays them in reverse.
  if (loop < playback.loop && playback.Options().loopType == LoopType::Restart) JumpPartsTo(playback, true);
  playback.loop = loop;
  playback.time = time;
  playback.ended = false;
  if (seconds <= 0) {
    Write(playback, 0);
    return true;
  }
  return Show(tween, playback, time - seconds * loop) && Notify(tween, playback.Options().onStep);
}

// ---- all of them

void Move(Running& tween, double seconds) {
  Playback& playback = tween.playback;
  if (tween.backwards) {
    const double time = playback.time - seconds;
    if (time > Time::kSlack) return void(Backward(tween, playback, time));
    // Paused before the callbacks, so that onRewound can send it off again with PlayForward. The
    // tween stays alive at its start.
    tween.paused = true;
    if (playback.begun && !Backward(tween, playback, 0)) return;
    Notify(tween, playback.Options().onRewound);
    return;
  }
  if (tween.delayLeft > 0) {
    tween.delayLeft -= seconds;
    if (tween.delayLeft > Time::kSlack) return;
    // The rest of the step goes into the motion: 0.05 of delay and a step of 0.2 leave 0.15.
    seconds = std::max(-tween.delayLeft, 0.);
    tween.delayLeft = 0;
  }
  Forward(tween, playback, playback.time + seconds);
}

// Ends the tween if its getter or setter throws, so that it is reported only once.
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
  // The end is fixed beforehand, so a tween that a callback starts here is first moved by the next
  // Advance.
  for (size_t i = 0, end = running.size(); i < end; ++i) {
    Running& tween = *all[running[i]];
    if (!tween.alive || tween.paused) continue;
    // Speed scales the delay too, as Move takes it from the same seconds. At 0 or less the tween
    // stands still, but its target is still checked.
    const double seconds = double(tween.real ? Time::unscaledDelta : Time::delta) * tween.speed;
    if (!tween.playback.TargetExists())
      tween.alive = false;
    else if (seconds > 0)
      Run(tween, [&] { Move(tween, seconds); });
  }
  // Slots are freed only here, after the loop, so a tween started by a callback cannot take over
  // the slot of the one calling it.
  std::erase_if(running, [](uint32_t place) {
    if (all[place]->alive) return false;
    ++all[place]->generation;
    unused.push_back(place);
    return true;
  });
}
const StageCallback update(Stage::Tweens, &Advance);

void Complete(Running& tween) {
  // Marked first, so that a callback which completes or kills the same target does not come back
  // to this tween.
  tween.alive = false;
  if (tween.playback.Endless() || !tween.playback.TargetExists()) return;
  Run(tween, [&] { JumpTo(tween.playback, true); });
  Notify(tween, tween.playback.Options().onComplete);
}

void Kill(Running& tween) { tween.alive = false; }

template <class Wanted>
int Each(const Wanted& wanted, void (*call)(Running&)) {
  int count = 0;
  for (size_t i = 0, end = running.size(); i < end; ++i) {
    Running& tween = *all[running[i]];
    if (!tween.alive || !wanted(tween.playback)) continue;
    ++count;
    call(tween);
  }
  return count;
}

template <class Wanted>
bool Any(const Wanted& wanted) {
  return std::ranges::any_of(running,
                             [&](uint32_t place) { return all[place]->alive && wanted(all[place]->playback); });
}

auto WithTarget(const Referable& target) {
  return [wanted = Identity(&target)](const Playback& playback) { return playback.Has(wanted); };
}
auto WithId(NameId id) {
  return [id](const Playback& playback) { return playback.Options().id == id; };
}

Playback MakePlayback(const Motion& motion) {
  Playback playback;
  playback.motion = motion;
  // The options only point to a curve, so the playback keeps its own copy. That copy is on the
  // heap, and the pointer stays right when the playback is moved.
  if (const Curve*& curve = playback.motion.options.ease.curve) {
    playback.curve = std::make_shared<Curve>(*curve);
    curve = playback.curve.get();
  }
  return playback;
}

uint32_t Start(Playback&& playback) {
  if (unused.empty()) {
    unused.push_back(uint32_t(all.size()));
    all.push_back(std::make_unique<Running>());
    unused.reserve(all.capacity());  // so that the end of a tween allocates nothing
  }
  const uint32_t place = unused.back();
  unused.pop_back();
  Running& tween = *all[place];
  // Refers into playback, so it has to be read before the move below.
  const TweenOptions& options = playback.Options();
  tween.delayLeft = options.delay;
  tween.speed = options.speed;
  tween.real = options.realTime.value_or(Tween::byRealTime);
  tween.paused = tween.backwards = false;
  tween.alive = true;
  tween.playback = std::move(playback);
  // Such a tween ends within this call. It is still listed, so that Advance frees its slot.
  if (tween.delayLeft <= 0 && tween.playback.Total() <= 0) Run(tween, [&] { Forward(tween, tween.playback, 0); });
  running.push_back(place);
  return place;
}
}  // namespace

// ---- the handle

static Running* Find(uint32_t place, uint32_t generation) {
  // Generation 0 is tested first, as the pool may still be empty. Alive is tested too, since an
  // ended tween keeps its generation until Advance frees the slot.
  if (!generation || all[place]->generation != generation || !all[place]->alive) return nullptr;
  return all[place].get();
}

Tween::Tween(const Motion& motion) : Tween(engine::Start(MakePlayback(motion))) {}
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
  if (auto* tween = Find(_place, _generation)) {
    tween->backwards = true;
    tween->paused = false;
  }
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
  return Any([wanted = Identity(&object)](const Playback& playback) { return playback.Moves(wanted); });
}

// ---- sequences

void TweenSequence::Add(const Motion& motion, float begin) {
  const TweenOptions& options = motion.options;
  // The delay goes into the part's begin but not into _lastBegin. Then with 0.2 seconds and a
  // delay of 0.1 begins at 0.1 and makes _seconds 0.3; With of 0.5 seconds after it begins at 0
  // and makes it 0.5.
  _parts.push_back({motion, begin + options.delay});
  _lastBegin = begin;
  _seconds = std::max(_seconds, begin + options.delay + motion.seconds * std::max(options.loops, 1));
}

void TweenSequence::Then(const TweenPart& part) { Add(part.motion, _seconds); }
void TweenSequence::With(const TweenPart& part) { Add(part.motion, _lastBegin); }
void TweenSequence::Wait(float seconds) { _lastBegin = _seconds += seconds; }

// A motion without value or length, which Forward completes as soon as the sequence reaches it.
void TweenSequence::Call(const Callback<>& call) {
  Motion motion;
  motion.options.onComplete = call;
  Add(motion, _seconds);
}

Tween TweenSequence::Start(const TweenOptions& options) {
  Playback playback;
  playback.motion.target = _target;
  playback.motion.host = _host;
  playback.motion.seconds = _seconds;
  playback.motion.options = options;
  // The parts are copied, so the same sequence can be started again. Their own speed and realTime
  // have no effect in it.
  for (const Part& part : _parts) {
    playback.parts.push_back(MakePlayback(part.motion));
    playback.parts.back().begin = part.begin;
  }
  // ShowParts and JumpPartsTo rely on this order, which a delay can upset. Parts with an equal
  // begin stay in the order they were added.
  std::ranges::stable_sort(playback.parts, {}, &Playback::begin);
  return Tween(engine::Start(std::move(playback)));
}

}  // namespace engine
