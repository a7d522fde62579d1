/*
 * Takes each hit through dodge, guard and life in that order, and keeps the shield's points apart
 * from the object that draws it. ActivateShield fills the points and starts guarding;
 * TakeShieldDamage lowers them, passes the share on to the drawn shield, and at zero bursts it and
 * ends guarding. OnAwake has to run first, because it finds the parts that the other methods use
 * and builds the shield.
 */
#include "bosses/kinds/veduzorude/Veduzorude.h"

#include "bosses/kinds/veduzorude/VeduzorudEhield.h"
#include "bosses/kinds/veduzorude/VeduzorudeAnimatorInyector.h"
#include "bosses/kinds/veduzorude/VeduzorudeArena.h"
#include "bosses/kinds/veduzorude/VeduzorudeAudio.h"
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "core/LogicManager.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/content/Copy.h"
#include "player/Zerizazu.h"

DESCRIBE(Veduzorude, FIELDS(shieldTemplate, shieldParent, shieldMaxHP))
DESCRIBE(VeduzorudeBalanceImporter)

Veduzorude::Veduzorude() {
  blinkSeconds = 0.07f;
  freezeTimeScale = 0.05f;
  freezeSeconds = 4;
}

void Veduzorude::OnAwake() {
  BossBody::OnAwake();
  Behaviour = Get<VeduzorudeBehaviour>();
  Audio = Get<VeduzorudeAudio>();
  GhostTrail = Host().GetBelow<GhostTrailGenerator>();
  AnimatorInyector = Host().GetBelow<VeduzorudeAnimatorInyector>();
  shield = engine::Copy(*shieldTemplate, shieldParent).GetBelow<VeduzorudEhield>();
  // Set before ActivateShield, whose flash reaches the boss's animator through this reference.
  shield->veduzorude = this;
  ActivateShield();
}

void Veduzorude::SetupFight(VEDUZORUDE_FIGHTS fightType) {
  using Weapon = VEDUZORUDE_WEAPON;
  using Colour = VEDUZORUDE_COLOR;
  // Indexed by the number of the fight, so the rows must keep the order of that enum. A number
  // past the end changes nothing.
  static constexpr std::pair<Weapon, Colour> kByFight[] = {{Weapon::LANCE, Colour::SKYBLUE},
                                                           {Weapon::AXE, Colour::RED},
                                                           {Weapon::SWORD, Colour::WHITE},
                                                           {Weapon::BOW, Colour::BLUE},
                                                           {Weapon::SWORD, Colour::DEDARI}};
  if (size_t(fightType) >= std::size(kByFight)) return;
  const auto [weapon, colour] = kByFight[size_t(fightType)];
  if (fightType == VEDUZORUDE_FIGHTS::DEDARI) IsDedari = true;
  Behaviour->SetWeapon(weapon);
  AnimatorInyector->SetVeduzorudeColor(colour);
}

void Veduzorude::SetDedariArena(::DedariArena& arena, glm::vec2 origin, bool onlySetBoundaries) {
  DedariArena = &arena;
  arena.SetDedariArena(*this, origin, onlySetBoundaries);
}

void Veduzorude::SetNextDedariArena(::DedariArena* arena) {
  // Without an argument the arena already held is used again; having neither is an error.
  if (arena) DedariArena = arena;
  if (!DedariArena) return engine::Error("No DedariArena!");
  DedariArena->SetNextArena(*this);
}

void Veduzorude::SetOrientation(EntityOrientation orientation, bool allowFlipRenderer, bool) {
  Status.Orientation = orientation;
  if (allowFlipRenderer) AnimatorInyector->Flip(orientation == EntityOrientation::Left);
}

void Veduzorude::EnablePhysics(bool) { engine::Error("Veduzorude::EnablePhysics is not implemented"); }

// ---- being hit

void Veduzorude::TakeHit(const Hit& hit) {
  if (Behaviour->DodgeHit(hit)) return;
  const Zerizazu* player = Core::Logic->Zerizazu;
  // Hits are ignored once the player has no life left, and a blocked one ends here without
  // touching the boss's life.
  if ((player && player->CurrentLife() <= 0) || Blocks(hit)) return;
  DamageFlash();
  Hit wound = hit;
  // Only the copy gets the killing sound; the behaviour below receives the hit as it came.
  if (WillDieByHit(hit)) wound.HitSoundId = finalHit;
  TakeWound(wound);
  // A killing hit causes no further reaction and no time freeze here.
  if (Status.Dead) return;
  Behaviour->Damage(hit);
  SleepTimeByHit(hit);
}

void Veduzorude::Guarded(const Hit& hit) {
  SleepTimeByHit(hit);
  TakeShieldDamage(hit);
}

void Veduzorude::Die() {
  shield->Death();
  BossBody::Die();
}

// ---- the shield's points

void Veduzorude::ActivateShield() {
  IsGuarding = true;
  shieldCurrentHP = shieldMaxHP;
  shield->FlashShieldFromDown();
}

void Veduzorude::TakeShieldDamage(const Hit& hit) {
  if (shieldCurrentHP <= 0) return;
  engine::Note("SHIELD takes " + std::to_string(hit.DamageAmount) + " damage");
  if (!AnimatorInyector->IsOut()) shield->FlashShieldFromZerizazu();
  const float shareBefore = shieldCurrentHP / shieldMaxHP;
  // The share from before this hit is passed, so the fragments lag one hit behind. With 100 points
  // and hits of 30, the first passes 1 and breaks nothing; the second passes 0.7 and breaks one.
  shield->SetDamagePercentage(shareBefore);
  shieldCurrentHP -= hit.DamageAmount;
  SleepTimeByHit(hit);
  if (shieldCurrentHP > 0) return Audio->PlayShield_AUDIO(shareBefore);

  // Damage beyond the last point is dropped, not carried over to the life.
  shieldCurrentHP = 0;
  BreakShield();
  if (IsDedari && Behaviour->currentWeapon == VEDUZORUDE_WEAPON::BOW) Behaviour->MoveBattleBoundsIfNeeded();
  Audio->PlayShieldDestroy_AUDIO();
}

void Veduzorude::BreakShield() {
  engine::Note("SHIELD BROKEN!!");
  shield->BreakShield();
  IsGuarding = false;
}

void Veduzorude::ForceBreakShield() {
  // A hit worth exactly the points left takes the ordinary path, with its burst and sound. With no
  // points left it does nothing.
  TakeShieldDamage({.DamageType = DamageType::Heavy, .DamageAmount = shieldCurrentHP});
}
