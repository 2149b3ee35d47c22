using Orrik.Host;

namespace Velmora;

/// <summary>The pictures of what happens just now, by turns.</summary>
public sealed partial class AutoRotateBanners : Widget
{
    /// <summary>Until it has any, it takes no room.</summary>
    public AutoRotateBanners() => Object.Active = false;
}
