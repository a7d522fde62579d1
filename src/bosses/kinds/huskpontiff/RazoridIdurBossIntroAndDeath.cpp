/*
 * Opens and closes the fight. The intro puts the boss at his start place, moves the two traps in,
 * lets him speak before the music at the first meeting and then activates the scrolling arena. The
 * death runs Sink, AwaitExecution, WatchExecution and OpenTheWay in that order: Sink sets
 * baseExecutionPos, from which OpenTheWay places the bridge, and AwaitExecution creates the
 * executionInstance that WatchExecution observes. The holds on the player and on the shadow are
 * local objects, so their scope decides how long they act.
 */
#include "audio/FMODAudioManager.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossActions.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossScrollManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/BlobShadow.h"
#include "effects/ColorPalettes.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/scripts/LevelScript.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "world/interactables/Execution.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

// ---- the intro

engine::Sequence RazoridIdurBossBehaviour::Intro_EnemyAction::BaseCoroutine() {
  RazoridIdurBossBehaviour& boss = Boss();
  Driver().StopHide();
  // A tween left from before would pull him away again after the jump to his start place.
  engine::Tween::Kill(boss.Host());
  boss.InstantLookAtDir(kLeft);
  JumpTo(boss.bossStartPos);
  boss.currentFightParameters = boss.allFightParameters.at(0);
  CloseIn(*boss.DeathTrapLeft, boss.deathTrapLeftStartPos, 1);
  CloseIn(*boss.DeathTrapRight, boss.deathTrapRightStartPos, -1);
  co_await Wait(1);
  // The flag is set in either case. On a repeat the music starts at once; the first time
  // FirstWords starts it, after the opening line has closed.
  if (std::exchange(boss.firstTimeDialogDone, true))
    RazoridIdurBossAudio::StartCombatMusic();
  else
    co_await FirstWords();
  co_await MoveTo(boss.bossStartPos, 1);
  Say("DLG_BS203_02");
  boss.RazoridIdurBossScrollManager->ActivateModules();
  co_await MoveTo(boss.bossStartPos, 1);
  FinishAction();
}

// Sets the trap back to its authored place before moving it, so repeated fights do not add up.
// From x 20 with by -1 it ends at 19. The old tween must be killed first, or both would write the
// position.
void RazoridIdurBossBehaviour::Intro_EnemyAction::CloseIn(engine::Object& trap, glm::vec2 from, float by) {
  engine::Tween::Kill(trap);
  trap.SetPosition({from, 0});
  trap.SetActive(true);
  engine::Tween::MoveX(trap, from.x + by, 1, {.ease = engine::Ease::InOutQuad});
}

engine::Sequence RazoridIdurBossBehaviour::Intro_EnemyAction::FirstWords() {
  // Held until the function ends, that is, until the second line has closed too.
  const PlayerHold hold("HW_DIALOG_TIME", {});
  Say("DLG_BS203_01", false);
  co_await engine::Until([] { return !IsDialogShowing(); });
  RazoridIdurBossAudio::StartCombatMusic();
  Say("DLG_BS203_06");
  co_await engine::Until([] { return !IsDialogShowing(); });
}

// ---- the death

static engine::Sequence HoldPlayerWhileBridgeRises(float seconds) {
  // The hold is a local of the coroutine, so the player is released when the wait is over.
  const PlayerHold hold("HW_FINAL_PLATFORM_RISING", {});
  co_await engine::Seconds(seconds);
}

engine::Sequence RazoridIdurBossBehaviour::Death_EnemyAction::BaseCoroutine() {
  RazoridIdurBossAudio::SetMusic("Ending", 1);
  Boss().Sounds().PlayAmbientPostCombat();
  Driver().PlayDeath();
  // Must come before Sink: it switches the platforms off, and Sink then moves one of them by a
  // tween of its own.
  Boss().RazoridIdurBossScrollManager->Stop();
  co_await Sink();
  co_await AwaitExecution();
  co_await WatchExecution();
  OpenTheWay();
  FinishAction();
}

// The platform rises to meet him, since the execution is shown at that height.
engine::Sequence RazoridIdurBossBehaviour::Death_EnemyAction::Sink() {
  constexpr glm::vec2 kOverPlatform{4, 6.5f};
  constexpr float kSeconds = 3;
  WaypointsMovingPlatform* platform = FindPlatform(Place(), Place());
  // With no platform his own place serves as the base, and the same three seconds pass, so the
  // later steps need no special case.
  if (!platform) {
    baseExecutionPos = Place();
    co_await Wait(kSeconds);
    co_return;
  }
  baseExecutionPos = HigherEnd(*platform);
  engine::Tween::Kill(platform->Host());
  engine::Tween::Move(platform->Host(), baseExecutionPos, kSeconds, {.ease = engine::Ease::InOutQuad});
  // He and the platform travel for the same time. If its higher end is at (10, 2), he arrives at
  // (14, 8.5).
  co_await MoveTo(baseExecutionPos + kOverPlatform, kSeconds);
}

