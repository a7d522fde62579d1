// The prayers that keep the player from harm: the dome and the halo.
#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "effects/SimpleVFX.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/tween/Tween.h"
#include "inventory/ObjectEffect_Stat.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/companions/HoveringSummon.h"
#include "player/items/ItemTemporalEffect.h"

// ---- the dome

// Sets a dome over the player's place; he is invulnerable while he stays under it. Its clip is as long as EffectTime.
class ProtectionDomeEffect : public ObjectEffect_Stat {
  COMPONENT(ProtectionDomeEffect, ObjectEffect_Stat)
  // Authored.
  engine::Ref<engine::Object> domeTemplate;
  std::string InstantiateProtectionDomeFx;
  float MaxDistanceFromDome = 2;  // units from its middle to his feet

 protected:
  void OnAwake() override {
    ObjectEffect_Stat::OnAwake();
    SpawnManager::OnPlayerSpawn.Add(this, &Self::OnPlayerSpawn);
  }

  bool OnApplyEffect() override {
    InstantiateProtectionDome();
    return ObjectEffect_Stat::OnApplyEffect();
  }

  void OnUpdate() override {
    Shelter(protectionDomeInstance && protectionDomeInstance->Active() &&
            glm::distance(glm::vec2(Player()->Position()), glm::vec2(protectionDomeInstance->Position())) <
                MaxDistanceFromDome);
  }

  void OnRemoveEffect() override {
    Shelter(false);
    ObjectEffect_Stat::OnRemoveEffect();
  }

 private:
  static constexpr glm::vec3 kAboveHim{0, 1.5f, 0};

  // Pools outlive levels, so the dome of the player before would still stand.
  void OnPlayerSpawn(Zerizazu*) {
    PreparePoolOnce(domeTemplate, 1);
    if (protectionDomeInstance) protectionDomeInstance->SetActive(false);
    _shelters = false;
  }

  void InstantiateProtectionDome() {
    protectionDomeInstance = TakeFromPool(domeTemplate, Player()->Position() + kAboveHim);
    if (!protectionDomeInstance) return;
    PlayFxSound(InstantiateProtectionDomeFx);
    const float longer = UsePrayerDurationAddition ? Player()->Stats.PrayerDurationAddition.Final() : 0;
    protectionDomeInstance->Need<SimpleVFX>().SetMaxTTL(EffectTime + longer);
    protectionDomeInstance->Need<engine::Animator>().speed = EffectTime / (EffectTime + longer);
  }

  void Shelter(bool inside) {
    if (std::exchange(_shelters, inside) != inside && Player()) Player()->DamageArea->Protect("DOME", inside);
  }

  engine::Ref<engine::Object> protectionDomeInstance;
  bool _shelters = false;
};
DESCRIBE(ProtectionDomeEffect, FIELDS(domeTemplate, InstantiateProtectionDomeFx, MaxDistanceFromDome))

// ---- the halo

// Flares up between the player and whoever strikes him in vain.
class ZerizazuGuardian : public engine::Component {
  COMPONENT(ZerizazuGuardian, engine::Component)
  engine::Ref<engine::SpriteRenderer> GuardianSpriteRenderer;  // authored; if empty, the one on its object

  engine::Ref<Zerizazu> Owner;
  bool IsTriggered = false;  // its animation is running

  void SetOrientation(const Hit& hit) {
    if (Owner && hit.AttackingEntity)
      GuardianSpriteRenderer->flipX = hit.AttackingEntity->Position().x <= Owner->Position().x;
  }
  void FadeIn() { FadeTo(1); }
  void FadeOut() { FadeTo(0); }

 protected:
  void OnEnable() override {
    if (!GuardianSpriteRenderer) GuardianSpriteRenderer = Get<engine::SpriteRenderer>();
    if (!Owner) Owner = Core::Logic->Zerizazu;
    FadeIn();
  }

