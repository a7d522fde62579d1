#include "world/arcade/ZerizazuAnimatedFollower.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "engine/picture/RigParts.h"
#include "engine/tween/Tween.h"
#include "entities/motion/CharacterMotionProfile.h"
#include "levels/Level.h"
#include "levels/SpawnManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/AbilityDeactivator.h"
#include "player/effects/BloodSpawner.h"
#include "player/sword/ComboStates.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/DemakeManager.h"

DESCRIBE(ZerizazuFollowerAudioEvents,
         CALLS(PlayJumpFX, PlayAttackFX, PlayHurtFX, PlayDeathFX, PlayRespawnFX, PlayDashFX))
DESCRIBE(ZerizazuAnimatedFollower, FIELDS(demakeSlashAnimatorController, deathSpark, abilityDeactivator, bloodVFXTable,
                                          motionProfile) CALLS(PlayDeathSparks, SetVictory))

void ZerizazuFollowerAudioEvents::Play(const char* event) { Core::Audio->PlayOneShot(event); }

void ZerizazuFollowerAudioEvents::Wake() {
  SpawnManager::OnPlayerSpawn.Add(this, &ZerizazuFollowerAudioEvents::OnPlayerSpawn);
}

void ZerizazuFollowerAudioEvents::OnPlayerSpawn(Zerizazu* player) {
  // Removes itself at the first spawn, so the mute is set once.
  SpawnManager::OnPlayerSpawn.Remove(this, &ZerizazuFollowerAudioEvents::OnPlayerSpawn);
  player->Audio->SetMute(true);
}

// ---- following a player

// The view keeps its size: with larger pixels it has fewer rows.
static void SetPixelsPerUnit(float pixelsPerUnit) {
  if (!CameraManager::Instance) return;
  engine::RigPixelPerfect& rig = *CameraManager::Instance->RigPixelPerfect;
  // Must come before pixelsPerUnit is overwritten, as it needs the old value. Going from 32 to 16,
  // for example, turns 360 rows into 180, and going back restores them. Setting the value it
  // already has changes nothing.
  rig.rows *= pixelsPerUnit / rig.pixelsPerUnit;
  rig.pixelsPerUnit = pixelsPerUnit;
}

void ZerizazuAnimatedFollower::Wake() {
  _animator = Host().GetBelow<engine::Animator>();
  _renderer = Get<engine::SpriteRenderer>();
  LevelManager::OnLevelLoaded.Add(this, &ZerizazuAnimatedFollower::OnLevelLoaded);
  audioEvents = Get<ZerizazuFollowerAudioEvents>();
  // PlayDeathSparks takes this many sparks in one go, so as many are prepared beforehand.
  PreparePoolOnce(deathSpark, kDeathSparks);
  Core::DemakeManager->OnDemakeLevelCompletion.Add(this, [this] { SetVictory(true); });
}

void ZerizazuAnimatedFollower::OnLevelLoaded(Level*, Level* newLevel) {
  constexpr float kArcadePixelsPerUnit = 16;
  // Comes before the checks below, so that a level outside the arcade also gets the normal pixel
  // size back and the old player is dropped in every case.
  LetGo();
  // The first level without this prefix also ends the subscription, so later loads no longer reach
  // this follower.
  if (!newLevel->LevelName.starts_with(DemakeManager::DEMAKE_DISTRICT))
    return LevelManager::OnLevelLoaded.Remove(this, &ZerizazuAnimatedFollower::OnLevelLoaded);
  if (!Running() || !Core::Logic->Zerizazu) return;
  SetPixelsPerUnit(kArcadePixelsPerUnit);
  // Set before the two calls below, since both work on target without testing it.
  target = Core::Logic->Zerizazu;
  target->SpriteRenderer->SetEnabled(false);
  TuneTarget();
  ListenToTarget();
}

void ZerizazuAnimatedFollower::TuneTarget() {
  // Each authored asset here may be left unset, and that side of the player then stays as it is.
  if (abilityDeactivator) abilityDeactivator->SetUp();
  if (motionProfile) motionProfile->Init(*target->PlatformCharacterController);
  if (auto* blood = target->Host().GetBelow<BloodSpawner>(); blood && bloodVFXTable) blood->UseTable(*bloodVFXTable);
  swordAnimator = target->Host().GetBelow<SwordAnimatorInyector>();
  if (swordAnimator && demakeSlashAnimatorController)
    swordAnimator->SwordAnimator->clips = demakeSlashAnimatorController;
}

void ZerizazuAnimatedFollower::ListenToTarget() {
  target->OnAttackBehaviourEnters.Add(this, &ZerizazuAnimatedFollower::OnAttack);
  target->OnAirAttackBehaviourEnters.Add(this, &ZerizazuAnimatedFollower::OnAirAttack);
  target->OnDeath.Add(this, &ZerizazuAnimatedFollower::OnDeath);
  target->OnDamaged.Add(this, &ZerizazuAnimatedFollower::OnDamaged);
  target->OnJump.Add(this, &ZerizazuAnimatedFollower::OnJump);
}

