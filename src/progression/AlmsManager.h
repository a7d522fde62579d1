#pragma once
#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"

// The prices of the alms box and how the number runs while the player chooses what to give.
class AlmsConfigData : public engine::DataAsset {
  DESCRIBED(AlmsConfigData, engine::DataAsset)
  int Level2PrieDieus = 3, Level3PrieDieus = 5;  // the tiers that raise the altars
  std::string SoundAddedOk, SoundChange, SoundNewTier;
  engine::Curve SoundChangeUpdate;
  float InitialDelay = 1;
  float NumberSpeed = 0;
  int MaxNumber = 0;
  engine::Curve NumberFactorByTime;
  std::vector<int> TearsToUnlock{100, 200, 300, 400, 500, 600, 700};

  std::vector<int> GetTearsList() const;  // the lowest first
};

// What the player gave at the alms box, and what it brings: altars of the higher tiers do more for who kneels there.
class AlmsManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view PERSITENT_ID = "ID_ALMS";

  struct AlmsPersistenceData : PersistentData {
    DESCRIBED(AlmsPersistenceData, PersistentData)
    AlmsPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    int tears = 0;
  };

  engine::Ref<AlmsConfigData> Config;

  int TearsGiven() const { return tearsGiven; }
  void SetTearsGiven(int tears);
  int CurentTier() const { return curentTier; }
  bool IsMaxTier() const { return Config && curentTier >= int(Config->TearsToUnlock.size()); }
  int GetPrieDieuLevel() const;  // from 1 to 3
  int GetAltarLevel() const { return curentTier + 1; }

  void Start() override;
  void AllInitialized() override;
  void OnGUI() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { SetTearsGiven(0); }

 private:
  static constexpr std::string_view ALMS_RESOURCE_CONFIG = "AlmsConfig";
  int tearsGiven = 0, curentTier = 0;
};
