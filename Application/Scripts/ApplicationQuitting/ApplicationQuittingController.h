#pragma once

#include "Application/Scripts/ApplicationQuitting/IApplicationQuittingController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ApplicationQuittingController final : public Service, public IApplicationQuittingController
{
public:
    void MinimizeApp() override;
};
}
