/*
 * Ties the giant's parts together: it collects them when it awakes, keeps its brain paused until
 * the intro is over, and switches its physics by the distance to the player. The balance importer
 * then writes the charts' damage into the attacks found here.
 */
#include "bosses/kinds/piety/PietyMonster.h"

#include "bosses/kinds/piety/PietyAnimation.h"
#include "bosses/kinds/piety/PietyMeleeAttacks.h"
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "bosses/kinds/piety/PietyRoots.h"
#include "bosses/kinds/piety/PietyThorns.h"
#include "enemies/framework/BossBodyBarrier.h"
#include "engine/scene/Scene.h"
#include "entities/EntityRumble.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/effects/StepDust.h"

DESCRIBE(PietyMonster, CALLS(EnablePiety, EnableBehaviour))
DESCRIBE(PietyBalanceImporter)

void PietyMonster::OnAwake() {
  BossBody::OnAwake();
  PietyBehaviour = Get<PietyMonsterBehaviour>();
  BodyBarrier = Host().GetBelow<BossBodyBarrier>();
  SpitingMouth = Host().GetBelow<EntityRootMotion>();
  AnimatorBridge = Host().GetBelow<PietyAnimatorBridge>();
  DustSpawner = Host().GetBelow<StepDustSpawner>();
  Collider = Get<SmartPlatformCollider>();
  Rumble = Host().GetBelow<EntityRumble>();
  // The roots manager belongs to the arena, not to the giant, so it may be missing; callers test
  // it.
  PietyRootsManager = engine::Scene::FindAny<::PietyRootsManager>();
}

void PietyMonster::OnStart() {
  BossBody::OnStart();
  // The brain rests until EnableBehaviour(true), which Intro calls at its end.
  if (PietyBehaviour) PietyBehaviour->PauseBehaviour();
}

void PietyMonster::OnUpdate() {
  // Decided anew each frame, so a call of EnablePiety lasts only until the next update while the
  // giant lives.
  if (!Status.Dead) EnablePhysics(DistanceToTarget <= ActivationRange);
}

PietyMonsterAnimatorInyector& PietyMonster::Driver() const {
  // The cast is unchecked: the giant's animator component must be a PietyMonsterAnimatorInyector.
  return static_cast<PietyMonsterAnimatorInyector&>(*AnimatorInyector);
}

void PietyMonster::EnablePhysics(bool enable) {
  if (!Collider) return;
  Collider->SetEnabled(enable);
  Controller->SetEnabled(enable);
}

void PietyMonster::EnableBehaviour(bool enable) {
  if (!PietyBehaviour) return;
  PietyBehaviour->SetEnabled(enable);
  enable ? PietyBehaviour->StartBehaviour() : PietyBehaviour->PauseBehaviour();
}

void PietyBalanceImporter::ApplyLoadedStats() {
  // Yields null for an empty reference or another kind of boss, and nothing is changed then.
  const auto* boss = dynamic_cast<PietyMonster*>(bossEnemy.Get());
  if (!boss || !boss->PietyBehaviour) return;
  const PietyMonsterBehaviour& behaviour = *boss->PietyBehaviour;
  if (behaviour.StompAttack) behaviour.StompAttack->DamageAmount = Number(MEDIUM_ATTACK);
  if (behaviour.ClawAttack) behaviour.ClawAttack->DamageAmount = Number(MEDIUM_ATTACK);
  if (behaviour.SmashAttack) behaviour.SmashAttack->DamageAmount = Number(HEAVY_ATTACK);
  // Roots read this at the moment they strike, so those already copied into the pool get the new
  // value too.
  if (boss->PietyRootsManager) boss->PietyRootsManager->RootDamage = Number(LIGHT_ATTACK);
  if (behaviour.SpitAttack) behaviour.SpitAttack->SpitDamage = Number(LIGHT_ATTACK);
  if (auto* bushes = engine::Scene::FindAny<PietyBushManager>()) bushes->BushDamage = GetLightAttackDamage();
}
