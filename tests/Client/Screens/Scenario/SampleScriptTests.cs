using Orrik.Host;

namespace Velmora.Tests;

public class SampleScriptTests
{
    static readonly string folder = Repository.File("content/tables/Scenario");

    static readonly string[] elsewhere =
    [
        "PLAY_INGAME,",
        "GO_SCENE",
        "WAIT_FOR_SCENE",
        "WAIT_FOR_POPUP",
        "BUTTON_MARK",
        "SHOW_DUDE_GUIDE",
        "LOCK_BUTTON",
        "UNLOCK_BUTTON",
        "BREAK",
    ];

    public static TheoryData<string> Scripts =>
        [
            .. Directory
                .EnumerateFiles(Path.Combine(folder, "Sequence"))
                .Select(static file => Path.GetFileName(file)[..^"_seq.csv".Length])
                .Order(),
        ];

    /// <summary>
    /// Somebody answers all that a script waits for. The ways to other screens and into the play need a whole game, and
    /// so do their controls.
    /// </summary>
    [Theory, MemberData(nameof(Scripts))]
    public void Comes_to_its_end_without_a_complaint(string script)
    {
        using var world = new ScenarioWorld();
        string talk = Path.Combine(folder, "Talk_cn", script + "_script.csv");
        world.Lines = File.Exists(talk)
            ? [.. File.ReadLines(talk).Skip(1).Select(static line => line[(line.IndexOf(',') + 1)..])]
            : [];
        string[] rows =
        [
            .. File.ReadLines(Path.Combine(folder, "Sequence", script + "_seq.csv"))
                .Skip(1)
                .Where(static row => !elsewhere.Any(row.StartsWith)),
        ];
        var story = world.Play(rows);
        foreach (
            string call in (string[])
                ["NICKNAME", "WAIT_INTRO_END", "GO_TO_PLAY", "WAIT_SELECT_SONG", "SHOW_BOSS_SEQ", "SHOW_ME", "DECK_SET"]
        )
            story.AddCall(call, Answer);
        world.Until(() =>
        {
            ScenarioDialog.Inst?.Skip();
            foreach (string message in (string[])["INGAME_CLEAR_RESULT", "CONTENTS_COMPLETE"])
                story.SendScenarioMessage(message);
            if (SceneManager.GetCurrentScene() is SceneVL2 { ScenePopupTrack.Current: { } popup })
                popup.Close();
            UnlockPopup.Inst?.Close();
            if (story.Alive && world.Row >= 0 && rows[world.Row].StartsWith("WAIT_FOR_CLICK"))
                Tap();
            GameHost.Current!.Ui.Below<InGameTutorialPopup>()?.Object.Destroy();
            return !story.Alive;
        });
        Assert.Empty(world.Complaints);
        Assert.Equal(["end"], world.Told);

        void Tap()
        {
            int finger = Touches.Press(default);
            world.Pass(0.05);
            Touches.Release(finger);
        }

        static IEnumerator<object?> Answer()
        {
            yield return null;
        }
    }
}
