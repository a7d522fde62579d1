/*
 * Turns a marker's touch, a blow or a direct call into a shockwave from the pool, and lets one id
 * fire many traps together. A trap goes from OnUsed, through a random delay if it has one, to
 * ActivateTrap, which enters ACTIVE and starts the cooldown that Tick counts down to IDLE. Touches
 * and blows need the state IDLE, whereas OnUsed checks no state, so Use and the manager fire a
 * trap in any of them. A receiver passes a use on to its targets once, and keeps that in its
 * persistent data.
 */
#include "world/traps/TriggerBasedTrap.h"

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "world/traps/ShockwaveArea.h"

DESCRIBE(TrapTriggererArea, FIELDS(triggerID))
DESCRIBE(TriggerBasedTrap, FIELDS(toInstantiate, animator, triggerID, offset, playerLayer, reactToPlayer, OnHitSound,
                                  cooldown, chargeTime, minDelay, maxDelay) CALLS(Use))
DESCRIBE(TriggerReceiver, FIELDS(animator, target, triggerID, showReactionTween, OnActivationSound) CALLS(Use))
DESCRIBE(TriggerReceiver::TriggerReceiverPersistentData,
         FIELDS(used) SAVED_AS("Tools.Level.Actionables.TriggerReceiver+TriggerReceiverPersistentData"))
DESCRIBE(TriggerTrapManager, FIELDS(traps, firstTrapLapse, loopTrapLapse)
                                 CALLS(Trigger, LinkToSceneTraps, GetFirstTrapLapse, GetSceneTrapLapse))
DESCRIBE(TriggerTrapManagerAutogenerator, FIELDS(executedFlag))
DESCRIBE(GlobalTrapTriggerer, FIELDS(trapManager, TriggerTrapID) CALLS(TriggerAllTrapsInTheScene))

bool TrapTriggererArea::IsOn(const engine::Collider& collider, const std::string& id) {
  const auto* marker = collider.Get<TrapTriggererArea>();
  return marker && marker->triggerID == id;
}

// ---- TriggerBasedTrap

void TriggerBasedTrap::Begin() { _shockwave.Claim(toInstantiate, 1); }

void TriggerBasedTrap::ContactEnter(engine::Collider& other) {
  if (currentState != TRIGGER_TRAP_STATES::IDLE || &other == lastArea.Get()) return;
  if (TrapTriggererArea::IsOn(other, triggerID)) OnUsed();
}

void TriggerBasedTrap::Damage(Hit) {
  constexpr float kPunch = 0.2f;
  // A blow while he charges or cools down neither restarts nor shortens the countdown; only the
  // sound below comes with every blow.
  if (currentState == TRIGGER_TRAP_STATES::IDLE && reactToPlayer) {
    currentState = TRIGGER_TRAP_STATES::CHARGING;
    _chargeCounter = chargeTime;
    _charged = false;
    engine::Tween::PunchScale(Host(), glm::vec3(kPunch), chargeTime);
  }
  Core::Audio->PlayOneShot(OnHitSound);
}

// Counts a timer down by one frame and tells whether it is over. A timer that is over stays so and
// gives true on every later call, so the caller must change state or keep a flag to act once.
static bool RunsOut(float& seconds) {
  if (seconds > 0) seconds -= engine::Time::delta;
  return seconds <= engine::Time::kSlack;
}

void TriggerBasedTrap::Tick() {
  if (currentState == TRIGGER_TRAP_STATES::CHARGING) {
    // Without the exchange, every frame of a random delay would call OnUsed again, as the trap is
    // still in CHARGING with its timer over.
    if (RunsOut(_chargeCounter) && !std::exchange(_charged, true)) OnUsed();
  } else if (currentState == TRIGGER_TRAP_STATES::ACTIVE && RunsOut(_cdCounter)) {
    currentState = TRIGGER_TRAP_STATES::IDLE;
  }
}

