/*
 * Announces newly unlocked songs with one popup per song. ShowNewSongs hands each pending message
 * to the track, SongUnlockPopupLoadingBlock turns it into SongUnlockPopupInitData, and the popup
 * reads that back through Init. Build lays out empty labels, and OnOpen fills them with the song
 * and with the texts whose key GetTextKey picks for the goal. Closing invokes the callback that
 * came with the message.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Tells the player that they have unlocked a song.</summary>
[LoadingBlockDefinition(typeof(SongUnlockPopupLoadingBlock))]
public sealed class SongUnlockPopup : SongPopup
{
    readonly Label headline = Text("", Theme.FontSizes.Tab, Theme.TextColors.Pink);
    readonly Label message = Message("", ContentWidth);
    readonly VL2ButtonDirection okButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth);

    /// <summary>
    /// The cast relies on the loading block named in the attribute, which creates exactly this
    /// type.
    /// </summary>
    SongUnlockPopupInitData Init => (SongUnlockPopupInitData)InitData!;

    /// <summary>Returns the key of the text for the goal that has unlocked the song.</summary>
    public static string GetTextKey(GoalType goal) =>
        goal switch
        {
            GoalType.GT_GACHA => "UNLOCK_SONG_CASTING_COUNT",
            GoalType.GT_TRAINING => "UNLOCK_SONG_TRAINING_COUNT",
            GoalType.GT_CLEAR_EPISODE => "UNLOCK_SONG_EPISODE_CLEAR",
            GoalType.GT_DAILY_MISSION_REWARD => "UNLOCK_SONG_DAILYMISSION_COUNT",
            GoalType.GT_PLAYER_LEVEL => "UNLOCK_SONG_USER_LEVEL",
            _ => "UNLOCK_SONG",
        };

    /// <summary>Shows a popup for each song that was unlocked since the last call.</summary>
    public static void ShowNewSongs(PopupTrack track)
    {
        foreach (var song in UnlockSongIdsTempState.Instance.TakeMessages())
        {
            // The message itself becomes the popup's param, so it has to be a SongUnlockPopupParam
            // for the cast in MakePopupInitData.
            track.Show<SongUnlockPopup>(song);
            Debug.Log($"SongUnlockPopup SongIndex : {song.SongId}");
        }
    }

    protected override void Build()
    {
        // The sparkles take no touches, so they cannot keep a click from the OK button.
        var window = SongCard(saturation: 1, headline, message, okButton.OnClick(Close));
        SetContent(new Stack().With(new Sparkles { Color = Theme.Gold, IsTouchable = false }, window));
    }

    protected override void OnOpen()
    {
        // Null if neither the param nor the lookup by ID supplied a song. The popup then stops
        // before it plays the sound or fills the card.
        var song = Init.UnlockedSongBase ?? throw new InvalidOperationException("SongBase is null!!!!!");
        Debug.Log($"SongUnlockPopup.OnOpen : {song.SongId}");
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        Show(song);
        var text = StringAccessor.Popup.GetPopupString(GetTextKey(Init.GoalType));
        headline.Text = text.Title;
        message.Text = text.Text.UnescapeNewLines();
        okButton.Text = GetPositiveText(text.PositiveButtonText);
    }

    protected override void OnClose() => Init.PopupCloseEvent?.Invoke();
}

public sealed class SongUnlockPopupInitData : PopupInitData
{
    public GoalType GoalType { get; init; }
    public SongBase? UnlockedSongBase { get; init; }
    public Action? PopupCloseEvent { get; init; }
}

public sealed class SongUnlockPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var unlock = (SongUnlockPopupParam)param!;
        // A song in the param wins; the lookup by SongId runs only if it is null.
        return new SongUnlockPopupInitData
        {
            GoalType = unlock.GoalType,
            PopupCloseEvent = unlock.PopupCloseEvent,
            UnlockedSongBase = unlock.UnlockedSongBase ?? tableDataManager.SongManager.GetSongBase(unlock.SongId),
        };
    }
}
