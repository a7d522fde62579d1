#pragma once
#include "engine/interface/Graphic.h"

class Sword;

// The row of the player's flasks, full ones first. Each upgrade changes how they look.
class PlayerFlask : public engine::Component {
  COMPONENT(PlayerFlask, engine::Component)
  // Authored, by the level of the upgrade. The flasks are its children "Flask0", "Flask1" and so on.
  std::vector<engine::Ref<engine::Sprite>> flasksFull, flasksEmpty, flasksFullFervour;

 protected:
  void Begin() override;
  void Tick() override;

 private:
  void Refresh(float owned, float full, int level, bool holdFervour);

  std::vector<engine::Ref<engine::Image>> flasks;
  engine::Ref<Sword> swordHeart06;  // while it is worn, the flasks are empty and hidden
  float currentFlaskNumber = -1, currentFlaskFull = -1;
  int currentFlaskLevel = -1;
  bool currentFlaskIsFervour = false;
};
