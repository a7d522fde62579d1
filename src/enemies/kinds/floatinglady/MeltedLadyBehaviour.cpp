/*
 * Decides when a lady teleports, where she appears and how many attacks she makes there. Tick
 * chooses a mind state from death, hurt and distance, and the attack state starts the teleports.
 * After VanishAndAppear has placed her, the animation graph takes over: leaving the teleport-in
 * state makes her tangible and may open a series, and each entry into idle spends one attack or
 * sets CanTeleport, which lets the rest begin. A hit stops the running teleport and leaves it to
 * the flinch clip.
 */
#include "enemies/kinds/floatinglady/MeltedLadyBehaviour.h"

#include <numbers>

#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/LivingTarget.h"
#include "enemies/framework/MindState.h"
#include "enemies/kinds/floatinglady/InkLady.h"
#include "engine/math/Random.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"

DESCRIBE(MeltedLadyTeleportPoint, FIELDS(RndHorizontalTeleportPosition, RndVerticalTeleportPosition))
DESCRIBE(MeltedLadyBehaviour, FIELDS(ActivationDistance, MaxAttackDistance, TeleportInterval, TeleportCooldown,
                                     AttackAmount, AmplitudeY, SpeedY) CALLS(ResetCoolDown))

glm::vec2 MeltedLadyTeleportPoint::TeleportPosition() const {
  const float x = engine::Random::Range(-RndHorizontalTeleportPosition, RndHorizontalTeleportPosition);
  const float y = engine::Random::Range(-RndVerticalTeleportPosition, RndVerticalTeleportPosition);
  // With a point at x 10 and a horizontal scatter of 2, she appears between x 8 and 12.
  return glm::vec2(Position()) + glm::vec2(x, y);
}

// ---- her states

class MeltedLadyIdleState : public MindState<MeltedLadyBehaviour> {};

class MeltedLadyAttackState : public MindState<MeltedLadyBehaviour> {
 public:
  void OnStateInitialize(StateMachine& machine) override {
    MindState::OnStateInitialize(machine);
    // The first teleport needs no rest before it.
    Mind->Teleport();
  }
  void Update() override {
    // Time counts as rest only after the series. VanishAndAppear clears both the flag and the
    // lapse, so a teleport under way isn't started a second time from here.
    if (!Mind->CanTeleport) return;
    Mind->TeleportCooldownLapse += engine::Time::delta;
    if (Mind->TeleportCooldownLapse >= Mind->TeleportCooldown) Mind->Teleport();
  }
  void OnStateExit() override { Mind->TeleportCooldownLapse = 0; }
};

// She is dead, or flinches.
class MeltedLadyDeathState : public MindState<MeltedLadyBehaviour> {
 public:
  void OnStateEnter() override { Mind->Entity->DamageByContact = false; }
  void OnStateExit() override {
    Mind->Entity->DamageByContact = true;
    if (!Mind->Get<InkLady>()) Mind->TeleportCooldownLapse = 0;
  }
};

// ---- her behaviour

void MeltedLadyBehaviour::OnAwake() { MeltedLady = Get<FloatingLady>(); }

void MeltedLadyBehaviour::OnStart() {
  Entity->StateMachine->SwitchState<MeltedLadyIdleState>();
  OriginPosition = Position();
  ResetAttackCounter();
  for (auto* point : engine::Scene::FindAll<MeltedLadyTeleportPoint>()) TeleportPoints.push_back(point);
  Entity->OnDamaged.Add(this, &MeltedLadyBehaviour::OnDamaged);
  // Points may still vanish later, which is why the search for the nearest tests each one.
  if (!TeleportPoints.empty()) return;
  engine::Error("You have to add at least one teleport point to the scene.");
  Host().SetActive(false);
}

void MeltedLadyBehaviour::Tick() {
  if (!HasTarget()) return;
  const bool near = DistanceToTarget() <= ActivationDistance;
  if (Entity->SpriteRenderer->Visible()) Hover();
  // Death and hurt come before distance, so a flinching lady near the player doesn't go on
  // counting her rest.
  if (IsDead() || IsHurt())
    Entity->StateMachine->SwitchState<MeltedLadyDeathState>();
  else if (near)
    Entity->StateMachine->SwitchState<MeltedLadyAttackState>();
  else
    Entity->StateMachine->SwitchState<MeltedLadyIdleState>();
}

