// The serpent's attacks: bites, spikes, lightning and the tail.
#include "bosses/kinds/snake/Snake.h"
#include "bosses/kinds/snake/SnakeBehaviour.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/ClipEffects.h"
#include "enemies/attacks/HomingTurretAttack.h"
#include "engine/math/Random.h"
#include "player/Zerizazu.h"
#include "projectiles/BossHomingLaserAttack.h"
#include "projectiles/HomingProjectile.h"
#include "screen/ScreenFreezeManager.h"
#include "screen/ShockwaveManager.h"
#include "world/areas/WindAreaEffect.h"
#include "world/traps/ElmFireTrapManager.h"

// ---- the bite

engine::Sequence SnakeBehaviour::LaunchAction_ChargedBite() {
  // The usual back curve with an overshoot of 1.7 is t * t * (2.7t - 1.7), which returns to zero
  // at 1.7 / 2.7, about 0.63. A change of kOvershoot in MoveHead therefore calls for a new share
  // here.
  constexpr float kDrawsBack = 0.6f;  // the share of its lunge after which the head is back where it began
  const Head head = RightIfVisible();
  // Health is read at the start, so damage taken during the bite does not alter whether the heads
  // change afterwards.
  const bool left = head == Head::Left, changesHead = GetHpPercentage() < ActionLoopConfig::kSecondThird;
  // At a health value of 0.5 the wait is 1.1 seconds, and the lunge takes 1.32 seconds for the
  // left head or 0.77 for the right.
  const float waitTime = 1 + 0.2f * GetHpPercentage(), moveTime = waitTime * (left ? 1.2f : 0.7f);
  // Only the left head's bite changes the speed of the background.
  const auto windBackground = [&](float speed) {
    if (left) Heads().BackgroundAnimationSetSpeed(speed, 0.5f);
  };

  co_await TakeTheStage(head, Intention::TO_BITE);
  co_await engine::Seconds(0.6f * waitTime);
  const glm::vec3 throat = ObjectOf(head).Position() - glm::vec3(0, 2.25f, 0), ahead(left ? 1 : -1, 0, 0);
  ShoutShockwave(throat + ahead, throat + 2.f * ahead);
  // Started beside the bite instead of awaited, so the gust's second does not hold up the lunge.
  if (!WindAtTheTopActivated) Start(Gust(left ? WindToTheRight : WindToTheLeft));
  // Together with the 0.6 before the shout this makes one whole waitTime.
  co_await engine::Seconds(0.4f * waitTime);

  windBackground(3);
  // Kept in a variable and awaited further down, so that the glint and the lunge flag can fall
  // within the move.
  const engine::Tween lunge = MoveHead(head, BitePointOf(head), moveTime, engine::Ease::InBack);
  ObjectOf(head).Need<ClipEffects>().ShowRedGlint(2, 0.8f);
  // The mouth must not start to hurt while the head is still drawing back, so PlayLunge waits for
  // this share of the move.
  co_await engine::Seconds(kDrawsBack * moveTime);
  Heads().PlayLunge();
  co_await lunge;
  windBackground(1);
  CloseMouth();
  co_await engine::Seconds(waitTime);

  Heads().StopCloseMouth();  // it crawls back with its tongue out
  windBackground(-1);
  // Four times as slow as the lunge: a moveTime of 0.77 gives a retreat of 3.08 seconds.
  co_await MoveHead(head, PointOf(head, Spot::Rest), 4 * moveTime);
  windBackground(1);
  Heads().PlayCloseMouth();

  if (!changesHead) co_return;
  co_await SendAway(head);
  // With GO_UP waiting in the queue the other head is not brought in, so that attack begins with
  // this head already sent away.
  if (!IsQueued(SNAKE_ATTACKS::GO_UP)) co_await BringIn(Other(head));
}

// The left head ends 6 units short of the right edge and 0.6 above the lower one. The right head
// goes 30% of the way between the corners: if they are 20 apart in x and 2 in y, it moves by (-6,
// 0.6) from its rest.
glm::vec2 SnakeBehaviour::BitePointOf(Head head) const {
  if (head == Head::Left) return {BattleBounds.high.x - 6, BattleBounds.low.y + 0.6f};
  const glm::vec2 across = SnakeRightCorner->Position() - SnakeLeftCorner->Position();
  return PointOf(head, Spot::Rest) + 0.3f * glm::vec2(-across.x, across.y);
}

