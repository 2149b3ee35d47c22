namespace Velmora;

/// <summary>An item of a long list.</summary>
public interface IReuseCellData
{
    /// <summary>Its place in the list, written before a cell shows it.</summary>
    int Index { get; set; }
}
