#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/attacks/BeamAudio.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

class BossStraightProjectileAttack;
class ZadudIdevBeamAttack;
class ZadudIdevRosaryManager;

struct PointsByPatternId {
  RECORD(PointsByPatternId)
  std::string id;  // "LEFT", "CENTER" or "RIGHT"; for the second hand with "_SEC" after it
  std::vector<engine::Ref<engine::Object>> points;
};

// Where the face may be, and where its hands attack from while it is there.
class ZadudIdevBossFightPoints : public engine::Component {
  COMPONENT(ZadudIdevBossFightPoints, engine::Component)
  // Authored.
  std::vector<PointsByPatternId> rosaryPoints, headPoints;
  engine::Ref<engine::Object> nunPoint;

  // An id without points is reported, and answered with this object.
  engine::Object& GetHeadPoint(std::string_view id) const { return Pick(headPoints, id, nullptr); }
  engine::Object& GetRosaryPoint(std::string_view id, bool secondary);  // not the last one, if there is another
  engine::Object* GetNunPoint() const { return nunPoint; }

 private:
  engine::Object& Pick(const std::vector<PointsByPatternId>& lists, std::string_view id,
                       const engine::Object* last) const;

  engine::Ref<engine::Object> _lastRosaryPoint;
};

// The burnt face: the head of a wooden saint that hangs in the smokehouse and leaves the fighting to its hands.
class ZadudIdev : public BossBody {
  COMPONENT(ZadudIdev, BossBody)
  // Authored.
  engine::Ref<ZadudIdevBossFightPoints> bossFightPoints;
  engine::Ref<engine::SpriteRenderer> leftEye, rightEye;

  ZadudIdev() { blinkSeconds = 0.07f; }
};

class ZadudIdevAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ZadudIdevAnimatorInyector, EnemyAnimatorInyector)
  void SetHidingLevel(int lvl);  // 2 hidden, 1 eyes only, 0 head out
  void PoisonBreath() { Set("POISON", true); }
  void PopEye(std::string_view side, float seconds);  // "left" or "right"; it is seen through the flames meanwhile

 private:
  static engine::Sequence Popping(engine::Ref<engine::SpriteRenderer> eye, float seconds);
};

SUBCLASS(ZadudIdevDeathBehaviour, GenericDeathDestructionBehaviour)

class ZadudIdevAudio : public EntityAudio {
  COMPONENT(ZadudIdevAudio, EntityAudio)
  static constexpr const char *AppearEventKey = "ZadudIdevAppear", *BeamFireEventKey = "ZadudIdevBeamFire",
                              *DeathEventKey = "ZadudIdevDeath";

  void PlayBeamCharge(engine::EventInstance& instance);
};

class ZadudIdevBeamAudio : public BeamAudio {
  COMPONENT(ZadudIdevBeamAudio, BeamAudio)
  void PlayBeamCharge() override;

 protected:
  void Begin() override;

 private:
  engine::Ref<ZadudIdevAudio> _audio;
};

// Balls deal the medium damage, beams the heavy one, and every turret of the level the light one.
class DidadadeBalanceImporter : public BossBalanceImporter {
  COMPONENT(DidadadeBalanceImporter, BossBalanceImporter)
  // Authored.
  std::vector<engine::Ref<BossStraightProjectileAttack>> HomingBallAttacks;
  std::vector<engine::Ref<ZadudIdevBeamAttack>> BeamAttacks;
  std::vector<engine::Ref<ZadudIdevRosaryManager>> rosaries;  // their beads, and so those beams, are made as they wake

 protected:
  void ApplyLoadedStats() override;
};
