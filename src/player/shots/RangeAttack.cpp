/*
 * Turns a press and release of the ranged button into a cast. Each update first ends a cast whose
 * animation was replaced, then refuses or records the button, and a release plays the ground or
 * the air state. Those states hold the player and end the cast when they exit. The projectile
 * reports back through ProjectileIsRunning, which blocks the next throw, and reads
 * LastUnlockedSkillId to choose its flight. The damage table for the blade and its explosion is
 * here too.
 */
#include "player/shots/RangeAttack.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "entities/motion/RootMotionDriver.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"
#include "player/states/PlayerStateBehaviour.h"
#include "progression/SkillManager.h"

DESCRIBE(RangeAttack, FIELDS(RangeAttackProjectile, RangeExplosion, FireRangeAttackFx, abilityTimeThreshold))
DESCRIBE(RangeAttackBalance::AttackDamage, FIELDS(SwordLevel, Damage))
DESCRIBE(RangeAttackBalance, FIELDS(AttackDamagesByLevel))

static constexpr engine::AnimatorId GroundRangeAttackAnim = "GroundRangeAttack";
static constexpr engine::AnimatorId MidAirRangeAttackAnim = "MidAirRangeAttack";

void RangeAttack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _rootMotion = _zerizazu->Host().GetBelow<RootMotionDriver>(engine::Search::All);
  PreparePoolOnce(RangeAttackProjectile, 1);
  PreparePoolOnce(RangeExplosion, 1);
}

// ---- the button

void RangeAttack::OnUpdate() {
  // Another move can replace the throw before the animator has entered it; then no state exit ends the cast.
  if (Casting() && !Animator->IsName(GroundRangeAttackAnim) && !Animator->IsName(MidAirRangeAttackAnim)) StopCast();
  currentTimeThreshold += engine::Time::delta;
  // Keeps the answer of the previous update while storing the new one. In the update where he lets
  // go, heldOn is still true although _holdsOn is already false, and that difference identifies
  // the press that released him.
  const bool heldOn = std::exchange(_holdsOn, HoldsOn());
  // Leaves before the button is read, so a press made while a blade flies, or while he climbs,
  // isn't recorded.
  if (RangeAttackCancelledByAbility()) return;
  // A gamepad's same button lets go of a ladder or a ledge.
  const bool letsGo = heldOn && InputPlayer->WentDown(InputActions::Grab_Cancel);
  if (InputPlayer->WentDown(InputActions::Range_Attack) && !letsGo) _pressedKeyDown = true;
  // Forgets a press once input is blocked, so that letting go of the button after the block
  // doesn't throw.
  if (Core::Input->InputBlocked()) _pressedKeyDown = false;
  if (_pressedKeyDown && InputPlayer->WentUp(InputActions::Range_Attack)) OnButtonReleased();
}

bool RangeAttack::HoldsOn() const {
  return _zerizazu->PlatformCharacterController->IsClimbing() || _zerizazu->IsClimbingCliffLede() ||
         _zerizazu->IsGrabbingCliffLede();
}

bool RangeAttack::RangeAttackCancelledByAbility() {
  const bool cancelled = ProjectileIsRunning || _holdsOn || _zerizazu->PlatformCharacterInput->Attack;
  // Restarts the wait, so the threshold counts from the end of the last obstacle. With 0.2, a
  // release 0.15 seconds after a sword stroke does nothing, and one at 0.2 can cast.
  if (cancelled) currentTimeThreshold = 0;
  return cancelled;
}

void RangeAttack::OnButtonReleased() {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  if (!skill || _zerizazu->Status.Dead) return;
  // Stored before the cast, since the blade reads this id on each update to pick its motion and to
  // decide whether it explodes.
  LastUnlockedSkillId = skill->id;
  if (!Casting() && currentTimeThreshold >= abilityTimeThreshold && HasEnoughFervour()) CastRangeAttack();
}

// ---- the throw

void RangeAttack::CastRangeAttack() {
  const bool grounded = _zerizazu->Status.IsGrounded;
  // Too close to the ground for the air throw: at a distance of 0.6 nothing is cast and no state
  // is played.
  if (!grounded && _zerizazu->PlatformCharacterController->GroundDist() < MinHeightActivation) return;
  Cast();
  _pressedKeyDown = false;
  Animator->Play(grounded ? GroundRangeAttackAnim : MidAirRangeAttackAnim);
}

