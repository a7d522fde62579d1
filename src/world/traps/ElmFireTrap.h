#pragma once
#include <optional>

#include "core/PoolClaim.h"
#include "engine/animation/Animator.h"
#include "engine/base/Event.h"
#include "engine/physics/Collider.h"

class BeamAttack;
class ElmFireTrap;
class ElmFireTrapAttack;
class TileableBeamLauncher;

// The cycle of a chain's core trap: it counts the cooldown, and waits while the lightning runs.
class ElmFireTrapCore {
 public:
  explicit ElmFireTrapCore(ElmFireTrap& fireTrap) : _fireTrap(fireTrap) {}
  void Update();
  void StartLightningCycle();
  void ResetCycle() { _isLightningCycleRunning = false; }
  void SetCurrentCycleCooldownToMax();

 private:
  ElmFireTrap& _fireTrap;
  float _currentCycleCooldown = 0;
  bool _isLightningCycleRunning = false;
};

// One flame of a fire chain. When the lightning reaches it, it warns of beams to the traps that it is linked to, lets
// them strike, and hands the lightning on. Its animator has the states "Burning" and "Hidden" and the triggers "SHOW"
// and "HIDE".
class ElmFireTrap : public engine::Component {
  COMPONENT(ElmFireTrap, engine::Component)
  enum class LinkType { Core, Joint, Static };  // a static one also comes and goes on its own timer

  // Authored; times are in seconds.
  LinkType linkType = LinkType::Core;
  float maxTimeActive = 0, maxTimeInactive = 0;  // of a static trap
  engine::Ref<ElmFireTrap> target;               // none ends the chain
  bool hasMoreTargets = false;
  std::vector<engine::Ref<ElmFireTrap>> additionalTargets;  // count only with a target and hasMoreTargets
  float lightningCycleCooldown = 0;                         // of the core: from the end of a cycle to the next
  float chargingTime = 0;                                   // from the warning to the strike
  float targetLightningChargeTimeout = 1.85f;               // from the strike until the linked traps charge
  engine::Ref<engine::Object> LightningPrefab;              // a TileableBeamLauncher with a BeamAttack below it

  engine::Event<> OnCycleFinished;           // the lightning has reached this trap, which has no target
  engine::Event<float> OnChargeStart;        // with chargingTime
  engine::Event<glm::vec3> OnLightningCast;  // with the target's position

  engine::Ref<engine::CircleCollider> Collider;
  engine::Ref<engine::Animator> Animator;
  engine::Ref<ElmFireTrapAttack> Attack;

  void SetCurrentCycleCooldownToMax();  // the core starts a cycle in its next frame, unless one is running
  void ResetTrapCycle();
  void SetDamage(float damage);  // of its lightnings
  void AnimEvent_ActivateCollider() { Collider->SetEnabled(true); }
  void AnimEvent_DeactivateCollider() { Collider->SetEnabled(false); }
  void ChargeLightnings();

  // Calls back with the target and then with the additional targets that count.
  template <class F>
  void ForEachLink(F visit) const {
    if (!target) return;
    visit(*target);
    if (!hasMoreTargets) return;
    for (ElmFireTrap* more : additionalTargets)
      if (more) visit(*more);
  }
  void CutLoops();  // removes and reports each link below this trap that leads back up the chain

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void Gone() override;

 private:
  void UpdateStaticTimers();
  TileableBeamLauncher* GetTileableBeam(const ElmFireTrap& fireTrap);
  glm::quat GetLightningRotation(const glm::vec3& targetPos) const;
  void StartCastLightningsSequence();
  void CastLightnings();
  void ChargeTargetLightningsSequence();
  void ChargeTargetsLightnings();
  void After(float seconds, void (ElmFireTrap::*step)());

  std::optional<ElmFireTrapCore> _trapCore;
  float currentTimeActive = 0, currentTimeInactive = 0;
  std::optional<float> _lightningDamage;  // none: as the template says
  std::vector<engine::Ref<TileableBeamLauncher>> ChargedLightnings;
  PoolClaim _lightnings;
  bool _onPath = false;  // CutLoops is walking below it
};
