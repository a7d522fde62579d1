// The aura of the prayer that harvests tears.
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "inventory/ObjectEffect.h"
#include "player/Zerizazu.h"

// An aura that follows the player. That of the harvest is pooled.
class TearHarvestEffect : public PoolObject {
  COMPONENT(TearHarvestEffect, PoolObject)
  glm::vec2 Offset{0};  // authored; not while he crouches

  void Dispose() { Destroy(); }
  void OnObjectReuse() override { FollowPlayer(); }

 protected:
  void LateTick() override { FollowPlayer(); }

 private:
  void FollowPlayer() {
    if (const Zerizazu* player = Core::Logic->Zerizazu)
      SetPosition(player->Position() + glm::vec3(player->IsCrouched() ? glm::vec2(0) : Offset, 0));
  }
};
DESCRIBE(TearHarvestEffect, FIELDS(Offset) CALLS(Dispose))

// Keeps the player's aura, which leaves with him.
class LamentTearsHarvestPrayer : public engine::Component {
  COMPONENT(LamentTearsHarvestPrayer, engine::Component)
  engine::Ref<engine::Object> auraTemplate;  // authored

  void EnableEffect() { lamentEffect = TakeFromPool(auraTemplate, Core::Logic->Zerizazu->Position()); }
  void DisableEffect() {
    if (auto* aura = lamentEffect ? lamentEffect->GetBelow<TearHarvestEffect>() : nullptr) aura->Dispose();
  }

 protected:
  void Begin() override { PreparePoolOnce(auraTemplate, 1); }
  void OnDisable() override { DisableEffect(); }

 private:
  engine::Ref<engine::Object> lamentEffect;
};
DESCRIBE(LamentTearsHarvestPrayer, FIELDS(auraTemplate))

// Shows the aura for a fixed time. Triggers meanwhile don't renew it, and a removal doesn't shorten it.
class LamentTearsHarvestEffect : public ObjectEffect {
  COMPONENT(LamentTearsHarvestEffect, ObjectEffect)
  float Duration = 2;  // authored: seconds

  bool IsRunningEffect() const { return TearsHarvestPrayer && _aura.Running(); }

 protected:
  bool OnApplyEffect() override {
    if (IsRunningEffect()) return true;
    _aura.Stop();  // that of a player who is gone
    TearsHarvestPrayer = Player()->Host().GetBelow<LamentTearsHarvestPrayer>();
    if (TearsHarvestPrayer) Start(ShowAura(), _aura);
    return true;
  }

 private:
  engine::Sequence ShowAura() {
    engine::Note("LAMENT Effect Applied");
    TearsHarvestPrayer->EnableEffect();
    co_await engine::Seconds(Duration);
    if (TearsHarvestPrayer) TearsHarvestPrayer->DisableEffect();
    engine::Note("LAMENT Effect disable");
  }

  engine::Ref<LamentTearsHarvestPrayer> TearsHarvestPrayer;
  engine::SequenceHandle _aura;
};
DESCRIBE(LamentTearsHarvestEffect, FIELDS(Duration))
