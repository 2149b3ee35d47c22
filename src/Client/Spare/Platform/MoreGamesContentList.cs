using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Another game of the publisher, as its server would tell of it.</summary>
[SnakeCase]
public sealed class MoreGamesContentList
{
    public int AppId { get; set; }
    public int MaterialId { get; set; }
    public string MaterialType { get; set; } = "";
    public string MaterialCategory { get; set; } = "";
    public string MaterialName { get; set; } = "";
    public string MaterialLink { get; set; } = "";
    public string LinkText { get; set; } = "";
    public string LinkUrlAos { get; set; } = "";

    /// <summary>The one that opens, on every machine.</summary>
    [JsonPropertyName("link_url_ios")]
    public string LinkUrliOS { get; set; } = "";

    public string ThumbnailUrl { get; set; } = "";
    public string IconUrl { get; set; } = "";
}

/// <summary>The same with its pictures, as far as they came.</summary>
public sealed class MoreGamesCSlotData(MoreGamesContentList game) : IReuseCellData, IDisposable
{
    public int Index { get; set; }
    public int AppId => game.AppId;
    public int MaterialId => game.MaterialId;
    public string MaterialCategory => game.MaterialCategory;
    public string Name { get; } = Markup.Strip(game.MaterialName);
    public string Link => game.LinkUrliOS;

    /// <summary>A page of the web in place of its picture. The publisher's list names none.</summary>
    public string Url { get; init; } = "";

    public Texture? Icon { get; set; }
    public Texture? Img { get; set; }

    public void Dispose()
    {
        Icon?.Dispose();
        Img?.Dispose();
    }
}
