/*
 * Chooses the worm's actions and keeps the state that its attacks share. Each phase fills a list
 * of attacks; LaunchRandomAction takes what GetNewAttack picks from the queue, the grab rule or
 * that list, and LaunchAction counts it and starts it through the base brain. Postures change
 * through Take, which keeps the follower, the anchoring of the body and the gaze in step, and
 * OnUpdate steers the head accordingly. Intro brings the worm to its station before the behaviour
 * starts, and Death stops its sequences and shields the player.
 */
#include "bosses/kinds/durereveva/DurereVevaBehaviour.h"

#include "bosses/kinds/durereveva/DurereVeva.h"
#include "bosses/kinds/durereveva/DurereVevaTailAttack.h"
#include "bosses/kinds/durereveva/ZazazUravGrabManager.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "enemies/attacks/BodyChain.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "entities/motion/SplineFollower.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "projectiles/BoomerangBlade.h"
#include "screen/ShockwaveManager.h"
#include "world/scenery/FlameWalls.h"

DESCRIBE(MultiAttackConfig, FIELDS(atk, waitingTimeAfterAttack))
DESCRIBE(DurereVevaBehaviour,
         FIELDS(multiAttacksConfig, snakeAttackOffset, zazazUrav, bossfightPoints, tailAttack, tailAttackTop,
                deathEffects, headbobPathConfig, shootingAttack, bouncingAttack, boomerangAttack)
             CALLS(LaunchRandomAction, LaunchAction, PushToActionQueue, HasGrabbedZerizazu, EnableDamage, SetMoving,
                   IssueTackle, AttackWithTailSting, QuickStingAttack, Shake, Wave))

void DurereVevaBehaviour::OnAwake() {
  using enum DUREREVEVA_ATTACKS;
  // The member has the same name as its class, so the type needs the leading colons.
  SplineFollower = Get<::SplineFollower>();
  ChainMaster = Get<BodyChainMaster>();
  onePhaseAtEachHit = true;
  // The enumerator is the number of the attack: LaunchAction hands over the same value, and
  // GetNewAttack compares it with lastAttack.
  AddAttack(MOVEMENT, &DurereVevaBehaviour::MoveToOtherSide);
  AddAttack(MULTI_ATTACK, &DurereVevaBehaviour::MultiAttack);
  AddAttack(BABY_GRAB, &DurereVevaBehaviour::BabyGrabSequence);
  AddAttack(HEAD_BOB, &DurereVevaBehaviour::HeadBob);
  AddAttack(TAIL_COMBO, &DurereVevaBehaviour::TailStingCombo);
}

DurereVevaAnimatorInyector& DurereVevaBehaviour::Driver() const {
  // Unchecked: the entity's animator must be a DurereVevaAnimatorInyector.
  return static_cast<DurereVevaAnimatorInyector&>(*Entity->AnimatorInyector);
}

bool DurereVevaBehaviour::HasGrabbedZerizazu() const { return zazazUrav->HasGrabbedZerizazu(); }
void DurereVevaBehaviour::EnableDamage(bool enable) { Entity->DamageArea->EnableCollider(enable); }
void DurereVevaBehaviour::SetMoving(bool moving) { SplineFollower->followActivated = moving; }

void DurereVevaBehaviour::Shake() {
  CameraManager::Instance->RigShake->Shake(
      {.seconds = 0.5f, .strength = {0, -1}, .vibrato = 12, .randomness = 0.2f, .smoothness = 0});
}

void DurereVevaBehaviour::Wave() { CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 0.7f, 0.3f, 2); }

// ---- choosing

void DurereVevaBehaviour::OnPhaseBegins(int phase) {
  ClassicBossBrain::OnPhaseBegins(phase);
  currentlyAvailableAttacks.clear();
  // The list is rebuilt from nothing in each phase, and a name that matches no registered attack
  // is left out.
  for (const std::string& name : AttacksOfPhase())
    if (const auto attack = Named(name)) currentlyAvailableAttacks.push_back(DUREREVEVA_ATTACKS(*attack));
}

