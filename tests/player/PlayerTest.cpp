/*
 * Checks the player in kTraps: how he dies and returns, which blows reach him, what blows and
 * kills pay, and which states his moves show. Most of the deaths are followed to the end, through
 * the dead screen, the fade and the cherub, until input is free again. Whether a death waits for a
 * key depends on the settings of SpawnManager, so the tests set these before the player dies. The
 * Witness listens to several event sources and puts what they report into one list, whose order
 * can then be compared.
 */
#include "player/PlayerTest.h"

#include "core/EventManager.h"
#include "enemies/framework/Enemy.h"
#include "entities/motion/PlatformCharacterController.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/AnimatorInyector.h"
#include "player/CherubRespawn.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "ui/overlays/DeadScreenWidget.h"
#include "ui/overlays/FadeWidget.h"

namespace {

// Writes down the road from a death back to play.
class Witness : public engine::Referable {
 public:
  Witness() {
    Core::Events->OnEventLaunched.Add(this, &Witness::Launched);
    Core::Events->OnFlagChanged.Add(this, &Witness::FlagChanged);
    Core::Logic->OnStateChanged.Add(this, &Witness::StateChanged);
    LevelManager::OnBeforeLevelLoad.Add(this, &Witness::Changes);
    SpawnManager::OnPlayerSpawn.Add(this, &Witness::Spawned);
    FadeWidget::OnFadeHidedEnd.Add(this, &Witness::Clear);
  }
  std::vector<std::string> heard;

