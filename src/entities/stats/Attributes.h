#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Sequence.h"

class Attribute;

// One stat of an entity. Its value is computed at every read:
//   (base + raw bonuses) × their multipliers, the same with the final bonuses, + what upgrades have added for good.

class BaseAttribute : public engine::Referable {
 public:
  BaseAttribute() = default;
  BaseAttribute(float baseValue, float baseMultiplier) : Base(baseValue), Multiplier(baseMultiplier) {}
  float Base = 0;
  float Multiplier = 1;
};

// A bonus that an item adds while it is equipped. The item owns it; a destroyed bonus no longer counts.
class RawBonus : public BaseAttribute {
 public:
  using BaseAttribute::BaseAttribute;
};

// A bonus that lasts for a time.
class FinalBonus : public BaseAttribute {
 public:
  FinalBonus(float milliseconds, float baseValue, float baseMultiplier)
      : BaseAttribute(baseValue, baseMultiplier), _milliseconds(milliseconds) {}
  void StartTimer(Attribute& parentAttribute);  // removes the bonus from that attribute after its real time

 private:
  engine::Sequence RunOut();

  float _milliseconds;
  engine::Ref<Attribute> _parentAttribute;
  engine::SequenceHandle _timer;
};

class Attribute : public BaseAttribute {
 public:
  // Resets it, without bonuses and upgrades. Only a VariableAttribute uses maxValue.
  virtual void Build(float baseValue, float upgradeValue, float maxValue = 0);

  virtual bool IsVariable() const { return false; }
  virtual bool CallArchivementWhenUpgrade() const { return false; }  // its upgrades count towards completion
  virtual float Final() const { return CalculateValue(); }
  float CalculateValue() const { return BaseWithBonuses() + PermanetBonus; }
  float Bonus() const;

  void AddRawBonus(RawBonus& bonus) { _rawBonuses.push_back(&bonus); }
  void RemoveRawBonus(RawBonus& bonus);  // one, if it was added several times
  void AddFinalBonus(FinalBonus& bonus) { _finalBonuses.push_back(&bonus); }
  void RemoveFinalBonus(FinalBonus& bonus);
  const std::vector<engine::Ref<RawBonus>>& GetRawBonus() const { return _rawBonuses; }
  void ResetBonus();

  float PermanetBonus = 0;
  void SetPermanentBonus(float value) { PermanetBonus = value; }
  void Upgrade();
  int GetUpgrades() const;
  void ResetUpgrades() { PermanetBonus = 0; }
  void ConsoleSet(float newValue) { Base = newValue; }

 protected:
  float BaseWithBonuses() const;

 private:
  std::vector<engine::Ref<RawBonus>> _rawBonuses;
  std::vector<engine::Ref<FinalBonus>> _finalBonuses;
  float _upgradeValue = 0;
};

// An attribute that keeps a list of related attributes.
class DependantAttribute : public Attribute {
 public:
  void AddAttribute(Attribute& other) { _otherAttributes.push_back(&other); }
  void RemoveAttribute(Attribute& other);
  virtual float CalculateValue() const { return BaseWithBonuses(); }  // ignores the related attributes and upgrades

 protected:
  std::vector<engine::Ref<Attribute>> _otherAttributes;
};

// A stat that is used up and filled again. Its current value never exceeds its maximum, but may fall below 0.
class VariableAttribute : public Attribute {
 public:
  engine::Event<> OnChanged;

  void Build(float baseValue, float upgradeValue, float maxValue) override;

  bool IsVariable() const override { return true; }
  float Current() const;
  void SetCurrent(float value);
  void SetToCurrentMax() { SetCurrent(CurrentMax()); }
  float CurrentMax() const { return _maxFactor * CurrentMaxWithoutFactor(); }
  float CurrentMaxWithoutFactor() const;
  float MaxValue() const { return _maxValue; }
  void SetMaxValue(float value);  // and its base
  float MaxFactor() const { return _maxFactor; }
  void SetMaxFactor(float factor);  // guilt lowers it

 private:
  void Clamp() const;

  mutable float _currentValue = 0;
  float _maxValue = 0, _maxFactor = 1;
};

// A variable attribute whose maximum is too large to be reached.
class VariableFixedMaxAttribute : public VariableAttribute {
 public:
  void Build(float baseValue, float upgradeValue, float maxValue) override;
};

namespace attributes {

class Life : public VariableAttribute {
 public:
  bool CallArchivementWhenUpgrade() const override { return true; }
  float MissingRatio() const;  // the filled part of the bar
};

class Fervour : public VariableAttribute {
 public:
  void Build(float baseValue, float upgradeValue, float maxValue) override;  // starts at 0
  bool CallArchivementWhenUpgrade() const override { return true; }
};

class Strength : public Attribute {
 public:
  float FinalStrengthMultiplier = 1;  // a penitence lowers it
  void Build(float baseValue, float upgradeValue, float maxValue = 0) override;
  float Final() const override { return CalculateValue() * FinalStrengthMultiplier; }
};

class SwordGrade : public Attribute {
 public:
  bool CallArchivementWhenUpgrade() const override { return true; }
};

class Flask : public VariableAttribute {};
class AttackSpeed : public VariableAttribute {};
class Purge : public VariableFixedMaxAttribute {};  // the tears that the player owns
class Agility : public Attribute {};
class Defense : public Attribute {};
class Resistance : public Attribute {};
class Speed : public Attribute {};
class Dexterity : public Attribute {};
class Regeneration : public Attribute {};
class FervourStrength : public Attribute {};
class RangedStrength : public Attribute {};
class PurgeStrength : public Attribute {};
class FlaskHealth : public Attribute {};
class BeadSlots : public Attribute {};
class CriticalChance : public Attribute {};
class CriticalMultiplier : public Attribute {};
class DamageMultiplier : public Attribute {};
class ParryWindow : public Attribute {};
class ActiveRiposteWindow : public Attribute {};
class DashCooldown : public Attribute {};
class DashRide : public Attribute {};
class AirImpulses : public Attribute {};
class NormalDmgReduction : public Attribute {};
class FireDmgReduction : public Attribute {};
class ToxicDmgReduction : public Attribute {};
class MagicDmgReduction : public Attribute {};
class LightningDmgReduction : public Attribute {};
class ContactDmgReduction : public Attribute {};

}  // namespace attributes
