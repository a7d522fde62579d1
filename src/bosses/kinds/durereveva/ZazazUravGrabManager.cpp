/*
 * Runs the baby's grab from its idle sway to the player's death. StartGrabAttack stops the sway
 * and starts Grab, which follows the player with a mark, swoops on it and then either hands over
 * to Seize or flies back and sways again. The sway, the intro, the swoop and the death all move
 * the same object, so the sway must be stopped before another move begins. originPoint ties the
 * parts together: StartSway records it, a miss returns to it, and Seize measures from it.
 */
#include "bosses/kinds/durereveva/ZazazUravGrabManager.h"

#include <algorithm>

#include "bosses/kinds/durereveva/DurereVeva.h"
#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "effects/GhostTrailGenerator.h"
#include "effects/MasterShaderEffects.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "inventory/InventoryManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/prayers/PrayerUse.h"

using engine::Ease;
using engine::Tween;

DESCRIBE(ZazazUravGrabManager,
         FIELDS(anticipationDuration, movementDuration, contactFilter, grabPointTransform, Audio, grabWarningAnimator,
                babyEffects, motherEffects, hiddenLerpValue) CALLS(ArmRipShake, StartGrabAttack, HasGrabbedZerizazu))

void ZazazUravGrabManager::Wake() {
  attackCollider = Host().GetBelow<engine::Collider>();
  babyAnimator = Host().GetBelow<engine::Animator>();
}

void ZazazUravGrabManager::Begin() {
  if (!Tween::Running(Host())) StartSway();  // the intro may have begun already
}

void ZazazUravGrabManager::StartSway() {
  constexpr float kDepth = 1.5f, kSeconds = 5;
  // Taken afresh at each start, so the sway may start only where the baby is to hang. Grab
  // therefore waits out the whole way back first; an earlier start would make its resting place
  // drift.
  originPoint = Position();
  Tween::MoveY(Host(), Position().y - kDepth, kSeconds,
               {.ease = Ease::InOutQuad, .loops = engine::kEndless, .loopType = engine::LoopType::Yoyo});
}

void ZazazUravGrabManager::StopSway() { Tween::Kill(Host()); }

void ZazazUravGrabManager::Fade(float from, float to, float seconds) {
  babyEffects->TriggerColorizeLerp(from, to, seconds);
  motherEffects->TriggerColorizeLerp(from, to, seconds);
}

// The worm's head would hide the hands from whoever is to run from them.
void ZazazUravGrabManager::PassBeforeWorm(bool before) {
  // An offset, so the renderers keep their own orders: 3 becomes 23 and then 3 again. Each call
  // with true needs one with false, or the offsets add up; after a kill the baby simply stays in
  // front.
  constexpr int kOrders = 20;
  for (const auto& effects : {babyEffects, motherEffects})
    effects->EntityRenderer->order += before ? kOrders : -kOrders;
}

void ZazazUravGrabManager::BabyIntro() {
  constexpr float kRise = 11, kSeconds = 3;
  StopSway();
  // The sway waits for the end of the rise, so that its top is the raised height: from y = -4 the
  // baby climbs to 7, then sways between 7 and 5.5.
  Tween::MoveY(Host(), Position().y + kRise, kSeconds,
               {.ease = Ease::InOutQuad, .onComplete = {this, &ZazazUravGrabManager::StartSway}});
  Fade(1, hiddenLerpValue, kSeconds);
}

void ZazazUravGrabManager::SetCry(bool shake) {
  babyAnimator->SetTrigger("CRY");
  if (Audio) Audio->Perform("PlayCry_AUDIO");
  if (shake && CameraManager::Instance)
    CameraManager::Instance->RigShake->Shake(
        {.seconds = 2, .strength = {0, -3}, .vibrato = 60, .randomness = 0.2f, .smoothness = 0.05f});
}

void ZazazUravGrabManager::ArmRipShake() {
  if (CameraManager::Instance)
    CameraManager::Instance->RigShake->Shake(
        {.seconds = 0.5f, .strength = {3, 0}, .vibrato = 60, .randomness = 0.2f, .smoothness = 0.05f});
}

void ZazazUravGrabManager::PlayDeath() {
  constexpr float kDepth = 10, kSeconds = 10;
  StopSway();
  grabWarningAnimator->Host().SetActive(false);
  // Ends a grab under way, whose next step would start another move against the sinking or bring
  // back the sway.
  StopSequences();
  babyAnimator->SetTrigger("DEATH");
  Tween::MoveY(Host(), Position().y - kDepth, kSeconds);
}

// ---- the grab

