#pragma once

#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Body.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <memory>
#include <vector>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirCharacterVisuals;
class DedozIvozirLevelVisuals;

// Marks the boss's collider, so that the walls of the multiplier road recognize him.
class BossCollider final : public Component
{
};

// A wall of bricks, on the running road or on the multiplier road. It always breaks in slow motion, even if it stops
// the giant.
class WallVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

    // A colored wall lets a giant of its color pass. A wall without a color lets a giant pass whose size is at least
    // `wallLevel`. Like the giant's own sign, that on the wall shows one more.
    void Configure(PlayColor color, int wallLevel);
    PlayColor GetColor() const { return _color; }
    int WallLevel() const { return _wallLevel; }
    void SetColors();

private:
    void MeetGiant(DedozIvozirCharacterVisuals& giant, Node& body);
    Task<> BreakWall(Ref<Node> player);
    Task<> SlowDown(Ref<Node> player);
    Tween ChangePace(const DedozIvozirLevelVisuals& level, float to, double seconds);
    // Whether the giant is breaking through a wall of his color beside this one. Then this one does him no harm. Always
    // false for a wall without a color.
    bool IsPassedThroughNeighbor() const;

    bool _scoreRoadWall = false; // whether it stands on the multiplier road
    PlayColor _color{};
    int _wallLevel = 0;
    Ref<WorldText> _wallLevelText;
    Asset<ColorMaterials> _colorMaterials;
    Ref<VirtualCamera> _camera;
    Template<Body> _brick; // a cube of size 1
    Vector3 _brickSize{1};
    int _columns = 4;
    int _rows = 6;

    std::vector<Ref<Body>> _rigidbodies;
    bool _collided = false;
    bool _slowedDown = false;
    double _defaultFixedDeltaTime = 0;             // the length of a physics step outside slow motion
    std::shared_ptr<CancellationSource> _customCt; // cancels the death that this wall may cause
    Ref<DedozIvozirCharacterVisuals> _characterVisuals;
};
}
