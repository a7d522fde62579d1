#pragma once
#include "bosses/framework/BossBody.h"
#include "bosses/kinds/veduzorude/VeduzorudeNames.h"

class DedariArena;
class GhostTrailGenerator;
class VeduzorudEhield;
class VeduzorudeAnimatorInyector;
class VeduzorudeAudio;
class VeduzorudeBehaviour;

// The last boss of the main road: one floating body that is fought with an axe, a falcata, a lance, a bow, or with all
// of them in turn ("Dedari"). A hit is dodged, or goes to the shield while that has points, or to the life.
class Veduzorude : public BossBody {
  COMPONENT(Veduzorude, BossBody)
  // Authored.
  engine::Ref<engine::Object> shieldTemplate, shieldParent;
  float shieldMaxHP = 100;

  engine::Ref<VeduzorudeBehaviour> Behaviour;
  engine::Ref<GhostTrailGenerator> GhostTrail;
  engine::Ref<VeduzorudeAnimatorInyector> AnimatorInyector;
  engine::Ref<VeduzorudeAudio> Audio;
  engine::Ref<VeduzorudEhield> shield;
  engine::Ref<::DedariArena> DedariArena;
  float shieldCurrentHP = 0;
  bool IsDedari = false;

  Veduzorude();
  void SetupFight(VEDUZORUDE_FIGHTS fightType);
  void SetDedariArena(::DedariArena& arena, glm::vec2 origin, bool onlySetBoundaries);
  void SetNextDedariArena(::DedariArena* arena = nullptr);

  void ActivateShield();
  void TakeShieldDamage(const Hit& hit);
  void BreakShield();  // leaves the points as they are
  void ForceBreakShield();

  bool IsAboveHalfLife() const { return CurrentLife() > Stats.Life.Final() / 2; }
  void DamageFlash() { ShowBlink(); }
  void SetOrientation(EntityOrientation orientation, bool allowFlipRenderer = true,
                      bool searchForRenderer = false) override;
  void EnablePhysics(bool enable) override;  // it has none: logs an error

 protected:
  void OnAwake() override;
  void TakeHit(const Hit& hit) override;
  void Guarded(const Hit& hit) override;
  void Die() override;
};

// The chart gives it life, strength and tears. The damage of its attacks is authored in its templates.
class VeduzorudeBalanceImporter : public BossBalanceImporter {
  COMPONENT(VeduzorudeBalanceImporter, BossBalanceImporter)
 protected:
  void ApplyLoadedStats() override {}
};
