/*
 * Drives the player into a long table of animation states, disturbs him there with a blow, a
 * script, an object to use or an abyss, and then checks that he can still be played. The table
 * supplies a starting place, the buttons and the states they lead through; a loop replays each
 * entry once per state and hands control to the test; a common verdict then tries to stand, walk
 * and jump with him. The later tests don't use the table but sweep a single timing frame by frame.
 * They share one yard, one input and one inventory, so what a test moves or adds it puts back at
 * its end.
 */
#include <random>

#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "player/abilities/ThrowBack.h"
#include "player/prayers/PrayerUse.h"
#include "player/skills/YardTest.h"
#include "player/sword/VerticalAttack.h"
#include "world/interactables/Interactable.h"

namespace {

// Stands in for the target of a combo without touching the player.
class Sandbag : public engine::Component, public IDamageable {
  COMPONENT(Sandbag, engine::Component)
  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return false; }
  // Takes the blow without any effect, so the same bag serves for combos of any length.
  void Damage(Hit) override {}
  glm::vec3 GetPosition() const override { return Position(); }
};
DESCRIBE(Sandbag)

const std::pair<const char*, Hit> kHits[] = {
    {"normal", {.Force = 1}},
    {"simple", {.DamageType = DamageType::Simple}},
    {"critical", {.DamageType = DamageType::Critical}},
    {"heavy", {.DamageType = DamageType::Heavy, .ThrowbackDirByOwnerPosition = true, .Force = 1}},
    {"heavy without force", {.DamageType = DamageType::Heavy}},
    {"unavoidable fire", {.DamageElement = DamageElement::Fire, .Unnavoidable = true}},
    {"unavoidable heavy", {.DamageType = DamageType::Heavy, .Unnavoidable = true, .Unblockable = true, .Force = 2}},
    {"deadly", {.Unnavoidable = true, .DamageAmount = 1000}},
    {"deadly heavy", {.DamageType = DamageType::Heavy, .Unnavoidable = true, .DamageAmount = 1000, .Force = 1}}};
// kHits is used by position: tests take 0 for the plain blow and 3 for the heavy one with force,
// and RandomButtonsAndHits draws from 0 to 6 so that neither entry with 1000 damage comes up. A
// new entry must keep these places, and this count must follow it.
constexpr size_t kSurvivable = 7;  // the first of them

// Adds to the yard a target to strike, the table of moves, the loop over their states and the
// verdict that the tests end with.
class NeverStuckTest : public YardTest {
 protected:
  NeverStuckTest() {
    for (const char* chain : {"COMBO", "CHARGED", "LUNGE", "VERTICAL", "RANGED"}) Learn(chain, 3);
    HangSandbag();
  }
  // Moves the bag if there is one and builds it otherwise. So a test may call it to shift the
  // target, and AnyHitInAnyState may call it after a return from death without knowing whether the
  // bag is still there.
  void HangSandbag(glm::vec2 at = {1.8f, 1}) {
    if (_sandbag) return _sandbag->SetPosition(Here(at));
    _sandbag = &engine::Object::Create("sandbag");
    _sandbag->SetPosition(Here(at));
    _sandbag->SetLayer(engine::Layers::Find("Enemy"));
    // A trigger notices contact without being solid, so the bag can be struck but doesn't bar his
    // way.
    _sandbag->Add<engine::BoxCollider>()->SetTrigger(true);
    _sandbag->Get<engine::BoxCollider>()->SetSize({1, 3});
    _sandbag->Add<Sandbag>();
  }
  ~NeverStuckTest() override {
    if (_sandbag) _sandbag->Destroy();
  }

  // A way into some states: he is put at from, then buttons runs once. The states are not checked
  // in a single run, since InEachState replays the whole move for each of them.
  struct Move {
    glm::vec2 from;
    std::function<void()> buttons;
    std::vector<const char*> states;  // that they lead through
  };
  std::vector<Move> Moves() const;

  // Calls it with the name of each of his states, in which he then is. It ends with the first fault.
  template <class F>
  void InEachState(F happens) const {
    for (const Move& move : Moves())
      for (const char* state : move.states) {
        // An ASSERT in the callback only leaves the callback. Without this question the loop would
        // go on with the next state after a fault.
        if (HasFatalFailure()) return;
        Put(move.from);
        move.buttons();
        // Waits for the state, so the callback begins as soon as he is seen in it, while the
        // buttons of the move may still be held.
        ASSERT_TRUE(Reaches(state)) << state << ", but " << State();
        happens(state);
      }
  }

  // Takes the hit by value because it fills in the attacker and raises the damage by one: the
  // deadly blow of 1000 arrives as 1001. The bag has to exist, as it is the attacker.
  void Strike(Hit hit) const {
    hit.AttackingEntity = _sandbag;
    hit.DamageAmount += 1;
    Player().Damage(hit);
  }

  // Lets go of everything, and then tries whether he stands, is unprotected, walks and jumps. Empty if all is well.
  static std::string Trouble() {
    // A button that is still held could keep him in a state rightly, such as a charge, and would
    // look like a fault.
    engine::Input::ReleaseAll();
    Push(0, 0);
    int idleFrames = 0;
    // Idle has to be seen in 11 checks running. Each other state sets the count back to 0, so an
    // Idle that is merely passed through doesn't count as rest.
    const auto rests = [&] { return (idleFrames = State() == "Idle" ? idleFrames + 1 : 0) > 10; };
    // Waits up to five times 1.5 seconds and taps the cancel button between the waits, four times
    // in all. On a ledge or a ladder he rightly stays until he lets go, so only the fifth failure
    // counts.
    for (int tries = 0; !RunUntil(rests, 1.5f); ++tries) {
      if (tries == 4) return "stays in " + State();
      Tap(InputActions::Grab_Cancel);
    }
    const Zerizazu& player = Player();
    // Protection may outlast the move that gave it, so it has a second to run out.
    if (!RunUntil([&] { return !player.Status.Unattacable && !player.Status.Invulnerable; }, 1)) return "can't be hit";
    // From here on come things that a state cut short may leave behind although the animation
    // already shows Idle. The first one found is reported.
    if (Core::Input->InputBlocked()) return "is blocked";
    if (!player.SpriteRenderer->Enabled()) return "is hidden";
    if (!player.PlatformCharacterController->Enabled()) return "has no physics";
    if (player.VerticalAttack->VerticalAttackArea->Enabled()) return "still plunges";
    if (player.Animator->Flag("THROW") || player.ThrowBack->IsThrown) return "counts as thrown";
    // An ability that still casts, or that was switched off and not on again, would show only when
    // its button is next pressed, so all of them are asked.
    for (const Ability* ability : player.Host().GetAllBelow<Ability>(engine::Search::All))
      if (ability->Casting() || !ability->Enabled()) return "has no use of " + std::string(ability->Class().name);
    // Walking and jumping are tried at a known free place, whatever the place of the test. He must
    // get from x -4 past -3.7 and then above 0.5, each within half a second. Since he is moved
    // here, a test that cares where he ended up must look before it calls this.
    Player().Teleport(Here({-4, 0}));
    Push(1);
    if (!RunUntil([] { return At().x > -3.7f; }, 0.5f)) return "can't walk in " + State();
    Push(0);
    Tap(InputActions::Jump);
    if (!RunUntil([] { return At().y > 0.5f; }, 0.5f)) return "can't jump in " + State();
    return Reaches("Idle") ? "" : "doesn't land";
  }

