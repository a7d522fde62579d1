/*
 * Holds the option pages as data: a static table of rules ties a page and a key to one of the
 * `current...` members, with its wording and range. AddLine connects scene objects to these rules.
 * ShowPage copies the systems' settings into the members, stepping a line changes only the member,
 * and ShowValues draws it. Only the Option_Accept methods hand the values to the systems and write
 * the file, so what wasn't accepted is overwritten by the next capture. The highlighting of the
 * main list and the turning of tutorial pages are handled here as well.
 */
#include "ui/menus/OptionPages.h"

#include <algorithm>
#include <variant>

#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "core/util/Text.h"
#include "engine/content/Copy.h"
#include "engine/picture/RigShaker.h"
#include "input/RumbleSystem.h"
#include "localization/LocalizationManager.h"
#include "persistence/cloud/CloudMobileSaveManager.h"
#include "progression/AchievementsManager.h"
#include "progression/DemakeManager.h"
#include "progression/GameModeManager.h"
#include "progression/TutorialManager.h"
#include "screen/PictureSettings.h"
#include "screen/ScreenManager.h"
#include "ui/controls/CustomScrollView.h"
#include "ui/controls/KeyHint.h"
#include "ui/controls/MenuButton.h"
#include "ui/overlays/TutorialWidget.h"

DESCRIBE(SelectableOption, FIELDS(parent, selectionTransform, highlightableText))
DESCRIBE(OptionPages,
         FIELDS(optionsRoot, optionNormalColor, optionHighligterColor, minBrightness, maxBrightness, stepBrightness,
                minVolume, maxVolume, stepVolume, spriteOn, spriteOff, languageRoot, acceptOrApplyButton,
                TutorialMenuOption, ResetOption, ExitToMainMenuOption, ResumeGameOption, whereHeWakes, soundBack)
             CALLS(Option_AcceptGameOptions, Option_AcceptAccesibilityOptions, Option_AcceptVideoOptions,
                   Option_AcceptAudioOptions, SelectPreviousTutorial, SelectNextTutorial))

// ---- the table of options

struct OptionPages::Rule {
  // Toggle flips between two values, Wrap jumps from one end to the other, and Clamp stops at the
  // ends.
  enum class Kind { Toggle, Wrap, Clamp };
  struct Range {
    int low, high, step = 1;
  };
  using Field = std::variant<bool OptionPages::*, int OptionPages::*, SCALING_STRATEGY OptionPages::*>;

  MENU page;
  std::string_view key;
  Kind kind;
  // A pointer to a member, so that one table serves switches, numbers and the scaling mode; Get
  // and Set go through int for all of them.
  Field field;
  std::string (*words)(const OptionPages&, int value);
  Range (*range)(const OptionPages&) = nullptr;  // a toggle has none

  int Get(const OptionPages& pages) const {
    return std::visit([&](auto member) { return int(pages.*member); }, field);
  }
  void Set(OptionPages& pages, int value) const {
    // The cast turns the int back into the member's own type, for instance 1 into true.
    std::visit([&](auto member) { pages.*member = std::remove_cvref_t<decltype(pages.*member)>(value); }, field);
  }
  int Stepped(const OptionPages& pages, int direction) const {
    // Returns before range is called, which is null for a toggle. The direction doesn't matter:
    // left and right both flip.
    if (kind == Kind::Toggle) return !Get(pages);
    const auto [low, high, step] = range(pages);
    const int value = Get(pages) + direction * step;
    if (kind == Kind::Clamp) return std::clamp(value, low, high);
    // With a range of 0 to 4, a step up from 4 gives 5 and wraps to 0, and a step down from 0
    // gives -1 and wraps to 4. A wrap lands exactly on the end, whatever the step would have left
    // over.
    return value < low ? high : value > high ? low : value;
  }
};

std::string OptionPages::SwitchText(bool on) {
  return Core::Localization->Get(on ? "UI/ENABLED_TEXT" : "UI/DISABLED_TEXT");
}

// The name of a language in that language.
static std::string OwnNameOf(const std::string& language) {
  // Looks up the same term in each language under that language's own code, and takes the one
  // whose name matches.
  for (const engine::Language& one : engine::Texts::Languages())
    if (const std::string* name = engine::Texts::Find("UI_Map/LABEL_MENU_LANGUAGENAME", one.code);
        name && one.name == language)
      return *name;
  // Without a translated name, the plain name is shown.
  return language;
}

