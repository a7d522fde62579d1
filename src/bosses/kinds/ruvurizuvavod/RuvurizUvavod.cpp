/*
 * Carries what surrounds the caster's brain: how a hit is judged, what damage his attacks deal,
 * where he may go, and what is seen and heard. Clips and graph states report here and are passed
 * on to RuvurizUvavodBehaviour, which opens the recovery window, sets the guard and ends the
 * vanishing. In return the behaviour asks for points and drives the animator's flags. The
 * described calls are reached by name, as with StopWind_AUDIO, so renaming one breaks that tie.
 */
#include "bosses/kinds/ruvurizuvavod/RuvurizUvavod.h"

#include <glm/geometric.hpp>

#include "bosses/kinds/ruvurizuvavod/RuvurizUvavodBehaviour.h"
#include "engine/math/Random.h"

static constexpr EntitySound kCasterSounds[] = {
    {"PlayTeleportIn_AUDIO", RuvurizUvavodAudio::RuvurizUvavod_TELEPORT_IN, EntitySound::Motion},
    {"PlayTeleportOut_AUDIO", RuvurizUvavodAudio::RuvurizUvavod_TELEPORT_OUT, EntitySound::Motion},
    {"PlayStartCast_AUDIO", RuvurizUvavodAudio::RuvurizUvavod_CAST, EntitySound::Attack},
    {"PlayStartCastLoop_AUDIO", RuvurizUvavodAudio::RuvurizUvavod_CAST_LOOP, EntitySound::Restarted},
    {"PlayWind_AUDIO", RuvurizUvavodAudio::RuvurizUvavod_WIND, EntitySound::Restarted}};

DESCRIBE(RuvurizUvavod)
DESCRIBE(RuvurizUvavodBalanceImporter,
         FIELDS(MachinegunShooter, LightningAttack, LightningAttackInstant, MagicProjectile, ToxicProjectile))
DESCRIBE(RuvurizUvavodBossfightPoints,
         FIELDS(toxicPointsParent, repositionPointsParent, repositionPoints, midPoints) CALLS(LoadListsFromParents))
DESCRIBE(RuvurizUvavodAnimatorInyector,
         FIELDS(castFXAnimator) CALLS(AnimationEvent_OpenToAttacks, AnimationEvent_CloseAttackWindow,
                                      AnimationEvent_ShortAttackDisplacement, AnimationEvent_MediumAttackDisplacement))
DESCRIBE(RuvurizUvavodAudio,
         CALLS(PlayDeath_AUDIO, StopAll, PlayStopCastLoop_AUDIO, StopWind_AUDIO) DescribeSounds<kCasterSounds>(info);)
DESCRIBE(RuvurizUvavodCastLoopBehaviour)
DESCRIBE(RuvurizUvavodHurtBehaviour)
DESCRIBE(RuvurizUvavodVanishBehaviour)

RuvurizUvavod::RuvurizUvavod() {
  blinkSeconds = 0.07f;
  freezeTimeScale = 0.1f;
  blackAndWhiteSeconds = 0;
}

// The flash comes before the guard is asked, so a blocked hit still shows. An unparriable hit
// skips the guard. A hit that kills stops after the wound, without reaction or time freeze.
void RuvurizUvavod::TakeHit(const Hit& hit) {
  if (Ignores(hit)) return;
  engine::Note("<color=blue> DAMAGE REACHED PONTIFF");
  DamageFlash();
  if (!hit.Unparriable && Blocks(hit)) return;
  TakeWound(hit);
  if (Status.Dead) return;
  React(hit);
  SleepTimeByHit(hit);
}

bool RuvurizUvavod::HurtsByContact() const {
  return BossBody::HurtsByContact() && !Animator->IsName("VANISH") && !Animator->IsName("Gone") &&
         !Animator->IsName("Appear");
}

void RuvurizUvavodBalanceImporter::ApplyLoadedStats() {
  // The base comes first so that the setters below read the damages it has loaded.
  BossDamageTable::ApplyLoadedStats();
  SetMachinegunShooterDamage();
  SetLightningAttackDamage();
  SetLightningAttackInstantDamage();
  SetMagicProjectileDamage();
  SetToxicProjectileDamage();
}

// ---- the places of his arena

engine::Object* RuvurizUvavodBossfightPoints::Missing(const std::string& what) {
  engine::Warn("RuvurizUvavodBossfightPoints has no " + what);
  return nullptr;
}

