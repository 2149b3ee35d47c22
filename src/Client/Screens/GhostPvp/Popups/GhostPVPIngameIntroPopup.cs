/*
 * Plays the short scene in which both leaders slide in and meet before a duel. Build creates the
 * two sides and the clip, OnInitialize fills the images, and OnOpen starts a coroutine that waits
 * for the textures and then plays the clip. Its end notifies the caller and closes the popup. The
 * images are fields because OnInitialize and Build both work on them.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Animation before a duel, in which the leaders of both players appear from the sides. The popup closes when the
/// animation ends, and the player cannot close it.
/// </summary>
public sealed class GhostPVPIngameIntroPopup : ContestPopup
{
    const string Versus = "Versus";
    const double AnimationSeconds = 2;
    /// <summary>
    /// Limits the wait for textures, so a slow download can't hold up the duel for longer.
    /// </summary>
    const double MaxWaitSeconds = 1;
    const float FigureOffsetX = 480;
    const float FigureWidth = 700;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float FigureTop = 470;
    const float ShadowOffsetX = 70;
    const float ShadowAlpha = 0.3f;
    const float LightRadius = 760;

    readonly Image myLeaderTexture = CreateFigure(1);
    readonly Image myLeaderTextureShadow = CreateFigure(ShadowAlpha);
    readonly Image opponentLeaderTexture = CreateFigure(1);
    readonly Image opponentLeaderTextureShadow = CreateFigure(ShadowAlpha);
    AnimationPlayer ani = null!;

    public override void OnInitialize()
    {
        CloseableByBackButton = false;
        var duel = GetParam<GhostPVPIngameIntroPopupParam>();
        Show(duel.MyLeaderCharacter, myLeaderTexture, myLeaderTextureShadow);
        Show(duel.OpponentLeaderCharacter, opponentLeaderTexture, opponentLeaderTextureShadow);

        static void Show(CharacterData? leader, params ReadOnlySpan<Image> images)
        {
            // With an empty slot the images get no texture, and the animation still runs with the
            // other side.
            if (leader == null)
                return;
            foreach (var image in images)
                CharacterDataExtension.ApplyFullImage(image, leader);
        }
    }

    protected override void OnOpen() => Run(PlayWhenLoaded());

    /// <summary>
    /// Plays the animation as soon as the images are loaded, but after one second at the latest. The popup also closes
    /// if the animation is stopped early, because the play waits for it.
    /// </summary>
    IEnumerator<object?> PlayWhenLoaded()
    {
        // If the clock shows 10 now, the clip starts at about 11 at the latest. If the loader is
        // already idle, the loop ends at once and nothing is delayed.
        double latestStart = Clock.Time + MaxWaitSeconds;
        while (Clock.Time < latestStart && !OnDemandTextureLoader.Instance.IsIdle)
            yield return null;
        ani.Play(Versus).Ended += _ =>
        {
            // Called before Close, so the caller can prepare what comes next while the popup still
            // hides it.
            GetParam<GhostPVPIngameIntroPopupParam>().AnimationEnded?.Invoke();
            Close();
        };
    }

    protected override void Build()
    {
        var mine = CreateSide(-1, myLeaderTexture, myLeaderTextureShadow);
        var theirs = CreateSide(1, opponentLeaderTexture, opponentLeaderTextureShadow);
        var versus = DuelBackground.CreateVersusLabel();
        versus.Size *= 2;
        var content = new Widget().With(mine, theirs, versus);
        ani = content.Object.Add<AnimationPlayer>();
        // The sides rush in from 0.1 to 0.5 seconds and stop 24 units short of their places, then
        // drift over that rest in the remaining 1.5 seconds. The label follows once they have
        // arrived: it fades in from 0.55 and shrinks from four times its size until 0.95, with the
        // sound at 0.75 in between.
        ani.Add(
            new Clip(Versus, AnimationSeconds, Repeat.Hold)
                .Slide(mine, new(-Screen.Width, 0), new(-24, 0), Ease.OutCubic, (0.1, 0.5))
                .Slide(mine, new(-24, 0), default, Ease.Linear, (0.5, AnimationSeconds))
                .Slide(theirs, new(Screen.Width, 0), new(24, 0), Ease.OutCubic, (0.1, 0.5))
                .Slide(theirs, new(24, 0), default, Ease.Linear, (0.5, AnimationSeconds))
                .Fade(versus, 0, 1, Ease.OutQuad, (0.55, 0.65))
                .Scale(versus, 4, 1, Ease.OutBounce, (0.55, 0.95))
                .At(0.75, static () => VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade))
        );
        // Applies the first pose right away. Without it, the sides and the label would stand in
        // their final places while the popup waits for the textures.
        ani.SnapToStart(Versus);
        SetOverlayContent(new DuelBackground().CoveringWindow(), content);
    }

    /// <summary>
    /// The side is -1 for the left and 1 for the right, and it serves as the sign of the offsets.
    /// The left leader is at -480 with the shadow at -550, the right one at 480 and 550, so the
    /// shadow is always 70 further out.
    /// </summary>
    static Widget CreateSide(int side, Image leader, Image shadow)
    {
        // Only the right side is mirrored, and its shadow with it, so that the two still match.
        leader.FlipX = side > 0;
        shadow.FlipX = side > 0;
        var light = new Spotlight(LightRadius, side < 0 ? Theme.Pink : Theme.Elements.Dance);
        return new Widget().With(
            light.At(side * FigureOffsetX, 0),
            shadow.At(side * (FigureOffsetX + ShadowOffsetX), FigureTop),
            leader.At(side * FigureOffsetX, FigureTop)
        );
    }

    static Image CreateFigure(float alpha) =>
        new()
        {
            Width = FigureWidth,
            Height = FigureHeight,
            Pivot = Pivot.Top,
            Alpha = alpha,
        };
}
