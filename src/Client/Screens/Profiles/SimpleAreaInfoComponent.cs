using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows a region: its emblem, its name, and the percentage of all players who live there.</summary>
public sealed class SimpleAreaInfoComponent : Row
{
    const float EmblemSize = 72;

    readonly Image areaEmblem = Sprite("", EmblemSize, EmblemSize);
    readonly Label areaName = Text("", Theme.FontSizes.Input);
    readonly Label areaPercent = Text("", Theme.FontSizes.Title * 0.8f);
    readonly Row share = Row(10);

    public SimpleAreaInfoComponent(float width, float height) =>
        this.Spread(width)
            .Sized(width, height)
            .Padded(Theme.Cards.BoxPadding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(Row(14, areaEmblem, areaName), share.With(areaPercent, SmallText("AREA_SHARE".UiLocalize())));

    public string PercentText => areaPercent.Text;

    /// <summary>Shows the emblem and the name of a region. Does nothing if no table contains the region.</summary>
    public void UpdateUI(ISectorInfoMapper regions, int regionId)
    {
        if (regions.GetSectorInfoBase(regionId) is not { SectorName: not "" } region)
            return;
        areaEmblem.SpriteName = region.IconPath;
        areaName.Text = region.SectorName;
    }

    /// <summary>Shows the percentage of all players who live in a region, or nothing if it is unknown.</summary>
    public void UpdatePercentUI(IUserSectorMapper counts, int regionId)
    {
        var memberCounts = counts.GetSectorMemberCountList();
        int totalCount = counts.GetTotalCount();
        bool isKnown = totalCount > 0 && regionId > 0 && regionId <= memberCounts.Count;
        share.Object.Active = isKnown;
        areaPercent.Text = isKnown ? $"{100f * memberCounts[regionId - 1] / totalCount:F1}%" : "";
    }
}
