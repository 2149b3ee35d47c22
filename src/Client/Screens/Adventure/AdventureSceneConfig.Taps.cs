using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Handles taps on the map. A tap on the player's own stage opens it, and any other tap offers to move there.
partial class AdventureSceneConfig
{
    void OnMessageClickMapPoint(int startStageId, int targetStageId)
    {
        if (IsPopupOpen)
            return;
        if (startStageId == targetStageId)
            Run(EnterStage(targetStageId));
        else
            ScenePopupTrack.Show(CreateMovePopup(startStageId, targetStageId));
    }

    NewCommonPopup CreateMovePopup(int startStageId, int targetStageId)
    {
        if (!Map.IsActiveNode(targetStageId))
            return NewCommonPopup.CreateTwoEx("ADVENTURE_MOVE_DENIED");
        int cost = AdventureRules.GetPathCost(
            Map.CalculatePathCount(startStageId, targetStageId),
            InitData.RequreMoveAP
        );
        if (InitData.Player.User.ActionPoint < cost)
            return NewCommonPopup.CreateTwoEx(
                "NOT_ENOUGH_ACTION_POINT",
                IfConfirmed(TopFrameComponent.OnClickActionPoint)
            );
        var texts = StringAccessor.Popup.GetPopupString("ADVENTURE_MOVE_CONFIRM");
        var popup = NewCommonPopup.CreateTwoEx(
            texts.Title,
            "",
            texts.PositiveButtonText,
            texts.NegativeButtonText,
            enableCloseButton: false,
            IfConfirmed(() => Run(MovePlayer(startStageId, targetStageId, cost)))
        );
        popup.WriteMarkup($"{GetStageNameString(targetStageId)}\n\n{texts.Text.Fill(cost)}");
        return popup;
    }

    IEnumerator<object?> MovePlayer(int startStageId, int targetStageId, int cost)
    {
        bool isAccepted = false;
        yield return SendAndWait<StatusResponse>(
            new WebRequest2().setAdventureAssetMyStage(Season, targetStageId, cost),
            reply => isAccepted = reply != null
        );
        if (!isAccepted)
            yield break;
        Map.UpdatePieceInfo();
        Adventures.UpdateUserPosition(targetStageId);
        Map.MovePiece(AdventureMap.USER_PIECE, startStageId, targetStageId);
    }

    /// <summary>
    /// Opens the stage that the player is on, after a talk. If a boss stands there, opens the boss's stage instead.
    /// </summary>
    IEnumerator<object?> EnterStage(int stageId)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        // Scroll before the talk starts, because the map can't be moved during talks.
        using (InputLock.Acquire(this))
            yield return Map.CR_GotoStage(stageId);
        int playedStageId = GetPlayedStageId(stageId);
        if (IsPopupOpen || (Adventures.GetStage(playedStageId) as AdventureUserStage)?.Row is not { } stage)
            yield break;
        new AdventureTalkPlayProcessor().StartTalk(
            Season,
            playedStageId,
            stage.StageType,
            AdventureTalkType.Normal,
            () => ShowStartPopup(playedStageId)
        );
    }

    void ShowStartPopup(int stageId)
    {
        if (!IsAlive)
            return;
        var popup = ScenePopupTrack.Show<AdventureStartPopup>(
            new AdventureStartPopupParam { StageId = stageId, StartEvent = MessageAdventureStartPopup }
        );
        popup.AfterClosed += (_, _) =>
        {
            if (!IsShowingResult)
                Map.GotoMyChar();
        };
    }

    /// <summary>
    /// Returns the ID of the stage that is played at a position: that of the boss if one stands there.
    /// </summary>
    int GetPlayedStageId(int positionStageId)
    {
        int bossStageId = Adventures.GetBossFromStageId(positionStageId);
        return bossStageId >= 0 ? bossStageId : positionStageId;
    }

    /// <summary>Returns the name of a stage and its remaining attempts, with markup for their colors.</summary>
    string GetStageNameString(int targetStageId)
    {
        if (
            Adventures.GetStage(GetPlayedStageId(targetStageId))
            is not AdventureUserStage { Row: var stage, AdventureRecord: var record }
        )
            return "";
        int attemptsLeft = stage.PlayLimit - (record?.PlayCount ?? 0);
        string attempts = "ADVENTURE_STAFF_QUICKCLEAR_LIMIT".UiLocalize(attemptsLeft, stage.PlayLimit);
        string name = AdventureStageName.GetName(stage.StageType, targetStageId);
        string nameColor = stage.StageType switch
        {
            AdventureStageType.Legend => "FF1717",
            AdventureStageType.Rival => "9A7400",
            _ => "",
        };
        string attemptsColor = attemptsLeft > 0 ? "" : "FF0000";
        return $"{Colored(name, nameColor)} ({Colored(attempts, attemptsColor)})";

        static string Colored(string text, string color) => color == "" ? text : $"[{color}]{text}[-]";
    }

    void MessageAdventureStartPopup(string message, int stageId)
    {
        switch (message)
        {
            case AdventureStartPopup.MESSAGE_START_STAGE:
                MoveToStarDeckSettingEvent(stageId);
                break;
            case AdventureStartPopup.MESSAGE_MOVE_BOSS:
                var stage = (Adventures.GetStage(stageId) as AdventureUserStage)?.Row;
                if (stage is { StageType: not AdventureStageType.Normal })
                    StartTurn(stage, cleared: true, result: null, delay: 0);
                break;
        }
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

    static Action<NewCommonPopup.POPUP_RESULT> IfConfirmed(Action accepted) =>
        answer =>
        {
            if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                accepted();
        };
}
