/*
 * Declares the installer that adds the back attachment services to a container.
 */
#pragma once

namespace Corvalenta
{
class Container;
}

namespace Corvalenta::Application
{
struct BackAttachmentsInstaller
{
    void InstallBindings(Container& container) const;
};
}
