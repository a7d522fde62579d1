/*
 * Runs behaviour trees written as JSON on a Guard, whose methods add a mark to the shared trace
 * when a tree calls them. Make writes the tree into a file, builds guard and quarry, and starts
 * the tree; Frames then returns the marks of each frame, with a space after each. The destructor
 * compares the log with expectedLog, so a test must either take the messages it causes or list
 * them there in order.
 */
#include <gtest/gtest.h>

#include "Allocations.h"
#include "CallTrace.h"
#include "ContentFolder.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/trees/BehaviourTree.h"

using namespace engine;

namespace {

// A body that does what its tree says, and writes it down.
class Guard : public Component {
  COMPONENT(Guard, Component)
  enum class Mood { Calm, Angry };
  BehaviourTree* Tree() const { return Get<BehaviourTree>(); }

  float nearest = 2, pause = 0;
  bool sees = false;
  Ref<Object> quarry;
  Mood mood = Mood::Calm;

  float GetDistance() const { return distance; }
  Object* GetTarget() const { return quarry; }
  void SetAlert(bool on) { trace += on ? "!" : "."; }
  void Say(std::string text) { trace += text; }
  // Its result decides whether the node succeeds, so a tree can be made to fail at a chosen place
  // and still leave a mark.
  bool Try(std::string text, bool works) { return trace += text, works; }
  void Walk(const glm::vec3& to) { trace += "w" + std::to_string(int(to.x)); }
  void Feel(Mood now) { mood = now; }
  void Fail() { throw NotImplemented(); }
  void Stop() { trace += "s", Tree()->Stop(); }
  void Pause() { trace += "p", Tree()->Pause(); }
  // The mark is an \"a\", the same as that of Say 'a' in the tree that uses it.
  void StartAnew() { trace += "a", Tree()->Stop(), Tree()->StartTree(); }

  // Not among the described fields: trees reach it as Distance through GetDistance, and having no
  // setter it can't be assigned. At 5 it is above nearest, which is 2.
  float distance = 5;
};
DESCRIBE(Guard, FIELDS(nearest, pause, sees, quarry, mood)
                    CALLS(GetDistance, GetTarget, SetAlert, Say, Try, Walk, Feel, Fail, Stop, Pause, StartAnew))

class BehaviourTreeTest : public testing::Test {
 protected:
  // What the guard says in each of so many frames, with the tree written as in a file.
  Guard* Make(const std::string& tree) {
    // The number gives each tree a path of its own, so Assets::Get is not asked for a path whose
    // file has been written anew.
    static int files = 0;
    const std::string path = "test" + std::to_string(++files);
    ContentFolder::Write("trees/" + path + ".json", R"({"for": "Guard", "do": )" + tree + "}");
    Object& object = Object::Create("guard");
    guard = object.Add<Guard>();
    guard->quarry = &Object::Create("quarry");
    guard->quarry->SetPosition({7, 0, 0});
    this->tree = object.Add<BehaviourTree>();
    this->tree->tree = Assets::Get<TreeFile>(path);
    // The tree file has to be set before the start.
    this->tree->StartTree();
    return guard;
  }
  // A frame without marks leaves just its space: \"a  b \" means a, nothing, b.
  static std::string Frames(int count) {
    std::string all;
    while (count--) Frame::Run(), all += Said() + " ";
    return all;
  }
  ~BehaviourTreeTest() override {
    Scene::Active().Clear();
    // The frame after Clear lets the scene finish with its objects before the log is taken, so
    // what they say at their end is compared too.
    Frame::Run();
    EXPECT_EQ(ContentFolder::TakeLog(), expectedLog);
  }

