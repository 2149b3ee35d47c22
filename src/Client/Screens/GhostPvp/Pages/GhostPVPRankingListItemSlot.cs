/*
 * Fills one reusable row of the ranking. Build hands level, tier and rating to a RankingRow, which
 * itself shows rank, name, character and grade, and OnSetData updates both parts together.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Row of the ghost PVP ranking, with tier and rating.</summary>
public sealed class GhostPVPRankingListItemSlot
    : SceneHostReuseSlot<GhostPvpRankingListData, GhostPVPRankingListItemSlot>
{
    public const float Width = GhostPVPSceneConfig.Width - 24;
    const float TierSize = 72;
    /// <summary>
    /// Fixed, with the rating aligned to its end, so that ratings of different length line up
    /// across the rows.
    /// </summary>
    const float RatingWidth = 150;

    readonly Image tier = Sprite("", TierSize, TierSize);
    readonly Label level = SmallText("");
    readonly Label rating = Text("", RankingRow.ValueSize);
    RankingRow row = null!;

    public override void OnSetData(GhostPvpRankingListData? data)
    {
        if (data?.PvpRankingItem is not { } entry)
            return;
        // The page sets Focused on the data before it shows the list, so the row only passes it
        // on.
        row.Show(entry.Ranking, entry.Nickname, data.CharacterData, data.Focused);
        row.ShowGrade(entry.Grade, entry.IsAwaken);
        level.Text = LevelText.Format(entry.Level);
        tier.SetPvpTierSprite(entry.RankingGrade);
        rating.Text = $"{entry.Elo:N0}";
    }

    protected override void Build() =>
        Object.With(
            row = new(
                Row(Theme.Gap, level, tier, new Row { Width = RatingWidth, MainAlign = Align.End }.With(rating)),
                Width
            )
        );
}
