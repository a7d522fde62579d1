#pragma once
#include "bosses/framework/StatelessFSM.h"
#include "bosses/framework/StockActions.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "entities/combat/Hit.h"
#include "entities/motion/SplineFollower.h"

class PathFollowingProjectile;
class ResetTrailRendererOnEnable;
class SplineFollowingProjectile;
namespace engine {
class BoxCollider;
class Particles;
class TrailRenderer;
}  // namespace engine

// One of the boss's two axes while it is out of its hands. It decides nothing: the boss's actions move it, and between
// them it seeks its resting point. The PathFollowingProjectile beside it deals the damage.
class VeduzorudeAxeBehaviour : public EnemyBehaviour {
  COMPONENT(VeduzorudeAxeBehaviour, EnemyBehaviour)
  using State = Tolvan::StatelessFSM::State<VeduzorudeAxeBehaviour>;

  // Snaps to the start of a spline and flies along it. A stop freezes the axe in the air.
  class SplineFollowingProjectile_FollowSpline_EnemyAction : public EnemyAction {
   public:
    EnemyAction& StartAction(VeduzorudeAxeBehaviour& axe, const SplineThrowData& throwData);
    // First moves the spline to the axe, and its control point 3 to `end`.
    EnemyAction& StartAction(VeduzorudeAxeBehaviour& axe, glm::vec2 end, const SplineThrowData& throwData);

   private:
    engine::Sequence BaseCoroutine() override;
    void DoOnStop() override;

    engine::Ref<SplineFollowingProjectile> follower;
    SplineThrowData _path;
    MoveEasing_EnemyAction& ACT_MOVE = SubAction<MoveEasing_EnemyAction>();
  } axeSplineFollowAction;

  // Authored.
  engine::Ref<SplineFollowingProjectile> splineFollower;

  engine::Ref<engine::Object> target;  // its resting point
  bool active = true;                  // it is visible

  void InitDamageData(const Hit& h);  // takes the attacker and the amount
  void SetVisible(bool v);
  void SetRepositionMode(bool isInReposition);  // in that mode it is faint and harmless
  void Show();
  void Hide();

  void SetSeek(bool free);
  void SeekTarget() { SeekTarget(target->Position()); }
  void SeekTarget(glm::vec2 targetPosition) { seek->target = glm::vec3(targetPosition, 0); }
  void ActivateAgent(bool on) { agent->SetEnabled(on); }

  void Idle() override { Unsupported("Idle"); }
  void Wander() override { Unsupported("Wander"); }
  void Chase(engine::Object*) override { Unsupported("Chase"); }
  void Attack() override { Unsupported("Attack"); }
  void Damage() override { Unsupported("Damage"); }
  void StopMovement() override { Unsupported("StopMovement"); }

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  struct VeduzorudeAxeSt_Controlled : State {
    void Enter(VeduzorudeAxeBehaviour&) override {}
    void Execute(VeduzorudeAxeBehaviour&) override {}
    void Exit(VeduzorudeAxeBehaviour&) override {}
  } stControlled;
  struct VeduzorudeAxeSt_SeekPlayer : State {
    void Enter(VeduzorudeAxeBehaviour& axe) override { axe.ActivateAgent(true); }
    void Execute(VeduzorudeAxeBehaviour& axe) override { axe.SeekTarget(); }
    void Exit(VeduzorudeAxeBehaviour& axe) override { axe.ActivateAgent(false); }
  } stSeekTarget;

  static void Unsupported(const std::string& operation);

  Plugins::Tolvan::StateMachine<VeduzorudeAxeBehaviour> fsm{*this, &stControlled};
  engine::Ref<Tolvan::SteeringBehaviors::AutonomousAgent> agent;
  engine::Ref<Tolvan::SteeringBehaviors::Seek> seek;
  engine::Ref<PathFollowingProjectile> pathFollowingProjectile;
  engine::Ref<engine::Animator> animator;  // the collider, the trail and the particles are below it
  engine::Ref<engine::BoxCollider> boxCollider;
  engine::Ref<engine::TrailRenderer> trailRenderer;
  engine::Ref<engine::Particles> particleSystem;
  engine::Ref<ResetTrailRendererOnEnable> trailCleaner;
};