  Ref<Guard> guard;
  Ref<BehaviourTree> tree;
  std::vector<std::string> expectedLog;
};

TEST_F(BehaviourTreeTest, EachKindOfNode) {
  struct Case {
    const char *tree, *said;
  };
  for (
      const Case& one : {
          // Only the first entry names Case, and the type of the whole list is deduced from it.
          Case{R"(["Say 'a'", "Say 'b'"])", "ab ab ab "},
          {R"(["Say 'a'", "Try 'b' false", "Say 'c'"])", "ab ab ab "},
          {R"({"first": ["Try 'a' false", "Try 'b' true", "Say 'c'"]})", "ab ab ab "},
          {R"(["Say 'a'", "wait 0.03", "Say 'b'"])", "a  b "},
          {R"({"repeat": "Say 'a'", "times": 2})", "a a a "},
          {R"([{"repeat": "Try 'a' false"}, "Say 'b'"])", "ab ab ab "},
          {R"([{"not": ["sees", "Say 'x'"]}, "not sees", "not not nearest == 2", "Say 'a'"])", "a a a "},
          {R"([{"if": ["Distance > nearest", "Distance <= 5", "target"], "do": "Walk target.position"}, "Walk [3, 4]"])",
           "w7w3 w7w3 w7w3 "},
          {R"({"first": [["not sees", "sees = true"], ["Alert = true", "sees = false"]]})", " !  "},
          {R"({"first": [["mood == Calm", "Feel Angry"], ["mood != Calm", "mood = Calm", "Say 'c'"]]})", " c  "},
          {R"({"first": [["pause > 0", "count down pause"], ["pause = 0.03", "Say 'a'"]]})", "a   "},
          {R"({"first": ["Fail", "Say 'a'"]})", "a a a "},
      }) {
    Make(one.tree);
    EXPECT_EQ(Frames(3), one.said) << one.tree;
    // Without this the guard of one case would go on adding marks to the frames of the next.
    tree->Host().Destroy();
  }
  const auto log = ContentFolder::TakeLog();
  // Fail throws once in each of the three frames. Taking the log here also leaves it empty for the
  // destructor. The test12 below is the twelfth case, which holds as long as no test has called
  // Make before this one.
  ASSERT_EQ(log.size(), 3u);  // only what failed, each time
  EXPECT_EQ(log[0], "content/trees/test12.json: do/first/0: engine::NotImplemented: not implemented");
}

TEST_F(BehaviourTreeTest, ItSetsParametersOfTheAnimatorAroundIt) {
  ContentFolder::Write("graphs/guard.json",
                       R"({"flags": ["WALK"], "numbers": ["SPEED"], "states": {"Idle": {"clip": ""}}})");
  Make(R"(["animator WALK", "animator SPEED = nearest", "Stop"])");
  // Make has already started the tree, at a time when there was no Animator. Two nodes need one,
  // yet a single message is expected.
  expectedLog = {"the tree \"" + tree->tree->path + "\" finds no Animator around guard"};
  auto* animator = Object::Create("body", &guard->Host()).Add<Animator>();
  animator->graph = Assets::Get<AnimationGraph>("guard");
  // A new start makes the tree look for its Animator again, and now it finds the one on the
  // guard's child.
  tree->StartTree();
  Frames(1);
  EXPECT_TRUE(animator->Flag("WALK"));
  EXPECT_EQ(animator->Number("SPEED"), 2);
}

TEST_F(BehaviourTreeTest, ASelectorAsksItsConditionsAgain) {
  Make(R"({"first": [{"if": "sees", "do": "Say 'S'"}, ["Say 'a'", "wait 0.06", "Say 'b'"]]})");
  EXPECT_EQ(Frames(2), "a  ");
  guard->sees = true;
  EXPECT_EQ(Frames(2), "S S ");
  guard->sees = false;
  // The wait that was cut off isn't taken up again: a comes anew, and 0.06 seconds are over in the
  // fourth frame after it, as 4/60 is 0.067.
  EXPECT_EQ(Frames(5), "a    b ");  // from its beginning
}

TEST_F(BehaviourTreeTest, ItIsStoppedPausedAndStartedFromInsideANode) {
  Make(R"(["Say 'a'", "Stop", "Say 'x'"])");
  EXPECT_EQ(Frames(2), "as  ");
  EXPECT_FALSE(tree->Running());
  tree->StartTree();
  EXPECT_EQ(Frames(2), "as  ");

  Make(R"(["Say 'a'", "Pause", "Say 'b'"])");
  EXPECT_EQ(Frames(2), "ap  ");
  EXPECT_TRUE(tree->Paused() && !tree->Running());
  // Starting a paused tree goes on behind the Pause node, so b comes first and the next frame
  // begins again with a. A stopped tree, as above, starts from its beginning.
  tree->StartTree();
  EXPECT_EQ(Frames(2), "b ap ");
  tree->Stop();
  EXPECT_FALSE(tree->Paused());

  Make(R"({"first": [["Say 'a'", "wait 0.01", "StartAnew", "Say 'x'"], "Say 'y'"]})");
  // The marks come in turn from Say and from StartAnew. The new start takes effect in the next
  // frame, or the second would read \"aa\". The broken-off list doesn't count as failed either,
  // since y is not heard.
  EXPECT_EQ(Frames(4), "a a a a ");
}

TEST_F(BehaviourTreeTest, SwitchedOffItHoldsAndGoesOnWhereItStood) {
  Make(R"(["Say 'a'", "wait 0.03", "Say 'b'"])");
  EXPECT_EQ(Frames(1), "a ");
  guard->Host().SetActive(false);
  EXPECT_EQ(Frames(3), "   ");
  EXPECT_TRUE(tree->Running());
  guard->Host().SetActive(true);
  tree->SetEnabled(false);
  EXPECT_EQ(Frames(3), "   ");
  tree->SetEnabled(true);
  // The six frames spent switched off don't count towards the wait. It needs two frames of 1/60
  // second after the a, and both are still to come: nothing in the first, b in the second.
  EXPECT_EQ(Frames(3), " b a ");
}

TEST_F(BehaviourTreeTest, ASteadyTickNeedsNoMemory) {
  Make(R"({"first": [["sees", "Say 'x'"], ["Distance > nearest", "target", "Walk target.position", "Feel Calm",
    "pause = 1", "count down pause", "Try 'a' true", "wait 0.05"]]})");
  // Room for the marks of all twenty frames, so that the trace itself doesn't have to grow while
  // allocations are counted. The first ten frames let the tree do what it needs only once.
  trace.reserve(1000);
  for (int i = 0; i < 10; ++i) Frame::Run();
  const Allocations allocations;
  for (int i = 0; i < 10; ++i) Frame::Run();
  EXPECT_EQ(allocations.Count(), 0);
  // Empties the trace, which is shared with the other tests.
  Said();
}

