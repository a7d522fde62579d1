/*
 * Builds controls under one object, selects, moves, submits and types at them, and compares what
 * they report. Witness and Listener append short marks to a shared trace in the order they are
 * called, and Said() hands out the marks gathered since the last time, so a Said() whose result is
 * dropped just clears them. Calls on Interface act at once, while what is given to Input is felt
 * when the next frame runs.
 */
#include <gtest/gtest.h>

#include "CallTrace.h"
#include "engine/interface/Controls.h"
#include "engine/interface/Interface.h"
#include "engine/scene/Frame.h"

using namespace engine;

namespace {

// Tells what happens to it.
class Witness : public Selectable, public SubmitHandler {
  COMPONENT(Witness, Selectable)
  Ref<Object> selectsInstead;

  void OnSelect(InterfaceEvent*) override { trace += Host().name + "+"; }
  void OnDeselect(InterfaceEvent*) override {
    // The mark goes in before the nested Select(), so the trace shows the leaving first. The
    // nested selection wins over the one under way: going from a to b with c here gives "a-c+",
    // and b hears nothing.
    trace += Host().name + "-";
    if (selectsInstead) Interface::Select(selectsInstead);
  }
  void OnSubmit(InterfaceEvent*) override { trace += Host().name + "!"; }
  void OnMove(MoveEvent* event) override {
    // The base class comes first, as it selects the neighbour. The marks of that change therefore
    // stand before this one.
    Selectable::OnMove(event);
    trace += Host().name + ">";
  }
};
DESCRIBE(Witness)

// Hears of moves beside a control.
class Listener : public Component, public MoveHandler {
  COMPONENT(Listener, Component)
  void OnMove(MoveEvent*) override { trace += "(" + Interface::Selected()->name + ")"; }
};
DESCRIBE(Listener)

class InterfaceTest : public testing::Test {
 protected:
  ~InterfaceTest() override {
    // Deselecting can still write a mark, so the trace is cleared last, after the frames in which
    // the destroyed objects go.
    Interface::Select(nullptr);
    screen.Destroy();
    Input::ReleaseAll();
    Frames(2);
    trace.clear();
  }
  static void Frames(int count) {
    while (count--) Frame::Run();
  }
  template <class T>
  T& Make(const char* name) {
    return *Object::Create(name, &screen).Add<T>();
  }

  Object& screen = Object::Create("screen");
};

TEST_F(InterfaceTest, SelectingTellsTheOldAndTheNewAtOnce) {
  Witness &a = Make<Witness>("a"), &b = Make<Witness>("b"), &c = Make<Witness>("c");
  a.Select();
  a.Select();
  EXPECT_EQ(Said(), "a+");
  a.selectsInstead = &c.Host();
  b.Select();
  EXPECT_EQ(Said(), "a-c+");
  EXPECT_TRUE(c.Selected());

  // Switched off, c stays selected but hears neither the submit nor its own deselection: the next
  // trace has no "c!" and no "c-".
  c.Host().SetActive(false);
  EXPECT_TRUE(c.Selected());  // and gets nothing
  Input::Press("UI Submit");
  Frames(1);
  a.Select();
  EXPECT_EQ(Said(), "a+");
}

TEST_F(InterfaceTest, AMoveFollowsTheNeighbourAndThenTellsWhatWasLeft) {
  Witness &a = Make<Witness>("a"), &b = Make<Witness>("b");
  a.Host().Add<Listener>();
  a.right = &b;
  a.Select();
  Frames(1);
  Said();
  Input::SetAxis("UI Horizontal", 1);
  Frames(1);
  // Selecting b happens inside a's OnMove, so "a-b+" precedes "a>". The Listener on the same
  // object comes last and already finds b selected.
  EXPECT_EQ(Said(), "a-b+a>(b)");
  Input::SetAxis("UI Horizontal", 0);
  Frames(1);

  a.Select();
  a.navigation = Selectable::Navigation::None;
  Interface::Move(MoveDirection::Right);
  EXPECT_TRUE(a.Selected());
  EXPECT_EQ(a.right, &b);  // it is kept
  Said();
}

// Selects another thing on the press that also submits.
class Opener : public Component {
  COMPONENT(Opener, Component)
  Ref<Object> opens;

