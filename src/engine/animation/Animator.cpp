#include "engine/animation/Animator.h"

#include <optional>
#include <set>

#include "engine/animation/ClipPlayer.h"

namespace engine {
DESCRIBE(Animator, FIELDS(graph, clips, speed, realTime))

// Says once for each kind of body which events of its clips nothing on it takes. What takes none at all is only there
// to be looked at.
static void CheckEvents(const ClipSet& clips, const Object& on) {
  static auto& checked = *new std::set<std::vector<const void*>>;
  std::vector<const void*> body = {&clips};
  for (const auto& component : on.Components()) body.push_back(&component->Class());
  if (!checked.insert(std::move(body)).second) return;
  std::vector<std::string> untaken;
  bool takesSome = false;
  for (const auto& clip : clips.clips) {
    for (const Clip::Event& event : clip->events) {
      const bool taken = std::ranges::any_of(on.Components(), [&](const auto& component) {
        return component->Class().Find(event.call, event.arguments) != nullptr;
      });
      takesSome |= taken;
      if (!taken)
        untaken.push_back(std::string(clip->id.Text()) + "/events: nothing on " + on.name + " takes " +
                          event.call.Text());
    }
  }
  for (const std::string& text : untaken)
    if (takesSome) Error("content/clips/" + clips.path + ".json: clips/" + text);
}

// One graph at work on one object. An animator may get another one from inside a call that this one makes.
class Animator::Run {
 public:
  Run(AnimationGraph& graph, ClipSet* clips, const Object& on) : _graph(graph), _timesOff(on.TimesOff()) {
    for (const auto& original : graph.behaviours) {
      const ClassInfo& type = original->Class();
      auto* copy = static_cast<StateBehaviour*>(type.make().release());
      CopyRecord(static_cast<Described*>(copy), static_cast<Described*>(original.get()), type);
      _owned.emplace_back(copy);
      behaviours.push_back(copy);
    }
    _parameters.resize(graph.parameters.size());
    TakeClips(clips);
    Reset();
  }

  const AnimationGraph& Graph() const { return _graph; }
  const ClipSet* Clips() const { return _clips; }
  std::vector<StateBehaviour*> behaviours;

  void TakeClips(ClipSet* clips) {
    _clips = clips;
    _checked = false;
    _clipOf.clear();
    for (const AnimationGraph::State& state : _graph.states) {
      const Clip* clip = clips && !state.clip.empty() ? clips->Find(state.clip) : nullptr;
      if (clips && !clip && !state.clip.empty())
        WarnOnce("content/clips/" + clips->path + ".json: there is no clip \"" + state.clip + "\" for a state of " +
                 _graph.path);
      _clipOf.push_back(clip);
    }
    if (_state < 0) return;
    _player.Start(_clipOf[_state], _player.Time());
    while (_player.NextEvent()) continue;  // called already
  }

  // The object was switched off since the last call: that ended all of it.
  void Update(const Object& on) {
    if (_timesOff == on.TimesOff()) return;
    _timesOff = on.TimesOff();
    ++_changes;
    if (!_graph.keeps) Reset();
  }

  // Another graph takes over.
  void Leave(Animator& on) {
    if (_state >= 0) Exit(on, _state, State(), [] { return true; });
  }

  // ---- parameters

  void Set(AnimatorId id, double value) {
    const int parameter = _graph.FindParameter(id);
    if (parameter < 0) return Miss(id, "parameter");
    _parameters[parameter] =
        _graph.parameters[parameter].kind == AnimationGraph::ParameterKind::Number ? value : value != 0;
  }
  double Value(AnimatorId id) const {
    const int parameter = _graph.FindParameter(id);
    if (parameter >= 0) return _parameters[parameter];
    Miss(id, "parameter");
    return 0;
  }

  // ---- states

