#pragma once
#include "world/platforms/AppearingPlatform.h"

class MasterShaderEffects;

// A platform that appears and crumbles on command. It changes colour shortly before it is gone.
class AshPlatform : public AppearingPlatform {
  COMPONENT(AshPlatform, AppearingPlatform)
  void Use() override { Show(); }
  void Show();  // a pending Hide still runs out
  // The warning comes when that share of the delay has passed. Replaces a pending Hide.
  void Hide(float delay, float warningPercentage);
  std::vector<engine::Ref<engine::Object>> GetTargets() const { return target; }
  void DeactivationWarning();

 protected:
  void Wake() override;
  void Begin() override;

 private:
  engine::Sequence DeactivateAfterSeconds(float seconds, float warningPercentage);

  engine::Ref<MasterShaderEffects> spriteEffects;
};

// Shows the ash platforms of an arena group by group, in a cycle. Each crumbles again by itself.
class AshPlatformFightManager : public engine::Component {
  COMPONENT(AshPlatformFightManager, engine::Component)
  struct AshPlatformsByIndex {
    RECORD(AshPlatformsByIndex)
    int index = 0;  // the group
    engine::Ref<AshPlatform> platform;
  };

  // Authored.
  float heightLimit = 5;  // units above the manager; platforms from there up stay hidden while heightLimitOn
  bool heightLimitOn = true;
  std::vector<AshPlatformsByIndex> platforms;
  float timeBetweenIndexes = 3;      // seconds
  int maxIndex = 5;                  // the number of groups
  float platformActivationTime = 2;  // seconds that a platform stays

  void Activate();  // group 1 comes first, and group 0 ends the round
  void Deactivate();
  void ActivateAllWithIndex(int i);
  void CheckIndex();
  void DeactivateGroup(AshPlatform& a);
  void DeactivateRecursively(AshPlatform& a);

 protected:
  void Tick() override;

 private:
  static constexpr float kWarningShare = 0.8f;
  static constexpr float kLastSeconds = 1;  // that platforms stay after Deactivate

  static void HideWithTargets(AshPlatform& a, std::vector<const AshPlatform*>& seen);

  float currentCounter = 0;
  int currentIndex = -1;
  bool activated = false;
};
