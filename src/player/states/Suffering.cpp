/*
 * Takes the player through wounds, knockdowns, healing and death. A ground wound that leaves no
 * life leads to "Grounding Over", and a dead player's animator is disabled near the end of the
 * clip, so that he stays in his last pose. Recover is called when a ground wound has nearly played
 * out or a living player gets up.
 */
#include "player/states/Suffering.h"

#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/GrabLadder.h"
#include "player/abilities/Healing.h"
#include "player/abilities/ThrowBack.h"
#include "progression/DemakeManager.h"

DESCRIBE(GroundHurtBehaviour)
DESCRIBE(AirHurtBehaviour)
DESCRIBE(FallingOverBehaviour)
DESCRIBE(GroundingOverBehaviour)
DESCRIBE(HealingBehaviour)
DESCRIBE(PlayerDeathAnimationBehaviour)
DESCRIBE(PlayerDeathFallBehaviour)

static constexpr float kNearlyOver = 0.9f;

// ---- on the ground

void GroundHurtBehaviour::Enter() {
  // A hit without an attacker pushes him nowhere.
  if (const engine::Object* attacker = _zerizazu->DamageArea->LastHit.AttackingEntity)
    _zerizazu->DamageArea->HitDisplacement(attacker->Position());
  _zerizazu->DamageArea->Evade("HURT", true);
  _animCompleted = false;
}

void GroundHurtBehaviour::Update(float time) {
  if (_zerizazu->CurrentLife() <= 0) _animator->Play("Grounding Over");
  // Remembered for Exit, which isn't given the time: a wound cut short at 0.5 doesn't lead to
  // Recover.
  if (time >= kNearlyOver) _animCompleted = true;
}

void GroundHurtBehaviour::Exit() {
  if (_zerizazu->MotionLerper->IsLerping() && !DemakeManager::IsRunning()) _zerizazu->MotionLerper->StopLerping();
  if (_animCompleted) _zerizazu->DamageArea->Recover();
  _zerizazu->DamageArea->Evade("HURT", false);
  // Not if a death or a throw ends it.
  if (_zerizazu->PlatformCharacterInput->isJoystickDown && _animator->IsName("Idle"))
    _animator->Play("Crouch Down", kNearlyOver);
}

// ---- in the air

void AirHurtBehaviour::Enter() { _zerizazu->IsDeadInAir = _zerizazu->Status.Dead; }

// Death may also come after Enter, while he is still in the air.
void AirHurtBehaviour::Update(float) {
  if (_zerizazu->Status.Dead) _zerizazu->IsDeadInAir = true;
}

void FallingOverBehaviour::Update(float) {
  if (_zerizazu->RigidBody->Type() == engine::BodyType::Dynamic && _zerizazu->ThrowBack->IsOwnerFalling())
    _animator->Play("ThrowbackTrans");
}

// ---- down and up again

void GroundingOverBehaviour::Enter() { _animationSoundEffect = false; }

void GroundingOverBehaviour::Update(float time) {
  // The exchange keeps the sound to one per entry, at the first update.
  if (!std::exchange(_animationSoundEffect, true)) Sound("PlayOverthrow");
  // A living player plays on to the end; a dead one is frozen from 0.9 and loses his damage
  // collider.
  if (!_zerizazu->Status.Dead || time < kNearlyOver) return;
  _animator->SetEnabled(false);
  _zerizazu->DamageArea->DamageAreaCollider()->SetEnabled(false);
}

void GroundingOverBehaviour::Exit() {
  if (!_zerizazu->Status.Dead) _zerizazu->DamageArea->Recover();
  // Cleared directly, not through a StateBlocker, so it goes whichever state has set it.
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  _zerizazu->PlatformCharacterInput->ResetInputs();
  _zerizazu->AnimatorInyector->ResetStuntByFall();
}

// ---- a flask

void HealingBehaviour::Exit() {
  _blocker.Release();
  if (_zerizazu->Healing) _zerizazu->Healing->StopHeal();
}

// ---- deaths

void Smash(Zerizazu& player) {
  // Further calls do nothing until PlayerDeathAnimationBehaviour clears the flag.
  if (!std::exchange(player.IsSmashed, true)) player.Animator->Play("Death Fall");
}

void PlayerDeathAnimationBehaviour::Enter() {
  _zerizazu->LeaveMoves();
  // Uses up a pending smash: "Death Fall" replaces this animation, and PlayDeath isn't played.
  if (std::exchange(_zerizazu->IsSmashed, false)) return _animator->Play("Death Fall");
  if (!_zerizazu->IsImpaled) Sound("PlayDeath");
}

void PlayerDeathAnimationBehaviour::Update(float time) {
  constexpr float kLiesStill = 0.95f;
  // Repeated, since the end of a ClimbSuspension elsewhere could switch climbing back on.
  _zerizazu->GrabLadder->EnableClimbLadderAbility(false);
  if (time >= kLiesStill && _zerizazu->Status.Dead) _animator->SetEnabled(false);
}

void PlayerDeathFallBehaviour::Enter() {
  _zerizazu->LeaveMoves();
  // He can get here with life left; if he has none, he isn't killed again.
  if (_zerizazu->CurrentLife() > 0) _zerizazu->Kill();
}
