/*
 * Declares the handles and roots of three small screens, and the service that shows the toast. The
 * handle of the capacity label carries live data, while those of the toast and the map carry only
 * their key and whether they block the UI below. Of the three, only the map blocks it.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string_view>

namespace Corvalenta
{
class Button;
class FieldVisitor;
class Node;
class WorldAnchor;
}

namespace Corvalenta::Application
{
class IUIController;
}

namespace Corvalenta::RovivOvoduze
{
// "MAX" over the player's head while the player can carry no more.
class PlayerMaxCapacityUIHandle final : public Application::UIHandle
{
public:
    // Takes a reference, so a node must exist at construction. It is kept as a `Ref`, which the
    // root tests before it uses it.
    PlayerMaxCapacityUIHandle(ReadOnlyProperty<bool> isAtMaxCapacity, Node& player);
    std::string_view AddressableKey() const override { return "PlayerMaxCapacityUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    // A property and not a plain bool, so that the label can appear and vanish while the screen
    // stays open.
    const ReadOnlyProperty<bool> IsAtMaxCapacity;
    const Ref<Node> PlayerNode;
};

class PlayerMaxCapacityUIRoot final : public Application::UIRoot<PlayerMaxCapacityUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;

    Ref<WorldAnchor> _maxCarryingCapacityText;
    // One unit along the second axis: for a player at (4, 0, 2) the label belongs at (4, 1, 2).
    Vector3 _offset{0, 1, 0};
    // Keeps the running punch, so that the next change of the capacity can stop it.
    TweenSlot _punch;
};

class RovivOvoduzeNoAdsToastUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "RovivOvoduze/RovivOvoduzeNoAdsToastUI"; }
    bool IsBlockingLowerUI() const override { return false; }
};

class RovivOvoduzeNoAdsToastUIRoot final : public Application::UIRoot<RovivOvoduzeNoAdsToastUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> Idle(CancellationToken ct) override;
};

// Tells the player that no advertisement is available.
class NoAdsController final : public Service
{
public:
    explicit NoAdsController(Application::IUIController& ui);

    Task<> ShowNoAdsToast(CancellationToken ct);

private:
    Application::IUIController& _ui;
};

class MapUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "RovivOvoduze/MapUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

class MapUIRoot final : public Application::UIRoot<MapUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> Idle(CancellationToken ct) override;

    // Either button ends `Idle`, whichever is clicked first.
    Ref<Button> _closeButton;
    Ref<Button> _fullScreenCloseButton;
};
}
