// The attacks for which she vanishes: slashes across the arena, and waves thrown from a corner.
#include "bosses/kinds/zuvoveze/Zuvoveze.h"
#include "bosses/kinds/zuvoveze/ZuvovezeAnimatorInyector.h"
#include "bosses/kinds/zuvoveze/ZuvovezeBehaviour.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/attacks/ProjectileAttacks.h"
#include "engine/math/Random.h"
#include "engine/picture/Particles.h"
#include "entities/motion/PlatformCharacterPhysics.h"

// 1 for the right. A player who is far from the centre is always attacked from the centre's side.
float ZuvovezeBehaviour::ChooseSide(float wanted) const {
  // Within 4 units of the centre the wanted side stands. With the player 5 units to the right the
  // result is -1 whatever was asked, so she starts from the left.
  if (IsZerizazuCloseToCenter()) return wanted;
  return IsZerizazuOnRightSide() ? -1 : 1;
}

engine::Sequence ZuvovezeBehaviour::BlinkOut() {
  Entity->DamageByContact = false;
  // Between the blinks of a combo she is still hidden, so a later blink skips the sound and the
  // 0.8 seconds of vanishing.
  if (Entity->Animator->IsName("HIDDEN")) co_return;
  _driver->BlinkOut();
  Entity->Sound("PlayTeleportOut_AUDIO");
  co_await engine::Seconds(0.8f);
}

// She is placed before she turns, because the way to the player depends on where she now stands.
void ZuvovezeBehaviour::AppearAt(glm::vec2 place) {
  PlaceAt(place, true);
  LookAtZerizazu();
  Entity->Sound("PlayTeleportIn_AUDIO");
  _driver->BlinkIn();
}

// ---- blink slashes

engine::Sequence ZuvovezeBehaviour::BlinkSlash(float side, bool diagonal) {
  constexpr float kBetweenBlinks = 1.4f;
  StartAttackAction();
  // A diagonal one aims at where the player stood when she began to vanish.
  const glm::vec2 from =
      diagonal ? glm::vec2(PlayerPosition()) + glm::vec2(6 * side, 4) : Centre() + glm::vec2(8 * side, -0.75f);
  // With side 1 a diagonal slash starts 6 to the right of the player and 4 above. At a slope of
  // -0.75 it drops 4.5 over those 6 units, so its line passes 0.5 below the position that was
  // aimed at.
  const glm::vec2 direction(-side, diagonal ? kDiveSlope : 0);
  // A horizontal slash starts 8 units from the centre, and 18 units carry it to 10 on the other
  // side, which is the room that the arena must have.
  const float length = diagonal ? 13 : 18;
  const engine::Ref<BossDashAttack> dash = diagonal ? diagonalSlashDashAttack : slashDashAttack;

  co_await BlinkOut();
  // Without this she would fall during the pauses before the dash, and the slash would leave from
  // the wrong height.
  Hover();
  PlaceAt(from, false);
  LookAtTarget({from + direction, 0});
  co_await engine::Seconds(0.1f);
  engine::Note(diagonal ? "DIAGONAL BLINK" : "HORIZONTAL_BLINK");
  Entity->Sound("PlayAirAttack_AUDIO");
  ShowBlinkSlash(diagonal, true);
  co_await engine::Seconds(0.4f);
  dash->RenewContacts();
  dash->Dash(Host(), direction, length);
  sparkParticlesMid->Play();
  co_await engine::Seconds(0.3f);
  sparkParticlesMid->Stop();
  ShowBlinkSlash(diagonal, false);

  // While another blink is queued she stays weightless and without contact damage, and the next
  // BlinkSlash takes over from that state.
  if (!NoBlinkActionsRemaining()) {
    co_await engine::Seconds(kBetweenBlinks);
    co_return;
  }
  co_await engine::Seconds(afterBlinkComboWaitTime);
  BlinkSlashEnds();
  co_await engine::Seconds(0.5f);
  // Half a second after reappearing she gets back the weight that Hover took and the contact
  // damage that BlinkOut switched off.
  Physics().SetGravityScale(1);
  Entity->DamageByContact = true;
}

void ZuvovezeBehaviour::ShowBlinkSlash(bool diagonal, bool on) {
  diagonal ? _driver->AirAttack(on) : _driver->Blinkslash(on);
}