  void Play(AnimatorId id, std::optional<float> time) {
    const int state = _graph.FindState(id);
    if (state < 0) return Miss(id, "state");
    if (state == _state && !time)
      _next.reset();
    else
      _next = Next{state, time.value_or(0)};
  }
  void Skip(float time) {
    if (_next || _state < 0)
      _next = Next{_next ? _next->state : 0, time};
    else
      _player.Skip(time);
  }
  StateInfo Info() const {
    if (_graph.states.empty()) return {};
    if (_state >= 0 && !_next) return State();
    const Next next = _next.value_or(Next{});
    const Clip* clip = _clipOf[next.state];
    return {_graph.states[next.state].id, next.time, clip ? clip->seconds : 1};
  }

  // ---- in each frame

  // What is about to be entered can be seen at once.
  void ShowStart(Animator& on) {
    if (_state >= 0 || _graph.states.empty()) return;
    const Next next = _next.value_or(Next{});
    _player.Start(_clipOf[next.state], next.time);
    _player.Show(on.Host());
  }

  void Advance(Animator& on) {
    if (_graph.states.empty()) return;
    if (_clips && !std::exchange(_checked, true)) CheckEvents(*_clips, on.Host());
    if (_state < 0 && !_next) _next = Next{};
    if (!_next) _next = Transition();
    if (_next)
      Change(on);
    else
      GoOn(on);
  }

 private:
  struct Next {
    int state = 0;
    float time = 0;
  };

  // Drivers that serve several graphs may ask in every frame.
  void Miss(AnimatorId id, std::string_view kind) const {
    if (std::ranges::count(_missed, std::pair(id, kind))) return;
    _missed.emplace_back(id, kind);
    WarnOnce('"' + std::string(id.Text()) + "\" is no " + std::string(kind) + " of " + _graph.path);
  }

  void Reset() {
    _state = -1;
    _next.reset();
    for (size_t i = 0; i < _parameters.size(); ++i) _parameters[i] = _graph.parameters[i].start;
  }

  bool Holds(const AnimationGraph::Condition& condition) const {
    if (condition.parameter < 0) return _player.Through();
    return engine::Holds(_parameters[condition.parameter], condition.is, condition.value);
  }

  bool Take(const AnimationGraph::Transition& transition) {
    for (const AnimationGraph::Condition& condition : transition.when)
      if (!Holds(condition)) return false;
    for (const AnimationGraph::Condition& condition : transition.when)
      if (condition.parameter >= 0 &&
          _graph.parameters[condition.parameter].kind == AnimationGraph::ParameterKind::Trigger)
        _parameters[condition.parameter] = 0;
    return true;
  }

  std::optional<Next> Transition() {
    const AnimationGraph::State& state = _graph.states[_state];
    for (const int group : state.groups)
      for (const AnimationGraph::Transition& transition : _graph.groups[group])
        if (Take(transition) && transition.to != _state) return Next{transition.to, 0};
    for (const AnimationGraph::Transition& transition : state.to)
      if (Take(transition)) return Next{transition.to, 0};
    return {};
  }

  // Without what was asked for.
  StateInfo State() const { return {_graph.states[_state].id, _player.Time(), _player.Length()}; }

  // True while nothing has switched the object or the animator off, or given it another graph, since this was made.
  auto Goes(const Animator& on) const {
    return [this, &on, changes = _changes] {
      return on._run.get() == this && on.Running() && !on.Host().Destroyed() && _timesOff == on.Host().TimesOff() &&
             changes == _changes;
    };
  }

  // Calls some behaviours of a state, as long as it goes on.
  using Call = void (StateBehaviour::*)(Animator&, const StateInfo&);
  template <class Goes>
  bool CallEach(std::span<const int> which, Call call, Animator& on, const StateInfo& info, const Goes& goes) {
    for (const int number : which) {
      StateBehaviour& behaviour = *behaviours[number];
      Guarded(behaviour.Class().name, [&] { (behaviour.*call)(on, info); });
      if (!goes()) return false;
    }
    return true;
  }
  template <class Goes>
  bool Exit(Animator& on, int state, const StateInfo& info, const Goes& goes) {
    const std::span<const int> all = _graph.states[state].behaviours;
    const size_t groups = _graph.states[state].ownBehaviours;
    return CallEach(all.subspan(groups), &StateBehaviour::OnStateExit, on, info, goes) &&
           CallEach(all.first(groups), &StateBehaviour::OnStateExit, on, info, goes);
  }

