/*
 * Runs the caster's fight around his spells: it registers the attacks, narrows the choice of the
 * next, moves him about the arena and answers hits. The last attack and the last reposition point
 * are the memory behind the choice, so a reposition also settles whether lightning may follow.
 * Vanishing waits for the animator to report back through OnVanishEnds. A hit that gets through
 * Damage stops the running sequence, then leads to a short stagger or to a reposition.
 */
#include "bosses/kinds/ruvurizuvavod/RuvurizUvavodBehaviour.h"

#include "bosses/kinds/ruvurizuvavod/RuvurizUvavod.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "engine/picture/Material.h"
#include "engine/picture/Particles.h"
#include "engine/tween/Tween.h"
#include "world/areas/WindAreaEffect.h"

DESCRIBE(RuvurizUvavodBehaviour::RuvurizUvavodAttackConfig, FIELDS(attackType, waitingSecondsAfterAttack))
DESCRIBE(RuvurizUvavodBehaviour::MaterialsBySpellType, FIELDS(spellType, mat))
DESCRIBE(RuvurizUvavodBehaviour,
         FIELDS(lightningAttack, fireMachineGun, bossfightPoints, windArea, ashChargerSpawn, castLoopFx, endingPanel,
                matsBySpell, endingParticles, castSignOffsetDistance, attackLapses, ashChargerSpawnLapse, vanishSeconds,
                maxHitsInRecovery, toxicOrbBounceBackOffset)
             CALLS(CheckAshChargerSpawn, StopAllMachineGuns, IsRecovering, SetRecovering))

void RuvurizUvavodBehaviour::OnAwake() {
  _ghostTrail = Host().GetBelow<GhostTrailGenerator>();
  AddAttack(REPOSITION, &RuvurizUvavodBehaviour::Reposition);
  AddAttack(REPOSITION_MID, &RuvurizUvavodBehaviour::RepositionMid);
  AddAttack(CAST_FIRE, &RuvurizUvavodBehaviour::CastFire);
  AddAttack(CAST_TOXIC, &RuvurizUvavodBehaviour::CastToxic);
  AddAttack(CAST_LIGHTNING, &RuvurizUvavodBehaviour::CastLightning);
  AddAttack(CAST_MAGIC, &RuvurizUvavodBehaviour::CastMagic);
  // Lightning and both repositions are registered above but are not in this first list of choices.
  currentlyAvailableAttacks = {CAST_FIRE, CAST_MAGIC, CAST_TOXIC};
}

RuvurizUvavodAnimatorInyector& RuvurizUvavodBehaviour::Driver() const {
  return static_cast<RuvurizUvavodAnimatorInyector&>(*Entity->AnimatorInyector);
}

engine::Sequence RuvurizUvavodBehaviour::Intro() {
  ActivateCollisions(false);
  co_await SpellBossBrain::Intro();
  StartBehaviour();
  ActivateCollisions(true);
}

engine::Sequence RuvurizUvavodBehaviour::Dying() {
  constexpr engine::Ease kSoftly = engine::Ease::InOutQuad;
  StopAllMachineGuns();
  engine::Tween::Complete(Host());
  if (laterLooks) laterLooks->SetActive(false);
  EnemyBehaviour::Death();
  endingParticles->Play();
  co_await engine::Tween::Alpha(*endingPanel, 0.3f, 1, {.ease = kSoftly});
  engine::Tween::Alpha(*endingPanel, 0.9f, 2,
                       {.ease = kSoftly, .loops = engine::kEndless, .loopType = engine::LoopType::Yoyo});
  co_await engine::Seconds(2.2f);
  // The pulse has no end of its own, so it must be killed before the fade to 0, or both would set
  // the panel's alpha.
  engine::Tween::Kill(*endingPanel);
  engine::Tween::Alpha(*endingPanel, 0, 1.2f);
  endingParticles->Stop();
  co_await engine::Seconds(1.2f);
}

void RuvurizUvavodBehaviour::StopAllMachineGuns() { fireMachineGun->StopMachinegun(); }

// ---- choosing

std::vector<int> RuvurizUvavodBehaviour::Candidates() {
  // This is a copy, so what is removed below is back for the next choice. After CAST_FIRE, the
  // first list leaves magic and toxic.
  std::vector<int> attacks = currentlyAvailableAttacks;
  if (lastAttack == REPOSITION || lastAttack == REPOSITION_MID) {
    Narrate("<color=green> LAST ATTACK WAS REPOSITION, REMOVING THEM");
    RemoveFirst(attacks, REPOSITION);
    RemoveFirst(attacks, REPOSITION_MID);
  } else {
    RemoveFirst(attacks, lastAttack);
  }
  const auto& points = bossfightPoints->repositionPoints;
  // Lightning needs him at the first reposition point, compared as an object, not by place. The
  // empty test comes first because front() needs an entry.
  if (points.empty() || _lastRepositionPoint.Get() != points.front().Get()) RemoveFirst(attacks, CAST_LIGHTNING);
  return attacks;
}

