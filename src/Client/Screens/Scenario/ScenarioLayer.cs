namespace Velmora;

/// <summary>
/// What a story shows over what: the depths of its panels. Popups begin at 100, and the covers between scenes lie at
/// 5000.
/// </summary>
static class ScenarioLayer
{
    public const int Background = 10;
    public const int Objects = 20;
    public const int Talk = 30;
    public const int Controls = 35;
    public const int Subtitles = 40;
    public const int Title = 50;

    /// <summary>Guides, markers and lessons point into popups, too.</summary>
    public const int Guides = 4000;
}
