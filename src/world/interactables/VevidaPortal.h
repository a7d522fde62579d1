#pragma once
#include "engine/sound/Sound.h"
#include "world/interactables/LevelExit.h"

class Level;

// Base of the three ways into and out of a challenge. They fade to black and then ask EventManager to change the level.
// They don't call Interactable::Use, so level scripts get no event.
class VevidaPassage : public LevelExit {
  COMPONENT(VevidaPassage, LevelExit)
  bool UseFade = true;  // authored: the next level fades in

  virtual void UsePortal() {}
  bool IsIgnoringPersistence() const override { return true; }

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void OnScreenBlack() override;
  virtual void OnLevelLoaded(Level*, Level*) { IsUsing = false; }
  virtual bool IsOpen() const { return true; }
  virtual void Travel() {}  // asks EventManager to change the level; it may refuse

  engine::Sequence StepIn();
  void HoldPlayerUntilBlack(const char* blocker);

  bool IsUsing = false;

 private:
  void ComeBack();

  const char* _blocker = "";
};

// The portal to the next challenge, in an ordinary level. The player spawns here when he returns.
class VevidaPortal : public VevidaPassage {
  COMPONENT(VevidaPortal, VevidaPassage)
  // Authored.
  float EnterDelay = 2;  // seconds before the fade
  std::string InteractorAnimation = "OPEN_ENTER";
  engine::Ref<engine::Object> PortalPreRoot, PortalOnRoot, PortalOffRoot;  // shown before the quest, open, and closed
  std::string PortalSound, portalAmbienceSound = "event:/SFX/Level/VevidaRoomPortal";

  EntityOrientation Orientation() const { return orientation; }
  void UpdatePortal();
  void UsePortal() override;

 protected:
  void OnLevelLoaded(Level* oldLevel, Level* newLevel) override;
  void OnDispose() override;
  void InteractionStart() override { ShowPlayer(false); }
  bool IsOpen() const override { return IsPortalEnabled; }
  void Travel() override;

 private:
  engine::EventInstance _eventrefportalAmbienceSound;
  std::string CurrentLevel;
  bool IsPortalEnabled = false;
};

// Where the player spawns in a challenge level. Using it gives the challenge up.
class VevidaStart : public VevidaPassage {
  COMPONENT(VevidaStart, VevidaPassage)
  // Authored.
  std::string InteractorAnimationTrigger = "OPEN_ENTER";
  float FadeDelay = 1, FadeTime = 0.6f;  // seconds
  EntityOrientation spawnOrientation = EntityOrientation::Right;

  void UsePortal() override { Start(UseCourrutine()); }

 protected:
  void InteractionEnd() override { ShowPlayer(true); }
  void Travel() override;

 private:
  engine::Sequence UseCourrutine();
};

// The shard at the goal of a challenge. Taking it wins the challenge.
class VevidaExit : public VevidaPassage {
  COMPONENT(VevidaExit, VevidaPassage)
  // Authored.
  std::string InteractorAnimationName;  // a state of the stand-in
  std::string InteractableAnimationTrigger = "TRIGGER_TAKE";
  float InteractableAnimationDelay = 1, FadeDelay = 1, FadeTime = 0.6f;  // seconds
  std::string SharkSound;

  void UsePortal() override { Start(UseCourrutine()); }

 protected:
  void InteractionEnd() override { ShowPlayer(true); }
  void Travel() override;

 private:
  engine::Sequence UseCourrutine();
};
