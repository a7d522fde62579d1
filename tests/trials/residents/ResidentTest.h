/*
 * Stages a fight with a single enemy of a shipped room and gives the tests the means to steer it.
 * Meet has to come first: it loads the room and sets the fighter's origin, from which StandAt, At
 * and Place reckon. Time passes through the shared fighter, whose count of wounds is cleared by
 * StandAt and IsWounded.
 */
#pragma once
#include "../TalkTrial.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"

// Enemies of the shipped rooms, each where it stands.
class ResidentTest : public TalkTrial {
 protected:
  static constexpr const char *kYard = "D02Z01S05", *kTuningHall = "D03Z01S04", *kPortraitHall = "D05Z01S02";

  ResidentTest() { fighter.unkillable = true; }
  void TearDown() override {
    // A failed ASSERT leaves the test at once, perhaps with a button held, so the input is
    // released here.
    engine::Input::ReleaseAll();
    EXPECT_EQ(errors.lines, std::vector<std::string>());
  }

  // The enemy of that spawn point, alone in its room.
  template <class Kind>
  engine::Ref<Kind> Meet(const char* level, const char* spawnPoint, glm::vec2 from) {
    Core::Logic->EnemySpawner->Reset();
    Enter("D01Z02S03");  // so that the level is loaded anew
    Enter(level);
    const engine::Object* point = engine::Scene::FindAny<EnemySpawnPoint>()->Host().Parent()->Child(spawnPoint);
    Enemy* met = point->Get<EnemySpawnPoint>()->SpawnedEnemy;
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
      if (enemy != met) enemy->Host().SetActive(false);
    // Has to precede StandAt, which adds the origin to the place.
    fighter.origin = point->Parent()->Position();
    StandAt(from);
    // Yields null if the enemy of that spawn point is not of the asked kind.
    return dynamic_cast<Kind*>(met);
  }
  void StandAt(glm::vec2 place) {
    Player().Teleport(fighter.origin + place);
    fighter.RunFrames(2);
    fighter.wounds = 0;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  glm::vec2 At(const engine::Component& thing) const { return glm::vec2(thing.Position()) - fighter.origin; }
  void Pass(float seconds) { fighter.RunFrames(int(seconds * 60)); }
  // Time in the state is a share of the clip, so it is multiplied by the length: half of a 1.2
  // second clip counts as 0.6. With no seconds given, it succeeds at once if the state already
  // plays.
  bool RunInto(const Enemy& enemy, engine::AnimatorId state, float seconds = 0) {
    engine::Animator& animator = *enemy.Animator;
    return fighter.RunUntil(
        [&] { return animator.IsName(state) && animator.State().time * animator.State().length >= seconds; });
  }
  bool IsWounded(float seconds) {
    fighter.wounds = 0;
    return fighter.RunUntil([&] { return fighter.wounds > 0; }, seconds);
  }
  void Tap(engine::Action action) {
    engine::Input::Press(action);
    fighter.RunFrames(2);
    engine::Input::Release(action);
  }
  // Gives up after 3600 rounds. The condition is asked again after Wait, so it must still hold
  // then.
  void FightUntil(const Enemy& enemy, const std::function<bool()>& holds) {
    for (int frame = 0; frame < 3600 && !holds(); ++frame) fighter.Fight(enemy);
    fighter.Wait();
    EXPECT_TRUE(holds());
  }
  void Kill(const Enemy& enemy) {
    FightUntil(enemy, [&] { return enemy.Status.Dead; });
  }
  engine::Object& Place(const char* kind, glm::vec2 at) {
    engine::Object* room = engine::Scene::FindAny<EnemySpawnPoint>()->Host().Parent();
    return engine::Copy(*engine::Assets::Template(kind), glm::vec3(fighter.origin + at, 0), 0, room);
  }
  template <class T>
  static int Count() {
    return int(engine::Scene::FindAll<T>().size());
  }

  Fighter fighter;
  LoggedErrors errors;
};
