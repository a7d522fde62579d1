/*
 * Keeps the corpses in two lists, asleep and awakened, and moves one across whenever it is woken
 * or sent back. Begin copies allCorpses into the asleep list, so corpses added to allCorpses
 * afterwards can't be drawn by AwakenRandomCorpse.
 */
#include "enemies/kinds/goldencorpse/GoldenCorpseAwakener.h"

#include "core/Log.h"
#include "enemies/kinds/goldencorpse/GoldenCorpse.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"

DESCRIBE(GoldenCorpseAwakener, FIELDS(allCorpses) CALLS(GetCorpsesInScene, AllBackToSleep, AwakenRandomCorpse))

static void MoveCorpse(GoldenCorpseBehaviour& corpse, GoldenCorpseAwakener::Corpses& from,
                       GoldenCorpseAwakener::Corpses& to) {
  std::erase_if(from, [&](const auto& listed) { return listed.Get() == &corpse; });
  to.emplace_back(&corpse);
}

void GoldenCorpseAwakener::Begin() {
  awakenedOnes.clear();
  awakenedOnes.reserve(allCorpses.size());
  asleepOnes = allCorpses;
}

void GoldenCorpseAwakener::GetCorpsesInScene() {
  const auto found = engine::Scene::FindAll<GoldenCorpseBehaviour>();
  allCorpses.assign(found.begin(), found.end());
}

void GoldenCorpseAwakener::AwakenCorpse(GoldenCorpseBehaviour& corpse) {
  corpse.Awaken();
  MoveCorpse(corpse, asleepOnes, awakenedOnes);
}

void GoldenCorpseAwakener::BackToSleep(GoldenCorpseBehaviour& corpse) {
  corpse.SleepForever();
  MoveCorpse(corpse, awakenedOnes, asleepOnes);
}

void GoldenCorpseAwakener::AllBackToSleep() {
  // BackToSleep would not do here: it erases from awakenedOnes, the very list this loop walks
  // through, and would invalidate the iteration.
  for (const auto& corpse : awakenedOnes)
    if (corpse) corpse->SleepForever();
}

void GoldenCorpseAwakener::AwakenRandomCorpse() {
  if (GoldenCorpseBehaviour* corpse = GetRandomAsleepCorpse()) AwakenCorpse(*corpse);
}

GoldenCorpseBehaviour* GoldenCorpseAwakener::GetRandomAsleepCorpse() const {
  // The list must not be empty when one is picked; the empty case is logged and gives null, which
  // AwakenRandomCorpse takes as nothing to do.
  if (!asleepOnes.empty()) return engine::Random::Pick(asleepOnes);
  Log::Raw("NOT ASLEEP ONES REMAIN");
  return nullptr;
}
