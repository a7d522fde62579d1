/*
 * Keeps a shown number, currentPoints, moving towards the player's total, targetPoints. Retarget
 * reads the total and sets the rate, and either the Count sequence, started by a change of the
 * tears, or repeated calls of RefreshPoints make the steps. An immediate refresh stops the
 * sequence and shows the total. The guilt panel is updated separately, at once or after a delay.
 */
#include "ui/hud/PlayerPurgePoints.h"

#include <cmath>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "progression/DemakeManager.h"
#include "progression/GuiltManager.h"
#include "ui/hud/PlayerGuiltPanel.h"

DESCRIBE(PlayerPurgePoints, FIELDS(text, animationDuration, guiltPanel, IsDemakeVersion, IsAffectedByGameMode))

void PlayerPurgePoints::Wake() {
  Show(0);
  RefreshPoints(true);
  LevelManager::OnLevelLoaded.Add(this, &PlayerPurgePoints::OnLevelLoaded);
}

// A hidden counter ignores OnPurgeChange, so it reads the tears again once it is shown.
void PlayerPurgePoints::OnEnable() {
  if (!_wasHidden) return;
  RefreshPoints(true);
  RefreshGuilt(false);
}

void PlayerPurgePoints::OnLevelLoaded(Level*, Level* newLevel) {
  const bool arcade = DemakeManager::IsRunning();
  if (IsAffectedByGameMode && IsDemakeVersion != arcade) Host().SetActive(false);
  if (newLevel->LevelName.starts_with("Main")) {
    // This zero stays only when there is no player; otherwise the refresh below reads the total
    // again.
    targetPoints = 0;
    Show(0);
  }
  if (Zerizazu* player = Core::Logic->Zerizazu) {  // each level makes a new one
    player->Stats.Purge.OnChanged.Remove(this, &PlayerPurgePoints::OnPurgeChange);
    player->Stats.Purge.OnChanged.Add(this, &PlayerPurgePoints::OnPurgeChange);
  }
  RefreshPoints(true);
}

void PlayerPurgePoints::OnPurgeChange() {
  if (!Host().Active()) return;
  // The old count ends first, so that two of them never step the same number.
  _count.Stop();
  Start(Count(), _count);
}

bool PlayerPurgePoints::Retarget() {
  const Zerizazu* player = Core::Logic ? Core::Logic->Zerizazu.Get() : nullptr;
  if (!player) return false;
  if (player->Stats.Purge.Current() == targetPoints) return true;
  targetPoints = player->Stats.Purge.Current();
  // From 100 shown to a total of 250 in one second, the rate is 150 a second. It starts at the
  // number shown, so a change in the middle of a count goes on without a jump.
  numbersPerSeconds = animationDuration > 0 ? (targetPoints - currentPoints) / animationDuration : 0;
  PlayPurgePointsFx();
  return true;
}

void PlayerPurgePoints::Show(float points) {
  constexpr float kMostShown = 1e9f;  // the boss rush gives all the tears that a float holds
  currentPoints = points;
  // Converting a float beyond the range of int is undefined, and the limit of 1e9 fits.
  text->text = std::to_string(int(std::clamp(points, -kMostShown, kMostShown)));
}

void PlayerPurgePoints::RefreshPoints(bool inmediate) {
  if (!Retarget()) return;
  if (inmediate) _count.Stop();  // it would count on past the total
  const float step = numbersPerSeconds * engine::Time::unscaledDelta;
  // At 150 a second and a frame of 0.02 seconds, a call adds 3; when no more than that is left,
  // the exact total is shown.
  if (!inmediate && std::abs(targetPoints - currentPoints) > std::abs(step)) return Show(currentPoints + step);
  numbersPerSeconds = 0;
  Show(targetPoints);
}

engine::Sequence PlayerPurgePoints::Count() {
  if (!Retarget()) co_return;
  // The step is fixed by the first frame's length, so uneven frames make the sum drift; the last
  // Show corrects it.
  const float step = numbersPerSeconds * engine::Time::unscaledDelta;
  for (float left = animationDuration; left > 0; left -= engine::Time::unscaledDelta) {
    Show(currentPoints + step);
    co_await engine::NextFrame();
  }
  Show(targetPoints);
}

void PlayerPurgePoints::RefreshGuilt(bool whenDead) {
  // A delayed update still waiting would otherwise overwrite this one.
  _guilt.Stop();
  if (!guiltPanel) return;
  if (whenDead) return Start(GuiltComes(), _guilt);
  guiltPanel->SetGuiltLevel(Core::GuiltManager->GetDropsCount(), false);
}

engine::Sequence PlayerPurgePoints::GuiltComes() {
  constexpr float kWait = 2;
  guiltPanel->SetGuiltLevel(0, true);
  co_await engine::Seconds(kWait);
  // The drops are counted after the wait, so those added meanwhile are included.
  guiltPanel->SetGuiltLevel(Core::GuiltManager->GetDropsCount(), false);
}

void PlayerPurgePoints::PlayPurgePointsFx() { Core::Audio->PlaySfx(PurgePointUpdateFx); }
