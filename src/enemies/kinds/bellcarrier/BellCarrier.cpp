/*
 * Holds the body, ramming attack, animator driver and sounds of an enemy who can be wounded only
 * from behind. A blow is first sorted by the side it came from, and only one from the back reaches
 * the wound. The ramming attack is armed by the chase flag and strikes when the player stays in
 * its area while the "Running" state shows. The animator driver turns orders into parameters and
 * states, and passes the clips' events on as sounds and camera shakes. Body and audio share the
 * damage area's LastHit, which has to be stored before the damage sound is asked for.
 */
#include "enemies/kinds/bellcarrier/BellCarrier.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "effects/ColorFlash.h"
#include "enemies/framework/BossBodyBarrier.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/bellcarrier/BellCarrierBehaviour.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"

// ---- his body

DESCRIBE(BellCarrier, CALLS(SetGravityScale))

void BellCarrier::OnAwake() {
  HeavyWalker::OnAwake();
  BellCarrierBehaviour = Get<::BellCarrierBehaviour>();
  MotionLerper = Get<::MotionLerper>();
  BodyBarrier = Host().GetBelow<BossBodyBarrier>();
}

BellCarrierAnimatorInyector& BellCarrier::Driver() const {
  return static_cast<BellCarrierAnimatorInyector&>(*AnimatorInyector);
}

void BellCarrier::SwitchPhysics() {
  // Physics is only ever switched on here; without Landing it stays as it was.
  if (Landing) EnablePhysics(true);
}

void BellCarrier::SetPositionAtStart() {
  HeavyWalker::SetPositionAtStart();
  Controller->PlatformCharacterPhysics().SetGravityScale(0);
}

void BellCarrier::SetGravityScale(float gravityScale) {
  // The value becomes the vertical part of the gravity vector, not a multiplier of it.
  if (Controller) Controller->PlatformCharacterPhysics().SetGravity({0, gravityScale, 0});
}

engine::Sequence BellCarrier::RestoreGravityScale(float gravityScale, float lapse) {
  co_await engine::Seconds(lapse);
  SetGravityScale(gravityScale);
}

// Compares the attacker's side with the side he faces. With the attacker at x 2 and the area's
// centre at x 5, atLeft is true, so the hit is in front if he faces left. An equal x counts as the
// right side, and a hit without an attacker never counts as in front.
bool BellCarrier::IsInFront(const Hit& hit) const {
  if (!hit.AttackingEntity) return false;
  const bool atLeft = hit.AttackingEntity->Position().x < DamageArea->DamageAreaCollider()->WorldBounds().Centre().x;
  return atLeft == (Status.Orientation == EntityOrientation::Left);
}

void BellCarrier::TakeHit(const Hit& hit) {
  // PlayDamageSound reads this hit back from the damage area, so it must be stored first.
  DamageArea->LastHit = hit;
  if (IsInFront(hit)) return Sound("PlayBellCarrierFrontHit");
  Sound("PlayDamageSound");
  Driver().TriggerColorFlash();
  React(hit);
  SleepTimeByHit(hit);
  // The sound has been dealt with above, so the wound gets a copy of the hit without a sound id.
  Hit silent = hit;
  silent.HitSoundId = {};
  TakeWound(silent);
}

// ---- the ramming

DESCRIBE(BellCarrierAttack, FIELDS(BellCarrierAttackArea))

void BellCarrierAttack::OnStart() {
  WeaponAttack::OnStart();
  BellCarrierAttackArea->OnStay.Add(this, &BellCarrierAttack::OnStay);
  BellCarrierAttackArea->OnExit.Add(this, &BellCarrierAttack::OnExit);
}

void BellCarrierAttack::OnUpdate() {
  const bool armed = Carrier().IsChasing && !Carrier().Status.Dead;
  BellCarrierAttackArea->WeaponCollider->SetEnabled(armed);
  // Losing the chase ends the stay too, so the next run can hit even if no exit was reported.
  if (!armed) _attacked = false;
}

Hit BellCarrierAttack::GetAttackHit() const {
  Hit hit = MakeHit();
  hit.DamageType = ::DamageType::Heavy;
  hit.DamageElement = ::DamageElement::Normal;
  return hit;
}

void BellCarrierAttack::OnStay(ICollisionEmitter&, const Collider2DParam& touched) {
  const engine::Object& other = touched.Collider2DArg->Host();
  // The exchange stands last so that _attacked is set only by the player during a run. A player
  // already inside the area when the run begins is therefore still hit.
  if (other.tag != "Zerizazu" || !Carrier().Driver().Shows("Running") || std::exchange(_attacked, true)) return;
  Zerizazu* player = other.GetAbove<Zerizazu>();
  if (!player) return;
  // In this state the hit goes directly to the player's damage area, and his own area is not
  // hidden.
  if (player->Status.Unattacable) return player->DamageArea->TakeDamage(GetAttackHit(), true);
  CurrentWeaponAttack(::DamageType::Heavy);
}

