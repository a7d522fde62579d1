#include "ui/hud/PlayerDecipher.h"

#include "inventory/Items.h"

DESCRIBE(PlayerDecipher)

void PlayerDecipher::SetDechiperData(const Prayer& prayer) {
  for (int i = 0; i < DECHIPER_BARS_UI; ++i) {
    engine::Object& segment = *Host().Child("Segment" + std::to_string(i));
    segment.SetActive(i < prayer.decipherMax);
    segment.Child("fill")->SetActive(i < prayer.CurrentDecipher);
    segment.Child("empty")->SetActive(i >= prayer.CurrentDecipher);
  }
}
