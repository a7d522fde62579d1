/*
 * Plays the pilgrim by setting buttons and axes and then running frames, and turns lines of text
 * into such play. All time passes in RunFrames, which also measures each frame and keeps an
 * unkillable pilgrim alive. Follow hands its steps to Do, whose movements are built from HeadFor,
 * Hold and Rest, and wait through Await, which throws when he dies or takes too long. Input stays
 * as it was set until it is changed, so a movement that leaves the stick pushed, as HeadFor does,
 * counts on a later Rest to let it go.
 */
#include "Fighter.h"

#include <sstream>

#include "Allocations.h"
#include "PictureSheet.h"
#include "bosses/framework/BossFightManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scene.h"
#include "engine/scripts/LevelScript.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "world/interactables/Door.h"
#include "world/interactables/Execution.h"

// Needs a pilgrim to exist, and doesn't check it. Await therefore makes sure of him before it asks
// any condition.
static Zerizazu& Pilgrim() { return *Core::Logic->Zerizazu; }
static std::string_view PilgrimState() { return Pilgrim().Animator->State().id.Text(); }
// A distance of 0 counts as to the right.
static float WayOf(float distance) { return distance < 0 ? -1 : 1; }
static void Steer(float way) { engine::Input::SetAxis(InputActions::Move_Horizontal, way); }
static void Lean(float way) { engine::Input::SetAxis(InputActions::Move_Vertical, way); }
static void SetButton(int action, bool down) { down ? engine::Input::Press(action) : engine::Input::Release(action); }

static const bool printsCosts = std::getenv("COSTS");

Fighter::~Fighter() {
  engine::Input::ReleaseAll();
  if (printsCosts) _costs.Print();
}

void Fighter::RunFrames(int count) {
  for (; count > 0; --count, ++_frame) {
    const engine::Ref<Zerizazu> player = Core::ready ? Core::Logic->Zerizazu : nullptr;
    // Subscribes once to each new pilgrim, as the exchange remembers the one already watched.
    if (player && std::exchange(_watched, player) != player) player->OnDamaged.Add(this, &Fighter::SurviveBlow);
    const float life = player ? player->CurrentLife() : 0;
    const double before = printsCosts ? FrameCosts::Worked() : 0;
    // Made after the steps above, so that only what the frame itself allocates is counted.
    const Allocations counter;
    PictureSheet::RunFrame();
    allocations = counter.Count();
    // Frames inside a level change are left out, since loading would distort the costs of play.
    if (printsCosts && Core::ready && !Core::LevelManager->InsideChangeLevel)
      _costs.Add(FrameCosts::Worked() - before, allocations > 0);
    // Must come before the refill, which would hide the loss.
    if (player && player->CurrentLife() < life) ++wounds;
    if (player && unkillable && !player->Status.Dead) player->SetCurrentLife(player->Stats.Life.CurrentMax());
    if (onFrame) onFrame();
  }
}

// Called before the pilgrim asks whether he is dead, so that not even a blow of more than his whole life kills him.
void Fighter::SurviveBlow() {
  // The 1 that is left still shows as a wound in RunFrames, which then refills his life.
  if (unkillable && _watched->Dead()) _watched->SetCurrentLife(1);
}

bool Fighter::RunUntil(const std::function<bool()>& holds, float seconds) {
  // Counts 60 frames to the second, so 15 seconds are at most 900 frames. The condition is asked
  // before each frame: if it holds already, no frame is played. Callers use this to steer from
  // within the condition.
  for (int frame = 0; frame < seconds * 60 && !holds(); ++frame) RunFrames(1);
  return holds();
}

bool Fighter::HasControl() {
  return Core::ready && Core::Logic->Zerizazu && !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked();
}

// ---- fighting

void Fighter::Wait() {
  engine::Input::ReleaseAll();
  RunFrames(1);
}

void Fighter::Approach(const Enemy& enemy) {
  constexpr float kNear = 0.4f, kOverhead = 2;
  const glm::vec2 away = enemy.GetPosition() - Pilgrim().Position();
  Steer(std::abs(away.x) > kNear ? WayOf(away.x) : 0);
  // Holds the button for 30 frames and lets go for 10, so that each jump begins with a new press.
  SetButton(InputActions::Jump, away.y > kOverhead && std::abs(away.x) < 2 && _frame % 40 < 30);
  RunFrames(1);
}

