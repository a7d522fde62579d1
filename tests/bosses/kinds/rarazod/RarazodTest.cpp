/*
 * Checks a boss whose strikes are timed to the bars of her music, and who changes phase over a
 * musical bridge. The fixture seeds the random generator, stretches the waits between actions to
 * 1000 and lets the opening finish, so that she rests until a test launches an attack. Names of
 * started attacks are collected in a list, which shows the order she chooses for herself during a
 * phase change. Further tests cover the picture's edges, warning marks, fire that widens her
 * blasts, and the pause menu, which is refused during the fight. The last test uses the plain room
 * fixture, since it needs the time before she appears.
 */
#include "bosses/RoomFight.h"
#include "bosses/kinds/rarazod/HomingBonfire.h"
#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "effects/SimpleVFX.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/math/Random.h"
#include "engine/picture/Camera.h"
#include "inventory/InventoryManager.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/HomingProjectile.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"

namespace RarazodTests {
using enum RARAZOD_ATTACKS;
constexpr float kBar = RarazodAudio::kBar;

class RarazodTest : public RoomFight {
 protected:
  RarazodTest() {
    // Fixes the sequence of draws, so that a run can be repeated.
    engine::Random::Seed(44);
    WalkInto("D01BZ08S01");
    brain = boss->Get<RarazodBehaviour>();
    music = brain->Rarazod->Audio;
    for (auto& parameters : brain->allFightParameters) parameters.minMaxWaitingTimeBetweenActions = glm::vec2(1000);
    // The set in use needs the long wait too, not just the list it is chosen from.
    brain->currentFightParameters = brain->allFightParameters[0];
    brain->OnAttackStarts.Add(&fighter, [this](std::string_view name) { attacks.emplace_back(name); });
    EXPECT_TRUE(brain->Rarazod->AnimatorInyector->IsScytheOnFire() || boss->Animator->Flag("HIDING")) << "the opening";
    // Waits out the opening, so that the first attack a test launches does not cut into it.
    Finish();
  }

  // With the long waits she stays in this stage until a test acts, which makes it a reliable sign
  // that an attack is over.
  bool Rests() const { return brain->CurrentStage() == BossBrain::Stage::Waiting; }
  void Finish() {
    EXPECT_TRUE(fighter.RunUntil([&] { return Rests(); }, 40));
  }
  void Play(RARAZOD_ATTACKS attack) {
    brain->LaunchAction(attack);
    Finish();
  }
  // Lets him recover before moving him, and clears the wounds last, so that nothing left from the
  // previous attack counts against the next.
  void Stand(float fromMiddle) {
    engine::Input::ReleaseAll();
    fighter.RunUntil([] { return Player().Animator->IsName("Idle") && !Player().Status.Unattacable; });
    Player().Teleport({brain->battleBounds.Centre().x + fromMiddle, Manager().Position().y});
    wounds.clear();
  }
  void Wound(float share) {
    // Setting the life is not enough: her parameters move on when a hit arrives, so an empty one
    // follows.
    LeaveLife(share);
    brain->Damage(Hit());
  }
  // For tests in which she has to go on by herself; with the constructor's long waits the next
  // action would not come in time.
  void RestBriefly() {
    for (auto& parameters : brain->allFightParameters) parameters.minMaxWaitingTimeBetweenActions = glm::vec2(0.5f);
  }
  // Offers the filter a list with this one attack; if it comes back empty, the attack is barred at
  // present.
  bool MayDraw(RARAZOD_ATTACKS attack) const { return !brain->GetFilteredAttacks({int(attack)}).empty(); }
  // By the music's own time, not by her clock.
  static float FromBarLine(double barAt) { return float(std::abs(std::remainder(engine::Time::real - barAt, kBar))); }