void MeltedLadyBehaviour::Hover() {
  const double pace = 2 * std::numbers::pi * SpeedY, now = engine::Time::clock;
  // Adds only the change of the sine since the last frame, so no base height has to be kept and a
  // teleport can put her anywhere. With the defaults, the steps from clock 0 to 0.25 add up to 3
  // units. Doubles keep the small difference exact when the clock is large.
  const float rise = AmplitudeY * float(std::sin(pace * now) - std::sin(pace * (now - engine::Time::delta)));
  SetPosition(Position() + Host().Up() * rise);
}

void MeltedLadyBehaviour::Attack() { MeltedLady->Driver().Attack(); }

void MeltedLadyBehaviour::OnDamaged() {
  // The beam is not interrupted by a hit; InkLadyAnimatorInjector::Hurt makes the matching test.
  if (Get<InkLady>() && IsAttacking()) return;
  SetIsHurt(true);
  Entity->DamageArea->EnableCollider(false);
  // Without this, a hit during the wait would let the sequence place her while the flinch clip is
  // still to do the same. The collider stays off until the teleport-in state is left.
  _teleport.Stop();
}

engine::Sequence MeltedLadyBehaviour::VanishAndAppear() {
  CanTeleport = false;
  TeleportCooldownLapse = 0;
  MeltedLady->Driver().TeleportOut();
  MeltedLady->SetTangible(false);
  co_await engine::Seconds(TeleportInterval);
  TeleportToTarget();
}

void MeltedLadyBehaviour::TeleportToTarget() {
  SetPosition({GetAttackPosition(), 0});
  // Has to follow the move, since the side to face depends on the new place.
  FaceTarget();
  MeltedLady->Driver().TeleportIn();
}

glm::vec2 MeltedLadyBehaviour::GetAttackPosition() {
  const MeltedLadyTeleportPoint* point = GetNearestTeleportPointToTarget();
  const glm::vec2 candidate = point ? point->TeleportPosition() : OriginPosition;
  // The distance is measured from home to the scattered place, not to the point itself. Exactly
  // MaxAttackDistance already counts as too far, so with the default of 0 she goes home each time.
  IsInOrigin = !point || glm::distance(candidate, OriginPosition) >= MaxAttackDistance;
  return IsInOrigin ? OriginPosition : candidate;
}

MeltedLadyTeleportPoint* MeltedLadyBehaviour::GetNearestTeleportPointToTarget() {
  const glm::vec2 target = HasTarget() ? Entity->Target->Position() : Position();
  // Remembered apart, because the loop overwrites CurrentTeleportPoint. With A 2 units and B 5
  // units from the target, a lady at A goes to B, and next time back to A. If the only point is
  // the current one, nothing replaces it and it is returned again.
  const MeltedLadyTeleportPoint* last = CurrentTeleportPoint;
  float least = std::numeric_limits<float>::max();
  for (MeltedLadyTeleportPoint* point : TeleportPoints) {
    if (!point || point == last) continue;
    const float distance = glm::distance(glm::vec2(point->Position()), target);
    if (distance >= least) continue;
    least = distance;
    CurrentTeleportPoint = point;
  }
  return CurrentTeleportPoint;
}

// ---- in her animation graph

DESCRIBE(MeltedLadyIdleBehaviour)
DESCRIBE(MeltedLadyTeleportInBehaviour)

void MeltedLadyIdleBehaviour::OnStateEnter(engine::Animator& animator, const engine::StateInfo&) {
  auto& mind = BehaviourAs<MeltedLadyBehaviour>(animator);
  // With an AttackAmount of 3, three entries attack and leave 2, 1 and 0; the fourth refills the
  // counter and begins the rest. A lady who isn't attacking, as after a teleport home, rests at
  // once.
  if (mind.IsAttacking() && mind.CurrentAttackAmount() > 0 && HasLivingTarget(*mind.Entity)) {
    mind.SetCurrentAttackAmount(mind.CurrentAttackAmount() - 1);
    return mind.Attack();
  }
  mind.ResetAttackCounter();
  mind.CanTeleport = true;
}

void MeltedLadyTeleportInBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  auto& lady = BodyAs<FloatingLady>(animator);
  // A dead lady must not become tangible again.
  if (lady.Status.Dead) return;
  lady.IsAttacking = !lady.Behaviour->IsInOrigin;
  lady.SetTangible(true);
  // Clears the hurt mark and tells whether it was set. After a flinch she attacks with a full
  // series even from home, where an ordinary teleport would only let her rest.
  if (!std::exchange(lady.Status.IsHurt, false)) return;
  lady.IsAttacking = true;
  lady.Behaviour->ResetAttackCounter();
}
