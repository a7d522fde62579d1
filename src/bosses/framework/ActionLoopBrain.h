#pragma once
#include <map>
#include <string>
#include <vector>

#include "bosses/framework/BossBrain.h"
#include "engine/content/Assets.h"

// When one attack may be drawn. Of three like fields, each is for one third of the boss's life, from full to empty.
struct ActionLoopAttackConfig {
  RECORD(ActionLoopAttackConfig)
  std::string attackID;  // its name in the kind's enumeration
  bool activeFirstThird = false, activeSecondThird = false, activeThirdPart = false;
  bool active = false;  // false: it is never drawn
  float recoverySeconds1 = 0, recoverySeconds2 = 0, recoverySeconds3 = 0;
  int repetitions1 = 0, repetitions2 = 0, repetitions3 = 0;
  float weight1 = 0, weight2 = 0, weight3 = 0;
  std::vector<std::string> alwaysFollowedBy, cantBeFollowedBy;  // an empty list sets no rule
};

// The attacks of a boss with an ActionLoopBrain. Without `useHP` its functions answer for the first third of the life.
class ActionLoopConfig : public engine::DataAsset {
  DESCRIBED(ActionLoopConfig, engine::DataAsset)
  using Attack = ActionLoopAttackConfig;
  static constexpr float kSecondThird = 0.66f, kLastThird = 0.33f;  // they begin below these shares of life

  std::vector<Attack> attacksConfig;
  std::map<std::string, std::string> debugActions;  // attacks by the name of a key

  static int ThirdOf(float hpPercentage) { return hpPercentage < kLastThird ? 2 : hpPercentage < kSecondThird; }
  static bool IsActiveInHpSection(const Attack& atk, float hpPercentage);
  static bool ShouldReturnAttack(const Attack& atk, bool onlyActive, bool useHP, float hpPercentage);
  const Attack& GetAttackConfig(std::string_view atk) const;  // all zero if there is none
  std::vector<std::string> GetAttackIds(bool onlyActive, bool useHP, float hpPercentage) const;
  int GetAttackRepetitions(std::string_view atk, bool useHP, float hpPercentage) const;
  float GetAttackRecoverySeconds(std::string_view atk, bool useHP, float hpPercentage) const;
  float GetAttackWeight(std::string_view atk, bool useHP, float hpPercentage) const;
};

// A brain that draws its attacks by the weights and follow rules of an ActionLoopConfig; its `phases` stay empty. A
// kind adds its attacks in OnAwake, keeps its own list of fight parameters, and calls SwapFightParameters at each hit.
// DrawWait is called once after the intro and after each attack, and WaitingPeriod is the pause that follows.
class ActionLoopBrain : public BossBrain {
  COMPONENT(ActionLoopBrain, BossBrain)
  using Attacks = std::vector<int>;

  float GetHpPercentage() const;  // BossBody::GetHpPercentage
  int CurrentPhase() const override { return ActionLoopConfig::ThirdOf(GetHpPercentage()); }
  std::vector<std::string> AttacksOfPhase() const override;
  Attacks GetFilteredAttacks(Attacks attacks) const;
  int RandomizeUsingWeights(const Attacks& filteredAtks) const;  // an index

  using BossBrain::QueueAttackFirst, BossBrain::IsQueued;

  Attacks availableAttacks;  // in this third of its life

 protected:
  // ---- for a kind to override
  virtual const ActionLoopConfig& Config() const = 0;
  virtual glm::vec2 WaitingTime() const = 0;                     // least and most seconds, by its fight parameters
  virtual void FilterBySituation(Attacks& /*attacks*/) const {}  // after the follow rules
  virtual void FilterByHistory(Attacks& attacks) const;  // drops secondLastAttack and lastAttack while others are left
  virtual int Fallback() const;  // when nothing is left: the last attack again if it is available, else a pause

  int Draw() override;
  float DrawWait() override;
  void Begin() override;

  // Takes out the first occurrence of each.
  template <class... Id>
  static void Drop(Attacks& attacks, Id... unwanted) {
    (DropOne(attacks, int(unwanted)), ...);
  }

  void RefreshAvailableAttacks(float hpPercentage);
  void CheckDebugActions();  // queues the attacks whose keys went down in this frame

  // Refreshes the available attacks, and moves `current` on to the first entry whose threshold is lower than its own
  // and above the boss's life: one entry a call.
  template <class Parameters>
  bool SwapFightParameters(const std::vector<Parameters>& all, Parameters& current, float Parameters::*threshold) {
    const float life = GetHpPercentage();
    RefreshAvailableAttacks(life);
    const auto next = std::ranges::find_if(
        all, [&](const Parameters& entry) { return entry.*threshold < current.*threshold && life < entry.*threshold; });
    if (next != all.end()) current = *next;
    return next != all.end();
  }

 private:
  static void DropOne(Attacks& attacks, int unwanted);
};
