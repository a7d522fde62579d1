/*
 * Keeps the skills in a map by id and answers lookups, purchases and saves from it. Ownership and
 * translated texts are stored in the skill assets themselves, so loading, buying, locking and
 * restoring a save all write to the same objects. A purchase runs from UnlockSkill through
 * CanUnlockSkill to CanUnlockSkillNoCheckPoints, then takes the price from the player's Purge
 * attribute. The sword's grade and the points are read from the current player, who must exist by
 * then.
 */
#include "progression/SkillManager.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/texts/Texts.h"
#include "input/TouchHiddenButton.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"

// The caption, description and instructions aren't listed, because OnLocalizationChange fills them
// from the language's terms.
DESCRIBE(UnlockableSkill, FIELDS(id, tier, cost, unlocked, parentSkill, bigImage, smallImage, smallImageBuyed))
DESCRIBE(UnlockableSkillConfiguration, FIELDS(TierConfiguration))
DESCRIBE(SkillManager::SkillsPersistenceData,
         FIELDS(Skills) SAVED_AS("Framework.Managers.SkillManager+SkillsPersistenceData"))

void SkillManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

void SkillManager::Start() {
  engine::Texts::OnLanguageChanged.Add(this, &SkillManager::OnLocalizationChange);
  LoadAllSkills(false);
}

void SkillManager::LoadAllSkills(bool resetSkillUnlock) {
  TierConfiguration = engine::Assets::Get<UnlockableSkillConfiguration>(SKILL_RESOUCE_CONFIG);
  if (!TierConfiguration) Log::Error("", "Skill Manager: Config file NOT found: " + std::string(SKILL_RESOUCE_CONFIG));
  allSkills.clear();
  for (UnlockableSkill* skill : engine::Assets::All<UnlockableSkill>(SKILL_RESOUCE_DIR)) {
    // Written back to the asset, because the map's key, the saved name and the translation terms
    // all come from this id. GetSkill compares ids as they are given, so callers must pass the
    // formatted form.
    skill->id = FormattedId(skill->id);
    // Without a reset the flag stays as the asset has it. ResetPersistence asks for the reset,
    // Start doesn't.
    if (resetSkillUnlock) skill->unlocked = false;
    // If two assets share an id, the later one replaces the earlier.
    allSkills[skill->id] = skill;
  }
  Log::Debug("Skills", std::to_string(allSkills.size()) + " skills loaded succesfully.");
  // Forgetting the language gets the next call past its early return. Otherwise a reload in the
  // same language would leave new skills without texts.
  currentLanguage.clear();
  OnLocalizationChange();
}

void SkillManager::OnLocalizationChange() {
  const std::string& language = engine::Texts::Current().code;
  if (language == currentLanguage) return;
  // The language is empty just after loading, which isn't a change worth logging.
  if (!currentLanguage.empty()) Log::Debug("Skills", "Language change, localize items to: " + language);
  currentLanguage = language;
  // Each ending is paired with the field that it fills, so a further text needs just one more row.
  constexpr std::pair<std::string_view, std::string UnlockableSkill::*> kTexts[] = {
      {"_CAPTION", &UnlockableSkill::caption},
      {"_DESCRIPTION", &UnlockableSkill::description},
      {"_INSTRUCTIONS", &UnlockableSkill::instructions}};
  for (const auto& [id, skill] : allSkills)
    for (const auto& [ending, text] : kTexts) {
      // For the id COMBO_1 the first term is UnlockableSkill/COMBO_1_CAPTION. If a term is
      // missing, the field keeps its previous text.
      const std::string term = skill->GetBaseTranslationID() + std::string(ending);
      if (const std::string* found = engine::Texts::Find(term))
        (*skill).*text = *found;
      else
        Log::Error("", "Term " + term + " not found in Inventory Localization");
    }
}

// ---- looking up

UnlockableSkill* SkillManager::GetSkill(std::string_view skill) const {
  const auto found = allSkills.find(skill);
  return found == allSkills.end() ? nullptr : found->second.Get();
}

