using Orrik.Host;

namespace Velmora;

/// <summary>
/// Both leaders come in from their sides before a duel, and face each other. It closes with the end of its clip, and in
/// no other way.
/// </summary>
public sealed class GhostPVPIngameIntroPopup : ContestPopup
{
    const string Versus = "Versus";
    const double Seconds = 2;
    const double LongestWait = 1;
    const float Aside = 480;
    const float FigureWidth = 700;
    const float FigureHeight = FigureWidth * 1278 / 568;
    const float FigureTop = 470;
    const float ShadowShift = 70;
    const float ShadowAlpha = 0.3f;
    const float LightReach = 760;

    readonly Image myLeaderTexture = Figure(1);
    readonly Image myLeaderTextureShadow = Figure(ShadowAlpha);
    readonly Image opponentLeaderTexture = Figure(1);
    readonly Image opponentLeaderTextureShadow = Figure(ShadowAlpha);
    ClipPlayer ani = null!;

    public override void OnInitialize()
    {
        CloseableByBackButton = false;
        var duel = Told<GhostPVPIngameIntroPopupParam>();
        Show(duel.MyLeaderCharacter, myLeaderTexture, myLeaderTextureShadow);
        Show(duel.OpponentLeaderCharacter, opponentLeaderTexture, opponentLeaderTextureShadow);

        static void Show(CharacterData? leader, params ReadOnlySpan<Image> pictures)
        {
            foreach (var picture in pictures)
                if (leader != null)
                    CharacterDataExtension.ApplyFullImage(picture, leader);
        }
    }

    protected override void OnOpen() => Run(Begin());

    /// <summary>
    /// The clip waits a moment for the pictures. It closes the popup also when something cuts it short: the play waits
    /// for that.
    /// </summary>
    IEnumerator<object?> Begin()
    {
        for (double end = Clock.Time + LongestWait; Clock.Time < end && !OnDemandTextureLoader.Instance.IsIdle; )
            yield return null;
        ani.Play(Versus).Ended += _ => Close();
    }

    protected override void Build()
    {
        var mine = Side(-1, myLeaderTexture, myLeaderTextureShadow);
        var theirs = Side(1, opponentLeaderTexture, opponentLeaderTextureShadow);
        var versus = DuelGround.Versus();
        versus.Size *= 2;
        var show = new Widget().With(mine, theirs, versus);
        ani = show.Object.Add<ClipPlayer>();
        ani.Add(
            new Clip(Versus, Seconds, Repeat.Hold)
                .Slide(mine, new(-Screen.Width, 0), new(-24, 0), Ease.OutCubic, (0.1, 0.5))
                .Slide(mine, new(-24, 0), default, Ease.Linear, (0.5, Seconds))
                .Slide(theirs, new(Screen.Width, 0), new(24, 0), Ease.OutCubic, (0.1, 0.5))
                .Slide(theirs, new(24, 0), default, Ease.Linear, (0.5, Seconds))
                .Fade(versus, 0, 1, Ease.OutQuad, (0.55, 0.65))
                .Scale(versus, 4, 1, Ease.OutBounce, (0.55, 0.95))
                .At(0.75, static () => VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade))
        );
        ani.SnapToStart(Versus);
        Present(new DuelGround().Covering(), show);
    }

    static Widget Side(int side, Image leader, Image shadow)
    {
        foreach (var figure in (ReadOnlySpan<Image>)[leader, shadow])
            figure.MirroredSideways = side > 0;
        var light = new Spotlight(LightReach, side < 0 ? Theme.Pink : Theme.Elements.Dance);
        return new Widget().With(
            light.At(side * Aside, 0),
            shadow.At(side * (Aside + ShadowShift), FigureTop),
            leader.At(side * Aside, FigureTop)
        );
    }

    static Image Figure(float alpha) =>
        new()
        {
            Width = FigureWidth,
            Height = FigureHeight,
            Pivot = Pivot.Top,
            Alpha = alpha,
        };
}
