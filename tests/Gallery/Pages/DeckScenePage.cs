using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The screen on which the player sets up a deck before a play.</summary>
class DeckScenePage()
    : ScenePage(
        GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
        new StarDeckSettingSceneParam
        {
            StageKey = new()
            {
                StageMode = StageModeType.Quick,
                StageSubMode = StageSubModeType.Quick_Normal,
                StageId = 13,
            },
        }
    )
{
    protected override void Started()
    {
        // Without a challenge, no popup covers the deck.
        VL2Util.userDataManager!.QuestManager.CurrentSuddenMissionInfo = new();
        base.Started();
    }
}

/// <summary>Base class of pages that do something on the deck screen as soon as it has opened.</summary>
abstract class DeckActionPage(Action<StarDeckSettingSceneConfig> action) : DeckScenePage
{
    protected const double OpeningSeconds = 2;

    readonly double startTime = Clock.Time;
    Action<StarDeckSettingSceneConfig>? pendingAction = action;

    protected internal override double SecondsBeforeScreenshot => 4;

    protected override void Frame()
    {
        base.Frame();
        if (pendingAction == null || Clock.Time - startTime < OpeningSeconds)
            return;
        if ((SceneManager.GetCurrentScene() as SceneVL2)?.SceneConfig is not StarDeckSettingSceneConfig deck)
            return;
        pendingAction(deck);
        pendingAction = null;
    }
}

/// <summary>The selection of a star for one type of notes.</summary>
sealed class DeckEditPage()
    : DeckActionPage(static deck =>
    {
        var popup = Popup.CreatePopup<StarDeckEditPopup2>();
        popup.Initialize(new StarDeckEditPopupParam { ParentSceneConfig = deck, NoteType = StatType.TapNote });
        deck.ScenePopupTrack.Show(popup);
    });

/// <summary>The saved decks.</summary>
sealed class DeckPresetsPage() : DeckActionPage(static deck => deck.OnClickPreset());

/// <summary>The selection of the leader.</summary>
sealed class DeckLeaderPage() : DeckActionPage(static deck => deck.OnClickSetLeader());

/// <summary>The animation after the game has selected the stars automatically.</summary>
sealed class DeckEffectPage() : DeckActionPage(static deck => deck.OnClickAutoSet())
{
    protected internal override double SecondsBeforeScreenshot => OpeningSeconds + 0.3;
}

/// <summary>The deck screen before a duel.</summary>
sealed class DeckDuelPage()
    : ScenePage(
        GameDefine.ENUM_SCENE_STAR_DECK_SETTING,
        new StarDeckSettingSceneParam
        {
            StageKey = new()
            {
                StageMode = StageModeType.GhostPvp,
                StageSubMode = StageSubModeType.GhostPvp_Normal,
                StageId = VLUGhostPVPManager.MakeCid(VLUGhostPVPManager.PVPStageType.Normal, 1),
            },
        }
    )
{
    protected override void Started()
    {
        SampleOpponent.Select();
        base.Started();
    }
}

/// <summary>The opponent in duels: a player called Theo.</summary>
static class SampleOpponent
{
    /// <summary>Opens the duels and selects the opponent for the next one.</summary>
    public static void Select()
    {
        var duels = VL2Util.userDataManager!.GhostPVPManager;
        duels.ReceivePvpInfo(
            new()
            {
                IsOpen = true,
                CalTime = 86_400,
                EndTime = 172_800,
            }
        );
        var theo = new PvpMatchInfo
        {
            Sequence = 1,
            SongId = 2,
            Difficulty = StageDifficulty.SD_HARD,
            Nickname = "Theo",
            Level = 14,
            OpponentElo = 1231,
            OpponentRankingGrade = 3,
            OpponentDeckInfo = new()
            {
                LeaderCharacter = 3,
                CharacterInfoList =
                [
                    CreateStar(107, 4, 46),
                    CreateStar(2, 5, 43),
                    CreateStar(3, 6, 48),
                    CreateStar(135, 5, 53),
                ],
            },
        };
        duels.ReceivePvpMatchList(new() { MatchList = [theo] });
        duels.SelectMatchItem(theo);
    }

    static CharacterInfoResponse CreateStar(int id, int grade, int level) =>
        new()
        {
            CharacterId = id,
            Grade = grade,
            Level = level,
            SkillLevel = 3,
            TypeLevel = 1,
        };
}
