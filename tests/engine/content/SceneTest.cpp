/*
 * Loads and unloads a small scene from files and follows it frame by frame. The two Passers in it
 * write each step of their life to the shared trace. Stage1 sits on an object outside the scene,
 * adds what it hears from Scenes::OnLoaded, and can wait for a load in a coroutine. Loads and
 * unloads are only asked for by a call and happen in Frame::Run, so the tests look at the state
 * before and after each frame.
 */
#include <gtest/gtest.h>

#include "CallTrace.h"
#include "ContentFolder.h"
#include "engine/content/Scenes.h"
#include "engine/scene/Frame.h"

using namespace engine;

namespace {

class Passer : public Component {
  COMPONENT(Passer, Component)
  Ref<Object> friendOf;

 protected:
  // A "?" would mean that the object "last" can't be found yet. The first to wake already writes
  // ";", so the whole scene is there before any of it wakes.
  void Wake() override { trace += "wake " + Host().name + (Scene::FindNamed("last") ? "; " : "? "); }
  void OnEnable() override { trace += "on; "; }
  void Begin() override { trace += "begin; "; }
  void Tick() override { trace += "tick; "; }
  void Gone() override { trace += "gone; "; }
};
DESCRIBE(Passer, FIELDS(friendOf))

class Stage1 : public Component {
  COMPONENT(Stage1, Component)
  Sequence Watch(std::shared_ptr<SceneLoad> load) {
    // The coroutine goes on long after the call of Watch. It has the load by value and so keeps it
    // alive over the wait.
    co_await load->End();
    trace += load->Failed() ? "failed; " : "loaded; ";
    if (Scene* scene = load->Loaded())
      for (Object* root : scene->Roots()) root->SetActive(false);
  }
  void Heard(Scene& scene) { trace += "heard " + scene.name + "; "; }
};
DESCRIBE(Stage1)

class SceneTest : public testing::Test {
 protected:
  SceneTest() {
    ContentFolder::Write("templates/passer.json", R"({"Passer": {}})");
    ContentFolder::Write("scenes/Street.json", R"({"children": {
      "first": {"like": "passer", "Passer": {"friendOf": "../last"}},
      "last": {"like": "passer"}
    }})");
    // Lets the host survive a load in Single mode, which removes the other scenes.
    host->Host().Keep();
    Scenes::OnLoaded.Add(host.Get(), &Stage1::Heard);
    Said();
  }
  ~SceneTest() override {
    // The budget is shared by all tests, and one sets it to almost nothing. With that, the two
    // frames below wouldn't get far.
    Scenes::budget = 0;
    host->Host().Destroy();
    if (Scenes::Find("Street")) Scenes::Unload("Street");
    // Unloading ends within two frames, as the first test shows, so nothing of the street reaches
    // the next test.
    Frame::Run();
    Frame::Run();
  }
  Ref<Stage1> host = Object::Create("host").Add<Stage1>();
};

TEST_F(SceneTest, ComesToLifeBeforeWhoWaitsForItAndLeavesAgain) {
  host->Start(host->Watch(Scenes::Load("Street", Scenes::Mode::Add)));
  EXPECT_FALSE(Scenes::Find("Street"));
  Frame::Run();
  // There is no tick, because Watch switches the roots off as soon as its wait is over.
  EXPECT_EQ(Said(), "wake first; wake last; on; on; begin; begin; heard Street; loaded; ");
  ASSERT_TRUE(Scenes::Find("Street"));
  const auto roots = Scenes::Find("Street")->Roots();
  // The path "../last" starts at the object that has the component, goes up to the scene and down
  // to the sibling.
  EXPECT_EQ(roots[0]->Get<Passer>()->friendOf, roots[1]);
  roots[1]->SetActive(true);
  Frame::Run();
  EXPECT_EQ(Said(), "on; tick; ");

  const auto leaving = Scenes::Unload("Street");
  // Right after Unload the objects can't be found any more, not even among inactive ones, though
  // Gone is called only in the next frame.
  EXPECT_FALSE(Scene::FindNamed("last", Search::All));
  Frame::Run();
  EXPECT_EQ(Said(), "gone; gone; ");
  Frame::Run();
  EXPECT_TRUE(leaving->Done());
}

TEST_F(SceneTest, NothingStaysOfALoadThatNobodyAsksFor) {
  // The returned pointer is dropped at once, so until the frame has run something in Scenes must
  // hold the load, and after it nothing may.
  const std::weak_ptr<SceneLoad> coming = Scenes::Load("Street", Scenes::Mode::Add);
  EXPECT_FALSE(coming.expired());
  Frame::Run();
  EXPECT_TRUE(coming.expired());
  EXPECT_TRUE(Scenes::Find("Street"));
}

TEST_F(SceneTest, WaitsUntilItIsAllowedAndThenReplacesTheOthers) {
  Scenes::Load("Street", Scenes::Mode::Single);
  Frame::Run();
  const Ref<Scene> old = Scenes::Find("Street");
  // With `true` the load stops when it is ready and waits for Allow.
  const auto load = Scenes::Load("Street", Scenes::Mode::Single, true);
  Said();
  Frame::Run();
  // A waiting load stays at 0.9, and the old street goes on ticking behind it.
  EXPECT_FLOAT_EQ(load->Progress(), 0.9f);
  EXPECT_EQ(Said(), "tick; tick; ");
  load->Allow();
  Frame::Run();
  // The old scene is gone before the new one wakes, so the two never mix.
  EXPECT_EQ(Said(), "gone; gone; wake first; wake last; on; on; begin; begin; heard Street; tick; tick; ");
  EXPECT_FALSE(old);
  EXPECT_TRUE(host);
}

TEST_F(SceneTest, IsSpreadOverFramesAndUnseenUntilAllOfItIsAwake) {
  Scenes::budget = 1e-9f;  // one step a frame
  const auto load = Scenes::Load("Street", Scenes::Mode::Add);
  int frames = 0;
  // The limit only ends the loop if the load never does.
  while (!load->Done() && frames < 100000) {
    EXPECT_FALSE(Scene::FindNamed("last", Search::All));
    // Looks at the trace itself, as Said() would empty it and the whole order is compared at the
    // end.
    EXPECT_EQ(trace.find("on; "), trace.npos);
    Frame::Run();
    ++frames;
  }
  EXPECT_GE(frames, 6);
  EXPECT_EQ(Said(), "wake first; wake last; on; on; begin; begin; heard Street; tick; tick; ");
}

TEST_F(SceneTest, OneThatIsMissingEndsAsFailed) {
  host->Start(host->Watch(Scenes::Load("Nowhere")));
  Frame::Run();
  EXPECT_EQ(Said(), "failed; ");
  EXPECT_EQ(ContentFolder::TakeLog().back(), "the scene \"Nowhere\" can't be loaded");
}
}  // namespace
