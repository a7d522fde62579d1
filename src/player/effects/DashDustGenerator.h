#pragma once
#include "core/Trait.h"

class Zerizazu;

// Shows the dust at the start of a dash and where it stops.
class DashDustGenerator : public Trait {
  COMPONENT(DashDustGenerator, Trait)
  // Authored.
  float StopDustSpawnOffsetPos = 0;  // units ahead of the player
  engine::Ref<engine::Object> startDashDustPrefab, stopDashDustPrefab;
  int poolsize = 5;

  engine::Object* GetStartDashDust();
  engine::Object* GetStopDashDust();
  void GetStopDashDust(float delay);  // replaces a delayed one that is still waiting

 protected:
  void OnStart() override;

 private:
  engine::Sequence StopDustLater(float delay);
  glm::vec3 StopDustPosition() const;
  engine::Ref<Zerizazu> _zerizazu;
};
