/*
 * Handles finishing moves: Execution stands in for a stunned enemy, and FakeExecution offers the
 * same move without one. An Execution claims the button from interactables nearby, then ends by
 * the move or by a hit, and both ways kill the enemy and release the claims. During the move the
 * enemy dies at the start, but its object stays until OnMoveOver, which still needs it for the
 * achievement.
 */
#include "world/interactables/Execution.h"

#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/util/GameplayUtils.h"
#include "core/util/Text.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/content/Copy.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "input/InputManager.h"
#include "input/InputNotifier.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/TutorialManager.h"

DESCRIBE(Execution,
         FIELDS(ExecutionAwareness, AllowedFloor, SafeTimeThreshold, TutorialID) CALLS(TriggerAwareness, ShowTutorial))

// ---- Execution

void Execution::OnStart() {
  constexpr float kCueAfter = 0.2f, kTutorialAfter = 0.6f;
  if (auto* hurtBox = Get<EnemyDamageArea>()) hurtBox->SetOwner(ExecutedEntity);
  SetOverlappedInteractables();
  CallAfter(kCueAfter, engine::OperationName("TriggerAwareness"));
  CallAfter(kTutorialAfter, engine::OperationName("ShowTutorial"));
}

void Execution::TriggerAwareness() {
  // The cue takes its x from the enemy and its height from the player.
  if (ExecutionAwareness && ExecutedEntity && Player())
    engine::Copy(*ExecutionAwareness, {ExecutedEntity->Position().x, Player()->Position().y, 0});
}

// Not in the middle of the move. If he can't read it now, he is taught when the next enemy is stunned.
void Execution::ShowTutorial() {
  if (Player() && !Player()->IsOnExecution && !TutorialID.empty()) Start(Core::TutorialManager->Teach(TutorialID));
}

void Execution::OnUpdate() {
  _currentTimeThreshold += engine::Time::delta;
  attackCoolDown -= engine::Time::delta;
  // Set after the subtraction and before the test below, so a press of attack blocks the move in
  // this very frame and for the next half second.
  if (engine::Input::Player().WentDown(InputActions::Attack)) attackCoolDown = AttackCooldown;
  // The floor test comes last because it casts rays, which are then needed only on a press.
  if (PlayerAsksForIt() && attackCoolDown <= 0 && PlayerIsOnSameFloor()) StartMove();
  if (BeingUsed) return PlayerReposition();
  UpdatePrompt();
}

// A step is another floor. A slope is not: it is followed from the enemy to the player.
bool Execution::PlayerIsOnSameFloor() const {
  constexpr float kOwnReach = 3, kPlayerReach = 1, kLevel = 0.1f, kStride = 0.05f;
  const engine::Hit own = ProbeGround(Position(), kOwnReach, AllowedFloor);
  const engine::Hit his = ProbeGround(Player()->Position(), kPlayerReach, AllowedFloor);
  if (!own || !his) return false;
  // Tops within 0.1 of each other count as one floor, even across two colliders, and spare the
  // walk below.
  if (std::abs(own.collider->WorldBounds().high.y - his.collider->WorldBounds().high.y) < kLevel) return true;
  glm::vec2 at = own.point;
  while (std::abs(his.point.x - at.x) > kStride) {
    // Walks towards the player in strides of 0.05. Each probe starts 0.1 above the last point and
    // reaches 0.2 down, so the ground may rise or fall by less than 0.1 per stride. A player one
    // unit away takes about twenty probes.
    const glm::vec2 ahead = at + glm::vec2(std::copysign(kStride, his.point.x - at.x), kLevel);
    const engine::Hit next = ProbeGround(ahead, 2 * kLevel, AllowedFloor);
    // No ground within reach means a gap or a drop; a distance of 0 means that the probe began
    // inside the ground, as at a step.
    if (!next || next.distance == 0) return false;
    at = next.point;
  }
  // The walk must also end at the player's height, or a platform above the slope would pass as the
  // same floor.
  return std::abs(his.point.y - at.y) < kLevel;
}

bool Execution::CanBeConsumed() const { return !consumed && Player() && PlayerIsOnSameFloor(); }

// The player may step onto another floor, or back, without leaving the sensors.
void Execution::UpdatePrompt() {
  // The prompt keeps its state while he is in the air, so a jump does not make it flicker.
  if (PlayerInRange && !Player()->Status.IsGrounded) return;
  if (std::exchange(_offered, PlayerInRange && CanBeConsumed()) == _offered) return;
  if (auto* prompt = Host().GetBelow<InputNotifier>())
    _offered ? prompt->ShowNotification() : prompt->HideNotification();
}

void Execution::SetOverlappedInteractables() {
  if (!Player()) return;
  const auto distance = [](const Component& one, const Component& other) {
    return glm::distance(glm::vec2(one.Position()), glm::vec2(other.Position()));
  };
  for (Interactable* other : engine::Scene::FindAll<Interactable>()) {
    if (other == this || distance(*this, *other) >= OverlappedInteractorDistanceOffset) continue;
    // Of two stunned enemies close together, one nearer to the player is not silenced. If he is 1
    // unit from the other and 2 from this one, the other keeps its button.
    if (dynamic_cast<Execution*>(other) && distance(*other, *Player()) < distance(*this, *Player())) continue;
    other->OverlappedInteractor = true;
    // Remembered so that the release touches just those claimed here.
    overlappedInteractables.emplace_back(other);
  }
}

void Execution::ReleaseOverlappedInteractables() {
  // An interactable may have been destroyed since it was claimed, hence the test of the reference.
  for (const auto& other : overlappedInteractables)
    if (other) other->OverlappedInteractor = false;
  // Emptying the list makes a second release harmless; OnDispose calls this again after a move or
  // a hit has done so.
  overlappedInteractables.clear();
}

