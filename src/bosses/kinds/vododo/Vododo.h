#pragma once
#include "bosses/framework/BossBody.h"
#include "bosses/framework/SwordBossBrain.h"
#include "engine/animation/StateBehaviour.h"
#include "entities/audio/EntityAudio.h"

class VododoBossFightPoints;

// The bell-founder, who holds the second chain. He guards while he prepares his dash, and can't be hit while he
// teleports.
class Vododo : public BossBody {
  COMPONENT(Vododo, BossBody)
  Vododo() { hitFlash = HitFlash::Colour; }

  engine::Ref<VododoBossFightPoints> BossFightPoints;  // authored

  void ActivateColliders(bool activate);
  bool HurtsByContact() const override;

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void Guarded(const Hit& hit) override;
  void Die() override;
};

class VododoAudio : public EntityAudio {
  COMPONENT(VododoAudio, EntityAudio)
  static constexpr const char *SwordlessDashEventKey = "VododoSwordlessDash", *DeathEventKey = "VododoDeath",
                              *TeleportOutEventKey = "VododoTeleportOut", *TeleportInEventKey = "VododoTeleportIn",
                              *PlungeEventKey = "VododoPlunge", *PreDashEventKey = "VododoPreDash",
                              *BigDashEventKey = "VododoBigDash", *SwordTossEventKey = "VododoSwordToss",
                              *SwordStuckEventKey = "VododoSwordHitsWall", *SpinSwordEventKey = "VododoThrowSword",
                              *endParamKey = "end";

  void EndSwordSpinSound() { SetEndParam(Held(SpinSwordEventKey), 1); }  // lets it play its ending
  static void SetEndParam(engine::EventInstance& instance, float value) { instance.SetParameter(endParamKey, value); }
};

class VododoAnimatorInyector : public SwordBossAnimatorInyector {
  COMPONENT(VododoAnimatorInyector, SwordBossAnimatorInyector)
  void Hurt() { Set("HURT", true); }
  void ResetHurt() { Set("HURT", false); }
  void ResetTeleport() { Set("TELEPORT_OUT", false); }
  void TeleportOutSword() { Set("TELEPORT_OUT_TO_SWORD", true); }
  void TeleportInSword() { Set("TELEPORT_IN_TO_SWORD", true); }
  void SetToss(bool toss) { Set("TOSS", toss); }
  void Landing() { Set("LANDING", true); }
  void Spiral(bool on) { Set("SPIRAL", on); }
};

// ---- what his graph's states do

// From here on he can't be hit.
class VododoTeleportOutBehaviour : public engine::StateBehaviour {
  DESCRIBED(VododoTeleportOutBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
};

// When it is left he can be hit again.
class VododoTeleportInBehaviour : public engine::StateBehaviour {
  DESCRIBED(VododoTeleportInBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// When it is left his object is destroyed.
class VododoDeathBehaviour : public engine::StateBehaviour {
  DESCRIBED(VododoDeathBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
