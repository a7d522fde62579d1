/*
 * Joins the player's components and gives other classes one place to ask about him or act on him.
 * Waking collects the references; after that, many methods just pass a question or an order to the
 * component that owns it. A blow enters through Damage, which drops it, turns it into a parry or
 * guard slide, or hands it to the hurt box. On death, an event handler switches his skills off,
 * while the update watches Status.Dead and raises OnDead.
 */
#include "player/Zerizazu.h"

#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/BloodDecal.h"
#include "effects/ColorFlash.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/physics/Body.h"
#include "engine/picture/FloorReflection.h"
#include "engine/picture/Particles.h"
#include "engine/scene/Time.h"
#include "entities/EntityRumble.h"
#include "entities/StateMachine.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/AnimatorInyector.h"
#include "player/CheckTrap.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/abilities/Crouch.h"
#include "player/abilities/Dash.h"
#include "player/abilities/DrivePlayer.h"
#include "player/abilities/GrabCliffLede.h"
#include "player/abilities/GrabLadder.h"
#include "player/abilities/Healing.h"
#include "player/abilities/RunAndJump.h"
#include "player/abilities/ThrowBack.h"
#include "player/abilities/WallJump.h"
#include "player/effects/DashDustGenerator.h"
#include "player/effects/StepDust.h"
#include "player/effects/SwordSpark.h"
#include "player/effects/ZerizazuCancelEffect.h"
#include "player/prayers/FervourPenance.h"
#include "player/prayers/PrayerUse.h"
#include "player/shots/RangeAttack.h"
#include "player/states/PlayerStates.h"
#include "player/sword/ActiveRiposte.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/Combo.h"
#include "player/sword/GuardSlide.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/Parry.h"
#include "player/sword/VerticalAttack.h"
#include "player/sword/ZerizazuAttack.h"
#include "player/sword/ZerizazuAttackAnimations.h"
#include "progression/GuiltManager.h"
#include "progression/TutorialManager.h"
#include "ui/UIController.h"

DESCRIBE(Zerizazu, FIELDS(Normal, Heavy, Critical, obtainsFervour, GuiltDrop, AllowEquipSwords, Cherubs, reflections))

// ---- waking

template <class... T>
static void FindOn(engine::Object& object, engine::Ref<T>&... parts) {
  ((parts = object.Get<T>()), ...);
}
// The type of each reference picks the component to look for, so a new part needs only its name in
// the list.
template <class... T>
static void FindBelow(engine::Object& object, engine::Ref<T>&... parts) {
  ((parts = object.GetBelow<T>(engine::Search::All)), ...);
}

void Zerizazu::OnAwake() {
  FindOn(Host(), AnimatorInyector, PlayerHitMotionLerper, PlatformCharacterInput, RunAndJump,
         PlatformCharacterController, Physics, RigidBody, StateMachine);
  FindBelow(Host(), TrapChecker, ZerizazuMoveAnimations, ZerizazuAttackAnimations, StepDustSpawner, AttackArea,
            DamageArea, ZerizazuAttack, Combo, LungeAttack, GrabCliffLede, GrabLadder, Audio, ChargedAttack, Crouch,
            Dash, FloorChecker, MotionLerper, DashDustGenerator, Parry, Rumble, GuardSlide, ParticleSystem, DrivePlayer,
            ThrowBack, WallJump, CancelEffect, SwordSparkSpawner, VerticalAttack, ActiveRiposte, BloodDecalPumper,
            ColorFlash, Healing, RangeAttack, PrayerCast, Penance);
  spriteRenderer = SpriteRenderer;
  if (Animator) Animator->Play("Idle");
  LogicManager::GoToMainMenu.Add(this, &Zerizazu::GoToMainMenu);
  Death.Add(this, &Zerizazu::OnEntityDead);
}

void Zerizazu::OnStart() {
  LevelSleepTime = {Normal, Heavy, Critical};
  CameraManager = ::CameraManager::Instance;
  if (StateMachine && !StateMachine->GetCurrentState()) StateMachine->SwitchState<Playing>();
}

void Zerizazu::OnUpdate() {
  // ZerizazuAudio reads this flag from its owner to drop sounds meant only for when he is on the
  // screen.
  Status.IsVisibleOnCamera = IsVisible();
  if (!Status.Dead) return;
  Core::Logic->SetState(LogicStates::PlayerDead);
  // The exchange sets the flag and returns its old value, so the first update after death goes on
  // and later ones stop here. Only clearing DeathEventLaunched lets another death raise OnDead.
  if (std::exchange(DeathEventLaunched, true)) return;
  Core::Logic->PlayerCurrentLife = -1;
  OnDead();
}

// ---- what he is doing

