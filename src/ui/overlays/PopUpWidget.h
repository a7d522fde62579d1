#pragma once
#include "core/Core.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Text.h"
#include "inventory/Items.h"
#include "ui/UIWidget.h"

class Level;

// The pop-up with a message, an item that was found or given, the name of an area, or a rescued cherub. It closes after
// a given time, or at the press of a button.
class PopUpWidget : public UIWidget {
  COMPONENT(PopUpWidget, UIWidget)
  // Authored.
  engine::Ref<engine::Object> messageRoot, objectRoot, areaRoot, cherubRoot;
  engine::Ref<engine::Text> objectMessage, objectText, objectEffect;
  engine::Ref<engine::Image> objectImage;
  engine::Ref<engine::Object> pressKeyText;
  std::map<ItemType, std::string> itemAddSounds = {
      {ItemType::Relic, "event:/Key Event/RelicCollected"},   {ItemType::Quest, "event:/Key Event/Quest Item"},
      {ItemType::Collectible, "event:/Key Event/Quest Item"}, {ItemType::Prayer, "event:/Key Event/PrayerCollected"},
      {ItemType::Bead, "event:/Key Event/PrayerCollected"},   {ItemType::Sword, "event:/Key Event/PrayerCollected"}};
  std::string areaEventSound = "event:/Key Event/ZoneInfo";
  std::string TutorialSword, TutorialBead, TutorialRelic;  // shown after the first item of that kind

  static inline Core::SimpleEvent OnDialogClose;

  bool IsShowing = false;
  bool WaitingToShowArea = false;  // set by UIController; without it ShowAreaPopUp does nothing
  // A message or an item is shown, or still closing. Some script may wait for its end, and hold the player until then.
  bool IsBeingRead() const { return _leaving.Running() || (IsShowing && !areaRoot->Active()); }

  // timeToWait is in real seconds; 0: until a button is pressed.
  void ShowPopUp(const std::string& message, const std::string& eventSound, float timeToWait, bool blockPlayer);
  void ShowCherubPopUp(const std::string& message, const std::string& eventSound, float timeToWait, bool blockPlayer);
  void ShowAreaPopUp(const std::string& area, float timeToWait, bool blockPlayer);
  void HideAreaPopup();  // also one that has not appeared yet
  void MakeWay();        // hides an area's name, since a page or a death takes its place
  void ShowItemGet(const std::string& message, const std::string& itemName, engine::Sprite* image, ItemType objType,
                   float timeToWait, bool blockPlayer, const std::string& effect = {});
  void LeaveOutTutorial() { pendingTutorial.clear(); }  // that would follow what is shown

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static constexpr const char* ANIMATOR_VARIBLE = "IsEnabled";

  void Show(const engine::Object& panel, const std::string& eventSound, float seconds, bool blockPlayer);
  void HoldPlayer(bool on);
  void KeepClearOfPlayer(const engine::Object& panel);
  void MakeRoomForWords();
  engine::Sequence ListenToKeys();
  std::string TutorialOf(ItemType type) const;
  bool TutorialFollows() const;
  void Close();
  engine::Sequence Leave();
  void OnLevelLoaded(Level*, Level*);

  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::Text> messageText, areaText, cherubText;
  engine::SequenceHandle _leaving;
  bool waitingEnd = false, waitingForKey = false;
  float timeToWait = 0;
  float timeForKeys = 0;  // the last seconds, in which a button closes it too
  std::string pendingTutorial;
};
