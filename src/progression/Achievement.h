#pragma once
#include "engine/content/Assets.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Component.h"

// One achievement, "AC01" to "AC46". It advances only in the story modes, and is granted when Progress is exactly 100.
struct Achievement {
  RECORD(Achievement)
  enum Status { LOCKED, UNLOCKED, HIDDEN };

  Achievement() = default;
  explicit Achievement(std::string id) : Id(std::move(id)) {}

  std::string Id;
  float Progress = 0;
  std::string Name, Description;  // for authors; screens show the two localization terms
  engine::Ref<engine::Sprite> Image;
  Status CurrentStatus = LOCKED;  // set only in the list that GetAllAchievements returns
  bool CanBeHidden = false;       // listed as HIDDEN until it is unlocked
  bool PreserveProgressInNewGamePlus = false;

  std::string GetLocalizationBase() const { return "Achievements/" + Id; }
  std::string GetNameLocalizationTerm() const { return GetLocalizationBase() + "_NAME"; }
  std::string GetDescLocalizationTerm() const { return GetLocalizationBase() + "_DESC"; }

  void AddProgress(float progress) { Advance(Progress + progress, 99.99f); }
  void AddProgressSafeTo99(float progress) { Advance(Progress + progress, 99.9f); }  // for steps that don't sum to 100
  void Grant() { Advance(100, 100); }
  void SetAchievementProgress(float progress) const;  // reports it, and shows the pop-up if the achievement is granted
  bool IsGranted() const { return Progress == 100; }
  void Reset() { Progress = 0; }

 private:
  void Advance(float total, float enough);
};

// Defines achievements. Every list below content/data/Achievements is loaded.
class AchievementList : public engine::DataAsset {
  DESCRIBED(AchievementList, engine::DataAsset)
  std::vector<Achievement> achievementList;
};

struct EnemyIdAndName {
  RECORD(EnemyIdAndName)
  std::string id;
  std::string name;  // older saves flag a kill by this name, or by otherName, instead of by the id
  bool hasAnotherName = false;
  std::string otherName;
};

// The kinds of enemy that must each be killed once for AC39.
class AC39Enemies : public engine::DataAsset {
  DESCRIBED(AC39Enemies, engine::DataAsset)
  static constexpr std::string_view ENEMIES_IDS_FOR_AC39[] = {
      "EN01", "EN02", "EN03", "EN04", "EN05", "EN07", "EN08", "EN09", "EN10", "EN11", "EN12", "EN13", "EN14",
      "EN15", "EN16", "EN17", "EN18", "EN20", "EN21", "EN22", "EN23", "EN24", "EN26", "EN27", "EN28", "EN29",
      "EN31", "EN32", "EN33", "EN34", "EV01", "EV02", "EV03", "EV05", "EV08", "EV10", "EV11", "EV12", "EV13",
      "EV14", "EV15", "EV17", "EV18", "EV19", "EV21", "EV22", "EV23", "EV24", "EV26", "EV27", "EV29"};

  std::vector<EnemyIdAndName> EnemiesList;

  void ResetDefaultListOfEnemies();  // for authors: refills EnemiesList from ENEMIES_IDS_FOR_AC39
};

// Grants AC44 when its level starts, if the slot has been played for less than MaximunMinutesForAC44.
class AC44Checker : public engine::Component {
  COMPONENT(AC44Checker, engine::Component)
  float MaximunMinutesForAC44 = 180;  // authored; counted from the last conversion to a new game plus

 protected:
  void Begin() override;
};
