/*
 * Shows platforms and lets them crumble after a delay, with a change of colour as a warning. Each
 * platform runs its delay as a sequence that ends in HideAction. The fight manager counts time in
 * Tick, shows one group after another and at once gives each shown platform its Hide, so no later
 * call is needed to clear it. It can also hide a platform together with those that its targets
 * lead to.
 */
#include "world/platforms/AshPlatform.h"

#include <algorithm>

#include "effects/MasterShaderEffects.h"
#include "engine/scene/Time.h"

DESCRIBE(AshPlatform, CALLS(Show, Hide))

void AshPlatform::Wake() {
  AppearingPlatform::Wake();
  spriteEffects = Host().GetBelow<MasterShaderEffects>();
}

void AshPlatform::Begin() {
  AppearingPlatform::Begin();
  // With no change of state, HideAction plays no disappearing sound at the start.
  showing = false;
  HideAction();
}

void AshPlatform::Show() {
  if (spriteEffects) spriteEffects->DeactivateColorize();
  ShowAction();
}

void AshPlatform::Hide(float delay, float warningPercentage) {
  StopSequences();
  if (spriteEffects) spriteEffects->DeactivateColorize();
  Start(DeactivateAfterSeconds(delay, warningPercentage));
}

engine::Sequence AshPlatform::DeactivateAfterSeconds(float seconds, float warningPercentage) {
  // The warning comes once, in the first frame past the share: for 2 seconds and 0.8, just after
  // 1.6. With 0 seconds the loop is skipped, so nothing is divided by 0.
  bool warned = false;
  for (float counter = 0; counter < seconds;) {
    co_await engine::NextFrame();
    counter += engine::Time::delta;
    if (counter / seconds > warningPercentage && !std::exchange(warned, true)) DeactivationWarning();
  }
  HideAction();
}

void AshPlatform::DeactivationWarning() {
  if (spriteEffects) spriteEffects->TriggerColorizeLerp(0, 1, 1);
}

// ---- AshPlatformFightManager

DESCRIBE(AshPlatformFightManager::AshPlatformsByIndex, FIELDS(index, platform))
DESCRIBE(AshPlatformFightManager, FIELDS(heightLimit, heightLimitOn, platforms, timeBetweenIndexes, maxIndex,
                                         platformActivationTime) CALLS(Activate, Deactivate, ActivateAllWithIndex))

void AshPlatformFightManager::Activate() {
  if (maxIndex < 1) return engine::WarnOnce(Host().name + ": ash platforms need a maxIndex of 1 or more");
  currentCounter = 0;
  currentIndex = 0;
  activated = true;
}

void AshPlatformFightManager::Deactivate() {
  activated = false;
  for (const AshPlatformsByIndex& entry : platforms)
    if (entry.platform && entry.platform->showing) entry.platform->Hide(kLastSeconds, kWarningShare);
}

void AshPlatformFightManager::Tick() {
  if (activated) CheckIndex();
}

void AshPlatformFightManager::CheckIndex() {
  // Activate has the same check, but this method is public too, and the remainder below needs a
  // divisor above 0.
  if (maxIndex < 1) return;
  if (currentCounter < timeBetweenIndexes) {
    currentCounter += engine::Time::delta;
    return;
  }
  currentCounter = 0;
  currentIndex = (currentIndex + 1) % maxIndex;
  ActivateAllWithIndex(currentIndex);
}

void AshPlatformFightManager::ActivateAllWithIndex(int i) {
  for (const auto& [index, platform] : platforms) {
    if (index != i || !platform) continue;
    // For a manager at height 10 with a limit of 5, a platform at 14.9 appears and one at 15 does
    // not.
    if (heightLimitOn && platform->Position().y >= Position().y + heightLimit) continue;
    platform->Show();
    // Replaces a Hide still pending from an earlier round, so the platform gets its full time
    // again.
    platform->Hide(platformActivationTime, kWarningShare);
  }
}

void AshPlatformFightManager::DeactivateGroup(AshPlatform& a) {
  DeactivateRecursively(a);
  // Switches off this one object; the platforms reached through its targets are merely hidden.
  a.Host().SetActive(false);
}

void AshPlatformFightManager::DeactivateRecursively(AshPlatform& a) {
  std::vector<const AshPlatform*> seen;
  HideWithTargets(a, seen);
}

void AshPlatformFightManager::HideWithTargets(AshPlatform& a, std::vector<const AshPlatform*>& seen) {
  // Paths may meet or lead back to their start; a platform already seen ends the recursion.
  if (std::ranges::count(seen, &a)) return;
  seen.push_back(&a);
  for (const engine::Object* object : a.GetTargets()) {
    if (!object) break;
    if (auto* next = object->Get<AshPlatform>()) HideWithTargets(*next, seen);
  }
  a.Hide(0, kWarningShare);
}
