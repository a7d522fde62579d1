/*
 * Builds objects and data from JSON files written by each test, and checks copies, references and
 * the messages about mistakes. A template may be like another and change parts of it, and Copy
 * makes living objects of it, whose Lamps write to the shared trace when they wake and begin.
 * ContentFolder::TakeLog hands over the messages since its last call, so a test that expects exact
 * messages needs an empty log first. The files and the loaded templates are shared by all tests,
 * which therefore use names of their own.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "CallTrace.h"
#include "ContentFolder.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/content/ObjectKey.h"
#include "engine/content/Restore.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Layers.h"

using namespace engine;

namespace {

class LampData : public DataAsset {
  DESCRIBED(LampData, DataAsset)
  float oil = 1;
  Ref<LampData> next;
  Ref<Object> moth;
};
DESCRIBE(LampData, FIELDS(oil, next, moth))

class Lamp : public Component {
  COMPONENT(Lamp, Component)
  float burnSeconds = 4;
  std::string sound;
  std::vector<Ref<Object>> lights;
  Ref<Lamp> twin;
  Ref<LampData> data;
  LayerMask shines;

 protected:
  // The sign tells whether `twin` was set by then, so a "+" proves that references are joined
  // before anything wakes.
  void Wake() override { trace += Host().name + (twin ? "+" : "-"); }
  void Begin() override { trace += "begin;"; }
};
DESCRIBE(Lamp, FIELDS(burnSeconds, sound, lights, twin, data, shines))

class Label : public Component {
  COMPONENT(Label, Component)
  std::string text;
};
DESCRIBE(Label, FIELDS(text))
static const ObjectKey label("label", {&Label::StaticClass()}, [](Object& object, const Reader& from) {
  // An object with the key "label" gets a Label from the class list above, so there is one to
  // write to even if the text names no such component.
  TypeOf<std::string>().read(&object.Get<Label>()->text, from);
});

// Needs three things that its template lacks, one in each call: a component, a child and a filled
// reference.
class Match : public Component {
  COMPONENT(Match, Component)

 protected:
  void Wake() override { Need<Label>().text = "lit"; }
  void Begin() override { Host().NeedChild("flame").SetActive(true); }
  void Tick() override { _burning->SetActive(true); }

 private:
  Ref<Object> _burning;
};
DESCRIBE(Match)

static void Write(const std::string& path, const std::string& text) {
  ContentFolder::Write("templates/" + path + ".json", text);
}

TEST(TemplateTest, BuildsOnOthersAndItsCopiesStandByThemselves) {
  // The paths in a component start at its own object: "flame/glow" goes down two levels and ".."
  // goes up to the parent. The comment within the text has to be skipped.
  Write("lamps/plain", R"({
    // a lamp and what it lights
    "tag": "Lamp", "layer": "Floor", "scale": 2,
    "Lamp": {"burnSeconds": 3, "sound": "hiss", "lights": ["flame", "flame/glow"], "twin": "flame", "shines": ["Enemy", "Default"]},
    "children": {"flame": {"at": [0, 1], "Lamp": {"twin": "..", "enabled": false}, "label": "hot", "children": {"glow": {}}}}
  })");
  // The children are in a list and so have no names of their own. Each is called after its
  // template, "plain", and states just what differs from it.
  Write("lamps/pair", R"({"children": [
    {"like": "lamps/plain", "at": [1, 0], "Lamp": {"burnSeconds": 9}},
    {"like": "lamps/plain", "at": [2, 0], "Lamp": {"twin": "../plain"}, "children": {"flame": {"label": "cold", "turn": 90}}}
  ]})");
  Object* pair = Assets::Template("lamps/pair");
  ASSERT_TRUE(pair);
  EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>());
  // Loading a template wakes nothing; only its copies live.
  EXPECT_EQ(trace, "");

  Object& copy = Copy(*pair, {10, 0, 0});
  // Parents wake before their children and the first lamp before the second. The pair itself has
  // no Lamp and writes nothing.
  EXPECT_EQ(std::exchange(trace, {}), "plain+flame+plain+flame+");
  Frame::Run();
  EXPECT_EQ(std::exchange(trace, {}), "begin;begin;");  // the flames are switched off

  ASSERT_EQ(copy.Children().size(), 2u);
  Object &first = *copy.Children()[0], &second = *copy.Children()[1];
  EXPECT_EQ(first.Get<Lamp>()->burnSeconds, 9);
  // The 9 was given for the first lamp alone, so this one keeps the 3 of its template.
  EXPECT_EQ(second.Get<Lamp>()->burnSeconds, 3);
  EXPECT_EQ(second.Get<Lamp>()->sound, "hiss");
  EXPECT_EQ(second.tag, "Lamp");
  EXPECT_EQ(second.Layer(), Layers::Find("Floor"));
  // Two names of layers give two bits, here 0 and 2.
  EXPECT_EQ(second.Get<Lamp>()->shines.bits, 0b101u);
  // Both children are called plain, and "../plain" finds the first of them. References between
  // objects of a template must lead to the same places within the copy, not back into the
  // template.
  EXPECT_EQ(second.Get<Lamp>()->twin, first.Get<Lamp>());
  EXPECT_EQ(first.Get<Lamp>()->lights[1], first.Child("flame/glow"));
  EXPECT_EQ(first.Child("flame")->Get<Lamp>()->twin, first.Get<Lamp>());
  EXPECT_EQ(first.Child("flame")->Get<Label>()->text, "hot");
  EXPECT_EQ(second.Child("flame")->Get<Label>()->text, "cold");
  // The copy is at x 10, the second lamp at 2 in it and the flame at (0, 1) in the lamp, whose
  // scale is 2: x is 10 + 2 + 0 and y is 2 * 1.
  EXPECT_EQ(second.Child("flame")->Position(), glm::vec3(12, 2, 0));
  EXPECT_NEAR(second.Child("flame")->Turn(), 90, 0.001);
  copy.Destroy();
  Frame::Run();
}

TEST(TemplateTest, ACopysFlagsAreRestoredAlsoWhereNamesAreEqual) {
  Write("lamps/switched", R"({"children": [
    {"like": "lamps/bare"}, {"like": "lamps/bare", "active": false}, {"like": "lamps/bare", "Lamp": {"enabled": false}}]})");
  Write("lamps/bare", R"({"Lamp": {}})");
  Object& original = *Assets::Template("lamps/switched");
  Object& copy = Copy(original);
  copy.SetActive(false);
  for (Object* lamp : copy.Children()) {
    // Turns each flag into the opposite of what the template says. A lamp left as it was would
    // pass even if nothing were restored.
    lamp->SetActive(!lamp->ActiveSelf());
    lamp->Get<Lamp>()->SetEnabled(!lamp->Get<Lamp>()->Enabled());
    lamp->Get<Lamp>()->burnSeconds = 1;
  }
  RestoreFlags(original, copy);
  // The template switches off child 1 and the Lamp of child 2. All three are called bare, so a
  // search by name would find the first one each time and mix up their flags.
  for (size_t i = 0; i < 3; ++i) {
    EXPECT_EQ(copy.Children()[i]->ActiveSelf(), i != 1) << i;
    EXPECT_EQ(copy.Children()[i]->Get<Lamp>()->Enabled(), i != 2) << i;
    // Only the flags go back; other fields keep what they got since.
    EXPECT_EQ(copy.Children()[i]->Get<Lamp>()->burnSeconds, 1) << i;
  }
  copy.Destroy();
  Frame::Run();
  trace.clear();
}

TEST(TemplateTest, NamesEachMistakeWithItsPlaceAndLoadsTheRest) {
  Write("broken", R"({
    "Lamp": {"burnSeconds": "long", "colour": 3, "twin": "nobody", "lights": ["flame", "smoke"], "sound": "hiss"},
    "layer": "Attic", "tag": "Cellar", "colour": 1, "Lanter": {},
    "children": {
      "flame": {"at": [1], "Lamp": {"burnSeconds": 7}, "at": [2, 2]},
      "shade": {"like": "lamps/none", "label": 4, "LampData": {}},
      "hook": 3}
  })");
  // Lacks its last brace.
  Write("cut", R"({"Lamp": {"burnSeconds": 7})");
  // Drops older messages, since the positions in the log are compared below.
  ContentFolder::TakeLog();
  const Object* broken = Assets::Template("broken");
  Assets::Template("cut");
  // The order is that of the work, not of the text. Repeated keys are found while parsing, then
  // the objects are built from the top down, and the fields of components and the label come last,
  // when every object is there for a reference to find. Of the two "at" the first counts, so its
  // single number is a second mistake.
  const std::vector<std::string> expected = {
      "children/flame/at: is given twice",
      "layer: there is no layer \"Attic\"",
      "tag: there is no tag \"Cellar\"",
      "colour: objects have no such key",
      "Lanter: there is no such class",
      "children/flame/at: expected [x, y] or [x, y, z]",
      "children/shade/like: there is no template \"lamps/none\"",
      "children/shade/LampData: is no component",
      "children/hook: expected { } with an object",
      "Lamp/burnSeconds: expected a number",
      "Lamp/colour: Lamp has no such field",
      "Lamp/twin: neither an object nor a template is called \"nobody\"",
      "Lamp/lights/1: neither an object nor a template is called \"smoke\"",
      "children/shade/label: expected a text",
  };
  std::vector<std::string> log = ContentFolder::TakeLog();
  // The two lines beyond the list come from cut.json, and only the first of them is looked at.
  ASSERT_EQ(log.size(), expected.size() + 2);
  for (size_t i = 0; i < expected.size(); ++i) EXPECT_EQ(log[i], "content/templates/broken.json: " + expected[i]);
  // 43 characters reach just to the number of the column, which is left open.
  EXPECT_EQ(log[expected.size()].substr(0, 43), "content/templates/cut.json: line 1, column ");
  ASSERT_TRUE(broken);
  EXPECT_EQ(broken->Get<Lamp>()->sound, "hiss");
  EXPECT_EQ(broken->Child("flame")->Get<Lamp>()->burnSeconds, 7);
}

TEST(TemplateTest, WhatIsMissingIsNamedWithItsFile) {
  Write("match", R"({"Match": {}})");
  Object& match = Copy(*Assets::Template("match"));
  // Copy has already called Wake, while Begin and Tick follow in the frame. The later messages
  // must use the new name but still tell the file.
  match.name = "spent";
  Frame::Run();
  match.Destroy();
  const std::string file = "content/templates/match.json", place = file + ": ";
  const std::string failed = "/Match: engine::EmptyReference: ";
  EXPECT_EQ(
      ContentFolder::TakeLog(),
      (std::vector<std::string>{place + "match" + failed + "match (" + file + ") has no (anonymous namespace)::Label",
                                place + "spent" + failed + "spent (" + file + ") has no child \"flame\"",
                                place + "spent" + failed + "empty reference to engine::Object"}));
}

TEST(TemplateTest, FilesMayReferToEachOtherInCircles) {
  // The moth refers to the lamp, which contains a moth and refers to the oil, which refers to the
  // moth again. Each file has to be known before it is complete, or loading would never end.
  Write("moth", R"({"Lamp": {"twin": "night/lamp", "burnSeconds": 5}})");
  Write("night/lamp",
        R"({"Lamp": {"data": "oil"}, "children": {"moth": {"like": "moth", "Lamp": {"sound": "flap"}}}})");
  // References may go in circles, but this contains itself and would have no end.
  Write("snake", R"({"children": {"tail": {"like": "snake"}}})");
  ContentFolder::Write("data/oil.json", R"({"LampData": {"oil": 3, "next": "spare/oil", "moth": "moth"}})");
  ContentFolder::Write("data/spare/oil.json", R"({"LampData": {"next": "oil"}})");

  const Lamp* moth = Assets::Template("moth")->Get<Lamp>();
  ASSERT_TRUE(moth->twin);
  const Lamp* inLamp = moth->twin->Host().Child("moth")->Get<Lamp>();
  EXPECT_EQ(inLamp->burnSeconds, 5);
  // The moth inside the lamp is built from the moth template, whose twin is that same lamp and not
  // another copy of it.
  EXPECT_EQ(inLamp->twin, moth->twin);
  EXPECT_EQ(inLamp->sound, "flap");
  const auto* oil = Assets::Get<LampData>("oil");
  EXPECT_EQ(moth->twin->data, oil);
  EXPECT_EQ(oil->moth, &moth->Host());
  EXPECT_EQ(oil->next->next, oil);
  // Only what lies in the folder "spare" is listed, not the oil beside it.
  EXPECT_EQ(Assets::All<LampData>("spare"), std::vector<LampData*>{oil->next});
  EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>());

  // The circle is reported and left out, and the rest of the template can still be used.
  EXPECT_TRUE(Assets::Template("snake"));
  const std::string why = "content/templates/snake.json: children/tail/like: this template is broken, or like itself";
  EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>{why});
}

TEST(TemplateTest, ALinkedFolderIsReadUnlessItLeadsBack) {
  ContentFolder::Write("data/quay/north/buoy.json", R"({"LampData": {"oil": 2}})");
  const std::filesystem::path quay = Assets::File("data", "quay", "");
  // The target is relative to the link's own folder, so quay/south shows what is in quay/north and
  // the buoy is found under both paths.
  std::filesystem::create_directory_symlink("north", quay / "south");
  // Leads from quay/north back to quay itself. Following it would give quay/north/back/north and
  // so on for ever.
  std::filesystem::create_directory_symlink("..", quay / "north/back");
  EXPECT_EQ(Assets::PathsIn("data", "quay", ".json"), (std::vector<std::string>{"quay/north/buoy", "quay/south/buoy"}));
}

TEST(TemplateTest, DataBuildsOnOtherData) {
  ContentFolder::Write("data/whale.json", R"({"LampData": {"oil": 9, "next": "whale"}})");
  ContentFolder::Write("data/seal.json", R"({"like": "whale", "LampData": {"oil": 4}})");
  const auto* seal = Assets::Get<LampData>("seal");
  EXPECT_EQ(seal->oil, 4);
  // seal states only its oil and takes `next` from whale. There it names whale itself, and it must
  // still do so here rather than turn to seal.
  EXPECT_EQ(seal->next, Assets::Get<LampData>("whale"));
  EXPECT_EQ(seal->next->oil, 9);

  ContentFolder::Write("data/ouroboros.json", R"({"like": "ouroboros", "LampData": {"oil": 1}})");
  // The wrong "like" is passed over, and the data's own fields are read all the same.
  EXPECT_EQ(Assets::Get<LampData>("ouroboros")->oil, 1);
  const std::string why = "content/data/ouroboros.json: like: expected the path of other data, not like itself";
  EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>{why});
}
}  // namespace
