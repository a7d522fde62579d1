#pragma once
#include "engine/picture/SpriteRenderer.h"

namespace engine {
class BoxCollider;
}

// Marks where the player spawns when the level is opened directly.
SUBCLASS(DebugSpawn, engine::Component)

// The parent of effects that are spawned in a level, so that they are destroyed with it.
class LevelEffectsStore : public engine::Component {
  COMPONENT(LevelEffectsStore, engine::Component)
  static engine::Object* OfCurrentLevel();  // or nothing
};

// No enemy is executed on this floor.
SUBCLASS(NonExecutionPlatform, engine::Component)

// An offset that authors note for the map. The running game does not read it. Unused so far.
class MapPositionOffset : public engine::Component {
  COMPONENT(MapPositionOffset, engine::Component)
  glm::vec3 mapOffset{0};
};

// Says which category of a level's objects its children belong to. Unused so far.
class LevelBuilder : public engine::Component {
  COMPONENT(LevelBuilder, engine::Component)
  enum class Category { Layout, Audio, Decoration, Gameplay };
  Category mode = Category::Layout;
  Category Mode() const { return mode; }
};

// Authoring data of a ladder: its length, sprite and trigger. Ladder does the climbing. Unused so far.
class LadderLayout : public engine::Component {
  COMPONENT(LadderLayout, engine::Component)
  int _size = 0;
  engine::Ref<engine::SpriteRenderer> _sprite;
  engine::Ref<engine::BoxCollider> _trigger;
};

// Authoring data of a piece of a level's layout: its category, and whether its sprite is meant to be seen.
class LayoutElement : public engine::Component {
  COMPONENT(LayoutElement, engine::Component)
  bool showInGame = false;
  ::LevelBuilder::Category category = ::LevelBuilder::Category::Layout;

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;
  engine::Ref<::LevelBuilder> LevelBuilder;

 protected:
  void Wake() override { SpriteRenderer = Get<engine::SpriteRenderer>(); }
  void Begin() override { LevelBuilder = Host().GetAbove<::LevelBuilder>(); }
};