 private:
  void Launched(const std::string& id, const std::string& parameter) {
    if (id == "ZERIZAZU_KILLED") heard.push_back("killed by " + parameter);
  }
  void FlagChanged(const std::string& id, bool on) {
    if (id == "CHERUB_RESPAWN") heard.push_back(on ? "a cherub is called" : "the cherub goes");
  }
  void StateChanged(LogicStates state) {
    if (state == LogicStates::PlayerDead) heard.push_back("dead");
  }
  void Changes(Level* from, Level* to) { heard.push_back(from == to ? "the same level again" : "another level"); }
  void Spawned(Zerizazu*) { heard.push_back("a new player"); }
  void Clear() { heard.push_back("the screen is clear"); }
};

TEST_F(PlayerTest, ADeathLeadsBackToTheLastSafePlace) {
  Put({2, 0});
  RunSeconds(2);  // for the fade
  EXPECT_NEAR(Core::LevelManager->LastSafePosition.x, Here({2, 0}).x, 0.1f);
  Core::SpawnManager->AutomaticRespawn = true;
  // Made only after the level has been entered and its fade is over, so the list starts with this
  // death and not with the arrival before it.
  Witness witness;
  Push(1);
  // The pointer is tested first because the player can be gone for a while during the respawn, and
  // Player() needs one.
  ASSERT_TRUE(RunUntil([] { return !Core::Logic->Zerizazu || Player().Status.Dead; }));
  Push(0);
  ASSERT_TRUE(RunUntil([&] { return std::ranges::find(witness.heard, "the screen is clear") != witness.heard.end(); }));
  EXPECT_FALSE(Player().SpriteRenderer->Enabled());  // the cherub holds it
  EXPECT_TRUE(Player().Status.Unattacable);
  // Pushing while the cherub holds the player must do nothing, which the position checked further
  // down confirms as well.
  Push(1);
  RunFrames(10);
  EXPECT_TRUE(Core::Input->InputBlocked());
  Push(0);
  ASSERT_TRUE(RunUntil([] { return !Core::Input->InputBlocked(); }));
  // Compared as a whole, so order and number both count. The flag is reported twice on the way,
  // once before the kill and once before the level loads again.
  EXPECT_EQ(witness.heard, (std::vector<std::string>{"a cherub is called", "killed by SPIKES", "dead",
                                                     "a cherub is called", "the same level again", "a new player",
                                                     "the screen is clear", "the cherub goes"}));

  EXPECT_TRUE(Player().SpriteRenderer->Enabled());
  EXPECT_FALSE(Player().Status.Dead);
  EXPECT_FALSE(Player().Status.Unattacable);
  EXPECT_EQ(Player().CurrentLife(), Player().Stats.Life.CurrentMax());
  const float before = At().x;
  // He set out from x 2 and the spikes begin at 6. The safe place may have moved along with him as
  // he ran, so any place from 1.9 up to 5.5 will do.
  EXPECT_GE(before, 1.9f);
  EXPECT_LT(before, 5.5f);  // before the spikes
  Push(-1);
  RunFrames(30);
  EXPECT_LT(At().x, before - 2);
  // Later fades don't call it again.
  Enter("D98Z01S03");
  EXPECT_TRUE(Player().SpriteRenderer->Enabled());
}

// A wound leads on into a crouch while the stick is held down, but only if he lives.
TEST_F(PlayerTest, WhoIsKnockedOntoSpikesDiesOnThemWhateverTheStickSays) {
  Core::SpawnManager->AutomaticRespawn = false;
  engine::Object& attacker = engine::Object::Create("attacker");
  // The attacker at x 4 stands to the left of the player at 5, so the blow throws him to the
  // right, onto the spikes at 6.
  attacker.SetPosition(Here({4, 0}));
  Put({5, 0});
  RunSeconds(1);
  Push(0, -1);
  Player().Damage({.AttackingEntity = &attacker, .DamageAmount = 1});
  ASSERT_TRUE(RunUntil([] { return State().starts_with("Death"); }, 1));
  EXPECT_EQ(State(), "Death Spike");
  attacker.Destroy();
  EXPECT_TRUE(ComesBackAtAKey());
}

TEST_F(PlayerTest, ADeathThatIsMournedWaitsForAKey) {
  // Automatic respawn stays on, and only the next death is exempt from it. The initial spawn names
  // another level than the one he dies in, so the check after his return can tell the two apart.
  Core::SpawnManager->AutomaticRespawn = Core::SpawnManager->IgnoreNextAutomaticRespawn = true;
  Core::SpawnManager->SetInitialSpawn(kToClimb);
  // This reference is used again after the level has changed, so the widget itself must live
  // through the change, even though what it shows must not.
  const DeadScreenWidget& screen = *engine::Scene::FindAny<DeadScreenWidget>();
  Put({4, 0});
  Tap(InputActions::Dash);  // into the spikes
  ASSERT_TRUE(RunUntil([] { return Player().Status.Dead; }, 1));
  RunFrames(2);
  EXPECT_FALSE(Player().IsDashing());
  int blows = 0;
  engine::Referable listener;
  ZerizazuDamageArea::OnHitGlobal.Add(&listener, [&blows](auto&, auto&) { ++blows; });
  Player().Damage({});
  EXPECT_EQ(blows, 0) << "the dead are struck";
  RunSeconds(0.15f);
  EXPECT_EQ(screen.NormalGroup->alpha, 0);
  // This press falls into the time before the screen can be answered. That he is still dead and
  // blocked more than two seconds later, with ContinueGroup at 1, shows that the key was not
  // remembered.
  Press(InputActions::Jump, 30);  // too early
  RunSeconds(0.45f);
  EXPECT_EQ(screen.NormalGroup->alpha, 1);
  EXPECT_EQ(screen.ContinueGroup->alpha, 0);
  RunSeconds(2);
  EXPECT_EQ(screen.ContinueGroup->alpha, 1);
  EXPECT_TRUE(Player().Status.Dead && Core::Input->HasBlocker("DEAD_SCREEN"));

  engine::Input::Press(InputActions::Jump);
  ASSERT_TRUE(RunUntil([] {
    const auto* cherub = engine::Scene::FindAny<CherubRespawn>();
    return cherub && cherub->Need<engine::Animator>().IsName("Arriving");
  }));
  EXPECT_FALSE(FadeWidget::instance->IsActive()) << "the cherub comes in the dark";
  ASSERT_TRUE(ComesBackAtAKey());
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), kToClimb);
  EXPECT_EQ(screen.NormalGroup->alpha + screen.ContinueGroup->alpha, 0);
  EXPECT_FALSE(Core::SpawnManager->IgnoreNextAutomaticRespawn);

  // The first death has used the flag up, as the line above checks, so it must be set again. This
  // time no key is pressed: the level changes under the dead screen, which has to vanish with it.
  Core::SpawnManager->IgnoreNextAutomaticRespawn = true;
  Player().Kill();
  RunSeconds(2);
  Enter(kTraps);
  RunSeconds(2);
  EXPECT_EQ(screen.NormalGroup->alpha, 0) << "it outlives the level";
}