// Only the player's body counts: his feet and probes have colliders of their own.
void BellCarrierAttack::OnExit(ICollisionEmitter&, const Collider2DParam& touched) {
  if (touched.Collider2DArg && touched.Collider2DArg->Host().tag == "Zerizazu") _attacked = false;
}

void BellCarrierAttack::CurrentWeaponAttack(::DamageType) {
  // While HideDamageArea keeps his collider off, there is no second strike.
  if (!CurrentEnemyWeapon || !Carrier().DamageArea->DamageAreaCollider()->Enabled()) return;
  Strike(GetAttackHit());
  Start(HideDamageArea());
}

engine::Sequence BellCarrierAttack::HideDamageArea() {
  Carrier().DisableDamageArea();
  co_await engine::Seconds(kUntouchableSeconds);
  // He may die during the wait, and a dead body must not get its damage area back.
  if (!Carrier().Status.Dead) Carrier().EnableDamageArea();
}

// ---- his animator

DESCRIBE(BellCarrierAnimatorInyector, CALLS(StartToRun, PlayWallCrush, PlayDropBell, PlayFrontHit, DropBellCameraShake,
                                            WallCrushCameraShake, HeavyStepCameraShake, SetDamageSoundType, Idle))

void BellCarrierAnimatorInyector::OnUpdate() {
  Set("TARGET_IN_LINE", BodyAs<BellCarrier>().BellCarrierBehaviour->TargetInLine);
}

void BellCarrierAnimatorInyector::Stop() {
  Set(kChasing, false);
  // A turn that was ordered but not yet begun is dropped together with the chase.
  ResetTurnAround();
}

void BellCarrierAnimatorInyector::PlayWallCrushAnimation() {
  // The state is spelt "WallCrash", unlike the sounds and the "WALL_CRUSH" trigger.
  // IsInWallCrashAnim looks for the same name.
  if (OwnerEntity->Animator) OwnerEntity->Animator->Play("WallCrash", 0);
}

bool BellCarrierAnimatorInyector::Shows(engine::AnimatorId state) const {
  return OwnerEntity->Animator && OwnerEntity->Animator->IsName(state);
}

void BellCarrierAnimatorInyector::TriggerColorFlash() {
  if (const auto& flash = BodyAs<BellCarrier>().ColorFlash) flash->TriggerColorFlash();
}

void BellCarrierAnimatorInyector::Shake(std::string_view preset, bool overthrows) {
  if (CameraManager::Instance && BodyAs<BellCarrier>().IsVisible())
    Core::Logic->CameraShakeManager->Shake(preset, overthrows);
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {
    {"PlayWakeUp", "BellCarrierWakeUp", EntitySound::Motion, true},
    {"PlayStartToRun", "BellCarrierStartToRun", EntitySound::Motion, true},
    {"PlayRun", "BellCarrierRun", EntitySound::Motion, true},
    {"PlayRunStop", "BellCarrierRunStop", EntitySound::Motion, true},
    {"PlayTurnAround", "BellCarrierTurnAround", EntitySound::Motion, true},
    {"PlayTurnAroundRun", "BellCarrierTurnAroundRun", EntitySound::Motion, true},
    {"PlayBellCarrierWallCrush", "BellCarrierWallCrush", EntitySound::Motion, true},
    {"DropBell", "BellCarrierDropBell", EntitySound::Motion, true},
    {"PlayBellCarrierFrontHit", "BellCarrierFrontHit", EntitySound::Motion},
    {"PlayDeath", "BellCarrierDeath", EntitySound::Motion}};
// The first name in each row is the operation that Sound() asks for, so renaming one means
// changing its callers. PlayDamageSound is a method because it picks its event at the time of the
// hit.
DESCRIBE(BellCarrierAudio, CALLS(PlayDamageSound) DescribeSounds<kSounds>(info);)

void BellCarrierAudio::PlayDamageSound() {
  const auto& carrier = static_cast<BellCarrier&>(*Owner);
  // The clips set this type through SetDamageSoundType. After the turn, a wound sounds like a blow
  // on the front.
  if (carrier.Driver().CurrentDamageSoundType == BellCarrierAnimatorInyector::DamageSoundType::AfterTurnAround)
    return Perform("PlayBellCarrierFrontHit");
  PlayDamageSoundByHit(carrier.DamageArea->LastHit);
}

void BellCarrierAudio::PlayDamageSoundByHit(const Hit& hit) {
  Core::Audio->EventOneShotPanned(hit.HitSoundId.Text(), Owner->Position());
}
