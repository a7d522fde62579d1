/*
 * Tests the prayers and the bead that put something at the player's side: two hovering summons
 * that strike with him, a dome, a halo, and a familiar that flies to a caged cherub. Cast settles
 * him, puts the prayer on and presses its button; the test then moves, strikes or hurts him and
 * looks up the result in the scene. Since a door, a death or the end of the effect takes the
 * summon away, it is looked up anew instead of being kept, and entering the yard again clears the
 * scene between cases.
 */
#include "bosses/framework/BossBrain.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/picture/AfterImages.h"
#include "engine/scene/Scene.h"
#include "player/AnimatorInyector.h"
#include "player/WearingTest.h"
#include "player/ZerizazuDamageArea.h"
#include "player/companions/Familiar.h"
#include "player/companions/GuardianPrayer.h"
#include "player/companions/VevidaPortalPrayer.h"
#include "player/prayers/PrayerUse.h"

namespace {

constexpr const char *kVevida = "PR201", *kGuardian = "PR14", *kDome = "PR15", *kHalo = "PR16";

class CompanionsTest : public WearingTest {
 protected:
  static constexpr const char* kAviary = "D98Z01S03";
  static inline const bool aviary = AddLevel(kAviary, R"({
    "ladder": {"like": "level/ladder", "at": [-5, 5], "size": [1, 5]},
    "cage": {"like": "level/cherub", "at": [13, 2], "UniqueId": {"uniqueId": "cage"},
      "CherubCaptorPersistentObject": {"cherubId": "RESCUED_CHERUB_01"}}})");

  // Null when no summon is out, which the tests use as their check that it has gone.
  static HoveringSummon* Summon() { return engine::Scene::FindAny<HoveringSummon>(); }
  static void Cast(const char* prayer) {
    Settle();
    WearPrayer(prayer);
    Tap(InputActions::Prayer, 2);
  }
  // Awake, but he does nothing.
  static Enemy& Boss(float x) {
    Enemy& boss = Spawn<Enemy>("Bosses/Dummy", {x, 0});
    auto& brain = *boss.Host().GetBelow<BossBrain>();
    RunFrames(3);
    brain.StartIntro();
    // The brain is switched off only once it is fighting, so the intro is over; sequences already
    // begun are then stopped as well.
    RunUntil([&] { return brain.IsFighting(); });
    brain.SetEnabled(false);
    brain.StopSequences();
    return boss;
  }
  static float Apart(const Entity& one, const Entity& other) { return glm::distance(one.Position(), other.Position()); }
  static bool IsHurtFrom(float x) {
    const float life = Player().CurrentLife();
    // The attacker exists only to give the hit a direction: a positive x strikes from his right. A
    // hit that gets through costs life, so repeated calls wear him down.
    engine::Object& attacker = engine::Object::Create("attacker");
    attacker.SetPosition(Player().Position() + glm::vec3(x, 0, 0));
    Player().Damage(Hit{.AttackingEntity = &attacker, .DamageElement = DamageElement::Fire, .DamageAmount = 5});
    attacker.Destroy();
    return Player().CurrentLife() < life;
  }
  static void Watch(const std::string& what, int pictures, float every) {
    // Time passes here too: 12 pictures at 0.12 seconds let 1.44 seconds of the scene run.
    for (int picture = 0; picture < pictures; ++picture) RunSeconds(every), Picture(what + std::to_string(picture));
  }
};

// ---- both summons

TEST_F(CompanionsTest, SummonsStrikeEnemiesAndBossesOnEitherSide) {
  // The damage is a lower bound. Each row is played twice, against a common enemy on the right and
  // a boss on the left.
  const struct {
    const char* prayer;
    float distance, damage;
  } cases[] = {{kVevida, 3.1f, 15}, {kVevida, 6, 12}, {kGuardian, 3.1f, 32}};
  for (const auto& one : cases)
    for (const float side : {1.f, -1.f}) {
      Cast(one.prayer);
      Player().SetOrientation(side > 0 ? EntityOrientation::Right : EntityOrientation::Left);
      RunSeconds(2);
      // The boss stands 0.3 farther away than the enemy, so a row of 3.1 puts him at -3.4.
      Enemy& target = side > 0 ? Victim(one.distance) : Boss(-one.distance - 0.3f);
      const float life = target.CurrentLife();
      Tap(InputActions::Attack);
      Watch(side > 0 ? "enemy" : "boss", 12, 0.12f);
      EXPECT_GE(life - target.CurrentLife(), one.damage) << &one - cases << " " << side;
      RunSeconds(1.5f);
      EXPECT_LT(Apart(*Summon(), Player()), 2.3f);
      Enter(kYard);
    }
}

