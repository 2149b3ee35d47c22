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
        if (!HasRoom(casting, count) || !(isFree ? casting.IsForFree : CanPay(casting.GachaBase, count)))
            return;
        if (!casting.GachaUI.Confirm)
        {
            Cast(casting, count, isFree, isChain: true);
            return;
        }
        var (entry, words) = (casting.GachaUI, StringAccessor.Popup.GetPopupString("STARCASTING_CASTING_ONE"));
        Confirm(
            entry.Name.UiLocalize(),
            words.Text.Fill(GradeOf(entry, entry.LowGrade), GradeOf(entry, entry.HighGrade), count),
            words,
            () => Cast(casting, count, isFree, isChain: true)
        );
    }

    /// <summary>Trades bonus points for a star of higher grade.</summary>
    /// <param name="completed">Told once the points are gone.</param>
    public void PerformGachaBonus(GachaBonusType type, Action? completed = null)
    {
        if (
            initData!
                .UserGachaMapper.CreateCastingBonusList()
                .FirstOrDefault(casting => casting.GachaUI.Id == (int)type)
            is not { } casting
        )
            return;
        if (!HasRoom(casting, 1) || !casting.IsForFree && !CanPay(casting.GachaBase, 1))
            return;
        var words = StringAccessor.Popup.GetPopupString(
            type == GachaBonusType.SUPER ? "STARCASTING_BONUS_SUPER" : "STARCASTING_BONUS_NORMAL"
        );
        Confirm(
            words.Title,
            words.Text.Fill(casting.GachaBase.Cost[0].Cost),
            words,
            () => Cast(casting, 1, isFree: false, isChain: false, completed)
        );
    }

    /// <summary>
    /// Whether the player has all that it costs. If not, she reads what is missing, and where there is more.
    /// </summary>
    public static bool CanPay(GachaBase casting, int count)
    {
        foreach (var (cost, amount) in casting.PriceOf(count))
        {
            if (Price.Of(cost, amount) is not { IsEnough: false } missing)
                continue;
            missing.TellShortage();
            return false;
        }
        return true;
    }

    bool HasRoom(GachaData casting, int count) =>
        casting.GachaUI.UIType == GachaUIType.STAFF_SCOUT
            ? new StaffInvenChecker(initData!.Player.StaffManager, initData.Player.User).Check(count)
            : HasRoomForStars(count);

    public bool HasRoomForStars(int count) =>
        new CharacterInvenChecker(
            initData!.UserCharacterMapper,
            initData.Player.User,
            initData.Tables.ShopManager
        ).Check(count);

    /// <summary>Teachers have letters.</summary>
    static string GradeOf(GachaUI entry, int grade) =>
        entry.UIType == GachaUIType.STAFF_SCOUT ? GradeLetter.NameOf((ClassType)(grade - 1)) : $"{grade}";

    void Confirm(string title, string text, IPopupString words, Action accepted) =>
        ScenePopupTrack.Show(
            NewCommonPopup.CreateTwoEx(
                title,
                text,
                words.PositiveButtonText,
                words.NegativeButtonText,
                enableCloseButton: false,
                answer =>
                {
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        accepted();
                }
            )
        );

    /// <param name="isChain">She may cast the same again at once.</param>
    void Cast(GachaData casting, int count, bool isFree, bool isChain, Action? completed = null)
    {
        foreach (var cost in casting.GachaBase.Cost)
        {
            if (Price.Of(cost, cost.Cost).Currency == AssetType.Cash)
                AppsflyerInstance.OnPerformGacha(cost.Cost);
            if (cost is { Type: RewardType.RT_ITEM, Id: 1 })
                AppsflyerInstance.SupercastingTicketEvent();
        }
        var met = new MetStars(initData!.Player.CharacterCollectionManager);
        isCasting = true;
        initData.UserGachaMapper.RequestPerformGacha(
            casting.GachaBase.Id,
            count,
            isFree,
            reply =>
            {
                isCasting = false;
                if (!Alive)
                    return;
                ShowReply(reply, casting, isChain, met);
                if (isChain)
                    initData.UserGachaMapper.RequestGetGachaFreeStatus(_ =>
                    {
                        if (Alive)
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
