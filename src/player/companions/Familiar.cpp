/*
 * Makes a small companion glide after the player and, three seconds after it begins, search once
 * for a living cherub cage to stay beside. Two states steer it: each sets the smoothing time and
 * picks the target, while the behaviour moves the body and lets the picture drift around it. The
 * cage's death event sends it back to the player, and no second search is started from there.
 */
#include "player/companions/Familiar.h"

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "engine/picture/AfterImages.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/StateMachine.h"
#include "player/Zerizazu.h"

DESCRIBE(Familiar)

void Familiar::OnAwake() {
  GhostTrail = Host().GetBelow<engine::AfterImages>();
  Behaviour = Get<FamiliarBehaviour>();
  StateMachine = Get<::StateMachine>();
  spriteRenderer = SpriteRenderer;
}

// ---- its states

namespace {

class FamiliarState : public State {
 protected:
  void OnStateInitialize(StateMachine& machine) override { _behaviour = machine.Get<FamiliarBehaviour>(); }
  void Update() override { _behaviour->Floating(); }
  engine::Ref<FamiliarBehaviour> _behaviour;
};

class FamiliarChasePlayerState : public FamiliarState {
  static constexpr float kElongation = 0.1f;

  void OnStateEnter() override { _behaviour->ChasingElongation = kElongation; }
  void LateUpdate() override {
    if (const Zerizazu* player = Core::Logic->Zerizazu)
      _behaviour->ChasingEntity(*player, _behaviour->PlayerOffsetPosition);
  }
};

class FamiliarChaseCherubState : public FamiliarState {
  static constexpr float kFarElongation = 1, kCloseElongation = 0.2f;

  void OnStateEnter() override { _behaviour->ChasingElongation = kFarElongation; }
  void Update() override {
    // This override replaces the base update, so without the call the picture would stop drifting
    // near a cherub.
    FamiliarState::Update();
    const Enemy* cherub = _behaviour->CherubInstance;
    if (!cherub) return;
    // Depth is left out of the distance. With the default of 4, a cherub 3 units away gives a
    // smoothing time of 0.2 and no trail; at exactly 4 it still counts as far, with 1 and a trail.
    const bool IsCloseToCherub = glm::distance(glm::vec2(cherub->Position()), glm::vec2(_behaviour->Position())) <
                                 _behaviour->CherubCriticalDistance;
    _behaviour->ChasingElongation = IsCloseToCherub ? kCloseElongation : kFarElongation;
    _behaviour->Familiar->GhostTrail->emits = !IsCloseToCherub;
  }
  void LateUpdate() override {
    if (const Enemy* cherub = _behaviour->CherubInstance)
      _behaviour->ChasingEntity(*cherub, _behaviour->CherubOffsetPosition);
  }
  // Update no longer runs after the switch, so a trail that is still on would follow it back to
  // the player.
  void OnStateExit() override { _behaviour->Familiar->GhostTrail->emits = false; }
};

}  // namespace

// ---- its flight

DESCRIBE(FamiliarBehaviour, FIELDS(PlayerOffsetPosition, CherubOffsetPosition, ChasingSpeed, CherubCriticalDistance,
                                   AmplitudeX, AmplitudeY, SpeedX, SpeedY))

void FamiliarBehaviour::Begin() {
  // At _index 0 the cosine is already 1, so the full amplitude would lift the picture by
  // AmplitudeY at once. Growing from 0 avoids that jump.
  engine::Tween::Value(
      this, [this] { return _currentAmplitude; }, [this](glm::vec2 now) { _currentAmplitude = now; },
      glm::vec2(AmplitudeX, AmplitudeY), kDriftGrowsFor);
  Familiar->StateMachine->SwitchState<FamiliarChasePlayerState>();
  Start(LookForCherub());
}

void FamiliarBehaviour::Floating() {
  _index += engine::Time::delta;
  const glm::vec2 drift = _currentAmplitude * glm::vec2(std::sin(_index * SpeedX), std::cos(_index * SpeedY));
  Familiar->SpriteRenderer->Host().SetLocalPosition({drift, 0});
}

void FamiliarBehaviour::ChasingEntity(const Entity& entity, glm::vec2 offset) {
  // The x of the offset counts backwards from where the entity faces: 2 becomes -2 for a sign of 1
  // and 2 for a sign of -1, so the place changes sides when the entity turns.
  _chase.offset = {-offset.x * SignOf(entity.Status.Orientation), offset.y, 0};
  _chase.Step(Host(), entity.Position(), ChasingElongation, ChasingSpeed);
  SetOrientationByVelocity(_chase.velocity);
}

void FamiliarBehaviour::SetOrientationByVelocity(const glm::vec3& velocity) {
  // Without sideways speed it keeps the way it faced last.
  if (velocity.x != 0) Familiar->SetOrientation(velocity.x < 0 ? EntityOrientation::Left : EntityOrientation::Right);
}

// ---- the cherub

engine::Sequence FamiliarBehaviour::LookForCherub() {
  co_await engine::Seconds(kSearchAfter);
  if (FindCherub()) Familiar->StateMachine->SwitchState<FamiliarChaseCherubState>();
}

// A cage that was broken a moment ago is still there, but would never report its death.
bool FamiliarBehaviour::FindCherub() {
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) {
    if (enemy->Status.Dead || enemy->Host().name.find(CherubName) == std::string::npos) continue;
    engine::Note("cherub name: " + enemy->Host().name);
    CherubInstance = enemy;
    enemy->OnDeath.Add(this, &Self::OnCherubRescued);
    return true;
  }
  return false;
}

void FamiliarBehaviour::OnCherubRescued() {
  // Remove goes through CherubInstance, so the reference is cleared only afterwards.
  CherubInstance->OnDeath.Remove(this, &Self::OnCherubRescued);
  CherubInstance = nullptr;
  Familiar->StateMachine->SwitchState<FamiliarChasePlayerState>();
}
