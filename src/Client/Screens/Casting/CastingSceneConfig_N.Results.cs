using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Shows the stars and teachers that a casting has brought.
partial class CastingSceneConfig_N
{
    /// <summary>Opens the popup that presents new stars on a stage. Does nothing if there are no stars.</summary>
    /// <param name="casting">The casting that brought the stars, or null after a scout.</param>
    /// <param name="canRepeat">Whether the popup offers to repeat the casting.</param>
    /// <param name="knownStars">The stars that the player had met before the casting.</param>
    public void ShowCastingResult(
        IReadOnlyList<CharacterData> stars,
        GachaData? casting,
        bool canRepeat,
        KnownStars knownStars
    )
    {
        if (stars.Count == 0)
            return;
        ScenePopupTrack.Show<NewCastingResultPopup>(
            new NewCastingResultPopupParam
            {
                CharInvenIdList = stars,
                NewStars = knownStars.AddAndGetNew(stars),
                SceneConfig = this,
                CurrentGachaData = casting,
                ActionCastingAgain = PerformGacha,
                IsCastingChain = canRepeat,
            }
        );
    }

    /// <summary>Presents the stars that a scout has brought, given by their inventory IDs.</summary>
    public void ShowScoutResult(IEnumerable<int> invenIds, KnownStars knownStars) =>
        ShowCastingResult(GetStars(invenIds), casting: null, canRepeat: false, knownStars);

    /// <summary>
    /// Announces the songs that castings have unlocked. Called when the player has seen all new stars or teachers. Does
    /// nothing during a story.
    /// </summary>
    public void PostAllCasting()
    {
        if (ScenarioPlayer.Inst != null)
            return;
        foreach (var song in UnlockSongIdsTempState.Instance.TakeMessages())
        {
            Debug.Log($"SongUnlockPopup SongIndex : {song.SongId}");
            WebRequest2.UI.QueuePopup(nameof(SongUnlockPopup), song);
        }
    }

    /// <summary>
    /// Shows the result of a casting in random order. In a lesson of the story, the casting brings the stars that the
    /// quest gives as its reward.
    /// </summary>
    void ShowReply(string reply, GachaData casting, bool canRepeat, KnownStars knownStars)
    {
        if (WebResponseProcessor.FindResult<PerformGachaResponse>(WebProtocol.performGacha, reply) is { } response)
            ShowRewards(response, casting, canRepeat, knownStars);
        else if (
            ScenarioPlayer.Inst is { } story
            && WebResponseProcessor.FindResult(WebProtocol.mainQuestResult, reply) != null
        )
            ShowQuestRewards(story, casting, canRepeat, knownStars);
    }

    void ShowRewards(PerformGachaResponse response, GachaData casting, bool canRepeat, KnownStars knownStars)
    {
        if (!response.Status)
            WebRequest2.UI.ShowMessage("PURCHASE_REFUSED");
        var rewards = response.PerformGachaRewardList;
        int[] starIds =
        [
            .. rewards
                .Where(static reward => reward.Type == RewardType.RT_CHARACTER)
                .SelectMany(static reward => reward.RewardCharacter?.InvenIds ?? []),
        ];
        int[] teacherIds =
        [
            .. rewards
                .Where(static reward => reward.Type == RewardType.RT_STAFF)
                .Select(static reward => reward.RewardStaff?.InvenId ?? 0),
        ];
        GameRandom.Shuffle<int>(starIds);
        GameRandom.Shuffle<int>(teacherIds);
        ShowCastingResult(GetStars(starIds), casting, canRepeat, knownStars);
        var staff = initData!.Player.StaffManager;
        resultView.ShowStaffCastingResult(
            [.. teacherIds.Select(staff.GetStaffDataByInvenIdx).OfType<StaffData>()],
            PostAllCasting
        );
    }

    void ShowQuestRewards(ScenarioPlayer story, GachaData casting, bool canRepeat, KnownStars knownStars)
    {
        CharacterData[] stars =
        [
            .. story
                .IncludedRewardDataList.Where(static reward => reward.RewardType == RewardType.RT_CHARACTER)
                .Select(static reward => reward.Id)
                .Where(id => initData!.Tables.CharacterManager.GetCharacterBase(id) != null)
                .Select(id => initData!.UserCharacterMapper.GetDummyCharacterData(id)),
        ];
        if (stars.Length == 0)
            story.SendScenarioMessage("CONTENTS_COMPLETE"); // A quest gives its reward only once.
        else
            ShowCastingResult(stars, casting, canRepeat, knownStars);
    }

    /// <summary>
    /// Returns the player's stars with these inventory IDs. Stars that are missing in the inventory or the tables are
    /// left out.
    /// </summary>
    CharacterData[] GetStars(IEnumerable<int> invenIds) =>
        [
            .. invenIds
                .Select(initData!.UserCharacterMapper.GetCharacterDataByInvenId)
                .OfType<CharacterData>()
                .Where(static star => star.CharacterBase != null),
        ];
}
