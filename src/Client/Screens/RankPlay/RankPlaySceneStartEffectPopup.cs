using Orrik.Host;

namespace Velmora;

/// <summary>
/// Opening animation of rank play, in which the songs of the week fly in. The popup closes afterwards.
/// </summary>
public sealed class RankPlaySceneStartEffectPopup : ContestPopup
{
    const string Fly = "Fly";
    const double AnimationSeconds = 1.2;
    const double IntervalSeconds = 0.07;
    const float CoverSize = 220;
    const float Gap = 24;
    const float Radius = 44;

    readonly Row covers = Row(Gap);
    AnimationPlayer clips = null!;

    public override void OnInitialize()
    {
        var ranks = Player.RankPlayManager;
        var fly = new Clip(Fly, AnimationSeconds, Repeat.Hold);
        foreach (var (i, day) in ranks.GetSequenceList().Index())
        {
            var jacket = new Image
            {
                Width = CoverSize,
                Height = CoverSize,
                Radius = Radius,
            };
            var cover = new Shape(CoverSize, CoverSize, Theme.BoxColor, Radius) { Shadows = [Theme.Cards.Shadow] }.With(
                jacket
            );
            if (ranks.GetStageBase(day)?.Song is { } song)
                jacket.ApplyAlbumJacketTexture(song);
            covers.With(cover);
            var period = (i * IntervalSeconds, i * IntervalSeconds + 0.4);
            fly.Slide(cover, new(Screen.Width, 0), default, Ease.OutBack, period)
                .Rotate(cover, -40, 0, Ease.OutBack, period);
        }
        clips.Add(fly);
    }

    // The popup also closes if the animation is stopped early.
    protected override void OnOpen() => clips.Play(Fly).Ended += _ => Close();

    protected override void Build()
    {
        clips = covers.Object.Add<AnimationPlayer>();
        SetOverlayContent(new Shape(Screen.Width, Screen.Height, Theme.Popups.OverlayColor).CoveringWindow(), covers);
    }
}
