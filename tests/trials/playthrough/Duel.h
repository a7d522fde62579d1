#pragma once
#include <cstdio>

#include "Fighter.h"
#include "core/Core.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "player/Zerizazu.h"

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
  } tally;
  pilgrim->OnDamageTaken.Add(&tally, [&tally](float life) { tally.pain += life; });
  boss.OnDamageTaken.Add(&tally, [&tally](float) { ++tally.strokes; });
  const int start = fighter.Frames();
  while (foe && !foe->Dead()) {
    if (fighter.Frames() - start > kLongest) throw std::runtime_error(name + " can't be beaten");
    if (!goesElsewhere || !goesElsewhere()) fighter.Fight(*foe);
  }
  std::printf("%-20s %4d s, %3d strokes, cost %4.0f of %3.0f life\n", name.c_str(), (fighter.Frames() - start) / 60,
              tally.strokes, tally.pain, pilgrim->Stats.Life.CurrentMax());
  fighter.Wait();
}
