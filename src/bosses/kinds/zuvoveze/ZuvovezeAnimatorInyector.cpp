/*
 * Links her animation graphs with her brain in both directions. The brain calls the setters, which
 * write parameters; the clips call the AnimationEvent methods, which open and close the slashes,
 * the recovery window and the shield, or move her and shake the screen. The state behaviours
 * report to the brain when a state is left, and for the guard also when it is entered. At the end
 * stand the sounds her clips may call, and a list of the events that a timeline object swallows.
 */
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"

#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/framework/EnemyStates.h"
#include "engine/scene/Time.h"

DESCRIBE(ZuvovezeAnimatorInyector,
         CALLS(AnimationEvent_UpwardsSlashStarts, AnimationEvent_UpwardsSlashEnds, AnimationEvent_DownwardsSlashStarts,
               AnimationEvent_DownwardsSlashEnds, AnimationEvent_OpenToAttacks, AnimationEvent_CloseAttackWindow,
               AnimationEvent_SetShieldedOn, AnimationEvent_SetShieldedOff, AnimationEvent_LightScreenShake,
               AnimationEvent_HeavyScreenShake, AnimationEvent_ShortAttackDisplacement,
               AnimationEvent_MediumAttackDisplacement, AnimationEvent_SlashProjectile))

ZuvovezeBehaviour& ZuvovezeAnimatorInyector::Brain() const { return BehaviourAs<ZuvovezeBehaviour>(); }

// Sets both parameters in one call, so that neither waits for a later event.
void ZuvovezeAnimatorInyector::DeathBackflip() {
  Backflip();
  Death();
}

void ZuvovezeAnimatorInyector::UpwardsSlash() {
  engine::Note("Setting trigger Upward Slash");
  Set("UPWARDS_SLASH", true);
}

void ZuvovezeAnimatorInyector::DownwardsSlash() {
  engine::Note("Setting trigger Downward Slash");
  Set("DOWNWARDS_SLASH", true);
}

// Plays the state directly instead of setting a parameter, so CancelAll has nothing to clear for
// it.
void ZuvovezeAnimatorInyector::PlayHurtRecovery() {
  if (EntityAnimator) EntityAnimator->Play("HURT_RECOVERY", 0);
}

void ZuvovezeAnimatorInyector::ComboMode(bool active) {
  engine::Note(std::string("Setting combo mode ") + (active ? "True" : "False"));
  Set("COMBO_MODE", active);
}

// Clears what an interrupted action may have left set. LAND, UNSEAL and STAY_KNEELING are not in
// the list and keep their values. As PARRY and HURT are in it, a caller that wants one of these
// must cancel first and set afterwards, as Damage and Parry do in the brain.
void ZuvovezeAnimatorInyector::CancelAll() {
  static constexpr engine::AnimatorId kParameters[] = {
      "GUARD",   "BLINKSLASH", "COMBO_MODE", "AIR_ATTACK", "DEATH",    "UPWARDS_SLASH", "DOWNWARDS_SLASH",
      "BLINKIN", "BLINKOUT",   "PARRY",      "HURT",       "BACKFLIP", "CHANGE_STANCE"};
  for (const engine::AnimatorId parameter : kParameters) Set(parameter, false);
}

// ---- the events of her clips

void ZuvovezeAnimatorInyector::AnimationEvent_UpwardsSlashStarts() {
  engine::Note("-----UPWARDS SLASH ATTACK STARTS-----");
  // Opens the area and strikes once at the same moment; the area then stays open until the end
  // event.
  Brain().lightAttack->StartSlash();
}

void ZuvovezeAnimatorInyector::AnimationEvent_UpwardsSlashEnds() {
  engine::Note("-----UPWARDS SLASH ATTACK ENDS-----");
  // A slash that is cut short is closed by the brain's CancelAttacks, which clears this flag on
  // both attacks, so its end does not hang on this event alone.
  Brain().lightAttack->damageOnEnterArea = false;
}

void ZuvovezeAnimatorInyector::AnimationEvent_DownwardsSlashStarts() {
  engine::Note("-----DOWNWARDS SLASH ATTACK STARTS-----");
  // The heavy slash also reports when it is guarded: the brain subscribes to that event in
  // OnStart.
  Brain().heavyAttack->StartSlash();
}

