/*
 * Walks into the arena fights of the shipped levels and measures, frame by frame, whether player
 * and boss stay in the picture and between the gates. Fights() picks the rooms by searching their
 * scene files and adds five rows for the room with a choice of fights. WalkIn splits such a row
 * name into level and flag, enters, and finds the arena that the gate checks use. The tests then
 * steer through the input axes and compare places with the camera as it stands in that frame.
 */
#include "GameTest.h"
#include "bosses/RoomFight.h"
#include "bosses/framework/BossArena.h"
#include "bosses/kinds/veduzorude/VeduzorudeFightSpawner.h"
#include "camera/CameraManager.h"
#include "effects/MasterShaderEffects.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "story/DialogManager.h"
#include "world/mechanisms/Gate.h"

namespace {

// Veduzorude has five fights in one room.
const std::map<std::string, const char*> kChoices = {{"D07Z01S02_AXE", VeduzorudeFightSpawner::AXE_FLAG},
                                                     {"D07Z01S02_FALCATA", VeduzorudeFightSpawner::FALCATA_FLAG},
                                                     {"D07Z01S02_LANCE", VeduzorudeFightSpawner::LANCE_FLAG},
                                                     {"D07Z01S02_BOW", VeduzorudeFightSpawner::BOW_FLAG},
                                                     {"D07Z01S02_DEDARI", VeduzorudeFightSpawner::DEDARI_FLAG}};

// Without the shaft, whose floor sinks into the fire with whoever stands still.
std::vector<std::string> Fights() {
  std::vector<std::string> fights;
  for (const std::string& level : ShippedLevels()) {
    // The path is relative to the working directory. A file that can't be opened reads as empty
    // text, so its level is left out without an error.
    std::ifstream file("content/scenes/" + level + "/LOGIC.json");
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    if (text.find("\"level/arena\"") != text.npos && text.find("Bosses/ZaroRuzareduz") == text.npos)
      fights.push_back(level);
  }
  for (const auto& choice : kChoices) fights.push_back(choice.first);
  return fights;
}

// InViewTest does not derive from this struct, so the function has to be public here to be called
// as a static one.
struct Mourning : GameTest {
  using GameTest::ComesBackAtAKey;
};

class InViewTest : public RoomFight {
 protected:
  void WalkIn(bool watches = false) {
    // Every flag is written, so no earlier choice remains: D07Z01S02_BOW sets the bow's flag,
    // clears the other four and enters D07Z01S02. A name without an underscore is taken whole,
    // since substr stops at the end of the string.
    for (const auto& [fight, flag] : kChoices) Core::Events->SetFlag(flag, fight == GetParam());
    WalkInto(GetParam().substr(0, GetParam().find('_')), watches);
    arena = engine::Scene::FindAny<BossArena>();
  }

  // By its place across the picture: a rising floor may leave him below.
  static bool Shows(float x, float around = 0) {
    const engine::CameraRig& rig = *CameraManager::Instance->CameraRig;
    // The margin narrows the picture on both sides: if it is 20 wide and around is 0.6, x may be
    // up to 9.4 from the middle.
    return std::abs(x - rig.Position().x) < rig.ScreenSize().x / 2 - around;
  }
  bool ShowsBoss() const {  // or a part of it, such as the other head
    const auto parts = boss->Root->GetAllBelow<DamageArea>();
    return Shows(boss->Position().x) || std::ranges::any_of(parts, [](const DamageArea* part) {
             const engine::Rect box = part->DamageAreaCollider()->WorldBounds();
             return Shows(box.low.x) || Shows(box.high.x);
           });
  }
  bool IsBetweenGates(float gateway) const {
    const float at = boss->EntityDamageArea->Center().x;
    return at > arena->westGate->Position().x - gateway && at < arena->eastGate->Position().x + gateway;
  }
  bool IsBossInArena() const {
    constexpr float kGateway = 0.75f;
    return IsBetweenGates(kGateway) && boss->EntityDamageArea->Center().y > arena->westGate->Position().y;
  }