// Gives the point farthest from the position, measured without depth; of equally far ones, the
// first listed. With points at x 0 and 10 and the player at 7, it is the one at 0.
engine::Object* RuvurizUvavodBossfightPoints::GetPointAwayOfZerizazu(glm::vec2 position) const {
  if (repositionPoints.empty()) return Missing("reposition points");
  const auto distance = [&](const auto& point) { return glm::distance(glm::vec2(point->Position()), position); };
  return *std::ranges::max_element(repositionPoints, {}, distance);
}

engine::Object* RuvurizUvavodBossfightPoints::GetPointInCenter() const {
  if (midPoints.empty()) return Missing("mid points");
  return engine::Random::Pick(midPoints);
}

engine::Object* RuvurizUvavodBossfightPoints::GetRandomToxicPoint() const {
  if (!toxicPointsParent || toxicPointsParent->Children().empty()) return Missing("toxic points");
  const auto points = toxicPointsParent->Children();
  return points[engine::Random::Range(0, int(points.size()))];
}

// Replaces the list set by hand with the parent's children. Their order counts, since lightning is
// tied to the first point. midPoints isn't filled here.
void RuvurizUvavodBossfightPoints::LoadListsFromParents() {
  repositionPoints.assign(repositionPointsParent->Children().begin(), repositionPointsParent->Children().end());
}

// ---- his animator

void RuvurizUvavodAnimatorInyector::Cast(bool on) {
  Set("CASTING", on);
  if (castFXAnimator) castFXAnimator->Set("CASTING", on);
}

// These are two separate flags: appearing sets APPEAR and leaves VANISH as it is.
void RuvurizUvavodAnimatorInyector::Vanish(bool disappear) {
  if (disappear) return Set("VANISH", true);
  Set("APPEAR", true);
}

// The cast effect has an animator of its own, which the base class can't know of, so it is told to
// stop here.
void RuvurizUvavodAnimatorInyector::Death() {
  SpellBossAnimatorInyector::Death();
  if (castFXAnimator) castFXAnimator->Set("CASTING", false);
}

void RuvurizUvavodAnimatorInyector::Hurt() {
  Set("VANISH", false);  // the hit has stopped the reposition that would bring him back
  Flinching::PlayHurt(EntityAnimator);
}

void RuvurizUvavodAnimatorInyector::CancelAll() {
  Cast(false);
  Vanish(false);
  ComboMode(false);
  Set("DEATH", false);
  Set("HURT", false);
}

void RuvurizUvavodAnimatorInyector::AnimationEvent_OpenToAttacks() {
  BehaviourAs<RuvurizUvavodBehaviour>().SetRecovering(true);
}

void RuvurizUvavodAnimatorInyector::AnimationEvent_CloseAttackWindow() {
  BehaviourAs<RuvurizUvavodBehaviour>().SetRecovering(false);
}

void RuvurizUvavodAnimatorInyector::AnimationEvent_ShortAttackDisplacement() {
  BehaviourAs<RuvurizUvavodBehaviour>().AttackDisplacement(0.4f, 2.5f, true);
}

void RuvurizUvavodAnimatorInyector::AnimationEvent_MediumAttackDisplacement() {
  BehaviourAs<RuvurizUvavodBehaviour>().AttackDisplacement(0.5f, 5.5f, true);
}

// ---- his sounds

void RuvurizUvavodAudio::PlayDeath_AUDIO() {
  StopAll();
  PlayOneShotEvent(RuvurizUvavod_DEATH, FxSoundCategory::Damage);
}

// The cast loop is stopped outright, while the wind is given its End parameter and plays its
// ending. PlayDeath_AUDIO calls this first, so that the held loops don't go on under the death
// sound.
void RuvurizUvavodAudio::StopAll() {
  StopHeld(RuvurizUvavod_CAST_LOOP);
  StopWind_AUDIO();
}

// ---- his graph's states

static RuvurizUvavodBehaviour& CasterOf(engine::Animator& animator) {
  return animator.Host().NeedAbove<RuvurizUvavodBehaviour>();
}

// Guarding follows the graph's state rather than the spell's sequence, so an interrupted cast
// drops the guard on leaving the state.
void RuvurizUvavodCastLoopBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  CasterOf(animator).OnEnterCast();
}

void RuvurizUvavodCastLoopBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  CasterOf(animator).OnExitCast();
}

// Disappear waits frame by frame for this call; without it a reposition would not go on.
void RuvurizUvavodVanishBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  CasterOf(animator).OnVanishEnds();
}
