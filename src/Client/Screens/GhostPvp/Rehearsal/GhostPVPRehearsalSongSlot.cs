using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>The poster of a song: once it was played, with a tick, the difficulty and the score.</summary>
public sealed class GhostPVPRehearsalSongSlot : SceneVL2Slot<GhostPvpRehearsalSongData, GhostPVPRehearsalSongSlot>
{
    const float Width = 345;
    const float Height = 620;
    const float Radius = 40;
    const float Inner = Width - 40;
    const float NameSize = 32;
    const float ScoreSize = 44;
    const float ResultUp = 74;
    const float TickSize = 92;
    const float DoneSaturation = 0.6f;

    readonly Image albumTexture = new()
    {
        Width = Width,
        Height = Width,
        Radius = Radius,
        Rounded = Corners.Top,
    };
    readonly Label musicNameLabel = new("-")
    {
        Size = NameSize,
        Color = Theme.Ink,
        MaxWidth = Inner,
    };
    readonly Label artistNameLabel = new("-")
    {
        Size = Theme.Text.Small,
        Color = Theme.SoftInk,
        MaxWidth = Inner,
    };
    readonly Label recordScoreLabel = Text("", ScoreSize);
    readonly Label hint = Text("GHOSTPVP_REHEARSAL_PLAY".UiLocalize(), Theme.Text.Input, Theme.Pink);
    readonly Mark recordDifficultyLabel = new(
        Theme.Marks.ChipSize with
        {
            Left = Theme.Marks.ChipSize.Right,
        },
        Theme.Difficulties.Normal,
        null,
        Text("", Theme.Text.Chip, SKColors.White)
    );
    readonly Shape completedObj = Dot("check", Theme.Good, TickSize).Ringed(new(6, SKColors.White));
    readonly Column recordObj = Column(6);

    public override void OnSetData(GhostPvpRehearsalSongData song)
    {
        (musicNameLabel.Text, artistNameLabel.Text) = ("-", "-");
        if (song.Song is { } known)
        {
            albumTexture.ApplyAlbumJacketTexture(known);
            musicNameLabel.ApplyName(known);
            artistNameLabel.ApplyArtistName(known);
        }
        albumTexture.Saturation = song.Cleared ? DoneSaturation : 1;
        completedObj.Object.Active = recordObj.Object.Active = song.Cleared;
        hint.Object.Active = !song.Cleared && song.Song != null;
        if (!song.Cleared)
            return;
        (recordDifficultyLabel.Text, recordDifficultyLabel.Plate.Fill) = (
            StageDifficultyConverter.ToDescriptionString(song.Difficulty),
            song.Difficulty.Color()
        );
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
                new Shape(Width, Width, Theme.Box, Radius) { Rounded = Corners.Top }
                    .With(new Icon("session", TickSize, Theme.Controls.CheckLine), albumTexture)
                    .At(0, top - Width / 2),
                completedObj.At(0, top - Width),
                Column(4, musicNameLabel, artistNameLabel).At(0, top - Width - 92),
                recordObj.With(recordDifficultyLabel, recordScoreLabel).At(0, ResultUp - top),
                hint.At(0, ResultUp - top)
            );
        Object.Add<Trigger>().Clicked.Add(OnClick);
        Object.Add<VLButtonSoundEffect>().OnClickSoundType = eSoundList.SFX_Com_Btn;
    }
}
