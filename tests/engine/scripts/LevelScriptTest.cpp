/*
 * Runs level scripts written as JSON and reads from the shared trace what their actions did. A
 * test passes its states to Make, which writes them to a file and puts a script on a new object;
 * the script then starts in the state listed first. Speak and Bounce are actions with a life of
 * their own, while the table of calls turns plain functions into actions. Events and finished
 * actions move a script on, often several states within one frame. At the end the log has to match
 * expectedLog, which is empty unless a test fills it.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "Allocations.h"
#include "CallTrace.h"
#include "ContentFolder.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "engine/scripts/ScriptCall.h"

using namespace engine;

namespace {

// Says its letter when it is entered and left; finishes at once, after some updates, or never.
class Speak : public ScriptAction {
  DESCRIBED(Speak, ScriptAction)
  std::string letter;
  int updates = 0;  // -1: it never finishes
  ScriptEvent then;

 protected:
  void Enter() override {
    trace += letter;
    _left = updates;
    // Raised before finishing, so a script that has both an event and a "then" follows the event.
    Raise(then);
    if (!updates) Finish();
  }
  void Update() override {
    trace += "u";
    // Counts down to exactly 0: from 2 it finishes in the second update, while -1 only moves
    // further away from it.
    if (!--_left) Finish();
  }
  void Exit() override { trace += "-" + letter; }

 private:
  int _left = 0;
};
DESCRIBE(Speak, FIELDS(letter, updates, then))

// Moves the script on when it is entered for the first time, and waits from the second on.
class Bounce : public ScriptAction {
  DESCRIBED(Bounce, ScriptAction)
  ScriptEvent then;

 protected:
  void Enter() override {
    // The flag outlasts the state, since entering it again uses the same action. The second time
    // it returns without finishing, and so holds the script there.
    if (std::exchange(_bounced, true)) return;
    Raise(then);
    Finish();
  }

 private:
  bool _bounced = false;
};
DESCRIBE(Bounce, FIELDS(then))

static Callback<> choice;

// The names stand for the parameters in order. Those left over take what comes out: the result, or
// for a bool also the events to raise for yes and no.
static const ScriptCall calls[] = {
    {"Offer",
     "",
     {"taken"},
     [](ScriptAction& action, const ScriptEvent& taken) {
       // Kept outside the script, so that a test can raise the event long after the action has
       // finished and its state was left.
       choice = action.Deferred(taken);
       action.Finish();
     }},
    {"Cheer", "", [] { trace += "hurrah"; }},
    {"Add", "", {"a", {"b", 10, 0}, "sum"}, [](float a, float b) { return a + b; }},
    {"IsTwo", "", {"number", "yes", "no", "answer"}, [](int number) { return number == 2; }},
    {"Count", "", {"objects", "count"}, [](const std::vector<Ref<Object>>& objects) { return int(objects.size()); }},
};
// Nothing else refers to it: constructing it is what makes the calls known to the scripts, before
// the first test runs.
static const ScriptTable table("Tests", "", calls);

class Torch : public Component {
  COMPONENT(Torch, Component)
  float oil = 1;
  bool Light(float more) { return (oil += more) > 2; }
};
DESCRIBE(Torch, FIELDS(oil) CALLS(Light))

class LevelScriptTest : public testing::Test {
 protected:
  // The rest is put behind the states as it is, so it has to begin with a comma. script is left
  // pointing at the one made last.
  LevelScript* Make(const std::string& states, const std::string& rest = {}) {
    // Gives every script a file of its own, so that no test gets one written by another.
    static int files = 0;
    const std::string path = "test" + std::to_string(++files);
    ContentFolder::Write("scripts/" + path + ".json", R"({"states": )" + states + rest + "}");
    Object& object = Object::Create("lever");
    script = object.Add<LevelScript>();
    script->script = Assets::Get<ScriptFile>(path);
    return script;
  }
  static std::string Frames(int count) {
    // A space follows each frame, so the expected texts also show in which frame something was
    // said.
    std::string all;
    while (count--) Frame::Run(), all += Said() + " ";
    return all;
  }
  ~LevelScriptTest() override {
    Scene::Active().Clear();
    Frame::Run();
    // Drops what the actions said on leaving, which would otherwise turn up in the next test.
    Said();
    EXPECT_EQ(ContentFolder::TakeLog(), expectedLog);
  }

  Ref<LevelScript> script;
  std::vector<std::string> expectedLog;
};

TEST_F(LevelScriptTest, ActionsRunSideBySideAndWhenAllHaveFinishedTheNextStateFollowsAtOnce) {
  Make(R"({
    "first": {"do": [{"Speak": "a"}, {"Speak": {"letter": "b", "updates": 2}}, "Cheer"], "then": "second"},
    "second": {"do": {"Speak": {"letter": "c", "updates": 1}, "Cheer": {}}}})");
  // In the first frame b is updated once. Its second update finishes it, a and b are left, and c
  // is entered in that same frame but updated only in the next. With no "then", the script stays
  // in "second" and c is not left.
  EXPECT_EQ(Frames(3), "abhurrahu u-a-bchurrah u ");
  EXPECT_EQ(script->State(), "second");
}

TEST_F(LevelScriptTest, AnEventRaisedWhileEnteringMovesTheScriptAtOnce) {
  Make(R"({
    "first": {"do": [{"Speak": "a"}, {"Speak": {"letter": "b", "then": "second"}}, {"Speak": "x"}], "then": "wrong"},
    "second": {"do": [{"Speak": {"letter": "c", "then": "GO"}}, {"Speak": "x"}], "on": {"GO": "third"}},
    "third": {"do": {"Speak": {"letter": "d", "updates": -1}}},
    "wrong": {}})");
  // The x is not entered in either state, because the event has already moved the script on.
  // Having finished a and b does not lead to "wrong" either.
  EXPECT_EQ(Frames(1), "ab-a-bc-cdu ");
  EXPECT_EQ(script->State(), "third");
}

TEST_F(LevelScriptTest, FinishingAfterTheStateWasLeftDoesNotCountWhenItIsCurrentAgain) {
  Make(R"({
    "first": {"do": {"Bounce": "second"}, "then": "wrong"},
    "second": {"do": {"Speak": {"letter": "b", "then": "first"}}, "then": "wrong"},
    "wrong": {}})");
  // Bounce leads to "second", whose b leads back at once. Both then finish late, while "first" is
  // current again, and that must not count for it. The two spaces at the end belong to the two
  // frames.
  EXPECT_EQ(Frames(2), "b-b  ");
  EXPECT_EQ(script->State(), "first");
}

TEST_F(LevelScriptTest, OneThatGoesInCirclesWaitsForTheNextFrame) {
  Make(R"({"a": {"do": {"Speak": "a"}, "then": "b"}, "b": {"then": "a"}})");
  for (int i = 0; i < 2; ++i) {
    const std::string said = Frames(1);
    // Speak writes one a on entering and one on leaving, so 100 of them are 50 rounds. Then the
    // script gives up until the next frame, where the same happens again.
    EXPECT_EQ(std::ranges::count(said, 'a'), 100);  // entered and left
    const auto log = ContentFolder::TakeLog();
    ASSERT_EQ(log.size(), 1u);
    EXPECT_NE(log[0].find("goes in circles"), std::string::npos);
  }
}

TEST_F(LevelScriptTest, BroadcastsReachEveryRunningScript) {
  const char* const states = R"({"wait": {"do": {"Speak": {"letter": "w", "updates": -1}}, "on": {"BOSS DEAD": "open"}},
                                 "open": {"do": {"Speak": "o"}}})";
  Make(states);
  // Each has a file of its own although the states are the same, which lets Named tell them apart
  // below.
  const Ref<LevelScript> off = Make(states), last = Make(states);
  off->Host().SetActive(false);
  Frames(1);
  LevelScript::Broadcast("BOSS DEAD");
  // Two of the three answer, and within the call itself, without a frame.
  EXPECT_EQ(Said(), "-wo-wo");
  EXPECT_EQ(last->State(), "open");
  off->Host().SetActive(true);
  // The one that was off missed the event and starts by waiting.
  Frames(1);
  EXPECT_EQ(LevelScript::Named(off->script->path), off);
}

TEST_F(LevelScriptTest, SwitchedOffItLeavesItsStateAndStartsAfresh) {
  Make(R"({"first": {"do": {"Speak": "a", "Add": {"a": "$n", "b": 1, "sum": "$n"}}, "then": "second"},
           "second": {"do": {"Speak": {"letter": "b", "updates": -1}}}})",
       R"(, "variables": {"n": 1})");
  EXPECT_EQ(Frames(1), "a-abu ");
  // Entering "first" adds 1 to the 1 from the file.
  EXPECT_EQ(script->Variable("n"), Value(2.f));
  script->Host().SetActive(false);
  EXPECT_EQ(Said(), "-b");
  EXPECT_FALSE(script->Send("x"));
  script->Host().SetActive(true);
  EXPECT_EQ(Said(), "a-ab");
  // Had the variable kept its value, adding 1 again would have made it 3; it went back to 1 first.
  EXPECT_EQ(script->Variable("n"), Value(2.f));
}

TEST_F(LevelScriptTest, FieldsHoldValuesVariablesOrNothing) {
  Make(
      R"({"all": {"do": [
      {"Add": 1, "Count": {"objects": "$lamps", "count": "$many"}},
      {"Add": {"a": 1, "sum": "$ten"}}, {"Add": {"a": 1, "b": null, "sum": "$one"}},
      {"IsTwo": {"number": "$many", "answer": "$isTwo", "yes": "next"}}]},
    "next": {"do": [
      {"SetProperty": {"target": "$lamp", "property": "oil", "value": "$ten"}},
      {"CallOperation": {"target": "lamp", "operation": "Light", "argument": 1, "answer": "$lit"}},
      {"Compare": {"value": "$lit", "than": true, "yes": "end"}}]},
    "end": {"do": {"SwitchObject": {"target": "$lamp", "on": false}}}})",
      R"(, "variables": {"lamps": [], "lamp": null, "many": 0, "ten": 0, "one": 0, "isTwo": false, "lit": false})");
  Object& lamp = Object::Create("lamp", &script->Host());
  lamp.Add<Torch>();
  const Json given = Json::parse(R"({"lamp": "lamp", "lamps": ["lamp", "lamp"]})");
  // Replaces the values from the file for this one script. The same lamp is named twice, so the
  // count is 2.
  Read(script->variables, Reader(given, "test"));
  Frames(1);
  EXPECT_EQ(script->State(), "end");
  EXPECT_EQ(script->Variable("ten"), Value(11.f));
  EXPECT_EQ(script->Variable("one"), Value(1.f));
  // Set to 11 from "ten", then Light added 1. As 12 is more than 2, "lit" became true and led to
  // "end".
  EXPECT_EQ(lamp.Get<Torch>()->oil, 12);
  EXPECT_FALSE(lamp.Active());
}

TEST_F(LevelScriptTest, AChoiceReachesTheScriptInWhateverStateItIsUnlessItIsOff) {
  Make(R"({"offer": {"do": {"Offer": "taken"}, "then": "idle"}, "idle": {}, "taken": {}})");
  Frames(1);
  EXPECT_EQ(script->State(), "idle");
  choice();
  EXPECT_EQ(script->State(), "taken");
  script->Host().SetActive(false);
  // While the script is off the choice is ignored, and its state is the empty text.
  choice();
  EXPECT_EQ(script->State(), "");
}

TEST_F(LevelScriptTest, GenericWaits) {
  Make(R"({"first": {"do": {"Wait": 0.05}, "then": "second"},
           "second": {"do": {"WaitForEvent": "GO", "Wait": 0}, "then": "third"}, "third": {}})");
  // The first frame only enters the state, so the 0.05 seconds run out in the fourth.
  Frames(3);
  EXPECT_EQ(script->State(), "first");
  Frames(1);
  EXPECT_EQ(script->State(), "second");
  script->Send("STAY");
  // The wait of 0 does not suffice: both actions have to finish, and another event does not end
  // the wait for GO.
  EXPECT_EQ(script->State(), "second");
  script->Send("GO");
  // Moves on within Send, without a frame.
  EXPECT_EQ(script->State(), "third");
}

// As those of traps do, for as long as a level lasts.
TEST_F(LevelScriptTest, OneThatWaitsAgainAndAgainNeedsNoMemory) {
  Make(R"({"rests": {"do": {"Wait": 0.05}, "then": "works"}, "works": {"do": {"Wait": 0.05}, "then": "rests"}})");
  // Thirty frames are enough for several changes between the two states, so a run that saw both
  // went through the changes as well.
  const auto seesBoth = [this] {
    bool rested = false, worked = false;
    for (int frame = 0; frame < 30; ++frame) {
      Frame::Run();
      (script->State() == "rests" ? rested : worked) = true;
    }
    return rested && worked;
  };
  // The first run may still allocate; only what comes after it is counted.
  EXPECT_TRUE(seesBoth());
  const Allocations allocations;
  EXPECT_TRUE(seesBoth());
  EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(LevelScriptTest, MistakesAreNamedWithTheirPlaceAndTheRestRuns) {
  Make(
      R"({"a": {"do": ["Sing", {"Speak": {"letter": "a", "loud": 1, "updates": "$n"}}, {"Speak": {"letter": 5, "then": "nowhere"}},
                        {"Add": {"a": "$m", "b": "$text"}}, {"Cheer": 1}, {"Compare": {"is": "="}},
                        {"SwitchObject": "../none"}, {"SetProperty": {"property": "oil"}},
                        {"CallOperation": {"operation": "Light"}}],
                 "then": "b", "on": {"GO": "c"}, "of": 1}})",
      R"(, "variables": {"n": 1, "text": ""}, "name": 1)");
  // Cheer runs in spite of the field it does not have, and the first Speak without the two it
  // could not use.
  EXPECT_EQ(Frames(1), "ahurrah ");
  const std::string file = "content/scripts/" + script->script->path + ".json: ";
  // Compared as a whole, so the order matters too. The messages with the file's name come from
  // loading, the last one from running: there the object that was not found is used, and the error
  // is logged without stopping the rest.
  expectedLog = {
      file + "name: is unknown here",
      file + "states/a/on/GO: there is no state \"c\"",
      file + "states/a/of: is unknown here",
      file + "states/a/then: there is no state \"b\"",
      file + "states/a/do/0: there is no action Sing",
      file + "states/a/do/1/Speak/loud: Speak has no such field",
      file + "states/a/do/1/Speak/updates: takes no variable",
      file + "states/a/do/2/Speak/letter: expected a text",
      file + "states/a/do/2/Speak/then: \"nowhere\" leads nowhere: it is neither a state nor in \"on\"",
      file + "states/a/do/3/Add/a: there is no variable \"m\"",
      file + "states/a/do/3/Add/b: wants a number, which $text is not",
      file + "states/a/do/4/Cheer: Cheer has no fields",
      file + "states/a/do/5/Compare: \"=\" is none of == != < <= > >=",
      file + "states/a/do/6/SwitchObject: neither an object nor a template is called \"../none\"",
      file + "states/a/do/7/SetProperty: lever has no oil to set",
      file + "states/a/do/8/CallOperation: lever has no Light that takes nothing",
      "SwitchObject: engine::EmptyReference: empty reference to engine::Object",
  };
}
}  // namespace