std::optional<DUREREVEVA_ATTACKS> DurereVevaBehaviour::GetNewAttack() {
  constexpr int kMultiAttacksBeforeGrab = 2;
  // Queued actions come first, then the grab that is due after two multi-attacks, even in a phase
  // that does not list it. Only then is a ticket drawn.
  if (const std::optional<int> queued = QueuedActionsPop()) return DUREREVEVA_ATTACKS(*queued);
  if (multiAttackCounter == kMultiAttacksBeforeGrab) return DUREREVEVA_ATTACKS::BABY_GRAB;
  std::vector<DUREREVEVA_ATTACKS> tickets = currentlyAvailableAttacks;
  if (tickets.empty()) return {};
  const auto last = std::ranges::find_if(tickets, [&](DUREREVEVA_ATTACKS ticket) { return int(ticket) == lastAttack; });
  // After HEAD_BOB, a list of MULTI_ATTACK, HEAD_BOB and TAIL_COMBO leaves the other two to draw
  // from. A lone attack may repeat, and since just one ticket is removed, so may an attack that is
  // listed twice.
  if (last != tickets.end() && tickets.size() > 1) tickets.erase(last);
  return engine::Random::Pick(tickets);
}

void DurereVevaBehaviour::LaunchRandomAction() {
  if (IsDead()) return;
  if (const auto attack = GetNewAttack()) return LaunchAction(*attack);
  engine::Note(Class().name + " has no attack left to draw");
  // With nothing to draw, a second of waiting keeps the cycle going.
  StartWaitingPeriod(1);
}

void DurereVevaBehaviour::LaunchAction(DUREREVEVA_ATTACKS atk) {
  // Checked before the counter is touched, so a refused launch does not count towards the grab.
  if (!IsFighting()) return;
  if (atk == DUREREVEVA_ATTACKS::MULTI_ATTACK) ++multiAttackCounter;
  if (atk == DUREREVEVA_ATTACKS::BABY_GRAB) multiAttackCounter = 0;
  currentState = BOSS_STATES::MID_ACTION;
  LaunchAttack(int(atk));
}

// ---- postures

void DurereVevaBehaviour::Take(Posture posture) {
  // Leaving Moving halts the follower, but entering it does not start one; the caller must send it
  // along a path.
  if (_posture == Posture::Moving) SetMoving(false);
  // Only entering or leaving Fixed changes the anchoring and the gaze. From Fixed to Stun both are
  // released; from Stun to Moving they stay as they are.
  if (_posture == Posture::Fixed || posture == Posture::Fixed) {
    lookAtPlayer = posture == Posture::Fixed;
    ChainMaster->AffixBody(lookAtPlayer, kAnchorLink);
  }
  _posture = posture;
}

void DurereVevaBehaviour::OnUpdate() {
  if (_posture == Posture::Moving) UpdateLookAtPath();
  if (lookAtPlayer) UpdateLookAtPlayer();
}

void DurereVevaBehaviour::UpdateLookAtPath() {
  ChainMaster->LookAtTarget(glm::vec2(Position()) + SplineFollower->GetDirection(), 5);
}

// It looks straight ahead while he is too near or behind it; turned back, the head would hang upside down.
void DurereVevaBehaviour::UpdateLookAtPlayer() {
  constexpr float kAbove = 3.5f, kMargin = 2;
  const glm::vec2 head = Position(), target = glm::vec2(PlayerPosition()) + glm::vec2(0, kAbove);
  const float inwards = IsOnRight() ? -1 : 1;
  // On the right with the head at x 10, a player at 7 gives (7 - 10) * -1 = 3, beyond the margin
  // of 2, and is looked at. At 9 it gives 1, so the target is the point one unit to the left of
  // the head.
  const bool isAhead = (target.x - head.x) * inwards > kMargin;
  ChainMaster->LookAtTarget(isAhead ? target : head + glm::vec2(inwards, 0), 2);
}

// ---- changing sides

engine::Sequence DurereVevaBehaviour::MoveToOtherSide() {
  using enum WURM_PATHS;
  const auto* travel = bossfightPoints->GetPathConfig(IsOnRight() ? TO_LEFT : TO_RIGHT);
  const auto* station = bossfightPoints->GetPathConfig(IsOnRight() ? LEFT_TO_FIX : RIGHT_TO_FIX);
  co_await MoveToFixPosition(travel, station);
  _waitAfterAction = 0.2f;
}

engine::Sequence DurereVevaBehaviour::MoveToFixPosition(const DurereVevaPathConfig* travel,
                                                        const DurereVevaPathConfig* station) {
  // If either path is missing, the worm stays where it is, with its posture and side unchanged.
  if (!travel || !station) co_return;
  // The side it is heading for, worked out before the crossing because currentSide changes only at
  // the very end.
  const bool right = !IsOnRight();
  Take(Posture::Moving);
  Entity->Sound("PlaySnakeLongMove_AUDIO");
  // Only the start is moved to the head, so the crossing begins without a jump and still ends
  // where it was authored.
  SetFirstPointToPosition(*travel->spline, false);
  ChainMaster->FlipAllSprites(!right);
  travel->SendAlong(*SplineFollower);
  co_await engine::Seconds(travel->duration);

  Entity->Sound("PlayPreAttack_AUDIO");
  ChainMaster->FlipAllSprites(right);
  station->SendAlong(*SplineFollower);
  co_await engine::Seconds(station->duration);
  Take(Posture::Fixed);
  currentSide = station->side;
}

