using Orrik.Host;

namespace Velmora;

/// <summary>A place of the board.</summary>
/// <param name="CharacterData">By whom the player shows herself; null for a star that the tables don't know.</param>
/// <param name="Focus">It is the player's own.</param>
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
