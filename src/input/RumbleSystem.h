#pragma once
#include <string>
#include <vector>

#include "core/util/Singleton.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"

// How the gamepad shakes: the strength of its two motors over the duration.
class RumbleData : public engine::DataAsset {
  DESCRIBED(RumbleData, engine::DataAsset)
  enum class RumbleType { All, Left, Rigth };

  float duration = 1;
  engine::Curve left, right;
  bool sameCurve = false;  // the right motor goes by the left one's curve, too
  bool loop = false;
  int loopCount = 0;  // how often it is repeated; 0: until it is stopped
  RumbleType type = RumbleType::All;

  void TestRummble();
  void StopRummble();
};

// Plays any number of rumbles at once. Their strengths add up, and they run on unscaled time.
class RumbleSystem : public SingletonSerialized<RumbleSystem> {
  COMPONENT(RumbleSystem, SingletonSerialized<RumbleSystem>)
  bool RumblesEnabled = true;  // as the player has set it; while it is off, rumbles wait

  void ApplyRumble(RumbleData& rumble);
  void StopRumble(std::string_view name);  // every copy of it
  void StopAllRumbles();
  std::vector<std::string> AppliedRumbles() const;  // by the names of their files
  bool IsRumbling() const;                          // the same as a yes or no, to be asked in every frame

 protected:
  void Tick() override;

 private:
  struct ActiveRumble {
    engine::Ref<RumbleData> rumble;
    float currentTime = 0;
    int currentLoop = 0;

    void Advance();
    bool Over() const { return !rumble || currentTime >= rumble->duration; }
  };
  void SendLevels(float left, float right);

  std::vector<ActiveRumble> activeRumbles;  // in the order in which they were started
  bool _shaking = false;                    // the motors were told to turn
};
