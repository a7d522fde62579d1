#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"
#include "progression/GameModeManager.h"

class AnguishBossfightConfig;
class SingleAnguish;
class ZaroRuzareduzMasterBehaviour;

// The three anguishes as one. He has the life that his bodies share, and is seen only while they are merged.
class ZaroRuzareduzMaster : public BossBody {
  COMPONENT(ZaroRuzareduzMaster, BossBody)
  ZaroRuzareduzMaster();

  engine::Ref<AnguishBossfightConfig> bossfightPoints;  // authored

  bool Invencible = true;  // until his intro clears it
  engine::Ref<ZaroRuzareduzMasterBehaviour> Behaviour;

  void DamageFlash() { ShowBlink(); }

 protected:
  void OnAwake() override;
  void OnStart() override;
  bool Ignores(const Hit&) const override { return Invencible || IsPlayerDead(); }  // he is struck in his intro, too

 private:
  void OnSingleAnguishDamaged(SingleAnguish&, const Hit& hit) { Damage(hit); }
};

class ZaroRuzareduzMasterAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ZaroRuzareduzMasterAnimatorInyector, EnemyAnimatorInyector)
  void Divide() { Set("DIVIDE", true); }
  void Merge() { Set("MERGE", true); }
  void Disappear() { Set("DISAPPEAR", true); }
};

class MasterAnguishAudio : public EntityAudio {
  COMPONENT(MasterAnguishAudio, EntityAudio)
};

class ZaroRuzareduzBalanceImporter : public BossBalanceImporter {
  COMPONENT(ZaroRuzareduzBalanceImporter, BossBalanceImporter)
  struct LevelScrollSpeed {
    RECORD(LevelScrollSpeed)
    GameModeManager::GAME_MODES GameMode = GameModeManager::GAME_MODES::MENU;
    float Speed = 0;  // units a second
  };

  std::vector<LevelScrollSpeed> ScrollSpeeds;  // authored; the last one of the current mode counts

 protected:
  void ApplyLoadedStats() override;

 private:
  ZaroRuzareduzMasterBehaviour* BossBehaviour() const;
  void SetBeamAttack() const;
  void SetLanceAttack() const;
  void SetMaceAttack() const;
  void SetShieldAttack() const;
  void SetAttacksOf(const SingleAnguish& body) const;
  void SetScrollableSpeed() const;

  float maceAttackDamage = 0;
  int spearAttackDamage = 0;
};