// Three rings run from start to end, the second after 0.2 seconds and the third 0.1 later, each of
// these two preceded by a short slowdown. For points 1 and 2 units ahead of the throat the middle
// ring appears at 1.5.
engine::Sequence SnakeBehaviour::Shout(glm::vec3 start, glm::vec3 end) {
  static constexpr engine::RigShake kShake{
      .seconds = 0.45f, .strength = {0, 2.5f}, .vibrato = 25, .randomness = 0.2f, .angle = 0.01f, .realTime = true};
  const auto hitStop = [] { ScreenFreezeManager::SlowTime(0.05f, 0.1f); };
  CameraManager::Instance->RigShake->Shake(kShake);
  CameraManager::Instance->ShockwaveManager->Shockwave(start, 0.3f, 0.1f, 0.3f);
  co_await engine::Seconds(0.2f);
  hitStop();
  CameraManager::Instance->ShockwaveManager->Shockwave((start + end) / 2.f, 0.3f, 0.1f, 1);
  co_await engine::Seconds(0.1f);
  hitStop();
  CameraManager::Instance->ShockwaveManager->Shockwave(end, 0.4f, 0.2f, 2);
}

// The wind is taken by value because the sequence goes on after the caller's statement has ended;
// a reference could dangle across the wait.
engine::Sequence SnakeBehaviour::Gust(engine::Ref<WindAreaEffect> wind) {
  Snake->Sound("PlaySnakeWind");
  wind->EnableEffect(true);
  co_await engine::Seconds(1);
  wind->EnableEffect(false);
}

// ---- spikes

engine::Sequence SnakeBehaviour::LaunchAction_ScalesSpikes() {
  // The head is chosen when the attack is launched. With neither on screen the left one is used,
  // and TakeTheStage brings it in.
  if (IsVisible(Head::Right)) return RaiseSpikes(Head::Right, ScalesSpikesSlow, 0.2f, 0);
  return RaiseSpikes(Head::Left, ScalesSpikesFast, 0.5f, 0);
}

engine::Sequence SnakeBehaviour::LaunchAction_ScalesSpikesObstacles() {
  // FilterBySituation offers this attack only while the right head is visible, so as a rule no
  // head has to be swapped first.
  return RaiseSpikes(Head::Right, ScalesSpikesObstacles, 0.2f, 2);
}

// The row runs from the far corner towards the head. It begins `sunk` units below that corner and `skipped` beyond it.
engine::Sequence SnakeBehaviour::RaiseSpikes(Head head, engine::Ref<BossAreaSummonAttack> spikes, float sunk,
                                             float skipped) {
  co_await TakeTheStage(head, Intention::TO_SUMMON_SPIKES);
  co_await engine::Seconds(0.5f);
  glm::vec3 from = SnakeLeftCorner->Position(), to = SnakeRightCorner->Position();
  // As read, the points run from left to right, which suits the right head; the left head needs
  // the opposite direction.
  if (head == Head::Left) std::swap(from, to);
  const glm::vec3 direction(Projectile::Unit(glm::vec2(to - from)), 0);
  // From a corner at (-10, -4) with direction (1, 0), sunk 0.2 and skipped 2, the row begins at
  // (-8, -4.2).
  spikes->SummonAreas(from - glm::vec3(0, sunk, 0) + skipped * direction, direction);
  // A fixed time with the mouth open; the sequence does not ask whether the spikes have finished.
  co_await engine::Seconds(3);
  CloseMouth();
}

// ---- lightning

static constexpr float kChainStep = 0.2f;  // seconds from one flame to the next: to show, to charge and to hide

engine::Sequence SnakeBehaviour::LaunchAction_ChainedLightning() {
  // Indexed by phase like the two arrays of chains below, so Phase must stay within 0 to 2. Phase
  // 1 takes the second chain of the head and 4 steps.
  static constexpr int kSteps[] = {6, 4, 5};
  const Head head = LeftIfVisible();
  const int phase = int(currentFightParameters.Phase);
  const Chain left[] = {ElmFireLoopLeftHead1, ElmFireLoopLeftHead2, ElmFireLoopLeftHead3};
  const Chain right[] = {ElmFireLoopRightHead1, ElmFireLoopRightHead2, ElmFireLoopRightHead3};
  const Chain chain = head == Head::Left ? left[phase] : right[phase];
  co_await TakeTheStage(head, Intention::TO_CAST);
  co_await RunChain(chain, kChainStep, kSteps[phase]);
  CloseMouth();
  co_await PutOutChain();
}

engine::Sequence SnakeBehaviour::LaunchAction_SeekingChainedLightning() {
  const Head head = LeftIfVisible();
  const Chain chain = head == Head::Left ? ElmFireLoopLeftHeadSeeking : ElmFireLoopRightHeadSeeking;
  co_await TakeTheStage(head, Intention::TO_CAST);
  // The corners may differ in height, so y is read off the line between them. With corners at -4
  // and -2 and the player a quarter of the way across, it is -3.5.
  const float y = glm::mix(SnakeLeftCorner->Position().y, SnakeRightCorner->Position().y, PlayerBetweenCorners());
  // Moves the whole chain through its parent, once the head is in place and before a flame shows.
  // The chain does not follow the player after this.
  chain->Host().Parent()->SetPosition({Core::Logic->Zerizazu->Position().x, y, 0});
  co_await RunChain(chain, 0.1f, 4);
  CloseMouth();
  co_await PutOutChain();
}

