#pragma once
#include "core/GameConstants.h"
#include "engine/scene/Component.h"

// Holds the game at 60 frames a second, also on a display that shows more.
class FpsLimiter : public engine::Component {
  COMPONENT(FpsLimiter, engine::Component)
  int TargetFrameRate = GameConstants::TARGET_FPS;
  float TargetDeltaTime = 1.f / GameConstants::TARGET_FPS;

  void UpdateTargetDeltaTime() { TargetDeltaTime = 1.f / float(TargetFrameRate); }
  static void SetTargetFrameRate(int rate);
  int MillisecondsLeft(float TimeTaken) const;  // of a frame that took so many seconds

 protected:
  void Begin() override;
  void Tick() override;

 private:
  engine::Sequence HoldFramesBack();
};
