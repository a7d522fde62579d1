#pragma once
#include <map>
#include <optional>

#include "engine/interface/Text.h"
#include "engine/picture/Material.h"
#include "ui/controls/CustomScrollView.h"

class EventsButton;

// The object that stands for one palette.
struct SkinSelectorElement {
  RECORD(SkinSelectorElement)
  std::string skinKey;
  engine::Ref<engine::Object> element;
};

// The extras of the main menu: a list that leads to the credits, the patch notes and the choice of the background, and
// two pages of its own, for the achievements and the skins.
class ExtrasMenuWidget : public engine::Component {
  COMPONENT(ExtrasMenuWidget, engine::Component)
  enum class STATE { STATE_OFF, STATE_EXTRAS };
  enum class MENU { EXTRAS, SKINSELECTOR, ACHIEVEMENT };

  // Authored. Each root has a Group; the first two have their entries in "Selection".
  engine::Ref<engine::Object> ExtrasRoot, SelectorRoot, AchievementRoot, ButtonsExtrasRoot;
  engine::Colour extrasNormalColor{248 / 255.f, 228 / 255.f, 199 / 255.f, 1};
  engine::Colour extrasHighligterColor{206 / 255.f, 216 / 255.f, 127 / 255.f, 1};
  std::string soundBack = "event:/SFX/UI/ChangeTab", soundAccept = "event:/SFX/UI/EquipItem";
  engine::Ref<engine::Object> skinSelectorOption;             // its parent is hidden while there is nothing to choose
  std::vector<SkinSelectorElement> skinSelectorDataElements;  // previews: an image, and decorations in "Selection"
  std::vector<SkinSelectorElement> skinSelectorSelectionElements;   // buttons, each with a text
  std::vector<engine::Ref<EventsButton>> skinEventsButtonElements;  // enabled only for a pad
  engine::Ref<CustomScrollView> AchievementScrollView;
  engine::Ref<engine::Object> AchievementElement;  // the template of a row
  engine::Ref<engine::Sprite> spriteOn, spriteOff;

  MENU currentMenu = MENU::EXTRAS;
  std::string currentSkin;  // the one that is previewed
  std::map<std::string, engine::Ref<engine::Object>> AchivementsCache;

  bool currentlyActive() const { return currentState != STATE::STATE_OFF; }
  void ShowExtras();
  void ShowMenu(MENU menu);
  void GoBack();
  void Hide();   // and returns to the main menu
  void Close();  // called when the menu's level is left

  // ---- the list
  void Option_OnSelect(engine::Object* item);
  void Option_Accept();  // opens the selected entry
  void Option_MenuCredits();
  void Option_Achievement();
  void Option_MenuSkinSelector();
  void Option_PatchNotes();
  void Option_ChooseBackground();
  void Option_MainMenu();

  // ---- the skins
  void Option_OnSelectSkin(int idx);
  void UpdateInputSkinSelectorOptions();  // previews the selected one
  void Option_AcceptSkinSelectorOptions();
  void Option_TouchAcceptSkinSelectorOptions();

 protected:
  void Wake() override;
  void Tick() override;
  void Gone() override;

 private:
  static constexpr const char* SHADER_NAME = "Tolvan/TolvanSpriteMasterShader";

  void SetState(STATE state);
  engine::Object& RootOf(MENU menu) const;
  void ShowOnly(std::optional<MENU> menu);
  void ResetMenus() { ShowOnly({}); }
  void ShowList();
  void SetOptionSelected(engine::Object& option, bool selected) const;
  void CreateAchievements();

  void ShowSkinSelector();
  void LinkAllButtons() const;
  void ShowSkinSelectorValues() const;
  void SetOptionSkinSelected(const std::string& key, bool selected) const;
  void TouchUpdateSkinSelection(bool left);
  void TouchSkinSelectorDataComponentsEnable(const std::string& skin, bool enable) const;
  engine::Object* PreviewOf(const std::string& skin) const;
  engine::Object* ButtonOf(const std::string& skin) const;

  STATE currentState = STATE::STATE_OFF;
  std::vector<std::string> allSkins;
  std::map<std::string, engine::Material> _previewMaterials;
  engine::Ref<engine::Object> optionLastSelected;
  std::string optionLastSkinSelected = "ZERIZAZU_DEFAULT";
};
