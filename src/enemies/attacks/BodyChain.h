#pragma once
#include <vector>

#include "engine/picture/SpriteRenderer.h"
#include "engine/tween/Tween.h"

// A segment of a BodyChainMaster's chain. Its first child is the point that the next link follows, its second the
// point that the link before it follows when the chain runs backwards.
class BodyChainLink : public engine::Component {
  COMPONENT(BodyChainLink, engine::Component)
  // Authored.
  engine::Ref<engine::Object> targetLink, previousLink;  // what it follows, forwards and backwards; see AssignLinks
  float distance = 1;                                    // units that it keeps from that point
  bool fixedPoint = false, fixedRotation = false;
  float secAnimationDuration = 1;   // seconds for one way of its sprite's wobble
  float secAnimationAmplitude = 1;  // units
  float syncOffset = 0;             // seconds before the wobble starts

  engine::Ref<engine::SpriteRenderer> spr;

  void Freeze(bool state) { fixedPoint = fixedRotation = state; }
  void FlipSprite(bool flip) { spr->flipY = flip; }
  float DistanceToPoint() const;
  void UpdateChainLink() { Follow(*targetLink, 0, 1); }
  void UpdateBackwardsChainLink() { Follow(*previousLink, 180, 0.9f); }

 protected:
  void Wake() override { spr = Host().GetBelow<engine::SpriteRenderer>(); }
  void Tick() override;

 private:
  void Follow(const engine::Object& point, float extraDegrees, float shareOfDistance);

  bool animationStarted = false;
  float animationCounter = 0;
};

// On a head that drags a row of links: a worm, its tails, an angel's chain. The links are the head's siblings, and the
// first of them follows the head's first child.
class BodyChainMaster : public engine::Component {
  COMPONENT(BodyChainMaster, engine::Component)
  enum class CHAIN_UPDATE_MODES { NORMAL, BACKWARDS };  // the head leads, or the last link does

  // Authored.
  std::vector<engine::Ref<BodyChainLink>> links;
  CHAIN_UPDATE_MODES chainMode = CHAIN_UPDATE_MODES::NORMAL;
  float secAnimationDuration = 3, secAnimationAmplitude = 0.5f;  // the wobble of the head's sprite
  float secAnimationStep = 0.2f;                                 // seconds by which each link wobbles later
  float maxAttackDistance = 10;                                  // units
  float attackDuration = 1.4f;                                   // seconds, out and back
  engine::Ref<engine::SpriteRenderer> spr;
  engine::Ref<engine::Object> explosionFX;

  bool IsAttacking = false;

  // Draws back, calls `callback`, and thrusts at the player's position plus `offset`.
  void SnakeAttack(glm::vec2 offset, engine::Callback<> callback = {}) { Start(Strike(offset, callback)); }
  void Repullo();  // ends the strike, and throws the head away from the player
  void InterruptActions();
  void ForceStopAttack() { InterruptActions(); }
  float GetMaxRange() const;

  engine::Tween MoveWithEase(glm::vec2 targetPoint, float duration, engine::Ease easingCurve,
                             engine::Callback<> callback = {});
  void LookAtTarget(glm::vec2 point, float rotationSpeedFactor);  // call it in every frame
  void AffixBody(bool affix, int affixIndex) { links.at(affixIndex)->fixedPoint = affix; }
  void StartBob();
  void EndBob() { engine::Tween::Kill(Host()); }

  void FlipSprite(bool flip) { spr->flipY = flip; }
  void FlipAllSprites(bool flip);
  void LookRight() { FlipAllSprites(false); }
  void LookLeft() { FlipAllSprites(true); }

  void StartDeathSequence();  // head and links burst one by one, and are destroyed
  void DestroyAll();
  void AssignLinks();  // called at waking, unless the template has wired them

 protected:
  void Wake() override;
  void Begin() override;
  void LateTick() override;  // after tweens, followers and carriers have moved its ends

 private:
  void UpdateChain();
  void UpdateFixedPoint();
  void UpdateBackwardsChain();
  engine::Sequence Strike(glm::vec2 offset, engine::Callback<> callback);
  engine::Sequence BurstOneByOne();
  void Burst(engine::Object& segment) const;
};
