namespace Velmora;

/// <summary>
/// The panel depths of everything that a story shows. Popups start at 100, and the covers of scene transitions are at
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

    /// <summary>For guides, markers and lessons, which also appear on top of popups.</summary>
    public const int Guides = 4000;
}