// The table is static, so lines can keep the returned pointer for good. Keys are compared exactly,
// so a key must be spelled here just as it is passed to AddLine. Null means that the line has no
// value to step.
const OptionPages::Rule* OptionPages::FindRule(MENU page, std::string_view key) {
  using enum MENU;
  using enum Rule::Kind;
  using P = OptionPages;
  using Range = Rule::Range;
  constexpr auto onOff = [](const P&, int on) { return SwitchText(on); };
  constexpr auto volumes = [](const P& p) { return Range{p.minVolume, p.maxVolume, p.stepVolume}; };
  // Shows a volume as tenths of its range, rounded down: 55 in a range of 0 to 100 gives 5. The
  // max keeps an empty range from dividing by zero.
  constexpr auto tenths = [](const P& p, int volume) {
    return std::to_string((volume - p.minVolume) * 10 / std::max(p.maxVolume - p.minVolume, 1));
  };
  static const Rule rules[] = {
      {GAME, "AUDIOLANGUAGE", Wrap, &P::currentAudioLanguageIndex,
       [](const P&, int index) { return OwnNameOf(Core::Localization->GetCurrentAudioLanguageByIndex(index)); },
       [](const P&) {
         return Range{0, int(LocalizationManager::AudioLanguages.size()) - 1};
       }},
      {GAME, "TEXTLANGUAGE", Wrap, &P::currentTextLanguageIndex,
       [](const P&, int index) { return OwnNameOf(Core::Localization->GetLanguageNameByIndex(index)); },
       [](const P&) {
         return Range{0, int(Core::Localization->GetAllEnabledLanguages().size()) - 1};
       }},
      {GAME, "ENABLEHOWTOPLAY", Toggle, &P::currentEnableHowToPlay, onOff},
      {GAME, "CLOUDSAVE", Toggle, &P::currentEnableCloudSave, onOff},

      {ACCESSIBILITY, "RUMBLEENABLED", Toggle, &P::currentEnableRumble, onOff},
      {ACCESSIBILITY, "SHAKEENABLED", Toggle, &P::currentEnableShake, onOff},
      {ACCESSIBILITY, "ACHIEVEMENTSPOPUPNABLED", Toggle, &P::currentEnableAchievementsPopup, onOff},

      {VIDEO, "VSYNC", Toggle, &P::currentVsync, onOff},
      {VIDEO, "WINDOWMODE", Toggle, &P::currentFullScreen,
       [](const P&, int full) {
         return Core::Localization->Get(full ? "UI_Map/LABEL_MENU_VIDEO_FULLSCREEN"
                                             : "UI_Map/LABEL_MENU_VIDEO_WINDOWED");
       }},
      {VIDEO, "BRIGHTNES", Clamp, &P::currentBrightness, [](const P&, int) { return std::string(); },
       [](const P& p) {
         return Range{p.minBrightness, p.maxBrightness, p.stepBrightness};
       }},
      {VIDEO, "RESOLUTION", Wrap, &P::currentResolution,
       [](const P& p, int index) {
         // An index outside the list, also -1, which becomes huge as size_t, falls back to the
         // window's size.
         const glm::ivec2 size =
             size_t(index) < p.resolutions.size() ? p.resolutions[index].size : engine::Window::Size();
         return Formatted("%dx%d", size.x, size.y);
       },
       [](const P& p) {
         return Range{0, int(p.resolutions.size()) - 1};
       }},
      {VIDEO, "FILTERING", Wrap, &P::currentFilter,
       [](const P&, int mode) { return std::string(engine::NameOf(PictureSettings::Filtering(mode))); },
       [](const P&) {
         // Stepping relies on the modes being numbered from 0 with ForceEnable as the last; one
         // added after it couldn't be reached.
         return Range{0, int(PictureSettings::Filtering::ForceEnable)};
       }},
      {VIDEO, "RESOLUTIONMODE", Toggle, &P::currentScalingStrategy,
       [](const P&, int scale) {
         return Core::Localization->Get(scale ? "UI_Map/LABEL_MENU_VIDEO_SCALE"
                                              : "UI_Map/LABEL_MENU_VIDEO_PIXELPERFECT");
       }},

      {AUDIO, "MASTERVOLUME", Clamp, &P::currentMasterVolume, tenths, volumes},
      {AUDIO, "EFFECTSVOLUME", Clamp, &P::currentEffectsVolume, tenths, volumes},
      {AUDIO, "MUSICVOLUME", Clamp, &P::currentMusicVolume, tenths, volumes},
      {AUDIO, "VOICEOVERVOLUME", Clamp, &P::currentVoiceoverVolume, tenths, volumes}};
  for (const Rule& rule : rules)
    if (rule.page == page && rule.key == key) return &rule;
  return nullptr;
}

