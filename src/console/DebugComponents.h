#pragma once
// Components with which developers try the game, also on a phone.
#include "engine/scene/Component.h"

class Entity;

// Touch buttons that open the console and run three lines. They exist in debug builds only.
class DebugConsoleTouch : public engine::Component {
  COMPONENT(DebugConsoleTouch, engine::Component)
  engine::Ref<engine::Object> DebugConsoleButton, C1, C2, C3, DebugTouchButton;  // authored, each optional

  void DebugCanvas(bool enable);  // shows or hides its Group
  void ToggleConsole();

 protected:
  void Begin() override;
};

// F2 hides and shows everything below its object. Unused so far.
class DebugChildToggle : public engine::Component {
  COMPONENT(DebugChildToggle, engine::Component)
  void Toggle();

 protected:
  void Tick() override;

 private:
  bool active = true;
};

// Writes into the Text of its object what an entity lost by the last hit, and by all hits of this burst. Unused so far.
class DisplayDamage : public engine::Component {
  COMPONENT(DisplayDamage, engine::Component)
  // Authored.
  engine::Ref<Entity> entity;
  float resetTime = 2;  // seconds without a hit that end a burst

  void Entity_OnDamaged(float dmg);

 protected:
  void Wake() override;

 private:
  float accumDamage = 0, lastHitTime = 0;
  int totalHits = 0;
};

// A trigger that puts a prayer and a relic on the player, and takes two others away. Unused so far.
class ItemTester : public engine::Component {
  COMPONENT(ItemTester, engine::Component)
  std::string AddPrayer, AddRelic, RemovePrayer, RemoveRelic;  // authored: ids

 protected:
  void ContactEnter(engine::Collider& other) override;
};

SUBCLASS(EnableTest, engine::Component)  // Unused so far.
