/*
 * Drives a forward thrust by raising the player's walking drag and top speed and holding the walk
 * action in the direction he faces. Starting the cast stores the newest skill's id, and speed,
 * duration and damage are then looked up by the level that comes from it. Each frame either pushes
 * him on or, once the lapse is over, lets him slow down, while callbacks of the attack area strike
 * what he passes through. The cast outlasts the push: it ends when the animator leaves the lunge
 * state, or when an update finds that state not running.
 */
#include "player/sword/LungeAttack.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/states/SubStateBehaviours.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/SkillManager.h"

DESCRIBE(LungeAttack, FIELDS(LungeLapse, LungeLapse2, LungeLapse3, LungeMaxWalkingSpeed, LungeMaxWalkingSpeed2,
                             LungeMaxWalkingSpeed3, DamageFactor1, DamageFactor2, DamageFactor3, LungeMovementFxLevel1,
                             LungeMovementFxLevel2, LungeMovementFxLevel3, LungeDrag, LungeEnemyHitFx, GroundLayerMask,
                             _myWidth, _myHeight) UPDATES(UpdateOrder::Moves))

void LungeAttack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _playerController = _zerizazu->PlatformCharacterController;
  LungeMoveSetting = {LungeDrag, LungeMaxWalkingSpeed};
  _zerizazu->AttackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { _newEnemyHit = true; });
  _zerizazu->AttackArea->OnStay.Add(this, &LungeAttack::AttackAreaOnStay);
}

// ---- what each skill brings

int LungeAttack::Level() const {
  // Any stored id other than those of the second and third skill counts as level 1. The result
  // indexes four-entry tables, so it must stay within 0 to 3.
  return LastUnlockedSkillId.empty()                         ? 0
         : LastUnlockedSkillId == UnlockableSkillId::LUNGE_2 ? 2
         : LastUnlockedSkillId == UnlockableSkillId::LUNGE_3 ? 3
                                                             : 1;
}
float LungeAttack::GetLungeSpeedByLevel() const {
  return std::array{1.f, LungeMaxWalkingSpeed, LungeMaxWalkingSpeed2, LungeMaxWalkingSpeed3}[Level()];
}
float LungeAttack::GetLungeLapseByLevel() const {
  return std::array{1.f, LungeLapse, LungeLapse2, LungeLapse3}[Level()];
}
float LungeAttack::GetDamageFactorByLevel() const {
  return std::array{1.f, DamageFactor1, DamageFactor2, DamageFactor3}[Level()];
}

// Indexed by Level(). Entry 0 names no state, which is why playing is skipped at level 0.
static constexpr engine::AnimatorId kLungeStates[] = {{}, "LungeAttack", "LungeAttack_Lv2", "LungeAttack_Lv3"};

void LungeAttack::PlayLungeAnimByLevelReached() {
  if (Level() > 0) Animator->Play(kLungeStates[Level()]);
}

bool LungeAttack::IsLungeAnimRunning() const { return Animator->IsName(kLungeStates[Level()]); }

// ---- the thrust

void LungeAttack::OnCastStart() {
  Ability::OnCastStart();
  // Listeners run before the skill is looked up below, so they can't rely on the level of this
  // cast yet.
  OnLungeAttackStart();
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  LastUnlockedSkillId = skill ? skill->id : "";
  const std::string sounds[] = {"", LungeMovementFxLevel1, LungeMovementFxLevel2, LungeMovementFxLevel3};
  _lungeMovementFx = Core::Audio->EventOneShotPanned(sounds[Level()], Position());
  // Applied here as well, so the speed is already raised before the first update adds force.
  Dash::MoveSetting{LungeDrag, GetLungeSpeedByLevel()}.Apply(*_playerController);
}

void LungeAttack::OnUpdate() {
  if (!Casting()) return;
  // A hit can replace the lunge's state before the animator has entered it; then no state exit ends the cast.
  if (!IsLungeAnimRunning()) return StopCast();
  const bool grounded = IsGrounded();
  // With no ground under the point ahead, his horizontal speed is cleared in every such frame,
  // which holds him at a ledge. The lapse still runs on meanwhile.
  if (!grounded) _playerController->PlatformCharacterPhysics().SetHSpeed(0);
  _currentLungeLapse += engine::Time::delta;
  if (_currentLungeLapse > GetLungeLapseByLevel())
    StopLungeForce();
  else if (grounded)
    AddLungeForce();
}

