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
    // From now on it moves with the avatar whose body `bodyPart` belongs to.
    virtual void UpdateRoot(const Renderer& bodyPart) = 0;
    virtual void DisableOwnArmature() = 0;

protected:
    ~IOutfitBehaviour() = default;
};

// Lets a thing that `wearer` has been given move with him, if it is an outfit. Null if it does not.
IOutfitBehaviour* FitOutfit(const Node& item, const IAvatarBehaviour& wearer);

// An outfit is a set of solids on nodes that have the paths of a person's. Each takes the pose of the wearer's.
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

    Ref<Node> _armature; // shows nothing: not everybody switches it off
    std::vector<Piece> _pieces;
};

class UIOutfitBehaviour final : public ScaledUIModel
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetupForUIWithUIScaleAndOffset(bool isTeaser, bool isRewardWindow) override;
    void AttachRootBone(const IAvatarBehaviour& avatar) const { FitOutfit(GetNode(), avatar); }

private:
    Vector3 ParentShift(Vector3 parentScale) const override { return _uiOffset * parentScale; }

    Vector3 _uiOffset{0, -1, 0};
    Template<Node> _wearer; // in the window of a won outfit, where it would be without a head
};
}
