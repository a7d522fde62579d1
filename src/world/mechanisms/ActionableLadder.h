#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "world/Actionables.h"

class TileableBeamLauncher;

// A ladder that unrolls downwards when it is used, and is rolled up at once at the next use.
class ActionableLadder : public TwoStateActionable {
  COMPONENT(ActionableLadder, TwoStateActionable)
  // Authored.
  engine::Ref<engine::Animator> animator;      // not driven from here
  engine::Ref<engine::BoxCollider> collision;  // as it is while rolled up; on only once the ladder hangs
  bool startOpen = false;
  std::string openSound, closeSound;
  engine::Ref<TileableBeamLauncher> tileableLadder;  // draws it: a beam as long as the ladder
  float maxSeconds = 1;                              // of the unrolling
  float maxRange = 15;                               // its full length

  void Use() override { Open(!open, true, false); }
  void Open(bool b, bool playAudio, bool automatic);  // automatic: in no time
  void StartGrow(float seconds);
  bool IsOpenOrActivated() const override { return open; }

 protected:
  void Wake() override;
  void RestoreState(bool triggered) override { Open(triggered, false, true); }

 private:
  engine::Sequence Unroll(float seconds);
  void SetDrawnLength(float length);
  void SetClimbableLength(float length);

  engine::SequenceHandle _unrolling;
  glm::vec2 _rolledSize{0}, _rolledOffset{0};
  bool open = false;
};