 private:
  // Empty until HangSandbag has built the bag, and asked before the bag is moved or destroyed.
  engine::Ref<engine::Object> _sandbag;
};

// Every state that buttons and blows lead him into.
std::vector<NeverStuckTest::Move> NeverStuckTest::Moves() const {
  using Input = engine::Input;
  // These helpers are static so that the lambdas in the table can use them without capturing them.
  // The stick is pushed only after Combo_3, because an attack with the stick up would otherwise
  // begin as GroundUpwardAttack instead of a combo.
  static constexpr auto finisher = [](float stick, const char* state) {
    ComboUntil("Combo_3");
    Push(0, stick);
    ComboUntil(state);
  };
  // Raises the guard and lets 6 frames pass before the blow comes, so that it meets a guard that
  // is already up.
  static constexpr auto guard = [](auto&& then) {
    Tap(InputActions::Parry);
    RunFrames(6);
    then();
  };
  // Deals the blow directly and not through Strike, because the attacker here has to be a
  // parryable Enemy and not the bag. The enemy is destroyed at once, so it can't strike on its own
  // during the 12 frames that follow.
  static constexpr auto parry = [] {
    Enemy& enemy = Spawn<Enemy>("Enemies/Nun", {6, 0});
    enemy.IsParryable = true;
    enemy.Status.Orientation = EntityOrientation::Left;
    Player().Damage({.AttackingEntity = &enemy.Host(), .DamageAmount = 1});
    enemy.Host().Destroy();
    RunFrames(12);
  };
  // The places recur throughout the tests. The floor is at height 0 and the board at 5, so 5.1 is
  // just above it. The ladder is at x -16 and leads up to the board, while -17.5 is on the board
  // but off the ladder. He catches a ledge from 9.6 and a wall from 18.5. Starts in the air differ
  // in height to leave time for the state: 4 is enough for an air attack, a plunge starts at 7,
  // and a fall from 12 ends in HardLanding.
  return {
      {{0, 0}, [] { Push(-1); }, {"Idle", "Run Start", "Run"}},
      {{0, 0}, [] { Push(-1), RunFrames(20), Push(0); }, {"Run Stop"}},
      {{0, 0}, [] { Push(0, -1); }, {"Crouch Down"}},
      {{0, 0}, [] { Push(0, -1), RunFrames(15), Push(0, 0); }, {"Crouch Up"}},
      {{0, 0}, [] { Push(0, -1), RunFrames(15), Tap(InputActions::Attack); }, {"Crouch Attack"}},
      {{0, 0}, [] { Tap(InputActions::Jump); }, {"Jump", "Falling", "Landing"}},
      {{0, 0},
       [] { Push(1), Input::Press(InputActions::Jump); },
       {"Jump Forward", "Falling Forward", "Landing Running"}},
      {{0, 12}, [] {}, {"HardLanding"}},
      {{-17.5f, 5.1f}, [] { Push(0, -1), RunFrames(30), Tap(InputActions::Jump); }, {"Jump Off"}},
      {{0, 0}, [] { Tap(InputActions::Dash); }, {"Dash", "Dash Stop"}},
      {{0, 0}, [] { Tap(InputActions::Dash), Push(1); }, {"Start_Run_After_Dash"}},
      {{0, 0}, [] { Tap(InputActions::Dash), Input::Press(InputActions::Attack); }, {"LungeAttack_Lv3"}},
      {{0, 0}, [] { Tap(InputActions::Attack); }, {"Attack"}},
      {{-3, 0}, [] { Push(1), RunFrames(10), Tap(InputActions::Attack); }, {"Attack_Running"}},
      {{0, 0}, [] { ComboUntil("Combo_1"); }, {"Combo_1"}},
      {{0, 0},
       [] {
         ComboUntil("Combo_1"), Player().Teleport(Here({-4, 0})), ComboUntil("Combo_2");
       },
       {"Combo_2"}},
      {{0, 0}, [] { ComboUntil("Combo_3"); }, {"Combo_3"}},
      {{0, 0}, [] { finisher(0, "Combo_4"); }, {"Combo_4"}},
      {{0, 0}, [] { finisher(1, "ComboFinisherUp"); }, {"ComboFinisherUp"}},
      {{0, 0}, [] { finisher(-1, "ComboFinisherDown"); }, {"ComboFinisherDown"}},
      {{0, 0}, [] { Push(0, 1), Tap(InputActions::Attack); }, {"GroundUpwardAttack"}},
      {{0, 4}, [] { Tap(InputActions::Attack); }, {"Air Attack 1"}},
      {{0, 12}, [] { ComboUntil("Air Attack 2"); }, {"Air Attack 2"}},
      {{0, 4}, [] { Push(0, 1), Tap(InputActions::Attack); }, {"AirUpwardAttack"}},
      {{0, 0}, [] { Input::Press(InputActions::Attack); }, {"Charge Start", "Charging", "Charged"}},
      {{0, 0}, [] { Input::Press(InputActions::Attack), Reaches("Charged"), Input::ReleaseAll(); }, {"Charged Attack"}},
      {{0, 7},
       [] { Push(0, -1), Input::Press(InputActions::Attack); },
       {"VerticalAttackStart", "VerticalAttackFalling", "VerticalAttackLanding"}},
      {{0, 0}, [] { Tap(InputActions::Range_Attack); }, {"GroundRangeAttack"}},
      {{0, 4}, [] { Tap(InputActions::Range_Attack); }, {"MidAirRangeAttack"}},
      {{0, 0}, [] { Tap(InputActions::Flask); }, {"Healing"}},
      {{0, 0}, [] { Tap(InputActions::Parry); }, {"ParryStart", "ParryChance", "ParryFailed"}},
      {{0, 0}, [this] { guard([this] { Strike(kHits[3].second); }); }, {"GuardSlide", "GuardToIdle"}},
      {{0, 0}, [] { guard(parry); }, {"ParrySuccess"}},
      {{0, 0}, [] { guard(parry), ComboUntil("ParryRiposte"); }, {"ParryRiposte"}},
      {{0, 0}, [this] { Strike(kHits[0].second); }, {"Hurt"}},
      {{0, 0},
       [this] { Strike(kHits[3].second); },
       {"Falling Over", "ThrowbackTrans", "ThrowbackDesc", "Grounding Over"}},
      {{-16, 0}, [] { Push(0, 1); }, {"grab_ladder_to_go_up", "ladder_going_up", "release_ladder_to_floor_up"}},
      {{-16, 5.1f},
       [] { Push(0, -1); },
       {"grab_ladder_to_go_down", "ladder_going_down", "release_ladder_to_floor_down"}},
      {{-16, 5.1f},
       [] { Push(0, -1), Reaches("ladder_going_down"), Input::Press(InputActions::Jump); },
       {"ladder_sliding"}},
      {{9.6f, 3}, [] {}, {"Hang On Ledge"}},
      {{9.6f, 3}, [] { Push(0, 1); }, {"Player_Climb_Edge"}},
      {{18.5f, 6}, [] { Input::Press(InputActions::Attack); }, {"WallClimbContact", "WallClimbIdle"}}};
}

