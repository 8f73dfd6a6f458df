/*
 * Only registers the message row; its setters are in the header.
 */
#include "ui/common/widgets/MessageController.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(MessageController)

} // namespace torvane
