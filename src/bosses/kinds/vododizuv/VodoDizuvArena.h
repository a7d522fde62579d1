#pragma once
#include <vector>

#include "bosses/framework/ScrollingArena.h"
#include "engine/interface/Graphic.h"
#include "engine/tween/Tween.h"

SUBCLASS(VodoDizuvLevelScrollManager, ScrollingApproach)

// The corridor down which the giant chases the player. Each operation logs its name at debug level.
class VodoDizuvBossScrollManager : public ScrollingArena {
  COMPONENT(VodoDizuvBossScrollManager, ScrollingArena)
  VodoDizuvBossScrollManager();

  void ActivateModules();
  void SetBossCamBounds() override;
  void ActivateScroll() override;
  void CheckToCycleNewModule() override;
  void CycleNewModule() override;
  void Stop();
  void Reset();  // the modules stay active, if they were

  void ResetAllPlatforms();
  void StopAllPlatforms();  // uses each, which also starts those that stand
  void UseStartingPlatforms();
};

// Shifts the camera's target while it is enabled, so that the player sees more of what lies ahead.
class VodoDizuvCamInfluenceController : public engine::Component {
  COMPONENT(VodoDizuvCamInfluenceController, engine::Component)
  glm::vec2 NormalInfluence{5, 0};  // authored, in units

 protected:
  void Tick() override;
};

// Takes the image on its object through a loop of colours.
class VodoDizuvPlayerBarsColorController : public engine::Component {
  COMPONENT(VodoDizuvPlayerBarsColorController, engine::Component)
  struct ColorSegment {
    RECORD(ColorSegment)
    engine::Colour StartColor{0, 0, 0, 0}, EndColor{0, 0, 0, 0};
    engine::Ease Ease = engine::Ease::Linear;
    float TweeningTime = 0;  // seconds
  };

  std::vector<ColorSegment> ColorSegments;  // authored

  void StartColorTweening() { RecursiveColorTweening(); }     // a second call starts a second loop
  void StopColorTweening() { stoppingColorTweening = true; }  // after the running segment
  void AddNewColorSegment();                                  // one that goes on from the last

 protected:
  void Wake() override;
  void Begin() override { RecursiveColorTweening(); }

 private:
  void RecursiveColorTweening();

  engine::Ref<engine::Image> _image;
  int colorSegmentIndex = -1;
  bool stoppingColorTweening = false;
};