// ---- lines

void OptionPages::AddLine(MENU page, int key, std::string_view name, const engine::Ref<engine::Object>& object) {
  // Only the parent is given here, so the marker and the text are looked up below it.
  SelectableOption parts;
  parts.parent = object;
  AddLine(page, key, name, parts);
}

void OptionPages::AddLine(MENU page, int key, std::string_view name, const SelectableOption& parts) {
  engine::Object* object = parts.parent;
  // A missing object adds no line, and selecting its key then does nothing.
  if (!object) return;
  // Parts that are given win over those found by name or type.
  _lines.push_back(
      {page, key, FindRule(page, name), object,
       parts.selectionTransform ? parts.selectionTransform.Get() : object->Child("Selection"),
       parts.highlightableText ? parts.highlightableText.Get() : object->GetBelow<engine::Text>(engine::Search::All)});
  // The handler keeps the page and key rather than the line's address, because _lines may move its
  // elements as it grows.
  if (auto* button = object->Get<EventsButton>()) button->onSelected.Add(this, [=, this] { SelectLine(page, key); });
  for (const int direction : {-1, 1})
    if (const engine::Object* arrow = object->Child(direction < 0 ? "left" : "right"))
      arrow->Need<TouchArea>().onClick.Add(this, [this, key, direction] { TouchArrow(key, direction); });
}

void OptionPages::TouchArrow(int key, int direction) {
  // The step acts on the selected line of the page, so the touched one has to be selected first.
  SelectLine(currentMenu, key);
  StepSelected(direction);
}

const OptionPages::Line* OptionPages::FindLine(MENU page, int key) const {
  for (const Line& line : _lines)
    if (line.page == page && line.key == key) return &line;
  return nullptr;
}

void OptionPages::DrawLine(const Line& line, bool selected) const {
  if (line.marker) line.marker->SetActive(selected);
  if (line.value) line.value->colour = selected ? optionHighligterColor : optionNormalColor;
}

void OptionPages::SelectLine(MENU page, int key) {
  // An unknown key leaves the selection as it is, rather than clearing it.
  if (!FindLine(page, key)) return;
  _selectedKeys[page] = key;
  // Every line of the page is redrawn, so exactly the lines with this key end up highlighted.
  for (const Line& line : _lines)
    if (line.page == page) DrawLine(line, line.key == key);
}

void OptionPages::StepSelected(int direction) {
  const Line* line = FindLine(currentMenu, _selectedKeys[currentMenu]);
  if (!line) return;
  Step(*line, direction);
  ShowValues(currentMenu);
}

void OptionPages::Step(const Line& line, int direction) {
  // A line without a rule neither changes nor makes a sound.
  if (!line.rule) return;
  line.rule->Set(*this, line.rule->Stepped(*this, direction));
  Core::Audio->PlayOneShot("event:/SFX/UI/ChangeSelection");
}

void OptionPages::ShowValues(MENU page) {
  if (page == MENU::VIDEO) {
    if (resolutions.empty()) InitializeSupportedResolutions();
    // The cast makes -1 fail this test too. The index becomes that of the last entry, or -1 if the
    // list is empty.
    if (size_t(currentResolution) >= resolutions.size()) {
      engine::Warn("Current Resolution out of range, correcting to {currentResolution}");
      currentResolution = int(resolutions.size()) - 1;
    }
  }
  for (const Line& line : _lines) {
    if (line.page != page || !line.rule) continue;
    const int value = line.rule->Get(*this);
    line.value->text = line.rule->words(*this, value);
    // A language is shown by its own name, which may need a script that the current font lacks, so
    // the font follows the value on display and not the language in use.
    if (line.rule->key == "TEXTLANGUAGE")
      line.value->font = Core::Localization->GetFontByLanguageName(Core::Localization->GetLanguageNameByIndex(value));
    if (line.rule->key == "RESOLUTION") engine::Note(" show videos 2 " + line.value->text);
    // The bar gets the place within the range as a fraction: 30 between 0 and 100 is 0.3. A toggle
    // must not have a bar, since its range is null.
    if (auto* bar = line.object->GetBelow<CustomScrollBar>(engine::Search::All)) {
      const Rule::Range range = line.rule->range(*this);
      bar->SetCurrentValue(float(value - range.low) / float(std::max(range.high - range.low, 1)));
    }
  }
}

