#pragma once
#include "engine/picture/SpriteRenderer.h"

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
