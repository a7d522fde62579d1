/*
 * Drives the player through simulated presses and compares the animator's state, the hits dealt
 * and the life lost with what is expected. For blows he deals, PostAt sets up a Post whose list of
 * hits is read after some frames; for wounds, deaths and parries the tests call Player().Damage
 * themselves. Presses and frames must keep their order, since a blow depends on how far the last
 * clip has run. Skills are unlocked in a manager shared through Core, so the tests lock them
 * again.
 */
#include "../SteeredTest.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "engine/math/Random.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "levels/SpawnManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/ThrowBack.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/SkillManager.h"

namespace {

// Somebody who bears every blow, and writes down what struck him. He touches nobody.
class Post : public engine::Component, public IDamageable {
  COMPONENT(Post, engine::Component)
  std::vector<Hit> hits;
  bool BleedOnImpact() const override { return true; }
  bool SparkOnImpact() const override { return true; }
  // Hits are kept in the order they land and no life is taken off, so a Post stands through a
  // whole combo.
  void Damage(Hit hit) override { hits.push_back(hit); }
  glm::vec3 GetPosition() const override { return Position(); }
};
DESCRIBE(Post)

class SwordTest : public SteeredTest {
 protected:
  SwordTest() {
    Enter(kFirstLevel);
    RunFrames(5);
  }
  ~SwordTest() override {
    // Some tests destroy a post themselves; the check on the Ref passes over those.
    for (const auto& one : _made)
      if (one) one->Destroy();
  }

  static ZerizazuAttack& Arm() { return *Player().ZerizazuAttack; }
  // The sword's slash has an animator of its own, apart from Player().Animator, so the two can be
  // compared frame by frame.
  static std::string Trail() { return std::string(Arm().Sword()->SlashAnimator->SwordAnimator->State().id.Text()); }
  static void Press(engine::Action action = InputActions::Attack) { Tap(action); }
  engine::Object& ObjectAt(glm::vec2 at) {
    engine::Object& object = engine::Object::Create("object");
    object.SetPosition(Here(at));
    _made.push_back(&object);
    return object;
  }
  // The point given is the post's foot: with the box 2 high and raised by 1, a post at {1.6, 0}
  // covers x from 1.2 to 2 and y from 0 to 2. Two frames have already run when it returns.
  Post& PostAt(glm::vec2 at) {
    engine::Object& post = ObjectAt(at);
    post.SetLayer(engine::Layers::Find("Enemy"));
    auto* box = post.Add<engine::BoxCollider>();
    box->SetTrigger(true);
    box->SetSize({0.8f, 2});
    box->SetOffset({0, 1});
    Post& added = *post.Add<Post>();
    RunFrames(2);
    return added;
  }
  // Presses again near the end of each blow.
  static std::vector<std::string> Combo(int presses) {
    // The state is read two frames after each press, and the next press waits until three quarters
    // of that clip have played. The wait follows the last press too, so a caller can go on with
    // the combo.
    std::vector<std::string> blows;
    for (int i = 0; i < presses; ++i) {
      Press();
      RunFrames(2);
      blows.push_back(State());
      RunUntil([] { return Player().Animator->State().time > 0.75f; }, 2);
    }
    return blows;
  }

 private:
  std::vector<engine::Ref<engine::Object>> _made;
};

using Names = std::vector<std::string>;

TEST_F(SwordTest, BlowsFollowOneAnotherWhenPressedInTime) {
  Post& post = PostAt({1.6f, 0});
  // Four presses but three hits: with nothing learned, the fourth neither leaves Combo_3 nor
  // strikes again.
  EXPECT_EQ(Combo(4), (Names{"Attack", "Combo_1", "Combo_3", "Combo_3"}));
  ASSERT_EQ(post.hits.size(), 3u);
  EXPECT_EQ(post.hits[2].DamageType, DamageType::Heavy);
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 2));

  // Too late for the second.
  Press();
  RunFrames(2);
  // This comes two frames into the blow, far short of the three quarters at which Combo presses,
  // and must not lead to a second one.
  Press();
  RunFrames(30);
  EXPECT_EQ(State(), "Idle");
}

