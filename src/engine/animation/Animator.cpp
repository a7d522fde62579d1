#include "engine/animation/Animator.h"

#include <optional>
#include <set>

#include "engine/animation/ClipPlayer.h"

namespace engine {
DESCRIBE(Animator, FIELDS(graph, clips, speed, realTime))

// Reports clip events that no component of the object can receive, once for each combination of clips and components.
// An object that receives no event at all is only shown, and isn't reported.
static void CheckEvents(const ClipSet& clips, const Object& on) {
  static auto& checked = *new std::set<std::vector<const void*>>;
  std::vector<const void*> body = {&clips};
  for (const auto& component : on.Components()) body.push_back(&component->Class());
  if (!checked.insert(std::move(body)).second) return;
  std::vector<std::string> unreceived;
  bool receivesSome = false;
  for (const auto& clip : clips.clips) {
    for (const Clip::Event& event : clip->events) {
      const bool received = std::ranges::any_of(on.Components(), [&](const auto& component) {
        return component->Class().Find(event.call, event.arguments) != nullptr;
      });
      receivesSome |= received;
      if (!received)
        unreceived.push_back(std::string(clip->id.Text()) + "/events: nothing on " + on.name + " takes " +
                             event.call.Text());
    }
  }
  for (const std::string& text : unreceived)
    if (receivesSome) Error("content/clips/" + clips.path + ".json: clips/" + text);
}

// Plays one graph on one object. A behaviour or event that it calls may give the animator another graph, and so another
// GraphPlayer.
class Animator::GraphPlayer {
 public:
  GraphPlayer(AnimationGraph& graph, ClipSet* clips, const Object& on) : _graph(graph), _timesOff(on.TimesOff()) {
    for (const auto& original : graph.behaviours) {
      const ClassInfo& type = original->Class();
      auto* copy = static_cast<StateBehaviour*>(type.make().release());
      CopyRecord(static_cast<Described*>(copy), static_cast<Described*>(original.get()), type);
      _owned.emplace_back(copy);
      behaviours.push_back(copy);
    }
    _parameters.resize(graph.parameters.size());
    SetClips(clips);
    Reset();
  }

  const AnimationGraph& Graph() const { return _graph; }
  const ClipSet* Clips() const { return _clips; }
  std::vector<StateBehaviour*> behaviours;

  void SetClips(ClipSet* clips) {
    _clips = clips;
    _checked = false;
    _clipOf.clear();
    for (const AnimationGraph::State& state : _graph.states) {
      const Clip* clip = clips && !state.clip.empty() ? clips->Find(state.clip) : nullptr;
      if (clips && !clip && !state.clip.empty())
        WarnOnce("content/clips/" + clips->path + ".json: there is no clip \"" + state.clip + "\" for a state of " +
                 _graph.path);
      _clipOf.push_back(clip);
      if (clip) _player.Expect(*clip);
    }
    if (_state < 0) return;
    _player.Start(_clipOf[_state], _player.Time());
    while (_player.NextEvent()) continue;  // these were called with the old clips
  }

  // Starts over if the object was switched off since the last call.
  void Update(const Object& on) {
    if (_timesOff == on.TimesOff()) return;
    _timesOff = on.TimesOff();
    ++_changes;
    if (!_graph.keeps) Reset();
  }

  // Calls the exit behaviours before another graph replaces this one.
  void Leave(Animator& on) {
    if (_state >= 0) Exit(on, _state, State(), [] { return true; });
  }

  // ---- parameters

  void Set(AnimatorId id, double value) {
    const int parameter = _graph.FindParameter(id);
    if (parameter < 0) return WarnMissing(id, "parameter");
    _parameters[parameter] =
        _graph.parameters[parameter].kind == AnimationGraph::ParameterKind::Number ? value : value != 0;
  }
  double Value(AnimatorId id) const {
    const int parameter = _graph.FindParameter(id);
    if (parameter >= 0) return _parameters[parameter];
    WarnMissing(id, "parameter");
    return 0;
  }

  // ---- states

  void Play(AnimatorId id, std::optional<float> time) {
    const int state = _graph.FindState(id);
    if (state < 0) return WarnMissing(id, "state");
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

  // Shows the first frame of the state that Advance will enter.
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
      AdvanceState(on);
  }

 private:
  struct Next {
    int state = 0;
    float time = 0;
  };

  // Warns once for each name, since an animator driver that serves several graphs may set it in every frame.
  void WarnMissing(AnimatorId id, std::string_view kind) const {
    if (_graph.path.empty()) return;  // it only plays a clip
    if (std::ranges::count(_warnedOf, std::pair(id, kind))) return;
    _warnedOf.emplace_back(id, kind);
    WarnOnce('"' + std::string(id.Text()) + "\" is no " + std::string(kind) + " of " + _graph.path);
  }

  void Reset() {
    _state = -1;
    _next.reset();
    for (size_t i = 0; i < _parameters.size(); ++i) _parameters[i] = _graph.parameters[i].start;
  }

