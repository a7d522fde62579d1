/*
 * Checks the life of objects and their components through a shared trace: the components write
 * down the calls they get, and Said hands over what has gathered and empties it. Some calls come
 * within SetActive or SetEnabled, others only with the next Frame::Run, so where a test places its
 * frames is part of what it checks. Further tests cover places in the world under a changing
 * parent, and searches that skip what is switched off.
 */
#include <gtest/gtest.h>

#include "CallTrace.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

class Actor : public Component {
  COMPONENT(Actor, Component)
  bool stumbles = false, switchesItselfOff = false;
  int ticks = 0;

 protected:
  void Say(const char* what) { trace += Host().name + ' ' + what + "; "; }
  void Wake() override { Say("wake"); }
  void OnEnable() override {
    Say("on");
    if (switchesItselfOff) SetEnabled(false);
  }
  void Begin() override { Say("begin"); }
  void Tick() override {
    // Counted before the throw, so one that stumbles still shows that its turn came.
    ++ticks;
    if (stumbles) throw std::runtime_error("stumbled");
  }
  void OnDisable() override { Say("off"); }
  void Gone() override { Say("gone"); }
};
DESCRIBE(Actor)

class Extra : public Actor {
  COMPONENT(Extra, Actor)
 protected:
  void Begin() override {}
  // Says only the name of its object, which leaves the order of updates in the trace and nothing
  // else.
  void Tick() override { trace += Host().name + ' '; }
};
DESCRIBE(Extra)

class First : public Extra {
  COMPONENT(First, Extra)
};
// The -1 puts it ahead of an Extra, which names no place.
DESCRIBE(First, UPDATES(-1))

class ObjectTest : public testing::Test {
 protected:
  ObjectTest() {
    ListenToLog([this](const LogMessage& message) { log.push_back(message.text); });
    // Throws away what earlier tests left in the trace.
    Said();
  }
  ~ObjectTest() override {
    Scene::Active().Clear();
    // Clearing alone is not enough: the last calls of what was destroyed come with the next frame.
    Frame::Run();
    ListenToLog({});
  }
  std::vector<std::string> log;
};

TEST_F(ObjectTest, CallsComeInTheirOrder) {
  Object& stage = Object::Create("stage");
  // Switched off before anything is added, so that adding wakes nobody.
  stage.SetActive(false);
  Ref<Actor> actor = stage.Add<Actor>();
  Object& child = Object::Create("child", &stage);
  const Ref<Actor> sleeper = child.Add<Actor>();
  sleeper->SetEnabled(false);
  Frame::Run();
  EXPECT_EQ(Said(), "");

  stage.SetActive(true);
  // Both are woken before either is switched on. The sleeper is woken too, since its object is
  // active, but gets no "on" while it is itself disabled.
  EXPECT_EQ(Said(), "stage wake; child wake; stage on; ");
  Frame::Run();
  EXPECT_EQ(Said(), "stage begin; ");
  EXPECT_EQ(actor->ticks, 1);
  sleeper->SetEnabled(true);
  stage.SetActive(false);
  stage.SetActive(true);
  Frame::Run();
  // The stage began earlier and does not begin again; the child begins now, in its first frame
  // switched on.
  EXPECT_EQ(Said(), "child on; stage off; child off; stage on; child on; child begin; ");

  stage.Destroy();
  // Out of reach for searches at once, even those that include what is switched off, though its
  // components last until the next frame.
  EXPECT_FALSE(Scene::FindNamed("child", Search::All));
  EXPECT_TRUE(actor);  // readable until its last calls
  Frame::Run();
  EXPECT_EQ(Said(), "stage off; stage gone; child off; child gone; ");
  EXPECT_FALSE(actor);
  EXPECT_FALSE(sleeper);
  EXPECT_THROW(actor->ticks = 0, EmptyReference);
}

TEST_F(ObjectTest, OneThatFailsLeavesTheOthersRunning) {
  Actor* actors[3];
  for (Actor*& actor : actors) actor = Object::Create("actor").Add<Actor>();
  actors[1]->stumbles = true;
  Frame::Run();
  for (const Actor* actor : actors) EXPECT_EQ(actor->ticks, 1);
  // One message, made of the class, the type of the exception and its text.
  EXPECT_EQ(log, std::vector<std::string>{"Actor: std::runtime_error: stumbled"});
}