TEST_F(BehaviourTreeTest, MistakesAreNamedWithTheirPlaceAndTheRestRuns) {
  // The number in a message is the place in this list, from 0. Each faulty entry fails, so the
  // selector comes to the last one, which is sound and says a.
  Make(R"({"first": [
    "Sing", "Say 3", "Say hello", "Walk", "Feel Blue", "nearest", "nearest == 'far'", "sees < true", "Distance = 1",
    "wait sees", {"if": "wait 1", "do": "Say 'x'"}, {"if": "sees"}, {"first": "sees", "last": 1}, 5, "Say 'a'"]})");
  EXPECT_EQ(Frames(1), "a ");
  const char* const mistakes[] = {
      "0: Guard has no Sing",
      "1: Say takes text, not 3",
      "2: hello is no text",
      "3: Walk takes point, not nothing",
      "4: Feel takes name, not Blue",
      "5: nearest is neither true nor false: compare it",
      "6: 'far' is no number",
      "7: sees is no number",
      "8: Distance can't be set",
      "9: sees is no number",
      "10/if: is asked in every frame, so it can't take time",
      "11: lacks \"do\"",
      "12/last: doesn't belong beside \"first\"",
      "12/first: expected a list",
      "13: expected a text, a list, or { } with \"first\", \"if\", \"repeat\", \"not\" or \"do\"",
  };
  const std::string file = std::string("content/trees/") + std::string(tree->tree->path) + ".json: do/first/";
  for (const char* mistake : mistakes) expectedLog.push_back(file + mistake);
}
}  // namespace
