/*
 * Walks a pilgrim through the fittings of one chapel room and checks what each visit costs and
 * gives. The tests use real key presses, touches and simulated time, then compare the managers
 * behind Core and the widgets behind UIController with what should have changed. Those singletons
 * hold all the game state, so SetUp puts alms, guilt and penitence back before it enters the room.
 * Within a test the order counts: a visit has to be answered or left, and control regained, before
 * the next one can start.
 */
#include <set>

#include "../TalkTrial.h"
#include "enemies/framework/Enemy.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"
#include "progression/AlmsManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"
#include "progression/SkillManager.h"
#include "story/DialogManager.h"
#include "ui/chapel/AlmsWidget.h"
#include "ui/chapel/UpgradeFlasksWidget.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/map/TeleportWidget.h"
#include "ui/overlays/DialogWidget.h"
#include "world/interactables/Altar.h"
#include "world/interactables/Teleport.h"

namespace {

class ChapelTest : public TalkTrial {
 protected:
  static constexpr const char *kChapel = "D01Z02S03", *kSquare = "D01Z02S01";
  // All are x positions in the room, 4.5 to 8 units apart. UseAt takes them as they are, and the
  // guilt test also builds a walk order from one of them.
  static constexpr float kStone = -454.5f, kSaint = -450, kPrieDieu = -444, kAlms = -436, kShrine = -431,
                         kFountain = -425.5f;

  // The resets come before Enter, so that the room is loaded with no alms given, no guilt and no
  // penitence.
  void SetUp() override {
    engine::Texts::SetLanguage("es");  // the longer texts
    Core::Alms->ResetAll();
    Core::GuiltManager->ResetGuilt(false);
    Core::PenitenceManager->DeactivateCurrentPenitence();
    Enter(kChapel, kSquare);
  }
  // An error in the log fails a test even when its own expectations hold. Comparing whole lists
  // makes the failure print the lines.
  void TearDown() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }

  static UIController& Hub() { return *UIController::instance; }
  // Hands out the live stats, so what a test sets here outlasts it. Tests that lower life
  // therefore fill it up again.
  static EntityStats& Stats() { return Core::Logic->Zerizazu->Stats; }
  static std::string Shown() { return Hub().almsWidget->NumberText->text; }
  // An empty result stands for no penitence, which spares the tests a null check.
  static std::string_view Penitence() {
    const IPenitence* current = Core::PenitenceManager->GetCurrentPenitence();
    return current ? current->Id() : "";
  }
  // The wait is part of kneeling: callers press keys for the opened screen straight afterwards.
  static void Kneel() {
    UseAt(kAlms);
    RunSeconds(2.6f);
  }
  // Keeps the key down over many frames, so the counter runs on by itself, where a single Key
  // counts one. The last 0.1 seconds let the release take effect.
  static void HoldUp(float seconds) {
    engine::Input::PressKey("Up");
    RunSeconds(seconds);
    engine::Input::ReleaseKey("Up");
    RunSeconds(0.1f);
  }
  // For answers that make a screen change: the 0.6 seconds let the next one appear before another
  // key comes.
  static void Answer(const char* key) {
    Key(key);
    RunSeconds(0.6f);
  }
  // Ends a visit. Once control is back it runs 0.3 seconds more, so that a hero who stays
  // invisible or a menu that stays open is still noticed.
  static void ExpectFree() {
    EXPECT_TRUE(Fighter().RunUntil(Fighter::HasControl, 8));
    RunSeconds(0.3f);
    EXPECT_TRUE(Core::Logic->Zerizazu->SpriteRenderer->Enabled());
    EXPECT_FALSE(Hub().IsShowingMenu());
  }

  // As a member it exists before SetUp runs, so it also hears what goes wrong while the room
  // loads.
  LoggedErrors errors;
};

