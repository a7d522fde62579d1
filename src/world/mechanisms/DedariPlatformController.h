#pragma once
#include <vector>

#include "engine/animation/Animator.h"

// Shows or hides a set of an arena's platforms, by the flag "HIDDEN" of their animators. Their colliders are not its
// concern.
class DedariPlatformController : public engine::Component {
  COMPONENT(DedariPlatformController, engine::Component)
  std::vector<engine::Ref<engine::Animator>> animators;  // authored; if none is named, all below it

  void ShowAllPlatforms() { SetHidden(false); }
  void HideAllPlatforms() { SetHidden(true); }
  void GetChildrenAnimators();

 protected:
  void Wake() override;

 private:
  void SetHidden(bool hidden);
};