void RangeAttack::OnCastStart() {
  Ability::OnCastStart();
  if (_zerizazu->Dash) _zerizazu->Dash->Leave();
  _rangeAttackFxInstance = Core::Audio->EventOneShotPanned(FireRangeAttackFx, Position());
}

void RangeAttack::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  FMODAudioManager::StopEvent(_rangeAttackFxInstance);
}

void RangeAttack::InstanceProjectile() {
  constexpr float kAboveCentre = 0.2f;
  glm::vec3 origin = MirroredPoint(_rootMotion->Host(), _zerizazu->Status.Orientation);
  // The root motion point gives the place at his side, but the height comes from the damage area,
  // so the blade leaves at body height whatever the animation does to that point.
  origin.y = _zerizazu->DamageArea->Center().y + kAboveCentre;
  TakeFromPool(RangeAttackProjectile, origin);
}

void RangeAttack::InstantiateExplosion(const glm::vec3& position) { TakeFromPool(RangeExplosion, position); }

// ---- its damage

float RangeAttackBalance::GetDamageBySwordLevel() const {
  if (AttackDamagesByLevel.empty()) return 0;
  // A grade below 1 reads as level 1.
  const int level = std::max(int(Core::SkillManager->GetCurrentSwordGrade()), 1);
  // Compares the level with the number of entries, not with their levels. With levels 1, 2 and 4
  // listed, level 4 exceeds the count of three and takes the last entry, while level 3 goes on to
  // the search, finds nothing and gives 0.
  if (std::ssize(AttackDamagesByLevel) < level) return AttackDamagesByLevel.back().Damage;
  const auto entry = std::ranges::find(AttackDamagesByLevel, level, &AttackDamage::SwordLevel);
  return entry == AttackDamagesByLevel.end() ? 0 : entry->Damage;
}

// ---- its states

static PlatformCharacterPhysics& PhysicsOf(const Zerizazu& player) {
  return player.PlatformCharacterController->PlatformCharacterPhysics();
}

// The state "GroundRangeAttack": the player stands still and takes no input until the blade is thrown.
class GroundRangeAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundRangeAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  StateBlocker _blocker;
};
DESCRIBE(GroundRangeAttackBehaviour)

void GroundRangeAttackBehaviour::Enter() {
  PhysicsOf(*_zerizazu).SetHSpeed(0);
  _zerizazu->HoldStill();
  _blocker.Hold();
}

void GroundRangeAttackBehaviour::Exit() {
  _blocker.Release();
  // The cast ends here however the state is left, whether the clip finished or another move cut
  // in.
  if (_zerizazu->RangeAttack) _zerizazu->RangeAttack->StopCastRangeAttack();
}

// The same in the air: he hangs there without gravity, and gets his horizontal speed back afterwards.
class MidAirRangeAttackBehaviour : public GroundRangeAttackBehaviour {
  DESCRIBED(MidAirRangeAttackBehaviour, GroundRangeAttackBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  glm::vec3 _accumulatedVelocity{0};
};
DESCRIBE(MidAirRangeAttackBehaviour)

void MidAirRangeAttackBehaviour::Enter() {
  PlatformCharacterPhysics& physics = PhysicsOf(*_zerizazu);
  // Read before the base Enter(), which sets the horizontal speed to 0. The vertical part is
  // dropped: (4, 6, 0) is kept as (4, 0, 0), so he starts to fall from rest after the throw.
  _accumulatedVelocity = physics.Velocity() * glm::vec3(1, 0, 1);
  GroundRangeAttackBehaviour::Enter();
  physics.SetGravity({});
  physics.SetVSpeed(0);
  _zerizazu->AnimatorInyector->ResetStuntByFall();
}

// Repeated on each update, so speed gained during the state doesn't move him.
void MidAirRangeAttackBehaviour::Update(float) { PhysicsOf(*_zerizazu).SetVelocity({}); }

void MidAirRangeAttackBehaviour::Exit() {
  // Gravity must come back on exit, because Enter() removed it and nothing else in these states
  // restores it.
  PhysicsOf(*_zerizazu).SetGravity({0, -9.8f, 0});
  PhysicsOf(*_zerizazu).SetVelocity(_accumulatedVelocity);
  GroundRangeAttackBehaviour::Exit();
}
