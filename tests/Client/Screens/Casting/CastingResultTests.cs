using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests the popup that presents new stars after a casting.</summary>
public sealed class CastingResultTests : IDisposable
{
    readonly PopupGame game = new();
    readonly List<int> shownIndexes = [];

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The stars of the highest grade are at the indexes 3 and 7. The one at index 1 is on the stage when the player
    /// skips all.
    /// </summary>
    [Fact]
    public void The_best_stars_are_shown_even_if_all_are_skipped()
    {
        var popup = Show(3, 4, 3, 5, 2, 1, 4, 5, 3, 2);
        SkipFilm(popup);
        RunUntil(popup, static popup => popup.ShownStar == GetStars(popup)[1]);
        popup.OnClickAllSkip();
        RunUntil(
            popup,
            static popup =>
            {
                popup.OnClickSkip(); // Skips the comments of the best stars, which otherwise wait for a click.
                return popup.IsOver;
            }
        );

        Assert.Equal([0, 1, 3, 7], shownIndexes);
        game.Advance(2);
        Assert.Equal(10, popup.Object.FindAllInChildren<ReuseCharacterSlot>().Count);
        var managerDialog = popup.Object.FindInChildren<ManagerDialog>()!;
        game.Touch(managerDialog);
        Assert.False(managerDialog.Object.Active);
        var overview = popup.Object.FindInChildren<CastingResult>()!;
        overview.OnClickComplete();
        overview.OnClickComplete();
        game.Advance(1);
        Assert.False(popup.IsAlive);
    }

    /// <summary>Several clicks within one frame must not skip more than one step.</summary>
    [Fact]
    public void Two_clicks_in_one_frame_skip_only_one_step()
    {
        var popup = Show(3, 4);
        SkipFilm(popup);
        SkipFilm(popup);
        RunUntil(popup, static popup => popup.ShownStar != null);
        game.Advance(0.2);
        Assert.Equal([0], shownIndexes);
        RunUntil(popup, static popup => popup.IsOver);
        Assert.Equal([0, 1], shownIndexes);
        Assert.Equal(1, Assert.Single(popup.Object.FindAllInChildren<CastingStage>()).Alpha);
        game.PressBack(); // There is no overview of two stars, so the back key closes the popup.
        game.Advance(1);
        Assert.False(popup.IsAlive);
    }

    /// <summary>An empty stage would be visible behind the overview while the film fades out.</summary>
    [Fact]
    public void The_stage_stays_hidden_if_all_stars_are_skipped_during_the_film()
    {
        var popup = Create(3, 4, 3);
        popup.OnClickAllSkip();
        BootedGame.Track.CloseAll(atOnce: true);
        BootedGame.Track.Show(popup);
        bool wasStageVisible = false;
        RunUntil(
            popup,
            popup =>
            {
                wasStageVisible |= popup.Object.FindInChildren<CastingStage>() != null;
                return popup.IsOver;
            }
        );
        Assert.False(wasStageVisible);
    }

    /// <summary>The star stays until the player clicks. Closing her details also closes the popup.</summary>
    [Fact]
    public void Rare_stars_wait_for_a_click()
    {
        var popup = Show(5);
        SkipFilm(popup);
        RunUntil(popup, static popup => popup.ShownStar != null);
        game.Advance(5);
        Assert.False(popup.IsOver);
        game.PressBack();
        RunUntil(popup, static popup => popup.IsOver);

        game.Advance(0.5);
        popup
            .Object.FindAllInChildren<VL2ButtonDirection>()
            .Single(static button => button.IconName == "info")
            .OnClickTrigger();
        game.Advance(1);
        Assert.IsType<StarDetailInfoPopup>(popup.NestedTrack.Current);
        game.PressBack();
        game.Advance(1);
        Assert.False(popup.IsAlive);
    }

    /// <summary>Without any resources, the film can't be played.</summary>
    [Fact]
    public void Stars_appear_at_once_if_the_film_is_missing()
    {
        var resources = Platform.Resources;
        Platform.Resources = new MemoryResources();
        try
        {
            var popup = Show(3);
            RunUntil(popup, static popup => popup.IsOver);
            Assert.Equal([0], shownIndexes);
        }
        finally
        {
            Platform.Resources = resources;
        }
    }

    NewCastingResultPopup Show(params int[] grades) => game.Show(Create(grades));

    /// <summary>Creates the popup for new stars of these grades.</summary>
    static NewCastingResultPopup Create(params int[] grades)
    {
        var player = VL2Util.userDataManager!;
        var popup = Popup.CreatePopup<NewCastingResultPopup>();
        popup.Initialize(
            new NewCastingResultPopupParam
            {
                CharInvenIdList =
                [
                    .. grades.Select(grade => player.CharacterManager.GetDummyGradeCharacterData(1, grade)),
                ],
            }
        );
        return popup;
    }

    /// <summary>Skips the film, unless it ended while the popup was still loading images.</summary>
    static void SkipFilm(NewCastingResultPopup popup)
    {
        if (popup.ShownStar == null)
            popup.OnClickSkip();
    }

    static IReadOnlyList<CharacterData> GetStars(NewCastingResultPopup popup) =>
        ((NewCastingResultPopupInitData)popup.InitData!).Param.CharInvenIdList;

    /// <summary>Runs the popup until a condition holds, and records the indexes of the stars that appear.</summary>
    void RunUntil(NewCastingResultPopup popup, Func<NewCastingResultPopup, bool> condition) =>
        game.Await(() =>
        {
            if (popup.ShownStar is { } star)
            {
                int index = GetStars(popup).Index().First(entry => entry.Item == star).Index;
                if (!shownIndexes.Contains(index))
                    shownIndexes.Add(index);
            }
            return condition(popup);
        });
}
