#pragma once

// What can be set off: levers, gates, traps. Whoever uses it need not know what it is.
class IActionable {
 public:
  virtual ~IActionable() = default;
  virtual void Use() = 0;
  virtual bool Locked() const = 0;
  virtual void SetLocked(bool locked) = 0;
};
