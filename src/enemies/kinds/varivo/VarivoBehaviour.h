#pragma once
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/MindState.h"

class Varivo;

// He sleeps until he hears the player. From then on the three states below decide.
class VarivoBehaviour : public EnemyBehaviour {
  COMPONENT(VarivoBehaviour, EnemyBehaviour)
  // Authored.
  float AttackCooldown = 0;       // seconds between two actions; keep it longer than the smash's clip
  float AwaitBeforeBackward = 0;  // seconds until he walks back to his post
  float repeatSmashProbability = 0.5f;
  bool playOnHurt = false;
  std::string OnHurt;  // the event that each hit plays

  float CurrentAttackLapse = 0;  // seconds counted towards the next action
  bool IsAwake = false;

  Varivo& Body() const;
  bool ShouldRepeatSmash() const;
  void ResetAttackCoolDown() { CurrentAttackLapse = 0; }

  void NormalSpeed();
  void SpeedUp(bool changeContactDamage);
  void SingleStep(bool forward);  // a quick one; going forward, his touch throws the player down
  void StepBackwards();
  void Chase(engine::Object*) override;  // steps the way he faces
  void Wander() override {}
  void Attack() override;
  void StopMovement() override;

  void Damage() override;
  void Execution() override;
  void Alive() override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kQuickStep = 1.5f;  // times his speed

  void SetPace(float factor);
  void OnStepFinished();
  void OnDeath();

  float originalSpeed = 0;
};

// Dormant at first; later he waits here, and then walks backwards to his post.
class VarivoStateBackwards : public MindState<VarivoBehaviour> {
 public:
  void Update() override;
  void OnStateExit() override { _currentAwaitBeforeBackwards = 0; }

 private:
  float _currentAwaitBeforeBackwards = 0;
};

// Plods on while he hears the player without seeing him.
class VarivoStateChase : public MindState<VarivoBehaviour> {
 public:
  void Update() override;
  void OnStateExit() override { Mind->StopMovement(); }
};

// A smash follows every step, and may be repeated; the steps go back and forward in turn.
class VarivoStateAttack : public MindState<VarivoBehaviour> {
 public:
  enum class VARIVO_ACTIONS { SMASH, STEP_BACK, STEP_FORWARD };

  void OnStateEnter() override { walkBalance = 0; }
  void Update() override;
  void OnStateExit() override;

 private:
  VARIVO_ACTIONS GetAction();
  void Act();

  VARIVO_ACTIONS lastAction = VARIVO_ACTIONS::STEP_BACK;
  int walkBalance = 0;
};
