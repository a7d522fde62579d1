#pragma once
#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "engine/content/Assets.h"
#include "engine/scene/Sequence.h"
#include "input/TouchControllerVisibility.h"

// A page that explains one thing the first time that it matters. Each is a file in content/data/Tutorial.
class Tutorial : public engine::DataAsset {
  DESCRIBED(Tutorial, engine::DataAsset)
  std::string id;
  std::string description;  // for authors
  int order = 0;            // its position in GetUnlockedTutorials
  bool startUnlocked = false;
  bool inFights = false;  // it is about an enemy, and comes beside him; others wait until none is near
  engine::Ref<engine::Object> pageTemplate;  // with a TutorialWidget
  std::vector<TouchAction> touchButtons;     // shown alone once the page is closed, to whoever plays with his fingers
  bool unlocked = false;                     // the player has seen it
};

// Shows the tutorials, one at a time, and knows which of them the player has seen.
class TutorialManager : public GameSystem, public PersistentInterface {
 public:
  static constexpr std::string_view PERSITENT_ID = "ID_TUTORIAL";

  struct TutorialPersistenceData : PersistentData {
    DESCRIBED(TutorialPersistenceData, PersistentData)
    TutorialPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::map<std::string, bool> Tutorials;  // which were seen, by id
    bool TutorialsEnabled = true;           // written but never read back; the options file holds the setting
  };

  bool TutorialsEnabled = true;
  bool IsShowwingTutorial = false;

  void LoadAllTutorials();
  bool IsTutorialUnlocked(std::string_view id) const;
  void UnlockTutorial(std::string_view id);
  std::vector<engine::Ref<Tutorial>> GetUnlockedTutorials() const;  // in their order
  bool AnyTutorialIsUnlocked() const { return !GetUnlockedTutorials().empty(); }

  // Waits until no other tutorial is showing, shows the page (even if it was seen before) and ends when the player
  // closes it. In the main menu it ends at once. With blockPlayer the game is paused meanwhile.
  engine::Sequence ShowTutorial(std::string id, bool blockPlayer);
  // The same for what falls due in play: it waits until the player has time to read, and comes only once.
  engine::Sequence Teach(std::string id);
  // To read: he stands, no enemy is near, and no boss fights him. It searches the level for enemies.
  static bool PlayerHasTime();

  void Start() override;
  void AllInitialized() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { LoadAllTutorials(); }

 private:
  static constexpr std::string_view TUTORIAL_RESOUCE_DIR = "Tutorial/";

  Tutorial* Find(std::string_view id) const;
  engine::Sequence ShowPage(engine::Ref<Tutorial> tutorial, bool blockPlayer);

  std::vector<engine::Ref<Tutorial>> tutorials;  // in loading order; ids are unique
};