engine::Sequence SnakeBehaviour::LaunchAction_BigChainedLightning() {
  constexpr float timeBetweenBothLoop = 0.2f;
  const Head head = LeftIfVisible();
  const Chain first = head == Head::Left ? ElmFireLoopLeftHeadBig1 : ElmFireLoopRightHeadBig1;
  const Chain second = head == Head::Left ? ElmFireLoopLeftHeadBig2 : ElmFireLoopRightHeadBig2;
  co_await TakeTheStage(head, Intention::TO_CAST);
  co_await RunChain(first, kChainStep, 4);
  // The first loop must be out before the second starts, because _burningChain holds a single
  // chain.
  co_await PutOutChain();
  co_await engine::Seconds(timeBetweenBothLoop);
  co_await RunChain(second, kChainStep, 4);
  co_await PutOutChain();
  CloseMouth();
}

engine::Sequence SnakeBehaviour::RunChain(Chain chain, float waitTimeToShowEachTrap, int numSteps) {
  const engine::Ref<ElmFireTrap> first = chain->elmFireTrapNodes.at(0);
  // Recorded before the first flame appears, so that OnInterrupted can put the chain out at
  // whatever step the attack breaks off.
  _burningChain = chain;
  // Runs on its own; the loop below looks once a frame for the chain's end flag.
  chain->ShowElmFireTrapRecursively(*first, waitTimeToShowEachTrap, kChainStep, false);
  while (!chain->ElmFireLoopEndReached) co_await engine::NextFrame();
  // The warning before the flames are enabled: 0.2 * 6 gives 1.2 seconds in the first phase, and
  // 0.1 * 4 gives 0.4 for the seeking chain.
  co_await engine::Seconds(waitTimeToShowEachTrap * float(numSteps));
  // Set before the traps are enabled, so that the first flame begins its cycle from this cooldown
  // and not from what an earlier run left.
  first->SetCurrentCycleCooldownToMax();
  chain->EnableTraps();
  co_await engine::Seconds(kChainStep * float(numSteps));
}

// Needs a chain set by RunChain. The member is cleared only after the last flame has gone, so an
// interruption during the hiding still finds it.
engine::Sequence SnakeBehaviour::PutOutChain() {
  _burningChain->DisableTraps();
  _burningChain->HideElmFireTrapRecursively(*_burningChain->elmFireTrapNodes.at(0), kChainStep);
  while (!_burningChain->ElmFireLoopEndReached) co_await engine::NextFrame();
  _burningChain = nullptr;
}

// ---- the tail

static engine::AnimatorId TailFlag(bool rightHead) {
  // The tail rises on the side opposite the head.
  return rightHead ? engine::AnimatorId("LEFT_TAIL") : engine::AnimatorId("RIGHT_TAIL");
}

engine::Sequence SnakeBehaviour::RaiseTail() {
  // Stored because LowerTail must clear the same flag later. If no head is visible it is false,
  // which fits the left head brought in next.
  shootFromRightSide = IsVisible(Head::Right);
  if (!shootFromRightSide && !IsVisible(Head::Left)) co_await BringIn(Head::Left);
  OpenMouth(Intention::TO_CAST);
  Snake->TailAnimator->Set(TailFlag(shootFromRightSide), true);
  Snake->Sound("PlaySnakeTail");
  co_await engine::Seconds(0.35f);
  Snake->Audio->PlaySnakeElectricTail();
  co_await engine::Seconds(0.35f);
}

engine::Sequence SnakeBehaviour::LowerTail() {
  // Goes by the stored side, not by which head is visible now.
  Snake->TailAnimator->Set(TailFlag(shootFromRightSide), false);
  Snake->Audio->StopSnakeElectricTail();
  // Shared by both tail attacks, so it stops the shot's sound even after the orbs, which do not
  // start it.
  Snake->Audio->StopSnakeElectricShot();
  CloseMouth();
  while (!Snake->TailAnimator->IsName("IDLE")) co_await engine::NextFrame();
}

static void ShowOrbTrail(const Projectile& orb, bool shown) {
  if (auto* trail = orb.Host().GetBelow<GhostTrailGenerator>(engine::Search::All)) trail->EnableGhostTrail = shown;
}

// Draws points in a cube and throws away those outside the sphere, so about half are kept and two
// draws are usual. Dropping z afterwards makes points near the middle likelier than on an even
// disc.
static glm::vec2 InsideUnitSphere() {
  glm::vec3 point;
  do {
    for (int axis = 0; axis < 3; ++axis) point[axis] = engine::Random::Range(-1.f, 1.f);
  } while (glm::length(point) > 1);
  return point;
}

