/*
 * Lists the fields of the two button components for the field visitor.
 */
#include "Application/Scripts/Shop/ShopButtons.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
COMPONENT(TabButton, Component, _button, _selectedMarker)
COMPONENT(PackageInfoButton, Component, _button)
}