engine::Sequence RazoridIdurBossBehaviour::Death_EnemyAction::AwaitExecution() {
  co_await engine::Until([] { return !IsDialogShowing(); });
  // The player may still be in the air when the dialogue closes; the execution is offered only
  // once he stands.
  co_await engine::Until([] { return Core::Logic->Zerizazu->Status.IsGrounded; });
  Say("DLG_BS203_05");
  Driver().StopDeath();
  Boss().executionInstance = TakeFromPool(Boss().ExecutionPrefab, owner->Position(), owner->Host().Rotation());
  // One that nobody used is handed out again, and the player may have changed his skin since.
  if (const engine::Object* pooled = Boss().executionInstance)
    for (auto* skin : pooled->GetAllBelow<ColorPaletteSwapper>(engine::Search::All)) skin->SetMaterial();
  // Switched off before the wait, since the player has to come close to use the execution.
  Boss().Entity->DamageArea->SetEnabled(false);
  co_await engine::Until([this] { return IsBeingExecuted(); });
}

bool RazoridIdurBossBehaviour::Death_EnemyAction::IsBeingExecuted() const {
  // An empty instance counts as not being executed: it keeps AwaitExecution waiting but lets
  // WatchExecution go on.
  return Boss().executionInstance && Boss().executionInstance->Need<FakeExecution>().BeingUsed;
}

engine::Sequence RazoridIdurBossBehaviour::Death_EnemyAction::WatchExecution() {
  constexpr float kTrapsOpenBy = 100, kOpeningSeconds = 3, kSilence = 1.75f;
  RazoridIdurBossBehaviour& boss = Boss();
  boss.Sounds().PlayExecution();
  Core::UI->ShowGamePlayUI = false;
  boss.RazoridIdurBossScrollManager->SetExecutionCamBounds();
  const engine::TweenOptions eased{.ease = engine::Ease::InOutQuad};
  // The traps part from where they stand now, 100 to each side, while the execution is running;
  // nothing here waits for them.
  engine::Tween::MoveX(*boss.DeathTrapLeft, boss.DeathTrapLeft->Position().x - kTrapsOpenBy, kOpeningSeconds, eased);
  engine::Tween::MoveX(*boss.DeathTrapRight, boss.DeathTrapRight->Position().x + kTrapsOpenBy, kOpeningSeconds, eased);
  // Optional, so that the hold can be given up before the function ends. It has to outlive the
  // fade back to 1, hence the wait before the reset.
  std::optional<ShadowHold> shadow(std::in_place);
  shadow->FadeTo(0);
  co_await engine::Until([this] { return !IsBeingExecuted(); });

  // Taken as soon as the execution ends and kept until Triumph has returned.
  const PlayerHold hold("END_BOSS_DEFEATED", {});
  Core::Logic->Zerizazu->SetOrientation(EntityOrientation::Right);
  shadow->FadeTo(1);
  co_await Wait(ShadowHold::kFadeSeconds);
  shadow.reset();
  // The fade is part of the silence, so the two waits together last 1.75 s.
  co_await Wait(kSilence - ShadowHold::kFadeSeconds);
  co_await Triumph();
}

engine::Sequence RazoridIdurBossBehaviour::Death_EnemyAction::Triumph() {
  constexpr float kTotal = 3, kFadeIn = 3, kFadeOut = 2;
  Core::Audio->PlaySfx(Boss().EndBattleSfx);
  co_await UIController::instance->ShowFullMessageCourrutine(UIController::FullMensages::EndBossDefeated, kTotal,
                                                             kFadeIn, kFadeOut);
}

void RazoridIdurBossBehaviour::Death_EnemyAction::OpenTheWay() {
  constexpr glm::vec2 kBridgeFrom{11.5f, -7};
  constexpr float kRise = 9, kSeconds = 3, kArenasAway = 3.1f;
  RazoridIdurBossBehaviour& boss = Boss();
  engine::LevelScript::Broadcast("BOSS DEAD");
  // The bridge starts 7 below the base and rises by 9, so it ends 2 above it: with a base at
  // height 3 it goes from -4 to 5.
  const glm::vec2 bridge = baseExecutionPos + kBridgeFrom;
  boss.HWDialoguePlatform->SetPosition({bridge, 0});
  engine::Tween::MoveY(*boss.HWDialoguePlatform, bridge.y + kRise, kSeconds, {.ease = engine::Ease::InOutQuad});
  boss.RazoridIdurBossScrollManager->Start(HoldPlayerWhileBridgeRises(kSeconds));  // the boss is switched off next
  // Measured from the player and not from the arena. With an arena 20 wide the other one waits 62
  // ahead of him, at his own height.
  const float far = Core::Logic->Zerizazu->Position().x + kArenasAway * Arena().Size().x;
  boss.HwNpc->SetPosition({far, boss.HwNpc->Position().y, 0});
  boss.DeathTrapLeft->SetActive(false);
  boss.DeathTrapRight->SetActive(false);
}

void RazoridIdurBossBehaviour::Death_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  // If the death was stopped before the execution appeared, there is nothing to remove and he is
  // not hidden.
  if (!Boss().executionInstance) return;
  Dismiss(Boss().executionInstance);
  Driver().Play("HIDE");
  Driver().PlayHide();
}
