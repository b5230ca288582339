#pragma once

#include "Application/Scripts/UI/UIRootBase.h"

namespace Corvalenta::Application
{
// The behaviour of a screen. It belongs on the outermost node of the screen's template, binds the handle's data to its
// widgets, and decides when the screen is finished. Docs/UI.md shows a whole screen.
template <class THandle>
class UIRoot : public UIRootBase
{
protected:
    THandle& Handle() const { return static_cast<THandle&>(BaseHandle()); }

private:
    bool Accepts(const UIHandle& handle) const final { return dynamic_cast<const THandle*>(&handle) != nullptr; }
};

// A screen that ends with an answer.
template <class THandle, class TResult>
class UIRootWithResult : public UIRoot<THandle>
{
protected:
    virtual Task<TResult> IdleWithResult(CancellationToken ct) = 0;

private:
    Task<> Idle(CancellationToken ct) final { this->Handle().SetResult(co_await IdleWithResult(ct)); }
};
}
