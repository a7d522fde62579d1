#pragma once
#include <map>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/picture/Sprite.h"

// The ids of the skills that the code asks for.
struct UnlockableSkillId {
  using Id = std::string_view;
  static constexpr Id COMBO_1 = "COMBO_1", COMBO_2 = "COMBO_2", COMBO_3 = "COMBO_3";
  static constexpr Id CHARGED_1 = "CHARGED_1", CHARGED_2 = "CHARGED_2", CHARGED_3 = "CHARGED_3";
  static constexpr Id LUNGE_1 = "LUNGE_1", LUNGE_2 = "LUNGE_2", LUNGE_3 = "LUNGE_3";
  static constexpr Id VERTICAL_1 = "VERTICAL_1", VERTICAL_2 = "VERTICAL_2", VERTICAL_3 = "VERTICAL_3";
  static constexpr Id RANGED_1 = "RANGED_1", RANGED_2 = "RANGED_2", RANGED_3 = "RANGED_3";
};

// Something that the sword can learn. One file for each lies in content/data/Skill; its texts are the terms
// UnlockableSkill/<id>_CAPTION, _DESCRIPTION and _INSTRUCTIONS.
class UnlockableSkill : public engine::DataAsset {
  DESCRIBED(UnlockableSkill, engine::DataAsset)
  static constexpr std::string_view NO_DEPENDENCY = "NO DEPENDENCY";

  std::string id;
  int tier = 0;  // the sword's level that it needs
  int cost = 500;
  std::string parentSkill;  // must be owned before
  engine::Ref<engine::Sprite> bigImage, smallImage, smallImageBuyed;

  std::string caption, description, instructions;  // in the current language
  bool unlocked = false;                           // owned

  std::string GetParentSkill() const { return parentSkill == NO_DEPENDENCY ? "" : parentSkill; }
  std::string GetBaseTranslationID() const { return "UnlockableSkill/" + id; }
};

// How many skills lead to each tier.
class UnlockableSkillConfiguration : public engine::DataAsset {
  DESCRIBED(UnlockableSkillConfiguration, engine::DataAsset)
  std::vector<int> TierConfiguration{0, 1, 3, 5, 7, 9, 14};

  int GetMaxTier() const { return int(TierConfiguration.size()); }
  int GetUnlockNeeded(int tier) const { return tier >= 0 && tier < GetMaxTier() ? TierConfiguration[tier] : -1; }
};

// What the sword has learned. A skill can be bought for tears once the sword's level reaches its tier and the skill
// before it is owned.
class SkillManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view PERSITENT_ID = "ID_SKILLS";

  struct SkillsPersistenceData : PersistentData {
    DESCRIBED(SkillsPersistenceData, PersistentData)
    SkillsPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::map<std::string, bool> Skills;
  };

  void LoadAllSkills(bool resetSkillUnlock);
  UnlockableSkill* GetSkill(std::string_view skill) const;  // nullptr for an unknown id
  std::vector<engine::Ref<UnlockableSkill>> GetSkillsByTier(int tier) const;
  int GetMaxSkillsTier() const;
  int GetLockedSkillsNumber() const { return int(allSkills.size()) - GetUnLockedSkillsNumber(); }
  int GetUnLockedSkillsNumber() const;

  bool IsSkillUnlocked(std::string_view skill) const;
  bool CanUnlockSkillNoCheckPoints(std::string_view skill) const;  // ignores the price
  bool CanUnlockSkill(std::string_view skill, bool ignoreChecks = false) const;
  bool UnlockSkill(std::string_view skill, bool ignoreChecks = false);  // takes the price, even with ignoreChecks
  bool LockSkill(std::string_view skill);                               // true if it was owned

  float GetCurrentSwordGrade() const;
  float GetPurgePoints() const;
  void AddPurgePoints(float points);

  void Start() override;
  void AllInitialized() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  int GetOrder() const override { return 1; }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { LoadAllSkills(true); }

 private:
  static constexpr std::string_view SKILL_RESOUCE_DIR = "Skill/", SKILL_RESOUCE_CONFIG = "Skill/TIER_CONFIG";

  void OnLocalizationChange();

  std::map<std::string, engine::Ref<UnlockableSkill>, std::less<>> allSkills;  // by id
  engine::Ref<UnlockableSkillConfiguration> TierConfiguration;
  std::string currentLanguage;  // of the texts in the skills
};
