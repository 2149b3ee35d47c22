using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>The pages on which stars grow, used as players do it.</summary>
public sealed class GrowthTests : IDisposable
{
    readonly StarRoomGame room = new();

    public void Dispose() => room.Dispose();

    static VL2ButtonDirection Button(Popup page, string text) =>
        page.Object.AllBelow<VL2ButtonDirection>().Last(button => button.Text == text);

    /// <summary>Every way to use something up, ready for its button.</summary>
    (Popup Page, VL2ButtonDirection Button, string Command) Prepare(string way)
    {
        switch (way)
        {
            case "practice":
                var practice = room.Choose<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Cosmo);
                StarRoomGame.Tick(practice, StarRoomGame.Pep, 2);
                StarRoomGame.Tick(practice, StarRoomGame.Mira); // a rare one: the game asks first
                return (practice, Button(practice, "Practise"), "levelUpCharacter");
            case "boost":
                var boost = room.Choose<StarRoomSceneStarUpgradePage>(StarRoomMode.StatUp, StarRoomGame.Mira);
                StarRoomGame.Tick(boost, StarRoomGame.Mira);
                return (boost, Button(boost, "Boost"), "statUpCharacter");
            case "super boost":
                var super = room.Choose<StarRoomSceneStarUpgradePage>(StarRoomMode.SuperStatUp, StarRoomGame.Suni);
                StarRoomGame.Tick(super, StarRoomGame.Zap);
                return (super, Button(super, "STARROOM_DARE".UiLocalize()), "superStatUpCharacter");
            case "awakening":
                var awakening = room.Choose<StarRoomSceneStarAwakenPage>(StarRoomMode.Awaken, StarRoomGame.Cosmo);
                return (awakening, Button(awakening, "Awaken"), "awakeUpCharacter");
            case "trade":
                Button(room.List(StarRoomMode.Awaken), "Trade").OnClickTrigger();
                var trade = room.Await<AwakeMaterialExchagePopup>();
                trade.Object.AllBelow<StoneTile>()[1].Object.Get<Trigger>()!.Click();
                trade
                    .Object.AllBelow<VL2ButtonDirection>()
                    .First(static way => way.Object.Below<UserItemComponent>() != null)
                    .OnClickTrigger();
                return (trade, Button(trade, "Trade"), "exchangeItem");
            default:
                var list = room.List(StarRoomMode.List);
                Button(list, "Say goodbye").OnClickTrigger();
                StarRoomGame.Tick(list, StarRoomGame.Pep, 3);
                return (list, list.Button("Say goodbye"), "sellCharacter");
        }
    }

    /// <summary>
    /// Nothing is used up, the player can touch everything, her choice stands, and the next try works.
    /// </summary>
    [Theory]
    [InlineData("practice", "no"), InlineData("practice", "displaced"), InlineData("practice", "an error")]
    [
        InlineData("boost", "no"),
        InlineData("boost", "displaced"),
        InlineData("boost", "an error"),
        InlineData("boost", "refused")
    ]
    [InlineData("super boost", "an error")]
    [InlineData("awakening", "an error"), InlineData("awakening", "refused")]
    [InlineData("trade", "an error"), InlineData("trade", "refused")]
    [
        InlineData("sale", "no"),
        InlineData("sale", "displaced"),
        InlineData("sale", "an error"),
        InlineData("sale", "refused")
    ]
    public void What_comes_between_costs_nothing(string way, string what)
    {
        var (page, button, command) = Prepare(way);
        var before = StarRoomGame.Property;
        var ticked = Ticked(page).ToList();
        if (what == "an error")
            room.Line.Answers[command] = """{"error":{"code":"SVC.00007","message":"no"}}""";
        if (what == "refused")
            room.Line.Answers[command] = """{"result":{"status":false}}""";

        button.OnClickTrigger();
        room.Game.Pass(0.5);
        if (what == "displaced")
            WebRequest2.Front.ShowMessage("DISCONNECT_NETWORK");
        else if (IsAsked)
            Answer(yes: what != "no");
        room.Settle();
        while (IsAsked)
            Answer(yes: false); // what the game has to say of it

        Assert.Equal(before, StarRoomGame.Property);
        Assert.False(InputLock.LockInputState);
        Assert.Equal(ticked, Ticked(page));
        Assert.True(button.EnabledFlag);

        room.Line.Reset();
        button.OnClickTrigger();
        room.Game.Pass(0.5);
        if (IsAsked)
            Answer(yes: true);
        room.Settle();
        Assert.Contains(command, room.Line.Asked);
        Assert.NotEqual(before, StarRoomGame.Property);
    }

    /// <summary>The screen changes while the game still asks: that is no yes.</summary>
    [Theory]
    [InlineData("practice"), InlineData("boost"), InlineData("sale")]
    public void A_question_goes_with_its_screen(string way)
    {
        var (_, button, command) = Prepare(way);
        var before = StarRoomGame.Property;
        button.OnClickTrigger();
        room.Game.Pass(0.5);
        Assert.True(IsAsked);
        WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_SHOP);
        room.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_SHOP
            && SceneManager.IsStarted
            && !InternalSceneTransition.IsFadeOut
        );
        room.Settle();
        Assert.DoesNotContain(command, room.Line.Asked);
        Assert.Equal((before, false), (StarRoomGame.Property, InputLock.LockInputState));
    }

    /// <summary>
    /// Too little gold: the way to the shop is offered. Who doesn't take it can choose cheaper helpers.
    /// </summary>
    [Theory]
    [
        InlineData("practice", false),
        InlineData("practice", true),
        InlineData("boost", false),
        InlineData("super boost", false)
    ]
    public void Too_little_gold_leads_to_the_shop(string way, bool goes)
    {
        var (page, button, command) = Prepare(way);
        StarRoomGame.Player.User.UseGold(StarRoomGame.Property.Item1);
        button.OnClickTrigger();
        room.Game.Pass(0.5);
        if (way != "super boost")
            Answer(yes: true); // about a rare star
        Assert.Contains("Not enough gold", MessageTexts);
        Answer(goes);
        Assert.DoesNotContain(command, room.Line.Asked);
        if (goes)
            room.Game.Await(static () => SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_SHOP);
        else
            Assert.True(
                button.EnabledFlag && ((StarRoomScenePageBase)page).CheckedList.Count > 0 && !InputLock.LockInputState
            );
    }

    static IReadOnlyList<ReuseCharacterSlotData> Ticked(Popup page) =>
        (page as StarRoomScenePageBase)?.CheckedList ?? [];

    static IEnumerable<string> MessageTexts =>
        BootedGame.Popups[^1].Object.AllBelow<Label>().Select(static label => label.Text);

    /// <summary>The last page closes only after everything that it has brought was read.</summary>
    [Fact]
    public void The_page_waits_for_the_songs_that_opened()
    {
        var page = room.Choose<StarRoomSceneStarUpgradePage>(StarRoomMode.Training, StarRoomGame.Cosmo);
        StarRoomGame.Tick(page, StarRoomGame.Pep, 10);
        Assert.True(page.CheckedList.Count < 10); // she can't learn more
        room.Game.Pass(0.2);
        Assert.Contains(
            SceneObject.Root.AllBelow<Label>(),
            static label => label.Text == "That's enough. More wouldn't help."
        );
        int before = StarRoomGame.Property.Item2;
        int used = page.CheckedList.Count;
        foreach (int song in (int[])[3, 4])
            UnlockSongIdsTempState.Instance.Add(song, Data.GoalType.GT_NONE);
        Button(page, "Practise").OnClickTrigger();
        room.Settle();
        room.Game.Await(() => page.NestedTrack.Current is StarGrowthResultPopup);
        Assert.Equal(before - used, StarRoomGame.Property.Item2);
        room.Game.Pass(8);
        foreach (string song in (string[])["Tide of Gold", "Rooftop Signal"])
        {
            Assert.Contains(
                song,
                Assert
                    .IsType<SongUnlockPopup>(page.NestedTrack.Current)
                    .Object.AllBelow<Label>()
                    .Select(static label => label.Text)
            );
            room.Game.PressBack();
        }
        room.Game.Pass(1);
        Assert.False(page.Alive);
        Assert.IsType<StarRoomSceneStarListPage>(SceneObject.Root.Below<StarRoomSceneStarListPage>());
    }

    /// <summary>Both stars keep their places unless a new one comes for them.</summary>
    [Theory]
    [InlineData("an error"), InlineData("refused"), InlineData("no"), InlineData("")]
    public void A_duet_ends(string what)
    {
        StarRoomGame.Room.OnClickModeButton(StarRoomMode.Combination);
        var popup = room.Await<StarRoomSceneStarCombinationPopup>();
        int[] stars =
        [
            StarRoomGame.Star(StarRoomGame.Mira).UserCharacter.CharacterInvenId,
            StarRoomGame.Star(StarRoomGame.Noa).UserCharacter.CharacterInvenId,
        ];
        foreach (var (place, star) in stars.Index())
        {
            popup.Object.AllBelow<DuetPlace>()[place].Object.Get<Trigger>()!.Click();
            var list = room.Await<StarListPopup>();
            list.Object.AllBelow<ReuseCharacterSlot>()[StarRoomGame.Rows(list).FindIndex(row => row.InvenId == star)]
                .Object.Below<Trigger>()!
                .Click();
            room.Game.Pass(0.2);
            Button(list, "Choose").OnClickTrigger();
            room.Game.Pass(1);
        }
        var before = StarRoomGame.Property;
        if (what == "an error")
            room.Line.Answers["combineCharacter"] = """{"error":{"code":"SVC.00007","message":"no"}}""";
        if (what == "refused")
            room.Line.Answers["combineCharacter"] = """{"result":{"status":false}}""";
        var button = Button(popup, "New duet");
        Assert.True(button.EnabledFlag);
        button.OnClickTrigger();
        room.Game.Pass(0.5);
        Answer(yes: what != "no");
        room.Settle();
        while (IsAsked)
            Answer(yes: false);
        room.Game.Pass(3);

        if (what == "")
        {
            room.Game.Await(() => popup.NestedTrack.Current is NewCastingResultPopup);
            Assert.Equal(
                (before.Item1 - 20_000, before.Item2 - 1),
                (StarRoomGame.Property.Item1, StarRoomGame.Property.Item2)
            );
            Assert.All(
                stars,
                static star => Assert.Null(StarRoomGame.Player.CharacterManager.GetCharacterDataByInvenId(star))
            );
        }
        else
            Assert.Equal((before, true), (StarRoomGame.Property, button.EnabledFlag));
        Assert.False(InputLock.LockInputState);
    }

    static bool IsAsked => BootedGame.Popups is [.., NewCommonPopup];

    void Answer(bool yes)
    {
        var message = (NewCommonPopup)BootedGame.Popups[^1];
        if (yes)
            message.OnClickedRight();
        else
            message.OnClickedLeft();
        room.Game.Pass(1);
    }
}
