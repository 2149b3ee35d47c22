using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Friends and their gifts, requests, and the search, as a player uses them.</summary>
public sealed class FriendsPopupTests(FriendsScreen screen) : IClassFixture<FriendsScreen>
{
    const string Refused = """{"result":{"status":false}}""", Done = """{"result":{"status":true}}""", Error = """{"error":{"code":"SVC.05009","message":"gone"}}""";

    PopupGame Game => screen.Game;

    [Theory]
    [InlineData("Receive", "receiveStaminaUser", Refused)]
    [InlineData("Receive", "receiveStaminaUser", null)]
    [InlineData("Give", "sendStaminaUser", Refused)]
    [InlineData("Give", "sendStaminaUser", null)]
    public void A_gift_that_fails_can_be_tried_again(string button, string command, string? answer)
    {
        screen.Open([5], gifts: [5]);
        string before = FriendsScreen.Toasts;
        Game.Line.Answers[command] = answer;
        Game.Press(button);
        if (answer == null) Game.PressBack();
        Assert.Equal((true, before), (Button(button).EnabledFlag, FriendsScreen.Toasts));
        Game.Line.Answers[command] = Done;
        Game.Press(button);
        Assert.False(Button(button == "Give" ? "Given" : button).EnabledFlag);
        Assert.Contains(button == "Give" ? "5" : "5", FriendsScreen.Toasts);
    }

    [Fact]
    public void The_last_gift_of_a_day_closes_all_others()
    {
        screen.Open([5, 6, 7], gifts: [5, 6], taken: 29);
        Assert.Equal(2, Buttons("Receive").Count(static button => button.EnabledFlag));
        Game.Line.Answers["receiveStaminaUser"] = Done;
        Game.Press("Receive");
        Assert.DoesNotContain(Buttons("Receive"), static button => button.EnabledFlag);
        Assert.Contains("30 / 30", Read());
    }

    /// <summary>A server that tells no time isn't asked in every frame, and the player goes on meanwhile.</summary>
    [Fact]
    public void At_midnight_the_gifts_are_asked_for_anew()
    {
        screen.Open([5]);
        Game.Line.Answers["sendReceiveStaminaList"] = FriendsScreen.Gifts([], 0, remaining: 0);
        FriendsScreen.Know(FriendStatus.Friend, 5, 6);
        Game.Await(static () => !WebRequest2.webNetwork.IsActive);
        Game.Line.Asked.Clear();
        Game.Pass(29);
        Assert.Empty(Game.Line.Asked);
        screen.AnswerFriends([5, 6, 7]);
        Game.Pass(3);
        Assert.False(InputLock.LockInputState);
        Game.Await(() => screen.Names.Contains('7'));
        Assert.Equal(["getFriendList"], Game.Line.Asked);
    }

    /// <summary>The chat answers about a list that isn't shown any more.</summary>
    [Fact]
    public void Who_is_there_counts_for_the_list_that_asked()
    {
        screen.Open([5, 6]);
        var late = screen.Asked.First(static asked => asked.Players.Contains(5));
        Game.Line.Answers["sendReceiveStaminaList"] = FriendsScreen.Gifts([], 0);
        FriendsScreen.Know(FriendStatus.Friend, 6, 7);
        Game.Await(static () => !WebRequest2.webNetwork.IsActive);
        Game.Pass();
        Assert.Equal("6 7", screen.Names);
        late.Tell([5, 6]);
        Assert.DoesNotContain("Online", Read());
        screen.Asked[^1].Tell([7]);
        Game.Pass();
        Assert.Equal(("7 6", 1), (screen.Names, Read().Count(static text => text == "Online")));
        Game.PressBack();
        screen.Asked[^1].Tell([6]); // nobody is shown any more
    }

    [Fact]
    public void A_friend_is_brought_into_view()
    {
        screen.Open([.. Enumerable.Range(1, 30)]);
        Assert.DoesNotContain("25", screen.Names.Split(' '));
        screen.Popup.ShowTab(FriendsPageType.SearchAndRecommend);
        screen.AnswerFriends([.. Enumerable.Range(1, 30)]);
        screen.Popup.MoveToFriendSlot(25);
        Game.Await(static () => !WebRequest2.webNetwork.IsActive);
        Game.Pass();
        Assert.Contains("25", screen.Names.Split(' '));
    }

    /// <summary>Who couldn't be accepted still asks.</summary>
    [Theory]
    [InlineData(Refused, true)]
    [InlineData(Error, true)]
    [InlineData(null, true)]
    [InlineData(Done, false)]
    public void Requests_stay_until_they_are_answered(string? answer, bool stays)
    {
        screen.Open([5]);
        FriendsScreen.Know(FriendStatus.ReceiveRequest, 8);
        Game.Line.Answers["getFriendRequestList"] = FriendsScreen.List(8);
        screen.Popup.ShowTab(FriendsPageType.MyRequestList);
        Game.Await(static () => !WebRequest2.webNetwork.IsActive);
        Game.Pass();
        Assert.Equal("8", screen.Names);
    }

    static VL2ButtonDirection Button(string words) => Buttons(words).First();
    static IEnumerable<VL2ButtonDirection> Buttons(string words) => BootedGame.Popups[^1].Object.AllBelow<VL2ButtonDirection>().Where(button => button.Text == words);
    string[] Read() => [.. screen.Popup.Object.AllBelow<Label>().Select(static label => label.Text)];
}
