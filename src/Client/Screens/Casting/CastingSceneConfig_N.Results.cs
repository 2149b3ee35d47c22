using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

// Who has come.
partial class CastingSceneConfig_N
{
    /// <summary>The popup in which stars step on stage.</summary>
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

    /// <summary>Stars who have come into the player's room, by their numbers there.</summary>
    public void ShowScoutResult(IEnumerable<int> invenIds, KnownStars knownStars) =>
        ShowCastingResult(GetStars(invenIds), casting: null, canRepeat: false, knownStars);

    /// <summary>The player has seen all of them: now she hears of the songs that they have opened.</summary>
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

    /// <summary>Stars and teachers don't stand in the order in which the server drew them.</summary>
    void ShowReply(string reply, GachaData casting, bool canRepeat, KnownStars knownStars)
    {
        if (WebResponseProcessor.FindResult<PerformGachaResponse>(WebProtocol.performGacha, reply) is { } drawn)
        {
            if (!drawn.Status)
                WebRequest2.UI.ShowMessage("PURCHASE_REFUSED");
            var rewards = drawn.PerformGachaRewardList ?? [];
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
            resultView.ShowStaffCastingResult(
                [.. teacherIds.Select(initData!.Player.StaffManager.GetStaffDataByInvenIdx).OfType<StaffData>()],
                PostAllCasting
            );
        }
        else if (
            ScenarioPlayer.Inst is { } story
            && WebResponseProcessor.FindResult(WebProtocol.mainQuestResult, reply) != null
        )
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
                story.SendScenarioMessage("CONTENTS_COMPLETE"); // a quest that is played again brings nobody
            else
                ShowCastingResult(stars, casting, canRepeat, knownStars);
        }
    }

    /// <summary>Without those whom the tables don't know.</summary>
    CharacterData[] GetStars(IEnumerable<int> invenIds) =>
        [
            .. invenIds
                .Select(initData!.UserCharacterMapper.GetCharacterDataByInvenId)
                .OfType<CharacterData>()
                .Where(static star => star.CharacterBase != null),
        ];
}
