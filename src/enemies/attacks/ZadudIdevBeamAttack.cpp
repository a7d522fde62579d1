#include "enemies/attacks/ZadudIdevBeamAttack.h"

#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"

DESCRIBE(ZadudIdevBeamAttack)

// By the name of its class, since this floor can't include a boss's header.
static Entity* FindBurntFace() {
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
    if (enemy->Class().name == "ZadudIdev") return enemy;
  return nullptr;
}

void ZadudIdevBeamAttack::OnAwake() {
  BossBeamAttack::OnAwake();
  if (!BeamAttackOwner) WeaponOwner = FindBurntFace();
}
