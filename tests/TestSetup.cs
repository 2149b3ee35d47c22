using System.Globalization;
using System.Net;
using System.Runtime.CompilerServices;

namespace Velmora.Tests;

/// <summary>Makes the tests independent of settings that differ between computers.</summary>
static class TestSetup
{
    [ModuleInitializer]
    internal static void Apply()
    {
        // The programs set a culture, too. Numbers have the same format in both, but dates don't.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        // A proxy of the user can't reach the test servers.
        HttpClient.DefaultProxy = new WebProxy();
    }
}