 protected:
  void Tick() override {
    if (Input::Player().WentDown("UI Submit")) Interface::Select(opens);
  }
};
DESCRIBE(Opener)

TEST_F(InterfaceTest, ThePressThatLedToASelectionIsNotFeltByIt) {
  Witness &a = Make<Witness>("a"), &b = Make<Witness>("b");
  a.Select();
  Make<Opener>("opener").opens = &b.Host();
  Frames(1);
  Input::Press("UI Submit");
  // The second frame has the key still down, and b must not take that for a press either. It needs
  // a release and a new press.
  Frames(2);
  EXPECT_EQ(Said(), "a+a-b+");
  Input::Release("UI Submit");
  Frames(1);
  Input::Press("UI Submit");
  Frames(1);
  EXPECT_EQ(Said(), "b!");
}

TEST_F(InterfaceTest, ControlsHoldValues) {
  Slider& slider = Make<Slider>("slider");
  slider.Get<ScreenRect>();
  slider.Select();
  for (int i = 0; i < 3; ++i) Interface::Move(MoveDirection::Right);
  EXPECT_FLOAT_EQ(slider.Value(), 0.3f);
  slider.Set(7);
  EXPECT_EQ(slider.Value(), 1);

  Toggle& toggle = Make<Toggle>("toggle");
  Interface::Submit(toggle.Host());
  EXPECT_TRUE(toggle.On());
  Interface::Click(toggle.Host());
  EXPECT_FALSE(toggle.On());
  toggle.interactable = false;
  Interface::Click(toggle.Host());
  EXPECT_FALSE(toggle.On());
}

TEST_F(InterfaceTest, AFieldTakesTheLettersAndKeepsTheKeys) {
  InputField& field = Make<InputField>("field");
  Text& text = *field.Host().Add<Text>();
  field.shown = &text;
  // The limit counts letters, not bytes: "añ<b>" has five letters but six bytes in UTF-8, and
  // still fits.
  field.limit = 5;
  Witness& below = Make<Witness>("below");
  field.down = &below;
  Interface::Click(field.Host());
  Input::Type("añ<b>");
  Input::PressKey("S");  // also leads down
  Frames(1);
  Input::ReleaseKey("S");
  EXPECT_EQ(field.Value(), "añ<b>");
  // The bar is the caret. It is in the shown text and not in Value().
  EXPECT_EQ(text.text, "añ<b>|");
  Input::Type("more");
  Frames(1);
  EXPECT_EQ(field.Value(), "añ<b>");
  const auto tap = [](const char* key) {
    // Down and up again before a frame runs, yet the tap must be felt.
    Input::PressKey(key);
    Input::ReleaseKey(key);
    Frames(2);
  };
  // The caret goes from "|añ<b>" to "a|ñ<b>", and Delete takes the whole ñ, both of its bytes. End
  // and Backspace then take the ">".
  tap("Home");
  tap("Right");
  tap("Delete");
  EXPECT_EQ(text.text, "a|<b>");
  tap("End");
  tap("Backspace");
  EXPECT_EQ(field.Value(), "a<b");
  struct Entered : Referable {
    std::string line;
    Ref<InputField> field;
    // Ends the editing from inside the field's own call. The field stays selected all the same.
    void Hear(std::string text) { line = text, field->SetEditing(false); }
  } entered;
  entered.field = &field;
  field.OnEntered.Add(&entered, &Entered::Hear);
  tap("Return");
  EXPECT_EQ(entered.line, "a<b");
  EXPECT_FALSE(field.IsEditing());
  EXPECT_TRUE(field.Selected());
}
}  // namespace
