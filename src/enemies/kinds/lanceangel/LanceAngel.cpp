/*
 * Sets up the lance angel, places it above the ground and ties its clips to its behaviour. OnAwake
 * collects the parts that hang below the body and leaves the behaviour off until the player
 * spawns. The first update moves the angel to its starting height. During an attack the injector
 * sets the parameters of the graph, and an event in a clip calls back to the behaviour to begin
 * the dash.
 */
#include "enemies/kinds/lanceangel/LanceAngel.h"

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/kinds/lanceangel/LanceAngelBehaviour.h"
#include "engine/math/Spline.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(LanceAngel)

LanceAngel::LanceAngel() { hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death, HitStep::React, HitStep::Flash}; }

void LanceAngel::OnAwake() {
  Enemy::OnAwake();
  Spline = Host().GetBelow<engine::Spline>();
  DashAttack = Host().GetBelow<BossDashAttack>();
  GhostSprites = Host().GetBelow<GhostTrailGenerator>();
  MotionLerper = Host().GetBelow<::MotionLerper>();
  EnemyBehaviour->SetEnabled(false);
}

void LanceAngel::OnPlayerSpawn(Zerizazu&) { EnemyBehaviour->SetEnabled(true); }

void LanceAngel::OnUpdate() {
  // The exchange returns the old value and sets the flag, so the angel is placed in the first
  // update and left alone in later ones.
  if (!std::exchange(Landing, true)) SetPositionAtStart();
}

void LanceAngel::SetPositionAtStart() {
  constexpr float kReach = 5;
  const engine::Hit floor = ProbeGround(Position(), kReach, EnemyBehaviour->BlockLayerMask);
  const float height = Need<LanceAngelBehaviour>().StartHeightPosition;
  // Brings it to StartHeightPosition above the floor. With a height of 4 and the floor 3 units
  // below, it rises by 1; with the floor 4.5 below, it sinks by 0.5. If no floor lies within 5
  // units, the distance counts as 0 and it rises by the full 4.
  SetPosition(Position() + glm::vec3(0, height - (floor ? floor.distance : 0), 0));
}

DESCRIBE(LanceAngelAnimatorInjector, CALLS(AnimationEvent_OnStopReposition, AnimationEvent_DisposeEntity))

void LanceAngelAnimatorInjector::AttackStart() {
  Set("ATTACK_START", true);
  // Stays set until StopAttack clears it.
  Set("ATTACKING", true);
}

void LanceAngelAnimatorInjector::Death() {
  // An angel killed in mid-attack would otherwise carry ATTACKING into its death.
  StopAttack();
  EnemyAnimatorInyector::Death();
}

void LanceAngelAnimatorInjector::AnimationEvent_OnStopReposition() { BehaviourAs<LanceAngelBehaviour>().Dash(); }

static constexpr EntitySound kSounds[] = {{"PlayFlap", LanceAngelAudio::FlyEventKey, EntitySound::Motion, true},
                                          {"PlayAttack", LanceAngelAudio::AttackEventKey, EntitySound::Restarted},
                                          {"StopAttack", LanceAngelAudio::AttackEventKey, EntitySound::Stopped},
                                          {"SetAttackParam", LanceAngelAudio::AttackEventKey, EntitySound::Moves},
                                          {"PlayDeath", LanceAngelAudio::DeathEventKey, EntitySound::Damage}};
// The three attack operations share one key, so they restart, adjust and stop the same sound.
DESCRIBE(LanceAngelAudio, DescribeSounds<kSounds>(info);)
