/*
 * Shows a model in a view and lets a behaviour on it adapt its scale and its parent's position to
 * screens.
 */
#include "Application/Scripts/UI/Utils/UIModel.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/ModelView.h"

namespace Corvalenta::Application
{
Node& ShowUIModel(ModelView& view, const Template<Node>& model, bool isTeaser, bool isRewardWindow)
{
    Node& shown = view.Show(model);
    if (auto* const behaviour = shown.Get<IUIModelBehaviour>())
    {
        behaviour->SetupForUIWithUIScaleAndOffset(isTeaser, isRewardWindow);
        // The setup may have changed scale and position, so the picture has to be fitted after it.
        view.Fit();
    }
    return shown;
}

DERIVED_FIELDS(ScaledUIModel, Component, _uiScale)

void ScaledUIModel::SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow)
{
    GetNode().SetLocalScale(_uiScale);
    if (Node* const parent = GetNode().Parent())
    {
        // Adds to the current position, so a second call would shift the parent again. With a
        // `_uiYOffset` of 0.5 and a parent scale of 2, a `RaisedUIModel` moves it up by 1.
        parent->SetLocalPosition(parent->LocalPosition() + ParentShift(parent->LocalScale()));
    }
}

DERIVED_FIELDS(RaisedUIModel, ScaledUIModel, _uiYOffset)
}