// Plays each kind of hit through all states of the table, with a return to life wherever he dies
// of it.
TEST_F(NeverStuckTest, AnyHitInAnyState) {
  // The test itself brings him back, after it has seen the death come to its end.
  Core::SpawnManager->AutomaticRespawn = false;
  Core::SpawnManager->SetInitialSpawn(kYard);
  int cases = 0;
  for (const auto& [kind, hit] : kHits)
    InEachState([&](const char* state) {
      // Goes 3, 0, 3, 0 from case to case, as the remainder is taken before the product. The count
      // runs on over all kinds of hits.
      const int later = ++cases % 2 * 3;  // frames; at 0 the animator may not have entered the state yet
      RunFrames(later);
      Strike(hit);
      // Asked right after the blow, with no frame between, because a dead player can't pass
      // Trouble and needs the other path.
      if (Player().Status.Dead) {
        engine::Input::ReleaseAll();
        Push(0, 0);
        // The animator being switched off is the sign that the death has played out. Only then is
        // he brought back, and the bag hung again for the next blow.
        ASSERT_TRUE(RunUntil([] { return !Player().Animator->Enabled(); }, 4))
            << "killed in " << state << ": " << State();
        ASSERT_TRUE(ComesBackAtAKey());
        HangSandbag();
      }
      ASSERT_EQ(Trouble(), "") << "after a " << kind << " hit in frame " << later << " of " << state;
    });
}

// The scripts of a level don't ask what he is doing.
TEST_F(NeverStuckTest, AnyScriptInAnyState) {
  constexpr std::pair<const char*, const char*> kOrders[] = {
      {"is spoken to", R"({"DialogStart": "DLG_0103"})"},
      {"has to read",
       R"({"ShowMessage": {"textId": "MSG_CONFESSOR_NOGUILT", "blockplayer": true, "timeToWait": 0.2}})"},
      {"is walked", R"({"DrivePlayer": {"Destination": ".."}})"},
      {"is put back", R"("TeleportZerizazuToSafePosition")"},
      {"is put elsewhere", R"({"PlayerTeleport": ".."})"}};
  for (const auto& [what, order] : kOrders) {
    // Wraps the order in the smallest script that shows its end: start carries it out and then
    // passes on to done, which is empty. A script that never reaches done is therefore still
    // waiting for its order. An order may be a JSON object or a plain string, so it is inserted as
    // it stands.
    const std::string steps =
        R"({"states": {"start": {"then": "done", "do": )" + std::string(order) + R"(}, "done": {}}})";
    // The phrase is both the name of the file, by which the script is fetched below, and part of
    // the message. It is written once per order, before the states are played through.
    ContentFolder::Write("scripts/" + std::string(what) + ".json", steps);
    InEachState([&](const char* state) {
      // The script hangs below this object, so the \"..\" in the orders means a place one unit to
      // his left.
      engine::Object& place = engine::Object::Create("place");
      place.SetPosition(Player().Position() - glm::vec3(1, 0, 0));
      auto& script = *engine::Object::Create("script", &place).Add<engine::LevelScript>();
      script.script = engine::Assets::Get<engine::ScriptFile>(what);
      // Taps the skip button at every check, so that a dialogue doesn't wait for a reader, and
      // only then asks for the state.
      const auto done = [&] { return Tap(InputActions::Dialog_Skip), script.State() == "done"; };
      // An EXPECT, so that the place is still destroyed and he is still examined when the script
      // hangs.
      EXPECT_TRUE(RunUntil(done, 3)) << "who " << what << " in " << state << " waits for ever";
      place.Destroy();
      ASSERT_EQ(Trouble(), "") << "who " << what << " in " << state;
    });
  }
}

