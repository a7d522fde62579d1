/*
 * Links the serpent's fight with the animators of its heads, in both directions. One class turns
 * requests such as an open mouth or a lunge into parameters set on the left and right animators
 * together, and also steers the background's animation. The other receives the calls of the clips
 * and state behaviours and hands them on to SnakeBehaviour and the snake's audio.
 */
#pragma once
#include "bosses/kinds/snake/SnakeWeapons.h"
#include "enemies/framework/EnemyAnimatorInyector.h"

class SnakeBackgroundAnimator;
class SnakeBehaviour;
namespace engine {
class SpriteRenderer;
}

// Sets every parameter on the animators of both heads.
class SnakeAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(SnakeAnimatorInyector, EnemyAnimatorInyector)
  enum class OPEN_MOUTH_INTENTIONS { TO_BITE, TO_CAST, TO_SUMMON_SPIKES };

  // Both must be set, since the setters use the two without a check.
  engine::Ref<engine::Animator> LeftHeadAnimator, RightHeadAnimator;  // authored

  void PlayOpenMouth(OPEN_MOUTH_INTENTIONS intention);
  void StopOpenMouth();
  // Meant to be added while B_Bite is still on; StopOpenMouth clears both.
  void PlayLunge() { SetHeadDualBool(B_Lunge, true); }  // the mouth that is open to bite hurts from now on
  // Stays on until StopCloseMouth, so it has to be taken back before the mouth is opened again.
  void PlayCloseMouth() { SetHeadDualBool(B_Close, true); }
  void StopCloseMouth() { SetHeadDualBool(B_Close, false); }
  void PlayDeath() { SetHeadDualTrigger(T_Death); }
  void PlayDeathBite() { SetHeadDualBool(B_DeathBite, true); }
  void StopDeathBite() { SetHeadDualBool(B_DeathBite, false); }
  void SetCounterBite() { SetHeadDualTrigger(T_CounterBite); }
  void ResetAll();
  void SetHeadDualSpeed(float speed) { LeftHeadAnimator->speed = RightHeadAnimator->speed = speed; }

  void BackgroundAnimationSetActive(bool active);
  void BackgroundAnimationSetSpeed(float spd, float seconds);

 private:
  static constexpr engine::AnimatorId B_Bite = "BITE", B_Cast = "CAST", B_SummonSpikes = "SUMMON_SPIKES",
                                      B_Lunge = "LUNGE", B_Close = "CLOSE", B_DeathBite = "DEATH_BITE",
                                      T_CounterBite = "COUNTER_BITE", T_Death = "DEATH";

  void SetHeadDualBool(engine::AnimatorId parameter, bool value);
  // Triggers share the setter of the bools: true raises one, false withdraws it.
  void SetHeadDualTrigger(engine::AnimatorId trigger) { SetHeadDualBool(trigger, true); }
  void ResetHeadDualTrigger(engine::AnimatorId trigger) { SetHeadDualBool(trigger, false); }
  SnakeBackgroundAnimator* Background();

  // Filled by Background() on first use; go through that method rather than reading it directly.
  engine::Ref<SnakeBackgroundAnimator> bgAnimator;
};

// On each head's animator. Both heads play the same clips, so it passes on only the calls of the head on screen.
class SnakeAnimationEventsController : public engine::Component {
  COMPONENT(SnakeAnimationEventsController, engine::Component)
  // Authored.
  engine::Ref<::SnakeBehaviour> SnakeBehaviour;  // if empty, the one above it
  // Skips the visibility test, so that this head's calls pass even when its sprite is hidden.
  bool AlwaysListensEvents = false;

  void DoActivateCollisionsOpenMouth(bool activate);
  void DoActivateCollisionsIdle(bool activate);
  void Animation_OnMeleeAttackStarts();
  void Animation_OnMeleeAttackFinished();
  // Chooses the bite for both heads, not just for the one this component sits on.
  void Animation_SetWeapon(SNAKE_WEAPONS weapon);

  void Animation_PlaySnakeGrunt1() { Sound("PlaySnakeGrunt1"); }
  void Animation_PlaySnakeGrunt2() { Sound("PlaySnakeGrunt2"); }
  void Animation_PlaySnakeGrunt3() { Sound("PlaySnakeGrunt3"); }
  void Animation_PlaySnakeGrunt4() { Sound("PlaySnakeGrunt4"); }
  void Animation_PlaySnakeBite() { Sound("PlaySnakeBite"); }
  void Animation_PlaySnakeBack() { Sound("PlaySnakeBack"); }
  void Animation_PlaySnakeTongueExplosion() { Sound("PlaySnakeTongueExplosion"); }
  // The row's name differs from the method's here: it has "Snake" in it, as the other rows do.
  void Animation_PlayDeathStinger() { Sound("PlaySnakeDeathStinger"); }
  void Animation_PlayOneShot(const std::string& eventId);
  void Animation_PlayAudio(const std::string& eventId);
  void Animation_StopAudio(const std::string& eventId);
  void Animation_StopAllAudios();

 protected:
  void Wake() override;

 private:
  // The gate that each forwarded call passes first; a new event method needs it too.
  bool Listens() const;
  void Sound(std::string_view operation);

  // Taken from the same object in Wake, and must exist unless AlwaysListensEvents is set.
  engine::Ref<engine::SpriteRenderer> spriteRenderer;
};
