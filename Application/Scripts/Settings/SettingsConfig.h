/*
 * Holds the address that `SettingsController` puts into mails to support.
 */
#pragma once

#include <string>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
struct SettingsConfig
{
    std::string SupportMailAddress;

    void Fields(FieldVisitor& visit);
};
}
