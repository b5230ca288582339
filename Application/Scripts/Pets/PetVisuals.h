#pragma once

#include "Application/Scripts/Pets/IPetVisuals.h"
#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// Belongs on the root of a pet's template.
class PetVisuals final : public Component, public IPetVisualsPrefab, public IPetVisuals
{
public:
    IPetVisuals& Instantiate(Node& parent) const override { return *Model().Instantiate(parent).Get<IPetVisuals>(); }
    Template<Node> Model() const override { return Template<Node>{GetNode()}; }

    IUIModelBehaviour* UIItemBehaviour() const override { return Get<IUIModelBehaviour>(); }
    void Destroy() override { Corvalenta::Destroy(GetNode()); }
};

// Shows a pet in a screen. Pets that can walk have their navigation switched off, so that they stay in the picture.
class UIPetBehavior final : public ScaledUIModel
{
public:
    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;
};
}
