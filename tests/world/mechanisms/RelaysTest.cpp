/*
 * Enters a workshop level written out below and checks how one object sets off others: a broken
 * urn, a trigger manager and a row of spikes. The tests find their objects by the names in that
 * level, so a renamed entry there has to be renamed in the tests too. Waits are measured against
 * the delays given in the same level data.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Scene.h"
#include "player/Zerizazu.h"
#include "world/breakables/BreakableObject.h"
#include "world/traps/SpikeTrap.h"
#include "world/traps/TriggerBasedTrap.h"

namespace {

class RelaysTest : public GameTest {
 protected:
  static constexpr const char* kWorkshop = "D19Z95S33";
  static inline const bool level = AddLevel(kWorkshop, R"({
    "urn": {"like": "level/mechanisms/jar", "at": [5, 0], "UniqueId": {"uniqueId": "workshop-urn"},
      "BreakableInteractor": {"InteractionTargets": ["../activator", "../fading shield"], "InteractionTimeout": 0.5}},
    "activator": {"UniqueId": {"uniqueId": "workshop-activator"}, "GameobjectActivator": {"target": ["../reward"]}},
    "reward": {"active": false},
    "fading shield": {"like": "level/hill/shield", "Fader": {"time": 0.2}},
    "near chime": {"like": "level/mechanisms/chime", "at": [-15, 3], "TriggerBasedTrap": {"triggerID": "NEAR"}},
    "far chime": {"like": "level/mechanisms/chime", "at": [15, 3], "TriggerBasedTrap": {"triggerID": "FAR"}},
    "generator": {"TriggerTrapManagerAutogenerator": {}},
    "row": {"at": [9, 0], "SpikeTrapManager": {"horizontalOrder": true, "riseMode": "Alternate", "delayTime": 1, "spikeTraps": ["odd", "even"]},
      "children": {"odd": {"like": "level/traps/rising-spikes", "at": [1, 0]}, "even": {"like": "level/traps/rising-spikes"}}}})");

  RelaysTest() { Enter(kWorkshop); }
  // Searches inactive objects too, since "reward" starts switched off. The result is dereferenced
  // unchecked, so the name must exist.
  static engine::Object& Named(const std::string& name) { return *engine::Scene::FindNamed(name, engine::Search::All); }
};

TEST_F(RelaysTest, ABrokenPropUsesItsTargetsAfterItsTimeout) {
  Named("urn").Get<BreakableObject>()->Use();
  // The urn waits 0.5 s before it uses its targets: at 0.4 s nothing has happened, and at 0.9 s
  // the 0.2 s fade is over as well.
  RunSeconds(0.4f);
  EXPECT_FALSE(Named("reward").Active());
  RunSeconds(0.5f);
  EXPECT_TRUE(Named("reward").Active());
  EXPECT_EQ(Named("fading shield").Get<engine::SpriteRenderer>()->colour.a, 0);
}

TEST_F(RelaysTest, TheGeneratedManagerFiresTheTrapsOfOneId) {
  using enum TriggerBasedTrap::TRIGGER_TRAP_STATES;
  engine::Scene::FindAny<TriggerTrapManager>()->Trigger("NEAR");
  EXPECT_TRUE(RunUntil([] { return Named("near chime").Get<TriggerBasedTrap>()->currentState == ACTIVE; }, 1));
  EXPECT_EQ(Named("far chime").Get<TriggerBasedTrap>()->currentState, IDLE);
}

TEST_F(RelaysTest, AlternatingSpikesAreDeadlyInTurns) {
  const auto deadly = [](const char* name) { return Named(name).Get<SpikeTrap>()->SpikeTrapCollider()->Enabled(); };
  // Three turns show that the row alternates and comes back to the first spike; the other must be
  // down at the moment one becomes deadly.
  for (const auto& [up, down] : {std::pair{"even", "odd"}, {"odd", "even"}, {"even", "odd"}}) {
    EXPECT_TRUE(RunUntil([&deadly, up = up] { return deadly(up); }, 4)) << up;
    EXPECT_FALSE(deadly(down)) << down;
  }
}

TEST_F(RelaysTest, SpikesThrowSparksForNearlyASecondBeforeTheyKill) {
  const SpikeTrap& trap = *Named("even").Get<SpikeTrap>();
  // The sparks may still be switched off at this point, so the search includes inactive objects.
  const engine::Particles* sparks = trap.Host().GetBelow<engine::Particles>(engine::Search::All);
  ASSERT_TRUE(sparks && RunUntil([&] { return sparks->Host().Active(); }, 4));
  // Counted from the first spark, the spikes have to become deadly between 0.85 and 1.05 s.
  EXPECT_FALSE(RunUntil([&] { return trap.SpikeTrapCollider()->Enabled(); }, 0.85f));
  EXPECT_TRUE(RunUntil([&] { return trap.SpikeTrapCollider()->Enabled(); }, 0.2f));
}

TEST_F(RelaysTest, PatrolsTurnBeforeSpikesThatAreDown) {
  Core::Logic->Zerizazu->Teleport(Here({-16, 0}));
  // The walker starts at 13 and heads left towards the spikes at 10 and 9.
  const engine::Ref<Enemy> walker = &Spawn<Enemy>("Enemies/Flagellant", {13, 0});
  walker->SetOrientation(EntityOrientation::Left, true, true);
  // A walker that has vanished counts as dead, so the Ref is tested before its status is read.
  EXPECT_FALSE(RunUntil([&] { return !walker || walker->Status.Dead; }, 12));
  walker->Host().Destroy();
}

}  // namespace
