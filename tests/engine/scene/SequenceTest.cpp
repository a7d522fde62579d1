/*
 * Checks sequences, coroutines that run at once up to their first wait and are then continued by
 * the frames. The sequences of Performer write single letters into the shared trace, so an
 * expected text shows how far each came, in which order and in which frame. The tests stop,
 * restart, keep and nest them, let them throw, and destroy the objects they belong to. Delayed
 * calls by name follow the same clock.
 */
#include <gtest/gtest.h>

#include "CallTrace.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequences.h"

using namespace engine;

namespace {

static void Say(const char* text) { trace += text; }

// Says its text when the frame that holds it is freed.
struct Farewell {
  const char* text;
  explicit Farewell(const char* itsText) : text(itsText) {}
  ~Farewell() { Say(text); }
};

class Performer : public Component {
  COMPONENT(Performer, Component)
  SequenceHandle run;
  Sequence kept;
  int rounds = 0;
  bool go = false;

  // Taken by value, so that the text lives in the coroutine's frame: a reference to the caller's
  // temporary would dangle after the first wait.
  Sequence Plain(std::string text) {
    Say("1");
    co_await Seconds(0.05);
    Say(text.c_str());
  }
  Sequence StopsItself() {
    Farewell farewell("~");
    co_await NextFrame();
    // Stopping from within does not cut the code off here. It runs on to its next wait and ends
    // there, even though that wait would be over at once.
    run.Stop();
    Say("b");
    co_await Until([] { return true; });
    Say("X");
  }
  Sequence StopsItselfBeforeInner() {
    co_await NextFrame();
    run.Stop();
    Say("b");
    // The stop takes effect at this wait, before Inner has said its "i".
    co_await Inner();
    Say("X");
  }
  Sequence Inner() {
    Say("i");
    co_await NextFrame();
    Say("j");
  }
  Sequence Outer() {
    Say("o");
    co_await Inner();
    Say("p");
    co_await Inner();
    Say("q");
  }
  Sequence DestroysHost() {
    Farewell farewell("~");
    co_await NextFrame();
    Host().Destroy();
    Say("k");
    // Written after Destroy on purpose: the component must still be there until the sequence
    // reaches its next wait.
    rounds = 7;
    co_await NextFrame();
    Say("X");
  }
  Sequence DestroysHostInside() {
    Farewell farewell("!");
    co_await DestroysHost();
    Say("X");
  }
  Sequence SwitchesHostOff() {
    Farewell farewell("~");
    co_await NextFrame();
    Host().SetActive(false);
    Say("k");
    co_await NextFrame();
    Say("X");
  }
  Sequence StartsAnew() {
    Say("<");
    co_await NextFrame();
    Say(">");
    // Replaces the sequence held in run, which is this one. The new one says its "<" within the
    // call, and the old one still runs to its end.
    if (++rounds < 3) Start(StartsAnew(), run);
    Say(".");
  }
  Sequence StartsAnewAtOnce() {
    Say("<");
    // Calls itself within Start, so three of them lie inside one another before the first gets
    // past this line.
    if (++rounds < 3) Start(StartsAnewAtOnce(), run);
    Say(">");
    if (rounds == 3) co_await NextFrame();
    rounds = 9;
  }
  Sequence Ticks() {
    for (;;) {
      co_await Seconds(0.1);
      Say("t");
    }
  }
  Sequence Throws() {
    // Waits first, so that the exception comes up in a frame and not within Start.
    co_await NextFrame();
    throw std::runtime_error("in a sequence");
  }
  Sequence Catches() {
    try {
      // An exception in the inner sequence comes out of the wait for it and can be caught here;
      // the second one below is not caught and ends this sequence.
      co_await Throws();
    } catch (const std::exception&) {
      Say("c");
    }
    co_await Throws();
    Say("X");
  }
  Sequence WaitsFor(SequenceHandle other) {
    co_await other;
    Say("w");
  }
  Sequence Asks() {
    co_await Until([this] {
      Say("?");
      return go;
    });
    Say("!");
  }
  Sequence Nothing() { co_return; }
  Sequence ManyInARow() {
    // Each of these ends without waiting. If every one went a level deeper into the stack, 100000
    // of them would overflow it.
    for (int i = 0; i < 100000; ++i) co_await Nothing();
    Say("L");
  }
  void Knock() { Say("k"); }
};
DESCRIBE(Performer, CALLS(Knock))

class SequenceTest : public testing::Test {
 protected:
  SequenceTest() {
    trace.clear();
    ListenToLog([this](const LogMessage& message) { log.push_back(message.text); });
  }
  ~SequenceTest() override {
    performer->Host().Destroy();
    Frame::Run();
    ListenToLog({});
  }
  static Performer* Make() { return Object::Create("performer").Add<Performer>(); }
  static void Frames(int count) {
    while (count--) Frame::Run();
  }
  std::vector<std::string> log;
  // Made before the body of the constructor runs, thus before the trace is cleared and the log is
  // listened to.
  Ref<Performer> performer = Make();
};

TEST_F(SequenceTest, RunsAtOnceAndThenWhenItsWaitIsOver) {
  performer->Start(performer->Plain("x"));
  EXPECT_EQ(Said(), "1");
  // The wait of 0.05 seconds is over in the third frame, as it is at sixty frames a second.
  Frames(2);
  EXPECT_EQ(Said(), "");
  Frames(1);
  EXPECT_EQ(Said(), "x");

  performer->Start(performer->Outer());
  Frames(1);
  // Start gives "oi". The frame ends the first Inner with "j", and Outer goes on in that same
  // frame with "p" and the next "i".
  EXPECT_EQ(Said(), "oijpi");
  Frames(1);
  EXPECT_EQ(Said(), "jq");

  performer->Start(performer->Asks());
  performer->go = true;
  Frames(1);
  // Asked once within Start and once in the frame. The backslash keeps the three characters from
  // being read as a trigraph.
  EXPECT_EQ(Said(), "?\?!");
  performer->Start(performer->Asks());
  EXPECT_EQ(Said(), "?!");
  performer->Start(performer->ManyInARow());
  EXPECT_EQ(Said(), "L");
}

TEST_F(SequenceTest, MayStopItselfRestartItselfOrRemoveItsHost) {
  // The sequence uses run only after its first wait, by which time this assignment has been made.
  performer->run = performer->Start(performer->StopsItself());
  Frames(3);
  EXPECT_EQ(Said(), "b~");
  performer->run = performer->Start(performer->StopsItselfBeforeInner());
  Frames(3);
  EXPECT_EQ(Said(), "b");

  performer->Start(performer->StartsAnew(), performer->run);
  Frames(5);
  // The start gives "<", the first two frames "><." each, and the third ">." since rounds has then
  // reached 3.
  EXPECT_EQ(Said(), "<><.><.>.");
  EXPECT_FALSE(performer->run.Running());
  performer->rounds = 0;
  performer->Start(performer->StartsAnewAtOnce(), performer->run);
  EXPECT_EQ(Said(), "<<<>>>");
  // The Starts return from the inside out, yet run must not end up with one that has finished.
  EXPECT_TRUE(performer->run.Running());

  Ref<Performer> other = Make();
  other->Start(other->DestroysHostInside());
  Frames(2);
  // The inner sequence is freed before the one that waits for it.
  EXPECT_EQ(Said(), "k~!");
  EXPECT_FALSE(other);
  other = Make();
  other->Start(other->SwitchesHostOff());
  Frames(1);
  // Switching the host on again does not bring back a sequence that ended when it was switched
  // off.
  other->Host().SetActive(true);
  Frames(2);
  EXPECT_EQ(Said(), "k~");
  other->Host().Destroy();
}

TEST_F(SequenceTest, AKeptOneGoesOnWhereItStood) {
  performer->kept = performer->Ticks();
  performer->run = performer->Resume(performer->kept);
  Frames(7);
  EXPECT_EQ(Said(), "t");
  performer->run.Stop();
  Frames(20);
  EXPECT_EQ(Said(), "");
  performer->Resume(performer->kept);
  // Resuming goes straight on behind the wait it stood in, so the "t" comes within the call.
  EXPECT_EQ(Said(), "t");
  // Emptying the owner ends the sequence even while it is being run.
  performer->kept = {};
  Frames(20);
  EXPECT_EQ(Said(), "");
}

TEST_F(SequenceTest, WaitingForAStartedOneDoesNotOwnIt) {
  SequenceHandle ticks = performer->Start(performer->Ticks());
  performer->Start(performer->WaitsFor(ticks)).Stop();
  EXPECT_TRUE(ticks.Running());
  const SequenceHandle waits = performer->Start(performer->WaitsFor(ticks));
  ticks.Stop();
  Frames(1);
  // Being stopped counts as an end too, so the one waiting goes on.
  EXPECT_EQ(Said(), "w");
  EXPECT_FALSE(waits.Running());
}

TEST_F(SequenceTest, AnExceptionEndsItAndIsReportedOnce) {
  performer->Start(performer->Throws());
  performer->Start(performer->Catches());
  Frames(3);
  EXPECT_EQ(Said(), "c");
  // One from Throws by itself and one from the second wait in Catches; the caught one is not
  // reported.
  ASSERT_EQ(log.size(), 2u);
  EXPECT_NE(log[0].find("in a sequence"), std::string::npos);
}

TEST_F(SequenceTest, AMemberFunctionEndsWithItsObjectWhateverItRunsOn) {
  const Ref<Performer> host = Make();
  host->Start(performer->Ticks());
  // The host lives on, but the sequence uses the performer as its this, so it has to end with the
  // performer.
  performer->Host().Destroy();
  Frames(20);
  EXPECT_EQ(Said(), "");
  host->Host().Destroy();
  // The fixture's destructor needs a performer to destroy.
  performer = Make();
}

TEST_F(SequenceTest, DelayedCallsAddUpAndAreCancelledByName) {
  const OperationName knock("Knock");
  performer->CallAfter(0.02f, knock);
  performer->CallAfter(0.02f, knock);
  performer->CallEvery(0.05f, 0.05f, knock);
  Frames(2);
  EXPECT_EQ(Said(), "kk");
  Frames(4);
  // The repeated call falls due every third frame, here in the third and the sixth.
  EXPECT_EQ(Said(), "kk");
  performer->CancelCalls(knock);
  Frames(10);
  EXPECT_EQ(Said(), "");
}
}  // namespace
