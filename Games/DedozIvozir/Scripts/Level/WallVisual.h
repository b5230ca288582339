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

// By this the walls of the multiplier road know the boss.
class BossCollider final : public Component
{
};

// A wall of bricks, on the running road or the multiplier road. It breaks in slow motion, whether or not it lets pass.
class WallVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;
    void OnTriggerEnter(Collider& other) override;

    // A wall without a color lets a giant pass whose size is at least its level.
    void Configure(PlayColor color, int wallLevel);
    PlayColor GetColor() const { return _color; }
    int WallLevel() const { return _wallLevel; }
    void SetColors();

private:
    void MeetGiant(DedozIvozirCharacterVisuals& giant, Node& body);
    Task<> BreakWall(Ref<Node> player);
    Task<> SlowDown(Ref<Node> player);
    Tween ChangePace(float from, float to, double seconds);
    bool IsPassedThroughNeighbor() const;

    bool _scoreRoadWall = false;
    PlayColor _color{};
    int _wallLevel = 0;
    Ref<WorldText> _wallLevelText;
    Asset<ColorMaterials> _colorMaterials;
    Ref<VirtualCamera> _camera;
    Template<Body> _brick; // of size 1
    Vector3 _brickSize{1};
    int _columns = 4;
    int _rows = 6;

    std::vector<Ref<Body>> _rigidbodies;
    bool _collided = false;
    bool _slowedDown = false;
    double _defaultFixedDeltaTime = 0;
    std::shared_ptr<CancellationSource> _customCt; // of the death that it may cause
    Ref<DedozIvozirCharacterVisuals> _characterVisuals;
};
}
