/*
 * Makes Toggle callable by name from a template's bound events.
 */
#include "ui/controls/ToggleHandler.h"

DESCRIBE(ToggleHandler, CALLS(Toggle))
