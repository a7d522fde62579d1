// The attacks in which she crosses the whole arena.
#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "camera/CameraManager.h"
#include "core/PoolManager.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/picture/Particles.h"
#include "engine/picture/RigShaker.h"

void RarazodBehaviour::Shake(glm::vec2 strength, int vibrato) {
  // Without a camera manager the shake is dropped, so callers need not check for one.
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake({.seconds = 0.2f,
                                            .strength = strength,
                                            .vibrato = vibrato,
                                            .randomness = 0.2f,
                                            .angle = 0.01f,
                                            .realTime = true});
}

// ---- three slashes from wall to wall, of which the first arrives on a bar line

engine::Sequence RarazodBehaviour::FadeSlashCombo1() {
  constexpr int kSlashes = 3;
  constexpr float kFirstWarning = 0.15f, fadeSlashAnticipationSeconds = 0.25f, kRecovery = 0.75f;
  const float direction = OwnHalf();
  co_await Vanish();
  // She comes back at the wall opposite to the half she left, one unit inside it, and faces the
  // way that she will cross.
  PlaceAt(FromWall(-direction, 1, -0.75f));
  LookAtDirUsingOrientation(direction);
  Pose().SetHidden(false);
  co_await WaitUntilAnimationState("IDLE");
  co_await WindUpFadeSlash();
  co_await FadeSlash(kFirstWarning);
  for (int slash = 1; slash < kSlashes; ++slash) {
    co_await engine::Seconds(kRecovery);
    // Each slash ends near the opposite wall, so turning to the centre faces her along the next
    // one. FadeSlash picks its target from the half she is in, and so the crossings alternate.
    LookAtTarget(glm::vec3(battleBounds.Centre(), 0));
    Pose().SetHidden(false);
    co_await engine::Seconds(0.05f);
    co_await FadeSlash(fadeSlashAnticipationSeconds);
  }
  Pose().SetFadeSlash(false);
  Pose().SetHidden(false);
  co_await engine::Seconds(0.1f);
  // One area from each side of her, starting 0.75 units off and heading inwards.
  for (const float way : {1.f, -1.f}) SummonRow(At() - glm::vec2(0.75f * way, 0), way, 1, 0.4f);
  // The combo leaves her unseen. OpenCombo and HorizontalDash look for the state "OUT" to bring
  // her back.
  Pose().SetHidden(true);
  co_await engine::Seconds(1.85f);
}

// It ends a quarter of a second before the bar does.
engine::Sequence RarazodBehaviour::WindUpFadeSlash() {
  // kWarningAndDash is the 0.15 seconds of the first warning plus the 0.1 of the dash in
  // FadeSlash. If either changes, this must follow, or the slash misses the bar line.
  constexpr float kShortest = 0.75f, kWarningAndDash = 0.25f;
  Pose().PlaySlashAttack();
  Pose().SetAttackAnticipation(true);
  co_await engine::Seconds(0.7f);
  engine::Note("<color=blue>Anticipation starts!</color>");
  float left = Music().GetTimeLeftForCurrentBar();
  engine::Note("<color=blue>LETS SEE -> Remaining time for current bar </color>" + std::to_string(left));
  if (left < kShortest) {
    engine::Note("<color=orange>NOT ENOUGH TIME. Adding a full bar. </color>");
    left += kBar;
    engine::Note("<color=orange>[0]Remaining time for current bar </color>" + std::to_string(left));
  }
  // The rest of the bar is split in three: stand, draw back one unit towards the near wall,
  // return. With 3 seconds left a third is 0.99, so she draws back at 0.99, returns at 1.98 and is
  // done at 2.72.
  const float now = Music().GetTimeSinceLevelLoad(), third = 0.33f * left;
  const glm::vec2 home = At();
  co_await Music().WaitUntilTime(now + third);
  MoveInTime(home + glm::vec2(OwnHalf(), 0), third, Ease::OutCubic);
  co_await Music().WaitUntilTime(now + 2 * third);
  MoveInTime(home, third - kWarningAndDash, Ease::InCubic);
  co_await Music().WaitUntilTime(now + 3 * third - kWarningAndDash);
}

