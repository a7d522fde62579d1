#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/tween/Tween.h"

class Zerizazu;

// A pooled mine that drifts sideways and bobs up and down. It explodes on the player, even while he dashes, or when its
// time is up; he can strike it down. A reused one keeps what is left of its Life.
class RangedMine : public Weapon, public IDamageable, public IDirectAttack {
  COMPONENT(RangedMine, Weapon)
  // Authored.
  std::string HitSound, DestroyedSound;
  engine::Ref<engine::Object> TargetPositionAfterSpawn;  // its local position is the hop that the mine appears with
  bool CreatesLinkEffect = false;
  engine::Ref<engine::SpriteRenderer> EffectRenderer;  // the thread to PriorMine
  glm::vec2 MinMaxHorSpeed{0};                         // units a second, drawn anew each second
  float VerMovementTime = 1;                           // seconds from the lowest point to the highest
  float MaxRelativeHeight = 2, MinRelativeHeight = -2;
  float Life = 1, DamageAmount = 0;
  float MaxLifeTime = 20;  // seconds

  engine::Ref<engine::Collider> Collider;
  engine::Ref<engine::Animator> Animator;
  engine::Ref<::AttackArea> AttackArea;
  engine::Ref<RangedMine> PriorMine, NextMine;
  bool GotDestroyed = false;  // by the player; one that exploded was not

  // Takes one from the template's pool, turned by -90 degrees. Null if there is none to be had.
  static RangedMine* Lay(engine::Object* mineTemplate, const glm::vec3& position, int poolSize);
  static void Chain(const std::vector<engine::Ref<RangedMine>>& mines);  // links each to the one before it
  void SetPriorMine(RangedMine* mine);                                   // ignores null

  void Attack(Hit hit) override;
  void OnHit(Hit) override {}
  void CreateHit() override {}
  void SetDamage(int damage) override { DamageAmount = mineHit.DamageAmount = float(damage); }

  void Damage(Hit hit) override;
  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void OnAwake() override;
  void OnEnable() override;
  void OnStart() override;
  void OnUpdate() override;
  void ContactEnter(engine::Collider& other) override;
  engine::LayerMask ContactLayers() const override { return engine::LayerMask::Named("Zerizazu"); }

 private:
  engine::Sequence Hop();
  void ShowLink();
  void Drift();
  void Bob();
  void ForcedAttackToTarget(Zerizazu& player);
  void ExplodeMine();
  void DestroyMine();

  Hit mineHit;
  bool startTweenDone = false;
  engine::Tween horTween, verTween;
  float initialHeight = 0, currentLifeTime = 0;
};

// For the two last states of a mine's graph: switches the animator's object off.
class VodoDizuvMineDestroyBehaviour : public engine::StateBehaviour {
  DESCRIBED(VodoDizuvMineDestroyBehaviour, engine::StateBehaviour)
  enum class MineState { EXPLODING, BEING_DESTROYED };

  // Authored.
  MineState State = MineState::EXPLODING;
  engine::Ref<engine::Object> ExplosionGO;  // a template

  bool ShowExplosionGO() const { return State == MineState::EXPLODING; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
};
