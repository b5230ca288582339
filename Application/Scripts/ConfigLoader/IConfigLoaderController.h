#pragma once

namespace Corvalenta::Application
{
// The barest feature: nothing may be asked of it yet.
class IConfigLoaderController
{
protected:
    ~IConfigLoaderController() = default;
};
}
