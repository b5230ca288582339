#pragma once

#include "Application/Scripts/UI/UIHandle.h"

#include <memory>
#include <string_view>

namespace Corvalenta::VerurAvivezer
{
// The handle of a screen. `TValues` is a struct with everything that the screen needs to know, and with the constants
// `Key` and `IsBlocking`.
template <class TValues, class TBase = Application::UIHandle>
class ScreenHandle final : public TBase, public TValues
{
public:
    using Values = TValues;

    explicit ScreenHandle(TValues values) : TValues(std::move(values)) {}

    std::string_view AddressableKey() const override { return TValues::Key; }
    bool IsBlockingLowerUI() const override { return TValues::IsBlocking; }
};

template <class THandle>
std::shared_ptr<THandle> MakeHandle(typename THandle::Values values)
{
    return std::make_shared<THandle>(std::move(values));
}
}
