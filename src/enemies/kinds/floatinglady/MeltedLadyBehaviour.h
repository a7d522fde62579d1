#pragma once
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/SpawnPoint.h"

class FloatingLady;

// A place where ladies appear. All ladies of a level share all its points.
class MeltedLadyTeleportPoint : public SpawnPoint {
  COMPONENT(MeltedLadyTeleportPoint, SpawnPoint)
  float RndHorizontalTeleportPosition = 0, RndVerticalTeleportPosition = 0;  // authored: units of scatter to each side

  glm::vec2 TeleportPosition() const;  // drawn anew at each call
};

// Of both ladies: while the player is near she appears at the point nearest to him, attacks a few times, rests, and
// teleports again. A hit makes her teleport at once. The states of her animation graph count the attacks.
class MeltedLadyBehaviour : public EnemyBehaviour {
  COMPONENT(MeltedLadyBehaviour, EnemyBehaviour)
  // Authored.
  float ActivationDistance = 0;
  float MaxAttackDistance = 0;       // units from where she began; instead of a point so far away she goes home
  float TeleportInterval = 0.6f;     // seconds between vanishing and appearing
  float TeleportCooldown = 2;        // seconds of rest
  int AttackAmount = 3;              // in a series
  float AmplitudeY = 3, SpeedY = 1;  // of her hovering: units, and cycles a second

  float TeleportCooldownLapse = 0;
  bool CanTeleport = false;  // the series is over, and she rests
  bool IsInOrigin = false;   // the last teleport led home
  glm::vec2 OriginPosition{0};
  engine::Ref<FloatingLady> MeltedLady;
  std::vector<engine::Ref<MeltedLadyTeleportPoint>> TeleportPoints;
  engine::Ref<MeltedLadyTeleportPoint> CurrentTeleportPoint;

  int CurrentAttackAmount() const { return _currentAttackAmount; }
  void SetCurrentAttackAmount(int amount) { _currentAttackAmount = std::max(0, std::min(amount, AttackAmount)); }
  void ResetAttackCounter() { SetCurrentAttackAmount(AttackAmount); }
  void SetMaxAttackDistance() { MaxAttackDistance = std::max(MaxAttackDistance, ActivationDistance); }

  void Teleport() { Start(VanishAndAppear(), _teleport); }
  void TeleportToTarget();
  glm::vec2 GetAttackPosition();
  MeltedLadyTeleportPoint* GetNearestTeleportPointToTarget();  // not the current one, unless there is no other

  void LookAtTarget(glm::vec3 targetPos) override { TurnAtOnce(targetPos); }
  void Attack() override;
  void Idle() override { StopMovement(); }
  void Chase(engine::Object*) override {}
  void Wander() override {}
  void Damage() override {}
  void Death() override {}
  void StopMovement() override {}
  void ResetCoolDown() {}

 protected:
  void OnAwake() override;
  void OnStart() override;
  void Tick() override;

 private:
  engine::Sequence VanishAndAppear();
  void Hover();
  void OnDamaged();

  int _currentAttackAmount = 0;
  engine::SequenceHandle _teleport;
};

// Entering it starts the next attack of a series, or her rest.
class MeltedLadyIdleBehaviour : public EnemyStateBehaviour {
  DESCRIBED(MeltedLadyIdleBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(InkLadyIdleBehaviour, MeltedLadyIdleBehaviour)

// Leaving it ends a teleport or a flinch, and begins a series.
class MeltedLadyTeleportInBehaviour : public EnemyStateBehaviour {
  DESCRIBED(MeltedLadyTeleportInBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
