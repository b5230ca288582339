/*
 * Declares a service that adds no members to its two bases.
 */
#pragma once

#include "Application/Scripts/ConfigLoader/IConfigLoaderController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ConfigLoaderController final : public Service, public IConfigLoaderController
{
};
}
