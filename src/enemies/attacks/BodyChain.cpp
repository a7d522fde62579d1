/*
 * Drags a row of links behind a head, and moves that head for strikes, recoils and death. In a
 * late tick the links are pulled from head to tail, and then the gaps are corrected from the
 * anchored or last link back to the head; in backwards mode the last link leads and the head is
 * set on the first. Strikes move only the head, and the links catch up in the late tick.
 * InterruptActions ends the running sequence and the head's tween, so it comes before a new move
 * is started.
 */
#include "enemies/attacks/BodyChain.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "player/Zerizazu.h"

static glm::vec2 UnitOrZero(glm::vec2 way) {
  const float length = glm::length(way);
  return length > 1e-5f ? way / length : glm::vec2(0);
}

static void StartWobble(engine::Object& sprite, float height, float seconds) {
  engine::Tween::MoveLocalY(
      sprite, height, seconds,
      {.ease = engine::Ease::InOutQuad, .loops = engine::kEndless, .loopType = engine::LoopType::Yoyo});
}

// ---- a link

DESCRIBE(BodyChainLink, FIELDS(targetLink, previousLink, distance, fixedPoint, fixedRotation, secAnimationDuration,
                               secAnimationAmplitude, syncOffset) CALLS(Freeze))

void BodyChainLink::Tick() {
  if (animationStarted) return;
  animationStarted = animationCounter >= syncOffset;
  if (animationStarted) StartWobble(spr->Host(), secAnimationAmplitude, secAnimationDuration);
  animationCounter += engine::Time::delta;
}

float BodyChainLink::DistanceToPoint() const { return glm::length(glm::vec2(targetLink->Position() - Position())); }

// A link is pulled, never pushed: within its distance it keeps its place. With distance 1, a link
// at x 0 whose point is at x 3 moves to x 2; a share of 0.9 puts it at 2.1, with some slack before
// the next pull.
void BodyChainLink::Follow(const engine::Object& point, float extraDegrees, float shareOfDistance) {
  const glm::vec2 to = point.Position(), way = to - glm::vec2(Position()), dir = UnitOrZero(way);
  if (!fixedRotation) Host().SetTurn(engine::AngleOf(dir) + extraDegrees);
  if (!fixedPoint && glm::length(way) > distance) SetPosition({to - dir * distance * shareOfDistance, 0});
}

// ---- following

DESCRIBE(BodyChainMaster,
         FIELDS(links, chainMode, secAnimationDuration, secAnimationAmplitude, secAnimationStep, maxAttackDistance,
                attackDuration, spr, explosionFX) CALLS(Repullo, StartBob, EndBob, LookRight, LookLeft, AssignLinks))

void BodyChainMaster::Wake() {
  // The first link stands for the whole row, so a template that wires it must wire the others too.
  if (!links.empty() && !links.front()->targetLink) AssignLinks();
}

// A link's first child marks where the next one joins it, and its second where it joins the last one.
static engine::Object* JointOf(const engine::Object& link, size_t index) {
  return index < link.Children().size() ? link.Children()[index] : nullptr;
}

void BodyChainMaster::AssignLinks() {
  for (size_t i = 0; i < links.size(); ++i) {
    BodyChainLink& link = *links[i];
    link.targetLink = JointOf(i > 0 ? links[i - 1]->Host() : Host(), 0);
    if (i + 1 < links.size()) link.previousLink = JointOf(links[i + 1]->Host(), 1);
    if (i > 0) link.syncOffset = secAnimationStep * float(i + 1);
  }
}

void BodyChainMaster::Begin() {
  PreparePoolOnce(explosionFX, int(links.size()) + 1);
  StartWobble(spr->Host(), secAnimationAmplitude, secAnimationDuration);
}

void BodyChainMaster::LateTick() {
  // Both modes read the first or the last link, so an empty row must stop here.
  if (links.empty()) return;
  if (chainMode == CHAIN_UPDATE_MODES::BACKWARDS) return UpdateBackwardsChain();
  UpdateChain();
  UpdateFixedPoint();
}

void BodyChainMaster::UpdateChain() {
  // Goes from head to tail, because a link's point belongs to the segment before it and must have
  // moved first.
  for (const auto& link : links) link->UpdateChainLink();
}

// Makes every gap exact, from the anchored link or the tail end on, by moving all that is in front of it. A shift
// changes no gap further in front, so one pass that sums them will do.
void BodyChainMaster::UpdateFixedPoint() {
  const auto anchored = std::ranges::find_if(links, [](const auto& link) { return link->fixedPoint; });
  glm::vec3 shift(0);
  for (int i = int(std::min<size_t>(anchored - links.begin(), links.size() - 1)); i >= 0; --i) {
    BodyChainLink* link = links[i];
    // Read before this link is moved, while it and its point both still lack the shift; afterwards
    // the gap would come out wrong.
    const glm::vec2 way = link->targetLink->Position() - link->Position();
    link->SetPosition(link->Position() - shift);
    // On a straight chain, a gap 0.5 too long at the anchor and one 0.25 too long in front of it
    // move the next link by 0.5 and the head by 0.75. A gap that is too short counts as negative
    // and pushes the front away.
    shift += glm::vec3((glm::length(way) - link->distance) * UnitOrZero(way), 0);
  }
  SetPosition(Position() - shift);
}

