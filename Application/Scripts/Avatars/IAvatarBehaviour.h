#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Tasks/Task.h"

#include <optional>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class Node;
class Renderer;
}

namespace Corvalenta::Application
{
// One of the kinds of things that an avatar can wear, and the place where it wears them.
class IAvatarExtension
{
public:
    // "Hats", "Outfits", "Faces" or "Back".
    virtual std::string_view ExtensionType() const = 0;
    // The node below which the worn thing is placed.
    virtual Node* Slot() const = 0;

protected:
    ~IAvatarExtension() = default;
};

enum class OutlineMode
{
    OutlineVisible, // around what can be seen of the model
};

struct OutlineSetup
{
    Application::OutlineMode OutlineMode = Application::OutlineMode::OutlineVisible;
    Color OutlineColor = Color::White;
    // The outline's width in hundredths of a unit.
    int OutlineWidth = 0;

    bool operator==(const OutlineSetup&) const = default;
};

// The model of an avatar. It is destroyed when its character gets another avatar, so keep it and its nodes as `Ref`s.
class IAvatarBehaviour
{
public:
    // The root node, which also has the model's `Animator`. Null once the model is destroyed. The nodes below are null
    // if this model does not have them.
    virtual Node* GameObject() const = 0;
    // In front of the chest, where a carried stack stands.
    virtual Node* FrontSlot() const = 0;
    virtual Node* BackSlot() const = 0;
    // On top of the head: the slot of hats.
    virtual Node* PropSlot() const = 0;
    virtual Node* RightHandSlot() const = 0;
    virtual Node* Head() const = 0;
    virtual Node* RightLeg() const = 0;
    virtual Node* LeftLeg() const = 0;
    virtual Node* RightShoe() const = 0;
    virtual Node* LeftShoe() const = 0;

    virtual std::vector<const IAvatarExtension*> AvatarExtensions() const = 0;
    // The renderers of the body, without those of the things that the avatar wears.
    virtual std::vector<Renderer*> SkinnedMeshRenderers() const = 0;

    // The outline that was applied last, even if it is hidden now.
    virtual std::optional<OutlineSetup> Outline() const = 0;
    // Draws the outline from the next frame on, around the avatar and all that it wears by then.
    virtual Task<> ApplyOutlines(OutlineSetup setup, CancellationToken ct) = 0;
    virtual void HideOutlines() = 0;

protected:
    ~IAvatarBehaviour() = default;
};
}
