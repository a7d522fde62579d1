#pragma once
#include "engine/base/Event.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"
#include "engine/math/Spline.h"

class ZadudIdevRosaryBead;

inline constexpr std::string_view DEACTIVATED_ROSARY_PATTERN = "EMPTY";

enum class ROSARY_BEAD_TYPE { BEAM, PROJECTILE };

// A sector, in degrees from 0 to 360 against the clock from the right. One that wraps is written as two.
struct ZadudIdevRosaryAngles {
  RECORD(ZadudIdevRosaryAngles)
  float startAngle = 0, endAngle = 0;
};

struct ZadudIdevRosaryPattern {
  RECORD(ZadudIdevRosaryPattern)
  std::string ID;
  float activeTime = 0;                               // seconds; with 0 it never ends
  float maxSpeed = 0;                                 // laps a second; the sign is the direction
  float radiusOffset = 0;                             // units by which the beads leave the curve
  std::vector<ZadudIdevRosaryAngles> activeSections;  // in which a bead fires
  ROSARY_BEAD_TYPE beadType = ROSARY_BEAD_TYPE::BEAM;
  float projectileSpeed = 0, projectileFireRate = 0;  // units a second, and seconds between two shots
  float beamWarningTime = 0;                          // seconds
};

class ZadudIdevRosaryScriptablePattern : public engine::DataAsset {
  DESCRIBED(ZadudIdevRosaryScriptablePattern, engine::DataAsset)
  std::vector<ZadudIdevRosaryPattern> patterns;

  const ZadudIdevRosaryPattern& GetPattern(std::string_view ID) const;  // an empty one for an unknown ID
};

// The ring of beads that runs around a hand. It plays one pattern at a time, and then returns to "EMPTY".
class ZadudIdevRosaryManager : public engine::Component {
  COMPONENT(ZadudIdevRosaryManager, engine::Component)
  // Authored.
  engine::Ref<engine::Spline> spline;  // closed
  engine::Ref<engine::Object> center, beadTemplate;
  engine::Ref<ZadudIdevRosaryScriptablePattern> patternDatabase;
  float speed = 0, radiusOffset = 0;  // at first; then they ease to those of each pattern
  int maxBeads = 8;
  float smoothTime = 1.5f;  // seconds
  engine::Curve smoothCurve = engine::Curve::Smooth();
  engine::Ref<engine::Object> rechargeFX;  // shown only if somebody has made its pool

  engine::Event<ZadudIdevRosaryManager&> OnPatternEnded;
  engine::Event<> OnAllBeadsDestroyedEvent;

  float updateCounter = 0;  // how far the ring has run, in laps
  std::vector<engine::Ref<ZadudIdevRosaryBead>> beads;
  bool isRecharging = false;  // unused so far

  const std::string& CurrentPattern() const { return _currentPattern; }
  void SetPatternFromDatabase(std::string_view id);
  void EndPattern();
  void Clear() { EndPattern(); }

  void RegenerateAllBeads();
  void Recharge();  // regenerates one bead a second
  void HideBeads();
  void ShowBeads();
  void DestroyAllBeads();
  bool AllBeadsDestroyed() const;
  void OnBeadDestroyed(ZadudIdevRosaryBead&);
  void OnAllBeadsDestroyed() { OnAllBeadsDestroyedEvent(); }

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;

 private:
  void Smooth();
  void PlaceBeads();
  void RunTimer();
  engine::Sequence RegenerateInTurn();

  float _currentTimer = 0;
  std::string _currentPattern;
  float _targetSpeed = 0, _targetRadius = 0;
  float _lastRadius = 0, _lastSpeed = 0;  // as of the last smoothing that ran to its end
  float _smoothChangeCounter = 0;
};
