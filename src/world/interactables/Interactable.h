#pragma once
#include <optional>
#include <vector>

#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "persistence/PersistentObject.h"
#include "world/IActionable.h"
#include "world/interactables/InventoryObjectInspector.h"

class AnimatorEvent;
class CollisionSensor;
class Entity;
class Zerizazu;

// Base of what the player uses with the interact button: doors, altars, levers, chests. During a use the player is
// hidden and a stand-in figure (`interactorAnimator`) plays his part; its clip events "INTERACTION_START" and
// "INTERACTION_END" block and free the input. A subclass calls Use from OnUpdate and does its work in OnUse.
class Interactable : public PersistentObject, public IActionable {
  COMPONENT(Interactable, PersistentObject)
  // The saved record of subclasses that only remember `consumed`.
  struct InteractablePersistence : PersistentData {
    DESCRIBED(InteractablePersistence, PersistentData)
    bool Consumed = false;
  };

  // Authored.
  bool RepositionBeforeInteract = true;  // the subclass walks the player to `Waypoint` first
  engine::Ref<engine::Object> Waypoint;
  bool needObject = false;  // locked unless `requiredItem` is owned, and equipped if it can be
  InventoryObjectInspector requiredItem;
  bool interactableWhileJumping = false;
  EntityOrientation orientation = EntityOrientation::Right;
  std::vector<engine::Ref<CollisionSensor>> sensors;   // the player has to stand in one of them
  engine::Ref<engine::Animator> interactableAnimator;  // animates the object itself
  engine::Ref<engine::Animator> interactorAnimator;    // animates the stand-in; the player is held at its position

  // Raised for every interactable; level scripts listen.
  static inline Core::InteractableEvent Created, SZerizazuEnter, SZerizazuExit, SLocked, SUnlocked;
  static inline Core::InteractableEvent SInteractionStarted, SInteractionEnded;
  static inline Core::InteractableEvent SConsumed;  // raised when `consumed` goes back to false
  // Raised for this one only.
  Core::SimpleEvent OnStartUsing, OnStopUsing, OnLocked, OnUnlocked;

  engine::Ref<::AnimatorEvent> AnimatorEvent;  // relays the stand-in's clip events
  bool OverlappedInteractor = false;           // a guilt drop or an execution covers it and gets the press
  bool BeingUsed = false, PlayerInRange = false;

  void Use() override;
  void UseEvenIfInputBlocked();
  bool Locked() const override;
  void SetLocked(bool locked) override;  // raises its events also if nothing changes
  bool Consumed() const { return consumed; }
  void SetConsumed(bool value);
  EntityOrientation ObjectOrientation() const { return orientation; }
  void SetObjectOrientation(EntityOrientation value);
  EntityOrientation PlayerDirection() const;  // the side on which the player stands
  bool InteractionTriggered() const;          // interact was pressed in this frame and nothing forbids a use

  virtual bool CanBeConsumed() const { return !consumed; }
  virtual bool AllwaysShowIcon() const { return false; }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void ObjectEnable() {}
  virtual void ObjectDisable() {}
  virtual void OnDispose() {}
  virtual void OnPlayerReady() {}  // once, when the player has spawned
  virtual void TriggerEnter(Entity&) {}
  virtual void TriggerExit(Entity&) {}
  virtual void OnBlocked(bool /*blocked*/) const {}  // called by Locked() and at the start of a use
  virtual void InteractionStart() {}
  virtual void InteractionEnd() {}
  virtual engine::Sequence OnUse();
  virtual void OnUseOver() {}  // after the last event of the use
  virtual engine::Sequence UseCorroutine();
  virtual engine::Sequence UseEvenIfInputBlockedCorroutine();
  engine::Sequence WalkToWaypoint();  // the player stays held until the stand-in takes over
  // Walks him to a place beside it, on the side where he stands; then he faces it. He is held as by WalkToWaypoint.
  engine::Sequence StepBeside(float distance);
  virtual void PlayerReposition();
  virtual void ShowPlayer(bool show);
  void EnableInputIcon(bool enable);  // switches its button prompt on or off
  void CheckAnimationEvents();        // call after `interactorAnimator` was changed
  std::unique_ptr<PersistentData> SaveConsumed() const;
  void RestoreConsumed(const PersistentData& data);
  bool HasRequiredItem() const;
  static Zerizazu* Player();

  void Wake() final;
  void Begin() final { OnStart(); }
  void Tick() final { OnUpdate(); }
  void OnEnable() override;
  void OnDisable() override;
  void Gone() override { OnDispose(); }

  bool consumed = false, blocked = false;

 private:
  void OnZerizazuReady(Zerizazu* player);
  void OnEntityEnter(Entity& entity);
  void OnEntityExit(Entity& entity);
  void SensorTriggerStay(engine::Collider& other);
  void OnEventLaunched(const std::string& id);
  void OnStopReposition();
  std::optional<EntityOrientation> SideWithRoom(float distance) const;  // where the player can stand beside it
  void RefreshOrientaiton();
};