  // Set by WalkIn alone. A test that calls WalkInto directly must not use the gate checks.
  engine::Ref<BossArena> arena;
};

// He stands in a corner, or in the middle.
TEST_P(InViewTest, BothStayInThePictureAndTheArenaAndNoCornerIsSafe) {
  constexpr int kToSeeIt = 12, kLongestDash = 4 * 60;  // frames
  constexpr int kToStrikeInPassing = 2;                // and be behind the gate
  constexpr float kHalfOfHim = 0.6f;
  constexpr int kViewFollows = 10;       // frames, when a blow flings him across the arena
  constexpr float kInTheGateway = 0.4f;  // where a boss is seen before the gate
  // The side goes straight to the movement axis, so -1 and 1 press him into a corner and 0 leaves
  // him standing.
  const struct { float life, side; } cases[] = {{1, -1}, {1, 0}, {1, 1}, {0.3f, -1}, {0.3f, 1}};
  const bool waitsInWalls = GetParam() == "D05Z01S05";  // the serpent's second head does
  WalkIn();
  // Both run on from case to case, as the fight does. Starting at kToSeeIt keeps a blow in the
  // first frames from counting as one from outside.
  int seenFor = kToSeeIt, unseenFor = 0;
  std::map<float, size_t> woundsAt;  // by side
  for (const auto& [life, side] : cases) {
    if (boss && life < 1) LeaveLife(life);
    int heIsGone = 0, bossIsGone = 0, longestGone = 0;
    std::vector<int> struckFromOutside;
    for (int frame = 0; frame < 25 * 60 && boss && !boss->Status.Dead; ++frame) {
      const size_t before = wounds.size();
      fighter.Wait();
      engine::Input::SetAxis(InputActions::Move_Horizontal, side);
      heIsGone += !Shows(Player().Position().x, kHalfOfHim);
      unseenFor = ShowsBoss() && (IsBetweenGates(kInTheGateway) || waitsInWalls) ? 0 : unseenFor + 1;
      // Up to two hidden frames count as seen. The third sets this to 0, and a blow is fair again
      // from the twelfth visible frame on.
      seenFor = unseenFor > kToStrikeInPassing ? 0 : seenFor + 1;
      bossIsGone = IsBossInArena() || waitsInWalls ? 0 : bossIsGone + 1;
      // The boss is judged by his longest absence without a break, the player above by the sum of
      // all his frames outside.
      longestGone = std::max(longestGone, bossIsGone);
      woundsAt[side] += wounds.size() - before;
      if (wounds.size() > before && seenFor < kToSeeIt) struckFromOutside.push_back(frame);
    }
    EXPECT_LT(heIsGone, kViewFollows) << "frames, at side " << side;
    EXPECT_LT(longestGone, kLongestDash) << "frames, at side " << side << " with life " << life;
    EXPECT_EQ(struckFromOutside, std::vector<int>()) << "at side " << side << " with life " << life;
  }
  // The counts add up both levels of life, so a corner passes if he was struck there at either of
  // them.
  for (const auto& [side, count] : woundsAt) EXPECT_GT(count, 0u) << "he is safe at side " << side;
}

TEST_P(InViewTest, HisEntranceIsNotCutOff) {
  constexpr float kHalfOfTheWidest = 4;
  WalkIn(true);
  EXPECT_TRUE(Shows(boss->Position().x, kHalfOfTheWidest));
}

TEST_P(InViewTest, ALargeBodyDoesNotTurnWhiteAtAHit) {
  constexpr float kLarge = 0.18f;  // of the picture
  WalkIn();
  const MasterShaderEffects* effects = boss->DamageEffect;
  // Without the effect or its renderer there is nothing to flash, so the test passes.
  if (!effects || !effects->EntityRenderer) return;
  const glm::vec2 share = effects->EntityRenderer->Bounds().Size() / CameraManager::Instance->CameraRig->ScreenSize();
  // The division goes by axis, so the product is a share of the area: half as wide and 0.4 as high
  // as the picture gives 0.2, which is over the limit.
  if (share.x * share.y > kLarge) EXPECT_TRUE(effects->damageEffectTestMaterial) << share.x * share.y;
}

// Where his sword sticks in an unseen wall, he would climb it.
TEST_P(InViewTest, HeCannotClimbOutOfIt) {
  WalkIn();
  for (const float side : {-1.f, 1.f}) {
    float highest = 0;  // above the middle of the picture, as a share of half its height
    for (int frame = 0; frame < 15 * 60 && boss && !boss->Status.Dead; ++frame) {
      engine::Input::SetAxis(InputActions::Move_Horizontal, side);
      // Jump repeats every 40 frames and attack every 30, so the two shift against each other and
      // cover different timings before the pattern comes round after 120.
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
  // The view gets time to come to rest, so that the shift measured below is due to the stick.
  fighter.RunFrames(120);
  const float before = rig.Position().x;
  engine::Input::SetAxis(InputActions::Move_RHorizontal, 1);
  fighter.RunFrames(100);
  EXPECT_GT(rig.Position().x, before + 1);
}

TEST_F(InViewTest, DedarisEntranceIsShortForWhoComesBackFromTheDead) {
  constexpr const char* kMet = "D07Z01S02_MET";
  int held = 0, spoken = 0;
  // Cleared before the first visit, which therefore has to be the long entrance with its dialogue.
  Core::Events->SetFlag(kMet, false);
  fighter.onFrame = [&] {
    held += Core::Input->HasBlocker("BOSS_INTRO");
    spoken += Core::Dialog->InDialog;
    // Whoever leaves in the middle hears it all next time.
    EXPECT_FALSE(Core::Dialog->InDialog && Core::Events->GetFlag(kMet));
  };
  WalkInto("D07Z01S02");
  fighter.RunFrames(30);
  EXPECT_GT(held, 7 * 60);
  EXPECT_GT(spoken, 0);
  fighter.unkillable = false;
  Player().Kill();
  ASSERT_TRUE(Mourning::ComesBackAtAKey());
  // The callback went on counting through death and return, so both start again just before the
  // second visit.
  held = spoken = 0;
  WalkInto("D07Z01S02");
  fighter.RunFrames(30);
  EXPECT_LT(held, 4 * 60);
  EXPECT_EQ(spoken, 0);
}

INSTANTIATE_TEST_SUITE_P(Fight, InViewTest, testing::ValuesIn(Fights()), RowName);

}  // namespace
