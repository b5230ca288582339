#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Marks the root of a face.
class AvatarFaceBehaviour final : public Component
{
};

class UIAvatarFaceBehaviour final : public RaisedUIModel
{
};
}
