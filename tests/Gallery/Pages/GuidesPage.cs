using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Everything with which lessons guide the player: a marker that points at a button from eight sides, an explanation
/// beside the button, and the lessons before a play.
/// </summary>
class GuidesPage : Page
{
    /// <summary>Name of the object that the marker and the explanations point at.</summary>
    protected const string ButtonName = "Marked";

    readonly SampleGame game = new(onDemand: true);
    int markerDirection;

    protected internal override double SecondsBeforeScreenshot => 1.4;

    protected override void Build()
    {
        Object.With(
            new Mountains(),
            Button("Play", ButtonStyles.Primary, 300).Named(ButtonName).At(260, 60),
            Row(
                    Theme.Gap,
                    [
                        Button("Marker").OnClick(ShowNextMarker),
                        .. ((string[])["Left", "Right", "Top", "Bottom"]).Select(static side =>
                            Button(side).OnClick(() => ShowGuide(side))
                        ),
                        .. ((string[])["Tap", "Long", "Flick", "Lanes"]).Select(static lesson =>
                            Button(lesson).OnClick(() => ShowLesson(lesson))
                        ),
                    ]
                )
                .At(0, -440)
        );
    }

    protected override void Started() => ShowFirst();

    protected virtual void ShowFirst() => ShowGuide("Left");

    protected override void Destroyed()
    {
        ScenarioPlayer.DestroyInstance();
        game.Dispose();
    }

    void ShowNextMarker()
    {
        Show("BUTTON_MARK", "mark", $"{markerDirection + 1}", ButtonName);
        markerDirection = (markerDirection + 1) % 8;
    }

    protected static void ShowGuide(string side) =>
        Show($"SHOW_DUDE_GUIDE_{side.ToUpperInvariant()}", ButtonName, "TUTORIAL_NOTE_EXPLAIN");

    protected static void ShowLesson(string lesson) =>
        Show("PLAY_INGAME_TUTORIAL", $"Prefabs/IngameTutorial/Lesson{lesson}");

    protected static void Show(string action, string first, string second = "", string third = "") =>
        ScenarioPlayer
            .Init()
            .PlaySequence(
                new()
                {
                    Action = action,
                    Param1 = first,
                    Param2 = second,
                    Param3 = third,
                }
            );
}

/// <summary>The page with a marker at the button.</summary>
sealed class MarkerPage : GuidesPage
{
    protected override void ShowFirst() => Show("BUTTON_MARK", "mark", "4", ButtonName);
}

/// <summary>The page with the lesson about tap notes.</summary>
sealed class FirstLessonPage : GuidesPage
{
    protected override void ShowFirst() => ShowLesson("Tap");
}
