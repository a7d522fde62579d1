#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

class CameraNumericBoundaries;

// Makes a room an endless climb: it raises the camera's limits and some objects, and moves the pieces of the shaft that
// were left behind to its top. The lowest piece must begin below the picture, or the player sees it go.
class ScrollableModulesManager : public engine::Component {
  COMPONENT(ScrollableModulesManager, engine::Component)
  using Pieces = std::vector<engine::Ref<engine::Object>>;

  // Authored.
  float speed = 1;  // units a second
  float moduleHeight = 10, backgroundHeight = 10;
  Pieces modules;      // the lowest first; at least two
  Pieces backgrounds;  // two, the lower first
  engine::Ref<CameraNumericBoundaries> camNumBound;
  std::vector<engine::Ref<engine::Object>> scrollableItems;  // they rise with the picture
  engine::Ref<engine::Object> deathTrapCollider;
  bool scrollActive = false;

  engine::Event<float> OnUpdateHeight;  // with the height gained in this frame

  void ActivateDeathCollider();

 protected:
  void Begin() override;
  void LateTick() override;

 private:
  void UpdateTotalHeight(float totalHeight);
  void CycleNewModule();
  void CycleNewBG();
  engine::Ref<engine::Object> PopModule();
  engine::Ref<engine::Object> PopBG();
  void PushModule(engine::Object& go) { modules.emplace_back(&go); }
  void PushBG(engine::Object& go) { backgrounds.emplace_back(&go); }

  float _totalHeight = 0;
  float _lastHeight = 0, _lastBg = 0;  // the total when a module and a background were last moved
};
