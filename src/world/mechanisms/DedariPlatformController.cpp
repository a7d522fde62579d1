/*
 * Writes one flag to a whole set of animators, which is settled on waking: an authored list is
 * kept as it is, and only an empty one is filled from the objects below.
 */
#include "world/mechanisms/DedariPlatformController.h"

DESCRIBE(DedariPlatformController, FIELDS(animators) CALLS(ShowAllPlatforms, HideAllPlatforms))

void DedariPlatformController::Wake() {
  if (animators.empty()) GetChildrenAnimators();
}

void DedariPlatformController::GetChildrenAnimators() {
  const std::vector<engine::Animator*> found = Host().GetAllBelow<engine::Animator>(engine::Search::All);
  animators.assign(found.begin(), found.end());
}

void DedariPlatformController::SetHidden(bool hidden) {
  for (const auto& animator : animators) animator->Set("HIDDEN", hidden);
}
