using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The deck before a play.</summary>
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
        VL2Util.userDataManager!.QuestManager.CurrentSuddenMissionInfo = new(); // no rival stands before it
        base.Started();
    }
}

/// <summary>The same after a button was pressed.</summary>
abstract class PressedDeckPage(Action<StarDeckSettingSceneConfig> press) : DeckScenePage
{
    protected const double Opened = 2;

    readonly double since = Clock.Time;
    Action<StarDeckSettingSceneConfig>? press = press;

    protected internal override double Seconds => 4;

    protected override void Frame()
    {
        base.Frame();
        if (
            press == null
            || Clock.Time - since < Opened
            || (SceneManager.GetCurrentScene() as SceneVL2)?.SceneConfig is not StarDeckSettingSceneConfig deck
        )
            return;
        press(deck);
        press = null;
    }
}

/// <summary>A star for a place of it.</summary>
sealed class DeckEditPage()
    : PressedDeckPage(static deck =>
    {
        var popup = Popup.CreatePopup<StarDeckEditPopup2>();
        popup.Initialize(new StarDeckEditPopupParam { ParentSceneConfig = deck, NoteType = StatType.TapNote });
        deck.ScenePopupTrack.Show(popup);
    });

/// <summary>Decks that were put aside.</summary>
sealed class DeckPresetsPage() : PressedDeckPage(static deck => deck.OnClickPreset());

/// <summary>Who leads.</summary>
sealed class DeckLeaderPage() : PressedDeckPage(static deck => deck.OnClickSetLeader());

/// <summary>The game has chosen the stars, and says so.</summary>
sealed class DeckEffectPage() : PressedDeckPage(static deck => deck.OnClickAutoSet())
{
    protected internal override double Seconds => Opened + 0.3;
}

/// <summary>Before a duel.</summary>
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
        Rival.Choose();
        base.Started();
    }
}

/// <summary>Theo, whom the player has chosen for a duel.</summary>
static class Rival
{
    public static void Choose()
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
                CharacterInfoList = [Star(107, 4, 46), Star(2, 5, 43), Star(3, 6, 48), Star(135, 5, 53)],
            },
        };
        duels.ReceivePvpMatchList(new() { MatchList = [theo] });
        duels.SelectMatchItem(theo);
    }

    static CharacterInfoResponse Star(int id, int grade, int level) =>
        new()
        {
            CharacterId = id,
            Grade = grade,
            Level = level,
            SkillLevel = 3,
            TypeLevel = 1,
        };
}
