/*
 * Directs the fight of the burnt face: intro, choice of attacks, moves of the head, waits and
 * death. An action sets the state to MID_ACTION; when it is over, a waiting period runs and ends
 * in OnActionFinished, whose listeners can ask for the next action. Queued attacks go before drawn
 * ones, and after enough hand attacks the head moves instead. The face state ties the look of the
 * head to whether it can be hit.
 */
#include "bosses/kinds/zadudidev/ZadudIdevBehaviour.h"

#include "bosses/framework/BossPlayerAwareness.h"
#include "bosses/kinds/zadudidev/ZadudIdev.h"
#include "bosses/kinds/zadudidev/ZadudIdevHandBehaviour.h"
#include "camera/CameraManager.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/math/Random.h"
#include "engine/picture/RigShaker.h"
#include "screen/ShockwaveManager.h"

DESCRIBE(ZadudIdevBehaviour, FIELDS(eyes, awareness, firstHand, secondHand, damageCenterTransform, maxLaserAttacks)
                                 CALLS(StartBossFight, LaunchRandomAction, IsPlayerInRegion, IsPlayerInAnyTrapRegion,
                                       StartAttackAction, ActionFinished, Shake, ShowEyes, EndReleaseHand))

static void ShakeSmokehouse(float seconds, int vibrations, float smoothness, float strength = 1) {
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake({.seconds = seconds,
                                            .strength = {0, -strength},
                                            .vibrato = vibrations,
                                            .randomness = 0.2f,
                                            .smoothness = smoothness});
}

void ZadudIdevBehaviour::Shake() const { ShakeSmokehouse(0.5f, 12, 0); }

void ZadudIdevBehaviour::OnAwake() {
  onePhaseAtEachHit = true;
  lastAttack = int(ZADUDIDEV_ATTACKS::ROSARY_CROSS);
  AddAttacks();
}

ZadudIdevBossFightPoints& ZadudIdevBehaviour::Points() const { return *BodyAs<ZadudIdev>().bossFightPoints; }

bool ZadudIdevBehaviour::IsPlayerInRegion(const std::string& regionName) const {
  return awareness->AreaContainsPlayer(regionName);
}

void ZadudIdevBehaviour::ChangeFace(FaceState face) {
  _face = face;
  auto& animator = static_cast<ZadudIdevAnimatorInyector&>(*Entity->AnimatorInyector);
  // The head takes damage only while it is out; hidden or with just its eyes showing, it cannot be
  // hit.
  Entity->DamageArea->EnableCollider(face == FaceState::stHead);
  switch (face) {
    case FaceState::stHidden:
      engine::Note("ENTER STATE: St_HIDDEN");
      ShowEyes(false);
      return animator.SetHidingLevel(2);
    case FaceState::stEyes:
      ShowEyes(true);
      return animator.SetHidingLevel(1);
    case FaceState::stHead:
      return animator.SetHidingLevel(0);
  }
}

// ---- from the intro to the death

engine::Sequence ZadudIdevBehaviour::Intro() {
  constexpr float kRise = 3, kRiseSeconds = 3.5f, kHandSeconds = 4.5f;
  ChangeFace(FaceState::stEyes);
  if (CameraManager::Instance) CameraManager::Instance->ShockwaveManager->Shockwave(Position(), 0.7f, 0.3f, 2);
  ShakeSmokehouse(0.5f, 12, 0.1f);
  co_await engine::Seconds(1);
  ShakeSmokehouse(2.5f, 50, 0.1f);
  // Not awaited: the head comes out 1.5 seconds into this rise of 3.5 seconds.
  engine::Tween::MoveY(Host(), Position().y + kRise, kRiseSeconds);
  co_await engine::Seconds(1.5f);
  ChangeFace(FaceState::stHead);
  // ChangeFace has just switched the collider on. It goes off again until the first hand is in
  // place 4.5 seconds later, so the boss cannot be hurt during his entrance.
  Entity->DamageArea->EnableCollider(false);
  MoveHandBackIn(*firstHand, kHandSeconds, false);
  co_await engine::Seconds(kHandSeconds);
  HandAttackCounter = 0;
  Entity->DamageArea->EnableCollider(true);
  // Makes the triple beam the opening attack, which in turn queues the inverted circle. It must be
  // queued before the behaviour starts and asks for an attack.
  PushToActionQueue(ZADUDIDEV_ATTACKS::TRIPLEBEAM);
  StartBehaviour();
}

void ZadudIdevBehaviour::OnPhaseBegins(int phase) {
  ClassicBossBrain::OnPhaseBegins(phase);
  if (phase != int(ZADUDIDEV_PHASES::LAST)) return;
  engine::Note("PUSHING RELEASE SECOND HAND INTO QUEUE");
  // Queued rather than launched, so an attack under way is not cut short by the change of phase.
  PushToActionQueue(ZADUDIDEV_ATTACKS::RELEASE_SECOND_HAND);
}

void ZadudIdevBehaviour::Death() {
  // A second call while he is dying must not stop the death sequence and begin it again.
  if (CurrentStage() >= Stage::Dying) return;
  // Has to come before the base call, or it could end a sequence which that call starts.
  StopSequences();  // also those of the second hand, and a move of the head
  engine::Tween::Kill(Host());
  ClassicBossBrain::Death();
}

