#pragma once
#include "world/interactables/LevelExit.h"

// Leads to a door of another level: at the press of a button, or by walking into it.
class Door : public LevelExit {
  COMPONENT(Door, LevelExit)
  struct DoorPersistenceData : PersistentData {
    DESCRIBED(DoorPersistenceData, PersistentData)
    bool closed = false, objectUsed = false;
  };

  // Authored.
  std::string identificativeName;  // what doors of other levels give as their targetDoor
  std::string targetScene, targetDoor;
  bool autoEnter = false;                  // entered without a press; keep the arrival point outside its sensors
  bool ladderRequired = false;             // only from a ladder
  engine::Ref<engine::Object> spawnPoint;  // where the player comes out; none: at the door itself
  EntityOrientation exitOrientation = EntityOrientation::Right;
  bool startClosed = false;  // it opens at the clip event "OPEN_DOOR"
  float enterDelay = 2;      // seconds from the press until the fade begins
  std::string openSound;
  bool useFade = true;
  bool objectNeeded = false;  // it opens for a quest item
  std::string objectId;
  bool removeObject = true;       // opening uses the item up
  bool showMessageIfNot = true;   // a pop-up names the missing item
  bool showMessageOnOpen = true;  // a pop-up names the used item; the door is entered when it closes
  std::string soundPopupIfNot, soundPopupOpen;

  static inline Core::SimpleEvent OnDoorEnter, OnDoorExit;

  bool CanBeUsed() const { return !targetScene.empty() && !targetDoor.empty(); }
  static bool EnterTriggered();  // the player holds up
  static bool SceneNotInBuildIndex();
  bool Closed() const { return closed; }
  void SetClosed(bool value);
  bool CheckRequirements();  // true if the door may be entered now; may use up the item and show a pop-up
  void EnterDoor();
  void ExitFromThisDoor();  // the player has arrived through it
  void delayedOpen();       // opens at once, without the animation
  void InstaOpen();         // the same after 0.1 s
  void ExitDoorSafe();      // puts the player in front of the door and gives him control

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  bool IsOpenOrActivated() const override { return !closed; }

 protected:
  void OnAwake() override { SetClosed(startClosed); }
  void OnStart() override;
  void OnUpdate() override;
  void ObjectEnable() override { passingThrougDoor = false; }
  void InteractionStart() override { ShowPlayer(false); }
  void OnScreenBlack() override { OnDoorActivated(); }

 private:
  void OnAnimationEvent(const std::string& id);
  void OnDoorActivated();
  bool MayEnter() const;
  engine::Sequence WaitForPopupToEnter();
  engine::Sequence LeaveSafely();

  bool closed = false;
  bool objectUsed = false;  // the item was used or the door passed: it asks for nothing any more
  bool passingThrougDoor = false;
  bool _told = false;  // an automatic door has named the missing item during this approach
  engine::SequenceHandle _opens;
};
