#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Prepares an item that is shown on a screen. Items keep their size there, while other things are enlarged.
class UIItemBehaviour final : public ScaledUIModel
{
public:
    UIItemBehaviour() : ScaledUIModel(1) {}
};
}
