/*
 * Plays the elder brother's intro, his death and his two attacks, a leap at the player and a smash
 * that summons areas. Each attack is a coroutine that ends in RestAfter, which sets the pause
 * before the next one. The leap itself runs in jumpAttack beside the coroutine, which times the
 * clips against it. Preparation and rest come from attacksConfiguration, looked up by attack.
 */
#include "bosses/kinds/vuriruvoruva/VurirUvoruvaBehaviour.h"

#include <algorithm>

#include "bosses/kinds/vuriruvoruva/VurirUvoruva.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "engine/math/Random.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(VurirUvoruvaAttackConfig, FIELDS(attackType, preparationSeconds, waitingSecondsAfterAttack))
DESCRIBE(VurirUvoruvaBehaviour,
         FIELDS(introDummy, introJumpPoint, jumpAttack, areaAttack, maceImpact, corpseTemplate, attacksConfiguration,
                jumpOffset, minExtraWaitTime, maxExtraWaitTime, canRepeatAttack))

void VurirUvoruvaBehaviour::OnAwake() {
  constexpr int kCorpses = 30;
  _driver = Host().GetBelow<VurirUvoruvaAnimatorInyector>();
  PreparePoolOnce(corpseTemplate, kCorpses);
  AddAttack(ELDER_BROTHER_ATTACKS::AREA, &VurirUvoruvaBehaviour::AreaAttack);
  AddAttack(ELDER_BROTHER_ATTACKS::JUMP, &VurirUvoruvaBehaviour::JumpAttack);
}

// He waits out of sight, hidden, until his decoy has left.
engine::Sequence VurirUvoruvaBehaviour::Intro() {
  // The decoy runs its own sequence beside this one, which then waits until _decoyHasLeft is set.
  // Without a decoy he comes at once.
  if (introDummy) introDummy->TriggerIntro();
  while (introDummy && !_decoyHasLeft) co_await engine::NextFrame();
  FaceTarget();
  _driver->SetMidAir(true);
  co_await engine::Seconds(kCrouchSeconds);
  // Shown only now, so that the crouch goes unseen and he first appears in his jump.
  Entity->SpriteRenderer->SetEnabled(true);
  jumpAttack->Use(Host(), introJumpPoint->Position());
  // A share of the jump's own duration, so a longer jump also delays the landing clip.
  co_await engine::Seconds(kInTheAir * jumpAttack->moveSeconds);
  _driver->SetMidAir(false);
  co_await engine::Seconds(1);
  // Lengthens the first pause, as RestAfter does after an attack.
  extraRecoverySeconds = 1;
}

void VurirUvoruvaBehaviour::OnInterrupted() {
  engine::Note("UNSUBSCRIBING FROM EVERY EVENT");
  // The jump moves him on its own, so ending the coroutine alone would leave him flying.
  jumpAttack->StopJump();
}

engine::Sequence VurirUvoruvaBehaviour::Dying() {
  constexpr float kLongerThanItsClip = 10;  // at whose end he is destroyed
  _driver->Death();
  co_await engine::Seconds(kLongerThanItsClip);
}

// ---- attacks

engine::Sequence VurirUvoruvaBehaviour::JumpAttack() {
  engine::Note("VurirUvoruva: JUMP OUT");
  _driver->SetMidAir(true);
  co_await engine::Seconds(kCrouchSeconds);
  // Aimed after the crouch, so what the player does during it still counts. Once he is off the
  // ground, the goal is fixed.
  jumpAttack->Use(Host(), PredictedTarget());
  co_await engine::Seconds(kInTheAir * jumpAttack->moveSeconds);
  _driver->SetMidAir(false);
  FaceTarget();
  while (jumpAttack->IsMoving()) co_await engine::NextFrame();
  // Reached only when the jump has stopped moving him, so the rest is not used up in the air.
  RestAfter(ELDER_BROTHER_ATTACKS::JUMP);
}

// Where the player will be in a second, but on this side of the gates.
glm::vec3 VurirUvoruvaBehaviour::PredictedTarget() {
  constexpr float kGirth = 1.4f;
  const Zerizazu& player = *Core::Logic->Zerizazu;
  glm::vec2 target = glm::vec2(player.Position()) + jumpOffset;
  // Velocity is per second, so adding it once looks one second ahead. Only the x is predicted.
  target.x += player.PlatformCharacterController->InstantVelocity().x;
  const float way = target.x - Position().x, side = way < 0 ? -1 : 1;
  const glm::vec2 belly = glm::vec2(Position()) + glm::vec2(0, 1);
  // The ray reaches his girth beyond the goal. From 0 with a goal of 7 it is 8.4 long, so a wall
  // at 8 is found and the goal drops to 6.6. With a ray of 7 he would land partly inside that
  // wall.
  if (const engine::Hit wall = engine::Physics::Ray(belly, {side, 0}, std::abs(way) + kGirth, BlockLayerMask))
    target.x = wall.point.x - side * kGirth;
  return {target, 0};
}

engine::Sequence VurirUvoruvaBehaviour::AreaAttack() {
  FaceTarget();
  // Fixed before the preparation, so the smash keeps its direction even if the player slips behind
  // him meanwhile.
  const glm::vec3 ahead(SignOf(Entity->Status.Orientation), 0, 0);
  _driver->BigSmashPreparation();
  co_await engine::Seconds(ConfigOf(ELDER_BROTHER_ATTACKS::AREA).preparationSeconds);
  engine::Note("VurirUvoruva: DASH ATTACK");
  _driver->Smash();
  // Both summoners get the same direction: one for the corpses' areas, the other for the blow of
  // the mace.
  areaAttack->SummonAreas(ahead);
  maceImpact->SummonAreas(ahead);
  if (CameraManager::Instance)
    CameraManager::Instance->ShockwaveManager->Shockwave(Position() + 1.5f * ahead, 0.4f, 0.3f, 1.4f);
  RestAfter(ELDER_BROTHER_ATTACKS::AREA);
}

VurirUvoruvaAttackConfig VurirUvoruvaBehaviour::ConfigOf(ELDER_BROTHER_ATTACKS attack) const {
  const auto found = std::ranges::find(attacksConfiguration, attack, &VurirUvoruvaAttackConfig::attackType);
  // An attack without an entry gets the default configuration. Of two entries for one attack, the
  // first counts.
  return found == attacksConfiguration.end() ? VurirUvoruvaAttackConfig() : *found;
}

float VurirUvoruvaBehaviour::GetExtraWaitTime() const {
  return engine::Random::Range(minExtraWaitTime, maxExtraWaitTime);
}

void VurirUvoruvaBehaviour::RestAfter(ELDER_BROTHER_ATTACKS attack) {
  // The random part comes on top of the authored one: 0.5 drawn and 1 authored make 1.5 seconds.
  extraRecoverySeconds = GetExtraWaitTime() + ConfigOf(attack).waitingSecondsAfterAttack;
  // Forgetting the last attack lets the next choice fall on it again.
  if (canRepeatAttack) lastAttack.reset();
}
