#pragma once
#include "bosses/kinds/veduzorude/actions/VeduzorudeAction.h"

// The steps that the attacks of all weapons are put together from.
namespace VeduzorudeActions {

// Turns to the player, and waits for the turn if one is needed.
class LookAtZerizazu_EnemyAction : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

// Vanishes and moves to a point. Without `reappear` it stays out of sight, until the caller clears the blink flag.
class BlinkToPoint_EnemyAction : public VeduzorudeAction {
 public:
  static constexpr float baseBlinkoutSeconds = 0.55f, baseBlinkinSeconds = 0.4f;

  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 point, float _seconds, bool _reappear, bool _lookAtZerizazu);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void Reappear() const;

  glm::vec2 targetPoint{0};
  float seconds = 0;
  bool reappear = false, lookAtZerizazu = false;
};

// Shows a pooled effect, and lasts as long as that.
class ShowSimpleVFX_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 point, engine::Object& vfx, float _seconds);

 private:
  engine::Sequence BaseCoroutine() override;

  glm::vec2 targetPoint{0};
  float seconds = 0;
  engine::Ref<engine::Object> vfxGO;
};

// Shows where a dash is going to go.
class ShowDashAnticipationTrail_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 _startPoint, glm::vec2 _endPoint, float _duration);

 private:
  engine::Sequence BaseCoroutine() override;

  glm::vec2 startPoint{0}, endPoint{0};
  float duration = 0;
};

// A twitch before a strike: out by dir times distance, and back.
class EaseAnticipation_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, glm::vec2 dir, float _distance, float _easeSeconds);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { engine::Tween::Kill(owner->Host()); }

  glm::vec2 targetDir{0};
  float distance = 0, easeSeconds = 0;
};

// Only the poses of a lunge. Its user moves the boss, and resets the poses after a stop.
class LungeAnimation_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, float _anticipationSeconds, float _chargeSeconds, float _lungeSeconds,
                           bool _isHorizontalCharge);

 private:
  engine::Sequence BaseCoroutine() override;

  bool isHorizontalCharge = false;
  float anticipationSeconds = 0, chargeSeconds = 0, lungeSeconds = 0;
};

// A time in which a hit makes the boss flinch.
class InterruptablePeriod_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, float _seconds);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Mind().SetInterruptable(false); }

  float seconds = 0;
};

class EnergyChargePeriod_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, float _seconds, bool _playSfx);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Animator().SetEnergyCharge(false); }

  float seconds = 0;
  bool playSfx = false;
};

// It hangs exhausted after a heavy attack.
class TiredPeriod_EnemyAction : public VeduzorudeAction {
 public:
  EnemyAction& StartAction(EnemyBehaviour& e, float _seconds, bool _interruptable);

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;

  float seconds = 0;
  bool interruptable = false;
  InterruptablePeriod_EnemyAction& ACT_INTERRUPTABLE = SubAction<InterruptablePeriod_EnemyAction>();
};

}  // namespace VeduzorudeActions