engine::Sequence RarazodBehaviour::FadeSlash(float warningSeconds) {
  engine::Note("<color=blue>Bar finished: Fade Slash starts!</color>");
  // Two units inside the opposite wall and at her own height. It is fixed before she moves, since
  // OwnHalf changes once she crosses the centre.
  const glm::vec2 target(FromWall(-OwnHalf(), 2).x, At().y);
  Pose().SetFadeSlash(true);
  Pose().SetHidden(true);
  Pose().SetAttackAnticipation(false);
  ghostTrail->EnableGhostTrail = true;
  TakeFromPool(attackAnticipationWarningSimpleVFX, Position() + glm::vec3(0, 1, 0));
  co_await engine::Seconds(warningSeconds);
  Shake({1.5f * GetDirFromOrientation(), 0}, 10);
  // The pool may give nothing, and then the slash goes on without its line. A negative x scale
  // mirrors the line when she faces left.
  if (engine::Object* line = TakeFromPool(slashLineSimpleVFX, Position()))
    line->SetLocalScale({GetDirFromOrientation(), 1, 1});
  Music().PlayFadeDash();
  // The whole crossing takes a tenth of a second: in an arena 18 wide the first slash covers 15
  // units, and the later ones 14.
  co_await MoveTo(target, 0.1f, Ease::InOutCubic);
  ghostTrail->EnableGhostTrail = false;
}

// ---- charges with the burning scythe, which end in an uppercut

auto RarazodBehaviour::WayOfDash() const -> DashWay {
  const float dir = HalfOfPlayer();
  // She runs towards the player's half from the other one. The end lies 4 units before the wall,
  // which leaves room for the uppercut's three blasts, the farthest of them 3.75 units beyond it.
  return {dir, FromWall(-dir, 2, 0.5f), FromWall(dir, 4, 0.5f)};
}

// The rising slash is played directly and not through MeleeAttack, so the dash keeps its own
// timing and does not set _guardStopsMove.
void RarazodBehaviour::WindUpDash(float dir) {
  LookAtDirUsingOrientation(dir);
  Pose().SetFireScythe(true);
  Pose().PlayRisingSlash();
  Pose().SetAttackAnticipation(true);
}

engine::Sequence RarazodBehaviour::HorizontalDash() {
  // A copy, so that the timings stay the same through all the waits of the attack.
  const HorizontalDashConfig config = attackConfigData->horDashConfig;
  const DashWay way = WayOfDash();
  // If she is already unseen there is nothing to vanish from, so she is placed and shown twirling,
  // much as Teleport would bring her back.
  if (IsAnimatorInState("OUT")) {
    PlaceAt(way.start);
    Pose().SetHidden(false);
    Pose().SetTwirl(true);
    co_await engine::Seconds(0.1f);
  } else {
    co_await Teleport(way.start, 0.1f);
  }
  WindUpDash(way.dir);
  SummonBlast(At() - glm::vec2(1.5f * way.dir, 0), {.anticipationTime = 0.25f, .activeTime = 0.5f, .delay = 0.1f});
  co_await engine::Seconds(config.anticipationBeforeDash);
  _move = engine::Tween::MoveX(Host(), way.end.x, config.dashDuration, {.ease = Ease::InCubic});
  // The uppercut starts in the last tenth of the dash. Its rise moves only her y, so the tween on
  // x can run on beneath it, and the dash curves upwards.
  co_await engine::Seconds(config.dashDuration * 0.9f);
  Pose().SetAttackAnticipation(false);
  co_await Uppercut(way.end, way.dir, config);
}

