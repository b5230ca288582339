#pragma once

#include "Engine/Testing/Player.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include <string>

namespace Corvalenta::ZiviVevuzer
{
// What a scripted player does in the oasis. He looks at the town to decide, and acts by his fingers alone. Kinds and
// resources go by their names.
class Mayor
{
public:
    static constexpr const char* BuildButton = "ZiviVevuzerUI/_buildMenuButton";
    static constexpr const char* CloseMenuButton = "_buildMenu/_closeBuildMenuButton";
    static constexpr const char* InfoPopup = "ZiviVevuzerUI/_buildingInfoPopup";
    static constexpr const char* AddVillagerButton = "_buildingInfoPopup/_addVillagerButton";
    static constexpr const char* OpenUpgradeButton = "_buildingInfoPopup/_openUpgradeBuildingPopup";
    static constexpr const char* CloseInfoButton = "_buildingInfoPopup/_dismissButton";
    static constexpr const char* UpgradeButton = "_upgradeBuildingPopup/_upgradeBuildingPopupButton";
    static constexpr const char* WorkersButton = "ZiviVevuzerUI/_assignmentOverviewOpenButton";
    static constexpr const char* CloseWorkersButton = "ZiviVevuzerUI/_assignmentOverviewCloseButton";

    explicit Mayor(Player& player) : _player(player) {}

    static ZiviVevuzerEngine& Town();
    static const ZiviVevuzerBlock& Kind(const std::string& name);
    // It is an error if there is none.
    static ZiviVevuzerBlock& First(const std::string& kind);
    static int Count(const std::string& kind) { return Town().GetAmountOfBuilding(Kind(kind)); }
    static int Level(const std::string& kind) { return Town().GetBuildingLevel(Kind(kind)); }
    static const Asset<ResourceType>& Resource(const std::string& name);
    static int Stock(const std::string& resource) { return Town().GetResourceAmount(*Resource(resource)); }
    static int OpenSpaces();
    static Vector3 FloorOf(Vector3Int cell) { return Vector3(cell.x, -0.5f, cell.z); }
    // Of the block's floating panel.
    static Node& PanelPart(const ZiviVevuzerBlock& block, const char* name);
    // Where a finger would meet the block now; it is an error if it is all covered.
    static Vector2 PixelOf(const ZiviVevuzerBlock& block);

    // Until the cover has gone and the resource bar is filled.
    void AwaitTown();
    // Pans, unless the place is well in view.
    void LookAt(Vector3 place);
    void TapBlock(const ZiviVevuzerBlock& block);
    // False if it is all covered.
    bool TryTapBlock(const ZiviVevuzerBlock& block);
    // Fells palms and empties bubbles until the condition holds.
    void EarnUntil(const Player::Condition& condition, std::string_view what, double limit = 240);
    void Collect(const ZiviVevuzerBlock& generator);

    // These need the build menu open. `button` is a part of the kind's card.
    void TapCard(const std::string& kind, const char* button = "_buildButton");
    ZiviVevuzerBlock& Build(const std::string& kind, Vector3Int cell);
    void Stack(const ZiviVevuzerBlock& block, const ZiviVevuzerBlock& onto);

    // From the info popup on.
    void Upgrade();
    void SkipTimer(const ZiviVevuzerBlock& block);

private:
    void EarnSomething();

    Player& _player;
    Ref<ZiviVevuzerBlock> _lastPalm;
};
}