// ---- pages

static std::span<engine::Object* const> EntriesOf(const engine::Object* root) {
  // A page keeps its entries under a child called "Selection"; without a root or that child the
  // result is empty, which callers treat as nothing to do.
  const engine::Object* list = root ? root->Child("Selection") : nullptr;
  return list ? list->Children() : std::span<engine::Object* const>();
}

void OptionPages::Wake() {
  for (engine::Object* entry : EntriesOf(RootOf(MENU::OPTIONS)))
    if (auto* button = entry->GetBelow<EventsButton>(engine::Search::All))
      button->onSelected.Add(this, [this, entry] { Option_OnSelect(entry); });
}

// Shaking is held off while the demake mode runs, so the wanted setting has to be put back when it
// ends.
void OptionPages::Begin() { Core::GameModeManager->OnExitDemakeMode.Add(this, &OptionPages::RestoreCameraShake); }

// The list's Column links the entries that remain.
void OptionPages::UpdateMenuButtons() {
  // The parent is switched, not the option itself, so that the whole entry leaves the list.
  TutorialMenuOption->Parent()->SetActive(!initialOptions && Core::TutorialManager->AnyTutorialIsUnlocked());
  for (const auto& option : {ResetOption, ExitToMainMenuOption, ResumeGameOption})
    option->Parent()->SetActive(!initialOptions);
  using enum GameModeManager::GAME_MODES;
  const GameModeManager& mode = *Core::GameModeManager;
  if (whereHeWakes)
    whereHeWakes->SetActive(!initialOptions && (mode.IsCurrentMode(NEW_GAME) || mode.IsCurrentMode(NEW_GAME_PLUS)));
}

engine::Object* OptionPages::RootOf(MENU page) const {
  // Uses find because [] would add a missing page to the map, and can't be used in a const method.
  const auto found = optionsRoot.find(page);
  return found == optionsRoot.end() ? nullptr : found->second.Get();
}

// A hidden page stays active but is invisible and takes no input, so showing it again needs no
// activation.
static void ShowPageRoot(engine::Object& root, bool shown) {
  engine::Group& group = root.Need<engine::Group>();
  group.alpha = shown ? 1 : 0;
  group.interactable = group.touchable = shown;
}

void OptionPages::ResetMenus() {
  for (const auto& [page, root] : optionsRoot) {
    if (!root) continue;
    // TOUCH_REMAP alone is switched off as an object, not just made invisible.
    root->SetActive(page != MENU::TOUCH_REMAP);
    ShowPageRoot(*root, false);
  }
  if (languageRoot) FillLanguageButtons();
}

void OptionPages::FillLanguageButtons() {
  const std::vector<std::string> names = Core::Localization->GetAllEnabledLanguagesNames();
  std::vector<engine::Selectable*> shown;
  for (engine::Object* child : languageRoot->Children()) {
    // The number of buttons shown so far is also the index of the next name. With 5 buttons and 3
    // names, the last two are hidden; names beyond the last button are left out.
    child->SetActive(shown.size() < names.size());
    if (!child->ActiveSelf()) continue;
    child->NeedBelow<engine::Text>(engine::Search::All).text = names[shown.size()];
    shown.push_back(child->GetBelow<engine::Selectable>(engine::Search::All));
  }
  // Links only the buttons that are shown, so that navigation can't land on a hidden one.
  engine::Selectable::Link(shown, engine::MoveDirection::Down, true);
}

void OptionPages::ShowPage(MENU page) {
  // Set before the rest, because ShowTutorial goes by it.
  currentMenu = page;
  for (const auto& [other, root] : optionsRoot)
    if (root) ShowPageRoot(*root, other == page);
  // Must come before ShowValues. It also drops changes that were stepped on this page earlier but
  // never accepted.
  Capture(page);
  // Capturing doesn't read the resolution back, so the last accepted index is restored here;
  // ShowValues then corrects it if it is out of range.
  if (page == MENU::VIDEO) currentResolution = appliedResolutionIndex;
  currentTutorial = 0;
  ShowTutorial();
  ShowValues(page);
  acceptOrApplyButton->SetTerm(page == MENU::OPTIONS ? "UI_Map/LABEL_BUTTON_ACCEPT" : "UI_Map/LABEL_BUTTON_APPLY");
}

