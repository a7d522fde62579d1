#pragma once
#include "engine/base/NameId.h"
#include "engine/base/Ref.h"
#include "engine/tween/Tween.h"

class BlobShadow;
class Zerizazu;

// Takes things from the player for as long as it exists, and gives back what it took. As a local of a sequence it lets
// go however that ends: finished, stopped, or gone with its boss.
//   const PlayerHold hold("BOSS_INTRO", {.shielded = true});
class PlayerHold {
 public:
  struct Options {
    bool hidden = false;    // his sprite and shadow
    bool frozen = false;    // his physics, so that something else can move him
    bool shielded = false;  // nothing hurts him
  };

  PlayerHold(engine::NameId blocker, Options options);  // without a blocker he keeps the controls
  PlayerHold(const PlayerHold&) = delete;
  ~PlayerHold();

 private:
  void Switch(bool on) const;

  engine::NameId _blocker;
  engine::Ref<Zerizazu> _player;
  Options _taken;
};

// Sets the player's shadow for as long as it exists, while an execution shows him somewhere else.
class ShadowHold {
 public:
  static constexpr float kFadeSeconds = 0.2f;

  ShadowHold();
  ShadowHold(const ShadowHold&) = delete;
  ~ShadowHold();

  void Hide() const;                        // at once
  engine::Tween FadeTo(float alpha) const;  // within kFadeSeconds

 private:
  engine::Ref<BlobShadow> _shadow;  // empty if he has none
};
