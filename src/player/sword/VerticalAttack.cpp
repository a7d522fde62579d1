/*
 * Turns a held attack in the air, with the stick down, into a straight plunge that strikes what it
 * meets and bursts on landing. The update first checks whether a plunge may begin, then acts on
 * the animator's state: he hangs still, falls under stronger gravity, then lands. The skill, the
 * column he falls in and whether he started high enough for the beam are fixed before the cast.
 * The cast switches on the attack area, evasion and a ban on climbing ladders, and its end undoes
 * them together with the gravity.
 */
#include "player/sword/VerticalAttack.h"

#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/GhostTrailGenerator.h"
#include "entities/EntityRumble.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/GrabLadder.h"
#include "player/abilities/RunAndJump.h"
#include "player/states/PlayerStateBehaviour.h"
#include "progression/SkillManager.h"

DESCRIBE(VerticalAttack::AttackAreaDimensions, FIELDS(AttackAreaOffset, AttackAreaSize))
DESCRIBE(VerticalAttack,
         FIELDS(DamageFactor, AttackButtonHoldTime, DistanceThreshold, BeamAttackRequiredHeight, VerticalAttackArea,
                AttackAreaDimension, LandingEffect, UpgradedLandingEffect, BeamEffect, GhostTrailGenerator,
                CharacterController, CharacterInput, VerticalLandingFxLevel1, VerticalLandingFxLevel2,
                VerticalLandingFxLevel3, EnemyImpactSound))

void VerticalAttack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  const auto& box = VerticalAttackArea->Need<engine::BoxCollider>();
  // Taken before a skill can resize the area, so that the authored box can be restored after a
  // landing.
  _defaultAttackArea = {box.Offset(), box.Size()};
  for (const engine::Ref<engine::Object>& effect : {LandingEffect, UpgradedLandingEffect, BeamEffect})
    PreparePoolOnce(effect, 1);
  VerticalAttackArea->OnEnter.Add(this, [this](ICollisionEmitter&, const Collider2DParam&) { OnEnterAttackArea(); });
  EnableVerticalAttackCollider(false);
}

void VerticalAttack::OnUpdate() {
  if (IsWanted() && HasEnoughFervour()) {
    const UnlockableSkill* skill = GetLastUnlockedSkill();
    // Without a skill the rest of the update is skipped too, for as long as the plunge is asked
    // for.
    if (!skill) return;
    BeginPlunge(*skill);
  }
  if (Animator->IsName("VerticalAttackStart"))
    StopInTheAir();
  else if (Animator->IsName("VerticalAttackFalling"))
    Fall();
  else if (Animator->IsName("VerticalAttackLanding"))
    Land();
  else
    return EndIfOver();
  if (!Casting()) return;
  const glm::vec3 here = _zerizazu->Position();
  if (!_zerizazu->FloorChecker->OnMovingPlatform)  // it carries him while he gets up
    _zerizazu->SetPosition({_initialHorPosition, here.y, here.z});
  // Still: the stroke before it ends later, and allows him to climb again.
  if (_zerizazu->GrabLadder) _zerizazu->GrabLadder->EnableClimbLadderAbility(false);
}

// ---- the start

bool VerticalAttack::IsWanted() const {
  // The speed limit lets the plunge begin near the top of a jump or while falling, but not during
  // a clear rise.
  constexpr float kRises = 0.1f;
  return !Casting() && !_zerizazu->Status.IsGrounded && !_zerizazu->IsClimbingCliffLede() &&
         !_zerizazu->IsGrabbingCliffLede() && !_zerizazu->IsClimbingLadder() && !_zerizazu->IsJumpingOff() &&
         CharacterController->GroundDist() >= DistanceThreshold &&
         CharacterController->PlatformCharacterPhysics().VSpeed() < kRises && CharacterInput->isJoystickDown &&
         InputPlayer->HeldFor(InputActions::Attack, AttackButtonHoldTime);
}

