/*
 * Two actions of the boss: a spoken line over the player's head, and a beam from the right side of
 * the arena against which a summoned protector gives shelter. The beam action runs in a fixed
 * order: hide and jump, find a platform, call the protector onto it, charge, fire, vanish. Its
 * methods share ZuvovezeProtectorInstance, which must be filled by CallProtector before Blast
 * starts to ask who is sheltered.
 */
#include "audio/AmbientMusicSettings.h"
#include "bosses/kinds/huskpontiff/RazoridIdurBossActions.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/animation/Timeline.h"
#include "player/Zerizazu.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

// ---- the taunt

engine::Sequence RazoridIdurBossBehaviour::BlastsAttack_EnemyAction::BaseCoroutine() {
  constexpr int numSteps = 2;
  const glm::vec2 target = PointOverPlayer();
  co_await RiseOverPlayer(target);
  Say("DLG_HW_PLACEHOLDER");
  for (int step = 0; step < numSteps; ++step) {
    // Both steps are measured from the fixed target and not from where he is, so he goes one up,
    // then one below it, without drifting away.
    const glm::vec2 bob = step % 2 == 0 ? kUp : -kUp;
    Boss().LookAtTarget();
    co_await MoveTo(target + bob, waitTime / numSteps);
  }
  FinishAction();
}

// ---- the charged blast

engine::Sequence RazoridIdurBossBehaviour::ChargedBlastAttack_EnemyAction::BaseCoroutine() {
  constexpr float kHeight = 7.5f, kProbeAhead = 3, chargeTime = 2, kVanishing = 1.5f;
  Driver().PlayHide();
  co_await Wait(1);
  JumpTo(Boss().ArenaGetBotRightCorner() + kHeight * kUp);
  Anchor();
  Boss().InstantLookAtDir(kLeft);
  Driver().StopHide();
  Driver().PlayBeam();
  Driver().PlayCharge();
  WaypointsMovingPlatform* platform = FindPlatform(Arena().Centre() + kProbeAhead * kRight, Arena().Centre());
  // Without a platform the protector has nowhere to stand, so the action ends here, before the
  // shot.
  if (!platform) {
    engine::Error("No platform for Zuvoveze!");
    DoOnStop();
    FinishAction();
    co_return;
  }
  co_await CallProtector(platform);
  co_await Wait(chargeTime * 0.8f);
  co_await Blast();
  Driver().PlayHide();
  co_await Wait(kVanishing);
  // The reference is dropped without Dismiss, so a later DoOnStop finds nothing of this protector
  // to take away.
  Boss().ZuvovezeProtectorInstance = nullptr;
  FinishAction();
}

engine::Sequence RazoridIdurBossBehaviour::ChargedBlastAttack_EnemyAction::CallProtector(
    engine::Ref<WaypointsMovingPlatform> platform) {
  constexpr float kAlongPlatform = 4, kLookEvery = 0.1f, kArriving = 0.4f, kSpeaking = 2;
  constexpr int kMostLooks = 10;
  RazoridIdurBossBehaviour& boss = Boss();
  const glm::vec3 point(HigherEnd(*platform) + kAlongPlatform * kRight, 0);
  // NearlyEqual counts as arrived, so a tiny rounding difference does not keep him waiting.
  const auto isBelow = [&] {
    return platform->Position().y < point.y && !NearlyEqual(platform->Position().y, point.y);
  };
  // Ten looks of 0.1 s give the platform one second at most. After that the protector appears at
  // the point even if the platform is still on its way.
  for (int look = 0; look < kMostLooks && isBelow(); ++look) co_await Wait(kLookEvery);
  boss.ZuvovezeProtectorInstance =
      TakeFromPool(doneBefore ? boss.ZuvovezeProtectorPrefab : boss.ZuvovezeProtectorPrefabFT, point);
  boss.ZuvovezeProtectorInstance->SetParent(&platform->Host());  // which moves on
  boss.ZuvovezeProtectorInstance->Need<engine::Timeline>().Play();
  doneBefore ? boss.Sounds().PlayChargedBlast() : boss.Sounds().PlayChargedBlastNoVoice();
  co_await Wait(kArriving);
  // The flag changes only here, so the choices of prefab and sound above still see the old value.
  // The first call goes on to speak, later ones return.
  if (std::exchange(doneBefore, true)) co_return;
  Say("DLG_12210");
  co_await Wait(kSpeaking);
}

engine::Sequence RazoridIdurBossBehaviour::ChargedBlastAttack_EnemyAction::Blast() {
  constexpr glm::vec3 kMuzzle{-2, -4.2f, 0}, kExplosionOffset{2, 0, 0};
  constexpr float kWarning = 0.5f, beamTime = 1.5f, kAfterglow = 2.5f;
  constexpr int numSteps = 10;
  RazoridIdurBossBehaviour& boss = Boss();
  Driver().PlayShoot();
  const glm::vec3 muzzle = boss.Position() + kMuzzle;
  if (engine::Object* area = boss.ChargedBlastAttack->SummonAreaOnPoint(muzzle)) area->SetParent(boss.combatAreaParent);
  co_await Wait(kWarning);
  // The two offsets cancel in x: the explosion appears at the boss's own x, 4.2 below him.
  TakeFromPool(boss.ChargedBlastExplosion, muzzle + kExplosionOffset);
  std::optional<PlayerHold> shelter;
  for (int step = 0; step < numSteps; ++step) {
    co_await Wait(beamTime / numSteps);
    // The hold is renewed every 0.15 s, so a player who leaves the protector loses it at the next
    // step. The last result lasts through the afterglow, because shelter lives until Blast
    // returns.
    shelter.reset();
    if (IsPlayerSheltered()) shelter.emplace("", PlayerHold::Options{.shielded = true});
  }
  Detach();
  Driver().StopShoot();
  Driver().StopCharge();
  co_await Wait(kAfterglow);
}

bool RazoridIdurBossBehaviour::ChargedBlastAttack_EnemyAction::IsPlayerSheltered() const {
  constexpr float kReach = 4;
  const Zerizazu& player = *Core::Logic->Zerizazu;
  const glm::vec2 toProtector = Boss().ZuvovezeProtectorInstance->Position() - player.Position();
  // The protector must be to the player's right, towards the boss. With the player at x 10 and the
  // protector at 13 he is covered; at 14 he is not.
  return glm::length(toProtector) < kReach && toProtector.x > 0 && !player.IsJumping();
}

void RazoridIdurBossBehaviour::ChargedBlastAttack_EnemyAction::DoOnStop() {
  Action::DoOnStop();
  Dismiss(Boss().ZuvovezeProtectorInstance);
}
