#pragma once

// Lets a lever or a level script use or unlock a gate, a trap or a door without knowing its class.
class IActionable {
 public:
  virtual ~IActionable() = default;
  virtual void Use() = 0;
  virtual bool Locked() const = 0;
  virtual void SetLocked(bool locked) = 0;
};
