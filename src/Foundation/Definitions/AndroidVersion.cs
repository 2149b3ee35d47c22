using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>The platform's API level and the major version that it belongs to, numbered as on Android.</summary>
public static class AndroidVersion
{
    public static int SDK_INT => Platform.Device.ApiLevel;

    public static int MajorVersion =>
        SDK_INT switch
        {
            > 25 => 8,
            > 23 => 7,
            23 => 6,
            > 20 => 5,
            _ => 4,
        };
}
