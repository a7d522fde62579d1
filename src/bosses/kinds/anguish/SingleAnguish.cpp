/*
 * Passes the hits on a body to its listeners as an event, with a blink and a short sleep as the
 * only effects here, and names the sounds that its behaviour plays.
 */
#include "bosses/kinds/anguish/SingleAnguish.h"

#include "bosses/kinds/anguish/SingleAnguishBehaviour.h"

DESCRIBE(SingleAnguish)

SingleAnguish::SingleAnguish() {
  UseHealthBar = false;
  blinkSeconds = 0.2f;
}

void SingleAnguish::OnAwake() {
  Enemy::OnAwake();
  Behaviour = Get<SingleAnguishBehaviour>();
  autonomousAgent = Get<Tolvan::SteeringBehaviors::AutonomousAgent>();
  arriveBehaviour = Get<Tolvan::SteeringBehaviors::Arrive>();
}

// Looks the behaviour up itself, so it does not depend on OnAwake having filled Behaviour.
void SingleAnguish::SetPath(engine::Spline* s) { Need<SingleAnguishBehaviour>().SetPath(s); }

void SingleAnguish::TakeHit(const Hit& hit) {
  OnSingleAnguishDamaged(*this, hit);
  ShowBlink();
  SleepTimeByHit(hit);
}

void SingleAnguish::Kill() {
  Enemy::Kill();
  engine::Note("KILL OVERRIDE");
  // Dealt as a wound, since TakeHit would only pass it on. The behaviour enters its death only if
  // this really left the body dead.
  TakeWound({.DamageAmount = 9999});
  if (Status.Dead) Behaviour->Death();
}

// ---- its sounds

static constexpr const char* kFlyingMace = "AnguishThrow";
// The mace shares its key constant with StopMace, which must find the same held sound to end it.
static constexpr EntitySound kBodySounds[] = {{"PlayLanceCharge", "LanceChargeKey", EntitySound::Attack},
                                              {"PlayLanceShot", "LanceShotKey", EntitySound::Attack},
                                              {"PlaySpawn", "SpawnEventKey", EntitySound::Attack},
                                              {"PlayAppear", "AnguishAppear", EntitySound::Motion},
                                              {"PlayMace", kFlyingMace, EntitySound::Restarted}};
DESCRIBE(SingleAnguishAudio, CALLS(StopMace) DescribeSounds<kBodySounds>(info);)

void SingleAnguishAudio::StopMace() { Held(kFlyingMace).SetParameter("End", 1); }
