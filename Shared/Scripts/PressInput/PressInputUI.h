#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Input/ITouchArea.h"
#include "Engine/UI/PointerHandlers.h"
#include "Engine/UI/UIElement.h"
#include "Shared/Scripts/PressInput/IPressInputEngine.h"

#include <memory>
#include <optional>

namespace Corvalenta::Shared
{
class PressInputUIHandle final : public Application::UIHandle
{
public:
    PressInputUIHandle(ReadOnlyProperty<bool> enablePress, ReadOnlyProperty<bool> shouldShowTutorial,
                       std::shared_ptr<Property<PressStatus>> status)
        : EnablePress(std::move(enablePress)),
          ShouldShowTutorial(std::move(shouldShowTutorial)),
          Status(std::move(status))
    {
    }

    std::string_view AddressableKey() const override { return "Shared/PressInputUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> EnablePress;
    const ReadOnlyProperty<bool> ShouldShowTutorial;
    const std::shared_ptr<Property<PressStatus>> Status;
};

// The area of the screen on which a finger counts as a press. A tap that still belongs to a row of taps on the screen
// before does not count; a finger that stays down longer than such taps does.
class PressInputBehaviour final : public Component, public ITouchArea, public IPressHandler
{
public:
    using Companions = WithCompanions<UIElement>;

    void Setup(std::shared_ptr<Property<PressStatus>> status) { _pressStatus = std::move(status); }

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnUpdate() override { PressUnlessEcho(); }

private:
    void PressUnlessEcho();

    std::shared_ptr<Property<PressStatus>> _pressStatus;
    std::optional<Vector2> _touched; // where a finger lies that does not count yet
};

class PressInputUIRoot final : public Application::UIRoot<PressInputUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<Node> _tutorial;
    Ref<PressInputBehaviour> _pressBehaviour;
};
}
