/*
 * Registers the parts of a walking enemy and ties her held sounds to what she is doing. The table
 * links callable names to sound events and to the way each is handled. One more sound is kept up
 * by the audio part's own update while she is seen and alive, and the state behaviours stop the
 * sounds of an attack or a turn when that state is left.
 */
#include "enemies/tree/nun/Nun.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(Nun)
DESCRIBE(NunBehaviour)
DESCRIBE(NunAttack)
DESCRIBE(NunWeapon)
DESCRIBE(NunAnimatorInyector)
DESCRIBE(NunDeathBehaviour)

// ---- sounds

static constexpr EntitySound kSounds[] = {
    {"PlayWalk", "NunWalk", EntitySound::Motion},      {"PlayAttack", "NunAttack", EntitySound::Held},
    {"StopAttack", "NunAttack", EntitySound::Stopped}, {"SetAttackParam", "NunAttack", EntitySound::Moves},
    {"PlayTurnAround", "NunTurn", EntitySound::Held},  {"StopTurnAround", "NunTurn", EntitySound::Stopped},
    {"PlayDeath", "NunDeath", EntitySound::Death}};
DESCRIBE(NunAudio, DescribeSounds<kSounds>(info);)

void NunAudio::OnUpdate() {
  engine::EventInstance& censer = Held("NunBotafumeiro");
  if (!IsSeen() || Owner->Status.Dead) return StopEvent(censer);
  PlayEvent(censer, "NunBotafumeiro");
  UpdateEvent(censer);
}

void NunAudio::Gone() { StopEvent(Held("NunBotafumeiro")); }

// ---- states

DESCRIBE(NunAttackBehaviour)
DESCRIBE(NunTurnAroundBehaviour)

static void Stop(engine::Animator& animator, std::string_view sound) {
  if (auto* audio = animator.Get<NunAudio>()) audio->StopHeld(sound);
}

void NunAttackBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  GenericEnemyAttackBehaviour::OnStateExit(animator, state);
  if (Core::Logic->Zerizazu) Body(animator).EnemyBehaviour->LookAtTarget(Core::Logic->Zerizazu->Position());
  // Stopped on leaving the state, so the sound ends even if the clip never got as far as its
  // StopAttack call.
  Stop(animator, "NunAttack");
}

void NunTurnAroundBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo& state) {
  EnemyTurnBehaviour::OnStateExit(animator, state);
  Stop(animator, "NunTurn");
}
