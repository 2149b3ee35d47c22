using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets a star grow by others, who leave for it. The player ticks them here; what becomes of the star is the matter of
/// a view for each way to grow.
/// </summary>
public sealed partial class StarRoomSceneStarUpgradePage : StarRoomScenePageBase
{
    IGrowthView view = null!;
    GrowthOffer offer;

    /// <summary>From the button until all is shown.</summary>
    bool isBusy;

    public CharacterData Star => Param.SelectedCharacterData!;
    public StarRoomSceneInitData Room => Data;

    /// <summary>Whether anybody is left who could help.</summary>
    public bool HasHelpers => CharacterSlotDataList.Count > 0;

    int StarId => Star.UserCharacter.CharacterInvenId;

    /// <summary>Shows her as she is now, and whoever can help; nobody is ticked.</summary>
    public void Refresh()
    {
        headline.Show(Star);
        boosts.Show(Star);
        ListHelpers();
        view.Show();
    }

    /// <summary>Those who helped are gone.</summary>
    public void ListHelpers()
    {
        ClearSelection();
        CharacterSlotDataList =
        [
            .. Data
                .UserCharacterMapper.GetCharacterList()
                .Where(IsListed)
                .Select(star => RowOf(star, Mode != StarRoomMode.SuperStatUp && IsKept(star))),
        ];
        new StarRoomSorter(Star).OrderOf(OrderOfHelpers)?.Sort(CharacterSlotDataList);
        list.Update(CharacterSlotDataList);
        nobody.Object.Active = !HasHelpers;
        OnCheckCharacter();
    }

    /// <summary>Gives the button back.</summary>
    public void Free()
    {
        isBusy = false;
        if (Alive)
            ShowOffer();
    }

    /// <summary>Stars have left.</summary>
    public void TellCount() => Param.OnCharacterCountChanged?.Invoke();

    protected override void OnOpen()
    {
        view = Mode switch
        {
            StarRoomMode.Training => new StarRoomSceneStarUpgradeTrainingView(this),
            StarRoomMode.ClassUp => new StarRoomSceneStarUpgradeClassUpView(this),
            _ => new StarRoomSceneStarUpgradeStatUpView(this, isSuper: Mode == StarRoomMode.SuperStatUp),
        };
        MaxSelectedCount = view.Limit;
        Furnish();
        Refresh();
    }

    protected override void OnClose()
    {
        if (InitData != null && Param.ListPage is { Alive: true } before)
            before.RefreshList();
    }

    protected override void OnCheckCharacter()
    {
        offer = view.OnCheckCharacter(CheckedList);
        BlockSelectSlot = offer.IsFull;
        ShowOffer();
    }

    SortingType OrderOfHelpers =>
        Mode switch
        {
            StarRoomMode.Training => SortingType.StarTraining,
            StarRoomMode.StatUp => SortingType.StarStatUp,
            StarRoomMode.ClassUp => SortingType.StarClassUp,
            _ => SortingType.All,
        };

    bool IsListed(CharacterData helper)
    {
        var (row, star) = (helper.CharacterBase!, Star.CharacterBase!);
        return helper.UserCharacter.CharacterInvenId != StarId
            && Mode switch
            {
                StarRoomMode.Training => row.CanTeach(),
                StarRoomMode.StatUp => row.CanBoost(star),
                StarRoomMode.ClassUp => row.CanLift() && helper.UserCharacter.Grade == Star.UserCharacter.Grade,
                _ => row.Type == NewCharacterBase.CharacterType.SuperStatUp,
            };
    }

    bool IsKept(CharacterData helper) =>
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
