/*
 * Plays a clip made of sprites and notes the player's callbacks in said, in the order they come.
 * Preparing is answered in the next frame, and Prepared starts playback from inside that callback.
 */
#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "engine/video/VideoPlayer.h"

using namespace engine;

class VideoTest : public testing::Test, public Referable {
 public:
  ~VideoTest() override {
    player.Host().Destroy();
    // The log listener of the second test holds this fixture, so it must not outlast it.
    ListenToLog({});
  }
  void Prepared(VideoPlayer& video) { said += "prepared ", video.Play(); }
  void Started(VideoPlayer&) { said += "started "; }
  void Ended(VideoPlayer&) { said += "ended "; }

  VideoPlayer& player = *Object::Create("screen").Add<VideoPlayer>();
  VideoClip clip;
  std::string said;
};

TEST_F(VideoTest, IsPreparedStartsAndEnds) {
  clip.pictures = "player/zerizazu";
  clip.rate = 30;
  player.clip = &clip;
  player.OnPrepared.Add(this, &VideoTest::Prepared);
  player.OnStarted.Add(this, &VideoTest::Started);
  player.OnEnded.Add(this, &VideoTest::Ended);
  player.Prepare();
  EXPECT_EQ(said, "");
  Frame::Run();
  EXPECT_EQ(said, "prepared started ");

  const size_t pictures = Assets::All<Sprite>("player/zerizazu").size();
  // At 30 pictures a second each one stands for two frames. The video therefore still plays after
  // 2 * pictures - 1 frames and ends with the next.
  for (size_t frame = 1; frame < 2 * pictures; ++frame) Frame::Run();
  EXPECT_TRUE(player.IsPlaying());
  Frame::Run();
  EXPECT_FALSE(player.IsPlaying());
  EXPECT_EQ(said, "prepared started ended ");
}

TEST_F(VideoTest, OneWithoutPicturesNeverStarts) {
  ListenToLog([this](const LogMessage& message) { said += message.text; });
  player.OnPrepared.Add(this, &VideoTest::Prepared);
  player.Prepare();
  Frame::Run();
  // Log and callbacks write into the same string, so this also shows that Prepared was not called.
  EXPECT_EQ(said, "the video of screen has no pictures");
}
