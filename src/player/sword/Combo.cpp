/*
 * Drives the strokes of the sword through the animator. OnGround and InTheAir turn a press into
 * triggers, and Continue looks up the playing state in kStrokes and plays its successor. The state
 * classes handle what happens within a stroke: repeating it after a miss, turning, cancelling it
 * and choosing a finisher. They all work on the same few facts: the charge, which a turn,
 * "Combo_3" or the end of the combo clears, the flags in _running, and whether the attack area has
 * hit a target.
 */
#include "player/sword/Combo.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"
#include "player/states/SubStateBehaviours.h"
#include "player/sword/ComboStates.h"
#include "player/sword/Parry.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/DemakeManager.h"
#include "progression/SkillManager.h"

DESCRIBE(Combo::ExecutionTier, FIELDS(MinExecutionTier, MaxExecutionTier))
DESCRIBE(Combo, FIELDS(DefaulExecutionTier, FirstUpgradeExecutionTier, SecondUpgradeExecutionTier))

void Combo::OnAwake() { _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get()); }

std::string Combo::GetMaxSkill() const {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  return skill ? skill->id : "";
}

// ---- which stroke follows which

static constexpr engine::AnimatorId kFirst = "Attack", kThird = "Combo_3";

namespace {
enum StrokeFlag { kHoldsLegs = 1, kIsThird = 2, kIsFinisher = 4 };  // the first: he can't walk meanwhile

// Pressing attack near the end of a stroke leads to another one. If it has hit somebody, that is ifItHit.
struct Stroke {
  engine::AnimatorId state;
  int flags;
  // An empty id means that Continue plays nothing after this stroke.
  engine::AnimatorId ifItHit = {}, ifItMissed = {};
};

// Each row gives the state, its flags, the successor after a hit and the one after a miss. A
// player who keeps hitting goes from "Attack" to "Combo_1", and from there to "Combo_3" if the
// charge is full. Otherwise he goes to "Combo_2", which leads back to "Combo_1" either way, until
// the charge suffices.
constexpr Stroke kStrokes[] = {{kFirst, kHoldsLegs, "Combo_1", kFirst},
                               {"Attack_Running", kHoldsLegs, "Combo_1", kFirst},
                               {"Combo_1", kHoldsLegs, kThird, "Combo_2"},
                               {"Combo_2", kHoldsLegs, "Combo_1", "Combo_1"},
                               {kThird, kHoldsLegs | kIsThird},  // FinishingComboStarterBehaviour leads on from here
                               {"Combo_4", kHoldsLegs | kIsFinisher},
                               {"ComboFinisherDown", kHoldsLegs | kIsFinisher},
                               {"ComboFinisherUp", kIsFinisher}};  // he leaps

const Stroke* FindStroke(engine::AnimatorId state) {
  const Stroke* found = std::ranges::find(kStrokes, state, &Stroke::state);
  return found == std::end(kStrokes) ? nullptr : found;
}
}  // namespace

bool Combo::IsRunningBasicCombo() const { return _running & kHoldsLegs; }
// Remains true during a finisher that follows "Combo_3", because Continue keeps this bit until
// FinishCombo clears it.
bool Combo::IsRunningCombo() const { return _running & kIsThird; }
bool Combo::IsRunningUpgradedCombo() const { return _running & kIsFinisher; }
// ChargeCombo sets no upper limit, so the charge may be above the maximum here.
bool Combo::IsComboCharged() const { return _charge >= ZerizazuAttack::MAX_COMBO_CHARGE; }

