using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// What lessons point with: a marker from eight sides, a guide at each side of a control, and the pages before a play.
/// </summary>
class GuidesPage : Page
{
    const string Name = "Marked";

    readonly SampleWorld world = new(onDemand: true);
    int side;

    protected internal override double Seconds => 1.4;

    protected override void Build()
    {
        Object.With(
            new Mountains(),
            Button("Play", Look.Go, 300).Named(Name).At(260, 60),
            Row(
                    Theme.Gap,
                    [
                        Button("Marker").Then(() => Show("BUTTON_MARK", "mark", $"{1 + side++ % 8}", Name)),
                        .. new[] { "Left", "Right", "Top", "Bottom" }.Select(side =>
                            Button(side).Then(() => Explain(side))
                        ),
                        .. new[] { "Tap", "Long", "Flick" }.Select(lesson => Button(lesson).Then(() => Teach(lesson))),
                    ]
                )
                .At(0, -440)
        );
    }

    protected override void Started() => First();

    protected virtual void First() => Explain("Left");

    protected override void Destroyed()
    {
        ScenarioPlayer.DestroyInstance();
        world.Dispose();
    }

    protected static void Explain(string side) =>
        Show($"SHOW_DUDE_GUIDE_{side.ToUpperInvariant()}", Name, "TUTORIAL_TAP_EXPLAIN");

    protected static void Teach(string lesson) =>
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

/// <summary>The same with a marker.</summary>
sealed class MarkerPage : GuidesPage
{
    protected override void First() => Show("BUTTON_MARK", "mark", "4", "Marked");
}

/// <summary>The same with a lesson.</summary>
sealed class FirstLessonPage : GuidesPage
{
    protected override void First() => Teach("Tap");
}
