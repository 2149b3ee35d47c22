using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Changes from outside this screen: new costumes, stars who leave for lessons and tours, and contests that end.
partial class StarDeckSettingSceneConfig
{
    /// <summary>
    /// Whether the contest of the stage has ended. Nothing can be played anymore, and callbacks have to be ignored.
    /// </summary>
    bool IsOver => timeout.IsOver;
    readonly ContestTimeout timeout;

    void AddListeners()
    {
        Player.CharacterManager.CostumeChanged += OnChangeCharacterCostume;
        switch (Key)
        {
            case { StageSubMode: StageSubModeType.Quick_Dungeon }:
                Player.QuickPlayManager.SetRemainTimeOverListener(OnDungeonTimeOver);
                break;
            case { StageMode: StageModeType.GhostPvp }:
                Player.GhostPVPManager.SetRemainTimeOverListener(OnGhostPvpTimeOver);
                break;
            case { StageMode: StageModeType.Rank }:
                Player.RankPlayManager.SetRemainTimeOverListener(OnRankTimeOver);
                break;
            case { StageMode: StageModeType.Adventure }:
                Player.AdventureManager.OnSeasonClosed += OnSeasonClosed;
                Player.AdventureManager.OnSeasonAssetRefreshed += OnSeasonAssetRefreshed;
                break;
        }
    }

    void RemoveListeners()
    {
        Player.CharacterManager.CostumeChanged -= OnChangeCharacterCostume;
        Player.QuickPlayManager.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        Player.GhostPVPManager.RemoveRemainTimeOverListener(OnGhostPvpTimeOver);
        Player.RankPlayManager.RemoveRemainTimeOverListener(OnRankTimeOver);
        Player.AdventureManager.OnSeasonClosed -= OnSeasonClosed;
        Player.AdventureManager.OnSeasonAssetRefreshed -= OnSeasonAssetRefreshed;
    }

    void OnDungeonTimeOver() => timeout.Notify("EVENT_DUNGEON_TIMEOVER");

    void OnGhostPvpTimeOver() => timeout.Notify("GRANPRIX_GHOSTPVP_END");

    void OnRankTimeOver()
    {
        bool isLastDay = Player.RankPlayManager.GetCurrentDay() == VLURankPlayManager.LastDay;
        timeout.Notify(isLastDay ? "GRANPRIX_RANKING_END" : "GRANPRIX_RANKING_OVERDATE");
    }

    void OnSeasonClosed() =>
        timeout.Notify(
            "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
            // Removes this screen, the map and the selection of adventures, which opens again.
            () => WebRequest2.UI.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, removedSceneCount: 3)
        );

    void OnSeasonAssetRefreshed(Action refresh)
    {
        if (IsOver)
            return;
        startAttempt++; // Callbacks of the current attempt are ignored from now on.
        ScenePopupTrack.CloseAll();
        ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_ASSET_REFRESH_TOAST", _ => refresh()));
    }

    /// <summary>Updates the deck, because the note value of a star depends on her costume.</summary>
    void OnChangeCharacterCostume(int invenId)
    {
        foreach (var slot in slots)
            slot.OnChangeCharacterCostume(invenId);
        ShowEstimate();
        ShowTotals();
    }

    /// <summary>
    /// Removes stars who are taking lessons or are on a tour from the deck, after telling the player about it.
    /// </summary>
    IEnumerator<object?> CheckLeaveDeck()
    {
        while (InternalSceneTransition.IsFadeOut)
            yield return null; // The deck should be visible behind the messages.
        yield return Run(RemoveFromDeck("STAFF_NOW_TRAINING_DECK_LEFT", static star => star.IsScheduled()));
        yield return Run(RemoveFromDeck("TOUR_NOW_TOURING_DECK_LEFT", IsOnTour));
    }

    bool IsOnTour(CharacterData star) =>
        Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId);

    IEnumerator<object?> RemoveFromDeck(string popupKey, Func<CharacterData, bool> isAway)
    {
        StatType[] slotsToClear =
        [
            .. slots
                .Select(static slot => slot.GetStatType())
                .Where(statType => Decks.GetDeckCharacter(statType)?.CharacterData is { } star && isAway(star)),
        ];
        if (IsOver || slotsToClear.Length == 0)
            yield break;
        var text = StringAccessor.Popup.GetPopupString(popupKey);
        string names = string.Join(
            ", ",
            slotsToClear.Select(statType => Decks.GetDeckCharacter(statType)!.CharacterData!.CharacterBase?.Name)
        );
        bool isRead = false;
        ScenePopupTrack.Show(
            NewCommonPopup.CreateOneEx(
                text.Title,
                text.Text.Fill(names),
                text.PositiveButtonText,
                enableCloseButton: false,
                _ => isRead = true
            )
        );
        while (!isRead)
            yield return null;
        if (IsOver)
            yield break;
        foreach (var statType in slotsToClear)
        {
            Decks.RememberAwayStar(statType);
            SetDeckEditSlot(statType, null);
        }
    }
}
