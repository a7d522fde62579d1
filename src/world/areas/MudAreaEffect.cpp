/*
 * Slows creatures by overwriting the values of their controller, dash and animator, and puts the
 * old ones back later. The first interval that a creature spends in the mud stores its values in
 * waders, and that interval and the later ones write the mud's values over them. Leaving,
 * switching the effect or disabling the area restores the values and drops the entry. The values
 * must be remembered before the mud touches them, or a creature would stay slow after it left.
 */
#include "world/areas/MudAreaEffect.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "engine/animation/Animator.h"
#include "entities/motion/CharacterMotionProfile.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/abilities/Dash.h"

DESCRIBE(MudAreaEffect::DashValues, FIELDS(Drag, Speed))
DESCRIBE(MudAreaEffect, FIELDS(JumpingSpeed, WalkingDrag, WalkingAcceleration, MaxWalkingSpeed, DashSettings,
                               unafectedByRelic, vfxOnEnter, vfxOnExit, vfxYOffset))

namespace {

// A creature that mud has slowed, with the values to put back.
struct Wader {
  engine::Ref<engine::Object> creature;
  engine::Ref<PlatformCharacterController> Controller;
  engine::Ref<::Dash> Dash;
  engine::Ref<engine::Animator> Animator;
  float _defaultJumpingSpeed = 0, _defaultWalkingAcceleration = 0;
  ::Dash::MoveSetting walk{};  // only of a creature without a dash, which knows them itself

  void Remember() {
    _defaultJumpingSpeed = Controller->JumpingSpeed();
    _defaultWalkingAcceleration = Controller->WalkingAcc();
    walk = ::Dash::MoveSetting::Of(*Controller);
  }
  void Restore() const {
    if (!Controller) return;
    Controller->SetJumpingSpeed(_defaultJumpingSpeed);
    Controller->SetWalkingAcc(_defaultWalkingAcceleration);
    (Dash ? Dash->DefaultMoveSetting : walk).Apply(*Controller);
    // Built again from the dash's own drag and speed, since ApplyMudEffects overwrote the setting
    // itself.
    if (Dash) Dash->DashMoveSetting = {Dash->DashDrag, Dash->DashMaxWalkingSpeed};
    if (Animator) Animator->speed = 1;
  }
};

// Shared by all mud, so that one area never takes the values of its neighbour for a creature's own.
std::vector<Wader> waders;

// The pointer leads into waders and holds only until an entry is added or erased. A null creature
// finds nothing, not even an entry whose object is gone.
Wader* FindWader(const engine::Object* creature) {
  const auto found = std::ranges::find_if(waders, [&](const Wader& wader) { return wader.creature.Get() == creature; });
  return creature && found != waders.end() ? &*found : nullptr;
}

Wader* AddWader(engine::Object& creature) {
  // The creature may be just a part of its entity, so the search climbs to the Entity and looks
  // for the controller below it. Without one nothing is stored, and the next interval tries again.
  const auto* entity = creature.GetAbove<Entity>();
  auto* controller = entity ? entity->Host().GetBelow<PlatformCharacterController>() : nullptr;
  if (!controller) return nullptr;
  waders.push_back({&creature, controller, entity->Host().GetBelow<Dash>(), entity->Animator});
  waders.back().Remember();
  return &waders.back();
}

void FreeWader(const engine::Object* creature) {
  if (const Wader* wader = FindWader(creature)) wader->Restore();
  // Also drops the entries of creatures that no longer exist, whichever creature was asked for.
  std::erase_if(waders, [&](const Wader& wader) { return !wader.creature || wader.creature.Get() == creature; });
}

}  // namespace

void MudAreaEffect::OnStart() {
  _enterSplashes.Claim(vfxOnEnter, kSplashes);
  _exitSplashes.Claim(vfxOnExit, kSplashes);
  CharacterMotionProfile::OnMotionProfileLoaded.Add(this, &MudAreaEffect::OnMotionProfileLoaded);
}

// A bead that is put on in the mud has just given the player other values of his own.
void MudAreaEffect::OnMotionProfileLoaded() {
  if (Wader* wader = Core::Logic->Zerizazu ? FindWader(&Core::Logic->Zerizazu->Host()) : nullptr) wader->Remember();
}

void MudAreaEffect::OnStayAreaEffect() {
  for (engine::Object* creature : Population)
    if (creature) ApplyMudEffects(*creature);
}

void MudAreaEffect::ApplyMudEffects(engine::Object& creature) const {
  const Wader* wader = FindWader(&creature);
  if (!wader) wader = AddWader(creature);
  if (!wader) return;
  PlatformCharacterController& controller = *wader->Controller;
  controller.SetMaxWalkingSpeed(MaxWalkingSpeed);
  controller.SetWalkingAcc(WalkingAcceleration);
  controller.SetWalkingDrag(WalkingDrag);
  controller.SetJumpingSpeed(JumpingSpeed);
  if (wader->Dash) wader->Dash->DashMoveSetting = {DashSettings.Drag, DashSettings.Speed};
  // Checked at each interval, so that what follows a run plays at full speed again. A run cycle of
  // 0.7 seconds takes 1 second here.
  if (wader->Animator) wader->Animator->speed = wader->Animator->IsName("Run") ? kRunAnimationSpeed : 1;
}

void MudAreaEffect::OnExitAreaEffect(engine::Object& other) {
  Splash(vfxOnExit, other);
  FreeWader(&other);
}

void MudAreaEffect::EnableEffect(bool enableEffect) {
  AreaEffect::EnableEffect(enableEffect);
  // A disabled area gets no OnExitAreaEffect, so the values must go back now. After switching on,
  // the next interval slows the population again.
  FreePopulation();
}

void MudAreaEffect::OnDisable() {
  // Must come first, since the base clears Population.
  FreePopulation();
  AreaEffect::OnDisable();
}

void MudAreaEffect::FreePopulation() {
  for (const engine::Object* creature : Population) FreeWader(creature);
}

void MudAreaEffect::Splash(engine::Object* effect, const engine::Object& creature) const {
  TakeFromPool(effect, {creature.Position().x, Position().y + vfxYOffset, Position().z});
}
