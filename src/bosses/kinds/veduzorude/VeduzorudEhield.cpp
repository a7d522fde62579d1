/*
 * Shows a shield as fragments that move between three states: standing in a slot, broken off, or
 * rising. Damage breaks a random standing fragment, a burst scatters those still standing, and a
 * recovery raises all of them and flies them back to their slots. The state of a fragment decides
 * which steps may touch it. A fragment runs one fade at a time, and the shield runs one sweep and
 * one recovery at a time, with a new one replacing the last.
 */
#include "bosses/kinds/veduzorude/VeduzorudEhield.h"

#include <algorithm>

#include "bosses/kinds/veduzorude/Veduzorude.h"
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "effects/MasterShaderEffects.h"
#include "engine/math/Random.h"
#include "projectiles/Projectile.h"

DESCRIBE(VeduzorudeShieldFragment, FIELDS(timeToShieldTransform))
DESCRIBE(VeduzorudEhield, FIELDS(brokenFragmentParticles, radius, shieldFragmentTransforms, fragmentsToDestroy))

using FragmentState = VeduzorudeShieldFragment::AMA_SHIELD_FRAGMENT_STATES;
static constexpr float kFragmentFade = 0.2f;  // seconds

// ---- a fragment

void VeduzorudeShieldFragment::Wake() {
  // The parent at wake is kept as the slot, because LeaveSlot detaches the fragment and the way
  // back is found through this reference.
  shieldTransform = Host().Parent();
  spr = Host().GetBelow<engine::SpriteRenderer>();
  _effects = Host().GetBelow<MasterShaderEffects>();
  FadeOut(kFragmentFade);
}

void VeduzorudeShieldFragment::Fade(float alpha, float seconds, engine::Callback<> then) {
  // The old fade goes first, or two tweens would write the same alpha.
  _fade.Kill();
  _fade = engine::Tween::Alpha(*spr, alpha, seconds, {.onComplete = then});
}

void VeduzorudeShieldFragment::BlinkAlpha() {
  Fade(1, 0.01f, {this, [this] { FadeOut(0.5f); }});
}
void VeduzorudeShieldFragment::Flash() { _effects->TriggerColorizeLerpInOut(0.01f, 0.2f); }
void VeduzorudeShieldFragment::ColorizeOut(float seconds) { _effects->TriggerColorizeLerp(1, 0, seconds); }

void VeduzorudeShieldFragment::LeaveSlot(FragmentState state) {
  currentState = state;
  // Ends a move still running on the fragment, which would otherwise compete with the one its
  // caller starts next.
  engine::Tween::Kill(Host());
  Host().SetParent(nullptr);
}

void VeduzorudeShieldFragment::BreakFromShield(glm::vec2 dir) {
  LeaveSlot(FragmentState::BROKEN);
  engine::Tween::Move(Host(), glm::vec2(Position()) + dir, 0.6f, {.ease = engine::Ease::OutCubic});
  SetAlpha(1);  // the flash of the same hit has not shown it yet
  FadeOut(kFragmentFade);
}

void VeduzorudeShieldFragment::RaiseFromGround(glm::vec2 originPoint, float timeToRaise) {
  LeaveSlot(FragmentState::RISING);
  SetPosition(glm::vec3(originPoint, 0));
  SetAlpha(0);
  const float height = engine::Random::Range(0.5f, 2.f);
  engine::Tween::MoveY(Host(), originPoint.y + height, timeToRaise, {.ease = engine::Ease::InOutCubic});
  FadeIn(kFragmentFade);
}

// Aims at where the slot is now and does not follow it if the boss moves; OnReachedShield then
// snaps the fragment into place. It stays RISING during the flight, so it cannot yet be picked for
// damage or a sweep.
void VeduzorudeShieldFragment::GoToShieldTransform(float delay) {
  engine::TweenOptions flight{.ease = engine::Ease::InCubic, .delay = delay};
  engine::Tween::Turn(Host(), shieldTransform->Turn(), timeToShieldTransform, flight);
  // Set after the turn has been started, so that only the move reports the arrival.
  flight.onComplete = {this, &VeduzorudeShieldFragment::OnReachedShield};
  engine::Tween::Move(Host(), shieldTransform->Position(), timeToShieldTransform, flight);
}

