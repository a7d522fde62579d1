/*
 * Stores the behaviour before calling Prepare, which may already use it.
 */
#include "bosses/kinds/veduzorude/VeduzorudeRepertoire.h"

#include "bosses/kinds/veduzorude/VeduzorudeBehaviour.h"

DESCRIBE(VeduzorudeRepertoire)

void VeduzorudeRepertoire::Join(VeduzorudeBehaviour& behaviour) {
  mind = &behaviour;
  Prepare();
}
