#include "world/interactables/Interactable.h"

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "core/util/Text.h"
#include "engine/scene/Time.h"
#include "entities/EntityAnimationEvents.h"
#include "entities/senses/CollisionSensor.h"
#include "input/InputManager.h"
#include "input/InputNotifier.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/DrivePlayer.h"

// Saves name the record by this string, so it has to stay as it is even if the type is renamed.
DESCRIBE(Interactable::InteractablePersistence,
         FIELDS(Consumed) SAVED_AS("Tools.Level.Interactable+InteractablePersistence"))
DESCRIBE(Interactable,
         FIELDS(RepositionBeforeInteract, Waypoint, needObject, requiredItem, interactableWhileJumping, orientation,
                sensors, interactableAnimator, interactorAnimator) CALLS(Use, UseEvenIfInputBlocked))

Zerizazu* Interactable::Player() { return Core::Logic->Zerizazu; }

void Interactable::Wake() {
  for (CollisionSensor* sensor : sensors) {
    if (!sensor) continue;
    sensor->OnEntityEnter.Add(this, &Interactable::OnEntityEnter);
    sensor->OnEntityExit.Add(this, &Interactable::OnEntityExit);
    sensor->SensorTriggerStay.Add(this, &Interactable::SensorTriggerStay);
  }
  RefreshOrientaiton();
  CheckAnimationEvents();
  OnAwake();
  Created(this);
}

void Interactable::OnEnable() {
  SpawnManager::OnPlayerSpawn.Add(this, &Interactable::OnZerizazuReady);
  ObjectEnable();
}

// A sensor that is switched off reports no exit.
void Interactable::OnDisable() {
  SpawnManager::OnPlayerSpawn.Remove(this, &Interactable::OnZerizazuReady);
  BeingUsed = PlayerInRange = false;
  ObjectDisable();
}

void Interactable::OnZerizazuReady(Zerizazu*) {
  // Leaves the event first, so a later respawn doesn't call OnPlayerReady again until the object
  // is switched on anew.
  SpawnManager::OnPlayerSpawn.Remove(this, &Interactable::OnZerizazuReady);
  OnPlayerReady();
}

void Interactable::SetObjectOrientation(EntityOrientation value) {
  orientation = value;
  RefreshOrientaiton();
}

void Interactable::RefreshOrientaiton() {
  if (!interactableAnimator) return;
  for (auto* renderer : interactableAnimator->Host().GetAllBelow<engine::SpriteRenderer>())
    renderer->flipX = orientation == EntityOrientation::Left;
}

// ---- sensors

void Interactable::OnEntityEnter(Entity& entity) {
  // Worked out anew for each entity that enters, before the enter events, as the item may have
  // been equipped since. It also overwrites a lock set from elsewhere.
  SetLocked(!HasRequiredItem());
  if (entity.Host().tag == "Zerizazu") {
    PlayerInRange = true;
    SZerizazuEnter(this);
  }
  TriggerEnter(entity);
}

bool Interactable::HasRequiredItem() const {
  return !needObject || IsBlank(requiredItem.id) ||
         Core::InventoryManager->IsBaseObjectEquipped(requiredItem.GetInvObject());
}

void Interactable::OnEntityExit(Entity& entity) {
  if (entity.Host().tag == "Zerizazu") {
    PlayerInRange = false;
    SZerizazuExit(this);
  }
  TriggerExit(entity);
}

// The player has several colliders: one may leave the sensor while another stays.
void Interactable::SensorTriggerStay(engine::Collider& other) {
  if (other.Host().tag == "Zerizazu") PlayerInRange = true;
}

// In the world, also for an object that was created mirrored.
EntityOrientation Interactable::PlayerDirection() const { return FacingTowards(Position().x, Player()->Position().x); }

// ---- locked and consumed

bool Interactable::Locked() const {
  // OnBlocked runs on each query, so an override must not call Locked(), which would recurse
  // without end.
  OnBlocked(blocked);
  return blocked;
}

