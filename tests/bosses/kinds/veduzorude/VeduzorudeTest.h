#pragma once
#include "bosses/kinds/veduzorude/VeduzorudeFightSpawner.h"
#include "bosses/kinds/veduzorude/actions/VeduzorudeAction.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "progression/GameModeManager.h"
#include "trials/Trial.h"

// Fights Veduzorude in her own room, with the real buttons. No error may be logged meanwhile.
//
//   Begin(Fight::AXE);
//   ASSERT_TRUE(Perform(VEDUZORUDE_ATTACKS::AXE_JumpSmash));
//   EXPECT_GT(fighter.wounds, 0);
class VeduzorudeTest : public LevelTrial, public engine::Referable {
 protected:
  using Fight = VEDUZORUDE_FIGHTS;
  using Spawner = VeduzorudeFightSpawner;
  static constexpr const char *kArena = "D07Z01S02", *kArmoury = "D07Z01S05";
  static constexpr const char* kFlags[] = {Spawner::LANCE_FLAG, Spawner::AXE_FLAG, Spawner::FALCATA_FLAG,
                                           Spawner::BOW_FLAG, Spawner::DEDARI_FLAG};  // by Fight

  VeduzorudeTest() { fighter.unkillable = true; }
  ~VeduzorudeTest() override { EXPECT_EQ(errors.lines, std::vector<std::string>()); }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static bool Reached(std::string_view state) {
    return Spawner::Instance->Get<engine::LevelScript>()->State() == state;
  }

  static void Choose(Fight fight) {
    for (const char* flag : kFlags) Core::Events->SetFlag(flag, flag == kFlags[int(fight)]);
  }

  // Walks in and watches the intro. Afterwards she is in her first rest.
  void Begin(Fight fight) {
    Choose(fight);
    Enter(kArena, kArmoury);
    boss = Spawner::Instance->veduzorude;
    mind = boss->Behaviour;
    launched.clear();
    mind->OnAttackLaunched.Add(this, [this](VEDUZORUDE_ATTACKS attack) { launched.push_back(attack); });
    fighter.origin = Spawner::Instance->Position();
    fighter.Do("walk -0.5");
    if (!fighter.RunUntil([&] { return mind->IsIn(mind->stFloating); }))
      throw std::runtime_error("the fight does not begin");
  }

  // Launches an attack, and lets it run while the player stands still. False if she does not come to rest after it.
  bool Perform(VEDUZORUDE_ATTACKS attack, float seconds = 40) {
    mind->LaunchAction(attack);
    return fighter.RunUntil([&] { return mind->IsIn(mind->stFloating); }, seconds);
  }

  // The player fights until something holds. False if it didn't in that time.
  bool FightUntil(const std::function<bool()>& holds, float seconds = 120) {
    for (int frame = 0; frame < seconds * 60 && boss && !holds(); ++frame) fighter.Fight(*boss);
    const bool held = holds();
    fighter.Wait();
    return held;
  }

  // A hit from the player's place, and the frame after it.
  void Strike(float damage) {
    boss->Damage(Hit{.AttackingEntity = &Player().Host(), .DamageAmount = damage});
    fighter.RunFrames(1);
  }

  void SetLife(float share) {
    boss->SetCurrentLife(share * boss->Stats.Life.CurrentMax());
    while (mind->CheckAndSwapFightParameters()) continue;
  }

  Fighter fighter;
  LoggedErrors errors;
  engine::Ref<Veduzorude> boss;
  engine::Ref<VeduzorudeBehaviour> mind;
  std::vector<VEDUZORUDE_ATTACKS> launched;
};
