#pragma once
#include "engine/classes/EnumNames.h"

// The enumerations that the boss's classes share.

enum class VEDUZORUDE_FIGHTS { LANCE, AXE, FALCATA, BOW, DEDARI };  // in the last one it changes weapons
enum class VEDUZORUDE_WEAPON { HAND, AXE, LANCE, BOW, SWORD };      // the sword is the falcata
enum class VEDUZORUDE_COLOR { BLUE, RED, SKYBLUE, WHITE, DEDARI };
enum class WEAPON_FIGHT_PHASE { FIRST, SECOND, THIRD };  // how often the arena has been lifted

// A name begins with the weapon that the attack is made for. Those above 100 are combos.
enum class VEDUZORUDE_ATTACKS {
  AXE_FlyAndSpin = 0,
  AXE_DualThrow = 1,
  AXE_JumpSmash = 2,
  AXE_DualThrowCross = 20,
  AXE_FlyAndToss = 21,
  AXE_MeleeAttack = 25,
  AXE_FlameBlade = 35,
  AXE_FollowAndAxeToss = 36,
  AXE_FollowAndLavaBall = 37,
  AXE_JumpSmashWithPillars = 39,
  AXE_FollowAndCrawlerAxeToss = 43,
  AXE_COMBO_StompNLavaBalls = 101,
  BOW_RicochetShot = 3,
  BOW_FreezeTimeBlinkShots = 4,
  BOW_MineShots = 5,
  BOW_FreezeTimeMultiShots = 19,
  BOW_FastShot = 26,
  BOW_FastShots = 27,
  BOW_ChargedShot = 28,
  BOW_SpikesBlinkShot = 29,
  BOW_LaserShot = 41,
  BOW_COMBO_FreezeTimeNRicochetShots = 102,
  LANCE_JumpBackAndDash = 6,
  LANCE_BlinkDash = 7,
  LANCE_FreezeTimeLances = 8,
  LANCE_HorizontalBlinkDashes = 13,
  LANCE_DiagonalBlinkDashes = 14,
  LANCE_MultiFrontalDash = 33,
  LANCE_FreezeTimeHail = 34,
  LANCE_FreezeTimeLancesOnZerizazu = 42,
  LANCE_COMBO_FreezeTimeNHorizontalDashes = 103,
  FALCATA_BlinkDash = 9,
  FALCATA_MeleeAttack = 15,
  FALCATA_SpinAttack = 16,
  FALCATA_SlashProjectile = 17,
  FALCATA_SlashBarrage = 18,
  FALCATA_QuickLunge = 24,
  FALCATA_CounterAttack = 31,
  FALCATA_ChainDash = 32,
  FALCATA_NoxiousBlade = 38,
  FALCATA_COMBO_STORM = 104,
  COMMON_BlinkAway = 10,
  COMMON_RechargeShield = 11,
  COMMON_Intro = 12,
  COMMON_StompAttack = 22,
  COMMON_ChangeWeapon = 23,
  COMMON_Death = 30,
  COMMON_MoveBattleBounds = 40,
};
template <>
inline constexpr int engine::kEnumEnd<VEDUZORUDE_ATTACKS> = 105;