static void HurlOrb(HomingProjectile& orb) {
  orb.timeToLive = 3;
  orb.ResetTTL();
  orb.ChangeTargetToZerizazu(false);
  // Aims one unit above the target's origin, give or take up to half a unit, so that orbs hurled
  // in a row do not share one path.
  orb.TargetOffset = glm::vec2(0, 1) + 0.5f * InsideUnitSphere();
  orb.ChangesRotatesSpeedInFlight = false;
  orb.ResetRotateSpeed();
  ShowOrbTrail(orb, true);
}

// It circles the tip of the tail until it is hurled.
void SnakeBehaviour::SpawnOrb() {
  HomingTurretAttack& launcher = *HomingProjectileAttack;
  // Both are switched off so that the shot is placed by the tail's centre point and the offset set
  // below.
  launcher.UseEntityPosition = launcher.UseEntityOrientation = false;
  launcher.ShootingPoint = TailOrbsCenterPoint;
  launcher.OffsetPosition = OrbLeftPoint->LocalPosition();
  HomingProjectile* orb = launcher.FireProjectileToTarget(OrbRightPoint->Position());
  // Without a projectile nothing is added, so the list can be shorter than the number of orbs
  // asked for.
  if (!orb) return;
  // Long enough to circle through the whole wait; HurlOrb cuts it to 3 seconds.
  orb->timeToLive = 30;
  orb->ResetTTL();
  orb->ResetSpeed();
  orb->ResetRotateSpeed();
  orb->ChangesRotatesSpeedInFlight = true;
  orb->currentDirection = {-1, 0};
  orb->TargetOffset = {0, 0};
  orb->DestroyedOnReachingTarget = false;
  orb->TargetsZerizazu = true;  // a reused one that was never hurled would keep its old target
  orb->ChangeTargetToAlternative(TailOrbsCenterPoint, 0.75f, 1, 1);
  ShowOrbTrail(*orb, false);
  // From here on the launching loop finds the orb, and so does OnInterrupted.
  projectiles.emplace_back(orb);
}

engine::Sequence SnakeBehaviour::LaunchAction_TailOrbs() {
  const int numOrbs = Config().GetAttackRepetitions(engine::NameOf(SNAKE_ATTACKS::TAIL_ORBS), true, GetHpPercentage());
  co_await RaiseTail();
  const auto side = shootFromRightSide ? EntityOrientation::Left : EntityOrientation::Right;
  // A row must match both the number of orbs and the side of the tail; if none does, the defaults
  // of OrbsSettings apply.
  const auto found = std::ranges::find_if(AllOrbsAttacksSettings, [&](const OrbsSettings& entry) {
    return entry.NumOrbs == numOrbs && entry.TailLocation == side;
  });
  const OrbsSettings settings = found == AllOrbsAttacksSettings.end() ? OrbsSettings() : *found;

  for (int orb = 0; orb < numOrbs; ++orb) {
    SpawnOrb();
    co_await engine::Seconds(settings.WaitTimeBetweenSpawns);
  }
  co_await engine::Seconds(settings.WaitTimeBeforeFirstLaunch);
  for (size_t orb = 0; orb < projectiles.size(); ++orb) {
    // An orb that is gone by now is skipped, but its wait still passes, so the others keep their
    // rhythm.
    if (projectiles[orb]) HurlOrb(*projectiles[orb]);
    co_await engine::Seconds(settings.WaitTimeBetweenLaunchs);
  }
  co_await LowerTail();
  // Cleared only once the tail is down; until then an interruption also ends the orbs already
  // hurled.
  projectiles.clear();
}

engine::Sequence SnakeBehaviour::LaunchAction_TailBeam() {
  // Counted from the beam's start, the sound comes at 0.8 seconds, the shake at 1 and lasts 2, and
  // the tail goes down at 3.
  static constexpr float kWarning = 1, kWhole = 3, kSoundLead = 0.2f;  // seconds
  static constexpr engine::RigShake kShake{.seconds = kWhole - kWarning,
                                           .strength = {0, -1},
                                           .vibrato = 50,
                                           .randomness = 0.2f,
                                           .angle = 0.01f,
                                           .smoothness = 0.1f};
  co_await RaiseTail();
  HomingLaserAttack->SetPosition(TailBeamShootingPoint->Position());
  // Not awaited: the waits below keep pace with the beam and must add up to kWhole.
  HomingLaserAttack->DelayedTargetedBeam(&Core::Logic->Zerizazu->Host(), kWarning, kWhole);
  co_await engine::Seconds(kWarning - kSoundLead);
  Snake->Audio->PlaySnakeElectricShot();
  co_await engine::Seconds(kSoundLead);
  CameraManager::Instance->RigShake->Shake(kShake);
  co_await engine::Seconds(kWhole - kWarning);
  co_await LowerTail();
}
