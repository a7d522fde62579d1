#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "entities/combat/Hit.h"
#include "map/SecretReveal.h"
#include "world/Actionables.h"

class ColorFlash;
class LayoutElement;

// Base of the two things that are worn down by hits and stay broken in the save; no rest brings them back.
class WornDownObject : public PersistentObject, public PlainActionable, public IDamageable {
  COMPONENT(WornDownObject, PersistentObject)
  using DAMAGEABLE_DIRECTION_LOCK = DamageableDirection;

  // Authored.
  std::vector<engine::Ref<engine::Object>> OnDestroy;  // every IActionable on them is used when it breaks
  float health = 0;
  float RemainTimeAfterHit = 2;  // seconds from the break until its collider goes
  DAMAGEABLE_DIRECTION_LOCK breakableFrom = DAMAGEABLE_DIRECTION_LOCK::BOTH;

  bool Destroyed() const { return destroyed; }
  void Use() override { Damage({.DamageAmount = 100}); }
  void SetColor(const engine::Colour& colour);  // of the layout element's sprite, opaque

  glm::vec3 GetPosition() const override { return Position(); }

 protected:
  void Wake() override;
  virtual void PlayBreakSound() = 0;
  engine::Sequence DestroyWall();
  void BecomeFloor();
  void HideLayout();
  void EnableCollider(bool enable);

  engine::Ref<ColorFlash> colorFlash;  // a BreakableWall flashes only in layoutMode
  bool destroyed = false;
  bool layoutMode = false;  // it is shown by a LayoutElement of the category Layout

 private:
  engine::Ref<LayoutElement> layoutElement;
  engine::Ref<engine::Collider> wallCollider;
};

// A wall that may hide a secret of the map. Its collider exists only while the player is on the side that can be
// struck.
class BreakableWall : public WornDownObject {
  COMPONENT(BreakableWall, WornDownObject)
  struct WallPersistenceData : PersistentData {
    DESCRIBED(WallPersistenceData, PersistentData)
    float Life = 0;
  };

  // Authored.
  SecretReveal Secret;
  bool AllowPlaySoundFx = true;
  std::string BreakWallFx;

  bool ZerizazuIsFacingDamageableDirection() const { return PlayerStandsOn(breakableFrom, Position()); }
  void Damage(Hit hit) override;
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void Tick() override;
  void PlayBreakSound() override;
};

// Shows its health to its animator, may count hits instead of damage, and tells level scripts how far it is gone.
class PersistentBreakableObject : public WornDownObject {
  COMPONENT(PersistentBreakableObject, WornDownObject)
  struct DamageEvent {
    RECORD(DamageEvent)
    std::string EventName;  // broadcast when the health has come down to TriggerValue
    int TriggerValue = 0;
  };
  struct BreakablePersistentData : PersistentData {
    DESCRIBED(BreakablePersistentData, PersistentData)
    float Life = 0;
  };

  // Authored.
  bool DamageByHits = false;  // each hit takes 1 health; only then are DamageEvents sent
  std::vector<DamageEvent> DamageEvents;
  std::string brokenStateName;  // played when it is found broken
  bool changeLayerOnDestroy = true;
  std::string hitFxSound, breakFxSound;
  engine::Ref<engine::Animator> animator;  // gets the number "HEALTH"

  void Damage(Hit hit) override;  // ignored from the wrong side, also when it comes from Use
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void Wake() override;
  void PlayBreakSound() override;
  virtual void SetDestroyedState();

 private:
  void HitReaction();
  void SendHealthToAnimator();
  void CheckDamageEvents(int currentLife) const;
  static void PlayFxSound(const std::string& path);
};
