using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Base class of pages that show the result of a play, made of sample data. The player can go on to the following
/// result pages.
/// </summary>
abstract class ResultPage : Page
{
    readonly SampleGame game = new();
    bool isSkipped;
    bool hasContinued;

    protected internal override double SecondsBeforeScreenshot => 2.3;

    protected abstract int Layout { get; }
    protected virtual StageKey Mode =>
        new() { StageMode = StageModeType.Quick, StageSubMode = StageSubModeType.Quick_Normal };

    protected virtual bool HasWon => true;
    protected virtual ClassType Grade => ClassType.ClassS;

    protected StageClearSceneConfig Config { get; private set; } = null!;
    protected VL2DataManager Tables => game.Tables;
    protected VL2UserManager Player => game.Player;

    protected override void Build()
    {
        Prepare();
        Config = (StageClearSceneConfig)new Template(typeof(StageClearSceneConfig), Layout).Create(Object);
        Config.m_Scene = new StageClearScene { InitData = new StageClearSceneInitData(CreateParam()) };
    }

    protected override void Frame()
    {
        bool isTest = Clock.Source is ManualClock;
        if (isSkipped || !isTest)
            return;
        if (Object.FindInChildren<StageClearScenePageBase>() is not { IsCanSkip: true })
            return;

        // Skip the animation, so that the image shows the complete result.
        isSkipped = true;
        Keys.Press(Key.Space);
        Keys.Release(Key.Space);
    }

    protected override void Destroyed() => game.Dispose();

    /// <summary>Goes on from the first result page once its animation is over.</summary>
    protected void OpenSecondPage()
    {
        if (hasContinued || Object.FindInChildren<ResultStatusPage>() is not { IsCanSkip: false } page)
            return;
        bool hasButton = page.Object.FindInChildren<VL2ButtonDirection>() != null;
        if (!hasButton)
            return;
        hasContinued = true;
        page.OnClickRightArrow();
    }

    /// <summary>Sets what the player had reached before the play.</summary>
    protected virtual void Prepare() { }

    StageClearSceneParam CreateParam()
    {
        var stage = Tables
            .QuickPlayManager.GetAllStageList()
            .First(static row => row.Difficulty == StageDifficulty.SD_HARD);
        (int Id, int Grade, int Level)[] stars = [(1, 5, 42), (2, 4, 34), (5, 5, 37), (135, 5, 21)];
        DeckListItem[] deck =
        [
            .. stars.Select(
                (star, slot) =>
                    new DeckListItem
                    {
                        CharacterData = game.CreateStar(star.Id, star.Grade, star.Level, invenId: slot + 1),
                    }
            ),
        ];
        return new()
        {
            StageKey = Mode,
            StageData = new(Player.QuickPlayManager.GetStage(stage.StageId)!, stage),
            DeckData = deck,
            JudgmentResult = new(perfectPlus: 318, perfect: 92, good: 17, miss: 0, maxCombo: 427),
            TotalScore = 912_480,
            CharacterScore = [240_000, 230_000, 232_480, 210_000],
            Class = Grade,
            IsNewRecord = true,
            ChangedUserExp = new(PrevLevel: 12, PrevExp: 200, NewLevel: 12, NewExp: 380, DeltaExp: 180, MaxExp: 1_420),
            ChangedCharacterExp =
            [
                .. deck.Select(static star => new AddExpToCharacterResult(
                    star.GetLevel() - 1,
                    PrevExp: 100,
                    star.GetLevel(),
                    NewExp: 120,
                    ExpDelta: 6_400
                )),
            ],
            RankUpResult = new(2_140, 1_234),
            PvpRankupResult = new(
                NewElo: 1_512,
                NewOpponentElo: 1_498,
                PrevElo: 1_530,
                PrevOpponentElo: 1_480,
                PrevRankGrade: 4,
                NewRankGrade: 4,
                PrevOpponentRankGrade: 4,
                NewOpponentRankGrade: 4
            ),
            Win = HasWon,
            Gold = 3_200,
            RewardList =
            [
                new(RewardType.RT_ASSET, 1, 20),
                new(RewardType.RT_ITEM, 1, 2),
                new(RewardType.RT_CHARACTER_PIECE, 2, 1),
            ],
        };
    }
}

