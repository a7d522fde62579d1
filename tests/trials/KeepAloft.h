/*
 * Finds the moving platform whose place is nearest to the boss, within the camera's limits, and
 * teleports the player onto its middle when he slips or comes too near an edge.
 */
#pragma once
#include <algorithm>
#include <cmath>

#include "bosses/framework/ScrollingArena.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/scene/Object.h"
#include "player/Zerizazu.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

// Called after every frame: puts him back on a platform near the boss before he can fall out of an arena that scrolls.
inline void KeepAloft(const engine::Object& arena, const Enemy& boss) {
  constexpr float kMargin = 2.5f, kHalfPlatform = 2.75f;
  const CameraNumericBoundaries& view = *arena.Get<ScrollingArena>()->BossCamNumBound;
  Zerizazu& player = *Core::Logic->Zerizazu;
  const glm::vec2 at = player.Position();
  const bool slips = at.y < arena.Position().y - 1;
  const bool nearEdge = at.x < view.LeftBoundary + kMargin || at.x > view.RightBoundary - kMargin;
  // A fall is always caught, but the edges matter only while the boss lives.
  if (!slips && (!nearEdge || boss.Dead())) return;
  // A platform's position is its left end. With limits 0 and 20 and the boss at 12, 9.25 is
  // wanted; a platform at 9 puts the player at 11.75. The limits must lie at least 14 apart for
  // the clamp.
  const float wanted = std::clamp(boss.Position().x, view.LeftBoundary + 7, view.RightBoundary - 7) - kHalfPlatform;
  const auto away = [&](const auto* platform) { return std::abs(platform->Position().x - wanted); };
  const auto platforms = arena.GetAllBelow<WaypointsMovingPlatform>();
  if (platforms.empty()) return;
  player.Teleport(glm::vec2(std::ranges::min(platforms, {}, away)->Position()) + glm::vec2(kHalfPlatform, 0.1f));
}
