/*
 * Plays the talks and trades of the market with the real keys: it walks up to somebody, reads to
 * the question, answers, and then checks purse, goods and story flags. UseAt takes a place in the
 * world, so TalkAt adds the left edge of the square to places measured within it. The steps of a
 * test build on each other, as what was bought, said or flagged earlier changes what is said next.
 * Other tests check that gates let him out and that a bystander cannot be hurt.
 */
#include "../TalkTrial.h"
#include "core/util/Text.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "enemies/kinds/fool/Fool.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "story/Cinematics.h"
#include "story/DialogManager.h"
#include "story/NPC.h"

namespace {

class MarketTest : public TalkTrial {
 protected:
  static constexpr const char *kSquare = "D01Z02S01", *kStreet = "D01Z02S02";
  // All but kLeft count from the left edge of the square: the wax at 55.45 is at -540 + 55.45 =
  // -484.55 in the world.
  static constexpr float kLeft = -540, kWidow = 19.7f, kHeart = 43.9f, kOil = 53.65f, kWax = 55.45f, kPedlar = 59,
                         kRinger = 65.9f;

  static void TalkAt(float x) { UseAt(kLeft + x); }
  static int Weeping() { return engine::Sounds::Find("event:/SFX/People/Weeping").InstanceCount(); }
};

TEST_F(MarketTest, ThePedlarSellsAndRemembers) {
  Enter(kSquare, kStreet);
  // One short of the price, which is 300 as the purse falls from 1000 to 700 below. The offer is
  // still made, but nothing may be taken.
  Tears().SetCurrent(299);
  TalkAt(kWax);
  ReadToTheQuestion("offer");
  ReadToTheEnd();
  EXPECT_EQ(Tears().Current(), 299);
  Tears().SetCurrent(1000);
  TalkAt(kWax);
  // Moves to the other answer, so that he declines; nothing may change hands.
  Key("Down");
  ReadToTheEnd();
  EXPECT_FALSE(Owns("RB25", ItemType::Bead));
  TalkAt(kWax);
  ReadToTheEnd();
  EXPECT_TRUE(Owns("RB25", ItemType::Bead));
  EXPECT_EQ(Tears().Current(), 700);

  Core::Persistence->SaveGame(0, true);
  // Loads what was just saved and enters by way of another level, so that the square is built anew
  // from the saved game.
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(0));
  Enter("D01Z02S03");
  Enter(kSquare, kStreet);
  TalkAt(kWax);  // nothing lies there now
  EXPECT_TRUE(Fighter::HasControl());
  TalkAt(kHeart);
  ReadToTheEnd();
  EXPECT_TRUE(Owns("HE03", ItemType::Sword));
  EXPECT_EQ(Tears().Current(), 0);
}

TEST_F(MarketTest, TheInnkeeperWarnsOfHerBarrelsUntilOneLiesStill) {
  constexpr float kInnkeeper = -420 + 35.7f;
  const auto says = [](const std::string& words) {
    UseAt(kInnkeeper);
    // Searched while the words are still on the screen, before ReadToTheEnd closes the talk.
    const auto texts = engine::Scene::FindAll<engine::Text>();
    const bool said = std::ranges::any_of(
        texts, [&](const engine::Text* text) { return text->text.find(words) != std::string::npos; });
    ReadToTheEnd();
    return said;
  };
  Enter("D01Z02S05");
  EXPECT_TRUE(says("made of straw"));
  engine::Scene::FindAny<CombatDummy>()->Kill();
  EXPECT_TRUE(says("made of straw")) << "only her straw guest is dead";
  engine::Scene::FindAny<Fool>()->Kill();
  EXPECT_TRUE(says("at my barrels"));
}

