#pragma once
#include <map>
#include <vector>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/base/Event.h"
#include "engine/content/Assets.h"

class Level;

// A flag: a named bool that is saved with the game, such as "this boss is dead".
struct FlagObject {
  RECORD(FlagObject)
  std::string id;                             // upper case, "_" for blanks
  std::string shortDescription, description;  // for authors
  bool value = false;
  bool preserveInNewGamePlus = false;
  std::string sourceList;  // the list that defined it
  bool addToPercentage = false;
  PercentageType percentageType = PercentageType::BossDefeated_1;
};

// A list of flag definitions. All such assets in content/data/Dialog are loaded.
class FlagObjectList : public engine::DataAsset {
  DESCRIBED(FlagObjectList, engine::DataAsset)
  std::vector<FlagObject> flagList;
};

// Configures Vevida's portals: the challenge levels in the order in which they are offered, and the level to return to.
class VevidasConfig : public engine::DataAsset {
  DESCRIBED(VevidasConfig, engine::DataAsset)
  std::string PortalSceneName = "D04Z04S01";
  std::string PortalScriptEventName = "SHARD CUTSCENE";
  std::string CutsceneFlag = "VEVIDA_INGAME_CUTSCENE";
  std::string PortalFlagPrefix = "VEVIDA_CHALLENGE_";
  std::string PortalFlagSufix = "_RETURN";
  std::vector<std::string> Scenes;
};

// Keeps the game's named flags and relays its named events. Ids may be written with blanks and in any case.
class EventManager : public GameSystem, public PersistentInterface {
 public:
  using StandardFlag = engine::Event<const std::string&, bool>;
  using StandardEvent = engine::Event<const std::string&, const std::string&>;

  struct FlagPersistenceData : PersistentData {
    DESCRIBED(FlagPersistenceData, PersistentData)
    FlagPersistenceData() : PersistentData(std::string(EVENT_PERSITENT_ID)) {}
    std::map<std::string, bool> flags, flagsPreserve;
    bool IsVevidaQuestStarted = false, IsVevidaQuestFinished = false;
    std::vector<std::string> VevidaClosedPortals;
  };

  StandardFlag OnFlagChanged;  // raised at every SetFlag, even if the value is unchanged
  StandardEvent OnEventLaunched;
  engine::Ref<engine::Object> LastCreatedObject;  // for level scripts

  // The state of Vevida's portal quest.
  engine::Ref<VevidasConfig> VevidaQuest;
  bool IsVevidaQuestStarted = false, IsVevidaQuestFinished = false;
  std::vector<std::string> VevidaClosedPortals;
  std::string VevidaCurrentScenePortal, VevidaCurrentScenePortalToReturn, VevidaCurrentSceneDestination;

  static std::string GetFormattedId(std::string_view id);
  void SetFlag(std::string_view id, bool b, bool forcePreserve = false);  // creates an unknown flag
  bool GetFlag(std::string_view id) const;                                // false for an unknown one
  void LaunchEvent(std::string_view id, std::string_view parameter = "");
  float GetPercentageCompletition() const;
  void PrepareForNewGamePlus();
  static bool FlagNeedToBePersistent(std::string_view id);

  // ---- the portal quest; an operation that is refused logs why, and changes nothing
  bool StartVevidaQuest();
  bool CheckStatusVevidaQuest() const;  // started and not finished
  bool FinishVevidaQuest();
  const std::vector<std::string>& GetVevidaClosedPortals() const { return VevidaClosedPortals; }
  bool IsVevidaPortalEnabled(const std::string& levelName) const;
  bool AreInVevidaLevel() const { return IsVevidaQuestStarted && !VevidaCurrentScenePortal.empty(); }
  bool ActivateVevidaPortalAndTeleport(bool UseFade);  // into the next challenge, whichever portal is used
  bool EndVevidaPortalAndReturn(bool useFade);         // closes the portal, and shows the cutscene of PortalSceneName
  bool CancelVevidaPortalAndReturn(bool useFade);      // back to the portal; always answers false
  bool TeleportZerizazuToGoal();
  void ClearVevidaChallengeSpawn();

  void AllInitialized() override;
  void Start() override;

  std::string GetPersistenID() const override { return std::string(EVENT_PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  bool IsPortalClosed(const std::string& levelName) const;

  // These broadcast the steps of a level change to the level scripts, except on the way to a cutscene.
  void OnBeforeLevelLoad(Level* oldLevel, Level* newLevel);
  void OnLevelPreLoaded(Level* oldLevel, Level* newLevel);
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);

  static constexpr std::string_view EVENT_PERSITENT_ID = "ID_EVENT_MANAGER";
  static constexpr std::string_view VEVIDA_QUEST_CONFIG = "Dialog/ST205_VEVIDA/VevidaQuest";

  std::map<std::string, FlagObject, std::less<>> flags;
};
