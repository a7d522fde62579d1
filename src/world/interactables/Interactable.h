#pragma once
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

// What the player uses with a button: doors, altars, levers, chests. A figure of its own plays the player's part of the
// use while the player is hidden, and its clips say through an AnimatorEvent what happens when. A kind asks in OnUpdate
// whether the button counts and says in OnUse what follows.
class Interactable : public PersistentObject, public IActionable {
  COMPONENT(Interactable, PersistentObject)
  // Of kinds that are picked up once.
  struct InteractablePersistence : PersistentData {
    DESCRIBED(InteractablePersistence, PersistentData)
    bool Consumed = false;
  };

  // Authored.
  bool RepositionBeforeInteract = true;  // the kind walks the player to the waypoint first
  engine::Ref<engine::Object> Waypoint;
  bool needObject = false;  // it is locked for whoever lacks this, or doesn't wear it
  InventoryObjectInspector requiredItem;
  bool interactableWhileJumping = false;
  EntityOrientation orientation = EntityOrientation::Right;
  std::vector<engine::Ref<CollisionSensor>> sensors;   // the player has to stand in one of them
  engine::Ref<engine::Animator> interactableAnimator;  // its own looks
  engine::Ref<engine::Animator> interactorAnimator;    // the player who uses it, standing where he has to stand

  // News of any of them, for level scripts.
  static inline Core::InteractableEvent Created, SZerizazuEnter, SZerizazuExit, SLocked, SUnlocked;
  static inline Core::InteractableEvent SInteractionStarted, SInteractionEnded;
  static inline Core::InteractableEvent SConsumed;  // it can be used again
  // News of this one.
  Core::SimpleEvent OnStartUsing, OnStopUsing, OnLocked, OnUnlocked;

  engine::Ref<::AnimatorEvent> AnimatorEvent;  // of the figure that uses it
  bool OverlappedInteractor = false;           // another thing stands before it and takes the button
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
  bool InteractionTriggered() const;          // the button went down, and counts

  virtual bool CanBeConsumed() const { return !consumed; }
  virtual bool AllwaysShowIcon() const { return false; }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void ObjectEnable() {}
  virtual void ObjectDisable() {}
  virtual void OnDispose() {}
  virtual void OnPlayerReady() {}  // a player has come into the level
  virtual void TriggerEnter(Entity&) {}
  virtual void TriggerExit(Entity&) {}
  virtual void OnBlocked(bool /*blocked*/) const {}  // somebody asked whether it is locked
  virtual void InteractionStart() {}
  virtual void InteractionEnd() {}
  virtual engine::Sequence OnUse();
  virtual engine::Sequence UseCorroutine();
  virtual engine::Sequence UseEvenIfInputBlockedCorroutine();
  virtual void PlayerReposition();
  virtual void ShowPlayer(bool show);
  void EnableInputIcon(bool enable);  // whether the player is shown the button
  void CheckAnimationEvents();        // after the figure that uses it was changed
  static Zerizazu* Player();

  void Wake() override;
  void Begin() override { OnStart(); }
  void Tick() override { OnUpdate(); }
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
  void RefreshOrientaiton();
  bool HasRequiredItem() const;
};
