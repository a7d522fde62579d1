#pragma once
#include "engine/scene/Object.h"
#include "persistence/PersistentObject.h"
#include "world/IActionable.h"

// An IActionable that only stores its lock: Use works whatever that says.
class PlainActionable : public IActionable {
 public:
  bool Locked() const override { return _locked; }
  void SetLocked(bool locked) override { _locked = locked; }

 private:
  bool _locked = false;
};

// Base of level objects whose whole state is one flag, saved as a BasicPersistence.
class TwoStateActionable : public PersistentObject, public PlainActionable {
  COMPONENT(TwoStateActionable, PersistentObject)
  bool persistState = false;  // authored: without it nothing is saved

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  virtual bool IsTriggered() const { return IsOpenOrActivated(); }
  virtual void RestoreState(bool triggered) = 0;
};

// Both skip the objects that are gone or have no IActionable.
void UseFirstActionables(std::span<const engine::Ref<engine::Object>> objects);  // the first component of each
void UseAllActionables(std::span<const engine::Ref<engine::Object>> objects);    // every component of each

// The side of a thing on which the player must stand to strike it. Level with it counts as LEFT.
enum class DamageableDirection { BOTH, RIGHT, LEFT };
bool PlayerStandsOn(DamageableDirection side, const glm::vec3& ofPosition);  // without a player only BOTH holds