// While an enemy's own hurt box is off, that is the nearest other part of it that takes hits.
static glm::vec2 WayToStrike(const Enemy& enemy) {
  std::optional<glm::vec2> nearest;
  if (enemy.Root && enemy.Root != &enemy.Host() && enemy.DamageArea &&
      !enemy.DamageArea->DamageAreaCollider()->Enabled())
    for (const auto* part : enemy.Root->GetAllBelow<engine::Collider>()) {
      // The enemy's own object is passed over, as its hurt box is the one that is off.
      if (!part->Enabled() || !part->Host().Get<IDamageable>() || part->Host().Get<Enemy>()) continue;
      const glm::vec2 way = part->Position() - Pilgrim().Position();
      if (!nearest || std::abs(way.x) < std::abs(nearest->x)) nearest = way;
    }
  // Without such a part he goes for the enemy itself.
  return nearest.value_or(enemy.GetPosition() - Pilgrim().Position());
}

void Fighter::Fight(const Enemy& enemy) {
  constexpr float kReach = 1.8f, kOverhead = 2;
  constexpr int kRound = 240, kParrying = 30, kDashFrames = 40;  // he parries at the start of each round
  const glm::vec2 away = WayToStrike(enemy);
  const bool near = std::abs(away.x) < kReach;
  const bool faces = (away.x < 0) == (Pilgrim().Status.Orientation == EntityOrientation::Left);
  const bool enemyFaces = (away.x > 0) == (enemy.Status.Orientation == EntityOrientation::Left);
  // True if the guard is on the side where he stands: a front guard while the enemy faces him, or
  // another guard while it looks away.
  const bool guarded = enemy.CanGuard && enemy.IsGuarding && enemyFaces == (enemy.Guard == Enemy::GuardSide::Front);
  // A dash that begins in frame 100 lasts through frame 139, and the next can begin in frame 181
  // at the earliest. The pause leaves him time to strike from behind.
  if (near && faces && guarded && _frame > _dashesUntil + kDashFrames) _dashesUntil = _frame + kDashFrames;
  const bool dashes = _frame < _dashesUntil, parries = !dashes && _frame % kRound < kParrying;

  // While he dashes the stick keeps its last direction; otherwise he would turn back as soon as he
  // has passed the enemy.
  if (!dashes) Steer(near && faces ? 0 : WayOf(away.x));
  SetButton(InputActions::Dash, dashes && _frame % 4 == 0);
  SetButton(InputActions::Parry, near && parries && _frame % kRound == 0);
  SetButton(InputActions::Jump, near && away.y > kOverhead && _frame % 40 < 30);
  // A tap of one frame in every eight, and none in the first 30 frames of a round, so that a
  // stroke doesn't cut off the parry.
  SetButton(InputActions::Attack, near && !dashes && !parries && _frame % 8 == 0);
  // The 4 puts these taps halfway between the strokes.
  SetButton(InputActions::Interact, enemy.IsStunt && _frame % 8 == 4);
  // Overrides the steering above, because the finishing move needs him closer than a stroke does.
  if (enemy.IsStunt) Steer(std::abs(away.x) > 0.8f ? WayOf(away.x) : 0);
  RunFrames(1);
}

void Fighter::OfferFinishingMove() {
  // Searches the scene only in one frame of 30; in the others the button is let go.
  SetButton(InputActions::Interact, _frame % 30 == 0 && engine::Scene::FindAny<FakeExecution>());
}

// ---- routes

glm::vec2 Fighter::At() const { return glm::vec2(Pilgrim().Position()) - origin; }

void Fighter::Await(const std::string& what, const std::function<bool()>& holds) {
  constexpr float kPatience = 40;  // seconds; enough to cross the longest room
  const auto here = [] { return Core::Logic->Zerizazu && !Core::LevelManager->InsideChangeLevel; };
  // His death ends the wait at once instead of using up the whole time, and is then reported like
  // a timeout.
  if (RunUntil([&] { return here() && (Pilgrim().Status.Dead || holds()); }, kPatience) && !Pilgrim().Status.Dead)
    return;
  std::ostringstream text;
  text << "waited for " << what << ", but he is in \"" << PilgrimState() << "\" at " << At().x << ", " << At().y;
  throw std::runtime_error(text.str());
}

void Fighter::AwaitState(const std::string& state) {
  Await('"' + state + '"', [&] { return PilgrimState() == state; });
}

void Fighter::Hold(int action, int frames) {
  SetButton(action, true);
  RunFrames(frames);
  SetButton(action, false);
}

void Fighter::HeadFor(float x) {
  const float way = WayOf(x - At().x);
  // The direction is fixed at the start, so that passing X counts as arrival even if no frame
  // lands on it: from 2 to 5 it ends in the first frame at 5 or beyond. The stick stays pushed
  // afterwards.
  Await("his arrival", [&] { return Steer(way), (At().x - x) * way >= 0; });
}

