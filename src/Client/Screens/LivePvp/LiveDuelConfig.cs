using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Before a live duel: the player's leader stands against somebody whom nobody knows yet.</summary>
public abstract class LiveDuelConfig : SceneVL2Config
{
    const float Aside = 480;
    const float FigureWidth = 620;
    const float FigureHeight = FigureWidth * 1278 / 568;
    const float FigureTop = 380;
    const float QuestionSize = 520;
    const float WordsDown = 330;

    readonly Image leader = new()
    {
        Width = FigureWidth,
        Height = FigureHeight,
        Pivot = Pivot.Top,
    };

    protected VL2UserManager Player => SceneVL2!.InitData!.Player;

    /// <summary>What is going on.</summary>
    protected Label Words { get; } =
        new()
        {
            Size = Theme.Text.Title,
            Color = SKColors.White,
            Outline = (Theme.Stars.Lock, 8),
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
            Player.DeckManager.GetDeck() is var deck
            && Player.DeckManager.GetDeckCharacter(deck.LeaderType)?.CharacterData is { } star
        )
            CharacterDataExtension.ApplyFullImage(leader, star);
    }

    /// <summary>Without this connection nothing comes of the duel. It may have gone while the screen opened.</summary>
    protected void Need(LivePVPSession session)
    {
        session.OnDisconnectedCallback = TellLost;
        if (!session.Available)
            TellLost();
    }

    protected void TellLost()
    {
        if (Alive)
            WebRequest2.Front.ShowMessage(
                StringAccessor.Popup.GetPopupString("DISCONNECT_NETWORK").Title,
                "LIVEPVP_DISCONNECTED".UiLocalize(),
                closed: LeaveOnceRead
            );
    }

    /// <summary>Nothing can come of this duel any more; what tells so closes first.</summary>
    protected void LeaveOnceRead()
    {
        if (Alive)
            Run(Wait());

        IEnumerator<object?> Wait()
        {
            while (ScenePopupTrack.Running)
                yield return null;
            OnPressedBackButton();
        }
    }

    protected override void Build() =>
        Object.With(
            new DuelGround().Covering(),
            new Spotlight(QuestionSize * 1.3f, Theme.Pink).At(-Aside, 0),
            leader.At(-Aside, FigureTop),
            new Spotlight(QuestionSize * 1.3f, Theme.Elements.Dance).At(Aside, 0),
            new Label("?")
            {
                Size = QuestionSize,
                Color = Theme.White(0xe0),
                Outline = (Theme.Stars.Lock, 24),
            }.At(Aside, 0),
            DuelGround.Versus(),
            Words.At(0, -WordsDown),
            new TopFrameComponent("SCENE_LIVE_PVP")
        );
}
