/*
 * Counts the start and end callbacks of an ability: the second Use falls into the 0.11 s cooldown
 * and starts nothing, and ResetCooldown ends the third one's cooldown without OnAbilityEnd, hence
 * two starts but one end.
 */
#include "GameTest.h"
#include "player/earlier/LegacyAbility.h"

namespace {

class CountingAbility : public LegacyAbility {
  COMPONENT(CountingAbility, LegacyAbility)
  int starts = 0, ends = 0;

 protected:
  void OnAbilityStart() override { ++starts; }
  void OnAbilityEnd() override { ++ends; }
};
DESCRIBE(CountingAbility)

using LegacyAbilityTest = GameTest;

TEST_F(LegacyAbilityTest, StartsOnceInACooldownAndEndsOnlyWhenThatRunsOut) {
  auto& ability = *engine::Object::Create("ability").Add<CountingAbility>();
  ability.cooldownBase = 0.11f;
  ability.Use();
  ability.Use();
  RunSeconds(0.2f);
  ability.Use();
  ability.ResetCooldown();
  RunSeconds(0.2f);
  EXPECT_EQ(ability.starts, 2);
  EXPECT_EQ(ability.ends, 1);
  ability.Host().Destroy();
}

}  // namespace