// Only the sparks on the floor show where she is, until she is near the player or the end of her way.
engine::Sequence RarazodBehaviour::InvisibleHorizontalDash() {
  const HorizontalDashConfig config = attackConfigData->invisibleHorDashConfig;
  const DashWay way = WayOfDash();
  // CheckIfNearZerizazuToAppear reads this in every frame of the dash, so it has to be set before
  // the loop.
  endPosition = way.end;
  co_await Vanish();
  PlaceAt(way.start);
  WindUpDash(way.dir);
  TakeFromPool(singleSparkSimpleVFX, glm::vec3(At() + singleSparkOffset * glm::vec2(way.dir, 1), 0));
  co_await engine::Seconds(config.anticipationBeforeDash);

  Music().PlayInvisibleDash();
  StartFloorSparks(way.dir, config.dashDuration);
  _move = engine::Tween::MoveX(Host(), way.end.x, config.dashDuration, {.ease = Ease::InQuart});
  // Ends when the tween has run its course or when the check below has killed it.
  while (_move) {
    co_await engine::NextFrame();
    CheckIfNearZerizazuToAppear();
  }
  Pose().SetTwirl(true);
  Pose().SetAttackAnticipation(false);
  StopFloorSparks();
  // She may have been stopped well short of way.end, so the uppercut is set one unit ahead of
  // where she really is.
  endPosition = At() + glm::vec2(way.dir, 0);
  co_await MoveTo(endPosition, 0.3f, Ease::InQuad);
  ghostTrail->EnableGhostTrail = true;
  co_await Uppercut(endPosition, way.dir, config);
}

void RarazodBehaviour::CheckIfNearZerizazuToAppear() {
  constexpr float kNear = 2;
  if (glm::length(GetDirToZerizazu()) < kNear || glm::distance(At(), endPosition) < kNear) Pose().SetHidden(false);
  // Asking her to appear does not stop her at once: she travels on until the animator has left
  // "OUT", which a later call from the loop will notice.
  if (!IsAnimatorInState("OUT")) _move.Kill();
}

engine::Sequence RarazodBehaviour::Uppercut(glm::vec2 end, float dir, HorizontalDashConfig config) {
  constexpr float kRise = 4, kBlastsApart = 1.25f, kSecondsApart = 0.2f;
  // The blasts march on ahead of her, timed from the start of the rise. With a shoryukenDuration
  // of 0.5 they begin after 0.25, 0.45 and 0.65 seconds, at 1.25, 2.5 and 3.75 units beyond end.
  for (const float blast : {0.f, 1.f, 2.f})
    SummonBlast(
        end + glm::vec2(kBlastsApart * (blast + 1) * dir, 0),
        {.anticipationTime = 0.2f, .activeTime = 0.3f, .delay = config.shoryukenDuration / 2 + kSecondsApart * blast});
  const engine::Tween rise =
      engine::Tween::MoveY(Host(), end.y + kRise, config.shoryukenDuration, {.ease = Ease::OutCubic});
  co_await rise;
  ghostTrail->EnableGhostTrail = false;
  Pose().Decelerate(config.floatingDownDuration * 0.7f);
  // Goes back to the full point and not just down, which also settles her x after a dash that was
  // still running.
  co_await MoveTo(end, config.floatingDownDuration, Ease::InOutQuad);
  Pose().SetTwirl(false);
  Pose().SetFireScythe(false);
  co_await engine::Seconds(0.3f);
}

void RarazodBehaviour::StartFloorSparks(float dir, float seconds) {
  (dir > 0 ? floorSparksParticlesToLeft : floorSparksParticlesToRight)->Play();
  // The sparks trail behind her, so a dash to the right uses the pair that points left.
  engine::Object* mask = dir > 0 ? floorSparksMaskToLeft : floorSparksMaskToRight;
  // The mask's present scale is taken as its full size, to which it grows from nothing during the
  // dash.
  const glm::vec3 scale = mask->LocalScale();
  mask->SetActive(true);
  mask->SetLocalScale(glm::vec3(0));
  engine::Tween::Scale(*mask, scale, seconds, {.onComplete = {mask, [mask] { mask->SetActive(false); }}});
}

void RarazodBehaviour::StopFloorSparks() {
  floorSparksParticlesToLeft->Stop();
  floorSparksParticlesToRight->Stop();
  // Completed and not merely killed: a mask left half grown would pass for full size at the next
  // StartFloorSparks. Both sides are stopped, so the direction of the dash need not be known here.
  engine::Tween::Complete(*floorSparksMaskToLeft);
  engine::Tween::Complete(*floorSparksMaskToRight);
}
