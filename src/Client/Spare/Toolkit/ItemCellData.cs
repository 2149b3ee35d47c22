namespace Velmora;

/// <summary>An item of a long list, with an image and a value.</summary>
public sealed class ItemCellData : IReuseCellData
{
    public int Index { get; set; }
    public string ImgName { get; set; } = "";
    public string Value { get; set; } = "";
}
