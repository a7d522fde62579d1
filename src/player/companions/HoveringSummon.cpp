/*
 * Holds what the hovering companions have in common: a body that makes hits, a behaviour that
 * trails the player, the shared states, and the link to animator and sound. The follow state bobs
 * in Update, then chases and looks at the player in LateUpdate. Turning and vanishing are only
 * started here; the animator finishes them, by leaving the turn state or by calling Vanish from
 * the clip. The flags and GuessedOrientation on the behaviour carry the requests between these
 * parts.
 */
#include "player/companions/HoveringSummon.h"

#include "audio/FMODAudioManager.h"
#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "core/util/Text.h"
#include "engine/content/Copy.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/Zerizazu.h"

engine::Object& CopyForPlayer(engine::Object& original, const glm::vec3& position) {
  engine::Object& copy = engine::Copy(original, position);
  // The player must exist by now, as he is used without a check.
  Core::Logic->Zerizazu->OnDestroyEntity.Add(&copy, &engine::Object::Destroy);
  return copy;
}

// ---- its body

DESCRIBE(HoveringSummon)

void HoveringSummon::OnAwake() {
  Audio = Host().GetBelow<SummonAudio>();
  Behaviour = Host().GetBelow<SummonBehaviour>();
  AnimationHandler = Host().GetBelow<SummonAnimationHandler>();
  // The handler doesn't look for its summon itself, and its other methods use it unchecked, so it
  // must be set here.
  AnimationHandler->Summon = this;
  spriteRenderer = SpriteRenderer;
}

float HoveringSummon::Power() const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  // Without a player the multiplier counts as 1. A Strength of 20 and a multiplier of 1.5 give 30,
  // of which MakeHit takes its share: 15 for 0.5.
  return Stats.Strength.Final() * (player ? player->Stats.DamageMultiplier.Final() : 1);
}

Hit HoveringSummon::MakeHit(const std::string& sound, DamageType type, float shareOfPower) {
  return {.HitSoundId = sound,
          .AttackingEntity = &Host(),
          .DamageType = type,
          .DestroysProjectiles = true,
          .DamageAmount = Power() * shareOfPower};
}

void HoveringSummon::FeelHit(const Hit& hit) {
  Core::Logic->CameraShakeManager->Shake("HardFall");
  SleepTimeByHit(hit);
}

// ---- its behaviour

DESCRIBE(SummonBehaviour, FIELDS(FollowDistance, FollowSpeed, MasterOffsetPosition, ThresholdSpeed,
                                 SmoothDampElongation, FloatingVerticalElongation, FloatingSpeed))

void SummonBehaviour::Wake() {
  Summon = Host().GetAbove<HoveringSummon>();
  StateMachine = Host().GetBelow<::StateMachine>();
}

// IsTurning may still be set: SummonTurnBehaviour doesn't exit if the summon vanishes during a turn.
void SummonBehaviour::OnEnable() {
  VanishFlag = IsTurning = false;
  Summon->SpriteRenderer->SetEnabled(true);
  // Before Begin has found Master this does nothing, so Begin calls it again. It matters here when
  // the summon is switched on once more.
  SetInitialOrientation();
}

void SummonBehaviour::Begin() {
  Master = Core::Logic->Zerizazu;
  // Without a player nothing is subscribed, and FollowMaster and LookAtMaster return at once.
  if (!Master) return;
  SetInitialOrientation();
  Master->AnimatorInyector->OnAttack.Add(this, &SummonBehaviour::OnAttack);
  Master->OnDead.Add(this, &SummonBehaviour::OnMasterDead);
}

bool SummonBehaviour::IsAlignedWithMaster() const { return Summon->Status.Orientation == Master->Status.Orientation; }
bool SummonBehaviour::MasterLandsHard() const { return Master->Animator->IsName("HardLanding"); }

float SummonBehaviour::GetMasterDistance() const {
  return glm::distance(glm::vec2(Master->Position()), glm::vec2(Summon->Position()));
}

float SummonBehaviour::MasterSpeed() const {
  return std::abs(Master->PlatformCharacterController->PlatformCharacterPhysics().HSpeed());
}

// Not during a pause: FollowMaster doesn't correct the height then, and the summon would drift away.
void SummonBehaviour::Bob() {
  if (Core::Logic->IsPaused()) return;
  const glm::vec3 at = Summon->Position();
  // The sine is added to the present height and not to a fixed one, so the bobbing relies on
  // FollowMaster to pull the summon back to its station. At the default speed the lift peaks at
  // 0.25 when the clock is near 1.05 seconds.
  Summon->SetPosition(
      {at.x, at.y + FloatingVerticalElongation * float(std::sin(engine::Time::clock * FloatingSpeed)), 0});
}

void SummonBehaviour::FollowMaster() {
  if (!Master) return;
  // The farther the player, the higher the speed limit. With distances of 2 and 10 and speeds of
  // 100 and 500, a gap of 6 is halfway and gives 300; a frame of 0.02 seconds makes that a limit
  // of 6.
  const float farness = engine::InverseLerp(FollowDistance.x, FollowDistance.y, GetMasterDistance());
  const float limit = engine::Time::delta * engine::Lerp(FollowSpeed.x, FollowSpeed.y, farness);
  _chase.Step(Summon->Host(), GetMasterOffSetPosition(), SmoothDampElongation, limit);
}

