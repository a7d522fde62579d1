#pragma once
#include "engine/content/Assets.h"
#include "engine/scene/Object.h"

// For authors: the numbers of many enemies side by side, as their templates say them. The game uses the charts instead.
class EnemiesBalance : public engine::DataAsset {
  DESCRIBED(EnemiesBalance, engine::DataAsset)
  struct EnemyBalance {
    RECORD(EnemyBalance)
    engine::Ref<engine::Object> Template;
    float LifeBase = 0, StrengthBase = 0, PurgePoints = 0, ContactDamage = 0;
  };
  std::vector<EnemyBalance> GroundEnemies, FlyingEnemies;

  void Load();  // a row whose template is no enemy stays as it is
};
