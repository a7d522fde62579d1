/*
 * Follows guilt from a death to its removal: a death adds a drop to the manager, the scene shows a
 * marker for it, and taking the marker clears the drop and its penalties. Two numbers are compared
 * throughout, the manager's count of guilt and the markers in the scene, which differ when near
 * drops are linked. Places are set either by moving the player before he dies or by setting his
 * last safe position before AddGuilt. Several tests also save and load, so that the drops must
 * come back from the file.
 */
#include "ProgressionTest.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "levels/LevelInitializer.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "world/interactables/InteractableGuiltDrop.h"
#include "world/interactables/PrieDieu.h"

namespace {

class GuiltTest : public ProgressionTest {
 protected:
  GuiltManager& guilt = *Core::GuiltManager;

  static size_t Markers() { return engine::Scene::FindAll<InteractableGuiltDrop>().size(); }
  // The player must already stand at the marker. The second press comes while the first is still
  // being carried out and must not take or trigger anything more.
  static void Take() {
    Press(InputActions::Interact);
    Press(InputActions::Interact);  // counts once
    RunSeconds(0.6f);
  }
};

TEST_F(GuiltTest, ADeathWeakensUntilItsDropIsTakenAlsoAfterLoading) {
  Put(5);
  Die();
  SaveAndLoad();
  ASSERT_EQ(guilt.GetDropsCount(), 1);
  ASSERT_EQ(Markers(), 1u);
  EXPECT_NEAR(engine::Scene::FindAny<InteractableGuiltDrop>()->Position().x, Here({5, 0}).x, 0.1f);

  // One drop lowers the greatest fervour to 0.8 of its full value and the gains of fervour and
  // tears to 0.9. The 100 tears of the dummy therefore become 90, before the player's own factor
  // is applied.
  EXPECT_FLOAT_EQ(Stats().Fervour.CurrentMax(), 0.8f * Stats().Fervour.Final());
  Player().IncrementFervour({});
  EXPECT_FLOAT_EQ(Stats().Fervour.Current(), 0.9f * Stats().FervourStrength.Final());
  auto& enemy = Spawn<Enemy>("Enemies/CombatDummy", {15, 0});
  enemy.purgePointsWhenDead = 100;
  Player().GetPurge(enemy);
  EXPECT_FLOAT_EQ(Stats().Purge.Current(), 90 * Stats().PurgeStrength.Final());

  Put(5);
  // Low values make the gift of the taken drop visible: life rises by 33, from 10 to 43, and
  // fervour from nothing to half of its full maximum.
  Stats().Life.SetCurrent(10);
  Stats().Fervour.SetCurrent(0);
  Take();
  EXPECT_EQ(guilt.GetDropsCount(), 0);
  EXPECT_TRUE(UIController::instance->IsShowingPopUp());
  EXPECT_FLOAT_EQ(Stats().Life.Current(), 43);
  EXPECT_FLOAT_EQ(Stats().Fervour.Current(), Stats().Fervour.Final() / 2);
  SaveAndLoad();
  EXPECT_EQ(Markers(), 0u);
}

TEST_F(GuiltTest, NearDropsAreOneAndThereIsALimit) {
  // The drop at 3 is linked to the one at 0 and gets no marker. The one at 5 is just 2 away from
  // it, but a linked drop can't take links, so it stands alone: three drops, two markers.
  for (const float x : {0.f, 3.f, 5.f}) {  // the last is near the second only, which takes no links
    Core::LevelManager->SetPlayerSafePosition(Here({x, 0}));
    guilt.AddGuilt();
  }
  EXPECT_EQ(guilt.GetDropsCount(), 3);
  EXPECT_EQ(Markers(), 2u);
  // Entering the same level again must rebuild the markers and not add to those already there.
  Enter(kChapel);  // without leaving it
  EXPECT_EQ(Markers(), 2u);
  Put(0);
  Take();
  // Taking the marker at 0 also removes the linked drop at 3, so 3 - 2 = 1 is left, the one at 5.
  ASSERT_EQ(guilt.GetDropsCount(), 1);
  EXPECT_EQ(guilt.GetAllDrops()[0].position, Here({5, 0}));

  guilt.DEBUG_AddAllGuilts();
  EXPECT_EQ(guilt.GetDropsCount(), 7);
  guilt.ResetGuilt(true);
  EXPECT_EQ(Markers(), 0u);
  EXPECT_EQ(Stats().Fervour.MaxFactor(), 1);
}

TEST_F(GuiltTest, SomeDeathsLeaveNone) {
  using Configuration = LevelInitializer::GuiltConfigurationEnum;
  // The cases run one after another in the same game, so the count must still be zero when the
  // next begins. The first setting belongs to the player who dies, and Die waits until that object
  // is gone.
  const std::vector<void (*)()> reasons = {
      [] { Player().GuiltDrop = false; },
      [] { Core::Logic->CurrentLevelConfig->GuiltConfiguration = Configuration::DontGenerateGuilt; },
      [] {
        Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::BOSS_RUSH);
        Enter(kFirstLevel);
      }};
  for (const auto spare : reasons) {
    spare();
    Die();
    EXPECT_EQ(guilt.GetDropsCount(), 0);
  }
}

