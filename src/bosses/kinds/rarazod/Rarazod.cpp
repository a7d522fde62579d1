/*
 * Ties her body to its sibling components on awake, mirrors the fire's sprite together with the
 * body, and hands a hit that reaches React to the behaviour, where the phases are decided.
 */
#include "bosses/kinds/rarazod/Rarazod.h"

#include "bosses/kinds/rarazod/RarazodBehaviour.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "engine/physics/Collider.h"

DESCRIBE(Rarazod, FIELDS(spriteRendererVfx))
DESCRIBE(RarazodMeleeAttack)

Rarazod::Rarazod() {
  blinkSeconds = 0.07f;
  freezeTimeScale = 0.05f;
  freezeSeconds = 4;
}

void Rarazod::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<RarazodBehaviour>();
  AnimatorInyector = Host().GetBelow<RarazodAnimatorInyector>();
  Audio = Get<RarazodAudio>();
  spriteRenderer = SpriteRenderer;
}

void Rarazod::SetOrientation(EntityOrientation orientation, bool allowFlipRenderer, bool searchForRenderer) {
  BossBody::SetOrientation(orientation, allowFlipRenderer, searchForRenderer);
  if (allowFlipRenderer) spriteRendererVfx->flipX = orientation == EntityOrientation::Left;
}

// The hurt box's collider is itself the flag, so whatever DoActivateCollisions switches also
// decides this answer.
bool Rarazod::IsCurrentlyDamageable() const { return DamageArea->DamageAreaCollider()->Enabled(); }

void Rarazod::React(const Hit& hit) { Behaviour->Damage(hit); }
