#pragma once
#include <algorithm>
#include <cstdio>
#include <functional>

#include "Fighter.h"
#include "core/Core.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Object.h"
#include "player/Zerizazu.h"

// Whether a stroke can hit any part of the boss, from the floor that the pilgrim last stood on or in a jump.
inline bool IsInReach(const Enemy& boss, float floor) {
  constexpr float kHighestStroke = 4.5f;
  const engine::Object& all = boss.Root ? *boss.Root : boss.Host();
  return std::ranges::any_of(all.GetAllBelow<engine::Collider>(), [&](const engine::Collider* part) {
    return part->Enabled() && (part->Host().Get<IDamageable>() || part->Host().Get<EnemyDamageArea>()) &&
           part->WorldBounds().low.y < floor + kHighestStroke;
  });
}

// The last boss climbs to a higher floor, twice, and boards lead up to it. False if she is not above him. He rests only
// on a floor.
inline bool FollowUp(Fighter& fighter, const Enemy& boss) {
  constexpr float kOutOfReach = 7, kStorey = 8.5f, kNear = 0.5f;
  constexpr struct {
    float height, eastOf;
    const char* step;
  } kWay[] = {{14.9f, 0, "jump 14"},       {12.8f, 0, "jump 14"},         {10.7f, 0, "jump 16"},
              {8.5f, 20.2f, "jump 21 19"}, {8.5f, 15.4f, "jump 16.2 14"}, {8.5f, 0, "jump 14"},
              {6.4f, 0, "jump 23"},        {4.3f, 0, "jump 24.2"},        {2.2f, 0, "jump 21.5"},
              {0, 25.2f, "walk 24.6"},     {0, 24, "jump 24.6"},          {0, 0, "walk 24.6"}};
  const auto place = [&] { return glm::vec2(Core::Logic->Zerizazu->Position()) - fighter.origin; };
  if (boss.Position().y - Core::Logic->Zerizazu->Position().y <= kOutOfReach) return false;
  fighter.Wait();
  do {
    const auto* next = std::ranges::find_if(
        kWay, [at = place()](const auto& row) { return std::abs(at.y - row.height) < kNear && at.x > row.eastOf; });
    if (next == std::end(kWay)) break;  // a blow has thrown him up
    fighter.Do(next->step);
  } while (std::abs(std::remainder(place().y, kStorey)) > kNear);
  return true;
}

// Fights a boss to the end and prints how it went, since that is what his life and his blows are balanced by. The
// Fighter never dodges: who does is hurt less and takes about as long. Before each frame he asks whether to go
// elsewhere.
inline void Duel(Fighter& fighter, Enemy& boss, const std::function<bool()>& goesElsewhere = {}) {
  constexpr int kLongest = 10 * 60 * 60;  // frames
  const engine::Ref<Enemy> foe = &boss;
  const engine::Ref<Zerizazu> pilgrim = Core::Logic->Zerizazu;
  const std::string name = boss.EntityName;
  struct : engine::Referable {
    float pain = 0;
    int strokes = 0;
    int inReach = 0;  // frames
  } tally;
  pilgrim->OnDamageTaken.Add(&tally, [&tally](float life) { tally.pain += life; });
  boss.OnDamageTaken.Add(&tally, [&tally](float) { ++tally.strokes; });
  const int start = fighter.Frames();
  float floor = pilgrim->Position().y;
  while (foe && !foe->Dead()) {
    if (fighter.Frames() - start > kLongest) throw std::runtime_error(name + " can't be beaten");
    if (!goesElsewhere || !goesElsewhere()) fighter.Fight(*foe);
    if (pilgrim->Status.IsGrounded) floor = pilgrim->Position().y;
    if (foe && IsInReach(*foe, floor)) ++tally.inReach;
  }
  const int frames = fighter.Frames() - start;
  std::printf("%-20s %4d s, in reach for %2d%%, %3d strokes, cost %4.0f of %3.0f life\n", name.c_str(), frames / 60,
              100 * tally.inReach / frames, tally.strokes, tally.pain, pilgrim->Stats.Life.CurrentMax());
  fighter.Wait();
}
