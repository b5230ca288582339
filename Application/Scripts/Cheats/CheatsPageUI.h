#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
// Base of the pages in the developers' menu. The page is a component on the root node of a template that has the label
// "CheatsPage".
class CheatsPageUI : public Component
{
};
}
