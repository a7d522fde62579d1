/*
 * Sets up a level for tests of projectiles: the player faces right with full life, and shots,
 * blocks and dummy enemies are put at places counted from his. Shots are taken from pools made of
 * private template copies, so a test may change a template without touching the shared asset. All
 * that is made here hangs below one object, and destroying it at the end clears the level again.
 */
#pragma once
#include "core/PoolManager.h"
#include "effects/SimpleVFX.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "engine/sound/Sounds.h"
#include "player/PlayerTest.h"
#include "projectiles/Projectile.h"
#include "projectiles/ProjectileWeapon.h"

constexpr glm::vec3 kLeft{-1, 0, 0}, kRight{1, 0, 0};

// The player stands at the level's place and looks to the right.
class ProjectileTest : public PlayerTest {
 protected:
  ProjectileTest() : PlayerTest(kFirstLevel) {
    Player().SetOrientation(EntityOrientation::Right);
    Player().Stats.Life.SetToCurrentMax();
    RunSeconds(1);
    // Forgets what was played while the level settled, so that a test counts its own sounds alone.
    engine::Sounds::ForgetPlays();
  }
  ~ProjectileTest() override { _things->Destroy(); }

  // From a pool of one, of a template that is the test's own to change.
  engine::Object& Template(const std::string& name) {
    engine::Object*& own = _templates[name];
    // The copy lies below an inactive shelf, so it doesn't act in the scene itself. The same name
    // yields the same copy again.
    if (!own) own = &engine::Copy(*engine::Assets::Template("Projectiles/" + name), &Shelf());
    return *own;
  }
  template <class T = StraightProjectile>
  T& Take(const std::string& name, glm::vec2 at) {
    engine::Object& shot = *TakeFromPool(&Template(name), Here(at));
    shot.SetParent(_things);
    return *shot.Get<T>();
  }
  engine::Object& Block(glm::vec2 at, const char* layer) {
    engine::Object& block = engine::Object::Create("block", _things);
    block.SetLayer(engine::Layers::Find(layer));
    block.SetPosition(Here(at));
    block.Add<engine::BoxCollider>()->SetSize({0.5f, 2});
    return block;
  }
  Enemy& Dummy(glm::vec2 at) {
    auto& dummy = Spawn<Enemy>("Enemies/CombatDummy", at);
    dummy.Host().SetParent(_things);
    return dummy;
  }
  template <class... Args>
  void Count(engine::Event<Args...>& event, int& count) {
    // The counter is held by reference and must outlive the last raising of the event.
    event.Add(_things.Get(), [&count](Args...) { ++count; });
  }
  static ProjectileWeapon& WeaponOf(const Projectile& shot) { return *shot.Get<ProjectileWeapon>(); }
  static bool Flies(const Projectile& shot) { return shot.Host().Active(); }
  static glm::vec2 Place(const Projectile& shot) { return shot.Position() - Here(); }
  // Zero at the start, since the constructor fills his life; 100 at most and 90 left give 10.
  static float Wounds() { return Player().Stats.Life.Final() - Player().CurrentLife(); }
  static int Shown(std::string_view effect) {
    return int(std::ranges::count_if(engine::Scene::FindAll<SimpleVFX>(),
                                     [&](auto* one) { return one->Host().name.starts_with(effect); }));
  }

 private:
  engine::Object& Shelf() {
    engine::Object& shelf = engine::Object::Create("shelf", _things);
    shelf.SetActive(false);
    return shelf;
  }
  engine::Ref<engine::Object> _things = &engine::Object::Create("things");
  std::map<std::string, engine::Object*> _templates;
};
