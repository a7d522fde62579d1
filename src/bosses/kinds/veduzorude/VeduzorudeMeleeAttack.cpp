/*
 * Makes the scene's boss the WeaponOwner of a beam that has no BeamAttackOwner.
 */
#include "bosses/kinds/veduzorude/VeduzorudeMeleeAttack.h"

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "engine/scene/Scene.h"

DESCRIBE(VeduzorudeBeamAttack)

void VeduzorudeBeamAttack::OnAwake() {
  BossBeamAttack::OnAwake();
  if (!BeamAttackOwner) WeaponOwner = engine::Scene::FindAny<Veduzorude>();
}
