/*
 * Fills one row of the list from an achievement: its status chooses the visible root, the colours
 * and the background. Each call sets everything anew, so a row can be filled again after the
 * status has changed.
 */
#include "ui/extras/AchievementElementWidget.h"

#include "progression/Achievement.h"

DESCRIBE(AchievementElementWidget,
         FIELDS(ElementImage, Header, Content, NoHiddenRoot, HiddenRoot, HeaderLocked, ContentLocked, IconLocked,
                HeaderUnlocked, ContentUnlocked, BgLocked, BgUnlocked))

void AchievementElementWidget::SetData(const Achievement& achievement) {
  const Achievement::Status status = achievement.CurrentStatus;
  // HIDDEN isn't LOCKED, so it takes the unlocked colours, yet the locked background.
  const bool locked = status == Achievement::LOCKED;
  HiddenRoot->SetActive(status == Achievement::HIDDEN);
  NoHiddenRoot->SetActive(status != Achievement::HIDDEN);
  ElementImage->sprite = achievement.Image;
  ElementImage->colour = locked ? IconLocked : engine::Colour();
  Header->SetTerm(achievement.GetNameLocalizationTerm());
  Header->colour = locked ? HeaderLocked : HeaderUnlocked;
  Content->SetTerm(achievement.GetDescLocalizationTerm());
  Content->colour = locked ? ContentLocked : ContentUnlocked;
  Need<engine::Image>().sprite = status == Achievement::UNLOCKED ? BgUnlocked : BgLocked;
}
