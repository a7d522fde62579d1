// Which launcher starts which attack, and where the rest after it comes from.
#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeAttacks.h"
#include "bosses/kinds/veduzorude/bow/VeduzorudeBowAttacks.h"
#include "bosses/kinds/veduzorude/falcata/VeduzorudeFalcataAttacks.h"
#include "bosses/kinds/veduzorude/ground/VeduzorudeGroundAttacks.h"
#include "bosses/kinds/veduzorude/lance/VeduzorudeLanceAttacks.h"

namespace {

// Declared without a body because it is used only inside decltype, where the compiler deduces
// Class from the launcher's type. &VeduzorudeAxeAttacks::LaunchAction_FlyAndSpin is an
// EnemyAction& (VeduzorudeAxeAttacks::*)(), so Class becomes VeduzorudeAxeAttacks. A launcher that
// takes arguments, is const or returns something else does not match and stops the build.
template <class Class>
Class* ClassOf(EnemyAction& (Class::*)());

// Calls a launcher on the behaviour, or on the repertoire that has it.
template <auto launcher>
EnemyAction& Launch(VeduzorudeBehaviour& mind) {
  using Class = std::remove_pointer_t<decltype(ClassOf(launcher))>;
  // The launcher is a template argument, so each one yields a plain function of its own, and all
  // of them share one signature whatever class they belong to. The component is looked up at the
  // moment of launch, not when the table is filled, so a repertoire need not be ready before then.
  // The behaviour's own launchers take the same route and are found from its host object.
  return (mind.Host().NeedBelow<Class>().*launcher)();
}

// One row of the table: the attack, the function that starts it and the source of the rest after
// it. A row that names no recovery gets BySection, so only the exceptions have to be written out.
struct AttackTableRow {
  VEDUZORUDE_ATTACKS id;
  EnemyAction& (*launch)(VeduzorudeBehaviour&);
  VeduzorudeBehaviour::Recovery recovery = VeduzorudeBehaviour::Recovery::BySection;
};

}  // namespace