void ZuvovezeAnimatorInyector::AnimationEvent_DownwardsSlashEnds() {
  engine::Note("-----DOWNWARDS SLASH ATTACK ENDS-----");
  Brain().heavyAttack->damageOnEnterArea = false;
}

// This flag decides whether a hit makes her flinch: Damage returns at once while it is false.
// Besides the closing event, the launch of the next action clears it too.
void ZuvovezeAnimatorInyector::AnimationEvent_OpenToAttacks() { Brain().SetRecovering(true); }
void ZuvovezeAnimatorInyector::AnimationEvent_CloseAttackWindow() { Brain().SetRecovering(false); }

void ZuvovezeAnimatorInyector::SetShielded(bool on) {
  // In her Redux form the clips neither raise nor drop the guard. There, only the brain's guard
  // state writes IsGuarding among the code here.
  if (auto& body = BodyAs<Zuvoveze>(); !body.IsZuvovezeRedux) body.IsGuarding = on;
}

void ZuvovezeAnimatorInyector::AnimationEvent_LightScreenShake() {
  // The sideways push takes the sign of her orientation, so the shake is mirrored when she turns
  // round. The heavy shake is vertical and needs no sign.
  ClipEffects::Shake(0.15f, {0.5f * SignOf(OwnerEntity->Status.Orientation), 0}, 10);
}
void ZuvovezeAnimatorInyector::AnimationEvent_HeavyScreenShake() { ClipEffects::Shake(0.3f, {0, 3}, 60); }

// Asked by both lunges, so that a clip which plays on after her death, or while the brain has
// switched such moves off, does not shift her.
bool ZuvovezeAnimatorInyector::MayLunge() const { return !Brain().ignoreAnimDispl && !OwnerEntity->Status.Dead; }

void ZuvovezeAnimatorInyector::AnimationEvent_ShortAttackDisplacement() {
  if (MayLunge()) Brain().AttackDisplacement(0.4f, 2.5f, true);
}

void ZuvovezeAnimatorInyector::AnimationEvent_MediumAttackDisplacement() {
  // The target is tested first because its position is read next. It is read once, when the event
  // comes: she lunges at where the target stands then. The short lunge needs no target and goes
  // ahead without one.
  if (MayLunge() && Brain().HasTarget())
    Brain().AttackDisplacementToPoint(Brain().GetTarget()->Position(), 1.2f, 30, true);
}

// ---- the states of her graphs

// Base of the behaviours that tell her brain when their state is left.
template <void (ZuvovezeBehaviour::*onLeft)()>
class ZuvovezeExitBehaviour : public EnemyStateBehaviour {
 public:
  // The method to call is a template argument, so a state that only reports its end needs no body
  // of its own, just a SUBCLASS line with the brain's method.
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    (BehaviourAs<ZuvovezeBehaviour>(animator).*onLeft)();
  }
};

// To report the end of another state, add a line here and a method without arguments to
// ZuvovezeBehaviour.
SUBCLASS(ZuvovezeBlinkInBehaviour, ZuvovezeExitBehaviour<&ZuvovezeBehaviour::OnBlinkIn>)
SUBCLASS(ZuvovezeBlinkOutBehaviour, ZuvovezeExitBehaviour<&ZuvovezeBehaviour::OnBlinkOut>)
SUBCLASS(ZuvovezeMeleeAttackBehaviour, ZuvovezeExitBehaviour<&ZuvovezeBehaviour::OnExitMeleeAttack>)
SUBCLASS(ZuvovezeDeathBehaviour, ZuvovezeExitBehaviour<&ZuvovezeBehaviour::SubstituteForExecution>)

class ZuvovezeGuardBehaviour : public ZuvovezeExitBehaviour<&ZuvovezeBehaviour::OnExitGuard> {
  // Names EnemyStateBehaviour as its base here, since the template in between has no description
  // of its own.
  DESCRIBED(ZuvovezeGuardBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    // The guard is the one state of these that also reports its beginning; its end goes through
    // the template.
    BehaviourAs<ZuvovezeBehaviour>(animator).OnEnterGuard();
  }
};

