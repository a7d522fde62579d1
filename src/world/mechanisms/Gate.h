#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "persistence/PersistentObject.h"
#include "world/IActionable.h"

// Bars the way until something uses it, and again when it is used anew.
class Gate : public PersistentObject, public IActionable {
  COMPONENT(Gate, PersistentObject)
  // Authored.
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::Collider> collision;  // on while it is shut
  bool startOpen = false;
  bool persistState = false;
  std::string openSound, closeSound;

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;  // it sounds only while this is seen

  void Use() override { Open(!open, true, false); }
  void Open(bool doOpen, bool playAudio, bool instaAction);
  bool Locked() const override { return _locked; }
  void SetLocked(bool locked) override { _locked = locked; }

  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  bool IsOpenOrActivated() const override { return open; }

 protected:
  void Wake() override;

 private:
  void PlayAudio(bool isOpen) const;
  bool open = false, _locked = false;
};