void Combo::Continue() {
  constexpr float _animationCompletionThreshold = 0.8f;
  const engine::StateInfo now = _zerizazu->Animator->State();
  const Stroke* stroke = FindStroke(now.id);
  // A state outside the table ends the combo and loses the charge. "GroundUpwardAttack" is one of
  // these.
  if (!stroke) return FinishCombo();
  // Only kHoldsLegs is replaced by the current stroke's value; the other bits add up. "Combo_3"
  // gives 1 + 2 = 3. "ComboFinisherUp" after it drops the 1 and adds 4, which gives 6: he is free
  // to move, and both the third stroke and a finisher are still reported.
  _running = (_running & ~kHoldsLegs) | stroke->flags;
  // The charge that led here is spent, so the next "Combo_3" has to be earned from zero.
  if (stroke->state == kThird) ResetCombo();
  // The time is normalised, so the next stroke waits until more than 80% of the clip has played.
  // Off the ground nothing follows from here.
  if (now.time <= _animationCompletionThreshold || !_zerizazu->ZerizazuAttack->IsAttackTriggered() ||
      !_zerizazu->PlatformCharacterController->IsGrounded())
    return;
  // A hit that would lead to "Combo_3" counts as a miss while the charge is too low. That is how
  // "Combo_1" comes to "Combo_2" even though the blow has landed.
  const bool hit = _zerizazu->AttackArea->IsTargetHit && (stroke->ifItHit != kThird || IsComboCharged());
  const engine::AnimatorId next = hit ? stroke->ifItHit : stroke->ifItMissed;
  // After a miss the first stroke begins again sooner than this, see AttackBehaviour.
  if (next != engine::AnimatorId() && next != kFirst) _zerizazu->Animator->Play(next);
}

void Combo::FinishCombo() {
  ResetCombo();
  _running = 0;
}

// ---- the button

// A press stays set for 0.05 s, so that the graph can still react to it.
void Combo::OnGround(engine::Animator& graph) {
  constexpr float AttackTime = 0.05f;
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  // InTheAir sets this trigger but doesn't reset it. Without this line a press left over at
  // landing could still fire in the next jump.
  graph.ResetTrigger("AIR_ATTACK");
  _sincePress += engine::Time::delta;
  if (input.Attack && !input.Jump) {
    _sincePress = 0;
    graph.SetTrigger("ATTACK");
  } else if (_sincePress >= AttackTime - engine::Time::kSlack) {
    // At 60 frames a second, three frames make up the 0.05 s. The slack allows for a sum that
    // rounding leaves just short of it.
    graph.ResetTrigger("ATTACK");
  }
}

void Combo::InTheAir(engine::Animator& graph) {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  const bool straightUp = DemakeManager::IsRunning() && input.isJoystickUp;
  // Counted in the air too, so that a press made before the jump is out of date on landing and
  // OnGround drops its trigger.
  _sincePress += engine::Time::delta;
  // In the arcade game a press with the stick straight up is kept out of this trigger.
  if (input.Attack && !straightUp) graph.SetTrigger("AIR_ATTACK");
}

// ---- its states on the ground

void RepeatedBlow::Listen(const Zerizazu& player) {
  // This only sets the flag, so a press early in the stroke is remembered until Wanted finds the
  // time ripe. Begin is what clears it.
  if (player.PlatformCharacterInput->Attack) _isAttackFired = true;
}

bool RepeatedBlow::Wanted(const Zerizazu& player, float time, float afterMiss) const {
  constexpr float kAfterHit = 0.8f;
  if (!_isAttackFired) return false;
  // After a miss the caller's time decides, for instance 0.45. After a hit only the arcade repeats
  // the stroke, beyond 0.8; elsewhere Continue leads on from a hit.
  return player.AttackArea->IsTargetHit ? DemakeManager::IsRunning() && time > kAfterHit : time >= afterMiss;
}

DESCRIBE(AttackBehaviour, FIELDS(desiredBackwardTime, desiredPlayBackTime, swordSpark))

void AttackBehaviour::Enter() {
  if (_zerizazu->SwordSparkSpawner) _zerizazu->SwordSparkSpawner->CurrentSwordSparkSpawningType = swordSpark;
  // Forgets the press that led here, so that one press can't repeat the stroke over and over.
  _repeated.Begin();
  _zerizazu->OnAttackBehaviour_OnEnter(*this);
  Sound("StopLoadingChargedAttack");
}

void AttackBehaviour::Update(float time) {
  const Stroke* stroke = FindStroke(_animator->State().id);
  // True for "Attack" and "Attack_Running", the two rows that return to "Attack" after a miss. The
  // later strokes are left to Continue.
  const bool first = stroke && stroke->ifItMissed == kFirst;
  TurnWithStick();
  _repeated.Listen(*_zerizazu);
  if (first && _repeated.Wanted(*_zerizazu, time, desiredPlayBackTime) &&
      !_zerizazu->PlatformCharacterInput->isJoystickUp)
    _animator->Play(kFirst, desiredBackwardTime);
  CancelIntoCrouch();
}

