// What the portal's companion and the guardian share: both hover behind the player, bob, turn to face his way, and act
// when he does.
#pragma once
#include "engine/animation/StateBehaviour.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "entities/StateMachine.h"
#include "entities/audio/EntityAudio.h"
#include "player/companions/SmoothChase.h"

class SummonAnimationHandler;
class SummonAudio;
class SummonBehaviour;
class Zerizazu;

// Copies the template of a companion, which is destroyed with the player that it was made for.
engine::Object& CopyForPlayer(engine::Object& original, const glm::vec3& position);

// The body. Its place is the hem of its robe; it can't be hit.
class HoveringSummon : public Entity {
  COMPONENT(HoveringSummon, Entity)
  engine::Ref<SummonBehaviour> Behaviour;
  engine::Ref<SummonAnimationHandler> AnimationHandler;
  engine::Ref<SummonAudio> Audio;

  float Power() const;  // its Strength times the player's DamageMultiplier
  Hit MakeHit(const std::string& sound, DamageType type, float shareOfPower);
  void FeelHit(const Hit& hit);  // shakes the camera and starts the hit-stop

 protected:
  void OnAwake() override;
};

// A subclass has the requested state, and switches the StateMachine to it in each frame.
class SummonBehaviour : public engine::Component {
  COMPONENT(SummonBehaviour, engine::Component)
  // Authored: how it follows.
  glm::vec2 FollowDistance{0};        // units from the player that count as near (x) and as far (y)
  glm::vec2 FollowSpeed{0};           // near and far; times the frame time, it is the limit in units a second
  glm::vec2 MasterOffsetPosition{0};  // of its station, behind the player
  float ThresholdSpeed = 3;           // units a second from which the player counts as running
  float SmoothDampElongation = 0.3f;  // seconds

  // Authored: how it bobs.
  float FloatingVerticalElongation = 0.25f;  // units that are added in each frame, at the most
  float FloatingSpeed = 1.5f;                // radians a second

  engine::Ref<HoveringSummon> Summon;
  engine::Ref<Zerizazu> Master;
  bool VanishFlag = false, IdleFlag = false;  // requests
  bool IsTurning = false;
  EntityOrientation GuessedOrientation = EntityOrientation::Right;  // how it faces once its turn is over

  bool IsAlignedWithMaster() const;
  bool CanPerformAction() const { return !IsTurning && IsAlignedWithMaster(); }
  float GetMasterDistance() const;
  virtual glm::vec3 GetMasterOffSetPosition() const = 0;  // its station
  virtual void Follow() = 0;                              // requests the follow state

  // ---- for its states
  void Bob();
  void FollowMaster();
  void LookAtMaster();
  void Reappear();

 protected:
  virtual void OnAttack() = 0;  // the player strikes
  virtual void OnMasterDead() = 0;
  bool MasterLandsHard() const;
  float MasterSpeed() const;  // to either side

  void Wake() override;
  void OnEnable() override;
  void Begin() override;
  void Tick() override { _currentReverseCoolDown += engine::Time::delta; }

  engine::Ref<::StateMachine> StateMachine;

 private:
  static constexpr float _reverseCoolDown = 0.25f;  // seconds between two looks at the player

  void SetInitialOrientation();

  SmoothChase _chase;
  float _currentReverseCoolDown = 0;
};

// ---- the states that both have

class SummonState : public State {
 protected:
  void OnStateInitialize(StateMachine& machine) override;
  engine::Ref<HoveringSummon> _summon;
  engine::Ref<SummonBehaviour> _behaviour;
};

// It waits unseen until the player stands on the ground.
class SummonIdleState : public SummonState {
 protected:
  void OnStateEnter() override;
  void Update() override;
};

class SummonFollowState : public SummonState {
 protected:
  void OnStateEnter() override;
  void Update() override { _behaviour->Bob(); }
  void LateUpdate() override;
  void OnStateExit() override;
};

// Its clip switches the object off.
class SummonVanishState : public SummonState {
 protected:
  void OnStateEnter() override;
};

// ---- picture and sound

// Sets the animator's triggers, and takes the clips' events.
class SummonAnimationHandler : public engine::Component {
  COMPONENT(SummonAnimationHandler, engine::Component)
  static constexpr engine::AnimatorId AttackTrigger = "ATTACK", VanishTrigger = "VANISH", TurnTrigger = "TURN",
                                      AwaitingTrigger = "AWAITING";

  engine::Ref<HoveringSummon> Summon;

  void SetAnimatorTrigger(engine::AnimatorId animatorTrigger);
  void Appearing();
  void SetInvisible(int visible);  // 1 shows it, 0 hides it
  virtual void WeaponAttack() = 0;
  virtual void Vanish() { Summon->Host().SetActive(false); }
};

// The summon faces its new way when this state is left.
class SummonTurnBehaviour : public engine::StateBehaviour {
  DESCRIBED(SummonTurnBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override;

 private:
  engine::Ref<HoveringSummon> _summon;
};

class SummonAudio : public EntityAudio {
  COMPONENT(SummonAudio, EntityAudio)
  // Authored; a blank one plays nothing.
  std::string AttackFx, AppearFx, FollowFx, VanishFx, TurnFx;

  void PlayAttack() { PlayOnce(AttackFx); }
  void PlayAppear() { PlayOnce(AppearFx); }
  void PlayVanish() { PlayOnce(VanishFx); }
  void PlayTurn() { PlayOnce(TurnFx); }
  void PlayFollow();
  void StopFollow() { StopEvent(followEvent); }

 protected:
  static void PlayOnce(const std::string& sound);
  void OnDisable() override { StopFollow(); }

 private:
  engine::EventInstance followEvent;
};
