#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Cameras/VirtualCamera.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Math/Color.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Games/DedozIvozir/Scripts/Config/Presentation.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

#include <vector>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirCharacterVisuals;
class DedozIvozirLevelVisuals;

// A figure, gem, star or pair of shoes on the road, which the giant collects by touching it.
class CollectableVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    CollectableType GetCollectableType() const { return _collectableType; }
    PlayColor GetColor() const { return _color; }
    void Configure(PlayColor color) { _color = color; }
    // Shows the color. If type and color contradict each other, logs that and corrects one of them.
    void SetColors();

private:
    void CheckGem();

    Ref<Renderer> _meshRenderer;
    CollectableType _collectableType{};
    PlayColor _color{};
    Asset<ColorMaterials> _colorMaterials;
};

// The base of both kinds of gates.
class GateVisual : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    PlayColor GetColor() const { return _color; }
    void Configure(PlayColor color) { _color = color; }
    // Shows the color. If none is set, logs an error and chooses a random one.
    void SetColor();
    // Lets the gate sink once the giant has passed. Otherwise it would stand between him and the camera, and hide the
    // road just when he has a new color to look for.
    Task<> SinkOncePassedBy(Ref<Node> giant);

private:
    virtual void LogMissingColor() const = 0;

    PlayColor _color{};
    Asset<ColorMaterials> _colorMaterials;
    std::vector<Ref<Renderer>> _renderers;
};

// A gate that gives the giant its color.
class ColorGateVisual final : public GateVisual
{
public:
    void OnTriggerEnter(Collider& other) override;

private:
    void LogMissingColor() const override;
};

// A gate that makes a giant of its color grow, and any other shrink by the same amount.
class SizeColorGateVisual final : public GateVisual
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    void SetSizeScore(int sizeScore) { _sizeScore = sizeScore; }
    void OnPlayerColorChange(PlayColor playerColor);

private:
    void LogMissingColor() const override;

    int _sizeScore = 0;
    Ref<WorldText> _sizeScoreTextMesh;
    bool _passedTrough = false;
};

// A trap that kills the giant, unless he is in rage or has just been revived. It stands still until the run begins.
class CollisionTrapVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

    void Configure(bool startAnimationMiddle, bool reverseAnimation);
    void OnLevelStart();
    void Catch(DedozIvozirCharacterVisuals& giant);

private:
    void OpenTrap();

    Ref<Animator> _movingAnimator;
    Ref<VirtualCamera> _collisionCamera;
    DeathSource _deathSource{};
    bool _startAnimationMiddle = false;
    bool _reverseAnimation = false;
    float _defaultSpeed = 1;
};

// A deadly part of a trap. Belongs below the node of a `CollisionTrapVisual`.
class CollisionTrapCollider final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;

private:
    bool _collided = false;
};

// A button on the road. The first touch by the giant starts the "Open" animation. Not used by any road.
class ButtonCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

private:
    Ref<Animator> _animator;
    bool _collided = false;
};

// The end of the road, where the fight begins.
class LevelEndTrigger final : public Component
{
public:
    void OnTriggerEnter(Collider& other) override;
};

// A piece of the multiplier road. It jumps up when the boss reaches it.
class DistanceMeasurementPiece final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnTriggerEnter(Collider& other) override;

    void Setup(Color color, double multiplier, DedozIvozirLevelVisuals& levelVisuals);
    float Multiplier() const { return _multiplier; }

private:
    float _glow = 1; // brightens the color; in daylight, orange and yellow would look brown and olive
    Ref<Node> _model;
    Ref<MeshRenderer> _renderer;
    Ref<WorldText> _distanceText;

    Ref<DedozIvozirLevelVisuals> _levelVisuals;
    float _multiplier = 0;
    bool _isReached = false;
};
}