// The death clip destroys the boss. The hold that shields the player lets go then too, so he never stays invulnerable.
engine::Sequence ZadudIdevBehaviour::Dying() {
  constexpr float kFadeSeconds = 4, kDepth = 25, kSinkSeconds = 7.5f;
  // Qualified, so it runs the enemy's own death steps and does not lead back to the Death above.
  EnemyBehaviour::Death();
  StartAttackAction();
  ShakeSmokehouse(1.5f, 30, 0.1f, 2);
  for (const engine::Ref<Hand>& hand : {firstHand, secondHand}) {
    // Clearing stops the hand's movement and weapons first; only its sprite is left to fade.
    hand->ClearAll();
    hand->Hide(kFadeSeconds);
  }
  co_await engine::Seconds(3);
  engine::Tween::MoveY(Host(), Position().y - kDepth, kSinkSeconds, {.ease = engine::Ease::InOutQuad});
  // The sequence ends 8 seconds after it began, while the sinking, started at 3 seconds and
  // lasting 7.5, is still going on.
  co_await engine::Seconds(5);
}

// ---- choosing

engine::Sequence ZadudIdevBehaviour::WaitingPeriod(float seconds) {
  currentState = BOSS_STATES::WAITING;
  co_await engine::Seconds(seconds);
  // A listener may launch the next attack within this call, so nothing that matters may be placed
  // after it.
  ActionFinished();
  for (;;) co_await engine::NextFrame();  // the next attack or waiting period ends this
}

void ZadudIdevBehaviour::ActionFinished() {
  // Comes before the event, so this step is done by the time a listener can launch something new.
  AfterWaitingPeriod();
  OnActionFinished(*this);
}

void ZadudIdevBehaviour::EndReleaseHand() {
  useBothHands = true;
  StartWaitingPeriod(kWaitAfterRelease);
}

ZADUDIDEV_ATTACKS ZadudIdevBehaviour::GetNewAttack() {
  const std::optional<int> queued = QueuedActionsPop();
  if (queued) engine::Note("<color=red> POPPING ACTION FROM QUEUE</color>");
  return ZADUDIDEV_ATTACKS(queued ? *queued : Draw());
}

void ZadudIdevBehaviour::LaunchAction(ZADUDIDEV_ATTACKS atk) {
  if (!IsFighting() || !HasAttack(int(atk))) return;
  StartAttackAction();
  // After three counted attacks the next launch moves the head, and the attack passed in is not
  // kept. The release is exempt because it would otherwise be lost, and the second hand with it.
  if (atk == ZADUDIDEV_ATTACKS::RELEASE_SECOND_HAND || HandAttackCounter < kAttacksAtOnePlace)
    return LaunchAttack(int(atk));
  Start(MoveHead(GetNewPosition(), WAITING_PERIOD_AFTER_HEAD_REPOSITION));
  ShakeSmokehouse(1, 30, 0);
  HandAttackCounter = 0;
}

// ---- moving the head

ZadudIdevBehaviour::BOSS_POSITIONS ZadudIdevBehaviour::GetNewPosition() const {
  constexpr int kPositions = 3;
  // The step is 1 or 2, never 0 or 3, so the place always changes: from CENTER, which is 1, it
  // leads to 2 (RIGHT) or to 3 % 3 = 0 (LEFT).
  return BOSS_POSITIONS((int(_currentPosition) + engine::Random::Range(1, kPositions)) % kPositions);
}

engine::Sequence ZadudIdevBehaviour::MoveHead(BOSS_POSITIONS newPos, float waitingPeriodOnEnd) {
  constexpr float kHandsOutSeconds = 2;
  engine::Note(">Moving head to position: " + std::string(engine::NameOf(newPos)));
  // Set before the hands start, because they read it at the bottom of their way to choose the side
  // on which they rise.
  _currentPosition = newPos;
  const glm::vec2 target = Points().GetHeadPoint(engine::NameOf(newPos)).Position();
  Start(MoveHandOut(kHandsOutSeconds, true));
  if (useBothHands) Start(MoveHandOut(kHandsOutSeconds, false));
  ChangeFace(FaceState::stEyes);
  co_await engine::Seconds(1.1f);
  static const engine::Curve kEase = engine::Curve::Smooth();
  // Either duration fits into the 2.5 seconds waited below, so the head has arrived before it
  // comes out. The hands need 2 seconds down and 1.5 up, and are back 0.1 seconds before that, at
  // 3.6.
  const bool near = glm::distance(glm::vec2(Position()), target) < FAST_MOVEMENT_DISTANCE;
  engine::Tween::Move(Host(), glm::vec3(target, 0), near ? 1 : 1.5f, {.ease = kEase});
  co_await engine::Seconds(2.5f);
  engine::Note("<color=cyan>Head move finished. Waiting period: </color>" + std::to_string(waitingPeriodOnEnd));
  ChangeFace(FaceState::stHead);
  StartWaitingPeriod(waitingPeriodOnEnd);
}
