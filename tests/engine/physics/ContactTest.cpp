/*
 * Checks which objects hear of touching, in which order and how often. Ear writes what it hears
 * into one shared string, as in "a+b " for a hearing that b has entered, with "=" for staying, "-"
 * for leaving, and "*" and "/" for the start and end of a bump. AfterStep() runs one physics step
 * and takes that string away, so each expectation covers one step. The last test replaces the
 * string by sets of touched colliders and compares them with a direct test of all pairs, under
 * random changes.
 */
#include <random>
#include <set>

#include "engine/base/Event.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Shapes.h"

namespace engine {

static std::string heard;

// Writes down what its object hears, and may act on an enter.
class Ear : public Component {
  COMPONENT(Ear, Component)
 public:
  Callback<Collider&> onEnter, onExit;
  bool hearsStays = false;
  LayerMask layers = LayerMask::All();

 protected:
  LayerMask ContactLayers() const override { return layers; }
  void Say(const char* what, const Collider& other) { heard += Host().name + what + other.Host().name + ' '; }
  // Written down before the callback runs, so what the callback causes comes later in the text.
  void ContactEnter(Collider& other) override {
    Say("+", other);
    onEnter(other);
  }
  void ContactStay(Collider& other) override {
    if (hearsStays) Say("=", other);
  }
  void ContactExit(Collider& other) override {
    EXPECT_FALSE(other.Host().name.empty());  // can be read, even on its way out
    Say("-", other);
    onExit(other);
  }
  void BumpEnter(Collider& other) override { Say("*", other); }
  void BumpExit(Collider& other) override { Say("/", other); }
};
DESCRIBE(Ear)

class ContactTest : public ShapesTest {
 protected:
  ContactTest() { heard.clear(); }
  static Collider& Listening(const char* name, glm::vec2 at, Object* parent = nullptr) {
    Collider& box = Trigger(name, at, {1, 1}, parent);
    box.Host().Add<Ear>();
    return box;
  }
  static std::string AfterStep() {
    Step();
    return std::exchange(heard, {});
  }
};

TEST_F(ContactTest, ObjectsMovedByTheirTransformsEnterStayAndExit) {
  Collider &a = Listening("a", {0, 0}), &b = Listening("b", {3, 0});
  // Just one side asks for stays, so "b=a" never shows up in the text below.
  a.Get<Ear>()->hearsStays = true;
  EXPECT_EQ(AfterStep(), "");
  // Half a unit apart, the boxes overlap. The 7 in depth makes no difference.
  b.SetPosition({0.5f, 0, 7});
  EXPECT_EQ(AfterStep(), "a+b b+a ");
  EXPECT_EQ(AfterStep(), "a=b ");
  EXPECT_EQ(AfterStep(), "a=b ");
  b.SetPosition({1, 0, 0});  // edge to edge is apart
  EXPECT_EQ(AfterStep(), "a-b b-a ");
  EXPECT_EQ(AfterStep(), "");
}

TEST_F(ContactTest, SwitchingOffTellsOnlyTheOtherSide) {
  Collider &a = Listening("a", {0, 0}), &b = Listening("b", {0, 0});
  b.SetEnabled(false);
  EXPECT_EQ(AfterStep(), "");
  b.SetEnabled(true);
  EXPECT_EQ(AfterStep(), "a+b b+a ");
  // Off and on again between two steps still counts as leaving: a hears the exit and then both
  // hear an enter. What was switched off gets no exit of its own.
  b.SetEnabled(false);
  b.SetEnabled(true);
  EXPECT_EQ(AfterStep(), "a-b a+b b+a ");
  b.Host().SetActive(false);
  EXPECT_EQ(AfterStep(), "a-b ");
  EXPECT_EQ(AfterStep(), "");
  b.Host().SetActive(true);
  EXPECT_EQ(AfterStep(), "a+b b+a ");
  b.Host().Destroy();
  // AfterStep() would run a step and so could not show that the end of the frame alone delivers
  // the exit. The text is taken by hand for that reason.
  Frame::Run(0);  // no physics step, but the last chance to read it
  EXPECT_EQ(std::exchange(heard, {}), "a-b ");
  a.Host().Remove(a);
  EXPECT_EQ(AfterStep(), "");
}

TEST_F(ContactTest, CallsMaySwitchOffAndDestroy) {
  Listening("a", {0, 0});
  Collider& b = Listening("b", {0, 0});
  Listening("c", {0, 0});
  // While calls are going out, b switches itself off. Its pair with c, still waiting, is then not
  // told at all, so in the next step c has nothing to take back and a alone hears the exit.
  b.Get<Ear>()->onEnter = {b.Get<Ear>(), [&b](Collider&) { b.Host().SetActive(false); }};
  EXPECT_EQ(AfterStep(), "a+b b+a a+c c+a ");
  EXPECT_EQ(AfterStep(), "a-b ");

  // What an exit destroys at the end of the frame says goodbye, too.
  Collider &d = Listening("d", {9, 0}), &e = Listening("e", {9.9f, 0});
  Listening("f", {10.8f, 0});
  EXPECT_EQ(AfterStep(), "d+e e+d e+f f+e ");
  e.Get<Ear>()->onExit = {e.Get<Ear>(), [&e](Collider&) { e.Host().Destroy(); }};
  d.Host().Destroy();
  Frame::Run(0);
  // d was destroyed and hears nothing. Its exit makes e destroy itself, and f is still told within
  // the same frame.
  EXPECT_EQ(std::exchange(heard, {}), "e-d f-e ");
}

TEST_F(ContactTest, ABodyMakesItsCollidersOneThingAndHearsThem) {
  Object& player = Object::Create("player");
  player.Add<Body>();
  player.Add<Ear>();
  Listening("hurt", {0, 0}, &player);
  Trigger("feet", {0, 0}, {1, 1}, &player);
  // Both boxes lie on each other but belong to one body, so they do not count as touching.
  EXPECT_EQ(AfterStep(), "");
  Collider& coin = Listening("coin", {0, 0});
  // Two pairs, one for each of the player's colliders, and the player hears both. "feet" has no
  // Ear of its own, which is why it has no line here as the hearer.
  EXPECT_EQ(AfterStep(), "hurt+coin player+coin coin+hurt player+coin coin+feet ");
  coin.Host().SetParent(&player);  // now a part of it
  EXPECT_EQ(AfterStep(), "hurt-coin player-coin coin-hurt player-coin coin-feet ");
  coin.Host().SetParent(nullptr);
  EXPECT_EQ(AfterStep(), "hurt+coin player+coin coin+hurt player+coin coin+feet ");
}

TEST_F(ContactTest, LayersIgnoredPairsAndSolidOnes) {
  Collider &a = Listening("a", {0, 0}), &b = Listening("b", {0, 0});
  EXPECT_EQ(AfterStep(), "a+b b+a ");
  a.Host().SetLayer(Layers::Find("Floor"));
  // Another layer that still meets the other one changes nothing: no exit, no new enter.
  EXPECT_EQ(AfterStep(), "");
  b.Host().SetLayer(Layers::Find("Wall"));
  EXPECT_EQ(AfterStep(), "a-b b-a ");
  b.Host().SetLayer(0);
  EXPECT_EQ(AfterStep(), "a+b b+a ");
  // The order of the two does not matter, neither when asking nor when taking it back.
  Physics::Ignore(b, a);
  EXPECT_TRUE(Physics::Ignored(a, b));
  EXPECT_EQ(AfterStep(), "a-b b-a ");
  Physics::Ignore(a, b, false);
  EXPECT_EQ(AfterStep(), "a+b b+a ");
  a.SetTrigger(false);
  EXPECT_EQ(AfterStep(), "");  // one trigger is enough
  b.SetTrigger(false);
  // With both solid, the touch ends as a contact and begins again as a bump.
  EXPECT_EQ(AfterStep(), "a-b b-a a*b b*a ");
  b.SetPosition({5, 0, 0});
  EXPECT_EQ(AfterStep(), "a/b b/a ");
}

// Either side may ask for the other. A body's object hears for all of its colliders.
TEST_F(ContactTest, PairsThatNobodyAsksForAreNotKept) {
  Collider &wide = Listening("wide", {0, 0}), &other = Listening("other", {0, 0});
  // Both boxes are on layer 0 and ask for Trap alone, so neither wants the other and the count of
  // pairs must not grow.
  wide.Get<Ear>()->layers = other.Get<Ear>()->layers = LayerMask::Named("Trap");
  const size_t before = Contacts::PairCount();
  EXPECT_EQ(AfterStep(), "");
  EXPECT_EQ(Contacts::PairCount(), before);

  wide.Get<Ear>()->layers = LayerMask::Only(0);
  // The mask was changed behind the collider's back, and this makes it look again. It is enough
  // that wide asks: both then hear.
  wide.FilterChanged();
  EXPECT_EQ(AfterStep(), "wide+other other+wide ");
  Trigger("spikes", {0, 0}).Host().SetLayer(Layers::Find("Trap"));
  // Spikes are on the layer that "other" still asks for. The mask of "wide" no longer has it, so
  // wide stays silent.
  EXPECT_EQ(AfterStep(), "other+spikes ");

  Object& player = Object::Create("player");
  player.Add<Body>();
  player.Add<Ear>();
  Trigger("feet", {5, 0}, {1, 1}, &player);
  Trigger("coin", {5, 0});
  // Neither collider has an Ear. The pair is kept because the player's object, which holds the
  // body, listens for its feet.
  EXPECT_EQ(AfterStep(), "player+coin ");
}

TEST_F(ContactTest, AFallingBodyBumpsIntoItsFloorOnceAndStays) {
  Box("floor", {0, 0}, {10, 1});
  Object& crate = Box("crate", {0, 3}).Host();
  crate.Add<Body>()->SetType(BodyType::Dynamic);
  crate.Add<Ear>();
  Steps(300);
  // Six seconds of falling and resting give one bump and no end to it, so small movements at rest
  // are not told.
  EXPECT_EQ(heard, "crate*floor ");
}

// Keeps a list of whom it touches, and acts at random from inside the calls.
class TouchKeeper : public Component {
  COMPONENT(TouchKeeper, Component)
 public:
  std::set<Collider*> touched;
  std::function<void()> act;