// Fills actionsDictionary, which leads from an attack's id to its launch function and recovery.
// Nothing is launched here; only pointers are stored, so calling it again writes the same entries.
// A new attack needs a row here before it can be found by its id.
void VeduzorudeBehaviour::InitActionDictionary() {
  using enum VEDUZORUDE_ATTACKS;
  // The rows are fixed at compile time, so a launcher that is renamed or changes its signature
  // fails the build and not the fight. The prefix of an id does not tell which class launches it:
  // AXE_MeleeAttack and FALCATA_NoxiousBlade, for example, both come from VeduzorudeGroundAttacks.
  // As for recovery, BOW_FastShot names none and gets BySection, while BOW_LaserShot asks for
  // First.
  static constexpr AttackTableRow kRows[] = {
      {AXE_FlyAndSpin, Launch<&VeduzorudeAxeAttacks::LaunchAction_FlyAndSpin>},
      {AXE_DualThrow, Launch<&VeduzorudeAxeAttacks::LaunchAction_DualThrow>},
      {AXE_JumpSmash, Launch<&VeduzorudeAxeAttacks::LaunchAction_JumpSmash>},
      {AXE_DualThrowCross, Launch<&VeduzorudeAxeAttacks::LaunchAction_DualThrowCross>},
      {AXE_FlyAndToss, Launch<&VeduzorudeAxeAttacks::LaunchAction_FlyAndToss>},
      {AXE_MeleeAttack, Launch<&VeduzorudeGroundAttacks::LaunchAction_AxeMeleeAttack>},
      {AXE_FlameBlade, Launch<&VeduzorudeGroundAttacks::LaunchAction_FlameBlade>},
      {AXE_FollowAndAxeToss, Launch<&VeduzorudeAxeAttacks::LaunchAction_FollowAndTossAxes>},
      {AXE_FollowAndLavaBall, Launch<&VeduzorudeAxeAttacks::LaunchAction_FollowAndLavaBall>},
      {AXE_JumpSmashWithPillars, Launch<&VeduzorudeAxeAttacks::LaunchAction_JumpSmashWithPillars>},
      {AXE_FollowAndCrawlerAxeToss, Launch<&VeduzorudeAxeAttacks::LaunchAction_FollowAndTossCrawlerAxes>},
      {AXE_COMBO_StompNLavaBalls, Launch<&VeduzorudeAxeAttacks::LaunchComboAction_StompNLavaBalls>},
      {BOW_RicochetShot, Launch<&VeduzorudeBowAttacks::LaunchAction_RicochetShot>},
      {BOW_FreezeTimeBlinkShots, Launch<&VeduzorudeBowAttacks::LaunchAction_FreezeTimeBlinkShots>},
      {BOW_MineShots, Launch<&VeduzorudeBowAttacks::LaunchAction_MineShots>},
      {BOW_FreezeTimeMultiShots, Launch<&VeduzorudeBowAttacks::LaunchAction_FreezeTimeMultiShots>},
      {BOW_FastShot, Launch<&VeduzorudeBowAttacks::LaunchAction_FastShot>},
      {BOW_FastShots, Launch<&VeduzorudeBowAttacks::LaunchAction_FastShots>},
      {BOW_ChargedShot, Launch<&VeduzorudeBowAttacks::LaunchAction_ChargedShot>},
      {BOW_SpikesBlinkShot, Launch<&VeduzorudeBowAttacks::LaunchAction_SpikesBlinkShot>},
      {BOW_LaserShot, Launch<&VeduzorudeBowAttacks::LaunchAction_LaserShot>, Recovery::First},
      {BOW_COMBO_FreezeTimeNRicochetShots, Launch<&VeduzorudeBowAttacks::LaunchComboAction_FreezeTimeNRicochetShots>},
      {LANCE_JumpBackAndDash, Launch<&VeduzorudeLanceAttacks::LaunchAction_JumpBackNDash>, Recovery::None},
      {LANCE_BlinkDash, Launch<&VeduzorudeLanceAttacks::LaunchAction_LanceBlinkDash>},
      {LANCE_FreezeTimeLances, Launch<&VeduzorudeLanceAttacks::LaunchAction_FreezeTimeLances>},
      {LANCE_HorizontalBlinkDashes, Launch<&VeduzorudeLanceAttacks::LaunchAction_HorizontalBlinkDashes>},
      {LANCE_DiagonalBlinkDashes, Launch<&VeduzorudeLanceAttacks::LaunchAction_DiagonalBlinkDashes>},
      {LANCE_MultiFrontalDash, Launch<&VeduzorudeLanceAttacks::LaunchAction_MultiFrontalDash>},
      {LANCE_FreezeTimeHail, Launch<&VeduzorudeLanceAttacks::LaunchAction_FreezeTimeHail>},
      {LANCE_FreezeTimeLancesOnZerizazu, Launch<&VeduzorudeLanceAttacks::LaunchAction_FreezeTimeLancesOnZerizazu>},
      {LANCE_COMBO_FreezeTimeNHorizontalDashes,
       Launch<&VeduzorudeLanceAttacks::LaunchComboAction_FreezeTimeNHorizontalDashes>, Recovery::None},
      {FALCATA_BlinkDash, Launch<&VeduzorudeFalcataAttacks::LaunchAction_FalcataBlinkBehindAndDash>, Recovery::None},
      {FALCATA_MeleeAttack, Launch<&VeduzorudeGroundAttacks::LaunchAction_FalcataMeleeAttack>},
      {FALCATA_SpinAttack, Launch<&VeduzorudeFalcataAttacks::LaunchAction_SpinAttack>},
      {FALCATA_SlashProjectile, Launch<&VeduzorudeFalcataAttacks::LaunchAction_FalcataSlashProjectile>},
      {FALCATA_SlashBarrage, Launch<&VeduzorudeFalcataAttacks::LaunchAction_FalcataSlashBarrage>},
      {FALCATA_QuickLunge, Launch<&VeduzorudeFalcataAttacks::LaunchAction_MultiLunge>, Recovery::None},
      {FALCATA_CounterAttack, Launch<&VeduzorudeFalcataAttacks::LaunchAction_Counter>, Recovery::OfSword},
      {FALCATA_ChainDash, Launch<&VeduzorudeFalcataAttacks::LaunchAction_ChainDash>},
      {FALCATA_NoxiousBlade, Launch<&VeduzorudeGroundAttacks::LaunchAction_NoxiousBlade>},
      {FALCATA_COMBO_STORM, Launch<&VeduzorudeFalcataAttacks::LaunchAction_FalcataCombo>, Recovery::None},
      {COMMON_BlinkAway, Launch<&VeduzorudeBehaviour::LaunchAction_BlinkAway>, Recovery::None},
      {COMMON_RechargeShield, Launch<&VeduzorudeBehaviour::LaunchAction_RechargeShield>, Recovery::None},
      {COMMON_Intro, Launch<&VeduzorudeBehaviour::LaunchAction_Intro>, Recovery::None},
      {COMMON_StompAttack, Launch<&VeduzorudeGroundAttacks::LaunchAction_StompSmash>},
      {COMMON_ChangeWeapon, Launch<&VeduzorudeBehaviour::LaunchAction_ChangeWeapon>, Recovery::None},
      {COMMON_Death, Launch<&VeduzorudeBehaviour::LaunchAction_Death>, Recovery::None},
      {COMMON_MoveBattleBounds, Launch<&VeduzorudeBehaviour::LaunchAction_MoveBattleBounds>, Recovery::First},
  };
  // Assignment by id means that a second row with the same id would silently replace the first, so
  // each id should keep to one row.
  for (const AttackTableRow& row : kRows) actionsDictionary[row.id] = {row.launch, row.recovery};
}