void OptionPages::SelectFirstEntry() {
  // The old selection is dropped first, so that a page without entries doesn't leave a control of
  // another page selected.
  engine::Interface::Select(nullptr);
  lastHorizontalInOptions.Reset();
  const auto entries = EntriesOf(RootOf(currentMenu));
  if (entries.empty()) return;
  if (currentMenu == MENU::OPTIONS) {
    // Sets all entries and not just the first, since another one may still be highlighted from the
    // last visit.
    for (engine::Object* entry : entries) SetOptionSelected(*entry, entry == entries.front());
    optionLastSelected = entries.front();
  }
  // An entry that was added as a line is selected as one, which also makes it the target of the
  // next step.
  for (const Line& line : _lines)
    if (line.object == entries.front()) SelectLine(line.page, line.key);
  if (auto* control = entries.front()->GetBelow<engine::Selectable>(engine::Search::All)) control->Select();
}

// Null is accepted and just removes the highlight. Clearing the old entry first makes it harmless
// to select the same one again.
void OptionPages::Option_OnSelect(engine::Object* item) {
  if (optionLastSelected) SetOptionSelected(*optionLastSelected, false);
  optionLastSelected = item;
  if (item) SetOptionSelected(*item, true);
}

// An entry may lack a text, a marker or an image of its own; what it has is updated.
void OptionPages::SetOptionSelected(engine::Object& option, bool selected) const {
  if (auto* text = option.GetBelow<engine::Text>(engine::Search::All))
    text->colour = selected ? optionHighligterColor : optionNormalColor;
  if (const engine::Object* marker = option.Child("Img"))
    if (auto* image = marker->GetBelow<engine::Image>(engine::Search::All)) image->Host().SetActive(selected);
  if (auto* own = option.Get<engine::Image>(); own && spriteOn) own->sprite = selected ? spriteOn : spriteOff;
}

// With firstAndLast the two ends of a list are joined into a ring: up from the first leads to the
// last, and down from the last to the first. Otherwise the second simply lies below the first.
void OptionPages::LinkButtonsVertical(engine::Selectable& first, engine::Selectable& second, bool firstAndLast) {
  (firstAndLast ? first.up : first.down) = &second;
  (firstAndLast ? second.down : second.up) = &first;
}

void OptionPages::LinkButtonsHorizontal(engine::Selectable& first, engine::Selectable& second) {
  first.right = &second;
  second.left = &first;
}

// Takes the front child again each time instead of iterating, as the list shrinks meanwhile. The
// loop relies on Destroy removing the child from the list at once.
void OptionPages::DeleteAllChildren(engine::Object& parent) {
  while (!parent.Children().empty()) parent.Children().front()->Destroy();
}

// ---- as the systems have them

static constexpr float kPercent = 100;

// Pages without settings of their own, such as the main list or the tutorials, capture nothing.
void OptionPages::Capture(MENU page) {
  if (page == MENU::GAME) GetCurrentGameSettings();
  if (page == MENU::ACCESSIBILITY) GetCurrentAccessibilitySettings();
  if (page == MENU::VIDEO) GetCurrentVideoSettings();
  if (page == MENU::AUDIO) GetCurrentAudioSettings();
}

void OptionPages::GetCurrentGameSettings() {
  currentAudioLanguageIndex = Core::Localization->CurrentAudioLanguageIndex();
  // A negative index, for no current language, becomes the first language.
  currentTextLanguageIndex = std::max(Core::Localization->GetCurrentLanguageIndex(), 0);
  currentEnableHowToPlay = Core::TutorialManager->TutorialsEnabled;
  currentEnableCloudSave = !CloudMobileSaveManager::Instance().CheckCloudSync();
}

void OptionPages::GetCurrentAccessibilitySettings() {
  currentEnableRumble = RumbleSystem::Instance()->RumblesEnabled;
  // While the demake mode runs, the rig's shaking is off whatever the player chose, so the
  // remembered choice is shown instead.
  currentEnableShake =
      DemakeManager::IsRunning() ? _shakeOutsideArcade : CameraManager::Instance->RigShake->ShakesEnabled();
  currentEnableAchievementsPopup = Core::AchievementsManager->ShowPopUp;
}

