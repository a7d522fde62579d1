#pragma once
#include "engine/scene/Component.h"

// Base of components on pooled objects. OnObjectReuse is called at every hand-out, the first time before Begin.
class PoolObject : public engine::Component {
  COMPONENT(PoolObject, engine::Component)
  virtual void OnObjectReuse() {}
  virtual void Destroy() { Host().SetActive(false); }  // deactivates the object until its next use
};