// The arc of each stroke shows when the blade begins to swing.
TEST_F(SwordTest, WhoStrikesTheAirStartsAgain) {
  constexpr float kSwings = 0.08f;  // seconds into the clip
  const auto time = [] { return Player().Animator->State().time; };
  // No post stands here, so nothing is hit and a further press must bring back Attack instead of
  // Combo_1.
  for (int stroke = 0; stroke < 4; ++stroke) {
    Press();
    // The last stroke is past 0.45 of its clip when the button is pressed again, so a time under
    // 0.2 proves that a new one has begun.
    ASSERT_TRUE(RunUntil([&] { return State() == "Attack" && time() < 0.2f; }, 0.05f)) << State();
    RunFrames(1);
    EXPECT_EQ(Trail(), "Default");
    ASSERT_TRUE(RunUntil([&] { return Trail() == "Basic1_Lv1"; }, 0.2f)) << Trail();
    // The animator's time is a fraction of the clip; times its length it gives seconds, here
    // between 0.06 and 0.10.
    EXPECT_NEAR(time() * Player().Animator->State().length, kSwings, 0.02f);
    RunUntil([&] { return time() > 0.45f; }, 1);
  }
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 2));
  EXPECT_EQ(Trail(), "Default");

  // The press that began the blow doesn't count.
  Press();
  float farthest = 0;
  // The zero lets the loop in before the press has changed the state. After that the time may not
  // fall while the state stays Attack: a drop would mean that the same press had started the
  // stroke again.
  while (State() == "Attack" || farthest == 0) {
    RunFrames(1);
    if (State() != "Attack") break;
    EXPECT_GE(Player().Animator->State().time, farthest);
    farthest = Player().Animator->State().time;
  }
}

TEST_F(SwordTest, EachBlowHasItsReach) {
  // Rows are paired to show the difference: a post with its foot at {0.5, 2.2} is missed by the
  // plain Attack and struck by GroundUpwardAttack. Targets count from Here(), where he stands,
  // also for the blows in the air.
  struct {
    const char* blow;
    glm::vec2 stick;
    bool jumps;
    const char* state;
    glm::vec2 target;
    bool reached;
  } const cases[] = {{"at somebody ahead", {0, 0}, false, "Attack", {2, 0}, true},
                     {"at somebody behind", {0, 0}, false, "Attack", {-1.5f, 0}, false},
                     {"at somebody above", {0, 0}, false, "Attack", {0.5f, 2.2f}, false},
                     {"upwards", {0, 1}, false, "GroundUpwardAttack", {0.5f, 2.2f}, true},
                     {"low", {0, -1}, false, "Crouch Attack", {2, -1.2f}, true},
                     {"in the air", {0, 0}, true, "Air Attack 1", {2, 1.5f}, true},
                     {"upwards in the air", {0, 1}, true, "AirUpwardAttack", {0.5f, 4}, true},
                     {"upwards at somebody ahead", {0, 1}, true, "AirUpwardAttack", {2.1f, 2.5f}, true}};
  for (const auto& one : cases) {
    Post& post = PostAt(one.target);
    // The stick is held for fifteen frames before the blow, so that he already crouches or looks
    // up when the button goes down.
    Push(one.stick.x, one.stick.y);
    RunFrames(15);
    if (one.jumps) {
      engine::Input::Press(InputActions::Jump);
      RunFrames(12);
    }
    Press();
    RunFrames(3);
    EXPECT_EQ(State(), one.state) << one.blow;
    engine::Input::Release(InputActions::Jump);
    RunFrames(20);
    EXPECT_EQ(post.hits.size(), one.reached ? 1u : 0u) << one.blow;
    // Left standing, this post could take the blow meant for the next row's.
    post.Host().Destroy();
    Push(0, 0);
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 3)) << one.blow;
  }
}

