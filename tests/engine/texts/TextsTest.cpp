/*
 * Checks how Texts finds a text by term and language, and how it tells of a change of language.
 * The fixture gathers log messages in said and counts the changes. Texts keeps its language from
 * test to test, so the destructor puts it back.
 */
#include <gtest/gtest.h>

#include "engine/texts/Texts.h"

using namespace engine;

// A text, or what stands in its place.
static std::string Read(const std::string* text) { return text ? *text : "nothing"; }

class TextsTest : public testing::Test, public Referable {
 protected:
  TextsTest() {
    ListenToLog([this](const LogMessage& message) { said += message.text; });
    Texts::OnLanguageChanged.Add(this, &TextsTest::Changed);
  }
  ~TextsTest() override {
    Texts::SetLanguage("en");
    // The listener holds this fixture, so it must be gone before the fixture is.
    ListenToLog({});
  }
  void Changed() { ++changes; }
  int changes = 0;
  std::string said;
};

TEST_F(TextsTest, AMissingTextIsNotAnEmptyOne) {
  LanguageSource* const source = Texts::AddSource("../../tests/engine/texts/Fixture");
  ASSERT_TRUE(source);
  EXPECT_TRUE(said.ends_with("Words.json: DIALOG/NUN_3/xx: there is no such language")) << said;
  EXPECT_EQ(Texts::AddSource("../../tests/engine/texts/Fixture"), source);
  EXPECT_EQ(Texts::AddSource("Nowhere"), nullptr);

  EXPECT_TRUE(Texts::SetLanguage("es"));
  EXPECT_EQ(Read(Texts::Find("DIALOG/NUN_0")), "Buenas noches.");
  EXPECT_EQ(Read(Texts::Find("DIALOG/NUN_1")), "");
  // The term exists in English only. Find doesn't fall back to another language, while HasTerm
  // below is content with a text in any.
  EXPECT_EQ(Read(Texts::Find("DIALOG/NUN_2")), "nothing");
  EXPECT_EQ(Read(Texts::Find("DIALOG/NUN_2", "en")), "Only here.");
  EXPECT_TRUE(source->HasTerm("DIALOG/NUN_2"));
  EXPECT_FALSE(source->HasTerm("DIALOG/NUN_9"));

  // The main source is asked first, the others for what it lacks.
  EXPECT_EQ(Read(Texts::Find("UI/DISABLED_TEXT", "en")), "Disabled");
  EXPECT_EQ(Read(Texts::Find("UI/DISABLED_TEXT", "ru")), "Выключено");
}

TEST_F(TextsTest, AChangeOfLanguageIsTold) {
  EXPECT_EQ(Texts::Current().code, "en");
  EXPECT_TRUE(Texts::SetLanguage("es"));
  EXPECT_TRUE(Texts::SetLanguage("es"));
  EXPECT_FALSE(Texts::SetLanguage("tlh"));
  EXPECT_EQ(Texts::Current().name, "Spanish");
  // Three calls make one change: the second asks for the language already set, and the third is
  // refused and leaves Spanish in place.
  EXPECT_EQ(changes, 1);
}
