#pragma once
#include "bosses/kinds/veduzorude/actions/VeduzorudeAction.h"

// The steps that the attacks of all weapons are put together from.
namespace VeduzorudeActions {

// Turns to the player, and waits for the turn if one is needed.
class LookAtZerizazu_EnemyAction : public VeduzorudeAction {
 private:
  engine::Sequence BaseCoroutine() override;
};

struct BlinkToPoint {
  glm::vec2 targetPoint{0};
  float seconds = 0;      // out of sight, besides baseBlinkoutSeconds
  bool reappear = false;  // else it stays out of sight, until the caller clears the blink flag
  bool lookAtZerizazu = false;
};

// Vanishes and moves to a point.
class BlinkToPoint_EnemyAction : public ActionWith<BlinkToPoint, VeduzorudeAction> {
 public:
  static constexpr float baseBlinkoutSeconds = 0.55f, baseBlinkinSeconds = 0.4f;

 private:
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void Reappear() const;
};

struct ShowSimpleVFX {
  glm::vec2 targetPoint{0};
  engine::Ref<engine::Object> vfxGO;  // a template
  float seconds = 0;
};

// Shows a pooled effect, and lasts as long as that.
class ShowSimpleVFX_EnemyAction : public ActionWith<ShowSimpleVFX, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
};

struct ShowDashAnticipationTrail {
  glm::vec2 startPoint{0}, endPoint{0};
  float duration = 0;
};

// Shows where a dash is going to go.
class ShowDashAnticipationTrail_EnemyAction : public ActionWith<ShowDashAnticipationTrail, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
};

struct EaseAnticipation {
  glm::vec2 targetDir{0};
  float distance = 0, easeSeconds = 0;
};

// A twitch before a strike: out by `distance` lengths of `targetDir`, and back.
class EaseAnticipation_EnemyAction : public ActionWith<EaseAnticipation, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { engine::Tween::Kill(owner->Host()); }
};

struct LungeAnimation {
  float anticipationSeconds = 0, chargeSeconds = 0, lungeSeconds = 0;
  bool isHorizontalCharge = false;
};

// Only the poses of a lunge. Its user moves the boss, and resets the poses after a stop.
class LungeAnimation_EnemyAction : public ActionWith<LungeAnimation, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
};

struct InterruptablePeriod {
  float seconds = 0;
};

// A time in which a hit makes the boss flinch.
class InterruptablePeriod_EnemyAction : public ActionWith<InterruptablePeriod, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Mind().SetInterruptable(false); }
};

struct EnergyChargePeriod {
  float seconds = 0;
  bool playSfx = false;
};

// Energy gathers around its hands.
class EnergyChargePeriod_EnemyAction : public ActionWith<EnergyChargePeriod, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Animator().SetEnergyCharge(false); }
};

struct TiredPeriod {
  float seconds = 0;
  bool interruptable = false;  // a hit makes it flinch
};

// It hangs exhausted after a heavy attack.
class TiredPeriod_EnemyAction : public ActionWith<TiredPeriod, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;

  InterruptablePeriod_EnemyAction& ACT_INTERRUPTABLE = SubAction<InterruptablePeriod_EnemyAction>();
};

}  // namespace VeduzorudeActions
