/*
 * Wounds an enemy in an otherwise bare level and follows the blood: a splash is animated near the
 * body, and a stain is left on the floor, held by the current level's store. Separate tests check
 * which stains return when the level is entered again, and how splash variants are drawn. The
 * fixture enters the level before each test and empties the general store of stains afterwards, so
 * that no recorded stain reaches the next test.
 */
#include <set>

#include "GameTest.h"
#include "core/LogicManager.h"
#include "effects/BloodDecal.h"
#include "effects/PermaBlood.h"
#include "enemies/framework/Enemy.h"
#include "entities/SpawnPoint.h"
#include "entities/combat/DamageArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "levels/LevelMarkers.h"

namespace {

class BloodDecalTest : public GameTest {
 protected:
  static inline const bool level = AddLevel("D98Z01S07", R"({"level": {"like": "level/logic"}})");
  BloodDecalTest() { Enter("D98Z01S07"); }
  ~BloodDecalTest() override { Core::Logic->PermaBloodStore->RemoveGeneralStore(); }

  static std::vector<PermaBlood*> Stains() { return engine::Scene::FindAll<PermaBlood>(); }
  static Enemy& Nun() {
    Enemy& nun = Spawn<Enemy>("Enemies/Nun", {15, 0});  // too far to notice the player
    RunFrames(2);
    return nun;
  }
};

TEST_F(BloodDecalTest, EachWoundSplashesAfterAMomentAndLeavesAStain) {
  Enemy& nun = Nun();
  auto& decal = *nun.Host().GetBelow<BloodDecal>(engine::Search::All);
  const auto& animator = *decal.Get<engine::Animator>();
  // The stain must fall on the side the nun faces. The comparison at the end covers both: true for
  // left, false for right.
  for (const EntityOrientation side : {EntityOrientation::Left, EntityOrientation::Right}) {
    const size_t before = Stains().size();
    nun.SetOrientation(side);
    nun.EntityDamageArea->TakeDamage(Hit());
    RunFrames(5);
    // The splash is held still at first. It starts between the fifth and the seventh frame after
    // the blow.
    EXPECT_EQ(animator.speed, 0);
    RunFrames(2);
    EXPECT_EQ(animator.speed, 1);
    ASSERT_TRUE(RunUntil([&] { return !decal.Host().Active(); }, 1));
    ASSERT_EQ(Stains().size(), before + 1);
    // Relies on the newest stain being the last one found.
    const engine::Object& stain = Stains().back()->Host();
    EXPECT_EQ(stain.Parent(), LevelEffectsStore::OfCurrentLevel());
    EXPECT_EQ(stain.Position().x < nun.Position().x, side == EntityOrientation::Left);
  }
}

TEST_F(BloodDecalTest, WhoIsStruckInTheAirBleedsOntoTheFloor) {
  Enemy& nun = Nun();
  // From a height of 3 the floor is near enough for a stain, from 30 it is not. The comparison
  // added to the old count below gives 1 or 0 accordingly.
  for (const float height : {3.f, 30.f}) {
    const size_t before = Stains().size();
    // Without its controller the nun stays at the height it is put at and does not fall.
    nun.Controller->SetEnabled(false);
    nun.SetPosition(Here({15, height}));
    nun.EntityDamageArea->TakeDamage(Hit());
    RunSeconds(1);
    ASSERT_EQ(Stains().size(), before + (height < 10)) << "at a height of " << height;
    // In the second round this looks at the stain left by the first, so the list is not empty.
    EXPECT_NEAR(Stains().back()->Position().y, Here().y, 0.05f);
  }
}

TEST_F(BloodDecalTest, OnlyRecordedStainsAreThereOnTheWayBack) {
  auto& pumper = *Nun().Host().GetBelow<BloodDecalPumper>();
  auto& second = *engine::Assets::Template("effects/stain-2")->Get<PermaBlood>();
  // Read before the level is left, since the nun and its pumper do not outlast it.
  const glm::vec3 place = pumper.PermaBloodSpawnPoint()->Position();
  // One stain is recorded in the store, while the next line places another directly in the scene.
  // Just the recorded one may be there on return.
  pumper.addPermaBloodToSceneStore(second, place);
  second.Instance(Here(), {1, 0, 0, 0});
  // Two visits, because restoring a stain must neither use up its record nor add a second one.
  for (int visit = 0; visit < 2; ++visit) {
    Enter(kFirstLevel);
    EXPECT_TRUE(Stains().empty());
    Enter("D98Z01S07");
    ASSERT_EQ(Stains().size(), 1u);
    EXPECT_EQ(Stains()[0]->permaBloodType, PermaBlood::PermaBloodType::permablood_2);
    EXPECT_NEAR(glm::distance(Stains()[0]->Position(), place), 0, 0.001f);
  }
}

TEST_F(BloodDecalTest, EveryVariantHasItsTurnBeforeOneComesAgain) {
  const auto keys = [](size_t variants, int count) {
    engine::Object& host = engine::Object::Create("pumper");
    // Kept inactive until the variants are in place, so that the pumper does not start with an
    // empty list.
    host.SetActive(false);
    auto& pumper = *host.Add<BloodDecalPumper>();
    pumper.bloodDecals.resize(variants);
    host.SetActive(true);
    std::multiset<int> drawn;
    while (count--) drawn.insert(pumper.getNewBloodDecalKey());
    return drawn;
  };
  // Three draws from three variants give each index once. With a single variant the same index has
  // to repeat.
  EXPECT_EQ(keys(3, 3), (std::multiset{0, 1, 2}));
  EXPECT_EQ(keys(1, 3), (std::multiset{0, 0, 0}));
  const std::multiset<int> many = keys(3, 200);  // one of them, drawn at the start, never comes again
  EXPECT_EQ(std::min({many.count(0), many.count(1), many.count(2)}), 1u);
  // The three counts make up the 200 draws, so no index outside 0 to 2 was drawn.
  EXPECT_EQ(many.count(0) + many.count(1) + many.count(2), 200u);
}

}  // namespace
