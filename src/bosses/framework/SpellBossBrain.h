#pragma once
#include <array>

#include "bosses/framework/ClassicBossBrain.h"
#include "core/PoolClaim.h"
#include "enemies/framework/EnemyAnimatorInyector.h"

class AcceleratedProjectile;
class BossStraightProjectileAttack;

enum class PONTIFF_SPELLS { FIRE, LIGHTNING, TOXIC, MAGIC };

// What the caster and the giant share: spells with their signs, a pool of attacks for each phase, and combos.
// A kind's enumeration of attacks begins with COMBO_REST.
class SpellBossBrain : public ClassicBossBrain {
  COMPONENT(SpellBossBrain, ClassicBossBrain)
  // Authored.
  engine::Ref<BossStraightProjectileAttack> toxicProjectileLauncher, magicProjectileLauncher;
  engine::Ref<engine::Object> fireSign, lightningSign, toxicSign, magicSign;  // templates
  std::vector<std::string> comboMagicA, comboMagicB;  // A is due when the second phase begins, B when the last does

  engine::Event<SpellBossBrain&> OnActionFinished;

  void LaunchRandomAction();
  void LaunchAction(int attack);  // one that the kind has not added starts nothing
  void ActionFinished();
  void IssueCombo(const std::vector<std::string>& combo);
  virtual void CancelCombo();
  bool IsComboDue() const { return _dueCombo != nullptr; }
  void IssueDueCombo();
  void SetPool(const std::vector<std::string>& attacks);  // until the next phase

  void Shake();
  glm::vec2 GetDirToZerizazu(glm::vec2 from) const { return glm::vec2(PlayerPosition()) - from; }
  void Idle() override {}
  void StopMovement() override {}

 protected:
  static constexpr int kComboRest = 0;
  static constexpr float kCastSeconds = 1;  // from the start of a spell to its first effect
  static constexpr int kBouncebackDamage = 4;

  virtual std::vector<int> Candidates() = 0;  // what is left of the pool for the next draw
  virtual void OnComboMode(bool /*on*/) {}

  engine::Sequence WaitingPeriod(float seconds) override;
  float DrawWait() override { return restSeconds; }
  void OnPhaseBegins(int phase) override;

  void StartAttackAction();
  void ClaimSigns(int copies);
  engine::Object* PlaceSign(PONTIFF_SPELLS spell, glm::vec2 point) const;
  AcceleratedProjectile* ShootToxicOrb(glm::vec2 from, float acceleration);  // at the player; null without a pool
  static void RemoveFirst(std::vector<int>& attacks, std::optional<int> attack);

  std::vector<int> currentlyAvailableAttacks;
  float restSeconds = 0;  // the next waiting period; the intro and each attack set it

 private:
  std::optional<int> GetNewAttack();
  std::array<engine::Object*, 4> Signs() const { return {fireSign, lightningSign, toxicSign, magicSign}; }

  int _comboActionsRemaining = 0;
  const std::vector<std::string>* _dueCombo = nullptr;
  std::array<PoolClaim, 4> _signs;
};

// The shakes that the clips of both ask for.
class SpellBossAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(SpellBossAnimatorInyector, EnemyAnimatorInyector)
  void AnimationEvent_LightScreenShake();
  void AnimationEvent_HeavyScreenShake();
};
