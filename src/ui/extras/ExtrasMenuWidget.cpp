/*
 * Runs the extras menu: a list of entries, a skin selector and the achievements, of which ShowMenu
 * makes one visible and usable. Selection events record the entry or skin last selected, and
 * Option_Accept acts on that record. For skins there are two: optionLastSkinSelected follows the
 * selection at once, while currentSkin, which is previewed and saved, catches up in Tick.
 * ShowExtras blocks the input and Close frees it again; leaving by Hide also brings back the main
 * menu, but is refused during a fade.
 */
#include "ui/extras/ExtrasMenuWidget.h"

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/animation/Animator.h"
#include "engine/content/Copy.h"
#include "input/InputManager.h"
#include "progression/AchievementsManager.h"
#include "progression/ColorPaletteManager.h"
#include "ui/UIController.h"
#include "ui/controls/MenuAxis.h"
#include "ui/controls/MenuButton.h"
#include "ui/controls/TouchOptionSelector.h"
#include "ui/extras/AchievementElementWidget.h"
#include "ui/overlays/FadeWidget.h"

using engine::Object;
using engine::Search;

DESCRIBE(SkinSelectorElement, FIELDS(skinKey, element))
DESCRIBE(ExtrasMenuWidget,
         FIELDS(ExtrasRoot, SelectorRoot, AchievementRoot, ButtonsExtrasRoot, extrasNormalColor, extrasHighligterColor,
                soundBack, soundAccept, skinSelectorOption, skinSelectorDataElements, skinSelectorSelectionElements,
                skinEventsButtonElements, AchievementScrollView, AchievementElement, spriteOn, spriteOff)
             CALLS(Option_Accept, Option_MenuCredits, Option_Achievement, Option_MenuSkinSelector, Option_PatchNotes,
                   Option_ChooseBackground, Option_MainMenu, Option_OnSelectSkin, UpdateInputSkinSelectorOptions,
                   Option_AcceptSkinSelectorOptions, Option_TouchAcceptSkinSelectorOptions))

// ---- opening and closing

void ExtrasMenuWidget::Wake() {
  if (!engine::Material::HasShader(SHADER_NAME)) engine::Error("Couldn't find shader: " + std::string(SHADER_NAME));
  allSkins = Core::ColorPaletteManager->GetAllColorPalettesId();
  // The handler holds a pointer to its entry, so the entries must live as long as their buttons
  // can raise the event.
  for (Object* entry : ExtrasRoot->NeedChild("Selection").Children())
    entry->NeedBelow<EventsButton>(Search::All).onSelected.Add(this, [this, entry] { Option_OnSelect(entry); });
  // The handlers capture the index into allSkins, so the order of that list must not change after
  // this. Skins without an authored button are passed over.
  for (int index = 0; index < std::ssize(allSkins); ++index)
    if (const Object* button = ButtonOf(allSkins[index])) {
      button->Need<EventsButton>().onSelected.Add(this, [this, index] { Option_OnSelectSkin(index); });
      // A click accepts at once, while a selection only marks the skin.
      button->Need<EventsButton>().onClick.Add(this, [this] { Option_TouchAcceptSkinSelectorOptions(); });
    }
  ResetMenus();
  SetState(STATE::STATE_OFF);
}

void ExtrasMenuWidget::Gone() {
  if (currentlyActive() && Core::Logic) Core::Logic->ResumeGame();
}

// Closed, its canvas is off, so that it costs nothing.
void ExtrasMenuWidget::SetState(STATE state) {
  currentState = state;
  Need<engine::Canvas>().SetEnabled(currentlyActive());
  if (auto* animator = Get<engine::Animator>()) animator->Set("STATUS", int(state));
}

void ExtrasMenuWidget::ShowExtras() {
  Core::Input->SetBlocker("INGAME_MENU", true);
  Core::Logic->SetState(LogicStates::Unresponsive);
  SetState(STATE::STATE_EXTRAS);
  ShowMenu(MENU::EXTRAS);
}

void ExtrasMenuWidget::GoBack() {
  // From a page this returns to the list. From the list it closes the menu, unless a fade is
  // running, so callers can't take for granted that the menu is closed afterwards.
  if (currentlyActive()) currentMenu == MENU::EXTRAS ? Hide() : ShowMenu(MENU::EXTRAS);
  Core::Audio->PlayOneShot(soundBack);
}

