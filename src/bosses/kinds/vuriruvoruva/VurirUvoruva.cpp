/*
 * Gives the elder brother his body, sounds and damage, and plays the decoy that opens his fight.
 * The body lands him on its first update. The sounds are a table of named operations around one
 * held attack sound, which most of the others cut off. The decoy smashes twice, leaps out of the
 * picture, and on the way up tells the real boss to jump in.
 */
#include "bosses/kinds/vuriruvoruva/VurirUvoruva.h"

#include "bosses/kinds/vuriruvoruva/VurirUvoruvaBehaviour.h"
#include "camera/CameraManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "engine/picture/RigShaker.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PlatformCharacterController.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(VurirUvoruva, FIELDS(showBossDeathEffect))
DESCRIBE(VurirUvoruvaAnimatorInyector,
         FIELDS(blockCollider) CALLS(AnimEvent_ActivateBarrier, AnimEvent_DeactivateBarrier))
DESCRIBE(DummyEnemy)

VurirUvoruva::VurirUvoruva() {
  blinkSeconds = 0.15f;
  blackAndWhiteSeconds = 1.5f;
}

void VurirUvoruva::OnAwake() {
  BossBody::OnAwake();
  // A length of 0 leaves out the black and white screen. The constructor has set 1.5 seconds
  // before this.
  if (!showBossDeathEffect) blackAndWhiteSeconds = 0;
}

void VurirUvoruva::OnUpdate() {
  // Sets Landing and tests its old value at once, so he is placed only on an update that finds it
  // false, not on every frame.
  if (!std::exchange(Landing, true)) SetPositionAtStart();
}

void VurirUvoruva::SetPositionAtStart() {
  LandByController();
  Controller->PlatformCharacterPhysics().SetGravityScale(1);
}

// ---- his sounds

static constexpr const char* kAttack = "VurirUvoruvaAttack";
// Clips and code call these by operation name, so a renamed one must be changed there too.
// PlayDummyJump shares its key with PlayJump but lacks onlyIfSeen, because the decoy plays it
// through his audio while he himself is still hidden.
static constexpr EntitySound kSounds[] = {
    {.operation = "PlayAttack", .key = "VurirUvoruvaAttack", .use = EntitySound::Restarted, .evenIfUnseen = true},
    {"SetAttackMoveParam", kAttack, EntitySound::Moves},
    {"StopAttack", kAttack, EntitySound::Stopped},
    {"StopAll", kAttack, EntitySound::Stopped},
    {.operation = "PlayJump",
     .key = "VurirUvoruvaJump",
     .use = EntitySound::Motion,
     .onlyIfSeen = true,
     .stops = kAttack},
    {.operation = "PlayDummyJump", .key = "VurirUvoruvaJump", .use = EntitySound::Motion, .stops = kAttack},
    {.operation = "PlayJumpLanding", .key = "VurirUvoruvaLanding", .use = EntitySound::Motion, .stops = kAttack},
    {.operation = "PlayDeath", .key = "VurirUvoruvaDeath", .use = EntitySound::Motion, .stops = kAttack}};
DESCRIBE(VurirUvoruvaAudio, CALLS(PlayAttackMove2, PlayAttackMove3) DescribeSounds<kSounds>(info);)

void VurirUvoruvaAudio::PlayAttackMove2() { Held(kAttack).SetParameter(MoveParameterKey, 1); }
// Moves the held attack sound on to its next part: PlayAttackMove2 sets 1, this sets 2. PlayAttack
// has to start the sound first.
void VurirUvoruvaAudio::PlayAttackMove3() { Held(kAttack).SetParameter(MoveParameterKey, 2); }

void VurirUvoruvaAudio::OnUpdate() {
  // The attack sound is held and would outlast him if he died in the middle of a swing.
  if (Owner->Status.Dead) StopHeld(kAttack);
}

// ---- his strength

DESCRIBE(VurirUvoruvaBalanceImporter, FIELDS(CorpsesSummonAttack, MaceSummonAttack))

void VurirUvoruvaBalanceImporter::ApplyLoadedStats() {
  if (auto* jump = Host().GetBelow<BossJumpAttack>()) jump->SetDamage(GetLightAttackDamage());
  // The summoner keeps the amount for the areas that it spawns. Either summoner may be left empty.
  if (CorpsesSummonAttack) CorpsesSummonAttack->SpawnedAreaAttackDamage = GetMediumAttackDamage();
  if (MaceSummonAttack) MaceSummonAttack->SpawnedAreaAttackDamage = GetMediumAttackDamage();
  // Touching him hurts alike whichever attack is running, so each attack gets the same contact
  // damage beside its own amount.
  for (EnemyAttack* attack : Host().GetAllBelow<EnemyAttack>()) {
    attack->ContactDamageAmount = float(GetContactDamage());  // in case it has not started yet
    attack->SetContactDamage(attack->ContactDamageAmount);
  }
}

// ---- his decoy

DESCRIBE(VurirUvoruvaIntroDummy, FIELDS(animator, elderBro, elderBroAudio)
                                     CALLS(TriggerIntro, PlayJump, PlayAttack, PlayAttackMove2, PlayAttackMove3,
                                           AnimEvent_ActivateBarrier, AnimEvent_DeactivateBarrier))

engine::Sequence VurirUvoruvaIntroDummy::Intro() {
  // The two rounds take 2.3 and 2.9 seconds, so the crouch for the leap begins after 5.2, and the
  // rise 0.7 later.
  constexpr float kRestsAfterSmashes[] = {1, 1.6f};
  constexpr float kLeapHeight = 12, kLeapSeconds = 0.8f;
  for (const float rest : kRestsAfterSmashes) {
    animator->SetTrigger("PREPARATION");
    co_await engine::Seconds(1);
    animator->SetTrigger("SMASH");
    co_await engine::Seconds(0.3f);
    ShakeWave();
    co_await engine::Seconds(rest);
  }
  animator->Set("MID-AIR", true);
  co_await engine::Seconds(0.7f);
  // The tween runs beside this coroutine, which waits 0.1 and then 0.8 seconds more, so the rise
  // is over before the decoy is switched off.
  engine::Tween::MoveY(Host(), Position().y + kLeapHeight, kLeapSeconds, {.ease = engine::Ease::OutCubic});
  co_await engine::Seconds(0.1f);
  // He waits for this in his own intro. It comes early in the rise, so that his crouch overlaps
  // with the leap.
  elderBro->IntroJump();
  co_await engine::Seconds(kLeapSeconds);
  // Must stay last, since the coroutine runs on this very object.
  Host().SetActive(false);
}

void VurirUvoruvaIntroDummy::ShakeWave() const {
  // In a scene without a camera manager the smash has no wave and no shake.
  if (!CameraManager::Instance) return;
  CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 0.7f, 0.3f, 2);
  CameraManager::Instance->RigShake->Shake(
      {.seconds = 0.5f, .strength = {0, -1}, .vibrato = 12, .randomness = 0.2f, .smoothness = 0});
}
