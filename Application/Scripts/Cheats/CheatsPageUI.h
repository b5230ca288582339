#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// A page of the developers' menu, on the outermost node of a template with the label "CheatsPage".
class CheatsPageUI : public Component
{
};
}