TEST_F(NeverStuckTest, AnythingUsedInAnyState) {
  for (const char* thing : {"level/mechanisms/lever", "level/chest", "level/altar"})
    InEachState([&](const char* state) {
      // Appears right where he is, so that it is within reach in whatever state or height he
      // happens to be.
      engine::Object& used = engine::Copy(*engine::Assets::Template(thing), Player().Position());
      RunFrames(2);  // until it feels him
      Tap(InputActions::Interact);
      engine::Input::ReleaseAll();
      Push(0, 0);
      // Gives the use time to begin. Asked at once, the question below could be answered yes
      // before anything had started.
      RunSeconds(0.2f);
      // Both the block on the input and the thing's own mark have to be gone. If his state didn't
      // let him use the thing, this holds from the start, and that is fine as well.
      const auto over = [&] {
        return !Core::Input->HasBlocker("INTERACTABLE") && !used.Need<Interactable>().BeingUsed;
      };
      EXPECT_TRUE(RunUntil(over, 6)) << "who uses " << thing << " in " << state << " does so for ever";
      used.Destroy();
      ASSERT_EQ(Trouble(), "") << "who uses " << thing << " in " << state;
    });
}

TEST_F(NeverStuckTest, AnAbyssThatSparesHimInAnyState) {
  InventoryManager& items = *Core::InventoryManager;
  // The relic has to be owned before it can go into a slot. With it on he is expected to live, so
  // unlike in AnyHitInAnyState there is no path for a death here.
  ASSERT_TRUE(items.AddRelic("RE03") && items.SetRelicInSlot(0, "RE03"));
  InEachState([](const char* state) {
    engine::Object& abyss =
        engine::Copy(*engine::Assets::Template("level/abyss"), Player().Position() + glm::vec3(-3, 1, 0));
    RunFrames(2);
    // The abyss is there for two frames only, so that it can't take hold of him again while
    // Trouble moves him about.
    abyss.Destroy();
    ASSERT_EQ(Trouble(), "") << "who falls in " << state;
  });
  // Reached even after a fault in some state, since the ASSERT above only leaves the lambda.
  items.RemoveRelic("RE03");
}

// Hanging from the far ledge, his feet are just above the step.
TEST_F(NeverStuckTest, ALedgeAboveAPlatform) {
  // Each button is tried from heights between 2.4 and about 3.9 in steps of 0.1, so that he meets
  // the ledge and the step below it at different points of his fall.
  for (const int button : {InputActions::Parry, InputActions::Flask, InputActions::Dash, InputActions::Grab_Cancel})
    for (float height = 2.4f; height < 4; height += 0.1f) {
      Put({14.35f, height}, EntityOrientation::Left);
      RunSeconds(0.6f);
      Tap(button);
      ASSERT_EQ(Trouble(), "") << "button " << button << " from " << height;
    }
}

TEST_F(NeverStuckTest, AStickThatFlicksFromDownToUpOnALedge) {
  for (int frames = 15; frames < 22; ++frames) {
    Put({9.6f, 3});
    ASSERT_TRUE(Reaches("Hang On Ledge"));
    Push(0, -1);
    RunFrames(frames);
    Push(0, 1);
    // The floor is at 0, so below -0.1 he is through it. This has to be seen before Trouble, which
    // would put him back on the floor and hide it.
    EXPECT_FALSE(RunUntil([] { return At().y < -0.1f; }, 1)) << "falls through the floor after " << frames;
    ASSERT_EQ(Trouble(), "");
  }
}

TEST_F(NeverStuckTest, AThrowPastASoftWall) {
  // Starts at 16, 16.5, 17, 17.5 and 18, ever closer to the wall at 18.5.
  for (float x = 16; x < 18.5f; x += 0.5f) {
    Put({x, 0});
    Strike(kHits[3].second);
    // Holding attack is how he clings to that wall in the table of moves. Here it is held during a
    // throw, and he is turned to face the wall as well.
    engine::Input::Press(InputActions::Attack);
    RunFrames(3);
    Player().SetOrientation(EntityOrientation::Right);
    RunSeconds(1);
    ASSERT_EQ(Trouble(), "") << x;
  }
}

TEST_F(NeverStuckTest, AGuardOrAPrayerInTheFirstFramesOfAThrow) {
  InventoryManager& items = *Core::InventoryManager;
  // The prayer must be in the slot, or its button would have nothing to begin and the test would
  // prove nothing.
  ASSERT_TRUE(items.AddPrayer("PR06") && items.SetPrayerInSlot(0, "PR06"));
  for (const int frames : {0, 1})
    InEachState([&](const char* state) {
      Strike(kHits[3].second);
      // Not every state lets the blow throw him, a guard for instance. Where it doesn't, only the
      // verdict at the end applies.
      if (Player().ThrowBack->IsThrown) {
        RunFrames(frames);
        engine::Input::Press(InputActions::Parry);
        engine::Input::Press(InputActions::Prayer);
        RunFrames(2);
        EXPECT_TRUE(State() == "Falling Over" || State().starts_with("Throwback"))
            << State() << ", " << frames << " after a blow in " << state;
      }
      ASSERT_EQ(Trouble(), "") << frames << " after a blow in " << state;
    });
  items.RemovePrayer("PR06");
}

TEST_F(NeverStuckTest, AJumpRightAfterAWoundInADash) {
  // Strikes after 10, 16, 22, 28 and 34 frames, to meet the dash at different stages.
  for (int frames = 10; frames < 40; frames += 6) {
    Put({-4, 0});
    Tap(InputActions::Dash);
    RunFrames(frames);
    Strike({.DamageType = DamageType::Critical, .Unnavoidable = true});
    Push(1);
    Tap(InputActions::Jump);
    EXPECT_FALSE(RunUntil([] { return At().y < -0.1f; }, 1)) << "falls through the floor after " << frames;
    ASSERT_EQ(Trouble(), "") << frames;
  }
}

TEST_F(NeverStuckTest, AGuardThatIsPoisonedOrLosesItsGround) {
  engine::Object& board = *engine::Scene::FindNamed("board");
  Put({-17.5f, 5.1f});
  RunSeconds(0.5f);
  Tap(InputActions::Parry);
  RunFrames(5);
  // The qualified name calls the method of the base class, past what the player himself does with
  // a Hit. He loses health, but his guard isn't asked.
  Player().Entity::Damage(1);
  RunFrames(1);
  // The guard is still up after the loss, which is what makes the next step a guard that loses its
  // ground.
  EXPECT_TRUE(Core::Input->InputBlocked());
  board.SetActive(false);
  EXPECT_TRUE(Reaches("Falling", 0.2f)) << State();
  // Put back before the verdict, as later steps need the board.
  board.SetActive(true);
  EXPECT_EQ(Trouble(), "");
}