void TriggerBasedTrap::OnUsed() {
  // With a maxDelay of 0 the shockwave comes within this call, whatever minDelay says.
  if (maxDelay != 0) {
    lastDelay = engine::Random::Range(minDelay, maxDelay);
    Start(ActivateAfter(lastDelay));
  } else {
    ActivateTrap();
  }
  // After a drawn delay this is raised before the shockwave is out; lastDelay tells listeners how
  // long it will take.
  OnUsedEvent(*this);
}

engine::Sequence TriggerBasedTrap::ActivateAfter(float seconds) {
  co_await engine::Seconds(seconds);
  ActivateTrap();
}

void TriggerBasedTrap::ActivateTrap() {
  const engine::Object* wave = TakeFromPool(toInstantiate, Position() + glm::vec3(offset, 0));
  if (animator) animator->SetTrigger(ATTACK_TRIGGER);
  // If the pool gives nothing, or the wave has no ShockwaveArea, lastArea becomes empty and
  // ContactEnter passes over no collider.
  const auto* area = wave ? wave->GetBelow<ShockwaveArea>() : nullptr;
  lastArea = area ? area->Host().GetBelow<engine::Collider>() : nullptr;
  currentState = TRIGGER_TRAP_STATES::ACTIVE;
  // The cooldown counts from the shockwave and not from OnUsed. Firing again while ACTIVE starts
  // it anew in full.
  _cdCounter = cooldown;
}

// ---- TriggerReceiver

void TriggerReceiver::ContactEnter(engine::Collider& other) {
  if (TrapTriggererArea::IsOn(other, triggerID)) Use();
}

void TriggerReceiver::Use() {
  constexpr float kPunch = 0.25f, kPunchSeconds = 0.5f;
  if (alreadyUsed) return;
  OnUsed();
  ActivateActionable(target);
  if (animator) animator->SetTrigger("ACTIVATE");
  Core::Audio->PlayOneShot(OnActivationSound);
  alreadyUsed = true;
  DeactivateCollisions();
  if (showReactionTween) engine::Tween::PunchScale(Host(), glm::vec3(kPunch), kPunchSeconds);
}

// Brings a loaded receiver straight to its final look, without sound, punch or a second use of its
// targets.
void TriggerReceiver::SetUsedAnimation() {
  if (animator) animator->Play("USED");
  DeactivateCollisions();
}

void TriggerReceiver::DeactivateCollisions() {
  if (auto* collider = Get<engine::Collider>()) collider->SetEnabled(false);
}

std::unique_ptr<PersistentData> TriggerReceiver::GetCurrentPersistentState(const std::string&, bool) {
  auto data = CreatePersistentData<TriggerReceiverPersistentData>();
  data->used = alreadyUsed;
  return data;
}

void TriggerReceiver::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // The cast throws std::bad_cast if the data belongs to another kind of object.
  alreadyUsed = dynamic_cast<const TriggerReceiverPersistentData&>(data).used;
  if (alreadyUsed) SetUsedAnimation();
}

// ---- TriggerTrapManager

void TriggerTrapManager::Trigger(const std::string& id) {
  for (TriggerBasedTrap* trap : traps)
    if (trap && trap->triggerID == id) trap->OnUsed();
}

// Replaces the authored list rather than adding to it.
void TriggerTrapManager::LinkToSceneTraps() {
  const std::vector<TriggerBasedTrap*> all = engine::Scene::FindAll<TriggerBasedTrap>();
  traps.assign(all.begin(), all.end());
}

// The manager is its child, so that it leaves with this level.
void TriggerTrapManagerAutogenerator::Begin() {
  // The flag is set even if a manager is found, so this looks for one only once.
  if (std::exchange(executedFlag, true) || engine::Scene::FindAny<TriggerTrapManager>()) return;
  engine::Object& object = engine::Object::Create("----------TRIGGER TRAP MANAGER----------(auto-generated)", &Host());
  object.Add<TriggerTrapManager>()->LinkToSceneTraps();
}

void GlobalTrapTriggerer::Wake() {
  if (!trapManager) trapManager = engine::Scene::FindAny<TriggerTrapManager>();
}

void GlobalTrapTriggerer::TriggerAllTrapsInTheScene() {
  if (trapManager) trapManager->Trigger(TriggerTrapID);
}
