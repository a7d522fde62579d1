/*
 * Adapts a tree-driven enemy to a swung censer: what her hits are like, what death and the
 * player's death do to a swing, and how her sounds run. The table ties named operations to event
 * keys. Held sounds are stopped again when their animation state is left, whereas the censer's
 * loop is governed every frame by whether she is seen and alive.
 */
#include "enemies/kinds/nun/Nun.h"

DESCRIBE(Nun)
DESCRIBE(NunBehaviour)
DESCRIBE(NunAttack)
DESCRIBE(NunAnimatorInyector, CALLS(SpawnOilPuddle))

void NunBehaviour::Death() {
  TreeWalkerBehaviour::Death();
  // Switching the area off keeps a swing under way from hitting after she is dead. She may have no
  // attack or no area, hence both tests.
  if (auto* attack = Host().GetBelow<NunAttack>(); attack && attack->AttackArea)
    attack->AttackArea->Host().SetActive(false);
}

// A censer that has not begun to fall sinks again.
void NunBehaviour::OnPlayerDead() {
  constexpr float kFalls = 0.5f;  // in the clip of her attack
  const engine::StateInfo state = Entity->Animator->State();
  // At 0.3 the censer is lowered; from 0.5 on the swing runs its course.
  if (state.IsName("Attack") && state.time < kFalls) Entity->Animator->Play("Lower");
}

Hit NunAttack::WeaponHit() const {
  Hit hit = MakeHit();
  hit.Unnavoidable = true;
  return hit;
}

// ---- sounds

static constexpr EntitySound kSounds[] = {{"PlayWalk", NunAudio::WalkEventKey, EntitySound::Motion},
                                          {"PlayAttack", NunAudio::AttackEventKey, EntitySound::Held},
                                          {"StopAttack", NunAudio::AttackEventKey, EntitySound::Stopped},
                                          {"SetAttackParam", NunAudio::AttackEventKey, EntitySound::Moves},
                                          {"PlayTurnAround", NunAudio::TurnEventKey, EntitySound::Held},
                                          {"StopTurnAround", NunAudio::TurnEventKey, EntitySound::Stopped}};
DESCRIBE(NunAudio, DescribeSounds<kSounds>(info); CALLS(PlayDeath, PlayBotafumeiro, UpdateBotafumeiro, StopBotafumeiro))

void NunAudio::PlayDeath() {
  PlayOneShotEvent(DeathEventKey, FxSoundCategory::Damage);
  CutEvent(Held(AttackEventKey));
}

void NunAudio::OnUpdate() {
  if (!IsSeen() || Owner->Status.Dead) return StopBotafumeiro();
  // A reference to the held slot, so the second test sees what PlayBotafumeiro has just put there,
  // and panning is skipped if nothing started.
  engine::EventInstance& censer = Held(NunBotafumeiroEventKey);
  if (!censer) PlayBotafumeiro();
  if (censer) SetPanning(censer);
}

// ---- states

DESCRIBE(NunAttackBehaviour)
DESCRIBE(NunTurnAroundBehaviour)

static void Stop(engine::Animator& animator, std::string_view sound) {
  if (auto* audio = animator.Get<NunAudio>()) audio->StopHeld(sound);
}

void NunAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  // The base class finishes the attack first; only then is she turned.
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  Behaviour(animator).FaceTarget();
  Stop(animator, NunAudio::AttackEventKey);
}

void NunTurnAroundBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateExit(animator, state);
  Stop(animator, NunAudio::TurnEventKey);
}
