using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Card of a rehearsal song. After the song was played, the card shows a check mark, the difficulty and the score.
/// </summary>
public sealed class GhostPVPRehearsalSongSlot : SceneVL2Slot<GhostPvpRehearsalSongData, GhostPVPRehearsalSongSlot>
{
    const float Width = 345;
    const float Height = 620;
    const float Radius = 40;
    const float InnerWidth = Width - 40;
    const float NameSize = 32;
    const float ScoreSize = 44;
    const float ResultOffsetY = 74;
    const float CheckSize = 92;
    const float ClearedSaturation = 0.6f;

    readonly Image albumTexture = new()
    {
        Width = Width,
        Height = Width,
        Radius = Radius,
        RoundedCorners = Corners.Top,
    };
    readonly Label musicNameLabel = new("-")
    {
        Size = NameSize,
        Color = Theme.TextColor,
        MaxWidth = InnerWidth,
    };
    readonly Label artistNameLabel = new("-")
    {
        Size = Theme.FontSizes.Small,
        Color = Theme.SecondaryTextColor,
        MaxWidth = InnerWidth,
    };
    readonly Label recordScoreLabel = Text("", ScoreSize);
    readonly Label hint = Text("GHOSTPVP_REHEARSAL_PLAY".UiLocalize(), Theme.FontSizes.Input, Theme.TextColors.Pink);
    readonly IconLabel recordDifficultyLabel = new(
        Theme.BadgeStyles.TextChipSize,
        Theme.Difficulties.Normal,
        null,
        Text("", Theme.FontSizes.Chip, SKColors.White)
    );
    readonly Shape completedObj = RoundIcon("check", Theme.SuccessColor, CheckSize).WithBorder(new(6, SKColors.White));
    readonly Column recordObj = Column(6);

    public override void OnSetData(GhostPvpRehearsalSongData song)
    {
        musicNameLabel.Text = "-";
        artistNameLabel.Text = "-";
        if (song.Song is { } songBase)
        {
            albumTexture.ApplyAlbumJacketTexture(songBase);
            musicNameLabel.ApplyName(songBase);
            artistNameLabel.ApplyArtistName(songBase);
        }
        albumTexture.Saturation = song.Cleared ? ClearedSaturation : 1;
        completedObj.Object.Active = recordObj.Object.Active = song.Cleared;
        hint.Object.Active = !song.Cleared && song.Song != null;
        if (!song.Cleared)
            return;
        recordDifficultyLabel.Text = StageDifficultyConverter.ToDescriptionString(song.Difficulty);
        recordDifficultyLabel.SetPlateColor(song.Difficulty.GetColor());
        recordScoreLabel.Text = $"{song.Score:N0}";
    }

    protected override void Build()
    {
        const float top = Height / 2;
        completedObj.Object.Active = recordObj.Object.Active = hint.Object.Active = false;
        Object
            .Add<Widget>()
            .Sized(Width, Height)
            .With(
                new Shape(Width, Height, SKColors.White, Radius) { Shadows = [Theme.Cards.Shadow] },
                new Shape(Width, Width, Theme.BoxColor, Radius) { RoundedCorners = Corners.Top }
                    .With(new Icon("session", CheckSize, Theme.Controls.CheckboxBorderColor), albumTexture)
                    .At(0, top - Width / 2),
                completedObj.At(0, top - Width),
                Column(4, musicNameLabel, artistNameLabel).At(0, top - Width - 92),
                recordObj.With(recordDifficultyLabel, recordScoreLabel).At(0, ResultOffsetY - top),
                hint.At(0, ResultOffsetY - top)
            );
        Object.Add<Trigger>().Clicked.Add(OnClick);
        Object.Add<VLButtonSoundEffect>().OnClickSoundType = eSoundList.SFX_Com_Btn;
    }
}
