// What beads do beyond changing a stat. Each undoes its work on the player whom it was applied to: after a door there
// is a new one, and the inventory applies it again.
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/ObjectEffect_Stat.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/abilities/Dash.h"
#include "player/shots/CloisteredGemProjectileAttack.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/PenitenceManager.h"
#include "progression/Penitences.h"

// ---- flasks

// Life grows back after a flask.
class BloodPenitenceBeadEffect : public ObjectEffect {
  COMPONENT(BloodPenitenceBeadEffect, ObjectEffect)
  float regenFactorIncrease = 0;  // authored

 protected:
  bool OnApplyEffect() override {
    // Passes an amount to add, and removal passes its negative, so other contributions stay. The
    // two cancel out only if regenFactorIncrease is the same at both calls.
    Core::PenitenceManager->AddFlasksPassiveHealthRegen(regenFactorIncrease);
    return true;
  }
  void OnRemoveEffect() override { Core::PenitenceManager->AddFlasksPassiveHealthRegen(-regenFactorIncrease); }
};
DESCRIBE(BloodPenitenceBeadEffect, FIELDS(regenFactorIncrease))

// Flasks restore fervour instead of life.
class GuiltPenitenceBeadEffect : public ObjectEffect {
  COMPONENT(GuiltPenitenceBeadEffect, ObjectEffect)
 protected:
  bool OnApplyEffect() override {
    PenitenceManager::OnPenitenceChanged.Add(this, &GuiltPenitenceBeadEffect::OnPenitenceChanged);
    // The assignment yields true, which is also the method's result.
    return Core::PenitenceManager->UseFervourFlasks = true;
  }
  void OnRemoveEffect() override {
    PenitenceManager& penitences = *Core::PenitenceManager;
    PenitenceManager::OnPenitenceChanged.Remove(this, &GuiltPenitenceBeadEffect::OnPenitenceChanged);
    // Does not simply clear the flag: if the current penitence is a PenitencePE03, fervour flasks
    // stay on without the bead. With no current penitence the cast gives null and the flag becomes
    // false.
    penitences.UseFervourFlasks = dynamic_cast<PenitencePE03*>(penitences.GetCurrentPenitence()) != nullptr;
  }

 private:
  // A penitence that ends takes its own fervour flasks away.
  void OnPenitenceChanged(IPenitence*, const PenitenceManager::Penitences&) {
    Core::PenitenceManager->UseFervourFlasks = true;
  }
};
DESCRIBE(GuiltPenitenceBeadEffect)

// ---- quicker animations

class QuickHealingBeadEffect : public ObjectEffect {
  COMPONENT(QuickHealingBeadEffect, ObjectEffect)
  // Authored.
  float AnimatorSpeed = 1.1f;
  std::string SPEED_PARAM = "HEALING_SPEED_MULTIPLIER";

 protected:
  bool OnApplyEffect() override {
    SetSpeed(AnimatorSpeed);
    return true;
  }
  void OnRemoveEffect() override { SetSpeed(1); }

 private:
  void SetSpeed(float speed) const {
    // Sets a parameter of the animator and leaves its overall speed alone. Without a player
    // nothing is set, though OnApplyEffect still returns true.
    if (Player()) Player()->Animator->Set(engine::AnimatorId(SPEED_PARAM), speed);
  }
};
DESCRIBE(QuickHealingBeadEffect, FIELDS(AnimatorSpeed, SPEED_PARAM))

// Prayers are spoken faster.
class QuickAreaTransformBeadEffect : public ObjectEffect {
  COMPONENT(QuickAreaTransformBeadEffect, ObjectEffect)
  float AuraTransformAnimationSpeed = 1.5f;  // authored

 protected:
  bool OnApplyEffect() override {
    SetAuraTransformSpeed(AuraTransformAnimationSpeed);
    return true;
  }
  void OnRemoveEffect() override { SetAuraTransformSpeed(1); }

