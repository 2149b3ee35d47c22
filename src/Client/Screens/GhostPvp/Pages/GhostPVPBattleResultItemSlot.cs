using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>An attack on the player's record: who came, on which song, with which score, and how it went on.</summary>
public sealed class GhostPVPBattleResultItemSlot
    : SceneHostReuseSlot<GhostPvpDefenseListData, GhostPVPBattleResultItemSlot>
{
    public const float Height = Theme.Lists.SongHeight;
    const float Width = GhostPVPSceneConfig.Width - 16;
    const float Face = 98;
    const float FaceRadius = 18;
    const float TierSize = 56;
    const float NameWidth = 300;
    const float ScoreSize = 44;
    const float ButtonWidth = 230;
    const float ButtonHeight = 76;

    readonly Shape plate = new() { Radius = Theme.Cards.Radius };
    readonly StarFace face = new(Face, FaceRadius);
    readonly Image tier = Sprite("", TierSize, TierSize);
    readonly Label name = new()
    {
        Size = Theme.Text.Message,
        Color = Theme.Ink,
        MaxWidth = NameWidth,
    };
    readonly Label level = Small("");
    readonly Label rating = Text("", Theme.Text.Tab, Theme.Violet);
    readonly Label score = Text("", ScoreSize);
    readonly SongLine song = new(86, Theme.Text.Input, 300);
    readonly VL2ButtonDirection revenge = new(
        "GHOSTPVP_TO_REVENGE".UiLocalize(),
        Look.Go,
        ButtonWidth,
        ButtonHeight,
        "swords"
    )
    {
        releaseWhenDragStart = true,
    };
    readonly Mark outcome = Chip("check", "", Theme.Good);

    public override void OnSetData(GhostPvpDefenseListData? row)
    {
        if (row?.PvpDefenseListItem is not { } attack)
            return;
        bool isSettled = attack.WinStatus || attack.PlayStatus;
        plate.Wear(isSettled ? Theme.Lists.Row : Theme.Lists.Row with { Fill = Theme.Missions.Ready.Fill });
        face.Object.Active = row.LeaderCharacter != null;
        if (row.LeaderCharacter is { } star)
            face.Show(star);
        tier.SetPvpTierSprite(attack.OpponentRankingGrade);
        name.Text = attack.Nickname;
        level.Text = LevelText.Of(attack.Level);
        (rating.Text, score.Text) = ($"{attack.OpponentElo}P", $"{attack.OpponentScore:N0}");
        song.Show(row.SongBase, row.Chart, attack.Difficulty);

        revenge.Object.Active = !isSettled;
        revenge.SetEnabled(row.Chart != null);
        outcome.Object.Active = isSettled;
        if (attack.WinStatus)
            outcome.Change("check", "GHOSTPVP_DEFENDED".UiLocalize(), Theme.Good);
        else if (attack.RevengeWin)
            outcome.Change("swords", "GHOSTPVP_AVENGED".UiLocalize(), Theme.Pink);
        else
            outcome.Change("close", "GHOSTPVP_LOST_AGAIN".UiLocalize(), Theme.SoftInk);
    }

    protected override void Build()
    {
        face.Grade.Object.Active = false;
        var row = new Row()
            .Spread(Width)
            .Sized(Width, Height)
            .Padded(12, 0, Theme.Cards.Radius, 0)
            .On(plate)
            .With(
                Row(
                    Theme.Gap,
                    new Widget().Sized(Face, Face).With(face),
                    new Column { Width = NameWidth, Gap = 4 }
                        .AlignStart()
                        .With(name, Row(10, tier, rating, level))
                ),
                song,
                score,
                new Widget().Sized(ButtonWidth, ButtonHeight).With(revenge.Then(OnClick), outcome)
            );
        row.Object.Add<Trigger>().Clicked.Add(OnClick);
        row.Object.Add<HeldLook>();
        Object.With(row);
    }
}