void VeduzorudeShieldFragment::OnReachedShield() {
  if (!shieldTransform) return;  // the boss is gone
  Host().SetParent(shieldTransform);
  Host().SetLocalPosition(glm::vec3(0));
  Host().SetLocalTurn(0);
  currentState = FragmentState::SHIELD;
}

// ---- the shield

void VeduzorudEhield::Wake() {
  for (const auto& slot : shieldFragmentTransforms)
    shieldFragments.push_back(slot->GetBelow<VeduzorudeShieldFragment>());
}

auto VeduzorudEhield::FragmentsIn(FragmentState state) const -> Fragments {
  // The result is a snapshot: callers may sort it, and a fragment that changes state later stays
  // in it.
  Fragments found = shieldFragments;
  std::erase_if(found, [&](const auto& fragment) { return fragment->currentState != state; });
  return found;
}

void VeduzorudEhield::Emit(const glm::vec3& at, int count) {
  brokenFragmentParticles->SetPosition(at);
  brokenFragmentParticles->Emit(count);
}

void VeduzorudEhield::SetDamagePercentage(float percentage) {
  const auto broken = float(FragmentsIn(FragmentState::BROKEN).size());
  // The share left has to fall below a limit that drops with each broken fragment. With 8 to
  // destroy and 2 broken the limit is 1 - 2/8 = 0.75: a share of 0.7 breaks a third, 0.75 does
  // not. At 8 broken the limit is 0, so no share from zero up breaks more. Raised fragments stop
  // counting as broken.
  if (percentage < 1 - broken / float(fragmentsToDestroy)) DestroyFragment();
}

void VeduzorudEhield::DestroyFragment() {
  const Fragments candidates = FragmentsIn(FragmentState::SHIELD);
  if (candidates.empty()) return;
  VeduzorudeShieldFragment& fragment = *engine::Random::Pick(candidates);
  // The offset from the centre is used at full length, so a fragment 3 units out drifts to 6 units
  // out.
  fragment.BreakFromShield(fragment.Position() - Position());
  Emit(fragment.Position(), 30);
}

void VeduzorudEhield::BreakShield() {
  constexpr float kScatter = 8;  // units
  engine::Tween::Kill(Host());
  Emit(Position(), 50);
  for (const auto& fragment : shieldFragments) {
    // A rising fragment has no slot to burst from, so it only fades and keeps its state. Broken
    // ones are left alone.
    if (fragment->currentState == FragmentState::RISING) fragment->FadeOut(kFragmentFade);
    if (fragment->currentState == FragmentState::SHIELD)
      fragment->BreakFromShield(Projectile::Unit(fragment->Position() - Position()) * kScatter);
  }
}

void VeduzorudEhield::Death() {
  // BreakShield does not stop a recovery, which could go on raising fragments after the burst.
  StopSequences();
  BreakShield();
}

void VeduzorudEhield::ShakeWave() const { VeduzorudeBehaviour::ShakeWorld(Position(), 0.1f, 0.15f, 0.5f, true); }

// ---- flashes

void VeduzorudEhield::FlashShieldFromZerizazu() {
  // Adding one unit of up tilts the start of the flash above the player's direction. For a
  // direction of (1, 0) the sum (1, 1) becomes about (0.71, 0.71), and a radius of 3 puts the
  // start at (2.1, 2.1) from the centre.
  const glm::vec2 way = Projectile::Unit(veduzorude->Behaviour->GetDirToZerizazu(Position()) + glm::vec2(0, 1));
  Flash(glm::vec2(Position()) + way * radius, 0.3f);
}

void VeduzorudEhield::FlashShieldFromDown() { Flash(glm::vec2(Position()) + glm::vec2(0, -4), 0.2f); }

void VeduzorudEhield::Flash(glm::vec2 from, float seconds) {
  _sweep.Stop();
  Start(Sweep(from, seconds), _sweep);
}