void Execution::OnDispose() {
  ReleaseOverlappedInteractables();
  FinishingMove::OnDispose();
}

// ---- the move

void Execution::OnMoveStarted() {
  Core::TutorialManager->UnlockTutorial(TutorialID);  // whoever does it needs no page about it
  if (ExecutedEntity) ExecutedEntity->KillEntity();
}

void Execution::InteractionEnd() {
  // The fervour comes with the end of the interaction, so starting the move does not yet pay it.
  AddFervourBonus();
  FinishingMove::InteractionEnd();
}

void Execution::OnMoveOver() {
  // Comes before the test for the enemy, so the neighbours get their button back even if it is
  // gone.
  ReleaseOverlappedInteractables();
  if (!ExecutedEntity) return;
  // Must precede the destruction, because it reads the enemy's behaviour class.
  AddProgressToAC27();
  ExecutedEntity->Root->Destroy();
}

void Execution::AddFervourBonus() {
  constexpr float kFervour = 13.3f;
  // The bonus scales with the player's strength in fervour: at 1 it is 13.3, at 1.5 it is 19.95.
  if (Zerizazu* player = Player())
    player->SetCurrentFervour(player->CurrentFervour() + kFervour * player->Stats.FervourStrength.Final());
}

void Execution::AddProgressToAC27() {
  constexpr std::string_view kSuffix = "Behaviour";
  if (!ExecutedEntity->EnemyBehaviour) return;
  std::string kind = ExecutedEntity->EnemyBehaviour->Class().name;
  // The flag is built from the class name: "FooBehaviour" loses its suffix and gives
  // "FOO_EXECUTED_FOR_AC27". Renaming a behaviour class therefore changes its flag, and a kind
  // already counted would count again.
  for (size_t at; (at = kind.find(kSuffix)) != std::string::npos;) kind.erase(at, kSuffix.size());
  const std::string flag = UpperCase(kind) + "_EXECUTED_FOR_AC27";
  const bool counted = Core::Events->GetFlag(flag);
  engine::Note("AddProgressToAC27: flagName: " + flag);
  engine::Note(std::string("AddProgressToAC27: Core.Events.GetFlag(flagName): ") + (counted ? "True" : "False"));
  if (counted) return;
  Core::Events->SetFlag(flag, true, true);
  // Each new kind adds 100 / 5 = 20, so five different kinds complete it; repeats have returned
  // above.
  Core::AchievementsManager->AddAchievementProgress("AC27", 100.f / TOTAL_NUMBER_OF_DIFFERENT_EXECUTIONS_FOR_AC27);
}

// ---- a hit instead

void Execution::Damage(Hit hit) {
  // The timer starts at 0 and grows in OnUpdate, so with the default threshold hits in the first
  // half second do nothing. Hits during a finishing move are ignored too, or they would destroy
  // this object under it.
  if (_currentTimeThreshold < SafeTimeThreshold || Consumed() || (Player() && Player()->IsOnExecution)) return;
  _currentTimeThreshold = 0;
  const bool byPlayer = Player() && hit.AttackingEntity == &Player()->Host();
  if (byPlayer && !TutorialID.empty()) Player()->ShowTutorial(TutorialID);  // he struck before it was shown
  if (Enemy* enemy = ExecutedEntity) {
    enemy->Animator->Host().SetActive(true);
    enemy->Animator->SetEnabled(true);
    enemy->SpriteRenderer->SetEnabled(true);
    enemy->Animator->Play("Death");
    Core::Audio->EventOneShotPanned(hit.HitSoundId.Text(), Position());
    enemy->KillEntity();
  }
  // Released at once, so the neighbours answer the button without waiting for the disposal.
  ReleaseOverlappedInteractables();
  Host().Destroy();
}

// ---- ExecutionAwareness

DESCRIBE(ExecutionAwareness, FIELDS(seconds))

engine::Sequence ExecutionAwareness::Vanish() {
  co_await engine::Seconds(seconds);
  Host().Destroy();
}

// ---- FakeExecution

DESCRIBE(FakeExecution,
         FIELDS(IsZuvoveze, CreatesSomethingAfterExecution, TemplateToCreateAfterExecution, InstanceOrientation))

void FakeExecution::OnUpdate() {
  // Unlike an Execution, this asks neither for the same floor nor for a pause after an attack.
  if (PlayerAsksForIt()) StartMove();
  if (BeingUsed) PlayerReposition();
}

void FakeExecution::InteractionEnd() {
  FinishingMove::InteractionEnd();
  if (Player()) Player()->IncrementFervour({.DamageType = DamageType::Critical});
  // Sent before the checks below, so level scripts hear of the end even when nothing is created.
  Announce("TRUE ENDING EXECUTION DONE");
  if (!CreatesSomethingAfterExecution || !TemplateToCreateAfterExecution) return;
  engine::Object& made = engine::Copy(*TemplateToCreateAfterExecution, Position());
  made.SetLocalRotation(Host().Rotation());
  // Right gives a scale of -1 in x and so mirrors the copy; Left gives 1 and leaves it as drawn.
  made.SetLocalScale({-SignOf(InstanceOrientation), 1, 1});
}

void FakeExecution::Announce(std::string_view event) const {
  // Both conditions must hold, for the start and for the end alike; otherwise the move runs
  // without telling the scripts.
  if (IsZuvoveze && Core::InventoryManager->IsTrueSwordHeartEquiped()) engine::LevelScript::Broadcast(event);
}
