using Orrik.Host;

namespace Velmora;

/// <summary>The songs of the week fly past and line up. Then it is over.</summary>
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
            fly.Slide(
                    cover,
                    new(Screen.Width, 0),
                    default,
                    Ease.OutBack,
                    (i * IntervalSeconds, i * IntervalSeconds + 0.4)
                )
                .Rotate(cover, -40, 0, Ease.OutBack, (i * IntervalSeconds, i * IntervalSeconds + 0.4));
        }
        clips.Add(fly);
    }

    /// <summary>Also when something cuts the clip short.</summary>
    protected override void OnOpen() => clips.Play(Fly).Ended += _ => Close();

    protected override void Build()
    {
        clips = covers.Object.Add<AnimationPlayer>();
        SetOverlayContent(new Shape(Screen.Width, Screen.Height, Theme.Popups.OverlayColor).CoveringWindow(), covers);
    }
}
