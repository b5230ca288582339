#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class CameraDrag;
}

namespace Corvalenta::Legacy
{
// Lets the player drag and zoom the camera, but not with the very touch that opened the view.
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