float RuvurizUvavodBehaviour::DrawWait() {
  constexpr float kAfterIntro = 0.1f;
  if (CurrentStage() == Stage::Intro) return kAfterIntro;
  for (const RuvurizUvavodAttackConfig& lapse : attackLapses)
    if (lastAttack == lapse.attackType) return lapse.waitingSecondsAfterAttack;
  return 0;
}

void RuvurizUvavodBehaviour::OnComboMode(bool on) { Driver().ComboMode(on); }

void RuvurizUvavodBehaviour::OnInterrupted() {
  windArea->SetMinForce();
  Entity->Sound("StopWind_AUDIO");
}

void RuvurizUvavodBehaviour::CancelCombo() {
  Driver().CancelAll();
  SpellBossBrain::CancelCombo();
}

// ---- vanishing

engine::Sequence RuvurizUvavodBehaviour::Reposition() {
  ActivateCollisions(false);
  co_await Disappear();
  co_await engine::Seconds(vanishSeconds);
  // The point is chosen after the wait, so it is far from where the player stands now, not from
  // where he stood when the vanishing began.
  _lastRepositionPoint = bossfightPoints->GetPointAwayOfZerizazu(PlayerPosition());
  MoveTo(_lastRepositionPoint);
  EndReposition();
}

engine::Sequence RuvurizUvavodBehaviour::RepositionMid() {
  _lastRepositionPoint = bossfightPoints->GetPointInCenter();
  co_await Disappear();
  MoveTo(_lastRepositionPoint);
  co_await engine::Seconds(vanishSeconds);
  EndReposition();
}

engine::Sequence RuvurizUvavodBehaviour::Disappear() {
  Driver().Vanish(true);
  // Raised here, and cleared by OnVanishEnds when the animator leaves its vanish state.
  _waitingForAnimationFinish = true;
  while (_waitingForAnimationFinish) co_await engine::NextFrame();
  Narrate("<color=yellow>Melee animation ended</color>");
  LookAtZerizazu();
}

void RuvurizUvavodBehaviour::MoveTo(engine::Object* point) {
  // An empty list of points gives null, and then he reappears where he was.
  if (point) SetPosition(glm::vec3(glm::vec2(point->Position()), 0));
}

void RuvurizUvavodBehaviour::EndReposition() {
  LookAtZerizazu();
  Driver().Vanish(false);
  ActivateCollisions(true);
}

// ---- being hit

void RuvurizUvavodBehaviour::OnEnterCast() { Entity->IsGuarding = true; }
void RuvurizUvavodBehaviour::OnExitCast() { Entity->IsGuarding = false; }

void RuvurizUvavodBehaviour::Damage() {
  constexpr float kStaggerSeconds = 1;
  if (HasFlinchedOut()) return;
  StopSequences();
  Driver().Hurt();
  engine::Tween::Complete(Host());
  LookAtZerizazu();
  Driver().Cast(false);
  // Cast(false) only sets animator flags; the guard itself drops when the cast state is left, so
  // it can still be read here to choose the longer step.
  BackDisplacement(0.3f, Entity->IsGuarding ? 1.2f : 0.4f);
  Narrate("HURT //" + std::to_string(_currentRecoveryHits) + " // Recovering = " + (_recovering ? "TRUE" : "FALSE"));
  // The limit is asked again after counting. If it is three, the first two hits stagger him for 1
  // second and the third sends him to REPOSITION. Further hits return at the top until the count
  // is reset.
  ++_currentRecoveryHits;
  if (!HasFlinchedOut()) return StartWaitingPeriod(kStaggerSeconds);
  StartAttackAction();
  LaunchReaction(REPOSITION);
}

void RuvurizUvavodBehaviour::OnHitReactionAnimationCompleted() {
  Narrate("HIT REACTION COMPLETED. RECOVERING FALSE");
  Flinching::OnHitReactionAnimationCompleted();
}

// A negative displacement moves him against his facing. Contact damage stays off until
// AfterDisplacement, and the way is clamped before the tween starts so that he keeps within the
// fight's bounds.
void RuvurizUvavodBehaviour::AttackDisplacement(float duration, float displacement, bool trail) {
  SetGhostTrail(trail);
  Entity->DamageByContact = false;
  const glm::vec2 way = ClampToFightBoundaries({GetDirFromOrientation() * displacement, 0});
  engine::Tween::Move(
      Host(), glm::vec2(Position()) + way, duration,
      {.ease = engine::Ease::OutQuad, .onComplete = {this, &RuvurizUvavodBehaviour::AfterDisplacement}});
}

void RuvurizUvavodBehaviour::AfterDisplacement() {
  Entity->DamageByContact = true;
  SetGhostTrail(false);
}

void RuvurizUvavodBehaviour::SetGhostTrail(bool on) {
  if (_ghostTrail) _ghostTrail->EnableGhostTrail = on;
}
