#pragma once
#include "core/Trait.h"

class Zerizazu;

// The dust of a dash: where it begins, and before the feet that brake it.
class DashDustGenerator : public Trait {
  COMPONENT(DashDustGenerator, Trait)
  // Authored.
  float StopDustSpawnOffsetPos = 0;  // how far ahead
  engine::Ref<engine::Object> startDashDustPrefab, stopDashDustPrefab;
  int poolsize = 5;

  engine::Object* GetStartDashDust();
  engine::Object* GetStopDashDust();
  void GetStopDashDust(float delay);  // instead of one that is still to come

 protected:
  void OnStart() override;

 private:
  engine::Sequence StopDustLater(float delay);
  glm::vec3 StopDustPosition() const;
  engine::Ref<Zerizazu> _zerizazu;
};