TEST_F(SwordTest, OnASteepSlopeTheBladeMeetsWhoStandsBeforeHimAboveAndBelow) {
  engine::Object& slope = ObjectAt({0, 0});
  slope.SetLayer(engine::Layers::Find("Floor"));
  // A slope of 45 degrees: at x = 3 the ground is 3 high, so the teleport to 3.3 lets him drop
  // onto it from just above.
  slope.Add<engine::PolygonCollider>()->SetPoints({{0, 0}, {6, 0}, {6, 6}});
  // A wide shape tilted along with the slope would have taller bounds, so an unchanged height
  // shows that the blade stays level.
  const auto reach = [] { return Player().AttackArea->WeaponCollider->WorldBounds().Size().y; };
  const float onFlatGround = reach();
  for (const float way : {1.f, -1.f}) {
    Player().Teleport(Here({3, 3.3f}));
    Player().SetOrientation(way > 0 ? EntityOrientation::Right : EntityOrientation::Left);
    RunFrames(30);
    EXPECT_NEAR(reach(), onFlatGround, 0.01f);
    const glm::vec2 feet = Player().Position() - Here();
    // Equal steps in x and y keep the post's foot on the slope, uphill to the right for 1 and
    // downhill to the left for -1. The feet are measured after he has settled.
    Post& post = PostAt(feet + glm::vec2(1.5f, 1.5f) * way);
    Press();
    RunFrames(20);
    EXPECT_EQ(post.hits.size(), 1u) << way;
    post.Host().Destroy();
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 3));
  }
}

TEST_F(SwordTest, StrikesOnceForEachWhoComesWithinReach) {
  // The boxes cover 0.8 to 1.6 and 1.6 to 2.4, so one swing meets both. Each post then notes two
  // hits, where a lone post in the tests above notes one.
  Post &near = PostAt({1.2f, 0}), &far = PostAt({2, 0});
  Press();
  RunFrames(20);
  EXPECT_EQ(near.hits.size(), 2u);  // enemies count one of them in a frame
  EXPECT_EQ(far.hits.size(), 2u);
  EXPECT_TRUE(Arm().IsComboCharged());
}

TEST_F(SwordTest, BlowsAreAsStrongAsTheyShould) {
  Post& post = PostAt({1.6f, 0});
  const float strength = Player().Stats.Strength.Final();
  // Strikes at once, without a press or a clip, so the post must already be in reach. The list is
  // emptied first, which makes the first entry this call's own; if nothing was hit, at() throws
  // and the test fails.
  const auto strike = [&](DamageType type, bool multiplied) {
    post.hits.clear();
    Arm().CurrentWeaponAttack(type, multiplied);
    return post.hits.at(0);
  };
  EXPECT_EQ(strike(DamageType::Normal, true).DamageAmount, strength);
  EXPECT_EQ(strike(DamageType::Heavy, false).DamageAmount, strength);
  EXPECT_EQ(strike(DamageType::Heavy, true).DamageAmount, strength * Arm().HeavyAttackMultiplier);
  Player().Animator->Set("PARRY", true);
  // While PARRY is set the blow counts double, the same figure that the riposte takes from the
  // enemy in the parry test.
  EXPECT_EQ(strike(DamageType::Heavy, true).DamageAmount, strength * 2);
  Player().Animator->Set("PARRY", false);

  Arm().IsHeavyAttackPrayerEquipped = true;
  const Hit prayed = strike(DamageType::Normal, true);
  EXPECT_EQ(prayed.DamageType, DamageType::Heavy);
  // The prayer changes the type but not the amount: a Normal blow made Heavy this way gets no
  // heavy multiplier, though multiplied is true.
  EXPECT_EQ(prayed.DamageAmount, strength);
  EXPECT_EQ(prayed.Force, 1);
  Arm().IsHeavyAttackPrayerEquipped = false;

  RawBonus luck(1, 1), power(0.5f, 1);
  Player().Stats.CriticalChance.AddRawBonus(luck);
  Player().Stats.DamageMultiplier.AddRawBonus(power);
  // A fixed roll of 0.5 takes chance out of the strike, and the bonus of 1 lifts the critical
  // chance above it. The other bonus gives the factor 1.5: a strength of 10 and a critical
  // multiplier of 2 would make 30.
  engine::Random::Replace([] { return 0.5f; });
  const Hit critical = strike(DamageType::Normal, true);
  engine::Random::Replace(nullptr);
  EXPECT_EQ(critical.DamageType, DamageType::Critical);
  EXPECT_FLOAT_EQ(critical.DamageAmount, strength * 1.5f * Player().Stats.CriticalMultiplier.Final());
}

