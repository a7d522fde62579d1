#pragma once
#include "engine/scene/Component.h"

// Shows a pooled marker where a boss's attack is about to happen.
class BossAttackWarning : public engine::Component {
  COMPONENT(BossAttackWarning, engine::Component)
  // Authored.
  engine::Ref<engine::Object> warningItem;  // the marker's template
  int poolSize = 1;                         // read only from the first component that uses this template

  engine::Object* ShowWarning(glm::vec2 pos) const;  // null without a warningItem

 protected:
  void Begin() override;
};
