using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

// Requests castings: checks the space and the price, asks the player to confirm, and sends the request.
partial class CastingSceneConfig_N
{
    /// <summary>ID of the ticket for a super casting.</summary>
    const int SuperTicketItemId = 1;

    bool isCasting;

    /// <summary>
    /// Casts stars or teachers, after a confirmation if the casting requires one. If the player lacks space or can't
    /// pay, a message says what is missing.
    /// </summary>
    /// <param name="isFree">Whether to use the free casting. Nothing happens if it isn't available yet.</param>
    public void PerformGacha(GachaData casting, int count, bool isFree)
    {
        if (!HasSpace(casting, count))
            return;
        bool isAffordable = isFree ? casting.IsForFree : CanPay(casting.GachaBase, count);
        if (!isAffordable)
            return;
        // The lesson of the story has no price to confirm. If the player could refuse there, they would lose the mark on
        // the button and could choose another casting, but all of them bring the star of the lesson.
        if (!casting.GachaUI.Confirm || ScenarioPlayer.Inst != null)
        {
            RequestCasting(casting, count, isFree, canRepeat: true);
            return;
        }
        var entry = casting.GachaUI;
        var texts = StringAccessor.Popup.GetPopupString("STARCASTING_CASTING_ONE");
        Confirm(
            entry.Name.UiLocalize(),
            texts.Text.Fill(
                FormatGrade(entry, entry.LowGrade),
                FormatGrade(entry, entry.HighGrade),
                count,
                isFree ? "PAYMENT_FREE".UiLocalize() : FormatPrice(casting.GachaBase, count)
            ),
            texts,
            () => RequestCasting(casting, count, isFree, canRepeat: true)
        );
    }

    /// <summary>Casts a star in exchange for bonus points, after a confirmation.</summary>
    /// <param name="completed">Called after the server has replied.</param>
    public void PerformGachaBonus(GachaBonusType type, Action? completed = null)
    {
        var casting = initData!
            .UserGachaMapper.CreateCastingBonusList()
            .FirstOrDefault(bonusCasting => bonusCasting.GachaUI.Id == (int)type);
        if (casting == null || !HasSpace(casting, 1))
            return;
        if (!casting.IsForFree && !CanPay(casting.GachaBase, 1))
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
    /// Returns whether the player has everything that a casting costs. If not, a message says what is missing and where
    /// to get more.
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

    /// <summary>Returns whether the player has space for more stars. If not, a message offers to get more.</summary>
    public bool HasSpaceForStars(int count) =>
        new CharacterInvenChecker(
            initData!.UserCharacterMapper,
            initData.Player.User,
            initData.Tables.ShopManager
        ).Check(count);

    /// <summary>Formats a grade: as a letter for teachers, and as a number for stars.</summary>
    static string FormatGrade(GachaUI entry, int grade) =>
        entry.UIType == GachaUIType.STAFF_SCOUT ? ClassLetter.GetLetter(ClassLetter.GetClass(grade)) : $"{grade}";

    /// <summary>Lists everything that a casting costs, such as "30 gems".</summary>
    static string FormatPrice(GachaBase casting, int count)
    {
        var costs = casting.GetPrice(count).Where(static price => price.Amount > 0);
        return string.Join(", ", costs.Select(static price => Format(price.Cost, price.Amount)));

        static string Format(GachaCost cost, int amount) =>
            Price.Create(cost, amount).Currency == AssetType.ChargedCash
                ? "PAYMENT_CHARGED".UiLocalize($"{amount:N0}")
                : VL2Util.MakeRewardData(cost.Type, cost.Id, amount).Describe();
    }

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

    /// <summary>Sends the request, and shows its result if the scene is still open.</summary>
    /// <param name="canRepeat">Whether the result offers to repeat the casting.</param>
    void RequestCasting(GachaData casting, int count, bool isFree, bool canRepeat, Action? completed = null)
    {
        foreach (var cost in casting.GachaBase.Cost)
        {
            if (Price.Create(cost, cost.Cost).Currency == AssetType.Cash)
                AppsflyerInstance.OnPerformGacha(cost.Cost);
            if (cost is { Type: RewardType.RT_ITEM, Id: SuperTicketItemId })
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
                // A casting for bonus points can't be repeated, and doesn't use up the free casting either.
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