TEST_F(SwordTest, WhatWasLearnedFinishesTheCombo) {
  // Stick and skills decide together. Up needs two skills for its own finisher and down needs
  // three; short of that, or with the stick at rest, one skill or more gives Combo_4.
  const struct {
    Names learned;
    float stick;
    const char* finisher;
  } cases[] = {{{}, 0, "Combo_3"},
               {{"COMBO_1"}, 1, "Combo_4"},
               {{"COMBO_1", "COMBO_2"}, 1, "ComboFinisherUp"},
               {{"COMBO_1", "COMBO_2"}, -1, "Combo_4"},
               {{"COMBO_1", "COMBO_2", "COMBO_3"}, -1, "ComboFinisherDown"},
               {{"COMBO_1", "COMBO_2", "COMBO_3"}, 0, "Combo_4"}};
  PostAt({1.6f, 0});
  for (const auto& one : cases) {
    for (const std::string& skill : one.learned) Core::SkillManager->UnlockSkill(skill, true);
    ASSERT_EQ(Combo(2).back(), "Combo_1");
    Press();
    RunFrames(4);
    ASSERT_EQ(State(), "Combo_3");
    Push(0, one.stick);
    RunUntil([] { return Player().Animator->State().time > 0.5f; }, 1);
    Press();
    // Without a finisher he is still in Combo_3 at 0.66 of the clip, which is what the first row
    // expects; otherwise the change of state ends the wait sooner.
    RunUntil([] { return Player().Animator->State().time > 0.66f || State() != "Combo_3"; }, 1);
    RunFrames(1);
    EXPECT_EQ(State(), one.finisher) << one.learned.size() << " " << one.stick;
    Push(0, 0);
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 4));
    for (const std::string& skill : one.learned) Core::SkillManager->LockSkill(skill);
  }
}

// ---- wounds

TEST_F(SwordTest, AHeavyBlowThrowsThePlayer) {
  engine::Object& attacker = ObjectAt({2, 0});
  RunSeconds(0.5f);  // in which a new player takes no blow
  const float life = Player().CurrentLife();
  Player().Damage({.AttackingEntity = &attacker,
                   .DamageType = DamageType::Heavy,
                   .ThrowbackDirByOwnerPosition = true,
                   .DamageAmount = 5,
                   .Force = 1});
  EXPECT_EQ(Player().CurrentLife(), life - 5);
  // Read before another frame runs, so gravity hasn't touched it yet. The attacker stands to the
  // right, hence the minus.
  EXPECT_EQ(Player().RigidBody->Velocity(), glm::vec2(-Player().ThrowBack->Distance, 10));
  float highest = 0;
  Names states;
  // The condition also keeps the record: a name is added when it differs from the last, and Idle
  // is added before the condition ends the run, so it closes the list.
  RunUntil(
      [&] {
        highest = std::max(highest, Player().Position().y - Here().y);
        if (states.empty() || states.back() != State()) states.push_back(State());
        return State() == "Idle";
      },
      5);
  EXPECT_EQ(states, (Names{"Falling Over", "ThrowbackTrans", "ThrowbackDesc", "Grounding Over", "Idle"}));
  EXPECT_NEAR(highest, 1.7f, 0.2f);
  EXPECT_NEAR(Player().Position().x - Here().x, -2, 0.4f);
  EXPECT_NEAR(Player().Position().y, Here().y, 0.01f);
  EXPECT_FALSE(Core::Input->InputBlocked());
}

