#pragma once
#include <vector>

#include "bosses/kinds/veduzorude/VeduzorudeNames.h"
#include "engine/scene/Component.h"

class Veduzorude;
namespace engine {
class BoxCollider;
}

// Frames the fight with one weapon: it gives the boss its battle area, and shows decoration and objects phase by phase.
class VeduzorudeArena : public engine::Component {
  COMPONENT(VeduzorudeArena, engine::Component)
  using WEAPON_FIGHT_PHASE = ::WEAPON_FIGHT_PHASE;
  struct GameObjectsToActivateByPhase {
    RECORD(GameObjectsToActivateByPhase)
    WEAPON_FIGHT_PHASE phase{};
    std::vector<engine::Ref<engine::Object>> gameobjects;  // they stay on in later phases
    bool useCameraInfluence = false;
    glm::vec2 cameraInfluence{0};
  };

  // Authored.
  std::vector<GameObjectsToActivateByPhase> gameobjectsToActivateEachPhase;
  engine::Ref<engine::Object> camBoundariesGo;
  // One for each time of day; in a DedariArena one for each phase, with its platforms. If none is named, they are the
  // children of the child "ARENA_DECO".
  std::vector<engine::Ref<engine::Object>> decoParentsInOrder;
  glm::vec2 battleBounds{0};        // the battle area's width and height
  glm::vec2 boundsCenterOffset{0};  // of its centre from the arena's origin
  float deactivateSeconds = 0.8f, activateSeconds = 0.8f;
  engine::Ref<engine::Object> tweenParent;  // rises in the intro; may be empty

  GameObjectsToActivateByPhase currentPhaseConfig;

  // Only the first phase places the battle area.
  void ActivateArena(Veduzorude& veduzorude, glm::vec2 origin, bool onlySetBattleBounds, WEAPON_FIGHT_PHASE fightPhase);
  void StartDeactivateArena() { Start(DeactivateArena(), _deactivation); }
  void StartIntro();
  void ActivateDeco(int index);
  void ActivateDedariDeco(WEAPON_FIGHT_PHASE fightPhase) { ShowPlatforms(fightPhase, true); }
  void DectivateDedariDeco(WEAPON_FIGHT_PHASE fightPhase) { ShowPlatforms(fightPhase, false); }
  void PlayParticles(WEAPON_FIGHT_PHASE fightPhase);
  void ApplyPhaseInfluence();
  void TestInfluence() { ApplyPhaseInfluence(); }
  void FillDecoParents();

 protected:
  void Wake() override;
  void Tick() override { ApplyPhaseInfluence(); }

 private:
  engine::Sequence DeactivateArena();
  engine::Object* DecoOf(WEAPON_FIGHT_PHASE fightPhase) const;
  void ShowPlatforms(WEAPON_FIGHT_PHASE fightPhase, bool shown);

  engine::SequenceHandle _deactivation;
  std::vector<engine::Ref<engine::BoxCollider>> _disabledColliders;
};

// The arena of the fight with all weapons: one VeduzorudeArena for each, which takes over when the weapon changes.
class DedariArena : public engine::Component {
  COMPONENT(DedariArena, engine::Component)
  struct ArenaByWeapon {
    RECORD(ArenaByWeapon)
    engine::Ref<VeduzorudeArena> arena;
    VEDUZORUDE_WEAPON weapon{};
  };

  std::vector<ArenaByWeapon> arenasByWeapon;  // authored

  engine::Ref<VeduzorudeArena> prevArena;  // the one that was activated last
  engine::Ref<Veduzorude> veduzorude;

  void SetDedariArena(Veduzorude& boss, glm::vec2 origin, bool onlySetBattleBounds);
  void SetNextArena(Veduzorude& boss) { SetDedariArena(boss, prevArena->Position(), false); }
  void StartIntro(VEDUZORUDE_WEAPON wpn);
  void ActivateGameObjectsByWeaponFightPhase(VEDUZORUDE_WEAPON wpn, WEAPON_FIGHT_PHASE phase);

 private:
  void OnBossDeath();
  engine::Sequence FollowBoss();
  VeduzorudeArena* ArenaOf(VEDUZORUDE_WEAPON weapon) const;  // reports a missing one
};
