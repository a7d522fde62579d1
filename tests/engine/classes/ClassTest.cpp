/*
 * Calls methods by name and reads and writes fields as JSON, all through the descriptions that
 * DESCRIBE gives the classes. The lantern's methods append a short text to `said`, which tells
 * which of them ran and with what arguments, while the fixture gathers the log in `log`. The tests
 * work on a RedLantern, so most of what they reach is inherited, and Lantern has a second base, so
 * pointers have to be converted on the way.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Object.h"

using namespace engine;

namespace {

// The numbers are neither consecutive nor counted from zero, so a name's place in the list can't
// pass for its value: the 1 given to Fill below means Olive, the first name.
enum class Oil { Olive = 1, Whale = 4 };

struct Wick {
  RECORD(Wick)
  float length = 1;
  Oil oil = Oil::Olive;
};
DESCRIBE(Wick, FIELDS(length, oil))

struct Lit {  // an interface beside the component's own base, which shifts where its fields lie
  virtual ~Lit() = default;
  // Lantern's description lists this method too, so a call by name has to find the Lit part of the
  // object first.
  virtual int Flames() const { return 3; }
  int padding = 0;
};

class Lantern : public Lit, public Component {
  COMPONENT(Lantern, Component)
  int uses = 2;
  std::vector<Wick> wicks;
  std::map<Oil, std::string> smells;
  std::string said;

  // Each of the four overloads leaves its own word, which shows the one that was chosen.
  void Burn() { said += "burn;"; }
  void Burn(int hours) { said += "hours " + std::to_string(hours) + ';'; }
  // to_string gives "0.500000" for 0.5, of which the first three characters are kept.
  void Burn(float share) { said += "share " + std::to_string(share).substr(0, 3) + ';'; }
  void Burn(const std::string& word) { said += "word " + word + ';'; }
  void Fill(Oil oil, bool whole) { said += std::string(NameOf(oil)) + (whole ? " whole;" : " part;"); }
  void Trim(Wick wick) { said += "wick " + std::to_string(int(wick.length)) + ';'; }
  void Drop(Object* on) { said += "on " + (on ? on->name : "nothing") + ';'; }
  void Dim(float factor) { said += "dim " + std::to_string(int(factor)) + ';'; }
  void Break() { throw std::runtime_error("glass everywhere"); }
};
// CALLS takes a name that stands for one method. Burn stands for four, so each is listed with its
// signature. SAVED_AS gives the name by which ClassInfo::Named finds the class below.
DESCRIBE(Lantern, FIELDS(uses, wicks, smells) CALLS(Fill, Trim, Drop, Dim, Break, Flames) CALL(Burn, void())
                      CALL(Burn, void(int)) CALL(Burn, void(float)) CALL(Burn, void(const std::string&))
                          SAVED_AS("world.Lantern"))

class RedLantern : public Lantern {
  COMPONENT(RedLantern, Lantern)
  int red = 1;
};
DESCRIBE(RedLantern, FIELDS(red))

class ClassTest : public testing::Test {
 protected:
  ClassTest() {
    ListenToLog([this](const LogMessage& message) { log += message.text + '\n'; });
  }
  ~ClassTest() override {
    lantern.Host().Destroy();
    Frame::RemoveDestroyed();
    // The listener holds `this` and has to go before the fixture does.
    ListenToLog({});
  }
  std::string log;
  // Members are initialised before the constructor's body, so the lantern exists before anyone
  // listens, and messages from its creation don't get into `log`.
  RedLantern& lantern = *Object::Create("lantern").Add<RedLantern>();
};

TEST_F(ClassTest, CallsByNameChooseWhatSuitsTheirArguments) {
  RecordValue wick{&Wick::StaticClass(), std::make_shared<const Wick>(Wick{7, Oil::Olive})};
  // An empty `said` marks a call that must be refused: a text for a number, an unknown name of an
  // Oil, too many arguments or an unknown method.
  const struct {
    const char* call;
    std::vector<Value> arguments;
    const char* said;
  } cases[] = {
      {"Burn", {}, "burn;"},
      {"Burn", {2}, "hours 2;"},
      {"Burn", {0.5f}, "share 0.5;"},
      {"Burn", {std::string("bright")}, "word bright;"},
      {"Dim", {2}, "dim 2;"},  // a whole number fits a float if nothing fits better
      {"Fill", {std::string("Whale"), true}, "Whale whole;"},
      {"Fill", {1, false}, "Olive part;"},
      {"Trim", {wick}, "wick 7;"},
      {"Drop", {Ref<Object>(&lantern.Host())}, "on lantern;"},
      {"Drop", {Ref<Described>(&lantern)}, "on lantern;"},
      {"Drop", {Value()}, "on nothing;"},
      {"Dim", {std::string("2")}, ""},
      {"Fill", {std::string("Water"), true}, ""},
      {"Burn", {1, 2}, ""},
      {"Shine", {}, ""},
  };
  for (const auto& one : cases) {
    // Send returns how many took the call. *one.said is the first character of the expected text,
    // which is zero for an empty one, so 0 is expected there.
    const int taken = lantern.Host().Send(OperationName(one.call), one.arguments);
    EXPECT_EQ(taken, *one.said ? 1 : 0) << one.call;
    EXPECT_EQ(std::exchange(lantern.said, {}), one.said) << one.call;
  }
  Value flames;
  EXPECT_TRUE(Call(lantern, OperationName("Flames"), {}, &flames));
  EXPECT_EQ(flames, Value(3));
  EXPECT_EQ(log, "");
  // A method that throws still counts as called. The exception ends in the log, under the object's
  // own class RedLantern and not under Lantern, which declares Break.
  EXPECT_TRUE(Call(lantern, OperationName("Break")));
  EXPECT_EQ(log, "RedLantern::Break: std::runtime_error: glass everywhere\n");
}

TEST_F(ClassTest, FieldsAreReadWrittenAndCheckedByTheirDescription) {
  const ClassInfo& type = lantern.Class();
  EXPECT_EQ(ClassInfo::Named("world.Lantern"), &Lantern::StaticClass());
  const Json good = Json::parse(R"({"enabled": true, "uses": 9, "wicks": [{"length": 2.0, "oil": "Whale"}],
                                    "smells": {"Olive": "green"}, "red": 5})");
  // Lantern begins with its Lit part, so this pointer doesn't lead to the start of the object.
  // Fields found by a plain offset from it would lie in the wrong place.
  Described& described = lantern;
  ReadRecord(&described, type, Reader(good, "good"));
  EXPECT_EQ(log, "");
  EXPECT_EQ(lantern.uses, 9);
  EXPECT_EQ(lantern.wicks.at(0).oil, Oil::Whale);
  Json written;
  WriteRecord(&described, type, written);
  EXPECT_EQ(written, good);

  const Json bad =
      Json::parse(R"({"uses": 1.5, "wicks": [{"oil": "Water"}, {"width": 1}], "smells": {"Tar": "black"}, "red": 6})");
  ReadRecord(&described, type, Reader(bad, "bad"));
  EXPECT_EQ(log,
            "bad: uses: expected a whole number\n"
            "bad: wicks/0/oil: \"Water\" is none of Olive, Whale\n"
            "bad: wicks/1/width: Wick has no such field\n"
            "bad: smells/Tar: no such name\n");
  // The refused 1.5 leaves the 9 of the first reading, and the mistakes before "red" don't keep it
  // from being read.
  EXPECT_EQ(lantern.uses, 9);
  EXPECT_EQ(lantern.red, 6);
}
}  // namespace
