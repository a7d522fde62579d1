#pragma once
#include "engine/picture/SpriteRenderer.h"

// The sounds of an enemy in the arcade: its own fall silent, and its clips call these instead.
class DemakeEnemyAudio : public engine::Component {
  COMPONENT(DemakeEnemyAudio, engine::Component)
  // Authored. A blank one is silence.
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

// Answers the calls that a boss's timeline makes of its usual sounds.
class DemakeBossTimelineAudio : public DemakeEnemyAudio {
  COMPONENT(DemakeBossTimelineAudio, DemakeEnemyAudio)
  void PlayAttack() { engine::Note("Fake Play Attack"); }
  void AttackEvent() { engine::Note("Fake AttackEvent"); }
  void SetAttackMoveParam() { engine::Note("Fake SetAttackMoveParam"); }
};