void AttackBehaviour::TurnWithStick() {
  constexpr float kStick = 0.2f;
  // "Combo_3" keeps the direction in which it began.
  if (!_zerizazu->Status.IsGrounded || _animator->IsName(kThird)) return;
  const ::PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  const float stick = input.Player().Axis(InputActions::Move_Horizontal);
  const EntityOrientation wanted = stick < 0 ? EntityOrientation::Left : EntityOrientation::Right;
  // A centred stick would read as Right in the line above, so this dead zone is also what keeps
  // him from turning when nobody touches the stick.
  if (std::abs(stick) <= kStick || wanted == _zerizazu->Status.Orientation) return;
  _zerizazu->SetOrientation(wanted);
  // Strokes landed on the other side don't count towards "Combo_3".
  _zerizazu->Combo->ResetCombo();
  if (input.Attack) _animator->Play(kFirst);
}

void AttackBehaviour::CancelIntoCrouch() {
  // IsRunningCombo covers "Combo_3" and the finisher after it, so crouching can't cut those short.
  if (!_zerizazu->Status.IsGrounded || !_zerizazu->PlatformCharacterInput->isJoystickDown ||
      _zerizazu->Combo->IsRunningCombo() || DemakeManager::IsRunning())
    return;
  // The clip is broken off here, so its sounds have to be stopped by hand.
  Core::Audio->StopSfx("ZerizazuAttack1", false);
  Core::Audio->StopSfx("ZerizazuAttack2", false);
  _animator->Play("Crouch Down");
}

// The upward stroke on the ground. It has no row in kStrokes, so it repeats itself through its own
// RepeatedBlow, and only while the stick is held up. Enter and Exit frame it with the ladder
// suspension, and Exit also gives back the attack area.
class GroundUpwardAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(GroundUpwardAttackBehaviour, PlayerStateBehaviour)
  glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};
  float DesiredBackwardTime = 0.2f, DesiredPlayBackTime = 0.45f;

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  AttackAreaOverride _area;
  ClimbSuspension _ladders;
  RepeatedBlow _repeated;
};
DESCRIBE(GroundUpwardAttackBehaviour,
         FIELDS(AttackAreaOffset, AttackAreaSize, DesiredBackwardTime, DesiredPlayBackTime))

void GroundUpwardAttackBehaviour::Enter() {
  _repeated.Begin();
  _ladders.Begin(*_zerizazu);
  _zerizazu->GrabLadder->StepBack();
}

void GroundUpwardAttackBehaviour::Update(float time) {
  // Renewed in every frame and undone once, in Exit.
  _area.Set(*_zerizazu, AttackAreaOffset, AttackAreaSize);
  _repeated.Listen(*_zerizazu);
  if (_repeated.Wanted(*_zerizazu, time, DesiredPlayBackTime) && _zerizazu->PlatformCharacterInput->isJoystickUp)
    _animator->Play("GroundUpwardAttack", DesiredBackwardTime);
}

void GroundUpwardAttackBehaviour::Exit() {
  _area.Restore();
  _ladders.End(*_zerizazu);
}

// A parry press or a held dash button cancels the stroke.
class CancelComboBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CancelComboBehaviour, PlayerStateBehaviour)
 protected:
  // Checked on entry as well, because WentDown is true for a single frame and a parry pressed just
  // then would be missed.
  void Enter() override { Cancel(); }
  void Update(float) override { Cancel(); }

 private:
  void Cancel();
};
DESCRIBE(CancelComboBehaviour)

void CancelComboBehaviour::Cancel() {
  const engine::InputPlayer& buttons = _zerizazu->PlatformCharacterInput->Player();
  if (buttons.WentDown(InputActions::Parry) && _zerizazu->Parry) _zerizazu->Parry->CastAtOnce();
  if (buttons.Held(InputActions::Dash)) CancelIntoDash(*_zerizazu);
}

// ---- the finishers

