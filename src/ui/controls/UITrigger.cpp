/*
 * Describes the trigger to the engine, with Trigger as callable.
 */
#include "ui/controls/UITrigger.h"

DESCRIBE(UITrigger, CALLS(Trigger))
