/*
 * Turns button presses and contacts of the attack area into hits of the player's weapon. In each
 * frame OnUpdate announces a recent press, moves the combo on and fits the attack area to the
 * stroke. While the window is open, OnStayAttackArea strikes for each damageable object that isn't
 * yet in _hitEntities, and MakeHit works out the damage from the player's stats. Opening or
 * closing the window doesn't empty that list, so ClearHitEntityList must run before contact with
 * the same object can cause a strike again.
 */
#include "player/sword/ZerizazuAttack.h"

#include <algorithm>

#include "core/Core.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/abilities/RunAndJump.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "progression/DemakeManager.h"
#include "progression/SkillManager.h"

DESCRIBE(ZerizazuAttack,
         FIELDS(Combo, SimpleEnemyHit, HeavyEnemyHit, CriticalEnemyHit, HeavyAttackMultiplier, ParryMultiplier,
                airAttackImpulse, LifeDrainedByPrayerUse, FirstComboTierExecutionBonus, SecondComboTierExecutionBonus))

void ZerizazuAttack::OnAwake() {
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  ZerizazuController = EntityOwner->Get<PlatformCharacterController>();
  _playerInput = EntityOwner->Get<PlatformCharacterInput>();
  CurrentZerizazuWeapon = Get<Weapon>();
}

void ZerizazuAttack::OnStart() {
  animator = _zerizazu->Animator;
  _zerizazu->OnDeath.Add(this, &ZerizazuAttack::ZerizazuOnEntityDie);
  _playerAttackArea = _zerizazu->AttackArea;
  _playerAttackAreaOriginalHeight = _playerAttackArea->LocalPos.y;
  // A positive height drops to 0 and a negative one doubles: 1.2 gives 0, and -0.5 gives -1.
  _playerAttackAreaCrouchHeight = _playerAttackAreaOriginalHeight - std::abs(_playerAttackAreaOriginalHeight);
  const engine::Collider& area = *_playerAttackArea->WeaponCollider;
  // Measured once, so the collider must still have its ordinary shape here; ShapeAttackArea goes
  // back to this size later. In demake mode it is a fixed 2 by 2.
  _defaultWeaponColliderSize = IsDemakeMode() ? glm::vec2(2) : area.WorldBounds().Size();
  _defaultWeaponColliderOffset = area.Offset();
  _playerAttackArea->OnStay.Add(this, &ZerizazuAttack::OnStayAttackArea);
}

void ZerizazuAttack::ZerizazuOnEntityDie() {
  animator->speed = 1;
  ClearHitEntityList();
  // Without this, a window left open at death would go on striking.
  _playerAttackArea->OnStay.Remove(this, &ZerizazuAttack::OnStayAttackArea);
}

const ZerizazuSword* ZerizazuAttack::Sword() const {
  return dynamic_cast<const ZerizazuSword*>(CurrentZerizazuWeapon.Get());
}
ZerizazuSword* ZerizazuAttack::Sword() { return dynamic_cast<ZerizazuSword*>(CurrentZerizazuWeapon.Get()); }

void ZerizazuAttack::SetAttackSpeed(float speed) {
  // A speed of 0.8 becomes 1 and one of 2 becomes 1.5; the slash effect gets the limited value
  // too.
  _attackSpeed = std::clamp(speed, 1.f, 1.5f);
  if (const ZerizazuSword* sword = Sword(); sword && sword->SlashAnimator)
    sword->SlashAnimator->SetAnimatorSpeed(_attackSpeed);
}

bool ZerizazuAttack::IsAttackTriggered() const {
  constexpr float _attackTimeThreshold = 0.15f;
  return _deltaAttackTimeThreshold <= _attackTimeThreshold;
}

bool ZerizazuAttack::IsFinalComboAvailable() const {
  return Combo->IsAvailable() && Combo->GetMaxSkill() == UnlockableSkillId::COMBO_3;
}

float ZerizazuAttack::GetExecutionBonus() const {
  if (!Combo->IsAvailable()) return 0;
  return Combo->GetMaxSkill() == UnlockableSkillId::COMBO_1 ? FirstComboTierExecutionBonus
                                                            : SecondComboTierExecutionBonus;
}

bool ZerizazuAttack::PlayerHasSwordHeart() const { return Core::InventoryManager->IsSwordEquipped("HE10"); }
bool ZerizazuAttack::CheckCriticalHit() const { return engine::Random::Chance(_zerizazu->CurrentCriticalChance()); }

bool ZerizazuAttack::IsDemakeMode() const { return DemakeManager::IsRunning(); }

// ---- in every frame

void ZerizazuAttack::OnUpdate() {
  // The timer still holds the value of the frame before, so a press is announced from the next
  // frame on. At 0.02 s a frame, a press seen in one frame raises the event eight times, with the
  // timer at 0 to 0.14.
  if (IsAttackTriggered()) OnAttackTriggered(*this);
  if (ZerizazuController->IsGrounded()) _currentImpulses = 0;
  _deltaAttackTimeThreshold = _playerInput->Attack ? 0 : _deltaAttackTimeThreshold + engine::Time::delta;
  // The arcade sets IsAttacking through SetAttacking, and FollowCombo would overwrite it in every
  // frame.
  if (!IsDemakeMode()) FollowCombo();
  ShapeAttackArea();
  SetAttackSpeed(_zerizazu->Stats.AttackSpeed.Final());
}

