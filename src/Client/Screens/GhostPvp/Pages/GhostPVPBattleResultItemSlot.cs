/*
 * Shows one attack in a row that the list reuses for other attacks. Build arranges the widgets,
 * and OnSetData refills them, so each state must also undo what another attack has left behind.
 * The right end holds the revenge button and the outcome in the same place, and only one of them
 * is active. The row doesn't decide what a click does: it passes it on to the action that the page
 * has set.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Row of an attack on one of the player's records: the opponent, their song and score, and the outcome.
/// </summary>
public sealed class GhostPVPBattleResultItemSlot
    : SceneHostReuseSlot<GhostPvpDefenseListData, GhostPVPBattleResultItemSlot>
{
    public const float Height = Theme.Lists.SongHeight;
    const float Width = GhostPVPSceneConfig.Width - 16;
    const float FaceSize = 98;
    const float FaceRadius = 18;
    const float TierSize = 56;
    const float NameWidth = 300;
    const float ScoreSize = 44;
    const float ButtonWidth = 230;
    const float ButtonHeight = 76;

    readonly Shape background = new() { Radius = Theme.Cards.Radius };
    readonly StarFaceTile face = new(FaceSize, FaceRadius);
    readonly Image tier = Sprite("", TierSize, TierSize);
    readonly Label name = new()
    {
        Size = Theme.FontSizes.Message,
        Color = Theme.TextColor,
        MaxWidth = NameWidth,
    };
    readonly Label level = SmallText("");
    readonly Label rating = Text("", Theme.FontSizes.Tab, Theme.Violet);
    readonly Label score = Text("", ScoreSize);
    readonly SongRow songRow = new(jacketSize: 86, Theme.FontSizes.Input, width: 300);
    readonly VL2ButtonDirection revengeButton = new(
        "GHOSTPVP_TO_REVENGE".UiLocalize(),
        ButtonStyles.Primary,
        ButtonWidth,
        ButtonHeight,
        "swords"
    )
    {
        releaseWhenDragStart = true,
    };
    readonly IconLabel outcome = Chip("check", "", Theme.SuccessColor);

    public override void OnSetData(GhostPvpDefenseListData? row)
    {
        // A row without an attack is left unchanged, so it still has its earlier content.
        if (row?.PvpDefenseListItem is not { } attack)
            return;
        // Either the player's record has won against the attack, or the player has already taken revenge.
        bool isSettled = attack.WinStatus || attack.PlayStatus;
        // The with expression makes a changed copy, so the shared row style stays as it is. Only
        // attacks that still allow a revenge get the other fill.
        background.ApplyStyle(isSettled ? Theme.Lists.Row : Theme.Lists.Row with { Fill = Theme.Missions.Ready.Fill });
        // Hides the face if there is no leader. Otherwise a reused row would show the leader of
        // its previous attack.
        face.Object.Active = row.LeaderCharacter != null;
        if (row.LeaderCharacter is { } star)
            face.Show(star);
        tier.SetPvpTierSprite(attack.OpponentRankingGrade);
        name.Text = attack.Nickname;
        level.Text = LevelText.Format(attack.Level);
        rating.Text = $"{attack.OpponentElo}P";
        score.Text = $"{attack.OpponentScore:N0}";
        songRow.Show(row.SongBase, row.Chart, attack.Difficulty);

        // Button and outcome get opposite states, because they share one place.
        revengeButton.Object.Active = !isSettled;
        // Without a chart the button stays visible but can't be used. This matches the page, which
        // ignores clicks on such rows.
        revengeButton.SetEnabled(row.Chart != null);
        outcome.Object.Active = isSettled;
        // The order decides the text. With WinStatus false, PlayStatus true and RevengeWin false,
        // the player has lost the revenge too and the last branch applies. An open attack also
        // ends there, but its outcome is inactive and so not seen.
        if (attack.WinStatus)
            outcome.SetContent("check", "GHOSTPVP_DEFENDED".UiLocalize(), Theme.SuccessColor);
        else if (attack.RevengeWin)
            outcome.SetContent("swords", "GHOSTPVP_AVENGED".UiLocalize(), Theme.Pink);
        else
            outcome.SetContent("close", "GHOSTPVP_LOST_AGAIN".UiLocalize(), Theme.SecondaryTextColor);
    }

    protected override void Build()
    {
        face.Grade.Object.Active = false;
        // The face and the pair of button and outcome sit in holders of fixed size, so the columns
        // keep their places when one of them is hidden.
        var row = new Row()
            .Spread(Width)
            .Sized(Width, Height)
            .Padded(12, 0, Theme.Cards.Radius, 0)
            .WithBackground(background)
            .With(
                Row(
                    Theme.Gap,
                    new Widget().Sized(FaceSize, FaceSize).With(face),
                    new Column { Width = NameWidth, Gap = 4 }
                        .AlignStart()
                        .With(name, Row(10, tier, rating, level))
                ),
                songRow,
                score,
                new Widget().Sized(ButtonWidth, ButtonHeight).With(revengeButton.OnClick(OnClick), outcome)
            );
        // The whole row reacts like the revenge button, so a click on a settled attack also
        // reaches the page, which then explains why there is no revenge.
        row.Object.Add<Trigger>().Clicked.Add(OnClick);
        row.Object.Add<PressedEffect>();
        Object.With(row);
    }
}
