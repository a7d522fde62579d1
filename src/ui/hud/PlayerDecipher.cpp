/*
 * Splits a prayer's progress over the six segments: with a maximum of 4 and 2 deciphered, two show
 * filled, two empty and two vanish.
 */
#include "ui/hud/PlayerDecipher.h"

#include "inventory/Items.h"

DESCRIBE(PlayerDecipher)

void PlayerDecipher::SetDechiperData(const Prayer& prayer) {
  for (int i = 0; i < DECHIPER_BARS_UI; ++i) {
    engine::Object& segment = Host().NeedChild("Segment" + std::to_string(i));
    segment.SetActive(i < prayer.decipherMax);
    segment.NeedChild("fill").SetActive(i < prayer.CurrentDecipher);
    segment.NeedChild("empty").SetActive(i >= prayer.CurrentDecipher);
  }
}
