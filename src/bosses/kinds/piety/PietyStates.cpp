// What the states of the graph "bosses/piety" do. Only the graph knows these classes.
#include "bosses/kinds/piety/PietyAnimation.h"
#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "bosses/kinds/piety/PietyRoots.h"
#include "bosses/kinds/piety/PietyThorns.h"
#include "enemies/framework/BossBodyBarrier.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyStates.h"

using PietyDriver = PietyMonsterAnimatorInyector;

// Ties what the boss may do to the clip he is playing: entering or leaving a state of the graph
// sets his movement, facing, attack flags and colliders. The base class finds the PietyMonster
// behind the animator and passes it to Enter and Exit, which derived states override because the
// two engine callbacks are final. The walk state also works on every update, as it chooses its own
// way out. The states keep no data themselves; some flags raised by one state are lowered by
// another, so changing one means checking its partner.
class PietyStateBehaviour : public EnemyStateBehaviour {
  DESCRIBED(PietyStateBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) final {
    Enter(BodyAs<PietyMonster>(animator));
  }
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) final { Exit(BodyAs<PietyMonster>(animator)); }

 protected:
  virtual void Enter(PietyMonster&) {}
  virtual void Exit(PietyMonster&) {}
};
DESCRIBE(PietyStateBehaviour)

class PietyIdleBehaviour : public PietyStateBehaviour {
  DESCRIBED(PietyIdleBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override { piety.PietyBehaviour->StatusChange = false; }
};
DESCRIBE(PietyIdleBehaviour)

// The clip ends in a mirrored pose, so the sprite is flipped only on leaving.
class PietyTurnAroundBehaviour : public PietyStateBehaviour {
  DESCRIBED(PietyTurnAroundBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override {
    piety.PietyBehaviour->TurningAround = true;
    piety.CanMove = false;
    // The new facing is recorded here, and Exit reads it back from Status.Orientation to apply it
    // in full. FacesLeft therefore already gives the new side while the clip still plays.
    piety.SetOrientation(piety.FacesLeft() ? EntityOrientation::Right : EntityOrientation::Left, false);
  }
  void Exit(PietyMonster& piety) override {
    piety.SetOrientation(piety.Status.Orientation);
    // CanMove is not given back here; PietyWalkBehaviour raises it again on entry.
    piety.PietyBehaviour->StopTurning();
  }
};
DESCRIBE(PietyTurnAroundBehaviour)

class PietyWalkBehaviour : public PietyStateBehaviour {
  DESCRIBED(PietyWalkBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override { piety.CanMove = true; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override {
    constexpr float kFirstStep = 0.65f;  // of the first round of the clip
    auto& piety = BodyAs<PietyMonster>(animator);
    piety.AnimatorBridge->AllowWalkCameraShake = true;
    const bool turns = animator.Flag(PietyDriver::kTurnAround);
    // The walk goes on while its flag is up and no turn is asked for. A turn wins even if the walk
    // flag is still set.
    if (!turns && animator.Flag(PietyDriver::kWalk)) return;
    piety.CanMove = false;
    if (turns) return animator.Play("WalkToTurnAround");
    // The time is compared as it stands, without dropping whole rounds: 0.5 leads to WalkToIdle_1,
    // 0.8 to WalkToIdle_2, and so would 1.3 in a second round.
    if (state.time <= kFirstStep) return animator.Play("WalkToIdle_1");
    animator.Play("WalkToIdle_2");
  }
  void Exit(PietyMonster& piety) override { piety.CanMove = piety.AnimatorBridge->AllowWalkCameraShake = false; }
};
DESCRIBE(PietyWalkBehaviour)

class RoziruSlashAttackBehaviour : public PietyStateBehaviour {
  DESCRIBED(RoziruSlashAttackBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override { piety.IsAttacking = true; }
  void Exit(PietyMonster& piety) override {
    piety.PietyBehaviour->Attacking = piety.IsAttacking = false;
    // A claw trigger set again during the attack would otherwise stay pending and could start
    // another one.
    piety.Animator->ResetTrigger(PietyDriver::kClaw);
  }
};
DESCRIBE(RoziruSlashAttackBehaviour)

class RoziruStompAttackBehaviour : public PietyStateBehaviour {
  DESCRIBED(RoziruStompAttackBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override { piety.IsAttacking = piety.AnimatorBridge->AllowWalkCameraShake = true; }
  void Exit(PietyMonster& piety) override {
    // The stomp borrows the shake flag of the walk, so it has to lower it along with both attack
    // flags.
    piety.PietyBehaviour->Attacking = piety.IsAttacking = piety.AnimatorBridge->AllowWalkCameraShake = false;
    piety.Animator->ResetTrigger(PietyDriver::kStomp);
  }
};
DESCRIBE(RoziruStompAttackBehaviour)

class PietyStartSpitBehaviour : public PietyStateBehaviour {
  DESCRIBED(PietyStartSpitBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override {
    // The landing places are drawn before the attack starts, from where the player stands at that
    // moment. Spit then takes one of them for each thorn.
    piety.PietyBehaviour->SpitAttack->RefillSpitPositions();
    piety.PietyBehaviour->OnAttackStarts("Spit");
  }
};
DESCRIBE(PietyStartSpitBehaviour)

class SmashAttackBehaviour : public PietyStateBehaviour {
  DESCRIBED(SmashAttackBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override {
    // StatusChange stays up after this state ends; PietyIdleBehaviour lowers it. The barrier
    // likewise stays off until SmashToIdleBehaviour turns it on.
    piety.PietyBehaviour->StatusChange = true;
    piety.BodyBarrier->DisableCollider();
    piety.Driver().ResetAttacks();
  }
};
DESCRIBE(SmashAttackBehaviour)

// It gets up facing the player, who may have slipped through beneath it.
class SmashToIdleBehaviour : public PietyStateBehaviour {
  DESCRIBED(SmashToIdleBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override {
    piety.BodyBarrier->EnableCollider();
    const engine::Object* target = piety.PietyRootsManager ? piety.PietyRootsManager->Target.Get() : nullptr;
    // Without a roots manager or a target he gets up the way he already faced.
    if (!target) return;
    // With the boss at x 10, a player at 12 turns him right at once. A player at 8, or at exactly
    // 10, counts as left, and then the reverse clip is needed unless he faces left already.
    if (target->Position().x > piety.Position().x) return piety.SetOrientation(EntityOrientation::Right);
    if (!piety.FacesLeft()) piety.Animator->Play("SmashToIdleReverse");
  }
  void Exit(PietyMonster& piety) override { piety.PietyBehaviour->ReadyToAttack = false; }
};
DESCRIBE(SmashToIdleBehaviour)

class SmashToIdleReverseBehaviour : public PietyStateBehaviour {
  DESCRIBED(SmashToIdleReverseBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override { piety.SetOrientation(EntityOrientation::Left, false); }
  // Like the turn, the facing is recorded on entry and applied in full once the clip is over.
  void Exit(PietyMonster& piety) override { piety.SetOrientation(EntityOrientation::Left); }
};
DESCRIBE(SmashToIdleReverseBehaviour)

class RoziruDeathBreathingBehaviour : public PietyStateBehaviour {
  DESCRIBED(RoziruDeathBreathingBehaviour, PietyStateBehaviour)
  void Enter(PietyMonster& piety) override {
    piety.DamageArea->EnableCollider(false);
    // The barrier's whole object goes, where the smash merely disables its collider for a while.
    piety.BodyBarrier->Host().SetActive(false);
  }
};
DESCRIBE(RoziruDeathBreathingBehaviour)
