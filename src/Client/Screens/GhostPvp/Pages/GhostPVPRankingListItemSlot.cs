using Orrik.Host;

namespace Velmora;

/// <summary>A place of the duels, with tier and rating.</summary>
public sealed class GhostPVPRankingListItemSlot
    : SceneHostReuseSlot<GhostPvpRankingListData, GhostPVPRankingListItemSlot>
{
    public const float Width = GhostPVPSceneConfig.Width - 24;
    const float TierSize = 72;
    const float RatingWidth = 150;

    readonly Image tier = Sprite("", TierSize, TierSize);
    readonly Label level = Small("");
    readonly Label rating = Text("", PlaceRow.ValueSize);
    PlaceRow row = null!;

    public override void OnSetData(GhostPvpRankingListData? data)
    {
        if (data?.PvpRankingItem is not { } place)
            return;
        row.Show(place.Ranking, place.Nickname, data.CharacterData, data.Focused);
        row.ShowGrade(place.Grade, place.IsAwaken);
        level.Text = LevelText.Of(place.Level);
        tier.SetPvpTierSprite(place.RankingGrade);
        rating.Text = $"{place.Elo:N0}";
    }

    protected override void Build() =>
        Object.With(
            row = new(
                Row(Theme.Gap, level, tier, new Row { Width = RatingWidth, Along = Align.End }.With(rating)),
                Width
            )
        );
}