 private:
  static void SetAuraTransformSpeed(float animationSpeed) {
    // A negative authored speed is ignored and leaves the parameter as it was; 0 is accepted.
    if (animationSpeed >= 0 && Player()) Player()->Animator->Set("PRAYER_SPEED_MULTIPLIER", animationSpeed);
  }
};
DESCRIBE(QuickAreaTransformBeadEffect, FIELDS(AuraTransformAnimationSpeed))

// Speeds up one state of the player's animator. That state must put the speed back when it ends.
class HardLandingBeadEffect : public ObjectEffect_Stat {
  COMPONENT(HardLandingBeadEffect, ObjectEffect_Stat)
  // Authored.
  std::string AccAnimation;
  float AnimatorNormalizedSpeed = 1.25f;

 protected:
  bool OnApplyEffect() override {
    // Kept so that removal resets the same animator that was sped up, even if Player() has changed
    // by then.
    ZerizazuAnimator = Player()->Animator;
    _state = engine::AnimatorId(AccAnimation);
    return ObjectEffect_Stat::OnApplyEffect();
  }
  void OnUpdate() override {
    // This is the speed of the whole animator, set again at each update in which the state is
    // current. At 1.25 a clip of one second takes 0.8 seconds.
    if (ZerizazuAnimator && ZerizazuAnimator->IsName(_state)) ZerizazuAnimator->speed = AnimatorNormalizedSpeed;
  }
  void OnRemoveEffect() override {
    ObjectEffect_Stat::OnRemoveEffect();
    // Covers a bead that is removed in the middle of the state, when the state's own end has not
    // yet put the speed back.
    if (ZerizazuAnimator) ZerizazuAnimator->speed = 1;
  }

 private:
  engine::Ref<engine::Animator> ZerizazuAnimator;
  engine::AnimatorId _state;
};
DESCRIBE(HardLandingBeadEffect, FIELDS(AccAnimation, AnimatorNormalizedSpeed))

// ---- walking and fighting

// The player walks faster. It changes the setting that a dash, a sprint or mud returns to.
class IncreaseSpeedBeadEffect : public ObjectEffect {
  COMPONENT(IncreaseSpeedBeadEffect, ObjectEffect)
  Dash::MoveSetting BeadMoveSettings;  // authored

 protected:
  bool OnApplyEffect() override {
    _wearer = Player();
    // Must be read before WalkBy overwrites it, as it is what removal restores. For the same
    // reason the effect must be removed before it is applied to the same player again; otherwise
    // the bead's own setting would be saved as the default.
    DefaultMoveSettings = _wearer->Dash->DefaultMoveSetting;
    WalkBy(BeadMoveSettings);
    return true;
  }
  void OnRemoveEffect() override {
    if (_wearer) WalkBy(DefaultMoveSettings);
  }

 private:
  void WalkBy(const Dash::MoveSetting& setting) const {
    // The default serves later returns to walking, and Apply changes the controller at once. With
    // only the first, the player would keep his old pace until something applied the default.
    _wearer->Dash->DefaultMoveSetting = setting;
    setting.Apply(*_wearer->PlatformCharacterController);
  }

  engine::Ref<Zerizazu> _wearer;
  Dash::MoveSetting DefaultMoveSettings;
};
DESCRIBE(IncreaseSpeedBeadEffect, FIELDS(BeadMoveSettings))

// A parry also meets a blow from behind, and turns the player to it.
class BidirectionalParryBeadEffect : public ObjectEffect {
  COMPONENT(BidirectionalParryBeadEffect, ObjectEffect)
 protected:
  bool OnApplyEffect() override {
    _zerizazuSword = Player()->ZerizazuAttack->Sword();
    // Without a sword the effect still counts as applied, and the empty reference makes removal do
    // nothing.
    if (!_zerizazuSword) return true;
    _zerizazuSword->CheckParryEnemyDirection = false;
    _zerizazuSword->OnParry.Add(this, &Self::OnParry);
    return true;
  }
  void OnRemoveEffect() override {
    if (!_zerizazuSword) return;
    _zerizazuSword->CheckParryEnemyDirection = true;
    _zerizazuSword->OnParry.Remove(this, &Self::OnParry);
  }