 private:
  void FadeTo(float alpha) {
    constexpr float kSeconds = 0.1f;
    if (!GuardianSpriteRenderer) return;
    engine::Tween::Kill(*GuardianSpriteRenderer);
    engine::Tween::Alpha(*GuardianSpriteRenderer, alpha, kSeconds);
  }
};
DESCRIBE(ZerizazuGuardian, FIELDS(GuardianSpriteRenderer))

// The halo is switched off when this state is left.
class ZerizazuGuardianHaloProtectionBehaviour : public engine::StateBehaviour {
  DESCRIBED(ZerizazuGuardianHaloProtectionBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    if (!_zerizazuGuardian) _zerizazuGuardian = animator.Get<ZerizazuGuardian>();
    _zerizazuGuardian->IsTriggered = true;
    if (const Zerizazu* owner = _zerizazuGuardian->Owner) owner->Audio->Play("PrayerInvincibility");
  }
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    _zerizazuGuardian->IsTriggered = false;
    _zerizazuGuardian->FadeOut();
    animator.Host().SetActive(false);
  }

 private:
  engine::Ref<ZerizazuGuardian> _zerizazuGuardian;
};
DESCRIBE(ZerizazuGuardianHaloProtectionBehaviour)

// While InvulnerableEffect is applied, the prayer also protects the player's hurt box, and the halo is shown at each
// trigger of this effect, which are hits.
class ZerizazuGuardianEffect : public ObjectEffect {
  COMPONENT(ZerizazuGuardianEffect, ObjectEffect)
  // Authored.
  engine::Ref<engine::Object> haloTemplate;
  engine::Ref<engine::Object> auraTemplate;  // optional: seen around him for as long as he is protected
  engine::Ref<ItemTemporalEffect> InvulnerableEffect;
  float YOffset = 1;  // units above his feet

 protected:
  void OnStart() override {
    if (!InvulnerableEffect) engine::Error("Invulnerable effect must be set!");
  }

  bool OnApplyEffect() override {
    if (!Protected()) return false;
    InstantiateGuardian();
    Core::Logic->CameraShakeManager->Shake("SimpleHit");
    return false;
  }

  void Tick() override {
    Zerizazu* player = Protected();
    if (player == _owner) return;
    if (_owner) _owner->DamageArea->PrayerProtectionEnabled = false;
    if (player) player->DamageArea->PrayerProtectionEnabled = true;
    _owner = player;
    ShowAura(player);
  }

 private:
  Zerizazu* Protected() const {
    Zerizazu* wearer = InvulnerableEffect && InvulnerableEffect->IsApplied() ? InvulnerableEffect->Wearer() : nullptr;
    return wearer && !wearer->Status.Dead ? wearer : nullptr;  // a deep fall kills him all the same
  }

  void ShowAura(const Zerizazu* player) {
    if (player && !_aura && auraTemplate) _aura = &CopyForPlayer(*auraTemplate, player->Position());
    if (_aura) _aura->SetActive(player);
  }

  void InstantiateGuardian() {
    const glm::vec3 place = Player()->Position() + glm::vec3(0, YOffset, 0);
    if (!_zerizazuGuardian && haloTemplate)
      _zerizazuGuardian = CopyForPlayer(*haloTemplate, place).Get<ZerizazuGuardian>();
    if (!_zerizazuGuardian || _zerizazuGuardian->IsTriggered) return;
    _zerizazuGuardian->Host().SetActive(true);
    _zerizazuGuardian->SetOrientation(currentHit);
    _zerizazuGuardian->SetPosition(place);
  }

  engine::Ref<Zerizazu> _owner;  // whom it protects now
  engine::Ref<ZerizazuGuardian> _zerizazuGuardian;
  engine::Ref<engine::Object> _aura;
};
DESCRIBE(ZerizazuGuardianEffect, FIELDS(haloTemplate, auraTemplate, InvulnerableEffect, YOffset))
