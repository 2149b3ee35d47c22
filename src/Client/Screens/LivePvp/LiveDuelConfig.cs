using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Before a live duel: the player's leader stands against somebody whom nobody knows yet.</summary>
public abstract class LiveDuelConfig : SceneVL2Config
{
    const float FigureOffsetX = 480;
    const float FigureWidth = 620;
    const float FigureHeight = FigureWidth * 1278 / 568;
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

    /// <summary>What is going on.</summary>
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
        if (
            Player.DeckManager.GetDeck() is var decks
            && Player.DeckManager.GetDeckCharacter(decks.LeaderType)?.CharacterData is { } star
        )
            CharacterDataExtension.ApplyFullImage(leader, star);
    }

    /// <summary>Without this connection nothing comes of the duel. It may have gone while the screen opened.</summary>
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

    /// <summary>Nothing can come of this duel any more; what tells so closes first.</summary>
    protected void LeaveAfterPopups()
    {
        if (IsAlive)
            Run(WaitAndLeave());

        IEnumerator<object?> WaitAndLeave()
        {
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