TEST_F(ChapelTest, AlmsAreCountedOutAndTakenOnce) {
  // The sum is spent to the last whole tear: 130.5 less 1 leaves 129.5, and less 129 leaves 0.5.
  Tears().SetCurrent(130.5f);
  Kneel();
  Key("Down");
  Key("Return");  // nothing to give
  ASSERT_TRUE(Hub().almsWidget->IsActive());
  for (int tap = 0; tap < 3; ++tap) Key("Up");
  EXPECT_EQ(Shown(), "3");
  Touch("alms/panel/counter/more");  // runs on until the next touch, or until the screen is left
  RunSeconds(1);
  EXPECT_GT(std::stoi(Shown()), 3);
  Key("Escape");
  ExpectFree();
  // Counting up is only a proposal, so leaving with Escape costs nothing.
  EXPECT_EQ(Tears().Current(), 130.5f);

  Kneel();
  Key("Up");
  // Four presses within 0.24 seconds. Only the first may give, so one tear is given in all and not
  // more.
  for (int press = 0; press < 4; ++press) {  // on while the screen fades
    engine::Input::PressKey("Return");
    RunSeconds(0.03f);
    engine::Input::ReleaseKey("Return");
    RunSeconds(0.03f);
  }
  ExpectFree();
  EXPECT_EQ(Core::Alms->TearsGiven(), 1);

  Kneel();
  HoldUp(3);
  // Three seconds are enough to reach the upper end, which is the whole part of 129.5.
  EXPECT_EQ(Shown(), "129");
  Touch("alms/panel/give");
  ExpectFree();
  // With 1 and 129 given the sum is 130, which reaches the first tier but not the second.
  EXPECT_EQ(Core::Alms->CurentTier(), 1);

  EXPECT_TRUE(engine::Scene::FindAny<Altar>()->Host().Child("2")->Active()) << "the confessor has come at once";
  Kneel();  // now there is a menu; half a tear is no gift
  Picture("kneel");
  Key("Space");
  // With half a tear the count can't rise, so Return has nothing to give and the screen has to
  // stay.
  HoldUp(1);
  Picture("alms");
  Key("Return");
  EXPECT_TRUE(Hub().almsWidget->IsActive());
  Touch("alms/panel/back");
  ExpectFree();
  EXPECT_EQ(Tears().Current(), 0.5f);
}

TEST_F(ChapelTest, TheLastTierUnlocksTheHabit) {
  // One tear short of the last threshold, so that a single tear completes it.
  Core::Alms->SetTearsGiven(Core::Alms->Config->GetTearsList().back() - 1);
  Tears().SetCurrent(5);
  Kneel();
  // Space opens the alms, and the first Up and Return give one tear. Were the second pair to reach
  // the counter, 3 tears would be left instead of 4.
  for (const char* key : {"Space", "Up", "Return", "Up", "Return"}) Key(key);  // the last two are behind the notice
  ASSERT_TRUE(Hub().IsUnlockActive());
  Picture("habit");
  Key("Escape");
  ExpectFree();
  EXPECT_EQ(Tears().Current(), 4);
  EXPECT_FALSE(Hub().Paused());
  EXPECT_TRUE(Core::ColorPaletteManager->IsColorPaletteUnlocked("ZERIZAZU_ALMS"));
}