TEST_F(PlayerTest, TheCherubAlsoComesToALevelThatDoesNotFadeIn) {
  // Setting the flag by hand stands for a death, so that only the arrival is tried.
  Core::Events->SetFlag("CHERUB_RESPAWN", true);
  Core::LevelManager->ChangeLevel(kToClimb, false, /*useFade=*/false, true);
  EXPECT_TRUE(RunUntil([] {
    // The end of the level change is asked for first, so that Player() is not needed while the
    // level is still being exchanged.
    return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked() && Player().SpriteRenderer->Enabled();
  }));
}

TEST_F(PlayerTest, WhoDiesInALevelThatWasOpenedDirectlyComesBackThere) {
  Core::SpawnManager->AutomaticRespawn = false;
  Core::SpawnManager->InitialScene = "";
  Core::SpawnManager->SetInitialSpawn("");
  Player().Kill();
  ASSERT_TRUE(ComesBackAtAKey());
  EXPECT_EQ(Core::LevelManager->GetCurrentLevelName(), kTraps);
}

TEST_F(PlayerTest, WhoIsMournedComesBackAlthoughAScriptDarkensTheScreenToo) {
  Core::SpawnManager->AutomaticRespawn = false;
  Player().Kill();
  engine::Input::Press(InputActions::Jump);
  ASSERT_TRUE(RunUntil([] { return FadeWidget::instance->Fading(); }));
  // This second fade starts while the one begun by the key is still running. The return must not
  // depend on the first fade finishing undisturbed.
  FadeWidget::instance->Fade(true);
  EXPECT_TRUE(ComesBackAtAKey());
}

TEST_F(PlayerTest, WhoIsMournedComesToWhereAScriptTakesHimMeanwhile) {
  Core::SpawnManager->AutomaticRespawn = false;
  for (const bool keyFirst : {true, false}) {
    SCOPED_TRACE(keyFirst ? "after the key" : "before the key");
    Put({-4, 0});
    Core::SpawnManager->SetCurrentToCustomSpawnData(false);
    Player().Kill();
    if (keyFirst) {
      engine::Input::Press(InputActions::Jump);
      // Waiting for the fade to begin comes first, since just after the press Fading() may still
      // be false and the next wait would be over at once.
      ASSERT_TRUE(RunUntil([] { return FadeWidget::instance->Fading(); }));
      ASSERT_TRUE(RunUntil([] { return !FadeWidget::instance->Fading(); }));
    } else {
      RunSeconds(3);
    }
    // The custom spawn was stored at x -4 before the death. It has to win over the respawn of the
    // dead screen, whether the key has already been pressed or that screen is still waiting for
    // one.
    Core::SpawnManager->SpawnFromCustom(true);
    EXPECT_TRUE(ComesBackAtAKey());
    EXPECT_NEAR(At().x, -4, 0.1f);
  }
}

TEST_F(PlayerTest, ShowsWhatThePlayerDoes) {
  EXPECT_EQ(State(), "Idle");
  Push(1);
  RunFrames(20);
  EXPECT_EQ(State(), "Run");
  Push(0);
  RunFrames(30);
  EXPECT_EQ(State(), "Idle");
  Push(0, -1);
  RunFrames(20);
  EXPECT_EQ(State(), "Crouch Down");
  EXPECT_TRUE(Player().IsCrouched());
  Push(0);
  RunFrames(30);
  // Held until the fall begins, so that the jump is not cut short by an early release.
  engine::Input::Press(InputActions::Jump);
  RunFrames(6);
  EXPECT_EQ(State(), "Jump");
  ASSERT_TRUE(RunUntil([] { return State() == "Falling"; }, 1));
  engine::Input::Release(InputActions::Jump);
  ASSERT_TRUE(RunUntil([] { return State() == "Landing"; }, 1));
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 1));
  EXPECT_NEAR(At().y, 0, 0.001f);
}