TEST_F(CompanionsTest, SummonsFollowAndTurnAndLeaveNothingBehindAndComeAgain) {
  // In order: the effect runs out, the prayer is taken off, he goes through a door, and he dies
  // just after a stroke. The index of the ending matters below.
  const std::function<void()> endings[] = {[] { RunSeconds(15); }, [] { Items().RemovePrayers(); },
                                           [] { Enter(kYard); },
                                           [] { Tap(InputActions::Attack, 0.3f), Player().KillInstanteneously(); }};
  for (const char* prayer : {kVevida, kGuardian})
    for (const auto& end : endings) {
      SCOPED_TRACE(std::string(prayer) + " " + std::to_string(&end - endings));
      Cast(prayer);
      ASSERT_TRUE(Summon());
      for (const float side : {1.f, -1.f}) {
        engine::Input::SetAxis(InputActions::Move_Horizontal, side);
        RunSeconds(1.2f);
        engine::Input::ReleaseAll();
        RunSeconds(1);
        // The summon's place is behind him: if he walked right and stopped at 5, it should hover
        // near 3.65, and after a walk to the left on his other side.
        EXPECT_NEAR(Summon()->Position().x, Player().Position().x - side * 1.35f, 0.3f);
        EXPECT_TRUE(Summon()->Behaviour->CanPerformAction());
      }
      end();
      RunSeconds(1.3f);
      EXPECT_FALSE(Summon());
      if (Player().Status.Dead) ComeBack(), Core::GuiltManager->ResetGuilt(false);
      // The next cast would be refused while this one still counts as in use.
      RunUntil([] { return !Player().PrayerCast->IsUsingAbility; }, 20);
      // Hidden ones are counted here. After the first two endings one may be kept for the next
      // cast; after a door or a death nothing may remain.
      EXPECT_LE(engine::Scene::FindAll<HoveringSummon>(engine::Search::All).size(), &end - endings < 2 ? 1u : 0u);
    }
}

TEST_F(CompanionsTest, ACastWhileTheSummonIsOutOrVanishingKeepsIt) {
  for (const char* prayer : {kVevida, kGuardian}) {
    Cast(prayer);
    // Waits in frames between the end of the effect and the next use. They lie close together at
    // the start and from 29 to 36, so that a new use falls into neighbouring frames of the
    // vanishing.
    for (const int framesSinceItsEnd : {0, 1, 2, 3, 15, 29, 30, 31, 32, 33, 34, 35, 36, 60}) {
      Items().GetPrayerInSlot(0)->RemoveAllObjectEffets();
      RunFrames(framesSinceItsEnd);
      // Used directly and not by the button, so neither the cost nor the cast's animation shifts
      // the chosen frame.
      Items().GetPrayerInSlot(0)->Use();
      RunSeconds(1);
      ASSERT_EQ(engine::Scene::FindAll<HoveringSummon>().size(), 1u) << prayer << " " << framesSinceItsEnd;
      EXPECT_TRUE(Summon()->Animator->IsName("Idle") && Summon()->SpriteRenderer->Enabled());
    }
    Enter(kYard);
  }
}

// ---- each its own

TEST_F(CompanionsTest, VevidaHitsOnceInADiveAndRaisesNoPillarsOverAPit) {
  Cast(kVevida);
  Enemy& twiceListed = Victim(3.1f);
  twiceListed.DamageByContact = false;
  Weapon& weapon = *Summon()->Host().GetBelow<Weapon>();
  // With the same area listed twice, one dive can find the victim twice, yet it may be hurt only
  // once.
  weapon.AttackAreas.push_back(weapon.AttackAreas.front());
  auto& behaviour = static_cast<VevidaPortalPrayerBehaviour&>(*Summon()->Behaviour);
  // An empty mask matches no floor, so the ground under the victim counts as a pit.
  behaviour.FloorMask = {};
  Tap(InputActions::Attack, 0.4f);
  // The second stroke comes 0.4 seconds after the first, while the summon is still busy, and must
  // add nothing: 1000 - 15 leaves 985.
  Tap(InputActions::Attack, 2);
  EXPECT_EQ(twiceListed.CurrentLife(), 1000 - 15);
  EXPECT_EQ(behaviour.currentState, VevidaPortalPrayerBehaviour::VevidaPortalState::Follow);
  EXPECT_FALSE(static_cast<VevidaPortalPrayer*>(Summon())->GhostTrail->EnableGhostTrail);
}

TEST_F(CompanionsTest, VevidaComesBackInWhicheverFrameAStrokeFalls) {
  Cast(kVevida);
  // A stroke is raised in each of 200 frames in a row, so that one falls in whatever state the
  // summon is in.
  for (int frame = 0; frame < 200; ++frame, RunFrames(1)) Player().AnimatorInyector->RaiseAttackEvent();
  RunSeconds(4);
  // Settle left him facing right, so its place is on his left.
  EXPECT_LT(Summon()->Position().x, Player().Position().x);
}

