using Orrik.Host;

namespace Velmora;

/// <summary>The loading screen as a cover: one of its pictures by chance, with a star by chance.</summary>
public sealed class LoadingController : Component
{
    readonly LoadingSection[] loadingSections = [new(side: -1), new(side: 1)];
    LoadingSection? currentSection;

    /// <summary>The cover stands.</summary>
    public bool OpenCompleted { get; private set; }

    /// <summary>It is gone.</summary>
    public bool CloseCompleted { get; private set; }

    public void Play()
    {
        OpenCompleted = CloseCompleted = false;
        foreach (var section in loadingSections)
            section.Object.Active = false;
        currentSection = PickRandom(loadingSections)!;
        currentSection.Object.Active = true;
        // Nobody is shown until the tables are there.
        currentSection.Open(
            PickRandom(VL2Util.tableDataManager?.CharacterManager.GetReadOnlyUseCharacterBaseList() ?? []),
            () => OpenCompleted = true
        );
    }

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
