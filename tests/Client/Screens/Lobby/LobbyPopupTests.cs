using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>What the lobby leads to by itself: news of the player, and the lucky boxes.</summary>
public sealed class LobbyPopupTests : IDisposable
{
    readonly LobbyGame lobby = new();

    public LobbyPopupTests() => lobby.ReadGreetings();

    public void Dispose() => lobby.Dispose();

    [Fact]
    public void A_new_level_is_seen_before_it_goes()
    {
        var popup = LevelUpPopup.Create(7);
        popup.Open();
        lobby.Game.Await(() => LobbyGame.Shown?.Contains("07") == true);
        popup.CloseWithSkipSound();
        Assert.False(popup.IsClosing);
        lobby.Game.Pass(2);
        Assert.True(popup.IsOpen);
        popup.CloseWithSkipSound();
        Assert.True(popup.IsClosing);

        popup = LevelUpPopup.Create(123);
        popup.Open();
        lobby.Game.Await(() => popup.IsOpen);
        lobby.Game.Pass(6);
        Assert.False(popup.Alive);
    }

    [Fact]
    public void What_opened_is_answered_once()
    {
        var answers = new List<string>();
        UnlockPopup.Open("First", @"one\ntwo", "crown", () => answers.Add("on"), () => answers.Add("later"), "", "");
        UnlockPopup.Open("Second", "", "", () => answers.Add("never"), null, "", "");
        lobby.Game.Await(static () => LobbyGame.Shown == "First | one\ntwo");
        lobby.Game.PressBack();
        var popup = UnlockPopup.Inst!;

        popup.OnCallback1();
        popup.OnCallback2();
        lobby.Game.Pass(1);

        Assert.Equal(["on"], answers);
        Assert.True(UnlockPopup.IsClose && !popup.Alive);
    }

    /// <summary>Only a message keeps a lesson waiting.</summary>
    [Fact]
    public void A_lesson_goes_on_unless_it_has_something_to_say()
    {
        Assert.False(new NoAction().OnAction(new()) || new PlayScenarioAction().OnAction(new()));
        lobby.Game.Pass(1);
        Assert.Null(LobbyGame.Shown);
        Assert.True(new PopupAction("SURVEY_COMPLETE").OnAction(new()));
        lobby.Game.Await(static () => LobbyGame.Shown == "Your kind of songs | NOT IMPLEMENTED");
    }

    /// <summary>The boxes wait after each gift, and until the next day when none is left.</summary>
    [Theory]
    [InlineData(3, 0, 120, "3 left today", "00:02:00", 0.8f)]
    [InlineData(0, 21_600, 0, "0 left today", "06:00:00", 0.75f)]
    public void Boxes_tell_how_long_they_wait(
        int count,
        int remaining,
        int cooltime,
        string left,
        string time,
        float share
    )
    {
        VL2Util.User.RouletteManager.ReceiveRouletteFreeStatus(
            new()
            {
                Count = count,
                RemainingTime = remaining == 0 ? 80_000 : remaining,
                Cooltime = cooltime,
            }
        );
        OpenBoxes();
        Assert.Contains(left, Texts);
        Assert.Contains(
            Texts,
            text =>
                TimeSpan.TryParse(text, out var shown)
                && TimeSpan.Parse(time) - shown is { TotalSeconds: >= 0 and < 10 }
        );
        Assert.Equal(share, Boxes.Object.AllBelow<Bar>().Single().Value, 0.02f);
        Assert.All(Boxes.Object.AllBelow<LuckyBoxSlot>(), static box => Assert.False(box.Touchable));
    }

    [Fact]
    public void A_box_brings_a_gift_by_mail()
    {
        OpenBoxes();
        Assert.Contains("5 left today", Texts);
        lobby.Game.Touch(Boxes.Object.AllBelow<LuckyBoxSlot>()[2]);
        lobby.Game.Await(static () => Boxes.ScenePopupTrack.Current is NewCommonRewardPopup { IsOpen: true });
        lobby.Game.Pass(6);
        Assert.Contains("4 left today", Texts);
    }

    static LuckyBoxSceneConfig Boxes => BootedGame.Screen<LuckyBoxSceneConfig>();
    static IEnumerable<string> Texts => Boxes.Object.AllBelow<Label>().Select(static label => label.Text);

    void OpenBoxes()
    {
        WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_LUCKYBOX);
        lobby.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_LUCKYBOX
            && !InternalSceneTransition.IsFadeOut
            && !InputLock.LockInputState
        );
    }
}
