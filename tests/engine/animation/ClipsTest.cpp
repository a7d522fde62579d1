/*
 * Loads the game's own clips and graphs and plays some of them on a figure. The checks are that
 * loading logs no message, that clips turn and swap the parts of a figure, and that a running
 * crowd allocates no memory. Pilgrim makes the animated objects, which the tests destroy again at
 * their end.
 */
#include <gtest/gtest.h>

#include "Allocations.h"
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/tween/Tween.h"

using namespace engine;

static std::string Said(const std::function<void()>& during) {
  std::string said;
  ListenToLog([&said](const LogMessage& message) { said += message.text + "\n"; });
  during();
  // The listener refers to the local string, so it must be taken off before this returns.
  ListenToLog({});
  return said;
}

static Animator& Pilgrim() {
  Object& object = Object::Create("pilgrim");
  object.Add<SpriteRenderer>()->figure = Assets::Get<Figure>("player/zerizazu");
  auto* animator = object.Add<Animator>();
  animator->clips = Assets::Get<ClipSet>("player/zerizazu");
  return *animator;
}

TEST(ClipsTest, AllClipsAndGraphsLoad) {
  const auto load = [] {
    EXPECT_FALSE(Assets::All<ClipSet>("").empty());
    Assets::All<AnimationGraph>("");
  };
  EXPECT_EQ(Said(load), "");
}

TEST(ClipsTest, ClipsPoseItsParts) {
  Animator& animator = Pilgrim();
  auto& renderer = *animator.Get<SpriteRenderer>();
  // Read anew at every call, since the pose changes with the frames.
  const auto turn = [&](const char* part) { return renderer.CurrentPose()[renderer.figure->Find(part)].turn; };
  animator.Play("Run");
  Frame::Run();
  const float before = turn("thigh-front");
  for (int i = 0; i < 8; ++i) Frame::Run();
  EXPECT_GT(std::abs(turn("thigh-front") - before), 10);
  animator.Play("Sheathed");
  Frame::Run();
  EXPECT_TRUE(renderer.CurrentPose()[renderer.figure->Find("worn")].picture);
  animator.Play("Idle");
  Frame::Run();
  EXPECT_FALSE(renderer.CurrentPose()[renderer.figure->Find("worn")].picture);
  animator.Host().Destroy();
  Frame::Run();
}

TEST(ClipsTest, ASteadyFrameAllocatesNothing) {
  std::vector<Ref<Object>> crowd;
  for (int i = 0; i < 20; ++i) {
    Animator& animator = Pilgrim();
    animator.Play(i % 2 ? "Run" : "Idle");
    Tween::MoveY(animator.Host(), 1, 0.2f, {.loops = kEndless, .loopType = LoopType::Yoyo});
    crowd.push_back(&animator.Host());
  }
  // Five frames first, so that what is allocated at the start stays out of the count; the 60 after
  // them span five runs of the 0.2 second tween.
  for (int i = 0; i < 5; ++i) Frame::Run();
  const Allocations allocations;
  for (int i = 0; i < 60; ++i) Frame::Run();
  EXPECT_EQ(allocations.Count(), 0);
  for (const Ref<Object>& one : crowd) one->Destroy();
  Frame::Run();
}
