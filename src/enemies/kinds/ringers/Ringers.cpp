/*
 * Drives two enemies that set off traps at intervals. IsDue gathers frame time until a lapse has
 * passed, the behaviour then sets the cast parameter, and RingAnimationEvent calls
 * TriggerAllTraps, so the traps follow the animation and not the clock itself. The chime ringer
 * works through trapTriggerer, the nun through the cauldrons she found in OnStart. Their shared
 * audio class fits the held call to the player's distance.
 */
#include "enemies/kinds/ringers/Ringers.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"
#include "world/traps/CauldronTrap.h"
#include "world/traps/TriggerBasedTrap.h"

DESCRIBE(RingerBehaviour, FIELDS(trapTriggerer) CALLS(TriggerAllTraps))
DESCRIBE(RingerAnimatorInyector, CALLS(RingAnimationEvent))
DESCRIBE(RingerAudio, FIELDS(maxAudioDistance, minAudioDistance))

bool RingerBehaviour::IsDue(float& waited, float lapse) const {
  if (IsDead()) return false;
  waited += engine::Time::delta;
  if (waited < lapse) return false;
  // The excess is dropped, not carried over: with a lapse of 5, a count of 5.02 goes back to 0. A
  // dead ringer's count stands still.
  waited = 0;
  return true;
}

void RingerAnimatorInyector::Death() {
  EnemyAnimatorInyector::Death();
  BodyAs<Enemy>().Sound("PlayDeath");
}

void RingerAudio::OnUpdate() {
  engine::EventInstance& call = Held(CallKey());
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!call || !player) return;
  FMODAudioManager::ApplyDistanceParam(call, minAudioDistance, maxAudioDistance, Owner->Host(), player->Host());
  SetPanning(call);
}

// ---- the chime ringer

DESCRIBE(ChimeRinger)
DESCRIBE(ChimeRingerBehaviour, FIELDS(ringLapse))
DESCRIBE(ChimeRingerAnimatorInyector)

ChimeRinger::ChimeRinger() {
  hitSteps = {HitStep::Hurt, HitStep::Sleep, HitStep::Death, HitStep::Flash, HitStep::React};
}

void ChimeRinger::OnPlayerSpawn(Zerizazu& player) { SetDefaultOrientation(player.Position()); }

void ChimeRinger::SetDefaultOrientation(glm::vec3 targetPos) {
  SetOrientation(FacingTowards(Position().x, targetPos.x), true, true);
}

void ChimeRingerBehaviour::OnStart() {
  const TriggerTrapManager* manager = trapTriggerer ? trapTriggerer->trapManager.Get() : nullptr;
  // Without a manager the ringer keeps its own ringLapse and counts from 0, so the first ring
  // comes after one full lapse.
  if (!manager) return;
  ringLapse = manager->loopTrapLapse;
  // Starting part of the way through makes the first ring follow firstTrapLapse. With lapses of 5
  // and 2 the count starts at 3, so the ringer rings after 2 seconds and then every 5. A first
  // lapse of 8 starts it at -3, which also works.
  _currentRingLapse = manager->loopTrapLapse - manager->firstTrapLapse;
}

void ChimeRingerBehaviour::Tick() {
  if (IsDue(_currentRingLapse, ringLapse)) RingTheBell();
}

static ChimeRingerAnimatorInyector& DriverOf(const Enemy& ringer) {
  return static_cast<ChimeRingerAnimatorInyector&>(*ringer.AnimatorInyector);
}

void ChimeRingerBehaviour::RingTheBell() { DriverOf(*Entity).Ring(); }
void ChimeRingerBehaviour::Damage() { DriverOf(*Entity).Hurt(); }

void ChimeRingerBehaviour::TriggerAllTraps() {
  if (trapTriggerer) trapTriggerer->TriggerAllTrapsInTheScene();
}

void ChimeRingerAnimatorInyector::Hurt() {
  Set(DeathParam, false);
  // A blow withdraws a ring that was ordered but not yet begun. The clock isn't turned back, so
  // the next order comes at its usual time.
  Set(CastParam, false);
  Set("HURT", true);
}

void ChimeRingerAnimatorInyector::RingAnimationEvent() {
  // The traps go off first and the call sounds in the same event, whereas the nun's call already
  // sounds when she begins to pull.
  RingerAnimatorInyector::RingAnimationEvent();
  BodyAs<Enemy>().Sound("PlayCall");
}

// The operation names are what the code above passes to Sound, so the two must be changed
// together.
static constexpr EntitySound kRingerSounds[] = {{.operation = "PlayCall",
                                                 .key = ChimeRingerAudio::CallEventKey,
                                                 .use = EntitySound::Restarted,
                                                 .evenIfUnseen = true},
                                                {"StopAll", ChimeRingerAudio::CallEventKey, EntitySound::Stopped},
                                                {"PlayDeath", ChimeRingerAudio::DeathEventKey, EntitySound::Damage}};
DESCRIBE(ChimeRingerAudio, DescribeSounds<kRingerSounds>(info);)

// ---- the cauldron nun

DESCRIBE(CauldronNun)
DESCRIBE(CauldronNunBehaviour, FIELDS(pullLapse))
DESCRIBE(CauldronNunAnimatorInyector)

CauldronNun::CauldronNun() { hitSteps = {HitStep::Hurt, HitStep::Flash, HitStep::Sleep, HitStep::Death}; }

void CauldronNunBehaviour::ReadSpawnerConfig(const SpawnBehaviourConfig& config) {
  // Zero and negative delays are refused: with a lapse of 0, IsDue would answer true in every
  // frame.
  if (const float delay = config.TryGetFloat("DELAY"); delay > 0) pullLapse = delay;
}

void CauldronNunBehaviour::OnStart() {
  // The clock starts full, so she pulls on her first update and then once per lapse.
  _currentPullLapse = pullLapse;
  for (CauldronTrap* cauldron : engine::Scene::FindAll<CauldronTrap>()) _cauldronTraps.emplace_back(cauldron);
}

void CauldronNunBehaviour::OnUpdate() {
  if (IsDue(_currentPullLapse, pullLapse)) PullChain();
}

void CauldronNunBehaviour::PullChain() {
  static_cast<CauldronNunAnimatorInyector&>(*Entity->AnimatorInyector).PullChain();
}

void CauldronNunBehaviour::TriggerAllTraps() {
  // The list was made at the start and a cauldron may have gone since, so each reference is
  // tested.
  for (const auto& cauldron : _cauldronTraps)
    if (cauldron) cauldron->Use();
}

void CauldronNunAnimatorInyector::PullChain() {
  Set(CastParam, true);
  BodyAs<Enemy>().Sound("PlayCall");
}

static constexpr EntitySound kNunSounds[] = {{"PlayCall", CauldronNunAudio::CallEventKey, EntitySound::Restarted},
                                             {"StopAll", CauldronNunAudio::CallEventKey, EntitySound::Stopped},
                                             {"PlayDeath", CauldronNunAudio::DeathEventKey, EntitySound::Death}};
DESCRIBE(CauldronNunAudio, DescribeSounds<kNunSounds>(info);)