void OptionPages::GetCurrentVideoSettings() {
  InitializeSupportedResolutions();
  const PictureSettings picture = PictureSettings::Current();
  currentVsync = picture.vsync;
  currentFullScreen = picture.fullScreen;
  // A stored brightness may lie outside the authored limits and is brought to the nearest one.
  currentBrightness = std::clamp(picture.brightness, minBrightness, maxBrightness);
  currentFilter = int(picture.filtering);
}

void OptionPages::GetCurrentAudioSettings() {
  // The audio manager works with fractions and the options with whole percents; the cast drops the
  // rest, so 0.755 becomes 75.
  currentMasterVolume = int(Core::Audio->MasterVolume() * kPercent);
  currentEffectsVolume = int(Core::Audio->GetSfxVolume() * kPercent);
  currentMusicVolume = int(Core::Audio->GetMusicVolume() * kPercent);
  currentVoiceoverVolume = int(Core::Audio->GetVoiceoverVolume() * kPercent);
}

// ---- accepting

void OptionPages::WriteWithOtherPages(MENU applied) {
  // Refreshes the other pages from the systems, so that steps left unaccepted there aren't written
  // along. A volume that was changed but not accepted, for instance, goes back to the real one
  // when the game page is accepted. The applied page is skipped because its members already hold
  // the new values.
  for (const MENU page : {MENU::GAME, MENU::ACCESSIBILITY, MENU::VIDEO, MENU::AUDIO})
    if (page != applied) Capture(page);
  WriteOptionsToFile();
}

void OptionPages::Option_AcceptGameOptions() {
  Core::TutorialManager->TutorialsEnabled = currentEnableHowToPlay;
  Core::Localization->SetCurrentAudioLanguageIndex(currentAudioLanguageIndex);
  // A new language takes the longer way through a sequence, which then does the writing itself;
  // hence the return.
  if (currentTextLanguageIndex != Core::Localization->GetCurrentLanguageIndex()) {
    Start(ChangeLanguage());
    return;
  }
  WriteWithOtherPages(MENU::GAME);
  SettleCloudSwitch();
}

engine::Sequence OptionPages::ChangeLanguage() {
  Core::Localization->SetLanguageByIdx(currentTextLanguageIndex);
  // Writing and redrawing wait until the frame in which the language changed is over.
  co_await engine::EndOfFrame();
  WriteWithOtherPages(MENU::GAME);
  SettleCloudSwitch();
  // The values on the page are translated words, so they have to be drawn again in the new
  // language.
  ShowValues(MENU::GAME);
}

void OptionPages::Option_AcceptAccesibilityOptions() {
  RumbleSystem::Instance()->RumblesEnabled = currentEnableRumble;
  SetCameraShake(currentEnableShake);
  Core::AchievementsManager->ShowPopUp = currentEnableAchievementsPopup;
  WriteWithOtherPages(MENU::ACCESSIBILITY);
}

void OptionPages::SetCameraShake(bool wanted) {
  // The choice is remembered apart from the rig, which gets it at once only outside the demake
  // mode; RestoreCameraShake delivers it later.
  _shakeOutsideArcade = wanted;
  CameraManager::Instance->RigShake->SetShakesEnabled(wanted && !DemakeManager::IsRunning());
}

void OptionPages::RestoreCameraShake() { CameraManager::Instance->RigShake->SetShakesEnabled(_shakeOutsideArcade); }

void OptionPages::Option_AcceptVideoOptions() {
  // From now on this index is the accepted one, to which ShowPage returns after unaccepted steps.
  appliedResolutionIndex = currentResolution;
  ApplyVideo();
  WriteWithOtherPages(MENU::VIDEO);
}

void OptionPages::ApplyVideoOptionsFromFile() {
  // Does nothing while the list of resolutions is empty or the index doesn't fit it; the cast
  // rules out -1 as well.
  if (size_t(appliedResolutionIndex) < resolutions.size()) ApplyVideo();
}

// The only resolution on offer is the one that the window has, so its size is left alone.
void OptionPages::ApplyVideo() {
  PictureSettings{currentVsync, currentFullScreen, currentBrightness, PictureSettings::Filtering(currentFilter)}
      .Apply();
  // Comes after Apply, because a switch between window and full screen can change the size that
  // the camera must fit.
  Core::Screen->FitScreenCamera();
}

