#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirState.h"

#include <string_view>

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;

// The base of all screen handles of the game. Each screen shows the game's state, which outlives it.
class DedozIvozirUIHandle : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const final { return _key; }
    bool IsBlockingLowerUI() const final { return _touchesBelow == TouchesBelow::Blocked; }

    const DedozIvozirState& Game;

protected:
    enum class TouchesBelow
    {
        Blocked,
        Allowed
    };

    DedozIvozirUIHandle(const DedozIvozirState& game, std::string_view key, TouchesBelow touchesBelow)
        : Game(game), _key(key), _touchesBelow(touchesBelow)
    {
    }

private:
    std::string_view _key;
    TouchesBelow _touchesBelow;
};

// The base of all screens of the game. Unless a screen overrides that, the back key goes on to the screens below.
template <class THandle>
class DedozIvozirUiRoot : public Application::UIRoot<THandle>
{
protected:
    const DedozIvozirState& Game() const { return this->Handle().Game; }
    bool IsClosing() const { return Game().CloseAllUIs.Get(); }
    bool HandleAndroidBackButton() override { return false; }
};
}
