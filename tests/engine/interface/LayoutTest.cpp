/*
 * Lays out rectangles, columns and texts on a canvas 640 wide and 360 high, with y running
 * upwards, and compares places, sizes and line counts. Make() puts a rectangle under a parent, and
 * the tests then change it or hang a Column or Text on its object. Rectangles and text measures
 * answer at once, whereas a column or a fitting text sets sizes when a frame runs or a layout is
 * asked for. The tests of drawn letters and of languages use the same canvas.
 */
#include <gtest/gtest.h>

#include "engine/content/Copy.h"
#include "engine/interface/Column.h"
#include "engine/interface/Text.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/texts/Texts.h"

using namespace engine;

class LayoutTest : public testing::Test {
 protected:
  LayoutTest() {
    screen.Add<Canvas>();
    Frame::Run();
  }
  ~LayoutTest() override {
    screen.Destroy();
    // Destroyed objects go at the end of a frame, so one more is run before the next test.
    Frame::Run();
  }
  static ScreenRect& Make(Object& parent, glm::vec2 pin, glm::vec2 at, glm::vec2 size) {
    ScreenRect& rect = *Object::Create("part", &parent).Add<ScreenRect>();
    // The pin is read from a record, as authored data would be. The pivot gets the same point, so
    // the distance in "at" runs from a point of the parent to the same point of the part.
    const Json authored = {{"pin", {pin.x, pin.y}}};
    ReadRecord(static_cast<Described*>(&rect), ScreenRect::StaticClass(), Reader(authored, "part"));
    rect.SetPivot(pin);
    rect.SetAt(at);
    rect.SetSize(size);
    return rect;
  }
  Object& screen = Object::Create("screen");
};

TEST_F(LayoutTest, ThingsArePinnedToWhatIsAroundThem) {
  ScreenRect& panel = Make(screen, {1, 0.5f}, {-10, 0}, {100, 60});
  // From the right edge 640 - 10 - 100 = 530, and from the middle 180 - 30 = 150.
  EXPECT_EQ(panel.World(), Rect::At({530, 150}, {100, 60}));
  ScreenRect& inner = Make(panel.Host(), {0, 1}, {5, -5}, {20, 10});
  // The panel's upper left corner is (530, 210). The part's own corner lies at (535, 205), and 10
  // of height bring its lower edge to 195.
  EXPECT_EQ(inner.World(), Rect::At({535, 195}, {20, 10}));
  // The panel is held at its right edge, 630, so it grows to the left and its left edge goes from
  // 530 to 430. The inner part follows by the same 100.
  panel.SetSize({200, 60});
  EXPECT_EQ(inner.World(), Rect::At({435, 195}, {20, 10}));
  inner.Host().SetPosition({435, 200, 0});  // whoever moves the object moves the rectangle
  // An object's position is its pivot, here the upper left corner: (435, 200) less the panel's
  // corner (430, 210).
  EXPECT_EQ(inner.At(), glm::vec2(5, -10));
  panel.Host().SetLocalScale(glm::vec3(2));
  EXPECT_EQ(inner.World().Size(), glm::vec2(40, 20));
  // The new parent is not scaled, but the size seen in the world stays doubled.
  inner.Host().SetParent(&screen);
  EXPECT_EQ(inner.World().Size(), glm::vec2(40, 20));
}

TEST_F(LayoutTest, AColumnSetsItsPartsUnderEachOther) {
  ScreenRect& list = Make(screen, {0, 1}, {0, 0}, {100, 10});
  ScreenRect* parts[3];
  for (ScreenRect*& part : parts) part = &Make(list.Host(), {0.5f, 0.5f}, {0, 0}, {30, 20});
  Column& column = *list.Host().Add<Column>();
  column.gap = 5;
  column.fits = true;
  Frame::Run();
  // Three parts of 20 and two gaps of 5 make 70. The width is left alone, and the parts are
  // stretched to it.
  EXPECT_EQ(list.Size(), glm::vec2(100, 70));
  EXPECT_EQ(parts[2]->World(), Rect::At({0, 290}, {100, 20}));

  parts[1]->Host().SetActive(false);
  parts[0]->Host().SetSiblingIndex(2);
  Canvas::UpdateLayout(list.Host());  // at once
  // A part that is switched off takes neither height nor gap: 20 + 5 + 20 = 45. By the new order
  // part 2 is on top at 360, and part 0 begins 25 lower.
  EXPECT_EQ(list.Size().y, 45);
  EXPECT_EQ(parts[2]->World().high.y, 360);
  EXPECT_EQ(parts[0]->World().high.y, 335);
}

