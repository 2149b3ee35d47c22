/*
 * Reacts to what happens while the screen is open: costumes change, contests end, and stars leave
 * for lessons or tours. WatchTime registers the handlers that suit the Key, and StopWatchingTime
 * has to undo this when the screen is left. The handlers for an ending report it to the shared
 * field end, and the other code checks isOver before it opens a popup or changes the deck.
 * CheckLeaveDeck is a routine that runs over several frames, started by OnStart and again after a
 * preset has been loaded.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// What happens without the player: stars leave for lessons and tours, a day or a season ends.
partial class StarDeckSettingSceneConfig
{
    /// <summary>
    /// Nothing can be played here any more. Whatever else was open closes, and its answer counts for nothing.
    /// </summary>
    bool isOver => end.IsOver;
    readonly ContestEnd end;

    void WatchTime()
    {
        Player.CharacterManager.CostumeChanged += OnChangeCharacterCostume;
        // The first match wins, so a dungeon gets the dungeon timer whatever its StageMode is.
        // Modes without a case only watch costumes.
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

    /// <summary>
    /// Does not look at the Key. Removing a handler from an event that never had it does nothing.
    /// </summary>
    void StopWatchingTime()
    {
        Player.CharacterManager.CostumeChanged -= OnChangeCharacterCostume;
        Player.QuickPlayManager.RemoveRemainTimeOverListener(OnDungeonTimeOver);
        Player.GhostPVPManager.RemoveRemainTimeOverListener(OnGhostPvpTimeOver);
        Player.RankPlayManager.RemoveRemainTimeOverListener(OnRankTimeOver);
        Player.AdventureManager.OnSeasonClosed -= OnSeasonClosed;
        Player.AdventureManager.OnSeasonAssetRefreshed -= OnSeasonAssetRefreshed;
    }

    void OnDungeonTimeOver() => end.Tell("EVENT_DUNGEON_TIMEOVER");

    void OnGhostPvpTimeOver() => end.Tell("GRANPRIX_GHOSTPVP_END");

    /// <summary>
    /// Day 7 ends the whole ranking. On any other day, only that day is over.
    /// </summary>
    void OnRankTimeOver() =>
        end.Tell(Player.RankPlayManager.GetCurrentDay() == 7 ? "GRANPRIX_RANKING_END" : "GRANPRIX_RANKING_OVERDATE");

    void OnSeasonClosed() =>
        end.Tell(
            "ADVENTURE_SEASON_JUST_CLOSE_NOTICE",
            () => WebRequest2.Front.OpenScene(GameDefine.ENUM_SCENE_ADVENTURE_SELECT, forget: 3)
        );

    /// <summary>
    /// The refresh runs when the popup is answered, and not at all if the contest is already over.
    /// Other popups are closed first, because CloseAll would otherwise close the new one, too.
    /// </summary>
    void OnSeasonAssetRefreshed(Action refresh)
    {
        if (isOver)
            return;
        road++;
        ScenePopupTrack.CloseAll();
        ScenePopupTrack.Show(NewCommonPopup.CreateOneEx("ADVENTURE_ASSET_REFRESH_TOAST", _ => refresh()));
    }

    /// <summary>She may be stronger in what she wears now.</summary>
    void OnChangeCharacterCostume(int invenId)
    {
        foreach (var slot in slots)
            slot.OnChangeCharacterCostume(invenId);
        ShowPromise();
        ShowTotals();
    }

    /// <summary>Those who have gone to lessons or on tour leave their places, once the player has read of it.</summary>
    IEnumerator<object?> CheckLeaveDeck()
    {
        while (InternalSceneTransition.IsFadeOut)
            yield return null; // the deck is to be seen behind it
        // Lessons are handled to the end before tours are checked, so a star who was just removed
        // is not announced a second time.
        yield return Run(LeaveDeck("STAFF_NOW_TRAINING_DECK_LEFT", static star => star.IsScheduled()));
        yield return Run(
            LeaveDeck(
                "TOUR_NOW_TOURING_DECK_LEFT",
                star => Player.TourManager.IsFilteredCharacterInvenId(star.UserCharacter.CharacterInvenId)
            )
        );
    }

    IEnumerator<object?> LeaveDeck(string key, Func<CharacterData, bool> isAway)
    {
        // Stored as an array, because the deck changes below while the places are still being
        // read. Empty places are filtered out here, which the names rely on.
        StatType[] places =
        [
            .. slots
                .Select(static slot => slot.GetStatType())
                .Where(place => Decks.GetDeckCharacter(place)?.CharacterData is { } star && isAway(star)),
        ];
        if (isOver || places.Length == 0)
            yield break;
        var words = StringAccessor.Popup.GetPopupString(key);
        string names = string.Join(
            ", ",
            places.Select(place => Decks.GetDeckCharacter(place)!.CharacterData!.CharacterBase?.Name)
        );
        bool isRead = false;
        ScenePopupTrack.Show(
            NewCommonPopup.CreateOneEx(
                words.Title,
                words.Text.Fill(names),
                words.PositiveButtonText,
                enableCloseButton: false,
                _ => isRead = true
            )
        );
        while (!isRead)
            yield return null;
        // The contest may have ended while the message was open. The deck then stays as it is.
        if (isOver)
            yield break;
        // Each call also updates the slots and totals. It leaves the saved deck alone while a
        // story has locked it.
        foreach (var place in places)
            SetDeckEditSlot(place, null);
    }
}
