#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "engine/math/Curve.h"

struct Hit;
class Level;
class Zerizazu;

// Base of the life bars: one fill shows the life that is left, and a second one behind it trails after a hit.
class LifeFills : public engine::Component {
  COMPONENT(LifeFills, engine::Component)
  // Authored.
  engine::Ref<engine::Image> health, loss;
  // The share of its remaining distance that the loss fill covers in a frame, by the seconds since the last hit.
  engine::Curve HealthLossAnimationCurve;

  // Whether two fill amounts count as equal.
  static bool Near(float one, float other);

 protected:
  // Moves both fills; the life fill covers speed times _damageTimeElapsed of its remaining distance.
  void Follow(float target, float speed);
  float _damageTimeElapsed = 0;  // each fill that moves adds the frame time to it
};

// The player's life bar, one point long for each point of maximum life.
class PlayerHealth : public LifeFills {
  COMPONENT(PlayerHealth, LifeFills)
  // Authored.
  engine::Ref<engine::ScreenRect> backgroundFillTransform, backgroundMid;
  float speed = 1;
  float backgroundStartSize = 60, endFillSize = 10;  // of the frame's ends; its middle is stretched

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void OnPlayerSpawn(Zerizazu* zerizazu);
  void OnDamaged(Zerizazu&, const Hit&) { _damageTimeElapsed = 0; }
  void SetLength(float length);
  float lastBarWidth = -1;
};

// Shows the player's life as stocks of 30 points, drawn as candles.
class HealthStocks : public engine::Component {
  COMPONENT(HealthStocks, engine::Component)
  // Authored. One more than the player can ever have; the first child of each is its fill. A link joins two of them.
  std::vector<engine::Ref<engine::Object>> stocks, links;
  engine::Colour fillingColor;  // of the stock that is regenerating

  void ForceUpdate();  // redraws everything in the next frame

  static int CurrentStocks();
  static int MaxStocks();
  static float StocksDamage();  // the damage that empties the current stock
  static float StocksHeal();    // the healing that fills the next stock

 protected:
  void Wake() override;
  void Tick() override;
  virtual float& Filling() = 0;  // how full the regenerating stock is

 private:
  void OnBeforeLevelLoad(Level*, Level*);
  void OnLevelLoaded(Level*, Level*);
  void ShowStocks();
  void ShowFilled(int filled);
  void ShowFilling(int filled);
  engine::Image* Fill(int stock) const;

  std::vector<engine::Image*> _fills, _linkImages;  // of stocks and links; a link may have none
  engine::Ref<Zerizazu> zerizazu;
  int lastMaxStocks = -1;
  float prevFrameFillAmount = -1;
};

// The stocks shown during the penitence PE02.
class PlayerHealthPE02 : public HealthStocks {
  COMPONENT(PlayerHealthPE02, HealthStocks)
  static inline float FillAmount = 0;

 protected:
  float& Filling() override { return FillAmount; }
};

// The stocks shown in the arcade mode.
class PlayerHealthDemake : public HealthStocks {
  COMPONENT(PlayerHealthDemake, HealthStocks)
  static inline float FillAmount = 0;

 protected:
  float& Filling() override { return FillAmount; }
};