// Closes without asking for a fade and without showing the main menu. Hide adds both, and
// Option_MenuCredits calls this directly because it goes on to another scene.
void ExtrasMenuWidget::Close() {
  ButtonsExtrasRoot->SetActive(false);
  ResetMenus();
  engine::Interface::Select(nullptr);
  Core::Logic->SetState(LogicStates::Playing);
  SetState(STATE::STATE_OFF);
  Core::Input->SetBlocker("INGAME_MENU", false);
}

void ExtrasMenuWidget::Hide() {
  if (FadeWidget::instance->Fading()) return;
  Close();
  UIController::instance->ShowMainMenu("");
}

// ---- pages

Object& ExtrasMenuWidget::RootOf(MENU menu) const {
  return menu == MENU::EXTRAS ? *ExtrasRoot : menu == MENU::SKINSELECTOR ? *SelectorRoot : *AchievementRoot;
}

// With no menu given, no page equals it, so all three are hidden and the achievements stop
// scrolling.
void ExtrasMenuWidget::ShowOnly(std::optional<MENU> menu) {
  for (const MENU page : {MENU::EXTRAS, MENU::SKINSELECTOR, MENU::ACHIEVEMENT}) {
    engine::Group& group = RootOf(page).Need<engine::Group>();
    // A page is hidden by its group's alpha and its objects stay active, so its input has to be
    // switched off as well.
    group.alpha = page == menu ? 1 : 0;
    group.interactable = group.touchable = page == menu;
  }
  AchievementScrollView->InputEnabled = menu == MENU::ACHIEVEMENT;
}

void ExtrasMenuWidget::ShowMenu(MENU menu) {
  // Set before the page is filled, since SetOptionSelected reads it to decide whether to swap the
  // entry's sprite.
  currentMenu = menu;
  ShowOnly(menu);
  engine::Interface::Select(nullptr);
  ButtonsExtrasRoot->SetActive(menu != MENU::ACHIEVEMENT);
  if (menu == MENU::EXTRAS) ShowList();
  if (menu == MENU::SKINSELECTOR) ShowSkinSelector();
  if (menu == MENU::ACHIEVEMENT) CreateAchievements();
}

// ---- the list

// Its Column links the entries that are shown.
void ExtrasMenuWidget::ShowList() {
  const auto entries = ExtrasRoot->NeedChild("Selection").Children();
  for (Object* entry : entries) SetOptionSelected(*entry, entry == entries.front());
  // With a single unlocked palette there is nothing to choose, so the entry isn't offered.
  skinSelectorOption->Parent()->SetActive(Core::ColorPaletteManager->GetAllUnlockedColorPalettesId().size() > 1);
  optionLastSelected = entries.empty() ? nullptr : entries.front();
  optionLastSelected->NeedBelow<engine::Selectable>().Select();
}

void ExtrasMenuWidget::SetOptionSelected(Object& option, bool selected) const {
  option.NeedBelow<engine::Text>(Search::All).colour = selected ? extrasHighligterColor : extrasNormalColor;
  // The marker is optional; an entry without a child "Img" shows its selection by colour and
  // sprite alone.
  if (const Object* marker = option.Child("Img"))
    marker->NeedBelow<engine::Image>(Search::All).Host().SetActive(selected);
  if (currentMenu == MENU::EXTRAS) option.Need<engine::Image>().sprite = selected ? spriteOn : spriteOff;
}

void ExtrasMenuWidget::Option_OnSelect(Object* item) {
  // The old entry is unmarked before the new one is marked, so selecting the same entry twice
  // leaves it marked. A null item only clears the mark.
  if (optionLastSelected) SetOptionSelected(*optionLastSelected, false);
  optionLastSelected = item;
  if (item) SetOptionSelected(*item, true);
}

void ExtrasMenuWidget::Option_Accept() {
  using Self = ExtrasMenuWidget;
  // The names must equal those of the entry objects in the scene. An entry whose name isn't found
  // here does nothing when accepted.
  static constexpr std::pair<std::string_view, void (Self::*)()> kEntries[] = {
      {"Credits", &Self::Option_MenuCredits},
      {"Achievement", &Self::Option_Achievement},
      {"SkinSelector", &Self::Option_MenuSkinSelector},
      {"PatchNotes", &Self::Option_PatchNotes},
      {"ChooseBackground", &Self::Option_ChooseBackground},
      {"Exit To Main Menu", &Self::Option_MainMenu}};
  // The skin page has its own record of the selection, so it is served before the list's entry is
  // looked at.
  if (currentMenu == MENU::SKINSELECTOR) return Option_TouchAcceptSkinSelectorOptions();
  if (currentMenu != MENU::EXTRAS || !optionLastSelected) return;
  engine::Note("current " + optionLastSelected->name);
  for (const auto& [name, call] : kEntries)
    if (name == optionLastSelected->name) return (this->*call)();
}

