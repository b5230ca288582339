#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Math/Vector.h"
#include "Games/ZiviVevuzer/Scripts/Resources/ResourceType.h"

namespace Corvalenta::ZiviVevuzer
{
class IZiviVevuzerEngine;
class ZiviVevuzerBlock;

class ZiviVevuzerUIHandle final : public Application::UIHandle
{
public:
    // The engine must outlive the screen.
    explicit ZiviVevuzerUIHandle(IZiviVevuzerEngine& engine) : Engine(engine) {}

    std::string_view AddressableKey() const override { return "ZiviVevuzerUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    IZiviVevuzerEngine& Engine;
};

// The messages that the engine sends to its screen.
namespace Queries
{
struct UpdateResourceUI
{
    const ResourceList& Resources;
};

struct FlyResourceToUI
{
    ResourceAmount Resource;
    Vector3 StartWorldPosition;
    // A reference to the engine's own list, which is read when the icon arrives. A copy would show again what was spent
    // during the flight.
    const ResourceList& Resources;
};

struct UpdateBuildingCosts
{
};

struct DeselectBlock
{
};

struct ShowInfoPopup
{
    ZiviVevuzerBlock& Block;
};

struct CreateBuildingUI
{
    ZiviVevuzerBlock& Block;
};

struct UpdateVillagerUI
{
    int VillagerCount; // only those without work
    int MaxVillagerCount;
};
}
}