void Fighter::Rest() {
  Steer(0);
  Lean(0);
  // "Idle Mode" is how he passes the time if he has stood for long.
  Await("him to stand", [this] {
    // If he hurries, being on the ground is enough, even while the landing still plays.
    return (PilgrimState().starts_with("Idle") || (hurries && Pilgrim().Status.IsGrounded)) && HasControl();
  });
}

void Fighter::WalkTo(float x) {
  constexpr float kBraking = 0.3f;  // how far he slides after the stick is let go
  // On the way from 0 to 5 he lets go at 4.7 and slides the rest. If he is within 0.3 already, he
  // stays where he is.
  if (std::abs(x - At().x) > kBraking) HeadFor(x - kBraking * WayOf(x - At().x));
  Rest();
}

// Keeps the button down until he has landed. The last frame plays with it up, so that the next
// step can press it anew.
void Fighter::JumpTo(float x) {
  SetButton(InputActions::Jump, true);
  HeadFor(x);
  Rest();
  SetButton(InputActions::Jump, false);
  RunFrames(1);
}

void Fighter::ClimbLedge(float x) {
  // Takes off 0.6 short of the ledge with the stick still pushed, which carries him to it during
  // the jump.
  HeadFor(x - 0.6f * WayOf(x - At().x));
  Hold(InputActions::Jump, 20);
  AwaitState("Hang On Ledge");
  Steer(0);
  Lean(1);
  AwaitState("Player_Climb_Edge");
  Rest();
}

void Fighter::TakeLadder(float x, bool up) {
  WalkTo(x);
  const float start = At().y;
  const std::string end = up ? "release_ladder_to_floor_up" : "release_ladder_to_floor_down";
  // On the way down he may end in a crouch, without the release from the ladder. The height tells
  // this from a crouch at the top, before he has begun to climb.
  const auto wasThrownDown = [&] { return !up && PilgrimState() == "Crouch Down" && At().y < start - 1; };
  Lean(up ? 1 : -1);
  Await(end, [&] { return PilgrimState() == end || wasThrownDown(); });
  Rest();
}

void Fighter::StandOn(float y) const {
  if (std::abs(At().y - y) > 0.5f) throw std::runtime_error("he stands at " + std::to_string(At().y));
}

// The fight itself is tried in tests/trials/bosses.
void Fighter::PassBoss() {
  const engine::Ref<BossFightManager> fight = engine::Scene::FindAny<BossFightManager>();
  if (!fight) throw std::runtime_error("there is no arena");
  const auto reached = [&](std::string_view state) { return fight->Get<engine::LevelScript>()->State() == state; };
  // A boss beaten earlier leaves nothing to do.
  if (reached("peace")) return;
  Await("the boss", [&] { return bool(fight->Boss); });
  Steer(WayOf(fight->Boss->Position().x - Pilgrim().Position().x));
  // Accepts the fight too, in case there is no intro to be seen.
  Await("the intro", [&] { return reached("intro") || reached("fight"); });
  Steer(0);
  Await("the fight", [&] { return reached("fight"); });
  onBoss ? onBoss(*fight->Boss) : fight->Boss->Kill();
  // The offer is made within the condition because it plays no frame itself, and so is repeated
  // before each one.
  Await("the reward", [&] { return OfferFinishingMove(), reached("peace"); });
  RunFrames(6);  // until a scene that may follow, in another level, takes his controls
  Rest();
}

Door& Fighter::DoorTo(const std::string& level) {
  for (Door* door : engine::Scene::FindAll<Door>())
    if (door->targetScene == level) return *door;
  throw std::runtime_error(Core::LevelManager->GetCurrentLevelName() + " has no door to " + level);
}

