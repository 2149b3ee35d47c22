/*
 * Checks the scripts in the content folder, with one test case per sequence file. The first test
 * only reads the rows as text and tracks which prefabs are still loaded. The second plays the
 * script in a fixture, with a loop that answers whatever the script may be waiting for until the
 * player is gone.
 */
using Orrik.Host;

namespace Velmora.Tests;

public class SampleScriptTests
{
    static readonly string folder = Repository.File("content/tables/Scenario");

    /// <summary>
    /// These are matched as prefixes. The comma after "PLAY_INGAME" keeps the rows of
    /// "PLAY_INGAME_TUTORIAL", while "BUTTON_MARK" and "SHOW_DUDE_GUIDE" cover all their variants.
    /// </summary>
    static readonly string[] excludedRows =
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

    /// <summary>
    /// "story_1_2_seq.csv" becomes "story_1_2", from which both tests build their file names.
    /// </summary>
    public static TheoryData<string> Scripts =>
        [
            .. Directory
                .EnumerateFiles(Path.Combine(folder, "Sequence"))
                .Select(static file => Path.GetFileName(file)[..^"_seq.csv".Length])
                .Order(),
        ];

    /// <summary>
    /// If the player skips a talk, only "UNLOAD_PREFAB" removes things before the story goes on. Others would hang in
    /// front of a song.
    /// </summary>
    [Theory, MemberData(nameof(Scripts))]
    public void A_skipped_talk_leaves_nothing_on_the_screen(string script)
    {
        HashSet<string> things = [];
        foreach (string row in File.ReadLines(Path.Combine(folder, "Sequence", script + "_seq.csv")))
        {
            var cells = row.Split(',');
            // The prefix also covers the variants that attach or position a prefab.
            // "UNLOAD_PREFAB" starts differently and reaches the next branch.
            if (cells[0].StartsWith("LOAD_PREFAB"))
                things.Add(cells[1]);
            else if (cells[0] == "UNLOAD_PREFAB")
                things.Remove(cells[1]);
            else if (cells[0] == "HIDE_AND_DESTROY_BACKGROUND")
                Assert.Empty(things);
        }
    }

    /// <summary>
    /// Answers everything for which a script waits. Rows that open other scenes, start a play or need the controls of a
    /// real screen are removed.
    /// </summary>
    [Theory, MemberData(nameof(Scripts))]
    public void Every_sample_script_ends_without_warnings(string script)
    {
        using var fixture = new ScenarioFixture();
        string talk = Path.Combine(folder, "Talk_cn", script + "_script.csv");
        // Drops the header and the first column, because the fixture writes its own. A script
        // without dialogues has no such file.
        fixture.DialogLines = File.Exists(talk)
            ? [.. File.ReadLines(talk).Skip(1).Select(static line => line[(line.IndexOf(',') + 1)..])]
            : [];
        // Filtered before playing, so that CurrentRow is an index into this array.
        string[] rows =
        [
            .. File.ReadLines(Path.Combine(folder, "Sequence", script + "_seq.csv"))
                .Skip(1)
                .Where(static row => !excludedRows.Any(row.StartsWith)),
        ];
        var story = fixture.Play(rows);
        foreach (
            string call in (string[])
                ["NICKNAME", "WAIT_INTRO_END", "GO_TO_PLAY", "WAIT_SELECT_SONG", "SHOW_BOSS_SEQ", "SHOW_ME", "DECK_SET"]
        )
            story.AddCall(call, Answer);
        // The condition runs before every frame, so each answer is repeated until the script gets
        // to the row that needs it.
        fixture.Await(() =>
        {
            ScenarioDialog.Inst?.Skip();
            foreach (string message in (string[])["INGAME_CLEAR_RESULT", "CONTENTS_COMPLETE"])
                story.SendScenarioMessage(message);
            if (SceneManager.GetCurrentScene() is SceneVL2 { ScenePopupTrack.Current: { } popup })
                popup.Close();
            UnlockPopup.Inst?.Close();
            // The row is -1 until the script has begun, which would be outside the array.
            if (story.IsAlive && fixture.CurrentRow >= 0 && rows[fixture.CurrentRow].StartsWith("WAIT_FOR_CLICK"))
                Tap();
            GameHost.Current!.UiRoot.FindInChildren<InGameTutorialPopup>()?.Object.Destroy();
            return !story.IsAlive;
        });
        Assert.Empty(fixture.Warnings);
        // Exactly one regular end, so the script was neither left nor ended twice.
        Assert.Equal(["end"], fixture.Events);

        // Holds the finger for three frames, so that the game sees the press before the release.
        // This advances the game within the condition.
        void Tap()
        {
            int finger = Touches.Press(default);
            fixture.Advance(0.05);
            Touches.Release(finger);
        }

        // Ends after one frame, so a script waiting for the call can go on.
        static IEnumerator<object?> Answer()
        {
            yield return null;
        }
    }
}