void ZerizazuAnimatedFollower::LetGo() {
  // Done even without a target, so each level load starts from the standard scale, and an arcade
  // level then sets its own.
  SetPixelsPerUnit(engine::Sprite::kPixelsPerUnit);
  if (!target) return;
  // Each Add in ListenToTarget needs its Remove here, or the old player would go on calling this
  // follower after target has been cleared.
  target->OnAttackBehaviourEnters.Remove(this, &ZerizazuAnimatedFollower::OnAttack);
  target->OnAirAttackBehaviourEnters.Remove(this, &ZerizazuAnimatedFollower::OnAirAttack);
  target->OnDeath.Remove(this, &ZerizazuAnimatedFollower::OnDeath);
  target->OnDamaged.Remove(this, &ZerizazuAnimatedFollower::OnDamaged);
  target->OnJump.Remove(this, &ZerizazuAnimatedFollower::OnJump);
  target = nullptr;
}

// ---- copying his moves

void ZerizazuAnimatedFollower::Tick() {
  if (!target) return;
  // Both countdowns run on below zero, as only their sign matters. With 0.1 seconds left and
  // frames of 0.06, the first frame leaves 0.04 and the flag stays set; the second leaves -0.02
  // and clears it.
  attackCoolDown -= engine::Time::delta;
  target->ZerizazuAttack->SetAttacking(attackCoolDown > 0);
  damageCoolDown -= engine::Time::delta;
  target->DamageArea->SetHurt(damageCoolDown > 0);
}

void ZerizazuAnimatedFollower::LateTick() {
  if (!target) return;
  PlatformCharacterController& controller = *target->PlatformCharacterController;
  Host().SetPosition(target->GetPosition());
  // The picture is drawn facing right, so it is mirrored for the other orientation.
  _renderer->flipX = target->Status.Orientation != EntityOrientation::Right;
  _animator->Set("Air", !controller.IsGrounded());
  // The speed is negative in one direction, so without abs only runs the other way would count.
  _animator->Set("Run", std::abs(controller.PlatformCharacterPhysics().HSpeed()) > HorSpeedThreshold);
  _animator->Set("Dash", target->IsDashing());
}

// The trigger plays the stroke on the follower, while the countdown makes Tick mark the player as
// attacking for AttackDuration seconds.
void ZerizazuAnimatedFollower::OnAttack(AttackBehaviour&) {
  _animator->SetTrigger("GroundAttack");
  audioEvents->PlayAttackFX();
  attackCoolDown = AttackDuration;
}

void ZerizazuAnimatedFollower::OnAirAttack(AirAttackBehaviour&) {
  LandingAttack();
  _animator->SetTrigger("AirAttack");
  audioEvents->PlayAttackFX();
}

// Strikes with the player's weapon after a short wait. He may be gone by then, so the Ref is
// tested after the wait and not before it.
static engine::Sequence StrikeSoon(engine::Ref<Zerizazu> player) {
  constexpr float kSeconds = 0.1f;
  co_await engine::Seconds(kSeconds);
  if (player) player->ZerizazuAttack->CurrentWeaponAttack(DamageType::Normal);
}

// A stroke just above the ground would be cut short by the landing.
void ZerizazuAnimatedFollower::LandingAttack() {
  // The extra strike needs all three: he is falling, his own animator is already in the named
  // state, and the ground is closer than this. At a distance of 1.5 it is started, at exactly 2 it
  // is not.
  constexpr float kNearGround = 2;
  PlatformCharacterController& controller = *target->PlatformCharacterController;
  if (controller.PlatformCharacterPhysics().VSpeed() < 0 && target->Animator->IsName("Air Attack 1") &&
      controller.GroundDist() < kNearGround)
    Start(StrikeSoon(target));
}

void ZerizazuAnimatedFollower::OnDamaged() {
  // Being hit breaks off the stroke: the next Tick finds no time left and clears the attacking
  // flag.
  attackCoolDown = 0;
  damageCoolDown = DamageBlockDuration;
  _animator->SetTrigger("Hurt");
  audioEvents->PlayHurtFX();
}

void ZerizazuAnimatedFollower::OnDeath() {
  _animator->SetTrigger("Death");
  audioEvents->PlayDeathFX();
}

void ZerizazuAnimatedFollower::PlayDeathSparks() {
  constexpr float kDistance = 25, kSeconds = 1.5f;
  const glm::vec3 chest = Position() + glm::vec3(0, 1, 0);
  for (int index = 0; index < kDeathSparks; ++index) {
    // Spreads the sparks evenly over a full circle, starting to the right: if there were 8, they
    // would fly at 0, 45, 90 degrees and so on, each ending 25 units from the chest.
    const float angle = glm::radians(360.f * float(index) / kDeathSparks);
    // If the pool yields no spark, that direction stays empty and the others keep their angles.
    if (engine::Object* spark = TakeFromPool(deathSpark, chest))
      engine::Tween::Move(*spark, chest + kDistance * glm::vec3(std::cos(angle), std::sin(angle), 0), kSeconds,
                          {.ease = engine::Ease::InOutQuad});
  }
}
