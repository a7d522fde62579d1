#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"
#include "world/Actionables.h"

// Bars the way until something uses it, and again when it is used anew.
class Gate : public TwoStateActionable {
  COMPONENT(Gate, TwoStateActionable)
  // Authored.
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::Collider> collision;  // on while it is shut
  bool startOpen = false;
  std::string openSound, closeSound;

  engine::Ref<engine::SpriteRenderer> SpriteRenderer;  // it sounds only while this is seen

  void Use() override { Open(!open, true, false); }
  void Open(bool doOpen, bool playAudio, bool instaAction);
  void OpenAtOnce() { Open(true, false, true); }  // for who comes into the room right behind it
  bool IsOpenOrActivated() const override { return open; }

 protected:
  void Wake() override;
  void RestoreState(bool triggered) override { Open(triggered, false, true); }

 private:
  void PlayAudio(bool isOpen) const;
  bool open = false;
};