void VerticalAttack::BeginPlunge(const UnlockableSkill& skill) {
  LastUnlockedSkillId = skill.id;
  _initialHorPosition = _zerizazu->Position().x;
  // Measured now because the distance is gone by the time he lands. With a required height of 6, a
  // start at 7 earns the beam and a start at 5 doesn't.
  BeamRequiredHeightReached = CharacterController->GroundDist() >= BeamAttackRequiredHeight;
  Cast();
}

void VerticalAttack::OnCastStart() {
  Ability::OnCastStart();
  _ghostTrailTrigered = true;
  // Lets Land() do its one-time work once in this cast.
  _instantiateExplosion = false;
  EnableVerticalAttackCollider(true);
  ShowGhostTrail(true);
  Animator->Set("VERTICAL_ATTACK", true);
  _zerizazu->DamageArea->Evade("PLUNGE", true);
  if (_zerizazu->GrabLadder) _zerizazu->GrabLadder->EnableClimbLadderAbility(false);
}

// Repeated for as long as the start state lasts, since gravity would otherwise build up speed
// again between frames.
void VerticalAttack::StopInTheAir() {
  PlatformCharacterPhysics& physics = CharacterController->PlatformCharacterPhysics();
  physics.SetVelocity({});
  physics.SetAcceleration({});
}

// ---- the fall and the landing

void VerticalAttack::Fall() {
  Animator->Set("VERTICAL_ATTACK", false);
  // Computed from the default gravity and not from the current one, so repeating it in each frame
  // doesn't multiply it further.
  CharacterController->PlatformCharacterPhysics().SetGravity(_defaultGravity * kGravityFactor);
}

// One entry during the fall strikes everything that overlaps the area at that moment, not just the
// newcomer.
void VerticalAttack::OnEnterAttackArea() {
  if (Casting() && !_zerizazu->Status.IsGrounded && !Animator->IsName("VerticalAttackStart"))
    AttackDamageableEntities();
}

void VerticalAttack::Land() {
  ShowGhostTrail(false);
  // The landing state lasts many frames, but the shake, the rumble and the blow belong to its
  // first one.
  if (std::exchange(_instantiateExplosion, true)) return;
  Core::Logic->CameraShakeManager->Shake("HardFall");
  if (_zerizazu->Rumble) _zerizazu->Rumble->UsePreset("VerticalAttack");
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  TriggerVerticalAttack(true);
}

void VerticalAttack::TriggerVerticalAttack(bool instantiateExplosion) {
  // The blow reads the area's overlaps, so it has to come before the collider is switched off.
  AttackDamageableEntities();
  EnableVerticalAttackCollider(false);
  if (instantiateExplosion) InstantiateExplosion();
}

void VerticalAttack::AttackDamageableEntities() {
  const Hit hit{.HitSoundId = EnemyImpactSound,
                .AttackingEntity = &_zerizazu->Host(),
                .DamageType = DamageType::Heavy,
                .DamageAmount = _zerizazu->Stats.Strength.Final() * DamageFactor};
  // Targets are gathered before any is damaged, so a blow that changes the overlaps can't disturb
  // the loop over them. Objects with nothing damageable above them give null entries, which are
  // skipped.
  for (const engine::Object* object : VerticalAttackArea->OverlappedEntities())
    _damageableEntities.push_back(object->GetAbove<IDamageable>());
  for (IDamageable* target : _damageableEntities)
    if (target) target->Damage(hit);
  _damageableEntities.clear();
}

void VerticalAttack::InstantiateExplosion() {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  if (!LandingEffect || !BeamEffect || !skill) return;
  // The third skill alone isn't enough: from a low start it shows the plain landing effect and no
  // beam.
  const bool beam = skill->id == UnlockableSkillId::VERTICAL_3 && BeamRequiredHeightReached;
  if (beam) TakeFromPool(BeamEffect, _zerizazu->DamageArea->TopCenter());
  TakeFromPool(beam ? UpgradedLandingEffect : LandingEffect, _zerizazu->Position());
}

