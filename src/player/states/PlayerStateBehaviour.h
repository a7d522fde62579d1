#pragma once
#include "engine/animation/Animator.h"
#include "player/Zerizazu.h"

// What the player's animation states do. A state says it in the graph: "Crouch Down": {"does": "CrouchDownBehaviour"}.
// "time" is the played part of the state: 1 is one run of its clip.
class PlayerStateBehaviour : public engine::StateBehaviour {
  DESCRIBED(PlayerStateBehaviour, engine::StateBehaviour)
 protected:
  virtual void Enter() {}
  virtual void Update(float /*time*/) {}
  virtual void Exit() {}

  void Sound(engine::NameId name) const;  // one of the player's
  float AttackSpeed() const;              // of its clips: never slower than they were made
  void EndBlow() const;                   // nobody is struck any more

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::Animator> _animator;
  float _length = 1;  // of the clip, in seconds

 private:
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) final;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) final;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) final;
};

// ---- what several of them do; they are members, set in Enter and ended in Exit

// Nobody steers while it is held.
class StateBlocker {
 public:
  void Hold();
  void Release();                    // unless it was let go before
  void PassOn() { _holds = false; }  // the next state releases it

 private:
  bool _holds = false;
};

// Ladders are not grabbed meanwhile.
class ClimbSuspension {
 public:
  void Begin(const Zerizazu& player) { Enable(player, false); }
  void End(const Zerizazu& player) { Enable(player, true); }

 private:
  static void Enable(const Zerizazu& player, bool enable);
};

// Another area for the blows of one state.
class AttackAreaOverride {
 public:
  void Set(const Zerizazu& player, glm::vec2 offset, glm::vec2 size);
  void Restore();

 private:
  engine::Ref<AttackArea> _area;
  glm::vec2 _offset{0}, _size{0};  // before
};

// The part of a state in which its blow lands.
struct HitWindow {
  float from = 0, to = 1;
  void Update(const Zerizazu& player, float time) const { Open(player, time >= from && time <= to); }
  static void Open(const Zerizazu& player, bool open);
};

void CancelIntoDash(const Zerizazu& player);