TEST_F(NeverStuckTest, ALadderThatIsOnlyTouched) {
  // The stick is up for 1 to 9 frames before Trouble lets go of it, so he is caught at different
  // points of taking hold.
  for (int frames = 1; frames < 10; ++frames) {
    Put({-16, 0});
    Push(0, 1);
    RunFrames(frames);
    ASSERT_EQ(Trouble(), "") << frames;
  }
  // The same from the top: after 1 to 5 frames down, the stick is either let go or thrown up while
  // he cancels.
  for (const float stick : {0.f, 1.f})
    for (int frames = 1; frames < 6; ++frames) {
      Put({-16, 5.1f});
      RunSeconds(0.6f);
      Push(0, -1);
      RunFrames(frames);
      Push(0, stick);
      Tap(InputActions::Grab_Cancel);
      EXPECT_FALSE(RunUntil([] { return At().y < -0.05f; }, 1)) << "he is put below the floor after " << frames;
      ASSERT_EQ(Trouble(), "") << frames;
    }
}

TEST_F(NeverStuckTest, AJumpOnALaddersTopThatEndsWithTheStickDown) {
  Put({-16, 5.1f});
  RunSeconds(0.6f);
  Tap(InputActions::Jump);
  ASSERT_TRUE(Reaches("Falling"));
  Push(0, -1);
  ASSERT_TRUE(RunUntil([] { return At().y < 5.2f; }));
  // On his way down past 5.2 he should take the ladder and sink. Rising above that height again
  // would mean that he had been pulled up to its top first.
  EXPECT_FALSE(RunUntil([] { return At().y > 5.2f; }, 0.5f)) << "he is lifted off in " << State();
  EXPECT_TRUE(Reaches("ladder_going_down", 0.5f));
}

TEST_F(NeverStuckTest, ALadderThatIsCaughtNearItsTop) {
  // Tries heights from 3 to about 4.8, below the board at 5. With the stick down he may not rise
  // from where he caught the ladder, and with it up he may not come out above the board.
  for (float height = 3; height < 4.9f; height += 0.2f) {
    Put({-16, height});
    Push(0, -1);
    EXPECT_FALSE(RunUntil([&] { return At().y > height + 0.1f; }, 0.5f)) << "he climbs up from " << height;
    Put({-16, height});
    RunFrames(2);
    Push(0, 1);
    EXPECT_FALSE(RunUntil([] { return At().y > 5.05f; }, 1)) << "he climbs above the board from " << height;
    Push(0);
  }
}

TEST_F(NeverStuckTest, ADropBesideALaddersTop) {
  for (int frames = 3; frames < 9; ++frames) {
    Put({-14.1f, 5.1f}, EntityOrientation::Left);
    Push(-1);
    RunFrames(frames);
    Push(0, -1);
    RunFrames(4);
    Tap(InputActions::Jump);
    Push(0);
    RunSeconds(1);
    // Far from the ladder, the stick down must not move him sideways. If the drop had left the
    // ladder in his memory, his x would leave -4 towards -16.
    Put({-4, 0});
    Push(0, -1);
    RunFrames(2);
    EXPECT_NEAR(At().x, -4, 0.1f) << "he is still drawn to the ladder after " << frames;
    Push(0);
  }
}

TEST_F(NeverStuckTest, AThrowThatForestallsADrop) {
  Put({-14.1f, 5.1f}, EntityOrientation::Left);  // with one foot beyond the board, he doesn't drop at once
  RunSeconds(0.6f);
  Push(0, -1);
  RunFrames(25);
  engine::Input::Press(InputActions::Jump);
  RunFrames(2);
  Strike(kHits[3].second);
  engine::Input::ReleaseAll();
  Push(0);
  ASSERT_TRUE(Reaches("Grounding Over") && Reaches("Idle"));
  // The drop was asked for two frames before the blow. That request has to end with the throw, or
  // the board would stay open for him and he would land at 0.
  EXPECT_NEAR(At().y, 5, 0.01f) << "the board on which he has landed lets him through";
}

TEST_F(NeverStuckTest, AThrowOntoAHighBoard) {
  engine::Object& board = *engine::Scene::FindNamed("board");
  const glm::vec3 place = board.Position();
  // Lifts the surface of the board from 5 to 360, so 360.1 is just above it, as 5.1 is elsewhere.
  board.SetPosition(place + glm::vec3(0, 355, 0));
  Put({-15, 360.1f});
  RunSeconds(0.6f);
  Strike(kHits[3].second);
  EXPECT_TRUE(Reaches("Grounding Over")) << "he falls through it";
  EXPECT_EQ(Trouble(), "");
  // All checks above are EXPECTs, so the board returns to its place even after a fault.
  board.SetPosition(place);
}

TEST_F(NeverStuckTest, ALadderBesideAPlunge) {
  Put({-16.3f, 0});
  engine::Input::Press(InputActions::Jump);
  RunFrames(20);
  engine::Input::Press(InputActions::Attack);
  RunFrames(2);
  // Beside the ladder the stick down could mean both the plunge and the climb. The attack was
  // pressed first, so the plunge has to win.
  Push(0, -1);
  ASSERT_TRUE(Reaches("VerticalAttackFalling"));
  EXPECT_TRUE(Reaches("VerticalAttackLanding", 0.5f)) << "he climbs down";
  EXPECT_EQ(Trouble(), "");
}

TEST_F(NeverStuckTest, ALadderFromWhichAScriptTakesHim) {
  // Moves him while he is switched off, so he neither lets go of the ladder nor walks away from
  // it.
  const auto isTakenAway = [] {
    Player().Host().SetActive(false);
    Player().SetPosition(Here({-4, 0}));
    Player().Host().SetActive(true);
  };
  Put({-16, 0});
  Push(0, 1);
  RunFrames(1);
  isTakenAway();
  EXPECT_EQ(Trouble(), "") << "from its foot";
  Put({-16, 5.1f});
  RunFrames(10);
  isTakenAway();
  RunFrames(10);
  Push(0, -1);
  RunFrames(10);
  EXPECT_NEAR(At().x, -4, 0.1f) << "from its top";
  EXPECT_EQ(Trouble(), "") << "from its top";
}

