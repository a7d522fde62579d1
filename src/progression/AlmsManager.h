#pragma once
#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"

// The tears that each alms tier needs, and how fast the amount changes while a button is held on the alms screen.
class AlmsConfigData : public engine::DataAsset {
  DESCRIBED(AlmsConfigData, engine::DataAsset)
  int Level2PrieDieus = 3, Level3PrieDieus = 5;  // the tiers from which GetPrieDieuLevel is 2 and 3
  std::string SoundAddedOk, SoundChange, SoundNewTier;
  engine::Curve SoundChangeUpdate;
  float InitialDelay = 1;
  float NumberSpeed = 0;
  int MaxNumber = 0;
  engine::Curve NumberFactorByTime;
  std::vector<int> TearsToUnlock{100, 200, 300, 400, 500, 600, 700};

  std::vector<int> GetTearsList() const;  // the lowest first
};

// Counts the tears given at the alms box and the tier that they reach. Higher tiers unlock more services at prie-dieus.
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

  static bool CanConsumeTears(int tears);
  bool ConsumeTears(int tears);  // takes them from the player if he has them; true if the tier changed
  void DEBUG_SetTearsGiven(int tears) { SetTearsGiven(tears); }
  void ResetAll() { SetTearsGiven(0); }

  void Start() override;
  void AllInitialized() override;
  void OnGUI() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { ResetAll(); }

 private:
  static constexpr std::string_view ALMS_RESOURCE_CONFIG = "AlmsConfig";
  static constexpr int kTierWithPalette = 7;
  int tearsGiven = 0, curentTier = 0;
};
