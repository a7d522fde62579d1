/*
 * Runs the fight of a boss who casts spells while a separate sword entity slashes and plunges for
 * him. OnAwake ties attack ids to their sequences, and OnStart subscribes to the sword's events.
 * Candidates filters the ids for the next launch and also revives the sword once its countdown has
 * run out. The sword's destruction opens the mask through the animator, and the mask callbacks
 * switch his guard. Intro brings the sword in, and Dying cuts the link to it before a timed
 * collapse.
 */
#include "bosses/kinds/pontiffgiant/PontiffGiantBehaviour.h"

#include "bosses/kinds/pontiffgiant/PontiffGiant.h"
#include "bosses/kinds/pontiffgiant/PontiffSwordBehaviour.h"
#include "camera/CameraManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossMachinegunShooter.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/picture/RigShaker.h"
#include "engine/scene/Time.h"
#include "screen/ShockwaveManager.h"
#include "world/platforms/AshPlatform.h"

DESCRIBE(PontiffGiantBehaviour, FIELDS(sword, lightningAreas, magicShockwave, beamAttack, machineGuns, bossfightPoints,
                                       ashPlatformManager, swordMagic, deathEffectAnim, maxSwordDeathTime))

void PontiffGiantBehaviour::OnAwake() {
  onePhaseAtEachHit = true;
  AddAttack(SLASH, &PontiffGiantBehaviour::Slash);
  AddAttack(DOUBLE_SLASH, &PontiffGiantBehaviour::DoubleSlash);
  AddAttack(PLUNGE, &PontiffGiantBehaviour::Plunge);
  AddAttack(CAST_FIRE, &PontiffGiantBehaviour::CastFire);
  AddAttack(CAST_TOXIC, &PontiffGiantBehaviour::CastToxic);
  AddAttack(CAST_LIGHTNING, &PontiffGiantBehaviour::CastLightning);
  AddAttack(CAST_MAGIC, &PontiffGiantBehaviour::CastMagic);
  AddAttack(BEAM_ATTACK_1, &PontiffGiantBehaviour::BeamsOutwards);
  AddAttack(BEAM_ATTACK_2, &PontiffGiantBehaviour::BeamsInwards);
  // The sword attacks, the lightning and both beams are registered above but aren't in this
  // starting set, so Candidates can't offer them until they are added to it.
  currentlyAvailableAttacks = {CAST_FIRE, CAST_MAGIC, CAST_TOXIC};
}

void PontiffGiantBehaviour::OnStart() {
  constexpr int kCopies = 3;
  Entity->IsGuarding = true;
  sword->OnSwordDestroyed.Add(this, &PontiffGiantBehaviour::OnSwordDestroyed);
  sword->OnPlungeFinished.Add(this, &PontiffGiantBehaviour::OnSwordPlungeFinished);
  // The sword reports a slash as finished both when the swing ends and when a guard has thrown it
  // back, so this flag is cleared in either case.
  sword->OnSlashFinished.Add(this, [this] { _swordSlashes = false; });
  ClaimSigns(kCopies);
  _swordMagic.Claim(swordMagic, kCopies);
}

PontiffGiantAnimatorInyector& PontiffGiantBehaviour::Driver() const {
  // The cast is unchecked: the entity must carry a PontiffGiantAnimatorInyector.
  return static_cast<PontiffGiantAnimatorInyector&>(*Entity->AnimatorInyector);
}

engine::Sequence PontiffGiantBehaviour::Intro() {
  ActivateCollisions(false);
  Driver().IntroBlend();
  SetAnimator("INTRO", true);
  co_await engine::Seconds(introSeconds);
  StartBehaviour();
  ActivateCollisions(true);
  sword->EnableBehaviourOnLoad = true;  // before, it would follow the player out into the porch
  // Reviving also switches on the sword's damage collider, which has been off since it awoke. The
  // flag above has to be set by then.
  sword->Entity->Revive();
  ashPlatformManager->Activate();
  restSeconds = 1.5f;
}

