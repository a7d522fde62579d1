#pragma once
#include "engine/math/Curve.h"
#include "engine/sound/Sound.h"
#include "world/Actionables.h"
#include "world/mechanisms/DestinationMarker.h"

// A bridge that falls into place when it is used, and stays there.
class DestroyableBridge : public PersistentObject, public PlainActionable {
  COMPONENT(DestroyableBridge, PersistentObject)
  struct DestroyableBridgePersistenceData : PersistentData {
    DESCRIBED(DestroyableBridgePersistenceData, PersistentData)
    bool used = false;
  };

  // Authored.
  engine::Ref<engine::Object> Destination;  // where, and how turned, childBridge comes to lie
  float interpolationSeconds = 0.5f;
  engine::Curve translationCurve = engine::Curve::Linear(), rotationCurve = engine::Curve::Linear();
  engine::Ref<engine::Object> childBridge;  // the piece that falls; its collider is switched on then
  std::string bridgeFallingSound;

  void Use() override;
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;

 protected:
  void Gone() override;

 private:
  void Fall(float seconds);

  engine::EventInstance _audioInstance;
  bool alreadyUsed = false;
};

class DestroyableBridgeDestination : public DestinationMarker {
  COMPONENT(DestroyableBridgeDestination, DestinationMarker)
};