TEST_F(ObjectTest, UpdatesGoByPlaceThenNameThenWhoBeganFirst) {
  Object::Create("b").Add<Extra>();
  Object::Create("a").Add<Extra>();
  Object::Create("c").Add<First>();
  Frame::Run();
  // The first frame is the one in which they begin; only the order in the second counts.
  Said();
  Frame::Run();
  // First leads by its place although it was made last. The two of one class keep the order in
  // which they began, so b stays before a.
  EXPECT_EQ(Said(), "c b a ");
}

TEST_F(ObjectTest, KeepsItsPlaceInTheWorldWhenItsParentChanges) {
  Object& ship = Object::Create("ship");
  ship.SetPosition({10, 5, 0});
  ship.SetTurn(90);
  ship.SetLocalScale({2, 2, 1});
  Object& sailor = Object::Create("sailor");
  sailor.SetPosition({12, 5, 0});
  sailor.SetParent(&ship);
  EXPECT_NEAR(glm::distance(sailor.Position(), {12, 5, 0}), 0, 1e-5);
  // The sailor stands 2 to the right of the ship. Turned back by 90 degrees that is (0, -2), and
  // divided by the scale of 2 it is (0, -1).
  EXPECT_NEAR(glm::distance(sailor.LocalPosition(), {0, -1, 0}), 0, 1e-5);
  EXPECT_NEAR(sailor.Turn(), 0, 1e-3);
  ship.SetPosition({0, 0, 0});
  EXPECT_NEAR(glm::distance(sailor.Position(), {2, 0, 0}), 0, 1e-5);
  // With false the local values stay and the place in the world gives way: (0, -1) is now read
  // without the ship.
  sailor.SetParent(nullptr, false);
  EXPECT_NEAR(glm::distance(sailor.Position(), {0, -1, 0}), 0, 1e-5);
  ship.SetParent(&ship);  // refused, as is anything below itself
  EXPECT_FALSE(ship.Parent());

  // A half turn about the vertical axis turns the right axis, a negative scale does not.
  sailor.SetTurn(0);
  // A height scale of 0 cannot be undone by dividing, yet x has to survive the way out and back.
  sailor.SetLocalScale({-1, 0, 1});
  EXPECT_NEAR(sailor.Right().x, 1, 1e-5);
  EXPECT_EQ(sailor.ToLocal(sailor.ToWorld({3, 0, 0})).x, 3);
  sailor.SetRotation(glm::angleAxis(glm::radians(180.f), glm::vec3(0, 1, 0)));
  EXPECT_NEAR(sailor.Right().x, -1, 1e-5);
}

TEST_F(ObjectTest, LookingUpSkipsWhatIsSwitchedOff) {
  Object& house = Object::Create("house");
  Object& cellar = Object::Create("cellar", &house);
  Object& attic = Object::Create("attic", &house);
  Actor* hidden = cellar.Add<Actor>();
  Extra* seen = attic.Add<Extra>();
  cellar.tag = attic.tag = "Room";
  cellar.SetActive(false);
  EXPECT_EQ(house.GetBelow<Actor>(), seen);
  // The cellar was made first, so it is also the first match once switched off objects count.
  EXPECT_EQ(house.GetBelow<Actor>(Search::All), hidden);
  EXPECT_EQ(house.GetAllBelow<Actor>(Search::All).size(), 2u);
  // Get looks at the object itself and not below it, but does take a derived class: the attic's
  // Extra answers for Actor.
  EXPECT_EQ(house.Get(Actor::StaticClass()), nullptr);
  EXPECT_EQ(attic.Get(Actor::StaticClass()), seen);
  EXPECT_EQ(Scene::FindTagged("Room"), &attic);
  EXPECT_EQ(Scene::FindAny<Actor>(), seen);
  EXPECT_EQ(attic.Child("../cellar"), &cellar);
  attic.Remove(*seen);
  EXPECT_EQ(house.GetBelow<Actor>(), nullptr);
}
}  // namespace