void ExtrasMenuWidget::Option_MenuCredits() {
  if (!currentlyActive()) return;
  Close();
  Core::Audio->Ambient->StopCurrent();
  Core::Logic->LoadCreditsScene(true);
}

void ExtrasMenuWidget::Option_Achievement() {
  if (currentlyActive()) ShowMenu(MENU::ACHIEVEMENT);
}

void ExtrasMenuWidget::Option_MenuSkinSelector() {
  if (currentlyActive()) ShowMenu(MENU::SKINSELECTOR);
}

void ExtrasMenuWidget::Option_PatchNotes() {
  if (!currentlyActive()) return;
  GoBack();
  // GoBack closes the menu only from the list and outside a fade. If it is still open, the patch
  // notes are not shown over it.
  if (!currentlyActive()) UIController::instance->ShowPatchNotes();
}

void ExtrasMenuWidget::Option_ChooseBackground() {
  if (!currentlyActive()) return;
  GoBack();
  // As with the patch notes, this waits for the menu to be closed. The sequence is started on the
  // UIController, not on this closed widget.
  if (!currentlyActive()) UIController::instance->Start(UIController::instance->ShowMainMenuToChooseBackground());
}

void ExtrasMenuWidget::Option_MainMenu() {
  if (!currentlyActive()) return;
  engine::Note("Current state " + std::string(engine::NameOf(currentState)));
  GoBack();
}

// ---- achievements

void ExtrasMenuWidget::CreateAchievements() {
  for (const Achievement& achievement : Core::AchievementsManager->GetAllAchievements()) {
    // Rows are kept by the achievement's Id: the first visit copies the template, and later ones
    // fill the same row again, so reopening the page adds no duplicates.
    engine::Ref<Object>& row = AchivementsCache[achievement.Id];
    if (!row) row = &engine::Copy(*AchievementElement, &AchievementScrollView->scrollRect->content->Host());
    row->Need<AchievementElementWidget>().SetData(achievement);
  }
  // Called once all rows exist, so that the scroll view takes in the whole content.
  AchievementScrollView->NewContentSetted();
}

// ---- skins

static Object* ElementOfSkin(const std::vector<SkinSelectorElement>& elements, const std::string& skin) {
  // The first element with the key wins; a skin that has none gives null, which callers use to
  // skip it.
  const auto found = std::ranges::find(elements, skin, &SkinSelectorElement::skinKey);
  return found == elements.end() ? nullptr : found->element.Get();
}
Object* ExtrasMenuWidget::PreviewOf(const std::string& skin) const {
  return ElementOfSkin(skinSelectorDataElements, skin);
}
Object* ExtrasMenuWidget::ButtonOf(const std::string& skin) const {
  return ElementOfSkin(skinSelectorSelectionElements, skin);
}

void ExtrasMenuWidget::ShowSkinSelector() {
  const ColorPaletteManager& skins = *Core::ColorPaletteManager;
  // Both records start from the skin in use, so a choice that was browsed but not accepted is
  // forgotten when the page opens again.
  currentSkin = optionLastSkinSelected = skins.GetCurrentColorPaletteId();
  for (const std::string& id : allSkins) {
    if (!PreviewOf(id) || !ButtonOf(id)) continue;
    const engine::Sprite* palette = skins.GetColorPaletteById(id);
    if (!palette)
      engine::Error("[SKIN] Color palette " + id + " has no Sprite attached to it in the asset: " + skins.PALETTE_PATH);
    // A palette without a sprite is reported above and then treated like a locked one: its preview
    // and button are hidden.
    const bool offered = palette && skins.IsColorPaletteUnlocked(id);
    PreviewOf(id)->SetActive(offered);
    ButtonOf(id)->SetActive(offered);
    SetOptionSkinSelected(id, id == currentSkin);
    if (!offered) continue;
    // Each skin gets one material, made on the first visit and reused later. The image keeps a
    // pointer to it, so it has to live in the map and not in this function.
    engine::Material& material = _previewMaterials.try_emplace(id, SHADER_NAME).first->second;
    ColorPaletteSwapper::Apply(*palette, material);
    PreviewOf(id)->NeedBelow<engine::Image>().material = &material;
  }
  // Comes after the loop, as it links only the buttons that the loop has left active.
  LinkAllButtons();
  ShowSkinSelectorValues();
  if (const Object* button = ButtonOf(currentSkin)) button->Need<EventsButton>().Select();
}

