#pragma once
#include "engine/picture/SpriteRenderer.h"

// An enemy's sounds in the arcade. It mutes the enemy's EntityAudio, and the clips call these operations instead.
class DemakeEnemyAudio : public engine::Component {
  COMPONENT(DemakeEnemyAudio, engine::Component)
  // Authored event paths. A blank one plays nothing.
  std::string attackEvent, jumpEvent, deadEvent, warningEvent, gruntEvent, effectsEvent, stepEvent;
  engine::Ref<engine::SpriteRenderer> ownerSprite;
  bool muteAudioOutsideScreen = false;

  void PlayAttackDemake() { PlaySfx(attackEvent); }
  void PLayJumpDemake() { PlaySfx(jumpEvent); }
  void PlayWarningDemake() { PlaySfx(warningEvent); }
  void PlayDeadDemake() { PlaySfx(deadEvent); }
  void PlayGruntDemake() { PlaySfx(gruntEvent); }
  void PlayEffectsDemake() { PlaySfx(effectsEvent); }
  void PlayLeftLeg() { PlaySfx(stepEvent); }
  void MuteDefaultAudio(bool mute);

 protected:
  void Begin() override { MuteDefaultAudio(true); }

 private:
  void PlaySfx(const std::string& id) const;
};

// Receives the sound calls of a boss's timeline in the arcade, and only logs them. Unused so far.
class DemakeBossTimelineAudio : public DemakeEnemyAudio {
  COMPONENT(DemakeBossTimelineAudio, DemakeEnemyAudio)
  void PlayAttack() { engine::Note("Fake Play Attack"); }
  void AttackEvent() { engine::Note("Fake AttackEvent"); }
  void SetAttackMoveParam() { engine::Note("Fake SetAttackMoveParam"); }
};