void OptionPages::Option_AcceptAudioOptions() {
  Core::Audio->SetMasterVolume(float(currentMasterVolume) / kPercent);
  Core::Audio->SetSfxVolume(float(currentEffectsVolume) / kPercent);
  Core::Audio->SetMusicVolume(float(currentMusicVolume) / kPercent);
  Core::Audio->SetVoiceoverVolume(float(currentVoiceoverVolume) / kPercent);
  WriteWithOtherPages(MENU::AUDIO);
}

// ---- resolutions

static OptionPages::Resolution ScreenResolution() {
  return {engine::Window::Size(), engine::Window::CurrentResolution().rate};
}

void OptionPages::InitializeSupportedResolutions() {
  // The one candidate is dropped if the window is smaller than the virtual frame, so the list can
  // be empty.
  resolutions = GetValidResolutions({ScreenResolution()});
  // -1 means that none was chosen yet; any other index is kept, even if it no longer fits.
  if (currentResolution == -1 && !resolutions.empty()) currentResolution = 0;
}

std::vector<OptionPages::Resolution> OptionPages::GetValidResolutions(std::vector<Resolution> res) {
  // Being too small in one direction is enough to be dropped.
  std::erase_if(
      res, [](const Resolution& one) { return one.size.x < VirtualFrameWidth || one.size.y < VirtualFrameHeight; });
  return res;
}

OptionPages::Resolution OptionPages::GetFitResolution(const std::vector<Resolution>& available,
                                                      int savedScreenResIndex) const {
  if (resolutions.empty()) return ScreenResolution();
  // A saved index that doesn't fit the list counts as 0, which exists because the list isn't empty
  // here.
  const Resolution preferred = resolutions[size_t(savedScreenResIndex) < resolutions.size() ? savedScreenResIndex : 0];
  std::vector<Resolution> wishes = resolutions;
  // Tallest first; being stable, the sort keeps the given order among equal heights.
  std::ranges::stable_sort(wishes, std::greater(), [](const Resolution& one) { return one.size.y; });
  wishes.insert(wishes.begin(), {preferred, ScreenResolution()});
  // Returns the first wish that is available, in the order preferred, screen, then the rest by
  // height. If 1280x720 was saved and only the screen's 1920x1080 is available, the latter is
  // taken.
  const auto found = std::ranges::find_first_of(wishes, available);
  return found == wishes.end() ? preferred : *found;
}

// ---- tutorials

void OptionPages::UpdateTutorials() {
  // The order is built anew each time, while the copied pages are kept by id and used again.
  tutorialOrder.clear();
  engine::Object* root = RootOf(MENU::TUTORIAL);
  for (const auto& tutorial : Core::TutorialManager->GetUnlockedTutorials()) {
    // Tutorials without a template are left out of the order too, so each id in it has a page to
    // show.
    if (!root || !tutorial->pageTemplate) continue;
    tutorialOrder.push_back(tutorial->id);
    engine::Ref<TutorialWidget>& page = tutorialInstances[tutorial->id];
    if (page) continue;
    page = engine::Copy(*tutorial->pageTemplate, root).Get<TutorialWidget>();
    page->Host().SetSiblingIndex(0);  // below the prompts
    page->Host().SetActive(false);
  }
}

void OptionPages::TurnTutorial(int by) {
  const int count = int(tutorialOrder.size());
  if (currentMenu != MENU::TUTORIAL || count == 0) return;
  // Adding count keeps the remainder from going negative: with 5 tutorials, one back from 0 is (0
  // - 1 + 5) % 5 = 4.
  currentTutorial = (currentTutorial + by + count) % count;
  ShowTutorial();
}

void OptionPages::HideTutorials() {
  for (const auto& [id, page] : tutorialInstances) {
    if (page->IsSwowing) page->Hide();  // also shows the touch controls again
    page->Host().SetActive(false);
  }
}

// On any other page than TUTORIAL, all tutorials are hidden.
void OptionPages::ShowTutorial() {
  // Hiding comes before the check, so that this also clears the pages when another menu opens, and
  // the previous page when one is turned.
  HideTutorials();
  if (currentMenu != MENU::TUTORIAL || tutorialOrder.empty()) return;
  TutorialWidget& page = *tutorialInstances[tutorialOrder[currentTutorial]];
  page.Host().SetActive(true);
  // The position is passed counting from 1, for display.
  page.ShowInMenu(currentTutorial + 1, int(tutorialOrder.size()));
}
