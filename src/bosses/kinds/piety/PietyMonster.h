#pragma once
#include "bosses/framework/BossBody.h"

class BossBodyBarrier;
class EntityRootMotion;
class EntityRumble;
class PietyAnimatorBridge;
class PietyMonsterAnimatorInyector;
class PietyMonsterBehaviour;
class PietyRootsManager;
class SmartPlatformCollider;
class StepDustSpawner;

// The walking giant of thorns. Its arena needs a "Bosses/piety-ground", from which its roots and bushes grow.
class PietyMonster : public BossBody {
  COMPONENT(PietyMonster, BossBody)
  enum class BossStatus { First, Second, Third, Forth, Fifth, Sixth };

  bool CanMove = false;  // its walk is playing, so Chase may push the stick
  BossStatus CurrentBossStatus = BossStatus::First;

  engine::Ref<PietyMonsterBehaviour> PietyBehaviour;
  engine::Ref<BossBodyBarrier> BodyBarrier;
  engine::Ref<EntityRootMotion> SpitingMouth;
  engine::Ref<PietyAnimatorBridge> AnimatorBridge;
  engine::Ref<StepDustSpawner> DustSpawner;
  engine::Ref<SmartPlatformCollider> Collider;
  engine::Ref<EntityRumble> Rumble;
  engine::Ref<::PietyRootsManager> PietyRootsManager;

  PietyMonsterAnimatorInyector& Driver() const;
  float LifeLeft() const { return Stats.Life.MissingRatio(); }  // from 1 down to 0
  bool FacesLeft() const { return Status.Orientation == EntityOrientation::Left; }

  void EnablePhysics(bool enable) override;  // its collider and its controller
  void EnablePiety(bool enable) { EnablePhysics(enable); }
  void EnableBehaviour(bool enable);

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
};

class PietyBalanceImporter : public BossBalanceImporter {
  COMPONENT(PietyBalanceImporter, BossBalanceImporter)
 protected:
  void ApplyLoadedStats() override;
};