std::string VerticalAttack::GetLandingFxEventKey() const {
  if (LastUnlockedSkillId == UnlockableSkillId::VERTICAL_1) return VerticalLandingFxLevel1;
  if (LastUnlockedSkillId == UnlockableSkillId::VERTICAL_2) return VerticalLandingFxLevel2;
  return LastUnlockedSkillId == UnlockableSkillId::VERTICAL_3 ? VerticalLandingFxLevel3 : "";
}

// ---- the end

void VerticalAttack::EndIfOver() {
  // A cast begun in this same frame passes through here before its first state plays, and survives
  // because he is still off the ground. The flag keeps later grounded frames from stopping the
  // cast again and again. Contact with a climbable wall ends it even in the air.
  if (!(_ghostTrailTrigered && _zerizazu->Status.IsGrounded) && !Animator->IsName("WallClimbContact")) return;
  _ghostTrailTrigered = false;
  ShowGhostTrail(false);
  StopCast();
}

void VerticalAttack::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  EnableVerticalAttackCollider(false);  // also if it has never landed
  _zerizazu->DamageArea->Evade("PLUNGE", false);
  Animator->Set("VERTICAL_ATTACK", false);  // still set if the cast ends before the fall; the next jump would plunge
  if (_zerizazu->GrabLadder) _zerizazu->GrabLadder->EnableClimbLadderAbility(true);
  CharacterController->PlatformCharacterPhysics().SetGravity(_defaultGravity);
}

void VerticalAttack::ShowGhostTrail(bool show) {
  if (GhostTrailGenerator) GhostTrailGenerator->EnableGhostTrail = show;
}

// ---- its attack area

void VerticalAttack::EnableVerticalAttackCollider(bool enable) {
  VerticalAttackArea->WeaponCollider->SetEnabled(enable);
  VerticalAttackArea->SetEnabled(enable);
}

// The second skill uses entry 0, and so does the third from a low start; the third from beam
// height uses entry 1. If only one entry is authored, the index is cut from 1 to 0. Other skills,
// or an empty list, keep the default box.
void VerticalAttack::SetAttackAreaDimensionsBySkill() {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  if (!skill) return;
  const bool top = skill->id == UnlockableSkillId::VERTICAL_3;
  if (AttackAreaDimension.empty() || (!top && skill->id != UnlockableSkillId::VERTICAL_2))
    return SetDefaultAttackAreaDimensions();
  const size_t entry = top && BeamRequiredHeightReached ? 1 : 0;
  SetAttackArea(AttackAreaDimension[std::min(entry, AttackAreaDimension.size() - 1)]);
}

void VerticalAttack::SetAttackArea(const AttackAreaDimensions& dimensions) {
  VerticalAttackArea->SetOffset(dimensions.AttackAreaOffset);
  VerticalAttackArea->SetSize(dimensions.AttackAreaSize);
}

// ---- its last state

class VerticalAttackLandingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(VerticalAttackLandingBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};
DESCRIBE(VerticalAttackLandingBehaviour)

void VerticalAttackLandingBehaviour::Enter() {
  _ladders.Begin(*_zerizazu);
  // The wider or narrower box applies to the landing state alone, and Exit() puts the default one
  // back.
  if (_zerizazu->VerticalAttack) _zerizazu->VerticalAttack->SetAttackAreaDimensionsBySkill();
}

void VerticalAttackLandingBehaviour::Update(float time) {
  constexpr float kRises = 0.5f;
  // Up to this time he is committed to the landing. After it, actions and inputs are cleared in
  // each frame, and a held dash can break out.
  if (time <= kRises) return;
  _zerizazu->RunAndJump->ResetActions();
  _zerizazu->PlatformCharacterInput->ResetInputs();
  // Asks the button itself, after the character's inputs have been reset, so holding dash since
  // before the landing counts too.
  if (_zerizazu->PlatformCharacterInput->Player().Held(InputActions::Dash)) CancelIntoDash(*_zerizazu);
}

void VerticalAttackLandingBehaviour::Exit() {
  _ladders.End(*_zerizazu);
  if (_zerizazu->VerticalAttack) _zerizazu->VerticalAttack->SetDefaultAttackAreaDimensions();
}