engine::Sequence VeduzorudEhield::Sweep(glm::vec2 from, float seconds) {
  Fragments standing = FragmentsIn(FragmentState::SHIELD);
  // Leaving here also keeps the count from being zero in the division below.
  if (standing.empty()) co_return;
  for (const auto& fragment : standing) fragment->FadeIn(0.1f);
  // Nearest to the start first, so that the flash runs across the shield from there.
  std::ranges::stable_sort(standing, {},
                           [&](const auto& one) { return glm::distance(glm::vec2(one->Position()), from); });
  // The sweep's time is shared out: 0.3 seconds over 10 fragments gives 0.03 each. While the boss
  // is out the step is fixed, so the length then depends on the count alone.
  const float step = veduzorude->AnimatorInyector->IsOut() ? 0.01f : seconds / float(standing.size());
  for (const auto& fragment : standing) {
    fragment->Flash();
    co_await engine::Seconds(step);
  }
  co_await engine::Seconds(0.15f);
  for (const auto& fragment : standing)
    if (fragment->currentState == FragmentState::SHIELD)  // and not broken off or rebuilt meanwhile
      fragment->FadeOut(veduzorude->AnimatorInyector->IsOut() ? 0.05f : 0.4f);
}

// ---- being rebuilt

void VeduzorudEhield::StartToRecoverShield(float secondsRising, float secondsWait, float maxSecondsToTransform,
                                           float timeToPunchTransform, engine::Callback<> callback) {
  _recovery.Stop();
  Start(Recover(secondsRising, secondsWait, maxSecondsToTransform, timeToPunchTransform, callback), _recovery);
}

engine::Sequence VeduzorudEhield::Recover(float secondsRising, float secondsWait, float maxSecondsToTransform,
                                          float timeToPunchTransform, engine::Callback<> callback) {
  // Fragments rise one after another, each in an equal share of the time: 2 seconds for 20 of them
  // gives 0.1 each. Fragments that still stand are raised too.
  const float rising = secondsRising / float(shieldFragments.size());
  for (const auto& fragment : shieldFragments) {
    fragment->RaiseFromGround(glm::vec2(Position()) + glm::vec2(engine::Random::Range(-6, 6), 0), rising);
    co_await engine::Seconds(rising);
  }
  co_await engine::Seconds(secondsWait);
  for (const auto& fragment : shieldFragments)
    fragment->GoToShieldTransform(engine::Random::Range(0.1f, maxSecondsToTransform));
  // Covers the longest delay but not the flight after it. With a maximum of 1 second, a delay of
  // 0.8 and a flight of 0.5, a fragment lands at 1.3, when the slots are already swelling.
  co_await engine::Seconds(maxSecondsToTransform);
  SlowPunchShieldTransforms(timeToPunchTransform);
  // The swell runs on its own tweens; this wait matches their length, so the callback comes after
  // it.
  co_await engine::Seconds(timeToPunchTransform);
  callback();
}

void VeduzorudEhield::SlowPunchShieldTransforms(float totalTime) {
  constexpr float kSwell = 3;  // units
  for (const auto& slot : shieldFragmentTransforms) {
    // A swell still running is brought to its end first. Otherwise a place in mid-swell would be
    // read as the rest, and the slot would stay displaced.
    engine::Tween::Complete(*slot);
    const glm::vec3 rest = slot->LocalPosition();
    engine::TweenSequence punch(*slot);
    // Outward for four fifths of the time, then back faster: a slot resting at (3, 0) goes to (6,
    // 0) and returns.
    punch.Then(engine::TweenPart::MoveLocal(*slot, rest + Projectile::Unit(rest) * kSwell, totalTime * 0.8f,
                                            {.ease = engine::Ease::InOutCubic}));
    punch.Then(engine::TweenPart::MoveLocal(*slot, rest, totalTime * 0.2f, {.ease = engine::Ease::InCubic}));
    punch.Start();
  }
}

void VeduzorudEhield::InterruptShieldRecharge() {
  // Stopped before its end, the recovery does not reach its callback.
  _recovery.Stop();
  for (const auto& fragment : shieldFragments) fragment->FadeOut(kFragmentFade);
}
