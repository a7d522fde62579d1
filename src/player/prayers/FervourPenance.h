#pragma once
#include "core/Core.h"
#include "entities/Ability.h"

// Holding the button for shots on the ground trades life and tears for fervour.
class FervourPenance : public Ability {
  COMPONENT(FervourPenance, Ability)
  // Authored.
  float BasePurgeConsumption = 0;   // tears
  float PurgeCostScaleByLevel = 0;  // the share of them that each sword grade adds
  float MinLifeConsumption = 0, FervourRestored = 0;
  std::string EventFired, FervourPenanceFx;

  static inline Core::SimpleEvent OnPenanceStart;

  bool CanDoPenanceForFervour() const;
  float GetPurgeCost() const;
  void DrainResources();
  void RestoreFervour(float fervour);

 protected:
  void OnUpdate() override;
  void OnCastStart() override;
  void OnCastEnd(float castingTime) override;
  void OnDisable() override;

 private:
  static constexpr float kShortPressSeconds = 0.5f;
  static constexpr engine::AnimatorId _fervourPenanceAnim = "FervourPenance";

  void AllowShots(bool allowed);
  bool IsButtonTaken() const;

  bool _releaseTriggerButton = true;  // the button was let go since the last attempt
  bool _disabledAbilities = false;    // it has switched the shots off
  bool _buttonIsTaken = false;        // by a screen, a ladder or a ledge, as of the last update
};
