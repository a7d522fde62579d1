#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"

class BsDivineBeamManager;
class BsHolderManager;
class VozevudodSaintArmAttack;
class VozevudodSaintBoss;
class VozevudodSaintCastArm;
class VozevudodSmashHandManager;

class VozevudodSaintAudio : public EntityAudio {
  COMPONENT(VozevudodSaintAudio, EntityAudio)
};

// Drives the animators of the head and of the staff arm.
class VozevudodSaintAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(VozevudodSaintAnimatorInyector, EnemyAnimatorInyector)
  engine::Ref<engine::Animator> ArmAnimator;  // authored

  void HeadDamage() { Set("HURT", true); }
  void SetCackle(bool cackle) { Set("CACKLE", cackle); }
  void BasicStaffAttack();
  void DoSweep(bool isSweep);
  void ResetAttack();
};

// The saint's life is in its head, which can be hit only while the body is down.
class VozevudodSaintHead : public BossBody {
  COMPONENT(VozevudodSaintHead, BossBody)
  engine::Ref<VozevudodSaintAnimatorInyector> AnimatorInyector;
  engine::Ref<VozevudodSaintBoss> WholeBoss;

  void EnableDamageArea(bool enable);
  void EnablePhysics(bool) override { throw engine::NotImplemented(); }
  void OnPlayerSpawn(Zerizazu&) override;

 protected:
  void OnAwake() override;
  void React(const Hit& hit) override;
};

// The body, which carries head, arms and holders. It falls when enough holders are broken, and rises again.
class VozevudodSaintBoss : public engine::Component {
  COMPONENT(VozevudodSaintBoss, engine::Component)
  // Authored.
  engine::Ref<engine::Object> LeftSweepAttackLimit, RightSweepAttackLimit;  // the ends of the onslaught
  glm::vec2 BossHeightPosition{0};  // its local height: x when it is down, y when it is raised
  float MaxTimeCollapsed = 0;       // seconds

  Core::SimpleEvent OnRaised;  // after a collapse, not after the intro
  bool IsRaised = false;

  engine::Ref<VozevudodSmashHandManager> HandsManager;
  engine::Ref<BsHolderManager> HoldersManager;
  engine::Ref<BsDivineBeamManager> BeamManager;
  engine::Ref<VozevudodSaintHead> Head;
  engine::Ref<VozevudodSaintArmAttack> AttackArm;
  engine::Ref<VozevudodSaintCastArm> CastArm;
  engine::Ref<VozevudodSaintAudio> Audio;

  glm::vec3 LeftSweepAttackLimitPosition() const { return LeftSweepAttackLimit->Position(); }
  glm::vec3 RightSweepAttackLimitPosition() const { return RightSweepAttackLimit->Position(); }
  void SetIntroPosition();
  void IntroRaise();
  void DownfallLapse();

 protected:
  void Wake() override;
  void Begin() override;

 private:
  void SetSmoothYPos(float yPos, float time, engine::Callback<> endCallback);
  void Rise(float seconds, engine::Callback<> onRisen);
  void OnBossCollapse();
  engine::Sequence LieOnFloor();
  void OnBossRaised();
  void OnBossRaisedIntro();
  void OnBossDeath();

  engine::SequenceHandle _floorWait;
};

// Sets the cooldown of the line of hands from the chart.
class VozevudodSaintBalanceImporter : public BossBalanceImporter {
  COMPONENT(VozevudodSaintBalanceImporter, BossBalanceImporter)
  static constexpr std::string_view HANDS_LINE = "HANDS_LINE";

 protected:
  void ApplyLoadedStats() override { SetHandLineAttackCooldown(); }

 private:
  void SetHandLineAttackCooldown();
};