/// <summary>The result of a song.</summary>
class ResultSongPage : ResultPage
{
    protected override int Layout => StageClearSceneParam.Song;
}

/// <summary>The second result page, on which the stars and the player gain experience.</summary>
sealed class ResultLearningPage : ResultSongPage
{
    protected internal override double SecondsBeforeScreenshot => 5;

    protected override void Frame()
    {
        base.Frame();
        OpenSecondPage();
    }
}

/// <summary>The last result page, from which the player chooses where to go.</summary>
sealed class ResultManagerPage : ResultSongPage
{
    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Started() => Config.OpenManagerPage();
}

/// <summary>The result of rank play with a better rank.</summary>
class ResultRankPage : ResultPage
{
    protected override int Layout => StageClearSceneParam.Rank;
    protected override StageKey Mode =>
        new() { StageMode = StageModeType.Rank, StageSubMode = StageSubModeType.Rank_Normal };

    protected override void Prepare() => Player.RankPlayManager.UpdateRank(1_234);
}

/// <summary>The second result page of rank play, with the rank of the week.</summary>
sealed class ResultWeekRankPage : ResultRankPage
{
    protected internal override double SecondsBeforeScreenshot => 6;

    protected override void Frame()
    {
        base.Frame();
        OpenSecondPage();
    }
}

/// <summary>The last page of rank play, which has no buttons for another difficulty or song.</summary>
sealed class ResultRankManagerPage : ResultRankPage
{
    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Started() => Config.OpenManagerPage();
}

sealed class ResultStoryPage : ResultPage
{
    protected override int Layout => StageClearSceneParam.Story;
    protected override StageKey Mode =>
        new() { StageMode = StageModeType.MainQuest, StageSubMode = StageSubModeType.MainQuest_Normal };
}

/// <summary>The result of a lost duel.</summary>
sealed class ResultDuelPage : ResultPage
{
    protected override int Layout => StageClearSceneParam.Duel;
    protected override StageKey Mode =>
        new() { StageMode = StageModeType.GhostPvp, StageSubMode = StageSubModeType.GhostPvp_Normal };
    protected override bool HasWon => false;

    protected override void Prepare() =>
        Player.GhostPVPManager.SelectMatchItem(
            new PvpMatchInfo
            {
                Nickname = "Captain Nocturne",
                Level = 31,
                OpponentScore = 934_010,
                OpponentDeckInfo = new()
                {
                    LeaderCharacter = 1,
                    CharacterInfoList =
                    [
                        new()
                        {
                            CharacterId = 352,
                            CostumeId = 1,
                            Grade = 5,
                            Level = 40,
                        },
                    ],
                },
            }
        );
}

class ResultRehearsalPage : ResultPage
{
    protected override int Layout => StageClearSceneParam.Rehearsal;
    protected override StageKey Mode =>
        new() { StageMode = StageModeType.GhostPvp, StageSubMode = StageSubModeType.GhostPvp_Rehearsal };
}

/// <summary>The last page of the rehearsal, whose songs can only be played once.</summary>
sealed class ResultRehearsalManagerPage : ResultRehearsalPage
{
    protected internal override double SecondsBeforeScreenshot => 2;

    protected override void Started() => Config.OpenManagerPage();
}

/// <summary>The result of an adventure stage with two of three stars.</summary>
class ResultAdventurePage : ResultPage
{
    protected internal override double SecondsBeforeScreenshot => 3.5;
    protected override int Layout => StageClearSceneParam.Adventure;
    protected override StageKey Mode =>
        new() { StageMode = StageModeType.Adventure, StageSubMode = StageSubModeType.Adventure_Normal };

    /// <summary>In adventures, the class is the number of stars.</summary>
    protected override ClassType Grade => (ClassType)2;
}

/// <summary>The result of an adventure stage that was lost.</summary>
sealed class ResultAdventureLostPage : ResultAdventurePage
{
    protected override bool HasWon => false;
}
