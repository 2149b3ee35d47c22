using System.Text.Json.Serialization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Another game of the publisher, in the format of the publisher's server.</summary>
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

    /// <summary>The link that is opened, on all platforms.</summary>
    [JsonPropertyName("link_url_ios")]
    public string LinkUrliOS { get; set; } = "";

    public string ThumbnailUrl { get; set; } = "";
    public string IconUrl { get; set; } = "";
}

/// <summary>A game in the list, with its images. An image is null if it could not be loaded.</summary>
public sealed class MoreGamesCSlotData(MoreGamesContentList game) : IReuseCellData, IDisposable
{
    public int Index { get; set; }
    public int AppId => game.AppId;
    public int MaterialId => game.MaterialId;
    public string MaterialCategory => game.MaterialCategory;
    public string Name { get; } = Markup.Strip(game.MaterialName);
    public string Link => game.LinkUrliOS;

    /// <summary>URL of a web page to show instead of the image. The publisher's list contains none.</summary>
    public string Url { get; init; } = "";

    public Texture? Icon { get; set; }
    public Texture? Img { get; set; }

    public void Dispose()
    {
        Icon?.Dispose();
        Img?.Dispose();
    }
}
