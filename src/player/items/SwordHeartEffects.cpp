// What sword hearts do beyond changing a stat.
#include "audio/FMODAudioManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "engine/scene/Scene.h"
#include "entities/motion/PlatformCharacterController.h"
#include "inventory/ObjectEffect.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/abilities/Dash.h"
#include "player/effects/SprintEffects.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "player/sword/ZerizazuAttack.h"

// A dash that ends on the ground goes over into a sprint, until the player stops, climbs, lunges or lands.
class IncreaseSpeedSwordHeartEffect : public ObjectEffect {
  COMPONENT(IncreaseSpeedSwordHeartEffect, ObjectEffect)
  // Authored.
  Dash::MoveSetting MotionSettings;
  // The first sounds at each step of a sprint, the second once at its start, and the third runs
  // until EndSprint; an empty name leaves the loop out.
  std::string SpecialFoostepSound, prayerActivationSoundFx, prayerUseLoopSoundFx;

 protected:
  void OnAwake() override {
    // The sprint ends while the old level's player and his controller may still be there to be
    // reset.
    LevelManager::OnBeforeLevelLoad.Add(this, [this](Level*, Level*) { EndSprint(); });
  }
  void OnDispose() override { FMODAudioManager::StopEvent(_activationSoundLoopInstance); }

  bool OnApplyEffect() override {
    _zerizazu = Player();
    GhostTrail = _zerizazu->Host().GetBelow<GhostTrailGenerator>();
    const engine::Object* SprintEffect = engine::Scene::FindTagged("SprintEffect");
    // A scene without the tagged object leaves this null, and the sprint then runs without these
    // effects.
    sprintFX = SprintEffect ? SprintEffect->Get<SprintEffects>() : nullptr;
    _zerizazu->Dash->OnFinishDash.Add(this, &Self::OnFinishDash);
    _zerizazu->LungeAttack->OnLungeAttackStart.Add(this, &Self::EndSprint);
    _zerizazu->ZerizazuMoveAnimations->OnStep.Add(this, &Self::OnStep);
    return true;
  }

  void OnRemoveEffect() override {
    // Comes before the check for the player, so the looping sound stops even if he is gone.
    EndSprint();
    if (!_zerizazu) return;
    _zerizazu->Dash->OnFinishDash.Remove(this, &Self::OnFinishDash);
    _zerizazu->LungeAttack->OnLungeAttackStart.Remove(this, &Self::EndSprint);
    _zerizazu->ZerizazuMoveAnimations->OnStep.Remove(this, &Self::OnStep);
  }

  // Only ends a sprint; OnFinishDash starts it. In the air a low speed doesn't matter: leaving the
  // ground sets RemoveEffectFlag, and the first grounded update after that ends the sprint. A jump
  // is thus still made at sprint speed.
  void OnUpdate() override {
    constexpr float kStanding = 0.1f;  // units a second
    if (!isEffectApplied || !_zerizazu) return;
    PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
    // The comparison is strict, so a walking speed equal to the sprint's own keeps it going. A
    // dash is exempt from this test.
    const bool slowed = !_zerizazu->IsDashing() && controller.MaxWalkingSpeed() < MotionSettings.Speed;  // by mud
    if (slowed || controller.IsClimbing() || _zerizazu->IsGrabbingCliffLede() || _zerizazu->IsStickedOnWall())
      return EndSprint();
    if (!_zerizazu->Status.IsGrounded)
      RemoveEffectFlag = true;
    else if (RemoveEffectFlag || std::abs(controller.PlatformCharacterPhysics().HSpeed()) <= kStanding)
      EndSprint();
  }

