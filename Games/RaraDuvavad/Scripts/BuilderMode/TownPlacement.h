#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"
#include "Engine/Scene/Component.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/TownVisit.h"

#include <memory>

namespace Corvalenta
{
class CameraDrag;
}

namespace Corvalenta::Application
{
class ISoundsController;
}

namespace Corvalenta::RaraDuvavad
{
class BuilderModeBlock;
class BuilderModeTown;
class BuildingMaterialStack;
class TownView;

// Turns touches into houses: a tap builds one, and in the editing phase a drag moves one.
class TownPlacement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(std::shared_ptr<TownVisit> visit, Application::ISoundsController& sounds);
    bool IsInTapToBuildMode() const { return _tapToBuildMode; }
    // Ends the building phase of this visit.
    void StartEditing() { _tapToBuildMode = false; }
    void SetPreventTapToBuild(bool prevents) { _preventTapToBuild = prevents; }

private:
    void HandleFingerDown(Vector2 pixel);
    void HandleFingerUpdate(Vector2 pixel);
    void HandleFingerUp(Vector2 pixel);

    BuilderModeBlock* GetBlockUnder(Vector2 pixel) const;
    struct Place
    {
        Vector3Int Cell{0};
        bool IsValid = false;
    };
    // The first free cell above the ground or the house under the finger. Over the water, a cell that is not valid.
    auto GetPlacementCoordinates(Vector2 pixel) const -> Place;
    void ShowCursor(Place place);

    void TapBuild(Vector3Int cell);
    Task<> Throw(Ref<Node> material, Vector3Int cell);

    void DragTo(Vector2 pixel);
    void DropSelectedBlock();
    void Land(Vector3Int cell);

    Ref<BuilderModeTown> _town;
    Ref<BuildingMaterialStack> _materials;
    Ref<CameraDrag> _cameraDrag;
    Ref<TownView> _view;
    Ref<Node> _cursor;
    Ref<Node> _cursorPositive;
    Ref<Node> _cursorNegative;
    int _plotLayer = 10;
    int _blockLayer = 11;
    bool _tapToBuildMode = true;
    // If a scene sets this, a block that is dragged over the lowest level looks like ground. The game's town does not.
    bool _buildGround = false;
    Curve _materialFlyCurve;
    Template<Node> _waterSplashEffect;
    Template<Node> _housePlacementEffect;
    Asset<AudioClip> _throwSound;
    Asset<AudioClip> _landingSound;
    Asset<AudioClip> _liftSound;

    std::shared_ptr<TownVisit> _visit;
    Application::ISoundsController* _sounds = nullptr;
    bool _preventTapToBuild = false;
    int _finger = 0; // the last one that has acted; while it holds a block, no other can
    // The block that is being dragged. Its coordinates stay those of its old cell until it is dropped.
    Ref<BuilderModeBlock> _selectedBlock;
    Vector2 _tapDownScreenPosition{0};
    Vector3Int _dropCoordinates{0};
    bool _dragging = false;
};
}
