/*
 * Switches ladders off while the player jumps off them, and centres him at their upper end. Ladder
 * measures the time since the jump at each Tick and changes layer and collider together; TopLadder
 * notes contacts in TargetInside, and its Tick acts on them.
 */
#include "world/terrain/Ladder.h"

#include "core/Log.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"

DESCRIBE(Ladder)
DESCRIBE(TopLadder, FIELDS(TargetLayerMask))

void Ladder::Begin() {
  _ladderBoxCollider = Get<engine::BoxCollider>();
  // Starts as if the pause were over, so that the ladder can be used at once.
  _deltaRecoverTime = RecoverTime;
}

void Ladder::SetLadderClimbable() {
  if (!_ladderBoxCollider) return Log::Error("Ladder null collider.");
  if (!_zerizazu && Core::Logic) _zerizazu = Core::Logic->Zerizazu;
  if (_zerizazu && _zerizazu->IsJumpingOff()) {
    _deltaRecoverTime = 0;
    return Switch("Default", false);
  }
  _deltaRecoverTime += engine::Time::delta;
  if (_deltaRecoverTime >= RecoverTime) Switch("Ladder", true);
}

void Ladder::Switch(const char* layer, bool climbable) {
  // The collider's state stands for both, so the layer is set only when that changes.
  if (_ladderBoxCollider->Enabled() == climbable) return;
  Host().SetLayer(engine::Layers::Find(layer));
  _ladderBoxCollider->SetEnabled(climbable);
}

void TopLadder::Begin() { Collider2D = Get<engine::BoxCollider>(); }

void TopLadder::ContactEnter(engine::Collider& other) {
  if (TargetLayerMask.Has(other.Host().Layer())) TargetInside = true;
}

void TopLadder::ContactExit(engine::Collider& other) {
  if (TargetLayerMask.Has(other.Host().Layer())) TargetInside = false;
}

void TopLadder::Tick() {
  if (!TargetInside || !Collider2D) return;
  if (!Zerizazu) Zerizazu = Core::Logic->Zerizazu;
  if (!Zerizazu || !Zerizazu->Status.IsGrounded) return;
  if (!Zerizazu->PlatformCharacterInput || !Zerizazu->PlatformCharacterInput->isJoystickDown) return;
  glm::vec3 place = Zerizazu->Position();
  // Only x changes, so he keeps his height.
  place.x = Collider2D->WorldBounds().Centre().x;
  Zerizazu->SetPosition(place);
}
