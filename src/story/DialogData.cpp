/*
 * Builds the id under which a conversation or message is kept, and the base of its translation
 * terms.
 */
#include "story/DialogData.h"

#include "core/util/Text.h"

DESCRIBE(BaseObject, FIELDS(id, sortDescription, description, translationCategory))
DESCRIBE(DialogObject, FIELDS(useOverrideAudioKey, overrideKey, modalDialog, modalBoss, dialogType, dialogLines,
                              itemType, item, externalAnswersId, answersLines))
DESCRIBE(MsgObject, FIELDS(msgLines))

void BaseObject::OnIdChanged(std::string_view value) {
  id = FormattedId(value);
  // Formatted as 0201, a DialogObject's id becomes DLG_0201; one that already has the prefix gets
  // no second.
  if (!id.starts_with(GetPrefix())) id = GetPrefix() + id;
}

std::string BaseObject::GetBaseTranslationID() const {
  return translationCategory.empty() ? id : translationCategory + "/" + id;
}
