#pragma once
#include "engine/scene/Component.h"

// A component that hears when its object is handed out by the pool again: before its first frame, and every time.
class PoolObject : public engine::Component {
  COMPONENT(PoolObject, engine::Component)
  virtual void OnObjectReuse() {}
  virtual void Destroy() { Host().SetActive(false); }  // it waits in its pool
};