TEST_F(SwordTest, AWoundGivesAMomentOfRest) {
  engine::Object& attacker = ObjectAt({2, 0});
  RunSeconds(0.5f);                                                        // in which a new player takes no blow
  for (const DamageType type : {DamageType::Normal, DamageType::Heavy}) {  // the second one throws him down
    SCOPED_TRACE(engine::NameOf(type));
    const float start = Player().Position().x;
    Player().Damage({.AttackingEntity = &attacker, .DamageType = type, .DamageAmount = 5, .Force = 1});
    RunFrames(2);
    EXPECT_EQ(State(), type == DamageType::Heavy ? "Falling Over" : "Hurt");
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 5));
    EXPECT_LT(Player().Position().x, start - 1);
    EXPECT_TRUE(Player().Status.Unattacable);
    // The lapse is counted here from his return to Idle, later than the wound itself, so it must
    // be over by then. The second wound of the loop needs that.
    RunSeconds(Player().DamageArea->InvulnerabilityLapse + 0.05f);
    EXPECT_FALSE(Player().Status.Unattacable);
  }
}

TEST_F(SwordTest, EachDeathLooksDifferent) {
  const struct {
    DamageType type;
    bool jumps;
    const char* state;
  } cases[] = {{DamageType::Normal, false, "Death"},
               {DamageType::Heavy, false, "Staying Down"},
               {DamageType::Normal, true, "Staying Down"}};
  // With this off he stays down until ComesBackAtAKey, which leaves time to look at how he lies.
  Core::SpawnManager->AutomaticRespawn = false;
  Core::SpawnManager->SetInitialSpawn(Core::LevelManager->GetCurrentLevelName());
  for (const auto& one : cases) {
    RunSeconds(2);
    if (one.jumps) {
      engine::Input::Press(InputActions::Jump);
      RunFrames(12);
      Press();
      RunFrames(3);
    }
    Player().Damage({.DamageType = one.type, .DamageAmount = 1000});
    engine::Input::Release(InputActions::Jump);
    EXPECT_TRUE(RunUntil([] { return !Player().Animator->Enabled(); }, 4)) << one.state;  // he lies still
    EXPECT_EQ(State(), one.state);
    // Holds for the row killed in mid-air as well: he has to come down before he lies still.
    EXPECT_NEAR(Player().Position().y, Here().y, 0.01f);
    ASSERT_TRUE(ComesBackAtAKey());
  }
}

// ---- the guard

TEST_F(SwordTest, ACombosBlowCanBeCutShortByAParryOrADash) {
  PostAt({1.6f, 0});
  for (const auto& [button, state] : {std::pair{InputActions::Parry, "ParryStart"}, {InputActions::Dash, "Dash"}}) {
    ASSERT_EQ(Combo(1).back(), "Attack");
    Press();
    RunFrames(4);
    ASSERT_EQ(State(), "Combo_1");
    Press(button);
    RunFrames(2);
    EXPECT_EQ(State(), state);
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 3));
    // The post doesn't move, so he is put back within reach of it; a blow that met nobody wouldn't
    // lead on to Combo_1.
    Player().Teleport(Here());
    RunSeconds(0.5f);
  }
}

TEST_F(SwordTest, AParryTurnsAsideWhatItCan) {
  auto& enemy = Spawn<CombatDummy>("Enemies/CombatDummy", {2.5f, 0});
  // The enemy stands to the right, so Left means that it looks at the player. The first row is the
  // one that can be parried, and the others differ from it in the facing or in the hit.
  const struct {
    const char* blow;
    Hit hit;
    EntityOrientation facing;
    bool parried;
  } cases[] = {
      {"an ordinary one", {}, EntityOrientation::Left, true},
      {"from somebody who looks away", {}, EntityOrientation::Right, false},
      {"one that can't be", {.Unparriable = true}, EntityOrientation::Left, false},
      {"fire", {.DamageElement = DamageElement::Fire}, EntityOrientation::Left, false},
      {"an unblockable one", {.DamageType = DamageType::Heavy, .Unblockable = true}, EntityOrientation::Left, false}};
  enemy.IsParryable = true;
  for (const auto& one : cases) {
    enemy.SetOrientation(one.facing);
    RunSeconds(0.5f);
    const float life = Player().CurrentLife();
    Press(InputActions::Parry);
    RunFrames(10);
    EXPECT_EQ(State(), "ParryChance") << one.blow;
    Hit hit = one.hit;
    hit.AttackingEntity = &enemy.Host();
    hit.DamageAmount = 5;
    Player().Damage(hit);
    EXPECT_EQ(Player().CurrentLife(), one.parried ? life : life - 5) << one.blow;
    RunFrames(2);
    EXPECT_EQ(State() == "ParrySuccess", one.parried) << one.blow;
    ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 6)) << one.blow;
    RunFrames(2);
    EXPECT_FALSE(Core::Input->InputBlocked()) << one.blow;
    EXPECT_FALSE(Player().Status.Invulnerable) << one.blow;
  }

  // An attack right after it is the answer.
  enemy.SetOrientation(EntityOrientation::Left);
  Player().Teleport(Here());
  RunSeconds(1);
  Press(InputActions::Parry);
  RunFrames(5);
  const float life = enemy.CurrentLife();
  Player().Damage({.AttackingEntity = &enemy.Host(), .DamageAmount = 5});
  RunSeconds(0.06f);
  Press();
  RunFrames(2);
  EXPECT_EQ(State(), "ParryRiposte");
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 6));
  // The life was read before the parry, so this is the whole loss from the riposte: one blow at
  // double strength.
  EXPECT_EQ(enemy.CurrentLife(), life - 2 * Player().Stats.Strength.Final());
  // It came from Spawn and isn't in _made, so the destructor wouldn't remove it.
  enemy.Host().Destroy();
}

