#include "bosses/RoomFight.h"
#include "camera/CameraManager.h"
#include "entities/combat/DamageArea.h"

namespace {

// Without the shaft, whose floor sinks into the fire with whoever stands still.
std::vector<std::string> RoomsOfBosses() {
  std::vector<std::string> rooms;
  for (const std::string& level : ShippedLevels()) {
    std::ifstream file("content/scenes/" + level + "/LOGIC.json");
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    if (text.find("\"level/arena\"") != text.npos && text.find("Bosses/ZaroRuzareduz") == text.npos)
      rooms.push_back(level);
  }
  return rooms;
}

class InViewTest : public RoomFight {
 protected:
  // By its place across the picture: a rising floor may leave him below.
  static bool Shows(float x) {
    const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
    return std::abs(x - rig.Position().x) < rig.ScreenSize().x / 2;
  }
  bool ShowsBoss() const {  // or a part of it, such as the other head
    const auto parts = boss->Root->GetAllBelow<DamageArea>();
    return Shows(boss->Position().x) ||
           std::ranges::any_of(parts, [](const DamageArea* part) { return Shows(part->Center().x); });
  }
};

TEST_P(InViewTest, HeStaysInThePictureAndIsNeverStruckFromOutsideIt) {
  constexpr int kToSeeIt = 12;  // frames
  const struct { float life, side; } cases[] = {{1, -1}, {1, 0}, {1, 1}, {0.3f, -1}, {0.3f, 1}};
  WalkInto(GetParam());
  int seenFor = kToSeeIt;
  for (const auto& [life, side] : cases) {
    if (boss && life < 1) LeaveLife(life);
    int heIsGone = 0;
    std::vector<int> struckFromOutside;
    for (int frame = 0; frame < 25 * 60 && boss && !boss->Status.Dead; ++frame) {
      const size_t before = wounds.size();
      fighter.Wait();
      engine::Input::SetAxis(InputActions::Move_Horizontal, side);
      heIsGone += !Shows(Player().Position().x);
      seenFor = ShowsBoss() ? seenFor + 1 : 0;
      if (wounds.size() > before && seenFor < kToSeeIt) struckFromOutside.push_back(frame);
    }
    EXPECT_EQ(heIsGone, 0) << "frames, at side " << side;
    EXPECT_EQ(struckFromOutside, std::vector<int>()) << "at side " << side << " with life " << life;
  }
}

// Where his sword sticks in an unseen wall, he would climb it.
TEST_P(InViewTest, HeCannotClimbOutOfIt) {
  WalkInto(GetParam());
  for (const float side : {-1.f, 1.f}) {
    float highest = 0;  // above the middle of the picture, as a share of half its height
    for (int frame = 0; frame < 15 * 60 && boss && !boss->Status.Dead; ++frame) {
      engine::Input::SetAxis(InputActions::Move_Horizontal, side);
      frame % 40 < 20 ? engine::Input::Press(InputActions::Jump) : engine::Input::Release(InputActions::Jump);
      frame % 30 < 15 ? engine::Input::Press(InputActions::Attack) : engine::Input::Release(InputActions::Attack);
      fighter.RunFrames(1);
      const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
      highest = std::max(highest, (Player().Position().y - rig.Position().y) / (rig.ScreenSize().y / 2));
    }
    EXPECT_LT(highest, 1) << "at side " << side;
  }
}

TEST_F(InViewTest, TheRightStickLooksAsideInAFightToo) {
  WalkInto("D04Z01S05");
  boss->Host().SetActive(false);  // it stays where it is
  const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
  fighter.RunFrames(120);
  const float before = rig.Position().x;
  engine::Input::SetAxis(InputActions::Move_RHorizontal, 1);
  fighter.RunFrames(100);
  EXPECT_GT(rig.Position().x, before + 1);
}

INSTANTIATE_TEST_SUITE_P(Room, InViewTest, testing::ValuesIn(RoomsOfBosses()), RowName);

}  // namespace
