/*
 * Shows dust on the player and leaves a separate copy at the wall. TriggerDust turns and plays the
 * player's own animators, then PlaceDust reuses a waiting copy or makes one. When the copy's state
 * ends, WallClimbDustBehaviour stores it again and OnDustStore is raised.
 */
#include "player/effects/WallClimbDust.h"

#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "player/Zerizazu.h"

DESCRIBE(WallClimbDust, FIELDS(WallClimbDustAnimators, SpriteRenderers, WallClimbDustPrefab))
DESCRIBE(WallClimbDustBehaviour)

void WallClimbDust::OnUpdate() {
  const bool inTheAir = !EntityOwner->Status.IsGrounded;
  // Switches the animators only when the answer changes. The flag starts as true, so a player who
  // begins on the ground has them turned off at the first update.
  if (std::exchange(_enableAnimators, inTheAir) == inTheAir) return;
  for (engine::Animator* animator : WallClimbDustAnimators)
    if (animator) animator->SetEnabled(inTheAir);
}

void WallClimbDust::TriggerDust() {
  if (!EntityOwner) return;
  const bool mirrored = EntityOwner->Status.Orientation == EntityOrientation::Left;
  for (engine::SpriteRenderer* renderer : SpriteRenderers)
    if (renderer) renderer->flipX = mirrored;
  for (engine::Animator* animator : WallClimbDustAnimators)
    if (animator) animator->Play("WallClimbEffect", 0);
  if (WallClimbDustPrefab) PlaceDust(mirrored);
}

void WallClimbDust::PlaceDust(bool mirrored) {
  // Lost copies are dropped before the list is tested, since back() below must give a live object.
  std::erase_if(_climbDustList, [](const auto& dust) { return !dust; });  // some left with their level
  engine::Object* dust = nullptr;
  if (_climbDustList.empty()) {
    dust = &engine::Copy(*WallClimbDustPrefab, EntityOwner->Position());
  } else {
    dust = _climbDustList.back();
    _climbDustList.pop_back();
    dust->SetPosition(EntityOwner->Position());
    dust->SetActive(true);
  }
  if (auto* renderer = dust->Get<engine::SpriteRenderer>()) renderer->flipX = mirrored;
}

void WallClimbDust::StoreClimbDust(engine::Object& cd) {
  // A copy listed twice could be handed out for two walls at once, so a repeated call is ignored
  // and raises no event.
  if (std::ranges::any_of(_climbDustList, [&](const auto& dust) { return dust == &cd; })) return;
  _climbDustList.push_back(&cd);
  cd.SetActive(false);
  OnDustStore();
}

void WallClimbDustBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (auto* dust = player ? player->Host().GetBelow<WallClimbDust>(engine::Search::All) : nullptr)
    dust->StoreClimbDust(animator.Host());
}
