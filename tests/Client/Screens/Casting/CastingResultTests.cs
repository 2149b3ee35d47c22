using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Who steps on stage after a casting, and how it ends.</summary>
public sealed class CastingResultTests : IDisposable
{
    readonly PopupGame game = new();
    readonly List<string> seen = [];

    public void Dispose() => game.Dispose();

    /// <summary>The best are at places 3 and 7. Whoever stands there when all are skipped is still seen.</summary>
    [Fact]
    public void Only_the_best_step_forward_when_all_are_skipped()
    {
        var popup = Show(3, 4, 3, 5, 2, 1, 4, 5, 3, 2);
        SkipFilm(popup);
        Watch(popup, static popup => popup.Shown == Stars(popup)[1]);
        popup.OnClickAllSkip();
        Watch(
            popup,
            static popup =>
            {
                popup.OnClickSkip(); // the best still have something to say
                return popup.IsOver;
            }
        );

        Assert.Equal([0, 1, 3, 7], seen.Select(int.Parse));
        game.Pass(2);
        Assert.Equal(10, popup.Object.AllBelow<ReuseCharacterSlot>().Count);
        var words = popup.Object.Below<ManagerDialog>()!;
        game.Touch(words);
        Assert.False(words.Object.Active);
        var grid = popup.Object.Below<CastingResult>()!;
        grid.OnClickComplete();
        grid.OnClickComplete();
        game.Pass(1);
        Assert.False(popup.Alive);
    }

    /// <summary>A touch leads on by one step, however often it comes in one frame.</summary>
    [Fact]
    public void Two_skips_in_one_frame_are_one()
    {
        var popup = Show(3, 4);
        SkipFilm(popup);
        SkipFilm(popup);
        Watch(popup, static popup => popup.Shown != null);
        game.Pass(0.2);
        Assert.Equal(["0"], seen);
        Watch(popup, static popup => popup.IsOver);
        Assert.Equal(["0", "1"], seen);
        game.PressBack(); // two have no page of their own, but a way out
        game.Pass(1);
        Assert.False(popup.Alive);
    }

    /// <summary>She waits for a touch, and while somebody reads about her.</summary>
    [Fact]
    public void Who_is_rare_speaks_and_waits()
    {
        var popup = Show(5);
        SkipFilm(popup);
        Watch(popup, static popup => popup.Shown != null);
        game.Pass(5);
        Assert.False(popup.IsOver);
        game.PressBack();
        Watch(popup, static popup => popup.IsOver);

        game.Pass(0.5);
        popup.Object.AllBelow<VL2ButtonDirection>().Single(static button => button.IconName == "info").OnClickTrigger();
        game.Pass(1);
        Assert.IsType<StarDetailInfoPopup>(popup.NestedTrack.Current);
        game.PressBack();
        game.Pass(1);
        Assert.False(popup.Alive);
    }

    /// <summary>What can't be played is over at once.</summary>
    [Fact]
    public void Without_a_film_she_comes_at_once()
    {
        var resources = Machine.Resources;
        Machine.Resources = new MemoryResources();
        try
        {
            var popup = Show(3);
            Watch(popup, static popup => popup.IsOver);
            Assert.Equal(["0"], seen);
        }
        finally
        {
            Machine.Resources = resources;
        }
    }

    NewCastingResultPopup Show(params int[] grades)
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
        return game.Show(popup);
    }

    /// <summary>Unless it ended while the pictures of the popup were still on their way.</summary>
    static void SkipFilm(NewCastingResultPopup popup)
    {
        if (popup.Shown == null)
            popup.OnClickSkip();
    }

    static IReadOnlyList<CharacterData> Stars(NewCastingResultPopup popup) =>
        ((NewCastingResultPopupInitData)popup.InitData!).Param.CharInvenIdList;

    void Watch(NewCastingResultPopup popup, Func<NewCastingResultPopup, bool> isSo) =>
        game.Await(() =>
        {
            var star = popup.Shown;
            string place = star == null ? "" : $"{Stars(popup).Index().First(entry => entry.Item == star).Index}";
            if (place != "" && !seen.Contains(place))
                seen.Add(place);
            return isSo(popup);
        });
}