TEST_F(ChapelTest, GuiltIsBoughtOff) {
  constexpr float kPrice = 200;
  // Each row has the state before the confession, the answer, and the state after it. With 2 drops
  // and 1999 given, 200 tears buy off everything and 199 change nothing. From 2000 given on, 7
  // tears stay 7 and the drops still go.
  const struct {
    int given, drops;
    float tears;
    bool accepts;
    int dropsLeft;
    float tearsLeft;
  } cases[] = {{100, 0, 500, true, 0, 500},   {100, 2, 500, false, 2, 500}, {100, 2, kPrice - 1, true, 2, kPrice - 1},
               {1999, 2, kPrice, true, 0, 0}, {2000, 2, 7, true, 0, 7},     {5000, 1, 7, true, 0, 7}};
  for (const auto& one : cases) {
    // Gives the row's index. This works only because the loop takes each row by reference; a copy
    // would not lie in the array.
    SCOPED_TRACE(&one - cases);
    Core::Alms->SetTearsGiven(one.given);
    Core::GuiltManager->ResetGuilt(false);
    Fighter().Do("walk " + std::to_string(kPrieDieu));  // the drops fall out of the way
    for (int drop = 0; drop < one.drops; ++drop) Core::GuiltManager->AddDrop();
    Tears().SetCurrent(one.tears);
    Kneel();
    // At the highest tier the confession follows without this key.
    if (!Core::Alms->IsMaxTier()) Key("Tab");
    // Without drops no question is asked, so waiting for one would fail.
    if (one.drops) {
      ReadToTheQuestion("confession");
      const bool namesPrice =
          Hub().dialogWidget->purgueGenericText->text.find_first_of("0123456789") != std::string::npos;
      EXPECT_EQ(namesPrice, one.given < 2000) << "nobody is asked for 0 tears";
    }
    // Moves to the refusal while the question is still open; ReadToTheEnd then confirms whichever
    // answer is marked.
    if (!one.accepts) Key("Down");
    ReadToTheEnd();
    ExpectFree();
    EXPECT_EQ(Core::GuiltManager->GetDropsCount(), one.dropsLeft);
    EXPECT_EQ(Tears().Current(), one.tearsLeft);
  }
  EXPECT_TRUE(Granted("AC37") && Granted("AC33"));

  Core::GuiltManager->AddDrop();
  Core::Dialog->InDialog = true;  // so the confessor's conversation is refused
  Kneel();
  // Taken back at once, or later conversations would be refused too. The hero must still get up,
  // and his drop must stay.
  Core::Dialog->InDialog = false;
  ExpectFree();
  EXPECT_EQ(Core::GuiltManager->GetDropsCount(), 1);
}

TEST_F(ChapelTest, EachTierKeepsItsPromise) {
  UseAt(kPrieDieu);
  ExpectFree();
  // The thresholds are met in rising order, and each round pays only the difference. If 100 were
  // given and 300 needed, he would get exactly 200 tears. The tier is counted on at the end of the
  // body.
  for (int tier = 1; const int needed : Core::Alms->Config->GetTearsList()) {
    SCOPED_TRACE(tier);
    Tears().SetCurrent(float(needed - Core::Alms->TearsGiven()));
    // One more than the whole threshold is always beyond what he holds, so it must be refused and
    // leave the sum whole for the next line.
    EXPECT_FALSE(Core::Alms->ConsumeTears(needed + 1));
    EXPECT_TRUE(Core::Alms->ConsumeTears(int(Tears().Current())));
    if (Hub().IsUnlockActive()) Answer("Escape");
    // Entering anew shows the altar as it is loaded, not as it changed on the spot.
    Enter(kChapel, kSquare);
    // The altar's children are numbered one above the tier, up to 7: tier 1 shows "2", and from
    // tier 6 on it stays "7".
    EXPECT_TRUE(engine::Scene::FindAny<Altar>()->Host().Child(std::to_string(std::min(tier + 1, 7)))->Active());
    // Starts from nothing, so that any fervour found afterwards comes from kneeling.
    Stats().Fervour.SetCurrent(0);
    UseAt(kPrieDieu);
    RunSeconds(1);
    EXPECT_EQ(Stats().Fervour.Current() > 0, tier >= 3);
    EXPECT_EQ(Hub().kneelMenuWidget->IsShowing, tier >= 5);
    Picture("tier-" + std::to_string(tier));
    // Compares the old tier and then counts on, whether or not there is a menu to close.
    if (tier++ >= 5) Key("Escape");
    ExpectFree();
  }
}

