#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Bounds.h"
#include "Engine/UI/Graphic.h"

#include <memory>
#include <optional>

namespace Corvalenta
{
class Camera;

// Shows a 3D model in a screen, such as an avatar, a pet or a prize. The model stands on a stage of its own, far below
// the world. It is only drawn again when it has changed.
//
// A model with a `Camera` in it is a scene, as on a game's card: that camera's picture fills the view, with the sky and
// light of the scene's own `Environment`. Yaw, pitch and zoom have no effect on scenes.
class ModelView final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    // Replaces the shown model by a copy of this one, and returns the copy, which the caller may dress and animate.
    Node& Show(const Template<Node>& model);
    // Null while nothing is shown.
    Node* Model() const { return _shown.Get(); }
    // Adjusts the view to the model's current size. Call this after changing the model; animations do not change the
    // view.
    void Fit();

    // How far the model is turned away from facing the player, in degrees.
    float Yaw() const { return _yaw; }
    void SetYaw(float degrees) { _yaw = degrees; }
    // Lets the model swing by this angle to either side of its yaw, instead of turning all the way round.
    void SetSway(float degrees) { _sway = degrees; }

    Vector2 ContentSize(float maxWidth) const override { return Vector2(400); }
    void Paint(Painter& painter, const Rect& area) const override;

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { _floor.reset(); }

private:
    void BuildStage();
    void PlaceStage();
    void Aim();
    void PlaceCamera();
    void FitTexture();

    std::optional<Template<Node>> _model;
    float _yaw = 0;
    float _pitch = 10;    // degrees by which the camera looks down on the model
    float _turnSpeed = 0; // degrees per second; the highest speed if the model swings
    float _sway = 0;      // degrees to either side; 0 for turning all the way round
    float _swayed = 0;    // how far the model would have turned so far if it did not swing, in degrees
    float _zoom = 1;
    float _radius = 0; // of the corners

    std::shared_ptr<const int> _floor; // number of the place below the world that is reserved for this view's stage
    Ref<Node> _stage;
    Ref<Node> _turntable;
    Ref<Camera> _camera;
    Ref<Camera> _sceneCamera;
    Ref<Node> _shown;
    Bounds _bounds; // of the model, relative to the stage
    bool _isMeasured = false;
    std::shared_ptr<const RenderTexture> _texture;
};
}