void ZerizazuAttack::FollowCombo() {
  // The combo moves on first, since the flags below are read from its new state.
  Combo->Continue();
  IsAttacking = Combo->IsRunningBasicCombo();
  IsHeavyAttacking = IsRunningCombo() || IsRunningUpgradedCombo();
  _holdsLegs = IsAttacking || animator->IsName("GroundUpwardAttack") || animator->IsName("VerticalAttackLanding");
}

// Lowers the attack area while the player crouches, and gives it back its size after strokes that changed it.
void ZerizazuAttack::ShapeAttackArea() {
  _playerAttackArea->SetLocalHeight(_zerizazu->IsCrouched() ? _playerAttackAreaCrouchHeight
                                                            : _playerAttackAreaOriginalHeight);
  // A stroke with dimensions of its own keeps them; setting the size here would undo them in the
  // next frame.
  if (!UsesDefaultAttackArea()) return;
  _playerAttackArea->SetSize(_defaultWeaponColliderSize);
  _playerAttackArea->SetOffset(_defaultWeaponColliderOffset);
}

bool ZerizazuAttack::UsesDefaultAttackArea() const {
  return _zerizazu->Status.IsGrounded && !_zerizazu->ReleaseChargedAttack() &&
         !animator->IsName("GroundUpwardAttack") && !animator->IsName("AirUpwardAttack") &&
         !(_zerizazu->LungeAttack && _zerizazu->LungeAttack->Casting()) && !IsHeavyAttacking;
}

// ---- blows

void ZerizazuAttack::OnStayAttackArea(ICollisionEmitter&, const Collider2DParam& target) {
  if (!WindowAttackOpen) return;
  engine::Object& struck = target.Collider2DArg->Host();
  if (std::ranges::any_of(_hitEntities, [&](const auto& one) { return one == &struck; })) return;
  // Just the first object of a stroke can bounce him, so three struck together give one bounce. It
  // needn't be damageable, since that is tested later.
  if (_hitEntities.empty()) HitImpulse();
  _hitEntities.push_back(&struck);
  if (struck.GetAbove<IDamageable>()) CurrentWeaponAttack(::DamageType::Normal, true);
}

// Bounces the player off what he struck in the air, up to the stat AirImpulses times before he lands.
void ZerizazuAttack::HitImpulse() {
  const bool wanted = _playerInput->isJoystickDown || _playerInput->IsDashButtonHold;
  // With AirImpulses at 2, the third air hit before landing no longer lifts him.
  if (_zerizazu->Status.IsGrounded || !wanted || _currentImpulses >= _zerizazu->Stats.AirImpulses.Final()) return;
  ++_currentImpulses;
  _zerizazu->RunAndJump->Bounce();
  ZerizazuController->PlatformCharacterPhysics().SetVelocity(
      {airAttackImpulse * ZerizazuController->InstantVelocity().x, airAttackImpulse, 0});
}

void ZerizazuAttack::CurrentWeaponAttack(::DamageType damageType, bool applyDamageTypeMultipliers) {
  if (CurrentZerizazuWeapon) CurrentZerizazuWeapon->Attack(MakeHit(damageType, applyDamageTypeMultipliers));
}

// Sound, force and factor follow the type asked for, while the type in the hit can be replaced,
// the last change winning: Normal within a combo, Heavy with the prayer, Critical by chance.
// Strength 10, asked for as Heavy with a factor of 2 and a DamageMultiplier of 1.5, makes 30; a
// critical multiplier of 2 then makes 60.
Hit ZerizazuAttack::MakeHit(::DamageType damageType, bool multiplied) const {
  const EntityStats& stats = _zerizazu->Stats;
  Hit hit{.AttackingEntity = &_zerizazu->Host(), .DamageType = damageType, .DamageAmount = stats.Strength.Final()};
  // With a finisher skill, the finisher is the combo's heavy hit, and the strokes before it are normal ones.
  if (IsRunningCombo() && IsFinalComboAvailable() && !IsRunningUpgradedCombo()) hit.DamageType = ::DamageType::Normal;
  if (IsHeavyAttackPrayerEquipped) hit.DamageType = ::DamageType::Heavy;
  switch (damageType) {
    case ::DamageType::Normal:
      hit.HitSoundId = SimpleEnemyHit;
      hit.DestroysProjectiles = PlayerHasSwordHeart();
      hit.Force = 1;
      break;
    case ::DamageType::Heavy:
      hit.HitSoundId = HeavyEnemyHit;
      hit.Force = 2;
      hit.DestroysProjectiles = true;
      if (multiplied) hit.DamageAmount *= animator->Flag("PARRY") ? ParryMultiplier : HeavyAttackMultiplier;
      break;
    case ::DamageType::Critical:
      hit.HitSoundId = CriticalEnemyHit;
      hit.Force = 2;
      break;
    default:
      break;
  }
  hit.DamageAmount *= stats.DamageMultiplier.Final();
  // A critical hit by chance keeps the sound and force set above. Asking for Critical doesn't
  // multiply the damage by itself; that takes this draw.
  if (CheckCriticalHit()) {
    hit.DamageAmount *= stats.CriticalMultiplier.Final();
    hit.DamageType = ::DamageType::Critical;
  }
  return hit;
}
