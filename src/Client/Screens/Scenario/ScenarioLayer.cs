namespace Velmora;

/// <summary>What a story shows over what: the depths of its panels. Popups begin at 100, and the covers between scenes lie at 5000.</summary>
static class ScenarioLayer
{
    public const int Background = 10, Instances = 20, Talk = 30, Controls = 35, Subtitles = 40, Title = 50;

    /// <summary>Guides, markers and lessons point into popups, too.</summary>
    public const int Guides = 4000;
}
