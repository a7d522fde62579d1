#pragma once
#include <string>
#include <vector>

#include "bosses/kinds/veduzorude/VeduzorudeNames.h"
#include "engine/scene/Component.h"

class BossFightManager;
class DedariArena;
class Level;
class Veduzorude;
class VeduzorudeArena;

// Creates the boss and its arena when the level has loaded, for the fight that the flags choose. It sits on the object
// of the BossFightManager; the level's script tells it when the intro and the fight begin.
class VeduzorudeFightSpawner : public engine::Component {
  COMPONENT(VeduzorudeFightSpawner, engine::Component)
  using VEDUZORUDE_FIGHTS = ::VEDUZORUDE_FIGHTS;
  struct VeduzorudeFightData {
    RECORD(VeduzorudeFightData)
    VEDUZORUDE_FIGHTS fightType{};
    std::vector<engine::Ref<engine::Object>> templatesToInstantiate;
    engine::Ref<engine::Object> spawnPoint;  // of the player
    std::string displayName;                 // a term
  };

  static constexpr const char* LANCE_FLAG = "SANTOS_VEDUZORUDE_LANCE_ACTIVATED";
  static constexpr const char* AXE_FLAG = "SANTOS_VEDUZORUDE_AXE_ACTIVATED";
  static constexpr const char* FALCATA_FLAG = "SANTOS_VEDUZORUDE_FALCATA_ACTIVATED";
  static constexpr const char* BOW_FLAG = "SANTOS_VEDUZORUDE_BOW_ACTIVATED";
  static constexpr const char* DEDARI_FLAG = "SANTOS_DEDARI_ACTIVATED";
  static inline engine::Ref<VeduzorudeFightSpawner> Instance;

  // Authored.
  engine::Ref<engine::Object> bossTemplate;
  VEDUZORUDE_FIGHTS TEST_VeduzorudeFightType{};  // is fought when no flag decides
  bool useFlagsForFightType = true;
  int veduzorudeFight = 0;  // the decoration: 0 night, 1 dawn, 2 day
  std::vector<VeduzorudeFightData> fightData;

  engine::Ref<engine::Object> currentBoss;
  engine::Ref<Veduzorude> veduzorude;
  engine::Ref<BossFightManager> bossMgr;
  engine::Ref<VeduzorudeArena> arena;  // of a fight with one weapon
  engine::Ref<DedariArena> dedariArena;

  VEDUZORUDE_FIGHTS GetCurrentFightFromFlags() const;
  std::string CurrentFightName() const { return std::string(engine::NameOf(GetCurrentFightFromFlags())); }
  glm::vec3 GetZerizazuSpawnPoint() const;  // its own place for a fight without one
  void SetZerizazuOnSpawnPoint();
  void StartIntro();
  void StartVeduzorudeFight();

 protected:
  void Wake() override;

 private:
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void SpawnBoss();
  void SetUpArenaObject(engine::Object& made);
  const VeduzorudeFightData& CurrentFightData() const;
};
