#pragma once
#include <optional>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"
#include "levels/CellKey.h"

class Level;
class Zerizazu;

// The penalties of guilt. Each curve is evaluated at the number of drops.
class GuiltConfigData : public engine::DataAsset {
  DESCRIBED(GuiltConfigData, engine::DataAsset)
  engine::Curve fervourGainFactor, fervourMaxFactor, purgeGainFactor;
  int maxDeathsDrops = 0;  // at most 7, which is all that the HUD can show
  engine::Ref<engine::Object> dropTemplate;
  float MaxDistanceToLink = 0;  // units; drops this close share one object and are taken together
};

// Each death leaves a guilt drop at the player's last safe position. Until it is taken back, his fervour maximum is
// lower, hits give less fervour and kills give fewer tears.
class GuiltManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view PERSITENT_ID = "ID_GUILT";

  struct GuiltDrop {
    RECORD(GuiltDrop)
    std::string id, scene;
    glm::vec3 position{0};
    std::vector<std::string> linkedIds;  // the drops that are removed when this one is taken
    bool isLinked = false;               // it is in another drop's linkedIds and has no object of its own
    std::optional<CellKey> cellKey;      // of the world map
  };
  struct GuiltPersistenceData : PersistentData {
    DESCRIBED(GuiltPersistenceData, PersistentData)
    GuiltPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::vector<GuiltDrop> guiltDrops;
    bool DropSingleGuilt = false, DropTearsAlongWithGuilt = false;
    float DroppedTears = 0;
  };

  engine::Ref<::Zerizazu> Zerizazu;  // the player whose OnDead is subscribed to

  // ---- set by the penitence PE03
  bool DropSingleGuilt = false;          // there is one drop at most, and it counts as maxDeathsDrops
  bool DropTearsAlongWithGuilt = false;  // a death takes all tears
  float DroppedTears = 0;                // taken by the last death
  void GiveBackTears();

  // ---- the penalties
  float GetFervourGainFactor() const { return Factor(&GuiltConfigData::fervourGainFactor, 1); }
  float GetFervourMaxFactor() const { return Factor(&GuiltConfigData::fervourMaxFactor, 0); }
  float GetPurgeGainFactor() const { return Factor(&GuiltConfigData::purgeGainFactor, 1); }
  void UpdateGuilt(bool whenDead);  // applies the fervour maximum and refreshes the HUD, delayed if whenDead

  // ---- the drops, the oldest first
  int GetDropsCount() const;  // with DropSingleGuilt, one drop counts as maxDeathsDrops
  const std::vector<GuiltDrop>& GetAllDrops() const { return guiltDrops; }
  std::vector<GuiltDrop> GetAllCurrentMapDrops() const { return guiltDrops; }
  const GuiltDrop* AddDrop();  // nullptr at maxDeathsDrops; valid until a drop is added or removed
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
  // Where a drop is placed when no safe position has been recorded yet.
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
