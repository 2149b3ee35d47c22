using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Castings, from the question to their reply.
partial class CastingSceneConfig_N
{
    bool isCasting;

    /// <summary>Casts if there is room and the player can pay, and tells her otherwise what is missing.</summary>
    public void PerformGacha(GachaData casting, int count, bool isFree)
    {
        if (!HasSpace(casting, count) || !(isFree ? casting.IsForFree : CanPay(casting.GachaBase, count)))
            return;
        if (!casting.GachaUI.Confirm)
        {
            RequestCasting(casting, count, isFree, canRepeat: true);
            return;
        }
        var (entry, words) = (casting.GachaUI, StringAccessor.Popup.GetPopupString("STARCASTING_CASTING_ONE"));
        Confirm(
            entry.Name.UiLocalize(),
            words.Text.Fill(FormatGrade(entry, entry.LowGrade), FormatGrade(entry, entry.HighGrade), count),
            words,
            () => RequestCasting(casting, count, isFree, canRepeat: true)
        );
    }

    /// <summary>Trades bonus points for a star of higher grade.</summary>
    /// <param name="completed">Told once the points are gone.</param>
    public void PerformGachaBonus(GachaBonusType type, Action? completed = null)
    {
        if (
            initData!
                .UserGachaMapper.CreateCastingBonusList()
                .FirstOrDefault(bonusCasting => bonusCasting.GachaUI.Id == (int)type)
            is not { } casting
        )
            return;
        if (!HasSpace(casting, 1) || !casting.IsForFree && !CanPay(casting.GachaBase, 1))
            return;
        var texts = StringAccessor.Popup.GetPopupString(
            type == GachaBonusType.SUPER ? "STARCASTING_BONUS_SUPER" : "STARCASTING_BONUS_NORMAL"
        );
        Confirm(
            texts.Title,
            texts.Text.Fill(casting.GachaBase.Cost[0].Cost),
            texts,
            () => RequestCasting(casting, 1, isFree: false, canRepeat: false, completed)
        );
    }

    /// <summary>
    /// Whether the player has all that it costs. If not, she reads what is missing, and where there is more.
    /// </summary>
    public static bool CanPay(GachaBase casting, int count)
    {
        foreach (var (cost, amount) in casting.GetPrice(count))
        {
            if (Price.Create(cost, amount) is not { IsEnough: false } missing)
                continue;
            missing.ShowShortage();
            return false;
        }
        return true;
    }

    bool HasSpace(GachaData casting, int count) =>
        casting.GachaUI.UIType == GachaUIType.STAFF_SCOUT
            ? new StaffInvenChecker(initData!.Player.StaffManager, initData.Player.User).Check(count)
            : HasSpaceForStars(count);

    public bool HasSpaceForStars(int count) =>
        new CharacterInvenChecker(
            initData!.UserCharacterMapper,
            initData.Player.User,
            initData.Tables.ShopManager
        ).Check(count);

    /// <summary>Teachers have letters.</summary>
    static string FormatGrade(GachaUI entry, int grade) =>
        entry.UIType == GachaUIType.STAFF_SCOUT ? GradeLetter.GetLetter((ClassType)(grade - 1)) : $"{grade}";

    void Confirm(string title, string text, IPopupString buttonTexts, Action accepted) =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                title,
                text,
                buttonTexts.PositiveButtonText,
                buttonTexts.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        accepted();
                }
            )
        );

    /// <param name="canRepeat">She may cast the same again at once.</param>
    void RequestCasting(GachaData casting, int count, bool isFree, bool canRepeat, Action? completed = null)
    {
        foreach (var cost in casting.GachaBase.Cost)
        {
            if (Price.Create(cost, cost.Cost).Currency == AssetType.Cash)
                AppsflyerInstance.OnPerformGacha(cost.Cost);
            if (cost is { Type: RewardType.RT_ITEM, Id: 1 })
                AppsflyerInstance.SupercastingTicketEvent();
        }
        var knownStars = new KnownStars(initData!.Player.CharacterCollectionManager);
        isCasting = true;
        initData.UserGachaMapper.RequestPerformGacha(
            casting.GachaBase.Id,
            count,
            isFree,
            reply =>
            {
                isCasting = false;
                if (!IsAlive)
                    return;
                ShowReply(reply, casting, canRepeat, knownStars);
                if (canRepeat)
                    initData.UserGachaMapper.RequestGetGachaFreeStatus(_ =>
                    {
                        if (IsAlive)
                            RefreshPage();
                    });
                else
                    RefreshPage();
                completed?.Invoke();
            },
            () => isCasting = false
        );
    }
}
