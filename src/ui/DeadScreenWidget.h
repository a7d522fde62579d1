#pragma once
#include "ui/UIWidget.h"

class Zerizazu;

// Decides what follows from the player's death.
class DeadScreenWidget : public UIWidget {
  COMPONENT(DeadScreenWidget, UIWidget)
 protected:
  void Wake() override;

 private:
  void OnZerizazuReady(Zerizazu* zerizazu);
  void OnDead();
  engine::Sequence BringBack();
};
