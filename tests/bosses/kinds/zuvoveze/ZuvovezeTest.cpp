/*
 * Fights Zuvoveze in her field and in her own arena and checks her moves, her phases, the ways her
 * story can end, the rematch, the boss rush and the gate. Meet walks in and stops her own
 * behaviour, so that a test launches a move, waits with RunInto for its state, answers with real
 * buttons and compares wounds, actions, life and places. HE201 is taken away at the start, because
 * with it in the slot her death leads to a dialogue and not to an execution.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "progression/GameModeManager.h"
#include "projectiles/Projectile.h"
#include "story/DialogManager.h"
#include "ui/overlays/FadeWidget.h"
#include "world/interactables/Execution.h"
#include "world/mechanisms/Gate.h"

namespace ZuvovezeTests {
using enum Zuvoveze_ATTACKS;
using Names = std::vector<std::string>;

class ZuvovezeTest : public RoomFight {
 protected:
  static constexpr const char* kField = "D17Z01S02";

  ZuvovezeTest() { Core::InventoryManager->RemoveSword("HE201"); }

  // She then does only what the test launches, and what follows from that.
  void Meet(const std::string& level = kField) {
    WalkInto(level);
    Tame();
  }
  // Needed again after each new meeting, since the brain and the listener belong to the boss of
  // that meeting.
  void Tame() {
    brain = boss->Get<ZuvovezeBehaviour>();
    brain->StopBehaviour();
    // The list is not emptied by a new meeting, so a test that meets her several times looks at
    // the last entry or clears it first.
    brain->OnAttackStarts.Add(&fighter, [this](std::string_view name) { actions.emplace_back(name); });
    fighter.RunFrames(10);
  }
  void ReturnForTheRematch() {
    Enter("D01Z01S01");
    // Both flags are set from another level, so that they already hold when her field is entered.
    Core::Events->SetFlag("D17Z01S02_BOSSDEAD", true);
    Core::Events->SetFlag("D17Z01S02_REMATCH_WON", false);
    Enter(kField);
    fighter.unkillable = true;
    fighter.RunFrames(2);
    boss = Manager().Boss;
    for (int frame = 0; frame < 900 && !Reached("fight"); ++frame) fighter.Approach(*boss);
    fighter.Wait();
  }
  bool Rests() {
    return fighter.RunUntil([&] { return brain->CanExecuteNewAction(); }, 20);
  }
  void Perform(Zuvoveze_ATTACKS attack) {
    brain->LaunchAction(attack);
    ASSERT_TRUE(Rests());
  }
  // He stands to the right of her each time, so a test chooses between front and back by turning
  // her.
  void Strike() {
    StandAt(1.5f);
    Press(InputActions::Attack);
    fighter.RunFrames(18);
  }
  // With the interact button, from that side of her.
  void Execute(float side) {
    ASSERT_TRUE(fighter.RunUntil([] { return Count<FakeExecution>() == 1 && Fighter::HasControl(); }));
    const engine::Ref<FakeExecution> execution = engine::Scene::FindAny<FakeExecution>();
    // Kept by value, because the execution is gone by the time his place is compared with it.
    const glm::vec2 place = execution->Position();
    Player().Teleport(place + glm::vec2(side, 0));
    fighter.RunFrames(30);
    Press(InputActions::Interact);
    EXPECT_TRUE(Reached("fight")) << "the win waits for it";
    ASSERT_TRUE(fighter.RunUntil([&] { return !execution; }));
    // Multiplying by the side makes one check serve both: at side -1, ending 2.5 to the left gives
    // 2.5. He starts one unit away, so he must end further out on the same side.
    EXPECT_GT((Player().Position().x - place.x) * side, 1);
    EXPECT_TRUE(fighter.RunUntil([] { return Reached("peace") && Fighter::HasControl(); }));
  }
  static float Centre() { return Manager().Position().x + 11; }

  engine::Ref<ZuvovezeBehaviour> brain;
  Names actions;
};

TEST_F(ZuvovezeTest, BothSlashesCanBeParriedAndTheThirdHitDrivesHerAway) {
  for (const auto& [slash, state, seconds] :
       {std::tuple(UPWARDS_SLASH, "Upward", 0.5f), {DOWNWARDS_SLASH, "Downward", 0.74f}}) {
    SCOPED_TRACE(state);
    Meet();
    StandAt(3);
    brain->LaunchAction(slash);
    ASSERT_TRUE(RunInto(engine::AnimatorId(state), seconds));
    Press(InputActions::Parry);
    ASSERT_TRUE(RunInto("Parry", 0, 1));
    EXPECT_TRUE(brain->justParried && brain->IsRecovering() && wounds.empty());
  }
  Meet();
  StandAt(-6);
  brain->LaunchAction(UPWARDS_SLASH);
  ASSERT_TRUE(RunInto("Upward", 0.86f));
  // Drops the slash launched above, so that the loop ends at the first move that his strokes
  // provoke.
  actions.clear();
  for (int stroke = 0; stroke < 12 && actions.empty(); ++stroke) Strike();
  EXPECT_EQ(actions, Names{"BACKFLIP_LOW"});
  ASSERT_TRUE(Rests());
  EXPECT_GT(std::abs(Away()), 3);
}

TEST_F(ZuvovezeTest, HerGuardCountersFromTheFrontAndNotFromBehind) {
  for (const bool front : {true, false}) {
    Meet();
    brain->LookAtTarget(boss->Position() + glm::vec3(front ? 1 : -1, 0, 0));
    brain->LaunchAction(GUARD);
    const float life = boss->CurrentLife();
    Strike();
    EXPECT_EQ(actions.back(), front ? "DOWNWARDS_SLASH" : "GUARD");
    // Life stays the same exactly when she guards from the front; from behind the stroke must hurt
    // her.
    EXPECT_EQ(boss->CurrentLife() == life, front);
    ASSERT_TRUE(Rests());
    EXPECT_FALSE(boss->IsGuarding);
  }
}

TEST_F(ZuvovezeTest, ChainedBlinksStayHiddenAndCanBeJumped) {
  Meet();
  Player().Teleport({Centre() + 2, Manager().Position().y});
  brain->LaunchAction(COMBO_BLINK_A);
  // Her own behaviour runs again here, so the list below also shows that no other move gets in
  // between the blinks.
  brain->StartBehaviour();
  for (int blink = 0; blink < 2; ++blink) {
    ASSERT_TRUE(RunInto("BlinkSlash", 0.2f));
    // The first blink comes 8 to the left of the centre, the second 8 to the right.
    EXPECT_NEAR(boss->Position().x, Centre() + (blink ? 8 : -8), 0.01f);
    engine::Input::Press(InputActions::Jump);
    ASSERT_TRUE(RunInto("HIDDEN"));
    fighter.Wait();
  }
  ASSERT_TRUE(RunInto("Rest"));
  EXPECT_EQ(actions, (Names{"COMBO_BLINK_A", "LEFT_HORIZONTAL_BLINK", "RIGHT_HORIZONTAL_BLINK", "COMBO_REST"}));
  EXPECT_NEAR(boss->Position().x, Centre() - 4, 1);
  EXPECT_TRUE(wounds.empty() && boss->DamageByContact);
}

TEST_F(ZuvovezeTest, AGuardedDiveThrowsHerBackAndShowsHerAgain) {
  // The pass without a guard shows that the dive does hit him there; otherwise an empty list of
  // wounds would prove nothing.
  for (const bool guards : {false, true}) {
    Meet();
    wounds.clear();
    StandAt(2);
    brain->LaunchAction(LEFT_DIAGONAL_BLINK);
    ASSERT_TRUE(RunInto("BlinkDive", 0.35f));
    if (guards) Press(InputActions::Parry);
    ASSERT_TRUE(Rests());
    fighter.RunFrames(20);
    EXPECT_EQ(wounds.size(), guards ? 0u : 1u);
    EXPECT_EQ(actions.back(), guards ? "BACKFLIP_LOW" : "LEFT_DIAGONAL_BLINK");
    EXPECT_TRUE(boss->DamageArea->DamageAreaCollider()->Enabled() && !brain->IsRecovering());
    EXPECT_NEAR(boss->Position().y, Manager().Position().y, 0.2f);
  }
}

TEST_F(ZuvovezeTest, ADiveIntoTheWallBouncesOnce) {
  for (const bool atWall : {false, true}) {
    Meet();
    // With the player 3 further to the right, a start at 7 sends her into the wall, while a start
    // at -4 leaves her open ground.
    boss->SetPosition({Centre() + (atWall ? 7 : -4), boss->Position().y, 0});
    StandAt(3);
    int dives = 0;
    bool diving = false;
    // Counts beginnings, not frames: it adds one when the dive shows now and did not in the frame
    // before. No, yes, yes, no, yes makes 2.
    fighter.onFrame = [&] { dives += !std::exchange(diving, Shows("Dive")) && Shows("Dive"); };
    Perform(FORWARD_FLIP);
    // The callback refers to the two locals above and must not outlive them.
    fighter.onFrame = {};
    EXPECT_EQ(dives, atWall ? 2 : 1);
    EXPECT_NEAR(boss->Position().y, Manager().Position().y, 0.2f);
    EXPECT_LT(std::abs(boss->Position().x - Centre()), 11);
  }
}

TEST_F(ZuvovezeTest, CornerWavesThatAreCutShortLeaveNothingBehind) {
  Meet();
  const float speed = brain->bladeAttack->projectileSpeed;
  brain->LaunchAction(CORNER_SHOCKWAVES);
  ASSERT_TRUE(RunInto("Upward"));
  // On the outer side of her, away from the centre. He steps to the inner side only for the parry.
  const float behind = boss->Position().x > Centre() ? 2 : -2;
  StandAt(behind);
  ASSERT_TRUE(RunInto("GUARD"));
  // The waves fly faster while the move lasts. The speed is checked here, so that the later check
  // shows it was put back and not merely left alone.
  EXPECT_FLOAT_EQ(brain->bladeAttack->projectileSpeed, speed * 1.2f);
  ASSERT_TRUE(RunInto("Downward", 0.6f));
  StandAt(-behind);
  ASSERT_TRUE(RunInto("Downward", 0.74f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("Parry", 0, 1));
  EXPECT_TRUE(brain->bladeAttack->projectileSpeed == speed && !brain->ignoreAnimDispl && boss->Animator->speed == 1);

  ASSERT_TRUE(Rests());
  Perform(CORNER_SHOCKWAVES);
  EXPECT_TRUE(brain->bladeAttack->projectileSpeed == speed && !brain->ignoreAnimDispl && boss->Animator->speed == 1.5f);
}

TEST_F(ZuvovezeTest, HerWavesCanBeJumpedOver) {
  for (const bool jumps : {false, true}) {
    Meet();
    Player().Teleport({Centre() - 3, Player().Position().y});
    wounds.clear();
    brain->LaunchAction(CORNER_SHOCKWAVES);
    for (int frame = 0; frame < 900 && !boss->Animator->IsName("Kneeling"); ++frame) {
      // A wave counts from 3.5 units ahead on the right until it is 1 unit past him. At 3 the
      // button is pressed, at -1.5 it is released, so he is ready to jump the next one.
      const bool near = std::ranges::any_of(engine::Scene::FindAll<Projectile>(), [](const Projectile* wave) {
        const float ahead = wave->Position().x - Player().Position().x;
        return ahead > -1 && ahead < 3.5f;
      });
      jumps&& near ? engine::Input::Press(InputActions::Jump) : engine::Input::Release(InputActions::Jump);
      fighter.RunFrames(1);
    }
    // Without jumping he must be hit, which shows that the waves reach his place at all.
    EXPECT_EQ(wounds.empty(), jumps);
  }
}

TEST_F(ZuvovezeTest, AParryOfHerStrongerFormFlashesAndLeavesTheScreenClear) {
  ReturnForTheRematch();
  Tame();
  ASSERT_TRUE(Rests());
  fighter.RunFrames(180);  // her opening slash has thrown him down
  StandAt(3);
  wounds.clear();
  brain->LaunchAction(UPWARDS_SLASH);
  ASSERT_TRUE(RunInto("Upward", 0.43f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("Parry", 0, 1));
  ASSERT_TRUE(Rests());
  EXPECT_TRUE(wounds.empty()) << "the bolt falls between them";
  // The flash and the block on input that go with the parry must both be over by the time she
  // rests.
  EXPECT_FALSE(FadeWidget::instance->Fading() || Core::Input->InputBlocked());
}

TEST_F(ZuvovezeTest, SheUnsealsInHerSecondPhaseUnlessItIsSkipped) {
  for (const int hits : {1, 2}) {
    Meet();
    // Low enough for both phases, of which each hit brings one. After one hit she wants to unseal;
    // a second hit takes her past that phase.
    LeaveLife(0.25f);
    for (int hit = 0; hit < hits; ++hit) Strike(), fighter.RunFrames(40);
    ASSERT_EQ(brain->CurrentPhase(), hits);
    EXPECT_EQ(brain->GetNewAttack() == UNSEAL, hits == 1);
  }
  // The loop ended with two hits, so this goes on in the second phase. She is turned to the right,
  // where Strike places him.
  brain->LookAtTarget(boss->Position() + glm::vec3(1, 0, 0));
  brain->LaunchAction(UNSEAL);
  fighter.RunFrames(20);
  // Clears what was heard before, so that only the sound of this one stroke is counted.
  engine::Sounds::ForgetPlays();
  const float life = boss->CurrentLife();
  Strike();
  EXPECT_EQ(boss->CurrentLife(), life);
  EXPECT_EQ(engine::Sounds::Played("event:/SFX/Zerizazu/Attack/StrikeIron").size(), 1u) << "a silent guard";
  ASSERT_TRUE(Rests());
  EXPECT_TRUE(brain->unveiled && !boss->IsGuarding);
  EXPECT_EQ(brain->GetNewAttack(), COMBO_BLINK_A);
}

TEST_F(ZuvovezeTest, KilledInAnyMoveSheKneelsToBeExecutedFromEitherSide) {
  // A last value of 0 leaves her where the move takes her. In the last two cases he comes from the
  // left: at -4 she faces left and he stands before her, at 4 she faces right and he stands behind
  // her.
  for (const auto& [attack, state, side, from] : {std::tuple(RIGHT_HORIZONTAL_BLINK, "HIDDEN", 1.f, 0.f),
                                                  {BACKFLIP_HIGH, "Dive", -1.f, 0.f},
                                                  {DOWNWARDS_SLASH, "Downward", -1.f, -4.f},
                                                  {DOWNWARDS_SLASH, "Downward", -1.f, 4.f}}) {
    SCOPED_TRACE(state);
    Meet();
    if (from) boss->SetPosition({Centre() + from, boss->Position().y, 0});  // she kneels facing away from the centre
    brain->LaunchAction(attack);
    ASSERT_TRUE(RunInto(engine::AnimatorId(state), 0.2f));
    boss->Kill();
    Execute(side);
  }
}

TEST_F(ZuvovezeTest, WithTheTrueHeartSheIsSparedAndThenReleased) {
  Core::InventoryManager->AddSword("HE201");
  // The heart must be in a slot before she is met, and it stays there for the rematch.
  Core::InventoryManager->SetSwordInSlot(0, "HE201");
  Meet();
  const float life = boss->Stats.Life.Base;
  boss->Kill();
  ASSERT_TRUE(fighter.RunUntil([] { return Core::Dialog->InDialog; }, 30));
  EXPECT_TRUE(brain->zuvovezeNPC->Active() && Count<FakeExecution>() == 0);
  for (int press = 0; press < 40 && Core::Dialog->InDialog; ++press) {
    engine::Input::PressKey("Return"), fighter.RunFrames(3);
    engine::Input::ReleaseKey("Return"), fighter.RunFrames(20);
  }
  ASSERT_FALSE(Core::Dialog->InDialog);

  // Read after the first ending, so that the last comparison covers the rematch alone.
  const int upgrades = Player().Stats.Life.GetUpgrades();
  ReturnForTheRematch();
  EXPECT_EQ(boss->CurrentLife(), life * 1.5f);
  Tame();
  ASSERT_TRUE(RunInto("Downward", 0.5f));
  // Her opening slash comes even though Tame has stopped her, and it is the only action recorded
  // since the test began.
  EXPECT_EQ(actions, Names{"DOWNWARDS_SLASH"});
  boss->Kill();
  Execute(1);
  EXPECT_TRUE(engine::Scene::FindNamed("zuvoveze-free"));
  EXPECT_TRUE(Core::Events->GetFlag("D17Z01S02_REMATCH_WON"));
  EXPECT_EQ(Player().Stats.Life.GetUpgrades(), upgrades);
  Enter("D01Z01S01");
  Enter(kField);
  // With the rematch won, coming back must not start another.
  EXPECT_TRUE(Reached("peace"));
}

TEST_F(ZuvovezeTest, HerOwnArenaGivesTheTrueEndingWithoutTheHeart) {
  Meet("D22Z01S19");
  boss->Kill();
  Execute(-1);
  EXPECT_TRUE(engine::Scene::FindNamed("zuvoveze-free"));
}

TEST_F(ZuvovezeTest, NoMoveTakesHerOutOfHerField) {
  for (const char* level : {kField, "D22Z01S19"}) {
    // WalkInto is used in place of Meet, because here she has to choose her own moves.
    WalkInto(level);
    double idleSince = engine::Time::clock;
    // Starts the count anew with each attack, so the check in the loop fails once she has begun
    // nothing for 15 seconds.
    boss->Get<BossBrain>()->OnAttackStarts.Add(&fighter, [&](std::string_view) { idleSince = engine::Time::clock; });
    for (int frame = 0; frame < 600 * 60 && !boss->Dead(); ++frame) {
      fighter.Fight(*boss);
      ASSERT_LT(std::abs(boss->Position().x - Centre()), 10.7f);
      ASSERT_GT(boss->Position().y, Manager().Position().y - 0.3f);
      ASSERT_LT(engine::Time::clock - idleSince, 15);
    }
    EXPECT_TRUE(boss->Dead());
  }
}

TEST_F(ZuvovezeTest, TheBossRushGoesOnAfterEachEnding) {
  // The case with the heart comes last, as nothing takes it away again.
  for (const auto& [level, heart] : {std::pair(kField, false), {"D22Z01S19", false}, {kField, true}}) {
    Enter("D01Z01S01");
    // In the rush she must fight even though this flag already marks her as beaten.
    Core::Events->SetFlag("D17Z01S02_BOSSDEAD", true);
    if (heart) Core::InventoryManager->AddSword("HE201"), Core::InventoryManager->SetSwordInSlot(0, "HE201");
    Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::BOSS_RUSH);
    Enter(level);
    ASSERT_TRUE(fighter.RunUntil([] { return Reached("fight"); }));
    EXPECT_EQ(dynamic_cast<Zuvoveze&>(*Manager().Boss).IsZuvovezeRedux, level != kField);
    Manager().Boss->Kill();
    EXPECT_TRUE(fighter.RunUntil([] { return Reached("on to the hub"); }, 30));
    EXPECT_EQ(Count<FakeExecution>(), heart ? 0 : 1);
    // Set back before the next pass, whose first level is then entered in the normal mode.
    Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  }
}

TEST_F(ZuvovezeTest, HerGateWantsAllFourKeys) {
  Enter(kField, "D17Z01S01");
  fighter.origin = Manager().Host().Parent()->Position();
  const Gate& gate = *engine::Scene::FindNamed("key gate")->Get<Gate>();
  // Key 2 is held back, so the first use comes with three keys and must leave the gate shut.
  fighter.Follow(Names{"key 0", "key 1", "key 3", "walk 50", "use", "wait 4"});
  EXPECT_FALSE(gate.IsOpenOrActivated());
  fighter.Follow(Names{"key 2", "use", "wait 1"});
  EXPECT_TRUE(gate.IsOpenOrActivated());
}
}  // namespace ZuvovezeTests