// Other attacks in the queue don't count: a blink that is followed by CORNER_SHOCKWAVES still ends
// with her reappearing.
bool ZuvovezeBehaviour::NoBlinkActionsRemaining() const {
  using enum Zuvoveze_ATTACKS;
  return std::ranges::none_of(
      std::array{LEFT_DIAGONAL_BLINK, RIGHT_DIAGONAL_BLINK, LEFT_HORIZONTAL_BLINK, RIGHT_HORIZONTAL_BLINK},
      [this](Zuvoveze_ATTACKS blink) { return IsQueued(blink); });
}

// She returns on the side of the centre away from the player, so at least 3 units lie between
// them.
void ZuvovezeBehaviour::BlinkSlashEnds() {
  engine::Note("<color=red> BLINK SLASH ENDS</color>");
  const float away = engine::Random::Range(3.f, 5.f);
  AppearAt(Centre() + glm::vec2(IsZerizazuOnRightSide() ? -away : away, 0.1f));
}

// ---- corner shockwaves

engine::Sequence ZuvovezeBehaviour::IssueCornerShockwaves() {
  constexpr int kWaves = 4;
  constexpr float kCorner = 8, kExhaustedAnimation = 0.6f;
  StartAttackAction();
  const float side = ChooseSide(1);
  co_await BlinkOut();
  Hover();
  AppearAt(Centre() + glm::vec2(kCorner * side, 0));
  co_await engine::Seconds(0.5f);

  Physics().SetGravityScale(1);
  // With ignoreAnimDispl set her slashes don't lunge, which keeps her in the corner for all the
  // waves.
  Entity->DamageByContact = ignoreAnimDispl = true;
  // This must come before the speeds are touched, since EndCornerShockwaves restores what is
  // stored here.
  _corner = CornerMemory{bladeAttack->projectileSpeed, Entity->Animator->speed};
  Zuvoveze->GhostTrail->EnableGhostTrail = false;
  Entity->Animator->speed = 1;
  // Waves 1 and 3 go with an upward slash, 2 and 4 with a downward one, and each flies from her
  // corner into the arena.
  for (int wave = 1; wave <= kWaves; ++wave) co_await ThrowWave(-side, wave % 2 == 1, wave == kWaves);

  Zuvoveze->GhostTrail->EnableGhostTrail = true;
  // From here on the ending leaves her animator at 1.5 instead of the speed it had before the
  // waves.
  _corner->animatorSpeed = kFastAnimation;
  Entity->Animator->speed = kExhaustedAnimation;
  _driver->SetStayKneeling(true);
  Entity->Animator->Play("HURT_2_KNEELED");
  co_await engine::Seconds(3);
  _driver->SetStayKneeling(false);
  co_await engine::Seconds(0.5f);
  EndCornerShockwaves();
}

// She feints a guard before the last wave, which is faster.
engine::Sequence ZuvovezeBehaviour::ThrowWave(float way, bool upward, bool last) {
  constexpr float kLastWaveSpeed = 1.2f;
  upward ? _driver->UpwardsSlash() : _driver->DownwardsSlash();
  if (last) {
    // This changes the attack itself, a speed of 10 becoming 12, and it lasts until
    // EndCornerShockwaves puts the old value back.
    bladeAttack->projectileSpeed *= kLastWaveSpeed;
    _driver->Guard(true);
    co_await engine::Seconds(0.2f);
    _driver->Guard(false);
  }
  while (!lightAttack->damageOnEnterArea && !heavyAttack->damageOnEnterArea) co_await engine::NextFrame();
  // The wave leaves once one of the two slashes has its damage area switched on, so that it goes
  // with the blade and not with the wind-up.
  bladeAttack->Shoot({way, 0});
  co_await BlockUntilAnimationEnds();
}

// An empty _corner means that there is nothing to restore, so a second call does nothing.
void ZuvovezeBehaviour::EndCornerShockwaves() {
  if (!_corner) return;
  bladeAttack->projectileSpeed = _corner->bladeSpeed;
  Entity->Animator->speed = _corner->animatorSpeed;
  ignoreAnimDispl = false;
  _driver->SetStayKneeling(false);
  _corner.reset();
}
