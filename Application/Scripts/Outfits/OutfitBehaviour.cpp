/*
 * Makes an outfit follow its wearer by copying poses from node to node. Fitting pairs the nodes of
 * both by name, once, and each late update then copies the local pose and scale of every pair.
 */
#include "Application/Scripts/Outfits/OutfitBehaviour.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Fields/Fields.h"

#include <algorithm>

namespace Corvalenta::Application
{
IOutfitBehaviour* FitOutfit(const Node& item, const IAvatarBehaviour& wearer)
{
    auto* const outfit = item.Get<IOutfitBehaviour>();
    const std::vector<Renderer*> body = wearer.SkinnedMeshRenderers();
    // Without a body part there is nothing from which `UpdateRoot` could find the wearer.
    if (!outfit || body.empty())
    {
        return nullptr;
    }
    outfit->UpdateRoot(*body.front());
    return outfit;
}

COMPONENT(OutfitBehaviour, Component, _armature)

void OutfitBehaviour::UpdateRoot(const Renderer& bodyPart)
{
    // Drops the pairs of an earlier wearer, so that fitting again does not mix two avatars.
    _pieces.clear();
    if (const auto* const wearer = bodyPart.GetNode().GetAbove<IAvatarBehaviour>(Search::All))
    {
        PairChildren(GetNode(), *wearer->GameObject());
        FollowWearer();
    }
}

void OutfitBehaviour::PairChildren(const Node& own, const Node& wearers)
{
    const auto candidates = wearers.Children();
    for (Node* const child : own.Children())
    {
        // A child without a namesake is skipped together with all below it. If only the outfit has
        // "Cape", neither "Cape" nor its children are paired.
        if (const auto twin = std::ranges::find(candidates, child->Name(), &Node::Name); twin != candidates.end())
        {
            _pieces.push_back({child, *twin});
            PairChildren(*child, **twin);
        }
    }
}

void OutfitBehaviour::FollowWearer() const
{
    for (const auto& [own, wearers] : _pieces)
    {
        // Either node may have been destroyed since the pairing.
        if (own && wearers)
        {
            own->SetLocalPose({wearers->LocalPosition(), wearers->LocalRotation()});
            own->SetLocalScale(wearers->LocalScale());
        }
    }
}

COMPONENT(UIOutfitBehaviour, ScaledUIModel, _uiOffset, _wearer)

void UIOutfitBehaviour::SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow)
{
    ScaledUIModel::SetupForUIWithUIScaleAndOffset(isTeaser, isRewardWindow);
    if (isRewardWindow)
    {
        GetNode().SetLocalPosition(_uiOffset);
        // The wearer must exist before the outfit can be fitted to it.
        AttachRootBone(*_wearer.Instantiate(GetNode()).Get<IAvatarBehaviour>());
    }
}
}
