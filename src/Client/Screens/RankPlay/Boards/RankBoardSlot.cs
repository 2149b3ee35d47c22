using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Data for a row of the ranking.</summary>
/// <param name="CharacterData">Star who represents the player, or null if the tables do not contain her.</param>
/// <param name="Focus">Whether the row is the player's own.</param>
public sealed record RankBoardSlotData(RankListRow Rank, CharacterData? CharacterData, bool Focus) : IReuseCellData
{
    public int Index { get; set; }
}

public sealed class RankBoardSlot : SceneHostReuseSlot<RankBoardSlotData, RankBoardSlot>
{
    readonly Label Score = Text("", RankingRow.ValueSize);
    RankingRow row = null!;

    public override void OnSetData(RankBoardSlotData? data)
    {
        if (data == null)
            return;
        row.Show(data.Rank.Ranking, data.Rank.Nickname, data.CharacterData, data.Focus);
        Score.Text = $"{data.Rank.Score:N0}";
    }

    protected override void Build()
    {
        row = new(Score);
        row.Object.Add<Trigger>().Clicked.Add(OnClick);
        row.Object.Add<PressedEffect>();
        Object.With(row);
    }
}
