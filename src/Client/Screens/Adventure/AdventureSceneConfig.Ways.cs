using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What a tap on the map leads to: a way, or the stage on which the player stands.
partial class AdventureSceneConfig
{
    void OnMessageClickMapPoint(int startStageId, int targetStageId)
    {
        if (!IsQuiet)
            return;
        if (startStageId == targetStageId)
            Run(EnterPlace(targetStageId));
        else
            ScenePopupTrack.Show(QuestionOf(startStageId, targetStageId));
    }

    NewCommonPopup QuestionOf(int startStageId, int targetStageId)
    {
        if (!Map.IsActiveNode(targetStageId))
            return NewCommonPopup.CreateTwoEx("ADVENTURE_MOVE_DENIED");
        int price = AdventureRules.PriceOfWay(
            Map.CalculatePathCount(startStageId, targetStageId),
            InitData.RequreMoveAP
        );
        if (InitData.Player.User.ActionPoint < price)
            return NewCommonPopup.CreateTwoEx("NOT_ENOUGH_ACTION_POINT", IfYes(TopFrameComponent.OnClickActionPoint));
        var words = StringAccessor.Popup.GetPopupString("ADVENTURE_MOVE_CONFIRM");
        var question = NewCommonPopup.CreateTwoEx(
            words.Title,
            "",
            words.PositiveButtonText,
            words.NegativeButtonText,
            enableCloseButton: false,
            IfYes(() => Run(Walk(startStageId, targetStageId, price)))
        );
        question.WriteMarkup($"{GetStageNameString(targetStageId)}\n\n{words.Text.Fill(price)}");
        return question;
    }

    IEnumerator<object?> Walk(int startStageId, int targetStageId, int price)
    {
        bool agreed = false;
        yield return Ask<StatusResponse>(
            new WebRequest2().setAdventureAssetMyStage(Season, targetStageId, price),
            granted => agreed = granted != null
        );
        if (!agreed)
            yield break;
        Map.UpdatePieceInfo();
        Adventures.UpdateUserPosition(targetStageId);
        Map.MovePiece(AdventureMap.USER_PIECE, startStageId, targetStageId);
    }

    /// <summary>A talk, then the stage: that of the boss if one stands here.</summary>
    IEnumerator<object?> EnterPlace(int stageId)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        using (InputLock.Take(this))
            yield return Map.CR_GotoStage(stageId); // the map rests while somebody talks
        int played = StageAt(stageId);
        if (!IsQuiet || (Adventures.GetStage(played) as AdventureUserStage)?.Row is not { } stage)
            yield break;
        new AdventureTalkPlayProcessor().StartTalk(
            Season,
            played,
            stage.StageType,
            AdventureTalkType.Normal,
            () =>
            {
                if (!Alive)
                    return;
                var offer = ScenePopupTrack.Show<AdventureStartPopup>(
                    new AdventureStartPopupParam { StageId = played, StartEvent = MessageAdventureStartPopup }
                );
                offer.AfterClosed += (_, _) =>
                {
                    if (show is not { Done: false })
                        Map.GotoMyChar();
                };
            }
        );
    }

    int StageAt(int place) => Adventures.GetBossFromStageId(place) is >= 0 and var boss ? boss : place;

    /// <summary>The stage and its tries, each in its colour.</summary>
    string GetStageNameString(int targetStageId)
    {
        if (
            Adventures.GetStage(StageAt(targetStageId))
            is not AdventureUserStage { Row: var stage, AdventureRecord: var record }
        )
            return "";
        int left = stage.PlayLimit - (record?.PlayCount ?? 0);
        string tries = "ADVENTURE_STAFF_QUICKCLEAR_LIMIT".UiLocalize(left, stage.PlayLimit);
        string name = AdventureStageName.Of(stage.StageType, targetStageId);
        return $"{Colored(name, stage.StageType switch { AdventureStageType.Legend => "FF1717", AdventureStageType.Rival => "9A7400", _ => "" })} ({Colored(tries, left > 0 ? "" : "FF0000")})";

        static string Colored(string text, string color) => color == "" ? text : $"[{color}]{text}[-]";
    }

    void MessageAdventureStartPopup(string message, int stageId)
    {
        if (message == AdventureStartPopup.MESSAGE_START_STAGE)
            MoveToStarDeckSettingEvent(stageId);
        else if (
            message == AdventureStartPopup.MESSAGE_MOVE_BOSS
            && (Adventures.GetStage(stageId) as AdventureUserStage)?.Row
                is { StageType: not AdventureStageType.Normal } boss
        )
            BeginTurn(boss, cleared: true, told: null, delay: 0);
    }

    void MoveToStarDeckSettingEvent(int stageId) =>
        this.OpenDeck(
            new()
            {
                StageMode = StageModeType.Adventure,
                StageSubMode = StageSubModeType.Adventure_Normal,
                StageId = stageId,
            }
        );

    static Action<NewCommonPopup.POPUP_RESULT> IfYes(Action accepted) =>
        answer =>
        {
            if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                accepted();
        };
}
