#pragma once
#include <optional>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"
#include "levels/CellKey.h"

class Level;
class Zerizazu;

// What guilt costs, by how many drops of it lie in the world.
class GuiltConfigData : public engine::DataAsset {
  DESCRIBED(GuiltConfigData, engine::DataAsset)
  engine::Curve fervourGainFactor, fervourMaxFactor, purgeGainFactor;
  int maxDeathsDrops = 0;  // the display shows no more than 7
  engine::Ref<engine::Object> dropTemplate;
  float MaxDistanceToLink = 0;  // drops so near to each other are seen and taken as one
};

// Each death leaves a drop of guilt where the player last stood safely. Until he takes it back he has less fervour, and
// fights bring him less.
class GuiltManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view PERSITENT_ID = "ID_GUILT";

  struct GuiltDrop {
    RECORD(GuiltDrop)
    std::string id, scene;
    glm::vec3 position{0};
    std::vector<std::string> linkedIds;  // those that are taken with it
    bool isLinked = false;               // another one stands for it
    std::optional<CellKey> cellKey;      // of the world map
  };
  struct GuiltPersistenceData : PersistentData {
    DESCRIBED(GuiltPersistenceData, PersistentData)
    GuiltPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::vector<GuiltDrop> guiltDrops;
    bool DropSingleGuilt = false, DropTearsAlongWithGuilt = false;
    float DroppedTears = 0;
  };

  engine::Ref<::Zerizazu> Zerizazu;  // whose death it waits for

  // ---- a penitence makes it harder
  bool DropSingleGuilt = false;          // there is one drop at most, and it weighs as much as all
  bool DropTearsAlongWithGuilt = false;  // a death takes all tears
  float DroppedTears = 0;                // at the last one
  void GiveBackTears();

  // ---- what it costs
  float GetFervourGainFactor() const { return Factor(&GuiltConfigData::fervourGainFactor, 1); }
  float GetFervourMaxFactor() const { return Factor(&GuiltConfigData::fervourMaxFactor, 0); }
  float GetPurgeGainFactor() const { return Factor(&GuiltConfigData::purgeGainFactor, 1); }
  void UpdateGuilt(bool whenDead);  // lets the player's fervour and the display follow; slowly after a death

  // ---- the drops, the oldest first
  int GetDropsCount() const;  // as they weigh
  const std::vector<GuiltDrop>& GetAllDrops() const { return guiltDrops; }
  std::vector<GuiltDrop> GetAllCurrentMapDrops() const { return guiltDrops; }
  const GuiltDrop* AddDrop();  // nothing when there are as many as may be; good until the drops change
  void InstanciateDrop(const GuiltDrop* drop);
  void OnDropTaken(const std::string& id);
  void ResetGuilt(bool restoreDropTears);
  void AddGuilt();  // without a death, for developers
  void DEBUG_AddAllGuilts();

  void Start() override;
  void AllInitialized() override;
  void OnGUI() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  int GetOrder() const override { return 10; }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  static constexpr std::string_view GUILD_RESOURCE_CONFIG = "GuiltConfig";
  // Where it falls when the player has stood nowhere yet.
  static constexpr float GLOBAL_SAFE_POSITION_X = -513, GLOBAL_SAFE_POSITION_Y = 11;
  static constexpr std::string_view GLOBAL_SAFE_LEVEL = "D01Z02S01";

  float Factor(engine::Curve GuiltConfigData::*curve, float withoutConfig) const;
  int MostDrops() const { return guiltConfig ? guiltConfig->maxDeathsDrops : 0; }
  std::string UnusedId() const;
  static void Place(GuiltDrop& drop);
  void Link(GuiltDrop& drop);
  std::optional<GuiltDrop> Remove(const std::string& id, const std::string& level);
  void OnZerizazuReady(::Zerizazu* zerizazu);
  void OnZerizazuDead();
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);

  engine::Ref<GuiltConfigData> guiltConfig;
  std::vector<GuiltDrop> guiltDrops;
};
