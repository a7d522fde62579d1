/*
 * Gives the tests of throwing enemies their common measures and cleans up after them. Reaches
 * waits for an animator state, and InFlight collects the objects of a type that are in the scene
 * at the moment. Its pointers are good only until the game runs on and a shot breaks.
 */
#pragma once
#include "Fighter.h"
#include "enemies/PitTest.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scene/Scene.h"
#include "projectiles/ProjectileWeapon.h"

// An enemy that throws or shoots.
class ThrowerTest : public PitTest {
 protected:
  static float LostLife() { return Player().Stats.Life.CurrentMax() - Player().CurrentLife(); }
  float EnemyX() const { return enemy->Position().x - Here().x; }
  float EnemyY() const { return enemy->Position().y - Here().y; }
  bool CanBeHit() const { return enemy->DamageArea->DamageAreaCollider()->Enabled(); }
  bool Reaches(engine::AnimatorId state, float seconds = 10) const {
    return RunUntil([&] { return Shows(state); }, seconds);
  }
  template <class T>
  static std::vector<T*> InFlight() {
    return engine::Scene::FindAll<T>();
  }
  ~ThrowerTest() override {
    // Shots have no owner above them and would stay in the scene after the test. Weapons that hang
    // below an enemy or the player are part of them and are left alone.
    for (Weapon* shot : InFlight<Weapon>())
      if (!shot->Host().GetAbove<Enemy>() && !shot->Host().GetAbove<Zerizazu>()) shot->Destroy();
  }
};
