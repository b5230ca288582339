#pragma once

#include "Application/Scripts/UI/Utils/IUIModelBehaviour.h"
#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ModelView;
}

namespace Corvalenta::Application
{
// Shows a copy of the model, sets it up for screens if it has an `IUIModelBehaviour`, and fits the picture to it.
Node& ShowUIModel(ModelView& view, const Template<Node>& model, bool isTeaser, bool isRewardWindow);

// A model that has a size of its own in screens.
class ScaledUIModel : public Component, public IUIModelBehaviour
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;
    void SetupForUIWithoutUIScale(bool isTeaser) override {}

protected:
    explicit ScaledUIModel(float uiScale = 2) : _uiScale(uiScale) {}

    float UIScale() const { return _uiScale; }
    // How far the model moves its parent.
    virtual Vector3 ParentShift(Vector3 parentScale) const { return Vector3(0); }

private:
    float _uiScale;
};

// A model that also raises its parent, by `_uiYOffset` times the parent's scale.
class RaisedUIModel : public ScaledUIModel
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Vector3 ParentShift(Vector3 parentScale) const override { return {0, _uiYOffset * parentScale.y, 0}; }

    float _uiYOffset = 0;
};
}
