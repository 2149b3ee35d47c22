using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The result of a play as its own scene shows it, from sample data. Its buttons lead from page to page.</summary>
abstract class ResultPage : Page
{
    readonly SampleWorld world = new();

    protected internal override double Seconds => 5.5;

    protected abstract int Layout { get; }
    protected virtual StageKey Key => new() { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal };

    protected StageClearSceneConfig Config { get; private set; } = null!;
    protected VL2DataManager Tables => world.Tables;

    protected override void Build()
    {
        if (!RoutineTaskManager.IsThere) Template.Create<RoutineTaskManager>();
        PlayerWiring.Wire(VL2Util.userDataManager!, Tables);
        Config = (StageClearSceneConfig)new Template(typeof(StageClearSceneConfig), Layout).Create(Object);
        Config.m_Scene = new StageClearScene { InitData = new StageClearSceneInitData(Play(Common())) };
    }

    protected override void Frame() => GiveLoadsTime();
    protected override void Destroyed() => world.Dispose();

    protected virtual StageClearSceneParam Play(StageClearSceneParam play) => play;

    StageClearSceneParam Common()
    {
        var stage = Tables.QuickPlayManager.GetAllStageList().First(static row => row.Difficulty == StageDifficulty.SD_HARD);
        (int Id, int Grade, int Level)[] stars = [(1, 5, 50), (2, 4, 44), (5, 5, 52), (70, 4, 41)];
        DeckListItem[] deck = [.. stars.Select((star, slot) => new DeckListItem { CharacterData = world.Star(star.Id, star.Grade, star.Level, invenId: slot + 1) })];
        return new()
        {
            StageKey = Key, StageData = new(VL2Util.userDataManager!.QuickPlayManager.GetStage(stage.StageId)!, stage), DeckData = deck,
            JudgmentResult = new(318, 92, 17, 0, 427), TotalScore = 912_480, CharacterScore = [240_000, 230_000, 232_480, 210_000], Class = ClassType.ClassS, IsNewRecord = true,
            ChangedUserExp = new(11, 300, 12, 180, 180, 1_420), ChangedCharacterExp = [.. deck.Select(static star => new AddExpToCharacterResult(star.GetLevel(), 100, star.GetLevel(), 420, 320))],
            Gold = 3_200, RewardList = [new(RewardType.RT_ASSET, 1, 3_200), new(RewardType.RT_ITEM, 1, 2)],
        };
    }
}

sealed class ResultSongPage : ResultPage
{
    protected override int Layout => StageClearSceneParam.Song;
}
