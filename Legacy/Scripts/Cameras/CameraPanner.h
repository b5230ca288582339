#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class CameraDrag;
}

namespace Corvalenta::Legacy
{
// Enables `CameraDrag` a moment after the view has opened, so that the touch that opened it does not move the camera.
// No game uses it at present.
class CameraPanner final : public Component
{
public:
    using Companions = WithCompanions<CameraDrag>;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Task<> Activate(CancellationToken ct);
};
}