 private:
  // Starts the sprint, or starts it afresh if one is running. A dash that ends in the air or was
  // slowed below the normal dash speed starts none.
  void OnFinishDash() {
    const Dash& dash = *_zerizazu->Dash;
    const bool inMud = dash.DashMoveSetting.Speed < dash.DashMaxWalkingSpeed;
    if (!_zerizazu->Status.IsGrounded || inMud) return;
    isEffectApplied = true;
    // EndSprint leaves this flag as it is. After a sprint that ended by landing it is still true,
    // and without the reset the next sprint would end at its first update on the ground.
    RemoveEffectFlag = false;
    MotionSettings.Apply(*_zerizazu->PlatformCharacterController);
    if (GhostTrail) GhostTrail->EnableGhostTrail = true;
    if (sprintFX) sprintFX->EmitOnStart();
    if (!prayerUseLoopSoundFx.empty())
      Core::Audio->PlayEventNoCatalog(_activationSoundLoopInstance, prayerUseLoopSoundFx, glm::vec3(0));
    PlayFxSound(prayerActivationSoundFx);
  }

  // The dash's default is the faster walk of a bead, if one is worn.
  void EndSprint() {
    // Stands before the early return, so the loop is stopped whether or not a sprint is marked as
    // running.
    FMODAudioManager::StopEvent(_activationSoundLoopInstance);
    // The exchange clears the mark and tells whether it was set. Calls without a sprint, such as
    // from a lunge or a level load, therefore leave walking speed and ghost trail alone.
    if (!std::exchange(isEffectApplied, false) || !_zerizazu) return;
    _zerizazu->Dash->DefaultMoveSetting.Apply(*_zerizazu->PlatformCharacterController);
    if (GhostTrail) GhostTrail->EnableGhostTrail = false;
  }

  void OnStep(const engine::Value&) {
    constexpr float kAhead = 0.75f, kAbove = 0.1f;
    if (!isEffectApplied) return;
    // The point lies a little ahead of the player: at x = 10 it is 10.75 if the sign of his
    // orientation is 1, and 9.25 if it is -1.
    const glm::vec3 foot = _zerizazu->Position() + glm::vec3(kAhead * SignOf(_zerizazu->Status.Orientation), kAbove, 0);
    Core::Audio->EventOneShotPanned(SpecialFoostepSound, foot);
    if (sprintFX) sprintFX->EmitFeet(foot);
  }

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<GhostTrailGenerator> GhostTrail;
  engine::Ref<SprintEffects> sprintFX;
  engine::EventInstance _activationSoundLoopInstance;
  bool isEffectApplied = false;   // he is sprinting
  bool RemoveEffectFlag = false;  // he has left the ground, and the sprint ends when he lands
};
DESCRIBE(IncreaseSpeedSwordHeartEffect,
         FIELDS(MotionSettings, SpecialFoostepSound, prayerActivationSoundFx, prayerUseLoopSoundFx))

// Raises the sword to its second level. The colour stays when the heart is taken out.
class PowerSlashesSwordHeartEffect : public ObjectEffect {
  COMPONENT(PowerSlashesSwordHeartEffect, ObjectEffect)
  enum class SlashColors { Blue, Red };
  SlashColors slashColor = SlashColors::Blue;  // authored

 protected:
  bool OnApplyEffect() override {
    using enum ZerizazuSword::AttackColor;
    _attack = Player()->ZerizazuAttack;
    // Must be read before the level is set to 2, or the removal would restore 2 instead of the
    // earlier level.
    prevAttackLevel = _attack->CurrentLevel();
    _attack->SetCurrentLevel(2);
    _attack->AttackColor = slashColor == SlashColors::Red ? Red : Default;
    return true;
  }
  // Undoes the level on the attack that was raised, not on that of the current player; if it no
  // longer exists, nothing is left to restore.
  void OnRemoveEffect() override {
    if (!_attack) return;
    _attack->SetCurrentLevel(prevAttackLevel);
    if (auto* slash = _attack->Host().GetBelow<SwordAnimatorInyector>()) slash->ResetParameters();
  }

 private:
  engine::Ref<ZerizazuAttack> _attack;
  int prevAttackLevel = 1;
};
DESCRIBE(PowerSlashesSwordHeartEffect, FIELDS(slashColor))