// All that is pressed in the frame in which such a move begins.
TEST_F(NeverStuckTest, AMoveInPlaceIsJoinedByNoDashJumpClimbOrDrop) {
  using Input = engine::Input;
  InventoryManager& items = *Core::InventoryManager;
  ASSERT_TRUE(items.AddPrayer("PR06") && items.SetPrayerInSlot(0, "PR06"));
  const std::pair<const char*, std::function<void()>> moves[] = {
      {"Hurt", [this] { Strike(kHits[0].second); }},
      {"ParryStart", [] { Input::Press(InputActions::Parry); }},
      {"GroundRangeAttack", [] { Tap(InputActions::Range_Attack); }},
      {"AuraTransform", [] { Input::Press(InputActions::Prayer); }},
      {"FervourPenance", [] { Input::Press(InputActions::Range_Attack), RunFrames(30); }}};
  for (const auto& [state, begins] : moves) {
    // Brings him to rest before each move: nothing held, no prayer still running from the round
    // before, and enough Purge for the next. The crouch comes last before the move, because the
    // drop needs the stick to be down already.
    const auto beginsAt = [&](glm::vec2 place, bool crouched = false) {
      Input::ReleaseAll();
      Push(0);
      Put(place);
      RunSeconds(2);  // the last blade has come back
      Player().Stats.Purge.SetCurrent(100);
      Player().PrayerCast->StopCast();
      Push(0, crouched ? -1 : 0);
      if (crouched) RunFrames(25);
      begins();
    };
    const auto goesOn = [&](float height) {  // a parry has come to its next state
      RunFrames(10);
      // Compares five letters only, so that ParryStart may have become ParryChance meanwhile, as
      // both begin with Parry.
      EXPECT_EQ(State().substr(0, 5), std::string(state).substr(0, 5));
      EXPECT_NEAR(At().y, height, 0.01f) << state;
    };
    beginsAt({0, 0});
    Tap(InputActions::Dash);
    EXPECT_EQ(State(), state);
    // Watches for two more seconds, so that a dash which was merely kept for later shows as well.
    EXPECT_FALSE(RunUntil([] { return State() == "Dash"; }, 2)) << "after " << state;
    beginsAt({0, 0});
    Input::Press(InputActions::Jump);
    goesOn(0);
    beginsAt({-16, 5.1f});
    Push(0, -1);
    goesOn(5);
    // Crouched on the board, the jump button would make him drop through it. He has to stay at 5.
    beginsAt({-17.5f, 5.1f}, true);
    Input::Press(InputActions::Jump);
    goesOn(5);
  }
  Input::ReleaseAll();
  for (int frames = 1; frames < 9; ++frames) {
    Put({13.5f, 4.1f});
    RunSeconds(0.6f);
    Player().PrayerCast->StopCast();
    Push(1);
    RunFrames(frames);
    Tap(InputActions::Prayer);
    Push(0);
    // Whether he goes over the edge depends on the number of frames. Only if he does is there
    // something to check: he must fall and not pray in the air.
    if (RunUntil([] { return At().y < 3.5f; }, 0.5f)) EXPECT_EQ(State(), "Falling") << "over an edge, " << frames;
  }
  Put({-16, 0});
  Push(0, 1);
  ASSERT_TRUE(Reaches("release_ladder_to_floor_up"));  // from the first climb on, he begins them at full speed
  for (int frames = 0; frames < 5; ++frames) {
    Push(0);
    Put({-16, 0});
    Player().PrayerCast->StopCast();
    Push(0, 1);
    RunFrames(frames);
    Tap(InputActions::Prayer);
    RunFrames(10);
    // Either may win, but not both at once: he prays on the ground, or he climbs and doesn't pray.
    // Praying at height 0.5 fails, and so does standing at 0 without a prayer.
    EXPECT_EQ(State() == "AuraTransform", At().y < 0.01f) << "at a ladder's foot, " << frames;
  }
  Player().PrayerCast->StopCast();
  items.RemovePrayer("PR06");
}

TEST_F(NeverStuckTest, ADashInTheFrameOfALeapingFinisher) {
  Put({0, 0});
  ComboUntil("Combo_3");
  Push(0, 1);
  ComboUntil("ComboFinisherUp");
  Tap(InputActions::Dash);
  engine::Input::ReleaseAll();
  Push(0);
  EXPECT_FALSE(RunUntil([] { return State() == "Dash" || At().x > 0.2f; }, 2)) << "he slides on in " << State();
}

// The button is held before the dash is ready again.
TEST_F(NeverStuckTest, ADashOutOfAComboThatFollowsADash) {
  Put({-2, 0});
  Tap(InputActions::Dash);
  RunFrames(8);
  ASSERT_TRUE(ComboUntil("Combo_1"));
  const float before = At().x;
  engine::Input::Press(InputActions::Dash);
  ASSERT_TRUE(Reaches("Dash", 0.2f));
  RunSeconds(0.5f);
  // The state alone would say Dash even if he didn't move, so the distance is what is checked.
  EXPECT_GT(At().x, before + 3) << "he dashes on the spot";
}

TEST_F(NeverStuckTest, AJumpOutOfADash) {
  for (const int frames : {0, 8}) {
    Put({-4, 0});
    Tap(InputActions::Dash);
    RunFrames(frames);
    engine::Input::Press(InputActions::Jump);
    // At the very start of the dash the button is held for 3 frames, and later for only 1.
    RunFrames(frames == 0 ? 3 : 1);
    engine::Input::Release(InputActions::Jump);
    EXPECT_TRUE(RunUntil([] { return At().y > 0.5f; }, 0.3f)) << "he dashes on the spot after " << frames;
  }
  Put({-4, 0});
  engine::Input::Press(InputActions::Attack);  // with the sword out he stays on the ground
  RunFrames(12);
  Tap(InputActions::Dash);
  RunFrames(8);
  engine::Input::Press(InputActions::Jump);
  RunSeconds(0.5f);
  EXPECT_GT(At().x, -1.5f) << "he dashes on the spot";
}