// A listener may change `blocked`, so it is read anew before each event.
void Interactable::SetLocked(bool locked) {
  blocked = locked;
  if (blocked) OnLocked();
  if (blocked) SLocked(this);
  if (!blocked) OnUnlocked();
  if (!blocked) SUnlocked(this);
}

void Interactable::SetConsumed(bool value) {
  if (value == consumed) return;
  // Raised before the change: listeners still read true.
  if (consumed) SConsumed(this);
  consumed = value;
}

std::unique_ptr<PersistentData> Interactable::SaveConsumed() const {
  auto data = CreatePersistentData<InteractablePersistence>();
  data->Consumed = consumed;
  return data;
}

void Interactable::RestoreConsumed(const PersistentData& data) {
  // A record of another type makes the cast throw std::bad_cast. Going through SetConsumed lets a
  // restored false raise SConsumed if the object was consumed.
  SetConsumed(dynamic_cast<const InteractablePersistence&>(data).Consumed);
}

// ---- the use

bool Interactable::InteractionTriggered() const {
  // Range and `consumed` aren't checked here; the subclass has to do that. The lock is checked
  // when the use starts.
  const Zerizazu* player = Player();
  return player && !player->Status.Dead && engine::Input::Player().WentDown(InputActions::Interact) &&
         (!player->IsJumping() || interactableWhileJumping) && !player->IsGrabbingCliffLede() &&
         !Core::Input->InputBlocked() && !OverlappedInteractor &&
         !Core::LevelManager->InsideChangeLevel;  // it blocks input a frame late, and an altar couldn't save any more
}

void Interactable::Use() { Start(UseCorroutine()); }
void Interactable::UseEvenIfInputBlocked() { Start(UseEvenIfInputBlockedCorroutine()); }

engine::Sequence Interactable::UseCorroutine() {
  // Checked only here, at the start, so blockers that the use sets later don't stop it.
  if (!Core::Input->InputBlocked()) co_await UseEvenIfInputBlockedCorroutine();
}

engine::Sequence Interactable::UseEvenIfInputBlockedCorroutine() {
  static const engine::OperationName kBefore("OnUsePre"), kAfter("OnUsePost");
  OnBlocked(blocked);
  if (blocked) co_return;
  if (RepositionBeforeInteract && Player() && Player()->DrivePlayer) {
    // Removed first, so a subscription left by a walk that never ended isn't doubled.
    // SInteractionStarted then comes from OnStopReposition, when the walk stops.
    Player()->DrivePlayer->OnStopMotion.Remove(this, &Interactable::OnStopReposition);
    Player()->DrivePlayer->OnStopMotion.Add(this, &Interactable::OnStopReposition);
  }
  OnStartUsing();
  if (!RepositionBeforeInteract) SInteractionStarted(this);
  Log::Trace("Interactable", "Starting using: " + Host().name);
  Host().Send(kBefore);
  co_await OnUse();
  Host().Send(kAfter);
  Log::Trace("Interactable", "Finished using: " + Host().name);
  OnStopUsing();
  SInteractionEnded(this);
  // Comes after the end events, as an override may destroy this object.
  OnUseOver();
  co_await engine::NextFrame();
}

engine::Sequence Interactable::OnUse() { co_await engine::NextFrame(); }

void Interactable::OnStopReposition() {
  SInteractionStarted(this);
  Player()->DrivePlayer->OnStopMotion.Remove(this, &Interactable::OnStopReposition);
}

// Between the walk and the stand-in's first event his input would be free for a frame, enough for a parry or a menu.
static constexpr const char* kWalkBlocker = "REPOSITION";

// Walks the player. Whoever he goes to may leave meanwhile, which stops the sequence; then he has control again.
class Approach {
 public:
  // Needs a player with a DrivePlayer. The blocker lasts as long as this object, unless PassOn
  // hands it over.
  Approach(const glm::vec2& to, EntityOrientation facing) {
    Core::Input->SetBlocker(kWalkBlocker, true);
    _walk->MoveToPosition(to, facing);
  }
  Approach(const Approach&) = delete;
  ~Approach() {
    if (_walk) _walk->StopCast();
    if (_holds && Core::Input) Core::Input->SetBlocker(kWalkBlocker, false);
  }
  bool Walks() const { return _walk && _walk->Casting(); }
  void PassOn() { _holds = false; }  // the stand-in's first event releases him