  bool Holds(const AnimationGraph::Condition& condition) const {
    if (condition.parameter < 0) return _player.Finished();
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

  // The current state, even if a Play is pending.
  StateInfo State() const { return {_graph.states[_state].id, _player.Time(), _player.Length()}; }

  // Returns a check that fails as soon as the object or the animator was switched off, or has got another graph.
  auto StillRuns(const Animator& on) const {
    return [this, &on, changes = _changes] {
      return on._graphPlayer.get() == this && on.Running() && !on.Host().Destroyed() &&
             _timesOff == on.Host().TimesOff() && changes == _changes;
    };
  }

  // Calls some behaviours of a state until the check fails.
  using Call = void (StateBehaviour::*)(Animator&, const StateInfo&);
  template <class Check>
  bool CallEach(std::span<const int> which, Call call, Animator& on, const StateInfo& info, const Check& stillRuns) {
    for (const int number : which) {
      StateBehaviour& behaviour = *behaviours[number];
      Guarded(behaviour.Class().name, [&] { (behaviour.*call)(on, info); });
      if (!stillRuns()) return false;
    }
    return true;
  }
  template <class Check>
  bool Exit(Animator& on, int state, const StateInfo& info, const Check& stillRuns) {
    const std::span<const int> all = _graph.states[state].behaviours;
    const size_t groups = _graph.states[state].ownBehaviours;
    return CallEach(all.subspan(groups), &StateBehaviour::OnStateExit, on, info, stillRuns) &&
           CallEach(all.first(groups), &StateBehaviour::OnStateExit, on, info, stillRuns);
  }

  // Leaves the state and enters the next one. If a behaviour calls Play meanwhile, that state follows in the same
  // frame.
  void Change(Animator& on) {
    constexpr int kMostInARow = 8;
    const auto stillRuns = StillRuns(on);
    for (int i = 0; i < kMostInARow && _next; ++i) {
      const Next next = *std::exchange(_next, {});
      const int before = _state;
      const StateInfo left = before < 0 ? StateInfo() : State();
      _state = next.state;
      const AnimationGraph::State& state = _graph.states[_state];
      _player.Start(_clipOf[_state], next.time);
      for (const int trigger : state.clears) _parameters[trigger] = 0;
      if (before >= 0 && !Exit(on, before, left, stillRuns)) return;
      if (!CallEach(state.behaviours, &StateBehaviour::OnStateEnter, on, State(), stillRuns)) return;
    }
    _player.Show(on.Host());
    CallEvents(on, stillRuns);
  }

  void AdvanceState(Animator& on) {
    const auto stillRuns = StillRuns(on);
    const int speed = _graph.states[_state].speed;
    const float seconds = on.realTime ? Time::unscaledDelta : Time::delta;
    _player.Advance(seconds * on.speed * (speed < 0 ? 1 : float(_parameters[speed])));
    _player.Show(on.Host());
    if (CallEvents(on, stillRuns))
      CallEach(_graph.states[_state].behaviours, &StateBehaviour::OnStateUpdate, on, State(), stillRuns);
  }

  // Once an event has called Play, the remaining events and updates of the old state are skipped.
  template <class Check>
  bool CallEvents(Animator& on, const Check& stillRuns) {
    while (!_next) {
      const Clip::Event* event = _player.NextEvent();
      if (!event) return true;
      on.Host().Send(event->call, event->arguments);
      if (!stillRuns()) return false;
    }
    return true;
  }

  const AnimationGraph& _graph;
  ClipSet* _clips = nullptr;
  bool _checked = false;             // CheckEvents was called for _clips
  std::vector<const Clip*> _clipOf;  // by state
  std::vector<std::unique_ptr<StateBehaviour>> _owned;
  std::vector<double> _parameters;
  int _timesOff = 0;
  int _changes = 0;  // counts the restarts, so that a running call notices them
  int _state = -1;   // -1: none was entered yet
  std::optional<Next> _next;
  ClipPlayer _player;
  mutable std::vector<std::pair<AnimatorId, std::string_view>> _warnedOf;  // names that the graph lacks
};

static AnimationGraph& NoGraph() {
  static AnimationGraph none;
  none.path = "an animator without graph and clips";
  return none;
}

Animator::GraphPlayer& Animator::Player() {
  AnimationGraph& wanted = graph ? *graph : clips ? clips->PlainGraph() : NoGraph();
  if (!_graphPlayer || &_graphPlayer->Graph() != &wanted) {
    const auto before = std::exchange(_graphPlayer, std::make_shared<GraphPlayer>(wanted, clips, Host()));
    if (before) before->Leave(*this);
  }
  if (_graphPlayer->Clips() != clips.Get()) _graphPlayer->SetClips(clips);
  _graphPlayer->Update(Host());
  return *_graphPlayer;
}

void Animator::OnEnable() {
  Animated::OnEnable();
  Player().ShowStart(*this);
}

void Animator::Advance() {
  if (!realTime && Time::scale == 0) return;
  Player();
  const std::shared_ptr<GraphPlayer> player = _graphPlayer;  // keeps it alive if a call replaces it
  player->Advance(*this);
}

void Animator::Set(AnimatorId parameter, double value) { Player().Set(parameter, value); }
bool Animator::Flag(AnimatorId parameter) { return Player().Value(parameter) != 0; }
double Animator::Number(AnimatorId parameter) { return Player().Value(parameter); }
bool Animator::HasParameter(AnimatorId parameter) { return Player().Graph().FindParameter(parameter) >= 0; }

void Animator::Play(AnimatorId state) { Player().Play(state, {}); }
void Animator::Play(AnimatorId state, float time) { Player().Play(state, time); }
void Animator::Skip(float time) { Player().Skip(time); }
bool Animator::HasState(AnimatorId state) { return Player().Graph().FindState(state) >= 0; }
StateInfo Animator::State() { return Player().Info(); }
const std::vector<StateBehaviour*>& Animator::Behaviours() { return Player().behaviours; }

}  // namespace engine
