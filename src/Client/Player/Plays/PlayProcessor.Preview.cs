using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// The request to the server and its reply.
partial class PlayProcessor
{
    /// <summary>
    /// Requests the play and its chart from the server. Does nothing in modes without such a request, which start their
    /// plays elsewhere.
    /// </summary>
    public void RequestPreview(bool auto, bool restart)
    {
        var song = Stage.Song ?? throw new InvalidOperationException($"Stage {Stage.StageId} has no song.");
        DownloadManager.Inst?.SavePatternLoadInfo(Stage.SongId, Stage.Difficulty);
        IngameBridgeData.m_FolderName = song.SpriteName;

        string difficulty = StageDifficultyConverter.ToDescriptionString(Stage.Difficulty).ToLowerInvariant();
        var request = new WebRequest2();
        switch (stageKey.StageSubMode)
        {
            case StageSubModeType.Quick_Normal or StageSubModeType.Quick_Dungeon:
                request
                    .quickPreview(Stage.SongId, difficulty, stageKey.StageCategoryId, auto, restart)
                    .SetErrorCallback(
                        WebProtocol.quickPreview,
                        (_, code, _) =>
                        {
                            onPlayGameErrorAction?.Invoke(code);
                            return false; // The default message is shown, too.
                        }
                    );
                break;
            case StageSubModeType.Rank_Normal:
                request.rankPreview(Stage.StageId, difficulty, auto, restart);
                break;
            case StageSubModeType.GhostPvp_Normal:
                request.pvpPreview(Stage.Sequence);
                break;
            case StageSubModeType.GhostPvp_Revenge:
                request.pvpRevengePreview(Stage.Sequence);
                break;
            case StageSubModeType.GhostPvp_Rehearsal:
                request.rehearsalPreview(Stage.Sequence, difficulty);
                break;
            case StageSubModeType.Adventure_Normal:
                request.adventurePreview(Stage.Sequence, Stage.StageId, Stage.SongId, difficulty);
                break;
            default:
                return;
        }
        request.LoadingRequest(ResPreview);
    }

    /// <summary>Called when the server has accepted the play: deducts the cost and opens the scene.</summary>
    public void ResPreview(string reply)
    {
        if (!Pay())
        {
            // The server has accepted the cost, so the local balance is outdated.
            new WebRequest2()
                .getStaminaInfo()
                .LoadingRequest(_ => ProcessPlayGameResult(PlayGameResult.NOT_ENOUGH_STAMINA, onPlayGameFailAction));
            return;
        }
        onPlayGameSuccessAction?.Invoke();
        bool hasOpponent =
            stageKey.StageSubMode
            is StageSubModeType.GhostPvp_Normal
                or StageSubModeType.GhostPvp_Revenge
                or StageSubModeType.LivePvp_Normal;
        WebRequest2.UI.OpenScene(
            GameDefine.ENUM_SCENE_INGAME_LOADING,
            param: new IngameLoadingSceneParam
            {
                MultiTemplateIndex = hasOpponent ? 1 : 0,
                StageKey = stageKey,
                StageData = selectedStageData,
                Speed = speed,
                PlayData = GetOpponentPlayData(reply),
            }
        );
        if (stageKey.StageMode != StageModeType.Quick)
            return;
        new UserPrefsWrapHistoryArray().Insert(Stage.SongId);
        NewMaker.song.SetIsNew(Stage.SongId, false);
    }

    /// <summary>Deducts the cost of the play. Returns false if the balance is too low.</summary>
    bool Pay()
    {
        switch (stageKey.StageMode)
        {
            case StageModeType.Quick or StageModeType.MainQuest:
                return userMapper.UseStamina(Cost);
            case StageModeType.Rank or StageModeType.GhostPvp:
                return stageKey.StageSubMode == StageSubModeType.GhostPvp_Rehearsal || userMapper.UsePvpStamina(Cost);
            case StageModeType.Adventure:
                if (!userMapper.UseActionPoint(Cost))
                    return false;
                userAdventureMapper?.IncreaseStagePlayCount(Stage.StageId);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Returns the recorded play of the opponent, or an empty string if there is none.</summary>
    string GetOpponentPlayData(string reply)
    {
        WebProtocol? command = stageKey.StageSubMode switch
        {
            StageSubModeType.GhostPvp_Normal => WebProtocol.pvpPreview,
            StageSubModeType.GhostPvp_Revenge => WebProtocol.pvpRevengePreview,
            _ => null,
        };
        if (command == null)
            return "";
        return WebResponseProcessor.FindResult<PvpPreviewResponse>(command.Value, reply)?.MatchPlayData ?? "";
    }
}
