#include "core/Core.h"
#include "engine/scene/Component.h"
#include "story/DialogManager.h"

// Beside an Interactable: starts a conversation when a use has ended. Its answer leads to nothing.
class InteractableDialog : public engine::Component {
  COMPONENT(InteractableDialog, engine::Component)
  // Authored.
  std::string conversation;
  bool modal = true, onlyLastLine = false;

  void OnUsePost() { Core::Dialog->StartConversation(conversation, modal, onlyLastLine); }
};

DESCRIBE(InteractableDialog, FIELDS(conversation, modal, onlyLastLine) CALLS(OnUsePost))
