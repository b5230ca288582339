#pragma once

#include "Application/Scripts/Pets/IPetVisuals.h"
#include "Application/Scripts/UI/Utils/UIModel.h"

namespace Corvalenta::Application
{
// On the root of a pet's plain model. A game that lets pets do something builds its templates on these.
class PetVisuals final : public Component, public IPetVisualsPrefab, public IPetVisuals
{
public:
    IPetVisuals& Instantiate(Node& parent) const override { return *Model().Instantiate(parent).Get<IPetVisuals>(); }
    Template<Node> Model() const override { return Template<Node>{GetNode()}; }

    IUIModelBehaviour* UIItemBehaviour() const override { return Get<IUIModelBehaviour>(); }
    void Destroy() override { Corvalenta::Destroy(GetNode()); }
};

// Also keeps a pet that could walk from leaving the picture.
class UIPetBehavior final : public ScaledUIModel
{
public:
    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;
};
}