TEST_F(PlayerTest, DownAndJumpDropsThroughABoardButNotThroughTheGround) {
  Put({-6, 2});
  EXPECT_NEAR(At().y, 2, 0.01f);
  Push(0, -1);
  RunFrames(20);
  Press(InputActions::Jump, 5);
  RunSeconds(1);
  EXPECT_NEAR(At().y, 0, 0.01f);
  // The stick is still down, so this is the same command on solid ground, where it must change
  // nothing.
  Press(InputActions::Jump, 5);
  RunSeconds(1);
  EXPECT_NEAR(At().y, 0, 0.01f);
  Push(0);
  RunSeconds(0.5f);
  EXPECT_EQ(State(), "Idle");
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(PlayerTest, BlowsComeThroughUnlessSomethingForbidsIt) {
  // The cases show which rule wins. Unnavoidable gets past Unattacable but not past Invulnerable
  // or a prayer; force gets past Invulnerable but not past a hit received just before.
  struct {
    const char* when;
    void (*prepare)();
    bool unnavoidable, force, taken;
  } const cases[] = {
      {"at ease", [] {}, false, false, true},
      {"invulnerable", [] { Player().Status.Invulnerable = true; }, true, false, false},
      {"invulnerable, but forced", [] { Player().Status.Invulnerable = true; }, false, true, true},
      {"out of reach", [] { Player().Status.Unattacable = true; }, false, false, false},
      {"out of reach, but not of this", [] { Player().Status.Unattacable = true; }, true, false, true},
      {"hurt", [] { Player().Status.IsHurt = true; }, false, false, false},
      {"under a prayer", [] { Player().DamageArea->PrayerProtectionEnabled = true; }, true, false, false},
      {"just hit", [] { Player().DamageArea->DeltaRecoverTime = 0; }, false, true, false}};
  for (const auto& one : cases) {
    Player().SetCurrentLife(50);
    // Set before prepare, so that the time since the last hit is long enough in each case except
    // "just hit", which puts it back to 0.
    Player().DamageArea->DeltaRecoverTime = 10;
    one.prepare();
    Hit hit;
    hit.DamageType = DamageType::Critical;
    hit.DamageAmount = 9.2f;
    hit.Unnavoidable = one.unnavoidable;
    Player().DamageArea->TakeDamage(hit, one.force);
    // A blow of 9.2 costs 10 whole points, from 50 to 40, and being Critical adds nothing to it.
    EXPECT_EQ(Player().CurrentLife(), one.taken ? 40 : 50) << one.when;
    // All cases share one player, so a flag left on would protect him in the next one too.
    Player().Status.Invulnerable = Player().Status.Unattacable = Player().Status.IsHurt = false;
    Player().DamageArea->PrayerProtectionEnabled = false;
  }
}

TEST_F(PlayerTest, BlowsAndKillsPay) {
  struct {
    DamageType blow;
    float times;
  } const cases[] = {{DamageType::Normal, 1}, {DamageType::Heavy, 2}, {DamageType::Critical, 5}};
  for (const auto& one : cases) {
    // Starting from 0 makes the gain equal to the total: a Heavy blow pays twice the strength, a
    // Critical one five times.
    Player().SetCurrentFervour(0);
    Hit hit;
    hit.DamageType = one.blow;
    Player().IncrementFervour(hit);
    EXPECT_EQ(Player().CurrentFervour(), Player().Stats.FervourStrength.Final() * one.times);
  }
  // Answers only what this kill adds, so earlier earnings don't matter.
  const auto payFor = [](Enemy& enemy) {
    const float before = Player().Stats.Purge.Current();
    enemy.Kill();
    return Player().Stats.Purge.Current() - before;
  };
  auto& first = Spawn<Enemy>("Enemies/CombatDummy", {5, 0});
  auto& second = Spawn<Enemy>("Enemies/CombatDummy", {8, 0});
  first.purgePointsWhenDead = second.purgePointsWhenDead = 10;
  EXPECT_EQ(payFor(first), 10);
  EXPECT_EQ(payFor(first), 0);  // one dies once
  // An execution pays half as much again: 15 for an enemy worth 10.
  Player().IsOnExecution = true;
  EXPECT_EQ(payFor(second), 15);
}

}  // namespace