// Takes the active buttons in the order of allSkins, so hidden ones are stepped over: of A, B and
// C with B locked, A is linked to C.
void ExtrasMenuWidget::LinkAllButtons() const {
  std::vector<engine::Selectable*> row;
  for (const std::string& id : allSkins)
    if (const Object* button = ButtonOf(id); button && button->ActiveSelf()) row.push_back(button->Get<EventsButton>());
  engine::Selectable::Link(row, engine::MoveDirection::Right, true);
}

void ExtrasMenuWidget::ShowSkinSelectorValues() const {
  for (const auto& [id, preview] : skinSelectorDataElements) {
    preview->NeedBelow<engine::Image>(Search::All).SetEnabled(id == currentSkin);
    TouchSkinSelectorDataComponentsEnable(id, id == currentSkin);
  }
}

// The skin must have a preview, since it isn't tested here. The caller takes its ids from the list
// of previews itself.
void ExtrasMenuWidget::TouchSkinSelectorDataComponentsEnable(const std::string& skin, bool enable) const {
  for (Object* decoration : PreviewOf(skin)->NeedChild("Selection").Children()) decoration->SetActive(enable);
}

void ExtrasMenuWidget::SetOptionSkinSelected(const std::string& key, bool selected) const {
  // Skins lacking a preview or a button are ignored, so callers may pass any key.
  if (!PreviewOf(key) || !ButtonOf(key)) return;
  PreviewOf(key)->NeedBelow<engine::Text>(Search::All).colour = selected ? extrasHighligterColor : extrasNormalColor;
  ButtonOf(key)->NeedBelow<engine::Text>(Search::All).SetEnabled(selected);
}

void ExtrasMenuWidget::Option_OnSelectSkin(int idx) {
  // The cast turns a negative index into a huge one, so this single test refuses both ends.
  if (size_t(idx) >= allSkins.size()) return;
  SetOptionSkinSelected(optionLastSkinSelected, false);
  // Only the marks change here; the preview waits for UpdateInputSkinSelectorOptions.
  optionLastSkinSelected = allSkins[idx];
  SetOptionSkinSelected(optionLastSkinSelected, true);
}

void ExtrasMenuWidget::UpdateInputSkinSelectorOptions() {
  currentSkin = optionLastSkinSelected;
  ShowSkinSelectorValues();
}

// The preview follows the selection once the stick is back at rest.
void ExtrasMenuWidget::Tick() {
  if (!currentlyActive() || currentMenu != MENU::SKINSELECTOR) return;
  const bool pad = Core::Input->ActiveControllerType() == engine::ControllerKind::Joystick;
  for (const auto& button : skinEventsButtonElements) button->SetEnabled(pad);
  const engine::InputPlayer& player = engine::Input::Player();
  const glm::vec2 stick(player.AxisRaw(InputActions::UI_Horizontal), player.AxisRaw(InputActions::UI_Vertical));
  // Touch counts only while the stick's x is exactly 0, so the two can't both move the selection
  // in one frame. A negative axis means left.
  if (stick.x == 0 && TouchOptionSelector::Axis() != 0) TouchUpdateSkinSelection(TouchOptionSelector::Axis() < 0);
  // Both axes must lie within the dead zone; its lower bound still counts as rest, its upper one
  // doesn't. While the stick is held and runs over several skins, the preview doesn't change until
  // it is let go.
  const bool rests = std::min(stick.x, stick.y) >= -kMenuDeadZone && std::max(stick.x, stick.y) < kMenuDeadZone;
  if (rests && currentSkin != optionLastSkinSelected) UpdateInputSkinSelectorOptions();
}

void ExtrasMenuWidget::TouchUpdateSkinSelection(bool left) {
  const Object* button = ButtonOf(optionLastSkinSelected);
  if (!button) return;
  // Uses the links made by LinkAllButtons. Selecting the neighbour raises its onSelected, which
  // leads to Option_OnSelectSkin, so the record needs no change here. Without a neighbour the
  // selection stays.
  if (auto* next =
          button->Need<EventsButton>().Neighbour(left ? engine::MoveDirection::Left : engine::MoveDirection::Right))
    next->Select();
}

void ExtrasMenuWidget::Option_AcceptSkinSelectorOptions() {
  // Saves the skin in preview, before GoBack returns to the list.
  Core::ColorPaletteManager->SetCurrentSkinToSkinSettings(currentSkin);
  GoBack();
}

void ExtrasMenuWidget::Option_TouchAcceptSkinSelectorOptions() {
  Core::Audio->PlayOneShot(soundAccept);
  Option_AcceptSkinSelectorOptions();
}
