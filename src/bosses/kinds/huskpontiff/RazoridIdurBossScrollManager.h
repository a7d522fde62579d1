#pragma once
#include "bosses/framework/ScrollingArena.h"
#include "camera/AfterCamera.h"
#include "engine/base/Event.h"

SUBCLASS(RazoridIdurLevelScrollManager, ScrollingApproach)

// The husk pontiff's arena. The fight begins on the last module; the others are switched on just before their leap.
class RazoridIdurBossScrollManager : public ScrollingArena {
  COMPONENT(RazoridIdurBossScrollManager, ScrollingArena)
  float TimeToCycleFirstModuleAfterReset = 20;  // authored, in seconds

  void ActivateModules();
  void Stop();
  void Reset();
  void CycleNewModule() override;
  void EnableAllPlatforms() { EnablePlatforms(true); }
  void DisableAllPlatforms() { EnablePlatforms(false); }
  void SetExecutionCamBounds();  // around the player; after a second the right side is free
  void SetHWCamBounds();         // ahead of him

 private:
  void EnablePlatforms(bool enable);
  float ViewWidth() const;
  void GlideLimits(float left, float bottom, engine::Callback<> then);
};

// Follows the camera, so that its children keep their place on the screen.
class RazoridIdurBossAnchor : public AfterCamera {
  COMPONENT(RazoridIdurBossAnchor, AfterCamera)
  // Authored.
  engine::Ref<engine::Object> ReferenceTransform;  // if empty, the game's camera
  bool FollowsParentsX = true, FollowsParentsY = false;

  void MoveLayers() override;

 protected:
  void Begin() override;

 private:
  float FixedX = 0, FixedY = 0;
};
