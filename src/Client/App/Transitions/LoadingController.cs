using Orrik.Host;

namespace Velmora;

/// <summary>
/// Covers the change between two scenes with one of its loading screens and one of the stars, both chosen at random.
/// </summary>
public sealed class LoadingController : Component
{
    readonly LoadingSection[] loadingSections = [new(side: -1), new(side: 1)];
    LoadingSection? currentSection;

    /// <summary>Whether the loading screen covers the window completely.</summary>
    public bool OpenCompleted { get; private set; }

    /// <summary>Whether the loading screen has completely disappeared.</summary>
    public bool CloseCompleted { get; private set; }

    /// <summary>Covers the window with a loading screen.</summary>
    public void Play()
    {
        OpenCompleted = CloseCompleted = false;
        foreach (var section in loadingSections)
            section.Object.Active = false;
        currentSection = PickRandom(loadingSections)!;
        currentSection.Object.Active = true;
        // While the tables are still being loaded, no star is shown.
        currentSection.Open(
            PickRandom(VL2Util.tableDataManager?.CharacterManager.GetReadOnlyUseCharacterBaseList() ?? []),
            () => OpenCompleted = true
        );
    }

    /// <summary>Removes the loading screen to show the new scene.</summary>
    public void Resume() =>
        currentSection?.Close(() =>
        {
            currentSection.Object.Active = false;
            CloseCompleted = true;
        });

    protected override void Build()
    {
        foreach (var section in loadingSections)
            Object.With(section);
    }

    static T? PickRandom<T>(IReadOnlyList<T> items)
        where T : class => items.Count == 0 ? null : items[GameRandom.NextInt(items.Count)];
}
