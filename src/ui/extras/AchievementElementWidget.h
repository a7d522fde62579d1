/*
 * Declares a row whose parts and colours are authored and which SetData fills as a whole; it has
 * no field for the achievement, so a changed status needs another call.
 */
#pragma once
#include "engine/interface/Text.h"

struct Achievement;

// One row of the list of achievements.
class AchievementElementWidget : public engine::Component {
  COMPONENT(AchievementElementWidget, engine::Component)
  // Authored.
  engine::Ref<engine::Image> ElementImage;
  engine::Ref<engine::Text> Header, Content;
  engine::Ref<engine::Object> NoHiddenRoot, HiddenRoot;
  engine::Colour HeaderLocked, ContentLocked, IconLocked, HeaderUnlocked, ContentUnlocked;
  engine::Ref<engine::Sprite> BgLocked, BgUnlocked;

  void SetData(const Achievement& achievement);
};
