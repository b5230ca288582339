#pragma once

#include "Application/Scripts/UI/Utils/UIModel.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Renderer;
}

namespace Corvalenta::Application
{
class IAvatarBehaviour;

class IOutfitBehaviour
{
public:
    // Makes the outfit move with the avatar that `bodyPart` belongs to.
    virtual void UpdateRoot(const Renderer& bodyPart) = 0;
    virtual void DisableOwnArmature() = 0;

protected:
    ~IOutfitBehaviour() = default;
};

// Makes `item` move with `wearer`, if `item` is an outfit. Returns null if it is not, or if the wearer has no body.
IOutfitBehaviour* FitOutfit(const Node& item, const IAvatarBehaviour& wearer);

// An outfit is a set of solids. Their nodes have the same names and parents as the nodes of an avatar, and each takes
// the pose of its counterpart on the wearer.
class OutfitBehaviour final : public Component, public IOutfitBehaviour
{
public:
    void Fields(FieldVisitor& visit) override;

    void UpdateRoot(const Renderer& bodyPart) override;
    void DisableOwnArmature() override { _armature->SetActive(false); }

    void OnLateUpdate() override { FollowWearer(); }

private:
    struct Piece
    {
        Ref<Node> Own;
        Ref<Node> Wearers;
    };

    void PairChildren(const Node& own, const Node& wearers);
    void FollowWearer() const;

    Ref<Node> _armature; // draws nothing, so callers may leave it on
    std::vector<Piece> _pieces;
};

// Prepares an outfit that is shown on a screen.
class UIOutfitBehaviour final : public ScaledUIModel
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;
    void AttachRootBone(const IAvatarBehaviour& avatar) const { FitOutfit(GetNode(), avatar); }

private:
    Vector3 ParentShift(Vector3 parentScale) const override { return _uiOffset * parentScale; }

    Vector3 _uiOffset{0, -1, 0};
    Template<Node> _wearer; // wears the outfit in the reward window, which shows no other avatar
};
}
