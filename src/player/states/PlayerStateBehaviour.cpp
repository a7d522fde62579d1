/*
 * Turns the animator's state callbacks into Enter, Update and Exit, and implements the helpers
 * that the player's behaviours share. The player is looked up on entry until found and then kept;
 * without him none of the three hooks runs, so they can use _zerizazu unchecked. The helpers
 * change things that outlast a state, so what Enter begins has to be ended in Exit or passed on.
 */
#include "player/states/PlayerStateBehaviour.h"

#include "core/LogicManager.h"
#include "entities/combat/AttackArea.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuAudio.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"
#include "player/effects/ZerizazuCancelEffect.h"
#include "player/sword/Parry.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(PlayerStateBehaviour)

void PlayerStateBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) {
  if (!_zerizazu) _zerizazu = animator.Host().GetAbove<Zerizazu>(engine::Search::All);
  _animator = &animator;
  _length = state.length;
  if (_zerizazu) Enter();
}

void PlayerStateBehaviour::OnStateUpdate(engine::Animator&, const engine::StateInfo& state) {
  if (_zerizazu) Update(state.time);
}

void PlayerStateBehaviour::OnStateExit(engine::Animator&, const engine::StateInfo&) {
  if (_zerizazu) Exit();
}

void PlayerStateBehaviour::Sound(engine::NameId name) const {
  if (_zerizazu->Audio) _zerizazu->Audio->Play(name);
}

// An attack speed of 0.8 gives 1, and 1.3 stays 1.3.
float PlayerStateBehaviour::AttackSpeed() const {
  return _zerizazu->ZerizazuAttack ? std::max(_zerizazu->ZerizazuAttack->AttackSpeed(), 1.f) : 1;
}

void PlayerStateBehaviour::EndBlow() const {
  if (!_zerizazu->ZerizazuAttack) return;
  _zerizazu->ZerizazuAttack->OpenWindow(false);
  _zerizazu->ZerizazuAttack->ClearHitEntityList();
}

// ---- helpers

void StateBlocker::Hold() {
  _holds = true;
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
}

// The claim is dropped as it is tested, so a second Release, or one after PassOn, leaves the
// blocker alone.
void StateBlocker::Release() {
  if (std::exchange(_holds, false)) Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
}

void ClimbSuspension::Enable(const Zerizazu& player, bool enable) {
  if (player.GrabLadder) player.GrabLadder->EnableClimbLadderAbility(enable);
}

// Only the first Set saves the shape, so several in a row still restore the original. The weapon
// collider must be a BoxCollider.
void AttackAreaOverride::Set(const Zerizazu& player, glm::vec2 offset, glm::vec2 size) {
  if (!_area) {
    _area = player.AttackArea;
    const auto* box = dynamic_cast<engine::BoxCollider*>(_area->WeaponCollider.Get());
    _offset = box->Offset();
    _size = box->Size();
  }
  _area->SetSize(size);
  _area->SetOffset(offset);
}

void AttackAreaOverride::Restore() {
  if (!_area) return;
  _area->SetSize(_size);
  _area->SetOffset(_offset);
  // Lets the next Set save the shape afresh and makes another Restore do nothing.
  _area = nullptr;
}

void CancelIntoDash(const Zerizazu& player) {
  if (!player.Dash->ReadyToUse()) return;
  if (player.CancelEffect) player.CancelEffect->PlayCancelEffect();
  if (player.Parry) player.Parry->StopCast();
  player.Dash->CastAtOnce();
}