std::vector<int> PontiffGiantBehaviour::Candidates() {
  // The countdown is only looked at here, so the sword comes back at the first choice of an attack
  // after zero, not at zero itself.
  if (_swordRevivalCounter && *_swordRevivalCounter <= 0) ReviveSword();
  std::vector<int> attacks = currentlyAvailableAttacks;
  // A sword revived just above still counts as destroyed until it has flown back, so its attacks
  // are left out of this choice too.
  if (IsSwordDestroyed())
    std::erase_if(attacks, [](int attack) { return attack == SLASH || attack == DOUBLE_SLASH || attack == PLUNGE; });
  // Avoids a repeat: after CAST_MAGIC, the starting set leaves CAST_FIRE and CAST_TOXIC. A single
  // remaining attack is kept even if it was the last one, so the list doesn't become empty here.
  if (attacks.size() > 1) RemoveFirst(attacks, lastAttack);
  return attacks;
}

// ---- the sword and the mask

bool PontiffGiantBehaviour::IsSwordDestroyed() const {
  return sword->currentSwordState == PontiffSwordBehaviour::SWORD_STATES::DESTROYED;
}

void PontiffGiantBehaviour::OnSwordDestroyed() {
  Driver().Open(true);
  // An attack may be waiting for the sword, whose death kills the tweens that would have reported
  // its end.
  StopSequences();
  _swordRevivalCounter = maxSwordDeathTime;
  StartWaitingPeriod(1.5f);
}

void PontiffGiantBehaviour::OnUpdate() {
  // Time outside the fighting state doesn't count towards the revival.
  if (_swordRevivalCounter && IsFighting()) *_swordRevivalCounter -= engine::Time::delta;
}

// It starts no waiting period: Candidates, which calls it, returns the attacks for the next launch.
void PontiffGiantBehaviour::ReviveSword() {
  _swordRevivalCounter.reset();
  Driver().Open(false);
  sword->Entity->Revive();
  lastAttack = REVIVE_SWORD;
}

void PontiffGiantBehaviour::OnMaskOpened() {
  Entity->IsGuarding = false;
  ashPlatformManager->heightLimitOn = false;
}

// Doesn't set heightLimitOn again, so the high platforms go on appearing.
void PontiffGiantBehaviour::OnMaskClosed() {
  Entity->IsGuarding = true;
  ashPlatformManager->heightLimitOn = false;
}

// ---- his death

static void ShakePit(float seconds, glm::vec2 strength, int vibrato) {
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake({.seconds = seconds,
                                            .strength = strength,
                                            .vibrato = vibrato,
                                            .randomness = 0.25f,
                                            .smoothness = 0.04f,
                                            .realTime = true});
}

engine::Sequence PontiffGiantBehaviour::Dying() {
  constexpr float kCollapseSeconds = 3;
  for (const auto& gun : machineGuns) gun->StopMachinegun();
  StopBehaviour();
  // Must come before the Kill below. Otherwise the sword's death would run OnSwordDestroyed, which
  // opens the mask, stops this behaviour's sequences and starts a waiting period in the middle of
  // his death.
  sword->OnSwordDestroyed.Remove(this, &PontiffGiantBehaviour::OnSwordDestroyed);
  if (!sword->IsDead()) sword->Entity->Kill();
  ashPlatformManager->Deactivate();
  co_await engine::Seconds(1);

  Driver().Death();
  if (CameraManager::Instance)
    CameraManager::Instance->ShockwaveManager->Shockwave(Entity->DamageArea->Position(), 2.2f, 0.3f, 1.8f);
  co_await engine::Seconds(1);
  ShakePit(0.3f, {1.3f, 0}, 16);
  co_await engine::Seconds(2);
  ShakePit(0.3f, {1.3f, 0}, 16);
  co_await engine::Seconds(1);

  // The waits above add up to 5 seconds, and the last shake lasts as long as the wait after it, so
  // the whole sequence takes 8.
  ShakePit(kCollapseSeconds, {1.3f, 1.5f}, 120);
  if (laterLooks) laterLooks->SetActive(false);
  deathEffectAnim->SetTrigger("TRIGGER");
  co_await engine::Seconds(kCollapseSeconds);
}