// On "Combo_3": an attack press in time plays the finisher that the combo skill and the stick select.
class FinishingComboStarterBehaviour : public PlayerStateBehaviour {
  DESCRIBED(FinishingComboStarterBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;

 private:
  enum class JoyStickDirection { Up, Down, Center };
  void PlayFinisher();

  float _attackBuffer = 0, _joyStickBuffer = 0;  // seconds since the button went down, and since the stick was pushed
  JoyStickDirection _comboDirection = JoyStickDirection::Center;
};
DESCRIBE(FinishingComboStarterBehaviour)

void FinishingComboStarterBehaviour::Enter() {
  _attackBuffer = _joyStickBuffer = 0;
  _comboDirection = JoyStickDirection::Center;
  _zerizazu->AttackArea->SetSize({3.57f, 2.25f});
  _zerizazu->AttackArea->SetOffset({1.69f, 1.75f});
}

void FinishingComboStarterBehaviour::Update(float time) {
  constexpr float COMBO_BUFFER_TIME = 0.25f, kDecided = 0.65f, kStickCounts = 0.5f;
  const ::PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  _attackBuffer = input.Attack ? 0 : _attackBuffer + engine::Time::delta;
  if (input.FVerAxis != 0) _comboDirection = input.FVerAxis > 0 ? JoyStickDirection::Up : JoyStickDirection::Down;
  // The finisher waits for 65% of the clip, but the press may come up to 0.25 s earlier. If that
  // point is reached 0.2 s after the press, the finisher plays; after 0.3 s the press has lapsed.
  if (time > kDecided && _attackBuffer <= COMBO_BUFFER_TIME) PlayFinisher();
  if (_comboDirection == JoyStickDirection::Center) return;
  // Counts from the first push and isn't restarted by further ones. After 0.5 s the direction is
  // forgotten, but a stick that is still held sets it again in the next frame, before PlayFinisher
  // can read it.
  _joyStickBuffer += engine::Time::delta;
  if (_joyStickBuffer < kStickCounts) return;
  _joyStickBuffer = 0;
  _comboDirection = JoyStickDirection::Center;
}

void FinishingComboStarterBehaviour::PlayFinisher() {
  const Combo& combo = *_zerizazu->Combo;
  // A skill that can't be used now is treated like none at all, and "Combo_3" then has no
  // finisher.
  const std::string skill = combo.IsAvailable() ? combo.GetMaxSkill() : "";
  if (skill.empty()) return;
  _attackBuffer = 0;
  // Up needs a skill above COMBO_1, and down needs COMBO_3. A direction that isn't unlocked yet
  // falls through to "Combo_4": with COMBO_2, for example, the stick held down gives the plain
  // finisher.
  if (_comboDirection == JoyStickDirection::Up && skill != UnlockableSkillId::COMBO_1)
    return _animator->Play("ComboFinisherUp");
  if (_comboDirection == JoyStickDirection::Down && skill == UnlockableSkillId::COMBO_3)
    return _animator->Play("ComboFinisherDown");
  _animator->Play("Combo_4");
}

// He leaps, so neither a dash of the same frame nor a ladder can hold him.
class FinishingComboUpBehaviour : public FarReachingBlow {
  DESCRIBED(FinishingComboUpBehaviour, FarReachingBlow)
 protected:
  void Enter() override {
    FarReachingBlow::Enter();
    _zerizazu->Dash->Leave();
  }
  void Update(float) override { _ladders.Begin(*_zerizazu); }  // still: the pause after a stroke ends meanwhile
  void Exit() override {
    FarReachingBlow::Exit();
    _ladders.End(*_zerizazu);
  }

 private:
  ClimbSuspension _ladders;
};
DESCRIBE(FinishingComboUpBehaviour)

SUBCLASS(FinishingComboDownBehaviour, FarReachingBlow)

// ---- its states in the air

DESCRIBE(AirAttackBehaviour)

class AirUpwardAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(AirUpwardAttackBehaviour, PlayerStateBehaviour)
  glm::vec2 AttackAreaOffset{0}, AttackAreaSize{0};

 protected:
  void Update(float) override { _area.Set(*_zerizazu, AttackAreaOffset, AttackAreaSize); }
  void Exit() override { _area.Restore(); }

 private:
  // There is no Enter: the first Update applies the area, and Exit gives the old one back.
  AttackAreaOverride _area;
};
DESCRIBE(AirUpwardAttackBehaviour, FIELDS(AttackAreaOffset, AttackAreaSize))
