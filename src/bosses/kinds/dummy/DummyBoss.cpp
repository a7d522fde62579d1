/*
 * Runs a boss whose attacks are coroutines, each registered under a number with the base brain.
 * OnAwake finds the attack components below the host and pairs the numbers with the routines,
 * which aim, wait and then drive those components. Each routine but SwingWheel awaits Warn, which
 * also settles the facing that Ahead reports afterwards. OnInterrupted ends what a routine cut
 * short may have left open or moving.
 */
#include "bosses/kinds/dummy/DummyBoss.h"

#include "bosses/framework/BossPlayerAwareness.h"
#include "core/util/GameplayUtils.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/attacks/LastingAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "projectiles/TileableBeamLauncher.h"

DESCRIBE(DummyBossBrain)

void DummyBossBrain::OnAwake() {
  _wheel = Host().GetBelow<MeleeWindowAttack>();
  _dash = Host().GetBelow<BossDashAttack>();
  _jump = Host().GetBelow<BossJumpAttack>();
  _bolt = Host().GetBelow<BossInstantProjectileAttack>();
  _pillars = Host().GetBelow<BossAreaSummonAttack>();
  // HoldBeam and OnInterrupted leave the beam's object inactive, so this search asks for All.
  _beam = Host().GetBelow<TileableBeamLauncher>(engine::Search::All);
  _teleport = Host().GetBelow<BossTeleportAttack>();
  _helpers = Host().GetBelow<BossEnemySpawn>();
  _awareness = Host().GetBelow<BossPlayerAwareness>();
  _effects = Host().GetBelow<ClipEffects>();

  AddAttack(Swing, &DummyBossBrain::SwingWheel);
  AddAttack(Charge, &DummyBossBrain::ChargeAhead);
  AddAttack(Leap, &DummyBossBrain::LeapAtPlayer);
  AddAttack(Bolt, &DummyBossBrain::ShootBolt);
  AddAttack(Pillars, &DummyBossBrain::RaisePillars);
  AddAttack(Beam, &DummyBossBrain::HoldBeam);
  AddAttack(Vanish, &DummyBossBrain::VanishAndReturn);
  AddAttack(Summon, &DummyBossBrain::SummonHelper);
  AddAttack(Hover, &DummyBossBrain::HoverOverPlayer);
}

engine::Sequence DummyBossBrain::Intro() {
  FaceTarget();
  Entity->AnimatorInyector->Attack();
  co_await engine::Seconds(1.7f);
}

// The swing needs the player inside the area called NEAR; the other eight attacks may be drawn at
// any distance.
bool DummyBossBrain::Allows(int attack) { return attack != Swing || _awareness->AreaContainsPlayer("NEAR"); }

void DummyBossBrain::OnInterrupted() {
  // A routine broken off at a co_await never reaches its own closing lines: a swing stopped within
  // its 0.15 seconds would leave the window open. All five calls are made whichever attack was
  // running.
  _wheel->CloseWindow();
  _dash->StopDash(&Host());
  _jump->StopJump();
  _teleport->StopSequences();
  _beam->Host().SetActive(false);
}

glm::vec2 DummyBossBrain::Ahead() const { return {SignOf(Entity->Status.Orientation), 0}; }

engine::Sequence DummyBossBrain::Warn() {
  // He turns before the wait and no caller turns him again, so a player who slips past during the
  // warning ends up behind the blow.
  FaceTarget();
  _effects->ShowRedGlint(0, 2.5f);
  co_await engine::Seconds(kWarningSeconds);
}

engine::Sequence DummyBossBrain::SwingWheel() {
  FaceTarget();
  Entity->AnimatorInyector->Attack();
  // Timers drive the window: it opens at 0.9 seconds, closes at 1.05, and the routine ends at
  // 1.65.
  co_await engine::Seconds(0.9f);
  _wheel->OpenWindow();
  co_await engine::Seconds(0.15f);
  _wheel->CloseWindow();
  co_await engine::Seconds(0.6f);
}

engine::Sequence DummyBossBrain::ChargeAhead() {
  co_await Warn();
  _dash->Dash(Host(), Ahead(), 10, 2);
  while (_dash->IsMoving()) co_await engine::NextFrame();
}

engine::Sequence DummyBossBrain::LeapAtPlayer() {
  co_await Warn();
  // Read after the warning, so he leaps at where the player stands by then.
  _jump->Use(Host(), GetTarget()->Position());
  while (_jump->IsMoving()) co_await engine::NextFrame();
  extraRecoverySeconds = 0.5f;
}

engine::Sequence DummyBossBrain::ShootBolt() {
  co_await Warn();
  _bolt->Shoot(glm::vec2(Position()) + glm::vec2(0, kChestHeight), Ahead());
}

engine::Sequence DummyBossBrain::RaisePillars() {
  co_await Warn();
  _pillars->SummonAreas(glm::vec3(Ahead(), 0));
  co_await engine::Seconds(_pillars->seconds);
}

engine::Sequence DummyBossBrain::HoldBeam() {
  co_await Warn();
  // Turned while still inactive, so that the beam does not show in its former direction.
  _beam->Host().SetTurn(Ahead().x > 0 ? 0 : 180);
  _beam->Host().SetActive(true);
  _beam->ActivateBeamAnimation(true);
  co_await engine::Seconds(0.5f);
  _beam->Host().SetActive(false);
}

// He comes back on the side that he left from, where there is sure to be room.
engine::Sequence DummyBossBrain::VanishAndReturn() {
  co_await Warn();
  // With him at 10 and the player at 4, the difference of 6 is cut to 3; from 1.5 to the left it
  // stays -1.5.
  const float side = glm::clamp(Position().x - GetTarget()->Position().x, -3.f, 3.f);
  _teleport->Use(Host(), *GetTarget(), {side, 0, 0});
  co_await engine::Seconds(_teleport->teleportTime + 0.1f);
  DropToGround(Host(), 10, BlockLayerMask);
}

engine::Sequence DummyBossBrain::SummonHelper() {
  co_await Warn();
  _helpers->Spawn(Position(), Ahead(), 0.5f);
}

engine::Sequence DummyBossBrain::HoverOverPlayer() {
  // The player's x with his own y, read once: from height 0 with the player at x 6, he glides to
  // (6, 4) and drops to (6, 0), even if the player has moved on.
  const glm::vec2 ground(GetTarget()->Position().x, Position().y), above = ground + glm::vec2(0, 4);
  co_await Perform(_glide.StartAction(*this, Need<MoveToPointUsingAgent_EnemyAction::Agent>(), above));
  co_await Warn();
  _drop.StartAction(*this, ground, 0.3f, engine::Ease::InQuad);
  co_await Perform(_drop);
  _effects->ShowSlam(0);
}