TEST_F(SwordTest, AHeldButtonGathersStrength) {
  Core::SkillManager->UnlockSkill("CHARGED_1", true);
  Post& post = PostAt({2, 0});
  engine::Input::Press(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return State() == "Charging"; }, 2));
  ASSERT_TRUE(RunUntil([] { return State() == "Charged"; }, 2));
  // Whatever the first press may have struck is dropped, so the single hit below belongs to the
  // release.
  post.hits.clear();
  engine::Input::Release(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 2));
  ASSERT_EQ(post.hits.size(), 1u);
  EXPECT_EQ(post.hits[0].DamageType, DamageType::Heavy);
  RunFrames(2);
  EXPECT_FALSE(Player().ChargedAttack->IsChargingAttack());

  // It is kept in a menu, and lost when he begins to talk.
  engine::Input::Press(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return State() == "Charged"; }, 4));
  post.hits.clear();
  // The first tap opens the menu and blocks input, the second closes it. Attack is held down all
  // the while.
  for (const bool opens : {true, false}) {
    Press(InputActions::Pause);
    ASSERT_TRUE(RunUntil([&] { return Core::Input->InputBlocked() == opens; }, 3));
    RunSeconds(0.5f);
    EXPECT_EQ(State(), "Charged");
  }
  Core::Input->SetBlocker("DIALOG", true);
  RunFrames(2);
  EXPECT_EQ(State(), "Idle");
  // Let go while the blocker still stands, and before it is lifted, so that no charged blow may
  // follow.
  engine::Input::Release(InputActions::Attack);
  Core::Input->SetBlocker("DIALOG", false);
  RunSeconds(0.5f);
  EXPECT_TRUE(post.hits.empty());
  Core::SkillManager->LockSkill("CHARGED_1");
}

TEST_F(SwordTest, AnAttackHeldInADashIsALunge) {
  Core::SkillManager->UnlockSkill("LUNGE_1", true);
  // Its box begins at 4.6, out of reach from where he starts: the dash and the lunge have to carry
  // him there.
  Post& post = PostAt({5, 0});
  const float usual = Player().PlatformCharacterController->MaxWalkingSpeed();
  Press(InputActions::Dash);
  RunFrames(4);
  engine::Input::Press(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return State() == "LungeAttack"; }, 1));
  engine::Input::Release(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return State() == "Idle"; }, 2));
  ASSERT_EQ(post.hits.size(), 1u);
  EXPECT_EQ(post.hits[0].DamageAmount, 1.5f * Player().Stats.Strength.Final());
  EXPECT_EQ(Player().PlatformCharacterController->MaxWalkingSpeed(), usual);
  EXPECT_FALSE(Core::Input->InputBlocked());
  Core::SkillManager->LockSkill("LUNGE_1");
}

}  // namespace
