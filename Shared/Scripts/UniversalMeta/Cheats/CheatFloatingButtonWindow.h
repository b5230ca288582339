#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/PointerHandlers.h"

#include <vector>

namespace Corvalenta
{
class Button;
class Text;
}

namespace Corvalenta::Shared
{
// A small window above all screens, with a button for each given game. It can be dragged by its title.
// At present nobody listens to `LaunchGame`, so the games' buttons do nothing.
class CheatFloatingButtonWindow final : public Component, public IDragHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Event<Application::GameId> LaunchGame;

    void Setup(const std::vector<std::string>& gameIds);

    void OnDragBegin(const PointerEvent& event) override {}
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

private:
    void ToggleMinimized();

    Ref<UIElement> _window;
    Ref<UIElement> _title;
    Ref<Button> _minimizeButton;
    Ref<Text> _minimizeLabel;
    Ref<Node> _games;
    Template<Button> _gameButton;
};
}
