#pragma once
#include "engine/interface/Text.h"

// Shows the running time of a boss-rush course. In other game modes it hides itself.
class BossRushTimer : public engine::Component {
  COMPONENT(BossRushTimer, engine::Component)
  engine::Ref<engine::Text> text;  // authored

  void Show() { Host().SetActive(true); }
  void Hide() { Host().SetActive(false); }

 protected:
  void Tick() override;
};
