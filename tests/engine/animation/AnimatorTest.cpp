/*
 * Drives an Animator through a small graph and clip set and compares, as text, the order in which
 * it calls state behaviours and clip events. Tells writes a name with < on entering, . on updating
 * and > on leaving; Ears writes what an event says in brackets. Both add to the shared trace,
 * which Said empties, so a test that wants a clean start calls Said first. A frame is a sixtieth
 * of a second, and State().time counts in clip lengths: 0.5 in the 0.2 second Attack is 0.1
 * seconds in.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "CallTrace.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Timeline.h"
#include "engine/scene/Frame.h"

using namespace engine;

namespace {

// Says what the engine calls and what the animator answers meanwhile.
class Tells : public StateBehaviour {
  DESCRIBED(Tells, StateBehaviour)
  std::string name;
  std::string plays;  // on entering
  float at = -1;
  bool leavesWell = true;

  // The name is written before plays takes effect, so the trace shows the enter call even if the
  // object is gone after it. For "again", the check for time 0 stops the second enter, at 0.2,
  // from playing the state once more without end.
  void OnStateEnter(Animator& animator, const StateInfo& state) override {
    trace += name + "<";
    if (plays == "off") return animator.Host().SetActive(false);
    if (plays == "destroy") return animator.Host().Destroy();
    if (plays == "again" && state.time == 0) return animator.Play(state.id, 0.2f);
    if (!plays.empty() && plays != "again") animator.Play(plays);
  }
  void OnStateUpdate(Animator& animator, const StateInfo& state) override {
    trace += name + ".";
    if (at < 0 || state.time < at) return;
    animator.Play("Attack", 0.2f);
    // Name and time belong together from here on.
    EXPECT_TRUE(animator.IsName("Attack"));
    EXPECT_FLOAT_EQ(animator.State().time, 0.2f);
  }
  void OnStateExit(Animator&, const StateInfo&) override { trace += name + ">"; }
};
DESCRIBE(Tells, FIELDS(name, plays, at))

// Takes the events of clips.
class Ears : public Component {
  COMPONENT(Ears, Component)
  void Hear(const std::string& text) { trace += "[" + text + "]"; }
  void PlayNow(const std::string& state) { Get<Animator>()->Play(state); }
  void SwitchOff() {
    trace += "[off]";
    Host().SetActive(false);
  }
};
DESCRIBE(Ears, CALLS(Hear, PlayNow, SwitchOff))

static const char* const kGraph = R"({
  "triggers": ["ATTACK", "HURT"], "flags": ["RUNNING"], "numbers": {"LEVEL": 0, "PACE": 1},
  "any": {"Hurt": "HURT"},
  "states": {
    "Ground": {"does": {"Tells": {"name": "g"}}, "to": {"Attack": "ATTACK"}, "states": {
      "Idle": {"does": {"Tells": {"name": "i"}}, "to": {"Run": "RUNNING"}},
      "Run": {"does": {"Tells": {"name": "r"}}, "speed": "PACE", "to": {"Idle": "!RUNNING"}}}},
    "Attack": {"does": {"Tells": {"name": "a"}}, "to": {"Finisher": "end LEVEL >= 2", "Idle": "end"}},
    "Finisher": {"clip": ""},
    "Hurt": {"does": {"Tells": {"name": "h"}}, "clears": "ATTACK", "to": {"Idle": "end"}},
    "Falls Through": {"does": {"Tells": {"plays": "Attack"}}},
    "Turns Off": {"does": {"Tells": {"name": "o", "plays": "off"}}},
    "Vanishes": {"does": {"Tells": {"name": "v", "plays": "destroy"}}},
    "Again": {"does": {"Tells": {"name": "z", "plays": "again"}}},
    "Replays": {"clip": "Attack", "does": {"Tells": {"name": "p", "at": 0.5}}}}})";

// At 60 frames a second a loop of Run takes 6 frames and Attack 12. Hurt and Breaks Off hold two
// events at the same moment: the first ends the state, so that hearing "never" would show calls
// going on too long.
static const char* const kClips = R"({"clips": {
  "Idle": {"seconds": 1, "loops": true},
  "Run": {"seconds": 0.1, "loops": true, "events": [[0, "Hear", "left"], [0.05, "Hear", "right"]],
    "objects": {".": {"at": [[0, [0, 0]], [0.1, [1, 0]]]}}},
  "Attack": {"seconds": 0.2, "events": [[0, "Hear", "swing"], [0.2, "Hear", "thud"]],
    "objects": {"sword": {"turn": [[0, 0], [0.2, 90]], "active": true}}},
  "Hurt": {"seconds": 0.1, "events": [[0.05, "SwitchOff"], [0.05, "Hear", "never"]]},
  "Breaks Off": {"seconds": 0.1, "events": [[0.05, "PlayNow", "Idle"], [0.05, "Hear", "never"]]}}})";

template <class T>
static std::unique_ptr<T> Parsed(const char* text) {
  const Json json = Json::parse(text);
  auto asset = std::make_unique<T>();
  asset->Read(Reader(json, "test"));
  return asset;
}

// Builds a knight with Ears, an Animator and a sword that starts switched off, so that a clip
// showing it can be noticed. The animator points at graph and clips, which the fixture owns; its
// object is destroyed and one more frame run before they are freed.
class AnimatorTest : public testing::Test {
 protected:
  AnimatorTest() {
    trace.clear();
    ListenToLog([this](const LogMessage& message) { log.push_back(message.text); });
    Object& object = Object::Create("knight");
    object.Add<Ears>();
    animator = object.Add<Animator>();
    Object::Create("sword", &object).SetActive(false);
    animator->graph = graph.get();
    animator->clips = clips.get();
  }
  ~AnimatorTest() override {
    Time::scale = 1;
    if (animator) animator->Host().Destroy();
    Frames(1);
    // The listener holds this fixture, so it must be gone before the fixture is.
    ListenToLog({});
  }
  // Each frame's calls, one after the other.
  static std::string Frames(int count) {
    std::string all;
    while (count--) {
      Frame::Run();
      // count is already lowered here, so the last frame gets no space after it; two silent frames
      // give a single space.
      all += Said() + (count ? " " : "");
    }
    return all;
  }
  // It doesn't get in the way of Time::scale, as a name before :: is not looked up among
  // functions.
  float Time() { return animator->State().time; }

  std::vector<std::string> log;
  std::unique_ptr<AnimationGraph> graph = Parsed<AnimationGraph>(kGraph);
  std::unique_ptr<ClipSet> clips = Parsed<ClipSet>(kClips);
  Ref<Animator> animator;
};

TEST_F(AnimatorTest, MakesOneChangeAFrameAndUpdatesFromTheNextOn) {
  EXPECT_EQ(log, std::vector<std::string>());
  EXPECT_EQ(Frames(2), "g<i< g.i.");
  animator->Set("RUNNING", true);
  animator->SetTrigger("ATTACK");
  EXPECT_EQ(Frames(3), "i>g>a<[swing] a. a.");  // its groups' transitions come before its own
  EXPECT_FALSE(animator->Flag("ATTACK"));
  Frames(9);
  // 12 frames after entering, Attack reaches its end; the change follows a frame later. RUNNING is
  // still set, so Idle lasts a single frame, and the group is left and entered again although Run
  // lies in it too.
  EXPECT_EQ(Frames(4), "[thud]a. a>g<i< i>g>g<r<[left] g.r.");
  animator->SetTrigger("HURT");
  animator->SetTrigger("ATTACK");
  EXPECT_EQ(Frames(1), "r>g>h<");
  EXPECT_FALSE(animator->Flag("ATTACK"));  // entering the state clears it
  animator->SetTrigger("HURT");
  Frames(1);
  EXPECT_FALSE(animator->Flag("HURT"));  // used up, but it does not enter its own state again
}

TEST_F(AnimatorTest, ANumberDecidesBetweenTwoWays) {
  Frames(1);
  animator->Set("LEVEL", 2);
  animator->Play("Attack");
  // One frame to enter, 12 to play the 0.2 seconds and one to change.
  Frames(14);
  EXPECT_TRUE(animator->IsName("Finisher"));
  EXPECT_EQ(animator->State().length, 1);
  EXPECT_NEAR(animator->Host().Child("sword")->LocalTurn(), 90, 1e-3);  // without a clip the last picture stays
}

TEST_F(AnimatorTest, CallsEachEventOnceInALoop) {
  animator->Play("Run");
  animator->Set("RUNNING", true);
  Frames(1);
  // Drops the entering frame, whose [left] would make 11.
  Said();
  for (int i = 0; i < 60; ++i) Frame::Run();
  std::string heard = Said();
  for (const char* step : {"[left]", "[right]"}) {
    int count = 0;
    for (size_t at = heard.find(step); at != heard.npos; at = heard.find(step, at + 1)) ++count;
    EXPECT_EQ(count, 10) << step;
  }
  animator->speed = 8;  // more than a loop in one frame
  // 8 / 60 is 0.133 seconds from the start of a loop: past the event at 0.05 and the new loop's at
  // 0, short of the next one at 0.05.
  EXPECT_EQ(Frames(1), "[right][left]g.r.");
  EXPECT_NEAR(Time(), 10 + 8 / 6.f, 1e-3);
  animator->speed = 1;
  // A pace of 0 holds the clip still, so no event comes, but the updates go on.
  animator->Set("PACE", 0);
  EXPECT_EQ(Frames(1), "g.r.");
}

TEST_F(AnimatorTest, PlayWithAndWithoutATime) {
  Frames(1);
  animator->Play("Attack");
  animator->Play("Run");
  EXPECT_TRUE(animator->IsName("Run"));
  animator->Play("Idle");  // it is the current one: what was asked for is dropped
  EXPECT_EQ(Frames(1), "g.i.");
  // With a time even the current state is left and entered anew, while Skip below moves the time
  // without such calls.
  animator->Play("Idle", 0.5f);
  EXPECT_FLOAT_EQ(Time(), 0.5f);
  EXPECT_EQ(Frames(1), "i>g>g<i<");
  EXPECT_FLOAT_EQ(Time(), 0.5f);
  animator->Skip(0.9f);
  EXPECT_EQ(Frames(1), "g.i.");
  EXPECT_NEAR(Time(), 0.9f + 1 / 60.f, 1e-4);

  // Its behaviour has no name, so the bare < and > are its enter and exit, both in the frame that
  // goes on to Attack.
  animator->Play("Falls Through");
  EXPECT_EQ(Frames(1), "i>g><>a<[swing]");
  EXPECT_EQ(Frames(1), "a.");
  animator->Play("Again");
  EXPECT_EQ(Frames(1), "a>z<z>z<");
  EXPECT_FLOAT_EQ(Time(), 0.2f);
}

TEST_F(AnimatorTest, AMissedSlashIsReplayedFromWhereItWasAsked) {
  animator->Play("Replays");
  // After the enter frame, 5 of the clip's 12 frames pass; the sixth reaches 0.5 and asks for
  // Attack, which is entered a frame later.
  Frames(1 + 5);
  Said();
  EXPECT_EQ(Frames(2), "p. p>a<");  // beyond its first event, and no update with its enter call
  EXPECT_FLOAT_EQ(Time(), 0.2f);
}

TEST_F(AnimatorTest, BeingSwitchedOffStartsItAfreshWithWhatWasSetMeanwhile) {
  animator->Set("RUNNING", true);
  Frames(2);
  EXPECT_TRUE(animator->IsName("Run"));
  Said();
  Object& object = animator->Host();
  object.SetActive(false);
  EXPECT_FALSE(animator->Flag("RUNNING"));
  EXPECT_TRUE(animator->IsName("Idle"));
  object.SetActive(true);
  EXPECT_EQ(Frames(2), "g<i< g.i.");  // and no exit call

  object.SetActive(false);
  // Asked for while off, it is kept; half of the clip turns the sword by 45 of its 90 degrees
  // before any frame runs.
  animator->Play("Attack", 0.5f);
  object.SetActive(true);
  EXPECT_TRUE(object.Child("sword")->ActiveSelf());  // seen at once
  EXPECT_NEAR(object.Child("sword")->LocalTurn(), 45, 1e-3);
  EXPECT_EQ(Frames(1), "a<");

  // Also while the animator itself is switched off, as a body's is.
  animator->SetEnabled(false);
  EXPECT_EQ(Frames(2), " ");
  object.SetActive(false);
  object.SetActive(true);
  animator->SetEnabled(true);
  EXPECT_EQ(Frames(1), "g<i<");

  // With keeps, flag and state outlast the switching off, and the updates go on without an enter
  // call.
  graph->keeps = true;
  animator->Set("RUNNING", true);
  Frames(1);
  object.SetActive(false);
  object.SetActive(true);
  EXPECT_EQ(Frames(1), "g.r.");
}

TEST_F(AnimatorTest, NothingIsCalledOnceAnEventOrBehaviourEndedIt) {
  animator->Play("Hurt");
  // The enter frame and two sixtieths; the next frame reaches 0.05, where the switching off also
  // stops that frame's update.
  Frames(3);
  Said();
  EXPECT_EQ(Frames(2), "[off] ");
  animator->Host().SetActive(true);
  animator->Play("Turns Off");
  EXPECT_EQ(Frames(2), "o< ");
  animator->Host().SetActive(true);
  // Without a graph the clips' names serve as states, so no behaviour speaks and the second event
  // would be the one sound.
  animator->graph = nullptr;
  animator->Play("Breaks Off");
  EXPECT_EQ(Frames(5), "    ");
  EXPECT_TRUE(animator->IsName("Idle"));
  animator->graph = graph.get();
  animator->Play("Vanishes");
  EXPECT_EQ(Frames(1), "v<");
  EXPECT_FALSE(animator);
}

TEST_F(AnimatorTest, StandsStillWithTheGameUnlessItRunsInRealTime) {
  Frames(1);
  Time::scale = 0;
  animator->Play("Attack");
  EXPECT_EQ(Frames(2), " ");
  // The request made while time stood still is kept and carried out now.
  animator->realTime = true;
  EXPECT_EQ(Frames(2), "i>g>a<[swing] a.");
}

TEST_F(AnimatorTest, AnotherClipSetKeepsStateAndTimeAnotherGraphDoesNot) {
  const auto other = Parsed<ClipSet>(R"({"clips": {"Attack": {"seconds": 0.4, "events": [[0.2, "Hear", "late"]]}}})");
  animator->Play("Attack", 0.4f);
  Frames(1);
  Said();
  animator->clips = other.get();
  EXPECT_TRUE(animator->IsName("Attack"));
  EXPECT_FLOAT_EQ(Time(), 0.4f);
  EXPECT_FLOAT_EQ(animator->State().length, 0.4f);
  // 0.4 of the new length is 0.16 seconds; two frames bring 0.193, the third passes the event at
  // 0.2.
  Frames(2);
  EXPECT_EQ(Frames(1), "[late]a.");

  animator->graph = nullptr;  // the clips alone
  EXPECT_EQ(Frames(1), "a>");
  EXPECT_EQ(Time(), 0);
  EXPECT_TRUE(animator->HasState("Attack"));
  EXPECT_FALSE(animator->HasState("Idle"));
}

TEST_F(AnimatorTest, WhatAClipMovedGoesBackWhenTheNextTakesOver) {
  Object& sword = *animator->Host().Child("sword");
  animator->Play("Attack");
  Frames(4);
  EXPECT_TRUE(sword.Active());
  EXPECT_GT(sword.LocalTurn(), 1);
  animator->Play("Idle");
  Frames(1);
  EXPECT_FALSE(sword.Active());
  EXPECT_EQ(sword.LocalTurn(), 0);
}

TEST_F(AnimatorTest, MistakesInFilesAreNamedWithTheirPlaceAndTheRestLoads) {
  const struct {
    const char* graph;
    const char* said;
  } cases[] = {
      {R"({"states": {"A": {"to": {"B": "end"}}}})", "states/A/to/B: there is no state of that name"},
      {R"({"states": {"A": {"to": {"A": "GO"}}}})", "states/A/to/A: \"GO\" is no trigger"},
      {R"({"numbers": "N", "states": {"A": {"to": {"A": "N"}}}})", "states/A/to/A: expected \"N >= 2\""},
      {R"({"states": {"A": {"does": "Nobody"}}})", "states/A/does: there is no state behaviour \"Nobody\""},
      {R"({"states": {"A": {"does": {"Tells": {"nome": "a"}}}}})", "states/A/does/Tells/nome: Tells has no such field"},
      {R"({"states": {"A": {}, "G": {"states": {"A": {}}}}})", "states/G/states/A: there is another state"},
      {R"({"state": {}, "states": {"A": {}}})", "state: a graph has no such key"},
  };
  for (const auto& [text, said] : cases) {
    log.clear();
    // The mistake may cost its own entry but not the state: A is found, and exactly one message is
    // logged.
    EXPECT_GE(Parsed<AnimationGraph>(text)->FindState("A"), 0) << text;
    ASSERT_EQ(log.size(), 1u) << text;
    EXPECT_NE(log[0].find(said), log[0].npos) << log[0];
  }
  const struct {
    const char* clip;
    const char* said;
  } clipCases[] = {
      {R"("events": [[0.1, "Hear", 5]])", "events/0: no component has an operation Hear that takes this"},
      {R"("events": [[0.5, "Hear", "a"], [0.4, "Hear", "b"]])", "events/1: times must rise"},
      {R"("events": [[1.5, "Hear", "a"]])", "events/0: times must rise and end with the clip"},
      {R"("objects": {".": {"mood": 1}})", "objects/./mood: clips can't move that"},
      {R"("objects": {".": {"turn": [[0, 1], [2, 2]]}})", "objects/./turn/1: times must rise"},
      {R"("move": {"head": {"turn": 1}})", "move/head: the file names no figure"},
      {R"("poses": [[0, "stand"]])", "poses/0/1: there is no pose \"stand\""},
  };
  for (const auto& [text, said] : clipCases) {
    log.clear();
    // Each text goes into a clip A of 1 second, which is why an event at 1.5 is too late.
    const std::string file = R"({"clips": {"A": {"seconds": 1, )" + std::string(text) + "}}}";
    EXPECT_TRUE(Parsed<ClipSet>(file.c_str())->Find("A")) << text;
    ASSERT_EQ(log.size(), 1u) << text;
    EXPECT_NE(log[0].find("clips/A/" + std::string(said)), log[0].npos) << log[0];
  }
}

TEST_F(AnimatorTest, ClipsLikeOthersKeepWhatTheyDontReplace) {
  const auto clips = Parsed<ClipSet>(R"({"like": "player/zerizazu", "clips": {"Run": {"seconds": 9}}})");
  EXPECT_EQ(clips->Find("Run")->seconds, 9);
  EXPECT_TRUE(clips->Find("Idle"));
}

TEST_F(AnimatorTest, ATimelinePlaysItsClipOnce) {
  auto* timeline = animator->Host().Add<Timeline>();
  // Switched off so that whatever moves or speaks is the timeline's doing.
  animator->SetEnabled(false);
  timeline->clips = clips.get();
  timeline->clip = "Attack";
  timeline->Play();
  Frame::Run();
  EXPECT_EQ(Said(), "[swing]");
  // More frames than the clip's 12, so a second round would be heard.
  for (int i = 0; i < 20; ++i) Frame::Run();
  EXPECT_EQ(Said(), "[thud]");
  EXPECT_FALSE(timeline->Playing());
  EXPECT_NEAR(animator->Host().Child("sword")->LocalTurn(), 90, 1e-3);
}
}  // namespace