  engine::Ref<RarazodBehaviour> brain;
  engine::Ref<RarazodAudio> music;
  std::vector<std::string> attacks;
};

TEST_F(RarazodTest, StrikesOnTheBarWheneverAComboBeginsAndThroughHitStops) {
  double barAt = 0;
  // Keeps the real time of the latest bar line; the handler writes to the local variable whenever
  // a bar begins.
  music->bossAudioSync->OnBar.Add(&fighter, [&barAt] { barAt = engine::Time::real; });
  // He is not to be hurt here, as 24 attacks are played one after another.
  Player().DamageArea->SetEnabled(false);
  for (const bool hitStops : {false, true})
    for (const RARAZOD_ATTACKS attack : {FIRST_COMBO, THIRD_COMBO, SYNC_COMBO_1})
      for (const float into : {0.2f, 0.9f, 1.6f, 2.3f}) {
        SCOPED_TRACE(testing::Message() << engine::NameOf(attack) << " at " << into << ", hit-stops " << hitStops);
        // The window is 0.04 seconds wide, more than two frames at 60 a second, so the loop cannot
        // step over it.
        fighter.RunUntil([&] { return std::abs(kBar - music->GetTimeLeftForCurrentBar() - into) < 0.02f; });
        brain->LaunchAction(attack);
        if (attack != SYNC_COMBO_1) ASSERT_TRUE(RunInto("SLASH"));
        ASSERT_TRUE(RunInto("SlashHold"));
        // The flag drops on the frame of the strike, which ends the loop and fixes the moment to
        // be measured. Hit-stops come every 15 frames and halt her but not the music, so her hold
        // has to make up for them. For the fade slash the reference is moved 0.27 earlier: a
        // strike 0.27 before the bar then measures 0.
        for (int frame = 0; boss->Animator->Flag("HOLD"); ++frame) {
          if (hitStops && frame % 15 == 0) boss->SleepTimeByHit(Hit());
          fighter.RunFrames(1);
        }
        // The fade slash leaves a quarter of a second early, so as to arrive on the bar.
        EXPECT_LT(FromBarLine(attack == SYNC_COMBO_1 ? barAt - 0.27 : barAt), 0.05f);
        Finish();
      }
}

TEST_F(RarazodTest, HerAttacksWoundWhoStandsStill) {
  for (const RARAZOD_ATTACKS attack :
       {FIRST_COMBO, SECOND_COMBO, THIRD_COMBO, SYNC_COMBO_1, HORIZONTAL_DASH, INVISIBLE_HORIZONTAL_DASH, BLASTS_ATTACK,
        HOMING_PROJECTILES_ATTACK, BONFIRE_PROJECTILES_ATTACK}) {
    Stand(boss->Position().x > brain->battleBounds.Centre().x ? -1 : 1);  // not in a gap of her row of blasts
    Play(attack);
    // Gives slow projectiles four more seconds to reach him.
    fighter.RunFrames(240);
    EXPECT_FALSE(wounds.empty()) << engine::NameOf(attack);
    EXPECT_GT(boss->Position().y, Manager().Position().y) << "in the floor after " << engine::NameOf(attack);
  }
}

TEST_F(RarazodTest, WindsUpInThePictureWhereverThePlayerStands) {
  constexpr float kHalfOfHer = 1.5f;
  for (const RARAZOD_ATTACKS attack : {SECOND_COMBO, THIRD_COMBO, SYNC_COMBO_1, HORIZONTAL_DASH})
    for (const float side : {-9.f, 9.f}) {
      Stand(side);
      brain->LaunchAction(attack);
      float farthest = 0;  // from the middle of the picture
      // The condition doubles as a sampler: it runs on each frame, notes her distance while she is
      // winding up in sight, and ends when she rests.
      fighter.RunUntil(
          [&] {
            const float away = std::abs(boss->Position().x - engine::Camera::Main()->Position().x);
            if (boss->Animator->Flag("HOLD") && !Shows("OUT")) farthest = std::max(farthest, away);
            return Rests();
          },
          40);
      // Without this, a wind-up that was never sampled would leave 0 and pass the check on the
      // edge.
      EXPECT_GT(farthest, 0);
      EXPECT_LT(farthest + kHalfOfHer, engine::Camera::Main()->ViewBounds().Size().x / 2)
          << engine::NameOf(attack) << " with him at " << side;
    }
}

TEST_F(RarazodTest, AGuardStopsHerSlashAndJumpsClearTheFadeSlashes) {
  Stand(0);
  // Puts her 4 units to his right. With her at 10 and him at 7, Away is -3, so she moves by 1 to
  // 11.
  boss->SetPosition(boss->Position() + glm::vec3(Away() + 4, 0, 0));
  Player().SetOrientation(EntityOrientation::Right);
  brain->LaunchAction(FIRST_COMBO);
  ASSERT_TRUE(RunInto("SlashHold", 0.7f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunInto("SLASH", 0.3f));
  EXPECT_TRUE(wounds.empty());
  // He is still well to her left, so the guard has held her. The text is what a failure prints.
  EXPECT_LT(Away(), -1) << "she has passed through him";
  Finish();

  Stand(0);
  brain->LaunchAction(SYNC_COMBO_1);
  // The first slash has its own state and the later two share another. He jumps at the start of
  // each, and the button is released in between so that the next press counts.
  for (int slash = 0; slash < 3; ++slash) {
    ASSERT_TRUE(RunInto(slash ? engine::AnimatorId("FadeNext") : engine::AnimatorId("FadeFirst")));
    engine::Input::Press(InputActions::Jump);
    fighter.RunFrames(20);
    engine::Input::Release(InputActions::Jump);
    // After the last slash no turn need follow, so her rest ends the wait too.
    fighter.RunUntil([&] { return Shows("FadeTurn") || Rests(); });
  }
  EXPECT_TRUE(wounds.empty());
  EXPECT_FALSE(brain->Rarazod->IsCurrentlyDamageable()) << "she stays unseen";
}

TEST_F(RarazodTest, AMarkWarnsOfEachFadeSlashAMomentBefore) {
  // An effect is recognised by its name, which it shares with the effect the brain holds as its
  // template.
  const auto warns = [this] {
    return std::ranges::any_of(engine::Scene::FindAll<SimpleVFX>(), [this](const SimpleVFX* effect) {
      return effect->Host().name == brain->attackAnticipationWarningSimpleVFX->name;
    });
  };
  for (const float into : {0.3f, 1.2f, 2.f}) {  // the wind-up is as long as the rest of the bar
    Stand(0);
    fighter.RunUntil([&] { return std::abs(kBar - music->GetTimeLeftForCurrentBar() - into) < 0.02f; });
    brain->LaunchAction(SYNC_COMBO_1);
    for (int slash = 0; slash < 3; ++slash) {
      // The previous mark has to vanish first, or it would be taken for the next one.
      ASSERT_TRUE(fighter.RunUntil([&] { return !warns(); }));
      ASSERT_TRUE(fighter.RunUntil(warns, 8));
      int frames = 0;
      // Counts the frames from the mark to the moment the slash can wound: about 15 before the
      // first slash and 20 before the later ones. The limit of 100 ends the count if no slash
      // comes.
      for (; !brain->fadeSlashAttack->dealsDamage && frames < 100; ++frames) fighter.RunFrames(1);
      EXPECT_NEAR(frames, slash ? 20 : 15, 2) << "slash " << slash << ", begun at " << into;
    }
    Finish();
  }
}

TEST_F(RarazodTest, ChangesPhaseAfterTheMusicsBridgeAndLightsTheBrazierForGood) {
  EXPECT_FALSE(MayDraw(CHARGED_BLASTS_ATTACK));
  RestBriefly();
  Wound(0.45f);
  EXPECT_EQ(brain->currentPhase, RARAZOD_PHASES::FIRST) << "one set of parameters at each hit";
  // The same life again: it is the second hit that moves her on, not a further loss.
  Wound(0.45f);
  EXPECT_EQ(brain->currentPhase, RARAZOD_PHASES::BRIDGE);
  brain->LaunchAction(SECOND_COMBO);
  ASSERT_TRUE(fighter.RunUntil([&] { return brain->bonfireMaskIsEnlarged; }, 40));
  // The running combo is played to its end, and only then does the phase switch follow.
  EXPECT_EQ(attacks, (std::vector<std::string>{"SECOND_COMBO", "PHASE_SWITCH_ATTACK"}));
  EXPECT_EQ(music->currentAudioPhase, RARAZOD_PHASES::SECOND);
  EXPECT_TRUE(music->IsLastBarValid() || music->GetTimeLeftForCurrentBar() < 0.05f);
  EXPECT_TRUE(fighter.RunUntil([] { return Count<HomingProjectile>() > 0; }, 4));
  EXPECT_FALSE(MayDraw(BLASTS_ATTACK) || MayDraw(SYNC_COMBO_1));
}

TEST_F(RarazodTest, FillsTheTimeUntilTheBridgeIfSheIsWoundedFast) {
  RestBriefly();
  // A third hit puts her further ahead of the music than the two in the test before.
  for (int hit = 0; hit < 3; ++hit) Wound(0.35f);
  brain->LaunchAction(BLASTS_ATTACK);
  ASSERT_TRUE(fighter.RunUntil([&] { return attacks.size() == 5; }, 60));
  // Three attacks fill the gap in a set order between the launched one and the phase switch.
  EXPECT_EQ(attacks, (std::vector<std::string>{"BLASTS_ATTACK", "FIRST_COMBO", "SECOND_COMBO", "HORIZONTAL_DASH",
                                               "PHASE_SWITCH_ATTACK"}));
}

TEST_F(RarazodTest, TheFireThatSheAbsorbsWidensHerBlasts) {
  EXPECT_EQ(HomingBonfireAttack::CellOf(3, 3), glm::vec2(0, 3));
  EXPECT_EQ(HomingBonfireAttack::CellOf(3, 4), glm::vec2(-3, 1));
  // Charged blasts are barred in the first phase, so the phase switch is played first.
  Play(PHASE_SWITCH_ATTACK);
  for (int time = 0; time < 4; ++time) {  // fireballs that have flown before are faster, and she changes sides
    SCOPED_TRACE(time);
    brain->LaunchAction(CHARGED_BLASTS_ATTACK);
    ASSERT_TRUE(RunInto("CASTING", 2));
    ASSERT_TRUE(fighter.RunUntil([] { return Count<BossSpawnedAreaAttack>() > 0; }));
    EXPECT_GT(brain->numberOfCharges, 8);
    // More than eight absorbed charges make five blasts.
    EXPECT_EQ(Count<BossSpawnedAreaAttack>(), 5);
    Finish();
  }
  EXPECT_EQ(brain->homingBonfireBehavior->CurrentState, HomingBonfireBehaviour::HomingBonfireStates::Attack);
}

TEST_F(RarazodTest, RefusesTheMenuUntilSheHasFallenAndHerBrazierIsOut) {
  Press(InputActions::Pause);
  fighter.RunFrames(30);
  EXPECT_FALSE(UIController::instance->Paused());
  const PopUpWidget& refusal = *UIController::instance->popUpWidget;
  // The floor's height in the units of the pop-up: its share of the picture times the pop-up's
  // height. A floor at a quarter of a picture 360 high lies at 90, and the message must end at or
  // below that.
  const float floor =
      engine::Camera::Main()->ToView(Manager().Position()).y * refusal.Need<engine::ScreenRect>().Size().y;
  ASSERT_TRUE(refusal.IsShowing);
  EXPECT_LE(refusal.messageRoot->Need<engine::ScreenRect>().World().high.y, floor) << "it hides her blows";

  // Kept in a reference of its own, because the brazier is still examined after she is gone.
  const engine::Ref<HomingBonfireBehaviour> brazier = brain->homingBonfireBehavior;
  brain->LaunchAction(BONFIRE_PROJECTILES_ATTACK);
  ASSERT_TRUE(fighter.RunUntil([&] { return brazier->HaloMask->Active(); }));  // it is about to be lit
  // Her death has to cancel a lighting that is already under way, not just put out a burning
  // brazier.
  boss->Kill();
  ASSERT_TRUE(fighter.RunUntil([] { return Reached("peace") && Fighter::HasControl(); }, 60));
  EXPECT_FALSE(boss || brazier->IsActive || brazier->HaloMask->Active());
  EXPECT_TRUE(Core::InventoryManager->IsSwordOwned("HE06"));
  Press(InputActions::Pause);
  fighter.RunFrames(30);
  EXPECT_TRUE(UIController::instance->Paused());
  // Closes the menu again, so that the game is not left paused.
  Press(InputActions::Pause);
  fighter.RunFrames(60);
}

using RarazodsAltarTest = RoomFight;
TEST_F(RarazodsAltarTest, MenusOpenUntilSheComesIntoSight) {
  // Marks her as not yet beaten, so that she will appear.
  Core::Events->SetFlag("D01BZ08S01_BOSSDEAD", false);
  Enter("D01BZ08S01");
  // Returns whether the game is paused after one press. Where menus are allowed, two calls in a
  // row give true and then false, which also leaves the menu closed.
  const auto pauses = [this] {
    Press(InputActions::Pause);
    fighter.RunFrames(60);
    return UIController::instance->Paused();
  };
  EXPECT_TRUE(pauses());
  EXPECT_FALSE(pauses());
  fighter.origin = {100, 0};
  fighter.Do("walk 16");
  EXPECT_FALSE(pauses());
  // Back from 16 to 9 she is out of sight again, and the refusal is lifted.
  fighter.Do("walk 9");
  EXPECT_TRUE(pauses());
  EXPECT_FALSE(pauses());
}
}  // namespace RarazodTests
