using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>A region: its emblem, its name, and how many of all players live there.</summary>
public sealed class SimpleAreaInfoComponent : Row
{
    const float EmblemSize = 72;

    readonly Image areaEmblem = Sprite("", EmblemSize, EmblemSize);
    readonly Label areaName = Text("", Theme.Text.Input);
    readonly Label areaPercent = Text("", Theme.Text.Title * 0.8f);

    public SimpleAreaInfoComponent(float width, float height) =>
        this.Spread(width)
            .Sized(width, height)
            .Padded(Theme.Cards.BoxPadding, 0)
            .On(new(0, 0, Theme.Box, Theme.Cards.BoxRadius))
            .With(Row(14, areaEmblem, areaName), areaPercent);

    public string Share => areaPercent.Text;

    /// <summary>A region that no table knows changes nothing.</summary>
    public void UpdateUI(ISectorInfoMapper regions, int regionId)
    {
        if (regions.GetSectorInfoBase(regionId) is not { SectorName: not "" } region)
            return;
        (areaEmblem.SpriteName, areaName.Text) = (region.IconPath, region.SectorName);
    }

    /// <summary>The share of those who live there. Where nobody has been counted, nothing is said.</summary>
    public void UpdatePercentUI(IUserSectorMapper counts, int regionId)
    {
        var (regions, all) = (counts.GetSectorMemberCountList(), counts.GetTotalCount());
        areaPercent.Text =
            all > 0 && regionId > 0 && regionId <= regions.Count ? $"{100f * regions[regionId - 1] / all:F1}%" : "";
    }
}
