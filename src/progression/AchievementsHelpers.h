#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/content/Assets.h"
#include "engine/scene/Sequence.h"
#include "engine/stores/Store.h"

using GetAchievementOperationEvent = engine::Callback<const std::string&, float>;  // the id and its progress

// Reports progress, from 0 to 100, to a platform's achievement service.
class IAchievementsHelper : public engine::Referable {
 public:
  virtual void SetAchievementProgress(const std::string& id, float value) = 0;
  virtual void GetAchievementProgress(const std::string& id, GetAchievementOperationEvent evt) = 0;
};

// The ids under which a platform's service has registered our achievements.
class AchievementServiceIds : public engine::DataAsset {
  DESCRIBED(AchievementServiceIds, engine::DataAsset)
  std::map<std::string, std::string> ids;  // by our own id
};

// The helper that the game uses; it talks to engine::Store. The service counts whole steps and only adds, so each
// report sends the difference to what the service already has.
class GooglePlayAchievementsHelper : public IAchievementsHelper {
 public:
  void SetAchievementProgress(const std::string& id, float value) override;
  void GetAchievementProgress(const std::string& id, GetAchievementOperationEvent evt) override;

 private:
  static const std::string* ServiceId(const std::string& id);  // nullptr: it is not registered there
  void RaiseTo(const std::string* serviceId, int steps);
  void SendWaiting(engine::StoreStatus status, const engine::Store::Achievements& known);
  void AnswerQueries(engine::StoreStatus status, const engine::Store::Achievements& known);

  std::map<std::string, int> _reportedSteps;        // by service id; includes increments that are still under way
  std::map<const std::string*, int> _waitingSteps;  // totals to send once the service has listed what it has
  std::vector<std::pair<std::string, GetAchievementOperationEvent>> _queries;
};

// Base of the helpers for platforms that this build does not serve.
class SilentAchievementsHelper : public IAchievementsHelper {
 public:
  void SetAchievementProgress(const std::string&, float) override {}
  void GetAchievementProgress(const std::string&, GetAchievementOperationEvent) override {}
};

class AppleGameKitAchievementsHelper : public SilentAchievementsHelper {};

class GogAchievementsHelper : public SilentAchievementsHelper {
 public:
  void gogInit() {}
};

class SteamAchievementsHelper : public SilentAchievementsHelper {
 public:
  void steamInit() {}
};

// Only logs that this is not its platform's build.
class EpicAchievementsHelper : public IAchievementsHelper {
 public:
  bool online = false;  // once the store's component is ready; unused so far

  EpicAchievementsHelper();
  void SetAchievementProgress(const std::string&, float) override { LogWrongBuild(); }
  void GetAchievementProgress(const std::string&, GetAchievementOperationEvent) override { LogWrongBuild(); }

 private:
  static engine::Sequence GoOnline(engine::Ref<EpicAchievementsHelper> helper);
  static void LogWrongBuild();
};

// The static part lists the achievements that were ever unlocked on this installation, in any slot. As a helper, it
// keeps progress in engine::Preferences.
class LocalAchievementsHelper : public IAchievementsHelper {
 public:
  static const std::vector<std::string>& GetLocalAchievementIds();
  static void SetAchievementUnlocked(const std::string& id);
  static void Reload();  // the next use reads the file again

  void SetAchievementProgress(const std::string& id, float value) override;
  void GetAchievementProgress(const std::string& id, GetAchievementOperationEvent evt) override;

 private:
  static std::string LocalFilePath();
  static bool Load();
  static void BuildFromSlots();
  static void Write();

  static inline std::vector<std::string> LocalAchievementsCache;
  static inline bool _initialized = false;
};