TEST_F(GuiltTest, AnAltarUnderADropWaitsUntilThatIsGone) {
  const auto& altar = *engine::Scene::FindAny<PrieDieu>();
  // The old drop is removed first, so that the answer depends on the new one alone. The altar
  // stands at -10: a drop 0.9 away overlaps it, one a whole unit away doesn't. Two frames let the
  // altar notice.
  const auto dropAt = [&](float x) {
    guilt.ResetGuilt(true);
    Core::LevelManager->SetPlayerSafePosition(Here({x, 0}));
    guilt.AddGuilt();
    RunFrames(2);
    return altar.OverlappedInteractor;
  };
  EXPECT_TRUE(dropAt(-10.9f));
  EXPECT_FALSE(dropAt(-11));
  ASSERT_TRUE(dropAt(-10));
  Put(-10);
  // Player, drop and altar are now in one place, and both presses must go to the drop: the altar
  // is free afterwards but not in use.
  Take();
  EXPECT_EQ(guilt.GetDropsCount(), 0);
  EXPECT_FALSE(altar.BeingUsed);
  EXPECT_FALSE(altar.OverlappedInteractor);
}

TEST_F(GuiltTest, UnderTheThirdPenitenceOneDropHoldsAllGuiltAndTheLastTears) {
  Core::PenitenceManager->ActivatePE03();
  // The second death replaces the first drop along with its 500 tears, so 70 come back at the end
  // and not 570. The count is 7 although the list holds a single drop.
  for (const float tears : {500.f, 70.f}) {
    Stats().Purge.SetCurrent(tears);
    Die();
    EXPECT_EQ(Stats().Purge.Current(), 0);
    EXPECT_EQ(guilt.GetAllDrops().size(), 1u);
    EXPECT_EQ(guilt.GetDropsCount(), 7);
  }
  SaveAndLoad();
  Put(0);
  Take();
  EXPECT_EQ(Stats().Purge.Current(), 70);
  EXPECT_EQ(guilt.DroppedTears, 0);
}

TEST_F(GuiltTest, DropsKeepTheirCellsAndLinksInTheFile) {
  guilt.AddDrop();
  // The first drop was made without a cell and is saved with null, the second gets this one. Both
  // lie at the same safe position, which is why the second is linked to the first.
  Core::LevelManager->LastSafeGuiltCellKey = CellKey{3, -4};
  const std::string linked = guilt.AddDrop()->id;
  const engine::Json saved = Saved("ID_GUILT");
  EXPECT_TRUE(saved["guiltDrops"][0]["cellKey"].is_null());
  EXPECT_EQ(saved["guiltDrops"][1]["cellKey"].dump(), R"({"X":3,"Y":-4})");
  SaveAndLoad();
  EXPECT_EQ(guilt.GetAllDrops().at(0).linkedIds, std::vector{linked});
  EXPECT_EQ(guilt.GetAllDrops().at(1).cellKey, (CellKey{3, -4}));
}

}  // namespace
