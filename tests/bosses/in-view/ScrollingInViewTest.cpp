/*
 * Plays the fights in a scrolling arena, where the player has to keep up with the picture.
 * StepInto enters the room with its boss alive, records wounds and goes over the threshold, and
 * returns once the arena scrolls. One test then lets the player fall and looks where he comes
 * back; the other keeps him aloft at three levels of life and checks blows and sound.
 */
#include "Hearing.h"
#include "bosses/RoomFight.h"
#include "bosses/framework/ScrollingArena.h"
#include "camera/CameraManager.h"
#include "entities/combat/DamageArea.h"
#include "trials/KeepAloft.h"

namespace {

// The fights in which nobody dies: the picture scrolls, and who falls begins anew.
class ScrollingInViewTest : public RoomFight {
 protected:
  void StepInto(const std::string& level) {
    Enter("D05Z01S04");
    // This has to come before the room is entered, so that a win on record does not leave it
    // without its boss.
    Core::Events->SetFlag(level + "_BOSSDEAD", false);
    Enter(level);
    fighter.unkillable = true;
    fighter.RunFrames(2);
    boss = Manager().Boss;
    Player().OnDamageTaken.Add(&fighter, [this](float life) { wounds.push_back(life); });
    StepOverThreshold();
  }
  void StepOverThreshold() {
    const engine::Object& threshold = *Arena().Parent()->Child("threshold");
    Player().Teleport(glm::vec2(threshold.Position()) - glm::vec2(0, 10));
    // A failed assertion leaves just this function, so callers wrap StepInto in
    // ASSERT_NO_FATAL_FAILURE to stop as well.
    ASSERT_TRUE(fighter.RunUntil([] { return IsScrolling(); }, 40));
  }

  static engine::Object& Arena() { return Manager().Host(); }
  static bool IsScrolling() { return Manager().Get<ScrollingArena>()->IsScrolling(); }
  static bool IsInPicture(float x, float margin = 0) {
    const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
    return std::abs(x - rig.Position().x) < rig.ScreenSize().x / 2 - margin;
  }
  // While he has vanished, what he left behind may still strike.
  bool ShowsBoss() const { return Shows("HIDE") || IsInPicture(boss->EntityDamageArea->Center().x); }
};

TEST_P(ScrollingInViewTest, WhoFallsComesBackInTheMiddleOfThePicture) {
  ASSERT_NO_FATAL_FAILURE(StepInto(GetParam()));
  ASSERT_TRUE(fighter.RunUntil([] { return !IsScrolling(); }, 60)) << "who stands still is left behind, and falls";
  constexpr float kFromEdge = 2;
  fighter.RunFrames(4 * 60);
  EXPECT_TRUE(Fighter::HasControl() && IsInPicture(Player().Position().x, kFromEdge));
}

TEST_P(ScrollingInViewTest, NobodyStrikesFromOutsideItAndNothingIsTooLoud) {
  const Hearing hearing;
  ASSERT_NO_FATAL_FAILURE(StepInto(GetParam()));
  // Runs in every frame from here on; without it he would fall behind, as in the test above, and
  // the scrolling would stop.
  fighter.onFrame = [&] { KeepAloft(Arena(), *boss); };
  for (const float life : {1.f, 0.6f, 0.3f}) {
    LeaveLife(life);
    // Wounds from the stage before must not count, or a boss who idles at this level of life would
    // go unnoticed.
    wounds.clear();
    std::vector<int> struckFromOutside;
    for (int frame = 0; frame < 40 * 60; ++frame) {
      const size_t before = wounds.size();
      fighter.Wait();
      if (wounds.size() > before && !ShowsBoss()) struckFromOutside.push_back(frame);
    }
    EXPECT_GT(wounds.size(), 0u) << "he idles at " << life;
    EXPECT_EQ(struckFromOutside, std::vector<int>()) << "at " << life;
  }
  fighter.onFrame = nullptr;
  // The loudness is just printed for whoever tunes the sound; the peak alone can fail the test.
  std::printf("%s: %.1f LUFS, peak %.1f dBFS\n", GetParam().c_str(), hearing.Loudness(), hearing.Peak());
  EXPECT_LT(hearing.Peak(), Hearing::kCeiling) << hearing.TooLoud();
}

INSTANTIATE_TEST_SUITE_P(Room, ScrollingInViewTest, testing::Values("D24Z01S01", "D24Z01S02"), RowName);

}  // namespace