 protected:
  void ContactEnter(Collider& other) override {
    // Fails on a second enter without an exit between. The exit below likewise fails if there was
    // no enter.
    EXPECT_TRUE(touched.insert(&other).second);
    act();
  }
  void ContactExit(Collider& other) override {
    EXPECT_EQ(touched.erase(&other), 1u);
    act();
  }
};
DESCRIBE(TouchKeeper)

TEST_F(ContactTest, AgreeWithComparingEverythingWithEverything) {
  // A fixed seed makes the same run come out each time, so a failing round can be repeated.
  std::mt19937 dice(7);
  const auto number = [&dice](int end) { return int(dice() % unsigned(end)); };
  std::vector<Collider*> colliders(60);
  // While this is true, calls change nothing. The flag keeps the second step of a round free of
  // new changes.
  bool calm = false;
  // Declared ahead of make(), whose witnesses call it, and filled in afterwards. It is captured by
  // reference and has to be set before the first step.
  std::function<void(int)> change;
  const auto make = [&](int i) {
    Object& object = Object::Create("thing");
    object.SetLocalPosition({number(100) / 10.f, number(100) / 10.f, 0});
    if (number(3) == 0) object.SetLocalTurn(float(number(360)));
    TouchKeeper* witness = object.Add<TouchKeeper>();
    witness->act = [&] {
      if (!calm && number(20) == 0) change(number(60));
    };
    if (number(3) == 0)
      colliders[i] = object.Add<CircleCollider>();
    else
      colliders[i] = object.Add<BoxCollider>();
    colliders[i]->SetTrigger(true);
  };
  const auto forget = [&](int i) {
    // A collider that has stopped gets no exits, so its set would keep old names and fail on the
    // next enter. Its partners are told and empty their own sets.
    if (!colliders[i]->Running()) colliders[i]->Get<TouchKeeper>()->touched.clear();  // its own side hears nothing
  };
  change = [&](int i) {
    Object& object = colliders[i]->Host();
    switch (number(8)) {
      case 0:
        colliders[i]->SetEnabled(!colliders[i]->Enabled());
        break;
      case 1:
        object.SetActive(!object.ActiveSelf());
        break;
      case 2:
        // From -2 to 2, so scales of zero and mirrored shapes come up as well.
        object.SetLocalScale({number(5) - 2, number(5) - 2, 1});
        break;
      case 3:
        if (auto* box = dynamic_cast<BoxCollider*>(colliders[i])) box->SetSize({number(30) / 10.f, number(30) / 10.f});
        break;
      // Four of the eight numbers end here, so moving by up to 1 either way is the commonest
      // change.
      default:
        object.SetLocalPosition(object.LocalPosition() + glm::vec3(number(21) / 10.f - 1, number(21) / 10.f - 1, 0));
    }
    forget(i);
  };
  for (int i = 0; i < 60; ++i) make(i);
  for (int round = 0; round < 1000 && !HasFailure(); ++round) {
    for (int k = number(12); k--;) change(number(60));
    if (number(4) == 0) {
      const int i = number(60);
      colliders[i]->Host().Destroy();
      // The new collider takes over the place in the list at once, while the old one goes at the
      // end of the next frame.
      make(i);
    }
    // The first step lets witnesses change things from inside the calls, which leaves touches not
    // yet told. The second lets those arrive, and after that the sets must match exactly.
    calm = false;
    Step();
    calm = true;
    Step();
    for (Collider* one : colliders) {
      for (Collider* other : colliders) {
        // A stopped collider has no set worth comparing. It still takes its turn as the other one,
        // where it must be missing from the sets of those that run.
        if (one == other || !one->Running()) continue;
        EXPECT_EQ(one->Get<TouchKeeper>()->touched.count(other), Physics::Touching(*one, *other)) << "round " << round;
      }
    }
  }
}

}  // namespace engine
