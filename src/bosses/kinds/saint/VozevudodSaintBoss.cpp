/*
 * Runs the cycle in which the saint's body stands, falls and rises again, and opens its head to
 * hits to match. When the holder manager reports a collapse, the body opens the head and drops;
 * the end of the drop starts a wait on the floor, and the end of the wait starts the rise, which
 * restores the holders first. These steps hand over to one another through tween callbacks and a
 * sequence, so cutting one stops the cycle. Death of the head does just that and sinks the body
 * instead.
 */
#include "bosses/kinds/saint/VozevudodSaintBoss.h"

#include "bosses/kinds/saint/VozevudodDivineBeam.h"
#include "bosses/kinds/saint/VozevudodSaintArmAttack.h"
#include "bosses/kinds/saint/VozevudodSaintBehaviour.h"
#include "bosses/kinds/saint/VozevudodSaintHolder.h"
#include "bosses/kinds/saint/VozevudodSmashHand.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

DESCRIBE(VozevudodSaintAnimatorInyector, FIELDS(ArmAnimator) CALLS(DoSweep, SetCackle))
DESCRIBE(VozevudodSaintHead)
DESCRIBE(VozevudodSaintBoss, FIELDS(LeftSweepAttackLimit, RightSweepAttackLimit, BossHeightPosition, MaxTimeCollapsed))
DESCRIBE(VozevudodSaintBalanceImporter)

static constexpr const char *SaintFallEventKey = "SaintFall", *SaintRiseEventKey = "SaintRise",
                            *HitEventKey = "SaintHit", *DeathEventKey = "SaintDeath",
                            *SmashMaceEventKey = "SaintAttack", *LiftUpMaceEventKey = "SaintAttackRelease",
                            *AttackSlideEventKey = "SaintAttackSlide", *HandStompEventKey = "SaintHandStomp",
                            *ThunderEventKey = "SaintThunder";
// The first column is the name that Perform and Sound are given, the second the key of the event,
// so a renamed entry must be renamed at its callers too.
static constexpr EntitySound kSaintSounds[] = {{"PlaySaintFall", SaintFallEventKey, EntitySound::Motion},
                                               {"PlaySaintRise", SaintRiseEventKey, EntitySound::Motion},
                                               {"PlayHeadDamage", HitEventKey, EntitySound::Damage},
                                               {"PlayDeath", DeathEventKey, EntitySound::Motion},
                                               {"PlaySmashMace", SmashMaceEventKey, EntitySound::Damage},
                                               {"PlayLiftUpMace", LiftUpMaceEventKey, EntitySound::Damage},
                                               {"PlaySlideAttack", AttackSlideEventKey, EntitySound::Damage},
                                               {"PlayHandStomp", HandStompEventKey, EntitySound::Damage},
                                               {"PlayThunder", ThunderEventKey, EntitySound::Damage}};
DESCRIBE(VozevudodSaintAudio, DescribeSounds<kSaintSounds>(info);)

// ---- its animators

void VozevudodSaintAnimatorInyector::BasicStaffAttack() {
  if (ArmAnimator) ArmAnimator->SetTrigger("BASIC_ATTACK");
}

void VozevudodSaintAnimatorInyector::DoSweep(bool isSweep) {
  if (ArmAnimator) ArmAnimator->Set("IS_SWEEPING", isSweep);
}

void VozevudodSaintAnimatorInyector::ResetAttack() {
  // Clears a strike that was asked for but has not begun; it could otherwise still play after the
  // reset.
  ArmAnimator->ResetTrigger("BASIC_ATTACK");
  DoSweep(false);
}

// ---- its head

void VozevudodSaintHead::OnAwake() {
  WholeBoss = Host().GetAbove<VozevudodSaintBoss>();
  // Root is pointed at the body before BossBody wakes, so that it stands for the whole saint and
  // not for the head alone.
  Root = &WholeBoss->Host();
  BossBody::OnAwake();
  AnimatorInyector = Host().GetBelow<VozevudodSaintAnimatorInyector>();
  // The brain stays off until OnPlayerSpawn enables and starts it.
  EnemyBehaviour->SetEnabled(false);
}

void VozevudodSaintHead::OnPlayerSpawn(Zerizazu&) {
  EnemyBehaviour->SetEnabled(true);
  EnemyBehaviour->StartBehaviour();
}

void VozevudodSaintHead::EnableDamageArea(bool enable) { DamageArea->EnableCollider(enable); }

void VozevudodSaintHead::React(const Hit& hit) {
  Sound("PlayHeadDamage");
  AnimatorInyector->HeadDamage();
  BossBody::React(hit);
}

// ---- its body

