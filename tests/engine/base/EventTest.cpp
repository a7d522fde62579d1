/*
 * Rings an Event whose handlers change its list, destroy a listener or the event's owner, or
 * throw, and checks who is still called. The monks' handlers, except the one that throws, append
 * their name and the hour to the shared trace. Said() hands that trace over and empties it, so
 * each expected string holds the calls since the last look, in their order. The last test uses the
 * log, itself an event, to see how failures are reported.
 */
#include <gtest/gtest.h>

#include "Allocations.h"
#include "CallTrace.h"
#include "engine/base/LogEvent.h"

using namespace engine;

namespace EventTests {

// Something whose event may destroy it.
struct Bell : Referable {
  Event<int> OnRing;
};

struct Monk : Referable {
  explicit Monk(std::string itsName) : name(std::move(itsName)) {}
  std::string name;
  // Both point at the fixture's own unique_ptrs rather than at what these hold, so a handler can
  // reset them and the test then sees them empty.
  std::unique_ptr<Bell>* bell = nullptr;
  std::unique_ptr<Monk>* other = nullptr;

  void Hear(int hour) { trace += name + std::to_string(hour) + ' '; }
  void HearOnce(int hour) {
    Hear(hour);
    (*bell)->OnRing.Remove(this, &Monk::HearOnce);
  }
  void Silence(int hour) {
    Hear(hour);
    (*bell)->OnRing.Remove(other->get(), &Monk::Hear);
  }
  void Invite(int hour) {
    Hear(hour);
    (*bell)->OnRing.Add(other->get(), &Monk::Hear);
  }
  void SendAway(int hour) {
    Hear(hour);
    other->reset();
  }
  // Destroys the event in the middle of its own call, as the bell owns it.
  void Break(int hour) {
    Hear(hour);
    bell->reset();
  }
  void Fall(int) { throw std::runtime_error("a monk fell"); }
};

class EventTest : public testing::Test {
 protected:
  EventTest() {
    // Only anna and bert get these links. carl just hears, which needs neither, and is the one
    // whom the others remove, add or destroy.
    for (auto* monk : {&anna, &bert}) (*monk)->bell = &bell, (*monk)->other = &carl;
    // Drops what earlier tests left in the trace.
    Said();
  }
  void Ring(int hour) { bell->OnRing(hour); }

  std::unique_ptr<Bell> bell = std::make_unique<Bell>();
  std::unique_ptr<Monk> anna = std::make_unique<Monk>("anna"), bert = std::make_unique<Monk>("bert"),
                        carl = std::make_unique<Monk>("carl");
};

TEST_F(EventTest, HandlersMayRemoveThemselvesAndEachOther) {
  bell->OnRing.Add(anna.get(), &Monk::HearOnce);
  bell->OnRing.Add(bert.get(), &Monk::Silence);
  bell->OnRing.Add(carl.get(), &Monk::Hear);
  Ring(1);
  EXPECT_EQ(Said(), "anna1 bert1 carl1 ");  // one that is removed meanwhile is still called
  // In the first round anna took out herself and bert took out carl, so bert alone is left. He
  // removes carl once more, which changes nothing.
  Ring(2);
  EXPECT_EQ(Said(), "bert2 ");
  bell->OnRing.Add(anna.get(), &Monk::Invite);
  Ring(3);
  EXPECT_EQ(Said(), "bert3 anna3 ");  // one that is added is not
  // By now the list holds bert, anna and carl, whom anna added while it was being called.
  bell->OnRing.Clear();
  Ring(4);
  EXPECT_EQ(Said(), "");
}

TEST_F(EventTest, AddingTwiceCallsTwiceAndRemovingTakesOutOne) {
  for (int i = 0; i < 2; ++i) bell->OnRing.Add(carl.get(), &Monk::Hear);
  Ring(1);
  EXPECT_EQ(Said(), "carl1 carl1 ");
  bell->OnRing.Remove(carl.get(), &Monk::Hear);
  // anna was never added, so this must not take out carl's second entry.
  bell->OnRing.Remove(anna.get(), &Monk::Hear);
  Ring(2);
  EXPECT_EQ(Said(), "carl2 ");
}

TEST_F(EventTest, EndsWithItsListenersAndItsOwner) {
  bell->OnRing.Add(anna.get(), &Monk::SendAway);
  bell->OnRing.Add(carl.get(), &Monk::Hear);
  bell->OnRing.Add(bert.get(), &Monk::Hear);
  Ring(1);
  // A handler that was removed is still called in the running round, but carl is destroyed before
  // his turn and must be skipped.
  EXPECT_EQ(Said(), "anna1 bert1 ");
  EXPECT_EQ(bell->OnRing.Count(), 2u);

  bell->OnRing.Clear();
  bell->OnRing.Add(anna.get(), &Monk::Break);
  bell->OnRing.Add(bert.get(), &Monk::Hear);
  Ring(2);
  // bert comes after anna in the list, but with the bell the event is gone, and the call has to
  // end there.
  EXPECT_EQ(Said(), "anna2 ");
  EXPECT_FALSE(bell);
}

TEST_F(EventTest, ForgetsWhoIsGoneEvenIfItIsNeverRaised) {
  // Each guest is a temporary that dies at the end of its statement, right after it was added.
  const auto comeAndGo = [this](int times) {
    while (times--) bell->OnRing.Add(std::make_unique<Monk>("guest").get(), &Monk::Hear);
  };
  bell->OnRing.Add(anna.get(), &Monk::Hear);
  // Lets the list take the memory it needs before the counting begins.
  comeAndGo(10);
  const Allocations counter;
  comeAndGo(1000);
  // One allocation for each guest means that the list didn't grow: the places of dead listeners
  // are used again although nobody rings.
  EXPECT_EQ(counter.Count(), 1000);  // the guests themselves
  Ring(1);
  EXPECT_EQ(Said(), "anna1 ");
}

// Fails on each exception it is told of, so the report of one failure can lead to the next. It
// stores the message before it throws, which lets the test count them.
struct Scribe : Referable {
  std::vector<LogMessage> messages;
  void Write(const LogMessage& message) {
    messages.push_back(message);
    if (message.severity == Severity::Exception) throw std::runtime_error("and the ink is spilled");
  }
};

TEST_F(EventTest, AHandlerThatFailsIsReportedWithItsTraceAndTheOthersGoOn) {
  ListenToLog([](const LogMessage&) {});
  Scribe scribe;
  // Needs no Remove at the end, because an event forgets a listener that is destroyed.
  OnLogMessage().Add(&scribe, &Scribe::Write);
  bell->OnRing.Add(anna.get(), &Monk::Fall);
  bell->OnRing.Add(bert.get(), &Monk::Hear);
  Ring(1);
  ListenToLog({});
  EXPECT_EQ(Said(), "bert1 ");
  ASSERT_FALSE(scribe.messages.empty());
  EXPECT_LT(scribe.messages.size(), 10u);  // its own failures end
  EXPECT_EQ(scribe.messages[0].text, "event: std::runtime_error: a monk fell");
#ifdef __linux__
  EXPECT_NE(scribe.messages[0].trace.find("::Monk::Fall(int)"), std::string::npos) << scribe.messages[0].trace;
#endif
}
}  // namespace EventTests
