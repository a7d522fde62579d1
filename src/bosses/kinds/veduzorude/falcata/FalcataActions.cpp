/*
 * Runs the falcata attacks as coroutines: each moves or poses the boss, waits for its sub-actions,
 * animations or tweens, and reports its end with FinishAction. The flying slashes, whether single,
 * in a fan or from a spin, leave through one shared launcher. The barrage only works out
 * directions and hands them to the slash action, and both spins close with EndSpin. Where a
 * DoOnStop is given here, it undoes at once what an interrupted coroutine would have put back
 * later.
 */
#include "bosses/kinds/veduzorude/falcata/FalcataActions.h"

#include "bosses/kinds/veduzorude/falcata/VeduzorudeFalcataAttacks.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"

namespace VeduzorudeActions {

static BossStraightProjectileAttack& SlashLauncher(const VeduzorudeBehaviour& mind) {
  return *mind.falcataAttacks->falcataSlashProjectileAttack;
}

// ---- moving

engine::Sequence ChainDash_EnemyAction::BaseCoroutine() {
  constexpr float kBeyond = 5;
  // The recoil goes 0.3 back and 0.3 up. The first dash waits for both the flight and the 0.4
  // seconds, whichever takes longer.
  const auto recoiled = Fly(Here() + glm::vec2(-Mind().GetDirFromOrientation() * 0.3f, 0.3f));
  co_await Wait(0.4f);
  co_await recoiled;
  Mind().throwbackExtraTime = 0;
  for (int dash = 0; dash < n; ++dash) {
    // Time added during the last dash delays this one, then is set to zero so that it counts once.
    // What is added during this very wait is dropped as well.
    if (Mind().throwbackExtraTime > 0) co_await Wait(Mind().throwbackExtraTime);
    Mind().SmallDistortion();
    Mind().throwbackExtraTime = 0;
    ACT_BLINKDASH.StartAction(*owner, Here(), Mind().falcataAttacks->slashDashAttack, 0.5f, true, true, true, 20);
    co_await ACT_BLINKDASH.waitForCompletion;
    Mind().ClearRotationAndFlip();
    // The next dash starts from Here(), so she is first set down beside the player, on the side
    // she is facing.
    PlaceAt(Mind().GetPointBelowZerizazu(true) +
            glm::vec2(Mind().BesideZerizazu(Mind().GetDirFromOrientation() * kBeyond), 0));
  }
  // The last dash is followed by such a placing too, which may lie outside the arena. With bounds
  // from -10 to 10, an x of 13 becomes 10.
  PlaceAt({glm::clamp(Here().x, Bounds().low.x, Bounds().high.x), Here().y});
  Mind().LookAtZerizazuUsingOrientation();
  Animator().SetBlink(false);
  co_await UntilIdle();
  FinishAction();
}

engine::Sequence QuickLunge_EnemyAction::BaseCoroutine() {
  const glm::vec2 player = Player().GetPosition();
  Mind().LookAtZerizazu(false);
  // She stops half a unit short of the player, on her own side: coming from 9 to a player at 4,
  // she lands at 4.5. The position was read before the flight, so a player who moves is not
  // followed.
  co_await Fly(player + glm::vec2(player.x < Here().x ? 0.5f : -0.5f, 0));
  for (int lunge = 1; lunge <= n; ++lunge) {
    // The last lunge swings twice as far as the others. The sway is only started here and runs on
    // beside the lunge.
    SwayBackAndForth(lunge == n ? 3 : 1.5f);
    Audio().PlaySwordDash_AUDIO();
    Mind().ShowGlint(true);
    ACT_LUNGE.StartAction(*owner, 0.5f, 0, 0.2f, true);
    // The two states are awaited in this order so that the thrust effect and the melee attack
    // begin with the lunge itself and not with its wind-up.
    co_await WaitUntilAnimationState(Mind(), "ANTICIPATION LEVEL", 0.1f);
    co_await WaitUntilAnimationState(Mind(), "LUNGE LEVEL", 1);
    Animator().bodyAnimator->Need<ClipEffects>().ShowThrust(0.5f, 1.4f, 2.8f);
    Mind().OnMeleeAttackStarts();
    co_await ACT_LUNGE.waitForCompletion;
    Mind().OnMeleeAttackFinished();
  }
  FinishAction();
}

// Where the player stands in a corner, she lunges from her place: she would end up behind the gate.
void QuickLunge_EnemyAction::SwayBackAndForth(float distance) const {
  engine::Object& body = owner->Host();
  const glm::vec2 here = Here(), reach(Mind().GetDirFromOrientation() * distance, 0);
  // From 0, facing right with a distance of 3, she draws back to -0.75 and then rushes to 2.25.
  // Her own x widens the limits: standing at 11 with the edge at 10, she stays at 11 and is not
  // pulled back.
  const float farthest =
      glm::clamp(here.x + reach.x * 0.75f, std::min(here.x, Bounds().low.x), std::max(here.x, Bounds().high.x));
  engine::TweenSequence sway(body);
  sway.Then(engine::TweenPart::Move(body, here - reach * 0.25f, 0.7f, {.ease = Ease::OutCirc}));
  sway.Then(engine::TweenPart::Move(body, {farthest, here.y}, 0.2f, {.ease = Ease::InCirc}));
  sway.Start();
}

void QuickLunge_EnemyAction::DoOnStop() {
  // A stop can fall between the start and the finish of the melee attack, so it is finished here
  // as well.
  Mind().OnMeleeAttackFinished();
  Animator().SetHorizontalCharge(false);
}

engine::Sequence DodgeAndCounterAttack_EnemyAction::BaseCoroutine() {
  const glm::vec2 toPlayer(Mind().GetDirToZerizazu().x >= 0 ? evadeDistance : -evadeDistance, 0),
      away = Here() - toPlayer, past = Here() + toPlayer;
  // The second test is strict, so a place exactly on the right or upper edge does not count as
  // room.
  const bool hasRoom = Bounds().Contains(away) && glm::all(glm::lessThan(away, Bounds().high));
  // On the floor she is below her battle area, where no place has room. She must not leave through the gate then.
  const bool gateIsThere = past.x < Bounds().low.x || past.x > Bounds().high.x;
  Mind().falcataAttacks->SpawnClone();
  Audio().PlayMoveFast_AUDIO();
  // She evades away from the player if there is room, else towards and past him. With bounds from
  // 0 to 20, a distance of 5 and the player to her right, she goes from 2 to 7, as -3 is outside.
  // If that place is outside too, she goes away after all.
  ACT_DODGE.StartAction(*owner, hasRoom || gateIsThere ? away : past, Mind().falcataAttacks->dodgeSplineData);
  co_await ACT_DODGE.waitForCompletion;
  co_await Wait(0.1f);
  FinishAction();
}

// ---- slashes that fly

engine::Sequence FalcataSlashProjectile_EnemyAction::BaseCoroutine() {
  co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  Animator().PlayMeleeAttack();
  Animator().SetMeleeAnticipation(true);
  Mind().ShowGlint(false);
  co_await Wait(meleeAnticipationSeconds);
  Animator().SetMeleeAnticipation(false);
  co_await Wait(0.25f);
  Audio().PlaySwordAttack_AUDIO();
  Audio().PlaySwordFirePreattack_AUDIO();
  // All slashes leave in the same frame, one unit in front of her. This comes after the turn,
  // since the offset depends on where she faces.
  for (const glm::vec2 direction : dirs) SlashLauncher(Mind()).Shoot(direction, {Mind().GetDirFromOrientation(), 0}, 1);
  co_await Wait(0.3f);
  Animator().SetMeleeHold(false);
  FinishAction();
}

engine::Sequence FalcataSlashBarrage_EnemyAction::BaseCoroutine() {
  constexpr float kTooNear = 5, kFan = 90;
  const float x = Player().GetPosition().x + (startsFromRight ? distance : -distance);
  const glm::vec2 spot(glm::clamp(x, Bounds().low.x, Bounds().high.x), Bounds().high.y),
      way = Mind().GetDirToZerizazu();
  // She changes place only if the player is nearer than 5 or above her; otherwise she just turns.
  if (glm::length(way) < kTooNear || way.y > 0)
    co_await Blink(spot, 0.1f, true, true);
  else
    co_await ACT_LOOK.StartAction(*owner).waitForCompletion;

  Slashes fan{{}, anticipationSeconds};
  // The direction is read anew, since the blink may have moved her and the one above would be out
  // of date.
  const float first = engine::AngleOf(Mind().GetDirToZerizazu()) + kFan / 2;
  // With 3 slashes they leave at 45, 15 and -15 degrees from the line to the player. With none the
  // loop does not run, so nothing is divided by 0.
  for (int k = 0; k < n; ++k) fan.dirs.push_back(engine::DirectionOf(first - kFan * float(k) / float(n)));
  co_await ACT_SLASH.StartAction(*owner, fan).waitForCompletion;
  FinishAction();
}

// ---- spins

engine::Sequence FalcataSlashOnFloor_EnemyAction::BaseCoroutine() {
  constexpr float kFromMiddle = 5, kSlideSeconds = 1.5f;
  co_await Blink(Mind().GetPointBelow(Bounds().Centre() + glm::vec2(kFromMiddle, 0), true, 100), 0.1f, true, false);
  StompPose(true);
  Mind().ShowGlint(false);
  co_await Wait(1.2f);
  // The slide goes from 5 right of the middle to 5 left of it and back, one way per loop, so an
  // odd number ends on the left. LaunchProjectiles is called at the loops' ends.
  if (numberOfLoops > 0)
    engine::Tween::MoveX(owner->Host(), Here().x - 2 * kFromMiddle, kSlideSeconds,
                         {.ease = Ease::InOutCubic,
                          .loops = numberOfLoops,
                          .loopType = engine::LoopType::Yoyo,
                          .onLoop = {this, &FalcataSlashOnFloor_EnemyAction::LaunchProjectiles}});
  // The wait is 2 percent short, so the spin begins to end just before the slide does: 3 loops
  // take 4.5 seconds, the wait 4.41. The half second in EndSpin covers the rest.
  co_await Wait(float(numberOfLoops) * kSlideSeconds * 0.98f);
  co_await EndSpin();
  FinishAction();
}

void FalcataSlashOnFloor_EnemyAction::LaunchProjectiles() {
  for (const glm::vec2 direction : {glm::vec2(1, 0), glm::vec2(0, -1), glm::vec2(-1, 0), glm::vec2(0, 1)})
    SlashLauncher(Mind()).Shoot(direction, {0, 0.5f}, 1);
}

engine::Sequence FalcataSlashOnFloor_EnemyAction::EndSpin() {
  co_await LeaveStompPose();
  Mind().currentMeleeAttack = Mind().meleeFalcataAttack;
  co_await Wait(0.5f);
}

void FalcataSlashOnFloor_EnemyAction::DoOnStop() {
  Animator().SetWeaponVisible(true);
  ClearMeleePose();
  Mind().currentMeleeAttack = Mind().meleeFalcataAttack;
}

engine::Sequence FalcataSlashStorm_EnemyComboAction::BaseCoroutine() {
  constexpr int kPairs = 20;
  constexpr float kSecondsApart = 0.4f, kDegreesApart = 15, kRise = 5;
  co_await Blink(Mind().GetPointBelow(Bounds().Centre(), true, 100), 0.1f, true, false);
  StompPose(false);
  Mind().PlayChargeEnergy(1, false, true);
  co_await Wait(1.2f);
  // The rise lasts as long as all the pairs together, 20 times 0.4 or 8 seconds.
  engine::Tween::MoveY(owner->Host(), Here().y + kRise, kPairs * kSecondsApart, {.ease = Ease::InOutCubic});
  for (int pair = 0; pair < kPairs; ++pair) {
    // The first pair goes up and down, and each further one is turned by 15 degrees. As the two
    // are opposite, the line repeats after 12 pairs.
    const glm::vec2 direction = engine::DirectionOf(90 - float(pair) * kDegreesApart);
    SlashLauncher(Mind()).Shoot(direction);
    SlashLauncher(Mind()).Shoot(-direction);
    co_await Wait(kSecondsApart);
  }
  co_await EndSpin();
  FinishAction();
}

// ---- shades

engine::Sequence GhostProjectile_EnemyAction::BaseCoroutine() {
  constexpr int kGhosts = 5;
  while (Player().IsJumping()) co_await engine::NextFrame();
  // The place is worked out once, and every ghost starts from it, even if the punch has shifted
  // her body.
  const glm::vec2 place = Bounds().Centre() + glm::vec2(0, 2);
  co_await Fly(place);
  for (int ghost = 0; ghost < kGhosts; ++ghost) {
    // The aim is taken before the wind-up and used after it, so the player has that time to leave
    // the line.
    const glm::vec2 aim = Mind().GetDirToZerizazu();
    ACT_LUNGE.StartAction(*owner, anticipationSeconds * 0.4f, 0, 0.1f, true);
    Audio().PlaySwordDashPreattack_AUDIO();
    // The punch goes against the aim, as a drawing back: for an aim of (3, 4) it is (-0.6, -0.8).
    // The lunge started above runs alongside and is awaited only after the shot.
    co_await ACT_PUNCH.StartAction(*owner, -Projectile::Unit(aim), 1, anticipationSeconds).waitForCompletion;
    Mind().SetGhostTrail(false);
    Audio().PlaySwordDash_AUDIO();
    Mind().falcataAttacks->ShootGhostProjectile(place, aim);
    co_await engine::NextFrame();
    co_await ACT_LUNGE.waitForCompletion;
    Mind().ClearRotationAndFlip();
    co_await UntilIdle();
  }
  Mind().SetGhostTrail(true);
  FinishAction();
}

}  // namespace VeduzorudeActions