bool Zerizazu::IsClimbingLadder() const { return GrabLadder->IsClimbingLadder(); }
bool Zerizazu::StepOnLadder() const { return FloorChecker->StepOnLadder(); }
bool Zerizazu::IsGrabbingCliffLede() const { return GrabCliffLede->IsGrabbingCliffLede(); }
bool Zerizazu::IsClimbingCliffLede() const { return GrabCliffLede->IsClimbingCliffLede(); }
bool Zerizazu::IsCrouched() const { return Crouch->IsCrouched(); }
bool Zerizazu::IsJumpingOff() const { return Crouch->IsJumpingOff(); }
bool Zerizazu::IsDashing() const { return Dash->Casting(); }
bool Zerizazu::IsStickedOnWall() const { return WallJump->IsStickedOnWall(); }
bool Zerizazu::IsAttackCharged() const { return ChargedAttack->IsAttackCharged(); }
bool Zerizazu::ReleaseChargedAttack() const { return ChargedAttack->ReleaseChargedAttack(); }
// Goes by the animator's state and not by a ground check, so renaming one of these states means
// changing it here too.
bool Zerizazu::IsJumping() const {
  return Animator->IsName("Jump") || Animator->IsName("Falling") || Animator->IsName("Jump Forward") ||
         Animator->IsName("Falling Forward");
}

// Teleport calls this before it moves him, so these moves don't go on from the old place.
// VerticalAttack isn't ended here, which is why Teleport stops it itself.
void Zerizazu::LeaveMoves() {
  GrabLadder->Leave();
  GrabCliffLede->Leave();
  Crouch->Leave();
  Dash->Leave();
  if (WallJump->IsStickedOnWall()) WallJump->Leave();
  ChargedAttack->StopCast();
}

// Milder than LeaveMoves: a ledge, a wall and a charged attack are left alone, and the ladder gets
// StepBack instead of Leave.
void Zerizazu::HoldStill() {
  Crouch->Leave();
  Dash->Leave();
  RunAndJump->ResetActions();
  GrabLadder->StepBack();
}

// ---- blows

bool Zerizazu::Ignores(const Hit& hit) const {
  // The lunge shields him from contact damage alone, while a guard slide shields him from every
  // hit.
  return Status.Dead || (LungeAttack && LungeAttack->Casting() && hit.DamageElement == DamageElement::Contact) ||
         IsOnExecution || IsPickingCollectibleItem || (GuardSlide && GuardSlide->Casting());
}

void Zerizazu::Damage(Hit hit) {
  // Deflects comes last because it can start a parry or a slide, which must not happen for a blow
  // that is ignored anyway.
  if (!DamageArea || !DamageArea->Enabled() || Ignores(hit) || Deflects(hit)) return;
  DamageArea->TakeDamage(std::move(hit));
}

// Works only during the parry chance. A normal blow is left to CheckParry. A heavy one, or any
// with forceGuardslide, becomes a slide unless it is Unblockable. So a critical blow without
// forceGuardslide is never deflected, and a normal one with it skips the parry.
bool Zerizazu::Deflects(const Hit& hit) {
  if (!Parry || !Parry->IsOnParryChance) return false;
  if (hit.DamageType == DamageType::Normal && !hit.forceGuardslide) return Parry->CheckParry(hit);
  return !hit.Unblockable && (hit.forceGuardslide || hit.DamageType == DamageType::Heavy) && SlidesOnGuard(hit);
}

bool Zerizazu::SlidesOnGuard(const Hit& hit) {
  if (!GuardSlide) return false;
  // Direction counts only if the hit asks for it. Without a sword to judge it, the slide is
  // refused and the blow goes on to the hurt box.
  if (hit.CheckOrientationsForGuardslide) {
    const ZerizazuSword* sword = ZerizazuAttack ? ZerizazuAttack->Sword() : nullptr;
    if (!sword || !sword->IsEnemySameDirection(hit.AttackingEntity)) return false;
  }
  GuardSlide->CastSlide(hit);
  return true;
}

// ---- what fights bring

void Zerizazu::IncrementFervour(const Hit& hit) {
  // With strength 4 and a guilt factor of 0.5, a normal blow gives 4 * 1 * 0.5 = 2, a heavy one 4
  // and a critical one 10.
  const float factor = hit.DamageType == DamageType::Critical ? 5 : hit.DamageType == DamageType::Heavy ? 2 : 1;
  const float gain = Stats.FervourStrength.Final() * factor * Core::GuiltManager->GetFervourGainFactor();
  SetCurrentFervour(CurrentFervour() + gain);
}

void Zerizazu::GetPurge(const Enemy& enemy) {
  // At strength 1 and guilt factor 1, an enemy worth 20 points gives 20, or 30 if IsOnExecution is
  // still set when its death is reported.
  const float gain = Stats.PurgeStrength.Final() * enemy.purgePointsWhenDead * Core::GuiltManager->GetPurgeGainFactor();
  Stats.Purge.SetCurrent(Stats.Purge.Current() + (IsOnExecution ? gain * 1.5f : gain));
}

void Zerizazu::OnEntityDead(Entity* entity) {
  if (const auto* enemy = dynamic_cast<Enemy*>(entity); enemy && !enemy->EndsItself) GetPurge(*enemy);
  if (!dynamic_cast<Zerizazu*>(entity)) return;
  Core::Events->SetFlag("CHERUB_RESPAWN", true, false);
  EnableAbilities(false);
  EnableTraits(false);
}