TEST_F(ChapelTest, TheSaintGivesPenitencesAndTakesThemBack) {
  UseAt(kSaint);
  Answer("Escape");
  EXPECT_TRUE(Hub().isChoosePenitenceWidgetOpen()) << "one of the four has to be chosen";
  Key("Tab");
  Touch("choose-penitence/panel/medals/none");  // only shows it
  Touch("choose-penitence/panel/medals/none");
  RunSeconds(1);
  Answer("Escape");
  EXPECT_TRUE(Hub().isChoosePenitenceWidgetOpen());
  // The first Return asks about the medal again, and the second one confirms it.
  Answer("Return");
  Answer("Return");
  ExpectFree();
  EXPECT_EQ(Penitence(), "");

  // The keys are the same in each round, yet the next penitence has to result, since the one
  // before was abandoned.
  for (const std::string id : {"PE01", "PE02", "PE03"}) {
    UseAt(kSaint);
    Answer("Right");
    Picture("choose-" + id);
    Answer("Return");
    Key("Right");  // does nothing behind the question
    Answer("Return");
    ExpectFree();
    ASSERT_EQ(Penitence(), id);
    EXPECT_TRUE(Hub().gameplayWidget->CurrentPenitence->Enabled());

    UseAt(kSaint);
    RunSeconds(0.6f);
    Picture("abandon-" + id);
    // Asks to abandon, declines, and leaves: the penitence has to remain. The same visit with two
    // Returns then ends it.
    Answer("Return");
    Answer("Escape");
    Answer("Escape");
    ExpectFree();
    ASSERT_EQ(Penitence(), id);
    Picture("bears-" + id);
    UseAt(kSaint);
    RunSeconds(0.6f);
    Answer("Return");
    Answer("Return");
    ExpectFree();
    EXPECT_EQ(Penitence(), "");
  }
  EXPECT_EQ(Core::PenitenceManager->GetAllAbandonedPenitences().size(), 3u);

  Core::Events->SetFlag("BELL_PUZZLE2_ACTIVATED", true);
  UseAt(kSaint);
  EXPECT_FALSE(Hub().isChoosePenitenceWidgetOpen());
  Picture("too-late");
  ReadToTheEnd();
  // SetUp doesn't clear this flag, so the test does it itself.
  Core::Events->SetFlag("BELL_PUZZLE2_ACTIVATED", false);
}

TEST_F(ChapelTest, TheFirstTwoPenitencesAreFeltInAFightInTheNextRoom) {
  struct Round {
    float dealt, lifeLeft, fervourLost;
  };
  // Measures one blow in each direction under equal conditions, so that rounds differ only by the
  // penitence.
  const auto fight = [] {
    Enter(kChapel, kSquare);
    Enemy& nun = *engine::Copy(*engine::Assets::Template("Enemies/Nun"), {kPrieDieu, 12, 0}).Get<Enemy>();
    // With 500 life she outlasts a blow, so the loss shows its full strength.
    nun.Stats.Life.Build(500, 0, 500);
    nun.Stats.Strength.Build(5, 0);
    Stats().Life.SetCurrent(75);
    Fighter fighter;
    float fervour = 0;
    for (int frame = 0; frame < 900 && fighter.wounds == 0; ++frame) {
      // Set again in each frame, so that only what the wounding frame takes is missing afterwards.
      Stats().Fervour.SetCurrent(fervour = 30);
      fighter.Approach(nun);
    }
    // Life and fervour are noted before he strikes back, as the second loop may cost him more.
    Round round{0, Stats().Life.Current(), fervour - Stats().Fervour.Current()};
    for (int frame = 0; frame < 900 && nun.CurrentLife() == 500; ++frame) fighter.Fight(nun);
    round.dealt = 500 - nun.CurrentLife();
    nun.Host().Destroy();
    Stats().Life.SetToCurrentMax();
    return round;
  };
  // Needs no penitence to be active, which SetUp has seen to.
  const Round free = fight();
  Core::PenitenceManager->ActivatePE01();
  const Round weak = fight();
  EXPECT_NEAR(weak.dealt, free.dealt / 2, 1);
  EXPECT_GT(weak.fervourLost, free.fervourLost);
  Core::PenitenceManager->ActivatePE02();
  const Round counted = fight();
  // Full strength again shows that the first penitence ended when the second began.
  EXPECT_EQ(counted.dealt, free.dealt);
  EXPECT_GT(free.lifeLeft, 60);
  // From 75 life the blow costs 15 here, and less than 15 without a penitence.
  EXPECT_EQ(counted.lifeLeft, 60);
}

TEST_F(ChapelTest, TheShrineRewardsAllSkills) {
  // Marks the skills directly, without buying them, and runs up to and including the highest tier.
  for (int tier = 0; tier <= Core::SkillManager->GetMaxSkillsTier(); ++tier)
    for (const auto& skill : Core::SkillManager->GetSkillsByTier(tier)) skill->unlocked = true;
  UseAt(kShrine);
  RunSeconds(2);
  Key("Escape");
  ExpectFree();
  RunSeconds(1);
  EXPECT_TRUE(Granted("AC34"));
}