void SummonBehaviour::SetInitialOrientation() {
  if (!Master) return;
  // Guess and body are set together, so the next look starts a turn only if the summon's place
  // calls for one.
  GuessedOrientation = Master->Status.Orientation;
  Summon->SetOrientation(GuessedOrientation);
}

void SummonBehaviour::LookAtMaster() {
  constexpr float kAheadOfHim = 0.5f;
  if (!Master || _currentReverseCoolDown < _reverseCoolDown) return;
  // The wait starts anew with each look, even if no turn follows, which keeps it from flickering
  // between two sides.
  _currentReverseCoolDown = 0;
  // It is compared with a point half a unit ahead of the player, so a summon level with him faces
  // his way. With the player at 10 and a sign of 1, it looks left only beyond 10.5; with -1,
  // already beyond 9.5.
  const bool left = Summon->Position().x > Master->Position().x + kAheadOfHim * SignOf(Master->Status.Orientation);
  const EntityOrientation wanted = left ? EntityOrientation::Left : EntityOrientation::Right;
  // The new guess is stored in any case, and a turn starts only if it differs from the old one.
  // The body itself turns when SummonTurnBehaviour exits.
  if (std::exchange(GuessedOrientation, wanted) == wanted) return;
  Summon->AnimationHandler->SetAnimatorTrigger(SummonAnimationHandler::TurnTrigger);
  Summon->Audio->PlayTurn();
}

void SummonBehaviour::Reappear() {
  Summon->AnimationHandler->Appearing();
  SetInitialOrientation();
  Follow();
}

// ---- its states

void SummonState::OnStateInitialize(StateMachine& machine) {
  _summon = machine.Host().GetAbove<HoveringSummon>();
  // The body's OnAwake must have run, since it fills in Behaviour.
  _behaviour = _summon->Behaviour;
}

void SummonIdleState::OnStateEnter() {
  // The request is used up here. Left set, it would send the summon back to idle as soon as it
  // follows again.
  _behaviour->IdleFlag = false;
  _summon->AnimationHandler->SetAnimatorTrigger(SummonAnimationHandler::AwaitingTrigger);
}

void SummonIdleState::Update() {
  if (_behaviour->Master && _behaviour->Master->Status.IsGrounded) _behaviour->Reappear();
}

void SummonFollowState::OnStateEnter() { _summon->Audio->PlayFollow(); }
void SummonFollowState::OnStateExit() { _summon->Audio->StopFollow(); }

void SummonFollowState::LateUpdate() {
  _behaviour->FollowMaster();
  _behaviour->LookAtMaster();
}

void SummonVanishState::OnStateEnter() {
  _behaviour->VanishFlag = _behaviour->IdleFlag = false;
  _summon->AnimationHandler->SetAnimatorTrigger(SummonAnimationHandler::VanishTrigger);
  _summon->Audio->PlayVanish();
}

// ---- picture and sound

DESCRIBE(SummonAnimationHandler, CALLS(Appearing, SetInvisible, WeaponAttack, Vanish))

void SummonAnimationHandler::SetAnimatorTrigger(engine::AnimatorId animatorTrigger) {
  // Until the body's OnAwake has set Summon, a trigger is dropped.
  if (Summon) Summon->Animator->SetTrigger(animatorTrigger);
}

// Triggers that are still set would make the animator leave "Appearing" at once.
void SummonAnimationHandler::Appearing() {
  SetInvisible(1);
  for (const engine::AnimatorId trigger : {AwaitingTrigger, VanishTrigger, TurnTrigger})
    Summon->Animator->ResetTrigger(trigger);
  Summon->Animator->Play("Appearing");
}

void SummonAnimationHandler::SetInvisible(int visible) { Summon->SpriteRenderer->SetEnabled(visible > 0); }

DESCRIBE(SummonTurnBehaviour)

void SummonTurnBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  // Looked up at the first turn and kept. OnStateExit relies on this having run.
  if (!_summon) _summon = animator.Host().GetAbove<HoveringSummon>();
  _summon->Behaviour->IsTurning = true;
}

void SummonTurnBehaviour::OnStateExit(engine::Animator&, const engine::StateInfo&) {
  // The guess is read at the end, so a look at the player during the turn still counts.
  _summon->SetOrientation(_summon->Behaviour->GuessedOrientation);
  _summon->Behaviour->IsTurning = false;
}

DESCRIBE(SummonAudio, FIELDS(AttackFx, AppearFx, FollowFx, VanishFx, TurnFx) CALLS(PlayAppear))

void SummonAudio::PlayOnce(const std::string& sound) {
  if (!IsBlank(sound)) Core::Audio->PlaySfx(sound);
}

void SummonAudio::PlayFollow() {
  if (IsBlank(FollowFx)) return;
  // followEvent holds a single instance, so a sound that is still playing is stopped before its
  // handle is reused.
  StopFollow();
  Core::Audio->PlayEventNoCatalog(followEvent, FollowFx, glm::vec3(0));
}
