#include "core/Core.h"
#include "core/PoolManager.h"
#include "levels/LevelManager.h"
#include "player/CheckTrap.h"
#include "player/Zerizazu.h"
#include "player/abilities/ThrowBack.h"

// Nothing lies below an abyss, so a player whom it does not kill is put back where he last stood safely.
class AbyssLifeline : public engine::Component {
  COMPONENT(AbyssLifeline, engine::Component)
  engine::Ref<engine::Object> arrivalEffect;  // authored: a template

 protected:
  void ContactEnter(engine::Collider& other) override {
    const auto* feet = other.Get<CheckTrap>();
    if (!feet || !feet->AvoidTrapDamage || feet->EntityOwner->Status.Dead) return;
    auto& player = other.Host().NeedAbove<Zerizazu>();
    if (player.ThrowBack->IsThrown) player.ThrowBack->StopCastThrow();
    player.Teleport(Core::LevelManager->LastSafePosition);
    player.Animator->Play("Air Dash");  // flung back up, he hangs in the air for a moment
    TakeFromPool(arrivalEffect, feet->EntityOwner->Position());
  }
};

DESCRIBE(AbyssLifeline, FIELDS(arrivalEffect))