// The first handle moves along with the first point; the last one stays.
void DurereVevaBehaviour::SetFirstPointToPosition(engine::Spline& spline, bool alsoLast) const {
  // Spline points are in the space of the spline's own object, so the head's world position has to
  // be converted.
  const glm::vec3 head = spline.Host().ToLocal(Position());
  spline.SetControlPoint(0, head);
  if (alsoLast) spline.points.back() = head;
}

// ---- from the intro to the death

engine::Sequence DurereVevaBehaviour::Intro() {
  constexpr float kBabySeconds = 3;
  currentState = BOSS_STATES::MID_ACTION;
  Entity->Sound("PlayBabyAppear_AUDIO");
  zazazUrav->BabyIntro();
  co_await engine::Seconds(kBabySeconds);
  const auto* station = bossfightPoints->GetPathConfig(WURM_PATHS::RIGHT_TO_FIX);
  co_await MoveToFixPosition(bossfightPoints->GetPathConfig(0), station);
  Entity->Sound("PlayAlive_AUDIO");  // unseen, it would not begin
  // Counts the entrance as a change of side, so that the first draw does not send it straight
  // across again while other attacks are listed.
  lastAttack = int(DUREREVEVA_ATTACKS::MOVEMENT);
  StartBehaviour();
  // The queue is read before any draw, which makes the grab the next action chosen.
  PushToActionQueue(DUREREVEVA_ATTACKS::BABY_GRAB);
}

void DurereVevaBehaviour::Damage() {
  constexpr float kRecoilSeconds = 1.5f;
  Entity->Sound("PlayHit_AUDIO");
  // Only a hit during a lunge from its station throws it back and costs it 1.5 seconds; otherwise
  // a hit just sounds here.
  if (_posture != Posture::Fixed || !ChainMaster->IsAttacking) return;
  ChainMaster->Repullo();
  StartWaitingPeriod(kRecoilSeconds);
}

void DurereVevaBehaviour::Death() {
  // The posture doubles as the mark that death has begun, so a second call does nothing.
  if (_posture == Posture::Dead) return;
  Take(Posture::Dead);
  // Take halts the follower only when it leaves Moving, but the idle bob uses it in other postures
  // too.
  SetMoving(false);
  // Comes before the base class handles the death, so that it cannot cut off a sequence started
  // there.
  StopSequences();
  Core::Instance()->Start(ProtectPlayer(Host().Parent()));
  ClassicBossBrain::Death();
}

engine::Sequence DurereVevaBehaviour::Dying() {
  Driver().Death();
  Entity->Sound("PlayDeath_AUDIO");
  zazazUrav->PlayDeath();
  tailAttack->Retract();
  tailAttackTop->Retract();
  // Blades still in flight go back to the pool here and do not wait for the dying head to catch
  // them.
  for (BoomerangBlade* blade : engine::Scene::FindAll<BoomerangBlade>()) blade->Recycle();
  engine::Note("STARTING DEATH SEQUENCE");
  currentState = BOSS_STATES::MID_ACTION;
  StopBehaviour();
  if (laterLooks) laterLooks->SetActive(false);
  ChainMaster->StartDeathSequence();
  deathEffects->ActivateEffects();
  Entity->Sound("PlayFire_AUDIO");
  for (;;) co_await engine::NextFrame();  // until the chain destroys the head
}

// Runs on Core, because the head is destroyed meanwhile; it ends early if the arena is gone.
engine::Sequence DurereVevaBehaviour::ProtectPlayer(engine::Ref<engine::Object> arena) {
  constexpr float kSeconds = 6;
  const engine::Ref<Zerizazu> player = Core::Logic->Zerizazu;
  if (!player) co_return;
  // The shield lasts as long as this local does, until the coroutine ends, so the hold must stay a
  // named variable.
  const PlayerHold hold("", {.shielded = true});
  player->DamageArea->Evade("DUREREVEVA", true);
  for (float elapsed = 0; elapsed < kSeconds && arena; elapsed += engine::Time::delta) co_await engine::NextFrame();
  // The player may have been destroyed during the wait, hence the second check. The name must
  // match the one given above, or the evasion would not be lifted.
  if (player) player->DamageArea->Evade("DUREREVEVA", false);
}
