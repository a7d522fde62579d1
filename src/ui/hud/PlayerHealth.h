#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "engine/math/Curve.h"

struct Hit;
class Level;
class Zerizazu;

// Two fills over each other: what is left of a life, and behind it what the last blows took, which follows slower.
class LifeFills : public engine::Component {
  COMPONENT(LifeFills, engine::Component)
  // Authored.
  engine::Ref<engine::Image> health, loss;
  engine::Curve
      HealthLossAnimationCurve;  // the share of its way that the loss goes in a frame, by seconds since a blow

  // Whether a fill has arrived.
  static bool Near(float one, float other);

 protected:
  void Follow(float target, float speed);  // the share of its way that the life goes grows by so much a second
  float _damageTimeElapsed = 0;            // both count on it
};

// The player's life. A point of it is a point on the screen, so the bar grows with its maximum.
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

// Life in portions of 30, each a candle.
class HealthStocks : public engine::Component {
  COMPONENT(HealthStocks, engine::Component)
  // Authored. One more than the player can ever have; the first child of each is its fill. A link joins two of them.
  std::vector<engine::Ref<engine::Object>> stocks, links;
  engine::Colour fillingColor;  // of one that is coming back

  void ForceUpdate();  // draws all anew

  static int CurrentStocks();
  static int MaxStocks();
  static float StocksDamage();  // what empties the current one
  static float StocksHeal();    // what fills up the next one

 protected:
  void Wake() override;
  void Tick() override;
  virtual float& Filling() = 0;  // of the one that is coming back

 private:
  void OnBeforeLevelLoad(Level*, Level*);
  void OnLevelLoaded(Level*, Level*);
  void ShowStocks();
  void ShowFilled(int filled);
  void ShowFilling(int filled);
  engine::Image* Fill(int stock) const;

  engine::Ref<Zerizazu> zerizazu;
  int lastMaxStocks = -1;
  float prevFrameFillAmount = -1;
};

// Under the penitence that counts life so.
class PlayerHealthPE02 : public HealthStocks {
  COMPONENT(PlayerHealthPE02, HealthStocks)
  static inline float FillAmount = 0;

 protected:
  float& Filling() override { return FillAmount; }
};

// In the arcade mode.
class PlayerHealthDemake : public HealthStocks {
  COMPONENT(PlayerHealthDemake, HealthStocks)
  static inline float FillAmount = 0;

 protected:
  float& Filling() override { return FillAmount; }
};
