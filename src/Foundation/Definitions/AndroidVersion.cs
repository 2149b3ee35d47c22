using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>The level of the platform's services, as the phones number it.</summary>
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
