#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Math/Bounds.h"
#include "Engine/UI/Graphic.h"

#include <memory>
#include <optional>

namespace Corvalenta
{
class Camera;

// Shows a model of the world in a screen: an avatar, a pet, a prize. The model stands on a stage of its own, far below
// the world, and costs no drawing while it stands still.
//
// A model with a `Camera` in it is a scene, as on a game's card: that camera's picture fills the view, with the sky and
// light of the scene's own `Environment`. Yaw, pitch and zoom are not for scenes.
class ModelView final : public Graphic
{
public:
    void Fields(FieldVisitor& visit) override;

    // Replaces the one that is shown. The copy is the caller's to dress and animate.
    Node& Show(const Template<Node>& model);
    // Null while nothing is shown.
    Node* Model() const { return _shown.Get(); }
    // Fits the picture to the model as it is now; animations do not move the picture by themselves.
    void Fit();

    // Degrees from the front.
    float Yaw() const { return _yaw; }
    void SetYaw(float degrees) { _yaw = degrees; }
    // To either side of its yaw, in place of turning all the way round.
    void SetSway(float degrees) { _sway = degrees; }

    Vector2 ContentSize(float maxWidth) const override { return Vector2(400); }
    void Paint(Painter& painter, const Rect& area) const override;

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override { _floor.reset(); }

private:
    void BuildStage();
    void PlaceStage();
    void PlaceCamera();
    void FitTexture();

    std::optional<Template<Node>> _model;
    float _yaw = 0;
    float _pitch = 10;    // degrees from which it is seen from above
    float _turnSpeed = 0; // degrees per second, at most
    float _sway = 0;      // degrees; 0 turns it all the way round
    float _swayed = 0;    // degrees that it has gone to and fro
    float _zoom = 1;
    float _radius = 0; // of the corners

    std::shared_ptr<const int> _floor; // on which its stage stands, and no other
    Ref<Node> _stage;
    Ref<Node> _turntable;
    Ref<Camera> _camera;
    Ref<Camera> _sceneCamera;
    Ref<Node> _shown;
    Bounds _bounds; // of the model, seen from the stage
    bool _isMeasured = false;
    std::shared_ptr<const RenderTexture> _texture;
};
}