// Probes ahead of him, not under his feet, to notice an edge before he crosses it. With a width of
// 2 the probe starts 1.5 units towards the side he faces.
bool LungeAttack::IsGrounded() const {
  const glm::vec2 offset(0.75f * _myWidth * SignOf(_zerizazu->Status.Orientation), -4 * _myHeight);
  return bool(ProbeGround(glm::vec2(Position()) + offset, 1, GroundLayerMask));
}

void LungeAttack::AddLungeForce() {
  // Arms StopLungeForce again, which otherwise does its work only once.
  _stopMovementComplete = false;
  if (!_zerizazu->Status.IsGrounded || _zerizazu->HasFlag("FRONT_BLOCKED")) return;
  Dash::MoveSetting{LungeMoveSetting.Drag, GetLungeSpeedByLevel()}.Apply(*_playerController);
  const bool left = _zerizazu->Status.Orientation == EntityOrientation::Left;
  _playerController->SetActionState(left ? eControllerActions::Left : eControllerActions::Right, true);
}

// Blends drag and top speed back to those of walking, in one second.
void LungeAttack::StopLungeForce() {
  // This is reached in every frame after the lapse, and the exchange lets only the first one start
  // the tweens. At level 2 with a lapse of 0.6, that is the first frame whose total exceeds 0.6
  // seconds.
  if (std::exchange(_stopMovementComplete, true) || !_zerizazu->Dash) return;
  const Dash::MoveSetting& usual = _zerizazu->Dash->DefaultMoveSetting;
  PlatformCharacterController* controller = _playerController;
  _slowsDown[0] = engine::Tween::Value(
      controller, [controller] { return controller->WalkingDrag(); },
      [controller](float drag) { controller->SetWalkingDrag(drag); }, usual.Drag, 1);
  _slowsDown[1] = engine::Tween::Value(
      controller, [controller] { return controller->MaxWalkingSpeed(); },
      [controller](float speed) { controller->SetMaxWalkingSpeed(speed); }, usual.Speed, 1);
}

void LungeAttack::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  _currentLungeLapse = 0;
  CanHit = false;
  // The tweens must die before the usual setting is applied, or a cast that ends within their
  // second would leave them still writing drag and speed to the controller.
  for (engine::Tween& tween : _slowsDown) tween.Kill();
  if (_zerizazu->Dash) _zerizazu->Dash->DefaultMoveSetting.Apply(*_playerController);
  FMODAudioManager::StopEvent(_lungeMovementFx);
  _hitEntities.clear();
}

// ---- whom it runs through: each once

void LungeAttack::AttackAreaOnStay(ICollisionEmitter&, const Collider2DParam& target) {
  // Listening to stays lets an enemy that entered before the window opened be struck once it
  // opens.
  if (!CanHit || !Casting() || !_newEnemyHit) return;
  engine::Object& struck = target.Collider2DArg->Host();
  // This comes before the entry flag is spent, so an object already struck that is still inside
  // can't use up the entry of the next one.
  if (std::ranges::any_of(_hitEntities, [&](const auto& one) { return one == &struck; })) return;
  _newEnemyHit = false;
  _hitEntities.push_back(&struck);
  if (auto* damageable = struck.GetAbove<IDamageable>()) AttackDamageableEntity(*damageable);
}

void LungeAttack::AttackDamageableEntity(IDamageable& target) {
  const Hit hit{.HitSoundId = LungeEnemyHitFx,
                .AttackingEntity = &_zerizazu->Host(),
                .DamageType = DamageType::Heavy,
                .DamageAmount = GetDamageFactorByLevel() * _zerizazu->Stats.Strength.Final()};
  auto* enemy = dynamic_cast<Enemy*>(&target);
  // A vulnerable enemy is stunned instead of struck by the weapon, unless it stands on a platform
  // that rules out executions.
  if (enemy && enemy->IsVulnerable && !enemy->IsOnNonExecutionPlatform()) return enemy->GetStun(hit);
  if (_zerizazu->ZerizazuAttack) _zerizazu->ZerizazuAttack->CurrentZerizazuWeapon->Attack(hit);
}

// ---- its states, one for each skill

class LungeAttackBehaviour : public FarReachingBlow {
  DESCRIBED(LungeAttackBehaviour, FarReachingBlow)
 protected:
  void Exit() override;
};
DESCRIBE(LungeAttackBehaviour)

void LungeAttackBehaviour::Exit() {
  // However the state is left, the cast ends with it. This is the normal end of a lunge.
  if (_zerizazu->LungeAttack) _zerizazu->LungeAttack->StopCast();
  if (_zerizazu->ZerizazuMoveAnimations)
    _zerizazu->ZerizazuMoveAnimations->EnabledGhostTrail(AttackAnimationsEvents::Activation::False);
  FarReachingBlow::Exit();
}