  // Leaves the state and enters the next one, and goes on to another one that was asked for meanwhile.
  void Change(Animator& on) {
    constexpr int kMostInARow = 8;
    const auto goes = Goes(on);
    for (int i = 0; i < kMostInARow && _next; ++i) {
      const Next next = *std::exchange(_next, {});
      const int before = _state;
      const StateInfo left = before < 0 ? StateInfo() : State();
      _state = next.state;
      const AnimationGraph::State& state = _graph.states[_state];
      _player.Start(_clipOf[_state], next.time);
      for (const int trigger : state.clears) _parameters[trigger] = 0;
      if (before >= 0 && !Exit(on, before, left, goes)) return;
      if (!CallEach(state.behaviours, &StateBehaviour::OnStateEnter, on, State(), goes)) return;
    }
    _player.Show(on.Host());
    CallEvents(on, goes);
  }

  void GoOn(Animator& on) {
    const auto goes = Goes(on);
    const int speed = _graph.states[_state].speed;
    const float seconds = on.realTime ? Time::unscaledDelta : Time::delta;
    _player.Advance(seconds * on.speed * (speed < 0 ? 1 : float(_parameters[speed])));
    _player.Show(on.Host());
    if (CallEvents(on, goes))
      CallEach(_graph.states[_state].behaviours, &StateBehaviour::OnStateUpdate, on, State(), goes);
  }

  // What follows a Play is not called any more, as if the frame had ended there.
  template <class Goes>
  bool CallEvents(Animator& on, const Goes& goes) {
    while (!_next) {
      const Clip::Event* event = _player.NextEvent();
      if (!event) return true;
      on.Host().Send(event->call, event->arguments);
      if (!goes()) return false;
    }
    return true;
  }

  const AnimationGraph& _graph;
  ClipSet* _clips = nullptr;
  bool _checked = false;             // whether its events are taken
  std::vector<const Clip*> _clipOf;  // each state
  std::vector<std::unique_ptr<StateBehaviour>> _owned;
  std::vector<double> _parameters;
  int _timesOff = 0;
  int _changes = 0;  // counts what ends a running call
  int _state = -1;   // none was entered yet
  std::optional<Next> _next;
  ClipPlayer _player;
  mutable std::vector<std::pair<AnimatorId, std::string_view>> _missed;  // names that the graph lacks, which was said
};

static AnimationGraph& NoGraph() {
  static AnimationGraph none;
  none.path = "an animator without graph and clips";
  return none;
}

Animator::Run& Animator::Now() {
  AnimationGraph& wanted = graph ? *graph : clips ? clips->PlainGraph() : NoGraph();
  if (!_run || &_run->Graph() != &wanted) {
    const auto before = std::exchange(_run, std::make_shared<Run>(wanted, clips, Host()));
    if (before) before->Leave(*this);
  }
  if (_run->Clips() != clips.Get()) _run->TakeClips(clips);
  _run->Update(Host());
  return *_run;
}

void Animator::OnEnable() {
  Animated::OnEnable();
  Now().ShowStart(*this);
}

void Animator::Advance() {
  if (!realTime && Time::scale == 0) return;
  Now();
  const std::shared_ptr<Run> run = _run;  // a call may replace it
  run->Advance(*this);
}

void Animator::Set(AnimatorId parameter, double value) { Now().Set(parameter, value); }
bool Animator::Flag(AnimatorId parameter) { return Now().Value(parameter) != 0; }
double Animator::Number(AnimatorId parameter) { return Now().Value(parameter); }
bool Animator::HasParameter(AnimatorId parameter) { return Now().Graph().FindParameter(parameter) >= 0; }

void Animator::Play(AnimatorId state) { Now().Play(state, {}); }
void Animator::Play(AnimatorId state, float time) { Now().Play(state, time); }
void Animator::Skip(float time) { Now().Skip(time); }
bool Animator::HasState(AnimatorId state) { return Now().Graph().FindState(state) >= 0; }
StateInfo Animator::State() { return Now().Info(); }
const std::vector<StateBehaviour*>& Animator::Behaviours() { return Now().behaviours; }

}  // namespace engine
