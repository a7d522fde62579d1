/*
 * Declares a boss brain with one sequence for each value of Move, in the same order. The sequences
 * work through attack components held as references, while the glide and the drop are action
 * objects that the brain owns itself. Allows and OnInterrupted are its hooks into the base class,
 * beside the set-up and the intro.
 */
#pragma once
#include "bosses/framework/BossBrain.h"
#include "bosses/framework/StockActions.h"

class BossAreaSummonAttack;
class BossDashAttack;
class BossEnemySpawn;
class BossInstantProjectileAttack;
class BossJumpAttack;
class BossPlayerAwareness;
class BossTeleportAttack;
class ClipEffects;
class MeleeWindowAttack;
class TileableBeamLauncher;

// A boss that stands in no room. He has one of each attack that bosses share, for tests and to be copied from.
class GravelordBrain : public BossBrain {
  COMPONENT(GravelordBrain, BossBrain)
  enum Move { Swing, Charge, Leap, Bolt, Pillars, Beam, Vanish, Summon, Hover };

 protected:
  void OnAwake() override;
  engine::Sequence Intro() override;
  // Move is a plain enum, so its values compare with this number without a cast; an enum class
  // would need one.
  bool Allows(int attack) override;
  void OnInterrupted() override;

 private:
  static constexpr float kWarningSeconds = 0.7f;
  static constexpr float kChestHeight = 1;

  engine::Sequence SwingWheel();
  engine::Sequence ChargeAhead();
  engine::Sequence LeapAtPlayer();
  engine::Sequence ShootBolt();
  engine::Sequence RaisePillars();
  engine::Sequence HoldBeam();
  engine::Sequence VanishAndReturn();
  engine::Sequence SummonHelper();
  engine::Sequence HoverOverPlayer();
  engine::Sequence Warn();
  glm::vec2 Ahead() const;

  engine::Ref<MeleeWindowAttack> _wheel;
  engine::Ref<BossDashAttack> _dash;
  engine::Ref<BossJumpAttack> _jump;
  engine::Ref<BossInstantProjectileAttack> _bolt;
  engine::Ref<BossAreaSummonAttack> _pillars;
  engine::Ref<TileableBeamLauncher> _beam;
  engine::Ref<BossTeleportAttack> _teleport;
  engine::Ref<BossEnemySpawn> _helpers;
  engine::Ref<BossPlayerAwareness> _awareness;
  engine::Ref<ClipEffects> _effects;
  // Held by value, so this header needs the whole types, whereas the attacks above get by with
  // forward declarations.
  MoveToPointUsingAgent_EnemyAction _glide;
  MoveEasing_EnemyAction _drop;
};
