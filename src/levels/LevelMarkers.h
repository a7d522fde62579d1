#pragma once
#include "engine/picture/SpriteRenderer.h"

namespace engine {
class BoxCollider;
}

// Where the player appears when a level is tried out.
class DebugSpawn : public engine::Component {
  COMPONENT(DebugSpawn, engine::Component)
};

// Effects of the level hang below it, and leave with the level.
class LevelEffectsStore : public engine::Component {
  COMPONENT(LevelEffectsStore, engine::Component)
  static engine::Object* OfCurrentLevel();  // or nothing
};

// No enemy is executed on this floor.
class NonExecutionPlatform : public engine::Component {
  COMPONENT(NonExecutionPlatform, engine::Component)
};

// What the things below it are for.
class LevelBuilder : public engine::Component {
  COMPONENT(LevelBuilder, engine::Component)
  enum class Category { Layout, Audio, Decoration, Gameplay };
  Category mode = Category::Layout;
  Category Mode() const { return mode; }
};

// Tells what a ladder of the level's plan is made of. Climbing is the affair of its Ladder.
class LadderLayout : public engine::Component {
  COMPONENT(LadderLayout, engine::Component)
  int _size = 0;
  engine::Ref<engine::SpriteRenderer> _sprite;
  engine::Ref<engine::BoxCollider> _trigger;
};

// A piece of a level's plan. Its picture may be meant for authors alone.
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