void ZazazUravGrabManager::StartGrabAttack() {
  if (hasGrabbedZerizazu) return;  // its hands are full
  StopSway();
  SetCry(true);
  Start(Grab());
}

engine::Sequence ZazazUravGrabManager::Grab() {
  // With an anticipation of 3 seconds the mark follows for 2.25 and then stays put. The swoop
  // starts at once, so its duration is the time the player has to get away.
  constexpr float kFollowedShare = 0.75f;
  PlayWarning();
  for (float elapsed = 0; elapsed < anticipationDuration * kFollowedShare; elapsed += engine::Time::delta) {
    glm::vec3 mark = grabPointTransform->Position();
    // Only x follows him; the mark keeps its authored height, and stays where it is if there is no
    // player.
    if (Core::Logic->Zerizazu) mark.x = Core::Logic->Zerizazu->Position().x;
    grabPointTransform->SetPosition(mark);
    co_await engine::NextFrame();
  }

  // Taking off the collider's offset brings the collider, not the object's origin, onto the mark:
  // for a mark at (10, 2) and an offset of (0, -3) the object goes to (10, 5).
  const glm::vec2 above = glm::vec2(grabPointTransform->Position()) - attackCollider->Offset();
  Tween::Move(Host(), glm::vec3(above, 0), movementDuration, {.ease = Ease::InOutCubic});
  Fade(hiddenLerpValue, 0, movementDuration);
  PassBeforeWorm(true);
  co_await engine::Seconds(movementDuration);

  hasGrabbedZerizazu = CanSeizePlayer();
  if (hasGrabbedZerizazu) co_await Seize();
  // Tested a second time because Seize clears the flag when the player survives; the baby then
  // goes home as after a miss.
  if (hasGrabbedZerizazu) co_return;

  SetCry(true);
  Tween::Move(Host(), glm::vec3(originPoint, 0), movementDuration * 2, {.ease = Ease::InOutCubic});
  Fade(0, hiddenLerpValue, movementDuration);
  PassBeforeWorm(false);
  co_await engine::Seconds(movementDuration * 2);
  StartSway();
}

bool ZazazUravGrabManager::CanSeizePlayer() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || player->Status.Dead || player->Status.Invulnerable) return false;
  const bool praysHimselfAway = Core::InventoryManager->IsPrayerEquipped("PR202") && player->PrayerCast->IsUsingAbility;
  // Room for one result is enough, since only the count matters. What was touched is not looked
  // at, so contactFilter alone must limit the overlap to the player.
  return !praysHimselfAway && engine::Physics::Overlap(*attackCollider, contactFilter, results) > 0;
}

engine::Sequence ZazazUravGrabManager::Seize() {
  constexpr float kLift = 1.5f, kLiftSeconds = 1.5f, kHeldSeconds = 3;
  constexpr float kOpen = 6;  // units to either side of where it hangs; farther off, the walls hide what it holds
  // Kept as a Ref because he may be gone after the wait of three seconds; it is tested again
  // before Kill.
  const engine::Ref<Zerizazu> player = Core::Logic->Zerizazu;
  GhostTrailGenerator::AreGhostTrailsAllowed = false;
  {
    engine::Note("HidePlayer()");
    // Both holds last until the closing brace, so they cover the wait and the shield is lifted
    // before Kill is called.
    const PlayerHold hold(PlatformCharacterInput::PlayerInputBlocker, {.hidden = true, .shielded = true});
    const PlayerHold still("BABY_GRAB", {});  // the end of a move of his, such as a flask, lifts the other blocker
    engine::Note("PlayGrabAnimation()");
    Audio->Perform("PlayBabyGrab_AUDIO");
    babyAnimator->SetTrigger("EXECUTION");
    // If the baby hangs at x = 20 and catches him at 31, it carries him to 26.
    const float x = std::clamp(Position().x, originPoint.x - kOpen, originPoint.x + kOpen);
    Tween::Move(Host(), {x, Position().y + kLift, 0}, kLiftSeconds, {.ease = Ease::OutQuad});
    co_await engine::Seconds(kHeldSeconds);
  }
  if (!player) co_return;
  engine::Note("KillPlayer()");
  player->Kill();
  // If something has kept him alive he is dropped, and the fight goes on.
  hasGrabbedZerizazu = player->Status.Dead;
  GhostTrailGenerator::AreGhostTrailsAllowed = !hasGrabbedZerizazu;
  // The hold that hid him ended with the block above, so a dead player needs a new one, which
  // outlives this sequence as a member.
  if (hasGrabbedZerizazu) _corpse.emplace("", PlayerHold::Options{.hidden = true});
}
