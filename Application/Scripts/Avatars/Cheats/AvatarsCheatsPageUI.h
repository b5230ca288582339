/*
 * A cheats page made of five equal groups of controls, one for avatars and four for the kinds of
 * wearables. The groups know no controller: the page's Setup hands each one a set of callbacks,
 * which is why a single class serves all five.
 */
#pragma once

#include "Application/Scripts/AvatarExtensions/ExtensionHandlerControllers.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"

#include <functional>

namespace Corvalenta
{
class Button;
class InputField;
}

namespace Corvalenta::Application
{
class IAvatarsController;

// The developers' controls for avatars, or for one kind of thing that avatars wear.
class AvatarsCheatsGroup final : public Component
{
public:
    // What a group's buttons do. All three must be set, because the group calls them without
    // checking and an empty std::function throws when called.
    struct Actions
    {
        std::function<void(const std::string& id)> Add;
        // Called without an id if the input field is empty.
        std::function<void(const std::optional<std::string>& id)> Select;
        std::function<Task<std::vector<std::string>>(CancellationToken ct)> ListAll;
    };

    void Fields(FieldVisitor& visit) override;

    void Setup(Actions actions);

private:
    // No value if the input field is empty.
    std::optional<std::string> TypedId() const;
    Task<> UnlockAll(CancellationToken ct);

    Ref<Button> _addButton;
    Ref<Button> _selectButton;
    Ref<Button> _unlockAllButton;
    Ref<InputField> _idInput;

    // Empty until Setup, which also subscribes the buttons, so no click gets here earlier.
    Actions _actions;
};

class AvatarsCheatsPageUI final : public CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(IAvatarsController& avatars, const ExtensionHandlerControllers& kinds);

private:
    Ref<AvatarsCheatsGroup> _avatars;
    Ref<AvatarsCheatsGroup> _hats;
    Ref<AvatarsCheatsGroup> _outfits;
    Ref<AvatarsCheatsGroup> _faces;
    Ref<AvatarsCheatsGroup> _backAttachments;
};
}