TEST_F(NeverStuckTest, AJumpThatIsFollowedByTheStickDown) {
  Put({0, 0});
  Tap(InputActions::Jump);
  Push(0, -1);
  RunFrames(5);
  EXPECT_EQ(State(), "Jump");
}

// Else he would be heard to jump while he falls.
TEST_F(NeverStuckTest, ABounceOffAnEnemyAfterAStepOverAnEdge) {
  // Hangs the bag below the board and beyond its end, where he strikes it from above on his way
  // down.
  HangSandbag({-12, 3.9f});
  Put({-14.8f, 5.1f});
  Push(1);
  ASSERT_TRUE(RunUntil([] { return At().y < 4.95f; }, 1));
  Push(0.5f, -0.8f);
  RunFrames(4);
  Tap(InputActions::Attack);
  // Rising speed without a press of the jump button proves that the stroke has hit and thrown him
  // up.
  ASSERT_TRUE(
      RunUntil([] { return Player().PlatformCharacterController->PlatformCharacterPhysics().VSpeed() > 0; }, 0.5f));
  EXPECT_FALSE(RunUntil([] { return State() == "Jump Forward"; }, 1));
}

// A charge hides wounds, but only while it lasts.
TEST_F(NeverStuckTest, AWoundAfterAChargeThatAGuardHasEnded) {
  Put({0, 0});
  engine::Input::Press(InputActions::Attack);
  ASSERT_TRUE(Reaches("Charging"));
  Tap(InputActions::Parry);
  ASSERT_TRUE(Reaches("ParryStart") && Reaches("Idle"));
  Strike(kHits[0].second);
  EXPECT_TRUE(Reaches("Hurt", 0.2f));
}

// While he lowers his guard, the slide is over already.
TEST_F(NeverStuckTest, AJumpThatIsHeldUntilTheEndOfAGuard) {
  Put({0, 0});
  Tap(InputActions::Parry);
  RunFrames(6);
  Strike(kHits[3].second);
  ASSERT_TRUE(Reaches("GuardToIdle"));
  RunFrames(10);
  engine::Input::Press(InputActions::Jump);
  ASSERT_TRUE(RunUntil([] { return At().y > 0.5f; }, 1));
  // The stick is at rest, so Jump is right. Jump Forward would mean that he still carried the
  // speed of the slide.
  EXPECT_EQ(State(), "Jump");
}

TEST_F(NeverStuckTest, AGuardInAnyFrameAtTheEndOfASlide) {
  for (int frames = 30; frames < 42; ++frames) {
    Put({0, 0});
    Tap(InputActions::Parry);
    RunFrames(6);
    Strike(kHits[3].second);
    RunFrames(frames);
    Tap(InputActions::Parry);
    RunFrames(3);
    // The two have to agree. Blocked input in Idle would leave him standing helpless, and free
    // input during a guard would let other moves into it.
    EXPECT_EQ(Core::Input->InputBlocked(), State() != "Idle") << State() << " after " << frames;
  }
}

// Firm ground isn't known as such in the frame in which he lands on it.
TEST_F(NeverStuckTest, ADropThatIsAskedForAtALanding) {
  for (int frames = 34; frames < 42; ++frames) {
    // Crouches on the firm floor first, and then falls from 6 with the stick down and jump held.
    // The frames are varied so that the button is let go around the landing.
    Put({0, 0});
    Push(0, -1);
    RunFrames(20);
    Push(0);
    Put({0, 6});
    Push(0, -1);
    RunFrames(1);
    engine::Input::Press(InputActions::Jump);
    RunFrames(frames);
    engine::Input::ReleaseAll();
    Push(0);
    RunSeconds(0.7f);
    Player().Teleport(Here({-17.5f, 5}));
    Push(0, -1);
    // Only the stick is down on the board, so he may crouch but not drop. If he does, the request
    // made at the landing has been kept.
    EXPECT_FALSE(RunUntil([] { return State() == "Falling"; }, 0.5f)) << "a crouch drops him, after " << frames;
    Push(0);
  }
}

TEST_F(NeverStuckTest, AFlaskWithAJumpADashOrALadder) {
  Put({0, 0});
  Tap(InputActions::Flask);
  engine::Input::Press(InputActions::Jump);
  RunFrames(10);
  EXPECT_EQ(State(), "Healing");
  EXPECT_NEAR(At().y, 0, 0.01f) << "he drinks in the air";
  EXPECT_EQ(Trouble(), "");
  for (int frames = 0; frames < 6; ++frames) {  // until he lands
    Put({0, 0.2f});
    RunFrames(frames);
    engine::Input::Press(InputActions::Dash);
    Tap(InputActions::Flask);
    engine::Input::ReleaseAll();
    // The flask may be refused while he is in the air. If he drinks, the dash pressed just before
    // it must not follow.
    if (State() == "Healing") EXPECT_FALSE(RunUntil([] { return State() == "Dash"; }, 1.5f)) << frames;
  }
  for (int frames = 0; frames < 4; ++frames) {
    Put({-16, 5.1f});
    RunSeconds(0.7f);
    Push(0, -1);
    RunFrames(frames);
    Tap(InputActions::Flask);
    RunFrames(10);
    // Depending on the frames he is still on the board and drinks, or already on the ladder and
    // goes on climbing down. A mixture of the two is the fault.
    EXPECT_EQ(State(), At().y > 4.99f ? "Healing" : "grab_ladder_to_go_down") << frames;
    EXPECT_EQ(Trouble(), "");
  }
}

TEST_F(NeverStuckTest, ABoardOntoWhichAScriptPutsHim) {
  Player().Host().SetActive(false);
  Player().SetPosition(Here({-17.6f, 5.05f}));
  Player().Host().SetActive(true);
  RunFrames(20);
  Push(0, -1);
  RunFrames(25);
  Tap(InputActions::Jump);
  EXPECT_TRUE(RunUntil([] { return At().y < 1; }, 1)) << "he can't drop through it";
}

