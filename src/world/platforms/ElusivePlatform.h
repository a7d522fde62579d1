#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "world/Actionables.h"
#include "world/terrain/NoSafePosition.h"

class Entity;
class LayoutElement;

// A platform that gives way under whoever stands on it, and comes back. With an animator it plays "StepOver",
// "Collapse" and "Appear" with the sounds of its material tag; without one its LayoutElement fades out.
class ElusivePlatform : public engine::Component, public PlainActionable, public INoSafePosition {
  COMPONENT(ElusivePlatform, engine::Component)
  // Authored.
  engine::LayerMask TargetLayer;       // who makes it collapse
  engine::LayerMask GrabTriggerLayer;  // ledges of these layers that overlap it go and come with it
  float RemainTime = 2;                // seconds from the step to the collapse
  float RecoverTime = 2;               // seconds until it is back

  void Use() override;  // lets it collapse, unless it is already on its way

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void OnDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  static constexpr engine::AnimatorId _stepOverAnim = "StepOver", _collapseAnim = "Collapse", _appearAnim = "Appear";
  static constexpr float kFadeSeconds = 0.1f;
  static constexpr float kDeepestFoot = 0.1f;  // units below the surface that still count as standing on it

  std::vector<engine::Ref<engine::Collider>> GetGlimbLedes() const;
  void SetFxAudio();
  void PlayFxAudio(std::string_view suffix) const;
  bool OnScreen() const { return _spriteRenderer && _spriteRenderer->Visible(); }
  void EnableGrabColliders(bool enable);
  void SetLayoutAlpha(float alpha);
  void SpriteFadeIn();

  engine::Sequence DisappearDeco();
  engine::Sequence DisappearLayout();
  void Collapse();
  engine::Sequence AppearDeco();
  engine::Sequence AppearLayout();
  void Recover();

  std::string_view _materialFxPrefix;
  engine::Ref<engine::Collider> _collider;
  std::vector<engine::Ref<engine::Collider>> _grabColliders;
  engine::Ref<engine::Animator> _animator;
  engine::Ref<engine::SpriteRenderer> _spriteRenderer;
  engine::Ref<LayoutElement> _layoutElement;
  engine::Ref<Entity> _entityOnTop;
  bool _targetIsOnPlatform = false;
  bool _isTransitioning = false;  // a collapse or a return is under way
  bool _disappear = false;        // it has collapsed, and its return has not begun
};
