#pragma once
#include "world/interactables/Interactable.h"

// Leads to a door of another level: at the press of a button, or by walking into it.
class Door : public Interactable {
  COMPONENT(Door, Interactable)
  struct DoorPersistenceData : PersistentData {
    DESCRIBED(DoorPersistenceData, PersistentData)
    bool closed = false, objectUsed = false;
  };

  // Authored.
  std::string identificativeName;  // by which doors of other levels name it
  std::string targetScene, targetDoor;
  bool autoEnter = false;                  // whoever comes near walks through; keep the spawn point out of its reach
  bool ladderRequired = false;             // only from a ladder
  engine::Ref<engine::Object> spawnPoint;  // where the player comes out; none: at the door itself
  EntityOrientation exitOrientation = EntityOrientation::Right;
  bool startClosed = false;  // it opens when the figure that uses it pushes it
  float enterDelay = 2;      // from the press until the screen goes dark
  std::string openSound;
  bool useFade = true;
  bool objectNeeded = false;  // it opens for a quest item
  std::string objectId;
  bool removeObject = true;       // which is used up by that
  bool showMessageIfNot = true;   // says what is missing
  bool showMessageOnOpen = true;  // says what was used, and waits until that is read
  std::string soundPopupIfNot, soundPopupOpen;

  static inline Core::SimpleEvent OnDoorEnter, OnDoorExit;

  bool CanBeUsed() const { return !targetScene.empty() && !targetDoor.empty(); }
  bool Closed() const { return closed; }
  void SetClosed(bool value);
  bool CheckRequirements();  // what it needs is there, and given
  void EnterDoor();
  void ExitFromThisDoor();  // the player comes out of it
  void delayedOpen();       // without being pushed
  void InstaOpen();         // the same in a moment
  void ExitDoorSafe();      // puts the player back before it

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  bool IsOpenOrActivated() const override { return !closed; }

 protected:
  void OnAwake() override { SetClosed(startClosed); }
  void OnStart() override;
  void OnUpdate() override;
  void ObjectEnable() override { passingThrougDoor = false; }
  void ObjectDisable() override;
  void InteractionStart() override { ShowPlayer(false); }

 private:
  void OnAnimationEvent(const std::string& id);
  void OnFadeShowEnd();
  void OnDoorActivated();
  bool MayEnter() const;
  engine::Sequence WaitForPopupToEnter();
  engine::Sequence LeaveSafely();

  bool closed = false;
  bool objectUsed = false;  // what it needs was given, or somebody passed
  bool passingThrougDoor = false;
  bool _told = false;  // what is missing; who doesn't have to press for it hears it once each time he comes
  engine::SequenceHandle _opens;
};