void VozevudodSaintBoss::Wake() {
  // Hands and beams are looked up in the whole scene, since they do not hang below the body as the
  // others do.
  HandsManager = engine::Scene::FindAny<VozevudodSmashHandManager>();
  BeamManager = engine::Scene::FindAny<BsDivineBeamManager>();
  HoldersManager = Host().GetBelow<BsHolderManager>();
  Head = Host().GetBelow<VozevudodSaintHead>();
  AttackArm = Host().GetBelow<VozevudodSaintArmAttack>();
  CastArm = Host().GetBelow<VozevudodSaintCastArm>();
  Audio = Host().GetBelow<VozevudodSaintAudio>();
}

void VozevudodSaintBoss::Begin() {
  // The saint counts as raised, with its head closed, even before IntroRaise has lifted it.
  IsRaised = true;
  Head->EnableDamageArea(false);
  HoldersManager->OnBossCollapse.Add(this, &VozevudodSaintBoss::OnBossCollapse);
  Head->OnDeath.Add(this, &VozevudodSaintBoss::OnBossDeath);
}

void VozevudodSaintBoss::SetSmoothYPos(float yPos, float time, engine::Callback<> endCallback) {
  // Ends the motion under way first, so that a fall, a rise and the sinking at death never pull at
  // the height together.
  engine::Tween::Kill(Host());
  engine::Tween::MoveLocalY(Host(), yPos, time,
                            {.ease = engine::Ease::Linear, .id = "VerticalMotion", .onComplete = endCallback});
}

void VozevudodSaintBoss::SetIntroPosition() {
  const glm::vec3 place = Host().LocalPosition();
  Host().SetLocalPosition({place.x, BossHeightPosition.x, place.z});
}

void VozevudodSaintBoss::Rise(float seconds, engine::Callback<> onRisen) {
  // The holders go back to their places before the lift begins, so that they ride up with the
  // body. Healing belongs with it: a broken holder put back without it would break again at its
  // first hit.
  HoldersManager->SetDefaultLocalPositions();
  HoldersManager->HealHolders();
  Audio->Perform("PlaySaintRise");
  SetSmoothYPos(BossHeightPosition.y, seconds, onRisen);
}

void VozevudodSaintBoss::IntroRaise() { Rise(2.5f, {this, &VozevudodSaintBoss::OnBossRaisedIntro}); }

void VozevudodSaintBoss::OnBossRaisedIntro() {
  IsRaised = true;
  Head->EnableDamageArea(false);
  HoldersManager->EnableHoldersDamageArea(true);
}

// The manager has already switched the holders off. The head stays open through the fall, the wait
// and the rise: with MaxTimeCollapsed at 5 that is 1 + 5 + 1 = 7 seconds.
void VozevudodSaintBoss::OnBossCollapse() {
  IsRaised = false;
  Head->EnableDamageArea(true);
  Audio->Perform("PlaySaintFall");
  SetSmoothYPos(BossHeightPosition.x, 1, {this, &VozevudodSaintBoss::DownfallLapse});
}

// Called once the fall is over, so MaxTimeCollapsed does not include it. The handle is kept for
// OnBossDeath to stop the wait.
void VozevudodSaintBoss::DownfallLapse() { Start(LieOnFloor(), _floorWait); }

engine::Sequence VozevudodSaintBoss::LieOnFloor() {
  co_await engine::Seconds(MaxTimeCollapsed);
  if (!Head->Status.Dead) Rise(1, {this, &VozevudodSaintBoss::OnBossRaised});
}

void VozevudodSaintBoss::OnBossRaised() {
  // Listeners run before IsRaised is set and before the head closes, so they still see a saint
  // that is down.
  OnRaised();
  OnBossRaisedIntro();
}

void VozevudodSaintBoss::OnBossDeath() {
  constexpr float kGrave = -20, kSinkSeconds = 5;
  _floorWait.Stop();
  HoldersManager->EnableHoldersDamageArea(false);  // another collapse would bring the body back up
  // Also replaces a fall or a rise under way, so the body sinks from whatever height it has when
  // the head dies.
  SetSmoothYPos(kGrave, kSinkSeconds, {});
}

// ---- its strength

void VozevudodSaintBalanceImporter::SetHandLineAttackCooldown() {
  // Given to each HANDS_LINE entry; the other attacks keep their authored cooldown. With 8 on the
  // chart, the next ResetCooldown sets the timer to 8 seconds, while a timer already running keeps
  // what it has left.
  const float cooldown = Number(MEDIUM_ATTACK_COOLDOWN);
  for (auto& config : bossEnemy->Need<VozevudodSaintBehaviour>().attacksConfig)
    if (engine::NameOf(config.atk) == HANDS_LINE) config.cooldown = cooldown;
}
