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
// Says that an avatar can wear one kind of things.
class IAvatarExtension
{
public:
    // "Hats", "Outfits", "Faces" or "Back".
    virtual std::string_view ExtensionType() const = 0;
    // What is worn hangs below it.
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
    // In hundredths of a unit.
    int OutlineWidth = 0;

    bool operator==(const OutlineSetup&) const = default;
};

// The model of an avatar. A change of look destroys it: keep it, and its nodes, as `Ref`s.
class IAvatarBehaviour
{
public:
    // Its root, which also has its `Animator`. Like each of the nodes below, null if it is not there.
    virtual Node* GameObject() const = 0;
    // Before the chest, where a carried stack stands.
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
    // Those of the body, without what it wears.
    virtual std::vector<Renderer*> SkinnedMeshRenderers() const = 0;

    // The one that was last applied, also while it is hidden.
    virtual std::optional<OutlineSetup> Outline() const = 0;
    // A frame later, around the avatar and all that it wears then.
    virtual Task<> ApplyOutlines(OutlineSetup setup, CancellationToken ct) = 0;
    virtual void HideOutlines() = 0;

protected:
    ~IAvatarBehaviour() = default;
};
}
