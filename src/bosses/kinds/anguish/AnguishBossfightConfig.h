#pragma once
#include "bosses/framework/SplinePointInfo.h"
#include "core/PoolObject.h"

class BreakableObject;
class TriggerBasedTrap;

// The markers and the flame wall of the three anguishes' shaft. Its object rises with the camera.
class AnguishBossfightConfig : public engine::Component {
  COMPONENT(AnguishBossfightConfig, engine::Component)
  using Points = std::vector<engine::Ref<engine::Object>>;

  // Authored.
  SplinePointInfo maceSpline;
  Points beamPoints;                            // left, middle and right: where the merged master stands
  Points spearComboPointsL, spearComboPointsR;  // for the lance, the mace and the shield
  engine::Ref<engine::Object> flameWall;

  void ShowFlameWall() const;
  void HideFlameWall() const;
  engine::Object* GetRandomBeamPoint() const { return GetDifferentBeamTransform(nullptr); }
  engine::Object* GetDifferentBeamTransform(engine::Object* currentTransform) const;  // itself if there is no other
  const Points& GetSpearPoints() const;
  const SplinePointInfo& GetMaceSplineInfo() const { return maceSpline; }
};

// A spear that stays in the wall. Unless the player breaks it first, it shakes and bursts when the bodies merge.
class AnguishCrashedSpear : public PoolObject {
  COMPONENT(AnguishCrashedSpear, PoolObject)
  // Authored.
  engine::Ref<TriggerBasedTrap> trap;
  engine::Ref<BreakableObject> breakable;

  void OnObjectReuse() override;

 protected:
  void Begin() override;

 private:
  void OnUsed(TriggerBasedTrap&);
  void Break();

  bool _used = false;
};
