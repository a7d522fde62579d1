#pragma once
#include "engine/scene/Component.h"

class Prayer;

// Shows how far a prayer has been deciphered. Its children are "Segment0" to "Segment5", each with "fill" and "empty".
class PlayerDecipher : public engine::Component {
  COMPONENT(PlayerDecipher, engine::Component)
  static constexpr int DECHIPER_BARS_UI = 6;

  void SetDechiperData(const Prayer& prayer);
};