TEST_F(ChapelTest, UnderTheThirdPenitenceAFlaskGivesFervour) {
  Core::PenitenceManager->ActivatePE03();
  Stats().Life.SetCurrent(10);
  Stats().Fervour.SetCurrent(0);
  Key("F");
  RunSeconds(2);
  EXPECT_EQ(Stats().Life.Current(), 10);
  EXPECT_EQ(Stats().Fervour.Current(), Stats().FlaskHealth.Final());
  Stats().Life.SetToCurrentMax();
}

TEST_F(ChapelTest, TheFountainTradesOnlyForAllThree) {
  // Leaves the fountain's screen open, so the caller has to answer or leave it before going on.
  const auto offered = [] {
    UseAt(kFountain);
    RunSeconds(0.6f);
    return Hub().upgradeFlasksWidget->upgradeMessageObject->Active();
  };
  const auto giveVial = [](const std::string& id) {
    Core::InventoryManager->AddBaseObject(Core::InventoryManager->GetQuestItem(id));
  };
  Tears().SetCurrent(500);
  EXPECT_FALSE(offered());
  Picture("flasks-lacking");
  Answer("Return");
  ExpectFree();
  giveVial("QI103");
  EXPECT_TRUE(offered());
  Picture("flasks");
  Answer("Return");  // who goes on pressing keeps what he has
  ExpectFree();
  EXPECT_EQ(Tears().Current(), 500);

  for (int level = 1; const std::string vial : {"QI103", "QI101", "QI105", "QI102", "QI104"}) {
    // The first vial is already in his bag from the refused trade above.
    if (level > 1) giveVial(vial);
    Tears().SetCurrent(500);
    if (level == 2) {  // the last flask is never taken
      EXPECT_FALSE(offered());
      Answer("Escape");
      ExpectFree();
      // Vial and tears alone don't bring the offer; it appears once this has given him more
      // flasks.
      Stats().Flask.Upgrade();
    }
    // The number of flasks times what one of them gives. A trade may lower the first only if the
    // product still rises: two flasks of 30 would have to become one of more than 60.
    const float held = Stats().Flask.Final() * Stats().FlaskHealth.Final();
    ASSERT_TRUE(offered());
    Touch("upgrade-flasks/panel/upgrade");
    ExpectFree();
    // Expects one more upgrade after each trade, and counts the level on for the next round.
    EXPECT_EQ(Stats().FlaskHealth.GetUpgrades(), level++);
    EXPECT_GT(Stats().Flask.Final() * Stats().FlaskHealth.Final(), held) << "a trade never makes them worse";
    EXPECT_EQ(Tears().Current(), 0);
    EXPECT_FALSE(Owns(vial.c_str(), ItemType::Quest));
  }
  EXPECT_TRUE(Granted("AC35"));
}

// Finds the stones of all rooms by their destinations.
TEST_F(ChapelTest, EveryStoneWakesAndIsTravelledTo) {
  std::set<int> slots;
  for (const auto& destination : Core::SpawnManager->GetAllTeleports()) {
    if (!destination->useInUI) continue;
    SCOPED_TRACE(destination->id);
    // Two stones with the same slot would share one place in the choice, so a second insert counts
    // as a mistake.
    EXPECT_TRUE(slots.insert(destination->selectedSlot).second);
    Core::SpawnManager->Teleport(*destination);
    RunSeconds(0.5f);
    ExpectFree();
    Key("E");
    EXPECT_TRUE(destination->isActive);
    Picture("stone-" + destination->sceneName);
  }
  EXPECT_TRUE(Granted("AC40"));
  Enter(kChapel, kSquare);
  UseAt(kStone);
  Picture("stones");
  Key("Escape");
  ExpectFree();
  // He still stands at the stone after Escape, so the same key opens it again, this time to
  // travel.
  Key("E");
  Key("Left");
  Key("Return");
  ExpectFree();
  EXPECT_NE(Core::LevelManager->GetCurrentLevelName(), kChapel);
  EXPECT_NEAR(Core::Logic->Zerizazu->Position().x, engine::Scene::FindAny<Teleport>()->Position().x, 0.1f);
}

}  // namespace