TEST_F(NeverStuckTest, AFlaskAtALaddersFoot) {
  for (const int frames : {6, 2}) {  // the second time he has climbed, and so begins at full speed
    Put({-16, 0});
    Push(0, 1);
    RunFrames(frames);
    Tap(InputActions::Flask);
    Push(0);
    ASSERT_TRUE(Reaches("Healing", 0.1f) && Reaches("Idle"));
    Push(1);
    EXPECT_TRUE(RunUntil([] { return At().x > -15; }, 1)) << "he can't walk away in " << State();
    Push(0, 1);
    Put({-16, 0});
    // Completes a climb, which is what the second round needs.
    ASSERT_TRUE(Reaches("release_ladder_to_floor_up"));
    Push(0);
  }
}

TEST_F(NeverStuckTest, AJumpWithTheStickUpOnALaddersTop) {
  Put({-16, 5.1f});
  RunSeconds(0.6f);
  Push(0, 1);
  RunFrames(10);
  engine::Input::Press(InputActions::Jump);
  EXPECT_TRUE(RunUntil([] { return At().y > 5.5f; }, 0.5f));
}

// The pause in climbing that an earlier stroke or guard has begun ends during these.
TEST_F(NeverStuckTest, BlowsWithTheStickUpAtALaddersFoot) {
  using Input = engine::Input;
  Put({-16, 0});
  Push(0, 1);
  ASSERT_TRUE(Reaches("release_ladder_to_floor_up"));  // from the first climb on, he begins them at full speed
  Push(0);
  Put({-16, 0});
  Push(0, 1);
  RunFrames(1);
  Tap(InputActions::Attack);
  RunFrames(5);
  EXPECT_EQ(State(), "GroundUpwardAttack") << "when he has only just begun to climb";
  Push(0);
  Put({-16, 0});
  Tap(InputActions::Parry);
  ASSERT_TRUE(Reaches("ParryFailed") && Reaches("Idle"));
  Push(0, 1);
  RunFrames(2);
  Tap(InputActions::Attack);
  ASSERT_TRUE(Reaches("GroundUpwardAttack", 0.1f)) << State();
  // Fails as soon as he leaves the stroke or the ground, whichever comes first.
  EXPECT_FALSE(RunUntil([] { return State() != "GroundUpwardAttack" || At().y > 0.01f; }, 0.4f)) << "he floats up";
  Push(0);

  for (int frames = 6; frames < 12; ++frames) {
    Put({-16, 0});
    Tap(InputActions::Attack);
    RunFrames(12);
    Tap(InputActions::Attack);
    RunFrames(frames);
    Input::Press(InputActions::Attack);
    RunFrames(5);
    Push(0, 1);
    // With some of these timings the third press becomes another stroke of the combo. Only where
    // it begins a charge must the stick up not end it.
    if (Reaches("Charge Start", 0.6f)) EXPECT_TRUE(Reaches("Charged")) << "he gives it up after " << frames;
    Input::ReleaseAll();
    Push(0);
    RunSeconds(1);
  }

  // 1.8 to the right of the ladder, the same distance that the bag usually has from x 0.
  HangSandbag({-14.2f, 1});
  Put({-16, 0});
  ComboUntil("Combo_3");
  Push(0, 1);
  ASSERT_TRUE(ComboUntil("ComboFinisherUp"));
  EXPECT_TRUE(RunUntil([] { return At().y > 1; }, 0.5f)) << "the finisher doesn't leap";
  EXPECT_EQ(State(), "ComboFinisherUp");
}

TEST_F(NeverStuckTest, AnAttackOnALadderAndAChargeAtItsFoot) {
  Put({-16, 0});
  Push(0, 1);
  ASSERT_TRUE(RunUntil([] { return At().y > 2; }));
  Push(0);
  Tap(InputActions::Attack);
  RunFrames(10);
  Tap(InputActions::Grab_Cancel);
  // The attack pressed on the ladder must not be kept until he is in the air.
  EXPECT_FALSE(RunUntil([] { return State() == "Air Attack 1"; }, 1)) << "he strikes after he has let go";
  Put({-16, 0});
  engine::Input::Press(InputActions::Attack);
  RunFrames(5);
  Push(0, 1);
  ASSERT_TRUE(Reaches("Charging"));
  EXPECT_NEAR(At().y, 0, 0.01f) << "he floats up";
}

TEST_F(NeverStuckTest, RandomButtonsAndHits) {
  // Attack and jump stand here twice and so come up in two draws out of nine each, the other
  // buttons in one.
  constexpr int kButtons[] = {InputActions::Attack, InputActions::Attack,       InputActions::Jump,
                              InputActions::Jump,   InputActions::Dash,         InputActions::Parry,
                              InputActions::Flask,  InputActions::Range_Attack, InputActions::Grab_Cancel};
  constexpr glm::vec2 kPlaces[] = {{0, 0}, {-16, 0}, {-16, 5.1f}, {9.6f, 3}, {13, 4.1f}, {15, 2.1f}, {18.5f, 6}};
  // The 70 rounds visit each of the 7 places ten times.
  for (unsigned round = 0; round < 70; ++round) {
    // The number of the round is the seed. The sequence of mt19937 is fixed by the standard, and
    // the remainders are taken by hand, so the round named in a failure draws the same numbers
    // when it is run again. One more draw in the loop would change all that follow.
    std::mt19937 dice(round);
    Put(kPlaces[round % std::size(kPlaces)]);
    std::string states;
    for (int frame = 0; frame < 150; ++frame) {
      const int button = kButtons[dice() % std::size(kButtons)];
      // A button is pressed in one frame out of six and released in five out of twelve. In the
      // rest nothing is done, so buttons are sometimes held for long.
      if (dice() % 6 == 0)
        engine::Input::Press(button);
      else if (dice() % 2)
        engine::Input::Release(button);
      // Moves the stick in 9 frames out of 120, to one of nine positions: 7 gives 0 and 1, which
      // is straight up, and 4 lets it go.
      if (const unsigned stick = dice() % 120; stick < 9) Push(float(stick % 3) - 1, float(stick / 3) - 1);
      if (dice() % 90 == 0) Strike(kHits[dice() % kSurvivable].second), states += " (hit)";
      RunFrames(1);
      // Notes a state only when it changes. After a hit it is noted again, so the trace in the
      // message shows what followed the blow.
      if (!states.ends_with(State())) states += ", " + State();
    }
    ASSERT_EQ(Trouble(), "") << "round " << round << states;
  }
}

}  // namespace
