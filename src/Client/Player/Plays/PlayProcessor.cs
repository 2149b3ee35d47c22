using Velmora.Data;

namespace Velmora;

/// <summary>
/// Starts a play: checks the deck and the balance, sends the request to the server, deducts the cost and opens the
/// scene.
/// </summary>
/// <param name="leaderIdx">Slot of the leader, from 0.</param>
/// <param name="userCharacterMapper">Can be null if the play is restarted.</param>
/// <param name="characterInvenMapper">Can be null if the play is restarted.</param>
/// <param name="userAdventureMapper">Only required for adventures.</param>
public sealed partial class PlayProcessor(
    StageKey stageKey,
    IReadOnlyList<DeckListItem?> deck,
    int leaderIdx,
    IUserStatusMapper userMapper,
    IUserCharacterMapper? userCharacterMapper,
    ICharacterInvenMapper? characterInvenMapper,
    IUserAdventureMapper? userAdventureMapper,
    StageData selectedStageData
)
{
    Action? onPlayGameSuccessAction;
    Action<PlayGameResult>? onPlayGameFailAction;
    Action<string>? onPlayGameErrorAction;
    float speed = 1;

    public enum PlayGameResult
    {
        OK,
        DECK_SETTING_ERROR,
        DECK_SETTING_ERROR_NO_LEADER,
        NOT_ENOUGH_STAMINA,
        RETRY_WITH_FRIEND,
        FRIEND_ONLY_DECK,
        WARRING_EFFECTOR_ON,
        LACK_CHARACTER_INVEN,
        LACK_STAFF_INVEN,
    }

    ICommonStageBase Stage => selectedStageData.StageBase;
    int Cost => selectedStageData.UserStage.RequiredTicketCount;

    /// <summary>Sets the speed of the notes. The default is 1.</summary>
    public void SetSpeed(float speed) => this.speed = speed;

    public void SetDeck(IReadOnlyList<DeckListItem?> newDeck) => deck = newDeck;

    public void SetDeckLeaderIdx(int newLeaderIdx) => leaderIdx = newLeaderIdx;

    /// <summary>Starts a play, or tells the player why that is not possible.</summary>
    /// <param name="restart">
    /// Whether this restarts a running play. A restart is possible even if the inventory of stars is full.
    /// </param>
    /// <param name="auto">Whether the game plays automatically.</param>
    /// <param name="onPlayGameSuccess">Called before the scene of the play opens.</param>
    /// <param name="onPlayGameFail">
    /// Called with the reason after the player has closed the message, or has accepted the offer to refill stamina.
    /// </param>
    /// <param name="onPlayGameError">Called with the error code if the server rejects a quick play.</param>
    public PlayGameResult PlayGame(
        bool restart,
        bool auto,
        Action? onPlayGameSuccess,
        Action<PlayGameResult>? onPlayGameFail,
        Action<string>? onPlayGameError
    )
    {
        onPlayGameSuccessAction = onPlayGameSuccess;
        onPlayGameFailAction = onPlayGameFail;
        onPlayGameErrorAction = onPlayGameError;
        selectedStageData.UseAutoplay = auto;
        var result = TryPlayGame(restart, auto);
        ProcessPlayGameResult(result, onPlayGameFail);
        return result;
    }

    /// <summary>
    /// Sends the request if the play can start. Otherwise only returns the reason, without a message.
    /// </summary>
    public PlayGameResult TryPlayGame(bool restart, bool auto)
    {
        var result = CheckPlayGame(restart);
        if (result == PlayGameResult.OK)
            RequestPreview(auto, restart);
        return result;
    }

    /// <summary>Returns whether the play can start, or why it can't.</summary>
    public PlayGameResult CheckPlayGame(bool restart)
    {
        if (deck.All(static slot => slot?.CharacterData == null) || leaderIdx < 0 || leaderIdx >= deck.Count)
            return PlayGameResult.DECK_SETTING_ERROR;
        if (deck[leaderIdx]?.CharacterData == null)
            return PlayGameResult.DECK_SETTING_ERROR_NO_LEADER;
        if (CheckStamina() == PlayGameResult.NOT_ENOUGH_STAMINA)
            return PlayGameResult.NOT_ENOUGH_STAMINA;

        bool requiresInventorySpace = stageKey.StageMode != StageModeType.MainQuest && !restart;
        if (requiresInventorySpace && userCharacterMapper?.GetEmptyInvenCount() < 1)
            return PlayGameResult.LACK_CHARACTER_INVEN;
        return PlayGameResult.OK;
    }

    public PlayGameResult CheckStamina()
    {
        int balance = stageKey.StageMode switch
        {
            StageModeType.Rank or StageModeType.GhostPvp or StageModeType.LivePvp => userMapper.PvpStamina,
            StageModeType.Adventure => userMapper.ActionPoint,
            _ => userMapper.Stamina,
        };
        return balance < Cost ? PlayGameResult.NOT_ENOUGH_STAMINA : PlayGameResult.OK;
    }

    /// <summary>Shows a message that explains why the play can't start. Does nothing if it can.</summary>
    public void ProcessPlayGameResult(PlayGameResult result, Action<PlayGameResult>? onPlayGameFail)
    {
        var messageKey = result switch
        {
            PlayGameResult.DECK_SETTING_ERROR => "DECK_SETTING",
            PlayGameResult.DECK_SETTING_ERROR_NO_LEADER => "DECK_SETTING_NO_LEADER",
            PlayGameResult.RETRY_WITH_FRIEND => "ERROR_FRIEND_USER_NO_REPLAY",
            PlayGameResult.FRIEND_ONLY_DECK => "ERROR_FRIEND_ONLY_USE_DECK_SETTTING",
            PlayGameResult.LACK_STAFF_INVEN => "LACK_STAFF_INVEN",
            _ => null,
        };
        if (messageKey != null)
            WebRequest2.UI.ShowMessage(messageKey, Failed);
        else if (result == PlayGameResult.NOT_ENOUGH_STAMINA && RefillPopupKey is { } refillKey)
            WebRequest2.UI.ShowChoice(refillKey, Failed);
        else if (result == PlayGameResult.LACK_CHARACTER_INVEN && characterInvenMapper != null)
            new CharacterInvenChecker(userCharacterMapper, userMapper, characterInvenMapper).ShowAlertPopup();

        void Failed() => onPlayGameFail?.Invoke(result);
    }

    /// <summary>Key of the popup that offers to refill the stamina of the mode, or null if there is none.</summary>
    string? RefillPopupKey =>
        stageKey.StageMode switch
        {
            StageModeType.Rank or StageModeType.GhostPvp or StageModeType.LivePvp => "NOT_ENOUGH_PVP_STAMINA_INGAME",
            StageModeType.Adventure => "NOT_ENOUGH_ACTION_POINT",
            StageModeType.Quick => "NOT_ENOUGH_STAMINA_INGAME",
            _ => null,
        };
}
