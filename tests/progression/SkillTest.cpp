/*
 * Checks the rules for unlocking skills, their saving and their texts. Each test starts with 2000
 * points and a sword of grade 3, figures chosen so that COMBO_1 and COMBO_2 can be had and COMBO_3
 * can't. The manager outlives the fixture, so skills are reset both before and after a test.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/texts/Texts.h"
#include "player/Zerizazu.h"
#include "progression/SkillManager.h"

namespace {

class SkillTest : public GameTest {
 protected:
  // The two references below are already bound when this body runs, as members are initialised
  // first.
  SkillTest() {
    skills.ResetPersistence();
    stats.Purge.SetCurrent(2000);
    stats.SwordGrade.Base = 3;
  }
  ~SkillTest() override { skills.ResetPersistence(); }
  SkillManager& skills = *Core::SkillManager;
  EntityStats& stats = Core::Logic->Zerizazu->Stats;
};

TEST_F(SkillTest, ASkillNeedsItsTierItsParentAndItsPrice) {
  EXPECT_FALSE(skills.CanUnlockSkillNoCheckPoints("COMBO_2"));  // the first one is missing
  EXPECT_TRUE(skills.UnlockSkill("COMBO_1"));
  EXPECT_FALSE(skills.UnlockSkill("COMBO_1"));
  // The price of 500 was taken once: the refused second attempt cost nothing.
  EXPECT_EQ(skills.GetPurgePoints(), 1500);
  EXPECT_TRUE(skills.UnlockSkill("COMBO_2"));
  EXPECT_FALSE(skills.UnlockSkill("COMBO_3"));  // the sword is too weak
  stats.SwordGrade.Base = 5;
  // This check looks at tier and parent but not at the price, so it says yes where the plain
  // unlock still refuses.
  EXPECT_TRUE(skills.CanUnlockSkillNoCheckPoints("COMBO_3"));
  EXPECT_FALSE(skills.UnlockSkill("COMBO_3"));  // too dear
  EXPECT_TRUE(skills.UnlockSkill("COMBO_3", true));
  // The forced unlock skips the test of the price but still takes it, which drives the points
  // below zero. An unknown id is refused even so.
  EXPECT_LT(skills.GetPurgePoints(), 0);
  EXPECT_FALSE(skills.UnlockSkill("NONE", true));
}

TEST_F(SkillTest, WhatIsOwnedIsSaved) {
  skills.UnlockSkill("COMBO_1");
  const auto record = skills.GetCurrentPersistentState("", false);
  // Puts a skill into the record that the game doesn't know. Loading must pass over it, so the
  // number stays 1. The cast throws if the record is of another type.
  dynamic_cast<SkillManager::SkillsPersistenceData&>(*record).Skills["AN_OLD_ONE"] = true;
  skills.ResetPersistence();
  EXPECT_EQ(skills.GetUnLockedSkillsNumber(), 0);
  skills.SetCurrentPersistentState(*record, true, "");
  EXPECT_TRUE(skills.IsSkillUnlocked("COMBO_1"));
  EXPECT_EQ(skills.GetUnLockedSkillsNumber(), 1);
}

TEST_F(SkillTest, TextsFollowTheLanguage) {
  // A copy, because the caption of the skill itself changes with the language.
  const std::string english = skills.GetSkill("COMBO_1")->caption;
  engine::Texts::SetLanguage("es");
  EXPECT_NE(skills.GetSkill("COMBO_1")->caption, english);
  engine::Texts::SetLanguage("en");
  EXPECT_EQ(skills.GetSkill("COMBO_1")->caption, english);
}

}  // namespace
