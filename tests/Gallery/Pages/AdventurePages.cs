using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Pieces of the adventure map: an idle one, a boss who is hit, two that share a cell, and some that are hit, disappear
/// and flee.
/// </summary>
sealed class AdventurePiecePage : Page
{
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 3;

    protected override void Build()
    {
        Action<AdventurePiece>[] actions =
        [
            static _ => { },
            static piece => piece.UpdateHp(100, 60, 100, null),
            static piece => piece.SetCharPosition(AdventurePiece.CharacterPos.LEFT, ani: false),
            static piece => piece.SetCharPosition(AdventurePiece.CharacterPos.RIGHT, ani: false),
            static piece => piece.PlayHPAnimation(),
            static piece => piece.Hide(showEffect: true, null),
            static piece => piece.RunAway(showEffect: true, null),
        ];
        int[] stars = [1, 146, 1, 146, 135, 135, 220];
        float[] positions = [-800, -540, -260, -260, 40, 320, 580];
        for (int i = 0; i < stars.Length; i++)
        {
            bool isBoss = stars[i] != 1;
            var piece = new AdventurePiece(i) { BossStageId = isBoss ? i : 0 };
            this.With(piece.At(positions[i], -100));
            piece.InitData(CharacterDataFactory.Create(stars[i], game.Tables)!, showShadow: true);
            if (isBoss)
                piece.UpdateHp(60, 100);
            piece.Show(showEffect: false, null);
            actions[i](piece);
        }
    }

    protected override void Destroyed() => game.Dispose();
}

/// <summary>The adventure season that the sample account has begun.</summary>
static class SampleSeason
{
    const int Season = 1;

    /// <summary>
    /// Loads the map and the records of the season, as its screen does, and marks the lesson about adventures as
    /// completed.
    /// </summary>
    public static void Enter()
    {
        var tables = VL2Util.tableDataManager!;
        var player = VL2Util.userDataManager!;
        player.AdventureManager.SetCurrentSeason(Season);
        var loading = tables.AdventureManager.CR_LoadSeasonMap(Season);
        while (loading.MoveNext()) { }
        new WebRequest2().getAdventureRecordList(Season).Request();
        GameStateManager.Instance.GetState<OutGameTutorialHolder>().SceneIdBool[GameDefine.ENUM_SCENE_ADVENTURE_MAIN] =
            true;
    }
}

/// <summary>The list of all seasons.</summary>
sealed class AdventureSeasonsPage() : ScenePage(GameDefine.ENUM_SCENE_ADVENTURE_SELECT);

/// <summary>The map of the season, with the player's star and two rivals.</summary>
sealed class AdventureMapPage() : ScenePage(GameDefine.ENUM_SCENE_ADVENTURE_MAIN)
{
    protected internal override double SecondsBeforeScreenshot => 4;

    protected override void Started()
    {
        SampleSeason.Enter();
        base.Started();
    }
}

/// <summary>The popup before a stage, with the rival who occupies it.</summary>
sealed class AdventureStartPage() : PopupPage(nameof(AdventureStartPopup), static () => CreateParam(101))
{
    internal static AdventureStartPopupParam CreateParam(int stage)
    {
        SampleSeason.Enter();
        return new() { StageId = stage, StartEvent = static (_, _) => { } };
    }
}

/// <summary>The popup before a stage that the player has already cleared with all stars.</summary>
sealed class AdventureClearedPage()
    : PopupPage(nameof(AdventureStartPopup), static () => AdventureStartPage.CreateParam(4));

/// <summary>The player's progress in the season.</summary>
sealed class AdventureStatusPage() : PopupPage(nameof(AdventureStatusPopup), static () => EnterSeason())
{
    protected internal override double SecondsBeforeScreenshot => 3;

    /// <summary>Loads the season for a popup that has no param.</summary>
    internal static PopupParam? EnterSeason()
    {
        SampleSeason.Enter();
        return null;
    }
}

/// <summary>The help for adventures.</summary>
sealed class AdventureHelpPage()
    : PopupPage(nameof(AdventureHelpPopup), static () => AdventureStatusPage.EnterSeason());

/// <summary>The animation after the legend is defeated.</summary>
sealed class AdventureBossClearPage()
    : PopupPage(nameof(AdventureBossClearPopup), static () => AdventureStatusPage.EnterSeason());

/// <summary>The rewards of a quick clear.</summary>
sealed class AdventureStageClearPage()
    : PopupPage(
        nameof(AdventureStageClearPopup),
        static () =>
            new AdventureStageClearPopupParam
            {
                rewards = [new(RewardType.RT_ASSET, 2, 700), new(RewardType.RT_ITEM, 11, 1)],
            }
    );

/// <summary>The offer of new attempts at a stage.</summary>
sealed class AdventureResetPage()
    : PopupPage(
        nameof(AdventureChallengeResetPopup),
        static () =>
        {
            SampleSeason.Enter();
            return new AdventureChallengeResetPopupParam { StageId = 4 };
        }
    );

/// <summary>The exchange of tickets for action points.</summary>
sealed class AdventureTradePage() : PopupPage(nameof(ActionPointExchangePopup));

/// <summary>Arrows at the edges of the map that point at two rivals outside of it.</summary>
sealed class AdventureArrowsPage : Page
{
    protected override void Build()
    {
        var right = new AdventurePiece(1).At(1300, 100);
        var corner = new AdventurePiece(2).At(-1200, 700);
        var arrows = new AdventureArrowMap().Sized(1600, 800);
        this.With(new Shape(1680, 880, Theme.LightNight, Theme.Cards.LargeRadius), right, corner, arrows);
        arrows.Initialize([right, corner]);
    }
}
