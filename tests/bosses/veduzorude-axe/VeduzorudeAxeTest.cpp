/*
 * Performs three attacks in one fight against a fighter who stands still, and expects wounds from
 * each, counted from zero every time.
 */
#include "bosses/veduzorude/VeduzorudeTest.h"

namespace {
using enum VEDUZORUDE_ATTACKS;

class VeduzorudeAxeTest : public VeduzorudeTest {};

TEST_F(VeduzorudeAxeTest, EachAttackHurtsWhoStandsStill) {
  Begin(Fight::AXE);
  for (const auto attack : {COMMON_StompAttack, AXE_MeleeAttack, AXE_FlameBlade}) {
    SCOPED_TRACE(engine::NameOf(attack));
    fighter.wounds = 0;
    EXPECT_TRUE(Perform(attack));
    EXPECT_GT(fighter.wounds, 0);
  }
}
}  // namespace
