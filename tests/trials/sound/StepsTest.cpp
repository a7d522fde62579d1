/*
 * Walks three units in each of eight zones and checks that the last footstep played carries the
 * parameter of that zone's ground. Every zone gets a new Fighter, and the record of plays is
 * cleared before the walk, so that no earlier step is taken for one of his.
 */
#include "player/Zerizazu.h"
#include "trials/Hearing.h"
#include "trials/Road.h"
#include "trials/Trial.h"

namespace {

class StepsTest : public LevelTrial {};

TEST_F(StepsTest, SoundOfTheZonesGround) {
  constexpr struct {
    const char *level, *ground;
  } kZones[] = {{"D17Z01S01", "Dirt"},  {"D01Z01S01", "Stone"}, {"D01Z02S01", "Dirt"}, {"D02Z01S01", "Wood"},
                {"D03Z01S01", "Metal"}, {"D04Z01S01", "Dirt"},  {"D05Z01S01", "Wood"}, {"D07Z01S01", "Stone"}};
  for (const auto& [level, ground] : kZones) {
    SCOPED_TRACE(level);
    Enter(level);
    Fighter fighter;
    BeginInRoom(fighter);
    engine::Sounds::ForgetPlays();
    const float x = Core::Logic->Zerizazu->Position().x - fighter.origin.x;
    fighter.Do("walk " + std::to_string(x + 3));
    const auto steps = engine::Sounds::Played("event:/SFX/Zerizazu/Movement/FootStep");
    ASSERT_FALSE(steps.empty());
    EXPECT_EQ(steps.back().Parameter(ground), 1);
  }
}

}  // namespace
