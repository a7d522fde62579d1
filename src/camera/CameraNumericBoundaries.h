#pragma once
#include "engine/picture/CameraRig.h"
#include "engine/scene/Layers.h"
#include "levels/TriggerZone.h"

class Level;

// The camera's limits: a rectangle of a level that the camera does not leave.
class CameraNumericBoundaries : public engine::Component {
  COMPONENT(CameraNumericBoundaries, engine::Component)
  // Authored. The sides lie in the world.
  bool notSetOnLevelLoad = false;  // the level starts with another rectangle
  bool UseCameraBoundaries = false;
  bool UseTopBoundary = false, UseBottomBoundary = true, UseLeftBoundary = false, UseRightBoundary = false;
  float TopBoundary = 10, BottomBoundary = -10, LeftBoundary = -10, RightBoundary = 10;
  glm::vec2 originPos{0};  // where its object was when the sides were set

  void SetBoundaries();
  void SetBoundariesAndMoveToPlayer();
  void SetBoundariesOnLevelLoad();       // with soft edges once the level has settled
  void SetBoundariesForcingPosition();   // with hard ones
  static void ResetElasticitySeconds();  // soft edges, as in play

  // Moving the rectangle together with its object.
  void SavePosition();
  void CenterHere();      // one screen around it
  void CenterKeepSize();  // by as much as it moved since SavePosition

 private:
  engine::Sequence EnableElastic();
  engine::Sequence EnableElasticCancelling();
};

// Does nothing: it tells authors how high a screen is, to measure their rectangles by. Unused so far.
class CameraNumericBoundariesFixer : public engine::Component {
  COMPONENT(CameraNumericBoundariesFixer, engine::Component)
  static constexpr float cameraSize = 5.625f;  // half the height of a screen
};

// Gives the camera another rectangle while something of its layers is inside the trigger.
class CameraBoundariesTrigger : public TriggerZone {
  COMPONENT(CameraBoundariesTrigger, TriggerZone)
  // Authored.
  engine::LayerMask triggerMask;
  engine::Ref<CameraNumericBoundaries> cameraBoundariesOnEnter;

  static void SwitchCameraBoundaries(CameraNumericBoundaries& camBounds);

 protected:
  void Wake() override;
  bool Counts(const engine::Collider&) const override { return true; }  // any exit clears boundariesAlreadySet
  void Stays(engine::Collider& other) override;
  void Left(engine::Collider*) override { boundariesAlreadySet = false; }

 private:
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  bool boundariesAlreadySet = false, levelLoaded = false;
};

// A wall collider that follows the left side of a boundary rectangle. It blocks nobody until it is enabled.
class ScreenConfiner : public engine::Component {
  COMPONENT(ScreenConfiner, engine::Component)
  // Authored.
  engine::Ref<CameraNumericBoundaries> cameraNumericBoundaries;
  engine::Ref<engine::Object> levelLeftBoundaryTemplate;

  void EnableBoundary();
  void DisableBoundary();

 protected:
  void Begin() override;
  void LateTick() override;

 private:
  glm::vec3 PlaceOfWall() const;
  void SwitchWall(bool on);
  engine::Ref<engine::Object> levelLeftBoundary;
};
