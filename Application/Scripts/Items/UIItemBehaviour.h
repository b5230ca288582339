#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
class UIItemBehaviour final : public ScaledUIModel
{
public:
    UIItemBehaviour() : ScaledUIModel(1) {}
};
}
