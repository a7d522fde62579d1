/*
 * Moves a Lift by tweens and compares both its values and the marks that their callbacks write
 * into heard, in order. A frame lasts 1/60 second, so the frame counts are times: 15 frames are a
 * quarter of a second. Heard empties the string as it reads it, so each check covers only what
 * came since the one before. Clock settings are static and shared, and the destructor restores
 * them.
 */
#include <gtest/gtest.h>

#include "engine/math/Curve.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/tween/Tween.h"

using namespace engine;

namespace {

// A lift that writes down what its tweens tell it.
class Lift : public Component {
  COMPONENT(Lift, Component)
  float radius = 0;
  std::string heard;
  Tween tween;

  void Began() { heard += "<"; }
  void Loop() { heard += "."; }
  void Done() { heard += ">"; }
  void Rewound() { heard += "|"; }
  void Bell() { heard += "!"; }
  void KillsItself() {
    heard += "k";
    tween.Kill();
  }
  void StartsAnew() {
    // Writes n if the handle is already empty when the tween reports its completion, which is what
    // the test expects. The next line can then store a new tween in it from inside the callback.
    heard += tween ? "x" : "n";
    tween = Tween::MoveY(Host(), 0, 1);
  }
  Sequence Rides() {
    // The coroutine goes on after onComplete was called, hence \">w\".
    co_await Tween::MoveX(Host(), 1, 0.1f, {.onComplete = {this, &Lift::Done}});
    heard += "w";
  }
  TweenOptions All() {
    // Linear, so that expected values follow from the share of time gone by.
    return {.ease = Ease::Linear,
            .onStart = {this, &Lift::Began},
            .onLoop = {this, &Lift::Loop},
            .onComplete = {this, &Lift::Done},
            .onRewound = {this, &Lift::Rewound}};
  }
  Tween Grow(float to, float seconds, const TweenOptions& options) {
    return Tween::Value(
        this, [this] { return radius; }, [this](float now) { radius = now; }, to, seconds, options);
  }
};
DESCRIBE(Lift)

class TweenTest : public testing::Test {
 protected:
  ~TweenTest() override {
    Time::scale = 1;
    Tween::byRealTime = false;
    // A test may have destroyed the lift itself, and the Ref is then empty.
    if (lift) lift->Host().Destroy();
    Frames(1);
  }
  static void Frames(int count) {
    while (count--) Frame::Run();
  }
  std::string Heard() { return std::exchange(lift->heard, {}); }
  float X() { return lift->Position().x; }
  float Y() { return lift->Position().y; }
  Ref<Lift> lift = Object::Create("lift").Add<Lift>();
};

TEST_F(TweenTest, TwoAxesOfOneObjectMoveSideBySide) {
  Object& object = lift->Host();
  Tween across = Tween::MoveX(object, 6, 1, lift->All());
  Tween up = Tween::MoveY(object, 3, 0.5f, {.ease = Ease::InQuad});
  EXPECT_TRUE(Tween::Moves(object));
  Frames(15);
  EXPECT_NEAR(X(), 1.5f, 1e-4);
  // Half of its 0.5 seconds are over, and InQuad squares that: 0.5 * 0.5 * 3 = 0.75. Across, a
  // quarter of 6 gives 1.5.
  EXPECT_NEAR(Y(), 0.75f, 1e-4);
  Frames(15);
  EXPECT_FALSE(up);
  EXPECT_TRUE(across);
  across.Kill();
  EXPECT_FALSE(Tween::Moves(object));
  Frames(5);
  EXPECT_NEAR(X(), 3, 1e-4);
  // Kill leaves the object where it stands, here at 3, and doesn't call onComplete.
  EXPECT_EQ(Heard(), "<");

  Tween::MoveX(object, 6, 1, lift->All());
  Tween::MoveY(object, 9, 1, {.loops = kEndless});
  Frames(1);
  const float stood = Y();
  // Both tweens are counted, but an endless one has no end to go to, so Y stays where it was.
  // Completing early calls onComplete without onLoop.
  EXPECT_EQ(Tween::Complete(object), 2);
  EXPECT_EQ(X(), 6);
  EXPECT_EQ(Y(), stood);
  EXPECT_EQ(Heard(), "<>");
}

TEST_F(TweenTest, NoSecondsCompleteInsideTheCall) {
  // With no time to take, it runs through its callbacks before returning, and the handle it
  // returns is already empty.
  EXPECT_FALSE(Tween::MoveX(lift->Host(), 4, 0, lift->All()));
  EXPECT_EQ(X(), 4);
  EXPECT_EQ(Heard(), "<.>");

  TweenSequence sequence(lift);
  sequence.Then(TweenPart::MoveX(lift->Host(), 5, 0));
  sequence.Call({lift.Get(), &Lift::Bell});
  EXPECT_FALSE(sequence.Start(lift->All()));
  EXPECT_EQ(X(), 5);
  EXPECT_EQ(Heard(), "<!.>");
}

TEST_F(TweenTest, StartsFromWhereItStandsWhenItsDelayIsOver) {
  TweenOptions options = lift->All();
  options.delay = 0.1f;
  Tween::MoveX(lift->Host(), 10, 0.5f, options);
  Frames(5);
  EXPECT_EQ(Heard(), "");
  lift->SetPosition({8, 0, 0});
  // One more frame ends the delay of six. Only then is the start read, so the lift goes from 8 to
  // 10 and is at 9 after half of its 30 frames.
  Frames(1 + 15);
  EXPECT_NEAR(X(), 9, 1e-4);
  EXPECT_EQ(Heard(), "<");
}

TEST_F(TweenTest, LoopsThereAndBackAndBackwards) {
  TweenOptions options = lift->All();
  options.loops = 2;
  options.loopType = LoopType::Yoyo;
  lift->Grow(1, 0.5f, options);
  Frames(45);
  // After 0.75 seconds the second loop is halfway back from 1 to 0.
  EXPECT_NEAR(lift->radius, 0.5f, 1e-4);
  Frames(15);
  EXPECT_NEAR(lift->radius, 0, 1e-4);
  EXPECT_EQ(Heard(), "<..>");

  Tween tween = lift->Grow(1, 0.5f, lift->All());
  tween.SetSpeed(2);
  Frames(10);
  tween.PlayBackwards();
  Frames(5);
  // Ten frames at double speed cover 1/3 of a second, which is 2/3 of the way. Five frames back
  // take off 1/3 of it.
  EXPECT_NEAR(lift->radius, 1 / 3.f, 1e-4);
  Frames(5);
  EXPECT_EQ(lift->radius, 0);
  EXPECT_EQ(Heard(), "<|");
  // A tween that was rewound stays alive without playing, so it can be sent forward again. It
  // doesn't report a second start then.
  EXPECT_TRUE(tween);
  EXPECT_FALSE(tween.Playing());
  tween.PlayForward();
  Frames(15);
  EXPECT_EQ(lift->radius, 1);
  EXPECT_EQ(Heard(), ".>");
}

TEST_F(TweenTest, CallbacksMayEndOrReplaceIt) {
  TweenOptions options = lift->All();
  options.loops = kEndless;
  options.onLoop = {lift.Get(), &Lift::KillsItself};
  lift->tween = Tween::MoveX(lift->Host(), 1, 0.1f, options);
  Frames(30);
  EXPECT_EQ(Heard(), "<k");

  lift->tween = Tween::MoveX(lift->Host(), 2, 0.1f, {.onComplete = {lift.Get(), &Lift::StartsAnew}});
  Frames(10);
  EXPECT_EQ(Heard(), "n");
  // The new tween, which takes a second, has outlived the completion of the one that made it.
  EXPECT_TRUE(lift->tween);
  lift->Start(lift->Rides());
  Frames(10);
  EXPECT_EQ(Heard(), ">w");
}

TEST_F(TweenTest, ASequencePlaysItsPartsInTurn) {
  TweenSequence sequence(lift);
  Object& object = lift->Host();
  sequence.Then(TweenPart::MoveX(object, 2, 0.1f, {.ease = Ease::Linear}));
  // Runs beside the move and is longer, so the following wait begins at 0.2 seconds. The bell
  // comes at 0.3 and the move back ends at 0.4, which makes 24 frames a loop. A turn to 350 takes
  // the short way, through -5 to -10.
  sequence.With(TweenPart::Turn(object, 350, 0.2f, {.ease = Ease::Linear}));
  sequence.Wait(0.1f);
  sequence.Call({lift.Get(), &Lift::Bell});
  sequence.Then(TweenPart::MoveX(object, 0, 0.1f, {.ease = Ease::Linear}));
  TweenOptions options = lift->All();
  options.loops = 2;
  Tween tween = sequence.Start(options);
  EXPECT_TRUE(Tween::Moves(object));
  // The second loop starts again from the first positions, so the same numbers hold. Only the
  // marks differ: the start is heard in the first, the completion in the last.
  for (const char* heard : {"<!.", "!.>"}) {
    Frames(6);
    EXPECT_NEAR(X(), 2, 1e-4);
    EXPECT_NEAR(object.Turn(), -5, 1e-3);
    Frames(11);
    EXPECT_NEAR(X(), 2, 1e-4);
    Frames(4);
    EXPECT_NEAR(X(), 1, 1e-4);
    Frames(3);
    EXPECT_EQ(Heard(), heard);
  }
  EXPECT_FALSE(tween);
  tween = sequence.Start(lift->All());
  tween.Complete();
  EXPECT_EQ(X(), 0);
  EXPECT_NEAR(object.Turn(), -10, 1e-3);
  // Completed before any frame ran, the sequence jumps to its end values without ringing the bell
  // or reporting a start.
  EXPECT_EQ(Heard(), ">");
}

TEST_F(TweenTest, OutlivesASwitchedOffObjectAndEndsWithADestroyedOne) {
  Tween::MoveX(lift->Host(), 6, 0.1f, lift->All());
  lift->Host().SetActive(false);
  Frames(6);
  EXPECT_EQ(X(), 6);
  EXPECT_EQ(Heard(), "<.>");
  Tween tween = lift->Grow(1, 0.1f, lift->All());
  // A listener that lives on shows that a tween whose object is destroyed ends without onComplete.
  const Ref<Lift> listener = Object::Create("listener").Add<Lift>();
  Tween::MoveX(lift->Host(), 0, 0.1f, listener->All());
  lift->Host().Destroy();
  Frames(10);
  EXPECT_FALSE(tween);
  EXPECT_EQ(listener->heard, "");
  listener->Host().Destroy();
}

TEST_F(TweenTest, RunsOnTheClockThatWasChosenWhenItWasMade) {
  Time::scale = 0;
  lift->Grow(1, 0.1f, {});
  Tween::MoveX(lift->Host(), 1, 0.1f, {.realTime = true});
  Tween::byRealTime = true;
  Tween::MoveY(lift->Host(), 1, 0.1f);
  // Set back before the first frame: the tween made in between keeps the real clock, while the
  // scaled one stands still at scale 0.
  Tween::byRealTime = false;
  Frames(6);
  EXPECT_EQ(X(), 1);
  EXPECT_EQ(Y(), 1);
  EXPECT_EQ(lift->radius, 0);
}

TEST_F(TweenTest, ColourAlphaAndSizeOfWhatIsSeen) {
  auto& renderer = *lift->Host().Add<SpriteRenderer>();
  Tween::Colour(renderer, {1, 0, 0, 0.5f}, 0.2f, {.ease = Ease::Linear});
  Tween::Size(renderer, {3, 1}, 0.2f, {.ease = Ease::Linear});
  Frames(6);
  // Halfway through, green has gone from 1 to 0.5, alpha from 1 to 0.75 and the width from 1 to 2.
  EXPECT_NEAR(renderer.colour.g, 0.5f, 1e-4);
  EXPECT_NEAR(renderer.colour.a, 0.75f, 1e-4);
  EXPECT_NEAR(renderer.size.x, 2, 1e-4);
  EXPECT_EQ(Tween::Kill(renderer), 2);
  Tween::Alpha(renderer, 0, 0);
  EXPECT_EQ(renderer.colour.a, 0);
  EXPECT_NEAR(renderer.colour.g, 0.5f, 1e-4);
}

TEST_F(TweenTest, IsFoundByItsId) {
  lift->Grow(1, 1, {.id = "Deceleration"});
  EXPECT_TRUE(Tween::Running("Deceleration"));
  EXPECT_EQ(Tween::Kill("Acceleration"), 0);
  // An id is found by its text, so a string built elsewhere matches the literal.
  EXPECT_EQ(Tween::Kill(std::string("Deceleration")), 1);
  EXPECT_FALSE(Tween::Running(*lift));
}

TEST_F(TweenTest, APunchSwingsOutAndComesBack) {
  float low = 0, high = 0;
  const auto swing = [&](float elasticity) {
    low = high = 0;
    Tween::PunchPosition(lift->Host(), {1, 0, 0}, 0.5f, 4, elasticity);
    while (Tween::Moves(lift->Host())) {
      Frames(1);
      low = std::min(low, X());
      high = std::max(high, X());
    }
    EXPECT_NEAR(X(), 0, 1e-4);
  };
  swing(1);
  EXPECT_GT(high, 0.5f);
  EXPECT_LT(low, -0.1f);
  swing(0);
  // With no elasticity the punch swings to one side only and doesn't pass its starting point.
  EXPECT_EQ(low, 0);
}

TEST(EaseTest, EveryEaseLeadsFromStartToEnd) {
  // Relies on the order of the enum: Linear first, then the eases in threes with the one for both
  // ways last, and InOutBounce at the end.
  for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
    const Easing easing{Ease(i)};
    SCOPED_TRACE(NameOf(Ease(i)));
    EXPECT_NEAR(easing.At(0.0001f), 0, 0.02f);
    EXPECT_NEAR(easing.At(0.9999f), 1, 0.02f);
    if (i % 3 == 0) {
      EXPECT_NEAR(easing.At(0.5f), 0.5f, 1e-4);  // Linear and all that ease both ways
    }
  }
  EXPECT_NEAR(Easing(Ease::InQuad).At(0.5f), 0.25f, 1e-5);
  EXPECT_NEAR(Easing(Ease::OutCubic).At(0.5f), 0.875f, 1e-5);
  EXPECT_GT(Easing(Ease::OutBack).At(0.7f), 1.05f);
  EXPECT_GT(Easing(Ease::OutBack, 3).At(0.7f), Easing(Ease::OutBack).At(0.7f));
  EXPECT_GT(Easing(Ease::OutElastic).At(0.15f), 1.2f);
  // The first bounce reaches the end value at 4/11 of the time.
  EXPECT_NEAR(Easing(Ease::OutBounce).At(4 / 11.f), 1, 1e-4);
  const Curve authored = Curve::Linear(0, 1, 1, 0);
  EXPECT_NEAR(Easing(authored).At(0.25f), 0.75f, 1e-5);
}
}  // namespace
