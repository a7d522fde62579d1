/*
 * Flies a light along its path, lays mines on the way and watches what becomes of them.
 * StartShootingMines fades the light in, and the end of that fade calls ShootMines, which resets
 * the volley. From then on Tick moves the light and lays mines until the last one is out and the
 * light fades. The check for a fully destroyed volley goes on after that, until it succeeds or the
 * list is cleared.
 */
#include "enemies/attacks/RangedMineShooter.h"

#include <algorithm>

#include "core/PoolManager.h"
#include "enemies/attacks/RangedMine.h"
#include "engine/scene/Time.h"
#include "screen/ScreenFreezeManager.h"

DESCRIBE(RangedMineShooter::MineData, FIELDS(MinePrefab, MovementPortionToSpawn))
DESCRIBE(RangedMineShooter,
         FIELDS(RazoridIdurBoss, ZuvovezeSimpleVFX, MinesData, VerticalMovementWhileShooting, MovementTime,
                EndPointRelativeHeight, TimeToFadeAfterFinalMine, FadeTime, ParadinhaTimeScale, ParadinhaDuration))

void RangedMineShooter::Wake() {
  SpriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  SpriteRenderer->colour.a = 0;
}

void RangedMineShooter::StartShootingMines(glm::vec3 from) {
  constexpr float kFadeInSeconds = 0.1f;
  startPos = from;
  SetPosition(from);
  engine::Tween::Alpha(*SpriteRenderer, 1, kFadeInSeconds, {.onComplete = {this, &RangedMineShooter::ShootMines}});
}

void RangedMineShooter::Dismiss() {
  // A fade-in left running would call ShootMines at its end and start a volley after the
  // dismissal.
  engine::Tween::Kill(*SpriteRenderer);
  SpriteRenderer->colour.a = 0;
  shootingMines = false;
  mines.clear();
  Host().SetActive(false);
}

void RangedMineShooter::ShootMines() {
  shootingMines = !MinesData.empty();
  zuvovezeAttacked = false;
  timePassed = 0;
  lastMineIndex = -1;
  mines.clear();
  // ShootMineIfNeeded reads an entry without checking that there is one, so an empty list must not
  // start a run.
  if (!shootingMines) Start(FadeOut());
}

void RangedMineShooter::Tick() {
  // Stands before the return below because the last mines are usually struck down when the run is
  // already over.
  if (CheckIfAllMinesGotDestroyed()) LaunchZuvovezeAttack();
  if (!shootingMines) return;
  timePassed += engine::Time::delta;
  const float portion = timePassed / MovementTime;
  ShootMineIfNeeded(portion);
  UpdatePosition(portion);
}

void RangedMineShooter::UpdatePosition(float portion) {
  constexpr float kSpeed = 3;  // units a second
  const float height = VerticalMovementWhileShooting.At(portion) * EndPointRelativeHeight;
  // Worked out from the start and the total time, so nothing accumulates. After 1 second of a
  // MovementTime of 2, the light is 3 units to the right, at the curve's height for 0.5.
  SetPosition(startPos + glm::vec3(kSpeed * timePassed, height, 0));
}

// Lays at most one mine a frame, in list order. With a MovementTime of 2, a portion of 0.25 is
// passed after 0.5 seconds. The index stays in range because shootingMines is cleared along with
// the last entry.
void RangedMineShooter::ShootMineIfNeeded(float portion) {
  constexpr int kPooledVolleys = 3;
  const int count = int(MinesData.size());
  const MineData& next = MinesData[lastMineIndex + 1];
  if (next.MovementPortionToSpawn >= portion) return;
  ++lastMineIndex;
  if (RangedMine* mine = RangedMine::Lay(next.MinePrefab, Position(), count * kPooledVolleys)) mines.emplace_back(mine);
  RangedMine::Chain(mines);
  if (lastMineIndex + 1 < count) return;
  shootingMines = false;
  Start(FadeOut());
}

engine::Sequence RangedMineShooter::FadeOut() {
  co_await engine::Seconds(TimeToFadeAfterFinalMine);
  engine::Tween::Alpha(*SpriteRenderer, 0, FadeTime);
}

// The sizes match only when every entry has yielded a mine. If the pool failed to give one, the
// volley can't earn the strike.
bool RangedMineShooter::CheckIfAllMinesGotDestroyed() const {
  return !mines.empty() && mines.size() == MinesData.size() && !zuvovezeAttacked &&
         std::ranges::all_of(mines, [](const auto& mine) { return mine && mine->GotDestroyed; });
}

void RangedMineShooter::LaunchZuvovezeAttack() {
  ScreenFreezeManager::SlowTime(ParadinhaTimeScale, ParadinhaDuration);
  mines.clear();
  zuvovezeAttacked = true;
  // Without a boss the slowdown still happens, but no strike is taken from the pool.
  engine::Object* strike = RazoridIdurBoss ? TakeFromPool(ZuvovezeSimpleVFX, RazoridIdurBoss->Position()) : nullptr;
  auto* effect = strike ? strike->GetBelow<PoolObject>(engine::Search::All) : nullptr;
  if (!effect) return;
  effect->Host().SetActive(true);
  effect->OnObjectReuse();
}
