/*
 * Names the boss's sounds and turns calls from its fight into requests to BossAudio. A constant
 * ties an event key to a category, and the methods pick the constant, so callers need to know
 * neither. Most sounds go through PlayOnce, which passes key and category on; the shield and the
 * dash charge are started by key alone. StopAll ends everything and also serves as the listener
 * for the player's death. A second, small component receives clip events and does nothing with
 * them.
 */
#pragma once
#include "bosses/framework/BossAudio.h"

class VeduzorudeAudio : public BossAudio {
  COMPONENT(VeduzorudeAudio, BossAudio)
  struct Sound {
    // A view and not a copy: the constants below point at string literals, which live as long as
    // the program. A key built at run time would need an owner that outlives the Sound.
    std::string_view key;
    // Reaches BossAudio only through PlayOnce. A sound started with Play_AUDIO is given its key
    // and nothing else.
    FxSoundCategory category;
  };
  using enum FxSoundCategory;

  // PlayShield_AUDIO passes only the key, so changing the category here doesn't change how that
  // method starts the sound.
  static constexpr Sound Veduzorude_SHIELD{"VeduzorudeShield", Motion};
  static constexpr Sound Veduzorude_SHIELD_DESTROY{"VeduzorudeShieldDestroy", Attack};
  static constexpr Sound Veduzorude_SHIELD_RECHARGE{"VeduzorudeShieldRecharge", Attack};
  static constexpr Sound Veduzorude_SHIELD_EXPLOSION{"VeduzorudeShieldExplosion", Attack};
  static constexpr Sound Veduzorude_HEAD_EXPLOSION{"VeduzorudeHeadExplosion", Attack};
  static constexpr Sound Veduzorude_ATTACK_CHARGE{"VeduzorudeAttackCharge", Motion};
  static constexpr Sound Veduzorude_ENERGY_CHARGE{"VeduzorudeEnergyCharge", Motion};
  static constexpr Sound Veduzorude_DEATH{"VeduzorudeDeath", Motion};
  static constexpr Sound Veduzorude_MOVE_FAST{"VeduzorudeMoveFast", Motion};
  static constexpr Sound Veduzorude_TELEPORT_IN{"VeduzorudeTeleportIn", Motion};
  static constexpr Sound Veduzorude_TELEPORT_OUT{"VeduzorudeTeleportOut", Motion};
  static constexpr Sound Veduzorude_TURN{"VeduzorudeTurn", Motion};
  static constexpr Sound Veduzorude_PAIN{"VeduzorudePain", Motion};
  static constexpr Sound Veduzorude_RECOVER{"VeduzorudeRecover", Motion};
  static constexpr Sound Veduzorude_RECHARGE{"VeduzorudeRecharge", Motion};
  static constexpr Sound Veduzorude_WEAPON_SPAWN{"VeduzorudeWeaponSpawn", Motion};
  static constexpr Sound Veduzorude_TORNADO{"VeduzorudeTornado", Motion};
  // Some keys lack the boss's name in front, here and among the lance, ray and Dedari sounds
  // further down. A key therefore can't be put together from a prefix and a suffix; take it from
  // the constant.
  static constexpr Sound Veduzorude_GROUND_PISTON{"GroundPiston", Motion};
  static constexpr Sound Veduzorude_GROUND_ATTACK{"VeduzorudeGroundAttack", Attack};
  static constexpr Sound Veduzorude_FIRE_SHOT{"VeduzorudeFireShot", Motion};
  // Four arrow sounds, the charge, both fires and the hit on the ground, have keys that say
  // Needle. The string is what gets looked up, so the constant can be renamed freely while the key
  // has to stay as it is.
  static constexpr Sound Veduzorude_ARROW_CHARGE{"VeduzorudeNeedleCharge", Attack};
  static constexpr Sound Veduzorude_ARROW_FIRE{"VeduzorudeNeedleFire", Attack};
  static constexpr Sound Veduzorude_ARROW_FIRE_FAST{"VeduzorudeNeedleFireFast", Attack};
  static constexpr Sound Veduzorude_ARROW_HOR_PREATTACK{"VeduzorudeHorizontalPreattack", Attack};
  static constexpr Sound Veduzorude_ARROW_VER_PREATTACK{"VeduzorudeVerticalPreattack", Attack};
  static constexpr Sound Veduzorude_ARROW_LASER_PREATTACK{"VeduzorudeLaserShotPreattack", Attack};
  static constexpr Sound Veduzorude_ARROWS_HITS_GROUND{"VeduzorudeNeedleHitGround", Attack};
  static constexpr Sound Veduzorude_RAY_FIRE{"VeduzorudeRayFire", Attack};
  static constexpr Sound Veduzorude_SMALL_RAY_FIRE{"VeduzorudeSmallRayFire", Motion};
  static constexpr Sound Veduzorude_AXE_BACK{"VeduzorudeAxeBack", Motion};
  static constexpr Sound Veduzorude_AXE_THROW_PREATTACK{"VeduzorudeAxeThrowPreattack", Motion};
  static constexpr Sound Veduzorude_AXE_THROW{"VeduzorudeAxeThrow", Attack};
  static constexpr Sound Veduzorude_AXE_ATTACK{"VeduzorudeAxeAttack", Attack};
  static constexpr Sound Veduzorude_AXE_SMASH_PREATTACK{"VeduzorudeAxeSmashPreattack", Motion};
  static constexpr Sound Veduzorude_AXE_SMASH{"VeduzorudeAxeSmash", Attack};
  static constexpr Sound Veduzorude_AXE_HITS_GROUND{"VeduzorudeAxeHitGround", Attack};
  static constexpr Sound Veduzorude_AXE_SPIN{"VeduzorudeAxeSpin", Motion};
  static constexpr Sound Veduzorude_SWORD_DASH_PREATTACK{"VeduzorudeSwordDashPreattack", Attack};
  static constexpr Sound Veduzorude_SWORD_DASH{"VeduzorudeSwordDash", Attack};
  static constexpr Sound Veduzorude_SWORD_PREATTACK{"VeduzorudeSwordPreattack", Attack};
  static constexpr Sound Veduzorude_SWORD_ATTACK{"VeduzorudeSwordAttack", Attack};
  static constexpr Sound Veduzorude_SWORD_FIRE_PREATTACK{"VeduzorudeSwordFirePreattack", Attack};
  // The spelling of the key counts: writing it differently here alone would ask for another event.
  static constexpr Sound Veduzorude_SWORD_SPIN_PROJECTILE{"VeduzorudeSpinProyectile", Motion};
  static constexpr Sound Veduzorude_LANCE_DASH_PREATTACK{"VeduzorudeLanceDashPreattack", Motion};
  static constexpr Sound Veduzorude_LANCE_SPIKE_APPEAR{"SpikeAppear", Motion};
  static constexpr Sound Veduzorude_LANCE_HITS_GROUND{"SpikeHitGround", Motion};
  static constexpr Sound Veduzorude_LANCE_SPIKE_DESTROY{"SpikeDestroy", Motion};
  static constexpr Sound Veduzorude_RAY_DASH_PREATTACK{"RayDashPreattack", Attack};
  // Started and stopped by key through PlayDashCharge_AUDIO and StopDashCharge_AUDIO, so its
  // category isn't passed on there.
  static constexpr Sound Veduzorude_DASH_CHARGE{"VeduzorudeDashCharge", Motion};
  static constexpr Sound Veduzorude_DEDARI_CHANGE_WEAPON{"DedariChangeWeapon", Motion};
  // Names a parameter of the shield's event and not a sound, hence a bare string without a
  // category. PlayShield_AUDIO writes the percentage under this name.
  static constexpr std::string_view shieldDamageKey = "ShieldEnergy";