void Fighter::Do(const std::string& step) {
  std::istringstream words(step);
  std::string verb, name;
  words >> verb;
  // Only these verbs have a word before their numbers.
  if (verb == "door" || verb == "await" || verb == "wear") words >> name;
  std::vector<float> numbers;
  for (float number; words >> number;) numbers.push_back(number);
  // The count of numbers is part of the match, which tells "jump 5" from "jump 3 5". A known verb
  // with a wrong count falls through to the error at the end.
  const auto is = [&](std::string_view wanted, size_t count) { return verb == wanted && numbers.size() == count; };

  if (is("walk", 1)) return WalkTo(numbers[0]);
  if (is("jump", 1)) return JumpTo(numbers[0]);
  // There is no Rest between the two, so he takes off at full run.
  if (is("jump", 2)) return HeadFor(numbers[0]), JumpTo(numbers[1]);
  if (is("ledge", 1)) return ClimbLedge(numbers[0]);
  if (is("climb", 1) || is("descend", 1)) return TakeLadder(numbers[0], verb == "climb");
  if (is("boss", 0)) return PassBoss();
  if (is("wait", 1)) return RunFrames(int(numbers[0] * 60));
  if (is("key", 1)) return Core::InventoryManager->AddBossKey(int(numbers[0]));
  if (is("wear", 0)) {
    Core::InventoryManager->AddRelic(name);
    // Finds the first empty slot: with 0 and 1 taken, it is 2.
    int slot = 0;
    while (Core::InventoryManager->GetRelicInSlot(slot)) ++slot;
    if (!Core::InventoryManager->IsRelicEquipped(name)) Core::InventoryManager->SetRelicInSlot(slot, name);
    return;
  }
  // The 30 frames let the effect begin; Rest alone could end while he still stands as before.
  if (is("use", 0)) return Hold(InputActions::Interact, 3), RunFrames(30), Rest();
  if (is("dash", 1)) {
    Steer(WayOf(numbers[0] - At().x));
    // Two frames with the stick pushed turn him before the dash.
    RunFrames(2);
    Hold(InputActions::Dash, 14);
    return HeadFor(numbers[0]), Rest();
  }
  if (is("strike", 2)) {
    Steer(WayOf(numbers[0] - At().x));
    RunFrames(2);
    Rest();
    // Rest after each stroke makes them single strokes, each begun from standing.
    for (int stroke = 0; stroke < numbers[1]; ++stroke) Hold(InputActions::Attack, 3), RunFrames(10), Rest();
    return;
  }
  if (is("on", 1)) return StandOn(numbers[0]);
  if (is("drop", 0)) {
    // The stick must still be down when the jump button is pressed, or he would jump up. Rest
    // centres it again.
    Lean(-1);
    RunFrames(20);
    Hold(InputActions::Jump, 5);
    AwaitState("Falling");
    return Rest();
  }
  if (is("await", 2)) {
    std::vector<engine::Ref<engine::Object>> things;
    for (const auto* picture : engine::Scene::FindAll<engine::SpriteRenderer>())
      if (picture->Host().name == name) things.emplace_back(&picture->Host());
    if (things.empty()) throw std::runtime_error("there is no " + name);
    const glm::vec2 place = origin + glm::vec2(numbers[0], numbers[1]);
    // Within 0.2 units, since a moving thing seldom stands exactly on the place when a frame ends.
    const auto isThere = [&](const auto& thing) { return glm::distance(glm::vec2(thing->Position()), place) < 0.2f; };
    return Await(name, [&] { return std::ranges::any_of(things, isThere); });
  }
  if (!is("door", 0)) throw std::runtime_error("there is no such step");
  const glm::vec2 door = glm::vec2(DoorTo(name).Position()) - origin;
  WalkTo(door.x);
  // Gives a platform that carries him time to arrive; on a wrong floor this fails after Await's
  // patience.
  Await("the door's height", [&] { return std::abs(At().y - door.y) < 0.5f; });
}

void Fighter::Follow(std::span<const std::string> steps) {
  for (const std::string& step : steps) {
    try {
      Do(step);
    } catch (const std::runtime_error& failure) {
      // Puts the step's number, counted from one, and its text before the reason.
      throw std::runtime_error("step " + std::to_string(&step - steps.data() + 1) + ", \"" + step +
                               "\": " + failure.what());
    }
  }
}

void Fighter::GoThrough(const Door& door) {
  // A copy, because the door goes away with its level while this still waits.
  const std::string target = door.targetScene;
  // He walks in against the direction in which one comes out: a door with the exit to the left is
  // entered to the right.
  if (door.autoEnter)
    Steer(door.exitOrientation == EntityOrientation::Left ? 1 : -1);
  else
    Hold(InputActions::Interact, 3);
  // First waits for the controls to be taken. If that doesn't happen, the check of the level's
  // name below reports it.
  RunUntil([] { return !HasControl(); });
  Steer(0);
  if (Core::Input->HasBlocker("POP_UP")) {  // he has used a key, and reads that
    RunFrames(20);
    Hold(InputActions::Interact, 2);
  }
  if (!RunUntil([&] { return Core::LevelManager->GetCurrentLevelName() == target && HasControl(); }))
    throw std::runtime_error("the door does not bring him to " + target);
}
