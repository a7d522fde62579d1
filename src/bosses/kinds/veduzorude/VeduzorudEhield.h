#pragma once
#include <vector>

#include "engine/picture/Particles.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"

class MasterShaderEffects;
class Veduzorude;

// One piece of the shield. It is seen only while it flashes, breaks off or is rebuilt.
class VeduzorudeShieldFragment : public engine::Component {
  COMPONENT(VeduzorudeShieldFragment, engine::Component)
  enum class AMA_SHIELD_FRAGMENT_STATES { SHIELD, BROKEN, RISING };

  float timeToShieldTransform = 0.5f;  // authored: seconds of its flight back

  engine::Ref<engine::Object> shieldTransform;  // its slot
  engine::Ref<engine::SpriteRenderer> spr;
  AMA_SHIELD_FRAGMENT_STATES currentState = AMA_SHIELD_FRAGMENT_STATES::SHIELD;

  void FadeIn(float seconds) { Fade(1, seconds); }
  void FadeOut(float seconds) { Fade(0, seconds); }
  void SetAlpha(float a) { spr->colour.a = a; }
  void BlinkAlpha();
  void Flash();
  void ColorizeOut(float seconds);

  void BreakFromShield(glm::vec2 dir);
  void RaiseFromGround(glm::vec2 originPoint, float timeToRaise);
  void GoToShieldTransform(float delay);
  void OnReachedShield();
  void OnChargeInterrupted() { currentState = AMA_SHIELD_FRAGMENT_STATES::BROKEN; }

 protected:
  void Wake() override;

 private:
  void Fade(float alpha, float seconds, engine::Callback<> then = {});
  void LeaveSlot(AMA_SHIELD_FRAGMENT_STATES state);

  engine::Ref<MasterShaderEffects> _effects;
  engine::Tween _fade;
};

// "Veduzorude's shield" as it is seen (the name lacks an s, as VeduzorudEpike does): a ring of fragments that flashes
// when struck, sheds them, bursts and is rebuilt. The body keeps its points.
class VeduzorudEhield : public engine::Component {
  COMPONENT(VeduzorudEhield, engine::Component)
  // Authored.
  engine::Ref<engine::Particles> brokenFragmentParticles;
  float radius = 3;  // units from its centre at which a flash from the player begins
  std::vector<engine::Ref<engine::Object>> shieldFragmentTransforms;  // the slots
  int fragmentsToDestroy = 8;                                         // one by one, before it bursts

  engine::Ref<Veduzorude> veduzorude;
  std::vector<engine::Ref<VeduzorudeShieldFragment>> shieldFragments;

  void SetDamagePercentage(float percentage);  // the share of its points that is left; breaks at most one fragment
  void BreakShield();
  void Death();
  // Neither halts a recovery: it may run while the shield stands, when the boss changes its weapon.
  void FlashShieldFromZerizazu();
  void FlashShieldFromDown();
  void StartToRecoverShield(float secondsRising, float secondsWait, float maxSecondsToTransform,
                            float timeToPunchTransform, engine::Callback<> callback = {});
  void InterruptShieldRecharge();
  void ShakeWave() const;
  static void SetAlpha(engine::SpriteRenderer& renderer, float alpha) { renderer.colour.a = alpha; }

 protected:
  void Wake() override;

 private:
  using Fragments = std::vector<engine::Ref<VeduzorudeShieldFragment>>;

  Fragments FragmentsIn(VeduzorudeShieldFragment::AMA_SHIELD_FRAGMENT_STATES state) const;
  void DestroyFragment();
  void Emit(const glm::vec3& at, int count);
  void Flash(glm::vec2 from, float seconds);
  engine::Sequence Sweep(glm::vec2 from, float seconds);
  engine::Sequence Recover(float secondsRising, float secondsWait, float maxSecondsToTransform,
                           float timeToPunchTransform, engine::Callback<> callback);
  void SlowPunchShieldTransforms(float totalTime);

  engine::SequenceHandle _sweep, _recovery;
};
