#pragma once
#include "engine/scene/Component.h"

// Base of areas that have an effect while somebody is inside their trigger. A trigger that is switched off hears no
// exit, so the zone then calls Left itself: the effect does not follow the player into the next room.
class TriggerZone : public engine::Component {
  COMPONENT(TriggerZone, engine::Component)
 protected:
  bool Inside() const { return _inside; }

  virtual bool Counts(const engine::Collider& other) const;  // by default the colliders tagged "Zerizazu"
  virtual void Entered(engine::Collider&) {}
  virtual void Stays(engine::Collider&) {}
  virtual void Left(engine::Collider* /*other*/) {}  // null when the zone itself is switched off

  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
  void OnDisable() override;

 private:
  bool _inside = false;
};
