/*
 * Turns back attachments round for display in the UI, after the base class has scaled them.
 */
#include "Application/Scripts/BackAttachments/BackAttachmentBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Quaternion.h"

namespace Corvalenta::Application
{
REGISTER(BackAttachmentBehaviour)
COMPONENT(UIBackAttachmentsBehaviour, ScaledUIModel, _uiOffset)

void UIBackAttachmentsBehaviour::SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow)
{
    ScaledUIModel::SetupForUIWithUIScaleAndOffset(isTeaser, isRewardWindow);
    // Sets the rotation instead of adding to it, so a second call still leaves 180 degrees, not
    // 360.
    GetNode().SetLocalRotation(FromEuler(0, 180, 0));
}
}
