/*
 * Plays an arcade enemy's sounds by their event paths and, from Begin on, mutes the EntityAudio of
 * the entity above it.
 */
#include "entities/audio/ArcadeAudio.h"

#include "audio/FMODAudioManager.h"
#include "entities/Entity.h"
#include "entities/audio/EntityAudio.h"

DESCRIBE(DemakeEnemyAudio,
         FIELDS(attackEvent, jumpEvent, deadEvent, warningEvent, gruntEvent, effectsEvent, stepEvent, ownerSprite,
                muteAudioOutsideScreen) CALLS(PlayAttackDemake, PLayJumpDemake, PlayWarningDemake, PlayDeadDemake,
                                              PlayGruntDemake, PlayEffectsDemake, PlayLeftLeg, MuteDefaultAudio))
DESCRIBE(DemakeBossTimelineAudio, CALLS(PlayAttack, AttackEvent, SetAttackMoveParam))

void DemakeEnemyAudio::MuteDefaultAudio(bool mute) {
  const auto* owner = Host().GetAbove<Entity>();
  // Searches down from the entity, since EntityAudio may sit on another branch; if either is
  // absent, nothing is muted.
  if (auto* audio = owner ? owner->Host().GetBelow<EntityAudio>() : nullptr) audio->SetMute(mute);
}

void DemakeEnemyAudio::PlaySfx(const std::string& id) const {
  // Without an ownerSprite the sound plays even when muteAudioOutsideScreen is set.
  if (muteAudioOutsideScreen && ownerSprite && !ownerSprite->Visible()) return;
  Core::Audio->PlaySfx(id);
}