 private:
  void OnParry(const engine::Value& param) {
    // The event carries a general value. One that holds no object reference, an empty one or
    // something other than an Enemy gives null here, and the player is not turned.
    const auto* parried = std::get_if<engine::Ref<engine::Described>>(&param);
    if (const auto* enemy = parried ? dynamic_cast<Enemy*>(parried->Get()) : nullptr)
      Player()->SetOrientationbyHit(enemy->Position());
  }

  engine::Ref<ZerizazuSword> _zerizazuSword;
};
DESCRIBE(BidirectionalParryBeadEffect)

// The next few strokes of the sword each send a shot after them.
class CloisteredGemBeadEffect : public ObjectEffect {
  COMPONENT(CloisteredGemBeadEffect, ObjectEffect)
  // Authored.
  int DamageAmount = 1;  // times the launcher's damage
  int MaxUses = 3;

 protected:
  bool OnApplyEffect() override {
    zerizazu = Player();
    projectileAttack = zerizazu->Host().GetBelow<CloisteredGemProjectileAttack>();
    if (projectileAttack) projectileAttack->SetEnabled(true);
    // Removing first keeps a single subscription if the effect is applied twice; with two, one
    // stroke would start two shots.
    zerizazu->AnimatorInyector->OnAttack.Remove(this, &Self::OnAttack);
    zerizazu->AnimatorInyector->OnAttack.Add(this, &Self::OnAttack);
    currentUses = 0;
    return true;
  }
  void OnRemoveEffect() override {
    if (zerizazu) zerizazu->AnimatorInyector->OnAttack.Remove(this, &Self::OnAttack);
    // Also cancels a shot that is still waiting: WaitAndShoot finds no launcher after its delay
    // and ends.
    projectileAttack = nullptr;
  }

 private:
  struct Aim {
    glm::vec2 direction, offset;
    glm::vec3 rotation;  // degrees
  };

  // Chooses the shot by pose, with crouching tested before the raised joystick. Side mirrors the
  // horizontal parts: crouched with a side of -1, the direction is (-1, -0.33), the offset (-2,
  // -0.33) and the rotation about z is 30 degrees.
  Aim CurrentAim() const {
    const float side = SignOf(zerizazu->Status.Orientation);
    if (zerizazu->IsCrouched()) return {{side, -0.33f}, {2 * side, -0.33f}, {0, 0, -30 * side}};
    // The tiny x keeps the sign of the facing in a direction that is otherwise straight up.
    if (zerizazu->PlatformCharacterInput->isJoystickUp)
      return {{0.001f * side, 1}, {0.3f * side, 2.5f}, {0, 180, -90 * side}};
    return {{side, 0}, {1.8f * side, 1.2f}, {0, 0, 0}};
  }

  void OnAttack() {
    // With MaxUses at 3 and three shots fired, the next stroke sends none; it resets the count and
    // removes the item's effects.
    if (currentUses < MaxUses) {
      // The aim is fixed at the stroke, so turning or standing up during the delay does not change
      // the shot. The sequence holds its own copy of it.
      Start(WaitAndShoot(CurrentAim()));
      return;
    }
    currentUses = 0;
    InvObj->RemoveAllObjectEffets();
  }

  engine::Sequence WaitAndShoot(Aim aim) {
    constexpr float kAfterTheStroke = 0.2f;
    co_await engine::Seconds(kAfterTheStroke);
    // Checked after the wait, because the player may have died or the effect been removed
    // meanwhile. The use is counted only past this point, so a cancelled shot costs none.
    if (!projectileAttack || zerizazu->Status.Dead) co_return;
    ++currentUses;
    projectileAttack->Shoot(aim.direction, aim.offset, aim.rotation, float(DamageAmount));
  }

  engine::Ref<Zerizazu> zerizazu;
  engine::Ref<CloisteredGemProjectileAttack> projectileAttack;
  int currentUses = 0;
};
DESCRIBE(CloisteredGemBeadEffect, FIELDS(DamageAmount, MaxUses))
