/*
 * Declares the giant's brain: the ids of his attacks, the authored parts he commands and the
 * sequences that carry the attacks out. The base class drives it through the protected overrides,
 * while his animation clips call the public mask methods. The sword is a separate entity that
 * answers through events, and the private state only remembers what those events have reported.
 */
#pragma once
#include "bosses/framework/SpellBossBrain.h"

class AshPlatformFightManager;
class BossAreaSummonAttack;
class BossMachinegunShooter;
class PontiffGiantAnimatorInyector;
class PontiffGiantBossfightPoints;
class PontiffSwordBehaviour;

// The giant casts spells and commands his flying sword. When the sword is destroyed his mask opens, until he revives
// it.
class PontiffGiantBehaviour : public SpellBossBrain {
  COMPONENT(PontiffGiantBehaviour, SpellBossBrain)
  enum PontiffGiant_ATTACKS {
    COMBO_REST,
    SLASH,
    CAST_FIRE,
    CAST_TOXIC,
    CAST_LIGHTNING,
    CAST_MAGIC,
    PLUNGE,
    // Not registered as an attack. ReviveSword stores it in lastAttack, so that the choice which
    // follows a revival has no real attack to leave out as a repeat.
    REVIVE_SWORD,
    DOUBLE_SLASH,
    BEAM_ATTACK_1,
    BEAM_ATTACK_2
  };

  // Authored.
  engine::Ref<PontiffSwordBehaviour> sword;
  engine::Ref<BossAreaSummonAttack> lightningAreas, magicShockwave, beamAttack;
  std::vector<engine::Ref<BossMachinegunShooter>> machineGuns;
  engine::Ref<PontiffGiantBossfightPoints> bossfightPoints;
  engine::Ref<AshPlatformFightManager> ashPlatformManager;
  engine::Ref<engine::Object> swordMagic;  // the template that announces a burst of bullets
  engine::Ref<engine::Animator> deathEffectAnim;
  // Counts down only while he is fighting, and the revival then waits for the next choice of an
  // attack.
  float maxSwordDeathTime = 10;  // seconds

  // For his clips.
  void OnMaskOpened();
  void OnMaskClosed();
  void LaunchMaskOpenAttack();

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnUpdate() override;
  engine::Sequence Intro() override;
  engine::Sequence Dying() override;
  std::vector<int> Candidates() override;

 private:
  using Points = std::vector<engine::Ref<engine::Object>>;

  PontiffGiantAnimatorInyector& Driver() const;
  // Stays true during a revival until the sword is back in its drift.
  bool IsSwordDestroyed() const;
  void OnSwordDestroyed();
  void ReviveSword();

  // PontiffGiantAttacks.cpp
  engine::Sequence CastFire();
  engine::Sequence CastLightning();
  engine::Sequence LightningRows();
  engine::Sequence SingleLightning();
  engine::Sequence CastToxic();
  engine::Sequence CastMagic();
  engine::Sequence MagicExplosion(glm::vec2 point, float delay);
  void MagicProyectileExplosion(glm::vec2 point);
  engine::Sequence BeamsOutwards();
  engine::Sequence BeamsInwards();
  void SummonBeams(size_t first, size_t last);
  engine::Sequence BeginCast(PONTIFF_SPELLS spellType, std::string_view sound);
  std::vector<glm::vec2> Hands() const;
  static std::vector<glm::vec2> PlacesOf(const Points& points, size_t first, size_t last);  // logs missing ones
  engine::Sequence Slash() { return Slashes(1); }
  engine::Sequence DoubleSlash() { return Slashes(2); }
  engine::Sequence Slashes(int count);
  engine::Sequence Plunge();
  void OnSwordPlungeFinished();

  PoolClaim _swordMagic;
  std::optional<float> _swordRevivalCounter;  // seconds left; empty while the sword needs no revival
  // Cleared by the sword's OnSlashFinished.
  bool _swordSlashes = false;
};
