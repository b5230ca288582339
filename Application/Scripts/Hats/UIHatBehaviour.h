#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Belongs on the root node of every hat's model. Screens recognize a hat by it.
class UIHatBehaviour final : public RaisedUIModel
{
};
}
