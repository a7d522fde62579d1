/*
 * Takes control, visibility, physics or vulnerability from the player in a constructor and returns
 * them in the destructor. _taken records what was really switched off, and Switch works from that
 * record in both directions. ShadowHold does the same for control of the shadow's alpha.
 */
#include "bosses/framework/PlayerHold.h"

#include "core/LogicManager.h"
#include "effects/BlobShadow.h"
#include "engine/picture/SpriteRenderer.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

PlayerHold::PlayerHold(engine::NameId blocker, Options options) : _blocker(blocker), _player(Core::Logic->Zerizazu) {
  if (_blocker) Core::Input->SetBlocker(_blocker, true);
  // _taken keeps its defaults here, all false, so there is nothing to give back later.
  if (!_player) return;
  // What is off already has been switched off by other code, which will also switch it on again.
  _taken = {.hidden = options.hidden && _player->SpriteRenderer->Enabled(),
            .frozen = options.frozen && _player->PlatformCharacterController->Enabled(),
            .shielded = options.shielded && _player->DamageArea->Enabled()};
  Switch(false);
}

PlayerHold::~PlayerHold() {
  if (Core::Input && Core::Input->HasBlocker(_blocker)) Core::Input->SetBlocker(_blocker, false);
  // An exception that left a destructor would end the program, so the switch back runs within
  // Guarded.
  if (_player && !_player->Host().Destroyed()) engine::Guarded("PlayerHold", [&] { Switch(true); });
}

void PlayerHold::Switch(bool on) const {
  if (_taken.hidden) {
    _player->SpriteRenderer->SetEnabled(on);
    _player->Status.CastShadow = on;
  }
  if (_taken.frozen) _player->Physics->EnablePhysics(on);
  if (_taken.shielded) {
    _player->DamageArea->Protect("HOLD", !on);
    _player->DamageArea->SetEnabled(on);  // he can't parry, either
  }
}

// ---- his shadow

ShadowHold::ShadowHold() : _shadow(Core::Logic->Zerizazu->Shadow) {
  if (_shadow) _shadow->ManuallyControllingAlpha = true;
}

ShadowHold::~ShadowHold() {
  if (_shadow) _shadow->ManuallyControllingAlpha = false;
}

void ShadowHold::Hide() const {
  if (_shadow) _shadow->SetShadowAlpha(0);
}

engine::Tween ShadowHold::FadeTo(float alpha) const {
  // The lambdas capture the shadow and not this hold, which may be gone before the tween ends.
  BlobShadow* shadow = _shadow;
  if (!shadow) return {};
  return engine::Tween::Value(
      shadow, [shadow] { return shadow->GetShadowAlpha(); }, [shadow](float now) { shadow->SetShadowAlpha(now); },
      alpha, kFadeSeconds);
}
