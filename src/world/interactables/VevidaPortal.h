#pragma once
#include "engine/sound/Sound.h"
#include "world/interactables/Interactable.h"

class Level;

// Base of the three ways into and out of a challenge. Their use fades to black and then asks EventManager to change the
// level. It is not Interactable's use, so level scripts don't hear of it.
class VevidaPassage : public Interactable {
  COMPONENT(VevidaPassage, Interactable)
  bool UseFade = true;  // authored: the next level fades in

  virtual void UsePortal() {}
  bool IsIgnoringPersistence() const override { return true; }

 protected:
  void OnAwake() override;
  void OnUpdate() override;
  void ObjectDisable() override;
  virtual void OnLevelLoaded(Level*, Level*) { IsUsing = false; }
  virtual bool IsOpen() const { return true; }
  virtual void Travel() {}  // called when the screen is black

  engine::Sequence StepIn();
  void HoldPlayer(const char* blocker);
  void FadeAndTravel(float seconds, float delay);

  bool IsUsing = false;

 private:
  void OnFadeShowEnd();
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
