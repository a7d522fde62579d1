/*
 * Plays the death of the master from the moment his behaviour stops until the last body has burnt.
 * Dying halts the scrolling, the summons and the flame wall, then chooses by state: in FINAL he
 * explodes and divides first, otherwise his own figure disappears. Both ways free the bodies from
 * whatever they were doing and end in DelayedDeaths, which kills them one after another.
 */
#include <optional>

#include "bosses/framework/PlayerHold.h"
#include "bosses/kinds/anguish/AnguishBossfightConfig.h"
#include "bosses/kinds/anguish/ZaroRuzareduzMasterBehaviour.h"
#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "engine/math/Random.h"
#include "engine/picture/RigShaker.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "screen/ShockwaveManager.h"
#include "world/mechanisms/ScrollableModulesManager.h"

static void ShakeShaft() {
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake(
      {.seconds = 5, .strength = {0, 2}, .vibrato = 140, .randomness = 0.25f, .smoothness = 0.06f, .realTime = true});
}

engine::Sequence ZaroRuzareduzMasterBehaviour::Dying() {
  constexpr float kLastFall = 1.5f;  // seconds until the third body has burnt
  // Optional, so that the hold can end before the last wait instead of with the coroutine.
  std::optional<PlayerHold> hold;
  hold.emplace("CINEMATIC", PlayerHold::Options());
  StopBehaviour();
  Entity->Sound("PlayPreDeath");
  scrollManager->scrollActive = followPath = false;
  currentState = BOSS_STATES::MID_ACTION;
  Shield().EndSummons();
  GreatShockwave();
  Arena().HideFlameWall();
  ShakeShaft();
  if (currentMasterAnguishState == MASTER_ANGUISH_STATES::FINAL)
    co_await DeathSequence();
  else
    co_await DeathSequenceDivided();
  hold.reset();
  co_await engine::Seconds(kLastFall);
}

engine::Sequence ZaroRuzareduzMasterBehaviour::DeathSequenceDivided() {
  _driver->Disappear();
  GreatShockwave();
  co_await engine::Seconds(0.1f);
  co_await FreeBodies();
  co_await DelayedDeaths(0.5f);
}

// He flies to the middle, bursts, and falls apart.
engine::Sequence ZaroRuzareduzMasterBehaviour::DeathSequence() {
  constexpr float kSeconds = 3, kRadius = 1.5f;
  // The flight is not awaited; it runs beside the explosions for the same 3 seconds. Without a
  // middle point he bursts where he is.
  if (const auto& points = Arena().beamPoints; points.size() > 1)
    engine::Tween::Move(Host(), points[1]->Position(), kSeconds, {.ease = engine::Ease::InOutCubic});
  engine::Note("DEAD; STARTING SEQUENCE");
  co_await RandomExplosions(kSeconds, kRadius);
  GreatShockwave();
  co_await engine::Seconds(1);
  StartDividing();
  co_await engine::Seconds(0.9f);
  DivideIntoThree();
  co_await FreeBodies();
  for (SingleAnguishBehaviour* body : Bodies()) body->BackToAction();
  co_await DelayedDeaths(0);
}

// Explosions for so many seconds, and as many of them in each second.
engine::Sequence ZaroRuzareduzMasterBehaviour::RandomExplosions(float seconds, float radius) {
  int count = 0;
  for (float elapsed = 0; elapsed < seconds;) {
    elapsed += engine::Time::delta;
    // With 3 seconds the marks lie a third of a second apart, so about nine explosions come in
    // all. A frame makes at most one, and a late one is caught up in the next frames.
    if (elapsed > float(count + 1) / seconds) {
      ++count;
      const float x = engine::Random::Range(-radius, radius), y = engine::Random::Range(-radius, radius);
      TakeFromPool(explosionPrefab, {Position().x + x, Position().y + y, 0});
      ZaroRuzareduz->DamageFlash();
    }
    co_await engine::NextFrame();
  }
}

engine::Sequence ZaroRuzareduzMasterBehaviour::FreeBodies() {
  // ForceWait replaces the running action with a short wait that reports at its end, so
  // WaitAllFree need not sit out a whole volley.
  for (SingleAnguishBehaviour* body : Bodies()) body->ForceWait(0.2f);
  co_await WaitAllFree();
}

engine::Sequence ZaroRuzareduzMasterBehaviour::DelayedDeaths(float initDelay) {
  co_await engine::Seconds(initDelay);
  Entity->Sound("PlayDeath");
  // Half a second passes before each death, the first included: with initDelay 0.5 they come at 1,
  // 1.5 and 2 seconds.
  for (int i = 0; i < 3; ++i) {
    co_await engine::Seconds(0.5f);
    SingleAnguishBehaviour& body = *Bodies()[i];
    if (CameraManager::Instance) CameraManager::Instance->ShockwaveManager->Shockwave(body.Position(), 0.3f, 0.3f, 1);
    body.Entity->Kill();
    body.ActivateWeapon(false);
  }
}