  // VeduzorudeBehaviour::StartCombat adds it to the player's OnDead. It takes itself off again
  // whoever calls it, so after one call the next death is heard only if combat has been started
  // anew. Add and Remove must name the same object and method to match.
  void StopAll();  // also after the player's death

  // Starts the sound before it sets the parameter, because the parameter is set on the entry found
  // under the sound's key. The percentage is handed on as it comes, without clamping or scaling.
  void PlayShield_AUDIO(float percentage);
  void StopShieldRecharge_AUDIO() { Stop_AUDIO(Veduzorude_SHIELD_RECHARGE.key); }
  // Passes the key alone, unlike the PlayOnce methods below. The stop uses the same constant, so
  // the pair stays matched if the key changes.
  void PlayDashCharge_AUDIO() { Play_AUDIO(Veduzorude_DASH_CHARGE.key); }
  void StopDashCharge_AUDIO() { Stop_AUDIO(Veduzorude_DASH_CHARGE.key); }

  void PlayShieldDestroy_AUDIO() { PlayOnce(Veduzorude_SHIELD_DESTROY); }
  void PlayShieldRecharge_AUDIO() { PlayOnce(Veduzorude_SHIELD_RECHARGE); }
  void PlayShieldExplosion_AUDIO() { PlayOnce(Veduzorude_SHIELD_EXPLOSION); }
  void PlayHeadExplosion_AUDIO() { PlayOnce(Veduzorude_HEAD_EXPLOSION); }
  void PlayAttackCharge_AUDIO() { PlayOnce(Veduzorude_ATTACK_CHARGE); }
  void PlayEnergyCharge_AUDIO() { PlayOnce(Veduzorude_ENERGY_CHARGE); }
  void PlayDeath_AUDIO() { PlayOnce(Veduzorude_DEATH); }
  void PlayMoveFast_AUDIO() { PlayOnce(Veduzorude_MOVE_FAST); }
  void PlayPain_AUDIO() { PlayOnce(Veduzorude_PAIN); }
  void PlayRecover_AUDIO() { PlayOnce(Veduzorude_RECOVER); }
  void PlayGroundPiston_AUDIO() { PlayOnce(Veduzorude_GROUND_PISTON); }
  void PlayGroundAttack_AUDIO() { PlayOnce(Veduzorude_GROUND_ATTACK); }
  void PlayArrowCharge_AUDIO() { PlayOnce(Veduzorude_ARROW_CHARGE); }
  void PlayArrowFire_AUDIO() { PlayOnce(Veduzorude_ARROW_FIRE); }
  void PlayArrowFireFast_AUDIO() { PlayOnce(Veduzorude_ARROW_FIRE_FAST); }
  void PlayHorizontalPreattack_AUDIO() { PlayOnce(Veduzorude_ARROW_HOR_PREATTACK); }
  void PlayVerticalPreattack_AUDIO() { PlayOnce(Veduzorude_ARROW_VER_PREATTACK); }
  void PlayLaserPreattack_AUDIO() { PlayOnce(Veduzorude_ARROW_LASER_PREATTACK); }
  void PlayArrowHitsGround_AUDIO() { PlayOnce(Veduzorude_ARROWS_HITS_GROUND); }
  void PlayRayFire_AUDIO() { PlayOnce(Veduzorude_RAY_FIRE); }
  void PlayAxeThrowPreattack_AUDIO() { PlayOnce(Veduzorude_AXE_THROW_PREATTACK); }
  void PlayAxeThrow_AUDIO() { PlayOnce(Veduzorude_AXE_THROW); }
  void PlayAxeAttack_AUDIO() { PlayOnce(Veduzorude_AXE_ATTACK); }
  void PlayAxeSmashPreattack_AUDIO() { PlayOnce(Veduzorude_AXE_SMASH_PREATTACK); }
  void PlayAxeSmash_AUDIO() { PlayOnce(Veduzorude_AXE_SMASH); }
  void PlayAxeHitsGround_AUDIO() { PlayOnce(Veduzorude_AXE_HITS_GROUND); }
  void PlaySwordDashPreattack_AUDIO() { PlayOnce(Veduzorude_SWORD_DASH_PREATTACK); }
  void PlaySwordDash_AUDIO() { PlayOnce(Veduzorude_SWORD_DASH); }
  void PlaySwordPreattack_AUDIO() { PlayOnce(Veduzorude_SWORD_PREATTACK); }
  void PlaySwordAttack_AUDIO() { PlayOnce(Veduzorude_SWORD_ATTACK); }
  void PlaySwordFirePreattack_AUDIO() { PlayOnce(Veduzorude_SWORD_FIRE_PREATTACK); }
  // Plays the constant that says RAY where the method says Beam; search for both words when
  // tracing this sound.
  void PlayBeamDashPreattack_AUDIO() { PlayOnce(Veduzorude_RAY_DASH_PREATTACK); }
  void PlayDedariChangeWeapon_AUDIO() { PlayOnce(Veduzorude_DEDARI_CHANGE_WEAPON); }

 private:
  // The single place where a Sound is split into the two arguments of PlayOneShot_AUDIO. A change
  // here reaches all the one-shot methods above, but not the shield or the dash charge.
  void PlayOnce(const Sound& sound) { PlayOneShot_AUDIO(sound.key, sound.category); }
};

// For the clip events of a beam, which has no sounds of its own. Unused so far.
class VeduzorudeBeamAudio : public engine::Component {
  COMPONENT(VeduzorudeBeamAudio, engine::Component)
  void PlayBeamCharge() {}
  // The three method names are repeated in CALLS in the .cpp file, so a rename has to be made in
  // both places.
  void PlayBeamFire() {}
  void StopBeamFire() {}
};