 private:
  const engine::Ref<DrivePlayer> _walk = Core::Logic->Zerizazu->DrivePlayer;
  bool _holds = true;
};

engine::Sequence Interactable::WalkToWaypoint() {
  if (!RepositionBeforeInteract || !Waypoint) co_return;
  Approach approach(Waypoint->Position(), orientation);
  while (approach.Walks()) co_await engine::NextFrame();
  approach.PassOn();
}

// His own side, unless a wall or a drop is there.
std::optional<EntityOrientation> Interactable::SideWithRoom(float distance) const {
  constexpr float kStep = 1;          // the floor may lie so much higher or lower there
  constexpr float kHalfWidth = 0.5f;  // of the player
  const engine::LayerMask walls = engine::LayerMask::Named("Floor");
  const engine::LayerMask floors = walls | engine::LayerMask::Named("OneWayDown");
  const glm::vec2 from = glm::vec2(Position()) + glm::vec2(0, kStep);
  const EntityOrientation his = FacingTowards(Position().x, Player()->Position().x);
  for (const EntityOrientation side : {his, Opposite(his)}) {
    // For a distance of 1.5 to the right of x 10, walls are sought up to 12 and the floor at 11.5,
    // from 1 above to 1 below. One-way platforms count only as floor.
    if (ProbeAhead(from, side, distance + kHalfWidth, walls)) continue;
    if (ProbeGround(from + glm::vec2(SignOf(side) * distance, 0), 2 * kStep, floors)) return side;
  }
  return std::nullopt;
}

engine::Sequence Interactable::StepBeside(float distance) {
  constexpr float kNear = 0.3f;      // so far from the place he only turns
  constexpr float kPatience = 1.2f;  // seconds; somebody may stand in his way
  const auto side = SideWithRoom(distance);
  if (!side) co_return;
  const float x = Position().x + SignOf(*side) * distance;
  if (std::abs(Player()->Position().x - x) > kNear) {
    Approach approach({x, Position().y}, Opposite(*side));
    // When the time is up the destructor stops the walk, and he stays where he has got to.
    for (float seconds = 0; approach.Walks() && seconds < kPatience; seconds += engine::Time::delta)
      co_await engine::NextFrame();
    if (interactorAnimator) approach.PassOn();
  }
  Player()->SetOrientation(FacingTowards(Player()->Position().x, Position().x));
}

void Interactable::EnableInputIcon(bool enable) {
  if (auto* notifier = Host().GetBelow<InputNotifier>()) notifier->SetEnabled(enable);
}

// ---- the stand-in

void Interactable::CheckAnimationEvents() {
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Remove(this, &Interactable::OnEventLaunched);
  AnimatorEvent = interactorAnimator ? interactorAnimator->Get<::AnimatorEvent>() : nullptr;
  if (AnimatorEvent) AnimatorEvent->OnEventLaunched.Add(this, &Interactable::OnEventLaunched);
}

void Interactable::OnEventLaunched(const std::string& id) {
  const bool starts = id == "INTERACTION_START";
  if (!starts && id != "INTERACTION_END") return;
  BeingUsed = starts;
  // Set before the walk's blocker is cleared, so input isn't free for a moment between the two.
  // The end event clears both.
  Core::Input->SetBlocker("INTERACTABLE", starts);
  Core::Input->SetBlocker(kWalkBlocker, false);
  starts ? InteractionStart() : InteractionEnd();
}

void Interactable::PlayerReposition() { Player()->SetPosition(interactorAnimator->Position()); }

void Interactable::ShowPlayer(bool show) {
  Player()->SpriteRenderer->SetEnabled(show);
  // The damage area goes with the sprite, or he could be hit while unseen.
  Player()->DamageArea->SetEnabled(show);
}