// All but ThrowBack, which must end its throw even if the player has died.
void Zerizazu::EnableAbilities(bool enable) {
  for (Ability* ability : Host().GetAllBelow<Ability>(engine::Search::All))
    if (!dynamic_cast<::ThrowBack*>(ability)) ability->SetEnabled(enable);
}

void Zerizazu::EnableTraits(bool enable) {
  for (Trait* trait : Host().GetAllBelow<Trait>(engine::Search::All)) trait->SetEnabled(enable);
}

// ---- where it is and looks

glm::vec2 Zerizazu::GetVelocity() const { return PlatformCharacterController->InstantVelocity(); }

void Zerizazu::SetOrientation(EntityOrientation orientation, bool allowFlipRenderer, bool searchForRenderer) {
  // GetOrientation answers from the input component, not from the base class, so both must be told
  // which way he faces.
  Entity::SetOrientation(orientation, allowFlipRenderer, searchForRenderer);
  if (PlatformCharacterInput) PlatformCharacterInput->Face(orientation == EntityOrientation::Right);
}

EntityOrientation Zerizazu::GetOrientation() const {
  return PlatformCharacterInput->faceRight ? EntityOrientation::Right : EntityOrientation::Left;
}

// Works through alpha and leaves the renderer enabled, unlike Hide. It also sets the other
// channels to 1, so a tint is lost.
void Zerizazu::SetInVisible(bool invisible) { SpriteRenderer->colour = engine::Colour(1, 1, 1, invisible ? 1 : 0); }

// Teleport switches the colliders on again, but not the sprite, hurt box or shadow.
void Zerizazu::Hide() {
  SpriteRenderer->SetEnabled(false);
  DamageArea->SetEnabled(false);
  Status.CastShadow = false;
  Physics->EnableColliders(false);
  Physics->EnablePhysics(false);
}

void Zerizazu::Teleport(glm::vec2 position) {
  LeaveMoves();
  if (VerticalAttack) VerticalAttack->StopCast();  // it would pull him back to the x where it began
  ::PlatformCharacterPhysics& physics = PlatformCharacterController->PlatformCharacterPhysics();
  physics.SetAcceleration({});
  physics.SetVelocity({});
  PlatformCharacterController->SmartPlatformCollider()->TeleportTo({position, 0});
  PlatformCharacterController->ResetPreviousPosition();
  Physics->EnableColliders(true);
  Physics->Enable2DCollision(true);
}

// ---- being walked

void Zerizazu::ForceMove(glm::vec2 position) {
  // The input is blocked before the walk starts, so the keys can't work against it. Only x is
  // used; the height is ignored.
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  Start(ForcedWalk(position.x));
  Core::Logic->SetPreviousState();
}

// Walks until he reaches or passes targetX. From 7 to 10 the direction is 1 and the loop's test
// starts at 3; at 10.1 it gives -0.1 and ends. From 12 the direction is -1, so (10 - 12) * -1 = 2
// works alike.
engine::Sequence Zerizazu::ForcedWalk(float targetX) {
  constexpr float kPatience = 0.5f;  // seconds without progress, as at a wall, that end the walk
  const float direction = targetX < Position().x ? -1 : 1;
  float nearest = std::abs(targetX - Position().x), stuck = 0;
  while ((targetX - Position().x) * direction > 0 && stuck < kPatience) {
    PlatformCharacterInput->forceHorizontalMovement = targetX - Position().x;
    co_await engine::NextStep();
    const float left = std::abs(targetX - Position().x);
    // Progress is measured against the closest he has come, so rocking back and forth doesn't
    // count. A gain above 0.001 clears the timer; any other step adds its own length.
    stuck = left < nearest - 0.001f ? 0 : stuck + engine::Time::kStep;
    nearest = std::min(nearest, left);
  }
  // The last push stays set during this pause and is cleared only after it.
  co_await engine::Seconds(0.5);
  PlatformCharacterInput->forceHorizontalMovement = 0;
}

void Zerizazu::GoToMainMenu() {
  PlatformCharacterInput->ResetInputs();
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
}

// ---- being taught

void Zerizazu::ShowTutorial(const std::string& tutorialId) {
  TutorialManager& tutorials = *Core::TutorialManager;
  if (!tutorials.IsTutorialUnlocked(tutorialId)) Start(tutorials.Teach(tutorialId));
}

// The id is taken by value because the sequence outlives the call, and a reference could point to
// a string already gone. The unlock test runs after the delay.
engine::Sequence Zerizazu::ShowTutorialAfter(std::string id, float delay) {
  co_await engine::Seconds(delay);
  ShowTutorial(id);
}

// ---- coming back

void Zerizazu::Respawn() {
  // Spawning comes last, so that it finds the spawner reset and the stored data restored.
  Core::Logic->EnemySpawner->Reset();
  Core::Persistence->RestoreStored();
  Core::SpawnManager->Respawn();
}

void Zerizazu::CherubRespawn() {
  TakeFromPool(Cherubs, Position());
  UIController::instance->UpdateGuiltLevel(true);
}
