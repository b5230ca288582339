#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// On the root of every hat: screens know a hat by it.
class UIHatBehaviour final : public RaisedUIModel
{
};
}
