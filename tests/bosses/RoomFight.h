#pragma once
#include "bosses/framework/BossFightManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "trials/Trial.h"

// A boss in the room that is shipped, and a player who survives everything.
class RoomFight : public LevelTrial {
 protected:
  ~RoomFight() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }

  // Who watches stops when the gates shut.
  void WalkInto(const std::string& level, bool watches = false) {
    fighter.Wait();
    Enter("D01Z01S01");
    Core::Events->SetFlag(level + "_BOSSDEAD", false);
    Enter(level);
    fighter.unkillable = true;
    fighter.RunFrames(2);
    boss = Manager().Boss;
    for (int frame = 0; frame < 30 * 60 && !Reached("fight"); ++frame)
      watches&& Reached("intro") ? fighter.Wait() : fighter.Approach(*boss);
    fighter.Wait();
    if (!Reached("fight")) throw std::runtime_error("the fight does not begin");
    Player().OnDamageTaken.Add(&fighter, [this](float life) { wounds.push_back(life); });
  }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static BossFightManager& Manager() {
    static engine::Ref<BossFightManager> manager;  // asked for in every frame of a fight
    if (!manager) manager = engine::Scene::FindAny<BossFightManager>();
    return *manager;
  }
  static bool Reached(std::string_view state) { return Manager().Get<engine::LevelScript>()->State() == state; }
  template <class T>
  static int Count() {
    return int(engine::Scene::FindAll<T>().size());
  }

  float Away() const { return Player().Position().x - boss->Position().x; }  // positive to the boss's right
  void StandAt(float away) {
    Player().Teleport({boss->Position().x + away, Manager().Position().y});
    Player().SetOrientation(away > 0 ? EntityOrientation::Left : EntityOrientation::Right);
  }
  void LeaveLife(float share) { boss->SetCurrentLife(share * boss->Stats.Life.Base); }
  void Press(engine::Action action) {
    engine::Input::Press(action);
    fighter.RunFrames(2);
    engine::Input::Release(action);
    fighter.RunFrames(1);
  }
  bool Shows(engine::AnimatorId state) const { return boss->Animator->IsName(state); }
  // Until its animation is so many seconds into that state.
  bool RunInto(engine::AnimatorId state, float seconds = 0, float patience = 15) {
    return fighter.RunUntil(
        [&] { return Shows(state) && boss->Animator->State().time * boss->Animator->State().length >= seconds; },
        patience);
  }

  LoggedErrors errors;
  std::vector<float> wounds;  // the life that each hit took from the player
  Fighter fighter;
  engine::Ref<Enemy> boss;
};
