#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Application
{
class LoadingScreenBehaviour;

// The first code that runs: covers the screen and loads the application.
class BootstrapBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { Bootstrap(DestructionToken()).Forget(); }

private:
    Task<> Bootstrap(CancellationToken ct);

    Ref<LoadingScreenBehaviour> _loadingScreenBehaviour;
};
}
