#pragma once
#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/base/Event.h"
#include "progression/Penitences.h"

class VariableAttribute;

// How long a stock of life takes to grow back, by how good the flasks are.
class FlaskRegenerationBalance : public engine::DataAsset {
  DESCRIBED(FlaskRegenerationBalance, engine::DataAsset)
  struct FlaskRegeneration {
    RECORD(FlaskRegeneration)
    int flaskLevel = 0;
    float regenerationTime = 0;  // seconds
  };
  std::vector<FlaskRegeneration> regenerationByLevel;

  float GetTimeByFlaskLevel(int flaskLevel) const;  // the last one for a level that it lacks; 0 if it has none
};

// A penitence as a saved game knows it.
struct SavedPenitence {
  // The one that the player bears stands in the file twice, and is spelled out only the first time.
  enum class Mention { Only, First, Again };
  std::string Id;  // empty: none
  bool Completed = false, Abandoned = false;
  Mention mention = Mention::Only;
};

// Which of the three penitences the player bears, and which he has completed or given up. It also lets life grow back
// after a flask, as one of them and some items do.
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

  // ---- taking one on, in the place of the one before
  void ActivatePenitence(std::string_view id);
  void ActivatePenitence(IPenitence& penitence);
  void ActivatePE01() { ActivatePenitence("PE01"); }
  void ActivatePE02() { ActivatePenitence("PE02"); }
  void ActivatePE03() { ActivatePenitence("PE03"); }
  void DeactivateCurrentPenitence();

  // ---- its end; the first two need a current one
  void MarkCurrentPenitenceAsAbandoned();
  void MarkCurrentPenitenceAsCompleted();  // he bears it on
  void MarkPenitenceAsCompleted(std::string_view id);

  bool CheckPenitenceExists(std::string_view id) const { return Find(id); }
  IPenitence* GetCurrentPenitence() const { return currentPenitence; }
  Penitences GetAllPenitences() const;
  Penitences GetAllCompletedPenitences() const { return Marked(&IPenitence::Completed); }
  Penitences GetAllAbandonedPenitences() const { return Marked(&IPenitence::Abandoned); }
  float GetPercentageCompletition() const;

  // ---- life that grows back, from a flask until the next wound
  void AddFlasksPassiveHealthRegen(float factor);  // whoever adds takes the same away again
  void ResetRegeneration();                        // the stock that was growing begins anew
  static int FlaskUpgradeLevel();                  // from 1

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
  float regenFactor = 0;  // 0: nothing grows back
  float lifeAccum = 0;    // towards the next stock
  bool isLevelLoaded = false, isRegenActive = false;
  int lastFlaskLevel = 0;
  float regenerationPerSecond = 0;  // the seconds that a stock takes at that level
};
