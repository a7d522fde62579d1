/*
 * Places pooled beams of light for the saint and lets each of them strike. The casting arm passes
 * its calls on to the boss's beam manager, which takes a beam from the pool at one place or lays
 * out a drawn pattern, beam after beam. A beam finds its owner when it is taken out without one,
 * strikes when FireAttack is called, and goes back when its firing state ends.
 */
#include "bosses/kinds/saint/VozevudodDivineBeam.h"

#include "audio/FMODAudioManager.h"
#include "bosses/kinds/saint/VozevudodSaintBoss.h"
#include "core/PoolManager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "entities/combat/AttackArea.h"

DESCRIBE(VozevudodDivineBeam, FIELDS(DivineBeamFx, DivineBeamHitFx) CALLS(FireAttack))
DESCRIBE(DivineBeamFiringBehaviour)
DESCRIBE(DivineBeamOrigin)
DESCRIBE(BsDivineBeamManager, FIELDS(DivineBeam))
DESCRIBE(VozevudodSaintCastArm, FIELDS(Owner) CALLS(CastBeams))

// ---- one beam

void VozevudodDivineBeam::OnObjectReuse() {
  Weapon::OnObjectReuse();
  if (!WeaponOwner) ServeSaint();
  Core::Audio->PlaySfx(DivineBeamFx);
}

// Once in each fight: the pool outlives the saint, and the next one may be stronger.
void VozevudodDivineBeam::ServeSaint() {
  constexpr float kShareOfStrength = 0.8f;
  // The head has to be in the scene by now, since its strength is read below. The damage is fixed
  // here: a strength of 50 gives 40, and a later change of strength does not reach this beam.
  WeaponOwner = engine::Scene::FindAny<VozevudodSaintHead>();
  for (const auto& area : AttackAreas) area->Entity = WeaponOwner;
  _beamHit = {.HitSoundId = DivineBeamHitFx,
              .AttackingEntity = &Host(),
              .Unnavoidable = true,
              .DamageAmount = WeaponOwner->Stats.Strength.Final() * kShareOfStrength};
}

void VozevudodDivineBeam::Attack(Hit hit) {
  // The targets are gathered at the moment of the strike, so the hit goes to those who stand in
  // the light now.
  GetDamageableEntities();
  AttackDamageableEntities(hit);
}

void DivineBeamFiringBehaviour::OnStateExit(engine::Animator& animator, const engine::StateInfo&) {
  animator.Need<VozevudodDivineBeam>().Dispose();
}

// ---- patterns

void DivineBeamOrigin::Begin() {
  // Measured once, so patterns do not follow a box that moves later.
  const engine::Rect box = Need<engine::BoxCollider>().WorldBounds();
  OriginPosition = {box.Centre().x, box.low.y};
}

void BsDivineBeamManager::Begin() {
  constexpr int kBeams = 10;
  // The member has the same name as its type, so the type needs the leading colons.
  DivineBeamOrigin = Host().GetBelow<::DivineBeamOrigin>();
  // The fullest pattern, the third row, has nine beams.
  _beams.Claim(DivineBeam, kBeams);
}

void BsDivineBeamManager::GenerateDivineBeamPositions() {
  // A beam takes two units, and a gap one.
  static constexpr char CustomCellDrawing[BeamsPatternRows][BeamsPatternColumns + 1] = {".X..X..X...X..X..X.",  //
                                                                                        "...X..X..X..X..X...",  //
                                                                                        "XXX.....XXX.....XXX",  //
                                                                                        "...XXX...X...XXX..."};
  _divineBeamPositions.clear();
  glm::vec2 place = DivineBeamOrigin->OriginPosition;
  // The view ends at the terminator, for which each row has its extra column. The first row puts
  // its beams 1, 5, 9, 14, 18 and 22 units to the right of the origin.
  for (const char cell : std::string_view(CustomCellDrawing[engine::Random::Range(0, BeamsPatternRows)])) {
    if (cell == 'X') _divineBeamPositions.push_back(place);
    place.x += cell == 'X' ? 2 : 1;
  }
}

void BsDivineBeamManager::InstantiateDivineBeams() {
  // Has to come first: PlacePattern walks through _divineBeamPositions, which is cleared and
  // refilled next.
  _placing.Stop();
  GenerateDivineBeamPositions();
  // The beams of a pattern come down in random order.
  engine::Random::Shuffle(_divineBeamPositions);
  Start(PlacePattern(), _placing);
}

engine::Sequence BsDivineBeamManager::PlacePattern() {
  constexpr float kSecondsApart = 0.2f;
  for (const glm::vec2 place : _divineBeamPositions) {
    InstantiateSingleBeam(place);
    co_await engine::Seconds(kSecondsApart);
  }
}

void BsDivineBeamManager::InstantiateSingleBeam(glm::vec2 pos) {
  // Just the x of pos counts, so callers may pass a point at any height.
  TakeFromPool(DivineBeam, {pos.x, DivineBeamOrigin->OriginPosition.y, 0});
}

// ---- the casting arm

void VozevudodSaintCastArm::OnAwake() {
  EntityOwner = Owner.Get();
  // Stays null if no boss stands above the head, and the casts below then do nothing.
  Boss = Owner->Host().GetAbove<VozevudodSaintBoss>();
  animator = Get<engine::Animator>();
}

void VozevudodSaintCastArm::DoCastSign() {
  if (animator) animator->SetTrigger("CAST");
}

void VozevudodSaintCastArm::CastBeams() {
  if (Boss) Boss->BeamManager->InstantiateDivineBeams();
}

void VozevudodSaintCastArm::CastSingleBeam(glm::vec2 pos) {
  if (Boss) Boss->BeamManager->InstantiateSingleBeam(pos);
}

// The place is fixed when the delay begins, even if the arm moves on before the beam comes.
engine::Sequence VozevudodSaintCastArm::CastAfter(glm::vec2 pos, float delay) {
  co_await engine::Seconds(delay);
  CastSingleBeam(pos);
}
