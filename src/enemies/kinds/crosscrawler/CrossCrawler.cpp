/*
 * Drives a walker that spots its target by distance, angle and a ray, follows it, and can shake
 * the ground to send up a wave. The behaviour wraps the tree walker's own actions with sounds,
 * stops and colliders mirrored to the side he faces. The attack lays a pooled wave and runs a
 * sequence that shakes the camera, moves the wave to the ground at the player and triggers it
 * after a pause. Death and the stun are checked throughout, so that neither waking nor turning
 * disturbs them.
 */
#include "enemies/kinds/crosscrawler/CrossCrawler.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "camera/CameraManager.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/VarivoGroundWave.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/Zerizazu.h"

DESCRIBE(CrossCrawler)

// ---- his decisions

DESCRIBE(CrossCrawlerBehaviour,
         FIELDS(sightCollisionMask, sightOffset, visionAngle, sightDistance, orientationAffectedColliders)
             CALL(Chase, void(glm::vec3)) CALLS(CanSeeTarget, CantChase))

void CrossCrawlerBehaviour::Tick() {
  // The lapse is counted even when he is dead or executed; only the waking is held back.
  CountAttackLapse();
  if (!IsDead() && !isExecuted) AwakeNearTarget();
}

void CrossCrawlerBehaviour::OnPlayerDead() {
  StopBehaviour();
  Idle();
}

bool CrossCrawlerBehaviour::CanSeeTarget() {
  // Looked up once, on the first call, and shared by all crawlers.
  static const int player = engine::Layers::Find("Zerizazu");
  if (!HasTarget()) return false;
  const glm::vec2 eye = glm::vec2(Position()) + sightOffset, target = Entity->Target->Position();
  if (glm::distance(eye, target) > sightDistance) return false;
  // The eye sits at the full offset and looks at half of it above the target's position: with an
  // offset of (0, 2) it aims 1 unit up.
  const glm::vec2 line = target + sightOffset / 2.f - eye;
  // Measures how steep the line is, whichever side the target is on: a line of (4, -3) gives about
  // 37 degrees, so a visionAngle of 30 refuses it and 40 lets it pass. His facing plays no part. A
  // line of zero length is refused because it cannot be normalized.
  if (glm::degrees(std::atan2(std::abs(line.y), std::abs(line.x))) > visionAngle || line == glm::vec2(0)) return false;
  const engine::Hit first = engine::Physics::Ray(eye, glm::normalize(line), glm::length(line), sightCollisionMask);
  // Whatever the ray meets first decides, so a wall in front of the player hides him. The mask
  // must include the player's layer, or nothing is ever seen.
  return first && first.collider->Host().Layer() == player;
}

bool CrossCrawlerBehaviour::CantChase() const {
  return IsAttacking() || IsDead() || IsHurt() || TurningAround || !Entity->MotionChecker->HitsFloor;
}

void CrossCrawlerBehaviour::Idle() {
  Entity->Sound("StopWalk");
  StopMovement();
}

void CrossCrawlerBehaviour::Chase(glm::vec3 position) {
  // Stops him outright instead of just skipping the step, so that he does not slide on through an
  // attack, a hurt or a turn.
  CantChase() ? StopMovement() : TreeWalkerBehaviour::Chase(position);
}

void CrossCrawlerBehaviour::Attack() {
  Entity->Sound("StopWalk");
  TreeWalkerBehaviour::Attack();
}

void CrossCrawlerBehaviour::LookAtTarget(glm::vec3 targetPos) {
  const EntityOrientation before = Entity->Status.Orientation;
  TreeWalkerBehaviour::LookAtTarget(targetPos);
  // The base may decide not to turn. Toggling then would leave the colliders on the wrong side.
  if (Entity->Status.Orientation == before) return;
  ToggleCollidersOrientation();
  Entity->Sound("StopWalk");
}

void CrossCrawlerBehaviour::ReadSpawnerConfig(const SpawnBehaviourConfig&) {
  // The offsets are laid out for facing right, so one who spawns facing left needs a first
  // mirroring. From then on LookAtTarget keeps them in step.
  if (Entity->Status.Orientation == EntityOrientation::Left) ToggleCollidersOrientation();
}

void CrossCrawlerBehaviour::ToggleCollidersOrientation() {
  // An offset of (0.5, 1) becomes (-0.5, 1), and a second call restores it, so there must be
  // exactly one call for each change of side.
  for (const auto& collider : orientationAffectedColliders) collider->SetOffset(collider->Offset() * glm::vec2(-1, 1));
}

void CrossCrawlerBehaviour::Execution() {
  // From here on Tick no longer wakes him.
  isExecuted = true;
  Entity->Sound("StopAll");
  static_cast<CrossCrawlerAnimatorInyector&>(*Entity->AnimatorInyector).ResetToIdle();
  TreeWalkerBehaviour::Execution();
}

