/*
 * Shows one saved game as an entry of the list. SetData stores the values and ends with
 * SetSelected, which derives the frame, colours and buttons from them, so the fields must be set
 * first. An entry is empty when its zone name is, and that hides most of its parts.
 */
#include "ui/menus/title/SaveSlot.h"

DESCRIBE(SaveSlot, FIELDS(Buttons, ButtonDelete, ButtonUpgradeGamePlus, SlotNumber, ZoneText, PurgeText, InfoText,
                          ColorSelected, ColorUnselected, ChangeInfoColor, IsPilgrim, Penitence, Background,
                          NormalSelectedBackgorund, NormalUnSelectedBackgorund, PlusSelectedBackgorund,
                          PlusUnSelectedBackgorund, UpgradeNormalSelectedBackgorund, UpgradeNormalUnSelectedBackgorund,
                          ngObject, lineBackground, linesLargeBackground, linesShortBackground))

void SaveSlot::SetData(const std::string& zoneName, const std::string& info, int purge, bool canLoad, bool isPlus,
                       bool canConvert, int newGamePlusUpgrades, SlotsModes mode) {
  CurrentMode = mode;
  CanLoad = canLoad;
  IsEmpty = zoneName.empty();
  IsNewGamePlus = isPlus;
  CanConvertToNewGamePlus = canConvert;
  NewGamePlusUpgrades = newGamePlusUpgrades;
  ZoneText->text = zoneName;
  InfoText->text = info;
  PurgeText->text = std::to_string(purge);
  const float height = info.empty() ? 0.f : 9.f;  // a line alone stands in the middle
  for (const auto& line : {SlotNumber, ZoneText}) line->Area().SetAt({line->Area().At().x, height});
  Penitence->Host().SetActive(!IsEmpty);
  PurgeText->Host().SetActive(!IsEmpty);
  SetSelected(false);
}

void SaveSlot::SetSelected(bool selected) {
  ShowFrame(selected);
  ngObject->SetActive(!IsEmpty && IsNewGamePlus);
  // Also brings back buttons that the list has hidden with TouchButtons(false).
  TouchButtons(true);
  const engine::Colour colour = selected ? ColorSelected : ColorUnselected;
  SlotNumber->colour = ZoneText->colour = PurgeText->colour = colour;
  if (ChangeInfoColor) InfoText->colour = colour;
}

static void PlaceImage(engine::Image& image, glm::vec2 size, glm::vec2 at) {
  image.Area().SetSize(size);
  image.Area().SetAt(at);
}

void SaveSlot::ShowFrame(bool selected) {
  // The wide layout gives up 116 of its 472 for the convert button. Moving the frame by half of
  // that, 58, keeps the left edge of a centred frame where it was.
  const bool narrow = IsPilgrim && OffersConversion();
  if (narrow)
    Background->sprite = selected ? UpgradeNormalSelectedBackgorund : UpgradeNormalUnSelectedBackgorund;
  else if (!IsEmpty && IsNewGamePlus)
    Background->sprite = selected ? PlusSelectedBackgorund : PlusUnSelectedBackgorund;
  else
    Background->sprite = selected ? NormalSelectedBackgorund : NormalUnSelectedBackgorund;
  // An empty entry outside the wide layout keeps the size and place it has.
  if (IsPilgrim || !IsEmpty) PlaceImage(*Background, {narrow ? 356 : 472, 50}, {narrow ? -58 : 0, 0});

  if (!IsPilgrim || !lineBackground) return;
  lineBackground->sprite = narrow ? linesShortBackground : linesLargeBackground;
  PlaceImage(*lineBackground, {narrow ? 493 : 614, 47}, {0, 1});
}

// Enabling shows only what applies: an empty entry gets neither button, and both need the Normal
// mode.
void SaveSlot::TouchButtons(bool enable) {
  ButtonUpgradeGamePlus->SetActive(enable && OffersConversion());
  ButtonDelete->SetActive(enable && !IsEmpty && CurrentMode == SlotsModes::Normal);
}
