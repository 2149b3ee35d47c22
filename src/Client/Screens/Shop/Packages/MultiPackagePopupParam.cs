namespace Velmora;

/// <summary>Offers several packages at once.</summary>
public sealed class MultiPackagePopupParam : PopupParam
{
    public required IReadOnlyList<int> PackageIdList { get; init; }
}
