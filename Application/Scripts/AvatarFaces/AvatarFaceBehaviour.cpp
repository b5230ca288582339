/*
 * Registers the face components, and extends the base class's setup for screens by switching on
 * the dummy head afterwards.
 */
#include "Application/Scripts/AvatarFaces/AvatarFaceBehaviour.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Application
{
REGISTER(AvatarFaceBehaviour)
COMPONENT(UIAvatarFaceBehaviour, RaisedUIModel, _dummyHead)

void UIAvatarFaceBehaviour::SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow)
{
    RaisedUIModel::SetupForUIWithUIScaleAndOffset(isTeaser, isRewardWindow);
    _dummyHead->SetActive(true);
}
}
