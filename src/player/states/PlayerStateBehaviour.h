#pragma once
#include "engine/animation/Animator.h"
#include "player/Zerizazu.h"

// The base of the behaviours of the player's animator. The graph names them:
//   "Crouch Down": {"does": "CrouchDownBehaviour"}
// Update gets the state's normalised time: 1 is one run of its clip.
class PlayerStateBehaviour : public engine::StateBehaviour {
  DESCRIBED(PlayerStateBehaviour, engine::StateBehaviour)
 protected:
  virtual void Enter() {}
  virtual void Update(float /*time*/) {}
  virtual void Exit() {}

  void Sound(engine::NameId name) const;  // plays a sound of ZerizazuAudio
  float AttackSpeed() const;              // the animator's speed during attacks, at least 1
  void EndBlow() const;                   // closes the hit window and forgets what was hit

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::Animator> _animator;
  float _length = 1;  // of the clip, in seconds

 private:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) final;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) final;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) final;
};

// ---- helpers that behaviours hold as members, begin in Enter and end in Exit

// Sets and clears the input blocker PlayerInputBlocker.
class StateBlocker {
 public:
  void Hold();
  void Release();                    // does nothing if this one doesn't hold it
  void PassOn() { _holds = false; }  // the next state releases it

 private:
  bool _holds = false;
};

// Switches ladder climbing off and on again.
class ClimbSuspension {
 public:
  void Begin(const Zerizazu& player) { Enable(player, false); }
  void End(const Zerizazu& player) { Enable(player, true); }

 private:
  static void Enable(const Zerizazu& player, bool enable);
};

// Gives the sword's attack area another shape until Restore.
class AttackAreaOverride {
 public:
  void Set(const Zerizazu& player, glm::vec2 offset, glm::vec2 size);
  void Restore();

 private:
  engine::Ref<AttackArea> _area;
  glm::vec2 _offset{0}, _size{0};  // the shape before Set
};

void CancelIntoDash(const Zerizazu& player);  // once it is ready again