// Adds nothing to BossHurtBehaviour but a described type of her own.
class ZuvovezeHurtBehaviour : public BossHurtBehaviour {
  DESCRIBED(ZuvovezeHurtBehaviour, BossHurtBehaviour)
};

DESCRIBE(ZuvovezeGuardBehaviour)
DESCRIBE(ZuvovezeHurtBehaviour)

// ---- her sounds

static constexpr EntitySound kZuvovezeSounds[] = {
    {"PlayTeleportIn_AUDIO", ZuvovezeAudio::Zuvoveze_TELEPORT_IN, EntitySound::Motion},
    {"PlayTeleportOut_AUDIO", ZuvovezeAudio::Zuvoveze_TELEPORT_OUT, EntitySound::Motion},
    {"PlayParry_AUDIO", ZuvovezeAudio::Zuvoveze_PARRY, EntitySound::Motion},
    {"PlayKnee_AUDIO", ZuvovezeAudio::Zuvoveze_KNEE, EntitySound::Motion},
    {"PlayRoll_AUDIO", ZuvovezeAudio::Zuvoveze_ROLL, EntitySound::Motion},
    {"PlayLanding_AUDIO", ZuvovezeAudio::Zuvoveze_LANDING, EntitySound::Motion},
    {"PlayAirAttack_AUDIO", ZuvovezeAudio::Zuvoveze_AIR_ATTACK, EntitySound::Attack},
    {"PlaySwordAttack_AUDIO", ZuvovezeAudio::Zuvoveze_SWORD_ATTACK, EntitySound::Attack},
    {"PlayGuardAttack_AUDIO", ZuvovezeAudio::Zuvoveze_GUARD_ATTACK, EntitySound::Attack},
    {"PlayLightAttack_AUDIO", ZuvovezeAudio::Zuvoveze_GUARD_ATTACK, EntitySound::Attack},
    {"PlayGuard_AUDIO", ZuvovezeAudio::Zuvoveze_GUARD, EntitySound::Held},
    {"StopGuard_AUDIO", ZuvovezeAudio::Zuvoveze_GUARD, EntitySound::Stopped}};
// The two calls named here are methods of the class and play nothing; the others come from the
// table. There, the held guard sound and the row that stops it must name the same sound, or the
// stop would miss it. PlayLightAttack_AUDIO shares the sound of the guard attack.
DESCRIBE(ZuvovezeAudio, CALLS(PlayDeath_AUDIO, PlayGroundHit_AUDIO) DescribeSounds<kZuvovezeSounds>(info);)

static constexpr const char* kZuvovezeClipEvents[] = {"PlayGuard_AUDIO",
                                                      "PlayGuardAttack_AUDIO",
                                                      "PlayKnee_AUDIO",
                                                      "AnimationEvent_SlashProjectile",
                                                      "AnimationEvent_UpwardsSlashStarts",
                                                      "AnimationEvent_UpwardsSlashEnds",
                                                      "AnimationEvent_DownwardsSlashStarts",
                                                      "AnimationEvent_DownwardsSlashEnds",
                                                      "AnimationEvent_OpenToAttacks",
                                                      "AnimationEvent_CloseAttackWindow",
                                                      "AnimationEvent_SetShieldedOn",
                                                      "AnimationEvent_SetShieldedOff",
                                                      "AnimationEvent_LightScreenShake",
                                                      "AnimationEvent_HeavyScreenShake",
                                                      "AnimationEvent_ShortAttackDisplacement",
                                                      "AnimationEvent_MediumAttackDisplacement"};

static void DescribeIgnoredEvents(engine::ClassInfo& info) {
  // Every name is bound to the same empty method. An event that is added to her clips has to be
  // added to the list as well, to be swallowed here.
  for (const char* event : kZuvovezeClipEvents) info.AddCall(event, &ZuvovezeTimelineAnimationEvents::Ignore);
}
DESCRIBE(ZuvovezeTimelineAnimationEvents, DescribeIgnoredEvents(info);)
