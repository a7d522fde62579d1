#pragma once
#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/base/Event.h"
#include "progression/Penitences.h"

class VariableAttribute;

// The seconds that one stock of life takes to regenerate, for each upgrade level of the flasks.
class FlaskRegenerationBalance : public engine::DataAsset {
  DESCRIBED(FlaskRegenerationBalance, engine::DataAsset)
  struct FlaskRegeneration {
    RECORD(FlaskRegeneration)
    int flaskLevel = 0;
    float regenerationTime = 0;  // seconds
  };
  std::vector<FlaskRegeneration> regenerationByLevel;

  float GetTimeByFlaskLevel(int flaskLevel) const;  // an unlisted level gets the last entry's time, or 0
};

// One penitence inside PenitencePersistenceData.
struct SavedPenitence {
  // The current penitence occurs twice in the file: first in full with an "$id", then as a "$ref" to that.
  enum class Mention { Only, First, Again };
  std::string Id;  // empty: none
  bool Completed = false, Abandoned = false;
  Mention mention = Mention::Only;
};

// Knows which of the three penitences is current, and which are completed or abandoned. It also runs the regeneration
// of life after a flask, which PE02 and some items switch on.
class PenitenceManager : public GameSystem, public PersistentInterface {
 public:
  using Penitences = std::vector<engine::Ref<IPenitence>>;
  using PenitenceDelegate = engine::Event<IPenitence*, const Penitences&>;

  static constexpr std::string_view PERSITENT_ID = "ID_PENITENCE";
  static constexpr int HealthPerStock = 30;

  struct PenitencePersistenceData : PersistentData {
    DESCRIBED(PenitencePersistenceData, PersistentData)
    PenitencePersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    SavedPenitence currentPenitence;
    std::vector<SavedPenitence> allPenitences;
  };

  static inline PenitenceDelegate OnPenitenceChanged;  // with the current one, if any, and the completed ones

  bool UseStocksOfHealth = false;
  bool UseFervourFlasks = false;

  // ---- activating a penitence deactivates the current one first
  void ActivatePenitence(std::string_view id);
  void ActivatePenitence(IPenitence& penitence);
  void ActivatePE01() { ActivatePenitence("PE01"); }
  void ActivatePE02() { ActivatePenitence("PE02"); }
  void ActivatePE03() { ActivatePenitence("PE03"); }
  void DeactivateCurrentPenitence();

  // ---- ending a penitence
  void MarkCurrentPenitenceAsAbandoned();
  void MarkCurrentPenitenceAsCompleted();  // it stays active
  void MarkPenitenceAsCompleted(std::string_view id);

  bool CheckPenitenceExists(std::string_view id) const { return Find(id); }
  IPenitence* GetCurrentPenitence() const { return currentPenitence; }
  Penitences GetAllPenitences() const;
  Penitences GetAllCompletedPenitences() const { return Marked(&IPenitence::Completed); }
  Penitences GetAllAbandonedPenitences() const { return Marked(&IPenitence::Abandoned); }
  float GetPercentageCompletition() const;

  // ---- regeneration: it starts with a flask and ends at the next damage
  void AddFlasksPassiveHealthRegen(float factor);  // call it with -factor to take the bonus back
  void ResetRegeneration();                        // drops the progress towards the next stock
  static int FlaskUpgradeLevel();                  // 1 without upgrades

  void Initialize() override;
  void AllInitialized() override;
  void Update() override;
  void Dispose() override;
  void OnGUI() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  int GetOrder() const override { return 10; }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override;

 private:
  static constexpr std::string_view FLASK_REGENERATION_BALANCE_CHART = "PE02/FlaskRegenerationBalance";

  void MakePenitences();
  IPenitence* Find(std::string_view id) const;
  Penitences Marked(bool IPenitence::*mark) const;
  void SendEvent() const { OnPenitenceChanged(currentPenitence, GetAllCompletedPenitences()); }
  void RestoreHealth(VariableAttribute& life);
  void GrowStock(VariableAttribute& life);
  void OnBeforeLevelLoad(Level*, Level*) { isLevelLoaded = false; }
  void OnLevelLoaded(Level*, Level*) { isLevelLoaded = true; }
  void OnDamaged(Zerizazu&, const Hit&);

  std::vector<std::unique_ptr<IPenitence>> allPenitences;
  engine::Ref<IPenitence> currentPenitence;

  engine::Ref<FlaskRegenerationBalance> flaskRegenerationBalance;
  float regenFactor = 0;  // 0: no regeneration
  float lifeAccum = 0;    // life regenerated towards the next stock
  bool isLevelLoaded = false, isRegenActive = false;
  int lastFlaskLevel = 0;
  float regenerationPerSecond = 0;  // despite its name, the seconds that a stock takes at lastFlaskLevel
};
