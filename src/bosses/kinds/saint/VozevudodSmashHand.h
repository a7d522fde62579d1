#pragma once
#include "core/Core.h"
#include "core/PoolClaim.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/math/Curve.h"
#include "entities/combat/Weapon.h"

class RootMotionDriver;

// A hand that rises out of the floor, smashes once and sinks again.
class VozevudodSmashHand : public Weapon {
  COMPONENT(VozevudodSmashHand, Weapon)
  static Core::SimpleEvent OnHandDown;

  // Authored.
  engine::Curve AppearingMoveCurve;
  float MinHeight = 0, MaxHeight = 0;    // local: hidden, and up
  engine::Ref<engine::Object> impactFx;  // a template, shown 2 units above impactTransform
  engine::Ref<engine::Object> impactTransform;
  std::string HandSmashHitFx;

  bool IsRaised = false;

  void AttackAppearing();
  void AnimatorAttack();
  void Disappear();
  void OnDissapear() { OnHandDown(); }
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}

  // Clip events.
  void SmashAttack();
  void PlaySmash();
  void DoCameraShake();

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  void SetSmoothYPos(float y, float time, engine::Callback<> callback);

  Hit _smashHandHit;
  PoolClaim _impacts;
};

// Sends the hand down when its attack state is left.
class BsSmashHandBehaviour : public engine::StateBehaviour {
  DESCRIBED(BsSmashHandBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// Sends the hands up one after the other. Neither a collapse nor the saint's death stops that.
class VozevudodSmashHandManager : public engine::Component {
  COMPONENT(VozevudodSmashHandManager, engine::Component)
  // Authored.
  std::vector<engine::Ref<VozevudodSmashHand>> SmashHands;
  std::vector<engine::Ref<RootMotionDriver>> HandsSpawnPoint;

  bool HandsUp = false;  // from the start of an attack until its first hand is down again
  bool IsBusy = false;   // it has more hands to send up

  void SmashAttack() { Start(RaiseAtRandom()); }
  void LineAttack(glm::vec2 origin, glm::vec2 dir) { Start(RaiseInLine(origin, dir)); }
  glm::vec3 GetRandomSpawnPoint();  // none twice before all have been taken

 protected:
  void Begin() override { VozevudodSmashHand::OnHandDown.Add(this, &VozevudodSmashHandManager::OnHandDown); }

 private:
  engine::Sequence RaiseAtRandom();
  engine::Sequence RaiseInLine(glm::vec2 origin, glm::vec2 dir);
  void Raise(VozevudodSmashHand& hand, glm::vec2 place);
  void EndAttack();
  void OnHandDown();

  std::vector<int> _pickedUpPositions;
};
