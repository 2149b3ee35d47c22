using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Tests popups that the lobby shows, and the lucky boxes.</summary>
public sealed class LobbyPopupTests : IDisposable
{
    readonly LobbyGame lobby = new();

    public LobbyPopupTests() => lobby.CloseGreetings();

    public void Dispose() => lobby.Dispose();

    [Fact]
    public void The_level_up_popup_can_only_be_skipped_after_a_while()
    {
        var popup = LevelUpPopup.Create(7);
        popup.Open();
        lobby.Game.Await(() => LobbyGame.PopupText?.Contains("07") == true);
        popup.CloseWithSkipSound();
        Assert.False(popup.IsClosing);
        lobby.Game.Advance(2);
        Assert.True(popup.IsOpen);
        popup.CloseWithSkipSound();
        Assert.True(popup.IsClosing);

        popup = LevelUpPopup.Create(123);
        popup.Open();
        lobby.Game.Await(() => popup.IsOpen);
        lobby.Game.Advance(6);
        Assert.False(popup.IsAlive);
    }

    [Fact]
    public void Only_the_first_answer_to_an_unlock_popup_counts()
    {
        var answers = new List<string>();
        UnlockPopup.Open("First", @"one\ntwo", "crown", () => answers.Add("on"), () => answers.Add("later"), "", "");
        UnlockPopup.Open("Second", "", "", () => answers.Add("never"), null, "", "");
        lobby.Game.Await(static () => LobbyGame.PopupText == "First | one\ntwo");
        lobby.Game.PressBack();
        var popup = UnlockPopup.Inst!;

        popup.OnCallback1();
        popup.OnCallback2();
        lobby.Game.Advance(1);

        Assert.Equal(["on"], answers);
        Assert.True(UnlockPopup.IsClose && !popup.IsAlive);
    }

    [Fact]
    public void Only_actions_with_a_message_pause_a_tutorial()
    {
        Assert.False(new NoAction().OnAction(new()) || new PlayScenarioAction().OnAction(new()));
        lobby.Game.Advance(1);
        Assert.Null(LobbyGame.PopupText);
        Assert.True(new PopupAction("SURVEY_COMPLETE").OnAction(new()));
        lobby.Game.Await(static () => LobbyGame.PopupText == "Your kind of songs | NOT IMPLEMENTED");
    }

    /// <summary>After each gift there is a waiting time. If none is left today, it lasts until the next day.</summary>
    /// <param name="remainingTime">Seconds until the next day.</param>
    /// <param name="cooltime">Seconds until the next gift.</param>
    /// <param name="share">The expected value of the bar.</param>
    [Theory]
    [InlineData(3, 80_000, 120, "3 left today", "00:02:00", 0.8f)]
    [InlineData(0, 21_600, 0, "0 left today", "06:00:00", 0.75f)]
    public void Lucky_boxes_show_the_remaining_waiting_time(
        int count,
        int remainingTime,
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
                RemainingTime = remainingTime,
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
        Assert.Equal(share, Boxes.Object.FindAllInChildren<Bar>().Single().Value, 0.02f);
        Assert.All(Boxes.Object.FindAllInChildren<LuckyBoxSlot>(), static box => Assert.False(box.IsTouchable));
    }

    [Fact]
    public void Opening_a_lucky_box_shows_a_reward()
    {
        OpenBoxes();
        Assert.Contains("5 left today", Texts);
        lobby.Game.Touch(Boxes.Object.FindAllInChildren<LuckyBoxSlot>()[2]);
        lobby.Game.Await(static () => Boxes.ScenePopupTrack.Current is NewCommonRewardPopup { IsOpen: true });
        lobby.Game.Advance(6);
        Assert.Contains("4 left today", Texts);
    }

    static LuckyBoxSceneConfig Boxes => BootedGame.GetConfig<LuckyBoxSceneConfig>();
    static IEnumerable<string> Texts => Boxes.Object.FindAllInChildren<Label>().Select(static label => label.Text);

    void OpenBoxes()
    {
        WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_LUCKYBOX);
        lobby.Game.Await(static () =>
            SceneManager.CurrentSceneId == GameDefine.ENUM_SCENE_LUCKYBOX
            && !InternalSceneTransition.IsFadeOut
            && !InputLock.LockInputState
        );
    }
}