TEST_F(LayoutTest, ATextTellsItsSizeAtOnce) {
  Text& text = *Make(screen, {0, 1}, {0, 0}, {100, 50}).Host().Add<Text>();
  text.text = "one two three four five six seven";
  const int lines = text.LineCount();
  EXPECT_GT(lines, 1);
  text.Area().SetWidth(400);
  EXPECT_EQ(text.LineCount(), 1);
  EXPECT_LT(text.PreferredWidth(), 400);
  text.text += "\nand\n";
  // The break at the very end opens no third line.
  EXPECT_EQ(text.LineCount(), 2);

  struct Case {
    const char *marked, *same;
  };
  // Known tags take no room, not even a closing one that was never opened.
  for (const Case& one : {Case{"<color=#ff0000>red</color> <color=blue>sky</color>", "red sky"},
                          Case{"<size=12>a</size><voffset=3px>b</voffset>", "ab"}, Case{"</color>end", "end"}})
    EXPECT_EQ(text.PreferredWidth(one.marked), text.PreferredWidth(one.same)) << one.marked;
  EXPECT_EQ(text.PreferredWidth("a<space=10>"), text.PreferredWidth("a") + 10);
  // A lone "<" and an unknown tag are written out as letters, so they do take room.
  EXPECT_GT(text.PreferredWidth("a < b <nothing>"), text.PreferredWidth("a < b "));
  text.rich = false;
  EXPECT_GT(text.PreferredWidth("<color=blue>sky"), text.PreferredWidth("sky"));

  // Without blanks these still break.
  text.text = "罪は静かに守られ、罪は静かに守られ";
  text.Area().SetWidth(text.PreferredWidth() * 0.6f);
  EXPECT_EQ(text.LineCount(), 2);
  text.text = "罪「罪罪";
  text.Area().SetWidth(text.PreferredWidth("罪罪"));
  // An opening bracket may not end a line. It goes down with the letter after it, which leaves the
  // first letter alone and pushes the last one to a third line. Breaking after the bracket would
  // have needed two.
  EXPECT_EQ(text.LineCount(), 3);
  text.fits = true;
  Frame::Run();
  EXPECT_EQ(text.Area().Size().y, text.PreferredHeight());
}

TEST_F(LayoutTest, EvenLinesLeaveNoWordAloneAndBreakNone) {
  const TextLines::Style even{.font = "Forum-Regular", .size = 14, .even = true};
  TextLines lines;
  lines.Set("The clapper hangs free. High above, a gate opens.", even, 256);
  ASSERT_EQ(lines.Lines().size(), 2u);
  EXPECT_GT(lines.Lines()[1].width, lines.Lines()[0].width * 0.7f);
  // Evening out the widths would call for a break inside the long word, yet it must arrive whole
  // on the second line.
  lines.Set("An incomprehensibility", even, 120);
  ASSERT_EQ(lines.Lines().size(), 2u);
  EXPECT_EQ(lines.Runs().back().text, "incomprehensibility");
}

TEST_F(LayoutTest, NoLineBeginsWithAPerCentSign) {
  TextLines lines;
  lines.Set("un 50 % más", {.font = "Forum-Regular", .size = 14}, 40);
  // Without a break the loop below would prove nothing. It looks at the start of each run, and so
  // at the start of each line.
  ASSERT_GT(lines.Lines().size(), 1u);
  for (const TextLines::Run& run : lines.Runs()) EXPECT_NE(run.text.front(), '%');
}

// Half a pixel lower, a row of the letters would be lost.
TEST_F(LayoutTest, LettersStayWholeInARectangleOfOddHeight) {
  Window::OpenOffscreen({640, 360});
  Text& text = *Make(screen, {0.5f, 0.5f}, {0, 0}, {170, 20}).Host().Add<Text>();
  text.text = "Yes";
  text.size = 14;
  // Draws the text at a given height and returns the rows of the picture that hold a byte other
  // than 0 or 255, as the soft edges of letters do. Where a row lay is not kept, so the letters
  // may move up or down as a whole, but their rows must stay equal.
  const auto rows = [&](float height) {
    text.Area().SetSize({170, height});
    Frame::Run();
    const Pixels picture = Window::Picture();
    std::vector<std::vector<unsigned char>> inked;
    for (int y = 0; y < picture.size.y; ++y)
      if (std::vector row(picture.At(0, y), picture.At(0, y) + size_t(picture.size.x) * 4);
          std::ranges::any_of(row, [](unsigned char part) { return part > 0 && part < 255; }))
        inked.push_back(row);
    return inked;
  };
  const auto letters = rows(20);
  EXPECT_FALSE(letters.empty());
  // Around a fixed middle, a height of 19 puts the edges on half pixels, 9.5 to either side.
  for (const float height : {18.f, 19.f, 21.f}) EXPECT_TRUE(rows(height) == letters) << height;
  Window::Close();
}

TEST_F(LayoutTest, ATermFollowsTheLanguageUntilSomethingElseIsWritten) {
  Text& label = *Make(screen, {0, 1}, {0, 0}, {100, 50}).Host().Add<Text>();
  // Switched off first, so that the term below does not start before its text is written. It is
  // looked up when the label is switched on.
  label.Host().SetActive(false);
  Text& term = *Object::Create("term", &label.Host()).Add<Text>();
  term.text = "UI_Example/RELICS";
  label.Host().SetActive(true);
  EXPECT_EQ(term.text, "Relics");
  // The copy is taken when the text already reads "Relics", and must still know which term it came
  // from.
  Text& copy = *Copy(term.Host(), &screen).Get<Text>();
  Texts::SetLanguage("es");
  EXPECT_EQ(term.text, "Reliquias");
  EXPECT_EQ(copy.text, "Reliquias");
  // Writing over the term ends its tie to the language, so the next change leaves it alone.
  term.text = "Huesos";
  Texts::SetLanguage("en");
  EXPECT_EQ(term.text, "Huesos");
}