std::vector<engine::Ref<UnlockableSkill>> SkillManager::GetSkillsByTier(int tier) const {
  std::vector<engine::Ref<UnlockableSkill>> skills;
  // The map is sorted by id, so the result is too.
  for (const auto& [id, skill] : allSkills)
    if (skill->tier == tier) skills.push_back(skill);
  return skills;
}

int SkillManager::GetMaxSkillsTier() const {
  // Also the answer when no skill is loaded.
  int highest = 0;
  for (const auto& [id, skill] : allSkills) highest = std::max(highest, skill->tier);
  return highest;
}

int SkillManager::GetUnLockedSkillsNumber() const {
  return int(std::ranges::count_if(allSkills, [](const auto& one) { return one.second->unlocked; }));
}

// ---- buying

bool SkillManager::IsSkillUnlocked(std::string_view skill) const {
  const UnlockableSkill* found = GetSkill(skill);
  return found && found->unlocked;
}

bool SkillManager::CanUnlockSkillNoCheckPoints(std::string_view skill) const {
  const UnlockableSkill* wanted = GetSkill(skill);
  // Reaching the tier is enough: a grade of 3 allows tier 3, while 2 doesn't.
  if (!wanted || wanted->unlocked || GetCurrentSwordGrade() < float(wanted->tier)) return false;
  const std::string parent = wanted->GetParentSkill();
  if (parent.empty()) return true;
  if (const UnlockableSkill* found = GetSkill(parent)) return found->unlocked;
  // A parent that doesn't exist could never be owned, so it is noted and doesn't block the skill.
  engine::Note("Skill " + wanted->id + " has the unknown parent " + parent);
  return true;
}

bool SkillManager::CanUnlockSkill(std::string_view skill, bool ignoreChecks) const {
  const UnlockableSkill* wanted = GetSkill(skill);
  if (!wanted || wanted->unlocked) return false;
  // ignoreChecks passes over tier, parent and price, but an unknown or owned skill has already
  // been refused above. Points equal to the cost are enough.
  return ignoreChecks || (CanUnlockSkillNoCheckPoints(skill) && GetPurgePoints() >= float(wanted->cost));
}

bool SkillManager::UnlockSkill(std::string_view skill, bool ignoreChecks) {
  if (!CanUnlockSkill(skill, ignoreChecks)) return false;
  // The check above has proved that the skill exists, so the pointer can't be null here.
  UnlockableSkill& bought = *GetSkill(skill);
  bought.unlocked = true;
  AddPurgePoints(-float(bought.cost));
  if (TouchRangeAttackButton::Instance) TouchRangeAttackButton::Instance->UpdateVisbility();
  return true;
}

bool SkillManager::LockSkill(std::string_view skill) {
  UnlockableSkill* lost = GetSkill(skill);
  // The exchange returns the old flag while clearing it, so a second call gives false. The price
  // isn't paid back.
  return lost && std::exchange(lost->unlocked, false);
}

float SkillManager::GetCurrentSwordGrade() const { return Core::Logic->Zerizazu->Stats.SwordGrade.Final(); }
float SkillManager::GetPurgePoints() const { return Core::Logic->Zerizazu->Stats.Purge.Current(); }
void SkillManager::AddPurgePoints(float points) {
  VariableAttribute& purge = Core::Logic->Zerizazu->Stats.Purge;
  purge.SetCurrent(purge.Current() + points);
}

// ---- saving

std::unique_ptr<PersistentData> SkillManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<SkillsPersistenceData>();
  // Locked skills are saved as false too, so that loading can take away a skill bought after the
  // save.
  for (const auto& [id, skill] : allSkills) data->Skills[id] = skill->unlocked;
  return data;
}

// Skills that the game no longer has are ignored.
void SkillManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // The cast throws if the data belongs to another manager. A skill that the save doesn't mention
  // keeps its present flag.
  for (const auto& [id, unlocked] : dynamic_cast<const SkillsPersistenceData&>(data).Skills) {
    if (UnlockableSkill* skill = GetSkill(id))
      skill->unlocked = unlocked;
    else
      Log::Error("Skills", "The save names the unknown skill " + id);
  }
}
