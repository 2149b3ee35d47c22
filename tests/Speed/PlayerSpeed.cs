using BenchmarkDotNet.Attributes;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using Velmora.Tests;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora.Speed;

/// <summary>
/// Measures an account with 500 stars. Target: updating all badges after a reply takes at most 2 ms, creating the list
/// of stars 1 ms, and the tasks that run every second 0.1 ms.
/// </summary>
[MemoryDiagnoser]
public class PlayerSpeed
{
    const int Stars = 500;

    readonly VL2UserManager player = new();
    GameHost host = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = GameHost.CreateForTests(static () => Template.Create<RoutineTaskManager>());
        var tables = new VL2DataManager();
        tables.Load(new(TableFormat.Csv, Repository.File("content/tables")));
        PlayerDependencySetup.Connect(player, tables);
        player.User.SetUserAsset(
            new()
            {
                Level = 30,
                Gold = 1_000_000,
                MaxStamina = 100,
                QuickPlayClearCount = 100,
            }
        );
        player.User.SetUserStamina(new() { Stamina = 50, RemainTime = 100 });
        player.MenuContentsManager.UpdateContentsState(new AllConditionsMet());
        var characters = tables.CharacterManager.GetReadOnlyUseCharacterBaseList();
        player.CharacterManager.SetCharacterList([
            .. Enumerable
                .Range(1, Stars)
                .Select(index => new UserCharacter
                {
                    CharacterInvenId = index,
                    CharacterId = characters[index % characters.Count].Id,
                    Grade = 1 + index % 5,
                    Level = 1 + index % 10,
                    SkillLevel = 1,
                    TypeLevel = 1,
                    CostumeId = 1,
                }),
        ]);
        var hasRun = false;
        var probe = TaskScheduler.Instance.RegisterScheduledTask(() => hasRun = true, 1);
        for (var second = 0; second < 3; second++)
            host.Step(1);
        TaskScheduler.Instance.RemoveScheduledTask(probe);
        if (!hasRun)
            throw new InvalidOperationException("The scheduled tasks do not run, so there is nothing to measure.");
        if (player.MenuContentsManager.GetMenuContentsState("STAR_ANTEROOM") != MenuState.ST_UNLOCK)
            throw new InvalidOperationException("The star room is locked, so there is nothing to measure.");
    }

    [GlobalCleanup]
    public void CleanUp() => host.Dispose();

    [Benchmark]
    public void Badges() => player.CharacterManager.EvaluateCharacterTicker();

    [Benchmark]
    public IReadOnlyList<CharacterData> List() => player.CharacterManager.GetCharacterList();

    /// <summary>A frame in which all scheduled tasks are due.</summary>
    [Benchmark]
    public void Second() => host.Step(1);

    /// <summary>A frame without due tasks, for comparison.</summary>
    [Benchmark]
    public void Frame() => host.Step(0.0001);

    /// <summary>Saving the states that a reply has changed, which happens at the end of the frame.</summary>
    [Benchmark]
    public void SaveStates() => GameStateManager.Instance.Close();

    sealed class AllConditionsMet : IUnlockConditionChecker
    {
        public bool IsValidCondition(ConditionType type, int value) => true;

        public bool CheckCondition(ConditionType type, int value) => true;

        public bool CheckAll(IUnlockCondition conditions, params ReadOnlySpan<ConditionType> excludes) => true;
    }
}
