#pragma once
#include <optional>

#include "persistence/PersistentObject.h"

class Enemy;

// Saves the death of an enemy that is placed in a scene without a spawn point, and shows SpriteDead in its place. It
// also gives the enemy its strength, as a spawn point does.
class PersistentEnemy : public PersistentObject {
  COMPONENT(PersistentEnemy, PersistentObject)
  struct PietyPersistenceData : PersistentData {
    DESCRIBED(PietyPersistenceData, PersistentData)
    bool IsAlive = true;
    glm::vec3 Position{0};
  };

  // Authored.
  engine::Ref<Enemy> enemy;
  std::vector<engine::Ref<engine::Object>> objectsToDisbleWhenDead, objectsToEnableWhenDead;
  engine::Ref<engine::Object> SpriteDead;  // the corpse

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void Begin() override;
  void Tick() override;

 private:
  std::optional<glm::vec3> _corpse;  // the place of the dead enemy, whose object may be gone by now
};
