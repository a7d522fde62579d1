/*
 * Follows a boss fight through a small state machine and reports each stage to the level script.
 * The script calls in to shut gates, await the player or start the intro; these calls set what is
 * awaited, and each tick tests just that condition. The boss's death arrives through the fight
 * manager as a flag, which the tick reads later. A rematch swaps the fighter, the brain and the
 * flag name, so it has to be prepared before its intro starts.
 */
#include "bosses/framework/BossArena.h"

#include "audio/SceneAudio.h"
#include "bosses/framework/BossBrain.h"
#include "bosses/framework/BossFightManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "engine/scripts/LevelScript.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "world/interactables/FinishingMove.h"
#include "world/mechanisms/Gate.h"

DESCRIBE(BossArena, FIELDS(westGate, eastGate, boss, rematch, guilt, margin, height, fightView, roomView)
                        CALLS(DeadFlag, ShutGates, ShutGatesAtOnce, LiftGates, AwaitPlayer, StartIntro, StopMusic,
                              RestoreMusic, PrepareRematch))

void BossArena::Wake() {
  _script = Get<engine::LevelScript>();
  _brain = boss->GetBelow<BossBrain>(engine::Search::All);
  auto& manager = Need<BossFightManager>();
  // A boss that the manager already has is kept.
  if (!manager.Boss) manager.Boss = boss->GetBelow<Enemy>(engine::Search::All);
  if (guilt && Core::Logic->CurrentLevelConfig) Core::Logic->CurrentLevelConfig->guiltPositionOverrider = guilt;
  manager.onFinishBossFight.Add(this, [this] { _bossDied = true; });
}

void BossArena::StopMusic() {
  if (auto* sceneAudio = engine::Scene::FindAny<SceneAudio>()) sceneAudio->StopMusic();
}

void BossArena::RestoreMusic() {
  if (auto* sceneAudio = engine::Scene::FindAny<SceneAudio>()) sceneAudio->RestartSceneAudio();
}

std::string BossArena::DeadFlag() const {
  return Core::LevelManager->GetCurrentLevelName() + (_isRematch ? "_REMATCH_WON" : "_BOSSDEAD");
}

bool BossArena::PrepareRematch() {
  if (!rematch) return false;
  // Compares direct children only, so `rematch` must stand right below `boss`; otherwise every
  // fighter would be switched off.
  for (engine::Object* fighter : boss->Children()) fighter->SetActive(fighter == rematch.Get());
  _brain = rematch->GetBelow<BossBrain>(engine::Search::All);
  auto& manager = Need<BossFightManager>();
  manager.Boss = rematch->GetBelow<Enemy>(engine::Search::All);
  manager.Init();
  return _isRematch = true;
}

void BossArena::AwaitFinishingMove(FinishingMove& move) {
  constexpr double kPatience = 8;  // seconds
  _finishingMove = &move;
  // With the clock at 100 the player has until 108 to begin the move.
  _finishingMoveDue = engine::Time::clock + kPatience;
}

void BossArena::OpenGates(bool open, bool atOnce) {
  westGate->Open(open, true, atOnce);
  eastGate->Open(open, true, atOnce);
  const auto& view = open ? roomView : fightView;
  // Without a view the gates still move, and the camera keeps the boundaries that it has.
  if (!view) return;
  view->CenterKeepSize();  // it may come from the boss's template
  CameraBoundariesTrigger::SwitchCameraBoundaries(*view);
}

void BossArena::StartIntro() {
  Need<BossFightManager>().WatchBoss();
  // Without a brain nothing is awaited from here on, so the tick sends neither of the last two
  // events.
  _awaited = _brain ? Awaited::Fight : Awaited::Nothing;
  if (_brain) return _brain->StartIntro();
  const auto& fighter = Need<BossFightManager>().Boss;
  if (!fighter)
    return engine::Error(Core::LevelManager->GetCurrentLevelName() + ": no boss stands below \"" + boss->name + '"');
  fighter->Host().Send(engine::OperationName("StartIntro"));
}

void BossArena::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || player->Status.Dead) return;  // who falls together with the boss has not won
  if (_awaited == Awaited::Player && ContainsPlayer()) return Tell("PLAYER INSIDE", Awaited::Nothing);
  // The brain is not null here, since StartIntro awaits the fight only if there is one. A boss
  // that dies before it starts to fight still gets its "INTRO OVER", and "BOSS GONE" follows in a
  // later tick at the earliest.
  if (_awaited == Awaited::Fight && (_bossDied || _brain->IsFighting())) return Tell("INTRO OVER", Awaited::End);
  if (_awaited == Awaited::End && IsBossGone()) Tell("BOSS GONE", Awaited::Nothing);
}

void BossArena::Tell(std::string_view event, Awaited next) {
  // Set before the event goes out, so that a script which answers at once with AwaitPlayer or
  // StartIntro does not have its new state overwritten.
  _awaited = next;
  _script->Send(event);
}

bool BossArena::ContainsPlayer() const {
  const glm::vec3 at = Core::Logic->Zerizazu->Position(), west = westGate->Position(), east = eastGate->Position();
  const float floor = std::min(west.y, east.y);
  // With gates at x 10 and 40 and a margin of 4, the player is inside between 14 and 36. With
  // gates at y 0 and 2 and a height of 12, he must be between -1 and 12.
  return at.x > west.x + margin && at.x < east.x - margin && at.y > floor - 1 && at.y < floor + height;
}

bool BossArena::IsBossGone() const {
  // A move that is in use holds the win back even after the deadline; one that was never begun
  // holds it only until then.
  if (_finishingMove && (_finishingMove->BeingUsed || engine::Time::clock < _finishingMoveDue)) return false;
  return _bossDied && (!_brain || !_brain->Host().Active() || _brain->CurrentStage() == BossBrain::Stage::Dead);
}
