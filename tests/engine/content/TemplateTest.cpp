#include <gtest/gtest.h>

#include "ContentFolder.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/content/ObjectKey.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Layers.h"

using namespace engine;

static std::string trace;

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
  TypeOf<std::string>().read(&object.Get<Label>()->text, from);
});

static void Write(const std::string& path, const std::string& text) {
  ContentFolder::Write("templates/" + path + ".json", text);
}

TEST(TemplateTest, BuildsOnOthersAndItsCopiesStandByThemselves) {
  Write("lamps/plain", R"({
    // a lamp and what it lights
    "tag": "Lamp", "layer": "Floor", "scale": 2,
    "Lamp": {"burnSeconds": 3, "sound": "hiss", "lights": ["flame", "flame/glow"], "twin": "flame", "shines": ["Enemy", "Default"]},
    "children": {"flame": {"at": [0, 1], "Lamp": {"twin": "..", "enabled": false}, "label": "hot", "children": {"glow": {}}}}
  })");
  Write("lamps/pair", R"({"children": [
    {"like": "lamps/plain", "at": [1, 0], "Lamp": {"burnSeconds": 9}},
    {"like": "lamps/plain", "at": [2, 0], "Lamp": {"twin": "../plain"}, "children": {"flame": {"label": "cold", "turn": 90}}}
  ]})");
  Object* pair = Assets::Template("lamps/pair");
  ASSERT_TRUE(pair);
  EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>());
  EXPECT_EQ(trace, "");

  Object& copy = Copy(*pair, {10, 0, 0});
  EXPECT_EQ(std::exchange(trace, {}), "plain+flame+plain+flame+");
  Frame::Run();
  EXPECT_EQ(std::exchange(trace, {}), "begin;begin;");  // the flames are switched off

  ASSERT_EQ(copy.Children().size(), 2u);
  Object &first = *copy.Children()[0], &second = *copy.Children()[1];
  EXPECT_EQ(first.Get<Lamp>()->burnSeconds, 9);
  EXPECT_EQ(second.Get<Lamp>()->burnSeconds, 3);
  EXPECT_EQ(second.Get<Lamp>()->sound, "hiss");
  EXPECT_EQ(second.tag, "Lamp");
  EXPECT_EQ(second.Layer(), Layers::Find("Floor"));
  EXPECT_EQ(second.Get<Lamp>()->shines.bits, 0b101u);
  EXPECT_EQ(second.Get<Lamp>()->twin, first.Get<Lamp>());
  EXPECT_EQ(first.Get<Lamp>()->lights[1], first.Child("flame/glow"));
  EXPECT_EQ(first.Child("flame")->Get<Lamp>()->twin, first.Get<Lamp>());
  EXPECT_EQ(first.Child("flame")->Get<Label>()->text, "hot");
  EXPECT_EQ(second.Child("flame")->Get<Label>()->text, "cold");
  EXPECT_EQ(second.Child("flame")->Position(), glm::vec3(12, 2, 0));
  EXPECT_NEAR(second.Child("flame")->Turn(), 90, 0.001);
  copy.Destroy();
  Frame::Run();
}
