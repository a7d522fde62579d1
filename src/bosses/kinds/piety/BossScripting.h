#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

class Entity;
class PietyMonster;

// Starts music and bar of the giant's fight when the player is in its trigger, lets the music follow the giant's
// stages, and ends both at its death. The arena's own bar, music and metrics are switched off for it.
class BossScripting : public engine::Component {
  COMPONENT(BossScripting, engine::Component)
  static constexpr std::string_view INTENSITY_PARAM = "Intensity", ENDING_PARAM = "Ending";
  static constexpr std::string_view STATE_PARAM2 = "State2", STATE_PARAM3 = "State3", STATE_PARAM4 = "State4";

  // Authored.
  std::string id;                                          // the music's catalog key
  engine::Ref<Entity> entity;                              // whose life the bar shows; the boss if empty
  bool empoweredPiety = false;                             // chooses the metric's name
  std::vector<engine::Ref<engine::Object>> enableObjects;  // switched on when the boss dies

  engine::Ref<PietyMonster> Boss;
  engine::EventInstance sound;  // invalid until the fight starts

 protected:
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void Gone() override;

 private:
  void OnDead();

  float _lookAheadBefore = 0;
};
