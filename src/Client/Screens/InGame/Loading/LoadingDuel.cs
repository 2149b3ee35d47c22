/*
 * Presents the two decks of a duel and animates them in. Build places the frames inside content
 * and keeps content inactive; Show fills the frames from the player's managers, activates content
 * and starts the tweens. The decks arrive together, and then the versus label drops in between
 * them.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Background of the loading screen of a duel. The decks of both players slide in from the sides.</summary>
public sealed class LoadingDuel : Component
{
    const float DeckY = 112;
    const float FloorHeight = 400;
    const double StartDelaySeconds = 0.3;
    const double SlideSeconds = 0.45;
    const double DropSeconds = 0.25;

    /// <summary>The lower edge fades to night, so that the tip in front of it is readable everywhere.</summary>
    static readonly Gradient floorGradient = new(
        180,
        (0, Theme.Night.WithAlpha(0)),
        (0.5f, Theme.Night.WithAlpha(0xe0))
    );

    readonly UserPVPDeckFrame mine = new(isLeft: true);
    readonly UserPVPDeckFrame theirs = new();
    readonly Label versus = DuelBackground.CreateVersusLabel();
    readonly Widget content = new();

    /// <summary>Shows the player's deck and the deck of the opponent that they have selected.</summary>
    public void Show(VL2UserManager player)
    {
        var duels = player.GhostPVPManager;
        // Without a ranking, the grade and the Elo are passed as 0.
        var ranking = duels.GetMyRankingInfo();
        mine.InitializePVPUser(
            player.User.Asset.NickName,
            player.User.Level,
            ranking?.RankingGrade ?? 0,
            ranking?.Elo ?? 0,
            userScore: 0,
            userDeckPower: 0
        );
        mine.InitializeDeck(player.CharacterManager, player.DeckManager.GetUserDeckInfo());
        // Without a selected match, this leaves the opponent's name and figures untouched, but the
        // deck below is still filled.
        if (duels.GetSelectedMatchItem() is { } match)
            theirs.InitializePVPUser(
                match.Nickname,
                match.Level,
                match.OpponentRankingGrade,
                match.OpponentElo,
                match.OpponentScore,
                userDeckPower: 0
            );
        theirs.InitializeDeck(player.CharacterManager, duels.GetOpponentDeck());

        content.Object.Active = true;
        // Each deck starts half the visible width away from its resting place, toward its own
        // side: negative for the left, positive for the right.
        Slide(mine, -Screen.VisibleWidth / 2);
        Slide(theirs, Screen.VisibleWidth / 2);
        // Starts when the decks have arrived, at 0.3 + 0.45 = 0.75 s, and shrinks from four times
        // the size to normal by 1 s.
        versus
            .Object.GetOrAdd<ScaleTween>()
            .Play(new(4), new(1), DropSeconds, StartDelaySeconds + SlideSeconds, Ease.InCubic);
        versus.Object.GetOrAdd<AlphaTween>().Play(0, 1, DropSeconds, StartDelaySeconds + SlideSeconds);

        static void Slide(UserPVPDeckFrame deck, float from) =>
            deck
                .Object.GetOrAdd<PositionTween>()
                .Play(new(from, 0, 0), default, SlideSeconds, StartDelaySeconds, Ease.OutCubic);
    }

    protected override void Build()
    {
        // Puts the outer edge of a deck Theme.Margin inside the screen, as side + Width / 2 is
        // Screen.Width / 2 - Theme.Margin. The outer widgets hold this place, because the tweens
        // move the decks themselves to zero within them.
        float side = (Screen.Width - UserPVPDeckFrame.Width) / 2 - Theme.Margin;
        content.Object.Active = false;
        Object.With(
            new DuelBackground().CoveringWindow(),
            new Shape(0, FloorHeight, floorGradient).Anchored(left: 0, right: 0, bottom: 0),
            content.With(
                new Widget().At(-side, DeckY).With(mine),
                new Widget().At(side, DeckY).With(theirs),
                versus.At(0, DeckY)
            )
        );
    }
}