void CrossCrawlerBehaviour::Death() {
  TreeWalkerBehaviour::Death();
  Entity->Sound("StopWalk");
}

// ---- the quake

DESCRIBE(CrossCrawlerAttack,
         FIELDS(GroundWave, quakeSeconds, dodgeOpportunitySeconds, groundWaveLayerMask) CALLS(CreateGroundwave))

void CrossCrawlerAttack::OnStart() {
  WeaponAttack::OnStart();
  GroundWaveRoot = EntityOwner->Host().GetBelow<RootMotionDriver>();
  _waves.Claim(GroundWave, 1);
}

glm::vec3 CrossCrawlerAttack::GroundWavePosition() const {
  return MirroredPoint(GroundWaveRoot->Host(), EntityOwner->Status.Orientation);
}

void CrossCrawlerAttack::CreateGroundwave() {
  engine::Object* laid = TakeFromPool(GroundWave, GroundWavePosition());
  // If the pool gives nothing, there is no quake at all, not even the shaking.
  if (!laid) return;
  _groundWave = laid->GetBelow<VarivoGroundWave>();
  _groundWave->SetOwner(*EntityOwner);
  Start(Quake());
}

// The waits split the attack in two: the wave takes its place only after the quake, so running
// during the shaking does not shake it off. That place is then fixed, and dodgeOpportunitySeconds
// is the time left to get away from it. The wave is tested again after each wait, since it may be
// gone by then.
engine::Sequence CrossCrawlerAttack::Quake() {
  CameraManager::Instance->RigShake->Shake({.seconds = quakeSeconds,
                                            .strength = {0.1f, 3.4f},
                                            .vibrato = 40,
                                            .randomness = 0.1f,
                                            .angle = -1,
                                            .smoothness = 0.1f});
  Log::Debug("QUAKE START");
  co_await engine::Seconds(quakeSeconds);
  Log::Debug("QUAKE END ");
  // Without a player the wave stays where it was laid and still goes off.
  if (const Zerizazu* player = Core::Logic->Zerizazu; player && _groundWave) {
    bool found = false;
    const glm::vec2 ground = GameplayUtils::GetGroundPosition(player->Position(), groundWaveLayerMask, found);
    _groundWave->SetPosition({ground, 0});
  }
  CameraManager::Instance->RigShake->Shake("PietyStomp");
  co_await engine::Seconds(dodgeOpportunitySeconds);
  if (_groundWave) _groundWave->TriggerWave();
}

// ---- his sounds and his animator

static constexpr EntitySound kSounds[] = {{"PlayWalk", CrossCrawlerAudio::WalkEventKey, EntitySound::Held},
                                          {"StopWalk", CrossCrawlerAudio::WalkEventKey, EntitySound::Stopped},
                                          {"PlayAttack", CrossCrawlerAudio::AttackEventKey, EntitySound::Restarted},
                                          {"StopAttack", CrossCrawlerAudio::AttackEventKey, EntitySound::Stopped},
                                          {"StopTurnAround", CrossCrawlerAudio::TurnEventKey, EntitySound::Stopped},
                                          {"PlayDeath", CrossCrawlerAudio::DeathEventKey, EntitySound::Death}};
DESCRIBE(CrossCrawlerAudio,
         CALLS(PlayTurnAround, StopAll, SetAttackMoveParam, SetTurnMoveParam) DescribeSounds<kSounds>(info);)

void CrossCrawlerAudio::PlayTurnAround() {
  // Also ends a turn sound that is still held, so the new one starts from the beginning.
  StopAll();
  PlayEvent(Held(TurnEventKey), TurnEventKey);
}

void CrossCrawlerAudio::StopAll() {
  for (const char* key : {AttackEventKey, WalkEventKey, TurnEventKey}) StopHeld(key);
}

void CrossCrawlerAudio::OnUpdate() {
  // Starts nothing, since the clips do that; it only silences what is held. The death sound is not
  // in StopAll's list and plays on.
  if (!IsSeen() || Owner->Status.Dead) StopAll();
}

DESCRIBE(CrossCrawlerAnimatorInyector,
         CALLS(StartAttackAnimationEvent, WalkAnimationEvent, TurnAnimationEvent, DeathAnimationEvent,
               PlayCrossCrawlerTurnMoveOne, PlayCrossCrawlerAtkMoveOne, PlayCrossCrawlerAtkMoveTwo))
DESCRIBE(CrossCrawlerAttackBehaviour)

void CrossCrawlerAnimatorInyector::ResetToIdle() {
  // Cleared before the jump to Idle, or the graph could go straight back into the attack.
  Set(AttackParam, false);
  Play("Idle");
}

void CrossCrawlerAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  // The target may have moved behind him during the attack. A dead or stunned crawler must not
  // turn any more.
  if (!Body(animator).Status.Dead && !Body(animator).IsStunt) Behaviour(animator).FaceTarget();
}
