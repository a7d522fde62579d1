#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "engine/animation/StateBehaviour.h"
#include "entities/combat/Weapon.h"

class Enemy;
class VozevudodSaintBoss;

// A pooled column of light. Its clip warns, and then calls FireAttack.
class VozevudodDivineBeam : public Weapon {
  COMPONENT(VozevudodDivineBeam, Weapon)
  std::string DivineBeamFx, DivineBeamHitFx;  // authored: its sounds when it is placed, and when it hits

  void FireAttack() { Attack(_beamHit); }
  void Dispose() { Destroy(); }
  void Attack(Hit hit) override;
  void OnHit(Hit) override {}
  void OnObjectReuse() override;

 private:
  void ServeSaint();

  Hit _beamHit;
};

// Returns the beam to its pool when the firing state is left.
class DivineBeamFiringBehaviour : public engine::StateBehaviour {
  DESCRIBED(DivineBeamFiringBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// The middle of its box's lower edge is where patterns begin, and the height of every beam's foot.
class DivineBeamOrigin : public engine::Component {
  COMPONENT(DivineBeamOrigin, engine::Component)
  glm::vec2 OriginPosition{0};

 protected:
  void Begin() override;
};

// Places beams, singly or as one of four patterns.
class BsDivineBeamManager : public engine::Component {
  COMPONENT(BsDivineBeamManager, engine::Component)
  static constexpr int BeamsPatternRows = 4, BeamsPatternColumns = 19;

  engine::Ref<engine::Object> DivineBeam;  // authored: the template
  engine::Ref<::DivineBeamOrigin> DivineBeamOrigin;

  void InstantiateDivineBeams();  // ends a pattern that is still being placed
  void InstantiateSingleBeam(glm::vec2 pos);

 protected:
  void Begin() override;

 private:
  void GenerateDivineBeamPositions();
  engine::Sequence PlacePattern();

  std::vector<glm::vec2> _divineBeamPositions;
  engine::SequenceHandle _placing;
  PoolClaim _beams;
};

// The arm whose sign calls the beams down.
class VozevudodSaintCastArm : public EnemyAttack {
  COMPONENT(VozevudodSaintCastArm, EnemyAttack)
  engine::Ref<Enemy> Owner;  // authored: the head

  void DoCastSign();
  void CastBeams();  // a clip event
  void CastSingleBeam(glm::vec2 pos);
  void CastSingleBeamDelayed(glm::vec2 pos, float delay) { Start(CastAfter(pos, delay)); }

 protected:
  void OnAwake() override;

 private:
  engine::Sequence CastAfter(glm::vec2 pos, float delay);

  engine::Ref<VozevudodSaintBoss> Boss;
};