TEST_F(CompanionsTest, TheGuardianShieldsAParryThenRestsAndWaitsOutAClimb) {
  Enter(kAviary);
  Cast(kGuardian);
  Tap(InputActions::Parry, 0.1f);
  Picture("guard");
  // Seven hits, 0.1 seconds apart, all fall within the shield of one parry.
  for (int moment = 0; moment < 7; ++moment, RunSeconds(0.1f)) EXPECT_FALSE(IsHurtFrom(1)) << moment;
  RunSeconds(0.4f);
  // About 1.2 seconds after the first parry the guardian still rests, so this one does not shield
  // him.
  Tap(InputActions::Parry, 0.1f);
  EXPECT_TRUE(IsHurtFrom(1));

  RunSeconds(1);
  // The foot of the ladder, which stands at -5 in this level. While he climbs the summon is
  // hidden, and it returns once he is down.
  Put({-5, 0});
  RunSeconds(0.3f);
  engine::Input::Press(InputActions::Move_Vertical);
  RunSeconds(1);
  EXPECT_FALSE(Summon()->SpriteRenderer->Enabled());
  engine::Input::SetAxis(InputActions::Move_Vertical, -1);
  RunSeconds(2.5f);
  EXPECT_TRUE(Summon()->SpriteRenderer->Enabled() && Summon()->Animator->IsName("Idle"));
}

TEST_F(CompanionsTest, TheDomeSheltersOnlyUnderItAndOnlyWhileItsEffectLasts) {
  Cast(kDome);
  Picture("dome");
  EXPECT_FALSE(IsHurtFrom(1));
  // The dome stays where it was cast and does not follow him: 2.2 to the right is outside, while
  // 1.8 to the left is still under it.
  Put({2.2f, 0});
  RunFrames(2);
  EXPECT_FALSE(Player().Status.Invulnerable);
  Put({-1.8f, 0});
  RunFrames(2);
  EXPECT_FALSE(IsHurtFrom(1));
  Items().GetPrayerInSlot(0)->RemoveAllObjectEffets();
  // No frame runs in between, so the shelter must end together with the effect.
  EXPECT_TRUE(IsHurtFrom(1));
}

TEST_F(CompanionsTest, TheHaloFacesTheFirstAttackerAndOutlastsAParry) {
  Cast(kHalo);
  for (const float side : {-1.f, 1.f}) {
    EXPECT_FALSE(IsHurtFrom(side));
    RunSeconds(0.15f);
    // A second hit from the other side, 0.15 seconds later, is warded off too but must not turn
    // the halo, which is flipped only if the first came from the left.
    EXPECT_FALSE(IsHurtFrom(-side));
    const engine::Object* halo = engine::Scene::FindNamed("halo");
    ASSERT_TRUE(halo);
    EXPECT_EQ(halo->Get<engine::SpriteRenderer>()->flipX, side < 0);
    Picture("halo");
    Tap(InputActions::Parry, 1);
    // The parry hides the halo, but the mantle stays and the protection goes on.
    EXPECT_FALSE(halo->Active());
    EXPECT_TRUE(engine::Scene::FindNamed("mantle")) << "nothing shows that he is protected";
  }
  RunSeconds(1.3f);
  EXPECT_TRUE(IsHurtFrom(1));
  EXPECT_FALSE(engine::Scene::FindNamed("mantle"));

  Cast(kHalo);
  Player().KillInstanteneously();
  RunFrames(2);
  EXPECT_FALSE(engine::Scene::FindNamed("mantle")) << "around a dead man";
  ComeBack(), Core::GuiltManager->ResetGuilt(false);
}

TEST_F(CompanionsTest, TheFamiliarFliesToTheCageAndComesBackWhenItIsBroken) {
  Wear(Items().GetRosaryBead("RB09"));
  // This prayer is never cast; with none in slot 0, Picture would take nothing.
  WearPrayer("PR01");
  Enter(kAviary);
  // Hidden ones count too, so an empty answer means that it is gone and not just unseen.
  const auto all = [] { return engine::Scene::FindAll<Familiar>(engine::Search::All); };
  ASSERT_EQ(all().size(), 1u);
  const Familiar& familiar = *all().front();
  EXPECT_LT(Apart(familiar, Player()), 3);
  // The trail emits while it flies, so this marks the start of the flight and its silence below
  // the arrival.
  ASSERT_TRUE(RunUntil([&] { return familiar.GhostTrail->emits; }, 3.2f));
  Watch("familiar", 4, 0.7f);
  Enemy& cage = *familiar.Behaviour->CherubInstance;
  EXPECT_LT(Apart(familiar, cage), 2);
  EXPECT_FALSE(familiar.GhostTrail->emits);
  cage.Kill();
  RunSeconds(2);
  EXPECT_LT(Apart(familiar, Player()), 3);
  Core::LevelManager->ChangeLevelAndPlayEvent(kYard, "SCENE", true);
  RunUntil([] { return !Core::LevelManager->InsideChangeLevel; });
  EXPECT_TRUE(all().empty()) << "in a cutscene";
  Core::LevelManager->RestoreFromChangeLevelAndPlayEvent();
  RunUntil([] { return !Core::LevelManager->InsideChangeLevel; });
  EXPECT_EQ(all().size(), 1u);
  Items().RemoveBeads();
  RunFrames(1);
  EXPECT_TRUE(all().empty());
}

}  // namespace
