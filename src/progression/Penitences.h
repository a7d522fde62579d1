#pragma once
#include "engine/content/Assets.h"
#include "engine/scene/Sequence.h"

struct Hit;
class Level;
class Zerizazu;

// A handicap that the player may take on for a whole game. It only switches its effects on and off;
// PenitenceManager decides which one is current.
class IPenitence : public engine::Referable {
 public:
  bool Completed = false, Abandoned = false;

  virtual std::string_view Id() const = 0;
  virtual void Activate() = 0;
  virtual void Deactivate() = 0;
};

class Pe01Balance : public engine::DataAsset {
  DESCRIBED(Pe01Balance, engine::DataAsset)
  float normalStrengthMultiplier = 1, pe01StrengthMultiplier = 0.5f;
  float timePerRegenerationTick = 3;  // seconds
  float fervourRecoveryAmount = 10;   // gained at each tick
  float fervourLostAmount = 10;       // lost at each hit that does damage
};

// Lowers the player's strength. Fervour regenerates over time, and damage takes some of it.
class PenitencePE01 : public IPenitence {
 public:
  PenitencePE01();
  std::string_view Id() const override { return "PE01"; }
  void Activate() override;
  void Deactivate() override;

 private:
  static constexpr std::string_view BALANCE_PATH = "PE01/PE01Balance";

  const Pe01Balance& Balance() const { return balance ? *balance : _builtIn; }
  void OnDamaged(Zerizazu& player, const Hit& hit);
  engine::Sequence RegainFervour();

  engine::Ref<Pe01Balance> balance;
  Pe01Balance _builtIn;
  engine::Sequence _fervourRoutine = RegainFervour();  // resumed by Activate, which skips the pending wait
  engine::SequenceHandle _regaining;
};

// Life counts in stocks, and every hit takes one. Stocks regenerate after a flask, and killed enemies respawn whenever
// a level is loaded.
class PenitencePE02 : public IPenitence {
 public:
  std::string_view Id() const override { return "PE02"; }
  void Activate() override;
  void Deactivate() override;

 private:
  static constexpr float PenitenceRegenFactor = 1;
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
};

// A single death gives the maximum of guilt and drops all tears. Flasks restore fervour instead of life.
class PenitencePE03 : public IPenitence {
 public:
  std::string_view Id() const override { return "PE03"; }
  void Activate() override { Switch(true); }
  void Deactivate() override { Switch(false); }

 private:
  static void Switch(bool on);
};