TEST_F(MarketTest, EverybodyHasHisSay) {
  engine::Texts::SetLanguage("es");
  Enter(kSquare);
  // Exactly what all the payments up to the lantern come to, as the purse is checked to be empty
  // there.
  Tears().SetCurrent(130);
  RunSeconds(1);  // her voice fades if she has been heard before
  EXPECT_EQ(Weeping(), 1);
  TalkAt(kWidow);
  ReadToTheQuestion("alms");
  Key("Return");
  EXPECT_TRUE(Core::Dialog->InDialog && Owns("RB02", ItemType::Bead)) << "whoever leaves while she thanks him loses it";
  ReadToTheEnd();
  RunSeconds(1);
  EXPECT_EQ(Weeping(), 0);
  EXPECT_TRUE(Owns("RB02", ItemType::Bead));
  // Sets ten flags, from RESCUED_CHERUB_01 to RESCUED_CHERUB_10; the widow then has a prayer to
  // give.
  for (int cherub = 1; cherub <= 10; ++cherub) Core::Events->SetFlag(Formatted("RESCUED_CHERUB_%02d", cherub), true);
  TalkAt(kWidow);
  ReadToTheEnd();
  EXPECT_TRUE(Owns("PR05", ItemType::Prayer));

  Enter(kSquare, kStreet);  // the gatehouse is shut
  TalkAt(kOil);
  ReadToTheQuestion("offer");
  ReadToTheEnd();
  TalkAt(kPedlar);
  ReadToTheEnd();
  TalkAt(kPedlar);
  ReadToTheQuestion("price");
  Key("Return");
  RunSeconds(4);
  EXPECT_TRUE(Core::Cinematics->Running());
  Picture("lantern");
  ReadToTheEnd();
  EXPECT_EQ(Tears().Current(), 0);

  TalkAt(kRinger);
  Key("Return");
  Picture("long");
  // Presses on only until the scene starts, and nine times at most, so that a talk that never ends
  // fails instead of hanging.
  for (int press = 0; press < 9 && !Core::Cinematics->Running(); ++press) Key("Return");
  RunSeconds(9);
  Picture("chains");
  ASSERT_TRUE(Fighter().RunUntil([] { return Core::Dialog->InDialog; }));
  RunSeconds(0.6f);
  Picture("line");
  ReadToTheEnd();
  TalkAt(kRinger);
  ReadToTheQuestion("gift");
  Key("Return");
  EXPECT_TRUE(Core::Dialog->InDialog && Owns("RB24", ItemType::Bead)) << "whoever leaves while he thanks him loses it";
  ReadToTheEnd();
  EXPECT_FALSE(Owns("QI06", ItemType::Quest));
  EXPECT_TRUE(Owns("RB24", ItemType::Bead));
  engine::Texts::SetLanguage("en");

  // The first flag stays set when the second is added, so the last line has to win over the one
  // before it.
  for (const auto& [chain, word] :
       {std::pair{"BELL_PUZZLE1_ACTIVATED", "Now the foundry"}, {"BELL_PUZZLE2_ACTIVATED", "hangs free"}}) {
    Core::Events->SetFlag(chain, true);
    RunSeconds(4);
    TalkAt(kRinger);
    EXPECT_NE(UIController::instance->dialogWidget->dialogLine->text.find(word), std::string::npos);
    ReadToTheEnd();
  }
}

// A game that was saved before there were gates may go on behind them.
TEST_F(MarketTest, NoGateLocksHimIn) {
  const struct {
    const char *room, *from;
    float left, away;
  } ways[] = {{kStreet, kSquare, -480, 15},
              {kSquare, "D02Z01S01", kLeft, 29},
              {kSquare, "D02Z01S01", kLeft, 38.5f},
              {kSquare, "D01Z02S04", kLeft, 38.5f}};
  for (const auto& way : ways) {
    SCOPED_TRACE(&way - ways);
    Enter("D01Z02S03");  // a level remembers its gates when it is left
    // Has to come after the level is left, as leaving is what stores its gates; done earlier, it
    // would clear nothing of them.
    Core::Logic->ResetAllData();
    Enter(way.room, way.from);
    EXPECT_NO_THROW(Fighter().Do("walk " + std::to_string(way.left + way.away)));
  }
}

TEST_F(MarketTest, TheBystanderAsksOnceAndIsSafeFromTheSword) {
  constexpr float kBystander = -868;
  Enter("D01Z01S01");
  for (const char* answer : {"Up", "Down"}) {
    // Makes him ask again for the second answer. Within each round he may ask the first time and
    // not the second.
    Core::Events->SetFlag("D01Z01S01_BYSTANDER_ASKED", false);
    for (const bool first : {true, false}) {
      UseAt(kBystander);
      EXPECT_TRUE(Core::Dialog->InDialog);
      for (int press = 0; press < 9 && Core::Dialog->InDialog && !Asks(); ++press) Key("Return");
      EXPECT_EQ(Asks(), first) << answer;
      if (first) Key(answer);
      ReadToTheEnd();
    }
  }
  const NPC& bystander = *engine::Scene::FindAny<NPC>();
  for (int stroke = 0; stroke < 6; ++stroke) {
    engine::Input::Press(InputActions::Attack);
    RunSeconds(0.1f);
    engine::Input::Release(InputActions::Attack);
    RunSeconds(0.5f);
  }
  EXPECT_EQ(bystander.CurrentLife(), bystander.Stats.Life.Base);
}

}  // namespace