void BodyChainMaster::UpdateBackwardsChain() {
  for (int i = int(links.size()) - 2; i >= 0; --i) links[i]->UpdateBackwardsChainLink();
  const engine::Object& first = links.front()->Host();
  SetPosition(first.Children()[1]->Position());
  Host().SetRotation(first.Rotation());
}

// ---- moving the head

engine::Tween BodyChainMaster::MoveWithEase(glm::vec2 targetPoint, float duration, engine::Ease easingCurve,
                                            engine::Callback<> callback) {
  return engine::Tween::Move(Host(), glm::vec3(targetPoint, 0), duration,
                             {.ease = easingCurve, .onComplete = callback});
}

void BodyChainMaster::LookAtTarget(glm::vec2 point, float rotationSpeedFactor) {
  const float now = Host().Turn(), wanted = engine::AngleOf(point - glm::vec2(Position()));
  // Turns by a share of the remaining angle: at factor 5 and a frame of 0.02 seconds, 9 of 90
  // degrees. The cap at 1 keeps a long frame from turning past the target.
  Host().SetTurn(now + engine::DeltaAngle(now, wanted) * std::min(1.f, engine::Time::delta * rotationSpeedFactor));
}

void BodyChainMaster::StartBob() {
  engine::Tween::Move(Host(), Position() + glm::vec3(0, 3, 0), 0.5f,
                      {.ease = engine::Ease::InOutQuad, .loops = 5, .loopType = engine::LoopType::Yoyo});
}

void BodyChainMaster::FlipAllSprites(bool flip) {
  for (const auto& link : links) link->FlipSprite(flip);
  FlipSprite(flip);
}

// ---- striking

float BodyChainMaster::GetMaxRange() const {
  // Links behind the anchor add no reach: three links of distance 1 with the second anchored give
  // 1 + 2 + 2 = 5.
  float range = 1;
  for (const auto& link : links) {
    range += link->distance * 2;
    if (link->fixedPoint) break;
  }
  return range;
}

engine::Sequence BodyChainMaster::Strike(glm::vec2 offset, engine::Callback<> callback) {
  constexpr float kWindUpSeconds = 0.4f, kReturnSeconds = 0.2f;
  if (!Core::Logic->Zerizazu) co_return;
  IsAttacking = true;
  const float maxRange = std::min(GetMaxRange(), maxAttackDistance);
  // Home and aim are fixed here, so a player who moves during the wind-up is not tracked.
  const glm::vec2 home = Position(),
                  dir = UnitOrZero(glm::vec2(Core::Logic->Zerizazu->Position() - Position()) + offset);
  co_await MoveWithEase(home - dir, kWindUpSeconds, engine::Ease::OutCubic);
  callback();
  // With the usual easing it would be out and back in a quarter of a second, too fast to be seen or met.
  const engine::Tween thrust = engine::Tween::PunchPosition(Host(), {dir * maxRange, 0}, attackDuration, 2, 0.1f,
                                                            {.ease = engine::Ease::Linear});
  co_await thrust;
  co_await MoveWithEase(home, kReturnSeconds, engine::Ease::InOutSine);
  IsAttacking = false;
}

void BodyChainMaster::InterruptActions() {
  StopSequences();
  engine::Tween::Kill(Host());
  // A stopped Strike never reaches its own line that clears this.
  IsAttacking = false;
}

void BodyChainMaster::Repullo() {
  constexpr float kDistance = 5, kSeconds = 0.5f;
  InterruptActions();
  if (!Core::Logic->Zerizazu) return;
  // The added unit lifts the throw: for a head 3 units to the player's right, (3, 1) gives about
  // 4.7 units sideways and 1.6 up.
  const glm::vec2 dir = UnitOrZero(glm::vec2(Position() - Core::Logic->Zerizazu->Position()) + glm::vec2(0, 1));
  MoveWithEase(glm::vec2(Position()) + dir * kDistance, kSeconds, engine::Ease::OutBack);
}

// ---- dying

void BodyChainMaster::StartDeathSequence() {
  InterruptActions();
  Start(BurstOneByOne());
}

// Segments are only hidden as they burst and are destroyed together at the end, because the late
// tick still reads the links. Five links take 0.4 + 5 * 0.2 = 1.4 seconds.
engine::Sequence BodyChainMaster::BurstOneByOne() {
  constexpr float kBetween = 0.2f;
  co_await engine::Seconds(kBetween);
  Burst(Host());
  co_await engine::Seconds(kBetween);
  for (const auto& link : links) {
    Burst(link->Host());
    if (auto* collider = link->Host().GetBelow<engine::Collider>()) collider->SetEnabled(false);
    if (CameraManager::Instance)
      CameraManager::Instance->RigShake->Shake(
          {.seconds = 0.2f, .strength = {0, -2}, .vibrato = 4, .randomness = 0.2f, .smoothness = 0.1f});
    co_await engine::Seconds(kBetween);
  }
  DestroyAll();
}

void BodyChainMaster::Burst(engine::Object& segment) const {
  TakeFromPool(explosionFX, segment.Position());
  if (auto* sprite = segment.GetBelow<engine::SpriteRenderer>()) sprite->SetEnabled(false);
}

void BodyChainMaster::DestroyAll() {
  for (const auto& link : links) link->Host().Destroy();
  Host().Destroy();
}
