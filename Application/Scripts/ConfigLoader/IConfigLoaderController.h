#pragma once

namespace Corvalenta::Application
{
// The smallest possible feature, to be copied for a new one without a screen. Its interface has no methods yet.
class IConfigLoaderController
{
protected:
    ~IConfigLoaderController() = default;
};
}
