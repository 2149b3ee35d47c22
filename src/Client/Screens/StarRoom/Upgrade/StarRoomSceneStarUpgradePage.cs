using Velmora.Data;

namespace Velmora;

/// <summary>
/// Page on which the player improves a star by using up others, the helpers. The player checks them in the list. An
/// <see cref="IGrowthView"/> shows the effect and sends the request.
/// </summary>
public sealed partial class StarRoomSceneStarUpgradePage : StarRoomScenePageBase
{
    IGrowthView view = null!;
    GrowthOffer offer;

    /// <summary>
    /// Whether an improvement is in progress, from the press of the button until the result was shown.
    /// </summary>
    bool isBusy;

    public CharacterData Star => Param.SelectedCharacterData!;
    public StarRoomSceneInitData SceneData => Data;

    /// <summary>Whether the player has any helpers left.</summary>
    public bool HasHelpers => CharacterSlotDataList.Count > 0;

    int StarInvenId => Star.UserCharacter.CharacterInvenId;

    /// <summary>Shows the current state of the star and lists the helpers, none of which is checked.</summary>
    public void Refresh()
    {
        headline.Show(Star);
        boosts.Show(Star);
        ListHelpers();
        view.Show();
    }

    /// <summary>Updates the list of helpers and unchecks all of them.</summary>
    public void ListHelpers()
    {
        ClearSelection();
        var helpers = Data.UserCharacterMapper.GetCharacterList().Where(IsListed);
        CharacterSlotDataList =
        [
            .. helpers.Select(helper =>
                CreateSlotData(helper, Mode != StarRoomMode.SuperStatUp && IsProtected(helper))
            ),
        ];
        new StarRoomSorter(Star).FindOrder(HelperOrder)?.Sort(CharacterSlotDataList);
        list.Update(CharacterSlotDataList);
        emptyText.Object.Active = !HasHelpers;
        OnCheckCharacter();
    }

    /// <summary>Ends an improvement, so that the player can press the button again.</summary>
    public void EndGrowth()
    {
        isBusy = false;
        if (IsAlive)
            ShowOffer();
    }

    /// <summary>Notifies the scene that the number of stars has changed.</summary>
    public void NotifyCountChanged() => Param.OnCharacterCountChanged?.Invoke();

    protected override void OnOpen()
    {
        view = Mode switch
        {
            StarRoomMode.Training => new StarRoomSceneStarUpgradeTrainingView(this),
            StarRoomMode.ClassUp => new StarRoomSceneStarUpgradeClassUpView(this),
            _ => new StarRoomSceneStarUpgradeStatUpView(this, isSuper: Mode == StarRoomMode.SuperStatUp),
        };
        MaxSelectedCount = view.MaxHelpers;
        InitializeWidgets();
        Refresh();
    }

    protected override void OnClose()
    {
        if (InitData != null && Param.ListPage is { IsAlive: true } listPage)
            listPage.RefreshList();
    }

    protected override void OnCheckCharacter()
    {
        offer = view.OnCheckCharacter(CheckedList);
        BlockSelectSlot = offer.IsFull;
        ShowOffer();
    }

    SortingType HelperOrder =>
        Mode switch
        {
            StarRoomMode.Training => SortingType.StarTraining,
            StarRoomMode.StatUp => SortingType.StarStatUp,
            StarRoomMode.ClassUp => SortingType.StarClassUp,
            _ => SortingType.All,
        };

    bool IsListed(CharacterData helper)
    {
        if (helper.UserCharacter.CharacterInvenId == StarInvenId)
            return false;
        var row = helper.CharacterBase!;
        return Mode switch
        {
            StarRoomMode.Training => row.CanGiveExp(),
            StarRoomMode.StatUp => row.CanBoost(Star.CharacterBase!),
            StarRoomMode.ClassUp => row.CanRaiseGrade() && helper.UserCharacter.Grade == Star.UserCharacter.Grade,
            _ => row.Type == NewCharacterBase.CharacterType.SuperStatUp,
        };
    }

    bool IsProtected(CharacterData helper) =>
        helper.UserCharacter.IsLocked
        || helper.UserCharacter.CharacterInvenId == Data.UserStatusMapper.Asset.RepresentiveCharacterInvenId;

    void OnClickGrow()
    {
        if (isBusy || !offer.IsReady)
            return;
        isBusy = true;
        ShowOffer();
        view.Grow([.. CheckedList], offer.Price);
    }
}
