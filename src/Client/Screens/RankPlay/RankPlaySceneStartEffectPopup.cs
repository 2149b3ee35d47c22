using Orrik.Host;

namespace Velmora;

/// <summary>The songs of the week fly past and line up. Then it is over.</summary>
public sealed class RankPlaySceneStartEffectPopup : ContestPopup
{
    const string Fly = "Fly";
    const double Seconds = 1.2;
    const double Step = 0.07;
    const float Cover = 220;
    const float Gap = 24;
    const float Radius = 44;

    readonly Row covers = Row(Gap);
    ClipPlayer clips = null!;

    public override void OnInitialize()
    {
        var ranks = Player.RankPlayManager;
        var fly = new Clip(Fly, Seconds, Repeat.Hold);
        foreach (var (i, day) in ranks.GetSequenceList().Index())
        {
            var picture = new Image
            {
                Width = Cover,
                Height = Cover,
                Radius = Radius,
            };
            var cover = new Shape(Cover, Cover, Theme.Box, Radius) { Shadows = [Theme.Cards.Shadow] }.With(picture);
            if (ranks.GetStageBase(day)?.Song is { } song)
                picture.ApplyAlbumJacketTexture(song);
            covers.With(cover);
            fly.Slide(cover, new(Screen.Width, 0), default, Ease.OutBack, (i * Step, i * Step + 0.4))
                .Turn(cover, -40, 0, Ease.OutBack, (i * Step, i * Step + 0.4));
        }
        clips.Add(fly);
    }

    /// <summary>Also when something cuts the clip short.</summary>
    protected override void OnOpen() => clips.Play(Fly).Ended += _ => Close();

    protected override void Build()
    {
        clips = covers.Object.Add<ClipPlayer>();
        Present(new Shape(Screen.Width, Screen.Height, Theme.Popups.Veil).Covering(), covers);
    }
}
