#pragma once
#include <optional>

#include "bosses/framework/SplinePointInfo.h"

// The places of Vododo's arena. A draw from a list without a fitting entry gives nothing.
class VododoBossFightPoints : public engine::Component {
  COMPONENT(VododoBossFightPoints, engine::Component)
  using Sides = std::vector<VODODO_FIGHT_SIDES>;

  // Authored.
  engine::Ref<engine::Object> wallSwordMask;  // hides the point of the sword while it sticks in the wall
  std::vector<SplinePointInfo> ceilingHangPoints, startDashPoint;
  std::vector<engine::Ref<engine::Object>> teleportPlungePoints;
  std::vector<engine::Ref<engine::Object>> spiralPoint;  // on the east wall, from where he tosses the sword
  SplinePointInfo spiralPointInfo;                       // the path of the tossed sword
  engine::Ref<engine::Object> roomCenter, swordWallPoint;

  engine::Object* GetDashPointTransform(const Sides& valid) const { return Draw(startDashPoint, valid); }
  engine::Object* GetHangTransform(const Sides& valid) const { return Draw(ceilingHangPoints, valid); }
  SplinePointInfo GetDashPointInfo(const engine::Object* t) const { return Find(startDashPoint, t); }
  SplinePointInfo GetHangPointInfo(const engine::Object* t) const { return Find(ceilingHangPoints, t); }
  std::optional<glm::vec3> GetTossPoint() const;
  engine::Object* GetTeleportPlungeTransform() const;
  glm::vec3 GetCenter() const { return roomCenter->Position(); }
  engine::Object& GetSwordWallPoint() const { return *swordWallPoint; }
  void ActivateWallMask(bool v) { wallSwordMask->SetActive(v); }

 private:
  static engine::Object* Draw(const std::vector<SplinePointInfo>& points, const Sides& valid);
  static SplinePointInfo Find(const std::vector<SplinePointInfo>& points, const engine::Object* t);
};
