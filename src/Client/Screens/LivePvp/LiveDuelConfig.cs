using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Base class of the screens before a live duel. They show the player's leader opposite a question mark for the unknown
/// opponent.
/// </summary>
public abstract class LiveDuelConfig : SceneVL2Config
{
    const float FigureOffsetX = 480;
    const float FigureWidth = 620;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float FigureTop = 380;
    const float QuestionMarkSize = 520;
    const float StatusOffsetY = 330;

    readonly Image leader = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Pivot = Pivot.Top,
    };

    protected VL2UserManager Player => SceneVL2!.InitData!.Player;

    protected Label StatusLabel { get; } =
        new()
        {
            Size = Theme.FontSizes.Title,
            Color = SKColors.White,
            Outline = (Theme.Stars.LockColor, 8),
        };

    public override void OnStart()
    {
        base.OnStart();
        VL2AudioPlayer.PlayBGM(eSoundList.BGM_Pvp, VL2MusicChannelType.OutgameBgm1);
        ShowLeader();
    }

    protected void ShowLeader()
    {
        var decks = Player.DeckManager;
        if (decks.GetDeckCharacter(decks.GetDeck().LeaderType)?.CharacterData is { } star)
            CharacterDataExtension.ApplyFullImage(leader, star);
    }

    /// <summary>
    /// Leaves the screen with a message if a connection is lost that the duel needs. It may already have been lost
    /// while the screen was opening.
    /// </summary>
    protected void RequireConnection(LivePVPSession session)
    {
        session.OnDisconnectedCallback = ShowConnectionLost;
        if (!session.Available)
            ShowConnectionLost();
    }

    protected void ShowConnectionLost()
    {
        if (IsAlive)
            WebRequest2.UI.ShowMessage(
                StringAccessor.Popup.GetPopupString("DISCONNECT_NETWORK").Title,
                "LIVEPVP_DISCONNECTED".UiLocalize(),
                closed: LeaveAfterPopups
            );
    }

    /// <summary>Leaves the screen once all popups are closed, because the duel cannot continue.</summary>
    protected void LeaveAfterPopups()
    {
        if (IsAlive)
            Run(WaitAndLeave());

        IEnumerator<object?> WaitAndLeave()
        {
            // Without a popup, leave at once. Otherwise a repeated cancellation would go back a second time.
            while (ScenePopupTrack.Running)
                yield return null;
            OnPressedBackButton();
        }
    }

    protected override void Build() =>
        Object.With(
            new DuelBackground().CoveringWindow(),
            new Spotlight(QuestionMarkSize * 1.3f, Theme.Pink).At(-FigureOffsetX, 0),
            leader.At(-FigureOffsetX, FigureTop),
            new Spotlight(QuestionMarkSize * 1.3f, Theme.Elements.Dance).At(FigureOffsetX, 0),
            new Label("?")
            {
                Size = QuestionMarkSize,
                Color = Theme.White(0xe0),
                Outline = (Theme.Stars.LockColor, 24),
            }.At(FigureOffsetX, 0),
            DuelBackground.CreateVersusLabel(),
            StatusLabel.At(0, -StatusOffsetY),
            new TopFrameComponent("SCENE_LIVE_PVP")
        );
}
